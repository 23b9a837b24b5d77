#pragma once

#include "game/raids/IRaidWindows.h"
#include "game/ui/raids/LootSmartView.h"

namespace game {

class AdsButton;
class ITowerDefenseRaidRemoteContainer;
class TowerDefenseRaidHandler;

/// A defense raid is won: shows what it brought. A video doubles it, once.
class TdRaidCompleteCanvas final : public Component, public IRaidCompleteCanvas {
public:
    void Construct(Ref<TowerDefenseRaidHandler> raid) { _raid = std::move(raid); }
    void ShowCompletePanel() override;

    void OnWake() override;
    void OnUpdate() override;
    DECLARE_REFLECTION(TdRaidCompleteCanvas)

private:
    void ShowResult();
    void Double();
    void Leave();

    Ref<SceneObject> _root;
    Ref<BaseButton> _continueButton;
    Ref<AdsButton> _doubleResourcesButton;
    LootSmartViewBinder::Views _resourceIcons;
    Ref<SceneObject> _noResourcesView;
    Ref<TowerDefenseRaidHandler> _raid;
};

/// Asks whether she flies home before that, and shows what it costs her: the fuel, and all that she found.
class TdRaidLeaveCanvas final : public Component, public IRaidLeaveCanvas {
public:
    void Construct(Ref<TowerDefenseRaidHandler> raid, Ref<UISMController> screens,
                   ITowerDefenseRaidRemoteContainer& balance);
    void ShowLeavePanel() override;

    void OnWake() override;
    DECLARE_REFLECTION(TdRaidLeaveCanvas)

private:
    void Leave();
    void Close();

    Ref<SceneObject> _root;
    Ref<BaseButton> _leaveButton;
    Ref<BaseButton> _cancelButton;
    LootSmartViewBinder::Views _resourceIcons;
    Ref<SceneObject> _noResourcesView;
    Ref<LootSmartView> _fuelCost;
    Ref<TowerDefenseRaidHandler> _raid;
    Ref<UISMController> _screens;
    ITowerDefenseRaidRemoteContainer* _balance = nullptr;
};

class TdRaidUISceneInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    DECLARE_REFLECTION(TdRaidUISceneInstaller)

private:
    Ref<TdRaidLeaveCanvas> _tdRaidLeaveCanvas;
    Ref<TdRaidCompleteCanvas> _tdRaidCompleteCanvas;
};

}  // namespace game

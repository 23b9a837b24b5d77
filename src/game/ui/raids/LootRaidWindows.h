#pragma once

#include "game/raids/IRaidWindows.h"
#include "game/ui/raids/LootSmartView.h"

namespace game {

class AdsButton;
class IRaidLootExtractionService;
class LootRaidProgressHandler;
class RaidTimerHelper;

/// Asks her whether she flies home now, and shows what would stay behind: as much in each cell as a place of the trunk
/// holds.
class LootRaidLossCanvas : public Component {
public:
    struct Services : Dependencies {
        Ref<LootRaidProgressHandler> Progress;
        Ref<RaidTimerHelper> Clock;
        Ref<ITransportService> Transport;
        Ref<UISMController> Screens;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services) { this->services = std::move(services); }

    void OnWake() override;
    DECLARE_REFLECTION(LootRaidLossCanvas)

protected:
    void Show();
    /// The raid goes on.
    void Close();

    Services services;

private:
    void Leave();
    void ShowLoot();

    Ref<SceneObject> _root;
    Ref<BaseButton> _leaveButton;
    LootSmartViewBinder::Views _resourceIcons;
    Ref<SceneObject> _noResourcesView;
    Ptr<AudioData> _openSound;
};

class LootRaidLeaveCanvas final : public LootRaidLossCanvas, public IRaidLeaveCanvas {
public:
    void ShowLeavePanel() override { Show(); }
    void OnWake() override;
    DECLARE_REFLECTION(LootRaidLeaveCanvas, LootRaidLossCanvas)

private:
    Ref<BaseButton> _cancelButton;
};

/// Her time is over. An advert brings more, as often as there is one.
class LootRaidTimeoutCanvas final : public LootRaidLossCanvas, public IRaidTimeoutCanvas {
public:
    void ShowTimeOutPanel() override { Show(); }
    void OnWake() override;
    void OnUpdate() override;
    DECLARE_REFLECTION(LootRaidTimeoutCanvas, LootRaidLossCanvas)

private:
    void Extend();

    Ref<AdsButton> _watchAdButton;
};

/// Has no look of its own: the trunk opens, and then she flies home.
class LootRaidCompleteCanvas final : public Object, public IRaidCompleteCanvas {
public:
    LootRaidCompleteCanvas(LootRaidProgressHandler& progress, IRaidLootExtractionService& extraction)
        : _progress(progress), _extraction(extraction) {}
    void ShowCompletePanel() override { ChooseAndLeave().Forget(); }

private:
    Task<> ChooseAndLeave();

    LootRaidProgressHandler& _progress;
    IRaidLootExtractionService& _extraction;
};

class LootRaidWindowsInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    DECLARE_REFLECTION(LootRaidWindowsInstaller)

private:
    Ref<LootRaidLeaveCanvas> _leave;
    Ref<LootRaidTimeoutCanvas> _timeout;
};

}  // namespace game

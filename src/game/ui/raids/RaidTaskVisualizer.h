#pragma once

#include "game/rendering/PulseAnimator.h"

namespace game {

class IRaidLeaveCanvas;
class LootRaidObjectivesHandler;
class LootRaidProgressHandler;

/// A goal on a small tile: how far it is, and a tick once it is done. Until then a tap shows where to go on.
class ObjectiveInfIcon final : public Component {
public:
    Event<> OnSearch;

    void SetIcon(const Ptr<Sprite>& icon);
    void SetProgress(int current, int total);
    bool IsCompleted() const { return _isCompleted; }

    void OnWake() override;
    DECLARE_REFLECTION(ObjectiveInfIcon)

private:
    void Search();

    Ref<Label> _resourceCounter;  // none where there is only one of it
    Ref<Image> _icon;
    Ref<SceneObject> _toggle;  // the tick
    Ref<Image> _iconBg;
    Ptr<Sprite> _completedSprite;
    Ptr<Sprite> _incompletedSprite;
    Ref<BaseButton> _clickReceiver;
    Ref<SceneObject> _searchIcon;
    bool _isCompleted = false;
    std::optional<float> _lastSearchTime;
};

/// What she came for, in the place where tasks stand at home. A tap shows the nearest of what is missing.
class RaidTaskVisualizer final : public Component {
public:
    struct Services : Dependencies {
        Ref<LootRaidProgressHandler> Progress;
        Ref<LootRaidObjectivesHandler> Objectives;
        Ref<IRaidLeaveCanvas> LeaveCanvas;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnWake() override;
    void OnEnable() override { Refresh(); }
    DECLARE_REFLECTION(RaidTaskVisualizer)

private:
    void HandleClick();
    void Refresh();
    void RefreshResources();

    std::vector<Ref<ObjectiveInfIcon>> _resourceIcons;
    Ref<ObjectiveInfIcon> _enemyIcon;
    Ref<ObjectiveInfIcon> _stashBoxIcon;
    Ref<BaseButton> _clickReceiver;
    PulseAnimPreset _clickPulserPreset;

    Services _services;
    PulseAnimator _pulser;
};

}  // namespace game

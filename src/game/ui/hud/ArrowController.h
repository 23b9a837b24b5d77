#pragma once

#include "engine/animation/AnimationSet.h"

namespace game {

class ResourceCounter;

/// Keeps a column of counters short. An arrow below them unfolds the others for a few seconds.
class ArrowController {
public:
    /// Takes the owner's life.
    void Initialize(Object& owner);
    /// The counters in their order, from now on. Changes of the list show at once.
    void SetList(std::vector<Ref<ResourceCounter>> counters);
    void Toggle();
    /// Folded, without a motion.
    void Reset();

private:
    size_t VisibleCount() const;
    void SetExpanded(bool isExpanded);
    void Grow(size_t index, float at);
    void Shrink(size_t index, float at);
    void ShowAtOnce();
    void TurnArrow();

    Ref<BaseButton> _arrow;
    Ref<Transform> _arrowIcon;  // points down
    int _minVisibleCounters = 5;
    int _expandedCount = 13;
    float _autoCollapseDelay = 4;
    float _spawnStaggerDelay = 0.1f;
    float _despawnStaggerDelay = 0.05f;
    AnimationSet _showAnimation{.Duration = 0.1f};
    AnimationSet _hideAnimation{.Duration = 0.05f};
    Vector3 _showStartScale{0.5f, 0.2f, 0.5f};
    Vector3 _hideEndScale;

    Ref<Object> _owner;
    std::vector<Ref<ResourceCounter>> _counters;
    bool _isExpanded = false;
    TimerHandle _autoCollapse;
    Sequence _motion;

public:
    DECLARE_REFLECTION(ArrowController)
};

}  // namespace game

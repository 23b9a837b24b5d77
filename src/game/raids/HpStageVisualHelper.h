#pragma once

namespace game {

/// How a thing looks from this share of its health downwards.
struct HpStageEntry {
    int ThresholdPercent = 0;
    Ref<Transform> Root;
    DECLARE_REFLECTION(HpStageEntry)
};

/// Shows one of several shapes, by the health that is left.
class HpStageVisualHelper final : public Component {
public:
    Event<> OnStageChanged;

    /// 0..1
    void UpdateHp(float hpRatio);
    void OnDead();
    void Reset();
    /// -1 for none.
    int ActiveIndex() const { return _activeIndex; }

    DECLARE_REFLECTION(HpStageVisualHelper)

private:
    int FindStageIndex(int percent) const;
    void Apply(int index);

    std::vector<HpStageEntry> _stages;  // the highest threshold first
    int _activeIndex = -1;
};

}  // namespace game

#pragma once

namespace game {

class LootableData;

/// Something that the hero can break, and what it pays.
class BreakableObjectVisualizer final : public Component {
public:
    /// It pops up after so many seconds of real time.
    void Show(const LootableData& lootable, float delay);
    void OnDestroy() override { _scale.Kill(); }
    DECLARE_REFLECTION(BreakableObjectVisualizer)

private:
    Ref<Image> _icon;
    std::vector<Ref<Image>> _resources;  // as many as there are places
    Tween _scale;
};

}  // namespace game

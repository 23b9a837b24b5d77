#pragma once

namespace game {

class DamageVisualizer;
class ICritVisualizationService;

/// Lets numbers rise from what was hit or healed. One stands in each scene where anybody is. It has only so many: then
/// the oldest is used again, even while it is seen.
class DamageTextController : public InstallerComponent {
public:
    void Construct(Optional<ICritVisualizationService> critVisualizationService) {
        _critVisualizationService = critVisualizationService;
    }

    void Install(Container& container) override;
    void OnEnable() override;
    void OnDisable() override { _subscriptions.Clear(); }

    /// Critical hits have the look of their level, whatever the colour.
    virtual void DamageVisualize(int damageValue, Vector3 worldPosition, bool isCritical, int critLevel,
                                 std::optional<Color> colorOverride);
    virtual void HealingVisualize(int healingValue, Vector3 worldPosition);

    DECLARE_REFLECTION(DamageTextController)

private:
    struct Style {
        std::optional<::engine::Color> Color;
        int CritLevel = 0;
        bool IsCritical = false;
    };
    void Visualize(const std::string& text, Vector3 worldPosition, const Style& style);
    Ref<DamageVisualizer> TakeNext();
    float NextX();

    Ptr<DamageVisualizer> _damageVisualizerPrefab;
    std::vector<float> _xOffsets;  // how far they drift to the side, one after another
    size_t _xIndex = 0;
    std::deque<Ref<DamageVisualizer>> _damageVisualizers;  // the one used longest ago first
    Ref<ICritVisualizationService> _critVisualizationService;
    Subscriptions _subscriptions;
};

}  // namespace game

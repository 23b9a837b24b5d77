#pragma once

namespace game {

class IHighlightTaskConfigProvider;
class IHighlightWarmupService;

/// Makes a thing glow when it is hit or shown.
class SimpleHighlightHelper : public Component {
public:
    void Construct(Optional<IHighlightTaskConfigProvider> configProvider, Optional<IHighlightWarmupService> warmup);

    /// "Look here."
    virtual void ObserveHighlight();
    virtual void HitHighlight();
    /// The thing has other renderers now.
    virtual void RefreshHighlightRenderers();

    void FillUnset() override;
    DECLARE_REFLECTION(SimpleHighlightHelper)

private:
    void SetHighlightingEnabled(bool isOn);

    Ref<HighlightEffect> _highlighting;
    Ref<IHighlightTaskConfigProvider> _configProvider;
    Tween _glow;
    bool _isHighlightingActive = false;
};

}  // namespace game

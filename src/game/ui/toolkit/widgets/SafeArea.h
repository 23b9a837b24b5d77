#pragma once

namespace game {

class INoAdsProvider;

/// The part of the screen that is neither under the device's edges nor under the strip for an advert at the bottom, as
/// anchors of an element that fills the screen.
struct SafeArea {
    inline static Vector2 AnchorMin{0, 0};
    inline static Vector2 AnchorMax{1, 1};

    static void Refresh();
    /// Pixels. Where the density isn't known, as on desktops, a tenth of the height, and only while there is a strip.
    static int CalculateBannerHeight(const Screen& screen);
    static void SetStrip(bool isShown);
    static Event<> OnStripChanged;

private:
    inline static bool _hasStrip = false;
};

/// Base of what follows the safe area, also while the window is resized or the adverts go.
class SafeAreaElement : public Component {
public:
    void Construct(Optional<INoAdsProvider> noAdsProvider) { _noAdsProvider = noAdsProvider; }
    void ApplySafeArea();

    void OnStart() override;
    DECLARE_REFLECTION(SafeAreaElement)

protected:
    virtual void Place(RectTransform& rect, bool isNoAds) = 0;

private:
    Ref<INoAdsProvider> _noAdsProvider;
};

/// Keeps its element inside. Without adverts it goes back to the anchors that it was designed with.
class SafeAreaLayout final : public SafeAreaElement {
public:
    void OnWake() override;

private:
    void Place(RectTransform& rect, bool isNoAds) override;

    bool _ignoreTop = false;
    bool _ignoreBottom = false;
    Vector2 _initializedMin;
    Vector2 _initializedMax;

public:
    REFLECT_DERIVED(SafeAreaLayout, SafeAreaElement, _ignoreTop, _ignoreBottom)
};

/// Fills the strip below the safe area.
class SafeAreaLayoutBackground final : public SafeAreaElement {
    void Place(RectTransform& rect, bool isNoAds) override;

public:
    REFLECT_DERIVED(SafeAreaLayoutBackground, SafeAreaElement)
};

/// Shows developers the safe area and what lies above and below it.
class SafeAreaVisualizer final : public SafeAreaElement {
    void Place(RectTransform& rect, bool isNoAds) override;

    Ref<RectTransform> _safeAreaPanel;
    Ref<RectTransform> _topPanel;
    Ref<RectTransform> _bottomPanel;

public:
    DECLARE_REFLECTION(SafeAreaVisualizer, SafeAreaElement)
};

}  // namespace game

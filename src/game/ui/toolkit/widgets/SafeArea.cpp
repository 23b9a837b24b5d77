/*
 * Turns the screen's free part into anchors and lays elements out by them. Refresh writes the
 * anchors into static fields that all elements share, and each Place reads them from there.
 * ApplySafeArea therefore refreshes before it places. It runs at the start and again when the
 * screen, the strip or the state of the adverts changes.
 */
#include "game/ui/toolkit/widgets/SafeArea.h"

#include "engine/screen/Screen.h"
#include "game/shop/INoAdsProvider.h"

namespace game {

DEFINE_REFLECTION(SafeAreaElement, NoBase)
DEFINE_REFLECTION(SafeAreaVisualizer, SafeAreaElement, _safeAreaPanel, _topPanel, _bottomPanel)
REGISTER_TYPE(SafeAreaLayout);
REGISTER_TYPE(SafeAreaLayoutBackground);
REGISTER_TYPE(SafeAreaVisualizer);

Event<> SafeArea::OnStripChanged;

void SafeArea::Refresh() {
    const Screen* screen = Screen::Current();
    // Without a usable size the division below would fail, so the last good anchors stay.
    if (!screen || screen->Size().X < 1 || screen->Size().Y < 1) return;
    const Vector2 pixel{1.f / static_cast<float>(screen->Size().X), 1.f / static_cast<float>(screen->Size().Y)};
    const Rect safe = screen->SafeArea();
    // On a screen 2000 high, with a safe area from 100 up and a banner of 100, the lower anchor is
    // 200 / 2000 = 0.1.
    const Vector2 min = (safe.Min + Vector2{0, static_cast<float>(CalculateBannerHeight(*screen))}) * pixel;
    const Vector2 max = safe.Max() * pixel;
    if (min.X < 0 || min.Y < 0 || max.X < 0 || max.Y < 0) return;  // what the device says makes no sense
    AnchorMin = min;
    AnchorMax = max;
}

// At 480 dpi the density is 3. A height of 2400 lies above 720 * 3 = 2160 but not above 896 * 3 =
// 2688, so the banner takes 72 * 3 = 216 pixels.
int SafeArea::CalculateBannerHeight(const Screen& screen) {
    const int density = RoundToInt(screen.Dpi() / 160);
    const int height = screen.Size().Y;
    if (density == 0) return _hasStrip ? height / 10 : 0;
    if (height <= 400 * density) return 32 * density;
    if (height <= 720 * density) return 64 * density;
    return (height <= 896 * density ? 72 : 96) * density;
}

void SafeArea::SetStrip(bool isShown) {
    // The new value is stored before the event goes out, because listeners measure the banner
    // again at once. Setting the same value raises nothing.
    if (std::exchange(_hasStrip, isShown) != isShown) OnStripChanged.RaiseGuarded();
}

void SafeAreaElement::OnStart() {
    ApplySafeArea();
    if (Screen* screen = Screen::Current()) screen->OnChanged.Add(Bind<&SafeAreaElement::ApplySafeArea>(this));
    SafeArea::OnStripChanged.Add(Bind<&SafeAreaElement::ApplySafeArea>(this));
    // The provider is optional and has to be there by now, or its changes go unheard.
    if (_noAdsProvider) _noAdsProvider->OnNoAdsChanged.Add(Bind<&SafeAreaElement::ApplySafeArea>(this));
}

void SafeAreaElement::ApplySafeArea() {
    SafeArea::Refresh();
    Place(*RectOf(*this), _noAdsProvider && _noAdsProvider->IsNoAds());
}

// Has to run before the first Place, which overwrites the anchors that are kept here.
void SafeAreaLayout::OnWake() {
    _initializedMin = RectOf(*this)->AnchorMin();
    _initializedMax = RectOf(*this)->AnchorMax();
}

void SafeAreaLayout::Place(RectTransform& rect, bool isNoAds) {
    if (isNoAds) return rect.SetAnchors(_initializedMin, _initializedMax);
    rect.SetAnchors({SafeArea::AnchorMin.X, _ignoreBottom ? _initializedMin.Y : SafeArea::AnchorMin.Y},
                    {SafeArea::AnchorMax.X, _ignoreTop ? _initializedMax.Y : SafeArea::AnchorMax.Y});
}

void SafeAreaLayoutBackground::Place(RectTransform& rect, bool isNoAds) {
    // Without adverts both anchors fall into the lower left corner, so they span nothing.
    rect.SetAnchors({0, 0}, isNoAds ? Vector2::Zero : Vector2{1, SafeArea::AnchorMin.Y});
}

void SafeAreaVisualizer::Place(RectTransform&, bool) {
    _topPanel->SetAnchors({0, SafeArea::AnchorMax.Y}, {1, 1});
    _safeAreaPanel->SetAnchors(SafeArea::AnchorMin, SafeArea::AnchorMax);
    _bottomPanel->SetAnchors({0, 0}, {1, SafeArea::AnchorMin.Y});
}

}  // namespace game

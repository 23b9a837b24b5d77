/*
 * Brings a horizontal scroll view to rest on one of its pages and shows which one is selected.
 * Arrows and dots go straight to SwipeToIndex; a drag only marks that the content moved, and
 * OnLateUpdate snaps to the nearest page on release. SwipeToIndex moves the content, scales the
 * frames and updates the dots through Select, which also raises OnElementSelected. Each enabling
 * starts over: Begin runs at the end of the frame and goes to the last unlocked raid.
 */
#include "game/ui/raids/ElementsSwipeScroller.h"

#include "engine/input/Input.h"
#include "engine/interface/scrolling/ScrollView.h"
#include "engine/screen/Screen.h"
#include "game/ui/raids/RaidLoaderElements.h"
#include "game/ui/raids/SwipeDot.h"
#include "game/ui/toolkit/widgets/RectHelper.h"

namespace game {

DEFINE_REFLECTION(ElementsSwipeScroller, NoBase, _scrollRect, _leftButton, _rightButton, _dotMoveAnim, _swipeDots,
                  _selectedScale, _neutralScale, _scaleDuration, _scaleCurve, _frameScaleAnimSet,
                  _raidFrameSelectedScale, _raidFrameNeutralScale, _scrollManager)
REGISTER_TYPE(ElementsSwipeScroller);

void ElementsSwipeScroller::OnWake() {
    _loaders = _scrollRect->Content()->Owner().GetAllBelow<RaidLoaderElements>();
    _scrollManager->Initialize(*_scrollRect);
}

void ElementsSwipeScroller::OnEnable() {
    // Counts from the page nearest to the middle of the screen, not from the one selected last. A
    // step past either end is dropped by SwipeToIndex.
    _subscriptions.Add(_leftButton->OnPressOut, Bind(this, [this] { SwipeToIndex(NearestIndex() - 1, true, true); }));
    _subscriptions.Add(_rightButton->OnPressOut, Bind(this, [this] { SwipeToIndex(NearestIndex() + 1, true, true); }));
    _subscriptions.Add(_scrollRect->OnPositionChanged, Bind(this, [this](Vector2) { _isUpdate = true; }));
    for (size_t i = 0; i < _swipeDots.size(); ++i) {
        _subscriptions.Add(_swipeDots[i]->OnPressed,
                           Bind(this, [this, i](SwipeDot&) { SwipeToIndex(static_cast<int>(i), true, true); }));
    }
    Initialize();
}

void ElementsSwipeScroller::OnDisable() {
    _subscriptions.Clear();
    _swipeMotion.Kill();
    // Keeps OnLateUpdate from snapping until Begin has run again.
    _isInitialized = false;
}

namespace {
Routine AtFrameEnd(Delegate<void()> action) {
    co_await At(FramePoint::End);  // the cards have their places by then
    action();
}
}  // namespace

void ElementsSwipeScroller::Initialize() {
    // A wait that is still running is dropped, so two calls in one frame lead to one Begin.
    StopRoutine(_beginning);
    _beginning = StartRoutine(AtFrameEnd(Bind<&ElementsSwipeScroller::Begin>(this)));
}

void ElementsSwipeScroller::Begin() {
    _scrollRect->SetHorizontalPosition(0);
    for (const Ref<SwipeDot>& dot : _swipeDots) {
        dot->InitializeAnimation(_selectedScale, _neutralScale, _scaleDuration, _scaleCurve);
    }
    // Select takes a page out of the list by index, so it must not be called without pages.
    if (!Pages().empty()) Select(NearestIndex());
    _isInitialized = true;
    SwipeToActualRaid();
}

// Pages

std::vector<Ref<RectTransform>> ElementsSwipeScroller::Pages() const {
    // Read anew on each call, in the order of the content's children. This order is what every
    // page index here means, that of the dots included.
    std::vector<Ref<RectTransform>> pages;
    _scrollRect->Content()->Owner().ForEachChild([&](SceneObject& child) { pages.emplace_back(RectOf(child)); });
    return pages;
}

int ElementsSwipeScroller::GetChildIndex(const RectTransform& child) const {
    const std::vector<Ref<RectTransform>> pages = Pages();
    const auto found = std::ranges::find(pages, &child, &Ref<RectTransform>::Get);
    // A transform that isn't a direct child of the content counts as the first page.
    return found == pages.end() ? 0 : static_cast<int>(found - pages.begin());
}

Ref<RectTransform> ElementsSwipeScroller::GetNearestToCenter() const {
    const float middle = static_cast<float>(Screen::Current()->Size().X) / 2;
    const std::vector<Ref<RectTransform>> pages = Pages();
    const auto distance = [middle](const Ref<RectTransform>& page) { return std::abs(page->ScreenPoint().X - middle); };
    // On a screen 1080 wide the middle is 540: pages at 100, 600 and 1100 are 440, 60 and 560
    // away, so the second wins. On a tie the earlier page does.
    const auto nearest = std::ranges::min_element(pages, {}, distance);
    return nearest == pages.end() ? nullptr : *nearest;
}

int ElementsSwipeScroller::NearestIndex() const {
    const Ref<RectTransform> nearest = GetNearestToCenter();
    return nearest ? GetChildIndex(*nearest) : 0;
}

// Moves

void ElementsSwipeScroller::SwipeToActualRaid() {
    // Searches from the back: with the first two raids unlocked and the third locked it finds the
    // second. If none is unlocked the first page is taken.
    const auto last = std::find_if(_loaders.rbegin(), _loaders.rend(),
                                   [](const Ref<RaidLoaderElements>& raid) { return raid && raid->IsUnlocked(); });
    SwipeToIndex(last == _loaders.rend() ? 0 : GetChildIndex(*RectOf(**last)), false, false);
}

void ElementsSwipeScroller::SwipeToIndex(int index, bool isPressedSwipe, bool withAnimation) {
    const std::vector<Ref<RectTransform>> pages = Pages();
    // Checked before the running motion is killed, so a press on an arrow at the end doesn't stop
    // a swipe halfway.
    if (index < 0 || index >= static_cast<int>(pages.size())) return;
    _swipeMotion.Kill();
    const Ref<RectTransform> content = _scrollRect->Content();
    const Vector2 target =
        RectHelper::CalculateSnappedHorizontalPosition(*pages[static_cast<size_t>(index)], *_scrollRect);
    _scrollRect->SetVelocity(Vector2::Zero);
    if (withAnimation) {
        _swipeMotion = Tween::AnchoredMove(content, target, _dotMoveAnim.Duration)
                           .SetEase(_dotMoveAnim)
                           .SetUnscaled()
                           .OnUpdate(Bind(this, [this] { _scrollRect->SetVelocity(Vector2::Zero); }));
    } else {
        content->SetAnchoredPosition(target);
    }
    ScaleFrames(index);
    Select(index);
    // Tells OnLateUpdate that the target is already chosen. Without it the release of the same
    // press could snap back to the old page, which is still the nearest when the motion has just
    // begun.
    _isPressedSwipe = isPressedSwipe;
}

void ElementsSwipeScroller::OnLateUpdate() {
    const Input* input = Input::Current();
    if (!input) return;
    // A new touch takes the mark back, so a drag begun during a swipe snaps when it is released.
    if (input->PointerDown()) _isPressedSwipe = false;
    // A release after which nothing has moved needs no snap.
    if (!_isUpdate || !_isInitialized || !input->PointerUp()) return;
    if (!_isPressedSwipe) SwipeToIndex(NearestIndex(), false, true);
    _isPressedSwipe = _isUpdate = false;
}

// Looks

void ElementsSwipeScroller::Select(int index) {
    ShowDots(index);
    std::vector<Ref<RectTransform>> others = Pages();
    // The index isn't checked here; SwipeToIndex and Begin see to it that the page exists.
    const Ref<RectTransform> selected = others[static_cast<size_t>(index)];
    others.erase(others.begin() + index);
    OnElementSelected(selected, others);
}

void ElementsSwipeScroller::ShowDots(int index) {
    // An index beyond the last dot leaves all of them neutral.
    for (int i = 0; i < static_cast<int>(_swipeDots.size()); ++i) {
        SwipeDot& dot = *_swipeDots[static_cast<size_t>(i)];
        i == index ? dot.SetSelectedMode() : dot.SetNeutralMode();
    }
}

void ElementsSwipeScroller::ScaleFrames(int index) {
    // An earlier scaling still under way would work on the same frames as the new one.
    _scaleSequence.Kill();
    Sequence frames = NewSequence();
    for (int i = 0; i < static_cast<int>(_loaders.size()); ++i) {
        // The index counts pages but is compared with places in _loaders, so the loaders must lie
        // in the same order as the pages, one to each.
        const Vector3 scale = i == index ? _raidFrameSelectedScale : _raidFrameNeutralScale;
        frames.Join(
            Tween::Scale(_loaders[static_cast<size_t>(i)]->Owner().Transform(), scale, _frameScaleAnimSet.Duration)
                .SetEase(_frameScaleAnimSet));
    }
    frames.SetUnscaled();
    _scaleSequence = frames;
}

}  // namespace game

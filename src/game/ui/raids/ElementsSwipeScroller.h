#pragma once

#include "engine/animation/AnimationSet.h"

namespace engine {
class NestedScroll;
}

namespace game {

class RaidLoaderElements;
class SwipeDot;

/// Raid cards side by side, one of which always comes to rest in the middle: thrown with the thumb, or asked for with
/// an arrow or a dot. It begins at the last raid that is open, and goes on while the game is paused.
class ElementsSwipeScroller final : public Component {
public:
    /// The page in the middle, and all others.
    Event<const Ref<RectTransform>&, const std::vector<Ref<RectTransform>>&> OnElementSelected;

    /// Goes back to where it begins, at the end of the frame.
    void Initialize();
    /// Nothing for a page that isn't there.
    void SwipeToIndex(int index, bool isPressedSwipe, bool withAnimation);
    void SwipeToActualRaid();
    /// 0 for what is no page.
    int GetChildIndex(const RectTransform& child) const;
    Ref<RectTransform> GetNearestToCenter() const;

    const Ref<::engine::ScrollView>& ScrollRect() const { return _scrollRect; }
    const Ref<NestedScroll>& ScrollManager() const { return _scrollManager; }

    void OnWake() override;
    void OnEnable() override;
    void OnLateUpdate() override;
    void OnDisable() override;
    DECLARE_REFLECTION(ElementsSwipeScroller)

private:
    std::vector<Ref<RectTransform>> Pages() const;
    int NearestIndex() const;
    void Begin();
    void Select(int index);
    void ShowDots(int index);
    void ScaleFrames(int index);

    Ref<ScrollView> _scrollRect;
    Ref<BaseButton> _leftButton;
    Ref<BaseButton> _rightButton;
    AnimationSet _dotMoveAnim;
    std::vector<Ref<SwipeDot>> _swipeDots;
    float _selectedScale = 1;
    float _neutralScale = 1;
    float _scaleDuration = 0;
    Ease _scaleCurve = Ease::Unset;
    AnimationSet _frameScaleAnimSet;
    Vector3 _raidFrameSelectedScale = Vector3::One;
    Vector3 _raidFrameNeutralScale = Vector3::One;
    Ref<NestedScroll> _scrollManager;

    std::vector<Ref<RaidLoaderElements>> _loaders;
    Subscriptions _subscriptions;
    RoutineHandle _beginning;
    Tween _swipeMotion;
    Tween _scaleSequence;
    bool _isInitialized = false;
    bool _isPressedSwipe = false;  // since the finger went down last, a button has moved it
    bool _isUpdate = false;        // it has moved since the finger was lifted last
};

}  // namespace game

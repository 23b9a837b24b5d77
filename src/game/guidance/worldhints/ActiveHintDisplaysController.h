#pragma once

#include "game/ui/hud/InGameUIModel.h"

namespace game {

class SingleHintTimerDisplay;
class WorldTimerHintZone;
class WorldTimerHints;

/// The strip of places that work or are done. Folded they lie behind one another, the one that ends first in front. An
/// arrow spreads them out for a while, and a tap on one shows her the place.
class ActiveHintDisplaysController final : public InGameView {
public:
    struct Services : Dependencies {
        Ref<Container> Factory;
        Optional<WorldTimerHints> Hints;
    };
    void Construct(Services services) { _services = std::move(services); }

    bool IsOpened() const { return _isOpened; }

    void OnInitializing() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;

private:
    void Refresh();
    Ref<SingleHintTimerDisplay> MakeDisplay(const Ref<WorldTimerHintZone>& zone);
    void SetOpened(bool isOpened);
    void StayOpened();
    void Fold();
    void Arrange(float spread);

    Ptr<SingleHintTimerDisplay> _template;
    Ref<RectTransform> _window;   // through which the displays are seen; it grows to the left
    Ref<RectTransform> _content;  // holds them
    Ref<ScrollView> _scroll;
    Ref<BaseButton> _arrow;
    Ref<Transform> _arrowIcon;
    float _width = 100;      // of a display
    float _foldedStep = 26;  // what is seen of one behind another
    float _openedStep = 110;
    float _mostWidth = 330;  // of the window; beyond, it is scrolled
    float _animationTime = 0.5f;
    float _timeBeforeClose = 5;

    Services _services;
    std::vector<Ref<SingleHintTimerDisplay>> _displays;  // in the order of the strip
    bool _isOpened = false;
    float _spread = 0;  // 0 folded, 1 opened
    Tween _motion;
    TimerHandle _close;

public:
    DECLARE_REFLECTION(ActiveHintDisplaysController)
};

}  // namespace game

#pragma once

#include "game/guidance/ITutorialProvider.h"

namespace game {

/// What one lesson shows: a hand on what to press, its mask, and a line. It goes with its owner.
class Hand {
public:
    /// `isPolite`: it is shown only while no other lesson has a hand of its own.
    explicit Hand(Ref<ITutorialProvider> tutorials, bool isPolite = false)
        : _tutorials(std::move(tutorials)), _isPolite(isPolite) {}
    Hand(const Hand&) = delete;
    ~Hand() { Hide(); }

    /// Takes the place of what it showed before. The same once more changes nothing, and without a name it hides.
    void Show(const std::string& press, const std::string& line = "", float delay = 0);
    void Hide() { Show(""); }

private:
    Ref<ITutorialProvider> _tutorials;
    bool _isPolite;
    std::string _press;
    std::string _line;
    TimerHandle _delay;
};

}  // namespace game

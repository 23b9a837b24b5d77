/*
 * Swaps what a lesson shows: the old hand and line go first, then the new line comes at once and
 * the hand after its delay.
 */
#include "game/guidance/Hand.h"

namespace game {

void Hand::Show(const std::string& press, const std::string& line, float delay) {
    if (press == _press && line == _line) return;
    // The waiting callback reads _press when it fires, so an old timer would show the new hand too
    // early.
    _delay.Cancel();
    if (!_tutorials) return;
    if (!_press.empty()) _tutorials->HideTutorial(_press);
    if (!_line.empty()) _tutorials->HideMessage();
    _press = press;
    _line = line;
    if (!line.empty()) _tutorials->ShowMessage(line);
    if (press.empty()) return;
    if (delay <= 0) return _tutorials->ShowTutorial(press, !_isPolite);
    _delay = After(delay, Bind([this] { _tutorials->ShowTutorial(_press, !_isPolite); }), ClockKind::Unscaled);
}

}  // namespace game

#pragma once

namespace game {

/// A deed that designers hang into a tween sequence (DONothing), with its way back.
class UniversalExecuter : public Component {
public:
    virtual void Execute() = 0;
    virtual void Revert() = 0;
    REFLECT(UniversalExecuter)
};

}  // namespace game

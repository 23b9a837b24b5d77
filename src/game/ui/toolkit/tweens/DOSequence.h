#pragma once

#include "game/ui/toolkit/tweens/DOAnimation.h"

namespace game {

/// After the one before, together with it, or at a time of the whole.
enum class AppendType { Append = 0, Join = 1, Insert = 2 };
REFLECT_ENUM(AppendType, Append, Join, Insert);

struct SequenceAppender {
    AppendType AttachType = AppendType::Append;
    float InsertTime = 0;
    Ref<DOAnimation> Animation;
    DECLARE_REFLECTION(SequenceAppender)
};

/// Plays other animations as one. From its first play on they begin and end with it alone.
class DOSequence final : public DOAnimation {
public:
    void ReturnToStart() override;

private:
    Sequence Build() override;
    void Settle() override;
    void ForEachPart(void (DOAnimation::*action)());

    std::vector<SequenceAppender> _animations;
    bool _isBuilding = false;

public:
    DECLARE_REFLECTION(DOSequence, DOAnimation)
};

}  // namespace game

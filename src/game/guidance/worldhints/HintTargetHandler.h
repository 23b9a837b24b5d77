#pragma once

namespace game {

enum class HintState {
    Idle,
    ActiveTimer,  // it works
    Completed     // what it has made waits for her
};

/// What a place of the base has to tell.
struct HintContent {
    HintState State = HintState::Idle;
    Ptr<ITimer> Timer;     // none unless it works
    Ptr<Sprite> Icon;      // what it makes, improves or is; none when it has nothing more to give
    bool HasTime = false;  // for her
};

/// Knows one kind of place.
class HintTargetHandler : public Object {
public:
    /// Whatever is at or above that object: a station, a repair, a stand that improves turrets. None when there is
    /// nothing of that kind.
    static Ptr<HintTargetHandler> Find(const SceneObject& place);

    virtual HintContent Read() const = 0;
    /// Something else may be read.
    Event<> OnChanged;

protected:
    Subscriptions subscriptions;
};

}  // namespace game

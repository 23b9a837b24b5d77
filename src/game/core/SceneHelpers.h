#pragma once

namespace game {

/// Starts all of them at once on the component, and ends when the last one has ended.
Routine WaitAll(Ref<Component> component, std::vector<Routine> routines);

/// Destroys its object some time after each enabling.
class AutoDestroy : public Component {
public:
    void OnEnable() override;

private:
    float delayInSeconds = 1;

public:
    REFLECT(AutoDestroy, AS(delayInSeconds, "DelayInSeconds"))
};

/// Orders the hierarchy for designers: what is put below it moves to the top level.
class Spliter : public Component {
public:
    void OnEnable() override { Owner().DetachChildren(); }
    void OnChildrenChanged() override { Owner().DetachChildren(); }
    REFLECT(Spliter)
};

}  // namespace game

#pragma once

namespace game {

/// Runs actions later for objects that are no components. All of them end with the activity of its own object. A loop
/// waits before its first call. Delays are game time unless the name says otherwise.
class CoroutineHandler : public Component {
public:
    using Action = Delegate<void()>;

    RoutineHandle DelayedCoroutine(float delay, Action onComplete);
    /// At the end of the current frame.
    RoutineHandle FrameDelayedCoroutine(Action onComplete);
    RoutineHandle LoopCoroutine(float delay, Action onStep);
    RoutineHandle LoopRealTimeCoroutine(float delay, Action onStep);
    RoutineHandle LoopEndFrameCoroutine(Action onStep);
    RoutineHandle LoopPhysicsCoroutine(Action onStep);
    void KillCoroutine(const RoutineHandle& routine) { StopRoutine(routine); }

    REFLECT(CoroutineHandler)
};

/// Binds the handler on its own object.
class CoroutineHandlerInstaller : public InstallerComponent {
public:
    void Install(Container& container) override;
    void FillUnset() override;

private:
    Ref<CoroutineHandler> _coroutineHandler;

public:
    REFLECT(CoroutineHandlerInstaller, _coroutineHandler)
};

/// Routines that wait on any component and then act.
struct CoroutineTemplate {
    static RoutineHandle WaitAndDoCoroutine(Component& component, float seconds, Delegate<void()> action);
    /// At the next frame's update.
    static RoutineHandle DoAfterNextFrameCoroutine(Component& component, Delegate<void()> action);
};

/// Spins its object in real time.
class CoroutineRotator : public Component {
public:
    void SetSpeed(float newSpeed) { rotateSpeed = newSpeed; }
    void OnEnable() override;
    void OnDisable() override { _rotation.Stop(); }

private:
    Routine Rotate();

    RoutineHandle _rotation;

    Vector3 rotatePerSecond{0, 0, 90};  // degrees about the own axes
    float rotateSpeed = 1;
    bool isLoop = true;

public:
    REFLECT(CoroutineRotator, AS(rotatePerSecond, "RotatePerSecond"), AS(rotateSpeed, "RotateSpeed"),
            AS(isLoop, "IsLoop"))
};

}  // namespace game

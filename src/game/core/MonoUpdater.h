#pragma once

namespace game {

/// Base of the controllers: while it is enabled, GlobalUpdate calls its three operations in each frame. A class that
/// overrides OnEnable or OnDisable calls the base's too.
class MonoUpdater : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

    virtual void OnGlobalUpdate() {}
    virtual void OnGlobalFixedUpdate() {}
    virtual void OnGlobalLateUpdate() {}
};

/// One for the whole game, on the project object. An updater that is enabled during a pass joins that pass.
class GlobalUpdate final : public Component {
public:
    void OnUpdate() override;
    void OnFixedStep() override;
    void OnLateUpdate() override;
};

}  // namespace game

#pragma once

namespace game {

/// Tells the publisher once a start which versions of its libraries the game was built with.
class ModuleVersionSender final : public Object {
public:
    ModuleVersionSender() { SendModuleSdkInfo().Forget(); }

private:
    Task<> SendModuleSdkInfo();
};

}  // namespace game

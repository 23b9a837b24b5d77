#pragma once

namespace game {

/// Takes objects whose described fields, properties and operations developers may use in the running game. Whoever
/// registers one unregisters it when it goes.
class ICheatService {
public:
    virtual ~ICheatService() = default;
    /// Brings up the panel, if this player may have it.
    virtual void Initialize() = 0;
    /// Before that, objects wait in a queue.
    virtual void RegisterDebugObject(const Ref<Object>& provider, const std::string& category = {}) = 0;
    virtual void UnregisterDebugObject(const Ref<Object>& provider) = 0;
};

}  // namespace game

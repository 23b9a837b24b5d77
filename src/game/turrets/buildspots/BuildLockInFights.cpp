#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/turrets/buildspots/IBuildInteractionLock.h"

namespace game {

/// Where no waves do it: no panel opens over a fight, and none comes back between two enemies.
class BuildLockInFights final : public Component {
public:
    void Construct(IBuildInteractionLock& lock, Ref<PlayerCharacterController> player) {
        _lock = &lock;
        _player = std::move(player);
    }
    void OnUpdate() override {
        constexpr double Rest = 3;  // seconds
        if (_player && _player->IsInAttackArea()) _end = Clock::Time() + Rest;
        Set(Clock::Time() < _end);
    }
    void OnDisable() override { Set(false); }

private:
    void Set(bool isLocked) {
        if (std::exchange(_isLocked, isLocked) == isLocked) return;
        isLocked ? _lock->Lock() : _lock->Unlock();
    }

    IBuildInteractionLock* _lock = nullptr;
    Ref<PlayerCharacterController> _player;
    double _end = 0;
    bool _isLocked = false;

public:
    REFLECT(BuildLockInFights)
};
REGISTER_TYPE(BuildLockInFights);

}  // namespace game

#pragma once

#include "engine/events/Delegate.h"
#include "engine/objects/Object.h"
#include "game/Engine.h"

#include <string>
#include <string_view>

namespace engine {
class IAdverts;
struct AdEvent;
}  // namespace engine

namespace game {

/// Videos that the player may watch for a reward: one at a time, the next one loads meanwhile.
class PellmarkAds final : public Object {
public:
    explicit PellmarkAds(IAdverts& adverts);
    /// Without a unit there are no videos.
    void Init(std::string rewardedUnit);
    /// None before the game has its services.
    static Ref<PellmarkAds> Current();

    bool RewardedAvailable() const;
    /// Answers once, never within the call: whether the reward was earned.
    void ShowRewarded(std::string_view placement, Delegate<void(bool)> onResult);

private:
    void Load();
    void HandleEvent(const AdEvent& event);
    void Answer(bool isEarned);

    IAdverts& _adverts;
    std::string _rewardedUnit;
    Delegate<void(bool)> _onResult;
    bool _isShowing = false;
};

}  // namespace game

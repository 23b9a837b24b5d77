#pragma once

#include "engine/objects/Object.h"
#include "game/Engine.h"

namespace game {

class CraftData;
class ITimerService;

/// The largest order that a panel may offer, whatever the player owns: as much as the station makes in the time that
/// orders may take, in whole fives.
class ICraftMaxCountResolver {
public:
    virtual ~ICraftMaxCountResolver() = default;
    virtual int Resolve(const CraftData& craft) const = 0;
};

class CraftMaxCountResolver final : public Object, public ICraftMaxCountResolver {
public:
    explicit CraftMaxCountResolver(ITimerService& timers) : _timers(timers) {}
    int Resolve(const CraftData& craft) const override;

private:
    ITimerService& _timers;
};

}  // namespace game

#pragma once

namespace game {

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

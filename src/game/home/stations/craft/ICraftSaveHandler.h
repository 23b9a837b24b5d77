#pragma once

namespace game {

enum class CraftProgressType {
    Await = 0,
    Upgrade = 1,    // its timer runs
    WaitClaim = 2,  // done, and not taken yet
};
REFLECT_ENUM(CraftProgressType, Await, Upgrade, WaitClaim);

/// The order of a station.
struct CraftSaveUnit {
    std::string ID;  // of the station
    CraftProgressType ProgressType = CraftProgressType::Await;
    int ResourcesToSwap = 0;  // units that were paid, and will be credited
    REFLECT(CraftSaveUnit, ID, ProgressType, ResourcesToSwap)
};

/// Remembers the orders of all stations. Each change is saved at once and told as CraftClaimStateChangedMessage.
class ICraftSaveHandler {
public:
    virtual ~ICraftSaveHandler() = default;

    /// Somewhere something is done.
    virtual bool HasClaimableCraft() const = 0;
    /// None without an order.
    virtual std::optional<CraftSaveUnit> TryGetData(std::string_view id) const = 0;
    /// Await without an order.
    CraftProgressType GetProgression(std::string_view id) const {
        const auto unit = TryGetData(id);
        return unit ? unit->ProgressType : CraftProgressType::Await;
    }

    virtual void Add(std::string_view id, CraftProgressType progressType, int resourcesToSwap) = 0;
    virtual void SetCraftProgressType(std::string_view id, CraftProgressType type) = 0;
    virtual void Remove(std::string_view id) = 0;
};

}  // namespace game

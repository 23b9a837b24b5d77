#pragma once

namespace game {

/// Things that happen once in the life of a player, by a name that their feature chooses.
class IMilestonesService {
public:
    virtual ~IMilestonesService() = default;
    virtual bool IsReached(std::string_view milestoneId) const = 0;
    /// On the disk soon, with whatever else happens in this frame.
    virtual void Reach(std::string_view milestoneId) = 0;
};

}  // namespace game

#pragma once

namespace game {

struct RepairableRemoteCell;

/// Prices of repairs as the publisher tunes them, for tasks that name them. What the player pays in the world stays as
/// it was designed.
class IRepairableRemoteContainer {
public:
    virtual ~IRepairableRemoteContainer() = default;
    /// Once the remote configuration is there.
    virtual void Initialize() = 0;
    /// The repair itself, where nothing is tuned. The same one for each call.
    virtual Ptr<RepairableData> GetData(const Ptr<RepairableData>& repairable) = 0;
};

class RepairableRemoteContainer final : public Object, public IRepairableRemoteContainer {
public:
    RepairableRemoteContainer();
    ~RepairableRemoteContainer() override;
    void Initialize() override;
    Ptr<RepairableData> GetData(const Ptr<RepairableData>& repairable) override;

private:
    std::vector<RepairableRemoteCell> _cells;
    std::map<std::string, Ptr<RepairableData>, std::less<>> _tuned;
};

}  // namespace game

#pragma once

namespace game {

/// Levels of the tool as the publisher tunes them. Prices and times of the workshop stay as they were designed.
class IToolRemoteContainer {
public:
    virtual ~IToolRemoteContainer() = default;
    /// Once the remote configuration is there.
    virtual void Initialize() = 0;
    /// The level itself, where nothing is tuned.
    virtual Ptr<ToolData> GetData(const Ptr<ToolData>& level) const = 0;
};

class ToolRemoteContainer final : public Object, public IToolRemoteContainer {
public:
    void Initialize() override;
    Ptr<ToolData> GetData(const Ptr<ToolData>& level) const override;

private:
    std::map<const ToolData*, Ptr<ToolData>> _tuned;
};

}  // namespace game

#pragma once

namespace game {

/// What is reported with an event, beside what PublisherInfo knows.
struct PublisherEvent {
    std::string_view Name;
    int Level = 0;
    int Stage = 0;
    std::string_view Context = {};  // cut after 10000 characters
    std::string_view FrameRates = {};
    std::string_view Placement = {};  // of an advert or a purchase
    std::string_view AdNetwork = {};
    std::string_view NetworkPlacement = {};
    double Revenue = 0;  // -1: unknown
    bool IsBatched = true;
};

/// The one way on which events leave the game: to the phone's own side, which sends them on.
class PublisherPlatformManager final : public Object {
public:
    explicit PublisherPlatformManager(IPhoneBridge& bridge) : _bridge(bridge) {}
    IPhoneBridge& Bridge() const { return _bridge; }

    /// Does nothing before the layer is initialized, and where the configuration forbids it.
    void SendEvent(const PublisherEvent& event);
    static std::string TruncateContextIfNeeded(std::string_view context, int maxLength);

    // Of this run of the game
    bool IsLevelStarted = false;
    bool IsLoadTimeAlreadySent = false;

private:
    IPhoneBridge& _bridge;
};

}  // namespace game

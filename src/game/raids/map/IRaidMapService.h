#pragma once

namespace game {

/// The map from which the player flies to raids.
class IRaidMapService {
public:
    virtual ~IRaidMapService() = default;
    virtual bool IsOpen() const = 0;
};

/// What the player pressed on her way to a raid. The map raises these, lessons listen.
class IRaidMapTutorialFlowService {
public:
    virtual ~IRaidMapTutorialFlowService() = default;
    Event<> OnOpenButtonClicked;
    Event<> OnMapOpened;
    // With the raid's id
    Event<const std::string&> OnRaidPointClicked;
    Event<const std::string&> OnStartRaidClicked;
};

}  // namespace game

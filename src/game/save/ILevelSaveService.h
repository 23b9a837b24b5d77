#pragma once

namespace game {

/// Where the player is in the world: the checkpoint, the level's scene and the zones that were opened.
class ILevelSaveService {
public:
    virtual ~ILevelSaveService() = default;
    /// Whether the hero's first place was recorded as the checkpoint.
    virtual bool IsLevelInitialized() const = 0;
    virtual void SetAsInitialized() = 0;
    virtual void SaveCheckPoint(Vector3 position) = 0;
    virtual Vector3 GetCheckPoint() const = 0;
    /// Back to the middle of the world; stored only with the next change.
    virtual void DefaultCheckPoint() = 0;

    /// Empty before the first level was chosen.
    virtual const std::string& CurrentScene() const = 0;
    virtual void SaveCurrentScene(std::string sceneId) = 0;

    virtual bool IsZoneActivated(int id) const = 0;
    virtual void ActivateZone(int id) = 0;
};

}  // namespace game

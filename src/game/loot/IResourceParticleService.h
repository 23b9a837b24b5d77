#pragma once

namespace game {

struct ResourceCapacity;

enum class DropKind {
    Normal,
    Extra  // shown with the resource's extra icon
};

/// Lets resources jump out of things in the world, one after the other. Each unit flies to its counter and is the
/// player's then. None is ever lost: what is still on its way when the scene or the program ends is hers at once.
class IResourceParticleService {
public:
    virtual ~IResourceParticleService() = default;
    virtual void Initialize() = 0;
    /// As many as the amount's Capacity says, after so many seconds. Whoever asks may be gone before they have all come
    /// out.
    virtual void Drop(const ResourceCapacity& amount, Vector3 from, DropKind kind = DropKind::Normal,
                      float delay = 0) = 0;
    Event<const ResourceCapacity&> OnDropped;
    /// What is on its way is hers at once. Nobody is told.
    virtual void LandAll() = 0;
};

}  // namespace game

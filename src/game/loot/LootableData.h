#pragma once

#include "game/economy/resources/ResourceData.h"

// What designers say of one kind of thing that tools break.

namespace game {

class SoundPackData;
class VisualDestroyPieceController;

/// How it looks while its health, in percent, lies between the two; both belong to it.
struct DestructionLevel {
    Ptr<Mesh> LevelMesh;
    float MinPercentage = 0;
    float MaxPercentage = 0;

    bool IsInRange(int percentage) const;
    DECLARE_REFLECTION(DestructionLevel)
};

/// The shapes of a thing, from whole to nearly gone.
class DestructionSequence final : public Asset {
public:
    struct Found {
        DestructionLevel Level;
        int Index = 0;  // the stage
    };

    Ptr<Mesh> WholeMesh;  // none: the first level's

    Ptr<Mesh> GetMesh() const;
    /// The first one that fits; none outside all ranges.
    std::optional<Found> TryGetDestructionLevel(int percentage) const;

private:
    std::vector<DestructionLevel> _levels;

public:
    DECLARE_REFLECTION(DestructionSequence)
};

/// The colours of the chips that fly.
class LootableColorSet final : public Asset {
public:
    ColorSource ColorMinMaxGradient;
    REFLECT(LootableColorSet, ColorMinMaxGradient)
};

/// Paid when the stage after StageNumber is reached. The last one of a thing is paid when it breaks.
struct StageResourcesRequest {
    int StageNumber = 0;
    ::game::ResourceCapacity ResourceCapacity;
    REFLECT(StageResourcesRequest, StageNumber, ResourceCapacity)
};

class LootableData : public Asset {
public:
    int Level = 1;   // of the weakest tool that breaks it
    int Health = 1;  // before the remote multiplier
    Ptr<Sprite> Icon;
    Ptr<::game::DestructionSequence> DestructionSequence;
    std::vector<StageResourcesRequest> Resources;
    Ptr<SoundPackData> SoundData;
    Ptr<::game::LootableColorSet> LootableColorSet;
    Ptr<VisualDestroyPieceController> DestroyCashedPieces;  // thrown when it breaks

    /// At least 1. Follows the remote configuration at once.
    int GetMaxHealth() const;
    /// What it pays, each resource once.
    std::vector<Ptr<ResourceData>> GetResources() const;

    DECLARE_REFLECTION(LootableData)
};

/// One that raids place by themselves.
class RaidLootableData final : public LootableData {
public:
    Ptr<LootableController> ControllerPrefab;

    /// To be changed without touching the original.
    Ptr<RaidLootableData> Clone() const;
    DECLARE_REFLECTION(RaidLootableData, LootableData)
};

}  // namespace game

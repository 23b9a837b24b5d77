#pragma once

namespace game {

/// Chooses the sound with which it lands on its counter.
enum class ResourceCollectMaterial { Polymer = 0, Metal = 1, Tech = 2, Energy = 3 };
REFLECT_ENUM(ResourceCollectMaterial, Polymer, Metal, Tech, Energy);

/// Something that the player can own a number of: materials, fuel, shards, gems, coins.
class ResourceData final : public Asset {
public:
    int ID = 0;  // stored in saves and tables, so it never changes
    std::string Name;
    /// What players read, in their language.
    std::string ShownName() const;
    Ptr<Sprite> Icon;
    Ptr<Sprite> ExtraIcon;  // of the additional particles of a drop; without it they show the icon
    Ptr<::engine::Material> VFXMaterial;
    Ptr<AudioClip> InteractSound;
    ResourceCollectMaterial CollectMaterial = ResourceCollectMaterial::Polymer;
    int RvPileAmount = 25;       // in a pile that a rewarded video gives, before its multipliers
    bool IsHideableInUI = true;  // its counter hides while there is none

    DECLARE_REFLECTION(ResourceData)
};

/// An amount of a resource: prices, rewards and drops are lists of these.
struct ResourceCapacity {
    Ptr<ResourceData> Data;
    int Capacity = 0;
    bool IsAbleForRw = false;   // who lacks it may be offered a pile for a rewarded video
    bool IsPerkAffect = false;  // perks may change the amount
    int ExtraCapacity = 0;      // additional particles when it drops in the world
    REFLECT(ResourceCapacity, Data, Capacity, IsAbleForRw, IsPerkAffect, ExtraCapacity)
};

/// The same for remote tables, which name the resource by its id.
struct ResourceRemoteCapacity {
    int ID = 0;
    int Capacity = 0;
    bool IsAbleForRw = false;
    bool IsPerkAffect = false;
    int ExtraCapacity = 0;
    REFLECT(ResourceRemoteCapacity, AS(ID, "_dataID"), AS(Capacity, "_capacity"), AS(IsAbleForRw, "_isAbleForRw"),
            IsPerkAffect, ExtraCapacity)
};

/// The catalogue.
class ResourcesDataConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "_DataConfig_Resources";

    std::vector<Ptr<ResourceData>> Resources;
    float MinEnergyCountAdvShow = 0;

    /// None for an id that isn't in the catalogue. Of equal ids the first counts.
    Ptr<ResourceData> TryGetResourceBy(int id) const;
    Ptr<Sprite> GetIcon(int resourceId) const;
    /// By the number with which the assets' names begin; those without one come last.
    void SortByName();

    REFLECT(ResourcesDataConfig, Resources, MinEnergyCountAdvShow)
};

}  // namespace game

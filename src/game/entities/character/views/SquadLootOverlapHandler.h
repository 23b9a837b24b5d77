#pragma once

#include "game/loot/LootableColliderResolver.h"

namespace game {

class OverlapCharacterView;

/// Finds what a unit can break while the hero breaks something: the thing that it reaches first, or else the hero's
/// own.
class SquadLootOverlapHandler final : public Object {
public:
    SquadLootOverlapHandler(OverlapCharacterView& view, Ref<CharacterModel> model, LootableColliderResolver& resolver,
                            Ref<BaseCharacterController> hero);

    /// Chooses where to walk. How far things are it learns a moment after it asked first.
    void FindLoot();
    /// Begins with what it has reached.
    void OnOverlapLoot();
    /// Begins with whatever is near, but not with the hero's.
    void OverlapLootImmediately();

private:
    /// The way to a thing, as it was a moment ago.
    struct Way {
        Ref<LootableController> Thing;
        float Length = 0;  // infinite if there is none
        double Time = -1e9;
        bool IsPending = false;
    };

    /// None while it is still being measured.
    const Way* FreshWayTo(const Ref<LootableController>& thing);
    void Measure(Way& way);
    void OnMeasured(const Ref<LootableController>& thing, Vector3 from, const Path& path);
    bool IsNearHero(Vector3 place) const;
    bool IsBreakable(const LootableController& thing) const;
    /// What she breaks, if the unit can help.
    Ref<LootableController> HeroLoot() const;
    bool IsBusy() const;
    int Overlap(float radius);
    void Catch(bool isImmediate);

    Ref<OverlapCharacterView> _view;
    Ref<CharacterModel> _model;
    Ref<LootableColliderResolver> _resolver;
    Ref<BaseCharacterController> _hero;
    std::array<Ref<Collider>, 30> _colliders;
    std::vector<Way> _ways;
    double _lastSearch = -1e9;
    double _lastCatch = -1e9;
    float _lastRest = 0;  // of its way, at that time
};

}  // namespace game

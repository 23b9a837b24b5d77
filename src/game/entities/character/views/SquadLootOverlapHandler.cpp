/*
 * Chooses what a squad unit walks to and what it strikes, and tells the model about both. FindLoot
 * compares walking distances, which arrive from the navigation later and are kept in _ways, so a
 * choice may need several calls. OnOverlapLoot then strikes the chosen thing once the unit is
 * close or held up, while OverlapLootImmediately takes the nearest thing without a choice made
 * before. Both searches share one collider buffer, and each has a time stamp of its own.
 */
#include "game/entities/character/views/SquadLootOverlapHandler.h"

#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/BaseCharacterController.h"
#include "game/entities/character/views/OverlapCharacterView.h"
#include "game/entities/squad/SquadsConfig.h"

namespace game {

namespace {

constexpr float Infinity = std::numeric_limits<float>::infinity();
double Now() { return Clock::Now(ClockKind::Game); }

}  // namespace

SquadLootOverlapHandler::SquadLootOverlapHandler(OverlapCharacterView& view, Ref<CharacterModel> model,
                                                 LootableColliderResolver& resolver, Ref<BaseCharacterController> hero)
    : _view(&view), _model(std::move(model)), _resolver(&resolver), _hero(std::move(hero)) {}

// Overwrites _colliders, so the results must be used before the next call. There is room for 30.
int SquadLootOverlapHandler::Overlap(float radius) {
    return Physics::Current()->OverlapSphere(_view->OverlapPosition(), radius,
                                             _model->CharacterConfig().Overlap.LootLayer, _colliders);
}

bool SquadLootOverlapHandler::IsBreakable(const LootableController& thing) const {
    return thing.Level() <= _model->GetToolLevel();
}

// Empty without a hero, or when her thing is unset, destroyed or too hard for this unit. Callers
// may compare with the empty result, as they skip empty things beforehand.
Ref<LootableController> SquadLootOverlapHandler::HeroLoot() const {
    const Ref<LootableController> thing = _hero ? _hero->Model().Lootable : Ref<LootableController>();
    return thing && !thing->IsDestroyed() && IsBreakable(*thing) ? thing : Ref<LootableController>();
}

bool SquadLootOverlapHandler::IsBusy() const {
    return _model->IsInAttackArea || _model->Character->IsFarAwayFromPlayer();
}

bool SquadLootOverlapHandler::IsNearHero(Vector3 place) const {
    constexpr float Reserve = 1;  // she may move a little
    const float farthest = _model->SquadConfig().General.MaxDistanceAwayFromPlayer;
    // With a limit of 10, a thing may lie at most 9 from the hero. Without a hero no place is
    // near.
    return _hero && Distance(place, _hero->GetPosition()) + Reserve <= farthest;
}

// Where to go

void SquadLootOverlapHandler::FindLoot() {
    if (!_hero || !_hero->IsInLootState()) return;
    const Ref<LootableController> heroLoot = HeroLoot();
    const Ref<LootableController>& present = _model->SearchLootable;
    // The hero's own thing is only a fallback, so a unit that has it goes on looking for another.
    if (present && !present->IsDestroyed() && present != heroLoot) return;  // it sticks to its choice
    const double now = Now();
    if (now - _lastSearch < _view->LootCheckDelay() || !_view->IsCanOverlap()) return;
    _lastSearch = now;
    if (IsBusy()) return;

    // Done before the loop takes pointers into the list, and keeps it from filling up with things
    // that are gone.
    std::erase_if(_ways, [](const Way& way) { return !way.Thing; });
    Ref<LootableController> best;
    float shortest = Infinity;
    bool isPending = false;
    const int count = Overlap(_model->SquadConfig().General.SquadFindLootOverlapRadius);
    for (int i = 0; i < count; ++i) {
        const Ref<LootableController> thing = _resolver->TryResolve(_colliders[static_cast<size_t>(i)]);
        if (!thing || thing->IsDestroyed() || thing == heroLoot || !IsBreakable(*thing)) continue;
        if (!IsNearHero(thing->Owner().Transform().Position())) continue;
        // The pointer holds only until the next call, which may insert and move the list. That is
        // why the length is copied below.
        const Way* way = FreshWayTo(thing);
        if (!way) {
            isPending = true;
        } else if (way->Length < shortest) {
            best = thing;
            shortest = way->Length;
        }
    }
    // A measured thing wins at once, even if others are still pending. The hero's thing has to
    // wait until nothing is pending, or the unit would set out for it and soon turn elsewhere. It
    // isn't announced again if it is the present choice.
    if (best) return _model->CallOnLootFindEvent(best);
    if (!isPending && heroLoot && heroLoot != present) _model->CallOnLootFindEvent(heroLoot);
}

const SquadLootOverlapHandler::Way* SquadLootOverlapHandler::FreshWayTo(const Ref<LootableController>& thing) {
    constexpr double Fresh = 1.5;  // seconds
    auto way = std::ranges::find(_ways, thing, &Way::Thing);
    if (way == _ways.end()) way = _ways.insert(_ways.end(), Way{.Thing = thing});
    // A length measured at 10.0 serves until 11.5. A new entry's time lies far in the past, so it
    // is measured first; even a length known at once is used only from the next call on.
    if (Now() - way->Time <= Fresh) return &*way;
    if (!way->IsPending) Measure(*way);
    return nullptr;
}

void SquadLootOverlapHandler::Measure(Way& way) {
    const Vector3 from = _model->Character->GetPosition();
    const Vector3 to = way.Thing->Owner().Transform().Position();
    Navigation* navigation = Navigation::Current();
    if (!navigation || !navigation->IsActive()) {
        // Without navigation the straight line has to do.
        way.Length = Distance(from, to);
        way.Time = Now();
        return;
    }
    // Set before the request, so that an answer arriving at once could still clear it.
    way.IsPending = true;
    // The callback holds the thing and not the entry, because the list may move or lose entries in
    // the meantime. It keeps the starting point too, as the unit walks on.
    navigation->RequestPath(
        from, to, Bind(this, [this, thing = way.Thing, from](const Path& path) { OnMeasured(thing, from, path); }));
}

void SquadLootOverlapHandler::OnMeasured(const Ref<LootableController>& thing, Vector3 from, const Path& path) {
    const auto way = std::ranges::find(_ways, thing, &Way::Thing);
    if (!thing || way == _ways.end()) return;
    way->IsPending = false;
    way->Time = Now();
    // Stays infinite if no path is found. Such a thing is never shorter than the best, yet it
    // counts as measured, so it isn't asked about again until the entry is stale.
    way->Length = Infinity;
    if (!path.Found || path.Corners.empty()) return;
    const Vector3 end = path.Corners.back();
    // The path's ends may lie off the unit and the thing, so both gaps are added: a path of 6 with
    // gaps of 0.5 and 1 makes 7.5.
    way->Length = path.Length + Distance(from, path.Corners.front()) + Distance(end, thing->GetClosestPoint(end));
}

// What to hit

void SquadLootOverlapHandler::OnOverlapLoot() {
    constexpr float NearlyThere = 1;
    if (!_view->IsCanOverlap() || Now() - _lastCatch < _view->LootCheckDelay()) return;
    _lastCatch = Now();
    // Who is held up by others begins from where it stands, if it can reach the thing.
    const float rest = _model->Character->RemainingDistance();
    // Compares with the distance at the last check and stores the new one. From 4.0 to 3.98 is
    // less than 0.05 of progress and counts as held up; from 4.0 to 3.5 the unit is still walking
    // and waits. The first check compares with 0 and so passes as held up.
    const bool isHeldUp = rest > std::exchange(_lastRest, rest) - 0.05f;
    if (rest > NearlyThere && !isHeldUp) return;
    const Ref<LootableController> chosen = _model->SearchLootable;
    const Vector3 center = _view->OverlapPosition();
    if (chosen && chosen->IsOverlapActive() && !chosen->IsDestroyed() &&
        Distance(center, chosen->GetClosestPoint(center)) <= _model->CharacterConfig().Overlap.LootRadius) {
        return _model->CallLootCatchedEvent(chosen);
    }
    Catch(false);
}

void SquadLootOverlapHandler::OverlapLootImmediately() { Catch(true); }

// An immediate catch needs no choice and takes the nearest thing except the hero's. Otherwise only
// the chosen thing will do, and the search merely checks that one of its colliders is within
// reach.
void SquadLootOverlapHandler::Catch(bool isImmediate) {
    const Ref<LootableController> chosen = _model->SearchLootable;
    if (IsBusy() || _model->Character->IsPlayerOnAttackState() || (!isImmediate && !chosen)) return;
    const Ref<LootableController> heroLoot = HeroLoot();
    const Vector3 center = _view->OverlapPosition();
    Ref<LootableController> best;
    float nearest = Infinity;
    const int count = Overlap(_model->SquadConfig().General.LootRadius);
    for (int i = 0; i < count; ++i) {
        const Ref<Collider>& collider = _colliders[static_cast<size_t>(i)];
        const Ref<LootableController> thing = _resolver->TryResolve(collider);
        if (!thing || thing->IsDestroyed() || !IsBreakable(*thing)) continue;
        if (isImmediate ? thing == heroLoot : thing != chosen) continue;
        const float distance = Distance(center, collider->ClosestPointOnBounds(center));
        if (distance >= nearest) continue;
        best = thing;
        nearest = distance;
    }
    if (!best) return;
    // No choice was announced for this thing yet, so that comes before the catch.
    if (isImmediate) _model->CallOnLootFindEvent(best);
    _model->CallLootCatchedEvent(best);
}

}  // namespace game

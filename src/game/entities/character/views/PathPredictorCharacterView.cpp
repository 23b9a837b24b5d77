/*
 * Answers the model's questions about the way ahead by casting rays. IsPathFree steadies its
 * answer over time, so that it does not flicker at an edge. WayPast looks for a sidestep round
 * narrow things and remembers the side in _passingSide until the way is clear or no side is left.
 * The sight checks use their own height and layers and keep no state.
 */
#include "game/entities/character/views/PathPredictorCharacterView.h"

#include "engine/physics/Physics.h"
#include "game/entities/character/CharacterConfig.h"

namespace game {

DEFINE_REFLECTION(PathPredictorCharacterView, NoBase)
REGISTER_TYPE(PathPredictorCharacterView);

namespace {
constexpr float PathStateCooldown = 0.2f;  // seconds
constexpr float SharpTurnThreshold = 45;   // degrees since the last question
constexpr float Shoulder = 0.45f;
}  // namespace

void PathPredictorCharacterView::OnSubscribeEvents() {
    subscriptions.Answer(Model->IsPathFree, Bind<&PathPredictorCharacterView::IsPathFree>(this));
    subscriptions.Answer(Model->WayPast, Bind<&PathPredictorCharacterView::WayPast>(this));
    subscriptions.Answer(Model->IsPathToEnemyFree, Bind<&PathPredictorCharacterView::IsPathToEnemyFree>(this));
    // The first question then measures its turn from a real direction.
    _lastForwardDirection = Owner().Transform().Forward();
}

bool PathPredictorCharacterView::IsPathFree() {
    const Vector3 forward = Owner().Transform().Forward();
    // The turn is counted from the previous call, whatever that one answered.
    const bool isSharpTurn = Angle(std::exchange(_lastForwardDirection, forward), forward) > SharpTurnThreshold;
    const bool isFree = IsNothingAhead();
    const float now = Clock::Time();
    // Blocked is believed at once, free after the cooldown or a sharp turn. Blocked at 10.0 s and
    // free at 10.1, she still hears blocked; at 10.3, or after turning 60 degrees, she hears free.
    if (isFree != _lastPathFreeState && (!isFree || isSharpTurn || now - _lastStateChangeTime > PathStateCooldown)) {
        _lastPathFreeState = isFree;
        _lastStateChangeTime = now;
    }
    return _lastPathFreeState;
}

bool PathPredictorCharacterView::IsNothingAhead() const {
    const CharacterPathPredictor& config = Model->CharacterConfig().PathPredictor;
    const Transform& transform = Owner().Transform();
    const Vector3 origin = transform.Position() + Vector3::Up * config.HeightOffset;
    const auto look = [&](float aside) {
        return Physics::Current()->Raycast(origin + transform.Right() * aside, transform.Forward(), config.Distance,
                                           config.Layers, Triggers::Ignore);
    };
    const auto hit = look(0);
    // She slips past a post.
    if (!hit || (!look(-Shoulder) && !look(Shoulder))) return true;
    const Vector3 way = ProjectOnPlane(hit->Point - origin, Vector3::Up);
    return std::abs(transform.ToLocalDirection(way).X) > config.RotationCoef;
}

// The direction must be level and of length 1, or the sidestep would not be as long as aside says.
// A positive aside lies to the right, a negative one to the left.
bool PathPredictorCharacterView::IsBlocked(Vector3 direction, float aside) const {
    // What recedes beside her no more than that is the same wall. So it must be for all that WayPast finds narrow, or
    // she takes a long wall for one that ends, and swings to and fro.
    constexpr float Slant = 1.6f;
    const CharacterPathPredictor& config = Model->CharacterConfig().PathPredictor;
    const Vector3 origin = Owner().Transform().Position() + Vector3::Up * config.HeightOffset;
    const auto hits = [&](Vector3 from, Vector3 way, float length) {
        return Physics::Current()->Raycast(from, way, length, config.Layers, Triggers::Ignore).has_value();
    };
    if (aside == 0) return hits(origin, direction, config.Distance);
    const Vector3 step = Cross(Vector3::Up, direction) * aside;
    // First whether she can get to that side at all, then whether the way ahead is clear from
    // there. At 0.25 m aside, the second ray is 0.6 m longer than Distance.
    return hits(origin, step, std::abs(aside)) ||
           hits(origin + step, direction, config.Distance + 0.2f + std::abs(aside) * Slant);
}

Vector3 PathPredictorCharacterView::WayPast(Vector3 wanted) {
    constexpr float Clearance = 0.25f;
    constexpr float Furthest = 1;  // m to the end: before wider things she stops
    // While she passes, the side where the obstacle lies is checked, so she does not turn in
    // before her shoulder is past it.
    const bool isNarrow = _passingSide == 0 ? IsBlocked(wanted, Clearance) && IsBlocked(wanted, -Clearance)
                                            : IsBlocked(wanted, -_passingSide * Clearance);
    if (!isNarrow && !IsBlocked(wanted, 0)) {
        _passingSide = 0;
        return {};
    }
    const Vector3 right = Cross(Vector3::Up, wanted);
    // The side already taken is tried first, so equal ways do not make her change over.
    const float first = _passingSide == 0 ? 1 : _passingSide;
    // Tries 0.25, 0.5, 0.75 and 1 m, each on both sides, so the smallest detour wins.
    for (float aside = Clearance; aside <= Furthest; aside += Clearance) {
        for (const float side : {first, -first}) {
            // The next offset must be clear as well: a gap at 0.5 m counts if 0.75 m is open too.
            if (IsBlocked(wanted, aside * side) || IsBlocked(wanted, (aside + Clearance) * side)) continue;
            _passingSide = side;
            return right * side;
        }
    }
    _passingSide = 0;
    return {};
}

bool PathPredictorCharacterView::IsPathToEnemyFree(Vector3 closestEnemy) {
    return IsInSight(Model->CharacterConfig().PathPredictor, Owner().Transform().Position(), closestEnemy);
}

bool PathPredictorCharacterView::IsInSight(const CharacterPathPredictor& config, Vector3 from, Vector3 enemy) {
    const Vector3 way = enemy - from;
    // The ray runs level with the line between the two, raised by the offset, and reaches past the
    // enemy's point by the additional length. Any hit on these layers means no sight.
    return !Physics::Current()->Raycast(from + Vector3::Up * config.HeightEnemyOffset, way,
                                        way.Length() + config.AdditionalLenght, config.PathToEnemyLayers,
                                        Triggers::Ignore);
}

bool PathPredictorCharacterView::AreDivided(const CharacterPathPredictor& config, Vector3 one, Vector3 other) {
    const Vector3 way = other - one;
    // The opposite sense of IsInSight: true means that something lies between. This ray ends at
    // the other point.
    return Physics::Current()
        ->Raycast(one + Vector3::Up * config.HeightEnemyOffset, way, way.Length(), config.DividingLayers,
                  Triggers::Ignore)
        .has_value();
}

}  // namespace game

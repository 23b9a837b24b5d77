#include "support/Regular.h"

#include "game/core/InputEvents.h"
#include "game/economy/timers/ITimer.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/StaticEnemyBase.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/lootbox/ILootboxService.h"
#include "game/lootbox/world/Lootbox.h"
#include "game/tasks/IWaveProgressSource.h"
#include "game/turrets/buildspots/ITurretRegistry.h"
#include "game/turrets/buildspots/TurretBuildSpotConfig.h"
#include "game/turrets/buildspots/TurretBuildSpotController.h"

namespace game {
namespace {

constexpr Vector3 Turrets{0, 0, 13};  // in the middle of them, in each defense raid

/// What she does next with a spot for a turret.
enum class Step { Claim, Order, Wait };

Step StepOf(const TurretBuildSpotController& spot) {
    if (!spot.HasActiveProgression()) return Step::Order;
    const Ptr<ITimer> timer = spot.ActiveTimer();
    return !timer || timer->IsCompleted() ? Step::Claim : Step::Wait;
}

}  // namespace

void Regular::ComeBack(TimeSpan later) {
    Newcomer::ComeBack(later);
    _tried.clear();
    _lacksFuel = false;
}

void Regular::BreakDown() {
    Newcomer::BreakDown();
    _tried.clear();
    _wave = 0;  // its time is that of a clock that begins anew
}

bool Regular::Choose() {
    _quest = QuestText();
    return Fight() || StepBack() || AwaitWave() || UseWindow() || UseShop() || GrowAfterLoss() || FollowDots() ||
           OpenChest() || BuildTurrets() || FindCrew() || UsePanel() || SkipForFree() || GrowForBoss() ||
           AskForMissing() || FollowTrail() || WaitForJob() || AskTask();
}

bool Regular::IsWorthTrying(const std::string& what, double seconds) {
    const double now = Clock::Now(ClockKind::Unscaled);
    const auto last = _tried.find(what);
    if (last != _tried.end() && now - last->second < seconds) return false;
    _tried[what] = now;
    return true;
}

/// Her gun reaches farther than claws.
float Regular::KeepsAway() { return Scenes::ActiveName() == "DefenseRaid" ? 6 : Newcomer::KeepsAway(); }

/// Runs back to her turrets, or around them, when somebody hurts her.
bool Regular::Fight() {
    constexpr float Close = 4;
    if (Scenes::ActiveName() != "DefenseRaid" || !HeroControl::IsFree() || !HasEnemyWithin(Close)) return false;
    if (!IsHurt()) return false;
    const Vector3 here = _visit.Hero().GetPosition();
    const Vector3 aside{here.X > 0 ? -8.f : 8.f, 0, -3};
    RunTo(HorizontalDistance(here, Turrets) > 5 ? Turrets : here + aside);
    return true;
}

bool Regular::IsHurt() {
    PlayerCharacterController& hero = _visit.Hero();
    return static_cast<float>(hero.Model().CurrentHealth) <= static_cast<float>(hero.GetMaxHealth()) * 0.7f;
}

/// For a moment.
void Regular::RunTo(Vector3 place) {
    const double until = Clock::Now(ClockKind::Game) + 1.2;
    _visit.WalkTo(place, 1, [&] { return !HeroControl::IsFree() || Clock::Now(ClockKind::Game) > until; });
}

/// At home there is nobody but herself to run to: she runs around whoever hurts her, and shoots on.
bool Regular::StepBack() {
    constexpr float Close = 4;
    if (Scenes::ActiveName() != "Home" || !HeroControl::IsFree() || !HasEnemyWithin(Close) || !IsHurt()) return false;
    const Vector3 here = _visit.Hero().GetPosition();
    const auto distance = [&](const auto& enemy) { return HorizontalDistance(enemy->GetPosition(), here); };
    const auto nearest = std::ranges::min(FindAll<DefaultEnemyController>(), {}, distance);
    const Vector3 away = ProjectOnPlane(here - nearest->GetPosition(), Vector3::Up).Normalized();
    RunTo(here + away * 5 + Vector3{away.Z, 0, -away.X} * 4);
    return true;
}

/// Near her turrets, which she has built for that. She goes to the last few, who may shoot from afar, and looks for
/// whoever doesn't come.
bool Regular::AwaitWave() {
    const Ref<IWaveProgressSource> waves = Scenes::ActiveContainer().TryResolve<IWaveProgressSource>();
    if (!waves || waves->StartedWaveCount() == waves->CompletedWaveCount() || !HeroControl::IsFree()) return false;
    constexpr float Near = 3;
    constexpr double Patience = 15;
    const double now = Clock::Now(ClockKind::Game);
    const bool isNew = _wave != waves->StartedWaveCount();
    _wave = waves->StartedWaveCount();
    if (isNew || HasEnemyWithin(12, Turrets)) _enemyCame = now;
    if (now - _enemyCame > Patience) return false;
    constexpr int Few = 3;
    const Vector3 here = _visit.Hero().GetPosition();
    const auto enemies = waves->ActiveEnemyTransforms();
    const int left = waves->GetWaveEnemyCount(waves->CurrentWaveNumber()) - waves->CurrentWaveKilledEnemyCount();
    if (left <= Few && !enemies.empty()) {
        const auto isNearer = [&](const Ref<Transform>& one, const Ref<Transform>& other) {
            return HorizontalDistance(here, one->Position()) < HorizontalDistance(here, other->Position());
        };
        const Vector3 nearest = (*std::ranges::min_element(enemies, isNearer))->Position();
        if (HorizontalDistance(here, nearest) > KeepsAway()) Approach(nearest, KeepsAway());
        _visit.Play(0.25);
        return true;
    }
    if (HorizontalDistance(here, Turrets) > Near) Approach(Turrets, 1);
    _visit.Play(0.25);
    return true;
}

std::string Regular::QuestText() {
    constexpr const char* Line = "TaskWindow/Card/Text";
    return _visit.IsShown(Line) ? _visit.TextOf(Line) : _quest;
}

/// On the display: something there is ready for her. What stays ready, she lets be for a while.
bool Regular::FollowDots() {
    if (Scenes::ActiveName() != "Home" || !HeroControl::IsFree() || HasEnemyWithin(15)) return false;
    for (const std::string button : {"InventoryButton/Button", "SquadButton/Button", "JournalButton/Button"}) {
        if (HasDot(button) && IsWorthTrying(button, 120)) return Tap(*_visit.Element(button));
    }
    bool hasHeaps = false;
    for (const char* raw : {"Wood", "Scrap", "Glass Scrap", "Circuit Scrap"}) hasHeaps |= _visit.CountOf(raw) > 120;
    const std::string stations = "StationsButton/Button";
    if (_visit.IsShown(stations) && (hasHeaps || HasDot(stations)) && IsWorthTrying(stations, 120)) {
        return Tap(*_visit.Element(stations));
    }
    if (ImproveTurretKinds()) return true;
    const char* ship = "TransportButton/Open";
    const bool hasPlenty = std::max({_visit.CountOf("Panel"), _visit.CountOf("Metal"), _visit.CountOf("Lens")}) > 200;
    if (hasPlenty && _visit.IsShown(ship) && IsWorthTrying(ship, 300)) return Tap(*_visit.Element(ship));
    const int shards =
        _visit.CountOf("Basic Shard") + _visit.CountOf("Advanced Shard") + _visit.CountOf("Premium Shard");
    if (shards > 0 && _visit.IsShown("ShopButton/Button") && IsWorthTrying("ShopButton", 120)) {
        return Tap(*_visit.Element("ShopButton/Button"));
    }
    return false;
}

/// For seconds, not for hours.
bool Regular::WaitForJob() {
    constexpr const char* Left = "Job/Timer/Time";
    return _visit.IsShown(Left) && _visit.TextOf(Left).find_first_of("hm") == std::string::npos;
}

/// Nothing shows the way: the window of her quest does, when it is pressed.
bool Regular::AskTask() {
    constexpr int Patience = 8;
    if (!_visit.IsShown("TaskWindow/Card") || ++_looksAtTask < Patience) return false;
    _looksAtTask = 0;
    // It has shown her, but she can't pay for it yet.
    if (++_asked >= 3 && _visit.IsShown("RaidMapButton/Open")) {
        _asked = 0;
        _isTooWeak = true;
        return Tap(*_visit.Element("RaidMapButton/Open"));
    }
    _wantsToTrain = _isLed = true;
    return Tap(*_visit.Element("TaskWindow/Card"));
}

bool Regular::GrowAfterLoss() {
    if (!_hasLost || Scenes::ActiveName() != "Home" || !HeroControl::IsFree()) return false;
    _hasLost = false;
    _isTooWeak = _wantsToTrain = true;
    return _visit.IsShown("SquadButton/Button") && Tap(*_visit.Element("SquadButton/Button"));
}

/// He lets nobody fight him who has too little power: she improves turrets, of which the way to more power tells her,
/// trains somebody, and flies where there is something to gain.
bool Regular::GrowForBoss() {
    if (!_visit.IsShown("InformPanel/Panel") || _visit.IsShown("InformPanel/Action")) return false;
    if (Scenes::ActiveName() != "Home" || !HasEnemyWithin(2 * AroundBoss)) return false;
    if (ImproveTurretKinds()) return true;
    _isTooWeak = _wantsToTrain = true;
    for (const char* button : {"SquadButton/Button", "RaidMapButton/Open"}) {
        if (_visit.IsShown(button) && IsWorthTrying(button, 60)) return Tap(*_visit.Element(button));
    }
    return false;
}

/// A place asks for people and says in red whom she lacks: she trains beginners, and flies where orbs are to be had.
bool Regular::FindCrew() {
    constexpr const char* Asked = "InformPanel/Crew/Text";
    if (!_visit.IsShown(Asked) || _visit.TextOf(Asked).find("needed") == std::string::npos) return false;
    _isTooWeak = _wantsToTrain = _wantsBeginner = true;
    for (const char* button : {"SquadButton/Button", "RaidMapButton/Open"}) {
        if (_visit.IsShown(button) && IsWorthTrying(button, 60)) return Tap(*_visit.Element(button));
    }
    return false;
}

/// The last minutes of a job cost nothing, and its button says so.
bool Regular::SkipForFree() {
    constexpr const char* Skip = "TimerButtons/Video";
    return _visit.IsShown("TimerButtons/Video/Free") && _visit.CanPress(Skip) && Tap(*_visit.Element(Skip));
}

/// A price that she can't pay: its grey buttons and red numbers tell where there is more.
bool Regular::AskForMissing() {
    if (_trailEnd && HorizontalDistance(*_trailEnd, _visit.Hero().GetPosition()) > NearEnough) return false;
    if (HasEnemyWithin(AroundBoss)) return false;
    for (const char* row : {"First/Button", "Second/Button", "Third/Button", "Fourth/Button", "Fifth/Button",
                            "Offer/Order", "BuildSpots/Build/Order", "BuildSpots/Upgrade/Order", "NotEnough/Search"}) {
        if (_visit.IsShown(row) && IsWorthTrying(row, 20)) return Tap(*_visit.Element(row));
    }
    return false;
}

/// A sign at the edge of the screen points to chests that are near.
bool Regular::OpenChest() {
    for (const char* button : {"ChestBar/Buttons/Open", "ChestBar/Buttons/Watch"}) {
        if (_visit.IsShown(button) && IsWorthTrying(button, 10)) return Tap(*_visit.Element(button));
    }
    if (Pay("ChestBar/Buttons/Pay", "ChestBar/Pay/Price")) return true;
    if (!HeroControl::IsFree() || HasEnemyWithin(12)) return false;
    constexpr float InSight = 30;
    const Vector3 here = _visit.Hero().GetPosition();
    for (const Ref<Lootbox>& chest : _visit.Get<ILootboxService>().GetSpawnedLootboxes()) {
        if (!chest) continue;
        const Vector3 place = chest->Head()->Position();
        if (!chest->CanBeOpened() || HorizontalDistance(place, here) > InSight || !CanReach(place)) continue;
        if (std::ranges::count(_seen, chest) > 0) continue;
        if (!IsWorthTrying(Format("chest at {0}, {1}", place.X, place.Z), 25)) continue;
        const bool isThere = Approach(place, 2);
        _visit.Play(1);
        if (isThere) _seen.push_back(chest);  // else a hedge or somebody is in the way
        return true;
    }
    return false;
}

/// Before she calls the next wave. The first raid has shown her what bio cores are for.
bool Regular::BuildTurrets() {
    constexpr Vector3 BeforeIt{0, 0, -1.7f};
    if (Scenes::ActiveName() != "DefenseRaid" || !HeroControl::IsFree()) return false;
    const Ref<TowerDefenseOutpost> heart = Find<TowerDefenseOutpost>();
    if (heart && heart->IsActivated()) return false;  // no more waves
    const std::vector<Ref<DefaultEnemyController>> enemies = FindAll<DefaultEnemyController>();
    if (!std::ranges::all_of(enemies, &DefaultEnemyController::IsDead)) return false;
    if (!enemies.empty()) {
        _visit.Play(0.25);  // the last ones are still falling: she doesn't call the next wave before she has built
        return true;
    }
    for (const char* button : {"Job/Claim", "BuildSpots/Build/Order", "BuildSpots/Upgrade/Order"}) {
        if (_visit.IsShown(button) && IsOrange(button) && IsWorthTrying(button, 3)) return Tap(*_visit.Element(button));
    }
    // What is ready first, then what she can pay for, and then she waits for what is being built.
    for (const Step step : {Step::Claim, Step::Order, Step::Wait}) {
        for (const Ref<TurretBuildSpotController>& spot : FindAll<TurretBuildSpotController>()) {
            if (StepOf(*spot) != step) continue;
            if (step == Step::Order && (!CanPay(*spot) || !IsWorthTrying(spot->SpotId(), 3))) continue;
            Approach(spot->Owner().Transform().Position() + BeforeIt, 0.5f);
            _visit.Play(0.5);
            return true;
        }
    }
    return false;
}

/// The way to more power has shown her the stands, and the strip of what is at work tells when one is done. What her
/// quest still counts, she keeps for it.
bool Regular::ImproveTurretKinds() {
    const bool saves = _visit.IsShown("Steps/Counter");
    const Ref<ITurretRegistry> stands = Scenes::ActiveContainer().TryResolve<ITurretRegistry>();
    for (const Ref<ITurretUpgradeStand>& stand : stands ? stands->Turrets() : std::vector<Ref<ITurretUpgradeStand>>()) {
        const Ptr<ITimer> timer = stand->ActiveTimer();
        const bool isDone = stand->HasActiveProgression() && (!timer || timer->IsCompleted());
        const bool canBuy = !saves && !stand->HasActiveProgression() && stand->HasAffordableUpgrade();
        if ((!isDone && !canBuy) || !IsWorthTrying(stand->SpotId(), 60)) continue;
        constexpr Vector3 Plate{0, 0, -2.4f};  // before it
        Approach(stand->CameraTarget()->Position() + Plate, 0.5f);
        _visit.Play(1);
        for (const char* button : {"Job/Claim", "BuildSpots/Upgrade/Order"}) {
            if (_visit.IsShown(button) && IsOrange(button)) return Tap(*_visit.Element(button));
        }
        return true;
    }
    return false;
}

/// The sign over the spot tells the price.
bool Regular::CanPay(const TurretBuildSpotController& spot) {
    const bool isEmpty = spot.CurrentState() == TurretBuildSpotState::Idle;
    const LevelCost& price =
        isEmpty ? spot.Config()->BuildCondition : spot.Config()->GetUpgradeCondition(spot.UpgradeLevel());
    return std::ranges::all_of(price.Resources, [&](const ResourceCapacity& part) {
        return _visit.CountOf(part.Data->Name) >= part.Capacity;
    });
}

bool Regular::CanReach(Vector3 place) {
    const Path way = _visit.WayTo(place);
    return way.Found && HorizontalDistance(way.Corners.back(), place) < 3;
}

bool Regular::Approach(Vector3 place, float near) {
    Vector3 before = _visit.Hero().GetPosition();
    double since = Clock::Now(ClockKind::Game);
    const auto isThere = [&] { return HorizontalDistance(place, _visit.Hero().GetPosition()) < near; };
    _visit.WalkTo(place, near, [&] {
        if (HorizontalDistance(before, _visit.Hero().GetPosition()) > 0.5f) {
            before = _visit.Hero().GetPosition();
            since = Clock::Now(ClockKind::Game);
        }
        return isThere() || IsInterrupted() || Clock::Now(ClockKind::Game) - since > 1;
    });
    return isThere();
}

}  // namespace game

#include "engine/drawing/Camera.h"
#include "engine/objects/Transform.h"
#include "engine/time/Clock.h"
#include "game/base/loot/LootableController.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/character/states/StateSwitcherCharacterView.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"
#include "game/entities/squad/units/SquadUnitTeleportHelper.h"
#include "game/save/ILevelSaveService.h"
#include "support/Visit.h"

#include <gtest/gtest.h>
#include <map>

// The crew as a player has it: it runs with her, helps her, fights beside her, falls and gets up again.
// CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

using Unit = SquadUnitCharacterController;

class CrewPlay : public testing::Test {
protected:
    explicit CrewPlay(int framesPerSecond = 60)
        : Player({.HasPictures = Pictures != nullptr, .FramesPerSecond = framesPerSecond}) {}

    SquadService& Squad() { return Player.Get<SquadService>(); }
    /// As if she had called them and taken them along.
    void Equip(std::initializer_list<std::string_view> ids) {
        int place = 0;
        for (const std::string_view id : ids) {
            Squad().UnlockSelector(place);
            Squad().BuySelector(place++);
            Squad().AddCardToUnit(id, 1);
            Squad().EquipUnit(id);
        }
    }
    Ref<Unit> Find(std::string_view id) {
        for (const Ref<Unit>& unit : FindAll<Unit>()) {
            if (unit->UnitId() == id) return unit;
        }
        return {};
    }
    float DistanceToHero(const Unit& unit) { return Distance(unit.GetPosition(), Player.Hero().GetPosition()); }
    static CharacterState StateOf(const Unit& unit) { return unit.StateSwitcher()->CurrentState(); }
    void Photograph(const std::string& name) {
        if (Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }

    Visit Player;
};

/// Watches everybody in each frame.
class Watch {
public:
    explicit Watch(Visit& player) : _player(player) {}

    /// For Visit's waits, which ask it every frame.
    bool operator()() {
        for (const Ref<Unit>& unit : FindAll<Unit>()) Look(*unit);
        return false;
    }
    double LongestAway() const { return _longestAway; }
    int Appearances() const { return _appearances; }
    /// Starts and stops.
    int Changes(std::string_view id) { return _seen[std::string(id)].Changes; }

private:
    struct Seen {
        Vector3 Place;
        bool IsNew = true;
        bool IsMoving = false;
        int Changes = 0;
        double AwaySince = 0;
    };

    void Look(const Unit& unit) {
        Seen& seen = _seen[std::string(unit.UnitId())];
        const Vector3 place = unit.GetPosition();
        const double now = Clock::Now(ClockKind::Game);
        const Vector3 former = std::exchange(seen.Place, place);
        if (!std::exchange(seen.IsNew, false) && Distance(former, place) > 1 &&
            !(SquadUnitTeleportHelper::IsOffscreen(former) && SquadUnitTeleportHelper::IsOffscreen(place))) {
            ++_appearances;
        }
        const bool isMoving = const_cast<Unit&>(unit).Model().IsMotion;
        if (std::exchange(seen.IsMoving, isMoving) != isMoving) ++seen.Changes;
        if (Distance(place, _player.Hero().GetPosition()) <= 14) seen.AwaySince = now;
        _longestAway = std::max(_longestAway, now - seen.AwaySince);
    }

    Visit& _player;
    std::map<std::string, Seen> _seen;
    double _longestAway = 0;
    int _appearances = 0;
};

TEST_F(CrewPlay, RunsWithHerRoundTheYard) {
    Equip({"stellaria_1", "pip_2", "brock_3", "moss_4", "tinker_5"});
    Player.Play(0.5);
    Photograph("crew-begins");
    Player.WalkTo({10, 0, -4});
    Player.Play(3);
    Photograph("crew-stands");
    const auto tell = [&] {
        for (const Ref<Unit>& unit : FindAll<Unit>()) {
            std::cout << "  " << unit->UnitId() << " " << DistanceToHero(*unit) << " " << NameOf(StateOf(*unit))
                      << "\n";
        }
    };
    tell();
    Watch watch(Player);
    for (const Vector3 place : {Vector3{0, 0, 4}, Vector3{-12, 0, 0}, Vector3{-6, 0, -14}, Vector3{8, 0, -10}}) {
        Player.WalkTo(place, 0.3f, std::ref(watch));
        Photograph("crew-runs-" + std::to_string(static_cast<int>(place.X)));
        std::cout << "at " << place.X << "," << place.Z << "\n";
        tell();
    }
    Player.PlayUntil(std::ref(watch), 3);
    std::cout << "away " << watch.LongestAway() << " appearances " << watch.Appearances() << " changes "
              << watch.Changes("stellaria_1") << "\n";
}

TEST_F(CrewPlay, HelpsHerCutTrees) {
    Equip({"stellaria_1"});
    Player.GiveCutter();
    const auto stella = Find("stellaria_1");
    Player.WalkTo({-19.4f, 0, 7.4f}, 0.3f);
    Player.Play(1);
    Photograph("help-begins");
    ASSERT_TRUE(Player.PlayUntil([&] { return StateOf(*stella) == CharacterState::Loot; }, 8));
    Player.Play(0.6);
    Photograph("help");
    const Ref<LootableController> tree = stella->Model().Lootable;
    ASSERT_TRUE(tree);
    std::cout << "her tree is the hero's: " << (tree == Player.Hero().Model().Lootable) << " health "
              << tree->Model().CurrentHealth << "\n";
    Player.Play(3);
    if (tree) std::cout << "health " << tree->Model().CurrentHealth << "\n";
    Player.WalkTo({-12, 0, 0});
    Player.Play(2);
    EXPECT_LT(DistanceToHero(*stella), 4);
}

}  // namespace
}  // namespace game

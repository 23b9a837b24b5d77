/*
 * Plays the boss zone through its states, from Undiscovered over NotReadyToFight, ReadyToFight and
 * Fighting to Done, and closes the game in between to see that each is kept. The fixture builds
 * the zone into the running scene, so after every return it has to be built again, and Zone then
 * names the new one. Tests choose the target power to decide whether she is strong enough. The
 * later tests put the zone into the scene's own file to follow the music, and check where a boss's
 * health bar lies on the screen.
 */
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/data/Files.h"
#include "game/audio/SoundHandler.h"
#include "game/entities/character/control/PlayerSMController.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/bosses/BossZoneSaveHandler.h"
#include "game/entities/enemies/bosses/EnemyBossZone.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/interaction/inform/InformTriggerData.h"
#include "game/interaction/inform/InformTriggerEvents.h"
#include "game/story/cutscenes/CutsceneData.h"
#include "game/story/cutscenes/CutsceneManager.h"
#include "game/story/cutscenes/CutscenesSaveHandler.h"
#include "support/Meet.h"
#include "support/TestWorld.h"

#include <cstdlib>

// The Bellringer, in a corner of the home until his hill is there. CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");
constexpr Vector3 Place{-62, 0, 0};

class BossPlace : public testing::Test {
protected:
    /// As the scene's file would place him. Who needs no power is strong enough.
    void Open(int targetPower) {
        // The number is set between two pieces of text: Open(420) ends in
        // "EnemyBossZone.TargetPower": 420}}.
        Zone = Build(R"({"prefab": "@Enemies/BossPlace", "position": [-62, 0, 0],
                         "set": {"EnemyBossZone.TargetPower": )" +
                     std::to_string(targetPower) + "}}")
                   ->Get<EnemyBossZone>();
        Player.Play(0.5);
    }
    void Reopen(int targetPower) {
        // The return has to come first: a zone built before it would belong to the visit that ends
        // here.
        Player.ComeBack();
        Open(targetPower);
    }
    BossZoneState State() const { return Zone->StateMachine()->State(); }
    Ref<DefaultEnemyController> Boss() const {
        // The boss is the first enemy of the zone's group; while the group is empty the result is
        // null.
        const auto enemies = Zone->Owner().GetBelow<EnemyGroupSpawner>()->Enemies();
        return enemies.empty() ? nullptr : Cast<DefaultEnemyController>(enemies.front());
    }
    // Counts from the boss's place: {0, 0, -6} puts her at {-62, 0, -6}, without walking there.
    void AppearAt(Vector3 fromBoss) { Player.Hero().Owner().Transform().SetPosition(Place + fromBoss); }
    bool HasControl() { return Player.Get<PlayerSMController>().CurrentState() != PlayerType::None; }
    void Photograph(const std::string& name) {
        if (Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }

    Visit Player{{.HasPictures = Pictures != nullptr}};
    Ref<EnemyBossZone> Zone;
};

TEST_F(BossPlace, LeadsFromTheFirstSightToTheEndWheneverTheGameIsClosed) {
    // IsCutsceneActive below doesn't tell one cutscene from another, so this one has to count as
    // shown before the zone is opened.
    Player.Get<ICutscenesSaveHandler>().MarkShowed("enemy_intro_01");  // of the egg nearby
    Reopen(420);
    EXPECT_EQ(State(), BossZoneState::Undiscovered);
    AppearAt({0, 0, -6});
    auto& cutscenes = Player.Get<CutsceneManager>();
    ASSERT_TRUE(Player.PlayUntil([&] { return cutscenes.IsCutsceneActive(); }, 1));
    Player.Play(3);
    Photograph("boss_seen");
    ASSERT_TRUE(Player.PlayUntil([&] { return State() == BossZoneState::NotReadyToFight; }, 5));
    Player.Play(2);
    EXPECT_THAT(Player.TextOf("InformPanel/Text"), testing::HasSubstr("420"));
    const std::string name = Player.TextOf("InformPanel/Header");
    EXPECT_FALSE(name.empty());

    // Too weak: he throws her back.
    const int health = Player.Hero().Model().CurrentHealth;
    AppearAt({0, 0, -3});
    ASSERT_TRUE(Player.PlayUntil([&] { return !HasControl(); }, 1));
    Player.Play(0.3);
    Photograph("boss_strikes");
    EXPECT_TRUE(Player.PlayUntil([&] { return HasControl(); }, 2));
    // She appeared 3 away from him, so more than 3.2 means that she was moved.
    EXPECT_GT(HorizontalDistance(Player.Hero().GetPosition(), Place), 3.2f);
    EXPECT_EQ(Player.Hero().Model().CurrentHealth, health);

    // A lower target that is still too high for her changes nothing; with 0 she is strong enough
    // and the zone becomes ready.
    Reopen(350);
    EXPECT_EQ(State(), BossZoneState::NotReadyToFight);
    Reopen(0);
    EXPECT_EQ(State(), BossZoneState::ReadyToFight);
    // A click that carries another trigger's data must not start this fight.
    const Ptr<InformTriggerData> other = New<InformTriggerData>();
    EventHolder<InformTriggerEvents::OnButtonClick>::CallEvent({other});
    EXPECT_EQ(State(), BossZoneState::ReadyToFight);
    AppearAt({0, 0, -6});
    Player.Play(2);
    Photograph("boss_ready");
    EXPECT_EQ(Player.TextOf("InformPanel/Header"), name);
    Player.Press("InformPanel/Action");
    EXPECT_EQ(State(), BossZoneState::Fighting);
    const int atStart = Boss()->Model().CurrentHealth();
    // The reset fills his health, so equal numbers before and after show that he had all of it.
    Boss()->ResetHealth();
    EXPECT_EQ(atStart, Boss()->Model().CurrentHealth()) << "he begins with all of it";
    AppearAt({0, 0, -4});
    EXPECT_TRUE(Player.PlayUntil([&] { return Player.Hero().Model().CurrentHealth < health; }, 10)) << "he fights";
    Photograph("boss_fights");

    // The target is too high for her again, but a fight that has begun isn't taken back to
    // NotReadyToFight.
    Reopen(350);
    EXPECT_EQ(State(), BossZoneState::Fighting);
    Boss()->ApplyDamage({.Damage = 1'000'000});
    EXPECT_EQ(State(), BossZoneState::Done);
    Player.Play(3);

    Reopen(350);
    EXPECT_FALSE(Zone->Owner().IsActive()) << "he never returns";
}

TEST_F(BossPlace, FightsAnewOnceSheHasFallen) {
    Player.Get<ICutscenesSaveHandler>().MarkShowed("enemy_intro_01");  // of the egg nearby
    // Saved directly, so the fight is on after the reopening without the cutscene or the button.
    Player.Get<IBossZoneSaveHandler>().SaveZoneState(0, BossZoneState::Fighting);
    Reopen(0);
    const int whole = Boss()->Model().CurrentHealth();
    // Half of his health leaves him alive but clearly wounded, so a later refill can be told from
    // no change.
    Boss()->ApplyDamage({.Damage = whole / 2});
    AppearAt({0, 0, -4});
    Player.Play(1);
    EXPECT_LT(Boss()->Model().CurrentHealth(), whole);
    Player.Hero().ApplyDamage({.Damage = 1'000'000});
    ASSERT_TRUE(Player.PlayUntil([&] { return Player.Hero().IsDead(); }, 1));
    EXPECT_LT(Boss()->Model().CurrentHealth(), whole) << "her crew may still win";
    // His health is made whole by the time she is alive again, not at her death: the check above
    // still finds him wounded.
    ASSERT_TRUE(Player.PlayUntil([&] { return !Player.Hero().IsDead(); }, 20));
    EXPECT_EQ(Boss()->Model().CurrentHealth(), whole);
    EXPECT_EQ(State(), BossZoneState::Fighting);
}

TEST(BossPlaceInAScene, NeedsNoSceneTwiceAndHasItsMusicWhereTheFightGoesOn) {
    std::string greenhouse = *Files::Read("content/Home/Greenhouse.json");
    const std::string_view children = "\"children\": [";
    // The new child goes right behind the first opening bracket of "children", and its trailing
    // comma joins it to the child that was first until now.
    greenhouse.insert(greenhouse.find(children) + children.size(),
                      R"({ "prefab": "@Enemies/BossPlace", "position": [-62, 0, 0] },)");
    // The changed scene is written to a folder of its own, which the visit below takes as its
    // content; the file it was read from stays as it is.
    Files::Write(Files::DataFolder() / "boss/Home/Greenhouse.json", greenhouse);
    Visit visit({.Content = Files::DataFolder() / "boss"});
    visit.Get<ICutscenesSaveHandler>().MarkShowed(Assets::Load<CutsceneData>("Cutscenes/Bellringer")->SaveId());
    visit.ComeBack();
    EXPECT_EQ(Find<EnemyBossZone>()->StateMachine()->State(), BossZoneState::NotReadyToFight);

    visit.Get<IBossZoneSaveHandler>().SaveZoneState(0, BossZoneState::Fighting);
    visit.ComeBack();
    const auto music = visit.Get<SoundHandler>().Owner().FindBelow("Music")->Get<AudioSource>();
    // Asks for the clip's name each time, because the same source changes its clip while the test
    // runs.
    const auto isHis = [&] { return music->Clip()->Name().contains("Boss"); };
    visit.Play(4);
    EXPECT_FALSE(isHis()) << "she may gather for days before she comes back to him";
    const Vector3 camp = visit.Hero().GetPosition();
    // Sets her 8 away from the boss. His music must start within 4 seconds, and end as soon after
    // she is back at the camp.
    visit.Hero().SetTo({-62, 0, -8});
    EXPECT_TRUE(visit.PlayUntil(isHis, 4));
    visit.Hero().SetTo(camp);
    EXPECT_TRUE(visit.PlayUntil([&] { return !isHis(); }, 4));
}

TEST_F(BossPlace, ShowsHisHealthBelowTheCountersHoweverTallHeIs) {
    const Vector3 hero = Player.Hero().GetPosition();
    for (const float away : {3.f, 7.f, 10.f}) {
        SCOPED_TRACE(away);
        const auto thorn = Meet(Player, "Boss_1_zone_2", hero + Vector3::Forward * away, 1'000'000);
        // With a million health each, neither falls during the half second, and the wound of 10
        // hardly shortens the bar.
        Player.Hero().Model().InitHealth(1'000'000);
        thorn->ApplyDamage({.Damage = 10});
        Player.Play(0.5);
        const std::array<Vector3, 4> bar =
            RectOf(*thorn->Owner().FindBelow("AboveHead")->FindBelow("Bar"))->WorldCorners();
        const Ref<Camera> camera = Camera::Main();
        // The viewport runs from 0 to 1. Corner 2 is held against the upper and right limits,
        // corner 0 against the lower and left, so the whole bar must lie between 0.5 and 0.86 of
        // the height and within the width.
        EXPECT_LT(camera->WorldToViewport(bar[2]).Y, 0.86f);
        EXPECT_GT(camera->WorldToViewport(bar[0]).Y, 0.5f);
        EXPECT_GT(camera->WorldToViewport(bar[0]).X, 0);
        EXPECT_LT(camera->WorldToViewport(bar[2]).X, 1);
        // He is removed before the next distance, so that one boss at a time stands before her.
        thorn->ImmediatelyRemove();
        Player.Play(0.5);
    }
}

}  // namespace
}  // namespace game

/*
 * Tests what the player sees and hears of the hero's fortunes: numbers, glow and squash, the ring
 * of her reach and the prints of her steps. The fixture binds a recording text controller and the
 * footstep resolver before the world is built. Blows and model events start the feedback, and time
 * is stepped to watch it appear, overlap and fade. Her layer is checked here as well, since it
 * decides who finds her.
 */
#include "HeroWorld.h"
#include "engine/drawing/HighlightEffect.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/FootstepZoneColliderResolver.h"
#include "game/entities/weapons/DamageTextController.h"
#include "game/rendering/visuals/RoundAttackZone.h"

namespace game {
namespace {

// Keeps damage as a negative and healing as a positive number in one list, so its order shows what
// came first.
class Numbers final : public DamageTextController {
public:
    void DamageVisualize(int damageValue, Vector3 place, bool, int, std::optional<Color>) override {
        Shown.emplace_back(-damageValue, place);
    }
    void HealingVisualize(int healingValue, Vector3 place) override { Shown.emplace_back(healingValue, place); }
    std::vector<std::pair<int, Vector3>> Shown;
};

class Sand final : public Object, public IFootstepVfxZone {
public:
    Ptr<ParticleSystem> GetFootstepVfx(bool) override { return Assets::Load<ParticleSystem>("Effects/FootDust"); }
};

class Feedback : public HeroWorld {
protected:
    // The base is constructed before Rising, so the binding has to use the parameter: the member
    // doesn't exist yet at that moment.
    explicit Feedback(Ptr<Numbers> numbers = New<Numbers>())
        : HeroWorld([&](Container& container) {
              container.Bind<DamageTextController>().Instance(*numbers);
              container.Bind<FootstepZoneColliderResolver>().ToSelf().Single();
          }),
          Rising(numbers) {}

    const CharacterDamageReceiveConfig& Config() const {
        return GameConfig::Instance->Character->CharacterDamageReceive;
    }
    float Size() const { return Hero->Owner().FindBelow("figure")->Transform().LocalScale().X; }
    // The ring is inactive outside a fight, and a plain search might pass it over.
    Ref<SceneObject> Ring() const { return Find<RoundAttackZone>(Inactive::Include)->Owner(); }

    Ptr<Numbers> Rising;
};

TEST_F(Feedback, NumbersRiseFromHerHead) {
    Hero->ApplyDamage({.Damage = 7});
    Hero->Model().CallHealingVisualizeEvent(3);
    // Ends the test here if a number is missing, since the lines below index the list.
    ASSERT_EQ(Rising->Shown.size(), 2u);
    EXPECT_EQ(Rising->Shown[0], std::pair(-7, Place() + Config().DamageOffset));
    EXPECT_EQ(Rising->Shown[1], std::pair(3, Place() + Config().DamageOffset));
}

TEST_F(Feedback, SheGlowsAndIsSquashedOnceForAVolley) {
    const auto glow = Hero->Owner().GetBelow<HighlightEffect>();
    const auto hit = [&](float squash) { Hero->ApplyDamage({.Damage = 1, .ScaleImpact = squash}); };
    hit(0.7f);
    EXPECT_FLOAT_EQ(Size(), 0.7f);
    Game.Step(0.05f);
    EXPECT_TRUE(glow->Highlighted());
    EXPECT_GT(glow->InnerGlow(), 0);
    // Only 0.05 s after the first blow, this one must not squash her again. She is already growing
    // back from 0.7, so her size has to be above that and not 0.2.
    hit(0.2f);
    EXPECT_GT(Size(), 0.7f);
    Game.Step(1);
    EXPECT_EQ(Size(), 1);
    EXPECT_FALSE(glow->Highlighted());
    hit(0.6f);
    EXPECT_FLOAT_EQ(Size(), 0.6f);
    Game.Frame();
    EXPECT_TRUE(glow->Highlighted());
    // With the view of her switched off nothing would end the glow later, so it has to end right
    // now.
    Hero->SetEnabled(false);  // in the middle of it
    EXPECT_FALSE(glow->Highlighted());
}

TEST_F(Feedback, NobodyFindsHerWhileSheIsDead) {
    const int alive = Hero->Owner().Layer();
    EXPECT_EQ(alive, Layers::ByName("Player"));
    Hero->ApplyDamage({.Damage = 100000});
    EXPECT_EQ(Hero->Owner().Layer(), Layers::ByName("Default"));
    Hero->Respawn();
    EXPECT_EQ(Hero->Owner().Layer(), alive);
}

TEST_F(Feedback, ARingShowsHerReachWhileSheFights) {
    CharacterModel& model = Hero->Model();
    // The time the ring takes to vanish, and a little more.
    const float gone = GameConfig::Instance->Character->Tile.DisappearDuration + 0.1f;
    EXPECT_FALSE(Ring()->IsActive());
    model.CallMeleeAttackEnterEvent();
    // She is told to move as well, and the ring has to lie under her all the same.
    model.CallMoveEvent({1, 0, 0}, 1);
    Game.Step(0.2f);
    EXPECT_TRUE(Ring()->IsActive());
    EXPECT_NEAR(HorizontalDistance(Ring()->Transform().Position(), Place()), 0, 0.01f);

    // Enemies are still near: it stays for the next blow.
    model.IsInAttackArea = true;
    model.CallMeleeAttackStateExitEvent();
    Game.Step(gone);
    EXPECT_TRUE(Ring()->IsActive());

    // It jumps, although the same hit shakes the camera too.
    Hero->ApplyDamage({.Damage = 1});
    Game.Step(0.05f);
    EXPECT_NE(Ring()->Transform().LocalScale().X, 1);
    // No enemy is near now, so the ring starts to vanish. The jump is broken off and the scale is
    // exactly one again, ready for the next showing.
    model.IsInAttackArea = false;
    model.CallMeleeAttackStateExitEvent();
    EXPECT_EQ(Ring()->Transform().LocalScale(), Vector3::One);
    model.CallMeleeAttackEnterEvent();  // again before it has gone
    Game.Step(gone);
    EXPECT_TRUE(Ring()->IsActive());
    Hero->ApplyDamage({.Damage = 100000});
    Game.Step(gone);
    EXPECT_FALSE(Ring()->IsActive());
}

TEST_F(Feedback, HerStepsShowOnSandOneAfterTheOther) {
    const Ptr<Sand> sand = New<Sand>();
    const Ptr<Sand> other = New<Sand>();
    const auto walker = Game.Get<FootstepZoneColliderResolver>().TryResolve(Hero->Owner().Get<Collider>());
    ASSERT_TRUE(walker);
    const auto step = [&] { Hero->Model().CallStepEvent(); };
    const size_t own = FindAll<ParticleSystem>().size();  // effects that she always carries
    // The difference is unsigned, so the effects she carries must stay in existence throughout the
    // test.
    const auto prints = [own] { return FindAll<ParticleSystem>().size() - own; };
    step();
    Game.Step(1.1f);
    EXPECT_EQ(prints(), 0u);
    walker->EnterZone(sand);
    // She was never in this zone. Leaving it must not take the sand from under her.
    walker->ExitZone(other);
    step();
    Game.Step(0.25f);  // she stands: ten times as late as in full run
    step();            // that one waits still
    EXPECT_EQ(prints(), 0u);
    // The first print is due between 0.25 and 0.35 s after its step. If the second step began the
    // wait anew, nothing would show yet.
    Game.Step(0.1f);
    EXPECT_EQ(prints(), 1u);
    Game.Step(1);
    EXPECT_EQ(prints(), 0u);

    // Through a puddle in the sand, and on.
    walker->EnterZone(other);
    // Leaving the inner zone must bring back the sand she is still standing on. Only after that is
    // left too do her steps show nothing.
    walker->ExitZone(other);
    step();
    Game.Step(0.35f);
    EXPECT_EQ(prints(), 1u);
    Game.Step(1);
    walker->ExitZone(sand);
    step();
    Game.Step(1.1f);
    EXPECT_EQ(prints(), 0u);
}

}  // namespace
}  // namespace game

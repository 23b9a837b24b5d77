/*
 * Tests views on objects of their own, built from JSON beside the hero. Add connects a view to the
 * hero's model, so an event raised on the model reaches it as it would in the game. The tests then
 * count effects, listen to what the view asks for, or look at the children that a helper keeps.
 */
#include "Dummies.h"
#include "HeroWorld.h"
#include "game/entities/character/views/CharacterMeleeWeaponTriggerView.h"
#include "game/entities/character/views/CharacterVisual.h"
#include "game/entities/character/views/VFXCharacterView.h"

namespace game {
namespace {

class Views : public HeroWorld {
protected:
    /// A view on an object of its own, beside the hero.
    template <class T>
    Ref<T> Add(std::string_view json) {
        const auto view = Game.Build(json)->Get<T>();
        // The view needs the model before it can subscribe to its events, hence this order.
        view->Init(Hero->Model());
        view->OnSubscribeEvents();
        return view;
    }
    size_t Effects() const {
        // Counts by the object's name, because the hero carries particle systems of her own. Both
        // kinds of effect below use the prefab "Hit".
        return static_cast<size_t>(
            std::ranges::count_if(FindAll<ParticleSystem>(),
                                  [](const Ref<ParticleSystem>& effect) { return effect->Owner().Name() == "Hit"; }));
    }
};

TEST_F(Views, ShowOneEffectOfAKindAndGiveItBack) {
    const auto view = Add<VFXCharacterView>(R"({ "components": [{ "type": "VFXCharacterView", "Effects": [
        { "Effect": "Burn", "Prefab": "@Effects/Hit" }, { "Effect": "Revive", "Prefab": "@Effects/Hit" }] }] })");
    CharacterModel& model = Hero->Model();
    model.CallStartEffectFXEvent(EffectFX::Burn);
    model.CallStartEffectFXEvent(EffectFX::Burn);
    EXPECT_EQ(Effects(), 1u);
    model.CallStopEffectFXEvent(EffectFX::Burn);
    Game.Step(0.1f);
    // The stopped effect is still fading after 0.1 s. Starting it again must keep it, and its
    // pending removal must not take it away during the next half second.
    model.CallStartEffectFXEvent(EffectFX::Burn);
    Game.Step(0.5f);
    EXPECT_EQ(Effects(), 1u) << "started again before it had gone";

    // Destroys the effect behind the view's back. The view must notice that its effect is gone and
    // make a new one.
    for (const Ref<SceneObject>& effect : view->Owner().Children()) Destroy(*effect);
    Game.Step(0.1f);
    model.CallStartEffectFXEvent(EffectFX::Burn);
    EXPECT_EQ(Effects(), 1u) << "the former one was cleaned away with something else";
    model.CallStopEffectFXEvent(EffectFX::All);
    Game.Step(0.5f);
    EXPECT_EQ(Effects(), 0u);

    // Nobody stops this one: it ends by itself. A second start after 2 s doesn't add another, and
    // 3.5 s later none is left.
    model.CallStartEffectFXEvent(EffectFX::Revive);
    Game.Step(2);
    model.CallStartEffectFXEvent(EffectFX::Revive);
    EXPECT_EQ(Effects(), 1u);
    Game.Step(3.5f);
    EXPECT_EQ(Effects(), 0u);
}

TEST_F(Views, StrikeWhileAnEnemyIsCloseAndForgetItAfterwards) {
    Hero->OverlapCharacterView()->SetOverlapActive(false);
    const auto view =
        Add<CharacterMeleeWeaponTriggerView>(R"({ "components": [{ "type": "CharacterMeleeWeaponTriggerView" }] })");
    view->Construct(Optional<EnemyColliderResolver>(Ref<EnemyColliderResolver>(Game.Get<EnemyColliderResolver>())));
    CharacterModel& model = Hero->Model();
    std::string heard;
    model.OnAskedForMeleeAttackAnimStart.Add(Bind([&] { heard += "start "; }));
    model.OnAskedForMeleeAttackAnimStop.Add(Bind([&] { heard += "stop "; }));
    const auto enemy = DummyEnemy::Make({50, 0, 0});
    // The enemy is 50 m away, so the contacts are made by calling OnTriggerEnter by hand. The
    // resolver leads from this collider to the enemy.
    const Ref<Collider> body = enemy->Owner().Add<SphereCollider>();
    Game.Get<EnemyColliderResolver>().Register(Ref<IEnemyDamageable>(enemy), body);

    view->OnTriggerEnter(*body);
    EXPECT_EQ(heard, "") << "the weapon isn't ready";
    // The same enemy is met in two fights without being killed in between. If the view subscribed
    // to its death each time, the kill below would be heard as "stop stop ".
    for (int fight = 0; fight < 2; ++fight) {
        model.CallMeleeAttackStateEnterEvent();
        Game.Step(1);
        view->OnTriggerEnter(*body);
        EXPECT_EQ(std::exchange(heard, ""), "start ");
    }
    enemy->OnEnemyKilled(Ref<IEnemyDamageable>(enemy));
    EXPECT_EQ(std::exchange(heard, ""), "stop ") << "once, though it was met in two fights";
    // After the first death the view has let go of the enemy, so a second report must stay silent.
    enemy->OnEnemyKilled(Ref<IEnemyDamageable>(enemy));
    EXPECT_EQ(heard, "");
}

TEST_F(Views, GetAnotherFigureWithToolsInItsHands) {
    const auto helper = Game.Build(R"({ "components": [{ "type": "Animator", "Graph": "@Animations/Hero/Graph" },
        { "type": "CharacterVisualChangeHelper" }] })")
                            ->Get<CharacterVisualChangeHelper>();
    // Builds a new figure with each call. Its tool point refers to its own child "hand", so it
    // must still be valid once the former figure is gone.
    const auto look = [&] {
        return Game
            .Build(R"({ "id": "look", "components": [{ "type": "CharacterVisual", "ToolHoldPoint": "#hand",
            "ToolBackPoint": "#look", "AnimatorController": "@Animations/Hero/Graph" }],
            "children": [{ "id": "hand" }] })")
            ->Get<CharacterVisual>();
    };
    helper->SetCharacterVisual(*look());
    const Ref<CharacterVisual> first = helper->CurrentVisual();
    EXPECT_EQ(first->Owner().Parent(), Ref<SceneObject>(helper->Owner()));
    helper->SetCharacterVisual(*look());
    // The former figure is gone after this frame, which is why the references are checked only
    // then.
    Game.Frame();
    EXPECT_FALSE(first);
    EXPECT_TRUE(helper->CurrentVisual()->ToolHoldPoint);
    EXPECT_EQ(helper->Owner().Children().size(), 1u);
}

}  // namespace
}  // namespace game

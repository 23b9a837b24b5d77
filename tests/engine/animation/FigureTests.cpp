/*
 * Loads the game's figures from the content folder, sets the parameters of their animators and
 * compares the calls that their clips make with the expected ones. Show puts a fresh figure into
 * the world and adds a Witness beside its Animator; the world is then stepped, and Heard hands
 * over the calls in the order they came and empties the list. So an expectation covers just the
 * time since the previous Heard, and moving or dropping one changes what the next one sees.
 */
#include "engine/animation/AnimatorGraph.h"
#include "engine/assets/AssetStore.h"
#include "engine/scene/LayerTable.h"
#include "support/TestWorld.h"

// The figures and state graphs of the game, driven as its code drives them.

namespace engine {
namespace {

// The text is made from the method's own name, so a test reads exactly the name that was called.
#define HEARS(event) \
    void event() { Heard.push_back(#event); }

/// Takes every call that clips make, and writes it down.
class Witness : public Component {
public:
    std::vector<std::string> Heard;

    HEARS(ActivateLoot)
    HEARS(Loot)
    HEARS(LootHitOver)
    HEARS(DeactivateLoot)
    HEARS(LootAnimEnd)
    HEARS(StartCritLoot)
    HEARS(CritLoot)
    HEARS(CritLootEndAnim)
    HEARS(LootFailedHit)
    HEARS(LootFailedOver)
    HEARS(MeleeAttackHitStart)
    HEARS(MeleeAttackHitEnd)
    HEARS(MeleeAttackAnimEnd)
    HEARS(OnRangeWeaponSlide)
    HEARS(SetShootState)
    HEARS(DamagedAnimationEnd)
    HEARS(CallMeleeAttackStartHit)
    HEARS(CallMeleeAttackEndHit)
    HEARS(CallAttackCompleteEvent)
    HEARS(CallAppearedEvent)
    HEARS(CallTakeOutRangeWeapon)
    HEARS(CallTakeDownRangeWeapon)
    HEARS(AttackFire)
    HEARS(NotifyClaimed)
};
// Names each HEARS method once more; the two lists have to be kept in step.
CALLABLE(Witness, ActivateLoot, Loot, LootHitOver, DeactivateLoot, LootAnimEnd, StartCritLoot, CritLoot,
         CritLootEndAnim, LootFailedHit, LootFailedOver, MeleeAttackHitStart, MeleeAttackHitEnd, MeleeAttackAnimEnd,
         OnRangeWeaponSlide, SetShootState, DamagedAnimationEnd, CallMeleeAttackStartHit, CallMeleeAttackEndHit,
         CallAttackCompleteEvent, CallAppearedEvent, CallTakeOutRangeWeapon, CallTakeDownRangeWeapon, AttackFire,
         NotifyClaimed);

class Figures : public testing::Test {
protected:
    Figures() {
        // Show loads by a path below this root, so the root has to be known before the first
        // figure.
        AssetStore::Current().AddRoot("content");
        LayerTable::Apply();
    }

    // May be called again within a test: Figure and Watcher then refer to the new figure, while
    // the earlier one isn't removed and has a witness of its own.
    void Show(const std::string& name) {
        const Ref<SceneObject> figure = Instantiate(*Assets::Load<SceneObject>("Figures/" + name));
        Figure = figure->Get<Animator>();
        Watcher = figure->Add<Witness>();
    }
    /// What was heard since the last call.
    std::vector<std::string> Heard() { return std::exchange(Watcher->Heard, {}); }
    std::string_view State(int layer = 0) { return Figure->CurrentState(layer).Name.Name(); }

    TestWorld World;
    Ref<Animator> Figure;
    Ref<Witness> Watcher;
};

using testing::ElementsAre;

TEST_F(Figures, HaveAllNodesThatTheirClipsMove) {
    for (const Ptr<SceneObject>& prefab : Assets::LoadAll<SceneObject>("Figures")) {
        const Ref<Animator> animator = prefab->Get<Animator>();
        if (!animator) continue;
        for (const PoseLayout::Slot& slot : animator->Graph()->Layout().Slots()) {
            // A slot without a node name has nothing to look for. Nodes that are switched off in
            // the prefab count as present.
            EXPECT_TRUE(slot.Node.IsEmpty() || prefab->FindBelow(slot.Node.Name(), Inactive::Include))
                << prefab->Name() << " has no " << slot.Node.Name();
        }
    }
}

TEST_F(Figures, SwingTheirToolUntilTheyAreTold) {
    Show("Juno");
    Figure->SetBool("Loot", true);
    World.Step(0.78f);
    EXPECT_THAT(Heard(), ElementsAre("ActivateLoot", "Loot", "LootHitOver", "DeactivateLoot", "LootAnimEnd"));
    Figure->SetBool("LootCrit", true);
    // 0.3 seconds are too short for the running swing to end, so the critical one has to wait.
    World.Step(0.3f);
    EXPECT_EQ(State(), "Swing") << "the swing must close its own hit first";
    EXPECT_TRUE(World.StepUntil([&] { return State() == "CritSwing"; }, 0.5f));
    // Reading the last call also empties the list, so the next comparison begins with the critical
    // swing.
    EXPECT_EQ(Heard().back(), "LootAnimEnd");
    // Taken back while the critical swing runs, so that it comes once and the graph is in Swing
    // again within the second.
    Figure->SetBool("LootCrit", false);
    World.Step(1);
    EXPECT_THAT(Heard(), ElementsAre("StartCritLoot", "CritLoot", "DeactivateLoot", "CritLootEndAnim"));
    EXPECT_EQ(State(), "Swing");
    Figure->SetBool("Loot", false);
    Figure->SetTrigger("LootFailed");
    World.Step(1);
    EXPECT_THAT(Heard(), ElementsAre("LootFailedHit", "LootFailedOver"));
    EXPECT_EQ(State(), "Idle");
}

TEST_F(Figures, StrikeWhileTheyStandAndStrafeOnAfterTheHit) {
    Show("Juno");
    Figure->SetTrigger("AttackEnter");
    Figure->SetBool("MeleeAttack", true);
    World.Step(0.7f);
    EXPECT_THAT(Heard(), ElementsAre("MeleeAttackHitStart", "MeleeAttackHitEnd", "MeleeAttackAnimEnd"));
    // The first blow is over after 0.7 seconds; a quarter of a second later the next one has
    // opened its hit, and moving doesn't cut that short. Strafe follows once the hit is closed but
    // before the blow's own end, hence no MeleeAttackAnimEnd in the last list.
    World.Step(0.25f);
    Figure->SetBool("Motion", true);
    World.Frame();
    EXPECT_EQ(State(), "Blow") << "the window is open";
    World.Step(0.2f);
    EXPECT_EQ(State(), "Strafe");
    EXPECT_THAT(Heard(), ElementsAre("MeleeAttackHitStart", "MeleeAttackHitEnd"));
}

TEST_F(Figures, MayShootOnceTheGunIsOut) {
    for (const int set : {0, 1, 2, 9}) {
        Show("Juno");
        Figure->SetInt("AnimationSetIndex", set);
        Figure->SetTrigger("RangeWeaponTakeOut");
        Figure->SetTrigger("RangeAttackEnter");
        World.Step(1);
        EXPECT_THAT(Heard(), ElementsAre("SetShootState")) << set;
        // Each trigger is used up within its 0.2 seconds: three shots give three slides.
        for (int shot = 0; shot < 3; ++shot) {
            Figure->SetTrigger("Shoot");
            World.Step(0.2f);
        }
        EXPECT_THAT(Heard(), ElementsAre("OnRangeWeaponSlide", "OnRangeWeaponSlide", "OnRangeWeaponSlide"));
        Figure->SetTrigger("Damaged");
        World.Step(1.1f);
        EXPECT_THAT(Heard(), ElementsAre("DamagedAnimationEnd")) << "the layer's weight is 0";
    }
}

TEST_F(Figures, AttackAgainByThemselvesUntilTheEnemyMoves) {
    Show("Walker");
    Figure->SetTrigger("FloorAppear");
    World.Step(2);
    EXPECT_THAT(Heard(), ElementsAre("CallAppearedEvent"));
    EXPECT_EQ(State(), "Stand");
    for (const float kind : {0.0f, 1.0f, 2.0f}) {
        Figure->SetFloat("MeleeAttackId", kind);
        Figure->SetTrigger("Attack");
        World.Step(1.12f);
        EXPECT_THAT(Heard(),
                    ElementsAre("CallMeleeAttackStartHit", "CallMeleeAttackEndHit", "CallAttackCompleteEvent"));
    }
    // No trigger is set for this one: the three further calls come from an attack that repeats
    // itself.
    World.Step(1.1f);
    EXPECT_EQ(Heard().size(), 3u);
    Figure->SetBool("Motion", true);
    World.Frame();
    EXPECT_EQ(State(), "Walk");
    Figure->SetTrigger("Dead");
    World.Step(3);
    EXPECT_EQ(State(), "Dead");
}

TEST_F(Figures, DrawTheirGunWhateverTheirLegsDo) {
    Show("SpitterShell");
    Figure->SetTrigger("RangeWeaponTakeOut");
    for (int i = 0; i < 60; ++i) {
        // Flips the legs in each frame; a draw that began anew with them couldn't make its two
        // calls exactly once.
        Figure->SetBool("Motion", i % 2 == 0);
        World.Frame();
    }
    EXPECT_THAT(Heard(), ElementsAre("CallTakeOutRangeWeapon", "SetShootState"));
    Figure->SetTrigger("RangeWeaponPutDown");
    World.Step(1);
    EXPECT_THAT(Heard(), ElementsAre("CallTakeDownRangeWeapon"));
}

TEST_F(Figures, FireTheLastShotOfAMagazineBeforeReloading) {
    Show("DualLaser");
    Figure->SetTrigger("Attack");
    // A step of no length lets the graph take the trigger before it is reset. The shot has then
    // begun and still fires, although ReloadStart is set right after it.
    Figure->Update(0);
    Figure->ResetTrigger("Attack");
    Figure->SetTrigger("ReloadStart");
    World.Step(0.3f);
    EXPECT_THAT(Heard(), ElementsAre("AttackFire"));
    EXPECT_EQ(State(), "ReloadStart");

    const auto oneBarrel = New<OverrideGraph>(Assets::Load<AnimatorGraph>("Animations/Turret/Graph"));
    // Puts the Attack clip in the place of AttackOther. The three shots below depend on it, so the
    // test ends here if that fails.
    ASSERT_TRUE(oneBarrel->SetClip("AttackOther", Assets::Load<AnimationClip>("Animations/Turret/Attack")));
    Figure->SetGraph(oneBarrel);
    for (int shot = 0; shot < 3; ++shot) {
        Figure->SetTrigger("Attack");
        World.Step(0.3f);
    }
    EXPECT_THAT(Heard(), ElementsAre("AttackFire", "AttackFire", "AttackFire"));
}

TEST_F(Figures, TellWhenABuildingIsClaimed) {
    Show("TurretPreview");
    Figure->SetTrigger("Building");
    World.Step(2);
    Figure->SetTrigger("Claim");
    World.Step(2);
    // Read only once, after both steps, so the two seconds of Building must have made no call of
    // their own.
    EXPECT_THAT(Heard(), ElementsAre("NotifyClaimed"));
}

}  // namespace
}  // namespace engine

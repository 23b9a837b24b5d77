/*
 * Checks that Pool hands out copies of an inactive template, takes them back and gives them out
 * again. Bullet counts its callbacks and remembers where it was enabled, which shows what happened
 * on each round.
 */
#include "engine/objects/Pool.h"
#include "support/TestWorld.h"

namespace engine {
namespace {

class Bullet : public Component, public IPoolable {
public:
    void OnWake() override { ++Wakes; }
    void OnEnable() override {
        ++Enables;
        EnabledAt = Owner().Transform().Position();
    }
    void OnTaken() override { ++Taken; }
    void OnReturned() override { ++Returned; }
    int Wakes = 0, Enables = 0, Taken = 0, Returned = 0, Hits = 0;
    Vector3 EnabledAt;
};

class Pools : public testing::Test {
protected:
    Pools() {
        // Switched off before the component is added, so the template itself doesn't wake and the
        // counters belong to the copies.
        Template->SetActive(false);
        Source = Template->Add<Bullet>();
    }
    TestWorld World;
    Ref<SceneObject> Template = CreateObject("Bullet");
    Ref<Bullet> Source;
};

TEST_F(Pools, GiveTheSameCopyAgainPlacedAnewWithItsOldFields) {
    const Ref<Bullet> first = Pool::Take(*Source, Vector3{1, 0, 0});
    EXPECT_EQ(first->EnabledAt, (Vector3{1, 0, 0}));
    first->Hits = 3;
    first->Owner().Transform().SetLocalScale({2, 2, 2});
    Pool::Return(first);
    EXPECT_FALSE(first->Owner().IsActive());

    const Ref<Bullet> second = Pool::Take(*Source, Vector3{0, 5, 0});
    EXPECT_EQ(second, first);
    EXPECT_EQ(second->EnabledAt, (Vector3{0, 5, 0}));
    EXPECT_EQ(second->Owner().Transform().LocalScale(), Vector3::One);
    EXPECT_EQ(second->Hits, 3);
    // Woken once, but enabled and taken twice: a reused copy isn't woken again, and the first Take
    // counts as taken too.
    EXPECT_EQ(std::tuple(first->Wakes, first->Enables, first->Taken, first->Returned), std::tuple(1, 2, 2, 1));
}

TEST_F(Pools, CancelADelayedReturnWhenTheCopyComesBackEarlier) {
    const Ref<Bullet> copy = Pool::Take(*Source, Vector3::Zero);
    Pool::Return(copy, 3);
    Pool::Return(copy);
    Pool::Return(copy);  // twice is once
    EXPECT_EQ(Pool::Take(*Source, Vector3::Zero), copy);
    // Had the double return stored the copy twice, this Take would give it out a second time while
    // it is in use.
    EXPECT_NE(Pool::Take(*Source, Vector3::Zero), copy);
    // Past the 3 seconds of the delayed return, which must not hit the copy's new user.
    World.Step(4);
    EXPECT_TRUE(copy->Owner().IsActive());
}

TEST_F(Pools, ReplaceWhatWasDestroyedWithAForeignParentOrTheScene) {
    const Ref<SceneObject> enemy = CreateObject("Enemy");
    const Ref<Bullet> stuck = Pool::Take(*Source, enemy);
    // The copy hangs below the enemy and goes with it, so the pool has to make do without it at
    // the next Take.
    Destroy(enemy);
    World.Frame();
    EXPECT_FALSE(stuck);
    const Ref<Bullet> fresh = Pool::Take(*Source, Vector3::Zero);
    Pool::Return(fresh);
    World.Enter("Next", [](Scene&) {});
    EXPECT_FALSE(fresh);
}

}  // namespace
}  // namespace engine

/*
 * Checks pools of component copies and the factories that make them. A pool makes copies ahead in
 * game time, grows in batches when asked while empty, and stops at its limit. Returned copies are
 * reset and handed out in the order they came back. The fixture supplies a template outside the
 * scene, a parent for the copies and the gathered log lines.
 */
#include "game/core/BasePoolObject.h"
#include "support/TestWorld.h"

namespace game {
namespace {

struct Paint : Object {
    std::string Color = "red";
};
// Remembers its colour at the moment of waking, which shows whether Construct ran before OnWake or
// not.
class Mark : public Component {
public:
    void Construct(Paint& paint) { Color = paint.Color; }
    void OnWake() override { ColorAtWaking = Color; }
    std::string Color, ColorAtWaking;
    REFLECT(Mark)
};
class MarkPoolData final : public BasePoolObjectData<Mark> {};

class Pools : public testing::Test {
protected:
    Pools() {
        Log::OnLine.Add(_listener);
        const auto source = New<SceneObject>("Mark");
        source->Add<Mark>();
        _source = source;
        Parent = World.Spawn<PoolParent>("Marks");
    }
    ~Pools() override { Log::OnLine.Remove(_listener); }

    // The arguments are the copies to make ahead, the size of one growth, the limit for both
    // together, and the seconds between two copies made ahead.
    Ptr<BasePoolObject<Mark>> Make(int ahead, int grow, int most, float delay = 0.1f) {
        const auto data = New<MarkPoolData>();
        data->Spawnable = Ptr<Mark>(*_source->Get<Mark>());
        data->DefaultCount = ahead;
        data->ExpandCount = grow;
        data->MaxCount = most;
        data->AsyncSpawnDelay = delay;
        return New<BasePoolObject<Mark>>(*data, *Parent);
    }

    TestWorld World;
    Ref<PoolParent> Parent;
    std::string Lines;

private:
    Ptr<SceneObject> _source;
    Delegate<void(const LogLine&)> _listener = Bind([this](const LogLine& line) { Lines += line.Text + "\n"; });
};

TEST_F(Pools, MakeTheirCopiesAheadInGameTimeUpToTheLimit) {
    const auto pool = Make(10, 3, 4);
    EXPECT_EQ(pool->Count(), 0);
    World.Step(0.25f);
    // One copy per 0.1 seconds makes two in 0.25. Stopped time adds none, and afterwards the limit
    // of 4 cuts the ten wanted.
    EXPECT_EQ(pool->Count(), 2);
    Clock::SetTimeScale(0);
    World.Step(1);
    EXPECT_EQ(pool->Count(), 2);
    Clock::SetTimeScale(1);
    World.Step(1);
    EXPECT_EQ(pool->Count(), 4);
    EXPECT_EQ(Lines, "");
}

TEST_F(Pools, GrowWhenEmptyAndSayWhenTheyCanNot) {
    const auto pool = Make(5, 3, 8, 0.1f);
    EXPECT_TRUE(pool->GetPooledObject());
    // The empty pool grew by three at once and gave one away.
    EXPECT_EQ(pool->Count(), 2);
    EXPECT_EQ(Lines, "");
    World.Step(1);  // five in all, growing included
    EXPECT_EQ(pool->Count(), 4);
    // Four copies are waiting. The fifth request has to grow the pool by three, from five to its
    // limit of eight. It still gets its copy, and the line has been logged by then.
    for (int i = 0; i < 5; ++i) EXPECT_TRUE(pool->GetPooledObject());
    EXPECT_EQ(Lines, "Pool is empty! Max count already spawned!\n");

    Lines.clear();
    // With a growth of zero an empty pool can't help itself and returns nothing.
    EXPECT_FALSE(Make(0, 0, 5)->GetPooledObject());
    EXPECT_EQ(Lines, "Pool expand failure!\n");
}

TEST_F(Pools, TakeCopiesBackOnceAndHandThemOutInThatOrder) {
    const auto pool = Make(0, 3, 10);
    // The three requests use up one growth of three, so the count below covers just the copies
    // that were given back.
    const Ref<Mark> a = pool->GetPooledObject(), b = pool->GetPooledObject(), c = pool->GetPooledObject();
    for (const Ref<Mark>& mark : {a, b, c}) {
        mark->Owner().SetParent({}, KeepWorld::No);
        mark->Owner().Transform().SetLocalScale(Vector3::One * 3);
        mark->Owner().SetActive(true);
    }
    pool->SetPooledObject(b);
    pool->SetPooledObject(c);
    // A second return of the same copy must be ignored, or two users would later share it.
    pool->SetPooledObject(b);
    pool->SetPooledObject(a);
    EXPECT_EQ(pool->Count(), 3);
    EXPECT_FALSE(a->Owner().IsActive());
    EXPECT_EQ(a->Owner().Parent(), Ref<SceneObject>(Parent->Owner()));
    // The order of return was b, c, a. With c destroyed while it waits, the pool passes over it
    // and gives b, then a.
    Destroy(c->Owner());
    EXPECT_EQ(pool->GetPooledObject(), b);
    EXPECT_EQ(b->Owner().Transform().LocalScale(), Vector3::One);
    EXPECT_EQ(pool->GetPooledObject(), a);  // not the destroyed one
}

TEST_F(Pools, EndWithTheSceneOfTheirParent) {
    const auto pool = Make(100, 1, 100);
    World.Step(0.25f);
    // Leaving the scene takes the parent and the copies along. Making ahead must stop too,
    // although 98 copies were still to come.
    World.Enter("Next", [](Scene&) {});
    World.Step(1);
    EXPECT_EQ(FindAll<Mark>(Inactive::Include).size(), 0u);
    EXPECT_FALSE(pool->GetPooledObject());
}

TEST_F(Pools, InjectTheirCopiesBeforeTheyWakeWhenTheyHaveAFactory) {
    const auto source = New<SceneObject>("Mark");
    const Ref<Mark> mark = source->Add<Mark>();
    World.Enter("Injected", [](Scene& scene) {
        const auto object = New<SceneObject>("Factory");
        object->Add<InjectFabricaMethod>();
        scene.Add(object);
    });
    ProjectContainer().Bind<Paint>().ToSelf().Single();
    const Ref<InjectFabricaMethod> factory = Find<InjectFabricaMethod>();
    const std::vector<Ref<Mark>> copies = factory->GetObjects(*mark, 2);
    ASSERT_EQ(copies.size(), 2u);
    EXPECT_NE(copies[0], copies[1]);
    EXPECT_EQ(copies[1]->ColorAtWaking, "red");
    // The plain factory doesn't inject, so the copy wakes without a colour.
    EXPECT_EQ(FabricaMethod().GetObject(*mark)->ColorAtWaking, "");
    // A negative count is treated as none.
    EXPECT_TRUE(factory->GetObjects(*mark, -1).empty());
}

}  // namespace
}  // namespace game

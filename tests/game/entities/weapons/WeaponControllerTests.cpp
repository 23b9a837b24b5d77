/*
 * Checks how weapon controllers take on new data: which object they hold, which radius they report
 * and which sound comes next. Tests create a controller with Make, hand it data built around a
 * shared setup object, and let a frame pass before counting its children.
 */
#include "game/audio/AudioData.h"
#include "game/entities/weapons/RangeWeaponControllers.h"
#include "game/entities/weapons/RangeWeaponSetupData.h"
#include "game/entities/weapons/WeaponData.h"
#include "support/TestGame.h"

namespace game {
namespace {

class Gun : public testing::Test {
protected:
    Gun() {
        Game.UseContent();
        Setup->Add<RangeWeaponSetupData>();
    }

    template <class T>
    static Ref<T> Make() {
        const auto gun = CreateObject("Gun")->Add<T>();
        // The object is made by hand, so its dependencies have to be injected by hand as well.
        ProjectContainer().Inject(gun->Owner());
        return gun;
    }
    Ptr<NpcWeaponData> Data(float radius) {
        const auto data = New<NpcWeaponData>();
        data->Radius = radius;
        data->SetupData = Ptr<RangeWeaponSetupData>(*Setup->Get<RangeWeaponSetupData>());
        return data;
    }

    TestGame Game;
    Ptr<SceneObject> Setup = New<SceneObject>("Barrel");
};

TEST_F(Gun, HoldsOneObjectAtATime) {
    const auto gun = Make<RangeWeaponController>();
    Game.Frame();  // it has started, with nothing in it
    EXPECT_EQ(gun->GetRadius(), 2);
    int changes = 0;
    gun->Model().OnUpdateRangeWeaponSetup.Add(Bind(gun.Get(), [&](const auto&) { ++changes; }));
    for (const float radius : {5.f, 7.f}) {
        gun->SetNewWeaponDataObject(Data(radius));
        Game.Frame();
        EXPECT_EQ(gun->GetRadius(), radius);
        EXPECT_EQ(gun->Owner().ChildCount(), 1);
    }
    gun->SetNewWeaponDataObject(New<NpcWeaponData>());  // without an object
    Game.Frame();
    // Data without a setup object removes the old one, but the radius stays at the last 7, and no
    // third change is announced.
    EXPECT_EQ(gun->Owner().ChildCount(), 0);
    EXPECT_EQ(gun->GetRadius(), 7);
    EXPECT_EQ(changes, 2);
}

TEST_F(Gun, OfAnEnemyIsPutAwayWithoutData) {
    const auto gun = Make<EnemyRangeWeaponController>();
    gun->Model().RangeWeaponData = Data(5);
    gun->ResetData();
    gun->Model().RangeWeaponData = New<NpcWeaponData>();
    // Unlike the controller above, this one ignores data without a setup object; only null data
    // puts it away.
    gun->ResetData();  // keeps what it had
    Game.Frame();
    EXPECT_EQ(gun->Owner().ChildCount(), 1);
    EXPECT_TRUE(gun->Owner().IsActive());
    gun->Model().RangeWeaponData = nullptr;
    gun->ResetData();
    EXPECT_FALSE(gun->Owner().IsActive());
}

TEST_F(Gun, PlaysItsSoundsInTurn) {
    const auto gun = Make<SquadRangeWeaponController>();
    EXPECT_EQ(gun->Model().GetRangeWeaponShootAudio(), nullptr);
    const auto data = New<NpcWeaponData>();
    data->Shots = New<SoundPackData>();
    data->Shots->HitSounds = {New<AudioData>(), New<AudioData>()};
    gun->Model().RangeWeaponData = data;
    // Two sounds take turns, and the third shot starts again with the first.
    for (const int sound : {0, 1, 0}) EXPECT_EQ(gun->Model().GetRangeWeaponShootAudio(), data->Shots->HitSounds[sound]);
}

}  // namespace
}  // namespace game

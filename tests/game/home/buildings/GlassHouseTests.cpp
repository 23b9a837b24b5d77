/*
 * Checks that the roof goes while she walks through the house or is shown something inside it, and
 * comes back a moment after the last reason has gone. The first two tests act on the scene, by
 * walking and by a camera event; the third drives the coordinator directly with overlapping hide
 * and release requests. All of them read the result from whether the roof object is active, after
 * playing enough time for the delayed return.
 */
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/home/buildings/FadeMaterialsOnEnter.h"
#include "game/home/buildings/IBuildingVisibilityCoordinator.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>

// The glass house of the home scene. CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

class GlassHouse : public testing::Test {
protected:
    void Photograph(const std::string& name) {
        if (Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }
    /// Walls hide in the same way, but have none.
    static Ref<SceneObject> FindRoof() {
        for (const auto& building : FindAll<FadeMaterialsOnEnter>()) {
            if (const Ref<SceneObject> roof = building->Owner().FindBelow("Roof", Inactive::Include)) return roof;
        }
        return {};
    }

    // Player has to stay above Roof: members are initialised in the order of declaration, and
    // FindRoof searches the objects of the visit already begun.
    Visit Player{{.HasPictures = Pictures != nullptr}};
    Ref<SceneObject> Roof = FindRoof();
};

TEST_F(GlassHouse, OpensWhileSheWalksRoundTheBeds) {
    Player.Hero().Owner().Transform().SetPosition({-49, 0, -0.5f});
    Player.Play(2);
    Photograph("glass_house");
    EXPECT_TRUE(Roof->IsActive());
    for (const Vector3 corner :
         {Vector3{-49, 0, -6}, {-51.8f, 0, -6.4f}, {-51.8f, 0, -15.3f}, {-46, 0, -15.3f}, {-46, 0, -10.7f}}) {
        Player.WalkTo(corner, 0.5f);
        EXPECT_FALSE(Roof->IsActive()) << corner.X << ", " << corner.Z;
    }
    Photograph("glass_house_inside");
    Player.WalkTo({-43, 0, -10.7f}, 0.5f);  // through the other door
    EXPECT_FALSE(Roof->IsActive()) << "not yet, or it would flicker at the door";
    Player.Play(1.2);
    EXPECT_TRUE(Roof->IsActive());
    Photograph("glass_house_door");
}

TEST_F(GlassHouse, OpensWhileSheIsShownWhatStandsInside) {
    const Ref<SceneObject> bed = CreateObject("Bed");
    bed->Transform().SetPosition({-49, 0, -10.7f});
    EventHolder<CameraEvents::OnShowAsked>::CallEvent({.Places = {Ref<Transform>(bed->Transform())}});
    Player.Play(2);
    Photograph("glass_house_shown");
    EXPECT_FALSE(Roof->IsActive());
    Player.Play(5);
    EXPECT_TRUE(Roof->IsActive());
}

TEST_F(GlassHouse, SharedPartsComeBackOnceNobodyHidesThemAndNotBefore) {
    auto& coordinator = Player.Get<IBuildingVisibilityCoordinator>();
    const Ref<SceneObject> broken = CreateObject("Broken");
    broken->SetActive(false);
    const std::vector<Ref<SceneObject>> parts{Roof, broken};
    coordinator.RequestHide(parts);
    coordinator.RequestHide({Roof});
    coordinator.ReleaseHide(parts);
    // Longer than the delay of about a second, so it is the second request that keeps the roof
    // hidden and not a return still pending.
    Player.Play(1.5);
    EXPECT_FALSE(Roof->IsActive()) << "the other building still hides it";
    coordinator.ReleaseHide({Roof});
    // A surplus release mustn't leave a debt, or the next request would merely cancel it out and
    // the roof would come back.
    coordinator.ReleaseHide({Roof});  // once too often
    // Shorter than the delay, so the new request arrives while the return is pending and has to
    // call it off.
    Player.Play(0.5);
    coordinator.RequestHide({Roof});
    Player.Play(1.5);
    EXPECT_FALSE(Roof->IsActive()) << "she came back in time";
    coordinator.ReleaseHide({Roof});
    Player.Play(1.1);
    EXPECT_TRUE(Roof->IsActive());
    EXPECT_FALSE(broken->IsActive()) << "it was off before";
}

}  // namespace
}  // namespace game

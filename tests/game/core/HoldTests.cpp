/*
 * Checks that control over the hero comes back however its holder ends. A component holds it
 * twice, through a member and through a local in a waiting task, and is then either destroyed or
 * left behind with its scene. Events must be raised only when control is first taken and when the
 * last holder lets go.
 */
#include "game/core/InputEvents.h"
#include "support/TestWorld.h"

namespace game {
namespace {

/// Takes the hero out of the player's hands, and is gone before it could give her back.
class Scene final : public Component {
public:
    HeroControl Control{"a scene"};
    void OnWake() override { StandUpAsync().Forget(); }

private:
    Task<> StandUpAsync() {
        // Lives in the suspended task, whose wait is far longer than the test. Control comes back
        // only if the end of the component also ends the task.
        HeroControl control("standing up");
        control.Take();
        co_await Seconds(100);
    }
    REFLECT(Scene)
};

TEST(Hold, EndsWithWhoeverHasIt) {
    TestWorld world;
    std::string told;
    EventHolder<InputEvents::OnDeactivateInput>::AddListener(Bind([&] { told += "taken "; }));
    EventHolder<InputEvents::OnActivateInput>::AddListener(Bind([&] { told += "free "; }));
    for (const bool isSceneLeft : {false, true}) {
        const auto scene = world.Spawn<Scene>("Scene");
        scene->Control.Take();
        // Taking twice counts once: the name is listed a single time.
        scene->Control.Take();
        EXPECT_EQ(HeroControl::Holders(), (std::vector<std::string_view>{"standing up", "a scene"}));
        scene->Control.Release();
        scene->Control.Take();
        EXPECT_FALSE(HeroControl::IsFree());
        isSceneLeft ? world.Enter("Elsewhere", [](engine::Scene&) {}) : Destroy(scene->Owner());
        world.Frame();
        EXPECT_TRUE(HeroControl::IsFree());
    }
    // One pair per round. Releasing and taking again in between tells nobody, because "standing
    // up" holds on all the while.
    EXPECT_EQ(told, "taken free taken free ");
}

}  // namespace
}  // namespace game

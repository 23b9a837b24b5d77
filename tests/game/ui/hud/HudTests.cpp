#include "engine/assets/Assets.h"
#include "engine/drawing/Drawing.h"
#include "engine/events/EventHolder.h"
#include "engine/interface/RectTransform.h"
#include "engine/interface/text/Label.h"
#include "engine/screen/Window.h"
#include "game/core/UIEvents.h"
#include "game/device/InputHandler.h"
#include "game/economy/BigNumberFormatter.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourcesServiceInstaller.h"
#include "game/entities/character/model/CharacterHpPercentProvider.h"
#include "game/ui/hud/InGameUIController.h"
#include "support/TestGame.h"
#include "support/TestHand.h"

#include <cstdlib>
#include <gtest/gtest.h>

namespace game {
namespace {

struct Health final : Object, ICharacterHpPercentProvider {
    float HpPercent() const override { return Share; }
    float Share = 0.7f;
};

struct HudWorld {
    explicit HudWorld(Vector2Int size = {1920, 1080}) {
        Window->SetSize(size);
        Game.UseContent();
        Game.Get<IResourceDataRepository>().Initialize();
        Game.Get<IBigNumberFormatter>().Initialize();
        Game.Get<IInputConfig>().Initialize();
        Store.Initialize();
        Store.RemoveAllResources();
    }
    void Open() {
        Hud = Game.Build(R"({ "prefab": "@UI/Hud" })");
        Game.Frame();
    }
    Ref<SceneObject> Part(std::string_view name) { return Hud->FindBelow(name, Inactive::Include); }
    std::string TextOf(std::string_view counter) {
        const Ref<SceneObject> part = Part(counter);
        return part->IsActive() ? part->FindBelow("Number")->Get<Label>()->Text() : "hidden";
    }
    /// The player's state machine asks for it once a frame.
    void Steer() {
        Game.Frame();
        Game.Get<InputHandler>().Update();
        Game.Frame(0.2);
        Game.Frame(0.2);
    }

    Ptr<Screen> Window = New<Screen>();
    TestHand Hand{*Window};
    Ptr<Health> Hero = New<Health>();
    TestGame Game{[this](Container& container) {
        container.Bind<Screen>().Instance(*Window);
        container.Bind<Input>().Instance(*Hand.Sees);
        container.Bind<ICharacterHpPercentProvider>().Instance(*Hero);
        container.Install<InputSystemProjectInstaller>();
        container.Install<InputSystemSceneInstaller>();
        container.Install<BigNumberFormatterProjectInstaller>();
        New<ResourcesServiceInstaller>()->Install(container);
        New<ResourceCounterRegistryProjectInstaller>()->Install(container);
    }};
    IResourcesService& Store = Game.Get<IResourcesService>();
    Ref<SceneObject> Hud;
};

TEST(Hud, CountsWhatThePlayerOwns) {
    HudWorld world;
    world.Store.AddResource(41, 12500);
    world.Open();
    EXPECT_EQ(world.TextOf("Coins"), "12.5k");
    EXPECT_EQ(world.TextOf("Gems"), "0");
    EXPECT_EQ(world.TextOf("Wood"), "hidden");

    world.Store.AddResource(1, 30);
    EXPECT_EQ(world.TextOf("Wood"), "30");
    const auto wood = world.Game.Get<IResourceDataRepository>().GetResource(1);
    world.Store.AddResourceSilent(wood, 5);
    EXPECT_EQ(world.TextOf("Wood"), "30") << "the icons are still on their way";
    world.Store.TriggerResourceRefreshAll();
    EXPECT_EQ(world.TextOf("Wood"), "35");
    world.Store.RemoveResource(1, 35);
    EXPECT_EQ(world.TextOf("Wood"), "hidden");
}

TEST(Hud, DrawsTheJoystickUnderTheFinger) {
    for (const Vector2Int size : {Vector2Int{1920, 1080}, Vector2Int{1440, 1080}, Vector2Int{2560, 1440}}) {
        HudWorld world(size);
        world.Open();
        const Ref<SceneObject> ring = world.Part("Ring");
        const RectTransform& knob = *RectOf(*world.Part("Knob"));
        EXPECT_FALSE(ring->IsActive());

        const Vector2 place{500, 400};
        const float radius = 0.14f * static_cast<float>(size.Y);
        world.Hand.Press(place), world.Steer();
        EXPECT_TRUE(ring->IsActive());
        EXPECT_LT(Distance(RectOf(*ring)->ScreenPoint(), place), 0.5f);
        world.Hand.Move(place + Vector2{0, radius / 2}), world.Steer();
        EXPECT_LT(Distance(knob.ScreenPoint(), place + Vector2{0, radius / 2}), 0.5f);
        world.Hand.Move(place + Vector2{radius * 3, 0}), world.Steer();
        EXPECT_LT(Distance(knob.ScreenPoint(), place + Vector2{radius, 0}), 0.5f);
        world.Hand.Release(place), world.Steer();
        EXPECT_FALSE(ring->IsActive());

        world.Hand.Press(place), world.Steer();
        EventHolder<UIEvents::OnJoysticHide>::CallEvent({});  // a window opens while the finger is down
        world.Game.Step(0.5f);
        EXPECT_FALSE(ring->IsActive());

        world.Hand.Release(place), world.Steer();
        world.Hand.Press(place), world.Steer();
        const Ref<InGameUIController> display = world.Hud->Get<InGameUIController>();
        display->Deactivate();
        EventHolder<UIEvents::OnJoysticHide>::CallEvent({});
        display->Activate();
        world.Game.Step(0.5f);
        EXPECT_FALSE(ring->IsActive()) << "after the window";
    }
}

/// Set CINDERHOLD_PICTURES to a folder to look at the heads-up display there.
TEST(HudPictures, OnEveryScreen) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    if (!folder) GTEST_SKIP();
    for (const Vector2Int size : {Vector2Int{1920, 1080}, Vector2Int{1440, 1080}, Vector2Int{2560, 1080}}) {
        HudWorld world(size);
        const engine::Window window(*world.Window, {.Title = "Hud", .Size = size});
        int count = 7;
        for (const auto& resource : world.Game.Get<IResourceDataRepository>().Resources()) {
            world.Store.AddResource(resource, count = count * 3 % 20011);
        }
        world.Game.Build(R"({ "rect": { "at": "Fill" }, "components": [{ "type": "Canvas", "SortingOrder": -1 }],
            "children": [{ "rect": { "at": "Center", "size": [2640, 1080] },
                           "components": [{ "type": "Image", "Sprite": "@UI/Loading/Picture" }] }] })");
        world.Open();
        world.Hand.Press({420, 300}), world.Steer();
        world.Hand.Move({500, 380}), world.Steer();
        EXPECT_TRUE(Drawing::SaveScreenshot(std::filesystem::path(folder) / ("hud" + std::to_string(size.X) + ".png")));
    }
}

}  // namespace
}  // namespace game

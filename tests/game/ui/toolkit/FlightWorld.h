/*
 * Sets up a whole game for flight tests: window, input, resources, currencies, the persistent
 * interface and one camera. The order of the fields matters, because the function given to Game
 * uses those declared above it, and Store and Icons are fetched from the finished container. The
 * constructor body then wakes the interface and fills the services, so a test can start flights as
 * soon as the object exists.
 */
#pragma once

#include "engine/assets/AssetStore.h"
#include "engine/objects/Lifecycle.h"
#include "engine/scene/Scenes.h"
#include "engine/screen/Screen.h"
#include "game/device/InputConfig.h"
#include "game/device/InputHandler.h"
#include "game/economy/BigNumberFormatter.h"
#include "game/economy/currency/CurrencyServices.h"
#include "game/economy/currency/CurrencyServicesProjectInstaller.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourcesServiceInstaller.h"
#include "game/ui/toolkit/UIToolkitInstaller.h"
#include "game/ui/toolkit/flights/IconMotionPool.h"
#include "support/TestGame.h"
#include "support/TestHand.h"

namespace game {

/// The game's interface over a scene with nothing but a camera: what the player owns, and icons that fly to it.
struct FlightWorld {
    explicit FlightWorld(Vector2Int size = {1920, 1080}, std::function<void(Container&)> install = {})
        : Install(std::move(install)) {
        Window->SetSize(size);
        Game.UseContent();
        // The interface was copied asleep. It is placed and injected first, so its components find
        // their services when they wake.
        engine::Scene::Persistent().Add(Interface);
        engine::ProjectContainer().Inject(*Interface);
        engine::Lifecycle::Awaken({Ref<SceneObject>(Interface)});
        Game.Get<IResourceDataRepository>().Initialize();
        Game.Get<IInputConfig>().Initialize();
        Game.Get<IBigNumberFormatter>().Initialize();
        Store.Initialize();
        // Starts the player with nothing, so a test can expect exact numbers on a counter.
        Store.RemoveAllResources();
        Game.Get<CurrencyServicesInitializer>().Initialize();
        // Looks from (0, 10, -10) down at 45 degrees, which puts the origin of the world in the
        // middle of the picture.
        Camera = Game.Build(R"({ "position": [0, 10, -10], "rotation": [45, 0, 0],
                                 "components": [{ "type": "Camera", "IsMain": true, "FieldOfView": 40 }] })");
        Game.Frame();
    }

    Ptr<ResourceData> Resource(int id) { return Game.Get<IResourceDataRepository>().GetResource(id); }

    std::function<void(Container&)> Install;
    Ptr<Screen> Window = New<Screen>();
    TestHand Hand{*Window};
    // Must stay above Game, whose function assigns it: declared below, its own initialisation
    // would come later and empty it again.
    Ptr<SceneObject> Interface;
    TestGame Game{[this](Container& container) {
        // The roots come first, since the next step loads the interface from them.
        AssetStore::Current().AddRoot("content");
        AssetStore::Current().AddRoot("build/content");
        Interface = engine::detail::CopyAsleep(*Assets::Load<SceneObject>("UI/Persistent"));
        container.Bind<Screen>().Instance(*Window);
        container.Install<InputSystemProjectInstaller>();
        container.Install<InputSystemSceneInstaller>();
        container.Bind<Input>().Instance(*Hand.Sees);
        container.Install<BigNumberFormatterProjectInstaller>();
        New<ResourcesServiceInstaller>()->Install(container);
        New<ResourceCounterRegistryProjectInstaller>()->Install(container);
        container.Install<CurrencyServicesProjectInstaller>();
        Interface->Get<UIToolkitInstaller>()->Install(container);
        // Runs last, after the standard bindings; an empty function is skipped.
        if (Install) Install(container);
    }};
    IResourcesService& Store = Game.Get<IResourcesService>();
    IconMotionPool& Icons = Game.Get<IconMotionPool>();
    Ref<SceneObject> Camera;
};

}  // namespace game

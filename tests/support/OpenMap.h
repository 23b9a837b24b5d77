/*
 * Opens and closes the raid map through its service, letting time pass after each request, and
 * finds the map's parts below one root or in the active scene's container.
 */
#pragma once

#include "engine/scene/Scenes.h"
#include "game/raids/map/IRaidMapRaidPointRegistry.h"
#include "game/raids/map/IRaidMapService.h"
#include "game/raids/map/RaidMapElementsController.h"
#include "game/raids/map/RaidMapRaidPoint.h"
#include "game/raids/map/RaidMapSaveHandler.h"
#include "game/raids/map/planet/RaidMapPlanetRotationController.h"
#include "game/raids/map/planet/RaidMapTransitionController.h"

namespace game {

/// The raid map in the camp, before somebody who has chosen her planet already.
class OpenMap {
public:
    /// `play` lets so many seconds pass.
    explicit OpenMap(std::function<void(double)> play)
        : _play(std::move(play)), _root(Find<RaidMapElementsController>(Inactive::Include)->Owner().Root()) {
        Get<RaidMapSaveHandler>().SetFirstVisitCompleted();
        Open();
    }

    void Open() {
        // Nobody awaits the task, so the time played next is what lets the opening proceed before
        // the caller looks at the map.
        Get<IRaidMapService>().OpenAsync().Forget();
        _play(0.6);
    }
    void Close() {
        Get<IRaidMapService>().CloseAsync().Forget();
        _play(0.3);
    }

    template <class T>
    T& Part() {
        // Inactive objects count, so a part is found while it is hidden too; it must exist, as the
        // result is dereferenced unchecked.
        return *_root->GetBelow<T>(Inactive::Include);
    }
    RaidMapPlanetRotationController& Planet() { return Part<RaidMapPlanetRotationController>(); }
    IRaidMapRaidPointRegistry& Registry() { return Get<IRaidMapRaidPointRegistry>(); }
    RaidMapRaidPoint& Point(std::string_view raidId) {
        // Searching below "Raids" first keeps an object of the same name elsewhere on the map from
        // being taken.
        return *_root->FindBelow("Raids", Inactive::Include)
                    ->FindBelow(raidId, Inactive::Include)
                    ->Get<RaidMapRaidPoint>();
    }

private:
    template <class T>
    static T& Get() {
        return Scenes::ActiveContainer().Resolve<T>();
    }

    std::function<void(double)> _play;
    // Looked up once, on construction, while services are resolved anew at each call.
    Ref<SceneObject> _root;
};

}  // namespace game

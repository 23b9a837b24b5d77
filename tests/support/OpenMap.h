#pragma once

#include "engine/drawing/RenderSettings.h"
#include "engine/scene/Scenes.h"
#include "game/raids/map/IRaidMapRaidPointRegistry.h"
#include "game/raids/map/RaidMapElementsController.h"
#include "game/raids/map/RaidMapRaidPoint.h"
#include "game/raids/map/planet/RaidMapPlanetRotationController.h"
#include "game/raids/map/planet/RaidMapTransitionController.h"
#include "game/ui/states/UISMController.h"

namespace game {

/// The raid map in the camp, shown without its window.
class OpenMap {
public:
    /// `play` lets so many seconds pass.
    explicit OpenMap(std::function<void(double)> play)
        : _play(std::move(play)), _root(Find<RaidMapElementsController>(Inactive::Include)->Owner().Root()) {
        Open();
    }

    void Open() {
        RenderSettings::Current().Fog = false;
        Get<UISMController>().OpenRaidMapUI();
        _root->SetActive(true);
        Part<RaidMapElementsController>().Refresh();
        Planet().SnapToRest();
        auto& flight = Part<RaidMapTransitionController>();
        flight.PrepareOpenPose(Registry().TryGetActiveOpenTowerDefenseAnchor());
        _play(0.1);
        flight.PlayOpenAsync().Forget();
        _play(0.5);
        Part<RaidMapElementsController>().RevealPendingChanges();
        Planet().SetInputEnabled(true);
    }
    void Close() {
        _root->SetActive(false);
        Get<UISMController>().CloseRaidMapUI();
    }

    template <class T>
    T& Part() {
        return *_root->GetBelow<T>(Inactive::Include);
    }
    RaidMapPlanetRotationController& Planet() { return Part<RaidMapPlanetRotationController>(); }
    IRaidMapRaidPointRegistry& Registry() { return Get<IRaidMapRaidPointRegistry>(); }
    RaidMapRaidPoint& Point(std::string_view raidId) {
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
    Ref<SceneObject> _root;
};

}  // namespace game

/*
 * Puts the raid map before a running game for tests and gives direct access to its parts.
 * Constructing it finds the map's root, even an inactive one, and opens the map at once; after
 * that Open and Close switch the root, the screen state and the planet's input together. The visit
 * is held by reference and has to outlive this object.
 */
#pragma once

#include "game/raids/map/IRaidMapRaidPointRegistry.h"
#include "game/raids/map/RaidMapElementsController.h"
#include "game/raids/map/RaidMapRaidPoint.h"
#include "game/raids/map/planet/RaidMapPlanetRotationController.h"
#include "game/raids/map/planet/RaidMapTransitionController.h"
#include "game/raids/towerdefense/TowerDefenceRaidSaveHandler.h"
#include "game/ui/states/UISMController.h"
#include "support/Visit.h"

namespace game {

/// The map as its window shows it, in the camp.
class OpenMap {
public:
    explicit OpenMap(Visit& visit) : _visit(visit), _root(Find<RaidMapElementsController>(Inactive::Include)->Owner().Root()) {
        Open();
    }

    // The root is made active before its parts refresh, and the planet rests before the opening
    // pose is prepared. Changes held back are revealed 0.3 seconds into the flight, and the thumb
    // gets the planet last. Each call moves the game on by 0.4 seconds.
    void Open() {
        RenderSettings::Current().Fog = false;
        _visit.Get<UISMController>().OpenRaidMapUI();
        _root->SetActive(true);
        Elements().Refresh();
        Planet().SnapToRest();
        Flight().PrepareOpenPose(Registry().TryGetActiveOpenTowerDefenseAnchor());
        _visit.Play(0.1);
        Flight().PlayOpenAsync().Forget();
        _visit.Play(0.3);
        Elements().RevealPendingChanges();
        Planet().SetInputEnabled(true);
    }
    void Close() {
        Planet().SetInputEnabled(false);
        _root->SetActive(false);
        _visit.Get<UISMController>().CloseRaidMapUI();
    }

    template <class T>
    T& Part() {
        return *_root->GetBelow<T>(Inactive::Include);
    }
    RaidMapPlanetRotationController& Planet() { return Part<RaidMapPlanetRotationController>(); }
    RaidMapElementsController& Elements() { return Part<RaidMapElementsController>(); }
    RaidMapTransitionController& Flight() { return Part<RaidMapTransitionController>(); }
    IRaidMapRaidPointRegistry& Registry() { return _visit.Get<IRaidMapRaidPointRegistry>(); }
    // Markers bear the raid ids as names too, so the search starts below "Raids". The id must
    // belong to a point that exists.
    RaidMapRaidPoint& Point(std::string_view raidId) {
        return *_root->FindBelow("Raids", Inactive::Include)->FindBelow(raidId)->Get<RaidMapRaidPoint>();
    }

private:
    Visit& _visit;
    Ref<SceneObject> _root;
};

/// As if she had won it before.
inline void Win(Visit& visit, const std::string& raidId) {
    auto& save = visit.Get<TowerDefenceRaidSaveHandler>();
    save.IncrementCompleted(raidId);
    save.Save();
}

}  // namespace game

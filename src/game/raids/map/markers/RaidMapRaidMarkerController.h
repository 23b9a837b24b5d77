#pragma once

#include "game/raids/map/IRaidMapRaidPointRegistry.h"
#include "game/raids/map/IRaidPanel.h"
#include "game/raids/map/RaidMapRaidState.h"
#include "game/raids/map/markers/RaidMapMarkerFollowHandler.h"
#include "game/ui/toolkit/ScreenUIPositioner.h"

namespace game {

class IRaidMapTutorialFlowService;
class ITaskProviderUpdater;
class ITowerDefenseRaidRemoteContainer;
class ITransportService;
class RaidMapCompletedConnectionsHelper;
class RaidMapPlanetRotationController;
class RaidMapPointMarkerView;
class RaidMapRaidPoint;
class RaidMapTaskTargetTracker;
class RaidMapTransitionController;

/// The markers over the planet, one for each raid: what they say, what comes of a press, and how they follow. Knows all
/// raids of the map.
class RaidMapRaidMarkerController final : public Component, public IRaidMapRaidPointRegistry {
public:
    struct Services : Dependencies {
        Container& Scene;
        RaidSessionController& Raids;
        ITaskProviderUpdater& Quests;
        ITowerDefenseRaidRemoteContainer& DefenseRaids;
        ITransportService& Ship;
        Ref<UIInformer> Informer;
        Optional<IRaidMapTutorialFlowService> Lessons;
    };
    void Construct(Services services);

    void Register(RaidMapRaidPoint& point) override;
    void Unregister(RaidMapRaidPoint& point) override;
    int TotalPointCount() const override;
    int CompletedPointCount() const override;
    Ref<Transform> TryGetActiveOpenTowerDefenseAnchor() const override;
    Ref<Transform> PlaceOf(std::string_view raidId) const override;
    bool TryFocusRaid(std::string_view raidId) override;
    bool IsRaidOpen(std::string_view raidId) const override;
    bool IsInReach(std::string_view raidId) const override;
    std::string FirstOnTheWay(std::span<const std::string> raidIds) const override;

    /// What tells of a raid that was pressed. Without one the camera flies there all the same.
    void SetPanels(Ref<IRaidPanel> towerDefense, Ref<IRaidPanel> loot);
    /// And the camera sees the whole planet again.
    void HidePanels();
    /// Behind the planet, or beyond the screen's edge.
    bool IsCallingRaidOutOfSight() const;

    void OnEnable() override;
    void OnDisable() override;
    DECLARE_REFLECTION(RaidMapRaidMarkerController)

private:
    struct Entry {
        Ref<RaidMapRaidPoint> Point;
        Ref<RaidMapPointMarkerView> Marker;
        std::optional<float> HiddenSince;
    };

    Ref<RaidMapRaidPoint> Find(std::string_view raidId) const;
    Ref<RaidMapPointMarkerView> MarkerOf(const Ref<RaidMapRaidPoint>& point) const;
    /// Of any kind, if none is given.
    Ref<RaidMapRaidPoint> LastOpen(std::optional<RaidMapRaidType> type) const;
    /// The raid that is next: where the planet rests.
    Ref<RaidMapRaidPoint> Active() const;

    void HandleChange(RaidMapRaidPoint& point);
    void Refresh();
    int DifficultyOf(const RaidMapRaidPoint& point) const;
    void ConnectMarkers();
    void FollowPlanet();

    void Press(const Ref<RaidMapRaidPoint>& point);
    void Open(const Ref<RaidMapRaidPoint>& point);
    void TurnTo(const Ref<RaidMapRaidPoint>& point);
    void CloseDetails();

    Ptr<RaidMapPointMarkerView> _towerDefenseMarkerPrefab;
    Ptr<RaidMapPointMarkerView> _lootMarkerPrefab;
    Ref<RaidMapTransitionController> _transitionController;
    Ref<RaidMapPlanetRotationController> _rotationController;
    Ref<Transform> _planetCenter;
    float _markerOcclusionThreshold = 0.05f;
    float _viewportMinY = 0;
    float _viewportMaxY = 1;
    Optional<RaidMapCompletedConnectionsHelper> _completedConnectionsHelper;

    std::optional<Services> _services;
    Ptr<RaidMapTaskTargetTracker> _taskTarget;
    Ref<IRaidPanel> _towerDefenseInfoPanel;
    Ref<IRaidPanel> _lootInfoPanel;
    Ref<RaidMapPointMarkerView> _calling;  // of the raid that calls her
    std::vector<Entry> _entries;
    Ref<RaidMapRaidPoint> _inDetails;  // the camera is there
    bool _isChanged = false;           // something since the last frame
    bool _areLinesStale = false;
    std::optional<RaidMapMarkerFollowHandler> _follow;
    ScreenUIPositioner _positioner;
};

}  // namespace game

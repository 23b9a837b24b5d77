/*
 * Keeps one entry with a marker for each registered raid point and drives them all from
 * FollowPlanet. Changes of points and quests only set flags; the next FollowPlanet call rewrites
 * the markers and rebuilds the lines before it places anything. A press goes through Press to
 * Open, which turns the planet, enters the details and shows a panel, and CloseDetails undoes
 * this. The order of registration matters, because the searches for the last open raid and for the
 * first on the way go by it.
 */
#include "game/raids/map/markers/RaidMapRaidMarkerController.h"

#include "game/home/stations/ITransportService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/map/IRaidMapService.h"
#include "game/raids/map/RaidMapLabels.h"
#include "game/raids/map/RaidMapRaidPoint.h"
#include "game/raids/map/markers/RaidMapCompletedConnectionsHelper.h"
#include "game/raids/map/markers/RaidMapPointMarkerView.h"
#include "game/raids/map/markers/RaidMapTaskTargetTracker.h"
#include "game/raids/map/planet/RaidMapPlanetRotationController.h"
#include "game/raids/map/planet/RaidMapTransitionController.h"
#include "game/raids/towerdefense/ITowerDefenseRaidRemoteContainer.h"
#include "game/tasks/ITaskProviderUpdater.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(RaidMapRaidMarkerController, NoBase, _towerDefenseMarkerPrefab, _lootMarkerPrefab,
                  _transitionController, _rotationController, _planetCenter, _markerOcclusionThreshold, _viewportMinY,
                  _viewportMaxY, _completedConnectionsHelper)
REGISTER_TYPE(RaidMapRaidMarkerController);

using Kind = RaidMapRaidType;

// Must run before the first FollowPlanet and before any point registers, since both use what is
// made here.
void RaidMapRaidMarkerController::Construct(Services services) {
    _services.emplace(services);
    _taskTarget = New<RaidMapTaskTargetTracker>(services.Quests);
    // Only marks the change, so several changes between two frames cost one Refresh.
    _taskTarget->TargetChanged.Add(Bind(this, [this] { _isChanged = true; }));
    _follow.emplace(RaidMapMarkerFollowHandler::Settings{.MapCamera = _rotationController->InputCamera(),
                                                         .PlanetCenter = _planetCenter,
                                                         .MarkerRoot = Ref<RectTransform>(RectOf(*this)),
                                                         .OcclusionThreshold = _markerOcclusionThreshold,
                                                         .ViewportMinY = _viewportMinY,
                                                         .ViewportMaxY = _viewportMaxY});
}

void RaidMapRaidMarkerController::OnEnable() {
    _positioner.Start(Bind<&RaidMapRaidMarkerController::FollowPlanet>(this));
}
void RaidMapRaidMarkerController::OnDisable() {
    _positioner.Stop();
    HidePanels();
}

// All raids of the map

void RaidMapRaidMarkerController::Register(RaidMapRaidPoint& point) {
    // A second registration would give the raid another marker and another subscription to its
    // changes.
    if (MarkerOf(Ref<RaidMapRaidPoint>(point))) return;
    const Ref<RaidMapRaidPoint> own(point);
    const bool isDefense = point.RaidType() == Kind::TowerDefense;
    const Ref<RaidMapPointMarkerView> marker = _services->Scene.Instantiate(
        *(isDefense ? _towerDefenseMarkerPrefab : _lootMarkerPrefab), {.Parent = Ref<SceneObject>(Owner())});
    marker->Owner().SetName(point.RaidId());
    marker->OnPressed.Add(Bind(this, [this, own] { Press(own); }));
    if (isDefense) {
        marker->SetInfoText(RaidMapLabels::LevelOf(point.RaidId()));
    } else if (point.RaidConfig() && point.RaidConfig()->RaidName) {
        marker->SetInfoText(New<MadeTextSetter>(Bind(
            this, [name = point.RaidConfig()->RaidName] { return RaidMapLabels::CaptionOf(name->SimpleText()); })));
    }
    if (!isDefense) marker->Owner().SetFirst();  // names lie below numbers
    // Comes after the marker's own SetFirst, so that the lines end up below the names too. The
    // other way round a new name would slip beneath them.
    if (_completedConnectionsHelper) _completedConnectionsHelper->Owner().SetFirst();
    _entries.push_back({own, marker, {}});
    _areLinesStale = true;
    point.StateChanged.Add(Bind<&RaidMapRaidMarkerController::HandleChange>(this));
    // The entry must already be in the list: for an open point HandleChange uses Active() without
    // a test, and this entry is what guarantees a result.
    HandleChange(point);
}

void RaidMapRaidMarkerController::Unregister(RaidMapRaidPoint& point) {
    const auto entry = std::ranges::find(_entries, Ref<RaidMapRaidPoint>(point), &Entry::Point);
    if (entry == _entries.end()) return;
    // Details of a raid that goes away are closed while its entry still exists, which gives the
    // planet its input back.
    if (_inDetails == entry->Point) HidePanels();
    if (entry->Marker) Destroy(Ref<SceneObject>(entry->Marker->Owner()));
    // Erasing keeps the others in their order, on which LastOpen and FirstOnTheWay depend. The
    // flags then let the next frame choose anew who calls and which lines remain.
    _entries.erase(entry);
    _isChanged = _areLinesStale = true;
}

void RaidMapRaidMarkerController::HandleChange(RaidMapRaidPoint& point) {
    _isChanged = true;
    if (point.IsOpen()) _rotationController->SetRestAnglesFromAnchor(Active()->UiAnchor());
}

int RaidMapRaidMarkerController::TotalPointCount() const {
    return static_cast<int>(std::ranges::count_if(
        _entries, [](const Entry& entry) { return entry.Point->RaidType() == Kind::TowerDefense; }));
}
int RaidMapRaidMarkerController::CompletedPointCount() const {
    return static_cast<int>(
        std::ranges::count_if(_entries, [](const Entry& entry) { return entry.Point->IsCompleted(); }));
}

Ref<RaidMapRaidPoint> RaidMapRaidMarkerController::Find(std::string_view raidId) const {
    for (const Entry& entry : _entries) {
        // An empty id finds nothing, even if a point has none itself. The tracker gives an empty
        // id when no quest names a raid.
        if (!raidId.empty() && entry.Point->RaidId() == raidId) return entry.Point;
    }
    return {};
}
Ref<RaidMapPointMarkerView> RaidMapRaidMarkerController::MarkerOf(const Ref<RaidMapRaidPoint>& point) const {
    const auto entry = std::ranges::find(_entries, point, &Entry::Point);
    return entry == _entries.end() ? Ref<RaidMapPointMarkerView>() : entry->Marker;
}
Ref<Transform> RaidMapRaidMarkerController::PlaceOf(std::string_view raidId) const {
    const Ref<RaidMapRaidPoint> point = Find(raidId);
    return point ? point->UiAnchor() : Ref<Transform>();
}
bool RaidMapRaidMarkerController::IsRaidOpen(std::string_view raidId) const {
    const Ref<RaidMapRaidPoint> point = Find(raidId);
    return point && point->IsOpen();
}
bool RaidMapRaidMarkerController::IsInReach(std::string_view raidId) const {
    // Find can be used without a test here, because IsRaidOpen has just found the point. A raid
    // that requires level 3 is out of reach for a ship of level 2.
    return IsRaidOpen(raidId) && Find(raidId)->RaidConfig()->TransportLevelRequired <= _services->Ship.TransportLevel();
}
std::string RaidMapRaidMarkerController::FirstOnTheWay(std::span<const std::string> raidIds) const {
    for (const Entry& entry : _entries) {
        // The order of registration decides, not that of the ids: with a, b and c registered,
        // asking for c and a gives a.
        if (std::ranges::count(raidIds, entry.Point->RaidId()) > 0) return entry.Point->RaidId();
    }
    return {};
}

Ref<RaidMapRaidPoint> RaidMapRaidMarkerController::LastOpen(std::optional<Kind> type) const {
    Ref<RaidMapRaidPoint> last;
    for (const Entry& entry : _entries) {
        // Later entries replace earlier ones: if a and b are open and c is locked, the result is
        // b. It stays empty if nothing fits.
        if (entry.Point->IsOpen() && (!type || entry.Point->RaidType() == type)) last = entry.Point;
    }
    return last;
}
Ref<RaidMapRaidPoint> RaidMapRaidMarkerController::Active() const {
    // An open tower defense raid goes before the quest's raid, and that one before any other open
    // raid. Empty only if no raid is open.
    if (const Ref<RaidMapRaidPoint> defense = LastOpen(Kind::TowerDefense)) return defense;
    const Ref<RaidMapRaidPoint> wanted = Find(_taskTarget->CurrentTargetRaidId());
    return wanted && wanted->IsOpen() ? wanted : LastOpen({});
}
Ref<Transform> RaidMapRaidMarkerController::TryGetActiveOpenTowerDefenseAnchor() const {
    const Ref<RaidMapRaidPoint> point = LastOpen(Kind::TowerDefense);
    return point ? point->CameraAnchor() : Ref<Transform>();
}

// What the markers say

void RaidMapRaidMarkerController::Refresh() {
    const Ref<RaidMapRaidPoint> active = LastOpen(Kind::TowerDefense);
    const auto isLocked = [](const Ref<RaidMapRaidPoint>& point) {
        return point && point->CurrentState() == RaidMapRaidState::Locked;
    };
    // While the raid of her quest is locked, the one that she must win first calls her instead.
    const Ref<RaidMapRaidPoint> asked = Find(_taskTarget->CurrentTargetRaidId());
    // If the quest's raid is locked and no tower defense raid is open, nobody calls.
    const Ref<RaidMapRaidPoint> calling = isLocked(asked) ? active : asked;
    _calling = MarkerOf(calling);
    Ref<RaidMapRaidPoint> next;
    for (const RaidMapConnector& connector : active ? active->Connectors() : std::vector<RaidMapConnector>()) {
        const Ref<RaidMapRaidPoint>& to = connector.ToRaid;
        // Takes the first locked tower defense raid that a connector of the active one leads to;
        // later ones don't replace it.
        if (!next && isLocked(to) && to->RaidType() == Kind::TowerDefense) next = to;
    }
    for (const Entry& entry : _entries) {
        const RaidMapRaidPoint& point = *entry.Point;
        entry.Marker->SetState(point.DisplayedState());
        entry.Marker->SetAttention(entry.Point == calling);
        // Only the next raid and the quest's raid name a requirement, and it is the active raid's
        // label. Other locked raids get an empty text, which hides theirs.
        const bool waits = isLocked(entry.Point) && (entry.Point == next || entry.Point == asked);
        entry.Marker->SetRequirementText(active && waits ? RaidMapLabels::LevelOf(active->RaidId()) : "");
        // An open raid can still be displayed as locked; its difficulty waits until that look is
        // gone.
        const bool isNext = entry.Point == active && point.DisplayedState() != RaidMapRaidState::Locked;
        entry.Marker->SetDifficulty(isNext ? DifficultyOf(point) : 0);
    }
}

int RaidMapRaidMarkerController::DifficultyOf(const RaidMapRaidPoint& point) const {
    const auto* raid = dynamic_cast<const TowerDefenseRaidInfo*>(point.RaidConfig().Get());
    // One is added so that a difficulty of 0 still shows one mark and 2 shows three, while a plain
    // 0 means no marks at all.
    return raid ? static_cast<int>(_services->DefenseRaids.GetData(*raid).Difficulty) + 1 : 0;
}

void RaidMapRaidMarkerController::ConnectMarkers() {
    std::vector<RaidMapConnection> connections;
    for (const Entry& entry : _entries) {
        for (const RaidMapConnector& connector : entry.Point->Connectors()) {
            connections.push_back(
                {entry.Point, connector.ToRaid, entry.Marker, MarkerOf(connector.ToRaid), connector.HorizontalFirst});
        }
    }
    _completedConnectionsHelper->SetConnections(connections);
}

void RaidMapRaidMarkerController::FollowPlanet() {
    // The flag is cleared before the work, so a change raised during Refresh isn't lost but
    // handled in the next frame.
    if (std::exchange(_isChanged, false)) Refresh();
    if (_completedConnectionsHelper && std::exchange(_areLinesStale, false)) ConnectMarkers();
    // The handler's values for this frame must be there before the first Place below.
    _follow->LookAtPlanet();
    for (Entry& entry : _entries) {
        _follow->Place(*entry.Marker, entry.Point->UiAnchor()->Position(), entry.HiddenSince);
        // Place has just settled the visibility, so a point is told to reveal itself only when its
        // marker is in view.
        if (entry.Marker->IsVisible()) entry.Point->RevealInSight();
    }
    // Runs after the loop, when the markers have their places for this frame.
    if (_completedConnectionsHelper) _completedConnectionsHelper->Refresh(Clock::UnscaledDelta());
}

bool RaidMapRaidMarkerController::IsCallingRaidOutOfSight() const { return _calling && !_calling->IsVisible(); }

// What comes of a press

void RaidMapRaidMarkerController::Press(const Ref<RaidMapRaidPoint>& point) {
    if (!point) return;
    // Lessons hear of the press on a locked raid too, before anything else comes of it.
    if (_services->Lessons) _services->Lessons->OnRaidPointClicked(point->RaidId());
    if (point->CurrentState() != RaidMapRaidState::Locked) return Open(point);
    if (const Ref<RaidMapRaidPoint> active = Active()) TurnTo(active);
    _services->Informer->ShowMessage(UIInformerMessageType::CompletePreviousRaid);
}

bool RaidMapRaidMarkerController::TryFocusRaid(std::string_view raidId) {
    const Ref<RaidMapRaidPoint> point = Find(raidId);
    if (!point) return false;
    if (point->IsOpen()) {
        Open(point);
    } else {
        TurnTo(point);
        // The marker may still be behind the planet while it turns; the call is then kept until it
        // appears.
        MarkerOf(point)->PlayAttention();
    }
    return true;
}

void RaidMapRaidMarkerController::TurnTo(const Ref<RaidMapRaidPoint>& point) {
    HidePanels();
    _rotationController->CenterOnPoint(point->UiAnchor(), true);
}

void RaidMapRaidMarkerController::Open(const Ref<RaidMapRaidPoint>& point) {
    // Must come first: TurnTo closes earlier details, which empties _inDetails and gives the input
    // back. Placed later, it would undo the lines below.
    TurnTo(point);
    _inDetails = point;
    _rotationController->SetInputEnabled(false);
    _transitionController->EnterPointDetails(point->CameraAnchor());
    const Ref<IRaidPanel>& panel = point->RaidType() == Kind::TowerDefense ? _towerDefenseInfoPanel : _lootInfoPanel;
    if (!panel) return;
    panel->Show(point->RaidConfig(), point->IsOpen(),
                Bind(this,
                     [this, point](const ResourceCapacity& price) {
                         HidePanels();
                         if (point) _services->Raids.LoadRaid(point->RaidConfig(), price);
                     }),
                Bind<&RaidMapRaidMarkerController::CloseDetails>(this));
}

void RaidMapRaidMarkerController::SetPanels(Ref<IRaidPanel> towerDefense, Ref<IRaidPanel> loot) {
    _towerDefenseInfoPanel = std::move(towerDefense);
    _lootInfoPanel = std::move(loot);
}

void RaidMapRaidMarkerController::HidePanels() {
    CloseDetails();
    if (_towerDefenseInfoPanel) _towerDefenseInfoPanel->Hide();
    if (_lootInfoPanel) _lootInfoPanel->Hide();
}

void RaidMapRaidMarkerController::CloseDetails() {
    // Emptying _inDetails first makes a second call do nothing, so HidePanels and a panel's own
    // closing can both come here, and the camera leaves the details once.
    if (!std::exchange(_inDetails, {})) return;
    _transitionController->ExitPointDetails();
    _rotationController->SetInputEnabled(true);
}

}  // namespace game

/*
 * Shows the goals of a loot raid as tiles and turns taps on them into hints. RaidTaskVisualizer
 * reads the counts from the progress and objectives handlers and passes them to its tiles. A tile
 * decides by itself whether it is done, and raises OnSearch while it isn't. A change of the
 * objectives refreshes all tiles, a landed piece of the haul only those for resources.
 */
#include "game/ui/raids/RaidTaskVisualizer.h"

#include "game/economy/resources/ResourceData.h"
#include "game/raids/IRaidWindows.h"
#include "game/raids/loot/LootRaidObjectivesHandler.h"
#include "game/raids/loot/LootRaidProgressHandler.h"
#include "game/raids/loot/LootRaidResourceTracker.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(ObjectiveInfIcon, NoBase, _resourceCounter, _icon, _toggle, _iconBg, _completedSprite,
                  _incompletedSprite, _clickReceiver, _searchIcon)
REGISTER_TYPE(ObjectiveInfIcon);
DEFINE_REFLECTION(RaidTaskVisualizer, NoBase, _resourceIcons, _enemyIcon, _stashBoxIcon, _clickReceiver,
                  _clickPulserPreset)
REGISTER_TYPE(RaidTaskVisualizer);

void ObjectiveInfIcon::OnWake() { _clickReceiver->Subscribe(Bind<&ObjectiveInfIcon::Search>(this)); }

void ObjectiveInfIcon::SetIcon(const Ptr<Sprite>& icon) { _icon->SetSprite(icon); }

void ObjectiveInfIcon::SetProgress(int current, int total) {
    // At 3 of 5 the tile shows its counter and can be tapped; at 5 of 5 it shows the tick instead.
    // A total of 0 counts as done.
    _isCompleted = current >= total;
    _clickReceiver->SetInteractable(!_isCompleted);
    _searchIcon->SetActive(!_isCompleted);
    _toggle->SetActive(_isCompleted);
    _iconBg->SetSprite(_isCompleted ? _completedSprite : _incompletedSprite);
    if (!_resourceCounter) return;
    _resourceCounter->Owner().SetActive(!_isCompleted);
    _resourceCounter->SetText(Format("<color=#F43551>{0}</color>/{1}", current, total));
}

void ObjectiveInfIcon::Search() {
    constexpr float LeastPause = 1;
    // The first tap passes, as there is no earlier time. After a search at 10.0 a tap at 10.6 is
    // dropped and one at 11.0 passes; dropped taps don't prolong the pause.
    if (_isCompleted || (_lastSearchTime && Clock::Time() - *_lastSearchTime < LeastPause)) return;
    _lastSearchTime = Clock::Time();
    OnSearch();
}

void RaidTaskVisualizer::OnWake() {
    using Self = RaidTaskVisualizer;
    const Ref<LootRaidObjectivesHandler>& objectives = _services.Objectives;
    objectives->OnChanged.Add(Bind<&Self::Refresh>(this));
    _services.Progress->Haul().OnLanded.Add(Bind<&Self::RefreshResources>(this));
    // One handler does for resources and enemies alike, since OnSearch doesn't say which tile was
    // tapped; the box has its own.
    const auto showTask = Bind<&LootRaidObjectivesHandler::ShowTask>(objectives.Get());
    for (const Ref<ObjectiveInfIcon>& icon : _resourceIcons) icon->OnSearch.Add(showTask);
    _enemyIcon->OnSearch.Add(showTask);
    _stashBoxIcon->OnSearch.Add(Bind<&LootRaidObjectivesHandler::ShowBox>(objectives.Get()));
    _clickReceiver->Subscribe(Bind<&Self::HandleClick>(this));
}

void RaidTaskVisualizer::HandleClick() {
    _pulser.Pulse(_clickPulserPreset);
    // With no target left to show, the tap offers the way home instead.
    if (!_services.Objectives->ShowTarget()) _services.LeaveCanvas->ShowLeavePanel();
}

void RaidTaskVisualizer::Refresh() {
    const LootRaidObjectivesHandler& objectives = *_services.Objectives;
    // The box is a goal of one: 0 of 1 while closed, 1 of 1 once open.
    _stashBoxIcon->SetProgress(objectives.IsBoxOpen() ? 1 : 0, 1);
    const bool isHunt = _services.Progress->TaskType() == LootRaidTaskType::KillEnemies;
    _enemyIcon->Owner().SetActive(isHunt);
    // Turns what is left into what is done: 4 left of 10 gives 6 of 10.
    _enemyIcon->SetProgress(objectives.EnemiesTotal() - objectives.EnemiesLeft(), objectives.EnemiesTotal());
    RefreshResources();
}

void RaidTaskVisualizer::RefreshResources() {
    const Ptr<LootRaidInfo>& raid = _services.Progress->CurrentRaidInfo();
    const bool isHunt = _services.Progress->TaskType() == LootRaidTaskType::KillEnemies;
    // Without a raid, or on a hunt, the count is 0 and all resource tiles are hidden. That also
    // keeps the loop from touching a null raid.
    const size_t count = raid && !isHunt ? raid->TargetResources.size() : 0;
    for (size_t i = 0; i < _resourceIcons.size(); ++i) {
        _resourceIcons[i]->Owner().SetActive(i < count);
        if (i >= count) continue;
        const ResourceCapacity& target = raid->TargetResources[i];
        _resourceIcons[i]->SetIcon(target.Data->Icon);
        _resourceIcons[i]->SetProgress(_services.Progress->Haul().LandedCountOf(*target.Data), target.Capacity);
    }
}

}  // namespace game

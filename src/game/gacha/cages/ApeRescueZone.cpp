/*
 * Runs one place as a loop: a cage stands until its prisoner is freed, then a delivery timer leads
 * to the next. GoOn works out what is due from the save, the tasks and the timer; HandleRescued,
 * task updates and the timer's callback lead back to it. NewCage decides who comes and for what,
 * and Place saves that before building the object. While _cage is set, GoOn does nothing.
 */
#include "game/gacha/cages/ApeRescueZone.h"

#include "game/assets/SOLoader.h"
#include "game/config/GameConfig.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/gacha/SquadGachaController.h"
#include "game/gacha/cages/ApeRescueZoneSaveHandler.h"
#include "game/gacha/cages/ApeResourceGenerator.h"
#include "game/gacha/cages/CageTimerPlate.h"
#include "game/gacha/cages/RescueCageView.h"
#include "game/gacha/chances/ChancesService.h"
#include "game/home/repairs/RepairableController.h"
#include "game/publisher/PublisherRemoteUtility.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"

namespace game {

DEFINE_REFLECTION(ApeRescueZone, NoBase, _id, _activateAfterTask, _repairablePrefab, _fence, _waitInfo, _timerPlate)
REGISTER_TYPE(ApeRescueZone);

namespace {
const RemoteGameConfigVariant& Remote() { return PublisherTuning::remoteConfig.Current(); }
}  // namespace

std::string ApeRescueZone::TimerName() const { return "ApeResqueZone_" + std::to_string(_id); }
Ptr<ITimer> ApeRescueZone::Delivery() const { return _services.Timers->TryGetTimer(TimerName()); }

// A missing task counts as done. The first cage needs the place's own task; later ones also need
// the general loop task, unless a cage is already saved here, which stays reachable either way.
bool ApeRescueZone::IsOpenYet() const {
    const Ptr<TaskData>& later = GameConfig::Instance->SquadsConfig->General.StartLoopSpawnCageAfterTask;
    const auto isDone = [this](const Ptr<TaskData>& task) {
        return !task || _services.Tasks->IsTaskCompleted(task->Id());
    };
    const bool isFirst = _services.Saves->GetClaimedCount(_id) == 0;
    return isDone(_activateAfterTask) && (isFirst || _services.Saves->TryGetCage(_id) || isDone(later));
}
// A negative limit means no end. With 3, the place switches itself off once the third prisoner is
// counted; with 0 it never shows a cage.
bool ApeRescueZone::IsRetired() const {
    const int most = Remote().ApeCageMaxShowCount;
    return most >= 0 && _services.Saves->GetClaimedCount(_id) >= most;
}

void ApeRescueZone::GoOn() {
    if (_cage) return;
    // GoOn subscribes again below if still closed, so without this the subscriptions would pile
    // up.
    _tasks.Clear();
    if (IsRetired()) return Owner().SetActive(false);
    const bool isOpen = IsOpenYet();
    const Ptr<ITimer> delivery = Delivery();
    const bool isWaiting = delivery && !delivery->IsCompleted();
    _fence->SetActive(true);
    _waitInfo->SetActive(!isOpen);
    _timerPlate->Show(isOpen && isWaiting ? delivery : nullptr);
    if (!isOpen) return _tasks.Add(_services.Tasks->OnTaskIndexUpdate, Bind<&ApeRescueZone::GoOn>(this));
    // Comes before the timer and NewCage, so a restart brings back the same prisoner and price
    // instead of a new draw.
    if (const auto cage = _services.Saves->TryGetCage(_id)) return Place(*cage);
    if (isWaiting) return WaitFor(delivery);
    if (delivery) _services.Timers->RemoveTimer(delivery);
    Place(NewCage());
}

void ApeRescueZone::WaitFor(const Ptr<ITimer>& delivery) { delivery->AddCallback(Bind<&ApeRescueZone::GoOn>(this)); }

ApeRescueCageInfo ApeRescueZone::NewCage() const {
    // RescueCageView::Fill gives its repair data this same id, so what was stored for the previous
    // cage must go before the next one uses it.
    _services.Repairs->ClearAllData("cage_" + std::to_string(_id));
    if (_services.Saves->GetClaimedCount(_id) == 0) {
        const auto config = _services.Loader->LoadOrThrow<GachaConfig>();
        const FirstCages first = PublisherRemoteUtility::GetRemote(
            Remote().FirstPredictedCages, CustomLogger("[ApeRescueZone] "), FirstCages{config->FirstCages});
        // A predicted cage whose unit is unknown is passed over, and the draw below decides
        // instead.
        const auto cage = std::ranges::find(first.CagesInfo, _id, &ApeRescueCageInfo::CageId);
        if (cage != first.CagesInfo.end() && _services.Squad->TryGetUnitMainDataById(cage->UnitId)) return *cage;
    }
    const std::string unitId = _services.Chances->GetRewardIdFromBox(Remote().ApeCageChanceBoxId);
    const SquadUnitRarity rarity = _services.Squad->TryGetUnitMainDataById(unitId)->Rarity;
    const GeneralSquadInfo& general = GameConfig::Instance->SquadsConfig->General;
    // At least one card is promised: a multiplier of 0.1 on 4 cards gives 0.4, which rounds to 0
    // and is raised to 1.
    return {
        .UnitId = unitId,
        .Resources = _services.Prices->GenerateResources(rarity, general.DefaultResources, general.HighLevelResources),
        .CardCount = std::max(1, RoundToInt(Remote().ApeCageCardMultiplier *
                                            static_cast<float>(_services.Calls->ResolveCardCount(rarity)))),
        .CageId = _id};
}

void ApeRescueZone::Place(const ApeRescueCageInfo& cage) {
    const UnitSquadData* unit = _services.Squad->TryGetUnitMainDataById(cage.UnitId);
    if (!unit) return Place(NewCage());  // the game doesn't know her any more
    _services.Saves->SaveCage(cage);
    _fence->SetActive(false);
    _cage = _container->Instantiate(_repairablePrefab->Owner(), {.Parent = &Owner()});
    _cage->Get<RescueCageView>()->Fill(*unit, cage, _id);
    const auto repair = _cage->Get<RepairableController>();
    repair->OnRepaired.Add(Bind<&ApeRescueZone::HandleRescued>(this));
    // The power failed before her place was noted as empty.
    repair->Model().OnImmediatelyRepair.Add(Bind(this, [this] {
        // Must come before HandleRescued, which drops the reference and would leave nothing to
        // destroy.
        Destroy(_cage);
        HandleRescued();
    }));
    _cage->SetActive(true);
}

// The order matters: GoOn returns at once while _cage is set, would place the same prisoner again
// if the save still held her, and would bring the next cage without a wait if the timer were not
// started yet.
void ApeRescueZone::HandleRescued() {
    _cage = {};  // it goes by itself
    _services.Saves->AddClaimed(_id);
    _services.Timers->StartTimer(TimerName(), TimeSpan::FromSeconds(Remote().ApeCageDeliveryTime));
    GoOn();
}

}  // namespace game

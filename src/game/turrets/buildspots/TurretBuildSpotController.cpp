/*
 * Takes one build spot through its cycle: empty, building, ready and built, then upgrading and
 * ready again for further levels. A purchase leads through an optional choice and the payment to
 * BeginTimer; the timer's callback makes it ready, and a claim turns it into a turret or a higher
 * level. The saved info holds state, level and option; after loading, Restore brings turret,
 * preview and timer back in line with it. Refresh derives trigger, indicator, price and panel from
 * all this and has to follow each change.
 */
#include "game/turrets/buildspots/TurretBuildSpotController.h"

#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/economy/timers/ITimer.h"
#include "game/interaction/BaseInteractionTrigger.h"
#include "game/interaction/plates/IInteractionPlateService.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherTuning.h"
#include "game/turrets/BaseTurretController.h"
#include "game/turrets/BaseTurretData.h"
#include "game/turrets/buildspots/BuildSpotContext.h"
#include "game/turrets/buildspots/GlobalTurretUpgradeController.h"
#include "game/turrets/buildspots/IBuildInteractionLock.h"
#include "game/turrets/buildspots/IBuildSpotProgressionSpawner.h"
#include "game/turrets/buildspots/IGlobalTurretUpgradeService.h"
#include "game/turrets/buildspots/TurretBuildSpotChoiceFlow.h"
#include "game/turrets/buildspots/TurretBuildSpotConfig.h"
#include "game/turrets/buildspots/TurretBuildSpotEvents.h"
#include "game/turrets/buildspots/TurretBuildSpotPanelDataBuilder.h"
#include "game/turrets/buildspots/TurretBuildSpotRules.h"
#include "game/turrets/buildspots/TurretBuildSpotSaveHandler.h"
#include "game/turrets/buildspots/TurretBuildSpotTurretHandler.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

// _spotId is the key for the save, the timer, the price plate and the events, so two spots must
// not share one.
DEFINE_REFLECTION(TurretBuildSpotController, NoBase, _spotId, _config, _turretHandler, _trigger, _uiAnchor,
                  _builtPriceAnchor, _choiceCameraTarget)
REGISTER_TYPE(TurretBuildSpotController);

namespace {

template <class T>
void Tell(const T& event = {}) {
    EventHolder<T>::CallEvent(event);
}

}  // namespace

// ---- State

TurretBuildSpotInfo& TurretBuildSpotController::Info() const { return _services.Save->GetOrCreate(_spotId); }

TurretBuildSpotState TurretBuildSpotController::CurrentState() const {
    return static_cast<TurretBuildSpotState>(Info().State);
}
int TurretBuildSpotController::UpgradeLevel() const { return Info().UpgradeLevel; }

bool TurretBuildSpotController::HasActiveProgression() const {
    const TurretBuildSpotState state = CurrentState();
    return state != TurretBuildSpotState::Idle && state != TurretBuildSpotState::Built;
}

Ptr<BaseTurretData> TurretBuildSpotController::SelectedOption() const {
    const TurretBuildSpotInfo& spot = Info();
    return spot.State == static_cast<int>(TurretBuildSpotState::Idle) ? nullptr
                                                                      : _config->GetOption(spot.SelectedOptionIndex);
}
Ptr<Sprite> TurretBuildSpotController::ProgressionIcon() const {
    const Ptr<BaseTurretData> turret = SelectedOption();
    return turret ? turret->Icon : nullptr;
}
int TurretBuildSpotController::FreeSkipSeconds() const {
    return PublisherTuning::remoteConfig.Current().RaidTurretSkipSeconds();
}
std::string TurretBuildSpotController::TimerId() const { return _services.Save->TimerId(_spotId); }
Ref<BaseTurretController> TurretBuildSpotController::Turret() const { return _turretHandler->Turret(); }

// Info() refers to the saved data itself, so a level or option that a caller has set just before
// is persisted together with the state.
void TurretBuildSpotController::SetState(TurretBuildSpotState state) {
    Info().State = static_cast<int>(state);
    _services.Save->Persist();
}

void TurretBuildSpotController::OnWake() {
    _choice = New<TurretBuildSpotChoiceFlow>(_config, _turretHandler, _choiceCameraTarget, _services.Choices);
}

void TurretBuildSpotController::OnEnable() {
    _subscriptions.Add(_trigger->OnEnter, Bind<&TurretBuildSpotController::Refresh>(this));
    _subscriptions.Add(_trigger->OnExit, Bind<&TurretBuildSpotController::Refresh>(this));
    _subscriptions.Add(_services.Lock->OnLockChanged, Bind(this, [this](bool) {
                           ClaimInFights();
                           Refresh();
                       }));
    _subscriptions.Hear<ResourceValueUpdatedMessage>(
        *_services.Messages, Bind(this, [this](const ResourceValueUpdatedMessage&) { _isPriceStale = true; }));
    _subscriptions.Hear<OnUpgradeClaimed>(*_services.Messages,
                                          Bind<&TurretBuildSpotController::HandleKindImproved>(this));
    // At the first enabling OnStart is still to come: it restores the timer and then registers.
    // Later enablings have no OnStart after them and register here.
    if (HasStarted() && _services.Progressions) _services.Progressions->Register(*this);
    Refresh();
}

void TurretBuildSpotController::OnDisable() {
    _subscriptions.Clear();
    if (_services.Progressions) _services.Progressions->Unregister(*this);
    HidePrice();
    HidePanel();
}

void TurretBuildSpotController::OnStart() {
    Restore();
    if (_services.Progressions) _services.Progressions->Register(*this);
    Refresh();
}

void TurretBuildSpotController::Restore() {
    const TurretBuildSpotState state = CurrentState();
    // Rests on the order of the enum: the states of a first build stand before Built, those of an
    // upgrade after it. A spot under upgrade thus gets its old turret as well as the preview.
    if (state >= TurretBuildSpotState::Built) PlaceTurret();
    if (!HasActiveProgression()) return;
    const bool isRunning = state == TurretBuildSpotState::Building || state == TurretBuildSpotState::Upgrading;
    if (const Ptr<BaseTurretData> turret = SelectedOption()) {
        const bool isNew = state < TurretBuildSpotState::Built;
        _turretHandler->SpawnPreview(*turret, isNew ? PreviewMode::Building : PreviewMode::Upgrade);
        _turretHandler->ActivateBuildingAnimation();  // it stands in its scaffolding until she claims it
    }
    _timer = _services.Save->TryGetTimer(_spotId);
    if (!isRunning) return;
    // Saved as running, but its timer is gone: it counts as over. No callback would come, and the
    // spot would stay in this state for good.
    if (!_timer) return HandleTimerCompleted();
    _timer->AddCallback(Bind<&TurretBuildSpotController::HandleTimerCompleted>(this));
}

// Resources come one by one, often many in a frame.
void TurretBuildSpotController::OnUpdate() {
    if (std::exchange(_isPriceStale, false)) Refresh();
}

// ---- Buying

void TurretBuildSpotController::StartBuild() {
    if (_choice->IsOpen() || _services.Lock->IsLocked() || CurrentState() != TurretBuildSpotState::Idle) return;
    BuildAsync().Forget();
}

void TurretBuildSpotController::StartUpgrade() {
    // During a claim the state is Built already, so only _isClaiming keeps the next upgrade from
    // starting before the last one is on the turret.
    if (_choice->IsOpen() || _isClaiming || _services.Lock->IsLocked()) return;
    const TurretBuildSpotInfo& spot = Info();
    const LevelCost* price = NextPurchase(*_config, spot);
    if (CurrentState() != TurretBuildSpotState::Built || !price) return;
    const Ptr<BaseTurretData> turret = SelectedOption();
    if (!IsUpgradeWithoutChoice()) {
        // Just a check, which spares her a choice she cannot pay for. UpgradeAsync takes the
        // resources after she has chosen, so leaving the window costs nothing.
        if (!_services.Resources->IsResourcesEnough(price->Resources)) return;
        return UpgradeAsync(turret, NextTurretUpgrade(*turret, spot.UpgradeLevel)).Forget();
    }
    if (!TryPay(*price)) return;
    _turretHandler->SpawnPreview(*turret, PreviewMode::Upgrade);
    BeginUpgrade(0);
}

// Without choices, a new turret also gets the levels its kind has gained: after three of them,
// option 1 starts at 2 + 3 = 5 and option 0 at 3.
int TurretBuildSpotController::StartingLevelOf(int optionIndex) const {
    const int bonus = TurretBuildSpotBonusLevelRule::GetBonusLevel(optionIndex);
    const Ptr<BaseTurretData> turret = _config->GetOption(optionIndex);
    if (!IsUpgradeWithoutChoice() || !_services.GlobalUpgrades || !turret) return bonus;
    return bonus + _services.GlobalUpgrades->GetOrCreate(turret->Id).UpgradeLevel;
}

Task<> TurretBuildSpotController::BuildAsync() {
    std::vector<int> startingLevels;
    for (size_t i = 0; i < _config->Options.size(); ++i) startingLevels.push_back(StartingLevelOf(static_cast<int>(i)));
    int option = 0;
    // A single option is bought without a window. With no options at all, GetOption(0) gives null
    // and the purchase ends below.
    if (_config->Options.size() > 1) {
        option = co_await ChooseAsync(New<BuildSpotContext>(_config->Options, startingLevels), PreviewMode::Building);
    }
    const Ptr<BaseTurretData> turret = _config->GetOption(option);
    // The order matters: an index of -1 gives no turret, and then nothing is paid. A preview left
    // by the window is cleared in both cases.
    if (!turret || !TryPay(_config->BuildCondition)) co_return DropChoice();
    if (!_turretHandler->HasPreview()) _turretHandler->SpawnPreview(*turret, PreviewMode::Building);
    TurretBuildSpotInfo& spot = Info();
    spot.SelectedOptionIndex = option;
    spot.UpgradeLevel = startingLevels[static_cast<size_t>(option)];
    BeginTimer(TurretBuildSpotState::Building, _config->BuildCondition);
}

Task<> TurretBuildSpotController::UpgradeAsync(Ptr<BaseTurretData> turret, const TurretUpgradeBundle* upgrade) {
    const Ref<BaseTurretController> live = Turret();
    const Ref<StatsRegistry> stats = live ? Ref<StatsRegistry>(live->Stats()) : Ref<StatsRegistry>();
    const int option =
        co_await ChooseAsync(New<BuildSpotContext>(turret, UpgradeLevel(), *upgrade, stats), PreviewMode::Upgrade);
    // The index counts the scenario's options, which may be more than this upgrade has; -1 stands
    // for no choice. Neither may reach the payment.
    const bool isOffered = option >= 0 && option < static_cast<int>(upgrade->Options.size());
    if (!isOffered || !TryPay(_config->GetUpgradeCondition(UpgradeLevel()))) co_return DropChoice();
    BeginUpgrade(option);
}

Task<int> TurretBuildSpotController::ChooseAsync(Ptr<BuildSpotContext> context, PreviewMode mode) {
    const Task<int> choice = _choice->RunAsync(std::move(context), mode);
    // Comes after the start of the choice, so that IsOpen already holds and panel and price give
    // way to the window.
    Refresh();
    return choice;
}

void TurretBuildSpotController::DropChoice() {
    _turretHandler->ClearPreview();
    Refresh();
}

bool TurretBuildSpotController::TryPay(const LevelCost& price) {
    // All or nothing: if a price asks 100 of one resource and 5 of another and she has 100 and 3,
    // the second is reported and the first stays untouched.
    if (const ResourceCapacity* missing = MissingOf(price)) {
        if (_services.Informer) _services.Informer->ShowNoResource(missing->Data);
        return false;
    }
    _services.Resources->RemoveResource(price.Resources);
    return true;
}

// Null means that all can be paid, as with an empty price. The pointer leads into the given price
// and must not outlive it.
const ResourceCapacity* TurretBuildSpotController::MissingOf(const LevelCost& price) const {
    const auto missing = std::ranges::find_if(
        price.Resources, [this](const ResourceCapacity& part) { return !_services.Resources->IsResourceEnough(part); });
    return missing == price.Resources.end() ? nullptr : &*missing;
}

void TurretBuildSpotController::BeginUpgrade(int optionIndex) {
    TurretBuildSpotInfo& spot = Info();
    // Only the choice is noted here. The level rises at the claim, so the price and time below are
    // still those of the present level.
    RememberChoice(spot, optionIndex);
    BeginTimer(TurretBuildSpotState::Upgrading, _config->GetUpgradeCondition(spot.UpgradeLevel));
}

// ---- Time

void TurretBuildSpotController::BeginTimer(TurretBuildSpotState state, const LevelCost& condition) {
    // Must precede the callback: HandleTimerCompleted tells a build from an upgrade by this state,
    // and may run before this method returns.
    SetState(state);
    _turretHandler->ActivateBuildingAnimation();
    _timer = _services.Save->StartTimer(_spotId, condition.Time);
    OnProgressionStarted(_timer);
    Refresh();
    // The last step: a timer that is over completes inside this call.
    _timer->AddCallback(Bind<&TurretBuildSpotController::HandleTimerCompleted>(this));
}

void TurretBuildSpotController::HandleTimerCompleted() {
    const bool isNew = CurrentState() == TurretBuildSpotState::Building;
    SetState(isNew ? TurretBuildSpotState::BuildReady : TurretBuildSpotState::UpgradeReady);
    OnClaimReady();
    Refresh();
    // Last, because under the lock it claims at once and the state moves on to Built, after
    // listeners have heard that it was ready.
    ClaimInFights();
}

// ---- Claiming

// It would stand idle until she has a hand free.
void TurretBuildSpotController::ClaimInFights() {
    if (!_services.Lock->IsLocked()) return;
    // At most one of the two goes through: each asks for its own ready state, and a claim leaves
    // Built behind.
    ClaimBuild();
    ClaimUpgrade();
}

void TurretBuildSpotController::ClaimBuild() {
    if (CurrentState() != TurretBuildSpotState::BuildReady) return;
    BeginClaim(Bind<&TurretBuildSpotController::FinishBuild>(this));
}

void TurretBuildSpotController::ClaimUpgrade() {
    TurretBuildSpotInfo& spot = Info();
    if (CurrentState() != TurretBuildSpotState::UpgradeReady) return;
    // Without choices it may have risen with its kind meanwhile.
    if (!IsUpgradeWithoutChoice() && !HasChosenNext(spot)) return;
    // Raised before BeginClaim, which saves it along with Built: a game closed during the
    // animation comes back with the new level. The turret in the scene gets it in FinishUpgrade.
    ++spot.UpgradeLevel;
    // _isClaiming stays set through this extra wait, so panel and price come back only when the
    // turret has its new level.
    BeginClaim(Bind(this, [this] { After(1, Bind<&TurretBuildSpotController::FinishUpgrade>(this)); }));
}

// From here on it is hers, whatever happens before it is over.
void TurretBuildSpotController::BeginClaim(const Delegate<void()>& onDone) {
    _isClaiming = true;
    SetState(TurretBuildSpotState::Built);
    _services.Save->RemoveTimer(_spotId);
    _timer = nullptr;
    if (const auto& sounds = _services.Sounds) {
        sounds->PlayInGame3D(sounds->Config().TurretBuildSpotClaimSound, Owner().Transform().Position());
    }
    Refresh();
    OnProgressionEnded();
    _turretHandler->ClaimPreview(onDone);
}

void TurretBuildSpotController::FinishBuild() {
    PlaceTurret();
    EndClaim();
    Tell<TurretBuildSpotEvents::OnTurretBuilt>({_spotId});
}
void TurretBuildSpotController::FinishUpgrade() {
    ApplyUpgrades();
    EndClaim();
    Tell<TurretBuildSpotEvents::OnTurretUpgraded>({_spotId, UpgradeLevel()});
}
void TurretBuildSpotController::EndClaim() {
    _isClaiming = false;
    Refresh();
}

void TurretBuildSpotController::PlaceTurret() {
    const Ptr<BaseTurretData> turret = SelectedOption();
    if (!turret) return;
    _turretHandler->SpawnTurret(*turret);
    // A new turret may start above level 0, through its option's bonus or its kind.
    ApplyUpgrades();
}

void TurretBuildSpotController::HandleKindImproved(const OnUpgradeClaimed& upgrade) {
    const Ptr<BaseTurretData> turret = SelectedOption();
    // Where upgrades have choices, a level belongs to an option she took, so the kind does not
    // raise it. An empty spot has no selected option and is passed over; StartingLevelOf gives it
    // the kind's levels when it is built.
    if (!IsUpgradeWithoutChoice() || !turret || turret->Id != upgrade.TurretId) return;
    ++Info().UpgradeLevel;
    _services.Save->Persist();
    // While the first build is under way there is no turret yet; PlaceTurret applies the raised
    // level later.
    if (Turret()) ApplyUpgrades();
    Refresh();
}

void TurretBuildSpotController::ApplyUpgrades() {
    if (const Ptr<BaseTurretData> turret = SelectedOption()) _turretHandler->SetUpgrades(UpgradesOf(*turret, Info()));
}

// ---- What she sees

void TurretBuildSpotController::Refresh() {
    // A timer or claim can end while the spot is disabled. OnDisable has hidden price and panel,
    // and they must stay hidden.
    if (!IsActiveAndEnabled()) return;
    const bool isLocked = _services.Lock->IsLocked();
    const bool isBusy = _choice->IsOpen() || _isClaiming;
    const bool isEmpty = CurrentState() == TurretBuildSpotState::Idle;
    const LevelCost* price = NextPurchase(*_config, Info());
    // ShowPrice may fall back on the first resource of the price, so a price that lists none must
    // not get there.
    const bool isForSale = price && !price->Resources.empty() && !isBusy && !isLocked;
    // Under the lock only what is under way can be reached.
    isLocked && !HasActiveProgression() ? _trigger->Deactivate() : _trigger->Activate();
    _turretHandler->ShowBuildSpotIndicator(isEmpty && !_turretHandler->HasPreview());
    // Price and panel exclude each other: the plate is for her at a distance, the panel for when
    // she stands in the trigger.
    isForSale && !_trigger->IsInside() ? ShowPrice(*price) : HidePrice();
    !isBusy && _trigger->IsInside() ? ShowPanel() : HidePanel();
}

void TurretBuildSpotController::ShowPrice(const LevelCost& price) {
    if (!_services.Plates) return;
    const ResourceCapacity* missing = MissingOf(price);
    // One resource stands for the whole price: of 50 wood and 20 iron with only iron short, the
    // plate shows 20 iron as not affordable.
    const ResourceCapacity& shown = missing ? *missing : price.Resources.front();
    const bool isEmpty = CurrentState() == TurretBuildSpotState::Idle;
    _services.Plates->SetSuppressed(_spotId, false);
    _services.Plates->ShowOrUpdatePrice(_spotId, isEmpty ? Owner().Transform() : _builtPriceAnchor, shown.Capacity,
                                        shown.Data->Icon, !missing);
}
void TurretBuildSpotController::HidePrice() {
    if (_services.Plates) _services.Plates->Hide(_spotId);
}

void TurretBuildSpotController::ShowPanel() {
    _isPanelShown = true;
    // Sent again at each Refresh while she stands there, which is how new prices and states reach
    // an open panel.
    Tell<TurretBuildSpotEvents::OnSpotEntered>(
        {_spotId, BuildPanelData(*this, *_config, Info(), *_services.Resources)});
}
void TurretBuildSpotController::HidePanel() {
    // Refresh comes here whenever no panel is due; the flag lets the exit be told once for each
    // showing.
    if (std::exchange(_isPanelShown, false)) Tell<TurretBuildSpotEvents::OnSpotExited>({_spotId});
}

}  // namespace game

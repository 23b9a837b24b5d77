#include "game/turrets/buildspots/TurretBuildSpotController.h"

#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/economy/timers/ITimer.h"
#include "game/entities/character/CameraEvents.h"
#include "game/interaction/BaseInteractionTrigger.h"
#include "game/interaction/plates/IInteractionPlateService.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/choices/ChoiceService.h"
#include "game/publisher/PublisherTuning.h"
#include "game/turrets/BaseTurretController.h"
#include "game/turrets/BaseTurretData.h"
#include "game/turrets/buildspots/BuildSpotContext.h"
#include "game/turrets/buildspots/GlobalTurretUpgradeController.h"
#include "game/turrets/buildspots/IBuildInteractionLock.h"
#include "game/turrets/buildspots/IBuildSpotProgressionSpawner.h"
#include "game/turrets/buildspots/IGlobalTurretUpgradeService.h"
#include "game/turrets/buildspots/TurretBuildSpotConfig.h"
#include "game/turrets/buildspots/TurretBuildSpotEvents.h"
#include "game/turrets/buildspots/TurretBuildSpotPanelDataBuilder.h"
#include "game/turrets/buildspots/TurretBuildSpotSaveHandler.h"
#include "game/turrets/buildspots/TurretBuildSpotTurretHandler.h"
#include "game/ui/UIEvents.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(TurretBuildSpotController, NoBase, _spotId, _config, _turretHandler, _trigger, _uiAnchor,
                  _builtPriceAnchor, _choiceCameraTarget)
REGISTER_TYPE(TurretBuildSpotController);

namespace {

template <class T>
void Tell(const T& event = {}) {
    EventHolder<T>::CallEvent(event);
}

/// The option that was taken for an upgrade; null if it was never started.
UpgradeOptionEntry* ChoiceFor(TurretBuildSpotInfo& spot, int level) {
    const auto found = std::ranges::find(spot.UpgradeOptionChoices, level, &UpgradeOptionEntry::Level);
    return found == spot.UpgradeOptionChoices.end() ? nullptr : &*found;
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

void TurretBuildSpotController::SetState(TurretBuildSpotState state) {
    Info().State = static_cast<int>(state);
    _services.Save->Persist();
}

void TurretBuildSpotController::OnEnable() {
    _subscriptions.Add(_trigger->OnEnter, Bind<&TurretBuildSpotController::Refresh>(this));
    _subscriptions.Add(_trigger->OnExit, Bind<&TurretBuildSpotController::Refresh>(this));
    _subscriptions.Add(_services.Lock->OnLockChanged, Bind(this, [this](bool) {
                           ClaimInFights();
                           RefreshTrigger();
                       }));
    _subscriptions.Hear<ResourceValueUpdatedMessage>(
        *_services.Messages, Bind(this, [this](const ResourceValueUpdatedMessage&) { _isPriceStale = true; }));
    _subscriptions.Hear<OnUpgradeClaimed>(*_services.Messages,
                                          Bind<&TurretBuildSpotController::HandleKindImproved>(this));
    if (HasStarted() && _services.Progressions) _services.Progressions->Register(*this);
    RefreshTrigger();
}

void TurretBuildSpotController::OnDisable() {
    _subscriptions.Clear();
    if (_services.Progressions) _services.Progressions->Unregister(*this);
    if (_services.Plates) _services.Plates->Hide(_spotId);
    if (std::exchange(_isPanelShown, false)) Tell<TurretBuildSpotEvents::OnSpotExited>({_spotId});
}

void TurretBuildSpotController::OnStart() {
    Restore();
    if (_services.Progressions) _services.Progressions->Register(*this);
    Refresh();
}

void TurretBuildSpotController::Restore() {
    const TurretBuildSpotState state = CurrentState();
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
    if (!_timer) return HandleTimerCompleted();
    _timer->AddCallback(Bind<&TurretBuildSpotController::HandleTimerCompleted>(this));
}

// Resources come one by one, often many in a frame.
void TurretBuildSpotController::OnUpdate() {
    if (!std::exchange(_isPriceStale, false)) return;
    RefreshPlate();
    if (_trigger->IsInside() && !HasActiveProgression()) RefreshPanel();
}

// ---- Buying

void TurretBuildSpotController::StartBuild() {
    if (_isChoosing || _services.Lock->IsLocked() || CurrentState() != TurretBuildSpotState::Idle) return;
    BuildAsync().Forget();
}

void TurretBuildSpotController::StartUpgrade() {
    if (_isChoosing || _isClaiming || _services.Lock->IsLocked()) return;
    const TurretBuildSpotInfo& spot = Info();
    const LevelCost* price = NextPurchase(*_config, spot);
    if (CurrentState() != TurretBuildSpotState::Built || !price) return;
    const Ptr<BaseTurretData> turret = SelectedOption();
    if (!IsUpgradeWithoutChoice()) {
        if (!_services.Resources->IsResourcesEnough(price->Resources)) return;
        return UpgradeAsync(turret, NextTurretUpgrade(*turret, spot.UpgradeLevel)).Forget();
    }
    if (!TryPay(*price)) return;
    _turretHandler->SpawnPreview(*turret, PreviewMode::Upgrade);
    BeginUpgrade(0);
}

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
    if (_config->Options.size() > 1) {
        option = co_await ChooseAsync(New<BuildSpotContext>(_config->Options, startingLevels), PreviewMode::Building);
    }
    const Ptr<BaseTurretData> turret = _config->GetOption(option);
    if (!turret || !TryPay(_config->BuildCondition)) {
        _turretHandler->ClearPreview();
        co_return Refresh();
    }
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
    const bool isOffered = option >= 0 && option < static_cast<int>(upgrade->Options.size());
    if (!isOffered || !TryPay(_config->GetUpgradeCondition(UpgradeLevel()))) {
        _turretHandler->ClearPreview();
        co_return Refresh();
    }
    BeginUpgrade(option);
}

Task<int> TurretBuildSpotController::ChooseAsync(Ptr<BuildSpotContext> context, PreviewMode mode) {
    BeginChoice();
    std::string chosen;
    try {
        if (!_config->ChoiceScenario) throw std::logic_error(_config->Key() + " has no choice scenario");
        chosen = co_await _services.Choices->ShowAsync(
            _config->ChoiceScenario, context, Bind(this, [this, context, mode](IChoiceScenario& scenario) {
                scenario.OnOptionPreviewed.Add(Bind(this, [this, context, mode](const std::string& optionId) {
                    const TurretCardData card = context->CardAt(_config->ResolveOptionIndex(optionId));
                    if (card.Turret) _turretHandler->SpawnPreview(*card.Turret, mode);
                }));
            }));
    } catch (const Canceled&) {
        EndChoice();
        throw;
    } catch (const std::exception& exception) {
        Log::Exception(exception);
    }
    EndChoice();
    co_return _config->ResolveOptionIndex(chosen);
}

void TurretBuildSpotController::BeginChoice() {
    _isChoosing = true;
    if (_choiceCameraTarget) Tell<CameraEvents::OnTurretChoiceCameraSet>({_choiceCameraTarget});
    Tell<UIEvents::OnTurretChoiceOpen>();
    RefreshPanel();
    RefreshPlate();
}
void TurretBuildSpotController::EndChoice() {
    _isChoosing = false;
    Tell<CameraEvents::OnTurretChoiceCameraRelease>();
    Tell<UIEvents::OnTurretChoiceClose>();
}

bool TurretBuildSpotController::TryPay(const LevelCost& price) {
    IResourcesService& resources = *_services.Resources;
    if (resources.IsResourcesEnough(price.Resources)) {
        resources.RemoveResource(price.Resources);
        return true;
    }
    const auto missing = std::ranges::find_if(
        price.Resources, [&](const ResourceCapacity& each) { return !resources.IsResourceEnough(each); });
    if (_services.Informer && missing != price.Resources.end()) _services.Informer->ShowNoResource(missing->Data);
    return false;
}

void TurretBuildSpotController::BeginUpgrade(int optionIndex) {
    TurretBuildSpotInfo& spot = Info();
    if (UpgradeOptionEntry* known = ChoiceFor(spot, spot.UpgradeLevel)) {
        known->OptionIndex = optionIndex;
    } else {
        spot.UpgradeOptionChoices.push_back({spot.UpgradeLevel, optionIndex});
    }
    BeginTimer(TurretBuildSpotState::Upgrading, _config->GetUpgradeCondition(spot.UpgradeLevel));
}

// ---- Time

void TurretBuildSpotController::BeginTimer(TurretBuildSpotState state, const LevelCost& condition) {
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
    ClaimInFights();
}

// ---- Claiming

// It would stand idle until she has a hand free.
void TurretBuildSpotController::ClaimInFights() {
    if (!_services.Lock->IsLocked()) return;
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
    if (!IsUpgradeWithoutChoice() && !ChoiceFor(spot, spot.UpgradeLevel)) return;
    ++spot.UpgradeLevel;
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
    RefreshTrigger();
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
    ApplyUpgrades();
}

void TurretBuildSpotController::HandleKindImproved(const OnUpgradeClaimed& upgrade) {
    const Ptr<BaseTurretData> turret = SelectedOption();
    if (!IsUpgradeWithoutChoice() || !turret || turret->Id != upgrade.TurretId) return;
    ++Info().UpgradeLevel;
    _services.Save->Persist();
    if (Turret()) ApplyUpgrades();
    Refresh();
}

void TurretBuildSpotController::ApplyUpgrades() {
    const Ptr<BaseTurretData> turret = SelectedOption();
    if (!turret) return;
    TurretBuildSpotInfo& spot = Info();
    const std::vector<const TurretUpgradeOption*> usual = turret->SingleOptionUpgradesUpTo(spot.UpgradeLevel);
    if (IsUpgradeWithoutChoice()) return _turretHandler->SetUpgrades(usual);
    std::vector<const TurretUpgradeOption*> upgrades;
    for (int level = 0; level < spot.UpgradeLevel; ++level) {
        const UpgradeOptionEntry* choice = ChoiceFor(spot, level);
        const TurretUpgradeBundle* bundle = turret->GetUpgradeBundle(level);
        if (choice && bundle && choice->OptionIndex < static_cast<int>(bundle->Options.size())) {
            upgrades.push_back(&bundle->Options[static_cast<size_t>(choice->OptionIndex)]);
        } else if (level < std::ssize(usual)) {
            upgrades.push_back(usual[static_cast<size_t>(level)]);  // it came with the turret
        }
    }
    _turretHandler->SetUpgrades(upgrades);
}

// ---- What she sees

// Under the lock only what is under way can be reached.
void TurretBuildSpotController::RefreshTrigger() {
    _services.Lock->IsLocked() && !HasActiveProgression() ? _trigger->Deactivate() : _trigger->Activate();
    Refresh();
}

void TurretBuildSpotController::Refresh() {
    if (!IsActiveAndEnabled()) return;
    _turretHandler->ShowBuildSpotIndicator(CurrentState() == TurretBuildSpotState::Idle &&
                                           !_turretHandler->HasPreview());
    RefreshPlate();
    RefreshPanel();
}

void TurretBuildSpotController::RefreshPanel() {
    if (_trigger->IsInside() && !_isChoosing && !_isClaiming) {
        _isPanelShown = true;
        Tell<TurretBuildSpotEvents::OnSpotEntered>(
            {_spotId, BuildPanelData(*this, *_config, Info(), *_services.Resources)});
    } else if (std::exchange(_isPanelShown, false)) {
        Tell<TurretBuildSpotEvents::OnSpotExited>({_spotId});
    }
}

void TurretBuildSpotController::RefreshPlate() {
    if (!_services.Plates) return;
    const LevelCost* price = NextPurchase(*_config, Info());
    const bool isAway = _isChoosing || _isClaiming || _services.Lock->IsLocked() || _trigger->IsInside();
    if (isAway || !price || price->Resources.empty()) return _services.Plates->Hide(_spotId);
    const auto missing = std::ranges::find_if(
        price->Resources, [this](const auto& part) { return !_services.Resources->IsResourceEnough(part); });
    const bool isEnough = missing == price->Resources.end();
    const ResourceCapacity& shown = isEnough ? price->Resources.front() : *missing;
    const bool isEmpty = CurrentState() == TurretBuildSpotState::Idle;
    _services.Plates->SetSuppressed(_spotId, false);
    _services.Plates->ShowOrUpdatePrice(_spotId, isEmpty ? Owner().Transform() : _builtPriceAnchor, shown.Capacity,
                                        shown.Data->Icon, isEnough);
}

}  // namespace game

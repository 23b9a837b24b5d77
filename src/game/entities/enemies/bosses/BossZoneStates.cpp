/*
 * Leads a boss zone from its discovery through the wait for enough power and the offer to fight to
 * the fight itself and its end. Each state switches the zone's parts on or off as it is entered or
 * left, and listens for what ends it. The states reach these parts, and one another, through the
 * machine, whose SetState announces a state before entering it. Enter may move on at once when its
 * condition is already met, so one call can pass through several states.
 */
#include "game/entities/enemies/bosses/BossZoneStates.h"

#include "game/audio/MusicController.h"
#include "game/audio/SoundHandler.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/bosses/BossForceInteractionTrigger.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/entities/squad/SquadService.h"
#include "game/interaction/inform/InformTriggerEvents.h"
#include "game/interaction/inform/InformTriggerObjectController.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/story/cutscenes/CutsceneTriggers.h"

namespace game {

namespace {

class BaseBossZoneState : public BaseState {
public:
    explicit BaseBossZoneState(BossZoneStateMachine& machine) : machine(machine) {}

protected:
    const BossZoneParts& Parts() const { return machine.Parts; }
    /// States are also left because the scene goes, and its things with it.
    template <class T>
    static void Show(const Ref<T>& part, bool isShown) {
        if (part) part->Owner().SetActive(isShown);
    }

    BossZoneStateMachine& machine;  // owns its states
};

class UndiscoveredBossZoneState final : public BaseBossZoneState {
public:
    using BaseBossZoneState::BaseBossZoneState;
    void Enter() override {
        // A zone without a cutscene goes straight on; the return keeps the missing trigger from
        // being used below.
        if (!Parts().CutsceneTrigger) return machine.SetState(BossZoneState::NotReadyToFight);
        Show(Parts().CutsceneTrigger, true);
        subscriptions.Add(Parts().CutsceneTrigger->OnCutsceneComplete,
                          Bind(this, [this] { machine.SetState(BossZoneState::NotReadyToFight); }));
    }
    void Exit() override { Show(Parts().CutsceneTrigger, false); }
};

class NotReadyToFightBossZoneState final : public BaseBossZoneState {
public:
    using BaseBossZoneState::BaseBossZoneState;
    void Enter() override {
        // Set before the group is switched on, so that enemies who come out then don't take part
        // yet.
        Parts().Group->SetOnSpawnActive(false);
        Parts().Group->EnableGameObject(true);
        Show(Parts().NotReadyInfoTrigger, true);
        Show(Parts().ForceInteractionTrigger, true);
        // Power that is enough already may not change again, so it is checked once before
        // listening for changes.
        if (IsStrongEnough()) return machine.SetState(BossZoneState::ReadyToFight);
        if (Parts().TotalPower) {
            subscriptions.Add(Parts().TotalPower->OnValueChanged, Bind(this, [this](int, int) {
                                  if (IsStrongEnough()) machine.SetState(BossZoneState::ReadyToFight);
                              }));
        }
        constexpr float UntilTheyAreAwake = 0.25f;  // seconds
        // She may already stand inside the triggers when they are switched on, so entering is
        // tried by hand after a moment.
        DoAfter(UntilTheyAreAwake, Bind(this, [this] {
                    Parts().NotReadyInfoTrigger->TryEnter();
                    Parts().ForceInteractionTrigger->TryEnter();
                }));
    }
    // The trigger that throws her back stays on, because the next state uses it too; the fight
    // switches it off.
    void Exit() override { Show(Parts().NotReadyInfoTrigger, false); }

private:
    bool IsStrongEnough() const {
        // Without a provider power counts as 0, so the zone opens only for a target of 0 or less.
        // Reaching the target is enough: for 500, a power of 500 passes and 499 doesn't.
        const int power = Parts().TotalPower ? Parts().TotalPower->GetTotalPowerValue() : 0;
        return power >= Parts().TargetPower;
    }
};

class ReadyToFightBossZoneState final : public BaseBossZoneState {
public:
    using BaseBossZoneState::BaseBossZoneState;
    void Enter() override {
        subscriptions.Hear<InformTriggerEvents::OnButtonClick>(Bind<&ReadyToFightBossZoneState::OnButtonClick>(this));
        Show(Parts().StartFightInfoTrigger, true);
        Show(Parts().ForceInteractionTrigger, true);
        // She has the power now, so she is still thrown back but no longer says that she needs
        // more.
        Parts().ForceInteractionTrigger->DisableMonologInteraction();
        Parts().StartFightInfoTrigger->TryEnter();
        Parts().Group->EnableGameObject(true);
    }

private:
    void OnButtonClick(const InformTriggerEvents::OnButtonClick& click) {
        // Clicks on other inform triggers are heard here as well; the data tells whose button it
        // was.
        if (click.InformTriggerData != Parts().StartFightInfoTrigger->GetInformData()) return;
        Parts().Squad->CallHelper->OnSquadCalled();
        // Comes before the loop because entering the fight activates the enemies, who are then
        // sent after her.
        machine.SetState(BossZoneState::Fighting);
        // Not for one of her crew, who may stand nearer.
        for (const Ref<IEnemyDamageable>& boss : Parts().Group->Enemies()) boss->TrySetTarget(Parts().Hero);
    }
};

class FightingBossZoneState final : public BaseBossZoneState {
public:
    using BaseBossZoneState::BaseBossZoneState;
    void Enter() override {
        Show(Parts().StartFightInfoTrigger, false);
        Show(Parts().ForceInteractionTrigger, false);
        subscriptions.Add(Parts().Group->OnAllDead, Bind(this, [this] { machine.SetState(BossZoneState::Done); }));
        // This covers enemies who come out from now on, SetEnemiesActivated those who are out
        // already.
        Parts().Group->SetOnSpawnActive(true);
        Parts().Group->EnableGameObject(true);
        Parts().Group->SetEnemiesActivated(true);
        // Catches a group that was dead before this state began to listen.
        if (Parts().Group->IsAllDead()) return machine.SetState(BossZoneState::Done);
        subscriptions.Add(Parts().Hero->Model().OnRestore, Bind<&FightingBossZoneState::BeginAnew>(this));
        FollowHer();
    }
    // Brings the general music back however the fight is left; when the boss's tune isn't on,
    // nothing changes.
    void Exit() override { LetHear(false); }

private:
    /// She fell, and is away. With his old wounds he would fall to anybody who comes often enough.
    void BeginAnew() {
        for (const Ref<IEnemyDamageable>& enemy : Parts().Group->Enemies()) {
            if (const auto boss = Cast<DefaultEnemyController>(enemy)) boss->ResetHealth();
        }
    }
    /// Who has fled or fallen may gather for days before she comes back: his tune waits here for her.
    void FollowHer() {
        constexpr float Pause = 1;                     // seconds
        // The tune starts nearer than 20 m and stops from 30 m on. At 25 m, whatever is playing
        // goes on.
        const float earshot = _isHeard ? 30.f : 20.f;  // m: it doesn't come and go at an edge
        LetHear(HorizontalDistance(Parts().Hero->GetPosition(), Parts().Place->Position()) < earshot);
        DoAfter(Pause, Bind<&FightingBossZoneState::FollowHer>(this));
    }
    void LetHear(bool isHeard) {
        // The exchange stores the new answer and gives back the old one, so the music is changed
        // only when the two differ and not at each check.
        if (std::exchange(_isHeard, isHeard) == isHeard || !Parts().Sounds) return;
        const auto tune = isHeard ? BackgroundMusicTypes::BossFight : BackgroundMusicTypes::General;
        Parts().Sounds->MusicController().ChangeBackgroundMusic(tune, false);
    }

    bool _isHeard = false;
};

}  // namespace

BossZoneStateMachine::BossZoneStateMachine(BossZoneParts parts) : Parts(std::move(parts)) {
    _stateMachine.Add(BossZoneState::Undiscovered, New<UndiscoveredBossZoneState>(*this));
    _stateMachine.Add(BossZoneState::NotReadyToFight, New<NotReadyToFightBossZoneState>(*this));
    _stateMachine.Add(BossZoneState::ReadyToFight, New<ReadyToFightBossZoneState>(*this));
    _stateMachine.Add(BossZoneState::Fighting, New<FightingBossZoneState>(*this));
    // Nothing is left to show or to listen for after the victory, so the plain base state will do.
    _stateMachine.Add(BossZoneState::Done, New<BaseState>());
}

void BossZoneStateMachine::SetState(BossZoneState state) {
    // Told first because Enter may itself call SetState. Without a cutscene, listeners hear of
    // Undiscovered and then of NotReadyToFight; told afterwards, the two would come in reverse.
    OnStateStart(state);
    _stateMachine.SetState(state);
}

}  // namespace game

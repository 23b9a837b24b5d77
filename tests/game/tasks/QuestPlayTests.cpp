#include "engine/events/EventHolder.h"
#include "engine/objects/Transform.h"
#include "game/base/repairs/RepairableController.h"
#include "game/base/stations/CraftEvent.h"
#include "game/base/stations/IToolProgressService.h"
#include "game/base/stations/UpgradeToolEvents.h"
#include "game/base/stations/craft/CraftController.h"
#include "game/base/stations/workshop/ToolWorkshopController.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskEvents.h"
#include "support/Visit.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace game {
namespace {

template <class T>
void Raise(const T& event) {
    EventHolder<T>::CallEvent(event);
}

/// Knows nothing but the trail on the ground, and pays and takes what stands where it ends.
class Follower final : public Object {
public:
    explicit Follower(Visit& visit) : _visit(visit) { Listen(); }

    void Listen() {
        _heard.Clear();
        _heard.Hear<TaskEvents::WayPoint::OnStartLoop>(
            Bind(this, [this](const TaskEvents::WayPoint::OnStartLoop& trail) { _target = trail.Target; }));
        _heard.Hear<TaskEvents::WayPoint::OnStopLoop>(Bind(this, [this] { _target = nullptr; }));
    }
    std::string Quest() {
        const ITask* task = _visit.Get<ITaskProvider>().CurrentTask();
        return task ? task->ID() : "";
    }

    /// False when it takes her longer than that.
    bool Finish(const std::string& quest, double atMost, const std::function<void()>& onStep) {
        for (double seconds = 0; seconds < atMost; seconds += 0.5) {
            if (_visit.Get<ITaskProvider>().IsTaskCompleted(quest)) return true;
            onStep();
            for (const char* button : {"FeatureUnlockWindow/Close", "ToolResult/Content/Continue"}) {
                if (!_visit.IsShown(button)) continue;
                _visit.Press(button);
                _visit.Play(1.5);
            }
            if (_target) {
                const Vector3 place = _target->Position();
                if (!Beat(place) && HorizontalDistance(place, _visit.Hero().GetPosition()) > 2) {
                    _visit.WalkTo(place, 1.6f);
                }
            }
            Use();
            _visit.Play(0.5);
        }
        return false;
    }

private:
    /// The group that the trail leads to, from afar: how she fights is tested elsewhere. False when there is none.
    static bool Beat(Vector3 place) {
        for (const Ref<EnemyGroupSpawner>& group : FindAll<EnemyGroupSpawner>()) {
            const auto enemies = group->Enemies();
            const bool isMeant = std::ranges::any_of(enemies, [place](const Ref<IEnemyDamageable>& enemy) {
                return HorizontalDistance(enemy->GetTransform()->Position(), place) < 0.1f;
            });
            if (!isMeant) continue;
            for (const Ref<IEnemyDamageable>& enemy : enemies) enemy->ApplyDamage({.Damage = 1000});
            return true;
        }
        return false;
    }

    void Use() {
        for (const Ref<CraftController>& station : FindAll<CraftController>()) {
            if (!station->Model().IsCharacterInTrigger) continue;
            const auto& needs = _visit.Get<ITaskResourceNeedProvider>();
            const int count = std::max(needs.GetRequiredCraftCount(station->ID()),
                                       needs.GetMissingAmount(station->GetResultResource()));
            if (count > 0 && station->CanOrder(count)) Raise(CraftEvent::OnResourcesSwapApply{count, station->ID()});
            Raise(CraftEvent::OnClaimClick{station->ID()});
        }
        for (const Ref<RepairableController>& broken : FindAll<RepairableController>()) {
            for (const ResourceCapacity& part : broken->Data()->Resources)
                Raise(FixableEvents::OnFixPayment{part.Data});
            if (broken->Model().IsReady()) Raise(FixableEvents::OnFixCompleted{broken->Data()});
        }
        const auto workshop = Find<ToolWorkshopController>();
        if (!workshop->Model().IsCharacterInTrigger) return;
        if (workshop->CanBuy()) Raise(UpgradeToolEvents::OnProgress{});
        Raise(UpgradeToolEvents::OnClaimUpgrade{});
    }

    Visit& _visit;
    Subscriptions _heard;
    Ref<Transform> _target;
};

struct Quest {
    std::string Id;
    /// The game is closed then, and opened again.
    std::function<bool(Visit&)> IsInterrupted = {};
};

TEST(QuestPlay, TheTrailLeadsFromTheCutterToTheMagpieWhateverIsInterrupted) {
    Visit visit({.HasQuests = true});
    const auto hero = New<Follower>(visit);
    const Quest quests[] = {
        {"task_take_cutter"},
        {"task_cut_saplings"},
        {"task_press_panels",
         [](Visit& each) {
             return each.Get<ICraftSaveHandler>().GetProgression("CraftPlastic") == CraftProgressType::Upgrade;
         }},
        {"task_wake_terminal",
         [](Visit& each) {
             const Ptr<ITimer> timer = each.Get<ITimerService>().TryGetTimer("Repair_TerminalHQ");
             return timer && timer->IsCompleted();
         }},
        {"task_first_walkers"},
        {"task_row_scrap"},
        {"task_light_forge"},
        {"task_pour_metal"},
        {"task_sharper_cutter",
         [](Visit& each) { return each.Get<IToolProgressService>().ProgressType() == UpgradeProgressType::Claim; }},
        {"task_fix_magpie"}};
    for (const Quest& quest : quests) {
        ASSERT_TRUE(visit.PlayUntil([&] { return !hero->Quest().empty(); }, 5)) << quest.Id;
        ASSERT_EQ(hero->Quest(), quest.Id);
        visit.Play(7);  // what was repaired takes its new shape, and gates open
        bool isInterrupted = false;
        const auto step = [&] {
            if (isInterrupted || !quest.IsInterrupted || !quest.IsInterrupted(visit)) return;
            isInterrupted = true;
            visit.ComeBack();
            hero->Listen();
            visit.PlayUntil([&] { return !hero->Quest().empty(); }, 5);
            EXPECT_EQ(hero->Quest(), quest.Id);
        };
        ASSERT_TRUE(hero->Finish(quest.Id, 180, step)) << quest.Id;
        EXPECT_EQ(isInterrupted, quest.IsInterrupted != nullptr) << quest.Id;
    }
    constexpr int Rewards = 60 + 40 + 60 + 80 + 100;
    EXPECT_GE(visit.CountOf("Coins"), Rewards);
    EXPECT_LT(visit.CountOf("Coins"), Rewards + 40) << "the walkers drop a few, but no reward comes twice";
}

}  // namespace
}  // namespace game

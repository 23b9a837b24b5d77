/*
 * Creates the tasks about opening lootboxes, opening shards and making the first roll in the shop.
 * The first two are single steps that keep their progress in a save under the task's id, one as a
 * running count and the other as a baseline to subtract. Their manual hints go to the shop through
 * a shared helper. The last is a chain of stages that leads through the shop's screens and out
 * again.
 */
#include "game/tasks/kinds/ShopTasks.h"

#include "game/economy/currency/IGachaCurrencyService.h"
#include "game/gacha/GachaEvents.h"
#include "game/gacha/IGachaSaveHandler.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/lootbox/ILootboxService.h"
#include "game/lootbox/LootboxSaveHandler.h"
#include "game/messaging/IMessagingService.h"
#include "game/shop/IShopTabService.h"
#include "game/tasks/BaseSubtask.h"
#include "game/tasks/SingleStepTask.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/steps/WaitFeatureUnlockSubtask.h"
#include "game/ui/states/UISMController.h"

namespace game {

DEFINE_REFLECTION(OpenLootboxTaskData, TaskData, _lootboxType, _count)
REGISTER_TYPE(OpenLootboxTaskData);
DEFINE_REFLECTION(OpenShardTaskData, TaskData, _boxIds, _count)
REGISTER_TYPE(OpenShardTaskData);
DEFINE_REFLECTION(GachaFirstShopRollTaskData, TaskData, AS(_tutorialData, "Tutorial"))
REGISTER_TYPE(GachaFirstShopRollTaskData);

namespace {

/// Where she goes when she asks.
struct ShopWay {
    explicit ShopWay(Container& container)
        : _tabs(container.Resolve<IShopTabService>()), _screens(container.Resolve<UISMController>()) {}

    // Does nothing while the shop is locked. The tab is selected before the screen opens, so that
    // the shop comes up on it.
    void Open(ShopTabType tab, std::optional<ShopFocusTarget> focus = {}) const {
        if (!_tabs->IsUnlocked()) return;
        _tabs->SelectTab(tab);
        _screens->OpenShop(focus);
    }

private:
    Ref<IShopTabService> _tabs;
    Ref<UISMController> _screens;
};

// Counts openings of one lootbox type. The base does the counting and gets the overrides below for
// its event and its save, so the count can be taken up again after a restart.
class OpenLootboxSubtask final : public CounterSubtask {
public:
    OpenLootboxSubtask(const std::string& taskId, int count, LootboxType type, Container& container)
        : CounterSubtask(count, taskId),
          _type(type),
          _shop(container),
          _lootboxes(container.Resolve<ILootboxService>()),
          _saves(container.Resolve<LootboxSaveHandler>()) {}
    void Hint(TaskHintType type) override {
        // Other hint types are ignored, so the shop doesn't open unless she asks for it.
        if (type == TaskHintType::Manual) _shop.Open(ShopTabType::Chests);
    }

private:
    void Subscribe() override {
        Heard.Add(_lootboxes.OnLootboxOpen, Bind(this, [this](const LootboxData& data, const LootboxDrop&) {
                      if (data.Type == _type) Increment();
                  }));
    }
    std::optional<int> TryLoadCount() const override { return _saves.TryGetOpenTaskProgress(TaskID()); }
    void SaveCount(int count) override { _saves.SaveOpenTaskProgress(TaskID(), count); }
    void ClearCount() override { _saves.ClearOpenTaskProgress(TaskID()); }

    LootboxType _type;
    ShopWay _shop;
    ILootboxService& _lootboxes;
    LootboxSaveHandler& _saves;
};

/// Calls are counted by their own save: this one remembers how many there were when it first began.
class OpenShardSubtask final : public BaseSubtask {
public:
    // A count of 0 or less becomes 1, as a target of 0 would be met before a single call.
    OpenShardSubtask(const std::string& taskId, int count, std::vector<std::string> boxIds, Container& container)
        : BaseSubtask(taskId, std::max(1, count)),
          _boxIds(std::move(boxIds)),
          _shop(container),
          _saves(container.Resolve<IGachaSaveHandler>()),
          _messages(container.Resolve<IMessagingService>()) {}

    // With a baseline of 10 and a target of 3, it is done at 13 calls and not at 12. Without a
    // baseline the task has not begun.
    bool CanAutoComplete() override {
        const std::optional<int> before = _saves.TryGetShardTaskBaseline(TaskID());
        return before && CountCalls() - *before >= TargetProgress();
    }
    void Hint(TaskHintType type) override {
        if (type == TaskHintType::Manual) _shop.Open(ShopTabType::Gacha, ShopFocusTarget::GachaShards);
    }

private:
    // Calls are summed over the listed boxes, so they may be spread among them: 2 from one and 1
    // from another make 3. No boxes give 0, and an id listed twice adds its calls twice.
    int CountCalls() const {
        int calls = 0;
        for (const std::string& id : _boxIds) calls += _saves.GetBoxOpenCount(id);
        return calls;
    }
    // A stored baseline wins over the present count, so calls made since the first start still
    // count. With 10 stored and 12 calls now, progress begins at 2. On the very first start the
    // present count is stored and progress begins at 0.
    void Initialize() override {
        const std::optional<int> before = _saves.TryGetShardTaskBaseline(TaskID());
        _before = before.value_or(CountCalls());
        if (!before) _saves.SetShardTaskBaseline(TaskID(), _before);
        SetInitialProgress(CountCalls() - _before);
        Heard.Hear<GachaEvents::GachaStateData>(_messages, Bind(this, [this](const GachaEvents::GachaStateData& call) {
                                                    // Taken when the gacha closes, and computed afresh
                                                    // from the save rather than added up, so a repeated
                                                    // message changes nothing.
                                                    if (!call.IsOpen) UpdateProgress(CountCalls() - _before);
                                                }));
    }
    void Complete() override {
        // Otherwise a later task with the same id would start from this old baseline.
        _saves.ClearShardTaskBaseline(TaskID());
        BaseSubtask::Complete();
    }

    std::vector<std::string> _boxIds;
    ShopWay _shop;
    IGachaSaveHandler& _saves;
    IMessagingService& _messages;
    // The baseline in memory, valid once Initialize has run.
    int _before = 0;
};

}  // namespace

Ptr<ITask> OpenLootboxTaskData::CreateTask(Container& container) const {
    return New<SingleStepTask>(Id(), Info(), New<OpenLootboxSubtask>(Id(), _count, _lootboxType, container));
}
Ptr<ITask> OpenShardTaskData::CreateTask(Container& container) const {
    return New<SingleStepTask>(Id(), Info(), New<OpenShardSubtask>(Id(), _count, _boxIds, container));
}

// Builds the lesson in the order in which she goes through it: unlock, open the shop, select the
// gacha tab, open the chest, leave. The stages are added in the constructor of a local class.
Ptr<ITask> GachaFirstShopRollTaskData::CreateTask(Container& container) const {
    struct Lesson final : StagedTask {
        Lesson(std::string id, TaskInfo info, const GachaFirstShopRollTutorialData& tutorial, Container& container)
            : StagedTask(std::move(id), std::move(info)) {
            auto& screens = container.Resolve<UISMController>();
            auto& shop = container.Resolve<IShopTabService>();
            auto& calls = container.Resolve<IGachaSaveHandler>();
            auto& tutorials = container.Resolve<ITutorialProvider>();
            auto& messages = container.Resolve<IMessagingService>();
            // Made ahead of its stage and kept in a variable, because the task's progress is
            // written from this last step.
            const auto leave = New<GachaFirstShopRollExitShopSubtask>(ID(), screens, tutorials, messages, tutorial);
            AddStage({New<WaitFeatureUnlockSubtask>(ID(), container.Resolve<IFeatureUnlockPresenter>())});
            AddStage({New<GachaFirstShopRollOpenShopSubtask>(ID(), screens, shop, calls, tutorials, tutorial)});
            AddStage({New<GachaFirstShopRollSelectGachaTabSubtask>(ID(), screens, shop, calls, tutorials, tutorial)});
            AddStage({New<GachaFirstShopRollOpenChestSubtask>(ID(), screens, shop, calls, tutorials, tutorial, messages,
                                                              container.Resolve<IGachaCurrencyService>())});
            AddStage({leave});
            AddProgressWriter(leave);
        }
    };
    return New<Lesson>(Id(), Info(), _tutorialData, container);
}

}  // namespace game

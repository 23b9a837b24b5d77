/*
 * Observers that show a place after a task or a dialogue must do so once, remove themselves from
 * their object and stay away in a new World. The test plays the other sides by hand: it calls the
 * action stored in Quests or raises OnDialoguePlayed, then steps time. Camera answers the request
 * to show something, counts the flight and reports back once the stay is over, which lets the
 * observer finish.
 */
#include "game/entities/character/CameraEvents.h"
#include "game/loot/observers/ObserversSaveHandler.h"
#include "game/loot/observers/StoryObservers.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/tasks/ITaskProvider.h"
#include "support/TestGame.h"

namespace game {
namespace {

struct Quests final : Object, ITaskProvider {
    // Holds one action for each task id, and a second one for the same id replaces the first.
    // Nothing here calls them; the test does.
    std::map<std::string, Delegate<void()>, std::less<>> Actions;

    void AddOnTaskCompleteAction(std::string_view id, Delegate<void()> action, bool) override {
        Actions[std::string(id)] = std::move(action);
    }
    bool RemoveOnTaskCompleteAction(std::string_view id, const Delegate<void()>&) override {
        return Actions.erase(std::string(id)) > 0;
    }
};
struct Dialogues final : Object, IDialogueService {
    void Initialize() override {}
    void StartDialogue(const Ptr<DialogueObject>&) override {}
    void Withdraw(const Ptr<DialogueObject>&) override {}
    void HideDialogue() override {}
    bool IsDialoguePlayed(const std::string&) const override { return false; }
    bool IsTalking() const override { return false; }
};

/// A camera that arrives and returns at once.
class Camera final : public Object {
public:
    int Flights = 0;
    int Returns = 0;

    Camera() { EventHolder<CameraEvents::OnShowAsked>::AddListener(Bind<&Camera::Fly>(this)); }

private:
    void Fly(const CameraEvents::OnShowAsked& sight) {
        ++Flights;
        // The request is copied into the callback, because the reference is good only during the
        // event while WhenBack is called after the stay.
        After(sight.Stay, Bind(this, [this, sight] {
                  ++Returns;
                  sight.WhenBack();
              }));
    }
};

struct World : TestGame {
    World()
        : TestGame([](Container& container) {
              container.Bind<ITaskProvider, Quests>().To<Quests>().Single();
              container.Bind<IDialogueService>().To<Dialogues>().Single();
              container.Bind<IObserversSaveHandler>().To<ObserversSaveHandler>().Single();
          }) {
        UseContent();
    }
    // Made together with the World, so it listens before any observer is built.
    Ptr<Camera> Eye = New<Camera>();
};

constexpr std::string_view AfterTask = R"({ "id": "here", "components": [{ "type": "AfterTaskObserver", "ID": 7,
    "AfterTaskData": "@TaskData/task_cut_trunks", "ObserveDelay": 0.5, "Target": "#here", "ReverseDelay": 1 }] })";
constexpr std::string_view AfterDialogue = R"({ "id": "here", "components": [{ "type": "AfterDialogueObserver", "ID": 8,
    "DialogueObject": { "DialogueId": "hello" }, "IsGroupObserve": true, "Targets": ["#here"], "ReverseDelay": 1 }] })";

}  // namespace

TEST(StoryObservers, ShowTheirPlaceOnceAndGoWithoutIt) {
    {
        World game;
        const auto object = game.Build(AfterTask);
        const auto group = game.Build(AfterDialogue);
        // Gives the observer time to register its action; without it, at() below would throw.
        game.Step(0.1f);
        game.Get<Quests>().Actions.at("task_cut_trunks")();
        // The delay is 0.5: after 0.4 seconds nothing has flown, after 0.6 one flight has begun.
        // With ReverseDelay 1 it is back before 1.6.
        game.Step(0.4f);
        EXPECT_EQ(game.Eye->Flights, 0);
        game.Step(0.2f);
        EXPECT_EQ(game.Eye->Flights, 1);
        EXPECT_EQ(game.Eye->Returns, 0);
        game.Step(1);
        EXPECT_EQ(game.Eye->Returns, 1);
        EXPECT_TRUE(object && !object->Get<AfterTaskObserver>());
        // The group waits for its dialogue, so the finished task must leave it alone.
        EXPECT_TRUE(group->Get<AfterDialogueObserver>());

        // Another dialogue's end must not set it off. One return from the task and one from
        // "hello" make 2.
        game.Get<IDialogueService>().OnDialoguePlayed("bye");
        game.Get<IDialogueService>().OnDialoguePlayed("hello");
        game.Step(1.2f);
        EXPECT_EQ(game.Eye->Returns, 2);
        EXPECT_TRUE(group && !group->Get<AfterDialogueObserver>());
    }
    World game;
    const auto object = game.Build(AfterTask);
    game.Step(0.1f);
    // This World's Quests knows nothing of the finished task, so only the saved mark can have
    // removed the observer. It must leave no action behind either.
    EXPECT_TRUE(object && !object->Get<AfterTaskObserver>()) << "after a restart, too";
    EXPECT_TRUE(game.Get<Quests>().Actions.empty());
}

}  // namespace game

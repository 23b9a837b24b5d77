#include "TaskWorld.h"
#include "engine/data/Files.h"
#include "game/core/ITickService.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/save/ISaveService.h"
#include "game/save/SaveSlots.h"

namespace game {
namespace {

/// Plays at random, leaves for another place in the middle of a task, loses power, and finds her last save damaged. The
/// game must agree with a plain account of what the player has done.
class Player {
public:
    explicit Player(uint64_t seed) : _random(seed) {
        WriteChains();
        _world.emplace();
        _world->Get<ISaveService>().WipeAll();
        Begin();
    }

    void Play(int steps) {
        for (int step = 0; step < steps && !testing::Test::HasFailure(); ++step) {
            const int what = _random.Range(0, 100);
            if (what < 85) {
                EventHolder<StepDone>::CallEvent({});
                for (int frame = _random.Range(0, 4); frame > 0; --frame) _world->Frame();
            } else if (what < 92) {
                _world->Enter(_place = _random.Range(0, 3) ? "Home" : "Moon");
            } else if (what < 96) {
                if (_done == _saves.back()) continue;  // there is nothing new to save
                _world->Get<ISaveService>().ForceSave();
                _saves.push_back(_done);
                _isLastBroken = false;
            } else {
                if (what == 99 && _saves.size() > 2 && !_isLastBroken) BreakLastSave();
                _world->Get<ISaveService>().ReloadSlot();  // what isn't on the disk is lost, as in a power cut
                _done = _saves.back();
                Begin();
            }
            Compare(step);
        }
    }
    size_t Done() const { return _done.size(); }

private:
    void Begin() {
        _world.reset();
        _world.emplace();
        _world->Get<ITickService>().Pause();  // no autosave: only the player decides what is on the disk
        _world->Tasks().OnTaskComplete.Add(Bind(_ear.Get(), [this](ITask& task, bool isUnseen) {
            EXPECT_TRUE(_done.emplace(task.ID(), isUnseen).second) << task.ID() << " came twice";
            _world->Tasks().GrantTaskReward(task.ID(), std::nullopt);  // as the task window does
        }));
        _world->Enter(_place);
    }

    /// The one before takes its place.
    void BreakLastSave() {
        const Files::Path slot = SaveFolder() / _world->Get<ISaveService>().ActiveSlot();
        ASSERT_TRUE(Files::Exists(slot / "TaskData.json"));
        Files::Write(slot / "TaskData.json", "{");
        _saves.pop_back();
        _isLastBroken = true;
    }

    void Compare(int step) {
        SCOPED_TRACE(step);
        std::map<std::string, int> owned;
        for (const std::string chain : {"Home", "Later", "Moon"}) {
            bool isOpen = false;
            for (int i = 0; i < TasksOfChain; ++i) {
                const std::string id = Format("{0}_{1}", chain, i);
                const auto done = _done.find(id);
                EXPECT_EQ(_world->Tasks().IsTaskCompleted(id), done != _done.end());
                EXPECT_FALSE(isOpen && done != _done.end()) << id << " came before its time";
                isOpen |= done == _done.end();
                if (done != _done.end() && !done->second) owned[i % 2 ? "Wood" : "Coins"] += i;
            }
        }
        EXPECT_EQ(_world->Tasks().GlobalTaskIndex(), static_cast<int>(_done.size()) + 1);
        EXPECT_EQ(_world->Get<IResourcesService>().GetResourceCount(_world->Wood), owned["Wood"]);
        EXPECT_EQ(_world->Get<IResourcesService>().GetResourceCount(_world->Coins), owned["Coins"]);
    }

    Random _random;
    std::string _place = "Home";
    Ptr<Object> _ear = New<Object>();
    std::optional<TaskWorld> _world;
    using Progress = std::map<std::string, bool>;  // whether a task was done already when it came
    Progress _done;
    std::vector<Progress> _saves{{}};  // on the disk, the newest last
    bool _isLastBroken = false;
};

TEST(TaskChain, ComesWholeInOrderAndIsPaidOnce) {
    for (const uint64_t seed : {1, 2, 3}) {
        SCOPED_TRACE(seed);
        Player player(seed);
        player.Play(900);
        EXPECT_GT(player.Done(), 12u);
    }
}

}  // namespace
}  // namespace game

/*
 * Checks the plot journal, in which finished quests write lines and completed chapters pay gems.
 * The first tests run PlotJournalService in a small JournalGame with Quests in place of the real
 * quest provider; the journal's text comes from PublisherTuning::remoteConfig and must be set
 * before the game is built. One of them plays random steps against a simple model of what should
 * happen. The last test opens, reads and claims in the whole game through its windows.
 */
#include "engine/assets/AssetStore.h"
#include "game/economy/currency/IGemCurrencyService.h"
#include "game/publisher/PublisherTuning.h"
#include "game/story/journal/PlotJournalOpenHandler.h"
#include "game/story/journal/PlotJournalService.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "support/EconomyGame.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

#include <random>

namespace game {
namespace {

/// The quests of a player, which outlive the game.
class Quests final : public Object, public ITaskProvider {
public:
    // Static, so it survives when a JournalGame is thrown away and built again. Each test
    // therefore has to clear it first.
    static inline std::set<std::string> Done;

    bool IsTaskCompleted(std::string_view taskId) const override { return Done.contains(std::string(taskId)); }
    // Just stores the action, even if the quest is done already. Such an action never runs, as
    // Complete ignores a repeated quest, so the journal must ask IsTaskCompleted at its start.
    void AddOnTaskCompleteAction(std::string_view taskId, Delegate<void()> action, bool) override {
        if (!taskId.empty()) _actions.emplace(taskId, action);
    }
    void Complete(const std::string& task) {
        // Entered before the actions run, so that one which asks about this quest already finds it
        // done.
        if (!Done.insert(task).second) return;
        const auto [first, last] = _actions.equal_range(task);
        for (auto each = first; each != last; ++each) each->second();
    }

private:
    std::multimap<std::string, Delegate<void()>> _actions;
};

/// With faults that must hurt nobody: a line and a quest that are there twice, a chapter without lines, another without
/// a list of them, unknown quests and resources.
constexpr std::string_view Journal =
    R"({"IsActive": true, "ActivationTaskID": "q1", "ActiveStageText": "...", "Chapters": [
    {"ChapterID": "a", "Header": "A: one", "Reward": {"GemsReward": 1}, "ChapterStages": [
        {"StageID": "a1", "TaskOpenID": "q0"}, {"StageID": "a2", "TaskOpenID": "q2"}]},
    {"ChapterID": "b", "Reward": {"GemsReward": 10, "ResourcesReward": [{"ResourceID": 777, "ResourceCount": 2}]}, "ChapterStages": []},
    {"ChapterID": "c", "Reward": {"GemsReward": 100}, "ChapterStages": [
        {"StageID": "c1", "TaskOpenID": "q3"}, {"StageID": "a2", "TaskOpenID": "q4"}, {"StageID": "c3", "TaskOpenID": "q3"}]},
    {"ChapterID": "d"},
    {"ChapterID": "e", "Reward": {"GemsReward": 1000}, "ChapterStages": [{"StageID": "e1", "TaskOpenID": "never"}]}]})";

struct JournalGame : EconomyGame {
    JournalGame()
        : EconomyGame({}, [](Container& container) {
              container.Bind<ITaskProvider, Quests>().To<Quests>().Single();
              InstallRewards(container);
              container.Bind<PlotJournalService>().ToSelf().Single();
          }) {
        // Config and remote data have to be in place before Initialize.
        AssetStore::Current().Put("Configs/PlotJournalConfig", New<PlotJournalConfig>());
        Service.Initialize();
        // Looks once for the starting state and from then on only when the service sends an event.
        // If IsDotLit ever differs from HasUnclaimedReward, an event was missing.
        const Delegate<void()> look = Bind(&Service, [this] { IsDotLit = Service.HasUnclaimedReward(); });
        look();
        Service.OnAvailabilityChanged.Add(look);
        Service.OnUnclaimedRewardStateChanged.Add(look);
    }
    PlotJournalService& Service = Get<PlotJournalService>();
    bool IsDotLit = false;  // as the display learns it
};

TEST(Journal, WritesEachLineOnceAndPaysEachChapterOnce) {
    const RemoteBalance remote;
    PublisherTuning::remoteConfig.PlotJournalData = Journal;
    for (const unsigned seed : {1u, 2u, 3u, 4u}) {
        SCOPED_TRACE(seed);
        std::mt19937 dice(seed);
        Quests::Done.clear();
        std::filesystem::remove_all(Files::DataFolder());
        std::set<std::string> written, paid;
        int gems = -1;
        auto game = std::make_unique<JournalGame>();
        for (int step = 0; step < 60; ++step) {
            // The model of the lines. Quests q2 and q4 both write a2, which stands in two
            // chapters. q3 belongs to c1 and c3, but in a running game it writes just c1; c3
            // follows at the next start.
            const auto writeAll = [&](bool isStart) {
                for (const auto& [line, quest] : {std::pair{"a1", "q0"}, {"a2", "q2"}, {"a2", "q4"}, {"c1", "q3"}}) {
                    if (Quests::Done.contains(quest)) written.insert(line);
                }
                if (isStart && Quests::Done.contains("q3")) written.insert("c3");
            };
            const auto isWhole = [&](const std::string& chapter) {
                if (chapter == "a") return written.contains("a1") && written.contains("a2");
                if (chapter == "c") return written.contains("c1") && written.contains("a2") && written.contains("c3");
                // Chapters b and d have no lines and are whole from the beginning. Chapter e waits
                // for a quest that the dice can't complete.
                return chapter != "e";
            };
            // Different powers of ten, so a wrong sum tells which chapter was to blame: 10 too
            // many is b paid twice.
            const std::map<std::string, int> pays{{"a", 1}, {"b", 10}, {"c", 100}, {"d", 0}, {"e", 1000}};
            // Read once per seed, before the first step; afterwards the model alone keeps count.
            if (gems < 0) gems = game->Get<IGemCurrencyService>().GemsCount();
            // Of eight throws, three complete a quest, four claim a chapter and one starts the
            // game again. The dice also pick q5, which no line needs, and chapter f, which doesn't
            // exist.
            const int what = static_cast<int>(dice() % 8);
            if (what < 3) {
                game->Get<Quests>().Complete("q" + std::to_string(dice() % 6));
                writeAll(false);
            } else if (what < 7) {
                const std::string chapter(1, static_cast<char>('a' + dice() % 6));
                game->Service.ClaimReward(chapter);
                // The insert stands last, so a chapter is marked as paid only if it was whole. A
                // claim on c that comes too early changes nothing, and a later one still brings
                // 100. Quest q1 isn't asked for here: it decides whether the journal is available,
                // not whether a claim pays.
                if (pays.contains(chapter) && isWhole(chapter) && paid.insert(chapter).second) gems += pays.at(chapter);
            } else {
                // The old game must be gone before the new one is built; a plain assignment would
                // have both alive on the same files for a while.
                game.reset();
                game = std::make_unique<JournalGame>();
                writeAll(true);
            }
            SCOPED_TRACE(step);
            EXPECT_EQ(game->Get<IGemCurrencyService>().GemsCount(), gems);
            bool isDue = false;
            for (const ChapterData& chapter : game->Service.Journal()->Data().Chapters) {
                // Chapter d counts as due, too, until it is claimed, although it pays nothing.
                isDue |= isWhole(chapter.ChapterID) && !paid.contains(chapter.ChapterID);
                for (const StageData& line : chapter.ChapterStages) {
                    EXPECT_EQ(game->Service.Journal()->IsStageCompleted(line), written.contains(line.StageID))
                        << line.StageID;
                }
            }
            EXPECT_EQ(game->Service.IsAvailable(), Quests::Done.contains("q1"));
            EXPECT_EQ(game->Service.HasUnclaimedReward(), isDue && Quests::Done.contains("q1"));
            EXPECT_EQ(game->IsDotLit, game->Service.HasUnclaimedReward());
        }
    }
}

TEST(Journal, TellsOfEachChapterThatALineCompletes) {
    const RemoteBalance remote;
    PublisherTuning::remoteConfig.PlotJournalData = R"({"IsActive": true, "Chapters": [
        {"ChapterID": "a", "ChapterStages": [{"StageID": "a1", "TaskOpenID": "q1"}, {"StageID": "both", "TaskOpenID": "q2"}]},
        {"ChapterID": "b", "ChapterStages": [{"StageID": "both", "TaskOpenID": "q3"}]}]})";
    Quests::Done.clear();
    JournalGame game;
    EXPECT_FALSE(game.IsDotLit);
    // The line "both" stands in two chapters. Chapter a still lacks a1, but b is complete with it,
    // so the search mustn't stop at the first chapter that holds the line.
    game.Get<Quests>().Complete("q3");
    EXPECT_TRUE(game.IsDotLit);
}

TEST(Journal, TellsWhatIsNewInItsOrder) {
    const RemoteBalance remote;
    PublisherTuning::remoteConfig.PlotJournalData = R"({"IsActive": true, "Chapters": [
        {"ChapterID": "a", "ChapterStages": [{"StageID": "a1", "TaskOpenID": "q1"}, {"StageID": "a2", "TaskOpenID": "q2"}]},
        {"ChapterID": "b", "ChapterStages": [{"StageID": "b1", "TaskOpenID": "q3"}, {"StageID": "b2", "TaskOpenID": "q4"}]}]})";
    for (const auto& [quests, news] : std::vector<std::pair<std::vector<std::string>, std::string>>{
             {{"q1", "q2", "q3", "q4"}, "+a1 a2? +a2 a! b b1? +b1 b2? +b2 b! "},
             {{"q2", "q1"}, "+a2 a1? +a1 a! b b1? "},  // the last line alone doesn't end a chapter
         }) {
        Quests::Done.clear();
        std::filesystem::remove_all(Files::DataFolder());
        JournalGame game;
        // Collects the events in the order they come: "+a1" is a line written, "a2?" the next one
        // in progress, "a!" a chapter completed and "b" a chapter opened. In the second case q2
        // gives "+a2 a1?", and only q1 completes the chapter: "+a1 a! b b1?".
        std::string heard;
        PlotJournalOpenHandler& journal = *game.Service.Journal();
        const auto listener = New<Object>();
        journal.OnJournalStageOpened.Add(
            Bind(listener.Get(), [&](const StageData& stage) { heard += "+" + stage.StageID + " "; }));
        journal.OnJournalChapterCompleted.Add(
            Bind(listener.Get(), [&](const ChapterData& chapter) { heard += chapter.ChapterID + "! "; }));
        journal.OnJournalChapterOpened.Add(
            Bind(listener.Get(), [&](const ChapterData& chapter) { heard += chapter.ChapterID + " "; }));
        journal.OnJournalNextStageInProgress.Add(
            Bind(listener.Get(), [&](const StageData& stage) { heard += stage.StageID + "? "; }));
        for (const std::string& quest : quests) game.Get<Quests>().Complete(quest);
        EXPECT_EQ(heard, news);
    }
}

/// What she would do is done already, up to this quest.
void GoOnTo(Visit& visit, const std::string& quest) {
    auto& tasks = visit.Get<ITaskProvider>();
    // Forces whatever quest is current until the wanted one is, which stays undone. Between quests
    // there may be none, then it just waits. After 400 rounds of 0.25 seconds, 100 in all, it
    // fails; FAIL leaves only this helper, so the calling test runs on.
    for (int i = 0; i < 400; ++i) {
        if (tasks.CurrentTask() && tasks.CurrentTask()->ID() == quest) return;
        if (tasks.CurrentTask()) tasks.ForceCompleteCurrentTask();
        visit.Play(0.25);
    }
    FAIL() << quest << " never comes";
}

/// How many chapters are unfolded.
size_t OpenChapters() {
    const std::vector<Ref<RectTransform>> elements = FindAll<RectTransform>();
    return static_cast<size_t>(std::ranges::count_if(elements, [](const Ref<RectTransform>& each) {
        // Chapters are told apart by object names alone. The parent is asked for only if the name
        // is "Body", so an element without a parent isn't touched.
        return each->Owner().Name() == "Body" && each->Owner().Parent()->Name() == "Chapter";
    }));
}

TEST(Journal, TellsTheStoryAndPaysForIt) {
    Visit visit(
        {.HasPictures = std::getenv("CINDERHOLD_PICTURES") != nullptr, .FramesPerSecond = 30, .HasQuests = true});
    GoOnTo(visit, "task_row_scrap");
    visit.CloseNews();
    EXPECT_FALSE(visit.IsShown("JournalButton/Button"));
    GoOnTo(visit, "task_light_forge");
    visit.Play(0.5);
    EXPECT_FALSE(visit.CanPress("JournalButton/Button")) << "it isn't there yet, and her thumb may be";
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.IsShown("FeatureUnlockWindow/Close"); }, 20));
    visit.CloseNews();
    ASSERT_TRUE(visit.CanPress("JournalButton/Button"));
    EXPECT_FALSE(visit.IsShown("JournalButton/Dot/Mark"));
    visit.Press("JournalButton/Button");
    visit.Play(0.8);
    visit.Press("Chapter/Header");
    visit.Play(0.7);
    EXPECT_EQ(OpenChapters(), 1u) << "the one in which she writes, also for who was about to open it";
    visit.Press("JournalWindow/CloseJournal");
    GoOnTo(visit, "task_cut_trunks");
    visit.CloseNews();
    EXPECT_TRUE(visit.IsShown("JournalButton/Dot/Mark"));

    // Read before the claim, as the sums below are compared with it.
    const int gems = visit.CountOf("Gems");
    visit.Press("JournalButton/Button");
    visit.Play(1.5);
    EXPECT_EQ(OpenChapters(), 1u) << "the one that pays";
    if (const char* pictures = std::getenv("CINDERHOLD_PICTURES"))
        visit.SavePicture(std::string(pictures) + "/journal-a.png");
    visit.Press("Chapters/Claim");
    visit.Play(0.2);
    visit.BreakDown();  // whatever reached the disk fits together
    const bool isPaid = !visit.Get<IPlotJournalService>().HasUnclaimedReward();
    // The game may break down before or after the claim was saved, and both are fine if they
    // match: from 50 gems either 70 and nothing left to claim, or 50 and the reward still there.
    EXPECT_EQ(visit.CountOf("Gems"), isPaid ? gems + 20 : gems);
    visit.Play(3);
    visit.CloseNews();
    visit.Press("JournalButton/Button");
    visit.Play(1.5);
    // Pressed only if the first claim was lost, so both courses must end with exactly 20 more.
    if (!isPaid) visit.Press("Chapters/Claim");
    visit.Play(2);
    EXPECT_EQ(visit.CountOf("Gems"), gems + 20);
    EXPECT_FALSE(visit.IsShown("Chapters/Claim"));
    visit.Press("JournalWindow/CloseJournal");
    visit.Play(1);
    EXPECT_FALSE(visit.IsShown("JournalButton/Dot/Mark"));
    EXPECT_FALSE(visit.IsShown("JournalWindow/Chapters"));
}

}  // namespace
}  // namespace game

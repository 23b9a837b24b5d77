/*
 * Plays the story films and checks that the player gets the whole game back after them. With
 * HasFilms the landing film opens a new game by itself; other tests call
 * VideoPlayerProjectProxy::PlayAsync and watch the task it returns. SeesFilm tells whether the
 * picture is up, HoldSkip skips it, and HasTheGame sums up what a film may hold on to. The last
 * test checks the film assets themselves.
 */
#include "engine/data/Files.h"
#include "engine/data/Prefs.h"
#include "engine/objects/Lifecycle.h"
#include "engine/screen/Screen.h"
#include "game/assets/IAssetProvider.h"
#include "game/core/InputEvents.h"
#include "game/core/PauseService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/save/ExtraObjectsSaveHandler.h"
#include "game/scenes/SceneController.h"
#include "game/story/cutscenes/CutscenesSaveHandler.h"
#include "game/story/video/VideoClipEntry.h"
#include "game/story/video/VideoPlayerProjectProxy.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/states/UISMController.h"
#include "support/Ear.h"
#include "support/Visit.h"

namespace game {
namespace {

/// Curtain, film, Juno who gets up.
constexpr double Landing = 9, GettingUp = 3.5;

bool SeesFilm(Visit& visit) { return visit.IsShown("Film/Picture"); }

void HoldSkip(Visit& visit, double seconds) {
    // The place is looked up once, before the press, as the button may be gone by the time of the
    // release. The tests take 1.5 seconds as too short and 2.4 as long enough.
    const Vector2 place = visit.PlaceOf("Film/Skip");
    TestHand hand = visit.Hand();
    hand.Press(place);
    visit.Play(seconds);
    hand.Release(place);
    visit.Play(0.1);
}

bool HasTheGame(Visit& visit) {
    // Each of these is something a film can leave behind: the bound hero, the pause, the dark
    // curtain, the screen kept awake, the wrong UI state. One leftover is enough for false.
    return HeroControl::IsFree() && !visit.Get<PauseService>().IsPaused() && !visit.IsShown("Fade/Dark") &&
           !visit.Get<Screen>().IsKeptAwake() && visit.Get<UISMController>().CurrentState() == UIType::InGame;
}

/// Where she stands, and what she is to do.
std::string Situation(Visit& visit) {
    const Vector3 place = visit.Hero().GetPosition();
    const ITask* task = visit.Get<ITaskProvider>().CurrentTask();
    // One decimal keeps tiny differences out of the comparison: at X 1.23 and Z -4.5 without a
    // task this gives "1.2 -4.5 none".
    return Format("{0:F1} {1:F1} ", place.X, place.Z) + (task ? task->ID() : "none");
}

TEST(Films, TheLandingLeadsEverybodyIntoTheSameGame) {
    std::set<std::string> situations;
    for (const std::string way : {"watches", "skips", "closes the game in its middle"}) {
        SCOPED_TRACE(way);
        // Each way has to begin as a new player. With the files of the way before, the landing
        // would count as seen and not be shown.
        std::filesystem::remove_all(Files::DataFolder());
        Prefs::Reload();
        Visit visit({.HasQuests = true, .HasFilms = true});
        ASSERT_TRUE(SeesFilm(visit)) << "the curtain lifts on it";
        EXPECT_FALSE(visit.IsShown("HandTutorial")) << "the lesson waits";
        visit.Play(3);
        if (way == "skips") {
            HoldSkip(visit, 1.5);
            EXPECT_TRUE(SeesFilm(visit)) << "not held for long enough";
            HoldSkip(visit, 2.4);
        } else {
            if (way != "watches") visit.ComeBack();
            ASSERT_TRUE(SeesFilm(visit));
            // Enough for the whole film of 9 seconds, since after coming back it may begin anew.
            EXPECT_TRUE(visit.PlayUntil([&] { return !SeesFilm(visit); }, Landing + 1));
        }
        EXPECT_FALSE(SeesFilm(visit));
        EXPECT_FALSE(HeroControl::IsFree()) << "she still lies";
        EXPECT_TRUE(visit.PlayUntil([&] { return HasTheGame(visit); }, GettingUp));
        // Taken before she walks off, so that the three ways can be compared.
        situations.insert(Situation(visit));
        visit.WalkTo({-3, 0, -6});

        visit.ComeBack();
        EXPECT_FALSE(SeesFilm(visit)) << "once is enough";
        EXPECT_TRUE(HasTheGame(visit));
    }
    // A set keeps equal entries once, so a size of 1 means that all three ways led to the same
    // place and task.
    EXPECT_EQ(situations.size(), 1u) << testing::PrintToString(situations);
}

/// Set CINDERHOLD_PICTURES to a folder to see there, each half second, how the game begins. CINDERHOLD_SCREEN is the
/// size of the screen: "1280x960", CINDERHOLD_LANGUAGE what the game speaks: "German".
TEST(FilmPictures, OfTheBeginning) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    if (!folder) GTEST_SKIP();
    Vector2Int size{1920, 1080};
    // What can't be read stays at its default: "1280" alone gives 1280x1080.
    if (const char* asked = std::getenv("CINDERHOLD_SCREEN")) std::sscanf(asked, "%dx%d", &size.X, &size.Y);
    if (const char* language = std::getenv("CINDERHOLD_LANGUAGE"))
        Prefs::Set("language_key", std::string_view(language));
    Visit visit({.Size = size, .HasPictures = true, .FramesPerSecond = 30, .HasQuests = true, .HasFilms = true});
    for (int i = 0; i < 32; ++i) {
        // Starting at 100 keeps three digits, so the names sort in order: film100.png to
        // film131.png, the last one 15.5 seconds in.
        visit.SavePicture(std::filesystem::path(folder) / ("film" + std::to_string(100 + i) + ".png"));
        visit.Play(0.5);
    }
}

/// Nobody shows it to her again.
TEST(Films, WaitForWhoLooksElsewhere) {
    // Declared before the Visit, whose callback refers to it, and therefore destroyed after it.
    Ear ear;
    Visit visit({.HasFilms = true, .AfterFrame = [&ear] { ear.Listen(1 / 60.0); }});
    visit.Play(2);
    Lifecycle::TellFocus(false);
    // More than three times the length of the film, so one that ran on without focus would be
    // over.
    visit.Play(30);
    EXPECT_TRUE(SeesFilm(visit));
    Lifecycle::TellFocus(true);
    // Together with the first 2 seconds this makes 7 of 9, so the picture must still be there.
    visit.Play(Landing - 4);
    EXPECT_TRUE(SeesFilm(visit)) << "where she left it";
    EXPECT_TRUE(visit.PlayUntil([&] { return HasTheGame(visit); }, 3 + GettingUp));
}

TEST(Films, GiveTheGameBackWhateverEndsThem) {
    Visit visit;
    auto& films = visit.Get<VideoPlayerProjectProxy>();

    visit.ExpectError("No video registered for id='nowhere'");
    // An unknown id must still finish its task, or whoever awaits it would wait forever.
    const Task<bool> unknown = films.PlayAsync("nowhere");
    EXPECT_TRUE(visit.PlayUntil([&] { return unknown.IsDone(); }));
    visit.Play(1);
    EXPECT_TRUE(HasTheGame(visit));

    const Task<bool> first = films.PlayAsync("flight");
    visit.Play(2);
    ASSERT_TRUE(SeesFilm(visit));
    const Task<bool> second = films.PlayAsync("landing");
    // No frame has passed since the second call, so starting a film has to finish the task of the
    // one it replaces at once.
    EXPECT_TRUE(first.IsDone());
    visit.Play(2);
    EXPECT_TRUE(SeesFilm(visit));
    EXPECT_TRUE(visit.PlayUntil([&] { return second.IsDone(); }, 10));
    visit.Play(1);
    EXPECT_TRUE(HasTheGame(visit));

    for (const double begun : {0.1, 2.0}) {  // still getting dark, and in its middle
        SCOPED_TRACE(begun);
        const Task<bool> third = films.PlayAsync("flight");
        visit.Play(begun);
        // The level is loaded anew under the film, which must end its task and let go of
        // everything it held.
        visit.Get<SceneController>().LoadCurrentLevel().Forget();
        visit.Arrive();
        EXPECT_TRUE(third.IsDone());
        EXPECT_FALSE(SeesFilm(visit));
        EXPECT_TRUE(HasTheGame(visit));
    }
}

TEST(Films, OfAQuestComeInTheNextVisitIfTheGameWasClosed) {
    Visit visit({.HasFilms = true});
    // Marks the opening film as seen, so that the one that comes up is the film noted in the next
    // line.
    visit.Get<ICutscenesSaveHandler>().MarkShowed("landing");
    visit.Get<ExtraObjectsSaveHandler>().SaveObject("Film:portal");
    visit.ComeBack();
    EXPECT_FALSE(SeesFilm(visit)) << "nobody would see its beginning behind the curtain";
    EXPECT_TRUE(visit.PlayUntil([&] { return SeesFilm(visit); }, 3));
    HoldSkip(visit, 2.4);
    EXPECT_TRUE(visit.PlayUntil([&] { return HasTheGame(visit); }, 2));
    visit.ComeBack();
    // As long as the film was given to appear in the visit before.
    visit.Play(3);
    EXPECT_FALSE(SeesFilm(visit)) << "skipped is seen";
}

TEST(Films, LastAsLongForWhoHearsThem) {
    Ear ear;
    Visit visit({.AfterFrame = [&ear] { ear.Listen(1 / 60.0); }});
    const Task<bool> film = visit.Get<VideoPlayerProjectProxy>().PlayAsync("flight");
    ASSERT_TRUE(visit.PlayUntil([&] { return SeesFilm(visit); }));
    // Unscaled time, because a pause during the film could hold the game's own clock. It is
    // measured from the first picture to the end of the task.
    const double begin = Clock::Now(ClockKind::Unscaled);
    EXPECT_TRUE(visit.PlayUntil([&] { return film.IsDone(); }, 12));
    EXPECT_NEAR(Clock::Now(ClockKind::Unscaled) - begin, 7, 0.3);
}

TEST(Films, OfTheGameAreWhole) {
    Visit visit;
    const auto config = Assets::Load<VideoPlayerConfig>("Films/Films");
    for (const auto& [id, seconds] : {std::pair{"landing", 9.0}, {"flight", 7.0}, {"portal", 8.0}}) {
        SCOPED_TRACE(id);
        const auto film = Assets::Load<VideoClipEntry>(config->KeyOf(id));
        ASSERT_TRUE(film && film->Clip);
        EXPECT_NEAR(film->Clip->Facts().Length, seconds, 0.1);
        EXPECT_TRUE(film->Clip->Facts().HasSound);
        EXPECT_LT(std::filesystem::file_size(film->Clip->File()), 1'000'000u);
        float last = 0;
        // Lines must follow each other without overlap: 0.5 to 2 and then 2 to 3.5 passes, a
        // second one from 1.9 fails. As last starts at 0, no line may begin before the film, and a
        // film without lines passes.
        for (const SubtitleEntry& said : film->Subtitles) {
            EXPECT_GE(said.StartTime, last);
            EXPECT_GE(said.EndTime - said.StartTime, 1) << "time to read it";
            last = said.EndTime;
        }
        EXPECT_LT(last, seconds);
    }
}

}  // namespace
}  // namespace game

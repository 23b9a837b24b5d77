#include "engine/data/Prefs.h"
#include "engine/interface/Canvas.h"
#include "game/base/repairs/IRepairableSaveHandler.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"
#include "game/guidance/WayPointerController.h"
#include "game/story/cutscenes/CutsceneManager.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "support/Ear.h"
#include "support/Visit.h"

#include <cstdio>
#include <cstdlib>

// CINDERHOLD_PICTURES names a folder for pictures of what she is shown, one every ten seconds beside those of each
// hand. CINDERHOLD_SCREEN is the size of her screen: "1280x960", CINDERHOLD_LANGUAGE what the game speaks: "German".
// CINDERHOLD_TIMES prints how long each quest took. CINDERHOLD_SOUND names a WAV file for all that she hears.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");
const bool PrintsTimes = std::getenv("CINDERHOLD_TIMES") != nullptr;

/// Has never played before, and knows nothing but what the screen shows: a hand, the trail on the ground, the buttons
/// of a panel. All she has is her thumb.
class Newcomer final : public Object {
public:
    explicit Newcomer(Visit& visit) : _visit(visit) { LookAtGround(); }

    void ComeBack() {
        _visit.ComeBack();
        LookAtGround();
    }
    void BreakDown() {
        _visit.BreakDown();
        LookAtGround();
    }

    /// What a hand has shown her to press.
    std::set<std::string> Taught;

    /// False when nothing tells her what to do.
    bool Act() {
        if (_visit.Get<CutsceneManager>().IsCutsceneActive()) return true;  // she watches
        if (!SeesHero() || _visit.IsShown("Fade/Dark")) return true;  // the camera shows her something, or she fell
        for (const char* button : {"FeatureUnlockWindow/Close", "ToolResult/Content/Continue", "PerkPanel/Choose",
                                   "PerkCard", "TurretPanel/Choose", "TurretCard"}) {
            if (_visit.IsShown(button)) return Tap(*_visit.Element(button));
        }
        return FollowHand() || UsePanel() || FollowTrail() || _visit.IsShown("Job/Timer");
    }

private:
    void LookAtGround() {
        _trailEnd.reset();
        _ground.Clear();
        WayPointerModel& trail = Find<WayPointerController>()->Model();
        _ground.Add(trail.OnPathCompleted, Bind(this, [this](const Path& path) {
                        if (!path.Corners.empty()) _trailEnd = path.Corners.back();
                    }));
        _ground.Add(trail.OnCompleteLoop, Bind(this, [this] { _trailEnd.reset(); }));
    }

    bool SeesHero() {
        const Vector2 place = ToScreen(Camera::Main(), _visit.Hero().GetPosition());
        const Vector2 screen = Vector2(_visit.Get<Screen>().Size());
        return Distance(place, screen / 2) < screen.Y * 0.3f;
    }

    static Vector2 PixelOf(const RectTransform& element, float across = 0.5f) {
        const std::array<Vector3, 4> corners = element.WorldCorners();
        const Vector3 middle = (corners[0] + corners[1]) / 2 * (1 - across) + (corners[2] + corners[3]) / 2 * across;
        return ToScreen(element.Canvas()->CameraInUse(), middle);
    }
    bool Tap(const RectTransform& element) {
        TestHand thumb = _visit.Hand();
        thumb.Press(PixelOf(element));
        _visit.Play(0.05);
        thumb.Release(PixelOf(element));
        _visit.Play(1);
        return true;
    }
    bool Drag(Vector2 from, Vector2 to) {
        TestHand thumb = _visit.Hand();
        thumb.Press(from);
        for (float share = 0; share <= 1; share += 0.05f) {
            thumb.Move(from + (to - from) * share);
            _visit.Play(0.05);
        }
        thumb.Release(to);
        _visit.Play(0.5);
        return true;
    }

    bool FollowHand() {
        if (_visit.IsShown("MovementTutorial/Hand")) {
            const Vector2 knob = PixelOf(*_visit.Element("MovementTutorial/Ring"));
            return Drag(knob, knob + Vector2{0, 100});
        }
        if (_visit.IsShown("Interactive/Hand")) return Tap(*_visit.Element("Interactive/Action"));  // over somebody
        if (_visit.IsShown("TutorialSwipePointer")) return DragSlider(UnderHand("TutorialSwipePointer"));
        return _visit.IsShown("TutorialPointer") && Tap(UnderHand("TutorialPointer"));
    }
    RectTransform& UnderHand(std::string_view hand) {
        SceneObject& target = *_visit.Element(hand)->Owner().Parent();
        if (Taught.insert(target.Name()).second && Pictures) {
            _visit.Play(0.5);
            _visit.SavePicture(std::string(Pictures) + "/hand on " + target.Name() + ".png");
        }
        return *RectOf(target);
    }
    bool DragSlider(const RectTransform& slider) {
        return Drag(PixelOf(*_visit.Element("Slider/Handle")), PixelOf(slider, 1));
    }

    /// The hand has shown her such buttons before. Orange ones do something now.
    bool UsePanel() {
        if (_trailEnd && HorizontalDistance(*_trailEnd, _visit.Hero().GetPosition()) > NearEnough) return false;
        if (_visit.IsShown("Offer/Order") && _visit.IsShown("Slider/Handle")) DragSlider(*_visit.Element("Slider"));
        for (const char* button : {"Job/Claim", "Offer/Order", "First/Button", "Second/Button"}) {
            if (!_visit.IsShown(button)) continue;
            const Ref<RectTransform> element = _visit.Element(button);
            if (element->Owner().Get<Image>()->Color() == Signal) return Tap(*element);
        }
        return false;
    }

    bool FollowTrail() {
        if (!_trailEnd) return false;
        const auto enemies = FindAll<DefaultEnemyController>();
        const auto isAttacked = [&] {
            return !SeesHero() || _visit.IsShown("Fade/Dark") || _visit.IsShown("PerkPanel") ||
                   std::ranges::any_of(enemies, [this](const Ref<DefaultEnemyController>& enemy) {
                       return enemy &&
                              HorizontalDistance(enemy->GetTransform()->Position(), _visit.Hero().GetPosition()) < 2.5f;
                   });
        };
        const float near = _isHeldUp ? AtItsEnd : NearEnough;
        if (HorizontalDistance(*_trailEnd, _visit.Hero().GetPosition()) > near && !isAttacked()) {
            const Vector3 end = *_trailEnd;  // it can lie inside of what she is led to
            _visit.WalkTo(end, AtItsEnd, [&] {
                return isAttacked() || HorizontalDistance(end, _visit.Hero().GetPosition()) <= AtItsEnd;
            });
            _isHeldUp = isAttacked();
        }
        _visit.Play(0.5);
        return true;
    }

    static constexpr float AtItsEnd = 0.5f;
    static constexpr float NearEnough = 1;
    static inline const Color Signal = *Color::FromHex("#F2A33A");
    Visit& _visit;
    Subscriptions _ground;
    std::optional<Vector3> _trailEnd;
    bool _isHeldUp = false;  // by enemies, on her way to it
};

constexpr const char* Quests[] = {
    "task_first_steps",   "task_take_cutter",    "task_cut_saplings", "task_press_panels", "task_wake_terminal",
    "task_first_walkers", "task_find_stella",    "task_stella_joins", "task_row_scrap",    "task_light_forge",
    "task_pour_metal",    "task_sharper_cutter", "task_first_turret", "task_hold_breach",  "task_cut_trunks",
    "task_green_pack",    "task_first_nest",     "task_fix_magpie",   "task_bigger_trunk", "task_tool_3",
    "task_north_wrecks"};
constexpr int Rewards = 60 + 40 + 60 + 60 + 80 + 120 + 120 + 100 + 100 + 120;
constexpr int Enemies = 3 + 18 + 8 + 4 + 15 + 15;  // the egg sends more until it dies, and stragglers come

Vector2Int ScreenSize() {
    Vector2Int size{1920, 1080};
    if (const char* asked = std::getenv("CINDERHOLD_SCREEN")) std::sscanf(asked, "%dx%d", &size.X, &size.Y);
    return size;
}

TEST(QuestPlay, SheFreesStellaAndIsNeverAloneAgainHoweverOftenTheGameIsClosed) {
    Visit visit({.HasPictures = Pictures != nullptr, .FramesPerSecond = 30, .HasQuests = true});
    const auto current = [&] {
        const ITask* task = visit.Get<ITaskProvider>().CurrentTask();
        return task ? task->ID() : "";
    };
    while (current() != "task_find_stella") {
        ASSERT_FALSE(HasFailure());
        if (!current().empty()) visit.Get<ITaskProvider>().CurrentTask()->Complete(false);
        visit.Play(0.5);
    }
    visit.Get<IRepairableSaveHandler>().SaveClaimed("Repair_TerminalHQ");  // its light opens the gate
    visit.GiveCutter(3);
    visit.ComeBack();
    const auto newcomer = New<Newcomer>(visit);
    bool wasClosedInTalk = false;
    size_t taught = 0;
    for (double played = 0; current() != "task_row_scrap"; played += 0.25) {
        ASSERT_LT(played, 200) << current();
        newcomer->Act();
        visit.Play(0.25);
        const bool isInTalk = visit.IsShown("Hero/Card/Speaker");
        const bool isNew = newcomer->Taught.size() > taught;
        taught = newcomer->Taught.size();
        if (isNew || (isInTalk && !std::exchange(wasClosedInTalk, true))) newcomer->ComeBack();
    }
    EXPECT_TRUE(wasClosedInTalk);
    EXPECT_GE(visit.CountOf("Coins"), 40 + 60 + 60);
    EXPECT_GE(visit.CountOf("Orbs"), 60);
    visit.WalkTo(visit.Hero().GetPosition() + Vector3{-4, 0, 0}, 1);
    visit.Play(3);
    const auto crew = FindAll<SquadUnitCharacterController>();
    ASSERT_EQ(crew.size(), 1u);
    EXPECT_LT(Distance(crew[0]->GetPosition(), visit.Hero().GetPosition()), 5) << "Stella runs with her";
}

TEST(QuestPlay, ANewcomerWhoOnlyFollowsSignsComesToTheNorthGateWheneverTheGameIsClosed) {
    Ear ear;
    if (const char* file = std::getenv("CINDERHOLD_SOUND")) ear.Record(file);
    Visit visit({.Size = ScreenSize(),
                 .HasPictures = Pictures != nullptr,
                 .FramesPerSecond = 30,
                 .HasQuests = true,
                 .AfterFrame = [&ear] { ear.Listen(1. / 30); }});
    const auto newcomer = New<Newcomer>(visit);
    if (const char* language = std::getenv("CINDERHOLD_LANGUAGE")) {
        Prefs::Set("language_key", std::string_view(language));
        newcomer->ComeBack();
    }
    Random random(Random::FreshSeed());
    double untilClosed = 5, lost = 0, played = 0, untilPicture = 0;
    for (const std::string quest : Quests) {
        SCOPED_TRACE(quest);
        const double begun = played;
        ASSERT_TRUE(visit.PlayUntil([&] {
            const ITask* task = visit.Get<ITaskProvider>().CurrentTask();
            return task && task->ID() == quest;
        }));
        while (!visit.Get<ITaskProvider>().IsTaskCompleted(quest)) {
            const double before = Clock::Now(ClockKind::Unscaled);
            lost = newcomer->Act() ? 0 : lost + 0.25;
            visit.Play(0.25);
            ASSERT_LT(lost, 10) << "nothing tells her what to do";
            const double seconds = Clock::Now(ClockKind::Unscaled) - before;
            ASSERT_LT(played += seconds, 25 * 60);
            if (Pictures && (untilPicture -= seconds) < 0) {
                untilPicture = 10;
                visit.SavePicture(std::string(Pictures) + "/" +
                                  std::to_string(10000 + static_cast<int>(played)).substr(1) + " " + quest + ".png");
            }
            if ((untilClosed -= seconds) > 0) continue;
            // Now and then she has a long evening.
            untilClosed = random.Range(0, 8) == 0 ? 300 : random.Range(10.f, 50.f);
            random.Range(0, 2) == 0 ? newcomer->ComeBack() : newcomer->BreakDown();
        }
        if (PrintsTimes) std::printf("%6.1f s  %s\n", played - begun, quest.c_str());
    }
    newcomer->Taught.erase("Close");  // the panel is also gone when the game is closed at that moment
    EXPECT_EQ(newcomer->Taught, (std::set<std::string>{"Slider", "Order", "Claim", "Button", "stellaria_1", "Equip",
                                                       "CloseSquad", "Open", "Buy"}));
    EXPECT_EQ(visit.CountOf("Gems"), 10);
    EXPECT_GE(visit.CountOf("Coins"), Rewards);
    EXPECT_LE(visit.CountOf("Coins"), Rewards + Enemies * 3) << "enemies drop a few, but no reward comes twice";
    EXPECT_GT(ear.Peak(), 0.3f);
    EXPECT_LE(ear.Peak(), 1) << "the loudspeakers cut it off";
    EXPECT_LT(ear.LongestSilence(), 10);
    EXPECT_THAT(ear.Faults(), testing::IsEmpty());
    EXPECT_TRUE(ear.HasHeard("Sounds/Breaks/Wood1")) << "a tree falls with more than another blow";
    EXPECT_TRUE(ear.HasHeard("Sounds/Music/Calm"));
    EXPECT_TRUE(ear.HasHeard("Sounds/Music/Tense")) << "in fights";
}

}  // namespace
}  // namespace game

/*
 * Plays the scene "Gallery" with SDL mouse or finger events and checks its buttons, panels,
 * curtains and scroll list. GalleryWorld binds fake services and adds the content before Open
 * loads the scene. A part's name then becomes a place on the screen, Send turns that place into an
 * event for an Input, and a frame runs, so a test can look at the result right after the call. The
 * other tests run the curtains with time stopped, compare a drawn pixel with the palette and can
 * save pictures. The time scale of Clock outlives a world, so the tests that set it to 0 put it
 * back to 1.
 */
#include "Gallery.h"
#include "ToolkitWorld.h"
#include "engine/assets/Palette.h"
#include "engine/data/Json.h"
#include "engine/drawing/Drawing.h"
#include "engine/input/Input.h"
#include "engine/interface/scrolling/ScrollView.h"
#include "engine/scene/Scenes.h"
#include "engine/screen/Window.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/toolkit/curtain/LoadingHintService.h"
#include "game/ui/toolkit/curtain/SceneFaderAnimation.h"
#include "game/ui/toolkit/curtain/SceneFaderController.h"
#include "support/TestTask.h"

#include <SDL2/SDL.h>
#include <cstdlib>

namespace game {
namespace {

// One flag answers for whatever task id is asked about, so completing the current task makes them
// all count as completed.
struct Tasks final : Object, ITaskProvider {
    bool IsTaskCompleted(std::string_view) const override { return IsDone; }
    void AddOnTaskCompleteAction(std::string_view, Delegate<void()>, bool) override {}
    bool RemoveOnTaskCompleteAction(std::string_view, const Delegate<void()>&) override { return false; }
    void ForceCompleteCurrentTask() override {
        // The flag is set before the signal, so a listener that asks IsTaskCompleted in return
        // already gets true.
        IsDone = true;
        OnTaskIndexUpdate();
    }
    bool IsDone = false;
};

struct Hints final : Object, ILoadingHintService {
    // A fixed index gives the same hint at each run; the config must hold at least 15 entries.
    std::string GetNextHint() override { return Assets::Load<LoadingHintsConfig>("LoadingHintsConfig")->Hints[14]; }
};

/// The scene "Gallery" on a screen of some size, and a hand that plays it: a mouse or a finger.
class GalleryWorld : public ToolkitWorld {
public:
    explicit GalleryWorld(Vector2Int size, bool hasFinger = false) : _hasFinger(hasFinger) {
        Window->SetSize(size);
        AssetStore::Current().AddRoot("tests/content");
        const auto task = New<TestTask>();
        Json::ReadInto(R"({ "Id": "task_any" })", *task, Json::Mode::Content);
        // The task is built from the JSON above and put under this path by hand, before Open loads
        // the scene.
        AssetStore::Current().Put("Gallery/Task", task);
        ProjectContainer().Bind<ITaskProvider>().To<Tasks>().Single();
        ProjectContainer().Bind<ILoadingHintService>().To<Hints>().Single();
    }

    void Open() {
        const Ptr<SceneLoad> load = Scenes::LoadAsync("Gallery");
        load->Activate();
        StepUntil([&] { return load->IsDone(); });
        Frame();
        // A curtain that is still up keeps presses away, so it goes without its animation before a
        // test sends input.
        Find<SceneFaderController>()->HideImmediately();
        Frame();
    }

    // Hidden parts are found too, which lets a test ask whether "forge" or "show" is inactive.
    Ref<SceneObject> Part(std::string_view name) { return Find<Gallery>()->Owner().FindBelow(name, Inactive::Include); }
    Vector2 PlaceOf(std::string_view name) {
        // The centre is halfway between two opposite corners: (100, 50) and (300, 150) give (200,
        // 100). It is worked out at each call, so it follows a part that moves or scrolls.
        const std::array<Vector3, 4> corners = RectOf(*Part(name))->WorldCorners();
        return ((corners[0] + corners[2]) / 2).XY();
    }

    void Press(Vector2 place) { Send(SDL_MOUSEBUTTONDOWN, SDL_FINGERDOWN, place); }
    void Move(Vector2 place) { Send(SDL_MOUSEMOTION, SDL_FINGERMOTION, place); }
    void Release(Vector2 place) { Send(SDL_MOUSEBUTTONUP, SDL_FINGERUP, place); }
    // The place is looked up again for the release, because a frame has run since the press and
    // may have moved the part.
    void Tap(std::string_view name) {
        Press(PlaceOf(name));
        Release(PlaceOf(name));
    }

private:
    /// As the window system reports it, followed by a frame.
    void Send(uint32_t mouse, uint32_t finger, Vector2 place) {
        const Vector2Int size = Window->Size();
        // The caller names both event types, and the kind of hand picks one of them.
        SDL_Event event{.type = _hasFinger ? finger : mouse};
        if (_hasFinger) {
            // The ids stay the same from press to release, so the events belong to one finger.
            event.tfinger.touchId = 1;
            event.tfinger.fingerId = 7;
            // SDL gives fingers as fractions of the window, counted from the top, while places
            // here are pixels from the bottom. On a 1440x1080 screen the place (720, 270) becomes
            // (0.5, 0.75).
            event.tfinger.x = place.X / static_cast<float>(size.X);
            event.tfinger.y = 1 - place.Y / static_cast<float>(size.Y);
        } else if (mouse == SDL_MOUSEMOTION) {
            event.motion.x = static_cast<int>(place.X);
            // Mouse events are in whole pixels, with y turned over as well: 270 from the bottom of
            // 1080 becomes 810 from the top.
            event.motion.y = size.Y - static_cast<int>(place.Y);
        } else {
            event.button.button = SDL_BUTTON_LEFT;
            event.button.x = static_cast<int>(place.X);
            event.button.y = size.Y - static_cast<int>(place.Y);
        }
        // The event goes straight to this Input and not through SDL's queue; the frame after it
        // lets the interface react before the caller goes on.
        _hands->Take(event);
        Frame();
    }

    bool _hasFinger;
    // The base class has made Window by the time this initialiser runs; the constructor body, and
    // with it SetSize, comes later.
    Ptr<Input> _hands = New<Input>(*Window);
};

/// Something opaque lies over the middle and all corners of the screen.
bool IsCovered(const Component& curtain) {
    Canvas& canvas = *RectOf(curtain)->Canvas();
    const CanvasPicture& picture = canvas.Picture();
    // Slightly less than half the size keeps the points just inside the edge: a canvas of
    // 1920x1080 gives (940.8, 529.2), measured from its middle.
    const Vector2 corner = RectOf(canvas)->Size() * 0.49f;
    return std::ranges::all_of(
        std::array{Vector2{0, 0}, corner, Vector2{-corner.X, corner.Y}, Vector2{0, 0} - corner}, [&](Vector2 point) {
            // One opaque quad over a point is enough, and different points may be covered by
            // different quads, so a curtain made of several pieces passes too.
            return std::ranges::any_of(picture.Quads, [&](const Quad& quad) {
                // Corners 0 and 2 lie opposite each other and span the rectangle. Just the alpha
                // of the tint is looked at, not the sprite.
                return quad.Tint.A > 0.95f && Rect{quad.Corners[0], quad.Corners[2] - quad.Corners[0]}.Contains(point);
            });
        });
}

struct Player {
    Vector2Int Screen;
    bool HasFinger;
};
class GalleryScene : public testing::TestWithParam<Player> {};

TEST_P(GalleryScene, CanBePlayed) {
    GalleryWorld world(GetParam().Screen, GetParam().HasFinger);
    world.Open();
    const Ref<Gallery> gallery = Find<Gallery>();
    const auto isActive = [&](std::string_view name) { return world.Part(name)->IsActive(); };
    Clock::SetTimeScale(0);  // as behind every full-screen panel

    // Pressed; dragged out and back; one that is locked.
    world.Press(world.PlaceOf("start"));
    EXPECT_LT(world.Part("start")->Transform().LocalScale().X, 1) << "in the same frame";
    world.Release(world.PlaceOf("start"));
    EXPECT_EQ(gallery->Presses, 1);
    const Vector2 place = world.PlaceOf("craft");
    // The pointer goes 150 pixels up and returns before the release. Neither this nor the tap on
    // the locked button may add to the one press counted so far.
    world.Press(place), world.Move(place + Vector2{0, 150}), world.Move(place), world.Release(place);
    world.Tap("locked");
    EXPECT_EQ(gallery->Presses, 1);
    world.Step(1);

    // Shown, hidden and shown again, each in the middle of the last.
    for (const char* button : {"show", "hide", "show"}) {
        world.Tap(button);
        // Far shorter than the half second allowed for settling below, so the next tap lands while
        // the panel is still moving.
        world.Step(0.05f);
    }
    world.Step(0.5f);
    // The last tap was "show", so the end state must be exactly that of a shown panel, with no
    // alpha or scale left over from the animations that were cut short.
    EXPECT_TRUE(isActive("forge") && isActive("hide") && !isActive("show"));
    EXPECT_FLOAT_EQ(world.Part("forge")->Get<CanvasGroup>()->Alpha(), 1);
    EXPECT_FLOAT_EQ(world.Part("forge")->Transform().LocalScale().X, 1);

    // Taken before the taps and kept, because the same object must be switched on by "chest" and
    // off by "menu".
    const Ref<SceneObject> mark = world.Part("menuDot")->Children().front();
    world.Tap("chest");
    EXPECT_TRUE(mark->IsActive());
    world.Tap("menu");
    EXPECT_FALSE(mark->IsActive());

    // The curtain keeps every press away until it has gone.
    world.Tap("load");
    world.Step(0.5f);
    // The difference is what matters: the tap under the curtain adds nothing, and the same tap
    // after the curtain has gone adds one.
    const int presses = gallery->Presses;
    world.Tap("start");
    EXPECT_EQ(gallery->Presses, presses);
    world.Step(4);
    world.Tap("start");
    EXPECT_EQ(gallery->Presses, presses + 1);

    // Time runs again for the scrolling part, and for whatever test comes next.
    Clock::SetTimeScale(1);
    world.Tap("last");
    world.Step(1);
    const RectTransform& list = *RectOf(*world.Part("list"));
    // BoundsIn brings the item into the list's own coordinates, so its centre can be compared with
    // the visible rectangle. It lies inside once the list has scrolled far enough.
    EXPECT_TRUE(list.LocalRect().Contains(RectOf(*world.Part("item9"))->BoundsIn(list).Center()));
}
// A 16:9 screen with a mouse, then a 4:3 and a very wide one with a finger, so both branches of
// Send are used.
INSTANTIATE_TEST_SUITE_P(Screens, GalleryScene,
                         testing::Values(Player{{1920, 1080}, false}, Player{{1440, 1080}, true},
                                         Player{{2560, 1080}, true}));

TEST(GalleryCurtains, CoverAPausedGameAndGo) {
    GalleryWorld world({1920, 1080});
    world.Open();
    Clock::SetTimeScale(0);
    // Curtains that are hidden are inactive, so they must be asked for explicitly.
    for (const Ref<BaseSceneFaderAnimation>& curtain : FindAll<BaseSceneFaderAnimation>(Inactive::Include)) {
        SCOPED_TRACE(curtain->Owner().Name());
        int calls = 0;
        // The second round starts from what HideImmediately left behind and shows whether the
        // curtain can be used again.
        for (int round = 0; round < 2; ++round) {
            curtain->Show(world.Count(calls));
            EXPECT_TRUE(world.StepUntil([&] { return calls == 1; }, 3));
            EXPECT_TRUE(IsCovered(*curtain));
            // Both waits look for exactly 1, so this relies on Count starting the tally anew for
            // the second callback.
            curtain->Hide(world.Count(calls));
            EXPECT_TRUE(world.StepUntil([&] { return calls == 1; }, 3));
            EXPECT_FALSE(IsCovered(*curtain));
            // No frame runs between the call and the check, so the immediate variants have to
            // change the picture at once.
            curtain->ShowImmediately();
            EXPECT_TRUE(IsCovered(*curtain));
            curtain->HideImmediately();
            EXPECT_FALSE(IsCovered(*curtain));
        }
    }
    Clock::SetTimeScale(1);
}

/// Set CINDERHOLD_PICTURES to a folder to look at the gallery and the curtains there.
TEST(GalleryPictures, OnEveryScreen) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    for (const Vector2Int size : {Vector2Int{1920, 1080}, Vector2Int{1440, 1080}, Vector2Int{2560, 1080}}) {
        GalleryWorld world(size);
        const engine::Window window(*world.Window, {.Title = "Gallery", .Size = size});
        world.Open();
        const auto wait = [&](float seconds) {  // in few frames: each is drawn
            // A wait of 0.8 seconds becomes four frames of 0.2 seconds.
            for (int i = 0; i < 4; ++i) world.Frame(seconds / 4);
        };
        const auto save = [&](const std::string& name) {
            // The width keeps the screens apart, as in "gallery1920.png".
            const std::string file = name + std::to_string(size.X) + ".png";
            EXPECT_TRUE(Drawing::SaveScreenshot(std::filesystem::path(folder) / file));
        };
        // A point on the button, 70 to the left of its centre, whose drawn colour must be the
        // palette's "signal".
        const Vector2 corner = world.PlaceOf("start") + Vector2{-70, 0};
        EXPECT_EQ(Drawing::TakePicture()->PixelAt(static_cast<int>(corner.X), static_cast<int>(corner.Y)).HexRgb(),
                  Palette::Find("signal")->HexRgb());
        // Without a folder the test ends after the pixel check on the first screen. The lines
        // below need the folder, since save builds a path from it.
        if (!folder) break;

        for (const char* button : {"show", "timers", "hit", "chest", "noPanels", "widen", "breathe"}) world.Tap(button);
        wait(0.8f);
        save("gallery");
        const Ref<SceneFaderController> curtain = Find<SceneFaderController>();
        curtain->Show();
        wait(0.5f);
        curtain->SetLoadPercent(62);
        save("curtain");
        curtain->HideImmediately();
        for (const Ref<BaseSceneFaderAnimation>& kind : FindAll<BaseSceneFaderAnimation>(Inactive::Include)) {
            kind->Show();
            // Stops part of the way through the animation, to show how the curtain looks while it
            // closes.
            wait(0.3f);
            save("half" + kind->Owner().Name());
            kind->HideImmediately();
        }
    }
}

}  // namespace
}  // namespace game

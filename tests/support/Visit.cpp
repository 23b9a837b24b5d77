/*
 * Plays the whole game for a test the way a player does, with fingers on a screen that nobody
 * sees. Open and Close enclose one run of the program, and ComeBack and BreakDown join two runs
 * over the same data folder. Waiting, walking and pressing pass through Frame, which finishes
 * background work first. Elements and things are found by name; most disappointments become gtest
 * failures and let the test go on, while an absent hero or an unknown resource throws.
 */
#include "support/Visit.h"

#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "engine/data/Prefs.h"
#include "engine/drawing/Drawing.h"
#include "engine/http/HttpClient.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/pointer/EventSystem.h"
#include "engine/interface/pointer/PointerRaycaster.h"
#include "engine/scene/Application.h"
#include "engine/tasks/Worker.h"
#include "engine/time/ClockControl.h"
#include "game/core/SceneMessages.h"
#include "game/device/quality/AdaptivePerformanceController.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/guidance/features/IFeatureUnlockPresenter.h"
#include "game/loot/LootableController.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherSdk.h"
#include "game/story/cutscenes/CutscenesSaveHandler.h"
#include "game/tasks/ITaskProvider.h"
#include "support/TestWorld.h"

#include <chrono>
#include <thread>

namespace game {

namespace {

/// "Panel/Start" also fits when other objects lie between the two.
bool Fits(const SceneObject& object, std::string_view path) {
    // Reads the path from its end: the last name must be the object's own, and the rest must fit
    // something above it. Each ancestor is tried, so for "Window/Panel/Start" a nearer Panel
    // outside the Window doesn't hide a farther one within it.
    const size_t slash = path.rfind('/');
    // Without a slash, npos + 1 wraps to 0 and the whole path is the name.
    if (object.Name() != path.substr(slash + 1)) return false;
    if (slash == std::string_view::npos) return true;
    for (Ref<SceneObject> above = object.Parent(); above; above = above->Parent()) {
        if (Fits(*above, path.substr(0, slash))) return true;
    }
    return false;
}

// Takes the first fit in the order of FindAll, and gives an empty Ref when nothing fits.
Ref<RectTransform> Shown(std::string_view path) {
    for (const Ref<RectTransform>& element : FindAll<RectTransform>()) {
        if (Fits(element->Owner(), path)) return element;
    }
    return {};
}

Vector2 MiddleOf(const RectTransform& element) {
    const std::array<Vector3, 4> corners = element.WorldCorners();
    const Canvas* canvas = element.Canvas();
    // Corners 0 and 2 lie opposite each other, so half their sum is the middle, even of a turned
    // element.
    return ToScreen(canvas ? canvas->CameraInUse() : Ref<Camera>(), (corners[0] + corners[2]) / 2);
}

// The tree's own root counts as in it.
bool IsIn(const SceneObject& object, const SceneObject& tree) {
    for (const SceneObject* above = &object; above; above = above->Parent().Get()) {
        if (above == &tree) return true;
    }
    return false;
}

/// Empty when a press on that pixel reaches the element.
std::string WhyUnreachable(const SceneObject& element, Vector2 pixel) {
    if (!EventSystem::Current()) return "the scene has no EventSystem";
    const Ref<Graphic> hit = PointerRaycaster::Hit(pixel);
    if (!hit) return "nothing takes presses there (is it off the screen, or without a PointerRaycaster?)";
    // A hit on something inside the element, such as the label of a button, counts as the element.
    return IsIn(hit->Owner(), element) ? "" : "\"" + hit->Owner().Name() + "\" lies over it";
}

/// Where a thumb steers: an open panel keeps presses for itself.
Vector2 PlaceForThumb(Vector2 screen) {
    // On a screen of 1000 x 2000 the thumb goes to 270, 540, or to 500, 540 when something takes
    // presses there.
    const Vector2 atTheLeft = screen * 0.27f;
    return PointerRaycaster::Hit(atTheLeft) ? Vector2{screen.X * 0.5f, atTheLeft.Y} : atTheLeft;
}

// Height is left out: 0, 5, 0 and 3, 0, 4 are 5 apart.
float DistanceOnGround(Vector3 a, Vector3 b) { return Distance(Vector2{a.X, a.Z}, Vector2{b.X, b.Z}); }

Ptr<ResourceData> ResourceByName(const IResourceDataRepository& catalogue, std::string_view name) {
    for (const Ptr<ResourceData>& resource : catalogue.Resources()) {
        if (resource->Name == name) return resource;
    }
    throw std::invalid_argument("There is no resource " + std::string(name));
}

}  // namespace

Visit::Visit(VisitOptions options) : _options(std::move(options)) {
    // The game draws and sounds as on a machine without screen and loudspeaker.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    // The last argument, 0, lets a driver that is already set in the environment win.
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    Open();
}

Visit::~Visit() { Close(); }

void Visit::Open() {
    engine::detail::ClockControl::UseVirtualTime(true);
    // Set anew at each Open, because EndProgram clears it. Requests to other hosts get an empty
    // success, so the outcome doesn't depend on a network.
    HttpClient::Instead = [](const HttpRequest& request) -> std::optional<HttpResponse> {
        if (request.Url.starts_with("http://127.0.0.1:")) return std::nullopt;  // a server of the test
        return HttpResponse{.Result = HttpResult::Success, .Status = 204};
    };
    if (!_options.Content.empty()) AssetStore::Current().AddRoot(_options.Content);
    // The exchange empties the asked scene, so only the first opening asks for it; those of
    // ComeBack and BreakDown don't.
    Application::Start({.Headless = !_options.HasPictures,
                        .WindowSize = _options.Size,
                        .AskedScene = std::exchange(_options.Scene, {}),
                        .Adverts = _options.Adverts});
    if (_options.HasTestScenes) AssetStore::Current().AddRoot("tests/content");
    FrameLoop::Current()->DrawsPictures = false;  // but for those that are saved
    // Arrive waits for this count to grow.
    ProjectContainer().Resolve<IMessagingService>().Subscribe<OnFadeHidedMessage>(Bind([this] { ++_arrivals; }),
                                                                                  SubscriptionType::Permanent);
    if (!_options.HasQuests) LeaveOutQuests();
    if (!_options.HasFilms) LeaveOutFilms();
    // Pictures as on a good machine, however slow this one draws them.
    if (_options.HasPictures) ProjectContainer().Resolve<AdaptivePerformanceController>().SetQualityLevelSettings(2);
    // Such a server answers in real time, within 10 s.
    for (int i = 0; i < 20'000 && !PublisherSdk::initialized; ++i) {
        Play(FrameSeconds());
        // Virtual frames take little real time, so each turn also sleeps: 20,000 turns of 1 ms
        // leave the server at least 20 s.
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    Arrive();
}

void Visit::LeaveOutQuests() {
    // Hands the provider an empty list after each loaded scene, not just once, so a change of
    // scene is covered too.
    ProjectContainer().Resolve<IMessagingService>().Subscribe<SceneLoadedMessage>(
        Bind([] { ProjectContainer().Resolve<ITaskProvider>().Setup({}, "home"); }), SubscriptionType::Permanent);
}

void Visit::LeaveOutFilms() {
    ProjectContainer().Resolve<IMessagingService>().Subscribe<SceneLoadedMessage>(
        Bind([] {
            // The films aren't blocked but marked as already shown. A new film has to be added
            // here by its name.
            for (const char* film : {"landing", "flight", "portal"})
                ProjectContainer().Resolve<ICutscenesSaveHandler>().MarkShowed(film);
        }),
        SubscriptionType::Permanent);
}

void Visit::Close() {
    // Read before EndProgram resets the clocks and set again after it, so the next run goes on
    // from the moment this one ended.
    const DateTime now = DateTime::UtcNow();
    EndProgram();
    engine::detail::ClockControl::SetDate(now);
}

void Visit::ComeBack(TimeSpan later) {
    Close();
    // The date moves between the two runs, so the game finds the gap at its start: closed at 10:00
    // and 8 hours later, it opens at 18:00.
    engine::detail::ClockControl::SetDate(DateTime::UtcNow() + later);
    Open();
}

// Plays a sudden end of the program: the next run finds the files as they are at this call.
// Whatever is written later, by afterwards or by Close, is lost with the folder that the copy
// replaces.
void Visit::BreakDown(const std::function<void()>& afterwards) {
    Worker::Drain();  // a copy while it writes would be no moment in time
    const std::filesystem::path folder = Files::DataFolder();
    // Beside the data folder, not in it, or the copy would have to contain itself. It also stays
    // on the same file system, as a rename needs.
    const std::filesystem::path onDisk = folder.string() + "-on-disk";
    std::filesystem::create_directories(folder);  // nothing may have reached it yet
    std::filesystem::remove_all(onDisk);
    std::filesystem::copy(folder, onDisk, std::filesystem::copy_options::recursive);
    if (afterwards) afterwards();
    Close();
    std::filesystem::remove_all(folder);
    std::filesystem::rename(onDisk, folder);
    // The settings in memory may hold what was just thrown away, so they are read again before the
    // game starts.
    Prefs::Reload();
    Open();
}

void Visit::Frame() {
    Worker::Drain();  // a frame lasts as long as its work, or every run would play out differently
    FrameLoop::Current()->Frame(FrameSeconds());
    if (_options.AfterFrame) _options.AfterFrame();
}

void Visit::Play(double seconds) {
    // The small margin keeps rounding from adding a frame, so Play(FrameSeconds()) runs exactly
    // one.
    const double end = Clock::Now(ClockKind::Unscaled) + seconds;
    while (Clock::Now(ClockKind::Unscaled) < end - 1e-6) Frame();
}

bool Visit::PlayUntil(const std::function<bool()>& condition, double atMost) {
    // Counts seconds of the game's clock, not real ones.
    const double end = Clock::Now(ClockKind::Unscaled) + atMost;
    while (!condition()) {
        if (Clock::Now(ClockKind::Unscaled) >= end) return false;
        Frame();
    }
    return true;
}

void Visit::Arrive() {
    // Compares counts, so an earlier arrival doesn't satisfy this wait.
    const int before = _arrivals;
    EXPECT_TRUE(PlayUntil([&] { return _arrivals > before; }, 30)) << "The curtain is still up after 30 s";
}

PlayerCharacterController& Visit::Hero() {
    const auto hero = Find<PlayerCharacterController>();
    if (!hero) throw std::logic_error("There is no hero in the scene " + std::string(Scenes::ActiveName()));
    return *hero;
}

Ref<SceneObject> Visit::Thing(std::string_view name) {
    for (const Ref<Transform>& each : FindAll<Transform>()) {
        if (each->Owner().Name() == name) return each->Owner();
    }
    return {};
}

Path Visit::WayTo(Vector3 place) {
    std::optional<Path> found;
    const auto eye = New<Object>();  // an answer that comes too late finds nobody
    Navigation::Current()->RequestPath(Hero().GetPosition(), place,
                                       Bind(eye.Get(), [&found](const Path& path) { found = path; }));
    PlayUntil([&] { return found.has_value(); });
    // Without an answer in time the caller gets an empty Path rather than a failure.
    return found.value_or(Path());
}

// Holds a thumb down and steers from corner to corner, once a frame. It gives up without a failure
// when isStopped says so or the hero is gone; otherwise it checks at the end where she stands.
void Visit::WalkTo(Vector3 place, float near, const std::function<bool()>& isStopped) {
    const Ref<PlayerCharacterController> hero(Hero());
    const Path way = WayTo(place);
    // Without a way she heads straight for the place.
    std::vector<Vector3> corners = way.Found ? way.Corners : std::vector<Vector3>();
    // The place itself comes last, even where the way ends beside it.
    corners.push_back(place);

    const Vector2 thumb = PlaceForThumb(Vector2(_options.Size));
    const float reach = static_cast<float>(_options.Size.Y) * 0.2f;
    TestHand hand = Hand();
    hand.Press(thumb);
    Play(FrameSeconds());
    bool hasStopped = false;
    for (const Vector3& corner : corners) {
        // Compares addresses, not values, so an earlier corner at the same spot isn't taken for
        // the last. Corners on the way need to be passed within 0.3.
        const float close = &corner == &corners.back() ? near : 0.3f;
        // The condition also steers, as it is asked before each frame. The limit holds for each
        // corner and is enough at one unit a second; when it runs out she turns to the next
        // corner, and the check at the end tells.
        PlayUntil(
            [&] {
                // Stays true once set, so the remaining corners end at once.
                hasStopped |= !hero || (isStopped && isStopped());
                if (hasStopped) return true;
                const Vector3 rest = corner - hero->GetPosition();
                if (DistanceOnGround(corner, hero->GetPosition()) <= close) return true;
                // She eases off before the end: out of full run she would slide on past it.
                const float force = std::clamp(DistanceOnGround(place, hero->GetPosition()), 0.3f, 1.f);
                // With 3, 4 on the ground still to go, a screen 1000 high and full force, the
                // thumb moves by 120, 160. Half a unit before the place it moves half as far.
                hand.Move(thumb + Vector2{rest.X, rest.Z}.Normalized() * reach * force);
                return false;
            },
            way.Length + 5);
    }
    hand.Release(thumb);
    Play(FrameSeconds());
    if (hasStopped || !hero) return;
    const Vector3 end = hero->GetPosition();
    // The extra 0.5 allows for sliding on after the thumb is lifted.
    EXPECT_LE(DistanceOnGround(place, end), near + 0.5f)
        << "On the way to " << place.X << ", " << place.Z << " she came to " << end.X << ", " << end.Z;
}

std::vector<Ref<LootableController>> Visit::Standing(std::string_view name) {
    std::vector<Ref<LootableController>> found = FindAll<LootableController>();
    std::erase_if(found, [name](const Ref<LootableController>& thing) {
        return thing->Owner().Name() != name || thing->IsDestroyed();
    });
    const Vector3 hero = Hero().GetPosition();
    // Nearest first, so the front one is the shortest walk as the crow flies.
    std::ranges::sort(found, {}, [hero](const Ref<LootableController>& thing) {
        return Distance(thing->Owner().Transform().Position(), hero);
    });
    return found;
}

// Walks up and waits, without any press: the breaking is left to the game. A thing that has
// vanished counts as broken.
void Visit::Break(const Ref<LootableController>& thing) {
    WalkTo(thing->GetClosestPoint(Hero().GetPosition()), 1);
    EXPECT_TRUE(PlayUntil([&thing] { return !thing || thing->IsDestroyed(); })) << "It still stands";
}

Ref<RectTransform> Visit::Element(std::string_view path) {
    const Ref<RectTransform> element = Shown(path);
    EXPECT_TRUE(element) << "No element \"" << path << "\" is shown";
    return element;
}

bool Visit::IsShown(std::string_view path) { return Shown(path) != nullptr; }
std::string Visit::TextOf(std::string_view path) {
    // An absent element has already been reported by Element, so the check for the label stays
    // silent then.
    const Ref<RectTransform> element = Element(path);
    const Ref<Label> label = element ? element->Owner().Get<Label>() : nullptr;
    EXPECT_TRUE(label || !element) << "\"" << path << "\" has no label";
    return label ? std::string(label->Text()) : std::string();
}
// Reports no failure, unlike Press, and so can serve as a condition for PlayUntil.
bool Visit::CanPress(std::string_view path) {
    const Ref<RectTransform> element = Shown(path);
    return element && WhyUnreachable(element->Owner(), MiddleOf(*element)).empty();
}

void Visit::CloseNews() {
    constexpr std::string_view Close = "FeatureUnlockWindow/Close";
    const auto comes = [&](double atMost) { return PlayUntil([&] { return IsShown(Close); }, atMost); };
    constexpr double LongestTalk = 20;  // they wait for its end
    // Closing one window may bring the next, so this goes on until 3 s pass without one and no
    // unlock is in progress. While one is, it waits up to 20 s more.
    while (comes(3) || (Get<IFeatureUnlockPresenter>().IsUnlockInProgress() && comes(LongestTalk))) {
        Play(1);
        Press(Close);
        Play(1);
    }
}

void Visit::Press(std::string_view path) {
    const Ref<RectTransform> element = Element(path);
    if (!element) return;
    const Vector2 place = MiddleOf(*element);
    if (const std::string reason = WhyUnreachable(element->Owner(), place); !reason.empty()) {
        ADD_FAILURE() << "\"" << path << "\" can't be pressed: " << reason;
        return;
    }
    TestHand hand = Hand();
    // Press and release get a frame each, so the game sees them one after the other.
    hand.Press(place);
    Play(FrameSeconds());
    hand.Release(place);
    Play(FrameSeconds());
}

// Uses the game's own Input; with one made for the hand, the game would see no touch.
TestHand Visit::Hand() { return {Get<Screen>(), Ptr<Input>(Get<Input>())}; }
Vector2 Visit::PlaceOf(std::string_view path) { return MiddleOf(*Element(path)); }

void Visit::Give(std::string_view resource, int count) {
    Get<IResourcesService>().AddResource(ResourceByName(Get<IResourceDataRepository>(), resource), count);
}

// An unknown name throws instead of counting as 0.
int Visit::CountOf(std::string_view resource) { return Get<IResourcesService>().GetResourceCount(Resource(resource)); }
Ptr<ResourceData> Visit::Resource(std::string_view name) {
    return ResourceByName(Get<IResourceDataRepository>(), name);
}

void Visit::GiveCutter(int level) { Get<IToolProgressService>().SetLevel(level); }

void Visit::SavePicture(const std::filesystem::path& file) {
    // A bare file name has no parent, and there is no folder to create.
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    EXPECT_TRUE(Drawing::SaveScreenshot(file)) << file;
}

}  // namespace game

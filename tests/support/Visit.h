#pragma once

#include "engine/navigation/Navigation.h"
#include "engine/phone/AdvertPlay.h"
#include "engine/scene/Scenes.h"
#include "support/LogWatch.h"
#include "support/TestHand.h"

namespace game {

struct VisitOptions {
    std::string Scene = {};  // empty: where the player was
    Vector2Int Size{1920, 1080};
    bool HasPictures = false;  // for SavePicture
    int FramesPerSecond = 60;
    bool HasTestScenes = false;          // those in tests/content, beside the game's own
    std::filesystem::path Content = {};  // its files take the place of the game's own
    bool HasQuests = false;              // their hints take the camera away from whatever else is tested
    bool HasFilms = false;               // else she has seen them all
    AdvertPlay Adverts = AdvertPlay::Reward;
    std::function<void()> AfterFrame = {};  // for who watches or listens all along
};

/// A player's visit to the real game, with its own content and a clock that only the test moves. Each test begins as a
/// new player; what she did is kept for later visits in the same test.
///
///     Visit visit;                 // she has arrived and can act
///     visit.Give("Wood", 30);
///     visit.WalkTo({-10, 0, 5});
///     visit.Press("Panel/Start");  // an element of the interface, where she sees it
///     visit.Play(20);
///     visit.ComeBack();            // closes the game and opens it again
///
/// An error in the log fails the test: say ExpectError before one that should come.
class Visit {
public:
    explicit Visit(VisitOptions options = {});
    ~Visit();
    Visit(const Visit&) = delete;
    Visit& operator=(const Visit&) = delete;

    /// A service of the scene, else of the project.
    template <class T>
    T& Get() {
        return Scenes::ActiveContainer().Resolve<T>();
    }

    void Play(double seconds);
    /// False when it didn't come true within so many seconds of play.
    bool PlayUntil(const std::function<bool()>& condition, double atMost = 10);
    /// Until the curtain has gone after a change of scenes that is under way.
    void Arrive();
    /// The game is closed, and opened again after that time.
    void ComeBack(TimeSpan later = TimeSpan::FromSeconds(1));
    /// The power fails: what hasn't reached the disk is lost. So is what comes afterwards, for who wants to compare.
    void BreakDown(const std::function<void()>& afterwards = {});
    void ExpectError(std::string text) { _log.ExpectError(std::move(text)); }

    PlayerCharacterController& Hero();
    /// What stands in the scene, by its name on the map. May be none.
    static Ref<SceneObject> Thing(std::string_view name);
    /// Around what stands in the way. Not found: there is none.
    Path WayTo(Vector3 place);
    /// Steers her there by thumb, around what stands in the way. Fails the test when she doesn't get that near, unless
    /// she has a reason to stop before: that one, or a flight to another scene.
    void WalkTo(Vector3 place, float near = 0.3f, const std::function<bool()>& isStopped = {});
    /// What she can break, by its name on the map. The nearest first, so that she needn't run to and fro.
    std::vector<Ref<LootableController>> Standing(std::string_view name);
    /// She goes there and stops; the rest comes by itself. Fails the test when it still stands then.
    void Break(const Ref<LootableController>& thing);

    /// An element that is shown, by its name or by names on the way down to it: "Panel/Start". Fails the test when
    /// there is none.
    Ref<RectTransform> Element(std::string_view path);
    bool IsShown(std::string_view path);
    /// What the label there says.
    std::string TextOf(std::string_view path);
    /// False for what is shown, but beyond the screen's edge or below something else.
    bool CanPress(std::string_view path);
    /// Taps its middle. Fails the test when something else would get the press.
    void Press(std::string_view path);
    /// Closes the windows that present new features.
    void CloseNews();
    /// Fingers and keys, for all other gestures.
    TestHand Hand();
    /// The pixel in the middle of an element, for them.
    Vector2 PlaceOf(std::string_view path);

    /// By the name in `content/Resources`.
    void Give(std::string_view resource, int count);
    int CountOf(std::string_view resource);
    Ptr<ResourceData> Resource(std::string_view name);
    /// As if she had found it and improved it to that level.
    void GiveCutter(int level = 1);

    void SavePicture(const std::filesystem::path& file);

private:
    void Frame();
    void Open();
    void LeaveOutQuests();
    void LeaveOutFilms();
    void Close();
    double FrameSeconds() const { return 1.0 / _options.FramesPerSecond; }

    VisitOptions _options;
    LogWatch _log;
    int _arrivals = 0;
};

}  // namespace game

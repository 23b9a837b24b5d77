/*
 * Plays a raid's opening in two parts and notes each as shown, the film in the cutscene save and
 * the camera's look round in the raid's save. SceneLoadedMessage starts one coroutine that plays
 * the film, waits for the curtain to go and then sends the camera out. The task window is hidden
 * at the start if a film is due, and asked back after it.
 */
#include "engine/scene/Application.h"
#include "game/core/InputEvents.h"
#include "game/core/SceneMessages.h"
#include "game/entities/character/CameraEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/story/cutscenes/CutscenesSaveHandler.h"
#include "game/story/video/VideoPlayerProjectProxy.h"
#include "game/tasks/TaskEvents.h"

namespace game {

/// Shows her what she came for: on the way the raid's film, once in her life, and when she has landed, once a visit,
/// the ways by which enemies will come and the Heart. Meanwhile her task lays its trail.
class TowerDefenseStartCutsceneTrigger final : public Component {
public:
    struct Services : Dependencies {
        Ref<TowerDefenseRaidSaveHandler> Save;
        Ref<TowerDefenseRaidHandler> Raid;
        Ref<IMessagingService> Messages;
        Ref<ICutscenesSaveHandler> Seen;
        Optional<VideoPlayerProjectProxy> Films;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnEnable() override {
        _curtain.Hear<SceneLoadedMessage>(*_services.Messages, Bind(this, [this] { Play().Forget(); }));
        // Kept as a flag, since the curtain may go before the coroutine comes to wait for it; that
        // wait then finds it set.
        _curtain.Hear<OnFadeHidedMessage>(*_services.Messages, Bind(this, [this] { _isCurtainGone = true; }));
    }
    /// The first task is told after the film, not below it.
    void OnStart() override {
        if (!FilmToCome().empty()) EventHolder<TaskWindowHideRequest>::CallEvent({TaskWindowRequester});
    }
    void OnDisable() override { _curtain.Clear(); }
    REFLECT(TowerDefenseStartCutsceneTrigger)

private:
    Task<> Play() {
        if (!_services.Raid->RaidInfo()) co_return;
        if (const std::string film = FilmToCome(); !film.empty()) {
            // Marked only on a true result; otherwise the film is still due on the next visit.
            if (co_await _services.Films->PlayUnderCurtainAsync(film)) _services.Seen->MarkShowed(film);
            // Outside the condition above: the window hidden in OnStart has to come back whether
            // or not the film was played.
            EventHolder<TaskWindowShowRequest>::CallEvent({TaskWindowRequester});
            Application::BeginPlay();
        }
        co_await Until([this] { return _isCurtainGone; });
        TowerDefenseRaidSaveData& visit = _services.Save->Data();
        const std::vector<Ref<Transform>> sights = Sights();
        // Emptiness is tested first, so that a visit without sights doesn't use up its one
        // showing. The exchange sets the flag and gives back the old value, so a second pass ends
        // here.
        if (sights.empty() || std::exchange(visit.IsEnemyOutpostIntroShown, true)) co_return;
        // Saved before the camera leaves: a look that is broken off counts as shown.
        _services.Save->Save();
        _control.Take();  // she doesn't see where she would go
        EventHolder<CameraEvents::OnShowAsked>::CallEvent(
            {.Places = sights, .Pace = 2, .WhenBack = Bind(this, [this] { _control.Release(); })});
    }

    std::string FilmToCome() const {
        const Ptr<TowerDefenseRaidInfo> raid = _services.Raid->RaidInfo();
        return _services.Films && raid && !_services.Seen->Shown(raid->IntroVideoId) ? raid->IntroVideoId : "";
    }

    // The Heart comes last, and not twice if it is a focus point already: A, B and heart H give A,
    // B, H, while A, H stays as it is.
    std::vector<Ref<Transform>> Sights() const {
        std::vector<Ref<Transform>> sights = _services.Raid->CutsceneFocusPoints();
        const Ref<Transform> heart = _services.Raid->FinalEnemyBaseTransform();
        if (heart && std::ranges::find(sights, heart) == sights.end()) sights.push_back(heart);
        return sights;
    }

    static constexpr const char* TaskWindowRequester = "the raid's film";
    Services _services;
    Subscriptions _curtain;
    HeroControl _control{"the first look at a raid"};
    bool _isCurtainGone = false;
};
REGISTER_TYPE(TowerDefenseStartCutsceneTrigger);

}  // namespace game

/*
 * Plays a raid's opening in two parts, driven by two messages: the loaded scene starts the
 * coroutine, and the vanished curtain lets it go on to the camera tour. The film is remembered in
 * the cutscene save, the tour in the save of the visit, so each is skipped on its own.
 * Subscriptions last only while the component is enabled.
 */
#include "engine/scene/Application.h"
#include "game/core/InputEvents.h"
#include "game/core/SceneMessages.h"
#include "game/entities/character/CameraEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/towerdefense/TowerDefenceRaidSaveHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/story/cutscenes/CutscenesSaveHandler.h"
#include "game/story/video/VideoPlayerProjectProxy.h"

namespace game {

/// Shows her what she came for: on the way the raid's film, once in her life, and when she has landed the Heart and the
/// ways in, once a visit. Meanwhile her task lays its trail.
class TowerDefenceStartCutsceneTrigger final : public Component {
public:
    struct Services : Dependencies {
        Ref<TowerDefenceRaidSaveHandler> Save;
        Ref<TowerDefenseRaidHandler> Raid;
        Ref<IMessagingService> Messages;
        Ref<ICutscenesSaveHandler> Seen;
        Optional<VideoPlayerProjectProxy> Films;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnEnable() override {
        _curtain.Hear<SceneLoadedMessage>(*_services.Messages, Bind(this, [this] { Play().Forget(); }));
        // Kept as a flag, since the curtain may be gone before Play gets to its wait.
        _curtain.Hear<OnFadeHidedMessage>(*_services.Messages, Bind(this, [this] { _isCurtainGone = true; }));
    }
    void OnDisable() override { _curtain.Clear(); }
    REFLECT(TowerDefenceStartCutsceneTrigger)

private:
    Task<> Play() {
        const Ptr<TowerDefenseRaidInfo> raid = _services.Raid->RaidInfo();
        if (!raid) co_return;
        const std::string& film = raid->IntroVideoId;
        if (_services.Films && !film.empty() && !_services.Seen->Shown(film)) {
            // Marked only if the player reports success; otherwise the film gets another chance on
            // the next visit.
            if (co_await _services.Films->PlayUnderCurtainAsync(film)) _services.Seen->MarkShowed(film);
            Application::BeginPlay();
        }
        co_await Until([this] { return _isCurtainGone; });
        TowerDefenseRaidSaveData& visit = _services.Save->Data();
        const std::vector<Ref<Transform>> sights = Sights();
        // The order matters: with nothing to show, the visit isn't marked. Otherwise exchange sets
        // the mark and tells whether it was set before.
        if (sights.empty() || std::exchange(visit.IsEnemyOutpostIntroShown, true)) co_return;
        _services.Save->Save();
        // Given back by WhenBack below, once the camera has returned.
        _control.Take();  // she doesn't see where she would go
        EventHolder<CameraEvents::OnShowAsked>::CallEvent(
            {.Places = sights, .WhenBack = Bind(this, [this] { _control.Release(); })});
    }

    std::vector<Ref<Transform>> Sights() const {
        std::vector<Ref<Transform>> sights = _services.Raid->CutsceneFocusPoints();
        const Ref<Transform> heart = _services.Raid->FinalEnemyBaseTransform();
        // The Heart comes first unless the raid's list has it already: A, B becomes Heart, A, B,
        // while A, Heart, B stays as it is.
        if (heart && std::ranges::find(sights, heart) == sights.end()) sights.insert(sights.begin(), heart);
        return sights;
    }

    Services _services;
    Subscriptions _curtain;
    HeroControl _control{"the first look at a raid"};
    bool _isCurtainGone = false;
};
REGISTER_TYPE(TowerDefenceStartCutsceneTrigger);

}  // namespace game

/*
 * Leads from the loading curtain into play, with or without a film. OnStart reads a due film
 * ahead, and SceneLoadedMessage starts it under the curtain; then she gets up, and input comes
 * back. If no film plays, the lifting of the curtain takes over the announcements. Both ways
 * publish OnFirstSight before FirstCutscenePlayed, and `_isPlaying` keeps them from doing it
 * twice.
 */
#include "engine/scene/Application.h"
#include "game/core/InputEvents.h"
#include "game/core/LevelEvents.h"
#include "game/core/SceneMessages.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/messaging/IMessagingService.h"
#include "game/story/cutscenes/CutsceneControl.h"
#include "game/story/cutscenes/CutscenesSaveHandler.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/story/video/VideoPlayerProjectProxy.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/UIEvents.h"

namespace game {

/// The film with which a place begins: the loading curtain lifts on it, and she gets up when it is over. Whatever
/// became of it, and also without one, the place learns when she can act.
class LevelStartCutsceneTrigger final : public Component {
public:
    struct Services : Dependencies {
        Ref<VideoPlayerProjectProxy> Films;
        Ref<ICutscenesSaveHandler> Seen;
        Ref<PlayerCharacterController> Hero;
        Ref<ITaskProvider> Tasks;
        Ref<IMessagingService> Messages;
    };
    void Construct(Services services) { _services = std::move(services); }

    // Both subscriptions are collected in `_curtain` and cleared in OnDisable, so that enabling
    // the component again doesn't make it hear each message twice.
    void OnEnable() override {
        _curtain.Hear<SceneLoadedMessage>(*_services.Messages, Bind(this, [this] {
            if (IsDue()) Play().Forget();
        }));
        _curtain.Hear<OnFadeHidedMessage>(*_services.Messages, Bind(this, [this] {
            // The curtain also lifts on a film, but then Play and GetUp publish these two
            // themselves, later.
            if (_isPlaying) return;
            _services.Messages->Publish(LevelEvents::OnFirstSight{});
            _services.Messages->Publish(LevelEvents::FirstCutscenePlayed{});
        }));
    }
    void OnStart() override {
        if (IsDue()) _services.Films->Prewarm(_videoId);
    }
    void OnDisable() override { _curtain.Clear(); }

private:
    // Asked twice, for reading ahead and for playing. Only the film's own run and a missing id
    // rule out a repeated one; that it was seen, or that quests were done, doesn't matter to it.
    bool IsDue() const {
        if (_isPlaying || _videoId.empty()) return false;
        // Whoever has done a quest here came long ago, when there may have been no film.
        const bool isNew = !_services.Seen->Shown(_videoId) && _services.Tasks->GlobalTaskIndex() == 1;
        return _isCutsceneRepeat || isNew;
    }

    Task<> Play() {
        // Set before the first wait, so that the curtain's message already finds it when the film
        // lets the curtain go.
        _isPlaying = true;
        HeroControl control("the first film");
        TalkPause talk("the first film");
        control.Take();
        talk.Take();
        const bool isSeen = co_await _services.Films->PlayUnderCurtainAsync(_videoId);
        // A film whose place was taken by another film or scene stays unmarked, so it can still be
        // due later. A repeated one needs no mark.
        if (isSeen && !_isCutsceneRepeat) _services.Seen->MarkShowed(_videoId);
        co_await GetUp(std::move(control));
        _isPlaying = false;
        Application::BeginPlay();
        _services.Messages->Publish(LevelEvents::FirstCutscenePlayed{});
    }

    // Takes over the control that Play took from the player and gives it back as its last step.
    // Until then at least 0.3 + 1.85 = 2.15 seconds pass, in which she lies and then stands up.
    Task<> GetUp(HeroControl control) {
        constexpr double LyingSeconds = 0.3, GettingUpSeconds = 1.85;
        _services.Hero->OnWrithingAction();
        EventHolder<UIEvents::OnCutsceneUIActivate>::CallEvent({});
        EventHolder<UIEvents::OnCinematicModeEnter>::CallEvent({});
        _services.Messages->Publish(LevelEvents::OnFirstSight{});
        co_await Seconds(LyingSeconds);
        _services.Hero->OnStandFromLieAction();
        co_await Seconds(GettingUpSeconds);
        co_await CutsceneControl::GiveInputBackAsync(std::move(control));
    }

    std::string _videoId;            // empty: no film
    bool _isCutsceneRepeat = false;  // at each arrival
    Services _services;
    Subscriptions _curtain;
    bool _isPlaying = false;

public:
    REFLECT(LevelStartCutsceneTrigger, _videoId, _isCutsceneRepeat)
};
REGISTER_TYPE(LevelStartCutsceneTrigger);

}  // namespace game

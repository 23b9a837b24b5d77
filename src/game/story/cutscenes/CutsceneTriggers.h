#pragma once

#include "game/core/InputEvents.h"
#include "game/story/dialogues/IDialogueService.h"

namespace game {

class CutsceneData;
class CutsceneManager;
class ICutscenesSaveHandler;

/// Starts a cutscene, and sees to it that the player has her hands free afterwards.
class CutsceneBaseTrigger : public Component {
public:
    void Construct(CutsceneManager& cutsceneManager, ICutscenesSaveHandler& cutscenesSaveHandler);

    const Ptr<CutsceneData>& Data() const { return _cutsceneData; }
    bool IsCutsceneAvailable() const;
    /// False when there is nothing to play.
    bool StartCutscene(const Ref<SceneObject>& parent = {});
    DECLARE_REFLECTION(CutsceneBaseTrigger)

protected:
    /// The player has control again, or gets it back in a moment.
    virtual void OnCutsceneCompleted() {}

private:
    void HandleEnd(bool isFinished);

    HeroControl _control{"a cutscene"};
    TalkPause _talk{"a cutscene"};
    Ptr<CutsceneData> _cutsceneData;
    Ref<CutsceneManager> _cutsceneManager;
    Ref<ICutscenesSaveHandler> _cutscenesSaveHandler;
};

/// When the hero walks into a place, or leaves it.
class CutsceneOnTrigger final : public CutsceneBaseTrigger {
public:
    Event<> OnCutsceneComplete;

    void FillUnset() override;
    void OnStart() override;
    DECLARE_REFLECTION(CutsceneOnTrigger, CutsceneBaseTrigger)

protected:
    void OnCutsceneCompleted() override;

private:
    void HandleInteraction();
    void StopWhenOver();

    Ref<PlayerInteractionTrigger> _interactionTrigger;
    bool _spawnCutsceneOnThisTransform = false;
    bool _isOnExit = false;
    Subscriptions _subscriptions;
};

}  // namespace game

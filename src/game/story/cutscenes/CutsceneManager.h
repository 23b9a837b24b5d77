#pragma once

#include "game/story/cutscenes/Cutscene.h"

namespace game {

class CutsceneData;

/// Plays the scene's cutscenes, one at a time.
class CutsceneManager final : public InstallerComponent {
public:
    struct CutscenePreset {
        Ptr<CutsceneData> Data;
        Optional<Cutscene> Played;     // in the scene: it goes when it was seen
        Ptr<Cutscene> PlayedTemplate;  // else: a copy for each time
        std::vector<Ref<SceneObject>> DeactivateDuringCutscene;
        DECLARE_REFLECTION(CutscenePreset)
    };

    void Install(Container& container) override;
    void Construct(Optional<SoundHandler> soundHandler) { _soundHandler = soundHandler; }

    /// With true when one begins, with false when it ends.
    Event<bool> OnCutsceneActivate;
    bool IsCutsceneActive() const { return _isActive; }

    /// None, with a warning, when there is nothing to play or another one plays. The end is told in any case, unless
    /// the scene goes.
    Ref<Cutscene> Start(const Ptr<CutsceneData>& data, const Cutscene::EndDelegate& onEnd,
                        const Ref<SceneObject>& parent = {});
    DECLARE_REFLECTION(CutsceneManager)

private:
    Ref<Cutscene> Find(const CutscenePreset& preset, const Ref<SceneObject>& parent) const;
    void HandleEnd(const CutscenePreset& preset, bool isFinished, const Cutscene::EndDelegate& onEnd);

    std::vector<CutscenePreset> _presets;
    Ref<SoundHandler> _soundHandler;
    bool _isActive = false;
};

}  // namespace game

/*
 * Plays one cutscene at a time, chosen from the presets by id. Start finds or creates it, switches
 * off the preset's objects, sets the music and hands the cutscene a callback that leads to
 * HandleEnd. HandleEnd undoes this, tells the listeners and calls the caller's onEnd last. Between
 * the two, _isActive turns further starts away.
 */
#include "game/story/cutscenes/CutsceneManager.h"

#include "game/audio/MusicController.h"
#include "game/audio/SoundHandler.h"
#include "game/story/cutscenes/CutsceneData.h"

namespace game {

DEFINE_REFLECTION(CutsceneData, NoBase, Id, CanRepeat, MuteGameMusicOnStart, ActiveMusicOnStart, ShowCurrentTaskOnEnd,
                  HideHud, CinematicMode, BlackScreenOnStart, BlackScreenOnEnd, BlockingPlayerOverlap, HasTalk)
REGISTER_TYPE(CutsceneData);
DEFINE_REFLECTION(CutsceneManager::CutscenePreset, NoBase, AS(Data, "Data"), AS(Played, "Cutscene"),
                  AS(PlayedTemplate, "Template"), DeactivateDuringCutscene)
DEFINE_REFLECTION(CutsceneManager, NoBase, _presets)
REGISTER_TYPE(CutsceneManager);

void CutsceneManager::Install(Container& container) { container.Bind<CutsceneManager>().Instance(*this); }

// An empty result means that nothing began, and onEnd won't be called then, so callers have to
// check it.
Ref<Cutscene> CutsceneManager::Start(const Ptr<CutsceneData>& data, const Cutscene::EndDelegate& onEnd,
                                     const Ref<SceneObject>& parent) {
    if (_isActive) {
        Log::Warning(Format("Cutscene - {0} can't begin while another one plays.", data->Id));
        return {};
    }
    // Compared by id, not by asset; of several presets with the same id the first one wins.
    const auto isIt = [&](const CutscenePreset& each) { return each.Data && each.Data->Id == data->Id; };
    const auto preset = std::ranges::find_if(_presets, isIt);
    const Ref<Cutscene> cutscene = preset == _presets.end() ? Ref<Cutscene>() : Find(*preset, parent);
    if (!cutscene) {
        Log::Warning(Format("Cutscene - {0} search failed!", data->Id));
        return {};
    }
    // Set only after the search succeeded, or a failed one would block all later starts.
    _isActive = true;
    for (const Ref<SceneObject>& object : preset->DeactivateDuringCutscene) {
        if (object) object->SetActive(false);
    }
    if (_soundHandler && data->MuteGameMusicOnStart) _soundHandler->MusicController().MuteMusic();
    if (_soundHandler && data->ActiveMusicOnStart) _soundHandler->ActiveMusic();
    // A copy, so the end doesn't depend on what becomes of _presets meanwhile.
    CutscenePreset played = *preset;
    played.Data = data;  // it ends as it began, whichever asset has this id, too
    cutscene->InitializeAndPlay(
        Bind(this, [this, played, onEnd](bool isFinished) { HandleEnd(played, isFinished, onEnd); }));
    EventHolder<CutsceneEvents::OnCutsceneStart>::CallEvent({data->Id});
    OnCutsceneActivate.RaiseGuarded(true);
    return cutscene;
}

Ref<Cutscene> CutsceneManager::Find(const CutscenePreset& preset, const Ref<SceneObject>& parent) const {
    // A placed cutscene goes before the template. With neither set the result is empty, and Start
    // reports a failed search.
    if (preset.Played || !preset.PlayedTemplate) return preset.Played;
    return Instantiate(*preset.PlayedTemplate, {.Parent = parent});
}

void CutsceneManager::HandleEnd(const CutscenePreset& preset, bool isFinished, const Cutscene::EndDelegate& onEnd) {
    if (_soundHandler) {
        _soundHandler->MusicController().UnmuteMusic();
        if (preset.Data->ActiveMusicOnStart) _soundHandler->MusicController().EndGachaMusic();
    }
    // Freed before the events and onEnd, so that whoever hears of the end can start the next
    // cutscene right there.
    _isActive = false;
    // Music and flag are already restored here; objects, events and onEnd are skipped.
    if (IsDoomed()) return;  // the whole scene goes
    for (const Ref<SceneObject>& object : preset.DeactivateDuringCutscene) {
        if (object) object->SetActive(true);
    }
    // A skipped cutscene counts as finished, too. One that was destroyed early raises just
    // OnCutsceneActivate, and its caller gets false.
    if (isFinished) EventHolder<CutsceneEvents::OnCutsceneComplete>::CallEvent({preset.Data->Id});
    OnCutsceneActivate.RaiseGuarded(false);
    onEnd(isFinished);
}

}  // namespace game

#pragma once

#include "game/core/InputEvents.h"

namespace game {

class CutsceneData;

/// Takes the game out of the player's hands while she is told something, and gives it back whatever happens: who was to
/// clear the stage may have gone, or be busy with another window.
struct CutsceneControl {
    static void Take(const CutsceneData& data);
    static Task<> GiveBackAsync(Ptr<CutsceneData> data, HeroControl control);
    /// With the bars, if there are any: for scenes that are directed by hand.
    static Task<> GiveInputBackAsync(HeroControl control);
    /// Until the whole screen is black. Whoever asks for it also asks for light again (UIEvents::OnFadeOut).
    static Task<> DarkenAsync();
};

}  // namespace game

/*
 * Binds the choice service for every scene that has this installer, and the display, cutscene and
 * hand objects only where the scene has set them, so whoever asks for one of these three must
 * reckon with its absence.
 */
#include "game/ui/hud/HudInstaller.h"

#include "game/progression/choices/ChoiceService.h"
#include "game/ui/hud/CutsceneUIController.h"
#include "game/ui/hud/HandTutorial.h"
#include "game/ui/hud/InGameUIController.h"

namespace game {

DEFINE_REFLECTION(HudInstaller, NoBase, _inGame, _cutscene, _hand)
REGISTER_TYPE(HudInstaller);

void HudInstaller::Install(Container& container) {
    container.Bind<IChoiceService>().To<ChoiceService>().Single();
    if (_inGame) container.Bind<InGameUIController>().Instance(*_inGame);
    if (_cutscene) container.Bind<CutsceneUIController>().Instance(*_cutscene);
    if (_hand) container.Bind<HandTutorial>().Instance(*_hand);
}

}  // namespace game

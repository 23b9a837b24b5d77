/*
 * Watches whether the character fights and tells the music controller of changes, calming it after
 * a pause without fighting or at once on disabling.
 */
#include "game/entities/character/views/MusicCharacterView.h"

#include "game/audio/MusicController.h"
#include "game/audio/SoundHandler.h"

namespace game {

DEFINE_REFLECTION(MusicCharacterView, NoBase, _secondsToCalm)
REGISTER_TYPE(MusicCharacterView);

void MusicCharacterView::OnUpdate() {
    if (!IsItInited()) return;
    if (Model->IsFighting()) {
        _lastFight = Clock::Time();
        Tell(true);
    } else if (_isFight && Clock::Time() - _lastFight > _secondsToCalm) {
        Tell(false);
    }
}

void MusicCharacterView::OnInitedDisable() { Tell(false); }

void MusicCharacterView::Tell(bool isFight) {
    // Updates repeat the same state; the controller hears just the changes.
    if (std::exchange(_isFight, isFight) != isFight && _soundHandler) {
        _soundHandler->MusicController().TellFight(isFight);
    }
}

}  // namespace game

/*
 * Dresses one perk card for the mode that it is given. Each Initialize sets the texts, edges,
 * fade, lock, bounce and pressability anew, so a card can pass from one mode to another with
 * nothing left over from the last.
 */
#include "game/ui/level/roadmap/PerkCard.h"

#include "game/localization/LocalizationTextSetter.h"
#include "game/progression/Perk.h"
#include "game/ui/toolkit/buttons/ButtonBounce.h"

namespace game {

DEFINE_REFLECTION(PerkCard, BaseButton, _icon, _description, _value, _selectedEdges, _resetedEdges, _blackFade, _lock,
                  _proposeBounce, _rejectFadeValue, _closedFadeValue)
REGISTER_TYPE(PerkCard);

void PerkCard::Initialize(const Ptr<Perk>& perk, PerkCardMode mode) {
    _perk = perk;
    _mode = mode;
    _icon->SetSprite(perk->General()->Icon);
    perk->GetTextSetter()->SetupText(_description);
    _value->SetText(perk->ValueText());
    const bool isPressable = mode == PerkCardMode::Blocked || mode == PerkCardMode::Reseted;
    SetInteractable(isPressable);
    SetPressAnimated(isPressable);
    _selectedEdges->SetAlpha(mode == PerkCardMode::Selected ? 1 : 0);
    _resetedEdges->SetAlpha(mode == PerkCardMode::Reseted ? 1 : 0);
    // Selected and Reseted cards stay clear. With the default values a Closed card gets 0.6 and is
    // darker than a Blocked one with 0.35.
    _blackFade->SetAlpha(mode == PerkCardMode::Closed    ? _closedFadeValue
                         : mode == PerkCardMode::Blocked ? _rejectFadeValue
                                                         : 0);
    _lock->SetActive(mode == PerkCardMode::Closed);
    // The loop must be stopped in the other modes, or a card that she has just taken would go on
    // offering itself.
    mode == PerkCardMode::Reseted ? _proposeBounce->PlayLoop() : _proposeBounce->Stop();
}

void PerkCard::PlayChooseEffect() {
    _effect.Kill(true);
    // Unscaled, because the game waits behind this screen and its time may stand still.
    _effect = Tween::PunchScale(RectOf(*this), Vector3::One * 0.12f, 0.4f, 4).SetUnscaled();
}

void PerkCard::OnUnsubscribe() {
    _effect.Kill(true);
    _proposeBounce->Stop();
}

}  // namespace game

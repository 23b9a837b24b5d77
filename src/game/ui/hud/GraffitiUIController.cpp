/*
 * Answers each found picture by raising the saved count, filling the panel and starting a chain of
 * timers: a wait, then Show, then Hide. One handle holds whichever timer is pending, so a new find
 * can break off the chain at either step.
 */
#include "game/ui/hud/GraffitiUIController.h"

#include "engine/animation/particles/InterfaceParticles.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/loot/LootableGraffitiUnlocker.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

DEFINE_REFLECTION(GraffitiUIController, NoBase, _content, _image, _text, _particle, _localizationText, _maxGraffiti)
REGISTER_TYPE(GraffitiUIController);

void GraffitiUIController::Construct(ISaveService& saveService, IMessagingService& messagingService) {
    // The record must exist before the message is heard, because ShowGraffiti uses it without a
    // check.
    _record.emplace(saveService);
    _finds.Hear<GraffitiFoundMessage>(messagingService, Bind<&GraffitiUIController::ShowGraffiti>(this));
}

void GraffitiUIController::ShowGraffiti(const GraffitiFoundMessage& found) {
    SavedRecord<GraffitiSaveData>& record = *_record;
    // Counted and saved before anything is shown, so the find does not depend on the panel.
    ++record->GraffitiCount;
    record.Save();
    _image->SetSprite(found.Picture);
    _localizationText->SetMoreToLocalizationTextFormat(std::to_string(record->GraffitiCount),
                                                       std::to_string(_maxGraffiti));
    _localizationText->SetupText(_text);

    constexpr double UntilItHasFallen = 1;  // what hid it; seconds
    // A find 2 seconds after another drops the hiding that was due at 3.8, and the panel is shown
    // anew at 3 and hidden at 5.8.
    _showing.Cancel();
    _showing = After(UntilItHasFallen, Bind<&GraffitiUIController::Show>(this), ClockKind::Unscaled);
}

void GraffitiUIController::Show() {
    constexpr double Seconds = 2.8;
    SetActiveWithAnimation(_content);
    if (_particle) _particle->Play();
    _showing = After(Seconds, Bind<&GraffitiUIController::Hide>(this), ClockKind::Unscaled);
}
void GraffitiUIController::Hide() { SetInactiveWithAnimation(_content); }

}  // namespace game

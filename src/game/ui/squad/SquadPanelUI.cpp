/*
 * Joins the parts of the squad panel and opens and closes it. A clicked card leads to the full
 * view; a chosen place does too, unless a replacement is waiting, when it names the unit to give
 * way. The full view asks for a replacement through OnUnitToReplaceAsked. OnStart initializes the
 * parts before it listens to them, and _isOpen makes repeated requests to open or close do
 * nothing.
 */
#include "game/ui/squad/SquadPanelUI.h"

#include "engine/audio/AudioClip.h"
#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/config/GameConfig.h"
#include "game/entities/squad/SquadEvents.h"
#include "game/entities/squad/SquadService.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/squad/SquadCardsController.h"
#include "game/ui/squad/SquadReplaceController.h"
#include "game/ui/squad/SquadUnitFullscreenCardView.h"
#include "game/ui/squad/SquadUnitSelector.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(SquadPanelUI, NoBase, _content, _closeButton, _squadCardsController, _squadReplaceController,
                  _squadSelectorsController, _squadUnitFullscreenCardView)
REGISTER_TYPE(SquadPanelUI);

void SquadPanelUI::OnStart() {
    _squadUnitFullscreenCardView->Initialize();
    _squadCardsController->Initialize();
    _squadSelectorsController->Initialize();

    using Card = ::game::SquadUnitFullscreenCardView;
    // The type is named from its namespace, because inside this class the plain name means the
    // accessor method.
    const Ref<Card>& card = _squadUnitFullscreenCardView;
    _closeButton->Subscribe(Bind<&SquadPanelUI::HidePanel>(this));
    _followed.Add(_squadCardsController->OnUnitFullscreenAsked, Bind<&Card::ShowInfo>(card.Get()));
    _followed.Add(_squadSelectorsController->OnUnitFullscreenAsked, Bind<&SquadPanelUI::ChooseSelector>(this));
    _followed.Add(card->OnUnitToReplaceAsked, Bind<&SquadPanelUI::AskWhomToReplace>(this));
    _followed.Hear<AskSquadPanelOpen>(_services->Messages, Bind<&SquadPanelUI::ShowPanel>(this));
    _followed.Hear<AskSquadPanelClose>(_services->Messages, Bind<&SquadPanelUI::HidePanel>(this));
    _services->Squad.SquadPanelUI = Ref<SquadPanelUI>(this);
}

void SquadPanelUI::ChooseSelector(const std::string& unitId) {
    // With unit a waiting and the place of b chosen, this leads to EquipUnit(a, b).
    if (_squadReplaceController->IsReplaceOnProgress()) {
        _squadReplaceController->ReplaceUnit(unitId);
    } else {
        _squadUnitFullscreenCardView->ShowInfo(unitId);
    }
}

void SquadPanelUI::AskWhomToReplace(const std::string& unitId) {
    _squadReplaceController->ShowReplaceFrom(unitId);
    PlayWhoosh();
}

void SquadPanelUI::PlayWhoosh() {
    if (!_services->Sounds) return;
    _services->Sounds->PlayGeneral(GameConfig::Instance->Sounds->SquadHubSounds.WhooshUnitSound);
}

void SquadPanelUI::ShowPanel() {
    if (std::exchange(_isOpen, true)) return;
    SetActiveWithAnimation(_content);
    _squadReplaceController->FastHide();
    _services->Messages.Publish(OnSquadPanelOpened{});
    _services->Screens.OpenSquadUI();
    PlayWhoosh();
}

void SquadPanelUI::HidePanel() {
    // _isOpen starts false, so a close request before the first opening sends no message and
    // leaves the screens alone.
    if (!std::exchange(_isOpen, false)) return;
    SetInactiveWithAnimation(_content);
    _squadUnitFullscreenCardView->Close();
    // Ends a waiting replacement too; otherwise a place that comes free later would still equip
    // that unit.
    _squadReplaceController->FastHide();
    _services->Messages.Publish(OnSquadPanelClosed{});
    _services->Screens.CloseSquadUI();
}

}  // namespace game

/*
 * Runs the transport's panel: opening, closing, its texts, and the choice between step cards and
 * breakthrough. Open and Close keep _isOpen, the animation and the screen state in step, and
 * ignore a call that changes nothing. Events of the transport service drive Refresh and Celebrate,
 * and the installer binds the panel to the interface by which others open and close it.
 */
#include "game/ui/transport/TransportPanelView.h"

#include "engine/animation/particles/InterfaceParticles.h"
#include "game/audio/SoundHandler.h"
#include "game/home/stations/ITransportService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(TransportPanelView, NoBase, _root, _closeButton, _levelText, _levelLabel, _hpValueText, _upgradeCards,
                  _breakthrough, _breakthroughEffect)
REGISTER_TYPE(TransportPanelView);
DEFINE_REFLECTION(TransportSystemSceneInstaller, NoBase, _transportPanelView)
REGISTER_TYPE(TransportSystemSceneInstaller);

void TransportPanelView::OnWake() {
    _closeButton->Subscribe(Bind<&TransportPanelView::Close>(this));
    // Subscribed on waking and not on opening, so the texts also follow changes made while the
    // panel is closed.
    _subscriptions.Add(_services.Transport->OnStatsChanged, Bind<&TransportPanelView::Refresh>(this));
    _subscriptions.Add(_services.Transport->OnBreakthroughPerformed, Bind<&TransportPanelView::Celebrate>(this));
}

void TransportPanelView::Open() {
    if (_isOpen) return;
    // Filled before the animation starts, so that no old values come into view.
    Refresh();
    SetActiveWithAnimation(_root);
    _services.Screens->SetDefaultFullscreenState(this);
    SetOpen(true);
}

void TransportPanelView::Close() {
    if (!_isOpen) return;
    SetInactiveWithAnimation(_root);
    _services.Screens->Close(UIType::DefaultFullscreen, this);
    SetOpen(false);
}

void TransportPanelView::SetOpen(bool isOpen) {
    // Set first, so that whoever is told of the change already gets the new answer from IsOpen.
    _isOpen = isOpen;
    OnOpenChanged(isOpen);
}

void TransportPanelView::Refresh() {
    const ITransportService& transport = *_services.Transport;
    _levelText->SetMoreToLocalizationTextFormat(std::to_string(transport.TransportLevel()));
    _levelText->SetupText(_levelLabel);
    _hpValueText->SetText(std::to_string(transport.CurrentStats().Hp));
    const bool areStepsLeft = transport.HasStepsLeft();
    _upgradeCards->SetActive(areStepsLeft);
    _breakthrough->SetActive(!areStepsLeft);
}

void TransportPanelView::Celebrate() {
    // A breakthrough that happens while the panel is closed stays silent.
    if (!_isOpen) return;
    _breakthroughEffect->Play();
    if (_services.Sounds) _services.Sounds->PlayWorkshopUpgrade();
}

void TransportSystemSceneInstaller::Install(Container& container) {
    container.Bind<ITransportUpgradeUiService>().Instance(*_transportPanelView);
}

}  // namespace game

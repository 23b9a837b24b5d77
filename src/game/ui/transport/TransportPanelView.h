#pragma once

#include "game/ui/transport/ITransportUpgradeUiService.h"

namespace game {

/// Shows what the transport can do, and below it either the steps that are for sale, or the next level when all steps
/// are taken.
class TransportPanelView final : public Component, public ITransportUpgradeUiService {
public:
    struct Services : Dependencies {
        Ref<ITransportService> Transport;
        Ref<UISMController> Screens;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services) { _services = std::move(services); }

    bool IsOpen() const override { return _isOpen; }
    void Open() override;
    void Close() override;

    void OnWake() override;
    DECLARE_REFLECTION(TransportPanelView)

private:
    void SetOpen(bool isOpen);
    void Refresh();
    void Celebrate();

    Services _services;
    Subscriptions _subscriptions;
    bool _isOpen = false;

    Ref<SceneObject> _root;
    Ref<BaseButton> _closeButton;
    Ptr<LocalizationTextFormatToLocalizationText> _levelText;
    Ref<Label> _levelLabel;
    Ref<Label> _hpValueText;
    Ref<SceneObject> _upgradeCards;
    Ref<SceneObject> _breakthrough;
    Ref<InterfaceParticles> _breakthroughEffect;
};

/// Offers the panel to its scene.
class TransportSystemSceneInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;

private:
    Ref<TransportPanelView> _transportPanelView;
    DECLARE_REFLECTION(TransportSystemSceneInstaller)
};

}  // namespace game

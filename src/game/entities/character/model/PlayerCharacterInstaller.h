#pragma once

namespace game {

/// Offers the hero to her scene, and what fights need to know of her health.
class PlayerCharacterInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;

private:
    Ref<PlayerCharacterController> _character;

    DECLARE_REFLECTION(PlayerCharacterInstaller)
};

}  // namespace game

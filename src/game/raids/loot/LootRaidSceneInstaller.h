#pragma once

namespace game {

/// What runs a loot raid. Its windows bind themselves.
class LootRaidSceneInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    REFLECT(LootRaidSceneInstaller)
};

}  // namespace game

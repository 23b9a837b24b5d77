#pragma once

namespace game {

class RaidMapRaidMarkerController;
class RaidMapWindowView;

/// What the raid map offers to its scene.
class RaidMapSceneInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    DECLARE_REFLECTION(RaidMapSceneInstaller)

private:
    Ref<RaidMapWindowView> _raidMapWindowView;
    Ref<RaidMapRaidMarkerController> _raidMapRaidMarkerController;
};

}  // namespace game

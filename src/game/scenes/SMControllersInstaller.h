#pragma once

namespace game {

class CameraSMController;
class GeneralLevelSMController;
class PlayerSMController;

/// Offers the machines that run a scene: those on and below its object, unless content names others. Each kind of scene
/// adds a level of its own. Whoever starts it calls Init on them: the level's last, since that starts the
/// game for the others.
class SMControllersInstaller final : public InstallerComponent {
public:
    void FillUnset() override;
    void Install(Container& container) override;
    DECLARE_REFLECTION(SMControllersInstaller)

private:
    Ref<GeneralLevelSMController> _level;
    Ref<PlayerSMController> _player;
    Ref<CameraSMController> _camera;
    Ref<UISMController> _ui;
};

}  // namespace game

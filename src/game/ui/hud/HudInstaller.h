#pragma once

namespace game {

class CutsceneUIController;
class HandTutorial;
class InGameUIController;

/// Offers what a scene shows over the world to the machine that switches it.
class HudInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;

private:
    Ref<InGameUIController> _inGame;
    Ref<CutsceneUIController> _cutscene;
    Ref<HandTutorial> _hand;

public:
    DECLARE_REFLECTION(HudInstaller)
};

}  // namespace game

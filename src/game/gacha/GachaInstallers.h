#pragma once

namespace game {

class SquadGachaController;

class GachaProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

/// Who makes the calls of a scene.
class SquadGachaInstaller final : public InstallerComponent {
public:
    void FillUnset() override;
    void Install(Container& container) override;

private:
    Ref<SquadGachaController> _controller;
    DECLARE_REFLECTION(SquadGachaInstaller)
};

}  // namespace game

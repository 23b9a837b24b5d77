#pragma once

namespace game {

class IconMotionPool;
class SceneFaderController;

/// What the interface has once for the whole run: the loading curtain, the informer, how buttons move. The project
/// object gets all of it with the prefab "UI/Persistent".
class UIToolkitInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;

private:
    Ref<UIInformer> _informer;
    Ref<SceneFaderController> _curtain;
    Ref<IconMotionPool> _icons;

public:
    DECLARE_REFLECTION(UIToolkitInstaller)
};

}  // namespace game

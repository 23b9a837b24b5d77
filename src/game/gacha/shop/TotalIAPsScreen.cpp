#include "game/publisher/PublisherTuning.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

/// Everything that is sold for money, in one list. For the people who check that before a release.
class TotalIAPsScreen final : public Component {
public:
    void Construct(Ref<UISMController> screens) { _screens = screens; }
    void OnWake() override {
        _followed.Add(
            _screens->OnStateChangedWithType, Bind(this, [this](UIType shown) {
                _openButton->Owner().SetActive(shown == UIType::InGame);  // else it would lie over the shop's own pages
            }));
        _openButton->Subscribe(Bind(this, [this] { SetActiveWithAnimation(_content); }));
        _closeButton->Subscribe(Bind(this, [this] { SetInactiveWithAnimation(_content); }));
    }

private:
    Ref<GeneralButton> _openButton;
    Ref<GeneralButton> _closeButton;
    Ref<SceneObject> _content;
    Ref<UISMController> _screens;
    Subscriptions _followed;
    REFLECT(TotalIAPsScreen, _openButton, _closeButton, _content)
};
REGISTER_TYPE(TotalIAPsScreen);

/// Makes it only where the configuration asks for it.
class TotalIAPScreenIngameInstaller final : public Component {
public:
    void Construct(Container& container) { _container = &container; }
    void OnStart() override {
        if (!PublisherTuning::remoteConfig.IsIOSReview) return;
        _container->Instantiate(*Assets::Load<TotalIAPsScreen>(_screenKey), {.Parent = &Owner()});
    }

private:
    std::string _screenKey;
    Container* _container = nullptr;
    REFLECT(TotalIAPScreenIngameInstaller, _screenKey)
};
REGISTER_TYPE(TotalIAPScreenIngameInstaller);

}  // namespace game

/*
 * Wires the buttons of a demonstration scene to the widgets they show off. Gallery looks up parts
 * by name when it starts and gives each button an action through On, which also counts presses.
 * Toggles keep their state in fields, while longer shows such as the curtain run as a task. DemoUI
 * is a smaller component that swaps two buttons around one content.
 */
#include "Gallery.h"

#include "engine/interface/scrolling/ScrollView.h"
#include "engine/screen/Screen.h"
#include "game/economy/resources/ResourceData.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/buttons/RedDot.h"
#include "game/ui/toolkit/curtain/SceneFaderAnimation.h"
#include "game/ui/toolkit/curtain/SceneFaderController.h"
#include "game/ui/toolkit/informer/UIInformer.h"
#include "game/ui/toolkit/widgets/BaseProgressBar.h"
#include "game/ui/toolkit/widgets/ScreenFaders.h"

namespace game {

DEFINE_REFLECTION(DemoUI, NoBase, _enableButton, _disableButton, _content)
REGISTER_TYPE(DemoUI);
REGISTER_TYPE(Gallery);

// Sets the starting state directly, without animation: content hidden, the enabling button on, the
// other off. The three references must be filled by then.
void DemoUI::OnWake() {
    _content->Owner().SetActive(false);
    _enableButton->Activate();
    _disableButton->Deactivate();
    _enableButton->Subscribe(Bind<&DemoUI::Enable>(this));
    _disableButton->Subscribe(Bind<&DemoUI::Disable>(this));
}

// The pressed button gives way to its counterpart, so Enable and Disable take turns.
void DemoUI::Enable() {
    SetActiveWithAnimation(_content);
    SetInactiveWithAnimation(_enableButton);
    SetActiveWithAnimation(_disableButton);
}

void DemoUI::Disable() {
    SetInactiveWithAnimation(_content);
    SetActiveWithAnimation(_enableButton);
    SetInactiveWithAnimation(_disableButton);
}

template <class T>
Ref<T> Gallery::FindPart(std::string_view name) const {
    // Inactive parts are found too. The result is used unchecked, so the name must exist below the
    // owner and carry a T.
    return Owner().FindBelow(name, Inactive::Include)->Get<T>();
}

void Gallery::On(std::string_view button, std::function<void()> action) {
    FindPart<GeneralButton>(button)->Subscribe(Bind(this, [this, action] {
        // Counts before acting, so buttons with an empty action are counted as well.
        ++Presses;
        action();
    }));
}

void Gallery::OnStart() {
    // The locked button is subscribed below like the others, so a press that got through would
    // show in Presses.
    FindPart<GeneralButton>("locked")->NonInteractable();
    for (const char* button : {"start", "craft", "locked", "close"}) On(button, [] {});

    On("timers", [this] {
        FindPart<BaseProgressBar>("fills")->SetProgressionTimer(10);
        FindPart<BaseProgressBar>("drains")->SetReversedProgressionTimer(10);
    });
    On("hit", [this] {
        // Goes 1, 0.75, 0.5, 0.25, 0 and back to 1. Quarters are exact in floating point, so 0 is
        // really reached.
        _health = _health > 0 ? _health - 0.25f : 1;
        FindPart<BaseProgressBar>("health")->TweenTo(_health, 0.3f, Ease::OutQuad, true);
    });

    const Ref<UIInformer> informer = Find<UIInformer>();
    On("noGems", [informer] { informer->ShowMessage(UIInformerMessageType::NoGems); });
    On("noAds", [informer] { informer->ShowMessage(UIInformerMessageType::NoAds); });
    On("noWood", Miss(1, "Wood", "Icons/wood-pile"));
    On("noPanels", Miss(2, "Panels", "Icons/planks"));

    for (const std::string name : {"chest", "offer"}) {
        const Ref<RedDot> dot = FindPart<RedDot>(name + "Dot");
        On(name, [dot] { dot->IsActive() ? dot->Hide() : dot->Show(); });
    }
    On("menu", [this] {
        for (const char* dot : {"chestDot", "offerDot"}) FindPart<RedDot>(dot)->Hide();
    });

    // Index 0 is the controller's own animation, which Load treats as the full curtain. The loop
    // appends the others and skips that first one, as the search over the scene finds it again.
    _curtains = Find<SceneFaderController>()->Owner().GetAll<BaseSceneFaderAnimation>();
    for (const Ref<BaseSceneFaderAnimation>& curtain : FindAll<BaseSceneFaderAnimation>(Inactive::Include)) {
        if (curtain != _curtains.front()) _curtains.push_back(curtain);
    }
    On("nextCurtain", [this] {
        // Wraps round: with three curtains the index goes 0, 1, 2, 0.
        _curtain = (_curtain + 1) % _curtains.size();
        FindPart<Label>("curtainName")->SetText(_curtains[_curtain]->Owner().Name());
    });
    On("load", [this] { Load().Forget(); });

    // Created here rather than with the component, because the button's rect has to be looked up
    // first. The drawer and the scroll helper wait in their optionals for the same reason.
    _breath.emplace(Ref<RectTransform>(RectOf(FindPart<GeneralButton>("breathe")->Owner())));
    On("breathe", [this] {
        _isBreathing = !_isBreathing;
        _isBreathing ? _breath->PlayLoop() : _breath->Stop();
    });
    On("bounce", [this] { FindPart<ProposeBounceAnimator>("bounce")->Play(); });

    _scroll.emplace(FindPart<ScrollView>("list"));
    for (const auto& [button, item] :
         {std::pair("first", "item0"), std::pair("fifth", "item4"), std::pair("last", "item9")}) {
        // Copies a pointer to a string literal, which stays valid for as long as the button can be
        // pressed.
        On(button, [this, item] { _scroll->MoveThroughWidth(FindPart<RectTransform>(item)); });
    }

    const AnimationSet sliding{.Duration = 0.25f, .IsUpdate = true, .Ease = Ease::OutCubic};
    _drawer.emplace(FindPart<RectTransform>("drawer"), 392.f, 120.f, sliding, sliding);
    On("widen", [this] {
        _isWide = !_isWide;
        _isWide ? _drawer->Expand() : _drawer->Collapse();
    });
    On("darken", [this] {
        _isDark = !_isDark;
        const Ref<FadeScreen> darkness = FindPart<FadeScreen>("darkness");
        _isDark ? darkness->FadeScreenIn() : darkness->FadeScreenOut();
    });

    On("task", [this] { _tasks->ForceCompleteCurrentTask(); });
    On("notch", [] {
        Screen& screen = *Screen::Current();
        const Vector2 size{static_cast<float>(screen.Size().X), static_cast<float>(screen.Size().Y)};
        // Each press flips the inset. On a 1920 x 1080 screen it sets {90, 0} and {1830, 1080},
        // then {0, 0} and the full size again.
        const float notch = screen.SafeArea().Min.X > 0 ? 0 : 90;
        screen.SetSafeArea({{notch, 0}, size - Vector2{notch, 0}});
    });
}

/// As panels do that can't be paid.
std::function<void()> Gallery::Miss(int id, std::string name, std::string_view icon) const {
    // Built once, when the button is wired; the returned function shares ownership and so keeps
    // the resource alive for later presses. The informer is looked up at each press instead.
    const auto resource = New<ResourceData>();
    resource->ID = id;
    resource->Name = std::move(name);
    resource->Icon = Assets::Load<Sprite>(icon);
    return [resource] { Find<UIInformer>()->ShowNoResource(resource); };
}

Task<> Gallery::Load() {
    if (_curtain > 0) {
        // Held locally, so choosing another curtain during the wait doesn't change which one is
        // hidden.
        const Ref<BaseSceneFaderAnimation> curtain = _curtains[_curtain];
        curtain->Show();
        co_await Seconds(1.5, ClockKind::Unscaled);
        curtain->Hide();
        co_return;
    }
    const Ref<SceneFaderController> curtain = Find<SceneFaderController>();
    curtain->Show();
    // 101 steps of 0.02 s, about two seconds, on the unscaled clock so that a stopped game doesn't
    // halt them. The count starts without waiting for the curtain to be fully shown.
    for (int percent = 0; percent <= 100; ++percent) {
        co_await Seconds(0.02, ClockKind::Unscaled);
        curtain->SetLoadPercent(percent);
    }
    curtain->Hide();
}

}  // namespace game

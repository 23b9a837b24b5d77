/*
 * Checks the toolkit's buttons by moving a pretended mouse over them, and with them the parts that
 * make them bounce, sound and carry red dots. LoggingButton stands in for a game button: it writes
 * down whether a click was taken or refused, and the tests read and empty that log. The fixture
 * places it in a scrolling list, because telling a press from a drag is the harder part. Mouse
 * sets the pointer for one frame, and World.Step lets the bounces play out. The later tests build
 * their own small objects and leave the list aside.
 */
#include "ToolkitWorld.h"
#include "engine/interface/controls/Button.h"
#include "engine/interface/scrolling/ScrollView.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/buttons/ButtonBounce.h"
#include "game/ui/toolkit/buttons/RedDot.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// Writes down what happens to it.
class LoggingButton final : public BaseButton {
public:
    // Empties the log as well, so the next look sees just what has happened since this one.
    std::vector<std::string> TakeLog() { return std::exchange(_log, {}); }
    void Log(std::string what) { _log.push_back(std::move(what)); }

private:
    void OnSubscribe() override { Subscribe(Bind<&LoggingButton::LogPress>(this)); }
    // Bind has to name the same method and object as in OnSubscribe, since that is how the
    // subscription to be removed is found.
    void OnUnsubscribe() override { Unsubscribe(Bind<&LoggingButton::LogPress>(this)); }
    void LogPress() { Log("press"); }
    void NonInteractableAction() override { Log("refused"); }

    std::vector<std::string> _log;
    REFLECT_DERIVED(LoggingButton, BaseButton)
};
// Makes the type known by name, so that the JSON below can ask for it.
REGISTER_TYPE(LoggingButton);

/// In a list that can be scrolled.
std::string ButtonOf(std::string_view type, std::string_view fields = "") {
    // The content is twice as wide as the list, so there is something to scroll, and only
    // sideways. Extra fields go in as raw JSON behind the type and therefore have to begin with a
    // comma.
    return std::string(R"({ "id": "list", "rect": { "size": [400, 100] },
      "components": [{ "type": "Image" }, { "type": "ScrollView", "Vertical": false, "Content": "#content" }],
      "children": [{ "id": "content", "rect": { "size": [800, 100] }, "children": [
        { "id": "button", "rect": { "size": [200, 100] },
          "components": [{ "type": "Image" }, { "type": "Button" }, { "type": ")") +
           std::string(type) + "\"" + std::string(fields) + " }] }] }] }";
}

class Buttons : public testing::Test {
protected:
    Ref<LoggingButton> PutButton(std::string_view fields = "") {
        const Ref<LoggingButton> button =
            World.Put(ButtonOf("LoggingButton", fields))->FindBelow("button")->Get<LoggingButton>();
        World.Frame();
        return button;
    }
    /// The mouse at a place, pressed or not, for one frame.
    void Mouse(float x, bool isPressed) {
        World.Mouse({x, 0}, isPressed);
        World.Frame();
    }
    // Press and release fall into separate frames, at x = 0, where the button lies as long as the
    // list hasn't been scrolled.
    void Tap() { Mouse(0, true), Mouse(0, false); }

    ToolkitWorld World;
};

TEST_F(Buttons, GiveWayInTheFrameOfThePress) {
    const Ref<LoggingButton> button = PutButton();
    const auto scale = [&] { return button->Owner().Transform().LocalScale().X; };
    Clock::SetTimeScale(0);  // full-screen panels pause the game
    Mouse(0, true);
    // The button has to shrink in the very frame of the press, even though the game's time stands
    // still.
    EXPECT_LT(scale(), 0.99f);
    World.Step(0.2f);
    EXPECT_FLOAT_EQ(scale(), 0.93f);
    // Holding it down isn't a press yet; the release makes it one, and the sound comes with it.
    EXPECT_THAT(button->TakeLog(), IsEmpty());
    Mouse(0, false);
    EXPECT_THAT(button->TakeLog(), ElementsAre("press"));
    EXPECT_THAT(World.Sounds->Played, ElementsAre("button"));
    World.Step(0.2f);
    EXPECT_FLOAT_EQ(scale(), 1);

    // A mouse that only passes leaves what else scales the button alone.
    button->Owner().Transform().SetLocalScale(Vector3::One * 1.2f);
    // Over the button and off again without pressing. If leaving it played the way back to 1, the
    // scale of 1.2 would be lost.
    Mouse(0, false), Mouse(500, false);
    World.Step(0.2f);
    EXPECT_FLOAT_EQ(scale(), 1.2f);
    // The clock is shared, so the tests that follow need its normal pace back.
    Clock::SetTimeScale(1);
}

TEST_F(Buttons, ADragScrollsTheListAndPressesNothing) {
    // Goes through the four combinations, because a drag must neither press a usable button nor
    // count as a refused click on one that can't be used.
    for (const bool isPressByPointer : {false, true}) {
        for (const bool isInteractable : {true, false}) {
            const Ref<LoggingButton> button = PutButton(isPressByPointer ? R"(, "IsPressByPointer": true)" : "");
            button->SetInteractable(isInteractable);
            const RectTransform& content = *RectOf(*button->Owner().Parent());
            Mouse(0, true), Mouse(-30, true), Mouse(-50, true);
            // The list has followed the hand by more than 30 of its 50, so the drag went past the
            // button to the ScrollView.
            EXPECT_LT(content.AnchoredPosition().X, -30);
            Mouse(-50, false);
            EXPECT_THAT(button->TakeLog(), IsEmpty()) << isPressByPointer << isInteractable;
            World.Step(2);
            // By now the list has stopped gliding. The button sits in the middle of the content,
            // so the place to press has moved with it.
            World.Mouse(content.AnchoredPosition(), true), World.Mouse(content.AnchoredPosition(), false);
            // Looks at the size alone, since a button that can't be used logs "refused" and not
            // "press".
            EXPECT_EQ(button->TakeLog().size(), 1) << "the next press is one again";
            // Two levels up is the list itself. It has to go before the next round puts another
            // one in the same place.
            Destroy(button->Owner().Parent()->Parent());
            World.Frame();
        }
    }
}

TEST_F(Buttons, TakeThePressOfAHandThatStillMoves) {
    const Ref<SceneObject> object = World.Put(R"({ "id": "button", "rect": { "size": [200, 100] },
        "components": [{ "type": "Image" }, { "type": "Button" }, { "type": "LoggingButton" }] })");
    const Ref<LoggingButton> button = object->Get<LoggingButton>();
    World.Frame();
    // There is no list here, so moving the hand isn't a drag. The button reaches from -100 to 100:
    // a release at 40 still counts, one at 150 doesn't.
    Mouse(0, true), Mouse(30, true), Mouse(40, false);
    EXPECT_THAT(button->TakeLog(), ElementsAre("press"));
    Mouse(0, true), Mouse(150, true), Mouse(150, false);
    EXPECT_THAT(button->TakeLog(), IsEmpty()) << "she has changed her mind";
    Tap();
    EXPECT_THAT(button->TakeLog(), ElementsAre("press"));
}

TEST_F(Buttons, OneThatCantBeUsedSaysWhy) {
    const Ref<LoggingButton> button = PutButton();
    int inactiveClicks = 0;
    button->OnInactiveClick.Add(World.Count(inactiveClicks));
    button->NonInteractable();
    Tap();
    // The click isn't swallowed: the button's own refusal and OnInactiveClick each run once, while
    // the sound of a real press stays away.
    EXPECT_THAT(button->TakeLog(), ElementsAre("refused"));
    EXPECT_EQ(inactiveClicks, 1);
    EXPECT_THAT(World.Sounds->Played, IsEmpty());
    button->Interactable();
    Tap();
    EXPECT_THAT(button->TakeLog(), ElementsAre("press"));
}

TEST_F(Buttons, OneSwitchedOffInTheMiddleOfADragWorksAfterwards) {
    const Ref<LoggingButton> button = PutButton(R"(, "IsPressByPointer": true)");
    Mouse(0, true), Mouse(30, true);
    // Switched off while the hand is still down, so the release goes by unnoticed. Neither the
    // shrunken scale nor the half-finished drag may be left over.
    button->Deactivate();
    Mouse(0, false);
    button->Activate();
    EXPECT_FLOAT_EQ(button->Owner().Transform().LocalScale().X, 1);
    // The drag may have shifted the list; this brings the button back to x = 0, where Tap presses.
    RectOf(*button->Owner().Parent())->SetAnchoredPosition({});
    button->Owner().GetAbove<ScrollView>()->SetVelocity({});  // a tap on a list that glides only stops it
    Tap();
    EXPECT_THAT(button->TakeLog(), ElementsAre("press"));
}

TEST_F(Buttons, APanelOnItsWayOutTakesNoPress) {
    const Ref<LoggingButton> button = PutButton();
    const Ref<CanvasGroup> group = button->Owner().Parent()->Parent()->Add<CanvasGroup>();
    Mouse(0, true);
    // The input is taken away between press and release, as happens when a panel starts to close.
    // Neither that press nor a whole new tap is logged, not even as refused.
    group->SetInteractable(false);
    Mouse(0, false);
    Tap();
    EXPECT_THAT(button->TakeLog(), IsEmpty());
}

TEST_F(Buttons, OneWithAnAppearanceBeginsHidden) {
    const Ref<SceneObject> object = World.Put(R"({ "id": "offer", "rect": {}, "components": [
        { "type": "Image" }, { "type": "CanvasGroup" }, { "type": "GeneralButton", "CanvasGroup": "#offer" }] })");
    const Ref<GeneralButton> offer = object->Get<GeneralButton>();
    // With an appearance set up the button goes into hiding by itself and waits for Appear.
    offer->TryCreateAppearance();
    World.Step(0.3f);
    EXPECT_FALSE(object->IsActive());
    Clock::SetTimeScale(0);
    // Has to work while the game is paused and must end fully visible at normal size.
    offer->Appear();
    World.Step(0.3f);
    EXPECT_FLOAT_EQ(object->Get<CanvasGroup>()->Alpha(), 1);
    EXPECT_FLOAT_EQ(object->Transform().LocalScale().X, 1);
    Clock::SetTimeScale(1);
    offer->Disappear();
    World.Step(0.3f);
    EXPECT_FALSE(object->IsActive());
}

TEST_F(Buttons, ABounceEndsAtRestAndTakesThePlaceOfABreath) {
    const Ref<SceneObject> element = World.Put(R"({ "id": "element", "rect": {} })");
    ButtonBounce bounce{Ref<RectTransform>(RectOf(*element))};
    const auto scale = [&] { return element->Transform().LocalScale().X; };
    bounce.PlayLoop(1.2f, 0.2f, Ease::Linear, 0);
    World.Step(10.1f);
    // One way takes 0.2 s, so 10.1 s is 50 ways and a half. The scale is then halfway between 1
    // and 1.2, which shows that the loop still runs.
    EXPECT_GT(scale(), 1.05f);
    bounce.PlayOneTime(1.2f, 0.2f, Ease::Linear, 0.1f);
    // The single bounce ends the loop and goes back to rest at once, before its own delay of 0.1 s
    // begins.
    EXPECT_FLOAT_EQ(scale(), 1);
    World.Step(0.3f);
    // 0.1 s of delay and 0.2 s of growth end at the peak. The next 0.3 s are enough for the way
    // back.
    EXPECT_NEAR(scale(), 1.2f, 0.02f);
    World.Step(0.3f);
    EXPECT_FLOAT_EQ(scale(), 1);
}

TEST_F(Buttons, WhatSpringsInGoesBackToItsOwnScale) {
    const Ref<SceneObject> element = World.Put(R"({ "id": "element", "rect": {}, "scale": [2, 2, 2] })");
    BounceScaler scaler{Ref<RectTransform>(RectOf(*element))};
    const auto scale = [&] { return element->Transform().LocalScale().X; };
    scaler.Bounce();
    World.Step(1);
    // A bounce ends at 1 and a reverse bounce at 0, whatever the scale was before. Stop is what
    // brings back the element's own 2.
    EXPECT_FLOAT_EQ(scale(), 1);
    scaler.ReverseBounce();
    World.Step(1);
    EXPECT_FLOAT_EQ(scale(), 0);
    scaler.Stop();
    EXPECT_FLOAT_EQ(scale(), 2);
}

TEST_F(Buttons, EachSoundsOnceWhoeverPlaysIt) {
    const Ref<SceneObject> panel =
        World.Put(R"({ "id": "panel", "rect": {}, "components": [{ "type": "PanelButtonsClickSound" }], "children": [
        { "id": "plain", "rect": { "size": [100, 100] }, "components": [{ "type": "Image" }, { "type": "Button" }, { "type": "OnButtonClickShake",
          "ShakePreset": { "IsRotationEnabled": true, "RotationSettings": { "Strength": [0, 0, 20] } } }] },
        { "id": "own", "rect": { "position": [200, 0], "size": [100, 100] }, "components": [{ "type": "Image" }, { "type": "Button" }, { "type": "SingleButtonClickSound" }] },
        { "id": "game", "rect": { "position": [400, 0], "size": [100, 100] }, "components": [{ "type": "Image" }, { "type": "Button" }, { "type": "GeneralButton" }] }] })");
    World.Frame();
    // The three buttons lie at these places and get their sound in different ways: from the panel,
    // from a component of their own, from GeneralButton. The panel must not add a second sound to
    // the last two.
    for (const float place : {0, 200, 400}) {
        World.Sounds->Played.clear();
        Mouse(place, true), Mouse(place, false);
        EXPECT_THAT(World.Sounds->Played, ElementsAre("button")) << place;
    }
    // A second click in the middle of a shake begins at rest.
    const Transform& shaken = panel->FindBelow("plain")->Transform();
    Tap(), World.Step(0.05f), Tap();
    World.Step(1);
    // W is 1 for no rotation. If the second shake took the tilt it found after 0.05 s for its
    // rest, the button would stay crooked.
    EXPECT_NEAR(shaken.LocalRotation().W, 1, 1e-5f);
}

TEST_F(Buttons, RedDotsSumUpWhatLiesBelow) {
    const Ref<SceneObject> tree = World.Put(R"({ "id": "root", "children": [
        { "id": "menu", "components": [{ "type": "RedDot", "Sources": ["#shop"], "Ground": "#ground" }], "children": [{ "id": "mark" }] },
        { "id": "shop", "components": [{ "type": "RedDot", "Sources": ["#chest", "#offer"] }] },
        { "id": "chest", "components": [{ "type": "RedDot" }] },
        { "id": "offer", "components": [{ "type": "RedDot" }] }, { "id": "ground" }] })");
    const auto dot = [&](std::string_view name) { return tree->FindBelow(name, Inactive::Include)->Get<RedDot>(); };
    const Ref<SceneObject> mark = tree->FindBelow("mark", Inactive::Include);
    std::vector<bool> changes;
    // Records changes of the top dot, so that the end of the test can tell a real change from a
    // repeated message.
    dot("menu")->OnChanged.Add(Bind([&](bool isVisible) { changes.push_back(isVisible); }));
    EXPECT_FALSE(mark->IsActiveSelf());

    dot("menu")->Show();
    // The menu takes its state from its sources, and a direct Show doesn't count.
    EXPECT_FALSE(mark->IsActiveSelf()) << "it has no say of its own";
    dot("shop")->Owner().SetActive(false);  // the panel in between is closed
    dot("chest")->Show(), dot("offer")->Show(), dot("chest")->Hide();
    // The news travels from chest and offer through the shop to the menu, although the shop is
    // switched off. The chest is hidden again, but the offer alone keeps the mark on.
    EXPECT_TRUE(mark->IsActiveSelf());
    tree->FindBelow("ground")->SetActive(false);
    dot("offer")->Hide(), dot("offer")->Show();
    // The offer's dot is on, but the menu's ground is switched off, and without it the mark isn't
    // shown.
    EXPECT_FALSE(mark->IsActiveSelf());
    // One change to visible and one back. The second source and the last Show changed nothing that
    // could be seen, so they aren't reported.
    EXPECT_THAT(changes, ElementsAre(true, false));
}

}  // namespace
}  // namespace game

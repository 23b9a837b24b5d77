/*
 * Drives buttons, toggles, sliders and drop-downs by mouse and by code, and records what their
 * events report. Mouse places are counted from the centre of the screen, where most controls lie.
 * The common rule is that an event stands for a real change, so the tests mix repeated, silent and
 * out-of-range calls with proper ones and compare the whole record.
 */
#include "PointerWorld.h"
#include "engine/interface/controls/Button.h"
#include "engine/interface/controls/DropDown.h"
#include "engine/interface/controls/Slider.h"
#include "engine/interface/controls/Toggle.h"

using namespace engine;

TEST(Button, ClicksOnlyWhileItCanBeUsed) {
    PointerWorld world;
    const Ref<CanvasGroup> group = world.Add<CanvasGroup>(*world.Root, {100, 100});
    const Ref<Button> button = world.Add<Button>(*group, {100, 100});
    const Ref<Image> image = button->Owner().Add<Image>();
    int clicks = 0;
    button->OnClick.Add(Bind([&] { ++clicks; }));
    // Returns the tint from between press and release, the only moment at which the pressed state
    // can be seen.
    const auto click = [&] {
        world.Mouse({0, 0}, true);
        const Color pressed = image->StateTint();
        world.Mouse({0, 0}, false);
        return pressed;
    };
    EXPECT_NE(click(), Color::White) << "it shows that it is pressed";
    EXPECT_EQ(image->StateTint(), Color::White);
    EXPECT_EQ(clicks, 1);

    // The group and the button each have a switch, and either one is enough to stop the click.
    group->SetInteractable(false);
    EXPECT_FALSE(button->IsInteractable());
    click();
    group->SetInteractable(true);
    button->SetInteractable(false);
    click();
    EXPECT_EQ(clicks, 1);
    button->SetInteractable(true);
    button->OnClick.Clear();
    click();
    EXPECT_EQ(clicks, 1);
}

TEST(Toggle, RaisesOnlyForRealChanges) {
    PointerWorld world;
    const Ref<Toggle> toggle = world.Add<Toggle>(*world.Root, {100, 100});
    toggle->Owner().Add<Image>();
    std::vector<bool> changes;
    toggle->OnChanged.Add(Bind([&](bool on) { changes.push_back(on); }));
    // A new toggle is off, so this changes nothing. The silent call then turns it on, which makes
    // SetOn(true) a repetition too. Only the click is left, and it reports false.
    toggle->SetOn(false);
    toggle->SetSilently(true);
    toggle->SetOn(true);
    EXPECT_TRUE(changes.empty());
    world.Mouse({0, 0}, true);
    world.Mouse({0, 0}, false);
    EXPECT_EQ(changes, (std::vector{false}));
}

TEST(Slider, KeepsItsValueBetweenItsLimits) {
    InterfaceWorld world;
    const Ref<Slider> slider = world.Add<Slider>(*world.Root, {100, 10});
    std::vector<float> changes;
    slider->OnChanged.Add(Bind([&](float value) { changes.push_back(value); }));
    // The value starts at 0, so the new lower limit pushes it to 1 and is reported like any other
    // change. The second SetValue(3) is not.
    slider->SetMin(1);
    slider->SetMax(5);
    slider->SetValue(3);
    slider->SetValue(3);
    EXPECT_EQ(changes, (std::vector{1.f, 3.f}));
    slider->SetValue(4);
    // The value of 4 no longer fits and is pulled down to 2.
    slider->SetMax(2);
    EXPECT_EQ(changes, (std::vector{1.f, 3.f, 4.f, 2.f}));
    slider->SetMin(7);
    EXPECT_FLOAT_EQ(slider->Value(), 7) << "Min counts while it is above Max";
    // The fifth change was the step to 7. A silent call adds none.
    slider->SetSilently(100);
    EXPECT_EQ(changes.size(), 5u);
}

TEST(Slider, FollowsThePointerOnlyWhileItMay) {
    PointerWorld world;
    const Ref<Slider> slider = world.Add<Slider>(*world.Root, {200, 20});
    slider->Owner().Add<Image>();
    // The slider is 200 wide around the centre, so -50 lies 50 from its left end: 50 / 200 = 0.25.
    world.Mouse({-50, 0}, true);
    EXPECT_FLOAT_EQ(slider->Value(), 0.25f);
    world.Mouse({50, 0}, true);
    EXPECT_FLOAT_EQ(slider->Value(), 0.75f);
    // Far beside the slider, but the button is still down from the first press, so the drag goes
    // on and the value stops at 1.
    world.Mouse({500, 0}, true);
    EXPECT_FLOAT_EQ(slider->Value(), 1);
    world.Mouse({0, 0}, false);
    slider->SetInteractable(false);
    // Only the pointer is locked out; code can still set the value.
    slider->SetValue(0);
    world.Mouse({50, 0}, true);
    world.Mouse({80, 0}, true);
    EXPECT_FLOAT_EQ(slider->Value(), 0);
}

TEST(DropDown, OpensAListAboveEverything) {
    PointerWorld world;
    const Ref<DropDown> choice = world.Add<DropDown>(*world.Root, {100, 20});
    choice->Owner().Add<Image>();
    const Ref<RectTransform> list = world.Add(*choice, {100, 40}, {0, -100});
    // The pattern from which the options are made. No layout spreads the copies, so they lie on
    // top of each other and a click meets the last.
    const Ref<Image> item = world.Add<Image>(*list, {100, 20});
    const Ref<Label> caption = world.Add<Label>(*choice, {100, 20});
    world.Add<Label>(*item, {100, 20});
    // Has to know its caption, list and item before options are added, so that the caption can
    // show the first one.
    choice->SetParts(caption, list->Owner(), item->Owner());
    choice->Add({"Low", "High"});
    list->Owner().SetActive(false);
    const auto click = [&](Vector2 place) {
        world.Mouse(place, true);
        world.Mouse(place, false);
        world.Frame();
    };

    EXPECT_EQ(caption->Text(), "Low");
    click({0, 0});
    EXPECT_TRUE(list->Owner().IsActive());
    click({0, -100});
    EXPECT_EQ(choice->Value(), 1) << "both options lie here, the last one above";
    EXPECT_EQ(caption->Text(), "High");
    EXPECT_FALSE(list->Owner().IsActive());
    click({0, 0});
    // Closing the list this way is no choice, so the value stays at 1.
    click({500, 0});
    EXPECT_FALSE(list->Owner().IsActive()) << "closed by a press beside it";
    EXPECT_EQ(choice->Value(), 1);
}

TEST(DropDown, KeepsAChoiceOfItsOptions) {
    InterfaceWorld world;
    const Ref<DropDown> choice = world.Add<DropDown>(*world.Root, {200, 20});
    std::vector<int> changes;
    choice->OnChanged.Add(Bind([&](int value) { changes.push_back(value); }));
    choice->Add({"Low", "Medium", "High"});
    choice->SetValue(2);
    // There is no option 9; the last is 2. Nothing more is reported for it, nor when Clear takes
    // the value back to 0.
    choice->SetValue(9);
    choice->Clear();
    EXPECT_EQ(choice->Value(), 0);
    EXPECT_EQ(changes, (std::vector{2}));
}

/*
 * Checks the debug panel, which builds a page of lines from the fields, properties and operations
 * that a type describes. The first test works on the pages directly, without a window. The second
 * draws the panel in a test world and presses captions with the mouse, so input, layout and page
 * switching take part. The panel and the clock are global, so both are put back at the end.
 */
#include "engine/assets/AssetStore.h"
#include "engine/debug/DebugPanel.h"
#include "engine/debug/DebugPanelView.h"
#include "engine/drawing/Drawing.h"
#include "engine/interface/PointerWorld.h"
#include "engine/interface/controls/Button.h"
#include "engine/screen/Window.h"

namespace engine {
namespace {

enum class Gear { Slow, Fast };
REFLECT_ENUM(Gear, Slow, Fast)

struct FuelOptions : Object {
    bool IsEndless = false;
    int Amount = 3;
    float Rate = 0.5f;
    std::string Name = "tank";
    Gear Speed = Gear::Slow;
    // Not listed in REFLECT, so it gets no line of its own and shows only through Left.
    int Used = 0;
    int Left() const { return Amount - Used; }
    void Burn() { ++Used; }
    // Throws so that the test can press it: the panel must catch the error and stay usable.
    void Explode() { throw std::runtime_error("boom"); }
    REFLECT(FuelOptions, IsEndless, Amount, Rate, Name, Speed)
};
REGISTER_TYPE(FuelOptions);
PROPERTY(FuelOptions, Left);
CALLABLE(FuelOptions, Burn, Explode);

// Puts a page into one string. Operations have a name but no text, so they appear as "Burn=".
std::string Show(const DebugPage& page) {
    std::string text;
    for (const DebugLine& line : page.Lines) text += line.Name() + "=" + line.Text() + " ";
    return text;
}

TEST(DebugPanels, ShowEditAndPressWhatATypeDescribes) {
    auto options = New<FuelOptions>();
    DebugPanel::Add(options);
    // Adding the same object again must not give a second page.
    DebugPanel::Add(options);
    ASSERT_EQ(DebugPanel::Pages().size(), 1u);
    const DebugPage page = DebugPanel::Pages().front();
    EXPECT_EQ(Show(page), "IsEndless=False Amount=3 Rate=0.5 Name=tank Speed=Slow Left=3 Burn= Explode= ");
    const char* texts[] = {"True", "7", "1.25", "my \"tank\"", "Fast"};
    // The first five lines are the reflected fields, in the order of the macro. SetText tells
    // whether the text could be read as the field's type.
    for (int i = 0; i < 5; ++i) EXPECT_TRUE(page.Lines[i].SetText(texts[i]));
    EXPECT_FALSE(page.Lines[1].SetText("many"));
    // Left has no setter, so the line refuses even a proper number.
    EXPECT_FALSE(page.Lines[5].SetText("9"));
    page.Lines[6].Press();
    page.Lines[7].Press();
    // The page was taken before the edits but reads the live object: Amount 7 less one Burn gives
    // Left=6.
    EXPECT_EQ(Show(page), "IsEndless=True Amount=7 Rate=1.25 Name=my \"tank\" Speed=Fast Left=6 Burn= Explode= ");
    // Drops the last owner. The page held here and the panel only refer to the object, so the page
    // disappears.
    options = nullptr;
    EXPECT_TRUE(DebugPanel::Pages().empty());
    DebugPanel::Reset();
}

/// Where a player presses; CINDERHOLD_PICTURES names a folder to look at the panel there.
TEST(DebugPanels, AnswerPressesAboveEverythingAlsoInAPause) {
    AssetStore::Current().AddRoot("content");
    PointerWorld world;
    const engine::Window window(*world.Window, {.Title = "Test", .Size = {1920, 1080}});
    const auto fuel = New<FuelOptions>();
    const auto spare = New<FuelOptions>();
    DebugPanel::Initialize();
    DebugPanel::Add(fuel, "Fuel");
    DebugPanel::Add(spare, "Spare tank");
    // A time scale of 0 is the pause; the panel must still answer.
    Clock::SetTimeScale(0);
    DebugPanel::Show();
    world.Frame();

    const auto press = [&](std::string_view caption) {
        for (const Ref<Label>& label : FindAll<Label>()) {
            if (label->Text() != caption) continue;
            // Aims 8 units inside the label's lower corner, in the root's coordinates, so the
            // point lies on the caption wherever the layout puts it.
            const Vector2 place = RectOf(*label)->BoundsIn(*RectOf(*world.Root)).Min + Vector2{8, 8};
            // A click needs both the press and the release, and the frame afterwards lets the
            // panel show the result before the next search.
            world.Mouse(place, true);
            world.Mouse(place, false);
            world.Frame();
            return;
        }
        ADD_FAILURE() << "nothing says " << caption;
    };
    press("Burn");
    // Pressing the line of an enumeration steps to the next value, here from Slow to Fast.
    press("Speed");
    press("IsEndless");
    EXPECT_EQ(fuel->Used, 1);
    EXPECT_EQ(fuel->Speed, Gear::Fast);
    EXPECT_TRUE(fuel->IsEndless);
    if (const char* folder = std::getenv("CINDERHOLD_PICTURES")) {
        EXPECT_TRUE(Drawing::SaveScreenshot(std::filesystem::path(folder) / "debug.png"));
    }
    // After the switch "Burn" belongs to the spare tank, so its own count goes up.
    press("Spare tank");
    press("Burn");
    EXPECT_EQ(spare->Used, 1);
    press("Close");
    EXPECT_FALSE(DebugPanel::IsShown());
    Clock::SetTimeScale(1);
    DebugPanel::Reset();
}

}  // namespace
}  // namespace engine

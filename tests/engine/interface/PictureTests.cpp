/*
 * Draws a whole panel, read from its JSON description, into a real window and checks the colour of
 * single pixels. The tree goes through TreeReader into the world, a frame lays it out, and Drawing
 * hands back what was drawn. The start button is the probe: its colour is read plain, with the
 * grey effect and plain again. If an environment variable names a folder, the picture is also
 * saved there.
 */
#include "InterfaceWorld.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/TreeReader.h"
#include "engine/drawing/Drawing.h"
#include "engine/interface/graphics/Effects.h"
#include "engine/screen/Window.h"

#include <cstdlib>

using namespace engine;

namespace {

/// A panel as its author writes it.
constexpr std::string_view Forge = R"({
  "id": "forge", "rect": { "at": "Center", "size": [900, 560] },
  "components": [{ "type": "Image", "Sprite": "@Interface/Rounded", "Type": "Sliced", "Color": "night" },
                 { "type": "LinearLayout", "Direction": "Y", "Spacing": 16, "ExpandWidth": true,
                   "Padding": { "Left": 32, "Right": 32, "Top": 32, "Bottom": 32 } }],
  "children": [
    { "id": "title", "components": [{ "type": "Label", "Font": "@Fonts/Numbers", "Size": 48, "Text": "Metal forge" }] },
    { "id": "text", "components": [{ "type": "Label", "Font": "@Fonts/Text", "Size": 30, "Alignment": "Left",
      "Text": "Turns <color=signal>scrap</color> into <b>metal plates</b>, <i>also while you are away</i>.\n\u0645\u0631\u062D\u0628\u0627 \u4F60\u597D \u3053\u3093\u306B\u3061\u306F \u0417\u0434\u0440\u0430\u0432\u0441\u0442\u0432\u0443\u0439\u0442\u0435" }] },
    { "id": "bar", "components": [{ "type": "LayoutElement", "PreferredHeight": 40 },
                                  { "type": "Image", "Sprite": "@Interface/Rounded", "Type": "Sliced", "Color": "slate" },
                                  { "type": "Slider", "Value": 0.6, "Fill": "#fill" }],
      "children": [{ "id": "fill", "rect": { "at": "Fill" },
                     "components": [{ "type": "Image", "Sprite": "@Interface/Rounded", "Type": "Sliced", "Color": "energy" }] }] },
    { "id": "start", "components": [{ "type": "LayoutElement", "PreferredHeight": 88 },
                                    { "type": "Image", "Sprite": "@Interface/Rounded", "Type": "Sliced", "Color": "signal" },
                                    { "type": "GraphicEffect", "enabled": false, "Tone": "Grey" },
                                    { "type": "Button" }],
      "children": [{ "rect": { "at": "Fill" },
                     "components": [{ "type": "Label", "Font": "@Fonts/Numbers", "Size": 40, "Color": "night", "Text": "Start" }] }] }]
})";

}  // namespace

/// Set CINDERHOLD_PICTURES to a folder to look at the panel there.
TEST(InterfacePictures, Panel) {
    // The description names fonts and sprites by paths such as "@Fonts/Text", so their root must
    // be known before it is read.
    AssetStore::Current().AddRoot("content");
    InterfaceWorld world;
    // As large as the root is taken to be below, so one unit of the layout is one pixel of the
    // picture.
    const engine::Window window(*world.Window, {.Title = "Test", .Size = {1920, 1080}});
    const JsonDocument document{std::string(Forge)};
    TreeReader reader(document);
    const Ptr<SceneObject> panel = reader.ReadTree(document.Root());
    reader.Finish();
    // KeepWorld::No lets the panel take its place from its own "rect" under the new parent.
    panel->SetParent(Ref<SceneObject>(world.Root->Owner()), KeepWorld::No);

    const Ref<Image> button = panel->FindBelow("start")->Get<Image>();
    const auto corner = [&](const Component& part) {
        // Layout places count from the middle of the root; adding half of 1920 by 1080 makes them
        // count from the picture's corner. The extra 24 and 8 step inside the button, clear of its
        // rounded edge and of the text in its middle.
        const Vector2 place = RectOf(part)->BoundsIn(*RectOf(*world.Root)).Min + Vector2{960 + 24, 540 + 8};
        // Takes a new picture at each call, so a change made just before is seen without another
        // Frame().
        return Drawing::TakePicture()->PixelAt(static_cast<int>(place.X), static_cast<int>(place.Y));
    };
    // Lays out the panel; before it the button has no final place to probe.
    world.Frame();
    EXPECT_EQ(corner(*button).HexRgb(), button->Color().HexRgb());
    // The description adds this effect switched off, which is why the first reading shows the
    // plain colour.
    const Ref<GraphicEffect> effect = button->Owner().Get<GraphicEffect>();
    effect->SetEnabled(true);
    EXPECT_FLOAT_EQ(corner(*button).R, corner(*button).B) << "no colour is left";
    effect->SetEnabled(false);
    // Switching the effect off has to bring back the very same colour, with nothing of the grey
    // left behind.
    EXPECT_EQ(corner(*button).HexRgb(), button->Color().HexRgb());

    // The effect is off again by now, so the saved panel looks as it was written.
    if (const char* folder = std::getenv("CINDERHOLD_PICTURES")) {
        EXPECT_TRUE(Drawing::SaveScreenshot(std::filesystem::path(folder) / "panel.png"));
    }
}

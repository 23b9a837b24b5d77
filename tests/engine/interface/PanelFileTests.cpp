/*
 * Reads a panel from its JSON description, hangs it into a world and checks that short entries
 * such as "FillBottom" lead to the right rectangles. A simulated click then shows that the call
 * written down for the button reaches the panel.
 */
#include "PointerWorld.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/TreeReader.h"
#include "engine/interface/controls/Button.h"
#include "engine/interface/layout/LinearLayout.h"

using namespace engine;

namespace {

constexpr std::string_view Panel = R"({
  "id": "panel", "rect": { "at": "FillBottom", "size": [-400, 300] },
  "components": [{ "type": "Image", "Sprite": "@White", "Color": "night" }],
  "children": [
    { "id": "rows", "rect": { "at": "Fill", "size": [-64, -64] },
      "components": [{ "type": "LinearLayout", "Direction": "Y", "Spacing": 16 }],
      "children": [
        { "id": "title", "components": [{ "type": "Label", "Font": "@Test/Font", "Text": "Metal forge" }] },
        { "id": "close", "components": [
            { "type": "LayoutElement", "PreferredHeight": 88 },
            { "type": "Image", "Sprite": "@White" },
            { "type": "Button", "OnClick": [{ "target": "#panel", "call": "SetActive", "value": false }] }] }] }]
})";

}  // namespace

TEST(PanelFile, SaysBrieflyWhatAPanelIs) {
    AssetStore::Current().AddRoot("content");
    // Put in before reading, under the name by which the title's "@Test/Font" asks for it.
    AssetStore::Current().Put("Test/Font", New<Font>());
    PointerWorld world;
    const JsonDocument document{std::string(Panel)};
    TreeReader reader(document);
    const Ptr<SceneObject> panel = reader.ReadTree(document.Root());
    reader.Finish();
    panel->SetParent(Ref<SceneObject>(world.Root->Owner()), KeepWorld::No);
    world.Frame();

    const Rect bounds = RectOf(*panel)->BoundsIn(*RectOf(*world.Root));
    // The root is 1920 by 1080 around its middle. A width of -400 means 400 less than the root,
    // 200 on each side: -960 + 200 = -760.
    EXPECT_TRUE(IsNear(bounds.Min, {-760, -540}));
    EXPECT_TRUE(IsNear(bounds.Size, {1520, 300}));
    const Ref<SceneObject> close = panel->FindBelow("close");
    EXPECT_FLOAT_EQ(RectOf(*close)->Size().Y, 88);
    // The rows are 64 narrower than the panel, 32 on each side: -1520 / 2 + 32 = -728.
    EXPECT_FLOAT_EQ(RectOf(*close)->BoundsIn(*RectOf(*panel)).Min.X, -728) << "at the left edge of the rows";

    const Vector2 place = RectOf(*close)->BoundsIn(*RectOf(*world.Root)).Center();
    // The button acts on a click, which takes a press and a release over the same place.
    world.Mouse(place, true);
    world.Mouse(place, false);
    EXPECT_FALSE(panel->IsActive()) << "its button closes it";
}

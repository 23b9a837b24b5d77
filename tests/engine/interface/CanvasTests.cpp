/*
 * Checks how canvases place, order and draw their elements. The tests build small trees in an
 * InterfaceWorld, change them, and then read positions, the quads of Picture or the list of Stack.
 * Those reads reflect changes to the tree at once, whereas a canvas in front of a camera is read
 * after Frame, which lets it follow. Most expectations are in pixels of a 1920 x 1080 screen with
 * its origin at the lower left.
 */
#include "InterfaceWorld.h"

using namespace engine;

namespace {

const Ptr<Sprite>& White() {
    // Made at the first call and shared by the images of all tests here.
    static const Ptr<Sprite> sprite = MakeSprite(Texture::White());
    return sprite;
}

Ref<Image> AddImage(const Component& parent, Vector2 size, Vector2 position = {}) {
    const Ref<Image> image = InterfaceWorld::Add<Image>(parent, size, position);
    // An image without a sprite draws nothing, so it needs one to be counted among the quads.
    image->SetSprite(White());
    return image;
}

/// Where the pixels say that a corner of the picture is.
Vector2 PixelOf(const Canvas& canvas, Vector2 point) { return canvas.ToPixels().Point({point.X, point.Y, 0}).XY(); }

}  // namespace

TEST(Canvas, FillsEveryScreenInItsOwnUnits) {
    struct Case {
        Vector2Int Window;
        float Match;
        Vector2 Units;
    };
    // Match 1 keeps 1080 units of height, match 0 keeps 1920 of width. A window of 1024 x 768 thus
    // has 1024 * 1080 / 768 = 1440 units across with the first, and 768 * 1920 / 1024 = 1440 units
    // upwards with the second.
    const Case cases[] = {{{2400, 1080}, 1, {2400, 1080}},
                          {{1200, 540}, 1, {2400, 1080}},
                          {{1024, 768}, 1, {1440, 1080}},
                          {{1024, 768}, 0, {1920, 1440}}};
    InterfaceWorld world;
    const Ref<RectTransform> middle = world.Add(*world.Root, {10, 10});
    const Ref<RectTransform> corner = world.Add(*world.Root, {10, 10});
    // Anchored to the upper right corner, it has to land on the window's size in pixels, whatever
    // the scale.
    corner->SetAnchors({1, 1}, {1, 1});
    for (const Case& test : cases) {
        world.Root->SetMatch(test.Match);
        world.Window->SetSize(test.Window);
        EXPECT_TRUE(IsNear(RectOf(*world.Root)->Size(), test.Units));
        const auto size = static_cast<Vector2>(test.Window);
        EXPECT_EQ(middle->Position(), (Vector3{size.X / 2, size.Y / 2, 0}));
        EXPECT_TRUE(IsNear(corner->ScreenPoint(), size)) << "the overlay's world are pixels";
    }
}

TEST(Canvas, ShowsTheSameThroughACamera) {
    InterfaceWorld world;
    const Ref<Camera> camera = world.Spawn<Camera>("Camera");
    camera->SetMain(true);
    const Ref<Canvas> plane = world.AddCanvas("Plane", CanvasMode::Camera);
    // Twins with equal size and place, one on each canvas, so the overlay's serves as the measure
    // for the one seen through the camera.
    const Ref<RectTransform> onOverlay = world.Add(*world.Root, {100, 50}, {-700, 300});
    const Ref<RectTransform> onPlane = world.Add(*plane, {100, 50}, {-700, 300});

    // Half a pixel is allowed, since the way through the camera's projection costs precision.
    const auto expectSame = [&] {
        EXPECT_TRUE(IsNear(onPlane->ScreenPoint(), onOverlay->ScreenPoint(), 0.5f));
        EXPECT_TRUE(IsNear(PixelOf(*plane, {-700, 300}), onOverlay->ScreenPoint(), 0.5f));
    };
    world.Frame();
    expectSame();

    camera->Owner().Transform().SetPosition({50, 12, -7});
    camera->Owner().Transform().SetEulerAngles({20, 130, 5});
    // Position, angle and field of view all change, so the plane has to be both moved and scaled
    // anew to cover the screen as before.
    camera->SetFieldOfView(35);
    world.Frame();
    expectSame();

    // Full-screen windows cut the far plane and switch the camera off.
    camera->SetFarClip(0.35f);
    camera->SetEnabled(false);
    world.Frame();
    expectSame();
    // There and back: the pixel becomes a point on the plane, and the camera has to show that
    // point at the same pixel.
    EXPECT_TRUE(IsNear(ToScreen(plane->CameraInUse(), plane->ScreenToWorld({400, 200})), {400, 200}, 0.5f));

    // Something flies to where it will be.
    plane->Owner().SetActive(false);
    camera->Owner().Transform().SetPosition({-8, 3, 20});
    // The plane is inactive during this frame and has to follow the camera all the same, so that
    // its elements report the right place before it is shown.
    world.Frame();
    EXPECT_TRUE(IsNear(onPlane->ScreenPoint(), onOverlay->ScreenPoint(), 0.5f));
    plane->Owner().SetActive(true);

    // Remembered before the camera goes, because afterwards there is nothing to compute the pose
    // from.
    const Vector3 last = onPlane->Position();
    Destroy(Ref<Object>(camera->Owner()));
    world.Frame();
    EXPECT_FALSE(plane->CameraInUse());
    EXPECT_EQ(onPlane->Position(), last) << "without any camera it keeps its pose";
}

TEST(Canvas, FindsTheUnitUnderAPixel) {
    InterfaceWorld world;
    const Ref<RectTransform> rect = world.Add(*world.Root, {100, 100});
    rect->SetPivot({0, 0});
    rect->SetPosition({0, 0, 0});
    // The rectangle covers 0 to 100 on both axes. Its lower and left edges belong to it, the upper
    // and right ones don't, so two neighbours never both contain the pixel on their common edge.
    EXPECT_TRUE(Contains(*rect, {0, 0}, {}));
    EXPECT_FALSE(Contains(*rect, {100, 50}, {}));
    EXPECT_FALSE(Contains(*rect, {50, 100}, {}));

    const Ref<Camera> camera = world.Spawn<Camera>("Camera");
    const Ref<Canvas> sign = world.AddCanvas("Sign", CanvasMode::World);
    sign->Owner().Transform().SetPosition({0, 0, 10});
    RectOf(*sign)->SetSize({4, 2});
    Vector2 local;
    // The centre of the screen looks straight ahead and meets the sign in its middle, which is (0,
    // 0) in the sign's own units.
    EXPECT_TRUE(ToLocal(*RectOf(*sign), {960, 540}, camera, local));
    EXPECT_TRUE(IsNear(local, {0, 0}));
    // The line through the pixel would still cross the sign if it were followed backwards, so the
    // direction has to be checked as well.
    sign->Owner().Transform().SetPosition({0, 0, -10});
    EXPECT_FALSE(ToLocal(*RectOf(*sign), {960, 540}, camera, local)) << "behind the camera";
    sign->Owner().Transform().SetPosition({0, 0, 10});
    sign->Owner().Transform().SetEulerAngles({0, 90, 0});
    // The plane of the sign now runs along the line of sight. A hit on that endless plane is
    // allowed, but not within the sign itself, which reaches 2 units sideways and 1 up from its
    // middle.
    EXPECT_FALSE(ToLocal(*RectOf(*sign), {900, 540}, camera, local) && std::abs(local.Y) < 1 && std::abs(local.X) < 2)
        << "seen from its edge";
}

TEST(Canvas, DrawsInTheOrderOfTheHierarchy) {
    InterfaceWorld world;
    const Ref<Image> back = AddImage(*world.Root, {100, 100});
    const Ref<Image> inner = AddImage(*back, {10, 10});
    const Ref<Image> front = AddImage(*world.Root, {50, 50});
    // Pure colours serve as names: the lambda below turns red into "b", green into "i" and the
    // rest into "f".
    const std::pair<Ref<Image>, Color> colors[] = {{back, {1, 0, 0, 1}}, {inner, {0, 1, 0, 1}}, {front, {0, 0, 1, 1}}};
    for (const auto& [image, color] : colors) image->SetColor(color);
    // Asks for the picture anew at each call, so a change has to show without a frame in between.
    const auto drawn = [&] {
        std::string order;
        for (const Quad& quad : world.Root->Picture().Quads)
            order += quad.Tint.R > 0 ? 'b' : quad.Tint.G > 0 ? 'i' : 'f';
        return order;
    };
    // A parent comes before its children, and the children before the parent's next sibling.
    EXPECT_EQ(drawn(), "bif");
    front->Owner().SetFirst();
    EXPECT_EQ(drawn(), "fbi");
    inner->Owner().SetActive(false);
    EXPECT_EQ(drawn(), "fb");
    inner->Owner().SetActive(true);
    inner->SetEnabled(false);
    EXPECT_EQ(drawn(), "fb");
    inner->SetEnabled(true);
    inner->SetSprite({});
    EXPECT_EQ(drawn(), "fb") << "no picture, no white box";
    inner->SetSprite(White());
    // Parking an element takes its children out of the picture too, although both stay active.
    RectOf(*back)->SetAnchoredPosition(RectTransform::ParkingPlace);
    EXPECT_EQ(drawn(), "f");
    RectOf(*back)->SetAnchoredPosition({0, 0});
    Destroy(Ref<Object>(front));
    EXPECT_EQ(drawn(), "bi") << "gone at once";
    Destroy(Ref<Object>(back->Owner()));
    EXPECT_EQ(drawn(), "");
}

TEST(Canvas, LiftsANestedCanvasOutOfItsPlace) {
    InterfaceWorld world;
    const Ref<Canvas> window = world.AddCanvas("Window");
    // Above the root canvas, so that the nested canvas has to pass this window later with its
    // order of 11.
    window->SetSortingOrder(10);
    AddImage(*window, {1920, 1080});
    const Ref<Image> clipped = AddImage(*world.Root, {200, 200});
    clipped->Owner().Add<RectClip>();
    // Clip and group sit on the same object, so the button inherits both and shows which of them
    // survives the lifting.
    clipped->Owner().Add<CanvasGroup>()->SetAlpha(0.5f);
    const Ref<Image> button = AddImage(*clipped, {50, 50}, {100, 0});

    using Stack = std::vector<Ref<Canvas>>;
    EXPECT_EQ(Canvas::Stack(), (Stack{world.Root, window}));
    EXPECT_EQ(world.Root->Picture().Quads.size(), 2u);

    // A nested canvas without an order of its own stays part of the parent's picture: the root
    // still has two quads, the clipped image and the button.
    const Ref<Canvas> lifted = button->Owner().Add<Canvas>();
    EXPECT_EQ(Canvas::Stack(), (Stack{world.Root, window})) << "drawn at its place in the parent";
    EXPECT_EQ(world.Root->Picture().Quads.size(), 2u);
    lifted->SetOverrideSorting(true);
    lifted->SetSortingOrder(11);
    EXPECT_EQ(Canvas::Stack(), (Stack{world.Root, window, lifted}));
    // The button has moved to the picture of its own canvas and must not be drawn twice.
    EXPECT_EQ(world.Root->Picture().Quads.size(), 1u);
    ASSERT_EQ(lifted->Picture().Quads.size(), 1u);
    EXPECT_FALSE(lifted->Picture().Quads[0].Clip) << "free of its ancestors' clips";
    EXPECT_FLOAT_EQ(lifted->Picture().Quads[0].Tint.A, 0.5f) << "but not of their groups";
    // The middle of the screen, 960, plus the button's offset of 100: lifting changes the order,
    // not the place.
    EXPECT_TRUE(IsNear(PixelOf(*lifted, {0, 0}), {1060, 540}));
    // The group lies outside of the lifted canvas, yet a change to it has to reach that canvas's
    // picture.
    clipped->Owner().Get<CanvasGroup>()->SetAlpha(0.25f);
    EXPECT_FLOAT_EQ(lifted->Picture().Quads[0].Tint.A, 0.25f);

    Destroy(Ref<Object>(lifted));
    EXPECT_EQ(Canvas::Stack(), (Stack{world.Root, window}));
    EXPECT_EQ(world.Root->Picture().Quads.size(), 2u) << "the old picture, at once";
    // Added before the frame that follows the destruction, so this frame must not take the new
    // canvas away with the old one.
    const Ref<Canvas> again = button->Owner().Add<Canvas>();
    world.Frame();
    EXPECT_EQ(button->Owner().Get<Canvas>(), again) << "removed and added again in one frame";

    window->SetEnabled(false);
    EXPECT_EQ(Canvas::Stack(), (Stack{world.Root}));
}

TEST(Canvas, LiesAboveItsLayerOnceItIsShown) {
    InterfaceWorld world;
    const Ref<Canvas> first = world.AddCanvas("First");
    const Ref<Canvas> second = world.AddCanvas("Second");
    EXPECT_EQ(Canvas::Stack().back(), second);
    // Both have the same sorting order, so the one shown last lies on top. Switching off and on
    // counts as being shown again, and BringToFront does the same without hiding.
    first->Owner().SetActive(false);
    first->Owner().SetActive(true);
    EXPECT_EQ(Canvas::Stack().back(), first);
    second->BringToFront();
    EXPECT_EQ(Canvas::Stack().back(), second);
}

TEST(Canvas, SortsWorldCanvasesFromFarToNear) {
    InterfaceWorld world;
    const Ref<Canvas> near = world.AddCanvas("Near", CanvasMode::World);
    const Ref<Canvas> far = world.AddCanvas("Far", CanvasMode::World);
    const Ref<Canvas> first = world.AddCanvas("First", CanvasMode::World);
    far->Owner().Transform().SetPosition({0, 0, 20});
    near->Owner().Transform().SetPosition({0, 0, 5});
    // The sorting order is compared before the distance: this canvas comes first although the
    // other two are placed by depth. Near was created before far, so the order of creation can't
    // give the expected result.
    first->SetSortingOrder(-1);
    EXPECT_EQ(Canvas::InScene({0, 0, 0}), (std::vector<Ref<Canvas>>{first, far, near}));
    EXPECT_EQ(Canvas::Stack(), (std::vector<Ref<Canvas>>{world.Root}));
}

TEST(CanvasGroup, MultipliesOpacityDownTheTree) {
    InterfaceWorld world;
    const Ref<CanvasGroup> outer = world.Add<CanvasGroup>(*world.Root, {100, 100});
    const Ref<CanvasGroup> inner = world.Add<CanvasGroup>(*outer, {100, 100});
    const Ref<Image> image = AddImage(*inner, {10, 10});
    image->SetAlpha(0.5f);
    outer->SetAlpha(0.5f);
    inner->SetAlpha(0.5f);
    // The image's own opacity counts as well: 0.5 * 0.5 * 0.5 = 0.125.
    EXPECT_FLOAT_EQ(world.Root->Picture().Quads[0].Tint.A, 0.125f);
    inner->SetAlpha(0);
    EXPECT_TRUE(world.Root->Picture().Quads.empty());
    // A disabled group counts as fully opaque, so its 0 no longer hides the image and 0.5 * 0.5 =
    // 0.25 is left.
    inner->SetEnabled(false);
    EXPECT_FLOAT_EQ(world.Root->Picture().Quads[0].Tint.A, 0.25f);
}

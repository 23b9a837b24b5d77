/*
 * Gives the interface tests a screen, a root canvas and short ways to add canvases and elements to
 * them. Elements hang below any component's object, and their positions count from a point of that
 * parent. RectRef and IsNear serve the checks.
 */
#pragma once

#include "engine/drawing/Texture.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Font.h"
#include "engine/interface/layout/LayoutPass.h"
#include "engine/screen/Screen.h"
#include "support/TestWorld.h"

namespace engine {

/// A screen of 1920 x 1080 with one overlay canvas, whose units are pixels there.
class InterfaceWorld : public TestWorld {
public:
    // Window is declared before Root, so the screen exists when the canvas is made.
    InterfaceWorld() : Root(AddCanvas("Canvas")) {}

    Ref<Canvas> AddCanvas(std::string name, CanvasMode mode = CanvasMode::Overlay) {
        const Ref<Canvas> canvas = Spawn<Canvas>(std::move(name));
        canvas->SetMode(mode);
        return canvas;
    }

    /// An element with one component (or its rectangle alone), around a point of its parent.
    template <class T = RectTransform>
    static Ref<T> Add(const Component& parent, Vector2 size, Vector2 position = {}) {
        const Ref<SceneObject> object = CreateObject("Element");
        const Ref<RectTransform> rect = object->Add<RectTransform>();
        // The parent comes before size and position, and the old place in the world is not kept,
        // so both count within the parent.
        object->SetParent(Ref<SceneObject>(parent.Owner()), KeepWorld::No);
        rect->SetSizeDelta(size);
        rect->SetAnchoredPosition(position);
        // The rectangle is already there by now, so it is returned and not added twice.
        if constexpr (std::is_same_v<T, RectTransform>) {
            return rect;
        } else {
            return object->Add<T>();
        }
    }

    Ptr<Screen> Window = New<Screen>();
    Ref<Canvas> Root;
};

inline Ref<RectTransform> RectRef(const Component& component) { return Ref<RectTransform>(RectOf(component)); }

}  // namespace engine

// Compares by distance, so the tolerance holds for both axes together, and a failure prints both
// points.
inline testing::AssertionResult IsNear(engine::Vector2 a, engine::Vector2 b, float tolerance = 1e-3f) {
    if (engine::Distance(a, b) <= tolerance) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "(" << a.X << ", " << a.Y << ") isn't (" << b.X << ", " << b.Y << ")";
}

/*
 * Keeps a list of the registered renderers and works out from it which ones a volume touches and
 * which came into or left the cameras' view. Collect lets the touched ones draw into a list. Test
 * compares each renderer's flag with what the active cameras see, turns the flags that differ and
 * then tells the components. Renderers that are removed while visible wait in a second list, so
 * that the next Test can still report them.
 */
#include "engine/drawing/Visibility.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Renderer.h"
#include "engine/log/Log.h"
#include "engine/objects/ComponentType.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

// The order means nothing. A renderer's _place is its index here, or negative while it isn't
// listed.
std::vector<Renderer*> renderers;
/// Left the list while they were visible: their components are still to be told.
std::vector<Ref<Renderer>> switchedOff;

struct View {
    ViewVolume Volume;
    LayerMask Layers;
};

void Tell(Renderer& renderer, bool isVisible) {
    // A copy: what is told may add and remove components.
    std::vector<Ref<Component>> listeners;
    for (const Ptr<Component>& component : renderer.Owner().Components()) {
        if (Has(component->Type().Hooks, Hook::Visibility)) listeners.emplace_back(component);
    }
    for (const Ref<Component>& listener : listeners) {
        // An earlier listener may have destroyed this one or marked it for removal.
        if (!listener || listener->IsDoomed()) continue;
        try {
            isVisible ? listener->OnBecameVisible() : listener->OnBecameInvisible();
        } catch (const std::exception& exception) {
            Log::Exception(exception, listener);
        }
    }
}

}  // namespace

// A point is inside when -w <= x <= w, and likewise for y and z. So w + x >= 0 and w - x >= 0 are
// two planes: i = 0 and 1 give those of x, 2 and 3 of y, 4 and 5 of z. They aren't normalised,
// since Touches asks only for the sign.
ViewVolume::ViewVolume(const Matrix4& worldToPicture) {
    for (int i = 0; i < 6; ++i) {
        const float sign = i % 2 == 0 ? 1.0f : -1.0f;
        const auto part = [&](int column) {
            return worldToPicture.At(3, column) + sign * worldToPicture.At(i / 2, column);
        };
        _planes[i] = {part(0), part(1), part(2), part(3)};
    }
}

// Tests the corner that lies farthest inside, plane by plane. With plane (1, 0, 0, 1), a centre at
// x = -2 and an extent of 1 give -2 + 1 + 1 = 0, which still touches. A box near an edge of the
// volume can pass although it is outside.
bool ViewVolume::Touches(const Bounds& bounds) const {
    const Vector3 center = bounds.Center;
    const Vector3 extents = bounds.Extents;
    return std::ranges::all_of(_planes, [&](const Vector4& plane) {
        return plane.X * center.X + plane.Y * center.Y + plane.Z * center.Z + plane.W + std::abs(plane.X) * extents.X +
                   std::abs(plane.Y) * extents.Y + std::abs(plane.Z) * extents.Z >=
               0;
    });
}

FloatRange Visibility::Collect(const ViewVolume& volume, LayerMask layers, DrawList& list, bool onlyShadows) {
    constexpr float Far = std::numeric_limits<float>::max();
    // Starts inverted, so that the first box sets both ends. If nothing is touched, Min stays
    // above Max.
    FloatRange heights{Far, -Far};
    for (const Renderer* renderer : renderers) {
        if (renderer->ForcedOff() || renderer->IsDoomed() || !layers.Has(renderer->Owner().Layer())) continue;
        if (onlyShadows && !renderer->CastShadows()) continue;
        const Bounds bounds = renderer->WorldBounds();
        if (!volume.Touches(bounds)) continue;
        renderer->Draw(list);
        heights = {std::min(heights.Min, bounds.Min().Y), std::max(heights.Max, bounds.Max().Y)};
    }
    return heights;
}

void Visibility::Add(Renderer& renderer) {
    if (renderer._place >= 0) return;
    renderer._place = static_cast<int>(renderers.size());
    renderers.push_back(&renderer);
}

void Visibility::Remove(Renderer& renderer) {
    if (renderer._place < 0) return;
    // The last entry fills the gap: of five, removing place 1 moves entry 4 there. If the renderer
    // is itself the last, this changes nothing, and its _place must therefore be cleared
    // afterwards.
    renderers.back()->_place = renderer._place;
    renderers[renderer._place] = renderers.back();
    renderers.pop_back();
    renderer._place = -1;
    if (renderer._isVisible) switchedOff.emplace_back(renderer);
}

void Visibility::Test() {
    std::vector<View> views;
    for (const Camera* camera : Camera::Active()) {
        views.push_back({ViewVolume(camera->Projection() * camera->View()), camera->Layers()});
    }

    // Emptied before anything is told: what a listener switches off now waits for the next Test.
    std::vector<Ref<Renderer>> changed = std::exchange(switchedOff, {});
    // One that was added again is judged in the loop below. Left in here too, it could be turned
    // twice and end up as it was.
    std::erase_if(changed, [](const Ref<Renderer>& renderer) { return !renderer || renderer->_place >= 0; });
    for (Renderer* renderer : renderers) {
        const auto sees = [&](const View& view) {
            return view.Layers.Has(renderer->Owner().Layer()) && view.Volume.Touches(renderer->WorldBounds());
        };
        if (renderer->IsDoomed()) continue;
        const bool isVisible = !renderer->_forcedOff && std::ranges::any_of(views, sees);
        if (isVisible != renderer->_isVisible) changed.emplace_back(renderer);
    }
    // All flags first: a listener may ask for its neighbours.
    for (const Ref<Renderer>& renderer : changed) renderer->_isVisible = !renderer->_isVisible;
    for (const Ref<Renderer>& renderer : changed) {
        // Checked again, since a listener told before may have destroyed it.
        if (renderer) Tell(*renderer, renderer->_isVisible);
    }
}

}  // namespace engine

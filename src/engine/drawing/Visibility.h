#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/FloatRange.h"
#include "engine/math/Matrix4.h"
#include "engine/scene/LayerMask.h"

namespace engine {

class DrawList;
class Renderer;

/// What a camera can see: the space between its six planes.
class ViewVolume {
public:
    explicit ViewVolume(const Matrix4& worldToPicture);
    bool Touches(const Bounds& bounds) const;

private:
    std::array<Vector4, 6> _planes;  // inside is where the distance isn't negative
};

/// All renderers that could be seen, and the test of which are.
class Visibility {
public:
    /// Once a frame, right before drawing and also without it: tells components what came into view and what left it.
    static void Test();

    /// Lets the renderers inside a volume hand over what they draw, or only those that cast shadows. Gives the lowest
    /// and the highest place that they reach.
    static FloatRange Collect(const ViewVolume& volume, LayerMask layers, DrawList& list, bool onlyShadows = false);

private:
    friend class Renderer;
    static void Add(Renderer& renderer);
    static void Remove(Renderer& renderer);
};

}  // namespace engine

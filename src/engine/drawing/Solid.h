#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Color.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"

namespace engine {

struct MeshData;

enum class SolidKind : uint8_t { Box, Wedge, Cylinder, Cone, Sphere, Capsule, Extrusion, Ring };
REFLECT_ENUM(SolidKind, Box, Wedge, Cylinder, Cone, Sphere, Capsule, Extrusion, Ring)

/// One piece of a mesh. It fills a box of its size around its position; round ones stand upright. A ring is a flat band
/// that lies there and is seen from above; a texture runs once around it, with its lower edge inside.
struct Solid {
    SolidKind Shape = SolidKind::Box;
    Vector3 Position;
    Quaternion Rotation;
    Vector3 Size = Vector3::One;
    ::engine::Color Color;
    /// Width of the broken edges of boxes, wedges and extrusions, and of the rims of cylinders.
    float Bevel = 0;
    /// Size of the top against the bottom: less than 1 narrows, 0 makes a point. Of a ring: of its hole against the
    /// whole.
    float Taper = 1;
    /// Sides of round solids.
    int Sides = 8;
    /// Seen from above, for extrusions: around the outline in either direction, in shares of the size from -0.5 to 0.5.
    std::vector<Vector2> Outline;
    /// How far the corners are off, in metres. Equal seeds give equal shapes.
    float Roughness = 0;
    int Seed = 0;
    /// The place of its material in the renderer's list.
    int Material = 0;
    REFLECT(Solid, Shape, Position, Rotation, Size, Color, Bevel, Taper, Sides, Outline, Roughness, Seed, Material)
};

/// Triangles without an area, as at the tip of a cone. Blend shapes keep them, so that all have the same corners.
enum class FlatTriangles { Drop, Keep };

/// Flat-shaded triangles of all solids, by material and then in order.
MeshData BuildSolids(const std::vector<Solid>& solids, FlatTriangles flat = FlatTriangles::Drop);

}  // namespace engine

#pragma once

#include "engine/navigation/SurfaceScan.h"

#include <memory>
#include <optional>
#include <span>
#include <vector>

namespace engine {

enum class Closeness;

/// A point on the surface, and the polygon that it lies on. Polygons are known by numbers that end with their tile.
struct SurfacePoint {
    Vector3 Position;
    uint32_t Polygon = 0;
};

/// A way over the surface: all polygons from the first to the last, and the point where it ends.
struct Route {
    std::vector<uint32_t> Polygons;
    Vector3 End;
};

/// The ground that one can walk on, as connected polygons in tiles. Knows nothing of scenes and agents.
class WalkableSurface {
public:
    explicit WalkableSurface(const TileGrid& grid);
    ~WalkableSurface();

    const TileGrid& Grid() const { return _grid; }
    void SetTile(int tile, TileData data);
    /// Finds out anew what is connected; after the last of several SetTile.
    void Connect();

    std::optional<SurfacePoint> Nearest(Vector3 point, float reach, Closeness closeness) const;
    /// The point nearest to the wish that can be reached from a place on the surface.
    std::optional<SurfacePoint> NearestReachable(const SurfacePoint& from, Vector3 wish, float reach) const;

    /// Always finds one to a point that NearestReachable gave for the same start.
    bool FindRoute(const SurfacePoint& from, const SurfacePoint& to, Route& route) const;
    /// False after one of its tiles was replaced.
    bool IsIntact(const Route& route) const;
    /// As few points as needed, from the given one to the end.
    void Straighten(const Route& route, Vector3 from, std::vector<Vector3>& corners) const;
    /// The same way with points on the ground that are at most a metre apart.
    void Subdivide(const Route& route, Vector3 from, std::vector<Vector3>& steps) const;

    /// Slides along the edge where the way there leaves the surface. The route's beginning follows, if there is one.
    SurfacePoint Move(const SurfacePoint& from, Vector3 to, Route* route) const;
    /// Leaves out detours of the route when the corner ahead can be seen from here.
    void TakeShortcut(const SurfacePoint& from, Vector3 corner, Route& route) const;

private:
    struct Library;

    TileGrid _grid;
    std::unique_ptr<Library> _library;
};

}  // namespace engine

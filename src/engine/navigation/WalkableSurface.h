#pragma once

#include "engine/navigation/Route.h"
#include "engine/navigation/SurfaceScan.h"

namespace engine {
enum class Closeness;
}

namespace engine::detail {

/// The ground that one can walk on, as connected polygons in tiles. Knows nothing of scenes and agents.
class WalkableSurface {
public:
    explicit WalkableSurface(const TileGrid& grid);
    ~WalkableSurface();

    const TileGrid& Grid() const { return _grid; }
    void SetTile(int tile, TileData data);
    /// Finds out anew what is connected; after the last of several SetTile.
    void Connect();

    /// False for polygons whose tile was replaced.
    bool Has(uint32_t polygon) const;
    std::optional<SurfacePoint> Nearest(Vector3 point, float reach, Closeness closeness) const;
    /// The point nearest to the wish that can be reached from a place on the surface.
    std::optional<SurfacePoint> NearestReachable(const SurfacePoint& from, Vector3 wish, float reach) const;

    /// Always finds one to a point that NearestReachable gave for the same start.
    bool FindRoute(const SurfacePoint& from, const SurfacePoint& to, Route& route) const;
    /// All its polygons are still there.
    bool IsIntact(const Route& route) const;
    /// As few points as needed, from the given one to the end.
    void Straighten(const Route& route, Vector3 from, std::vector<Vector3>& corners) const;
    /// The same way with points on the ground that are at most a metre apart.
    void Subdivide(const Route& route, Vector3 from, std::vector<Vector3>& steps) const;

    /// Slides along the edge where the way there leaves the surface. The route's beginning follows, if there is one.
    SurfacePoint Move(const SurfacePoint& from, Vector3 to, Route* route) const;
    bool IsStraightWay(const SurfacePoint& from, Vector3 to) const;
    /// Leaves out a part of the route when the corner behind it can be reached straight from here.
    void TakeShortcut(const SurfacePoint& from, Vector3 corner, Route& route) const;

private:
    struct Library;

    TileGrid _grid;
    std::unique_ptr<Library> _library;
};

}  // namespace engine::detail

/*
 * Keeps the walkable tiles in a Detour mesh and answers questions about them: the nearest point, a
 * route, its corners, a step along the ground. SetTile changes the mesh, and Connect then rebuilds
 * from it the graph that NearestReachable and FindRoute depend on. Routes are lists of polygon
 * references, which Move and TakeShortcut rewrite at the front. Const queries share the search
 * memory and point buffers in Library, so two threads must not ask the same surface at once.
 */
#include "engine/navigation/WalkableSurface.h"

#include "engine/navigation/GroundGraph.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/ShortestWay.h"

#include <bit>
#include <cfloat>
#include <recastnavigation/DetourCommon.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/DetourPathCorridor.h>

namespace engine::detail {

namespace {

constexpr int MostVisited = 32;

// Lends a vector to Detour as a float array. A temporary lasts until the end of the full
// expression, so its pointer serves for that one call and no longer.
struct Numbers {
    explicit Numbers(Vector3 v) : Values{v.X, v.Y, v.Z} {}
    operator const float*() const { return Values; }
    float Values[3];
};
Vector3 ToVector(const float* values) { return {values[0], values[1], values[2]}; }

}  // namespace

struct WalkableSurface::Library {
    struct NearestPoint;
    static constexpr int AnyIsland = -1;

    dtNavMesh Mesh;
    mutable dtNavMeshQuery Query;  // keeps the memory of its searches
    dtQueryFilter Filter;
    GroundGraph Graph;
    mutable ShortestWay Search;

    std::optional<SurfacePoint> Nearest(Vector3 point, float reach, Closeness closeness, int island) const;
    /// Valid until the next one.
    std::span<const Vector3> StraightPath(const Route& route, Vector3 from, int options) const;
    mutable std::vector<Vector3> Points;
    mutable std::vector<dtPolyRef> PolygonsOfPoints;
};

/// Keeps the nearest point of all polygons that it is shown.
struct WalkableSurface::Library::NearestPoint final : dtPolyQuery {
    NearestPoint(const Library& library, Vector3 point, float reach, Closeness closeness, int island)
        : Surface(library), Point(point), Limit(reach * reach), Kind(closeness), Island(island) {}

    void process(const dtMeshTile*, dtPoly**, dtPolyRef* polygons, int count) override {
        for (int i = 0; i < count; ++i) {
            if (Island != AnyIsland && Surface.Graph.IslandOf(polygons[i]) != Island) continue;
            float place[3];
            if (dtStatusFailed(Surface.Query.closestPointOnPoly(polygons[i], Numbers(Point), place, nullptr))) continue;
            const Vector3 way = ToVector(place) - Point;
            const float ahead = way.X * way.X + way.Z * way.Z;
            // From above, height merely breaks ties: for a point at height 2.9 over floors at 0
            // and 3, both are at distance 0, and the upper one wins with 0.1 against 2.9.
            const float distance = Kind == Closeness::FromAbove ? ahead : way.SqrLength();
            const float height = std::abs(way.Y);
            // Floors above one another are equally near from above, but for the rounding of their outlines.
            constexpr float Same = 1e-6f;
            const bool isNearer = distance < Distance - Same || (distance <= Distance + Same && height < Height);
            if (distance > Limit || !isNearer) continue;
            Distance = distance;
            Height = height;
            Found = {ToVector(place), polygons[i]};
        }
    }

    const Library& Surface;
    const Vector3 Point;
    const float Limit;
    const Closeness Kind;
    const int Island;
    float Distance = FLT_MAX;
    float Height = FLT_MAX;
    SurfacePoint Found;
};

std::optional<SurfacePoint> WalkableSurface::Library::Nearest(Vector3 point, float reach, Closeness closeness,
                                                              int island) const {
    // Most points lie on the surface or beside it: a small box finds these at a fraction of the cost.
    constexpr float Small = 0.6f;
    // A hit in the small box is final: Limit turns down what lies in its corners beyond the
    // radius, so nothing outside the box can be nearer.
    for (const float radius : {std::min(Small, reach), reach}) {
        NearestPoint nearest(*this, point, radius, closeness, island);
        const float extents[3] = {radius, closeness == Closeness::FromAbove ? 1e6f : radius, radius};
        Query.queryPolygons(Numbers(point), extents, &Filter, &nearest);
        if (nearest.Found.Polygon) return nearest.Found;
    }
    return {};
}

WalkableSurface::WalkableSurface(const TileGrid& grid) : _grid(grid), _library(std::make_unique<Library>()) {
    // Tile and polygon share 22 bits of a reference. 5 tiles are rounded up to 8, which takes 3
    // bits and leaves 19 for polygons; 4096 tiles take 12 and leave 10, or 1024 polygons a tile.
    const int tileBits = std::bit_width(std::bit_ceil(static_cast<unsigned>(grid.Count()))) - 1;
    dtNavMeshParams params{};
    std::copy_n(Numbers(grid.Origin).Values, 3, params.orig);
    params.tileWidth = params.tileHeight = grid.TileSize();
    params.maxTiles = 1 << tileBits;
    params.maxPolys = 1 << (22 - tileBits);
    constexpr int MostNodes = 64;  // of the library's own searches, which nobody asks for
    if (dtStatusFailed(_library->Mesh.init(&params)) ||
        dtStatusFailed(_library->Query.init(&_library->Mesh, MostNodes))) {
        throw std::runtime_error("There is no memory for the walkable surface");
    }
}

WalkableSurface::~WalkableSurface() = default;

void WalkableSurface::SetTile(int tile, TileData data) {
    dtNavMesh& mesh = _library->Mesh;
    const int column = tile % _grid.Columns();
    const int row = tile / _grid.Columns();
    // addTile refuses an occupied place, so the old tile goes first. Removing it also changes the
    // salt of its references, so that Has turns down old ones even after the place is filled
    // again.
    if (const dtTileRef old = mesh.getTileRefAt(column, row, 0)) mesh.removeTile(old, nullptr, nullptr);
    if (!data.Bytes) return;
    // With DT_TILE_FREE_DATA the mesh frees the bytes, but only once it has accepted them. After a
    // failure they still belong to data, which frees them.
    if (dtStatusSucceed(mesh.addTile(data.Bytes.get(), data.Size, DT_TILE_FREE_DATA, 0, nullptr))) data.Bytes.release();
}

void WalkableSurface::Connect() { _library->Graph = GroundGraph(_library->Mesh); }

std::optional<SurfacePoint> WalkableSurface::Nearest(Vector3 point, float reach, Closeness closeness) const {
    return _library->Nearest(point, reach, closeness, Library::AnyIsland);
}

std::optional<SurfacePoint> WalkableSurface::NearestReachable(const SurfacePoint& from, Vector3 wish,
                                                              float reach) const {
    return _library->Nearest(wish, reach, Closeness::Straight, _library->Graph.IslandOf(from.Polygon));
}

bool WalkableSurface::FindRoute(const SurfacePoint& from, const SurfacePoint& to, Route& route) const {
    return _library->Search.Find(_library->Graph, from, to, route);
}

bool WalkableSurface::Has(uint32_t polygon) const { return _library->Mesh.isValidPolyRef(polygon); }

bool WalkableSurface::IsIntact(const Route& route) const {
    return std::ranges::all_of(route.Polygons, [&](uint32_t polygon) { return Has(polygon); });
}

std::span<const Vector3> WalkableSurface::Library::StraightPath(const Route& route, Vector3 from, int options) const {
    // Ten polygons make room for 22 points. The buffers only grow, so count alone tells the path's
    // length. Detour writes plain floats, so Vector3 must remain three floats without padding.
    const size_t most = route.Polygons.size() * 2 + 2;
    Points.resize(std::max(Points.size(), most));
    PolygonsOfPoints.resize(Points.size());
    int count = 0;
    Query.findStraightPath(Numbers(from), Numbers(route.End), route.Polygons.data(),
                           static_cast<int>(route.Polygons.size()), &Points[0].X, nullptr, PolygonsOfPoints.data(),
                           &count, static_cast<int>(most), options);
    // Subdivide reads points[0] unasked, so a search that finds nothing, as for an empty route,
    // must still give one point.
    if (count == 0) Points[count++] = from;
    return {Points.data(), static_cast<size_t>(count)};
}

void WalkableSurface::Straighten(const Route& route, Vector3 from, std::vector<Vector3>& corners) const {
    const std::span<const Vector3> points = _library->StraightPath(route, from, 0);
    corners.assign(points.begin(), points.end());
}

void WalkableSurface::Subdivide(const Route& route, Vector3 from, std::vector<Vector3>& steps) const {
    const std::span<const Vector3> points = _library->StraightPath(route, from, DT_STRAIGHTPATH_ALL_CROSSINGS);
    steps.assign(1, points[0]);
    for (size_t i = 1; i < points.size(); ++i) {
        // A distance of 2.5 makes 3 parts. The small deduction keeps 2.0005 at 2 parts, and points
        // that coincide make 0, so that only the end is added.
        const int parts = CeilToInt(Distance(points[i - 1], points[i]) - 1e-3f);
        for (int part = 1; part < parts; ++part) {
            Vector3 step = Lerp(points[i - 1], points[i], static_cast<float>(part) / static_cast<float>(parts));
            // With all crossings asked for, the line between neighbouring points stays within the
            // polygon entered at the first, so that one knows the height. If it gives none, the
            // interpolated height stays.
            _library->Query.getPolyHeight(_library->PolygonsOfPoints[i - 1], Numbers(step), &step.Y);
            steps.push_back(step);
        }
        steps.push_back(points[i]);
    }
}

SurfacePoint WalkableSurface::Move(const SurfacePoint& from, Vector3 to, Route* route) const {
    struct Slide {
        float Place[3];
        dtPolyRef Visited[MostVisited];
        int Count = 0;
        float Missed;
    };
    const auto slide = [&](Vector3 goal) {
        Slide result;
        _library->Query.moveAlongSurface(from.Polygon, Numbers(from.Position), Numbers(goal), &_library->Filter,
                                         result.Place, result.Visited, &result.Count, MostVisited);
        result.Missed = result.Count > 0 ? HorizontalDistance(ToVector(result.Place), to) : FLT_MAX;
        return result;
    };
    Slide way = slide(to);
    // Between tiles lies a gap as wide as a float's rounding. A goal in there seems to be off the ground, and would be
    // answered with the nearest wall.
    constexpr float Aside = 0.001f;
    if (way.Missed > 2 * Aside) {
        // Missed is measured to the goal asked for, not to the shifted one: a shift of 0.001 in X
        // and Z misses by about 0.0014, below the limit of 0.002, so a second try that arrives is
        // taken.
        const Slide beside = slide(to + Vector3{Aside, 0, Aside});
        if (beside.Missed < 2 * Aside) way = beside;
    }
    // No polygon visited means that the move failed, as from a polygon whose tile was replaced.
    // The route stays untouched.
    if (way.Count == 0) return from;

    SurfacePoint result{ToVector(way.Place), way.Visited[way.Count - 1]};
    // moveAlongSurface doesn't fit the height to the ground.
    _library->Query.getPolyHeight(result.Polygon, way.Place, &result.Position.Y);
    if (route && !route->Polygons.empty()) {
        const int old = static_cast<int>(route->Polygons.size());
        // The merge needs room for the visited polygons and returns how many entries count. Route
        // 1 2 3 4 after visiting 1 2 becomes 2 3 4.
        route->Polygons.resize(old + way.Count);
        route->Polygons.resize(dtMergeCorridorStartMoved(
            route->Polygons.data(), old, static_cast<int>(route->Polygons.size()), way.Visited, way.Count));
    }
    return result;
}

bool WalkableSurface::IsStraightWay(const SurfacePoint& from, Vector3 to) const {
    dtRaycastHit ray{};
    _library->Query.raycast(from.Polygon, Numbers(from.Position), Numbers(to), &_library->Filter, 0, &ray);
    // Detour sets t to FLT_MAX when the ray meets no wall. A failed call leaves it at 0 and counts
    // as blocked.
    return ray.t == FLT_MAX;
}

void WalkableSurface::TakeShortcut(const SurfacePoint& from, Vector3 corner, Route& route) const {
    dtPolyRef seen[MostVisited];
    dtRaycastHit ray{};
    ray.path = seen;
    ray.maxPath = MostVisited;
    _library->Query.raycast(from.Polygon, Numbers(from.Position), Numbers(corner), &_library->Filter, 0, &ray);
    if (ray.t != FLT_MAX || ray.pathCount == 0) return;
    const int old = static_cast<int>(route.Polygons.size());
    route.Polygons.resize(old + ray.pathCount);
    // The polygons seen replace the route up to the last one they share: route 1 2 3 4 5 and seen
    // 1 7 4 give 1 7 4 5. Without a shared one the route stays.
    route.Polygons.resize(dtMergeCorridorStartShortcut(route.Polygons.data(), old,
                                                       static_cast<int>(route.Polygons.size()), seen, ray.pathCount));
}

}  // namespace engine::detail

#include "engine/navigation/SurfaceScan.h"

#include "engine/navigation/SolidGeometry.h"

#include <recastnavigation/DetourAlloc.h>
#include <recastnavigation/DetourCommon.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

// The scanning library was written for right-handed coordinates, but all it looks at is the order of a triangle's
// corners: it wants them so that Cross(b - a, c - a) points out of the solid, and with our clockwise triangles in our
// left-handed axes it does. So our numbers go in and come out as they are.

namespace engine::detail {

namespace {

template <auto Function>
struct FreeWith {
    void operator()(auto* target) const { Function(target); }
};
using Heightfield = std::unique_ptr<rcHeightfield, FreeWith<rcFreeHeightField>>;
using CompactHeightfield = std::unique_ptr<rcCompactHeightfield, FreeWith<rcFreeCompactHeightfield>>;
using ContourSet = std::unique_ptr<rcContourSet, FreeWith<rcFreeContourSet>>;
using PolyMesh = std::unique_ptr<rcPolyMesh, FreeWith<rcFreePolyMesh>>;
using DetailMesh = std::unique_ptr<rcPolyMeshDetail, FreeWith<rcFreePolyMeshDetail>>;

constexpr int CornersOfPolygon = 6;

/// A body that only touches the edge of a cell doesn't fill it: walls often stand on whole cells.
Vector3 Within(const Bounds& box, Vector3 corner) {
    constexpr float Skin = 0.001f;
    return {MoveTowards(corner.X, box.Center.X, Skin), corner.Y, MoveTowards(corner.Z, box.Center.Z, Skin)};
}

struct Scan {
    const TileGrid& Grid;
    const SolidGeometry& Solid;
    rcContext Context{false};
    std::vector<float> Corners = {};
    std::vector<unsigned char> Areas = {};

    int Climb() const { return CellsDown(Grid.Walker.MaxStep, Grid.CellHeight()); }
    /// Heights are those of the cells' upper edges, on average so much above the ground.
    float Lift() const { return Grid.CellHeight() / 2; }

    // The three steps. Nothing: the library couldn't do it, or nobody can walk there.
    Heightfield FillColumns(const Bounds& box);
    CompactHeightfield FindWalkableGround(rcHeightfield& field);
    TileData BuildTile(rcCompactHeightfield& open, int tile);

private:
    void Rasterize(const SolidGeometry::Shape& shape, const Bounds& box, rcHeightfield& field);
    void AddBody(const SolidGeometry::Shape& shape, rcHeightfield& field);
    void Settle(std::span<float> vertices) const;
    TileData Pack(const rcPolyMesh& mesh, const rcPolyMeshDetail& detail, int tile) const;
};

void Scan::Rasterize(const SolidGeometry::Shape& shape, const Bounds& box, rcHeightfield& field) {
    const float steepest = std::cos(Grid.Walker.MaxSlope * DegreesToRadians) - 1e-4f;
    const Vector3 min = box.Min();
    const Vector3 max = box.Max();
    Corners.clear();
    Areas.clear();
    for (size_t i = shape.First; i < shape.First + shape.Count; ++i) {
        const auto& [a, b, c] = Solid.Triangles()[i];
        if (std::max({a.X, b.X, c.X}) < min.X || std::min({a.X, b.X, c.X}) > max.X) continue;
        if (std::max({a.Z, b.Z, c.Z}) < min.Z || std::min({a.Z, b.Z, c.Z}) > max.Z) continue;
        const Vector3 normal = Cross(b - a, c - a).Normalized();
        // The highest face of a body looks up in any case, whatever the order of its corners.
        const float up = shape.IsFilled ? std::abs(normal.Y) : normal.Y;
        Areas.push_back(up > steepest ? RC_WALKABLE_AREA : RC_NULL_AREA);
        for (Vector3 corner : {a, b, c}) {
            if (shape.IsFilled) corner = Within(shape.Box, corner);
            Corners.insert(Corners.end(), {corner.X, corner.Y, corner.Z});
        }
    }
    if (!Areas.empty()) {
        rcRasterizeTriangles(&Context, Corners.data(), Areas.data(), static_cast<int>(Areas.size()), field, Climb());
    }
}

/// Fills the columns between the lowest and the highest face, or there would be ground to stand on inside.
void Scan::AddBody(const SolidGeometry::Shape& shape, rcHeightfield& field) {
    const Vector3 min = Within(shape.Box, shape.Box.Min());
    const Vector3 max = Within(shape.Box, shape.Box.Max());
    const auto cellOf = [](float value, float origin, float size) {
        return static_cast<int>(std::floor((value - origin) / size));
    };
    const int left = std::max(0, cellOf(min.X, field.bmin[0], field.cs));
    const int right = std::min(field.width - 1, cellOf(max.X, field.bmin[0], field.cs));
    const int near = std::max(0, cellOf(min.Z, field.bmin[2], field.cs));
    const int far = std::min(field.height - 1, cellOf(max.Z, field.bmin[2], field.cs));
    if (left > right || near > far) return;
    // Of a body taller than the library can count, such as ground that is very deep, the upper part is enough.
    const int lowest = cellOf(min.Y, field.bmin[1], field.ch);
    const int low = std::max(lowest, cellOf(max.Y, field.bmin[1], field.ch) - HighestSpan + 2);

    const int highest = CellsUp(field.bmax[1] - field.bmin[1], field.ch);
    const auto fill = [&](int x, int z, int start, int end, unsigned char area) {
        if (end <= start || start >= highest) return;
        // What is cut off by the top of the area has no surface to walk on there.
        rcAddSpan(&Context, field, x, z, static_cast<unsigned short>(start),
                  static_cast<unsigned short>(std::min(end, highest)), end <= highest ? area : RC_NULL_AREA, Climb());
    };
    if (shape.IsBox) {
        const int top = cellOf(max.Y, field.bmin[1], field.ch) + 1;
        for (int z = near; z <= far; ++z) {
            for (int x = left; x <= right; ++x) fill(x, z, low > lowest ? 0 : std::max(0, low), top, RC_WALKABLE_AREA);
        }
        return;
    }

    const float from[3] = {field.bmin[0] + static_cast<float>(left) * field.cs,
                           field.bmin[1] + static_cast<float>(low) * field.ch,
                           field.bmin[2] + static_cast<float>(near) * field.cs};
    const float to[3] = {field.bmin[0] + static_cast<float>(right + 1) * field.cs, max.Y + field.ch,
                         field.bmin[2] + static_cast<float>(far + 1) * field.cs};
    const Heightfield body(rcAllocHeightfield());
    if (!rcCreateHeightfield(&Context, *body, right - left + 1, far - near + 1, from, to, field.cs, field.ch)) return;
    Rasterize(shape, Bounds::Between({from[0], from[1], from[2]}, {to[0], to[1], to[2]}), *body);
    for (int z = 0; z < body->height; ++z) {
        for (int x = 0; x < body->width; ++x) {
            const rcSpan* bottom = body->spans[x + z * body->width];
            if (!bottom) continue;
            const rcSpan* top = bottom;
            while (top->next) top = top->next;
            const int start = low > lowest ? 0 : std::max(0, static_cast<int>(bottom->smin) + low);
            fill(left + x, near + z, start, static_cast<int>(top->smax) + low, static_cast<unsigned char>(top->area));
        }
    }
}

/// Height of the triangle's plane below or above a point that it covers.
std::optional<float> HeightAt(const SolidGeometry::Triangle& triangle, float x, float z) {
    const auto& [a, b, c] = triangle;
    const float abX = b.X - a.X, abZ = b.Z - a.Z, acX = c.X - a.X, acZ = c.Z - a.Z;
    const float area = abX * acZ - abZ * acX;
    if (area == 0) return {};
    const float alongAb = ((x - a.X) * acZ - (z - a.Z) * acX) / area;
    const float alongAc = ((z - a.Z) * abX - (x - a.X) * abZ) / area;
    constexpr float Rounding = 1e-4f;
    if (alongAb < -Rounding || alongAc < -Rounding || alongAb + alongAc > 1 + Rounding) return {};
    return a.Y + (b.Y - a.Y) * alongAb + (c.Y - a.Y) * alongAc;
}

/// A cell is as high as its highest point. Puts the corners of the result down on the ground itself.
void Scan::Settle(std::span<float> vertices) const {
    const float above = Grid.CellHeight();
    const float below = Grid.Walker.CellSize * std::tan(Grid.Walker.MaxSlope * DegreesToRadians) + 2 * above;
    for (size_t i = 0; i + 2 < vertices.size(); i += 3) {
        const Vector3 vertex{vertices[i], vertices[i + 1], vertices[i + 2]};
        float ground = vertex.Y - below;
        for (const SolidGeometry::Shape& shape : Solid.Shapes()) {
            const Vector3 way = vertex - shape.Box.Center;
            if (std::abs(way.X) > shape.Box.Extents.X || std::abs(way.Z) > shape.Box.Extents.Z) continue;
            if (std::abs(way.Y) > shape.Box.Extents.Y + below) continue;
            for (const SolidGeometry::Triangle& triangle :
                 std::span(Solid.Triangles()).subspan(shape.First, shape.Count)) {
                const std::optional<float> height = HeightAt(triangle, vertex.X, vertex.Z);
                if (height && *height <= vertex.Y + above) ground = std::max(ground, *height);
            }
        }
        if (ground > vertex.Y - below) vertices[i + 1] = ground;
    }
}

Heightfield Scan::FillColumns(const Bounds& box) {
    const int width = Grid.TileCells + 2 * Grid.BorderCells();
    const float from[3] = {box.Min().X, Grid.Origin.Y, box.Min().Z};
    const float to[3] = {box.Max().X, Grid.Origin.Y + Grid.Height, box.Max().Z};
    Heightfield field(rcAllocHeightfield());
    if (!rcCreateHeightfield(&Context, *field, width, width, from, to, Grid.Walker.CellSize, Grid.CellHeight())) {
        return nullptr;
    }
    for (const SolidGeometry::Shape& shape : Solid.Shapes()) {
        const Vector3 way = shape.Box.Center - box.Center;
        const Vector3 reach = shape.Box.Extents + box.Extents;
        if (std::abs(way.X) > reach.X || std::abs(way.Y) > reach.Y || std::abs(way.Z) > reach.Z) continue;
        if (shape.IsFilled) {
            AddBody(shape, *field);
        } else {
            Rasterize(shape, box, *field);
        }
    }
    return field;
}

CompactHeightfield Scan::FindWalkableGround(rcHeightfield& field) {
    const WalkerSettings& walker = Grid.Walker;
    const int headroom = CellsUp(walker.AgentHeight, Grid.CellHeight());
    rcFilterLowHangingWalkableObstacles(&Context, Climb(), field);
    // A slope isn't a row of ledges. Real ledges that this lets pass are cut off by the agent's radius.
    const int ledge =
        CellsUp(2 * walker.CellSize * std::tan(walker.MaxSlope * DegreesToRadians), Grid.CellHeight()) + 1;
    rcFilterLedgeSpans(&Context, headroom, std::max(Climb(), ledge), field);
    rcFilterWalkableLowHeightSpans(&Context, headroom, field);

    CompactHeightfield open(rcAllocCompactHeightfield());
    if (!rcBuildCompactHeightfield(&Context, headroom, Climb(), field, *open)) return nullptr;
    if (!rcErodeWalkableArea(&Context, CellsUp(walker.AgentRadius, walker.CellSize), *open)) return nullptr;
    // Islands smaller than a square metre, such as the tops of boulders, would only draw positions to themselves.
    const int smallestIsland = CellsUp(1, walker.CellSize * walker.CellSize);
    if (!rcBuildLayerRegions(&Context, *open, Grid.BorderCells(), smallestIsland)) return nullptr;
    return open;
}

TileData Scan::BuildTile(rcCompactHeightfield& open, int tile) {
    const ContourSet contours(rcAllocContourSet());
    constexpr float OutlineError = 1.1f;  // cells
    if (!rcBuildContours(&Context, open, OutlineError, 0, *contours)) return {};
    const PolyMesh mesh(rcAllocPolyMesh());
    if (!rcBuildPolyMesh(&Context, *contours, CornersOfPolygon, *mesh) || mesh->npolys == 0) return {};
    const DetailMesh detail(rcAllocPolyMeshDetail());
    constexpr float HeightError = 0.05f;
    if (!rcBuildPolyMeshDetail(&Context, *mesh, open, 6 * Grid.Walker.CellSize, HeightError, *detail)) return {};

    std::fill_n(mesh->flags, mesh->npolys, static_cast<unsigned short>(1));
    for (int i = 0; i < detail->nverts; ++i) detail->verts[i * 3 + 1] -= Grid.CellHeight() + Lift();
    Settle({detail->verts, static_cast<size_t>(detail->nverts) * 3});
    return Pack(*mesh, *detail, tile);
}

TileData Scan::Pack(const rcPolyMesh& mesh, const rcPolyMeshDetail& detail, int tile) const {
    dtNavMeshCreateParams result{};
    result.verts = mesh.verts;
    result.vertCount = mesh.nverts;
    result.polys = mesh.polys;
    result.polyAreas = mesh.areas;
    result.polyFlags = mesh.flags;
    result.polyCount = mesh.npolys;
    result.nvp = mesh.nvp;
    result.detailMeshes = detail.meshes;
    result.detailVerts = detail.verts;
    result.detailVertsCount = detail.nverts;
    result.detailTris = detail.tris;
    result.detailTriCount = detail.ntris;
    result.walkableHeight = Grid.Walker.AgentHeight;
    result.walkableRadius = Grid.Walker.AgentRadius;
    result.walkableClimb = Grid.Walker.MaxStep;
    result.tileX = tile % Grid.Columns();
    result.tileY = tile / Grid.Columns();
    std::copy_n(mesh.bmin, 3, result.bmin);
    std::copy_n(mesh.bmax, 3, result.bmax);
    result.bmin[1] -= Lift();
    result.cs = Grid.Walker.CellSize;
    result.ch = Grid.CellHeight();
    result.buildBvTree = true;

    TileData data;
    unsigned char* bytes = nullptr;
    if (!dtCreateNavMeshData(&result, &bytes, &data.Size)) return data;
    data.Bytes.reset(bytes);
    // The polygons' own corners went in as whole cells.
    float* corners = reinterpret_cast<float*>(bytes + dtAlign4(sizeof(dtMeshHeader)));
    Settle({corners, static_cast<size_t>(mesh.nverts) * 3});
    return data;
}

}  // namespace

void TileData::Free::operator()(unsigned char* bytes) const { dtFree(bytes); }

TileData ScanTile(const TileGrid& grid, int tile, const SolidGeometry& solid) {
    Scan scan{grid, solid};
    const Heightfield field = scan.FillColumns(grid.ScannedBounds(tile));
    const CompactHeightfield open = field ? scan.FindWalkableGround(*field) : nullptr;
    return open ? scan.BuildTile(*open, tile) : TileData();
}

}  // namespace engine::detail

/*
 * Turns a Detour navigation mesh into a graph seen from above: polygons and corners get running
 * numbers, shared sides become crossings, and corners where a wall bends away are marked. The
 * constructor's order matters: numbering comes first, then JoinTiles, whose merged corners
 * AddCrossings relies on, then the bends from the summed angles, and last the islands, which
 * follow the crossings. The mesh is kept by pointer and read again by NumberOf, so it has to
 * outlive the graph.
 */
#include "engine/navigation/GroundGraph.h"

#include <numeric>
#include <recastnavigation/DetourNavMesh.h>

namespace engine::detail {

namespace {

struct Shape {
    Shape(const dtNavMesh& mesh, uint32_t polygon, const std::vector<int>& firstCorners) {
        mesh.getTileAndPolyByRefUnsafe(polygon, &Tile, &Polygon);
        FirstCorner = firstCorners[mesh.decodePolyIdTile(polygon)];
    }
    int Sides() const { return Polygon->vertCount; }
    // The index wraps, so edge + 1 on the last side gives the first corner again. It must not be
    // negative, hence i + Sides() - 1 for the former corner.
    int Corner(int index) const { return FirstCorner + Polygon->verts[index % Sides()]; }

    const dtMeshTile* Tile = nullptr;
    const dtPoly* Polygon = nullptr;
    int FirstCorner;
};

template <class Visit>
void ForEachLink(const Shape& shape, const Visit& visit) {
    for (unsigned i = shape.Polygon->firstLink; i != DT_NULL_LINK; i = shape.Tile->links[i].next) {
        visit(shape.Tile->links[i]);
    }
}

// Detour marks links within one tile with side 0xff.
bool LeavesTile(const dtLink& link) { return link.side != 0xff; }

}  // namespace

GroundGraph::GroundGraph(const dtNavMesh& mesh) : _mesh(&mesh) {
    // An empty tile gets its entries too, so that the library's tile index fits directly. With 3
    // polygons in tile 0 and none in tile 1, _firstPolygon begins 0, 3, 3.
    for (int i = 0; i < mesh.getMaxTiles(); ++i) {
        const dtMeshTile* tile = mesh.getTile(i);
        _firstPolygon.push_back(static_cast<int>(_polygons.size()));
        _firstCorner.push_back(CornerCount());
        if (!tile->header) continue;
        const dtPolyRef first = mesh.getPolyRefBase(tile);
        for (int p = 0; p < tile->header->polyCount; ++p) _polygons.push_back(first | static_cast<dtPolyRef>(p));
        for (int v = 0; v < tile->header->vertCount; ++v) {
            _corners.push_back({tile->verts[v * 3], tile->verts[v * 3 + 2]});
        }
    }
    JoinTiles();

    std::vector<Surroundings> surroundings(_corners.size());
    for (int polygon = 0; polygon < std::ssize(_polygons); ++polygon) AddCrossings(polygon, surroundings);
    _firstCrossing.push_back(static_cast<int>(_crossings.size()));
    constexpr float Rounding = 0.01f;  // degrees: the least true bend turns by a few times that
    for (const Surroundings& corner : surroundings) {
        // 360 degrees means ground all round, 180 a straight wall, less a corner of a room. The
        // corner of a square pillar has 270 and is a bend. Corners merged into a lower number
        // gather no angle and stay false.
        _isBend.push_back(corner.Ground > 180 + Rounding && corner.Ground < 360 - Rounding);
    }
    FindIslands();
}

int GroundGraph::NumberOf(uint32_t polygon) const {
    return _firstPolygon[_mesh->decodePolyIdTile(polygon)] + static_cast<int>(_mesh->decodePolyIdPoly(polygon));
}

std::span<const GroundGraph::Crossing> GroundGraph::CrossingsOf(int polygon) const {
    return {_crossings.begin() + _firstCrossing[polygon], _crossings.begin() + _firstCrossing[polygon + 1]};
}

// Comes to an end because an entry is either its own number or a lower one.
int GroundGraph::Joined(int corner) const {
    while (_sameCorner[corner] != corner) corner = _sameCorner[corner];
    return corner;
}

void GroundGraph::JoinTiles() {
    constexpr float Same = 0.001f;  // squared
    _sameCorner.resize(_corners.size());
    std::iota(_sameCorner.begin(), _sameCorner.end(), 0);
    for (const uint32_t polygon : _polygons) {
        const Shape shape(*_mesh, polygon, _firstCorner);
        ForEachLink(shape, [&](const dtLink& link) {
            if (!LeavesTile(link)) return;
            const Shape other(*_mesh, link.ref, _firstCorner);
            for (const int corner : {shape.Corner(link.edge), shape.Corner(link.edge + 1)}) {
                for (int i = 0; i < other.Sides(); ++i) {
                    if ((_corners[corner] - _corners[other.Corner(i)]).SqrLength() > Same) continue;
                    // Only the ends of both chains are linked, the higher to the lower, so whole
                    // groups merge where several tiles meet. If both are joined already, low
                    // equals high and the entry just points to itself again.
                    const auto [low, high] = std::minmax({Joined(corner), Joined(other.Corner(i))});
                    _sameCorner[high] = low;
                }
            }
        });
    }
}

void GroundGraph::AddCrossings(int polygon, std::vector<Surroundings>& surroundings) {
    const Shape shape(*_mesh, _polygons[polygon], _firstCorner);
    _firstCrossing.push_back(static_cast<int>(_crossings.size()));
    const auto addAngle = [&](int corner, float degrees) {
        // Adds at most one angle per polygon and corner. The polygon's own corners come first, so
        // the 180 degrees added for crossings below count only at corners that lie within one of
        // its sides.
        if (std::exchange(surroundings[corner].LatestPolygon, polygon) != polygon) {
            surroundings[corner].Ground += degrees;
        }
    };
    for (int i = 0; i < shape.Sides(); ++i) {
        const int corner = Joined(shape.Corner(i));
        const Vector2 place = _corners[corner];
        const Vector2 next = _corners[shape.Corner(i + 1)];
        const Vector2 former = _corners[shape.Corner(i + shape.Sides() - 1)];
        addAngle(corner, Angle(next - place, former - place));
    }
    ForEachLink(shape, [&](const dtLink& link) {
        const int left = shape.Corner(link.edge);
        const int right = shape.Corner(link.edge + 1);
        Crossing crossing{NumberOf(link.ref), Joined(left), Joined(right)};
        if (LeavesTile(link)) {
            // The library rounds where a part of a side begins. It's at a corner of one of both.
            const Shape other(*_mesh, link.ref, _firstCorner);
            // On a side from 0 to 10, share 128 gives 5.02. A neighbour's corner at 5 is nearer
            // than either end and is taken.
            const auto cornerAt = [&](unsigned char share) {
                const Vector2 place = Lerp(_corners[left], _corners[right], static_cast<float>(share) / 255);
                int nearest = Distance(place, _corners[left]) < Distance(place, _corners[right]) ? left : right;
                for (int i = 0; i < other.Sides(); ++i) {
                    const int corner = other.Corner(i);
                    if (Distance(place, _corners[corner]) < Distance(place, _corners[nearest])) nearest = corner;
                }
                return Joined(nearest);
            };
            crossing.Left = cornerAt(link.bmin);
            crossing.Right = cornerAt(link.bmax);
        }
        _crossings.push_back(crossing);
        // A neighbour's corner may lie in the middle of a side.
        addAngle(crossing.Left, 180);
        addAngle(crossing.Right, 180);
    });
}

void GroundGraph::FindIslands() {
    _islands.assign(_polygons.size(), -1);
    std::vector<int> open;
    for (int first = 0, island = 0; first < std::ssize(_polygons); ++first) {
        if (_islands[first] >= 0) continue;
        _islands[first] = island;
        open.push_back(first);
        while (!open.empty()) {
            const int polygon = open.back();
            open.pop_back();
            for (const Crossing& crossing : CrossingsOf(polygon)) {
                if (_islands[crossing.To] >= 0) continue;
                // Marked before it is pushed, so no polygon gets onto the stack twice.
                _islands[crossing.To] = island;
                open.push_back(crossing.To);
            }
        }
        ++island;
    }
}

}  // namespace engine::detail

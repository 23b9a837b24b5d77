#pragma once

#include "engine/math/Vector2.h"

class dtNavMesh;

namespace engine::detail {

/// How the polygons of a surface hang together, seen from above. Polygons and their corners are numbered from 0.
class GroundGraph {
public:
    /// What a polygon shares with a neighbour: a side, or a part of one. Left and right are corners, as seen on the way
    /// out.
    struct Crossing {
        int To;
        int Left;
        int Right;
    };

    GroundGraph() = default;
    explicit GroundGraph(const dtNavMesh& mesh);

    int NumberOf(uint32_t polygon) const;
    uint32_t PolygonAt(int number) const { return _polygons[number]; }
    /// Polygons of one island can reach each other.
    int IslandOf(uint32_t polygon) const { return _islands[NumberOf(polygon)]; }
    std::span<const Crossing> CrossingsOf(int polygon) const;

    int CornerCount() const { return static_cast<int>(_corners.size()); }
    Vector2 Corner(int corner) const { return _corners[corner]; }
    /// A wall ends or turns away here. No shortest way has its bends anywhere else.
    bool IsBend(int corner) const { return _isBend[corner]; }

private:
    /// Of a corner, while the polygons are gone through.
    struct Surroundings {
        float Ground = 0;  // degrees
        int LatestPolygon = -1;
    };

    void JoinTiles();
    int Joined(int corner) const;
    void AddCrossings(int polygon, std::vector<Surroundings>& surroundings);
    void FindIslands();

    const dtNavMesh* _mesh = nullptr;
    std::vector<int> _firstPolygon;  // of each tile, by the library's index
    std::vector<int> _firstCorner;   // likewise
    std::vector<uint32_t> _polygons;
    std::vector<int> _islands;
    std::vector<Crossing> _crossings;
    std::vector<int> _firstCrossing;  // of each polygon, and the end
    std::vector<Vector2> _corners;
    std::vector<int> _sameCorner;  // a lower number of the same one, from the neighbouring tile, or its own
    std::vector<bool> _isBend;
};

}  // namespace engine::detail

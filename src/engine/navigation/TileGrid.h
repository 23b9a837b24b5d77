#pragma once

#include "engine/math/Bounds.h"

namespace engine::detail {

/// Cells in a length; a length of whole cells stays whole whatever the division made of it.
int CellsUp(float length, float cell);
int CellsDown(float length, float cell);

/// No column of ground is higher, in cells: 13 bits.
constexpr int HighestSpan = 8191;

/// Who walks, and how finely the ground is looked at.
struct WalkerSettings {
    float CellSize;
    float AgentRadius;
    float AgentHeight;
    float MaxSlope;  // degrees
    float MaxStep;
};

/// The square tiles into which an area is divided, so that a change costs only the tiles around it.
class TileGrid {
public:
    TileGrid(const Bounds& area, const WalkerSettings& walker);

    int Columns() const { return _columns; }
    int Rows() const { return _rows; }
    int Count() const { return _columns * _rows; }
    float TileSize() const { return static_cast<float>(TileCells) * Walker.CellSize; }
    float CellHeight() const { return Walker.CellSize / 4; }
    /// Ground beyond a tile's edge that decides how near to it one can walk.
    int BorderCells() const;
    /// What has to be known of the world to build the tile.
    Bounds ScannedBounds(int tile) const;
    /// Those that a change inside the box can alter, in ascending order.
    std::vector<int> TilesAround(const Bounds& box) const;

    Vector3 Origin;
    float Height;
    WalkerSettings Walker;
    int TileCells = 32;

private:
    int _columns;
    int _rows;
};

}  // namespace engine::detail

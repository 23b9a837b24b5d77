/*
 * Divides an area into square tiles on the ground plan and computes which world box belongs to a
 * tile and which tiles belong to a box. Tiles are numbered along X first, then along Z: column +
 * row * columns. ScannedBounds and TilesAround widen by the same border and must stay in step,
 * because a change alters a tile wherever that tile's scan reads.
 */
#include "engine/navigation/TileGrid.h"

namespace engine::detail {

namespace {

constexpr int MostTiles = 4096;  // references have 22 bits for tile and polygon together

}  // namespace

// A quotient of 3.00001 still gives 3, one of 3.2 gives 4.
int CellsUp(float length, float cell) { return static_cast<int>(std::ceil(length / cell - 0.01f)); }
int CellsDown(float length, float cell) { return static_cast<int>(std::floor(length / cell + 0.01f)); }

TileGrid::TileGrid(const Bounds& area, const WalkerSettings& walker) : Walker(walker) {
    // Half a cell lower than asked for, floors at whole cells lie safely inside one instead of on its edge.
    Origin = area.Min() - Vector3::Up * (CellHeight() / 2);
    Height = std::min(area.Extents.Y * 2 + CellHeight(), CellHeight() * HighestSpan);
    // An area of 1000 by 1000 with cells of 0.2 starts with 157 by 157 tiles, goes on to 79 by 79
    // and stops at 40 by 40, with 128 cells to a tile's side.
    do {
        _columns = std::max(1, CellsUp(area.Extents.X * 2, TileSize()));
        _rows = std::max(1, CellsUp(area.Extents.Z * 2, TileSize()));
    } while (Count() > MostTiles && (TileCells *= 2));
}

int TileGrid::BorderCells() const { return CellsUp(Walker.AgentRadius, Walker.CellSize) + 3; }

Bounds TileGrid::ScannedBounds(int tile) const {
    const float border = static_cast<float>(BorderCells()) * Walker.CellSize;
    const Vector3 min =
        Origin + Vector3{static_cast<float>(tile % _columns), 0, static_cast<float>(tile / _columns)} * TileSize();
    return Bounds::Between(min - Vector3{border, 0, border},
                           min + Vector3{TileSize() + border, Height, TileSize() + border});
}

// For a box beyond the tiles and their border, last falls below first and the list stays empty.
// Height isn't looked at.
std::vector<int> TileGrid::TilesAround(const Bounds& box) const {
    const float border = static_cast<float>(BorderCells()) * Walker.CellSize;
    const Vector3 min = (box.Min() - Origin - Vector3{border, 0, border}) / TileSize();
    const Vector3 max = (box.Max() - Origin + Vector3{border, 0, border}) / TileSize();
    const auto first = [](float place) { return std::max(0, FloorToInt(place)); };
    const auto last = [](float place, int count) { return std::min(count - 1, FloorToInt(place)); };
    std::vector<int> tiles;
    for (int row = first(min.Z); row <= last(max.Z, _rows); ++row) {
        for (int column = first(min.X); column <= last(max.X, _columns); ++column)
            tiles.push_back(column + row * _columns);
    }
    return tiles;
}

}  // namespace engine::detail

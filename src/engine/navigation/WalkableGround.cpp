/*
 * Builds the walkable surface of a whole area at once and later replaces single tiles of it. Scan
 * copies the colliders, builds the tiles on several threads and puts them into a new surface on
 * the calling one. After that UpdateArea queues boxes, and repeated calls of Advance turn them
 * into a list of tiles, scan some per call and swap all of them in at the end. Boxes queued while
 * an update runs wait for the next one.
 */
#include "engine/navigation/WalkableGround.h"

#include "engine/log/Log.h"
#include "engine/navigation/NavigationGraph.h"
#include "engine/time/Stopwatch.h"

#include <atomic>
#include <thread>

namespace engine::detail {

namespace {

bool IsUsable(const NavigationGraph& graph) {
    return graph.CellSize() > 0 && graph.AgentRadius() >= 0 && graph.AgentHeight() > 0 && graph.MaxStep() >= 0 &&
           graph.MaxSlope() >= 0 && graph.MaxSlope() < 90 && graph.Solid().Bits != 0 && graph.Area().Extents.X > 0 &&
           graph.Area().Extents.Y > 0 && graph.Area().Extents.Z > 0;
}

}  // namespace

bool WalkableGround::Scan(const NavigationGraph& graph) {
    Clear();
    if (!IsUsable(graph)) {
        Log::Error(
            "A navigation graph needs an area, solid layers, a cell size, an agent's height and a slope below 90 "
            "degrees",
            Ref<Object>(const_cast<NavigationGraph*>(&graph)));
        return false;
    }
    const TileGrid grid(graph.Area(), {.CellSize = graph.CellSize(),
                                       .AgentRadius = graph.AgentRadius(),
                                       .AgentHeight = graph.AgentHeight(),
                                       .MaxSlope = graph.MaxSlope(),
                                       .MaxStep = graph.MaxStep()});
    _solid = graph.Solid();
    SolidGeometry geometry;
    geometry.CopyColliders(graph.Area(), _solid);

    std::vector<TileData> tiles(grid.Count());
    {
        std::atomic<int> next = 0;
        const auto work = [&] {
            // The atomic counter gives each tile to one thread, which writes only that element of
            // the vector, so no lock is needed.
            for (int tile = next++; tile < grid.Count(); tile = next++) tiles[tile] = ScanTile(grid, tile, geometry);
        };
        // hardware_concurrency may give 0; helpers is then -1 and the calling thread does all the
        // work.
        const int helpers = std::min<int>(grid.Count(), static_cast<int>(std::thread::hardware_concurrency())) - 1;
        // Leaving the block joins the threads, so the tiles are complete before SetTile takes
        // them.
        std::vector<std::jthread> threads;
        for (int i = 0; i < helpers; ++i) threads.emplace_back(work);
        work();
    }
    _surface = std::make_unique<WalkableSurface>(grid);
    for (int tile = 0; tile < grid.Count(); ++tile) _surface->SetTile(tile, std::move(tiles[tile]));
    _surface->Connect();
    return true;
}

void WalkableGround::Clear() { *this = {}; }

void WalkableGround::UpdateArea(const Bounds& box) {
    if (_surface && !_surface->Grid().TilesAround(box).empty()) _changed.push_back(box);
}

// Needs at least one queued box. UpdateArea keeps only boxes that touch a tile, so front() has
// something to give.
void WalkableGround::BeginUpdate() {
    const TileGrid& grid = _surface->Grid();
    for (const Bounds& box : _changed) {
        for (const int tile : grid.TilesAround(box)) {
            if (std::ranges::find(_tiles, tile) == _tiles.end()) _tiles.push_back(tile);
        }
    }
    _changed.clear();
    Bounds around = grid.ScannedBounds(_tiles.front());
    for (const int tile : _tiles) around.Encapsulate(grid.ScannedBounds(tile));
    _geometry = {};
    _geometry.CopyColliders(around, _solid);
}

bool WalkableGround::Advance() {
    if (!_surface) return false;
    if (!IsUpdating()) {
        if (_changed.empty() || _isBatching) return false;
        BeginUpdate();
    }
    constexpr double Share = 0.002;  // seconds; never over where the length of frames is handed in
    Stopwatch spent;
    spent.Start();
    // At least one tile is scanned per call, however long it takes, so each call brings the update
    // nearer to its end.
    do {
        _done.push_back(ScanTile(_surface->Grid(), _tiles[_done.size()], _geometry));
    } while (_done.size() < _tiles.size() && spent.Elapsed().TotalSeconds() < Share);
    if (_done.size() < _tiles.size()) return false;

    for (size_t i = 0; i < _tiles.size(); ++i) _surface->SetTile(_tiles[i], std::move(_done[i]));
    _surface->Connect();
    _tiles.clear();
    _done.clear();
    _geometry = {};
    return true;
}

}  // namespace engine::detail

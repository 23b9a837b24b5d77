#pragma once

#include "engine/navigation/SolidGeometry.h"
#include "engine/navigation/WalkableSurface.h"
#include "engine/scene/LayerMask.h"

namespace engine {
class NavigationGraph;
}

namespace engine::detail {

/// The surface of the running scene, kept true while its solids change. Boxes in which something changed are scanned
/// anew over several frames; the old surface serves until all the new parts are there.
class WalkableGround {
public:
    /// The whole area, on all cores. False, with an error line, for settings that nobody can walk with.
    bool Scan(const NavigationGraph& graph);
    void Clear();
    /// Null before the scan.
    const WalkableSurface* Surface() const { return _surface.get(); }

    void UpdateArea(const Bounds& box);
    /// While it is on, boxes are only collected.
    void SetBatching(bool on) { _isBatching = on; }
    bool HasQueuedUpdates() const { return !_changed.empty(); }
    bool IsUpdating() const { return !_tiles.empty(); }

    /// Goes on with the updates for its share of the frame. True when the surface isn't the same as before.
    bool Advance();

private:
    void BeginUpdate();

    std::unique_ptr<WalkableSurface> _surface;
    LayerMask _solid;
    std::vector<Bounds> _changed;
    bool _isBatching = false;

    // The running update: what it knows of the world, and its tiles, those that are done first.
    SolidGeometry _geometry;
    std::vector<int> _tiles;
    std::vector<TileData> _done;
};

}  // namespace engine::detail

#pragma once

#include "engine/navigation/TileGrid.h"

namespace engine::detail {

class SolidGeometry;

/// One tile's surface in the form in which WalkableSurface takes it; empty where nobody can walk.
struct TileData {
    struct Free {
        void operator()(unsigned char* bytes) const;
    };
    std::unique_ptr<unsigned char, Free> Bytes;
    int Size = 0;
};

/// Reads nothing but its arguments, so that several threads can build tiles at once.
TileData ScanTile(const TileGrid& grid, int tile, const SolidGeometry& solid);

}  // namespace engine::detail

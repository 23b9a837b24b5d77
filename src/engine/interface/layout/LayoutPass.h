#pragma once

#include "engine/objects/Object.h"

namespace engine {

class RectTransform;

/// Final sizes at once for everything below the rectangle, and for itself. Goes by the objects' own active flags, so
/// that a panel can be filled and measured before it is shown.
void RebuildNow(RectTransform& rect);
/// Anything that matters to a layout marks it by itself: texts, sprites, sizes, order, what is switched on or off.
void MarkForRebuild(RectTransform& rect);

/// Lays out what was marked and tells components whose rectangle got another size, until both have come to rest.
class LayoutPass {
public:
    /// Once a frame, before drawing.
    static void Run();

    static void Mark(RectTransform& rect);
    static void AddResized(RectTransform& rect);

private:
    friend void RebuildNow(RectTransform& rect);
    static void LayOutMarked();
    static void LayOut(RectTransform& root, bool everythingBelow);
    /// True if somebody heard of a new size, and may have changed others.
    static bool ReportSizes(const RectTransform* within);
};

}  // namespace engine

#pragma once

#include "engine/navigation/GroundGraph.h"
#include "engine/navigation/Route.h"

namespace engine::detail {

/// Searches for the shortest way, seen from above. It depends on the outline of the ground alone, however this is cut
/// into tiles and polygons. Keeps the memory of its searches.
class ShortestWay {
public:
    /// False when there is none.
    bool Find(const GroundGraph& graph, const SurfacePoint& from, const SurfacePoint& to, Route& route);

private:
    /// What can be seen through a window from the latest bend.
    struct View {
        Vector2 Eye;
        Vector2 Left;  // ends of the window
        Vector2 Right;
        int EyeCorner;    // none at the start
        int LeftCorner;   // none where the way can't bend
        int RightCorner;  // likewise
        float Walked;     // to the eye
        int From;         // polygon on this side of the window
        int To;
        int Before;  // the view in which this window lies
    };
    struct Candidate {
        float Length;  // the whole way is at least so long
        int Index;     // of its view
    };

    void Look(const GroundGraph& graph, int index);
    void Add(const View& view);

    Vector2 _end;
    std::vector<View> _views;
    std::vector<Candidate> _open;  // a heap, the shortest first
    std::vector<float> _walked;    // to each corner, as far as known
    std::vector<int> _touched;     // corners for which it's known
};

}  // namespace engine::detail

#include "engine/navigation/ShortestWay.h"

// A shortest way is straight but for bends where walls jut out. So the search looks around from the start, then from
// one bend after the other, through the sides of the polygons as through windows. It always goes on with the view that
// promises the shortest way ("Polyanya", Cui, Harabor and Grastien, 2017).

namespace engine::detail {

namespace {

constexpr int None = -1;
constexpr size_t MostViews = 100'000;  // some hundred are usual; only rounding could lead it in circles
constexpr float Infinity = std::numeric_limits<float>::infinity();
constexpr float Rounding = 1e-3f;  // metres

int IfBend(const GroundGraph& graph, int corner) { return graph.IsBend(corner) ? corner : None; }

/// Above 0 when the point is to the right of the line, as seen from its beginning.
float RightOf(Vector2 begin, Vector2 end, Vector2 point) {
    const Vector2 line = end - begin;
    const Vector2 way = point - begin;
    return way.X * line.Y - line.X * way.Y;
}

/// The share of the way from a to b that lies to the left of a line, when a is on its left.
float ShareLeft(float rightOfA, float rightOfB) {
    constexpr float OnLine = 1e-4f;
    if (rightOfA >= -OnLine) return rightOfB >= -OnLine ? 0 : 1;  // a window seen from behind
    if (rightOfB <= OnLine) return 1;
    return rightOfA / (rightOfA - rightOfB);
}

/// Length of the shortest way to a point that leads through the window.
float LengthThrough(Vector2 eye, Vector2 left, Vector2 right, Vector2 point) {
    // A point on this side is as far away as its mirror image.
    if (const float behind = RightOf(left, right, point); behind > 0) {
        const Vector2 window = right - left;
        point += Vector2{-window.Y, window.X} * (2 * behind / std::max(window.SqrLength(), 1e-12f));
    }
    if (RightOf(eye, left, point) < 0) return Distance(eye, left) + Distance(left, point);
    if (RightOf(eye, right, point) > 0) return Distance(eye, right) + Distance(right, point);
    return Distance(eye, point);
}

}  // namespace

bool ShortestWay::Find(const GroundGraph& graph, const SurfacePoint& from, const SurfacePoint& to, Route& route) {
    route.Polygons.assign(1, to.Polygon);
    route.End = to.Position;
    if (from.Polygon == to.Polygon) return true;
    const int first = graph.NumberOf(from.Polygon);
    const int last = graph.NumberOf(to.Polygon);
    _end = {to.Position.X, to.Position.Z};
    _views.clear();
    _open.clear();
    for (const int corner : _touched) _walked[corner] = Infinity;
    _touched.clear();
    _walked.resize(graph.CornerCount(), Infinity);

    for (const GroundGraph::Crossing& crossing : graph.CrossingsOf(first)) {
        Add({.Eye = {from.Position.X, from.Position.Z},
             .Left = graph.Corner(crossing.Left),
             .Right = graph.Corner(crossing.Right),
             .EyeCorner = None,
             .LeftCorner = IfBend(graph, crossing.Left),
             .RightCorner = IfBend(graph, crossing.Right),
             .Walked = 0,
             .From = first,
             .To = crossing.To,
             .Before = None});
    }
    while (!_open.empty() && _views.size() < MostViews) {
        std::ranges::pop_heap(_open, std::greater(), &Candidate::Length);
        int index = _open.back().Index;
        _open.pop_back();
        if (_views[index].To != last) {
            Look(graph, index);
            continue;
        }
        for (; index != None; index = _views[index].Before) {
            route.Polygons.push_back(graph.PolygonAt(_views[index].From));
        }
        std::ranges::reverse(route.Polygons);
        return true;
    }
    return false;
}

void ShortestWay::Look(const GroundGraph& graph, int index) {
    const View view = _views[index];
    if (view.EyeCorner != None && view.Walked > _walked[view.EyeCorner] + Rounding) return;
    for (const auto& [to, leftCorner, rightCorner] : graph.CrossingsOf(view.To)) {
        if (to == view.From) continue;
        const Vector2 left = graph.Corner(leftCorner);
        const Vector2 right = graph.Corner(rightCorner);
        const float first = ShareLeft(RightOf(view.Eye, view.Left, left), RightOf(view.Eye, view.Left, right));
        const float last = 1 - ShareLeft(-RightOf(view.Eye, view.Right, right), -RightOf(view.Eye, view.Right, left));
        const auto add = [&](float begin, float end, Vector2 eye, int eyeCorner, float walked) {
            if (begin >= end) return;
            Add({.Eye = eye,
                 .Left = Lerp(left, right, begin),
                 .Right = Lerp(left, right, end),
                 .EyeCorner = eyeCorner,
                 .LeftCorner = begin == 0 ? IfBend(graph, leftCorner) : None,
                 .RightCorner = end == 1 ? IfBend(graph, rightCorner) : None,
                 .Walked = walked,
                 .From = view.To,
                 .To = to,
                 .Before = index});
        };
        add(first, last, view.Eye, view.EyeCorner, view.Walked);
        // What isn't in sight lies behind a bend.
        if (view.LeftCorner != None) {
            add(0, first, view.Left, view.LeftCorner, view.Walked + Distance(view.Eye, view.Left));
        }
        if (view.RightCorner != None) {
            add(last, 1, view.Right, view.RightCorner, view.Walked + Distance(view.Eye, view.Right));
        }
    }
}

void ShortestWay::Add(const View& view) {
    if (view.EyeCorner != None) {
        float& walked = _walked[view.EyeCorner];
        if (view.Walked > walked + Rounding) return;
        if (walked == Infinity) _touched.push_back(view.EyeCorner);
        walked = std::min(walked, view.Walked);
    }
    _open.push_back(
        {view.Walked + LengthThrough(view.Eye, view.Left, view.Right, _end), static_cast<int>(_views.size())});
    std::ranges::push_heap(_open, std::greater(), &Candidate::Length);
    _views.push_back(view);
}

}  // namespace engine::detail

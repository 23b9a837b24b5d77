/*
 * Runs navigation's phase of the frame for one graph, its agents and the queued path requests.
 * Advance first brings the ground up to date, then lets agents find their place on it, then
 * searches within a time budget, answers finished requests and finally moves the agents. Agents
 * are held as plain pointers, so they have to leave before they die.
 */
#include "engine/navigation/NavigationWorld.h"

#include "engine/log/Log.h"
#include "engine/navigation/AvoidanceAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationGraph.h"
#include "engine/navigation/PathAgent.h"
#include "engine/time/Clock.h"
#include "engine/time/Stopwatch.h"

namespace engine::detail {

void NavigationWorld::Join(NavigationGraph& graph) {
    if (_graph) {
        Log::Error("A scene has only one navigation graph; this one is ignored", Ref<Object>(&graph));
        return;
    }
    _graph = Ref<NavigationGraph>(&graph);
    _isNew = true;
}

void NavigationWorld::Leave(const NavigationGraph& graph) {
    // A graph that Join refused also leaves some day, and must not take the accepted one's ground
    // with it.
    if (_graph.Get() != &graph) return;
    _graph = nullptr;
    _isNew = false;
    Ground.Clear();
    for (PathAgent* agent : _agents) agent->ForgetGround();
    // Lost requests stay queued, so their callers still get an answer, one without a path, even if
    // another graph is scanned before then.
    for (Request& request : _requests) request.IsLost = true;
}

void NavigationWorld::ScanIfNew() {
    if (!_isNew) return;
    _isNew = false;
    _maxSnap = _graph->MaxSnap();
    _agentHeight = _graph->AgentHeight();
    Ground.Scan(*_graph);
    for (PathAgent* agent : _agents) agent->ForgetGround();
}

void NavigationWorld::RequestPath(Vector3 from, Vector3 to, Delegate<void(const Path&)> answer) {
    _requests.push_back({from, to, std::move(answer), Clock::FrameCount(), false, {}});
}

void NavigationWorld::Advance() {
    ScanIfNew();
    if (Ground.Advance()) {
        for (PathAgent* agent : _agents) agent->CheckGround(*Surface());
    }
    if (Surface()) {
        for (PathAgent* agent : _agents) agent->Follow(*Surface());
    }
    AnswerRequests(Search());
    MoveAgents(Clock::Delta());
}

// Merges two queues by age: requests, already in order of their frames, and agents, sorted here.
// On a tie the request goes first. The time is checked after each search, so at least one is done
// per frame however long it takes.
size_t NavigationWorld::Search() {
    std::vector<PathAgent*> due;
    std::ranges::copy_if(_agents, std::back_inserter(due), [](PathAgent* agent) { return agent->AwaitsSearch(); });
    std::ranges::stable_sort(due, {}, &PathAgent::AwaitingSince);

    constexpr double Share = 0.002;  // seconds; never over where the length of frames is handed in
    Stopwatch spent;
    spent.Start();
    auto agent = due.begin();
    auto request = _requests.begin();
    do {
        // Requests of this very frame have to wait for the next one.
        const bool isReady = request != _requests.end() && request->Frame < Clock::FrameCount();
        if (isReady && (agent == due.end() || request->Frame <= (*agent)->AwaitingSince())) {
            request->Result = FindPath(*request);
            ++request;
        } else if (agent != due.end()) {
            (*agent++)->Search(Surface());
        } else {
            break;
        }
    } while (spent.Elapsed().TotalSeconds() < Share);
    // Requests are taken strictly from the front, so the count alone tells AnswerRequests which
    // ones have a result.
    return request - _requests.begin();
}

Path NavigationWorld::FindPath(const Request& request) const {
    Path path;
    if (!Surface() || request.IsLost) return path;
    const auto start = Surface()->Nearest(request.From, _maxSnap, Closeness::Straight);
    if (!start) return path;
    // The end is looked for only where the start can get to, so a target on another island doesn't
    // by itself make the search fail.
    const auto end = Surface()->NearestReachable(*start, request.To, _maxSnap);
    Route route;
    if (!end || !Surface()->FindRoute(*start, *end, route)) return path;
    path.Found = true;
    Surface()->Straighten(route, start->Position, path.Corners);
    Surface()->Subdivide(route, start->Position, path.Steps);
    for (size_t i = 1; i < path.Corners.size(); ++i) path.Length += Distance(path.Corners[i - 1], path.Corners[i]);
    return path;
}

void NavigationWorld::AnswerRequests(size_t count) {
    if (count == 0) return;
    // Off the list before anybody hears of it: an answer may ask for the next path.
    const auto end = _requests.begin() + static_cast<ptrdiff_t>(count);
    const std::vector<Request> answered(std::make_move_iterator(_requests.begin()), std::make_move_iterator(end));
    _requests.erase(_requests.begin(), end);
    for (const Request& request : answered) CallGuarded(request.Answer, request.Result);
}

void NavigationWorld::MoveAgents(float seconds) {
    if (!Surface() || seconds <= 0) return;
    // Long frames are walked in parts, or corners would be cut and others run over.
    constexpr float LongestPart = 0.1f;
    // A frame of 0.25 s gives 2.49, so 3 parts of about 0.083 s. The small deduction keeps a frame
    // barely over 0.1 s in one part.
    const int parts = std::max(1, CeilToInt(seconds / LongestPart - 0.01f));
    const float part = seconds / static_cast<float>(parts);
    bool isAnyMoving = true;
    for (int i = 0; i < parts && isAnyMoving; ++i) {
        // Everyone plans before anyone walks: Plan resets the steered velocity that Walk then
        // uses, and SteerAll has its turn in between.
        for (PathAgent* agent : _agents) {
            agent->Follow(*Surface());
            agent->Plan(part);
        }
        AvoidanceAgent::SteerAll(_avoiding, _agentHeight);
        isAnyMoving = false;
        for (PathAgent* agent : _agents) isAnyMoving |= agent->Walk(*Surface(), part);
        for (AvoidanceAgent* avoiding : _avoiding) avoiding->TakeVelocity();
    }
}

}  // namespace engine::detail

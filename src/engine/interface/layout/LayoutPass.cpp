/*
 * Gathers marked and resized rectangles in two shared lists and works them off in rounds. Each
 * round lays out the marked ones from their outermost group, then reports new sizes to components,
 * whose answer may mark more. A flag in each rectangle keeps it from being listed twice.
 * RebuildNow takes the same two steps at once for a single subtree, without waiting for the frame.
 */
#include "engine/interface/layout/LayoutPass.h"

#include "engine/events/Event.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/layout/LayoutGroup.h"
#include "engine/interface/layout/LayoutTree.h"
#include "engine/log/Log.h"
#include "engine/objects/ComponentType.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

constexpr int MostRounds = 8;

// The references can turn empty while they wait, so they are checked when the lists are worked
// off.
struct Pending {
    std::vector<Ref<RectTransform>> Marked;
    std::vector<Ref<RectTransform>> Resized;
    bool IsLayingOut = false;
    bool HasWarned = false;
};

Pending& Waiting() {
    static Pending& pending = *new Pending;  // elements may die after all static objects have gone
    return pending;
}

/// What is written meanwhile is the layout itself, and no reason for another one.
class LayingOut {
public:
    // A plain flag and no count: two of these must not be nested, or the end of the inner one lets
    // marks through again.
    LayingOut() { Waiting().IsLayingOut = true; }
    ~LayingOut() { Waiting().IsLayingOut = false; }
    LayingOut(const LayingOut&) = delete;
    LayingOut& operator=(const LayingOut&) = delete;
};

// The number of rectangles above; 0 for one without a parent.
int DepthOf(const RectTransform& rect) {
    int depth = 0;
    for (const RectTransform* parent = &rect; (parent = parent->ParentRect());) ++depth;
    return depth;
}

bool Arranges(const RectTransform& rect) {
    const LayoutGroup* group = rect.Parts().Arranger;
    return group && group->Enabled();
}

/// The outermost element whose arrangement may change with that of this one.
RectTransform& RootOf(RectTransform& rect) {
    // With a text in a group in another group, the outer group is the root. The climb ends at the
    // first parent that doesn't arrange.
    RectTransform* root = &rect;
    while (RectTransform* parent = root->ParentRect()) {
        if (!Arranges(*parent)) break;
        root = parent;
    }
    return *root;
}

// Doesn't ask whether the parts are enabled; the layout tree checks that itself.
bool HasLayout(const RectTransform& rect) {
    const ElementParts& parts = rect.Parts();
    return parts.Arranger || parts.Fitter || parts.Aspect;
}

/// False if nobody listens.
bool TellComponents(const SceneObject& object) {
    // Gathered before anyone is called, since a listener may add or remove components.
    std::vector<Ref<Component>> listeners;
    for (const Ptr<Component>& component : object.Components()) {
        if (Has(component->Type().Hooks, Hook::RectChanged)) listeners.emplace_back(component);
    }
    for (const Ref<Component>& listener : listeners) {
        if (!listener || !listener->IsActiveAndEnabled()) continue;
        try {
            listener->OnRectChanged();
        } catch (...) {
            // One listener that throws doesn't keep the others from hearing.
            detail::LogCurrentException(listener);
        }
    }
    return !listeners.empty();
}

}  // namespace

// Marks made during a layout are dropped, whereas AddResized still takes sizes set by it: that is
// how components hear of them.
void LayoutPass::Mark(RectTransform& rect) {
    if (rect._isMarkedForLayout || Waiting().IsLayingOut || !rect.Owner().IsActive()) return;
    rect._isMarkedForLayout = true;
    Waiting().Marked.emplace_back(&rect);
}

void LayoutPass::AddResized(RectTransform& rect) {
    if (rect._isMarkedAsResized || !rect.Owner().IsActive()) return;
    rect._isMarkedAsResized = true;
    Waiting().Resized.emplace_back(&rect);
}

void LayoutPass::LayOutMarked() {
    const std::vector<Ref<RectTransform>> marked = std::exchange(Waiting().Marked, {});
    const LayingOut layingOut;
    std::vector<std::pair<int, RectTransform*>> roots;  // with their depth
    for (const Ref<RectTransform>& rect : marked) {
        if (!rect) continue;
        // Cleared before the check for activity; otherwise an inactive element could not be marked
        // again later.
        rect->_isMarkedForLayout = false;
        if (!rect->Owner().IsActive()) continue;
        RectTransform& root = RootOf(*rect);
        if (HasLayout(root)) roots.emplace_back(DepthOf(root), &root);
    }
    // From the outside in: an inner layout then finds the size that an outer one gave it.
    std::ranges::sort(roots, {}, [](const auto& root) { return std::pair(root.first, root.second->InstanceId()); });
    const auto repeated = std::ranges::unique(roots);
    roots.erase(repeated.begin(), repeated.end());
    for (const auto& [depth, root] : roots) LayOut(*root, false);
}

void LayoutPass::LayOut(RectTransform& root, bool everythingBelow) {
    LayoutTree tree(root, everythingBelow ? LayoutTree::Depth::Everything : LayoutTree::Depth::Groups);
    tree.LayOut();
    // Remembered so that ReportSizes can tell a size that the layout gave from one that was set by
    // something else.
    for (const LayoutItem& item : tree.Items()) item.Rect->_laidOutSize = item.Rect->Size();
}

bool LayoutPass::ReportSizes(const RectTransform* within) {
    bool wasHeard = false;
    for (const Ref<RectTransform>& rect : std::exchange(Waiting().Resized, {})) {
        if (!rect) continue;
        // Must come before AddResized below, which turns away what still has the flag.
        rect->_isMarkedAsResized = false;
        SceneObject& object = rect->Owner();
        if (!object.IsActive()) continue;
        // Not below the wanted rectangle: stays listed for a later call.
        if (within && !object.IsBelow(within->Owner())) {
            AddResized(*rect);
            continue;
        }
        const Vector2 size = rect->Size();
        // Compared with what was last reported: 100 to 120 and back to 100 tells nobody.
        if (size == rect->_reportedSize) continue;
        // Stored before the listeners run, so that a size they set is compared with this one.
        rect->_reportedSize = size;
        rect->MarkForRedraw();
        if (HasLayout(*rect) && size != rect->_laidOutSize) Mark(*rect);
        wasHeard |= TellComponents(object);
    }
    return wasHeard;
}

void LayoutPass::Run() {
    for (int round = 0; !Waiting().Marked.empty() || !Waiting().Resized.empty(); ++round) {
        // After eight rounds the rest stays in the lists for the next call. The warning comes
        // once, not in each frame.
        if (round == MostRounds) {
            if (!std::exchange(Waiting().HasWarned, true)) {
                const auto& restless = Waiting().Marked.empty() ? Waiting().Resized : Waiting().Marked;
                Log::Warning("A layout doesn't come to rest; it goes on in the next frame", restless.front());
            }
            return;
        }
        LayOutMarked();
        ReportSizes(nullptr);
    }
}

void MarkForRebuild(RectTransform& rect) { LayoutPass::Mark(rect); }

// Repeats while somebody listened, since listeners may have changed texts or sizes, but at most
// eight times. They may also destroy the rectangle, hence the reference that is checked before
// each round.
void RebuildNow(RectTransform& rect) {
    const Ref<RectTransform> root(&rect);
    if (const Canvas* canvas = rect.Canvas()) canvas->Root().Place();  // it may never have been active
    for (int round = 0; round < MostRounds && root; ++round) {
        {
            // Ends before sizes are reported, so that marks made by listeners count.
            const LayingOut layingOut;
            LayoutPass::LayOut(rect, true);
        }
        if (!LayoutPass::ReportSizes(&rect)) return;
    }
}

}  // namespace engine

/*
 * Lays out a scrolling grid in which only the rows in sight have views. ShowItems takes the list,
 * and OnUpdate watches the scroll position; both compute the window of visible indices and pass it
 * on to Arrange. Arrange keeps views whose items are still in sight, reuses or creates others up
 * to a limit, and gives the rest back. The marked view lives outside this cycle and is put in
 * place again after each arrangement. _window must be computed from the current _items before
 * Arrange, which uses it to index them.
 */
#include "game/ui/inventory/InventoryBaseItemsLayout.h"

#include "engine/interface/scrolling/ScrollView.h"
#include "game/ui/inventory/IInventoryItemViewFactory.h"
#include "game/ui/inventory/InventoryItemView.h"

namespace game {

DEFINE_REFLECTION(InventoryBaseItemsLayout, NoBase, _scrollRect, _cellSize, _spacing, _padding, _itemsPerFrame,
                  _delayPerItem)

// Where things lie

struct InventoryBaseItemsLayout::Columns InventoryBaseItemsLayout::Columns() const {
    const float width = RectOf(*this)->Size().X;
    const float step = _cellSize + _spacing;
    // One spacing is added because the last column has none behind it. With the default sizes a
    // width of 1080 gives (1080 - 28 + 12) / 140, so 7 columns, and a left edge of 56 that centres
    // them. At least one column is kept, so that callers can divide by the count.
    const int count = std::max(1, static_cast<int>((width - 2 * _padding.X + _spacing) / step));
    return {count, (width - static_cast<float>(count) * step + _spacing) / 2};
}

// With 7 columns from 56, index 8 is in column 1 of row 1, and its middle lies at (260, -224).
Vector2 InventoryBaseItemsLayout::MiddleOf(size_t index) const {
    const auto [count, left] = Columns();
    const float step = _cellSize + _spacing;
    const auto column = static_cast<float>(index % static_cast<size_t>(count));
    const auto row = static_cast<float>(index / static_cast<size_t>(count));
    return {left + _cellSize / 2 + column * step, -(_padding.Y + _cellSize / 2 + row * step)};
}

// Scrolled by 500 in a viewport 600 high, with 7 columns, rows 3 to 7 are in sight, which gives 21
// to 56, the end excluded. Both ends are cut to the number of items, so an empty list gives an
// empty window.
std::pair<size_t, size_t> InventoryBaseItemsLayout::Window() const {
    const float top = _scrollRect->Content()->AnchoredPosition().Y - _padding.Y;
    const float step = _cellSize + _spacing;
    const auto columns = static_cast<size_t>(Columns().Count);
    // Negative rows, as when pulled past the top, become 0 before the cast to an unsigned type.
    const auto row = [&](float distance) { return static_cast<size_t>(std::max(0.0f, std::floor(distance / step))); };
    const size_t first = row(top) * columns;
    const size_t behind = (row(top + RectOf(*this)->Size().Y) + 1) * columns;
    return {std::min(first, _items.size()), std::min(behind, _items.size())};
}

void InventoryBaseItemsLayout::FitContent() {
    const auto columns = static_cast<size_t>(Columns().Count);
    // Rounds up, so a last row that is only partly filled still gets its height: 20 things in 7
    // columns need 3 rows.
    const auto rows = static_cast<float>((_items.size() + columns - 1) / columns);
    _scrollRect->Content()->SetSize(Axis::Y, std::max(0.0f, rows * (_cellSize + _spacing) - _spacing + 2 * _padding.Y));
}

Vector3 InventoryBaseItemsLayout::PlaceOf(const Ref<IInventoryItem>& item) const {
    const RectTransform& window = *RectOf(*this);
    const Rect seen = window.LocalRect();
    const auto found = std::ranges::find(_items, item);
    if (found == _items.end()) return window.ToWorldPoint({seen.Center().X, seen.Center().Y, 0});
    const RectTransform& content = *_scrollRect->Content();
    const Rect area = content.LocalRect();
    const Vector2 middle = MiddleOf(static_cast<size_t>(found - _items.begin()));
    // Compared in the viewport's space, because the content moves with scrolling. Only the height
    // is clamped: a thing above or below the view gives a point on the nearest edge, in its own
    // column.
    Vector3 place = window.ToLocalPoint(content.ToWorldPoint({area.Min.X + middle.X, area.Max().Y + middle.Y, 0}));
    place.Y = Clamp(place.Y, seen.Min.Y, seen.Max().Y);
    return window.ToWorldPoint(place);
}

// Their views

Ref<InventoryItemView> InventoryBaseItemsLayout::GetView(const Ref<IInventoryItem>& item) const {
    const auto found = std::ranges::find(_shown, item, &Shown::Item);
    return found == _shown.end() ? Ref<InventoryItemView>() : found->View;
}

Ref<SceneObject> InventoryBaseItemsLayout::Mark(const Ref<IInventoryItem>& item) {
    if (!_mark || _mark->Item() != item) {
        if (_mark) Destroy(_mark->Owner());  // not back to the pool: others may have hung something on it
        // An empty list of spares makes Dress create a view instead of taking one from the grid.
        std::vector<Shown> none;
        const bool isHere = item && std::ranges::find(_items, item) != _items.end();
        _mark = isHere ? Dress(item, none) : Ref<InventoryItemView>();
        PutMark();
    }
    return _mark ? Ref<SceneObject>(_mark->Owner()) : Ref<SceneObject>();
}

void InventoryBaseItemsLayout::PutMark() {
    if (!_mark) return;
    const auto found = std::ranges::find(_items, _mark->Item());
    // Asked anew each time, since the list may have changed or been emptied since the mark was
    // made.
    if (!_mark->Item() || found == _items.end()) {
        Destroy(std::exchange(_mark, {})->Owner());
        return;
    }
    const auto index = static_cast<size_t>(found - _items.begin());
    UpdateView(*_mark, index);
    Put(*_mark, index);
    _mark->Owner().SetLast();  // over the others
}

void InventoryBaseItemsLayout::ScrollToTop() {
    // Otherwise leftover speed could carry the content away from the top again.
    _scrollRect->SetVelocity({});
    _scrollRect->Content()->SetAnchoredPosition({});
    _isComplete = false;
}

void InventoryBaseItemsLayout::HideActions() {
    for (const Shown& shown : std::exchange(_shown, {})) {
        if (shown.View) shown.View->Despawn();
    }
    _items.clear();
    // Comes after clearing the items, so the mark finds its thing gone and is destroyed too.
    PutMark();
}

void InventoryBaseItemsLayout::ShowItems(InventoryItems items, bool playFade) {
    if (playFade) HideActions();
    _items = std::move(items);
    _isAppearing = playFade;
    FitContent();
    _window = Window();
    // Arrange only moves the views that it keeps, so their contents are updated here, with the new
    // index.
    for (const Shown& shown : _shown) {
        const auto found = std::ranges::find(_items, shown.Item);
        if (found != _items.end() && shown.View) UpdateView(*shown.View, static_cast<size_t>(found - _items.begin()));
    }
    // Without the fade all views in sight come at once, so the page shows no gaps.
    Arrange(playFade ? _itemsPerFrame : INT_MAX);
}

void InventoryBaseItemsLayout::OnUpdate() {
    if (_mark && !GetView(_mark->Item())) ScrollToTop();  // dragged out of sight, under the hand that points at it
    if (_isComplete && Window() == _window) return;
    // A change of size also clears _isComplete, and a new column count changes the height of the
    // content.
    if (!_isComplete) FitContent();
    _window = Window();
    constexpr int WhileScrolling = 8;
    Arrange(_isAppearing ? _itemsPerFrame : WhileScrolling);
}

void InventoryBaseItemsLayout::Arrange(int mostNew) {
    const auto [first, behind] = _window;
    // Kept views go back into _shown; what is left in `before` is spare. This loop must end before
    // anything is dressed, or a view that is needed further down could be taken. Going from 21..55
    // to 28..62 keeps 28 views, and the 7 new things can wear those of 21..27.
    std::vector<Shown> before = std::exchange(_shown, {});
    std::vector<size_t> missing;
    for (size_t i = first; i < behind; ++i) {
        const auto found = std::ranges::find(before, _items[i], &Shown::Item);
        if (found == before.end() || !found->View) {
            missing.push_back(i);
            continue;
        }
        Put(*found->View, i);
        _shown.push_back(*found);
        before.erase(found);
    }
    _isComplete = static_cast<int>(missing.size()) <= mostNew;
    // The remainder waits for the next OnUpdate, which goes on as long as _isComplete is false.
    // With 20 missing and 3 a frame that takes 7 rounds, so the limit must be at least 1.
    if (!_isComplete) missing.resize(static_cast<size_t>(mostNew));
    float delay = 0;
    for (const size_t i : missing) {
        const Ref<InventoryItemView> view = Dress(_items[i], before);
        UpdateView(*view, i);
        Put(*view, i);
        _shown.push_back({_items[i], view});
        // The exchange hands over the old delay: 0, then 0.01, then 0.02 with the default,
        // starting again at 0 in each round.
        if (_isAppearing) view->Appear(std::exchange(delay, delay + _delayPerItem));
    }
    for (const Shown& gone : before) {
        if (gone.View) gone.View->Despawn();
    }
    // Stays set over several rounds, so that late views pop up like the first ones.
    if (_isComplete) _isAppearing = false;
    PutMark();
}

Ref<InventoryItemView> InventoryBaseItemsLayout::Dress(const Ref<IInventoryItem>& item, std::vector<Shown>& unused) {
    Ref<InventoryItemView> view;
    // Spares whose view no longer exists are skipped.
    while (!view && !unused.empty()) {
        view = unused.back().View;
        unused.pop_back();
    }
    if (view) {
        // A reused view has its size and its selection handler from its creation below; adding the
        // handler again would be one too many.
        Factory().Dress(*view, item);
    } else {
        view = Factory().Create(item, Ref(_scrollRect->Content()->Owner()));
        view->SetSize(CellSize());
        view->OnSelected.Add(Bind(this, [this](const Ref<IInventoryItem>& selected) { OnSelected(selected); }));
    }
    view->SetSelectButton(true).SetVisible(true);
    return view;
}

void InventoryBaseItemsLayout::Put(InventoryItemView& view, size_t index) {
    // Anchored to the upper left corner, from which MiddleOf counts, with negative heights going
    // down.
    view.Rect().SetAnchors({0, 1}, {0, 1});
    view.Rect().SetAnchoredPosition(MiddleOf(index));
}

}  // namespace game

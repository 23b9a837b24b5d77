#pragma once

#include "game/inventory/InventoryItem.h"

namespace game {

class IInventoryItemViewFactory;
class InventoryItemView;

/// A page of things that scrolls. Only those in sight have a view, and few views come in one frame, so that thousands
/// cost no more than a handful. Sits on the viewport, below a scroll view.
class InventoryBaseItemsLayout : public Component {
public:
    /// None while it is out of sight, or on its way there.
    Ref<InventoryItemView> GetView(const Ref<IInventoryItem>& item) const;
    /// Where in the world a thing lies, or the nearest place that can be seen. The middle for one that isn't here.
    Vector3 PlaceOf(const Ref<IInventoryItem>& item) const;
    /// A view of its own over the thing, for the hand of a lesson: the others come and go, and show one thing after
    /// another. Gone when it is no longer on the page, or another one is marked; none for a thing that isn't here.
    Ref<SceneObject> Mark(const Ref<IInventoryItem>& item);
    Vector2 CellSize() const { return {_cellSize, _cellSize}; }
    bool IsEmpty() const { return _items.empty(); }

    void ScrollToTop();
    /// All views go back to the pool.
    void HideActions();

    void OnUpdate() override;
    void OnRectChanged() override { _isComplete = false; }
    void OnDisable() override { HideActions(); }

    DECLARE_REFLECTION(InventoryBaseItemsLayout)

protected:
    /// In this order. What was shown before stays where it can, and is dressed anew. Faded, they pop up one after
    /// another.
    void ShowItems(InventoryItems items, bool playFade);
    virtual IInventoryItemViewFactory& Factory() = 0;
    /// `index` counts the things of the page.
    virtual void UpdateView(InventoryItemView& view, size_t index) = 0;
    virtual void OnSelected(const Ref<IInventoryItem>& item) = 0;

private:
    struct Shown {
        Ref<IInventoryItem> Item;
        Ref<InventoryItemView> View;
    };
    struct Columns {
        int Count;
        float Left;  // of the first cell
    };
    Columns Columns() const;
    /// From the upper left corner of the content.
    Vector2 MiddleOf(size_t index) const;
    /// The things that can be seen now, from the first one to behind the last.
    std::pair<size_t, size_t> Window() const;
    void FitContent();
    void Arrange(int mostNew);
    /// In one of the unused views, if there is any.
    Ref<InventoryItemView> Dress(const Ref<IInventoryItem>& item, std::vector<Shown>& unused);
    void Put(InventoryItemView& view, size_t index);
    void PutMark();

    Ref<ScrollView> _scrollRect;
    float _cellSize = 128;
    float _spacing = 12;
    Vector2 _padding{14, 20};  // at the sides, and above and below
    int _itemsPerFrame = 3;    // while they pop up; later more, for a quick thumb
    float _delayPerItem = 0.01f;

    InventoryItems _items;
    std::vector<Shown> _shown;
    Ref<InventoryItemView> _mark;
    std::pair<size_t, size_t> _window;  // that was arranged last
    bool _isComplete = false;
    bool _isAppearing = false;
};

}  // namespace game

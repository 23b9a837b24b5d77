#pragma once

#include "game/inventory/InventoryEvents.h"

namespace game {

class IInventoryItemViewFactory;
class InventoryItemLayout;
class InventoryItemView;

/// Shows one thing in full: one of hers with all that she can do with it, or a preview of one that she may never have.
class InventoryItemWindow final : public Component {
public:
    void Construct(IInventoryItemViewFactory& itemViewFactory, IMessagingService& messages,
                   Optional<SoundHandler> sounds);

    void Show(const Ref<IInventoryItem>& item);
    void ShowPreview(const Ptr<IInventoryItem>& item);
    void Hide();
    bool IsShowing() const { return _isShowing; }
    bool IsPreviewMode() const { return static_cast<bool>(_preview); }
    const Ref<IInventoryItem>& Item() const { return _item; }
    /// For lessons, which point at it.
    const Ref<BaseButton>& CloseButton() const { return _closeButton; }

    void OnWake() override;
    void OnUpdate() override;

    DECLARE_REFLECTION(InventoryItemWindow)

private:
    void Open(const Ref<IInventoryItem>& item);
    void Redraw(bool isAppearing);
    void RedrawAfter(const Ref<IInventoryItem>& upgraded);

    Ref<Canvas> _canvas;
    Ref<SceneObject> _content;
    Ref<SceneObject> _itemViewParent;
    Ref<BaseButton> _closeButton;
    Ref<BaseButton> _shade;  // around the sheet
    Ptr<AudioClip> _openSound;

    Ref<IInventoryItemViewFactory> _itemViewFactory;
    IMessagingService* _messages = nullptr;
    Ref<SoundHandler> _sounds;
    std::vector<Ref<InventoryItemLayout>> _layouts;
    Ref<InventoryItemView> _itemView;
    Ref<IInventoryItem> _item;
    Ptr<IInventoryItem> _preview;
    bool _isShowing = false;
    bool _isStale = false;  // she can pay for other things now
    Subscriptions _subscriptions;
};

}  // namespace game

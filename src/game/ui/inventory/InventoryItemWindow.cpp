/*
 * Opens a window on one item and keeps its parts up to date. Show and ShowPreview both lead to
 * Open, which subscribes, dresses the single item view and redraws each layout found in OnWake.
 * Upgrades redraw at once, while resource changes only set _isStale for OnUpdate to act on. Hide
 * drops the subscriptions, but keeps the item and its view for the next opening.
 */
#include "game/ui/inventory/InventoryItemWindow.h"

#include "engine/audio/AudioClip.h"
#include "engine/interface/Canvas.h"
#include "game/audio/SoundHandler.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/inventory/IInventoryItemViewFactory.h"
#include "game/ui/inventory/InventoryItemLayout.h"
#include "game/ui/inventory/InventoryItemView.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(InventoryItemWindow, NoBase, _canvas, _content, _itemViewParent, _closeButton, _shade, _openSound)
REGISTER_TYPE(InventoryItemWindow);

void InventoryItemWindow::Construct(IInventoryItemViewFactory& itemViewFactory, IMessagingService& messages,
                                    Optional<SoundHandler> sounds) {
    _itemViewFactory = itemViewFactory;
    _messages = &messages;
    _sounds = sounds;
}

void InventoryItemWindow::OnWake() {
    _layouts = Owner().GetAllBelow<InventoryItemLayout>(Inactive::Include);
    // The buttons only announce the wish to close, along with the item. Hiding is left to whoever
    // hears it.
    const auto close = [this] { EventHolder<InventoryEvents::Windows::OnItemWindowClose>::CallEvent({_item}); };
    _closeButton->Subscribe(Bind(this, close));
    _shade->Subscribe(Bind(this, close));
}

void InventoryItemWindow::Show(const Ref<IInventoryItem>& item) {
    // Set before Open, because Open redraws the layouts and IsPreviewMode has to be right by then.
    _preview = nullptr;
    Open(item);
}

void InventoryItemWindow::ShowPreview(const Ptr<IInventoryItem>& item) {
    _preview = item;
    Open(item);
}

void InventoryItemWindow::Open(const Ref<IInventoryItem>& item) {
    _item = item;
    // Runs only when the window was hidden. Opening another item while it shows swaps the content
    // without subscribing twice or playing the sound again.
    if (!std::exchange(_isShowing, true)) {
        using Upgrades = InventoryEvents::Upgrades;
        _subscriptions.Hear<Upgrades::OnUpgrade>(
            Bind(this, [this](const Upgrades::OnUpgrade& event) { RedrawAfter(event.Item); }));
        _subscriptions.Hear<Upgrades::OnAutoUpgrade>(
            Bind(this, [this](const Upgrades::OnAutoUpgrade& event) { RedrawAfter(event.Item); }));
        _subscriptions.Hear<InventoryEvents::Items::OnRemoved>(
            Bind(this, [this](const InventoryEvents::Items::OnRemoved& event) {
                if (event.Item == _item) Hide();
            }));
        // One flag for however many resources change, so a burst of messages between two updates
        // costs a single redraw.
        _subscriptions.Hear<ResourceValueUpdatedMessage>(*_messages, Bind(this, [this] { _isStale = true; }));
        _canvas->BringToFront();
        SetActiveWithAnimation(_content);
        if (_sounds) _sounds->PlayGeneral(_openSound);
    }
    // The view is made once and then dressed anew for each further item.
    if (_itemView) {
        _itemViewFactory->Dress(*_itemView, item);
    } else {
        _itemView = _itemViewFactory->Create(item, _itemViewParent);
    }
    // Dressing switches the angles off, so they are switched on after it.
    _itemView->SetAngles(true).Appear();
    Redraw(true);
}

// Compares types, not items: an upgrade of another thing of the same type redraws this one too. An
// event without an item is passed over.
void InventoryItemWindow::RedrawAfter(const Ref<IInventoryItem>& upgraded) {
    if (upgraded && _item && upgraded->Data().Type == _item->Data().Type) Redraw(false);
}

void InventoryItemWindow::OnUpdate() {
    if (_isShowing && _isStale && _item) Redraw(false);
}

/// One part that fails doesn't keep the others from showing.
void InventoryItemWindow::Redraw(bool isAppearing) {
    // Cleared before the layouts run, so that a resource change raised while they draw isn't lost
    // but leads to another redraw.
    _isStale = false;
    for (const Ref<InventoryItemLayout>& layout : _layouts) {
        CallGuarded(Delegate<void()>(Bind(this, [&] { layout->Redraw(_item, isAppearing); })));
    }
}

void InventoryItemWindow::Hide() {
    if (!std::exchange(_isShowing, false)) return;
    _subscriptions.Clear();
    SetInactiveWithAnimation(_content);
}

}  // namespace game

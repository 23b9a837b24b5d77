/*
 * Plays the opening of a chest and shows what was in it. Show dresses the window for the kind of
 * chest and starts Reveal, which waits for the lid, has Prepare build everything at scale zero,
 * and then sends the things out one by one with JumpOut. The skip button only sets _isSkipped;
 * Reveal reads it to cut the wait for the lid and to drop the pauses. The close button appears
 * last and publishes a message, and Close does the clearing up when it is called from outside.
 */
#include "game/ui/lootbox/LootboxWindow.h"

#include "engine/audio/AudioClip.h"
#include "game/audio/SoundHandler.h"
#include "game/inventory/InventoryEvents.h"
#include "game/lootbox/LootboxMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/inventory/IInventoryItemViewFactory.h"
#include "game/ui/inventory/InventoryItemView.h"
#include "game/ui/lootbox/ResourceRewardView.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(LootboxWindow, NoBase, _animator, _header, _tinted, _splendour, _things, _slotTemplate,
                  _resourceTemplate, _flash, _openSound, _skipButton, _closeButton)
REGISTER_TYPE(LootboxWindow);
DEFINE_REFLECTION(ResourceRewardView, NoBase, _image, _text)
REGISTER_TYPE(ResourceRewardView);

namespace {

// Divided by AnimationSeconds this gives the point that JumpTo gets: 1.2 / 2.6, about 0.46 of the
// whole. Both numbers must follow the animation if its timing changes.
constexpr float LidUp = 1.2f;  // in the window's animation, which takes so long:
constexpr float AnimationSeconds = 2.6f;

}  // namespace

void ResourceRewardView::Initialize(const ResourceReward& reward) {
    _image->SetSprite(reward.Data->Icon);
    _text->SetText(Format("x{0}", reward.ResourceCount));
}

void LootboxWindow::OnWake() {
    _skipButton->Subscribe(Bind(this, [this] { _isSkipped = true; }));
    _closeButton->Subscribe(Bind(this, [this] { _services.Messages->Publish(LootboxWindowClosedMessage()); }));
}

void LootboxWindow::Show(const LootboxWindowOpenMessage& message) {
    const LootboxData& data = *message.Data;
    _header->SetText(message.Title.empty() ? data.ShownName() : message.Title);
    for (const Ref<Graphic>& part : _tinted) part->SetColor(data.RarityColor);
    const std::vector<LootboxType> kinds = ValuesOf<LootboxType>();
    // The distance from Common in the list of kinds. Common gives 0 and lights nothing, a kind two
    // places later lights the first two parts. A kind listed before Common gives a negative rank,
    // so the comparison below has to be signed.
    const auto rank = std::ranges::find(kinds, data.Type) - std::ranges::find(kinds, LootboxType::Common);
    for (size_t i = 0; i < _splendour.size(); ++i) _splendour[i]->SetActive(static_cast<ptrdiff_t>(i) < rank);
    const bool isBurst = message.IsInWorld;  // she saw that already
    // The animation starts with the lid already up, and Reveal is given no time to wait.
    if (isBurst) _animator->JumpTo(LidUp / AnimationSeconds, 0);
    _services.Messages->Publish(LootboxWindowOpenedUIMessage());
    Reveal(message.Drop, isBurst ? 0 : LidUp).Forget();
}

Task<> LootboxWindow::Reveal(LootboxDrop drop, float after) {
    // Unscaled time keeps the reveal going when the game's clock is slowed or stopped.
    const double end = Clock::UnscaledTime() + after;
    co_await Until([this, end] { return _isSkipped || Clock::UnscaledTime() >= end; });
    // A tap after half a second would leave the lid half way, so the animation is moved to where
    // the full wait would have ended.
    if (_isSkipped) _animator->JumpTo(LidUp / AnimationSeconds, 0);
    _flash->SetActive(true);
    if (_services.Sounds && _openSound) _services.Sounds->PlayUI(_openSound);

    const std::vector<Ref<Transform>> things = Prepare(drop);
    co_await NextFrame();  // they have their places in the row now
    for (const Ref<Transform>& thing : things) {
        JumpOut(thing);
        constexpr float BetweenThings = 0.12f;
        // Read anew for each thing: after a tap the pause under way still runs out, then all the
        // rest leave at once.
        if (!_isSkipped) co_await Seconds(BetweenThings, ClockKind::Unscaled);
    }
    _skipButton->Owner().SetActive(false);
    // Without a skip the close button comes 0.12 + 0.3 = 0.42 seconds after the last thing sets
    // off, just past its jump of 0.4.
    co_await Seconds(0.3f, ClockKind::Unscaled);
    SetActiveWithAnimation(_closeButton);
}

std::vector<Ref<Transform>> LootboxWindow::Prepare(const LootboxDrop& drop) {
    std::vector<Ref<Transform>> things;
    // The slot keeps its full size and holds the place in the row, while its first child is
    // shrunk, moved and returned. The slot template therefore needs at least one child.
    const auto add = [&] {
        const Ref<SceneObject> thing = Instantiate(*_slotTemplate, {.Parent = _things})->Children().front();
        thing->Transform().SetLocalScale(Vector3::Zero);
        things.emplace_back(thing->Transform());
        return thing;
    };
    for (const Ref<IInventoryItem>& item : drop.Items) {
        // A drop may hold nulls: PurchasedPackOpener adds one for an item that it can't find. They
        // get no slot.
        if (!item) continue;
        const Ref<SceneObject> place = add();
        const Ref<InventoryItemView> cell = _cells.emplace_back(_services.Items->Create(item, place));
        cell->SetSelectButton(true).SetSize(RectOf(*place)->Size());
        cell->OnSelected.Add(Bind(this, [this](const Ref<IInventoryItem>& chosen) {
            _services.Messages->Publish(InventoryItemPreviewWindowOpenMessage{chosen->ID(), chosen->Rarity()});
        }));
    }
    for (const ResourceReward& reward : drop.Resources) {
        Instantiate(*_resourceTemplate, {.Parent = add()})->Initialize(reward);
    }
    return things;
}

void LootboxWindow::JumpOut(const Ref<Transform>& thing) {
    constexpr float JumpSeconds = 0.4f;
    // Puts the thing where the animator's object is, expressed in the space of its slot. Local
    // zero is then its own place, which the tweens lead back to. This is why the slots must be
    // laid out before the jump.
    thing->SetLocalPosition(
        thing->Owner().Parent()->Transform().ToLocalPoint(_animator->Owner().Transform().Position()));
    // Height and scale overshoot a little and settle, while the sideways move just slows down.
    NewSequence()
        .Join(Tween::LocalMoveX(thing, 0, JumpSeconds).SetEase(Ease::OutQuad))
        .Join(Tween::LocalMoveY(thing, 0, JumpSeconds).SetEase(Ease::OutBack))
        .Join(Tween::Scale(thing, 1, JumpSeconds).SetEase(Ease::OutBack))
        .SetUnscaled();
    if (_services.Sounds) _services.Sounds->PlayResourceLandTick();
}

void LootboxWindow::Close() {
    // The counterpart of the message that Show sends. LootboxWindowClosedMessage is another one:
    // that is what the close button publishes to have the window closed.
    _services.Messages->Publish(LootboxWindowClosedUIMessage());
    for (const Ref<InventoryItemView>& cell : _cells) cell->Despawn();
    Destroy(Owner());
}

}  // namespace game

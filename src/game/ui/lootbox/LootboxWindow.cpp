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

DEFINE_REFLECTION(LootboxWindow, NoBase, _animator, _header, _tinted, _things, _slotTemplate, _resourceTemplate,
                  _flash, _openSound, _skipButton, _closeButton)
REGISTER_TYPE(LootboxWindow);
DEFINE_REFLECTION(ResourceRewardView, NoBase, _image, _text)
REGISTER_TYPE(ResourceRewardView);

namespace {

constexpr float LidUp = 1.2f;  // in the window's animation, which takes so long:
constexpr float AnimationSeconds = 2.6f;
constexpr float BetweenThings = 0.12f;

}  // namespace

void ResourceRewardView::Initialize(const ResourceReward& reward) {
    _image->SetSprite(reward.Data->Icon);
    _text->SetText(Format("x{0}", reward.ResourceCount));
}
void ResourceRewardView::Spawn(float delay) {
    Transform& transform = Owner().Transform();
    transform.SetLocalScale(Vector3::Zero);
    _growth = Tween::Scale(transform, 1, 0.3f).SetEase(Ease::OutBack).SetDelay(delay).SetUnscaled();
}

void LootboxWindow::OnWake() {
    _skipButton->Subscribe(Bind(this, [this] { _isSkipped = true; }));
    _closeButton->Subscribe(Bind(this, [this] { _services.Messages->Publish(LootboxWindowClosedMessage()); }));
}

void LootboxWindow::Show(const LootboxDrop& drop, const LootboxData& data, bool isBurst) {
    _header->SetText(data.ShownName());
    for (const Ref<Graphic>& part : _tinted) part->SetColor(data.RarityColor);
    if (isBurst) _animator->JumpTo(LidUp / AnimationSeconds, 0);
    _services.Messages->Publish(LootboxWindowOpenedUIMessage());
    Reveal(drop, isBurst ? 0 : LidUp).Forget();
}

Task<> LootboxWindow::Reveal(LootboxDrop drop, float after) {
    const double end = Clock::UnscaledTime() + after;
    co_await Until([this, end] { return _isSkipped || Clock::UnscaledTime() >= end; });
    if (_isSkipped) _animator->JumpTo(LidUp / AnimationSeconds, 0);
    _flash->SetActive(true);
    if (_services.Sounds && _openSound) _services.Sounds->PlayUI(_openSound);

    float delay = 0;
    for (const Ref<IInventoryItem>& item : drop.Items) {
        if (item) SpawnItem(item, std::exchange(delay, delay + BetweenThings));
    }
    for (const ResourceReward& reward : drop.Resources) {
        const auto view = Instantiate(*_resourceTemplate, {.Parent = _things});
        view->Initialize(reward);
        view->Spawn(std::exchange(delay, delay + BetweenThings));
    }
    _skipButton->Owner().SetActive(false);
    co_await Seconds(delay + 0.3f, ClockKind::Unscaled);
    SetActiveWithAnimation(_closeButton);
}

void LootboxWindow::SpawnItem(const Ref<IInventoryItem>& item, float delay) {
    const Ref<InventoryItemView> view = _services.Items->Create(item, Instantiate(*_slotTemplate, {.Parent = _things}));
    _cells.push_back(view);
    view->SetSelectButton(true).SetSize(RectOf(*_slotTemplate)->Size()).Appear(delay);
    view->OnSelected.Add(Bind(this, [this](const Ref<IInventoryItem>& chosen) {
        _services.Messages->Publish(InventoryItemPreviewWindowOpenMessage{chosen->ID(), chosen->Rarity()});
    }));
}

void LootboxWindow::Close() {
    _services.Messages->Publish(LootboxWindowClosedUIMessage());
    for (const Ref<InventoryItemView>& cell : _cells) cell->Despawn();
    Destroy(Owner());
}

}  // namespace game

/*
 * Offers the ways to open a chest on a panel that follows it on the screen. Show fills the panel
 * and picks the buttons, and whichever succeeds leads to Choose, which hands the way of opening to
 * the callback from the message. Hide ends the panel for good.
 */
#include "game/ui/lootbox/LootboxWorldUI.h"

#include "game/localization/LocalizationTextSetter.h"
#include "game/lootbox/LootboxMessages.h"
#include "game/ui/panels/StationPlace.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/PayButtons.h"

namespace game {

DEFINE_REFLECTION(LootboxWorldUI, NoBase, _place, _content, _presses, _icon, _header, _free, _gems, _video)
REGISTER_TYPE(LootboxWorldUI);

void LootboxWorldUI::OnWake() {
    const auto choose = [this](LootboxOpenContext context) { return Bind(this, [this, context] { Choose(context); }); };
    // The free button acts on the press itself, the other two only once the payment or the video
    // has succeeded.
    _free->Subscribe(choose(LootboxOpenContext::Free));
    _gems->OnSucceeded.Add(choose(LootboxOpenContext::Gem));
    _video->OnSucceeded.Add(choose(LootboxOpenContext::RV));
}

void LootboxWorldUI::Show(const LootboxData& data, const LootboxWorldUIShowMessage& chest) {
    _target = chest.WorldUITarget;
    _open = chest.OpenCallback;
    _icon->SetSprite(data.Icon);
    _name = New<MadeTextSetter>(Bind(this, [&data] { return data.ShownName(); }));
    _name->SetupText(_header);
    _header->SetColor(data.RarityColor);
    _free->Owner().SetActive(chest.IsFreeOpen);
    _video->Owner().SetActive(!chest.IsFreeOpen);
    _video->Initialize("rew_lootbox_world");
    // Gems are offered only where the video would cost something; a free chest shows neither. The
    // video button is initialized before it is asked.
    _gems->Owner().SetActive(!chest.IsFreeOpen && !_video->CostsNothing());
    _gems->SetPlace("lootbox_world_open");
    _gems->Initialize(chest.GemPrice);
    _positioner.Start(Bind(this, [this] {
        // The target may be gone while the panel is still there, which then stays where it was.
        if (_target) _place->Follow(_target->Position());
    }));
    _place->JumpBeside();
    SetActiveWithAnimation(_content);
}

void LootboxWorldUI::Choose(LootboxOpenContext context) {
    _presses->SetInteractable(false);
    std::exchange(_open, {})(context);
}

Task<> LootboxWorldUI::Hide() {
    _presses->SetInteractable(false);
    SetInactiveWithAnimation(_content);
    // The object has to outlive a running video, since its success is reported to a handler bound
    // to this panel.
    co_await Until([this] { return !_content->IsActive() && !_video->IsWatching(); });
    Destroy(Owner());
}

}  // namespace game

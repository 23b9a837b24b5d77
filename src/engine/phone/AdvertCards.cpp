/*
 * Shows adverts as cards placed from a prefab and reports on them through the inherited Send. Load
 * makes an advert ready a frame later, Show uses it up and places a card, and the button pressed
 * on that card decides which steps follow.
 */
#include "engine/phone/AdvertCards.h"

#include "engine/data/TypeRegistry.h"
#include "engine/interface/controls/Button.h"
#include "engine/interface/text/Label.h"
#include "engine/objects/SceneObject.h"
#include "engine/phone/AboveTheGame.h"

namespace engine {

DEFINE_REFLECTION(AdvertCard, NoBase, _kind, _place, _watched, _close)
REGISTER_TYPE(AdvertCard);

void AdvertCard::Show(const AdEvent& advert) {
    _kind->SetText(std::string(NameOf(advert.Kind)));
    _place->SetText(advert.Placement);
}
void AdvertCard::OnEnable() {
    _watched->OnClick.AddUnique(Bind(this, [this] { Close(true); }));
    _close->OnClick.AddUnique(Bind(this, [this] { Close(false); }));
}
void AdvertCard::Close(bool isWatched) {
    // Once the owner is doomed, a further press ends here, so OnClosed isn't raised twice for one
    // card.
    if (Owner().IsDoomed()) return;
    Destroy(Ref<Object>(&Owner()));
    OnClosed(isWatched);
}

void AdvertCards::Load(AdKind kind, const std::string& unit) {
    // Answers for whatever kind is asked, banners included, where the base class answers for
    // rewarded adverts alone.
    Send({AdStep::Loaded}, {.Kind = kind, .Unit = unit, .Network = "Cards"});
}

void AdvertCards::Show(AdKind kind, const std::string& unit, const std::string& placement) {
    const AdEvent advert{.Kind = kind, .Unit = unit, .Network = "Cards", .Placement = placement};
    // Take comes first, so a loaded advert is used up even if the prefab is missing. Either
    // failure ends in DisplayFailed.
    const Ref<SceneObject> object = Take(kind, unit) ? PlaceAboveTheGame("Interface/Adverts/Card") : nullptr;
    if (!object) return Send({AdStep::DisplayFailed}, advert);
    const Ref<AdvertCard> card = object->Get<AdvertCard>();
    card->Show(advert);
    // The advert is captured by value because the press comes long after Show's arguments are
    // gone.
    card->OnClosed.Add(Bind(this, [this, advert](bool isWatched) {
        const bool isEarned = isWatched && advert.Kind == AdKind::Rewarded;
        // The reward goes out before Hidden. An interstitial watched to its end sends just Hidden.
        Send(isEarned ? std::vector{AdStep::Rewarded, AdStep::Hidden} : std::vector{AdStep::Hidden}, advert);
    }));
    Send({AdStep::Displayed}, advert);
}

void AdvertCards::ShowBanner() {
    // The banner is kept for later calls; if placing it gave nothing, the next call tries again.
    if (!_banner) _banner = PlaceAboveTheGame("Interface/Adverts/Banner");
    if (_banner) _banner->SetActive(true);
}
void AdvertCards::HideBanner() {
    if (_banner) _banner->SetActive(false);
}
void AdvertCards::DestroyBanner() {
    if (_banner) Destroy(Ref<Object>(_banner));
}

}  // namespace engine

/*
 * Opens the community link and pays gems for the first visit. OnEnable decides what is shown each
 * time the view comes up, and a milestone is what remembers that the bonus was taken.
 */
#include "game/ui/settings/CommunityGameSettingsView.h"

#include "engine/device/Device.h"
#include "game/economy/IMilestonesService.h"
#include "game/economy/currency/IHardCurrencyService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/ui/settings/ISettingsRemoteProvider.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(CommunityGameSettingsView, NoBase, _button, _bonus, _bonusLabel, _bonusText, _gems)
REGISTER_TYPE(CommunityGameSettingsView);

namespace {

// Keep this key: under another one, players who had the bonus would be offered it again.
constexpr std::string_view Visited = "settings.discord_clicked";

}  // namespace

void CommunityGameSettingsView::OnWake() { _button->Subscribe(Bind<&CommunityGameSettingsView::Visit>(this)); }

void CommunityGameSettingsView::OnEnable() {
    _button->Owner().SetActive(!_services->Remote.DiscordLink().empty());
    _bonus->SetActive(IsBonusOffered());
    _bonusText->SetMoreToLocalizationTextFormat(std::to_string(_gems));
    _bonusText->SetupText(_bonusLabel);
}

bool CommunityGameSettingsView::IsBonusOffered() const { return !_services->Milestones.IsReached(Visited); }

void CommunityGameSettingsView::Visit() {
    _services->Machine.OpenLink(_services->Remote.DiscordLink());
    if (!IsBonusOffered()) return;
    // Reached before the gems are added, so a further press finds no bonus and just opens the
    // link.
    _services->Milestones.Reach(Visited);
    _services->Currency.AddGems(_gems, "discord", 0);
    _bonus->SetActive(false);
}

}  // namespace game

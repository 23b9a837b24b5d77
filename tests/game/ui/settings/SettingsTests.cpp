/*
 * Walks through the settings window as a player would, pressing elements by name and comparing the
 * texts on screen with the services behind them. Play lets the game run on after a press, so that
 * windows have time to come and go. ComeBack stands between the choices and the checks that they
 * were kept, which is why services and elements are looked up again after it.
 */
#include "engine/interface/controls/Slider.h"
#include "game/economy/currency/IHardCurrencyService.h"
#include "game/localization/LocalizationService.h"
#include "game/publisher/PublisherTuning.h"
#include "game/save/ISettingsService.h"
#include "game/ui/states/UISMController.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

TEST(Settings, SheChoosesSoundAndLanguageAndTheyHold) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    Visit visit({.HasPictures = folder != nullptr});
    const auto open = [&] {
        visit.Press("SettingsButton");
        visit.Play(0.5);
    };
    open();
    EXPECT_TRUE(visit.TextOf("Window/Version").starts_with("v"));
    if (folder) visit.SavePicture(std::string(folder) + "/settings.png");

    // A finger takes the slider to silence, and the switch brings sound back.
    const Ref<RectTransform> slider = visit.Element("Music/Slider");
    // The value is set on the component itself, without a drag. Volume 0 has to count as music
    // switched off, not merely as very quiet music.
    slider->Owner().Get<Slider>()->SetValue(0);
    EXPECT_FALSE(visit.Get<ISettingsService>().IsMusic());
    visit.Press("Music/Toggle");
    EXPECT_TRUE(visit.Get<ISettingsService>().IsMusic());
    // Switching on from silence must leave something to hear, so the volume goes from 0 to 0.1.
    // The slider is expected to show the same 0.1 after ComeBack.
    EXPECT_FLOAT_EQ(visit.Get<ISettingsService>().MusicVolume(), 0.1f);
    visit.Press("Sound/Toggle");
    // Remembered before the press, so that the last check holds whichever way vibration is set at
    // first.
    const bool wasVibrating = visit.Get<ISettingsService>().IsVibration();
    visit.Press("Vibration/Toggle");

    // Nothing but the language in use has been shown yet, so there is nothing to apply.
    EXPECT_FALSE(visit.IsShown("Language/Apply"));
    while (visit.TextOf("Language/Name") != "Deutsch") visit.Press("Language/Next");
    // Only the button speaks the language that is being looked at. The title stays English until
    // Apply is pressed, then turns to "Optionen" with the window still open.
    EXPECT_EQ(visit.TextOf("Language/Apply/Text"), "Anwenden") << "before it is applied";
    EXPECT_EQ(visit.TextOf("Window/Title"), "Settings");
    visit.Press("Language/Apply");
    EXPECT_EQ(visit.TextOf("Window/Title"), "Optionen");
    visit.Press("Window/Exit");
    visit.Play(0.5);
    EXPECT_FALSE(visit.IsShown("Window/Title"));

    visit.ComeBack();
    open();
    EXPECT_EQ(visit.TextOf("Language/Name"), "Deutsch");
    EXPECT_FLOAT_EQ(visit.Element("Music/Slider")->Owner().Get<Slider>()->Value(), 0.1f);
    EXPECT_EQ(visit.Element("Sound/Slider")->Owner().Get<Slider>()->Value(), 0);
    EXPECT_NE(visit.Get<ISettingsService>().IsVibration(), wasVibrating);
}

TEST(Settings, TheFirstWayToTheCommunityPaysGems) {
    Visit visit({.HasPictures = std::getenv("CINDERHOLD_PICTURES") != nullptr});
    const auto open = [&] {
        visit.Press("SettingsButton");
        visit.Play(0.5);
    };
    open();
    EXPECT_FALSE(visit.IsShown("Community/Button")) << "our configuration names none";
    visit.Press("Window/Exit");
    visit.Play(0.5);

    const RemoteGameConfig former = PublisherTuning::remoteConfig;
    PublisherTuning::remoteConfig.DefaultConfig.Config->DiscordLink = "not an address";  // nothing is opened
    open();
    EXPECT_EQ(visit.TextOf("Community/Button/Bonus/Text"), "GET +20");
    // The language changes while the window is open, and the bonus text has to follow without
    // being opened anew.
    Localization::Instance()->SetLanguages(Language::German);
    EXPECT_EQ(visit.TextOf("Community/Button/Bonus/Text"), "HOL +20");
    Localization::Instance()->SetLanguages(Language::English);
    if (const char* folder = std::getenv("CINDERHOLD_PICTURES")) {
        visit.SavePicture(std::string(folder) + "/settings-community.png");
    }
    visit.Press("Community/Button");
    // The second press must not pay again: 20 Gems, not 40.
    visit.Press("Community/Button");
    EXPECT_EQ(visit.Get<IHardCurrencyService>().GemsCount(), 20);
    EXPECT_FALSE(visit.IsShown("Community/Button/Bonus"));

    visit.ComeBack();
    PublisherTuning::remoteConfig.DefaultConfig.Config->DiscordLink = "not an address";
    open();
    visit.Press("Community/Button");
    // The reward stays paid after ComeBack too. A forgotten one would make this 40.
    EXPECT_EQ(visit.Get<IHardCurrencyService>().GemsCount(), 20);
    PublisherTuning::remoteConfig = former;
}

TEST(Settings, ArentOpenedByASecondTapOnTheCrossThatLayOverTheirButton) {
    Visit visit;
    auto& screens = visit.Get<UISMController>();
    visit.Play(1);
    screens.OpenShop();
    visit.Play(1.5);
    // Read while the shop is open and its cross is there. The later taps go to this same point,
    // whatever lies under it by then.
    const Vector2 cross = visit.PlaceOf("CloseShop");
    // A tap takes 0.06 s and the wait after it 0.2 s, so the second finger comes down 0.26 s after
    // the first.
    const auto tap = [&] {
        visit.Hand().Press(cross);
        visit.Play(0.06);
        visit.Hand().Release(cross);
        visit.Play(0.2);
    };
    tap();
    tap();
    EXPECT_EQ(screens.CurrentState(), UIType::InGame);
    visit.Play(0.5);
    // After half a second more the same point opens a window again, so the button ignores taps
    // only for a while.
    tap();
    EXPECT_NE(screens.CurrentState(), UIType::InGame);
}

}  // namespace
}  // namespace game

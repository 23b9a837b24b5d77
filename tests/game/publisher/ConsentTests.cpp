/*
 * Checks the consent window and the lookup of the publisher's texts, both in the language chosen
 * through PublisherLocalization::Setup. The answer is read back from Prefs, while the texts come
 * from a static list that the second test fills and empties again.
 */
#include "engine/data/Prefs.h"
#include "game/publisher/PublisherLocalization.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/publisher/PublisherSdk.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

TEST(Consent, IsGivenOnceByThumbInTheLanguageOfTheDevice) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    Visit visit({.HasPictures = folder != nullptr});
    const auto ask = [&](GameLanguage language) {
        PublisherLocalization::Setup(language);
        PublisherSdk::ShowGDPRPopup();
        // A second request must not stack another window: after one press on Close or Accept none
        // may be left.
        PublisherSdk::ShowGDPRPopup();
        visit.Play(0.5);
        if (folder) visit.SavePicture(std::string(folder) + "/consent-" + std::string(NameOf(language)) + ".png");
    };
    for (const auto language : {GameLanguage::Arabic, GameLanguage::ChineseTraditional}) {
        ask(language);
        visit.Press("[GdprPopup]/Close");
        visit.Play(0.5);
        EXPECT_FALSE(visit.IsShown("[GdprPopup]"));
        // Closing is not consent, so the value stays 0 and the window can be asked for again.
        EXPECT_EQ(Prefs::GetInt("GDPRConsent"), 0);
    }
    ask(GameLanguage::German);
    EXPECT_EQ(visit.TextOf("[GdprPopup]/Accept/Text"), "Einverstanden");
    visit.Press("[GdprPopup]/Accept");
    visit.Play(0.5);
    EXPECT_FALSE(visit.IsShown("[GdprPopup]"));
    EXPECT_EQ(Prefs::GetInt("GDPRConsent"), 1);
}

TEST(PublisherTexts, FallBackToEnglishAndTakeValues) {
    PublisherRemoteConfig::localization = {{.code = "a", .en = "old"},
                                           {.code = "a", .de = "{1}\\n{2}{3}", .en = "{2} of {1}"},
                                           {.code = "b", .en = "only English"},
                                           {.code = "c", .de = "nur Deutsch"}};
    const std::string values[] = {"5", "x"};
    PublisherLocalization::Setup(GameLanguage::German);
    // The later entry for "a" wins. Values count from one, {3} has none and vanishes, and the
    // backslash with its n becomes a line break.
    EXPECT_EQ(PublisherLocalization::GetLocalizedText("a", values), "5\nx");
    EXPECT_EQ(PublisherLocalization::GetLocalizedText("b"), "only English");
    EXPECT_EQ(PublisherLocalization::GetLocalizedText("d"), "NOT FOUND[d]");
    PublisherLocalization::Setup(GameLanguage::Polish);
    EXPECT_EQ(PublisherLocalization::GetLocalizedText("a", values), "x of 5");
    // Other languages fall back to English only, so a text that exists just in German counts as
    // missing.
    EXPECT_EQ(PublisherLocalization::GetLocalizedText("c"), "NOT FOUND[c]");
    PublisherRemoteConfig::localization.clear();
}

}  // namespace
}  // namespace game

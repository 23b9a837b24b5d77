#include "engine/data/Prefs.h"
#include "game/publisher/Pellmark.h"
#include "game/publisher/PellmarkLocalization.h"
#include "game/publisher/PellmarkRemoteConfig.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

TEST(Consent, IsGivenOnceByThumbInTheLanguageOfTheDevice) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    Visit visit({.HasPictures = folder != nullptr});
    const auto ask = [&](PellmarkLanguages language) {
        PellmarkLocalization::Setup(language);
        Pellmark::ShowGDPRPopup();
        Pellmark::ShowGDPRPopup();
        visit.Play(0.5);
        if (folder) visit.SavePicture(std::string(folder) + "/consent-" + std::string(NameOf(language)) + ".png");
    };
    for (const auto language : {PellmarkLanguages::Arabic, PellmarkLanguages::ChineseTraditional}) {
        ask(language);
        visit.Press("[GdprPopup]/Close");
        visit.Play(0.5);
        EXPECT_FALSE(visit.IsShown("[GdprPopup]"));
        EXPECT_EQ(Prefs::GetInt("GDPRConsent"), 0);
    }
    ask(PellmarkLanguages::German);
    EXPECT_EQ(visit.TextOf("[GdprPopup]/Accept/Text"), "Einverstanden");
    visit.Press("[GdprPopup]/Accept");
    visit.Play(0.5);
    EXPECT_FALSE(visit.IsShown("[GdprPopup]"));
    EXPECT_EQ(Prefs::GetInt("GDPRConsent"), 1);
}

TEST(PublisherTexts, FallBackToEnglishAndTakeValues) {
    PellmarkRemoteConfig::localization = {{.code = "a", .en = "old"},
                                          {.code = "a", .de = "{1}\\n{2}{3}", .en = "{2} of {1}"},
                                          {.code = "b", .en = "only English"},
                                          {.code = "c", .de = "nur Deutsch"}};
    const std::string values[] = {"5", "x"};
    PellmarkLocalization::Setup(PellmarkLanguages::German);
    EXPECT_EQ(PellmarkLocalization::GetLocalizedText("a", values), "5\nx");
    EXPECT_EQ(PellmarkLocalization::GetLocalizedText("b"), "only English");
    EXPECT_EQ(PellmarkLocalization::GetLocalizedText("d"), "NOT FOUND[d]");
    PellmarkLocalization::Setup(PellmarkLanguages::Polish);
    EXPECT_EQ(PellmarkLocalization::GetLocalizedText("a", values), "x of 5");
    EXPECT_EQ(PellmarkLocalization::GetLocalizedText("c"), "NOT FOUND[c]");
    PellmarkRemoteConfig::localization.clear();
}

}  // namespace
}  // namespace game

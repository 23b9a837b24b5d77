/*
 * Plays a tester choosing a language in a visit with localization and the debug flag switched on.
 * The choice works at once, lasts through a new start after saving, and gives way to English after
 * clearing and another start.
 */
#include "game/localization/LocalizationService.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

TEST(QaLanguage, ATesterChoosesWhatTheGameSpeaks) {
    const char* pictures = std::getenv("CINDERHOLD_PICTURES");
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"IsLocalizationEnabled": true}}},
                               "debug": true})");
    Visit visit({.HasPictures = pictures != nullptr});
    visit.Press("QaLanguage/Choice");
    visit.Play(0.1);
    if (pictures) visit.SavePicture(std::string(pictures) + "/languages.png");
    // Takes an entry of the opened list; the check below expects it to be Arabic.
    visit.Press("List/Item");
    EXPECT_EQ(Localization::Instance()->CurrentLanguage(), GameLanguage::Arabic);
    visit.Press("QaLanguage/Save");
    visit.ComeBack();
    EXPECT_EQ(Localization::Instance()->CurrentLanguage(), GameLanguage::Arabic);
    visit.Press("QaLanguage/Clear");
    visit.ComeBack();
    EXPECT_EQ(Localization::Instance()->CurrentLanguage(), GameLanguage::English);
}

}  // namespace
}  // namespace game

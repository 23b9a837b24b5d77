/*
 * Shortens titles and builds store links from them; the methods keep no state, but Link needs the
 * ApplicationInfo in the project container.
 */
#include "game/publisher/promo/PromoText.h"

#include "engine/device/ApplicationInfo.h"
#include "engine/http/Url.h"
#include "engine/math/Text.h"

#include <filesystem>

namespace game {

std::string PromoText::GetShortTitle(std::string_view title) {
    // " Farm  Days: Harvest" becomes "Farm Days". Without a colon find gives npos, and substr
    // takes the whole title.
    return Text::CollapseBlanks(Text::Trim(title.substr(0, title.find(':'))));
}
std::string PromoText::ConvertToUnderscoreFormat(std::string_view title) {
    return Text::ReplaceAll(GetShortTitle(title), " ", "_");
}
std::string PromoText::Link(const std::string& clickUrl, std::string_view campaign, std::string_view creative) {
    const std::string& product = ProjectContainer().Resolve<ApplicationInfo>().ProductName;
    // Begins with "&", so clickUrl must already have a query.
    return clickUrl + "&adj_campaign=" + std::string(campaign) + "_" + Url::Encode(ConvertToUnderscoreFormat(product)) +
           "&adj_creative=" + Url::Encode(creative);
}
// Only the last extension goes: "clips/farm.en.mp4" gives "farm.en".
std::string PromoText::NameOfFile(const std::string& path) { return std::filesystem::path(path).stem().string(); }

}  // namespace game

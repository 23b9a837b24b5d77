/*
 * Produces promotion material for three invented games: videos and pictures painted by formulas,
 * the JSON lists that name them, and a configuration that points to the lists. Write fills a
 * folder, and Configuration needs that folder to be reachable under the server it is given, as the
 * lists hold relative paths. WriteContent makes a separate config for one of the games.
 */
#include "game/publisher/MadeUpGames.h"

#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/drawing/ImageFiles.h"
#include "game/publisher/promo/PromoRecords.h"
#include "support/TestVideo.h"

namespace game {
namespace {

constexpr Color Leaf{0.31f, 0.48f, 0.29f, 1}, Sky{0.25f, 0.71f, 0.78f, 1}, Slate{0.29f, 0.33f, 0.38f, 1};
constexpr Color Red{0.85f, 0.28f, 0.23f, 1}, Orange{0.95f, 0.64f, 0.23f, 1}, Bone{0.96f, 0.94f, 0.89f, 1};

/// A tomato that bounces, a gear that turns, a letter on its way. Measured from the middle, in heights.
Color Tomato(float x, float y, float time) {
    // Four bounces per unit of time, since 12.566 is four times pi and abs makes two arcs of each
    // wave. The centre goes from y = -0.25 at time 0 to 0.25 at 0.125.
    y += 0.25f - 0.5f * std::abs(std::sin(time * 12.566f));
    // Comes before the disc, whose radius is about 0.26, so the leaf stays on top where they
    // overlap.
    if (std::abs(x) < 0.03f && y > 0.24f && y < 0.36f) return Leaf;
    return x * x + y * y < 0.07f ? Red : Sky;
}
Color Gear(float x, float y, float time) {
    const float distance = std::sqrt(x * x + y * y);
    // The cosine is positive on eight arcs of a turn, which gives eight teeth. Adding 6.283 per
    // unit of time turns the gear once.
    const float tooth = std::cos(8 * (std::atan2(y, x) + time * 6.283f)) > 0 ? 0.36f : 0.28f;
    return distance < tooth && distance > 0.1f ? Orange : Slate;
}
Color Letter(float x, float y, float time) {
    // Puts the centre at time - 0.5, so the letter crosses the middle at 0.5.
    x += 0.5f - time;
    if (std::abs(x) > 0.32f || std::abs(y) > 0.2f) return Leaf;
    // The flap's two lines meet in the centre and reach y = 0.19 at x = 0.32, almost the corner.
    return std::abs(y - std::abs(x) * 0.6f) < 0.015f ? Slate : Bone;
}

struct Game {
    const char* Name;
    const char* Title;
    const char* Description;
    Color (*Paint)(float x, float y, float time);
};
// The order matters: Packages is read with the same index, and WriteContent takes the third entry
// for "post".
constexpr Game Games[] = {
    {"tomatoes", "Stella's Tomatoes: Summer", "Water them, talk to them, and keep the beetles out.", &Tomato},
    {"workshop", "Brock's Workshop", "Everything can be mended. Some of it twice.", &Gear},
    {"post", "Pip's Post", "Letters for the whole valley, and only one pair of legs.", &Letter}};

TestPainting PaintingOf(const Game& game, int width, int height) {
    // Measures x in heights so that shapes are not stretched: 640 by 360 gives about -0.89 to
    // 0.89, the 960 by 108 strip -4.44 to 4.44. Without the casts the division would drop the
    // fraction.
    const float ratio = static_cast<float>(width) / static_cast<float>(height);
    return {width, height, [paint = game.Paint, ratio](float x, float y, float time) {
                return paint((x - 0.5f) * ratio, y - 0.5f, time);
            }};
}

void WritePicture(const std::filesystem::path& file, const TestPainting& painting) {
    std::vector<std::byte> pixels;
    for (int y = 0; y < painting.Height; ++y) {
        for (int x = 0; x < painting.Width; ++x) {
            // At 0.45 the tomato's centre is at about y = 0.04 and the letter's at x = -0.05, so
            // both sit near the middle of a still picture.
            const Color color = painting.ColorAt(static_cast<float>(x) / static_cast<float>(painting.Width),
                                                 static_cast<float>(y) / static_cast<float>(painting.Height), 0.45f);
            // Four bytes per pixel, row by row, with alpha always full. The fraction is cut off,
            // so 0.31 becomes 79, and parts must lie between 0 and 1 to fit a byte.
            for (const float part : {color.R, color.G, color.B, 1.f}) pixels.push_back(std::byte(part * 255));
        }
    }
    WritePng(file, painting.Width, painting.Height, pixels);
}

}  // namespace

void MadeUpGames::Write(const std::filesystem::path& folder) {
    PromoItems<CrossPromoItem> window;
    PromoItems<CrossPromoAdsItem> adverts;
    for (size_t i = 0; i < std::size(Games); ++i) {
        const Game& game = Games[i];
        const std::string name = game.Name;
        Files::CreateFolder(folder / name);
        WriteTestVideo(folder / name / (name + "_video.mp4"), 96, 24, false, PaintingOf(game, 640, 360));
        WritePicture(folder / name / "icon.png", PaintingOf(game, 128, 128));
        WritePicture(folder / name / "logo.png", PaintingOf(game, 400, 192));
        // The space, & and # go into adverts.json unescaped. In a URL # starts the fragment, so
        // whoever fetches the file must escape the path first.
        WritePicture(folder / name / "strip & more #1.png", PaintingOf(game, 960, 108));
        const std::string link = "https://example.com/" + name + "?from=cinderhold";
        window.items.push_back({.name = name,
                                .androidPackageName = Packages[i],
                                .title = game.Title,
                                .description = game.Description,
                                .reward = Gems,
                                .androidClickUrl = link,
                                .video = name + "/" + name + "_video.mp4",
                                .logo = name + "/logo.png",
                                .icon = name + "/icon.png"});
        adverts.items.push_back({.name = name,
                                 .androidPackageName = Packages[i],
                                 .androidClickUrl = link,
                                 .videos = {name + "/" + name + "_video.mp4"},
                                 .banners = {name + "/strip & more #1.png"},
                                 .endCards = {name + "/logo.png"}});
    }
    Files::Write(folder / "games.json", Json::Write(window, Json::Layout::Indented));
    Files::Write(folder / "adverts.json", Json::Write(adverts, Json::Layout::Indented));
}

std::filesystem::path MadeUpGames::WriteContent(const std::filesystem::path& folder) {
    // The id and the link repeat by hand what Write derives from the game's Name, so a renamed
    // game has to be changed here too.
    Files::Write(folder / "content" / "Configs" / "CrossPromoEndgameConfig.json",
                 JsonObject()
                     .Add("type", "CrossPromoEndgameConfig")
                     .Add("id", "post")
                     .Add("androidPromotedUrl", "https://example.com/post?from=cinderhold")
                     .Add("title", Games[2].Title)
                     .Add("description", Games[2].Description)
                     .Text());
    return folder / "content";
}

std::string MadeUpGames::Configuration(const std::string& server) {
    // Each section becomes JSON text by itself before it is added to game_config. The two
    // itemsConfigUrl values must match the file names that Write uses.
    const std::string window = Json::Write(
        CrossPromoData{.enabled = true, .windowedEnabled = true, .endpoint = server, .itemsConfigUrl = "games.json"});
    const std::string adverts = Json::Write(CrossPromoAdsData{.enabled = true,
                                                              .endpoint = server,
                                                              .privacyPolicyUrl = "https://example.com/privacy",
                                                              .itemsConfigUrl = "adverts.json"});
    const std::string late = Json::Write(
        CrossPromoEndgameData{.enabled = true, .showAfterLevel = 1000, .discordUrl = "https://example.com/talk"});
    return JsonObject()
        .Add("game_config", JsonObject()
                                .Add("CrossPromoData", window)
                                .Add("CrossPromoAdsData", adverts)
                                .Add("CrossPromoEndgameData", late))
        .Add("debug", true)
        .Text();
}

}  // namespace game

/*
 * Makes pictures of the running game for somebody to look at, and judges little itself. Both tests
 * skip themselves unless their environment variable is set, and take their wishes from further
 * variables with fallbacks. Each starts a visit that draws, places the hero and plays on; one
 * saves a single picture at the end, the other saves from a hook after frames while she walks from
 * point to point.
 */
#include "engine/drawing/Drawing.h"
#include "engine/navigation/Navigation.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/story/cutscenes/CutsceneManager.h"
#include "support/Visit.h"

#include <cstdlib>
#include <sstream>

// `make look AT=-10,8 GIVE=Wood:30,Coins:5 SECONDS=5 TO=home.png` shows the home scene with the hero there, that in her
// pocket, and after so many seconds.
// `make walk WAY="-10,5 12,0" AT=40,0 SCREEN=1280x960 TO=folder` lets her walk and shows her each second.

namespace game {
namespace {

// The fallback holds only for a variable that is missing; one that is set but empty is returned as
// it is.
std::string Asked(const char* name, const char* otherwise) {
    const char* value = std::getenv(name);
    return value ? value : otherwise;
}

Vector3 PlaceIn(const std::string& text) {
    Vector3 place;
    char comma = 0;
    // Any single character is taken as the separator. Text that does not fit fails the test, but
    // the run goes on with what was read.
    EXPECT_TRUE(std::istringstream(text) >> place.X >> comma >> place.Z) << text << " should be x,z such as -10,8";
    return place;
}

void Begin(Visit& visit) {
    const std::string at = Asked("AT", "");
    if (at.empty()) return;
    const Vector3 place = PlaceIn(at);
    // Where no walkable point is found, she is put at the very place that was asked for.
    visit.Hero().SetTo(Navigation::Current()->NearestWalkable(place, Closeness::FromAbove).value_or(place));
}

/// Past everything in the Yard, behind things and into corners.
constexpr const char* ThroughTheCamp =
    "0,-3 -12,-5 -22,-3 -28,0 -21,7 -14,9 -13.5,5.5 -10,5 -4,8 0,12 5,10 10,5 15,11 22,9 28,0 21,-3 17,-5 12,-3 19,-9 "
    "24,-16 "
    "14,-20 8,-13 2,-14 -4,-18 -9,-22 -9,-27 -9,-22 -16,-21 -24,-18 -18,-11 -8,-10";

TEST(Look, AtTheGame) {
    if (!std::getenv("LOOK")) GTEST_SKIP() << "only for make look";
    Visit visit({.Scene = Asked("SCENE", ""), .HasPictures = true});

    std::istringstream gifts(Asked("GIVE", ""));
    for (std::string gift; std::getline(gifts, gift, ',');) {
        const size_t colon = gift.find(':');
        // A gift without a colon counts once: "Wood" gives 1, "Wood:30" gives 30.
        visit.Give(gift.substr(0, colon), colon == std::string::npos ? 1 : std::stoi(gift.substr(colon + 1)));
    }
    Begin(visit);
    visit.Play(std::stod(Asked("SECONDS", "2")));
    const std::string file = Asked("TO", "build/look.png");
    visit.SavePicture(file);
    std::puts(file.c_str());
}

TEST(Look, AlongHerWay) {
    if (!std::getenv("WALK")) GTEST_SKIP() << "only for make walk";
    Vector2Int size{1280, 720};
    // Parts that cannot be read keep their default, so an empty SCREEN means 1280 by 720.
    std::sscanf(Asked("SCREEN", "").c_str(), "%dx%d", &size.X, &size.Y);
    const std::filesystem::path folder = Asked("TO", "build/walk");
    std::filesystem::create_directories(folder);
    constexpr int FramesPerSecond = 30;
    // These are declared before the visit because its hook holds references to them and they must
    // outlive it.
    int frames = 0;
    bool isWalking = false;
    Visit visit({.Scene = Asked("SCENE", ""),
                 .Size = size,
                 .HasPictures = true,
                 .FramesPerSecond = FramesPerSecond,
                 .AfterFrame = [&] {
                     // Frames are counted only while she walks, since the test stops at the first
                     // condition before that. Frames 0, 30, 60 and so on are saved.
                     if (!isWalking || frames++ % FramesPerSecond != 0) return;
                     const int second = frames / FramesPerSecond;
                     // Adding 1000 and cutting the first digit pads with zeros: second 7 becomes
                     // 1007 and then 007.png, so the files sort in order.
                     EXPECT_TRUE(Drawing::SaveScreenshot(folder / (std::to_string(1000 + second).substr(1) + ".png")));
                 }});
    Begin(visit);
    for (const auto& enemy : FindAll<DefaultEnemyController>()) enemy->Owner().SetActive(false);
    visit.Play(2);
    isWalking = true;
    std::istringstream way(Asked("WAY", ThroughTheCamp));
    const auto isShownSomething = [&] { return visit.Get<CutsceneManager>().IsCutsceneActive(); };
    for (std::string place; way >> place;) {
        // The walk breaks off when a cutscene begins. It is then waited out, and the same place is
        // made for again, as she may not have reached it.
        visit.WalkTo(PlaceIn(place), 0.6f, isShownSomething);
        if (!isShownSomething()) continue;
        visit.PlayUntil([&] { return !isShownSomething(); }, 60);
        visit.WalkTo(PlaceIn(place), 0.6f);
    }
    std::puts(folder.c_str());
}

}  // namespace
}  // namespace game

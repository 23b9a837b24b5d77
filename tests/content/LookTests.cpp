#include "engine/math/Format.h"
#include "engine/navigation/Navigation.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "support/Visit.h"

#include <cstdlib>
#include <gtest/gtest.h>
#include <sstream>

// `make look AT=-10,8 GIVE=Wood:30,Coins:5 SECONDS=5 TO=home.png` shows the home scene with the hero there, that in her
// pocket, and after so many seconds.

namespace game {
namespace {

std::string Asked(const char* name, const char* otherwise) {
    const char* value = std::getenv(name);
    return value ? value : otherwise;
}

TEST(Look, AtTheGame) {
    if (!std::getenv("LOOK")) GTEST_SKIP() << "only for make look";
    Visit visit({.Scene = Asked("SCENE", ""), .HasPictures = true});

    std::istringstream gifts(Asked("GIVE", ""));
    for (std::string gift; std::getline(gifts, gift, ',');) {
        const size_t colon = gift.find(':');
        visit.Give(gift.substr(0, colon), colon == std::string::npos ? 1 : std::stoi(gift.substr(colon + 1)));
    }
    if (const std::string at = Asked("AT", ""); !at.empty()) {
        Vector3 place;
        char comma = 0;
        ASSERT_TRUE(std::istringstream(at) >> place.X >> comma >> place.Z) << "AT takes x,z such as -10,8";
        visit.Hero().SetTo(Navigation::Current()->NearestWalkable(place, Closeness::FromAbove).value_or(place));
    }
    visit.Play(std::stod(Asked("SECONDS", "2")));
    const std::string file = Asked("TO", "build/look.png");
    visit.SavePicture(file);
    std::puts(file.c_str());
}

}  // namespace
}  // namespace game

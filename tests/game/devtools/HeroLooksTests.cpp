/*
 * Changes the hero's look by key and the way he moves by the developers' buttons, within a visit
 * that has the debug flag. The first test steps through the looks and compares each one's name and
 * cutter level. The second reads the speed from the shared configuration and the animation graph
 * from the figure.
 */
#include "engine/animation/AnimatorGraph.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/character/views/CharacterVisual.h"
#include "game/entities/tools/IToolProgressService.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

#include <SDL2/SDL.h>
#include <cstdlib>

namespace game {
namespace {

/// CINDERHOLD_PICTURES names a folder for a picture of each look.
TEST(HeroLooks, ChangeWithAKeyAndHoldTheirOwnCutters) {
    BeginWithConfiguration(R"({"game_config": {}, "debug": true})");
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    Visit visit({.HasPictures = folder != nullptr});
    visit.GiveCutter(4);
    visit.Play(2);
    const auto look = [&] { return visit.Hero().CharacterVisualChangeHelper()->CurrentVisual()->Owner().Name(); };
    EXPECT_EQ(look(), "Look");
    // A look sets the cutter's level and doesn't add to it: the first press takes the hero from
    // level 4 down to 2, and the fifth from 5 to 1.
    for (const auto& [name, level] : {std::pair{"Anvil", 2}, {"Luma", 3}, {"Brock", 4}, {"Hawk", 5}, {"Vera", 1}}) {
        visit.Hand().PressKey(SDLK_v);
        visit.Play(0.1);
        visit.Hand().ReleaseKey(SDLK_v);
        visit.Play(1);
        EXPECT_EQ(look(), name);
        EXPECT_EQ(visit.Get<IToolProgressService>().Level(), level) << name;
        if (folder) visit.SavePicture(std::filesystem::path(folder) / (std::string(name) + ".png"));
    }
}

TEST(HeroLooks, MoveAsTheirButtonsSay) {
    BeginWithConfiguration(R"({"game_config": {}, "debug": true})");
    Visit visit;
    const Ref<Animator> figure = visit.Hero().Owner().GetBelow<Animator>();
    // A reference, so that each comparison below reads the speed as the buttons have just left it.
    const float& speed = GameConfig::Instance->Character->Motion.MotionSpeed;
    // The button switches between two ways of moving: the first press gives the stroll with its
    // own graph, the second the faster speed with the usual one.
    for (const float expected : {2.7f, 6.f}) {
        visit.Press("DeveloperTools/Moves");
        visit.Play(0.2);
        EXPECT_EQ(speed, expected);
        EXPECT_EQ(figure->Graph()->Key(), expected < 6 ? "Animations/Hero/StrollGraph" : "Animations/Hero/Graph");
    }
    visit.Press("DeveloperTools/Runs");
    EXPECT_EQ(speed, 7);
}

}  // namespace
}  // namespace game

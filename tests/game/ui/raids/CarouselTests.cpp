/*
 * Moves a row of raid cards by arrows, by throws and by dots, and checks which card comes to rest
 * in the middle. The fixture binds its own tasks and power, so which raids are open doesn't depend
 * on a saved game, and then opens the page. Middle and Offset both ask the scroller for its
 * nearest card, one for the name and one for the distance. The test is a single chain: each step
 * starts from the card the last one left.
 */
#include "game/inventory/ITotalPowerProvider.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/raids/ElementsSwipeScroller.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

struct Tasks final : Object, ITaskProvider {
    bool IsTaskCompleted(std::string_view) const override { return true; }
};

struct Power final : Object, ITotalPowerProvider {
    int GetTotalPowerValue() const override { return 300; }
    void RecalculateTotalPower() override {}
    void SilenceRecalculateTotalPower() override {}
};

/// Twelve raid cards over the camp. CINDERHOLD_PICTURES names a folder for pictures.
class Carousel : public testing::TestWithParam<Vector2Int> {
protected:
    Carousel() {
        // Both are bound before the page is instantiated, so that its cards find these answers
        // when they ask which raids are open.
        Scenes::ActiveContainer().Bind<ITaskProvider>().Instance(*Done);
        Scenes::ActiveContainer().Bind<ITotalPowerProvider>().Instance(*Enough);
        Page = Scenes::ActiveContainer().Instantiate(*Assets::Load<SceneObject>("Gallery/Carousel"));
        Player.Play(0.5);
    }
    std::string Middle() { return Page->Get<ElementsSwipeScroller>()->GetNearestToCenter()->Owner().Name(); }
    /// How far the card in the middle is off, in pixels.
    float Offset() {
        // The screen is as wide as the parameter says, so half of that is its middle.
        return std::abs(Page->Get<ElementsSwipeScroller>()->GetNearestToCenter()->ScreenPoint().X -
                        static_cast<float>(GetParam().X) / 2);
    }
    void Throw(float way) {
        TestHand thumb = Player.Hand();
        Vector2 place{static_cast<float>(GetParam().X) / 2, 700};
        thumb.Press(place);
        Player.Play(0.02);
        // Six even steps, 0.02 seconds apart. A way of -500 moves about 83 pixels a step and is
        // over in 0.12 seconds, so the thumb lets go while still in motion.
        for (int i = 0; i < 6; ++i) {
            thumb.Move(place += Vector2{way / 6, 0});
            Player.Play(0.02);
        }
        thumb.Release(place);
    }

    static inline const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");
    Visit Player{{.Size = GetParam(), .HasPictures = Pictures != nullptr, .HasTestScenes = true}};
    Ptr<Tasks> Done = New<Tasks>();
    Ptr<Power> Enough = New<Power>();  // for the second and the third raid
    Ref<SceneObject> Page;
};

TEST_P(Carousel, ComesToRestOnACardHoweverItIsMoved) {
    EXPECT_EQ(Middle(), "loot_3") << "the last one that is open";
    // The third press finds the first card in the middle already, and must leave it there.
    for (const char* card : {"loot_2", "loot_1", "loot_1"}) {
        Player.Press("Carousel/Left");
        Player.Play(1);
        EXPECT_EQ(Middle(), card);
    }
    Player.Press("Carousel/Right");
    Player.Play(1);
    EXPECT_EQ(Middle(), "loot_2");
    if (Pictures) {
        Player.SavePicture(std::filesystem::path(Pictures) /
                           Format("carousel {0}x{1}.png", GetParam().X, GetParam().Y));
    }
    // Both directions and different lengths: each throw has to reach another card and stop within
    // two pixels of the middle.
    for (const float way : {-500.f, 260.f, -420.f}) {
        const std::string before = Middle();
        Throw(way);
        Player.Play(1);
        EXPECT_NE(Middle(), before);
        EXPECT_LT(Offset(), 2) << way;
    }
    Player.Press("Carousel/Dot12");
    Player.Play(1);
    EXPECT_EQ(Middle(), "loot_12");
    EXPECT_LT(Offset(), 2);
    Player.Press("Carousel/Right");
    Player.Play(0.1);
    // Switched off a tenth of a second after a press. When it comes back it must forget both that
    // press and card 12, and choose the last open raid again.
    Page->SetActive(false);
    Page->SetActive(true);
    Player.Play(0.5);
    EXPECT_EQ(Middle(), "loot_3") << "as it began";
}
INSTANTIATE_TEST_SUITE_P(Screens, Carousel,
                         testing::Values(Vector2Int{1920, 1080}, Vector2Int{1440, 1080}, Vector2Int{2520, 1080}));

}  // namespace
}  // namespace game

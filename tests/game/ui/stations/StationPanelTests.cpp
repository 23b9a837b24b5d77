#include "engine/interface/RectTransform.h"
#include "engine/interface/text/Label.h"
#include "engine/objects/SceneObject.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>
#include <gtest/gtest.h>

namespace game {
namespace {

constexpr Vector3 BeforePress{-9.4f, 0, 5.2f};
constexpr Vector3 Away{0, 0, 3};

void SavePicture(Visit& visit, const std::string& name) {
    if (const char* folder = std::getenv("CINDERHOLD_PICTURES")) visit.SavePicture(folder + ("/" + name + ".png"));
}
VisitOptions WithPictures() { return {.HasPictures = std::getenv("CINDERHOLD_PICTURES") != nullptr}; }
std::string TextAt(Visit& visit, std::string_view element) {
    return visit.Element(element)->Owner().Get<Label>()->Text();
}

TEST(StationPanels, SheOrdersPanelsWalksAwayAndClaimsThem) {
    Visit visit(WithPictures());
    visit.Give("Wood", 1);
    visit.WalkTo(BeforePress, 0.6f);
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("NotEnough/Search"));
    EXPECT_FALSE(visit.IsShown("Enough/Order"));
    SavePicture(visit, "craft-poor");

    visit.Give("Wood", 9);
    visit.Play(0.1);
    EXPECT_EQ(TextAt(visit, "Offer/Out/Count"), "3") << "half of what she can pay";
    visit.Press("Amount/Plus");
    visit.Press("Amount/Plus");
    visit.Press("Amount/Plus");
    EXPECT_EQ(TextAt(visit, "Offer/In/Count"), "10");
    EXPECT_EQ(TextAt(visit, "Offer/Out/Count"), "5");
    SavePicture(visit, "craft-offer");
    visit.Press("Enough/Order");
    EXPECT_EQ(visit.CountOf("Wood"), 0);
    visit.Play(1);
    EXPECT_TRUE(visit.IsShown("TimerButtons/Video"));
    SavePicture(visit, "craft-job");

    visit.WalkTo(Away, 0.6f);
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("Job/Body/CollapsedIcon"));
    visit.ComeBack();
    visit.Play(8);
    visit.WalkTo(BeforePress, 0.6f);
    visit.Play(1);
    SavePicture(visit, "craft-claim");
    visit.Press("Job/Body/Content/Claim");
    visit.Play(0.5);
    EXPECT_EQ(visit.CountOf("Panel"), 5);
    EXPECT_TRUE(visit.IsShown("NotEnough/Search"));
}

TEST(StationPanels, HoldingPlusRunsFasterAndFasterToTheMost) {
    Visit visit;
    visit.Give("Wood", 200);
    visit.WalkTo(BeforePress, 0.6f);
    visit.Play(0.5);
    visit.Press("Amount/Minus");
    const auto made = [&] { return std::stoi(TextAt(visit, "Offer/Out/Count")); };
    EXPECT_EQ(made(), 49);

    const Vector2 plus = visit.Element("Amount/Plus")->ScreenPoint();
    visit.Hand().Press(plus);
    visit.Play(0.4);
    EXPECT_EQ(made(), 50);
    visit.Play(1.1);
    EXPECT_NEAR(made(), 63, 3);
    visit.Play(1);
    EXPECT_NEAR(made(), 82, 4);
    visit.Hand().Release(plus);
    visit.Play(0.5);
    EXPECT_LT(made(), 90);

    visit.Hand().Press(plus);
    visit.Play(5);
    visit.Hand().Release(plus);
    EXPECT_EQ(made(), 100);
}

}  // namespace
}  // namespace game

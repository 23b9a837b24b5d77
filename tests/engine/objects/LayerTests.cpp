/*
 * Checks the static layer table: a layer's number is its place in the list, and meeting is mutual
 * even if one side alone names the other.
 */
#include "engine/objects/Layers.h"

namespace engine {
namespace {

TEST(LayerTable, NamesLayersAndTellsBothSidesWhoMeets) {
    Layers::Define({{"Default", {}}, {"Player", {"Zone"}}, {"Zone", {}}});
    EXPECT_EQ(Layers::ByName("Zone"), 2);
    EXPECT_EQ(Layers::ByName("zone"), -1);
    EXPECT_EQ(Layers::ByName(""), -1);
    EXPECT_EQ(Layers::ToText(LayerMask::Of(0) | LayerMask::Of(2) | LayerMask::Of(9)), "Default, Zone");
    EXPECT_TRUE(Layers::Meet(2, 1) && Layers::Meet(1, 2));
    // Layers don't meet themselves unless told to, and numbers outside the table meet nothing.
    EXPECT_FALSE(Layers::Meet(0, 0) || Layers::Meet(1, 1) || Layers::Meet(1, -1) || Layers::Meet(1, 32));
    Layers::SetMeet(0, 1, true);
    EXPECT_EQ(Layers::MeetingWith(1), LayerMask::Of(0) | LayerMask::Of(2));

    // An unknown partner and a name used twice are both refused.
    EXPECT_THROW(Layers::Define({{"A", {"B"}}}), std::invalid_argument);
    EXPECT_THROW(Layers::Define({{"A", {}}, {"A", {}}}), std::invalid_argument);
    EXPECT_EQ(Layers::NameOf(1), "Player") << "a broken table changes nothing";
    Layers::Reset();
}

}  // namespace
}  // namespace engine

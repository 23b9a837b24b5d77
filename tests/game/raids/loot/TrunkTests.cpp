/*
 * Checks how loot, once split into stacks, finds its places in a trunk of limited size. Loot,
 * places and expected results are written as short texts: the fixture turns such a text into loot
 * for the splitter, and turns the coordinator's places back into text for the comparison. One test
 * runs a table of automatic fillings, the other selects and clears places by hand and records
 * which of them report a change.
 */
#include "game/raids/loot/TrunkSelectionCoordinator.h"

// What lies in the trunk. "A20 B5" are stacks or places, "-" is an empty one.

namespace game {
namespace {

class Trunk : public testing::Test {
protected:
    Trunk() {
        for (const char* name : {"A", "B", "C"}) {
            Kinds.push_back(New<ResourceData>());
            Kinds.back()->Name = name;
        }
    }
    // The letter gives the index, with 'A' as 0, so a letter outside A to C would read past the
    // three kinds. The order is kept and serves as the priority.
    std::vector<Ptr<ResourceData>> Of(std::string_view names) {
        std::vector<Ptr<ResourceData>> kinds;
        for (const char name : names) kinds.push_back(Kinds[static_cast<size_t>(name - 'A')]);
        return kinds;
    }
    /// "A50 B5"
    std::vector<ResourceCapacity> Loot(const std::string& text) {
        std::vector<ResourceCapacity> loot;
        std::istringstream parts(text);
        for (std::string part; parts >> part;) {
            loot.push_back({.Data = Of(part.substr(0, 1)).front(), .Capacity = std::stoi(part.substr(1))});
        }
        return loot;
    }
    static std::string Text(const ResourceStack* stack) {
        return stack ? stack->Resource->Name + std::to_string(stack->Amount) : "-";
    }
    static std::string Places(const TrunkSelectionCoordinator& trunk) {
        std::string text;
        for (int slot = 0; slot < trunk.TotalSlotCount(); ++slot) text += Text(trunk.GetSlotContent(slot)) + " ";
        return text;
    }

    std::vector<Ptr<ResourceData>> Kinds;
};

// At 20 to a stack, "C20 A50 B5" becomes C20, A20, A20, A10 and B5. Each wanted kind first gets
// one place, A20 and B5, and then C20 takes the third. In the lesson the first A20 stays out, so
// C20, A20 and A10 fill the places.
TEST_F(Trunk, FillsItselfWithWhatIsWantedMost) {
    struct Case {
        const char* Loot;
        int Capacity, Slots;
        const char* Priority;
        const char* Filled;
        const char* Lesson;  // the same trunk for her first time; none where there is nothing to choose
    };
    for (const Case& each : std::vector<Case>{
             {"C20 A50 B5", 20, 3, "AB", "A20 B5 C20 - ", "C20 A20 A10 - "},
             {"A40 B20", 20, 2, "B", "B20 A20 - ", "A20 A20 - "},
             {"A20 B20", 20, 4, "A", "A20 B20 - - - ", nullptr},  // all of it has room
             {"A90", 20, 3, "A", "A20 A20 A20 - ", nullptr},
             {"A2", 0, 1, "", "A1 - ", nullptr},  // places hold at least one
             {"A0", 20, 2, "A", "- - - ", nullptr},
             {"C20 A20 B20", 20, 2, "CAB", "C20 A20 - ", "A20 B20 - "},
         }) {
        SCOPED_TRACE(each.Loot);
        const auto stacks = ResourceStackSplitter::Split(Loot(each.Loot), each.Capacity);
        // One place more than is open. Nothing may go there, hence the "- " that ends each row.
        const auto trunk = New<TrunkSelectionCoordinator>(stacks, each.Slots, each.Slots + 1);
        trunk->Fill(Of(each.Priority));
        EXPECT_EQ(Places(*trunk), each.Filled);

        const auto lesson = New<TrunkSelectionCoordinator>(stacks, each.Slots, each.Slots + 1);
        const std::optional<int> needed = lesson->FillForLesson(Of(each.Priority));
        // An ASSERT, because the comparison below reads each.Lesson, which is null where no lesson
        // is expected.
        ASSERT_EQ(needed.has_value(), each.Lesson != nullptr);
        if (needed) EXPECT_EQ(Places(*lesson), each.Lesson);
        if (needed) EXPECT_FALSE(lesson->Stacks()[static_cast<size_t>(*needed)].IsSelected());
    }
}

TEST_F(Trunk, PutsThingsIntoTheFirstFreePlace) {
    const auto trunk = New<TrunkSelectionCoordinator>(ResourceStackSplitter::Split(Loot("A20 B20 C20"), 20), 2, 3);
    std::string changes;
    trunk->OnSlotChanged.Add(Bind([&](int slot) { changes += std::to_string(slot); }));
    EXPECT_TRUE(trunk->SelectStack(0));
    EXPECT_TRUE(trunk->SelectStack(1));
    EXPECT_FALSE(trunk->SelectStack(2)) << "it is full";
    trunk->DeselectSlot(0);
    trunk->DeselectSlot(0);
    trunk->DeselectSlot(7);
    EXPECT_TRUE(trunk->SelectStack(2));
    EXPECT_EQ(Places(*trunk), "C20 B20 - ");
    trunk->IncrementOpenSlots();
    EXPECT_TRUE(trunk->SelectStack(0));
    EXPECT_EQ(Places(*trunk), "C20 B20 A20 ");
    // Selecting twice gives "01", clearing and refilling place 0 gives "00", and the newly opened
    // place gives "2". The refused stack, the second clearing and place 7 report nothing.
    EXPECT_EQ(changes, "01002");
    EXPECT_EQ(trunk->GetSelectedStacks().size(), 3u);
}

}  // namespace
}  // namespace game

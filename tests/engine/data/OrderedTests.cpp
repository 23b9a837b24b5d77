/*
 * Checks containers that find entries by key yet iterate in insertion order. The two map tests use
 * small cases with known results, while the set test makes many random changes and compares with a
 * plain vector as the model. Erasing must not disturb the order of what stays.
 */
#include "engine/data/OrderedMap.h"
#include "engine/data/OrderedSet.h"

#include <random>

namespace engine {
namespace {

using ::testing::ElementsAre;
using ::testing::Pair;

TEST(OrderedMap, KeepsTheOrderOfFirstInsertion) {
    OrderedMap<std::string, int> stacks{{"wood", 1}, {"iron", 2}, {"cloth", 3}};
    // Changing an existing entry keeps its place, so iron becomes 2 + 5 = 7 and still stands
    // before cloth. Wood is erased first and therefore comes back at the end.
    stacks["iron"] += 5;
    stacks.erase("wood");
    stacks["wood"] = 9;
    EXPECT_THAT(stacks, ElementsAre(Pair("iron", 7), Pair("cloth", 3), Pair("wood", 9)));
    EXPECT_EQ(stacks.at("cloth"), 3);
    EXPECT_THROW(stacks.at("gold"), std::out_of_range);
    EXPECT_EQ(stacks.find("gold"), stacks.end());
    EXPECT_FALSE(stacks.try_emplace("iron", 0).second);
}

TEST(OrderedMap, FindsWhatComesAfterMostHasGone) {
    OrderedMap<int, int> timers;
    for (int i = 0; i < 20; ++i) timers[i] = i;
    // Only 18 and 19 survive, behind a long run of erased entries that lookup and iteration must
    // get past.
    for (int i = 0; i < 18; ++i) timers.erase(i);
    timers[100] = 1;
    timers[100] = 2;
    EXPECT_THAT(timers, ElementsAre(Pair(18, 18), Pair(19, 19), Pair(100, 2)));
    EXPECT_EQ(timers.erase(100), 1);
}

TEST(OrderedSet, AgreesWithAPlainListAfterManyChanges) {
    // The fixed seed repeats the same changes on each run, so a failure can be reproduced.
    std::mt19937 random(7);
    OrderedSet<int> set;
    std::vector<int> list;
    for (int i = 0; i < 20000; ++i) {
        // The size swings between nothing and some hundreds, so that the table grows, shrinks and collides.
        const int key = static_cast<int>(random() % 600) * 64;
        const bool grows = i / 2000 % 2 == 0;
        const auto entry = std::ranges::find(list, key);
        ASSERT_EQ(set.contains(key), entry != list.end());
        // Three of four steps follow the current phase of 2000 steps and the fourth goes against
        // it, which mixes inserts with erases.
        if (random() % 4 == 0 ? !grows : grows) {
            ASSERT_EQ(set.insert(key), entry == list.end());
            if (entry == list.end()) list.push_back(key);
        } else {
            ASSERT_EQ(set.erase(key), entry == list.end() ? 0 : 1);
            if (entry != list.end()) list.erase(entry);
        }
        if (i % 100 == 0) ASSERT_TRUE(std::ranges::equal(set, list));
    }
    const OrderedSet<int> copy = set;
    const OrderedSet<int> moved = std::move(set);
    EXPECT_TRUE(std::ranges::equal(copy, list));
    EXPECT_TRUE(std::ranges::all_of(list, [&](int key) { return moved.contains(key) && copy.contains(key); }));
    // The moved-from set must be empty and usable again. 3 is no multiple of 64, so it was never a
    // key before.
    EXPECT_TRUE(set.empty() && !set.contains(list.front()) && set.insert(3));
}

}  // namespace
}  // namespace engine

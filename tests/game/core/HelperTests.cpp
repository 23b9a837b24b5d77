/*
 * Covers the small helpers of the game's core, each with one test and no world. The common theme
 * is what survives trouble: a listener that throws must not stop a notification, a refused entry
 * must leave no trace in a dictionary, and a failing boot step must pass its exception on.
 */
#include "game/core/BehaviourMap.h"
#include "game/core/BootProfiler.h"
#include "game/core/ReactiveField.h"
#include "game/core/SerializableDictionary.h"
#include "game/core/StringHelper.h"
#include "game/core/TwoSidedDictionary.h"

namespace game {
namespace {

TEST(ReactiveFields, NotifyAlsoWithTheSameValueAndSkipWhoIsThereAlready) {
    ReactiveField<int> field(1);
    std::string log;
    const ReactiveField<int>::Callback note = Bind([&](int value) { log += std::to_string(value); });
    field + note;
    // The callback is already there from the line before, so it isn't added again, but it still
    // hears the current 1. Added twice, each later value would show up twice in the log.
    field.SubscribeAndNotify(note);
    field.Subscribe(Bind([](int) { throw std::runtime_error("broken"); }));
    field.Notify(2);
    field.Notify(2);
    field.Unsubscribe(note);
    field.Notify(3);
    EXPECT_EQ(log, "122");
    EXPECT_EQ(field.CurrentValue(), 3);
}

TEST(Dictionaries, AnswerInBothDirectionsAndStayWholeAfterAFailedAdd) {
    TwoSidedDictionary<std::string, int> order{{"Common", 0}, {"Rare", 1}, {"Epic", 2}};
    EXPECT_EQ(order["Rare"], 1);
    EXPECT_EQ(order[2], "Epic");
    // The value 2 already belongs to Epic. A key stored before that check would leave half an
    // entry behind.
    EXPECT_THROW(order.Add("Great", 2), std::invalid_argument);
    EXPECT_FALSE(order.Contains("Great"));
    order.Remove(std::string("Rare"));
    EXPECT_FALSE(order.Contains(1));
    EXPECT_THROW(order.Get(1), std::out_of_range);
}

TEST(BehaviourMaps, FireAllOfAKeyAndRemoveTheLastEqualOne) {
    BehaviourMap<int, int> map;
    int sum = 0;
    const Delegate<void(int)> add = Bind([&](int value) { sum += value; });
    map.Add(1, add);
    map.Add(1, Bind([] { throw std::runtime_error("broken"); }));
    map.Add(1, add);
    // Both equal delegates run in spite of the broken one between them: 5 + 5 = 10. Key 2 has no
    // delegates and does nothing. After one of the equal ones is removed, the last call adds 1,
    // which makes 11.
    map.SafeInvoke(1, 5);
    map.SafeInvoke(2, 100);
    map.Remove(1, add);
    map.SafeInvoke(1, 1);
    EXPECT_EQ(sum, 11);
}

TEST(StringHelpers, CountAndSplitWhatIsSeen) {
    EXPECT_EQ(StringHelper::GetVisibleCount("<color=red>ab</color>"), 2);
    const struct {
        int Max;
        // Tags don't count, so three visible characters are a, b and c, and the open tag stays in
        // the head while its end goes to the tail. A limit of 0 still puts one character into the
        // head.
        std::string Head, Tail;
    } cases[] = {{3, "ab<i>c", "d</i>"}, {10, "ab<i>cd</i>", ""}, {0, "a", "b<i>cd</i>"}};
    for (const auto& [max, expectedHead, expectedTail] : cases) {
        std::string head, tail;
        StringHelper::SplitVisible("ab<i>cd</i>", max, head, tail);
        EXPECT_EQ(head, expectedHead);
        EXPECT_EQ(tail, expectedTail);
    }
}

TEST(BootProfilers, ListTheirStepsAndLetFailuresThrough) {
    BootProfiler profiler("Boot");
    profiler.Begin();
    profiler.Measure("Load", [] {});
    // The failing step isn't listed, which is why Play gets number 2 in the report.
    EXPECT_THROW(profiler.Measure("Fail", [] { throw std::runtime_error("broken"); }), std::runtime_error);
    profiler.Measure("Play", [] {});
    profiler.Complete();
    EXPECT_THAT(profiler.BuildReport(),
                testing::ContainsRegex("Boot completed in [0-9]+ ms\n1. Load: 0 ms\n2. Play: 0 ms\n---"));
}

}  // namespace
}  // namespace game

/*
 * Runs one choice option through its possible ends and checks that the price is kept only if the
 * action was done. Three small fakes stand for payment, condition and action and record what
 * happened to them. ChoiceOptionAsset::ExecuteAsync brings them together, and a table gives the
 * coins and deeds that are expected for each case.
 */
#include "game/progression/choices/ChoiceOption.h"
#include "support/TestGame.h"

namespace game {
namespace {

// Holds one coin unless told otherwise. An empty purse refuses with a failed outcome, not with an
// exception. The count is mutable because paying is a const method.
struct Purse final : ChoicePayment {
    Task<ChoiceOutcome> TryPayAsync(Container&) const override {
        if (Coins == 0) co_return ChoiceOutcome::Fail("broke");
        --Coins;
        co_return ChoiceOutcome{};
    }
    void GiveBack(Container&) const override { ++Coins; }
    mutable int Coins = 1;
};
struct Door final : ChoiceCondition {
    bool IsSatisfied(const ChoiceContext&) const override { return IsOpen; }
    bool IsOpen = true;
};
// Throws before it counts, so Done tells of finished deeds alone.
struct Deed final : ChoiceAction {
    Task<> ExecuteAsync(Ref<ChoiceContext>) const override {
        if (Fails) throw std::runtime_error("no");
        ++Done;
        co_return;
    }
    bool Fails = false;
    mutable int Done = 0;
};

TEST(ChoiceOption, TakesItsPriceOnlyForWhatWasDone) {
    struct Case {
        const char* Name;
        bool IsOpen, Fails, IsFree;
        int CoinsBefore, CoinsAfter, Done;
    };
    // Where it went wrong, the coin is paid (1 to 0), the action throws and the coin comes back (0
    // to 1). A gift that went wrong has taken nothing, so a coin given back there would show as 2.
    for (const Case& each :
         {Case{"paid", true, false, false, 1, 0, 1}, Case{"a gift", true, false, true, 1, 1, 1},
          Case{"not allowed", false, false, false, 1, 1, 0}, Case{"not allowed as a gift", false, false, true, 1, 1, 0},
          Case{"too dear", true, false, false, 0, 0, 0}, Case{"it went wrong", true, true, false, 1, 1, 0},
          Case{"a gift that went wrong", true, true, true, 1, 1, 0}}) {
        SCOPED_TRACE(each.Name);
        TestGame game;
        const auto purse = New<Purse>();
        const auto door = New<Door>();
        const auto deed = New<Deed>();
        purse->Coins = each.CoinsBefore;
        door->IsOpen = each.IsOpen;
        deed->Fails = each.Fails;
        const ChoiceOptionAsset option{.Conditions = {door}, .Payment = purse, .Action = deed};
        bool isDone = false;
        bool hasFailed = false;
        // Captures nothing and takes the option by value, so the coroutine owns its copy. The two
        // flags are references to locals that outlive it.
        const auto choose = [](ChoiceOptionAsset option, bool isFree, bool& isDone, bool& hasFailed) -> Task<> {
            try {
                isDone = (co_await ChoiceOptionAsset::ExecuteAsync(option, New<ChoiceContext>(), isFree,
                                                                   Scenes::ActiveContainer()))
                             .Success;
            } catch (const std::runtime_error&) {
                hasFailed = true;
            }
        };
        choose(option, each.IsFree, isDone, hasFailed).Forget();
        // Checked right after the call: none of the fakes waits for anything, so the task has run
        // to its end by now.
        EXPECT_EQ(isDone, each.Done == 1);
        // The failure of the action reaches the caller even though the price was returned.
        EXPECT_EQ(hasFailed, each.Fails);
        EXPECT_EQ(purse->Coins, each.CoinsAfter);
        EXPECT_EQ(deed->Done, each.Done);
    }
}

}  // namespace
}  // namespace game

/*
 * Drives sequences and parallel lists by hand and checks the status, the progress and which parts
 * were started. Play runs three steps whose outcome the test decides; the third raises a flag when
 * it starts, which tells a list that broke off from one that went on. The later tests step a
 * TestWorld between actions, so that gates and parts done beforehand get their turn.
 */
#include "game/assets/ProgressOperationList.h"
#include "support/TestWorld.h"

namespace game {
namespace {

// The status is set first, so that whoever hears of the completion finds the outcome there
// already.
void End(const Ptr<ProgressOperation>& operation, ProgressStatus status) {
    operation->SetStatus(status);
    operation->CallCompleteOperation();
}

/// Three operations of which the first succeeds and the second fails.
template <class List>
Ptr<List> Play(bool breaks, bool* isThirdStarted) {
    auto list = New<List>(1, breaks);
    std::vector<Ptr<ProgressOperation>> steps = {
        New<ProgressOperation>(0), New<ProgressOperation>(0),
        New<ProgressOperationWithExecute>(Bind([isThirdStarted] { *isThirdStarted = true; }), nullptr, 0)};
    for (const auto& step : steps) list->AddProgressOperationObject(step);
    list->Execute();
    End(steps[0], ProgressStatus::Success);
    End(steps[1], ProgressStatus::Failed);
    // With breaks set, the third step is left open: the sequence hasn't started it, and the
    // parallel list has it still running when its progress is read.
    if (!breaks) End(steps[2], ProgressStatus::Success);
    return list;
}

TEST(ProgressOperations, BreakOrGoOnAfterAFailure) {
    bool isThirdStarted = false;
    const auto broken = Play<ProgressOperationSequence>(true, &isThirdStarted);
    EXPECT_FALSE(isThirdStarted);
    EXPECT_EQ(broken->Status(), ProgressStatus::Failed);
    // The failed step adds nothing to a broken sequence, so one success out of three makes 1/3.
    EXPECT_FLOAT_EQ(broken->PercentComplete(), 1.0f / 3);

    EXPECT_EQ(Play<ProgressOperationSequence>(false, &isThirdStarted)->Status(), ProgressStatus::Success);
    EXPECT_TRUE(isThirdStarted);

    isThirdStarted = false;
    const auto parallel = Play<ProgressOperationParallel>(true, &isThirdStarted);
    EXPECT_TRUE(isThirdStarted);
    EXPECT_EQ(parallel->Status(), ProgressStatus::Failed);
    // Here the failed step does count as ended, unlike in the sequence: success and failure make
    // two of three.
    EXPECT_FLOAT_EQ(parallel->PercentComplete(), 2.0f / 3);
}

TEST(ProgressOperations, WaitForTheirGateAndCountWhatIsDoneAlready) {
    TestWorld world;
    bool isOpen = false, isStarted = false;
    const auto gated =
        New<ProgressOperationWithExecute>(Bind([&] { isStarted = true; }), Bind([&] { return isOpen; }), 0);
    const auto list = New<ProgressOperationSequence>(1, false);
    list->AddProgressOperationObject(EmptyProgressOperation(0));
    list->AddProgressOperationObject(gated);
    list->Execute();
    world.Step(0.1f);
    EXPECT_FALSE(isStarted);
    isOpen = true;
    world.Step(0.1f);
    EXPECT_TRUE(isStarted);
    End(gated, ProgressStatus::Success);
    EXPECT_EQ(list->Status(), ProgressStatus::Success);

    // A list without parts has nothing to report its end, yet it must succeed by itself or the
    // outer one would wait forever.
    const auto empty = New<ProgressOperationParallel>(2, true);
    const auto outer = New<ProgressOperationSequence>(3, true);
    outer->AddProgressOperationObject(empty);
    outer->Execute();
    world.Step(0.1f);
    EXPECT_EQ(empty->Status(), ProgressStatus::Success);
    EXPECT_EQ(outer->Status(), ProgressStatus::Success);
}

TEST(ProgressOperations, StartTheListsWithinThem) {
    TestWorld world;
    const auto inner = New<ProgressOperationSequence>(2, true);
    inner->AddProgressOperationObject(EmptyProgressOperation(3));
    const auto outer = New<ProgressOperationParallel>(1, true);
    outer->AddProgressOperationObject(inner);
    outer->Execute();
    world.Step(0.1f);
    EXPECT_EQ(outer->Status(), ProgressStatus::Success);
}

}  // namespace
}  // namespace game

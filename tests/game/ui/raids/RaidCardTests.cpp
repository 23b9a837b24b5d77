/*
 * Takes one raid card from locked to flown. Power and tasks are small services whose answers the
 * test sets, and it raises their events itself, since the card is told of changes that way. The
 * counter beside it is checked on its own, and then the card is pressed for a real flight, which
 * takes fuel, starts one raid and ends in its scene.
 */
#include "engine/assets/AssetStore.h"
#include "game/economy/resources/ResourceData.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/raids/RaidSessionController.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/raids/ManualResourceCounter.h"
#include "game/ui/raids/RaidLoaderElements.h"
#include "support/Visit.h"

// What raids have in the gallery: the game itself offers them on a map.

namespace game {
namespace {

struct Power final : Object, ITotalPowerProvider {
    // Changing this tells nobody: OnValueChanged has to be called as well.
    int Value = 0;
    int GetTotalPowerValue() const override { return Value; }
    void RecalculateTotalPower() override {}
    void SilenceRecalculateTotalPower() override {}
};
struct Tasks final : Object, ITaskProvider {
    bool IsDone = false;
    bool IsTaskCompleted(std::string_view) const override { return IsDone; }
};

TEST(RaidCard, OpensWithTaskAndPowerAndFliesOnce) {
    const char* pictures = std::getenv("CINDERHOLD_PICTURES");
    Visit visit({.HasPictures = pictures != nullptr});
    const auto power = New<Power>();
    const auto tasks = New<Tasks>();
    Scenes::ActiveContainer().Bind<ITotalPowerProvider>().Instance(*power);
    Scenes::ActiveContainer().Bind<ITaskProvider>().Instance(*tasks);
    AssetStore::Current().AddRoot("tests/content");
    const Ref<SceneObject> page = Scenes::ActiveContainer().Instantiate(*Assets::Load<SceneObject>("Gallery/Raids"));
    const auto card = page->GetBelow<RaidLoaderElements>();
    const auto missing = [&] { return visit.TextOf("Locked/Power"); };
    EXPECT_EQ(missing(), "150");
    // The assignment is an argument, so it is done before the event goes out. A listener that asks
    // GetTotalPowerValue instead of using the argument gets 150 too.
    power->OnValueChanged(0, power->Value = 150);
    EXPECT_EQ(missing(), "???") << "a task is missing";
    tasks->IsDone = true;
    // The same holds for tasks: the flag is set first, then the event makes the card look again.
    tasks->OnTaskIndexUpdate();
    EXPECT_TRUE(card->IsUnlocked());
    // The power drops back to 0, below the 150 that was asked for, and the card must not lock
    // again.
    power->OnValueChanged(150, power->Value = 0);
    EXPECT_TRUE(card->IsUnlocked()) << "it stays open";

    const auto counter = page->GetBelow<ManualResourceCounter>();
    counter->SetResource({.Data = visit.Resource("Wood"), .Capacity = 20});
    counter->SaveBeforeRv();
    counter->SetCount(40);
    counter->AskVisualizeDouble(0.1f);
    visit.Play(0.5);
    // With a capacity of 20, a count of 40 is written as 20 and another 20 in colour.
    EXPECT_EQ(visit.TextOf("Counter/Text"), "20 +<color=#F2A33A> 20</color>");
    if (pictures) visit.SavePicture(std::filesystem::path(pictures) / "raid card.png");

    int flights = 0;
    visit.Get<RaidSessionController>().OnRaidStarted.Add(Bind([&](const std::string&) { ++flights; }));
    visit.Give("Fuel", 100);
    // Read after the gift, so the fare is measured from what she really has.
    const int fuel = visit.CountOf("Fuel");
    visit.Play(0.1);
    visit.Press("Card/Fly");
    visit.Play(0.05);
    // The fare of 10 is gone 0.05 seconds after the press, before the arrival is waited for.
    EXPECT_EQ(visit.CountOf("Fuel"), fuel - 10);
    visit.Arrive();
    EXPECT_EQ(flights, 1);
    EXPECT_EQ(Scenes::ActiveName(), "LootRaid");
}

}  // namespace
}  // namespace game

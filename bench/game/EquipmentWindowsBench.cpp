// With 300 things the equipment window opens in 0.7 ms the first time and 0.4 ms later (2,000: 1.8 and 0.8 ms), the
// window of one thing in 1.5 and 0.4 ms. A thing that is found costs 20 us more while they are open.
#include "Home.h"
#include "WorkedMs.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/inventory/InventoryEvents.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

using Windows = InventoryEvents::Windows;

template <class T>
void Raise(const T& event) {
    EventHolder<T>::CallEvent(event);
}

struct Collector : Home {
    explicit Collector(int64_t count) {
        Inventory.UnlockFeature(true);
        Inventory.UnlockCategory(InventoryCategory::Attachments);
        Inventory.UnlockCategory(InventoryCategory::Merge);
        const auto& kinds = ProjectContainer().Resolve<InventoryCatalogue>().Items().ItemsData;
        using enum InventoryRarityType;
        const std::vector rarities{Common, Great, Rare, Epic};
        Random random(1);
        while (static_cast<int64_t>(Inventory.GetAllItems().size()) < count) {
            Inventory.AddItem(Inventory.CreateItem((*random.Pick(kinds))->ID, {*random.Pick(rarities)}));
        }
        Inventory.AutoEquip();
        Play(6);  // a quiet moment, in which the windows are made
    }
    IInventoryService& Inventory = ProjectContainer().Resolve<IInventoryService>();
};

/// Her longest frame until the window is open. "first" is that of the first time.
template <class Open, class Close>
void OpenWindow(benchmark::State& state) {
    Collector home(state.range(0));
    double first = 0;
    for (auto _ : state) {
        double longest = 0;
        for (int frame = 0; frame < 40; ++frame) {
            const double before = WorkedMs();
            if (frame == 0) {
                Open open;
                if constexpr (requires { open.Item; }) open.Item = home.Inventory.GetAllItems().back();
                Raise(open);
            }
            home.Frame();
            longest = std::max(longest, WorkedMs() - before);
        }
        if (first == 0) first = longest;
        state.SetIterationTime(longest / 1000);
        Raise(Close{});
        home.Play(0.7);
    }
    state.counters["first"] = first;
}
BENCHMARK(OpenWindow<Windows::OnInventoryWindowOpen, Windows::OnInventoryWindowClose>)
    ->Arg(300)
    ->Arg(2000)
    ->Iterations(20)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);
BENCHMARK(OpenWindow<Windows::OnItemWindowOpen, Windows::OnItemWindowClose>)
    ->Arg(300)
    ->Iterations(20)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);
BENCHMARK(OpenWindow<Windows::OnMergeWindowOpen, Windows::OnMergeWindowClose>)
    ->Arg(300)
    ->Arg(2000)
    ->Iterations(20)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

/// The frame after it, with what the inventory window has to do for it. 0: while it is closed.
void FindThing(benchmark::State& state) {
    Collector home(300);
    if (state.range(0) == 1) Raise(Windows::OnInventoryWindowOpen{});
    home.Play(1);
    const auto& kind = *ProjectContainer().Resolve<InventoryCatalogue>().Items().ItemsData.front();
    for (auto _ : state) {
        home.Inventory.AddItem(kind);
        home.Frame();
    }
}
BENCHMARK(FindThing)->Arg(0)->Arg(1)->Iterations(200)->Unit(benchmark::kMicrosecond);

/// Another gun, and all that follows until the new one has landed.
void ChangeGun(benchmark::State& state) {
    Collector home(300);
    Raise(Windows::OnInventoryWindowOpen{});
    home.Play(1);
    InventoryItems guns;
    for (const auto& item : home.Inventory.GetAllItems()) {
        if (item->Data().Type == InventoryItemType::RangeWeapon) guns.push_back(item);
    }
    size_t next = 0;
    for (auto _ : state) {
        double longest = 0;
        for (int frame = 0; frame < 40; ++frame) {
            const double before = WorkedMs();
            if (frame == 0) home.Inventory.EquipItem(guns[next++ % guns.size()]);
            home.Frame();
            longest = std::max(longest, WorkedMs() - before);
        }
        state.SetIterationTime(longest / 1000);
    }
}
BENCHMARK(ChangeGun)->Iterations(30)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game

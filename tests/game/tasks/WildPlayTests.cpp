#include "engine/data/Files.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/controls/Button.h"
#include "engine/interface/pointer/PointerRaycaster.h"
#include "game/core/InputEvents.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/ResourceData.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/squad/SquadSaveData.h"
#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/inventory/InventoryRecord.h"
#include "game/loot/ResourceParticleHandler.h"
#include "game/raids/RaidSessionController.h"
#include "game/save/ISaveService.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/shop/offers/OfferWindow.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskSaveHandler.h"
#include "support/Visit.h"

#include <cstdlib>
#include <fstream>
#include <unistd.h>
#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

// CINDERHOLD_MINUTES lets her go on for longer, CINDERHOLD_SEED play otherwise. CINDERHOLD_FROM is a folder that the
// whole game has kept: whoever has played for days begins there.

namespace game {
namespace {

int Asked(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : otherwise;
}

double MegabytesInUse() {
#if __has_feature(address_sanitizer)
    // What was freed doesn't count: the checker keeps it for a while, more and more of it.
    return static_cast<double>(__sanitizer_get_current_allocated_bytes()) / 1e6;
#else
    long all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return static_cast<double>(resident) * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
#endif
}

/// A small child has the game: she presses, drags and holds whatever, wherever. Buttons are what she likes best.
class Child {
public:
    explicit Child(Visit& visit, int seed) : _visit(visit), _random(static_cast<uint32_t>(seed)) {}

    void Act() {
        TestHand hand = _visit.Hand();
        const Vector2 from = _random.Range(0, 3) == 0 ? OneOf(ButtonsInReach(_random.Range(0, 3) == 0)) : Anywhere();
        hand.Press(from);
        _visit.Play(_random.Range(0.03f, 0.3f));
        if (_random.Range(0.f, 1.f) < 0.5f) {
            hand.Move(Anywhere());
            _visit.Play(_random.Range(0.1f, 8.f));
            hand.Release(Anywhere());
        } else {
            hand.Release(from);
        }
        _visit.Play(_random.Range(0.03f, 1.f));
    }
    /// Somebody older plays on for a while, so that there is more to press.
    void GetHelp() {
        if (ITask* task = _visit.Get<ITaskProvider>().CurrentTask()) task->Complete(false);
        for (const Ptr<ResourceData>& resource : _visit.Get<IResourceDataRepository>().Resources()) {
            _visit.Give(resource->Name, 5);
        }
    }
    /// To wherever there may be trouble, as far as they come in a while.
    void BeLedAway() {
        if (!Find<PlayerCharacterController>()) return;  // she flies
        const Vector3 place{_random.Range(-60.f, 75.f), 0, _random.Range(-20.f, 20.f)};
        for (int stretch = 0; stretch < 5; ++stretch) {
            const double end = Clock::Now(ClockKind::Unscaled) + 4;
            _visit.WalkTo(place, 1, [end] { return Clock::Now(ClockKind::Unscaled) > end; });
        }
    }
    /// Somebody older closes whatever is open. False when that doesn't give her the hero back.
    bool GetOut() {
        const double end = Clock::Now(ClockKind::Unscaled) + 90;
        while (!HeroControl::IsFree() || !TalkPause::IsFree()) {
            if (Clock::Now(ClockKind::Unscaled) > end) return false;
            const std::vector<Vector2> ways = ButtonsInReach(true);
            Tap(OneOf(ways.empty() ? ButtonsInReach(false) : ways));
            _visit.Play(1);
        }
        return true;
    }
    /// Whatever comes of it has begun, but need not be over.
    void PressButton() {
        Tap(OneOf(ButtonsInReach(false)));
        _visit.Play(_random.Range(0.03f, 1.f));
    }
    bool IsDone() { return _random.Range(0, 6) == 0; }
    /// To one of those that an older one has won.
    void FlyToRaid() {
        const std::string id = _random.Range(0, 2) == 0 ? "Loot/loot_" + std::to_string(_random.Range(1, 6))
                                                        : "Defense/td_b1_" + std::to_string(_random.Range(1, 13));
        _visit.Get<RaidSessionController>().LoadRaid(Assets::Load<RaidMainInfo>("Raids/" + id));
    }
    /// What opens the gates, the forge and the raids, and the turrets that later quests improve.
    void GetRepairs() {
        for (const char* repair :
             {"Repair_TerminalHQ", "Repair_CraftMetal", "Repair_Dropship", "Repair_DualLaserTurret",
              "Repair_Turret_ElectricTurret", "Repair_Turret_FrostTurret", "Repair_Turret_PlasmaTurret"}) {
            _visit.Get<IRepairableSaveHandler>().SaveClaimed(repair);
        }
    }

private:
    void Tap(Vector2 place) {
        TestHand hand = _visit.Hand();
        hand.Press(place);
        _visit.Play(0.1);
        hand.Release(place);
        _visit.Play(0.03);
    }
    Vector2 Anywhere() { return {_random.Range(0.f, 1919.f), _random.Range(0.f, 1079.f)}; }

    Vector2 OneOf(const std::vector<Vector2>& places) {
        return places.empty() ? Anywhere()
                              : places[static_cast<size_t>(_random.Range(0, static_cast<int>(places.size())))];
    }
    static std::vector<Vector2> ButtonsInReach(bool onlyOut) {
        std::vector<Vector2> places;
        for (const Ref<Button>& button : FindAll<Button>()) {
            const std::string& name = button->Owner().Name();
            const bool leadsOut = std::ranges::any_of(std::array{"Close", "Exit", "Continue", "NoThanks"},
                                                      [&](const char* way) { return name.starts_with(way); });
            const Vector2 place = PlaceOf(*button->Owner().Get<RectTransform>());
            const Ref<Graphic> seen = PointerRaycaster::Hit(place);
            if (seen && &seen->Owner() == &button->Owner() && (leadsOut || !onlyOut)) places.push_back(place);
        }
        return places;
    }
    static Vector2 PlaceOf(const RectTransform& element) {
        const std::array<Vector3, 4> corners = element.WorldCorners();
        const Canvas* canvas = element.Canvas();
        return ToScreen(canvas ? canvas->CameraInUse() : Ref<Camera>(), (corners[0] + corners[2]) / 2);
    }

    Visit& _visit;
    Random _random;
};

void PlayWildly(Visit& visit, const std::function<void(Child&, int minute)>& getHelp) {
    Child child(visit, Asked("CINDERHOLD_SEED", 1));
    const int minutes = Asked("CINDERHOLD_MINUTES", 2);
    double early = 0;
    for (int minute = 0; minute < minutes; ++minute) {
        const double end = Clock::Now(ClockKind::Unscaled) + 60;
        while (Clock::Now(ClockKind::Unscaled) < end) child.Act();
        child.GetHelp();
        getHelp(child, minute);
        child.BeLedAway();
        if (minute == 10) early = MegabytesInUse();
        if (minute % 10 == 9) visit.ComeBack(TimeSpan::FromHours(8));
    }
    if (early > 0) EXPECT_LT(MegabytesInUse(), early + 50) << "something is kept for ever";
}

TEST(WildPlay, NothingBreaksWhateverIsPressed) {
    Visit visit({.FramesPerSecond = 30, .HasQuests = true});
    PlayWildly(visit, [](Child& child, int minute) {
        if (minute % 10 == 9) child.GetRepairs();
    });
}

/// Turrets, raids, shop, equipment, squad and chests are there for her, too.
void PlayedForDays() {
    const char* from = std::getenv("CINDERHOLD_FROM");
    std::filesystem::create_directories(Files::DataFolder() / "saves");
    std::filesystem::copy(from ? std::filesystem::path(from) / "saves/main" : "tests/content/Saves/DayFour",
                          Files::DataFolder() / "saves/main", std::filesystem::copy_options::recursive);
}

TEST(WildPlay, NorAfterDaysOfPlay) {
    PlayedForDays();
    Visit visit({.FramesPerSecond = 30, .HasQuests = true});
    Child(visit, 0).GetRepairs();  // quests that are done for her lead past them
    visit.ComeBack();
    PlayWildly(visit, [](Child& child, int minute) {
        if (minute % 4 != 0) return;
        EXPECT_TRUE(child.GetOut()) << "somebody keeps the hero: " << testing::PrintToString(HeroControl::Holders());
        if (Scenes::ActiveName() == "Home") child.FlyToRaid();
    });
}

/// How many of each.
using Goods = std::map<std::string, int>;

/// All that can be paid with or for, also what still flies to its counter.
Goods Belongings(Visit& visit) {
    auto& saves = visit.Get<ISaveService>();
    Goods all;
    std::map<int, std::string> names;
    for (const Ptr<ResourceData>& resource : visit.Get<IResourceDataRepository>().Resources()) {
        names[resource->ID] = resource->Name;
        all[resource->Name] = visit.CountOf(resource->Name);
    }
    for (const ResourceEntry& unit : saves.Load<ResourcesInFlightData>(ResourcesInFlightData::SaveKey).Units) {
        all[names[unit.Id]] += unit.Count;
    }
    for (const char* comesAndGoes : {"Fuel", "Bio Core"}) all.erase(comesAndGoes);
    const auto inventory = saves.Load<InventorySaveData>(InventorySaveData::SaveKey);
    all["items"] = static_cast<int>(inventory.AvailableItems.size());
    for (const InventoryUpgradeSaveData& place : inventory.UpgradesData) all["improvements"] += place.Level;
    for (const UnitCardData& unit : saves.Load<SquadSaveData>(SquadSaveData::SaveKey).UnitCards) {
        all["cards"] += unit.CurrentCardAmount;
        all["training"] += unit.Level;
    }
    return all;
}

bool HasGained(const Goods& before, const Goods& now) {
    return std::ranges::any_of(now, [&](const auto& each) { return each.second > before.at(each.first); });
}

/// What she had at the end of each frame in which she bought something in an offer. What she lacked it for is paid a
/// little later, by the same press.
class OfferReceipts {
public:
    void Note(Visit& visit) {
        for (const Ref<OfferWindow>& offer : FindAll<OfferWindow>(Inactive::Include)) {
            if (!offer->IsBought() || std::ranges::count(_noted, offer) > 0) continue;
            _noted.push_back(offer);
            States.push_back(Belongings(visit));
        }
    }
    std::vector<Goods> States;

private:
    std::vector<Ref<OfferWindow>> _noted;
};

// What she buys, makes, opens and trains is paid for and hers, or neither.
TEST(WildPlay, NothingIsPaidOrGivenTwiceWhenThePowerFails) {
    PlayedForDays();
    OfferReceipts receipts;
    Visit* her = nullptr;
    Visit visit({.FramesPerSecond = 30, .HasQuests = true, .AfterFrame = [&] {
                     if (her) receipts.Note(*her);
                 }});
    her = &visit;
    for (const Ptr<ResourceData>& resource : visit.Get<IResourceDataRepository>().Resources()) {
        visit.Give(resource->Name, 300);
    }
    visit.Get<ISaveService>().ForceSave();
    Child child(visit, Asked("CINDERHOLD_SEED", 1));
    for (int left = 3 * Asked("CINDERHOLD_MINUTES", 2); left > 0; --left) {
        std::vector<Goods> sound;            // before the press, between what it does, and after it
        const auto saveWhilePlaying = [&] {  // it would come by itself
            if (Clock::TimeScale() > 0) visit.Get<ISaveService>().ForceSave();
        };
        do {
            saveWhilePlaying();
            receipts.States.clear();
            sound = {Belongings(visit)};
            child.PressButton();
        } while (!child.IsDone() && !visit.Get<AsyncSceneLoader>().IsLoading());
        const auto quests = [&] {
            return std::pair(visit.Get<ITaskProvider>().GlobalTaskIndex(),
                             visit.Get<TaskSaveHandler>().OwedRewards().size());
        };
        const auto begun = quests();
        saveWhilePlaying();
        for (const Goods& bought : receipts.States) {
            if (HasGained(sound.front(), bought)) sound.push_back(bought);  // else she has only paid
        }
        visit.BreakDown([&] {
            visit.Play(4);
            sound.push_back(Belongings(visit));
        });
        for (const auto& enemy : FindAll<DefaultEnemyController>())
            enemy->ImmediatelyRemove();  // whom a turret beats pays, too
        visit.Play(2);
        if (quests() != begun) continue;  // one has paid, now that she sees it
        EXPECT_THAT(sound, testing::Contains(Belongings(visit)));
    }
}

}  // namespace
}  // namespace game

/*
 * Checks how hard tools strike: the hero's tool by level and boost, and a crew member's tool by
 * its own data and rarity. Levels are given through the visit or written into the save, and the
 * tests then read back what the controllers report. Game data and the remote tuning are shared
 * between tests, so what a test alters is cloned first or put back at its end.
 */
#include "game/config/GameConfig.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/tools/SquadToolController.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/tools/ToolProgressService.h"
#include "game/entities/tools/ToolViews.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/loot/LootableController.h"
#include "game/loot/LootableData.h"
#include "game/publisher/PublisherTuning.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

namespace game {
namespace {

Ref<ToolController> HerTool(Visit& visit) { return visit.Hero().Owner().GetBelow<ToolController>(); }

TEST(Tools, HitAsHardAsTheirLevelAndTheBoostSay) {
    Visit visit;
    const Ref<ToolController> tool = HerTool(visit);
    EXPECT_EQ(tool->Level(), 0);
    EXPECT_EQ(tool->Damage(), 0);
    EXPECT_EQ(tool->BeforeCritHitCount(), 3);
    // Hidden before the cutter is given, so the new level has to reach a tool that is not in use.
    tool->OnHide();
    visit.GiveCutter();
    EXPECT_EQ(tool->Damage(), 10) << "she hears of it while a gun is in her hand";
    auto& boost = visit.Get<IToolX2BoostService>();
    boost.NotifyBoostStarted();
    EXPECT_EQ(tool->Damage(), 20);
    // A critical hit doubles the boosted damage: 10 * 2 = 20, then 20 * 2 = 40.
    EXPECT_EQ(tool->CritDamage(), 40);
    boost.NotifyBoostCompleted();
    EXPECT_EQ(tool->Damage(), 10);
    visit.GiveCutter(2);
    EXPECT_EQ(tool->Damage(), 16);
}

TEST(Tools, TheBestOneIsHersThoughAHigherLevelIsStored) {
    Visit visit;
    SavedRecord<ToolSaveData> record(visit.Get<ISaveService>());
    // Level 99 goes straight into the save; after coming back, the damage must be that of the last
    // level there is.
    record->Level = 99;
    record.Save();
    visit.ComeBack();
    EXPECT_EQ(HerTool(visit)->Damage(), GameConfig::Instance->Tool->ToolLevelContainer.GetLastLevelData()->Damage);
}

TEST(Tools, AreNamedWithAllThatTheyAreTheFirstToBreak) {
    const Visit visit;
    for (const Ref<LootableController>& thing : FindAll<LootableController>()) {
        const Ptr<LootableData>& kind = thing->Model().Data;
        // The level in the loot's data picks the tool asset, so loot of level 2 must be listed in
        // Tools/tool_2.
        const auto tool = Assets::Load<ToolData>("Tools/tool_" + std::to_string(kind->Level));
        EXPECT_THAT(tool->BreakableObjects, testing::Contains(kind)) << thing->Owner().Name();
    }
}

TEST(Tools, OfTheCrewFollowTheHerosLevelAndTheirOwnStrength) {
    Visit visit;
    visit.GiveCutter();
    // The tuning is static and would leak into later tests, so it is restored on the last line.
    // The checks between are EXPECTs, which let the test run on to it.
    const RemoteGameConfig former = PublisherTuning::remoteConfig;
    PublisherTuning::remoteConfig.DefaultConfig.Config->SquadLootDamageMultiplierByRarity = {1, 1.5f};
    const Ref<SceneObject> unit = Build(R"({ "components": [{ "type": "SquadToolController" }] })");
    const auto tool = unit->Get<SquadToolController>();
    // Cloned because the level container's own record would otherwise keep the damage of 7.
    const Ptr<ToolData> own = GameConfig::Instance->Tool->ToolLevelContainer.TryGetToolBy(1)->Clone();
    own->Damage = 7;
    tool->SetData(own, SquadUnitRarity::Great);
    // The second factor applies to Great: 7 * 1.5 = 10.5, rounded up to 11.
    EXPECT_EQ(tool->Damage(), 11);
    tool->SetData(own, SquadUnitRarity::Mythical);
    EXPECT_EQ(tool->Damage(), 7) << "a rarity without a factor";
    visit.GiveCutter(3);
    visit.Play(0.05);
    EXPECT_EQ(tool->Level(), 3);
    // The level follows the hero's to 3, but the damage still comes from the data set above.
    EXPECT_EQ(tool->Damage(), 7);
    EXPECT_EQ(visit.Get<IToolProgressService>().Level(), 3);
    PublisherTuning::remoteConfig = former;
}

}  // namespace
}  // namespace game

/*
 * Measures texts in their real places on the screen, once per language in the localization
 * settings. The tests share one pattern: build or open the view, switch the language, put the text
 * in, let the game run briefly where the layout needs it, then compare the preferred size of the
 * label with the room it has. Text that wraps is judged by its height, and a single line by its
 * width. The language is set on the shared Localization instance, so it must be switched before a
 * text is fetched by its code.
 */
#include "game/entities/squad/SquadEvents.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/localization/LocalizationService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/CharacterLevelSettings.h"
#include "game/progression/Perk.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/turrets/BaseTurretData.h"
#include "game/ui/squad/SquadPanelUI.h"
#include "game/ui/squad/SquadUnitFullscreenCardView.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

namespace game {
namespace {

/// Texts that are put together, or share a line: the lengths in the table don't say whether they fit.
TEST(ComposedTexts, HaveRoomInEveryLanguage) {
    Visit visit;
    auto& squad = visit.Get<SquadService>();
    // The panel has to be asked for first, since the loop below works on the card inside it.
    visit.Get<IMessagingService>().Publish(AskSquadPanelOpen{});
    const auto card = Build(R"({ "components": [{ "type": "Canvas", "LeastWidth": 1440 }],
                                 "children": [{ "prefab": "@UI/Level/PerkCard", "active": true }] })");
    const Ref<Label> perkText = card->FindBelow("Text")->Get<Label>();
    // The room is read once, before any perk text is set, and serves as the limit for all
    // languages.
    const float perkRoom = RectOf(*perkText)->Size().Y;
    const auto levels = Assets::Load<CharacterLevelSystemSettings>("CharacterLevelSystemSettings");
    // Corner 2 of the rectangle gives the X at which an element ends, in world units, so elements
    // with different parents can be compared.
    const auto endOf = [&](const char* element) { return visit.Element(element)->WorldCorners()[2].X; };

    for (const auto& language : Localization::Instance()->Settings().LanguageSettings) {
        SCOPED_TRACE(language.LanguageName);
        Localization::Instance()->SetLanguages(language.Language);
        for (const UnitSquadData* unit : squad.GetAllUnitData()) {
            squad.SquadPanelUI->SquadUnitFullscreenCardView()->ShowInfo(unit->Id);
            // A short stretch of play lets the layout take in the new texts before their corners
            // are read.
            visit.Play(0.05);
            // Both ends move with the texts, so they are measured against each other rather than
            // against a fixed width.
            EXPECT_LE(endOf("UnitInFull/Weapon"), endOf("UnitInFull/Line")) << unit->Id;
        }
        for (const CharacterLevel& level : levels->CharacterLevels()) {
            for (const Ptr<Perk>& perk : level.Perks) {
                // The perks take turns on one label. The setter fills it at once, and the
                // preferred height can be asked for without playing on.
                perk->GetTextSetter()->SetupText(perkText);
                EXPECT_LE(perkText->PreferredHeight(), perkRoom) << perkText->Text();
            }
        }
    }
}

TEST(ComposedTexts, FitAnUprightCurtain) {
    Visit visit({.Size = {720, 1280}});
    // The loading isn't waited for, because the curtain can be measured only while it is in front.
    // The 0.45 seconds below give it time to appear.
    visit.Get<AsyncSceneLoader>().LoadLevelScene("Home").Forget();
    visit.Play(0.45);
    EXPECT_LE(visit.Element("curtain/Title")->Size().X, visit.Element("curtain")->Size().X);
    const Ref<RectTransform> place = visit.Element("curtain/hint");
    const Ref<Label> hint = place->Owner().Get<Label>();
    for (const auto& language : Localization::Instance()->Settings().LanguageSettings) {
        Localization::Instance()->SetLanguages(language.Language);
        // The codes run from hint.1 to hint.20, so a hint with a higher number is not measured
        // until this limit is raised.
        for (int i = 1; i <= 20; ++i) {
            hint->SetText(Localization::Text("hint." + std::to_string(i)));
            // A hint may be up to 60 units taller than its place before it counts as too long.
            EXPECT_LE(hint->PreferredHeight(), place->Size().Y + 60) << "the picture can't be seen: " << hint->Text();
        }
    }
    // Lets the visit reach the scene whose loading was started above, before the test ends.
    visit.Arrive();
}

TEST(ComposedTexts, DescribeTurretsOnTheirCards) {
    Visit visit;
    const auto panel = Build(R"({ "components": [{ "type": "Canvas", "LeastWidth": 1160 }],
                                  "children": [{ "prefab": "@UI/BuildSpots/TurretCard", "active": true }] })");
    const Ref<Label> name = panel->FindBelow("Name")->Get<Label>();
    const Ref<Label> description = panel->FindBelow("Description")->Get<Label>();
    for (const auto& language : Localization::Instance()->Settings().LanguageSettings) {
        Localization::Instance()->SetLanguages(language.Language);
        for (const char* kind : {"DualLaser", "Flame", "Tar", "Frost", "Electric", "Plasma", "Boost"}) {
            // The kind is completed to an asset name: "Tar" loads "Turrets/TarTurret".
            const auto turret = Assets::Load<BaseTurretData>(std::string("Turrets/") + kind + "Turret");
            turret->Name->SetupText(name);
            turret->Description->SetupText(description);
            visit.Play(0.05);
            // The name has to fit in one line, so its width counts. The description may wrap, so
            // its height does.
            EXPECT_LE(name->PreferredWidth(), RectOf(*name)->Size().X) << name->Text();
            EXPECT_LE(description->PreferredHeight(), RectOf(*description)->Size().Y) << description->Text();
        }
    }
}

TEST(ComposedTexts, KeepEachLevelOnItsPlate) {
    Visit visit;
    const Ref<Label> level = visit.Element("LevelBar/Plate/Level")->Owner().Get<Label>();
    constexpr float Edges = 12;
    for (const auto& language : Localization::Instance()->Settings().LanguageSettings) {
        Localization::Instance()->SetLanguages(language.Language);
        // 100 stands for the widest case, a level with three digits.
        level->SetText(Localization::Text("common.level_short", "", 100));
        visit.Play(0.05);
        // Edges is the margin for both sides together: a plate 100 wide would leave 88 for the
        // text.
        EXPECT_LE(level->PreferredWidth(), visit.Element("LevelBar/Plate")->Size().X - Edges) << level->Text();
    }
}

}  // namespace
}  // namespace game

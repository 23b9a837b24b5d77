#include "game/entities/squad/SquadEvents.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/localization/LocalizationService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/CharacterLevelSettings.h"
#include "game/progression/Perk.h"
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
    visit.Get<IMessagingService>().Publish(AskSquadPanelOpen{});
    const auto card = Build(R"({ "components": [{ "type": "Canvas", "LeastWidth": 1440 }],
                                 "children": [{ "prefab": "@UI/Level/PerkCard", "active": true }] })");
    const Ref<Label> perkText = card->FindBelow("Text")->Get<Label>();
    const float perkRoom = RectOf(*perkText)->Size().Y;
    const auto levels = Assets::Load<CharacterLevelSystemSettings>("CharacterLevelSystemSettings");
    const auto endOf = [&](const char* element) { return visit.Element(element)->WorldCorners()[2].X; };

    for (const auto& language : Localization::Instance()->Settings().LanguageSettings) {
        SCOPED_TRACE(language.LanguageName);
        Localization::Instance()->SetLanguages(language.Language);
        for (const UnitSquadData* unit : squad.GetAllUnitData()) {
            squad.SquadPanelUI->SquadUnitFullscreenCardView()->ShowInfo(unit->Id);
            visit.Play(0.05);
            EXPECT_LE(endOf("UnitInFull/Weapon"), endOf("UnitInFull/Line")) << unit->Id;
        }
        for (const CharacterLevel& level : levels->CharacterLevels()) {
            for (const Ptr<Perk>& perk : level.Perks) {
                perk->GetTextSetter()->SetupText(perkText);
                EXPECT_LE(perkText->PreferredHeight(), perkRoom) << perkText->Text();
            }
        }
    }
}

}  // namespace
}  // namespace game

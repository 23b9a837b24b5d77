#include "game/entities/squad/SquadEvents.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/localization/LocalizationService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/CharacterLevelSettings.h"
#include "game/progression/Perk.h"
#include "game/save/ILevelSaveService.h"
#include "game/scenes/AsyncSceneLoader.h"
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

TEST(ComposedTexts, FitAnUprightCurtain) {
    Visit visit({.Size = {720, 1280}});
    visit.Get<AsyncSceneLoader>().LoadLevelScene("Home").Forget();
    visit.Play(0.45);
    EXPECT_LE(visit.Element("curtain/Title")->Size().X, visit.Element("curtain")->Size().X);
    const Ref<RectTransform> place = visit.Element("curtain/hint");
    const Ref<Label> hint = place->Owner().Get<Label>();
    for (const auto& language : Localization::Instance()->Settings().LanguageSettings) {
        Localization::Instance()->SetLanguages(language.Language);
        for (int i = 1; i <= 20; ++i) {
            hint->SetText(Localization::Text("hint." + std::to_string(i)));
            EXPECT_LE(hint->PreferredHeight(), place->Size().Y + 60) << "the picture can't be seen: " << hint->Text();
        }
    }
    visit.Arrive();
}

TEST(ComposedTexts, NameTurretsInOneLine) {
    Visit visit;
    visit.Get<ILevelSaveService>().SaveCheckPoint({57, 0, 1});
    visit.ComeBack();
    visit.Play(5.5);  // the breach is shown to her
    visit.WalkTo({60.4f, 0, 0.5f}, 0.6f);
    for (const auto& [resource, count] : {std::pair{"Panel", 4}, {"Metal", 3}, {"Coins", 100}}) {
        visit.Give(resource, count);
    }
    visit.Play(0.5);
    visit.Press("Offer/Order");
    visit.Play(1);
    for (const auto& language : Localization::Instance()->Settings().LanguageSettings) {
        Localization::Instance()->SetLanguages(language.Language);
        visit.Play(0.1);
        for (const char* card : {"TurretCard/Name", "PremiumTurretCard/Name"}) {
            const Ref<RectTransform> name = visit.Element(card);
            EXPECT_LE(name->Owner().Get<Label>()->PreferredWidth(), name->Size().X) << visit.TextOf(card);
        }
    }
}

}  // namespace
}  // namespace game

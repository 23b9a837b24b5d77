/*
 * Publishes failed hits and deals damage by hand, then counts what hangs over the things that were
 * hit. The first two tests go through the messaging service and look at LevelFailMessage: its
 * wording, how long it stays, how many there can be and whether it fits a narrow screen. The last
 * one strikes a real LootableController and follows its health bar. Time moves only through the
 * Visit, so counts taken without a Play between them show what happens at once.
 */
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/localization/LocalizationService.h"
#include "game/loot/LootableController.h"
#include "game/loot/LootableEvents.h"
#include "game/loot/LootableHealthBar.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/lootables/LevelFailMessage.h"
#include "support/Visit.h"

namespace game {
namespace {

std::vector<std::string> ShownTexts() {
    std::vector<std::string> texts;
    for (const Ref<LevelFailMessage>& message : FindAll<LevelFailMessage>()) {
        texts.push_back(message->Owner().GetBelow<Label>()->Text());
    }
    return texts;
}

}  // namespace

TEST(LootableCanvas, SaysOverEachThingWhichCutterItTakes) {
    using Texts = std::vector<std::string>;
    Visit visit;
    std::vector<Ref<SceneObject>> things;
    for (int i = 0; i < 4; ++i) {
        things.push_back(CreateObject("Thing"));
        things.back()->Transform().SetPosition({static_cast<float>(i), 1, 0});
    }
    const auto fail = [&](size_t thing, int level) {
        visit.Get<IMessagingService>().Publish(LootableFailedHitMessage{things[thing]->Transform(), level});
    };
    fail(0, 2);
    // Without a cutter the level that was asked for isn't named, though the message carries 2.
    EXPECT_EQ(ShownTexts(), Texts{"You have no cutter"});
    visit.Play(3);
    EXPECT_EQ(ShownTexts(), Texts{});

    visit.GiveCutter();
    fail(0, 2);
    // Four more blows a second apart make four seconds, longer than the three after which the
    // message above was gone. The text must still be there, and once only, so a blow on the same
    // thing renews its message and adds none.
    for (int blow = 0; blow < 4; ++blow) {  // each blow makes it stay
        visit.Play(1);
        fail(0, 2);
    }
    EXPECT_EQ(ShownTexts(), Texts{"Needs cutter level 2"});
    fail(1, 3);
    fail(2, 4);
    // Things 0, 1 and 2 hold the three messages there are, so this one gets none. When thing 1 is
    // destroyed its message is freed, and the same call then succeeds.
    fail(3, 5);  // all are busy
    EXPECT_EQ(ShownTexts().size(), 3);

    Destroy(things[1]);  // it breaks under another one's blow
    visit.Play(0.1);
    EXPECT_EQ(ShownTexts().size(), 2);
    fail(3, 5);
    EXPECT_EQ(ShownTexts().size(), 3);
    visit.Play(3);
    EXPECT_EQ(ShownTexts(), Texts{});
}

TEST(LootableCanvas, SaysSoWholeOnPhones) {
    Visit visit({.Size = {1080, 2400}});
    visit.GiveCutter();
    const Ref<SceneObject> thing = CreateObject("Thing");
    for (const auto& language : Localization::Instance()->Settings().LanguageSettings) {
        Localization::Instance()->SetLanguages(language.Language);
        for (const float side : {-2.f, 2.f}) {
            thing->Transform().SetPosition(visit.Hero().GetPosition() + Vector3{side, 1, 0});
            // Level 12 has two digits, which makes the line longer than a level of one digit
            // would.
            visit.Get<IMessagingService>().Publish(LootableFailedHitMessage{thing->Transform(), 12});
            visit.Play(0.5);
            SceneObject& message = FindAll<LevelFailMessage>().front()->Owner();
            const auto text = RectOf(*message.FindBelow("Content"))->WorldCorners();
            const auto screen = RectOf(*message.Parent())->WorldCorners();
            // Corner 0 serves as the left edge and corner 2 as the right, with one unit to spare
            // for rounding.
            EXPECT_GE(text[0].X, screen[0].X - 1) << message.GetBelow<Label>()->Text();
            EXPECT_LE(text[2].X, screen[2].X + 1) << message.GetBelow<Label>()->Text();
            visit.Play(2);
        }
    }
}

TEST(LootableCanvas, ABarHangsOverWhatWasHitForAWhile) {
    Visit visit;
    const Ref<LootableController> pine = FindAll<LootableController>().front();
    const auto bars = [] { return FindAll<LootableHealthBar>().size(); };
    pine->DamageReceive(1);
    pine->DamageReceive(1);
    // The second blow uses the bar of the first.
    EXPECT_EQ(bars(), 1);
    EXPECT_TRUE(visit.PlayUntil([&bars] { return bars() == 0; }));
    pine->DamageReceive(1);
    EXPECT_EQ(bars(), 1);
    visit.Play(2.6);
    pine->DamageReceive(1);  // while it fades
    visit.Play(0.5);
    EXPECT_EQ(bars(), 1);
    // Nothing is played before the count, so this blow has to take the bar away itself instead of
    // leaving it to fade.
    pine->DamageReceive(1000);
    EXPECT_EQ(bars(), 0);
}

}  // namespace game

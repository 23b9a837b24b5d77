/*
 * Builds a UIInformer from JSON and checks which text, sound and picture a message brings, and how
 * long it stays. The fixture binds Sources first, then puts up a root with two panels: "squad"
 * belongs to one message type, and "any" takes the rest. Tests call the informer, step the world
 * and read the label that is visible. The last test leaves the fixture aside and provokes a
 * message in the whole game by making its saves fail.
 */
#include "ToolkitWorld.h"
#include "engine/data/Files.h"
#include "game/loot/IResourceSourceProvider.h"
#include "game/messaging/MessagingService.h"
#include "game/ui/toolkit/informer/UIInformerEventsProxy.h"
#include "support/Visit.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Type = UIInformerMessageType;

/// Wood is picked up, panels are made of it; nobody knows where gems come from.
struct Sources final : Object, IResourceSourceProvider {
    ResourceSourceType GetSourceType(int resourceId) const override {
        // Ids 1 and 11 belong to Wood and Panels below. Gems, with 42, fall through to Default and
        // so get the plain "Not enough" text.
        return resourceId == 1    ? ResourceSourceType::PickupOnly
               : resourceId == 11 ? ResourceSourceType::Crafted
                                  : ResourceSourceType::Default;
    }
    std::optional<CraftRecipeInfo> TryGetCraftRecipe(int) const override {
        // The id is ignored, so whatever is asked for is made of wood. The names of Input and
        // Output end up in "Convert more Wood to Panel".
        return CraftRecipeInfo{.Input = Wood, .Output = Panels, .InputAmount = 2, .OutputAmount = 1};
    }
    std::vector<std::string> GetRaidIdsByAmount(int) const override { return {}; }
    static Ptr<ResourceData> Make(int id, std::string name) {
        auto data = New<ResourceData>();
        data->ID = id;
        data->Name = std::move(name);
        // A real sprite, so that the test can see a picture appear with the message.
        data->Icon = Assets::Load<Sprite>("White");
        return data;
    }
    Ptr<ResourceData> Wood = Make(1, "Wood");
    Ptr<ResourceData> Panels = Make(11, "Panel");
    Ptr<ResourceData> Gems = Make(42, "Gems");
};

class Informer : public testing::Test {
protected:
    Informer() {
        ProjectContainer().Bind<IResourceSourceProvider>().Instance(*Resources);
        // For the id "any" this makes an inactive object with the children "anyLabel" and
        // "anyIcon", which the message refers to by "#". The text goes into the JSON as it is, so
        // it mustn't contain quotes.
        const auto panel = [](const std::string& id, const std::string& text) {
            return R"({ "id": ")" + id + R"(", "active": false, "rect": {}, "components": [{ "type": "CanvasGroup" },
                { "type": "UIInformerBaseMessage", "Label": "#)" +
                   id + R"(Label", "Icon": "#)" + id + R"(Icon" }],
              "children": [{ "id": ")" +
                   id + R"(Label", "components": [{ "type": "Label", "Text": ")" + text + R"(" }] },
                           { "id": ")" +
                   id + R"(Icon", "components": [{ "type": "Image" }] }] })";
        };
        Root = World.Put(
            R"({ "id": "informer", "rect": {}, "components": [{ "type": "UIInformer", "DefaultMessage": "#any",
            "PanelBindings": [{ "Type": "SquadDead", "Message": "#squad" }] }], "children": [)" +
            panel("any", "") + "," + panel("squad", "They need a rest") + "] }");
        Messages = Root->Get<UIInformer>();
    }
    /// What the player reads now.
    std::string Text() {
        // Hidden panels are left out, because inactive objects aren't asked for. The loop returns
        // at the first label it meets; with no panel showing it ends at once and the text is
        // empty.
        for (const Ref<Label>& label : Root->GetAllBelow<Label>()) return label->Text();
        return "";
    }

    // Declared first, so it is there when Sources loads its sprites and is destroyed after the
    // members below.
    ToolkitWorld World;
    Ptr<Sources> Resources = New<Sources>();
    Ref<SceneObject> Root;
    Ref<UIInformer> Messages;
};

TEST_F(Informer, SaysWhatIsMissingAndHowToGetIt) {
    const std::tuple<Ptr<ResourceData>, std::string, bool> cases[] = {
        {Resources->Wood, "Pick up Wood", false},
        {Resources->Panels, "Convert more Wood to Panel", false},
        {Resources->Gems, "Not enough Gems", true}};
    for (const auto& [resource, text, isBlocked] : cases) {
        // Emptied for each case, so the size below counts the sounds of this message alone.
        World.Sounds->Played.clear();
        Messages->ShowNoResource(resource);
        EXPECT_EQ(Text(), text);
        EXPECT_EQ(World.Sounds->Played.size(), isBlocked ? 1 : 0) << text;
        EXPECT_TRUE(Root->GetBelow<Image>());
    }
    Messages->ShowMessage(Type::NoAds);
    EXPECT_FALSE(Root->GetBelow<Image>()) << "the picture of the last message has gone";
}

TEST_F(Informer, PutsTheContextWhereTheTextHasAPlaceForIt) {
    EXPECT_EQ(UIInformer::Resolve(Type::OneMoreToAutoLoot, "3"), "3 more until she flies alone");
    EXPECT_EQ(UIInformer::Resolve(Type::NoResources, "Scrap"), "Not enough Scrap");
    // This text has no place for the context, so "Scrap" is dropped.
    EXPECT_EQ(UIInformer::Resolve(Type::NoCard, "Scrap"), "No card available");
}

TEST_F(Informer, AMessageComesGoesAndIsNeverThereTwice) {
    const Ref<CanvasGroup> group = Root->FindBelow("any", Inactive::Include)->Get<CanvasGroup>();
    // Messages must come and go while the game is paused.
    Clock::SetTimeScale(0);
    Messages->ShowMessage(Type::NoGems);
    World.Step(1);
    EXPECT_FLOAT_EQ(group->Alpha(), 1);
    Messages->ShowMessage(Type::NoAds);
    // The second message takes over the same panel and starts from transparent again, instead of
    // changing the words in full view.
    EXPECT_FLOAT_EQ(group->Alpha(), 0);
    // After 1.4 seconds the message can still be read, and by 1.7 seconds its panel is inactive.
    // The time counts from the second message, not from the first.
    World.Step(1.4f);
    EXPECT_EQ(Text(), "No ads available");
    World.Step(0.3f);
    EXPECT_FALSE(group->Owner().IsActive());
    Clock::SetTimeScale(1);
}

TEST_F(Informer, APanelOfItsOwnKeepsItsTextAndSquadsAreSilent) {
    Messages->ShowMessage(Type::SquadDead);
    EXPECT_EQ(Text(), "They need a rest");
    EXPECT_THAT(World.Sounds->Played, IsEmpty());
}

TEST_F(Informer, TellsWhenThereIsNoAdvert) {
    const auto bus = New<MessagingService>();
    // The empty Optional means that the proxy has to work without a curtain.
    const auto proxy = New<UIInformerEventsProxy>(*Messages, *bus, Optional<ISceneCurtain>());
    proxy->Initialize();
    EventHolder<UIEvents::OnNoAds>::CallEvent({});
    EXPECT_EQ(Text(), "No ads available");
    EXPECT_THAT(World.Sounds->Played, ElementsAre("blocked"));
}

/// With a file in the place of the folder nothing can be written.
TEST(InformerInTheGame, TellsThatTheDiskKeepsNothing) {
    Visit visit;
    const std::filesystem::path saves = Files::DataFolder() / "saves";
    // The folder has to go first, since a file can't be written under a name that a folder still
    // holds.
    std::filesystem::remove_all(saves);
    Files::Write(saves, "");
    // The errors are announced before the wood is given, because the saving that follows is meant
    // to fail.
    for (const char* error : {"Async flush failed", "[FileSaveStorage] Flush failed"}) visit.ExpectError(error);
    visit.Give("Wood", 3);
    // An assertion, because the next line reaches into the message and needs it to be there.
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("informer/Message"); }, 15));
    EXPECT_THAT(visit.Element("informer/Message")->Owner().GetBelow<Label>()->Text(),
                testing::StartsWith("Progress can't be saved"));
}

}  // namespace
}  // namespace game

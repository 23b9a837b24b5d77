/*
 * Plays the zones that open a text panel when the player stands in them: the notice board with the
 * current quest, plain speakers, a turret that needs a crew, and the start of a wave. Most tests
 * put her on the spot and build a zone around her from JSON, so a zone has to notice someone who
 * never walked in. They then let time pass, since the panel opens and its text settles over
 * several frames, and read or press it as a player would. Overlapping zones share one panel, which
 * follows the latest.
 */
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/home/repairs/InformTriggerByUnitRequest.h"
#include "game/interaction/inform/InformTriggerEvents.h"
#include "game/localization/LocalizationService.h"
#include "game/raids/towerdefense/IWaveZonesController.h"
#include "game/raids/towerdefense/WaveStartInformTrigger.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskEvents.h"
#include "game/ui/UIEvents.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>

// Places that speak, on the panel of the real game. CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

// Null when the variable isn't set; the game then runs without pictures and Photograph does
// nothing.
const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");
constexpr Vector3 Place{4, 0, -8};  // free ground in the Yard

class Inform : public testing::Test {
protected:
    // A fixture for TEST_F needs a constructor without arguments. The default provides it, and
    // NoticeBoard turns the quests on through it.
    explicit Inform(bool hasQuests = false) : Player({.HasPictures = Pictures != nullptr, .HasQuests = hasQuests}) {}

    bool IsOpen() { return Player.IsShown("InformPanel/Panel"); }
    std::string Says(std::string_view part = "InformPanel/Text") { return Player.TextOf(part); }
    void AppearAt(Vector3 place) {
        Player.Hero().Owner().Transform().SetPosition(place);
        // Long enough for the panel to open and its text to be unscrambled, so Says can be
        // compared right away.
        Player.Play(1.5);
    }
    void StepAway() { AppearAt(Place + Vector3{-9, 0, 0}); }
    void Photograph(const std::string& name) {
        if (Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }
    Visit Player;
};

class NoticeBoard : public Inform {
protected:
    NoticeBoard() : Inform(true) {}
    // Asks anew on each call, waiting until there is a quest. After Complete it returns the next
    // one, so the reference shouldn't be kept across that.
    ITask& Task() {
        auto& tasks = Player.Get<ITaskProvider>();
        Player.PlayUntil([&] { return tasks.CurrentTask() != nullptr; });
        return *tasks.CurrentTask();
    }
    float PixelsBesideBoard() {
        // Measures sideways only, from a point at the board's place in the world, so the result
        // changes if the panel fails to follow the camera.
        const float board = Camera::Main()->WorldToScreen({-4, 2, 5}).X;
        return std::abs(Player.Element("InformPanel/Panel")->ScreenPoint().X - board);
    }
};

TEST_F(NoticeBoard, TellsThePresentQuestAndPointsTheWay) {
    Task().Complete(false);  // she can walk
    Player.Play(8);          // the camera has shown her the quest
    EXPECT_FALSE(IsOpen());
    Player.WalkTo({-3.4f, 0, 3.4f});
    ASSERT_TRUE(Player.PlayUntil([&] { return IsOpen(); }, 1));
    Player.Play(0.45);
    Photograph("board_opens");
    EXPECT_NE(Says(), Task().Info().Description()) << "scrambled at first";
    Player.Play(1.5);
    Photograph("board");
    EXPECT_EQ(Says(), Task().Info().Description());
    Player.Play(4);  // she took the cutter on her way, and the camera shows her what it is for
    EXPECT_LT(PixelsBesideBoard(), 30);
    Player.WalkTo({-5, 0, 3.2f});
    EXPECT_LT(PixelsBesideBoard(), 30) << "it follows while the camera moves";

    int hints = 0;
    EventHolder<HintRequest>::AddListener(
        Bind([&](const HintRequest& request) { hints += request.HintType == TaskHintType::Manual; }));
    Player.Press("InformPanel/Panel");
    EXPECT_EQ(hints, 1);
    Player.Play(2);
    Photograph("board_hint");
    // While the camera shows the target the panel lets presses through. After six more seconds it
    // can be pressed again without her having left.
    EXPECT_FALSE(Player.CanPress("InformPanel/Panel")) << "it lies over what it leads to";
    Player.Play(6);
    EXPECT_TRUE(Player.CanPress("InformPanel/Panel")) << "she still stands there";

    Task().Complete(false);
    Player.Play(2.5);
    Photograph("board_next");
    EXPECT_EQ(Says(), Task().Info().Description()) << "the next one takes its place";
    Player.Play(8);
    Task().Complete(false);
    // The quest changes and she leaves within the same frame, so the panel has to close instead of
    // staying open for the new text.
    Player.Hero().Owner().Transform().SetPosition({-4, 0, -1});  // in that very moment
    Player.Play(1);
    EXPECT_FALSE(IsOpen());
}

constexpr const char* Speaker = R"({"prefab": "@Gameplay/InformZone", "position": [4, 0, -8], "components": [
    {"type": "InformTriggerObjectController", "InformTriggerData": {"type": "InformTriggerData", "IsButtonEnabled": true,
     "Description": {"type": "EmptyLocalizationTextSetter", "DefaultText": "%s"}}}]})";
Ref<InformTriggerObjectController> Speak(const std::string& text) {
    // The text goes into the JSON as it is, so a quote or backslash in it would break the parsing.
    std::string json = Speaker;
    return Build(json.replace(json.find("%s"), 2, text))->Get<InformTriggerObjectController>();
}

TEST(InformPanel, LeavesHerToBeSeenOnEveryScreen) {
    // One wide and one tall screen, because the room around her differs between them.
    for (const Vector2Int size : {Vector2Int{1280, 720}, {720, 1280}}) {
        Visit player({.Size = size});
        Speak("Here");
        for (const Vector3 place : {Vector3{4, 0, -8}, {4, 0, -6}, {2.5f, 0, -9}}) {
            player.Hero().SetTo(place);
            player.Play(1.5);
            // Gives the screen height of a point that many units above her feet; 1.8 stands for
            // her head and 0 for her feet.
            const auto heightOf = [&](float part) {
                return Camera::Main()->WorldToScreen(player.Hero().GetPosition() + Vector3::Up * part).Y;
            };
            const std::array<Vector3, 4> panel = player.Element("InformPanel/Panel")->WorldCorners();
            // Corner 0 is the panel's lower edge and corner 2 its upper one. The panel must lie
            // wholly above her head or wholly below her feet.
            EXPECT_TRUE(panel[0].Y > heightOf(1.8f) || panel[2].Y < heightOf(0)) << size.X << ": " << place.Z;
        }
    }
}

TEST_F(Inform, LatestPlaceSpeaksAndNoneLeavesItsPanelBehind) {
    AppearAt(Place);
    const auto first = Speak("First");
    Player.Play(1.5);
    EXPECT_EQ(Says(), "First");
    // Stands on the same spot as the first, so she is in both zones and only the order decides who
    // speaks.
    const auto second = Speak("Second");
    Player.Play(1.5);
    EXPECT_EQ(Says(), "Second");

    int presses = 0;
    EventHolder<InformTriggerEvents::OnButtonClick>::AddListener(
        Bind([&](const InformTriggerEvents::OnButtonClick&) { ++presses; }));
    Player.Press("InformPanel/Action");
    // The panel has been filled twice by now, and a handler left over from the first text would
    // make this 2.
    EXPECT_EQ(presses, 1) << "however often it was filled";

    second->Owner().SetActive(false);
    Player.Play(1.5);
    EXPECT_EQ(Says(), "First") << "she still stands there, too";
    second->Owner().SetActive(true);
    Player.Play(1.5);
    // Switches off the zone that isn't speaking. The panel belongs to the second by now, so it
    // must stay open.
    first->Owner().SetActive(false);
    Player.Play(0.5);
    EXPECT_EQ(Says(), "Second") << "it isn't the first one's any more";
    second->Owner().SetActive(false);
    Player.Play(0.5);
    EXPECT_FALSE(IsOpen());
    second->Owner().SetActive(true);
    Player.Play(0.5);
    EXPECT_TRUE(IsOpen()) << "she still stands there";
    // Destroying a zone has to close the panel just as switching it off does.
    Destroy(Ref<Object>(second->Owner()));
    Player.Play(0.5);
    EXPECT_FALSE(IsOpen());
}

TEST_F(Inform, MachineAsksForCrewAndComesToLifeForGood) {
    constexpr const char* Turret = R"({"prefab": "@Props/Stations/BrocksTurret", "position": [4, 0, -6]})";
    Ref<SceneObject> turret = Build(Turret);
    // The child is switched off until the machine works, so the search has to include inactive
    // objects. The turret is captured by reference, so this also follows the one built after
    // ComeBack.
    const auto works = [&] { return turret->FindBelow("Awake", Inactive::Include)->IsActive(); };
    auto& squad = Player.Get<SquadService>();
    const auto bring = [&](SquadUnitRace race, int level) {
        // Keeps the list alive while id refers into it.
        const auto all = squad.GetAllUnitData();
        const std::string& id = (*std::ranges::find(all, race, &UnitSquadData::Race))->Id;
        squad.AddCardToUnit(id, 1);
        while (squad.TryGetCardDataById(id)->Level < level) squad.UpgradeUnit(id);
        squad.EquipUnit(id);
    };
    AppearAt(Place);
    EXPECT_EQ(Says(),
              "<color=#FF7E7E>Imperium (Level 2) x1 needed</color>\n<color=#FF7E7E>Nexus (Level 2) x1 needed</color>\n"
              "<color=#FF7E7E>Neoni (Level 3) x1 needed</color>");
    // The text is read again without any time played, so a change of language has to reach an open
    // panel at once.
    Localization::Instance()->SetLanguages(Language::Russian);
    EXPECT_TRUE(Says().ends_with("Неони (Уровень 3) x1 нужно</color>"));
    Localization::Instance()->SetLanguages(Language::English);
    Photograph("crew_missing");
    bring(SquadUnitRace::Imperium, 2);
    bring(SquadUnitRace::Nexus, 2);
    // One level short of the 3 asked for: the line stays red, and the press below must not start
    // the machine.
    bring(SquadUnitRace::Neoni, 2);
    Player.Play(1.5);
    EXPECT_TRUE(Says().starts_with("<color=#A0FF86>Imperium (Level 2) x1 </color>\n<color=#A0FF86>Nexus"));
    EXPECT_TRUE(Says().ends_with("<color=#FF7E7E>Neoni (Level 3) x1 needed</color>"));
    Photograph("crew_nearly_there");
    Player.Press("InformPanel/Action");
    EXPECT_FALSE(works());

    bring(SquadUnitRace::Neoni, 3);
    Player.Play(1.5);
    EXPECT_EQ(Says().find("needed"), std::string::npos) << "she was trained meanwhile";
    Player.Press("InformPanel/Action");
    EXPECT_TRUE(works());
    Player.Play(1);
    Photograph("crew_works");
    EXPECT_FALSE(IsOpen());

    Player.ComeBack();
    // The scene was left behind, so the turret is built again. It works without a press, which
    // shows that the repair was saved.
    turret = Build(Turret);
    AppearAt(Place);
    EXPECT_TRUE(works());
    EXPECT_FALSE(IsOpen());
}

struct ThreeWaves final : Object, IWaveZonesController {
    int Started = 0;
    // Counts from one, so the panel reads Wave 1/3 before any start and 2/3 after the first.
    int CurrentWaveNumber() const override { return Started + 1; }
    int TotalWaves() const override { return 3; }
    void OnWaveStartRequested() override { ++Started; }
};

TEST_F(Inform, WaveBeginsWhenSheSaysSoOrByItself) {
    AppearAt(Place);
    const Ptr<ThreeWaves> waves = New<ThreeWaves>();
    const auto build = [](const char* json) { return Build(json)->Get<WaveStartInformTrigger>(); };
    const auto start = build(R"({"prefab": "@Gameplay/WaveStart", "position": [4, 0, -8]})");
    const auto elsewhere = build(R"({"prefab": "@Gameplay/WaveStart", "position": [-8, 0, -8]})");
    // Both come from the same prefab and must not share their data, since a press is matched to
    // its zone by it.
    EXPECT_NE(start->GetInformData(), elsewhere->GetInformData()) << "a press here would be one there too";
    // Hands over the controller before Show, because the panel's text is made from its wave
    // numbers.
    start->Construct(Optional<IWaveZonesController>(waves));
    Player.Play(0.2);
    start->Show();
    Player.Play(2);
    EXPECT_EQ(Says(), "Wave 1/3");
    Photograph("wave_start");
    Player.Press("InformPanel/Action");
    EXPECT_EQ(waves->Started, 1);
    Player.Play(1);
    EXPECT_FALSE(IsOpen());
    // The zone takes itself out of play after the press, and only the next Show brings it back.
    EXPECT_FALSE(start->Owner().IsActive());

    start->Show();
    Player.Play(2);
    EXPECT_EQ(Says(), "Wave 2/3");
    // Closes the panel without a press, as when the wave begins by itself.
    start->Hide();
    Player.Play(0.5);
    EXPECT_FALSE(IsOpen());
    // She hasn't moved, so the zone must find her again although it was hidden with her inside.
    start->Show();
    Player.Play(2);
    EXPECT_TRUE(IsOpen()) << "nothing of the last stay is left";
}

}  // namespace
}  // namespace game

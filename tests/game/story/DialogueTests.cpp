/*
 * Starts dialogues and reads them off the screen as a player would. Talk passes ids to the
 * DialogueService and gathers those it reports as played, while Read returns the letters visible
 * at the moment. Comparing the two over time shows the order of the talks, that they are told
 * once, and that they wait and go on where they stopped.
 */
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/story/dialogues/DialogueObject.h"
#include "game/story/dialogues/DialoguePlayerService.h"
#include "game/story/dialogues/DialogueReplicaPlayer.h"
#include "game/story/dialogues/DialogueService.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

namespace game {
namespace {

/// What a player reads at this moment: the letters that are typed already.
std::string Read(Visit& visit) {
    // A line counts if it is shown and at least half opaque; the hero's is looked at first. The
    // label holds the whole text and MaxVisibleCharacters says how much of it is typed: 3 of "You
    // never" gives "You". A negative count becomes 0, because cast to size_t it would be huge and
    // return the whole text.
    for (const char* line : {"Dialogues/Hero", "Dialogues/Other"}) {
        if (!visit.IsShown(line) || visit.Element(line)->Owner().Get<CanvasGroup>()->Alpha() < 0.5f) continue;
        const Ref<Label> text = visit.Element(std::string(line) + "/Text")->Owner().Get<Label>();
        return text->Text().substr(0, static_cast<size_t>(std::max(text->MaxVisibleCharacters(), 0)));
    }
    return "";
}

struct Talk {
    explicit Talk(Visit& visit) : Service(visit.Get<DialogueService>()) {
        // The handler keeps this, so a Talk must stay where it was made: a copy's Played would
        // stay as it was.
        Service.OnDialoguePlayed.Add(Bind([this](const std::string& id) { Played += id + " "; }));
    }
    void Start(const char* id) { Service.StartDialogue(Service.GetDialogueById(id)); }

    DialogueService& Service;
    std::string Played;
};

TEST(Dialogues, AreReadLetterByLetterOnceInASave) {
    Visit visit;
    {
        Talk talk(visit);
        talk.Start("dlg_lake");
        // Asked for twice, yet Played must name it once in the end.
        talk.Start("dlg_lake");
        talk.Start("dlg_wake");
        visit.Play(0.8);
        const std::string begun = Read(visit);
        // An empty string is a prefix of any text, hence the check that something is typed.
        EXPECT_TRUE(!begun.empty() && std::string("You never said that you have a lake.").starts_with(begun)) << begun;
        EXPECT_TRUE(visit.PlayUntil([&] { return Read(visit) == "You never said that you have a lake."; }));
        EXPECT_TRUE(visit.PlayUntil([&] { return Read(visit) == "It was a landing deck. The rain had other plans."; }));
        EXPECT_TRUE(visit.PlayUntil([&] { return talk.Played == "dlg_lake dlg_wake "; }, 30));
        EXPECT_EQ(Read(visit), "");
    }
    visit.ComeBack();
    Talk talk(visit);
    talk.Start("dlg_lake");
    visit.Play(2);
    EXPECT_EQ(Read(visit), "");
}

TEST(Dialogues, HangOverTheSpeakerOrInTheRadio) {
    Visit visit;
    Talk talk(visit);
    auto& player = visit.Get<IDialoguePlayerService>();
    talk.Start("dlg_wake");
    visit.Play(1);
    EXPECT_EQ(player.CurrentType(), ReplicaPlayerType::Radio) << "the terminal is out of sight";
    visit.Hero().SetTo({0, 0, 8});
    visit.Play(1);
    EXPECT_EQ(player.CurrentType(), ReplicaPlayerType::ChatBubble);
    // The box fills its canvas, so wherever the bubble hangs it is in the way. Destroying the box
    // is enough to free the place again.
    const auto lesson = Build(R"({ "components": [{ "type": "Canvas" }],
                                   "children": [{ "name": "Box", "rect": { "at": "Fill" } }] })");
    DialogueReplicaPlayer::KeepFree(RectOf(*lesson->FindBelow("Box")));
    visit.Play(0.1);
    EXPECT_EQ(player.CurrentType(), ReplicaPlayerType::Radio) << "a lesson's line lies there";
    Destroy(lesson);
    visit.Play(0.1);
    EXPECT_EQ(player.CurrentType(), ReplicaPlayerType::ChatBubble);
}

TEST(Dialogues, WaitBehindWindowsAndCanBeCutOff) {
    Visit visit;
    Talk talk(visit);
    talk.Start("dlg_wake");
    visit.Play(1.2);
    const std::string before = Read(visit);
    TalkPause window("a window"), curtain("the curtain");
    // Two pauses overlap and one is released: the talk must wait for the other, too. Twenty
    // seconds would carry it far on if it didn't.
    window.Take();
    curtain.Take();
    window.Release();
    visit.Play(20);
    EXPECT_EQ(Read(visit), "");
    curtain.Release();
    visit.Play(0.05);
    // With 10 letters read before, at most 14 may stand there now; more would mean that the talk
    // ran on unseen.
    EXPECT_LE(Read(visit).size(), before.size() + 4) << "it goes on where it was";

    talk.Start("dlg_lake");
    // Cuts off the talk under way and the one just asked for. Neither is reported as played, which
    // is why dlg_lake may be started again.
    talk.Service.HideDialogue();
    visit.Play(1);
    EXPECT_EQ(Read(visit), "");
    EXPECT_EQ(talk.Played, "");
    talk.Start("dlg_lake");  // the same one may come again
    EXPECT_TRUE(visit.PlayUntil([&] { return talk.Played == "dlg_lake "; }, 20));
}

TEST(Dialogues, GoOnWhereTheyWereAfterAJourney) {
    Visit visit;
    Talk talk(visit);
    talk.Start("dlg_lake");
    visit.Play(0.8);
    const std::string begun = Read(visit);
    visit.Get<AsyncSceneLoader>().LoadLevelScene("Home").Forget();
    visit.Play(0.1);
    EXPECT_EQ(Read(visit), "") << "the curtain falls";
    visit.Arrive();
    EXPECT_LE(Read(visit).size(), begun.size() + 30);
    // The first line must still be completed, so the journey neither dropped it nor skipped to the
    // next.
    EXPECT_TRUE(visit.PlayUntil([&] { return Read(visit) == "You never said that you have a lake."; }));
}

TEST(Dialogues, BeginWhereThePlayerWalksIn) {
    Visit visit;
    Talk talk(visit);
    // Nothing calls Start here; the place itself has to begin the talk, and Talk just listens.
    visit.WalkTo({-8, 0, -19}, 1.5f);
    EXPECT_TRUE(visit.PlayUntil([&] { return talk.Played == "dlg_lake "; }, 20));
}

}  // namespace
}  // namespace game

/*
 * Runs the game in simulated time and checks the talk by what a player would see and hear: the
 * letters in the two dialogue boxes, the mixer group of the playing voice, the place of the
 * bubble. Some tests let quests bring the lines by ending the current task, others start a
 * dialogue directly on the service. Where text matters, a Listener polls the boxes while the Visit
 * plays on. It learns of a line only at a poll, so time that passes in a plain Play leaves no
 * trace in it.
 */
#include "engine/audio/AudioSource.h"
#include "engine/audio/MixerGroup.h"
#include "engine/interface/Canvas.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/story/dialogues/DialogueActor.h"
#include "game/story/dialogues/DialogueObject.h"
#include "game/story/dialogues/DialoguePlayerService.h"
#include "game/story/dialogues/DialogueService.h"
#include "game/story/dialogues/DialogueTriggers.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "support/Visit.h"

namespace game {
namespace {

/// Reads along, and remembers what she could read to its end.
class Listener {
public:
    explicit Listener(Visit& visit) : _visit(visit) {}

    // Lines that stood there in full at some poll, oldest first. A finished line is polled many
    // times, so a text equal to the last entry isn't added again; it would be listed twice only
    // with another line in between.
    std::vector<std::string> Heard;

    /// The letters that are there now.
    std::string Read() {
        // The hero's box is looked at first, so her text wins should both boxes be up at once.
        for (const char* line : {"Dialogues/Hero", "Dialogues/Other"}) {
            // A box counts as gone once it is less than half opaque, even while it is still shown.
            // Without this, a line that is fading out would still be read.
            if (!_visit.IsShown(line) || _visit.Element(line)->Owner().Get<CanvasGroup>()->Alpha() < 0.5f) continue;
            const Ref<Label> text = _visit.Element(std::string(line) + "/Text")->Owner().Get<Label>();
            // Clamped before the cast: a count of -1 would turn into the largest size_t, and the
            // line would pass for fully read before its first letter.
            const auto shown = static_cast<size_t>(std::max(text->MaxVisibleCharacters(), 0));
            // The count of visible letters may lie beyond the end of the text, hence >= and not
            // ==. The substr below cuts at the end in that case.
            if (shown >= text->Text().size() && (Heard.empty() || Heard.back() != text->Text()))
                Heard.push_back(text->Text());
            return text->Text().substr(0, shown);
        }
        return "";
    }
    /// False when it doesn't come.
    bool ReadUntil(const std::string& line, double atMost = 15) {
        // The match is exact, not by beginning: a part of a line is met only if a poll falls on
        // just that many letters, and once more are there it no longer matches. Each poll goes
        // through Read and so fills Heard as well.
        return _visit.PlayUntil([&] { return Read() == line; }, atMost);
    }

private:
    // Only a reference is kept, so the Visit has to outlive its Listener. The tests declare it
    // first for that reason.
    Visit& _visit;
};

// Waits, since there may be no current task for a while after one has ended. Use it only where a
// task is bound to come, and call it anew for each step, because ending a task lets another take
// its place.
ITask& Current(Visit& visit) {
    auto& tasks = visit.Get<ITaskProvider>();
    visit.PlayUntil([&] { return tasks.CurrentTask() != nullptr; });
    return *tasks.CurrentTask();
}

/// What the voice that is heard now goes through.
Ptr<MixerGroup> VoiceGroup() {
    // Sources that play into other groups are passed over, so null means that no voice is heard,
    // not that all is silent. With two voices at once, the first one found decides.
    for (const Ref<AudioSource>& source : FindAll<AudioSource>()) {
        const Ptr<MixerGroup>& group = source->Settings().Group;
        if (source->IsPlaying() && group && (group->Name() == "Radio" || group->Name() == "Speaking")) return group;
    }
    return nullptr;
}

TEST(Talk, LeadsThroughTheFirstTasksWhateverThePlayerDoes) {
    Visit visit({.FramesPerSecond = 30, .HasQuests = true});
    Listener listener(visit);
    const std::string first = "Good, you can stand. Can you walk, too?";
    // Twelve letters are "Good, you ca", so the game is left in the middle of the line. Waiting
    // for the whole of it would make it a line that was heard, which is the other half of this
    // test.
    ASSERT_TRUE(listener.ReadUntil(first.substr(0, 12)));
    visit.ComeBack();
    EXPECT_TRUE(listener.ReadUntil(first)) << "what was cut off comes again";
    visit.Play(4);
    visit.ComeBack();
    visit.Play(6);
    EXPECT_EQ(listener.Heard, std::vector{first}) << "what was heard doesn't";

    // Each pass ends the current task and waits for the line that follows it. ReadUntil returns at
    // the last letter, so the three seconds let the game run on with the line complete before the
    // next task ends.
    for (const char* line :
         {"That cutter has waited forty years for a hand.", "Trees first. Everything here begins with trees.",
          "The press still works. It was always the polite one."}) {
        Current(visit).Complete(false);
        EXPECT_TRUE(listener.ReadUntil(line));
        visit.Play(3);
    }

    // The window of a new feature
    Current(visit).Complete(false);
    std::string begun;
    ASSERT_TRUE(visit.PlayUntil([&] {
        const std::string now = listener.Read();
        if (!now.empty()) begun = now;
        return visit.IsShown("FeatureUnlockWindow/Close");
    }));
    // The window holds the talk back. While it is open there may be neither letters nor a voice,
    // and the line that belongs to this step is awaited only once it has been closed.
    visit.Play(10);
    EXPECT_EQ(listener.Read(), "");
    EXPECT_FALSE(VoiceGroup());
    visit.Press("FeatureUnlockWindow/Close");
    EXPECT_TRUE(listener.ReadUntil("Give me lights and I give you a gate."));
    visit.Play(3);

    visit.WalkTo({0, 0, 8}, 1);
    Current(visit).Complete(false);
    // These are the first six letters of the line awaited next, caught while it is still being
    // written. Each wait begins where the one before it ended, so the four lines of the talk have
    // to come in this order.
    EXPECT_TRUE(listener.ReadUntil("Light!"));
    EXPECT_TRUE(listener.ReadUntil("Light! Thank you. I am Wick. I run this hold. Ran. Will run."));
    EXPECT_TRUE(listener.ReadUntil("Juno. I broke your yard with my ship."));
    EXPECT_TRUE(listener.ReadUntil("The yard was broken before. You improved it."));
    EXPECT_TRUE(listener.ReadUntil("Those suits are empty. Mostly. Hit them."));
}

TEST(Talk, HasItsLastWordsAlsoForWhoClosedTheGameBefore) {
    Visit visit({.FramesPerSecond = 30, .HasQuests = true});
    // The ID is read before the task is ended, so task_stella_joins is completed too before the
    // loop stops. The 0.2 seconds are the loop's step and also run after that last task, which
    // leaves little time for anything to be said before she comes back.
    for (bool isLast = false; !isLast; visit.Play(0.2)) {  // one after another: two of them leave words to be said
        isLast = Current(visit).ID() == "task_stella_joins";
        Current(visit).Complete(false);
    }
    visit.ComeBack();
    visit.CloseNews();
    const auto& talks = visit.Get<IDialogueService>();
    // Only being marked as played counts here, not the letters. The second wait has its own 40
    // seconds, and it passes at once if its line was already played during the first.
    EXPECT_TRUE(visit.PlayUntil([&] { return talks.IsDialoguePlayed("dlg_wake"); }, 40));
    EXPECT_TRUE(visit.PlayUntil([&] { return talks.IsDialoguePlayed("line_stella_joins"); }, 40));
}

TEST(Talk, FollowsTheSpeakerIntoTheRadioAndBack) {
    Visit visit;
    Listener listener(visit);
    auto& player = visit.Get<IDialoguePlayerService>();
    visit.WalkTo({0, 0, 9}, 0.5f);
    auto& service = visit.Get<DialogueService>();
    service.StartDialogue(service.GetDialogueById("dlg_fire"));
    // Caught after six letters, so that enough of the line is left to walk away and come back
    // while it is spoken.
    ASSERT_TRUE(listener.ReadUntil("I have"));
    EXPECT_EQ(player.CurrentType(), ReplicaPlayerType::ChatBubble);
    EXPECT_EQ(VoiceGroup()->Name(), "Speaking");
    TestHand hand = visit.Hand();
    hand.PressKey(SDLK_s);
    // Nothing but the distance changes here: S is held until the same replica has moved from the
    // bubble to the radio, then W until it has moved back. The voice has to change its mixer group
    // along with the box.
    EXPECT_TRUE(visit.PlayUntil([&] { return player.CurrentType() == ReplicaPlayerType::Radio; }, 3));
    EXPECT_EQ(VoiceGroup()->Name(), "Radio");
    hand.ReleaseKey(SDLK_s);
    hand.PressKey(SDLK_w);
    EXPECT_TRUE(visit.PlayUntil([&] { return player.CurrentType() == ReplicaPlayerType::ChatBubble; }, 3));
    hand.ReleaseKey(SDLK_w);
    // More letters have been written in the meantime, so only the beginning is compared.
    EXPECT_TRUE(listener.Read().starts_with("I have")) << "it is the same line";
}

TEST(Talk, EndsEachLineOverTheRadioWithAClick) {
    Visit visit;
    auto& service = visit.Get<DialogueService>();
    service.StartDialogue(service.GetDialogueById("dlg_fire"));  // Wick is out of sight
    // Clips are compared by identity below, so this has to be the very asset that the game plays,
    // not a copy with the same sound.
    const auto click = Assets::Load<AudioClip>("Sounds/Interface/RadioEnd");
    const auto isHeard = [&] {
        const auto sources = FindAll<AudioSource>();
        return std::ranges::any_of(sources,
                                   [&](const auto& each) { return each->IsPlaying() && each->Clip() == click; });
    };
    // The wait stops at the first poll at which the click is heard, so the next check looks at the
    // boxes of that moment.
    ASSERT_TRUE(visit.PlayUntil(isHeard, 8));
    EXPECT_TRUE(visit.IsShown("Dialogues/Hero")) << "Juno answers";
}

TEST(Talk, StaysOverItsSpeakerWhileTheCameraMoves) {
    // A bubble that lags one frame behind is farther off the longer a frame lasts, so a slow rate
    // is tried as well as a fast one.
    for (const int framesPerSecond : {30, 144}) {
        SCOPED_TRACE(framesPerSecond);
        Visit visit({.FramesPerSecond = framesPerSecond});
        visit.Hero().SetTo({-2, 0, 9});
        visit.Play(1);
        auto& service = visit.Get<DialogueService>();
        service.StartDialogue(service.GetDialogueById("dlg_fire"));
        visit.Play(1);
        const Ref<RectTransform> bubble = visit.Element("Dialogues/Other");
        const Ref<Transform> speaker = visit.Get<DialogueActorRegister>().GetSpeakerById("Wick")->Owner().Transform();
        TestHand hand = visit.Hand();
        hand.PressKey(SDLK_d);
        const Vector3 start = visit.Hero().GetPosition();
        float farthest = 0;
        // The condition is false each time on purpose: the wait runs its full 0.8 seconds, and the
        // lambda is there to measure at each poll. What counts is the greatest distance on the
        // way, not the one at the end.
        visit.PlayUntil(
            [&] {
                // The bubble lies on a canvas and the speaker in the world, so each is brought to
                // screen pixels by its own camera before they are compared.
                const Vector2 place = ToScreen(bubble->Canvas()->CameraInUse(), bubble->Position());
                const float aside = place.X - Camera::Main()->WorldToScreen(speaker->Position()).X;
                farthest = std::max(farthest, std::abs(aside));  // high up it makes room for the display
                return false;
            },
            0.8);
        hand.ReleaseKey(SDLK_d);
        // Had she not moved, the camera would have had nothing to follow, and the check for one
        // pixel would prove nothing.
        EXPECT_GT(Distance(start, visit.Hero().GetPosition()), 1);
        EXPECT_LT(farthest, 1) << "pixels";
    }
}

TEST(Talk, LeavesHerMaterialsFree) {
    Visit visit;
    // Gives the display something to show, so that there is a place for Wood that the card could
    // cover.
    for (const char* thing : {"Wood", "Scrap", "Panel", "Metal"}) visit.Give(thing, 5);
    visit.Hero().SetTo({-7, 0, 9});  // Wick stands right below them
    visit.Play(1);
    auto& talks = visit.Get<DialogueService>();
    talks.StartDialogue(talks.GetDialogueById("dlg_fire"));
    visit.Play(1);
    const Ref<RectTransform> card = visit.Element("Dialogues/Other/Card");
    // The card's rectangle is tested against a single point, the place of the Wood entry, as seen
    // by the camera of the card's own canvas.
    EXPECT_FALSE(Contains(*card, visit.PlaceOf("Materials/Wood"), card->Canvas()->CameraInUse()));
}

TEST(Talk, GivesTimeToReadAndLeavesOutWhatIsDone) {
    Visit visit;
    Listener reader(visit);
    auto& talks = visit.Get<IDialogueService>();
    const auto done = Assets::Load<DialogueObject>("Dialogues/Lines/line_wake_terminal");
    talks.StartDialogue(Assets::Load<DialogueObject>("Dialogues/Lines/line_press_panels"));
    talks.StartDialogue(done);
    // Taken back while the line before it still has its turn, so it was asked for but must not be
    // said.
    talks.Withdraw(done);
    ASSERT_TRUE(visit.PlayUntil([&] {
        // Called for its side effect: Heard gets its entry when the last letter is there, and the
        // wait ends at that moment.
        reader.Read();
        return !reader.Heard.empty();
    }));
    // Counted from the last letter: after 1.2 seconds the line must still be readable, and after
    // six more the talk must be over.
    visit.Play(1.2);
    EXPECT_EQ(reader.Read(), reader.Heard.back()) << "it is still there";
    visit.Play(6);
    EXPECT_EQ(reader.Heard.size(), 1u);
    EXPECT_FALSE(talks.IsTalking());
}

TEST(Talk, DoesNotFlashUpAfterWindowsForWhoHasHeardIt) {
    Visit visit;
    Listener reader(visit);
    visit.Get<IDialogueService>().StartDialogue(Assets::Load<DialogueObject>("Dialogues/Lines/line_first_defense"));
    ASSERT_TRUE(reader.ReadUntil("Somebody calls for help in Sunder. Pack lightly."));
    visit.Play(1);
    // Makes sure that the pause meets a line that is still up. If it had gone by itself, the last
    // check would hold without the pause having done anything.
    EXPECT_NE(reader.Read(), "");
    {
        // The inner braces bound the life of the pause: it is destroyed before the wait below,
        // which watches what comes back afterwards.
        TalkPause window("a window");
        window.Take();
        visit.Play(1);
    }
    // This wait is meant to fail: for two seconds no letter may turn up. The line had been read to
    // its end, unlike one that is cut off, which comes again.
    EXPECT_FALSE(visit.PlayUntil([&] { return !reader.Read().empty(); }, 2));
}

TEST(Talk, FitsIntoItsBox) {
    Visit visit;
    auto& service = visit.Get<DialogueService>();
    visit.Hero().SetTo({0, 0, 8});  // bubbles are narrower than the radio's box
    visit.Play(1);
    service.StartDialogue(service.GetDialogueById("dlg_fire"));
    visit.Play(1);
    const Ref<RectTransform> box = visit.Element("Dialogues/Other/Text");
    const Ref<Label> text = box->Owner().Get<Label>();
    for (const auto& dialogue : Assets::LoadAll<DialogueObject>("Dialogues")) {
        for (const DialogueReplica& line : dialogue->Replicas()) {
            // The texts are put into the label of a bubble that is really on screen, so its own
            // font and width decide the wrapping. PreferredHeight is what the text would need,
            // Size what the box has.
            text->SetText(line.Text);
            EXPECT_LE(text->PreferredHeight(), box->Size().Y) << line.Text;
        }
    }
}

TEST(Talk, BelongsToEveryTaskThatHasALine) {
    Visit visit;
    const auto talks =
        Assets::Load<DialogueTaskTriggerServiceConfig>(DialogueTaskTriggerServiceConfig::ConfigKey)->BuildMap();
    for (const auto& task : Assets::LoadAll<TaskData>("TaskData")) {
        // Keeps the ID from its first underscore on: "task_stella_joins" gives "_stella_joins" and
        // so "line_stella_joins". An ID without an underscore would make substr throw.
        const std::string line = "line" + task->Id().substr(task->Id().find('_'));
        // Not each task has something to say; only those with a line of the matching name have to
        // be in the config.
        if (!Assets::Exists("Dialogues/Lines/" + line)) continue;
        const auto talk = talks.find(task->Id());
        const auto is = [&line](const Ptr<DialogueObject>& talk) { return talk && talk->Id() == line; };
        // A line may belong to the start or to the end of its task, and either one will do. Both
        // can be null, which the lambda takes for no match.
        const bool isSaid =
            talk != talks.end() && (is(talk->second.OnStartDialogue) || is(talk->second.OnFinishDialogue));
        EXPECT_TRUE(isSaid) << task->Id() << " is missing in Dialogues/DialogueTaskTriggerServiceConfig";
    }
}

}  // namespace
}  // namespace game

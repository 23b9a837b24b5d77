/*
 * Checks texts that appear letter by letter, at three levels. First the frame builder alone is
 * asked for single frames at a given progress and time. Then labels on a test page are shown,
 * hidden and interrupted, and must end with their plain text and no trace of the animation. Last,
 * three windows of the real game are opened by events and watched while their captions move and
 * after they have settled.
 */
#include "game/entities/tools/UpgradeToolEvents.h"
#include "game/home/stations/CraftEvent.h"
#include "game/localization/LocalizationService.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/animation/TextPresets.h"
#include "support/Visit.h"

#include <climits>
#include <cstdlib>

namespace game {
namespace {

TEST(ScrambledLetters, SettleIntoTheText) {
    TextScrambleFrameBuilder frames;
    // A pool of one character makes the scrambled letters predictable.
    frames.Configure("ab de", "#");
    struct {
        // The text has 5 characters, so 0.4 settles 2 of them and 0.8 settles 4. The tail adds up
        // to 3 scrambled characters: "ab" and "###" at 0.4, but a single "#" at 0.8, where just
        // one is left. The decoded form has the full length from the start and keeps the space.
        float Progress;
        std::string Tail, Decoded;
    } const cases[] = {{0, "###", "## ##"}, {0.4f, "ab###", "ab ##"}, {0.8f, "ab d#", "ab d#"}, {1, "ab de", "ab de"}};
    for (const auto& [progress, tail, decoded] : cases) {
        EXPECT_EQ(frames.BuildScrambleTail(progress, progress, 3, 0), tail) << progress;
        EXPECT_EQ(frames.BuildDecode(progress, progress, 0), decoded) << progress;
    }

    frames.Configure("A title of many letters");
    const std::string first = frames.BuildDecode(0, 0, 30);
    // At 30 changes a second a frame lasts about 0.033 seconds, so 0.01 still shows the first
    // letters and 0.04 shows new ones.
    EXPECT_EQ(frames.BuildDecode(0, 0.01f, 30), first);
    EXPECT_NE(frames.BuildDecode(0, 0.04f, 30), first);

    // Whole letters, tags as they are, and no Latin between them.
    frames.Configure("<b>مرحبا</b> بك");
    const std::string frame = frames.BuildDecode(0, 0, 0);
    EXPECT_TRUE(frame.starts_with("<b>") && frame.find("</b> ") != std::string::npos) << frame;
    // Sizes are in bytes. An Arabic letter takes two in UTF-8, so a cut letter or a one-byte
    // replacement would change the sum.
    EXPECT_EQ(frame.size(), std::string("<b>مرحبا</b> بك").size());
    // The search goes byte by byte. The bytes of Arabic letters in UTF-8 lie above the ASCII
    // range, so they can't be taken for Latin ones.
    EXPECT_EQ(frame.find_first_of(TextScrambleFrameBuilder::DefaultPool.substr(0, 36)), std::string::npos) << frame;
}

/// CINDERHOLD_PICTURES names a folder for pictures.
const char* const pictures = std::getenv("CINDERHOLD_PICTURES");

TEST(LetterAnimations, ShowEachTextAndLeaveNothingBehind) {
    Visit visit({.HasPictures = pictures != nullptr, .HasTestScenes = true});
    const Ref<SceneObject> page = Scenes::ActiveContainer().Instantiate(*Assets::Load<SceneObject>("Gallery/Letters"));
    const auto labels = page->GetAllBelow<Label>(Inactive::Include);
    // Plain means the exact text, no limit on the visible characters, and a sample character with
    // neither a colour nor an offset of its own.
    const auto expectPlain = [&](const std::string& text) {
        for (const Ref<Label>& label : labels) {
            SCOPED_TRACE(label->Owner().Name() + ": " + text);
            EXPECT_EQ(label->Text(), text);
            EXPECT_EQ(label->MaxVisibleCharacters(), INT_MAX);
            const CharacterLook look = label->LookOf(1);
            EXPECT_FALSE(look.Color || look.Offset != Vector2::Zero);
        }
    };
    int shown = 0;
    for (const std::string text :
         {"Signal Hill", "مرحبا بك في القلعة", "सिग्नल हिल", "The Production <color=signal>Hall</color>"}) {
        for (const Ref<Label>& label : labels) {
            label->SetText(text);
            // The text is set before the animation starts, and the callback adds to the count when
            // the label has been shown.
            SetActiveWithAnimation(label, Bind([&] { ++shown; }));
        }
        visit.Play(0.25);
        if (pictures) visit.SavePicture(std::filesystem::path(pictures) / Format("letters {0}.png", shown));
        visit.Play(1.5);
        expectPlain(text);
        for (const Ref<Label>& label : labels) SetInactiveWithAnimation(label);
        visit.Play(2);
        EXPECT_FALSE(labels.front()->Owner().IsActive());
        // Hiding must also restore the text, although the labels can't be seen any more.
        expectPlain(text);
    }
    // Four texts on five labels, with one callback each: a missing or doubled callback changes the
    // sum.
    EXPECT_EQ(shown, 4 * 5);

    // A newer text, and an end in the middle.
    for (const Ref<Label>& label : labels) {
        label->SetText("An old text");
        SetActiveWithAnimation(label);
    }
    visit.Play(0.3);
    for (const Ref<Label>& label : labels) label->SetText("A new and longer text");
    visit.Play(0.1);
    // Switching the page off cuts the animations short. No frame runs before the check, so they
    // have to clean up at that very moment and keep the newer text.
    page->SetActive(false);
    expectPlain("A new and longer text");
}

TEST(LetterAnimations, LiveInThreeWindowsOfTheGame) {
    Visit player({.HasPictures = pictures != nullptr});
    const auto take = [&](std::string_view name) {
        if (pictures) player.SavePicture(std::filesystem::path(pictures) / (std::string(name) + ".png"));
    };
    const auto text = [&](std::string_view label) { return player.TextOf(label); };
    const auto isMoving = [&](std::string_view label) {
        // A settled letter has no colour of its own, so a colour on this one shows that the
        // animation is still running.
        return player.Element(label)->Owner().Get<Label>()->LookOf(2).Color.has_value();
    };

    player.Get<IMessagingService>().Publish(CraftEvent::OnFeatureUnlocked());
    ASSERT_TRUE(player.PlayUntil([&] { return player.IsShown("FeatureUnlockWindow/Content/Info"); }));
    player.Play(0.4);
    EXPECT_TRUE(isMoving("FeatureUnlockWindow/Content/Info"));
    take("feature");
    player.Play(1);
    EXPECT_FALSE(isMoving("FeatureUnlockWindow/Content/Info"));
    player.CloseNews();

    Localization::Instance()->SetLanguages(GameLanguage::German);
    for (const int level : {2, 3}) {
        player.GiveCutter(level);
        EventHolder<UpgradeToolEvents::OnResultShow>::CallEvent({});
        // Asked for after the language has changed, so the expected caption is the German one for
        // this level.
        const std::string last = Localization::Text("tool.level", "", level);
        std::set<std::string> seen;
        // Each poll puts the current caption into the set and then asks whether the final one is
        // among them. When the wait ends, the set holds the different wrong captions and the right
        // one.
        EXPECT_TRUE(
            player.PlayUntil([&] { return seen.insert(text("ToolResult/Content/Level")), seen.contains(last); }));
        EXPECT_GT(seen.size(), 10u) << "wrong letters before the right ones";
        take(Format("cutter {0}", level));
        player.Play(3);
        EXPECT_EQ(text("ToolResult/Content/Level"), last);
        player.Press("ToolResult/Content/Continue");
        player.Play(1);
    }

    auto& levels = player.Get<ICharacterLevelSystem>();
    // Exactly the experience that is called for, enough to bring up the perk panel.
    levels.AddExperience(levels.TargetExperience());
    ASSERT_TRUE(player.PlayUntil([&] { return player.IsShown("PerkPanel/Title/Caption"); }));
    player.Play(0.15);
    EXPECT_TRUE(isMoving("PerkPanel/Title/Caption"));
    take("perks");
    player.Play(1);
    EXPECT_FALSE(isMoving("PerkPanel/Title/Caption"));
}

}  // namespace
}  // namespace game

/*
 * Watches which clip the hero's portrait plays while she rests, walks, cuts, is hurt and talks.
 * The test does something in the game and Expect lets time run until the animator reports the clip
 * or the limit is over. Each wait begins where the one before it ended, so the order of the lines
 * is the order in which the faces must come.
 */
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/loot/LootableController.h"
#include "game/story/dialogues/DialogueObject.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/ui/portrait/UIFlipbookAnimator.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

using Clip = PlayerEmotionClipId;

/// CINDERHOLD_PICTURES names a folder for a picture of each face.
class HeroPortrait : public testing::Test {
protected:
    /// Her face shows it within that time.
    void Expect(Clip clip, double seconds) {
        const std::string name(NameOf(clip));
        EXPECT_TRUE(Player.PlayUntil([&] { return Find<UIFlipbookAnimator>()->IsPlaying(clip); }, seconds)) << name;
        if (Pictures) Player.SavePicture(std::filesystem::path(Pictures) / (name + ".png"));
    }

    static inline const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");
    Visit Player{{.Size = {1280, 720}, .HasPictures = Pictures != nullptr}};
};

TEST_F(HeroPortrait, ShowsHowSheIsAndThenHerselfAgain) {
    // The limits are the longest waits allowed: PlayUntil stops as soon as the clip is seen.
    Expect(Clip::Blink, 4.5);
    Expect(Clip::Idle, 1);
    Expect(Clip::IdleAction, 8.5);
    Expect(Clip::Idle, 3);

    Player.GiveCutter();
    const Ref<LootableController> sapling = Player.Standing("Sapling").front();
    bool isOutOfBreath = false;
    Player.WalkTo(sapling->Owner().Transform().Position(), 1.5f, [&] {
        // Gathered over the whole walk, since the face may have changed again by the time she
        // arrives.
        isOutOfBreath |= Find<UIFlipbookAnimator>()->IsPlaying(Clip::Moving);
        // The reference is tested first, as a felled sapling may be gone altogether.
        return !sapling || sapling->IsDestroyed();
    });
    EXPECT_TRUE(isOutOfBreath);
    Expect(Clip::LootHit, 3);
    EXPECT_TRUE(Player.PlayUntil([&] { return !sapling || sapling->IsDestroyed(); }, 15));
    Expect(Clip::Idle, 2);

    Player.Hero().ApplyDamage({.Damage = 5});
    Expect(Clip::Damaged, 0.2);
    Expect(Clip::Idle, 2);
}

TEST_F(HeroPortrait, SpeaksUntilHerLineEndsOrIsHidden) {
    auto& talks = Player.Get<IDialogueService>();
    talks.StartDialogue(Assets::Load<DialogueObject>("Dialogues/Lines/line_fix_magpie"));
    Expect(Clip::Talk, 2);
    talks.HideDialogue();
    Expect(Clip::Idle, 0.5);
    talks.StartDialogue(Assets::Load<DialogueObject>("Dialogues/Lines/line_fix_magpie"));
    Expect(Clip::Talk, 2);
    Player.Hero().ApplyDamage({.Damage = 5});
    Expect(Clip::Damaged, 0.2);
    // Being hurt only interrupts the line. She goes back to talking, and rests when it ends by
    // itself.
    Expect(Clip::Talk, 1.5);
    Expect(Clip::Idle, 15);
}

}  // namespace
}  // namespace game

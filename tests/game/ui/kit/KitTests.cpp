/*
 * Plays the kit's gallery pages through a Visit, by pressing elements by name and letting time
 * run. Kit opens the page in its constructor and runs the whole round at three screen sizes;
 * KitOnce fixes one size for what doesn't depend on it. Open can be called again after the page is
 * destroyed, and the coins stay with the player, not with the page. Waits are measured against the
 * page's animations, so changing a delay in the kit can move a check to the wrong side of it.
 */
#include "engine/audio/AudioListener.h"
#include "game/economy/resources/EarlyCoinCounter.h"
#include "game/save/ISettingsService.h"
#include "game/ui/kit/LevelProgress.h"
#include "game/ui/kit/LevelScore.h"
#include "game/ui/kit/SettingsPanels.h"
#include "game/ui/kit/TutorialHints.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

/// The kit's page over the camp. CINDERHOLD_PICTURES names a folder for pictures.
class Kit : public testing::TestWithParam<Vector2Int> {
protected:
    // The default is evaluated only when no size is passed. KitOnce passes one, as its tests are
    // TEST_F and have no parameter for GetParam to return.
    explicit Kit(Vector2Int size = GetParam())
        : Player({.Size = size, .HasPictures = Pictures != nullptr, .HasTestScenes = true}) {
        Open();
    }
    void Open() {
        Page = Scenes::ActiveContainer().Instantiate(*Assets::Load<SceneObject>("Gallery/Kit"));
        Player.Play(0.5);
    }
    void Touch() {
        Player.Press("Kit/Ground");
        Player.Play(0.3);
    }
    int Coins() { return Player.Get<EarlyCoinCounter>().Coins(); }
    void SavePicture(std::string_view name) {
        if (!Pictures) return;
        const Vector2Int size = Player.Get<Screen>().Size();
        Player.SavePicture(std::filesystem::path(Pictures) / Format("{0} {1}x{2}.png", name, size.X, size.Y));
    }

    static inline const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");
    Visit Player;
    Ref<SceneObject> Page;
};

TEST_P(Kit, IsAGameOfOneMinute) {
    ASSERT_TRUE(Player.IsShown("Figure/Hand"));
    // Kept to be compared half a second later: the hand must have moved more than 20 from here.
    const Vector2 hand = Player.PlaceOf("Figure/Hand");
    Player.Play(0.5);
    EXPECT_GT(Distance(hand, Player.PlaceOf("Figure/Hand")), 20) << "it draws";
    SavePicture("hint");
    Touch();
    EXPECT_FALSE(Player.IsShown("Figure"));
    Touch();
    EXPECT_FALSE(Player.IsShown("Revive/Content"));
    Touch();

    // Ten seconds run, and after four of them she may say no.
    Player.Play(3);
    // Touch plays 0.3 seconds itself, so this looks 3.3 seconds after the third touch and the next
    // check 5.3 seconds after it, with the button coming up between them.
    EXPECT_FALSE(Player.IsShown("Revive/Content/NoThanks"));
    Player.Play(2);
    SavePicture("revive");
    EXPECT_EQ(Player.TextOf("Timer/Seconds"), "6");
    Player.Press("Revive/Content/NoThanks");
    Player.Play(1);
    EXPECT_FALSE(Player.IsShown("Revive/Content"));

    Player.Play(1.5);
    SavePicture("score");
    EXPECT_EQ(Coins(), 0);
    // The plain 100 is paid without a press. The video then brings the reward to three times that,
    // so it adds 200 and the count stops at 300.
    EXPECT_TRUE(Player.PlayUntil([&] { return Coins() == 100; }, 4));
    Player.Press("Reward/Content/Video");
    EXPECT_TRUE(Player.PlayUntil([&] { return Coins() == 300; }, 6));
    SavePicture("paid");
    EXPECT_FALSE(Player.IsShown("Reward/Content/NoThanks"));
    Player.Press("Reward/Content/Restart");
    Player.Play(1);
    EXPECT_TRUE(Player.IsShown("Figure")) << "from the start";
    EXPECT_EQ(Coins(), 300);
}
INSTANTIATE_TEST_SUITE_P(Screens, Kit,
                         testing::Values(Vector2Int{1920, 1080}, Vector2Int{1440, 1080}, Vector2Int{2520, 1080}));

class KitOnce : public Kit {
protected:
    KitOnce() : Kit({1920, 1080}) {}
};

TEST_F(KitOnce, PaysWhoLeavesInTheMiddle) {
    for (const double seconds : {0.3, 1.5, 2.6}) {  // before the count, in it, and while the coins fly
        // Coins carry over from one turn of the loop to the next, so each payment is measured from
        // its own start: from 0 to 100, then to 200, then to 300.
        const int before = Coins();
        for (int i = 0; i < 3; ++i) Touch();
        Player.Play(4.5);
        Player.Press("Revive/Content/NoThanks");
        EXPECT_TRUE(Player.PlayUntil([&] { return Player.IsShown("Reward/Content"); }, 2));
        Player.Play(seconds);
        // The page goes with the reward still under way. The 100 has to arrive in the next two
        // seconds without the widgets that were showing it.
        DestroyNow(*Page);
        Player.Play(2);
        EXPECT_EQ(Coins(), before + 100) << seconds;
        Open();
    }
}

TEST_F(KitOnce, SwitchesSoundAndVibrationAndHasNoFourthStage) {
    const auto& settings = Player.Get<ISettingsService>();
    // Vibration is compared with what it was, while sound is expected to be on at the start, since
    // one press must turn it off.
    const bool wasVibrating = settings.IsVibration();
    Player.Press("Settings/Gear");
    Player.Play(0.5);
    SavePicture("settings");
    Player.Press("Settings/Sound");
    Player.Press("Settings/Vibration");
    EXPECT_FALSE(settings.SoundEnabled());
    EXPECT_EQ(AudioListener::Volume(), 0);
    EXPECT_NE(settings.IsVibration(), wasVibrating);
    Player.Press("Settings/Sound");
    EXPECT_EQ(AudioListener::Volume(), 1);
    // With the press below that makes three without a Play between them: close, open, close. An
    // odd number from an open panel must leave it closed, whatever movement each press cut short.
    for (int i = 0; i < 2; ++i) Player.Press("Settings/Gear");  // closed, and opened in the middle of that
    Player.Press("Settings/Gear");
    Player.Play(0.5);
    EXPECT_FALSE(Player.IsShown("Settings/Sound"));

    // What isn't there is ignored.
    for (const int stage : {0, 3, 4}) Page->Get<StageProgress>()->EndStage(stage);
    for (const int level : {-1, 0, 2}) Page->Get<TutorialController>()->ShowTutorial(level);
    // A lemniscate with its foci 100 from the centre reaches 100 times the root of two, or 141.4,
    // to each side, and half of 100, or 50, upwards.
    const std::vector<Vector2> figure = BernoulliLemniscate::GeneratePoint({}, 100);
    const auto [left, right] = std::ranges::minmax(figure, {}, &Vector2::X);
    EXPECT_NEAR(left.X, -141.4f, 0.5f);
    EXPECT_NEAR(right.X, 141.4f, 0.5f);
    EXPECT_NEAR(std::ranges::max(figure, {}, &Vector2::Y).Y, 50, 0.5f);
}

TEST_F(KitOnce, HasMoreHintsABonusAndASettingsPanel) {
    // The constructor has opened the full page already. It is taken away first, so the parts page
    // is the one in Page and on the screen.
    DestroyNow(*Page);
    Page = Scenes::ActiveContainer().Instantiate(*Assets::Load<SceneObject>("Gallery/KitParts"));
    Player.Play(0.1);
    const auto settings = Page->Get<BaseSettingsUI>();
    settings->Init();
    const auto hints = Page->GetAllBelow<TutorialItem>();
    for (const Ref<TutorialItem>& hint : hints) hint->Play();
    const Ref<UILevelScoreBonus> score = Page->Get<UILevelScoreBonus>();
    score->SetScore(40);
    // 40 times 2.5 is the 100 that Total must end on.
    score->SetBonus(2.5f);
    score->AnimateScore(0);
    const auto text = [&](std::string_view label) { return Player.TextOf(label); };
    Player.Play(0.5);
    // Half a second falls close to the moment a letter appears, so either of two neighbouring
    // lengths will do.
    EXPECT_THAT(text("Type/Typed"), testing::AnyOf("Drag ", "Drag t"));
    SavePicture("parts");
    const Ref<RectTransform> hand = Player.Element("Hold/Hand");
    EXPECT_LT(hand->LocalScale().X, 0.9f) << "it presses";
    Player.Play(2);
    EXPECT_EQ(text("Bonus"), "2.5");
    EXPECT_EQ(text("Total"), "100");
    EXPECT_EQ(Coins(), 0) << "it only shows";
    // Stopped in the middle of a press or not, the hand must get its full size back at once: no
    // time is played before the scale is read.
    for (const Ref<TutorialItem>& hint : hints) hint->Stop();
    EXPECT_EQ(hand->LocalScale().X, 1);

    Player.Press("KitParts/Gear");
    Player.Play(0.6);
    SavePicture("panel");
    EXPECT_FALSE(Player.IsShown("Holder/Privacy"));
    Player.Press("Holder/Sound");
    EXPECT_EQ(AudioListener::Volume(), 0);
    Player.Press("Holder/Sound");
    Player.Press("Holder/Close");
    Player.Play(0.6);
    EXPECT_FALSE(settings->IsOpened());
    Player.Press("KitParts/Gear");
    // Asked without a Play after the press, so the panel counts as opened from the start of its
    // movement, not from the end.
    EXPECT_TRUE(settings->IsOpened());
}

}  // namespace
}  // namespace game

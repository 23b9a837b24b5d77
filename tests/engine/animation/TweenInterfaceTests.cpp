/*
 * Checks tweens on images, rectangles, labels, single characters and effects. Frames of 0.1
 * seconds and linear easing make the value after each frame easy to tell, and some tests change
 * the object in the middle of a tween to see what it keeps.
 */
#include "TweenFixture.h"
#include "engine/animation/EffectTweener.h"
#include "engine/animation/TextAnimator.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Font.h"
#include "engine/interface/graphics/Effects.h"

namespace engine {
namespace {

class InterfaceTweens : public TweenFixture {
protected:
    /// Each text that the label shows while it is typed in so many frames.
    std::vector<std::string> Typed(const std::string& text, int frames, TypeOptions options = {}) {
        // Gives each frame an equal share of the characters: one per frame if there are as many
        // frames as characters.
        Tween::TypeText(Text, text, frames * 0.1f, options).SetEase(Ease::Linear);
        std::vector<std::string> shown;
        for (int i = 0; i < frames; ++i) {
            World.Frame(0.1);
            shown.push_back(Text->Text());
        }
        return shown;
    }
    using Texts = std::vector<std::string>;

    Ref<Label> Text = World.Spawn<Label>("Label");
};

TEST_F(InterfaceTweens, FadeAndTintWithoutGettingInEachOthersWay) {
    const Ref<Image> image = World.Spawn<Image>("Image");
    Tween::Fade(image, 0, 1).SetEase(Ease::Linear);
    World.Frame(0.5);
    // The tween writes only the alpha, so the red set half way stays while the alpha goes on to
    // 0.25.
    image->SetColor({1, 0, 0, image->Alpha()});
    World.Frame(0.25);
    EXPECT_EQ(image->Color(), (Color{1, 0, 0, 0.25f}));
}

TEST_F(InterfaceTweens, MoveARectangleAtASpeedThatANewAimKeeps) {
    const Ref<RectTransform> rect = World.Spawn<RectTransform>("Marker");
    TweenOf<Vector2> move = Tween::AnchoredMoveAtSpeed(rect, {100, 0}, 100);
    World.Frame(0.5);
    EXPECT_EQ(rect->AnchoredPosition(), Vector2(50, 0));
    // The new way is 30 long and takes 0.3 seconds at the same speed of 100: 10 after the first
    // 0.1.
    move.ChangeEnd({50, 30});
    World.Frame(0.1);
    EXPECT_EQ(rect->AnchoredPosition(), Vector2(50, 10));
    World.Frame(0.2);
    EXPECT_FALSE(move.IsAlive());
    EXPECT_FLOAT_EQ(NewSequence().Append(Tween::AnchoredMoveAtSpeed(rect, {50, 0}, 60)).Duration(), 0.5f);
}

TEST_F(InterfaceTweens, TypeWholeCharactersInsideWholeTags) {
    EXPECT_EQ(Typed("<b>ab</b>cd", 4), (Texts{"<b>a</b>", "<b>ab</b>", "<b>ab</b>c", "<b>ab</b>cd"}));
    // What the old text holds beyond that point stays, with its look.
    Text->SetText("1<i>23</i>4");
    EXPECT_EQ(Typed("abc", 3), (Texts{"a<i>23</i>4", "ab<i>3</i>4", "abc"}));
    // An accent belongs to its letter.
    Text->SetText("");
    // Four characters in two frames, as the letter and its accent count as one and the tag is
    // plain text here.
    EXPECT_EQ(Typed("e\u0301<x>", 2, {.RichText = false}), (Texts{"e\u0301<", "e\u0301<x>"}));
}

TEST_F(InterfaceTweens, ScrambleWhatIsNotTypedYet) {
    const Texts shown = Typed("<b>a b</b>", 3, {.Scramble = Scramble::Custom, .ScrambleCharacters = "#"});
    // The space is shown as it is; only the letter is replaced.
    EXPECT_EQ(shown, (Texts{"<b>a #</b>", "<b>a #</b>", "<b>a b</b>"}));
}

TEST_F(InterfaceTweens, AnimateSingleCharactersUntilTheirOwnerLetsGo) {
    Text->SetFont(New<Font>());
    Text->SetText("a b");
    auto text = New<TextAnimator>(Text);
    EXPECT_EQ(text->Count(), 3);
    EXPECT_FALSE(text->IsVisible(1));
    const Tween wave = NewSequence().Append(text->Offset(0, {0, 10}, 0.1f)).Append(Turn(A, 1, 1));
    text->Fade(2, 0.5f, 0.1f);
    World.Frame(0.1);
    EXPECT_EQ(Text->LookOf(0).Offset, Vector2(0, 10));
    EXPECT_EQ(Text->LookOf(2).Offset, Vector2::Zero);
    EXPECT_EQ(text->ColorOf(2).A, 0.5f);
    // Puts the characters back and kills the whole sequence, although that also moves a dial.
    text = nullptr;
    EXPECT_EQ(Text->LookOf(0).Offset, Vector2::Zero);
    EXPECT_FALSE(wave.IsAlive());
}

TEST_F(InterfaceTweens, RunAnEffectUnscaledAndAgainFromItsEnd) {
    const Ref<EffectTweener> flash = World.Spawn<EffectTweener>("Flash");
    const Ref<GraphicEffect> effect = flash->Owner().Add<GraphicEffect>();
    flash->SetDuration(0.2f);
    int ends = 0;
    flash->OnCompleted.Add(Bind([&] {
        // Play from within the completion starts over: the rate is still 1 in this frame and 0.5
        // after the next.
        if (++ends == 1) flash->Play();
    }));
    Clock::SetTimeScale(0);
    flash->Play();
    World.Frame(0.1);
    EXPECT_FLOAT_EQ(effect->TransitionRate(), 0.5f);
    World.Frame(0.1);
    EXPECT_EQ(effect->TransitionRate(), 1);
    World.Frame(0.1);
    EXPECT_FLOAT_EQ(effect->TransitionRate(), 0.5f);
    // Also ends the running play: a second later the rate is still 0 and no completion was told.
    flash->SetTime(0);
    World.Frame(1);
    EXPECT_EQ(effect->TransitionRate(), 0);
    EXPECT_EQ(ends, 1);
}

}  // namespace
}  // namespace engine

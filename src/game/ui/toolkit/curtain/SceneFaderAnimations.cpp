/*
 * Each curtain here fills in the steps that BaseSceneFaderAnimation runs: Build, where there is
 * one, prepares the pieces once and is followed by Place(false), Create gives the tween towards
 * shown or hidden, and Place sets an end state without a tween. Play finishes the previous tween
 * before it calls Create. It then hangs the caller's callback on what Create returns, so the
 * longest part of a sequence decides when that callback comes.
 */
#include "engine/screen/Screen.h"
#include "game/ui/toolkit/curtain/SceneFaderAnimation.h"

// The kinds of curtain that content can choose from. Only content names them.

namespace game {

namespace {

// Serves as scale and fill amount, too, which go from 0 to 1 just the same.
float AlphaOf(bool isShown) { return isShown ? 1 : 0; }

/// One group fades over everything.
class FaderBlackScreenAnimation final : public BaseSceneFaderAnimation {
    Tween Create(bool isShown) override {
        // At the start of the game it covers everything already: nobody waits for that.
        const bool isThere = _content->Alpha() == AlphaOf(isShown);
        return Tween::Fade(_content, AlphaOf(isShown), isThere ? 0 : _fadeTime).SetEase(_fadeEase);
    }
    void Place(bool isShown) override { _content->SetAlpha(AlphaOf(isShown)); }

    Ref<CanvasGroup> _content;
    float _fadeTime = 0.5f;
    Ease _fadeEase = Ease::Unset;

public:
    REFLECT_DERIVED(FaderBlackScreenAnimation, BaseSceneFaderAnimation, _content, _fadeTime, _fadeEase)
};
REGISTER_TYPE(FaderBlackScreenAnimation);

/// Rings grow and fade side by side.
class FaderCircleAnimation final : public BaseSceneFaderAnimation {
public:
    struct Ring {
        Ref<Image> Image;
        float ShowScaleSize = 1;
        float HideScaleSize = 0;
        float ShowScaleDuration = 0;
        float HideScaleDuration = 0;
        float ShowFadeDuration = 0;
        float HideFadeDuration = 0;
        bool ShowFadeOut = false;  // only flares up
        Ease ScaleEase = Ease::Unset;
        Ease FadeEase = Ease::Unset;
        REFLECT(Ring, Image, ShowScaleSize, HideScaleSize, ShowScaleDuration, HideScaleDuration, ShowFadeDuration,
                HideFadeDuration, ShowFadeOut, ScaleEase, FadeEase)
    };

private:
    Tween Create(bool isShown) override {
        Sequence rings = NewSequence();
        for (const Ring& ring : _rings) {
            Transform& transform = ring.Image->Owner().Transform();
            if (isShown) {
                // A flaring ring goes to 1 and back within ShowFadeDuration: at 0.6 it takes 0.3
                // up, and the second Yoyo loop takes 0.3 down. Without the halving the two loops
                // would last 1.2.
                Tween fade = Tween::Fade(ring.Image, 1, ring.ShowFadeDuration / (ring.ShowFadeOut ? 2 : 1));
                if (ring.ShowFadeOut) fade.SetLoops(2, LoopType::Yoyo);
                rings.Join(Tween::Scale(transform, ring.ShowScaleSize, ring.ShowScaleDuration).SetEase(ring.ScaleEase))
                    .Join(fade.SetEase(ring.FadeEase));
            } else {
                // The scale starts from ShowScaleSize whatever it is just then. The fade starts
                // from the alpha the ring has, so one that has flared up and gone stays unseen.
                rings
                    .Join(Tween::Scale(transform, ring.HideScaleSize, ring.HideScaleDuration)
                              .From(Vector3::One * ring.ShowScaleSize)
                              .SetEase(ring.ScaleEase))
                    .Join(Tween::Fade(ring.Image, 0, ring.HideFadeDuration).SetEase(ring.FadeEase));
            }
        }
        return rings;
    }
    void Place(bool isShown) override {
        for (const Ring& ring : _rings) {
            ring.Image->Owner().Transform().SetLocalScale(Vector3::One * (isShown ? ring.ShowScaleSize : 0));
            ring.Image->SetAlpha(AlphaOf(isShown));
        }
    }

    std::vector<Ring> _rings;

public:
    REFLECT_DERIVED(FaderCircleAnimation, BaseSceneFaderAnimation, AS(_rings, "AnimationItems"))
};
REGISTER_TYPE(FaderCircleAnimation);

/// Things pop in one after another.
class FaderLogosScaleAnimation final : public BaseSceneFaderAnimation {
    Tween Create(bool isShown) override {
        const float duration = isShown ? _itemAppearTime : _itemHideTime;
        Sequence pops = NewSequence();
        pops.AppendInterval(duration);  // also without any
        for (size_t i = 0; i < _items.size(); ++i) {
            // The first item waits one delay, too: with 0.1 and a duration of 1, three items start
            // at 0.1, 0.2 and 0.3, and the sequence ends at 1.3. Hiding keeps the same order.
            pops.Insert(static_cast<float>(i + 1) * _itemAnimationDelay,
                        Tween::Scale(_items[i], AlphaOf(isShown), duration).SetEase(_itemAnimationEase));
        }
        return pops;
    }
    void Place(bool isShown) override {
        for (const Ref<Transform>& item : _items) item->SetLocalScale(Vector3::One * AlphaOf(isShown));
    }

    std::vector<Ref<Transform>> _items;
    float _itemAppearTime = 1;
    float _itemHideTime = 1;
    float _itemAnimationDelay = 0.1f;
    Ease _itemAnimationEase = Ease::InOutCubic;

public:
    REFLECT_DERIVED(FaderLogosScaleAnimation, BaseSceneFaderAnimation, _items, _itemAppearTime, _itemHideTime,
                    _itemAnimationDelay, _itemAnimationEase)
};
REGISTER_TYPE(FaderLogosScaleAnimation);

/// A picture that is wider than the screen drifts sideways behind a spinner and a text with running dots.
class FaderScrollingAnimation final : public BaseSceneFaderAnimation {
public:
    void OnUpdate() override {
        // Goes on through both fades until the picture is fully transparent, so the drift doesn't
        // halt while the curtain leaves.
        if (_fadeImage->Alpha() <= 0) return;
        // Not by tweens: the change of scenes ends those.
        constexpr float Fades = 20;
        // The cap ends the drift: with a _fadeTime of 0.5 it takes 10 seconds, and then the
        // picture rests at its far end.
        _elapsed = std::min(_elapsed + Clock::UnscaledDelta(), Fades * _fadeTime);
        RectTransform& picture = *RectOf(*_fadeImage);
        // The width that the parent can't show, or 0 if the picture is no wider. With 2400 in a
        // parent of 1920 it is 480: halfway through, the picture is 240 left of _start and the
        // spinner stands at -240 degrees. With nothing hidden both stay still.
        const float hidden = std::max(picture.Size().X - picture.ParentRect()->Size().X, 0.f);
        const float way = _elapsed / (Fades * _fadeTime) * hidden;
        picture.SetAnchoredPosition(_start - Vector2{way, 0});
        _loadingCircle->Owner().Transform().SetLocalEulerAngles({0, 0, -way});
        // Goes from 0 to 3 and round again: at speed 1, a time of 5.2 gives 5, which wraps to one
        // dot.
        const int dots = Wrap(FloorToInt(Clock::UnscaledTime() * _dotsSpeed), 4);
        _loadingText->SetText(_loadingTextStr + std::string(dots, '.'));
    }

private:
    // OnUpdate counts each position from here instead of adding to the last one, so the drift
    // starts over once _elapsed is 0.
    void Build() override { _start = RectOf(*_fadeImage)->AnchoredPosition(); }
    Tween Create(bool isShown) override {
        // Not when hiding: the picture would jump back while it can still be seen.
        if (isShown) _elapsed = 0;
        const float alpha = AlphaOf(isShown);
        Sequence fades = NewSequence();
        fades.Join(Tween::Fade(_fadeImage, alpha, _fadeTime).SetEase(_fadeEase))
            .Join(Tween::Fade(_loadingCircle, alpha, _fadeTime).SetEase(_fadeEase))
            .Join(Tween::Fade(_loadingTextCanvas, alpha, _fadeTime).SetEase(_fadeEase));
        return fades;
    }
    void Place(bool isShown) override {
        _fadeImage->SetAlpha(AlphaOf(isShown));
        _loadingCircle->SetAlpha(AlphaOf(isShown));
        _loadingTextCanvas->SetAlpha(AlphaOf(isShown));
    }

    float _fadeTime = 0.5f;
    Ease _fadeEase = Ease::Unset;
    Ref<Image> _fadeImage;
    Ref<Image> _loadingCircle;
    Ref<CanvasGroup> _loadingTextCanvas;
    Ref<Label> _loadingText;
    std::string _loadingTextStr = "Loading";
    float _dotsSpeed = 1;
    Vector2 _start;
    float _elapsed = 0;

public:
    REFLECT_DERIVED(FaderScrollingAnimation, BaseSceneFaderAnimation, _fadeTime, _fadeEase, _fadeImage, _loadingCircle,
                    _loadingTextCanvas, _loadingText, _loadingTextStr, _dotsSpeed)
};
REGISTER_TYPE(FaderScrollingAnimation);

/// Clouds close in from both sides. They stand in content where they cover the screen, and go to x = 0.
class FaderCloudAnimation final : public BaseSceneFaderAnimation {
    void Build() override {
        // Has to come before the first Place, which moves the clouds to x = 0 and so loses where
        // they covered the screen. BuildOnce keeps that order.
        for (const auto* parts : {&_leftParts, &_rightParts}) {
            for (const Ref<Image>& cloud : *parts)
                _clouds.push_back({RectOf(*cloud), RectOf(*cloud)->AnchoredPosition().X});
        }
    }

private:
    struct CloudStartPos {
        Ref<RectTransform> Cloud;
        float StartPosX;
    };

    Tween Create(bool isShown) override {
        // The fades take the upper limit, so the sequence has this length however the clouds'
        // random times fall: with limits of 0.5 and 1, a cloud may arrive after 0.7, but the
        // callback comes after 1.
        const float longest = _minMaxMoveTime.Y;
        Sequence moves = NewSequence();
        moves.Join(Tween::Fade(_bgImage, AlphaOf(isShown), longest))
            .Join(Tween::Fade(_loadingText, AlphaOf(isShown), longest));
        for (const CloudStartPos& cloud : _clouds) {
            const float duration = Random::Shared().Range(_minMaxMoveTime.X, longest);
            moves.Join(Tween::AnchoredMoveX(cloud.Cloud, isShown ? cloud.StartPosX : 0, duration));
        }
        return moves;
    }
    void Place(bool isShown) override {
        _bgImage->SetAlpha(AlphaOf(isShown));
        _loadingText->SetAlpha(AlphaOf(isShown));
        for (const CloudStartPos& cloud : _clouds) {
            cloud.Cloud->SetAnchoredPosition({isShown ? cloud.StartPosX : 0, cloud.Cloud->AnchoredPosition().Y});
        }
    }

    Vector2 _minMaxMoveTime;
    std::vector<Ref<Image>> _leftParts;
    std::vector<Ref<Image>> _rightParts;
    Ref<Image> _bgImage;
    Ref<CanvasGroup> _loadingText;
    std::vector<CloudStartPos> _clouds;

public:
    REFLECT_DERIVED(FaderCloudAnimation, BaseSceneFaderAnimation, _minMaxMoveTime, _leftParts, _rightParts, _bgImage,
                    _loadingText)
};
REGISTER_TYPE(FaderCloudAnimation);

/// One cover comes in from its side and gives way to a second one, which leaves on the other side. Both stand in
/// content where they cover the screen.
class FaderUpToDownAnimation final : public BaseSceneFaderAnimation {
    void Build() override {
        // Read before BuildOnce calls Place(false), which puts both covers at their target
        // heights.
        _upImageStartY = _upImage->AnchoredPosition().Y;
        _downImageStartY = _downImage->AnchoredPosition().Y;
    }

private:
    Tween Create(bool isShown) override {
        Sequence move = NewSequence();
        // One cover moves for half of _animationTime, then Place swaps them. After showing, the
        // second cover stands in for the first. After hiding, the first is back at its target
        // height, switched on for the next time.
        move.Append(isShown ? Tween::AnchoredMoveY(_upImage, _upImageStartY, _animationTime / 2)
                            : Tween::AnchoredMoveY(_downImage, _downImageTargetY, _animationTime / 2))
            .AppendCallback(Bind(this, [=, this] { Place(isShown); }));
        return move;
    }
    void Place(bool isShown) override {
        _upImage->SetAnchoredPosition({_upImage->AnchoredPosition().X, isShown ? _upImageStartY : _upImageTargetY});
        _downImage->SetAnchoredPosition(
            {_downImage->AnchoredPosition().X, isShown ? _downImageStartY : _downImageTargetY});
        // Off while the curtain is shown, or the first cover would still hide the screen when the
        // second one leaves.
        _upImage->Owner().SetActive(!isShown);
    }

    Ref<RectTransform> _upImage;
    Ref<RectTransform> _downImage;
    float _animationTime = 0;
    float _upImageTargetY = 0;
    float _downImageTargetY = 0;
    float _upImageStartY = 0;
    float _downImageStartY = 0;

public:
    REFLECT_DERIVED(FaderUpToDownAnimation, BaseSceneFaderAnimation, _upImage, _downImage, _animationTime,
                    _upImageTargetY, _downImageTargetY)
};
REGISTER_TYPE(FaderUpToDownAnimation);

/// Squares fill the screen in batches, one a frame.
class SquareFaderAnimation : public BaseSceneFaderAnimation {
    void Build() override {
        const Vector2Int screen = Screen::Current()->Size();
        // The grid is made once, for the size the screen has now. With 1920 by 1080 and 100 pixels
        // a square that is 19 columns and 11 rows, and a coefficient of 0.25 gives 2.75, rounded
        // to 3 squares a batch.
        const int columns = RoundToInt(static_cast<float>(screen.X) / _partCountCoef);
        const int rows = RoundToInt(static_cast<float>(screen.Y) / _partCountCoef);
        // At least 1, because Create divides by it.
        _partsPerIteration = std::max(RoundToInt(_partsPerIterationCoef * static_cast<float>(rows)), 1);
        for (int row = 0; row < rows; ++row) {
            const Ref<SceneObject> line = Instantiate(*_row, {.Parent = _partParent});
            line->SetActive(true);
            for (int column = 0; column < columns; ++column) {
                // Neighbouring rows start one template apart: of two templates, row 0 begins with
                // the second and row 1 with the first, which makes a chessboard.
                const size_t kind = static_cast<size_t>(column + (row % 2 == 0 ? 1 : 0)) % _squares.size();
                _parts.push_back(Instantiate(*_squares[kind], {.Parent = line}));
                _parts.back()->Owner().SetActive(true);
            }
        }
    }

protected:
    // Called by each Create on _parts itself. The squares keep their places on the screen and only
    // their turns change, so an index in _parts says nothing about row or column afterwards.
    virtual void Order(std::vector<Ref<Image>>& parts) const = 0;

private:
    Tween Create(bool isShown) override {
        Order(_parts);
        Sequence fades = NewSequence();
        fades.Join(Tween::Fade(_loadingText, AlphaOf(isShown), 0.3f));
        constexpr float Frame = 1.f / 60;
        for (size_t i = 0; i < _parts.size(); ++i) {
            // Rounds up, so the first square is alone in batch 0: with 3 a batch, indexes 1 to 3
            // fall in batch 1 and 4 to 6 in batch 2. Of 209 squares the last starts at 70 / 60 and
            // is done after about 1.27 seconds.
            const size_t batch = (i + _partsPerIteration - 1) / _partsPerIteration;
            fades.Insert(static_cast<float>(batch) * Frame, Tween::Fade(_parts[i], AlphaOf(isShown), 0.1f));
        }
        return fades;
    }
    void Place(bool isShown) override {
        _loadingText->SetAlpha(AlphaOf(isShown));
        for (const Ref<Image>& part : _parts) part->SetAlpha(AlphaOf(isShown));
    }

    std::vector<Ref<Image>> _squares;  // templates, used in turn
    Ref<SceneObject> _row;             // template of a row
    Ref<SceneObject> _partParent;
    float _partsPerIterationCoef = 0.25f;
    float _partCountCoef = 100;  // pixels along a square's side
    Ref<CanvasGroup> _loadingText;
    std::vector<Ref<Image>> _parts;
    size_t _partsPerIteration = 1;

public:
    REFLECT_DERIVED(SquareFaderAnimation, BaseSceneFaderAnimation, _squares, _row, _partParent, _partsPerIterationCoef,
                    _partCountCoef, _loadingText)
};

// Shuffled anew for each direction, so the squares needn't leave in the order in which they came.
class FaderRandomSquareAnimation final : public SquareFaderAnimation {
    void Order(std::vector<Ref<Image>>& parts) const override { Random::Shared().Shuffle(parts); }

public:
    REFLECT_DERIVED(FaderRandomSquareAnimation, SquareFaderAnimation)
};
REGISTER_TYPE(FaderRandomSquareAnimation);

/// Around a point that is elsewhere each time.
class FaderWaveSquareAnimation final : public SquareFaderAnimation {
    void Order(std::vector<Ref<Image>>& parts) const override {
        const Vector2Int screen = Screen::Current()->Size();
        Vector2 center;
        center.X = Random::Shared().Range(0.f, static_cast<float>(screen.X));
        center.Y = Random::Shared().Range(0.f, static_cast<float>(screen.Y));
        // Nearest first, so the change spreads outwards from center. Hiding draws a new point and
        // also begins beside it.
        std::ranges::sort(parts, {},
                          [&](const Ref<Image>& part) { return Distance(RectOf(*part)->ScreenPoint(), center); });
    }

public:
    REFLECT_DERIVED(FaderWaveSquareAnimation, SquareFaderAnimation)
};
REGISTER_TYPE(FaderWaveSquareAnimation);

/// Bands fill across the screen, from both sides in turn.
class FaderWaveAnimation final : public BaseSceneFaderAnimation {
    void Build() override {
        // A fraction counts as a whole band: 4.2 gives 5.
        for (int i = 0; i < CeilToInt(_waveCount); ++i) {
            const size_t kind = static_cast<size_t>(i) % _waves.size();
            const Ref<Image> band = Instantiate(*_waves[kind], {.Parent = _waveParent});
            // Create and Place work on the fill amount, so each band becomes a filled picture
            // whatever its template was.
            band->SetType(ImageType::Filled);
            // The side goes with the template, not with the band: with two templates, bands 0, 2
            // and 4 fill from the right, 1 and 3 from the left.
            band->SetFillFromRight(kind % 2 == 0);
            band->Owner().SetActive(true);
            _parts.push_back(band);
        }
    }

private:
    Tween Create(bool isShown) override {
        Sequence fills = NewSequence();
        fills.Join(Tween::Fade(_loadingText, AlphaOf(isShown), _animationTime));
        for (const Ref<Image>& part : _parts) {
            // Bands and text share one duration, so they all end together.
            fills.Join(Tween::Fill(part, AlphaOf(isShown), _animationTime).SetEase(Ease::Linear));
        }
        return fills;
    }
    void Place(bool isShown) override {
        _loadingText->SetAlpha(AlphaOf(isShown));
        for (const Ref<Image>& part : _parts) part->SetFillAmount(AlphaOf(isShown));
    }

    std::vector<Ref<Image>> _waves;  // templates, used in turn
    Ref<SceneObject> _waveParent;
    float _animationTime = 0;
    float _waveCount = 0;
    Ref<CanvasGroup> _loadingText;
    std::vector<Ref<Image>> _parts;

public:
    REFLECT_DERIVED(FaderWaveAnimation, BaseSceneFaderAnimation, _waves, _waveParent, _animationTime, _waveCount,
                    _loadingText)
};
REGISTER_TYPE(FaderWaveAnimation);

}  // namespace

}  // namespace game

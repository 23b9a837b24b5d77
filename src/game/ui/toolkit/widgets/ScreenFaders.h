#pragma once

namespace game {

/// Fades something in or out as the game configuration says, in game time.
class Fader {
public:
    virtual ~Fader() = default;
    void FadeIn(Callback onComplete = {}) { Fade(1, std::move(onComplete)); }
    void FadeOut(Callback onComplete = {}) { Fade(0, std::move(onComplete)); }

protected:
    virtual Tween CreateTween(float alpha, float seconds) = 0;

private:
    void Fade(float alpha, Callback onComplete);
    Tween _fadeTween;
};

class GroupFader final : public Fader {
public:
    explicit GroupFader(Ref<CanvasGroup> group) : _group(std::move(group)) {}

private:
    Tween CreateTween(float alpha, float seconds) override { return Tween::Fade(_group, alpha, seconds); }
    Ref<CanvasGroup> _group;
};

class ImageFader final : public Fader {
public:
    explicit ImageFader(Ref<Image> image) : _image(std::move(image)) {}

private:
    Tween CreateTween(float alpha, float seconds) override;
    Ref<Image> _image;
};

/// Darkens the screen with an image that fills it, in game time. While nothing is dark its object is off.
class BaseScreenFader : public Component {
public:
    virtual void FadeIn(float value, float duration, EaseFunction curve);
    virtual void FadeOut(float duration, EaseFunction curve);
    void ToDefault();

    // As the game configuration says for guidance.
    void FadeScreenIn();
    void FadeScreenOut();

    void FillUnset() override;

private:
    Ref<Image> _fadeImage;
    Tween _fadeTween;

public:
    DECLARE_REFLECTION(BaseScreenFader)
};

class FadeScreen final : public BaseScreenFader {
public:
    REFLECT_DERIVED(FadeScreen, BaseScreenFader)
};

}  // namespace game

#pragma once

namespace game {

/// A short message: fades in, stays for a moment and fades out, in real time. Shown again it begins anew.
class UIInformerBaseMessage : public Component {
public:
    /// With what it shows already.
    void Show() { PlaySequence(); }
    void Show(std::string_view text, const Ptr<Sprite>& icon = {});

    void OnWake() override;
    void FillUnset() override;

protected:
    void PlaySequence();
    static void Fill(const Ref<Label>& label, std::string_view text);
    /// Without a picture to show the image takes no room.
    static void Fill(const Ref<Image>& image, const Ptr<Sprite>& icon);

private:
    void Hide();

    Ref<CanvasGroup> _canvasGroup;
    Ref<Transform> _content;  // unfolds
    Optional<Label> _label;
    Optional<Image> _icon;
    float _fadeInDuration = 0.15f;
    float _shownDuration = 1.2f;
    float _fadeOutDuration = 0.2f;
    float _scaleInDuration = 0.25f;
    Ease _scaleInEase = Ease::OutBack;
    Tween _sequence;

public:
    DECLARE_REFLECTION(UIInformerBaseMessage)
};

/// Tells that one thing is made of another.
class UIInformerConvertMessage final : public UIInformerBaseMessage {
public:
    void Show(std::string_view fromName, const Ptr<Sprite>& fromIcon, std::string_view toName,
              const Ptr<Sprite>& toIcon);

private:
    Ref<Label> _nameFrom;
    Ref<Label> _nameTo;
    Ref<Image> _iconFrom;
    Ref<Image> _iconTo;
    Ref<RectTransform> _layoutRoot;

public:
    DECLARE_REFLECTION(UIInformerConvertMessage, UIInformerBaseMessage)
};

}  // namespace game

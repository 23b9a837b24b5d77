#pragma once

namespace game {

class IPlotJournalService;
class UIJournalChapter;

/// Juno's journal. It opens at the chapter that pays something, else at the one in which she writes.
class JournalUI final : public Component {
public:
    void Construct(Container& container, IPlotJournalService& journal, IMessagingService& messages,
                   Optional<SoundHandler> sounds);

    void Show();
    void Hide();

    void OnWake() override;
    DECLARE_REFLECTION(JournalUI)

private:
    /// One in each frame, so that the window doesn't falter when it comes.
    Task<> FillAsync();
    Task<> ShowPriorityChapterAsync();
    /// What unfolds at the lower edge must be read, and claimed.
    Task<> KeepInSightAsync(Ref<UIJournalChapter> unfolding);
    Ref<UIJournalChapter> PriorityChapter() const;
    void HandleClaim(const Ref<UIJournalChapter>& claimed);

    Ptr<UIJournalChapter> _chapterPrefab;
    Ref<RectTransform> _layout;
    Ref<SceneObject> _content;
    Ref<BaseButton> _closeButton;
    Ref<ScrollView> _scrollRect;
    float _scrollSpeed = 2000;  // units a second
    Ease _scrollEase = Ease::InOutSine;
    float _scrollingAnimationDelay = 0.15f;
    int _autoScrollChapterIndexThreshold = 5;  // those up to here are in sight anyway
    Ptr<AudioClip> _openSound;

    Container* _container = nullptr;
    IPlotJournalService* _journal = nullptr;
    IMessagingService* _messages = nullptr;
    Ref<SoundHandler> _sounds;
    std::vector<Ref<UIJournalChapter>> _chapters;
    Tween _scrollAnimation;
    double _sessionStartTime = 0;
    bool _isShown = false;
};

}  // namespace game

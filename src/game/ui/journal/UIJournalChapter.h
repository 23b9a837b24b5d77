#pragma once

#include "game/lootbox/rewards/IRewardPrefabCreatorService.h"
#include "game/ui/journal/OpenClosePreset.h"

namespace game {

class IPlotJournalService;
class IPurchaseExploseVisualizationService;
class UIStageText;
struct ChapterData;

/// A chapter of the journal: its title, and below it, when it is unfolded, its lines and what it pays.
class UIJournalChapter final : public Component {
public:
    struct Services : Dependencies {
        Ref<IPlotJournalService> Journal;
        Ref<IRewardPrefabCreatorService> Icons;
        Ref<IPurchaseExploseVisualizationService> Burst;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Container& container, Services services) {
        _container = &container;
        _services = std::move(services);
    }

    void Initialize(const ChapterData& chapter);
    /// As it is now, in the player's language.
    void Refresh();

    // Nothing while it already moves.
    void Open();
    /// Without having been asked: a tap that comes a moment later was meant to do the same.
    void OpenByItself();
    void Close();
    /// At once.
    void FoldUp();

    bool IsUnfolding() const { return _openClosePreset.IsOpen() && _openClosePreset.IsAnimationPlaying(); }

    bool HasUnclaimedReward() const;
    bool IsChapterInProcess() const;
    Event<> OnUnfold;
    Event<> OnRewardClaimed;

    void OnWake() override;
    void OnDestroy() override;
    DECLARE_REFLECTION(UIJournalChapter)

private:
    enum class Look { Closed, Active, Completed };
    void SetLook(Look look);
    void SetTitle();
    void Toggle();
    void ShakeLock();
    void Claim();

    OpenClosePreset _openClosePreset;
    Ref<Image> _image;
    Color _closedColor;
    Color _activeColor;
    Color _completedColor;
    Ref<SceneObject> _closedIcon;
    Ref<SceneObject> _activeIcon;
    Ref<SceneObject> _completedIcon;
    Ref<SceneObject> _arrow;

    Ref<Label> _headliner;
    Color _headlinerPrefixColor;
    std::string _headlinerPrefixSeparator = ":";
    Ref<BaseButton> _button;
    float _lockShakeDuration = 0.4f;
    float _lockShakeStrength = 15;
    int _lockShakeVibrato = 20;

    Ptr<UIStageText> _stagePrefab;
    Ref<SceneObject> _tasksContent;
    Ref<SceneObject> _rewardParent;
    Ptr<BaseUIRewardPrefab> _rewardPrefab;
    Ref<SceneObject> _claimedEffect;
    Ref<BaseButton> _claimRewardButton;
    Ref<SceneObject> _redDotIndicator;
    Ptr<AudioClip> _openSound;
    Ptr<AudioClip> _lockedSound;

    Container* _container = nullptr;
    Services _services;
    const ChapterData* _chapter = nullptr;
    std::vector<Ref<UIStageText>> _stageTexts;
    Tween _lockShakeTween;
    double _staysOpenUntil = 0;
};

}  // namespace game

#pragma once

#include "game/core/Ticks.h"

namespace game {

enum class PlayerEmotionClipId { Idle, LootHit, Damaged, IdleAction, Moving, Talk, Blink };
REFLECT_ENUM(PlayerEmotionClipId, Idle, LootHit, Damaged, IdleAction, Moving, Talk, Blink)

/// Pictures on one sheet, from left to right and from the top row down.
class FlipbookClip final : public Asset {
public:
    PlayerEmotionClipId ClipId = PlayerEmotionClipId::Idle;
    Ptr<Sprite> Texture;
    int Columns = 3;
    int Rows = 3;
    float Fps = 12;
    bool Loop = true;                               // else it stops on its last picture
    bool IgnoreSelfTransitionWhilePlaying = false;  // asked for again it goes on instead of beginning anew
    DECLARE_REFLECTION(FlipbookClip)
};

/// Plays clips by moving an image's window over their sheets. Between two pictures nothing is drawn anew.
class UIFlipbookAnimator final : public Component {
public:
    void Construct(IMessagingService& messagingService) { _messagingService = &messagingService; }

    /// Nothing for a clip that isn't there.
    void PlayClip(PlayerEmotionClipId clipId);
    /// The picture stays.
    void Stop() { _isPlaying = false; }
    bool IsPlaying(PlayerEmotionClipId clipId) const {
        return _isPlaying && _activeClip && _activeClip->ClipId == clipId;
    }
    void ReturnToDefault() { PlayClip(_defaultClipId); }
    /// One that doesn't loop has come to its end.
    Event<PlayerEmotionClipId> ClipCompleted;

    void OnWake() override;
    void OnStart() override;
    DECLARE_REFLECTION(UIFlipbookAnimator)

private:
    void Tick(const TickData& tick);
    void ShowFrame(int frame);

    Ref<RawImage> _rawImage;
    std::vector<Ptr<FlipbookClip>> _clips;
    PlayerEmotionClipId _defaultClipId = PlayerEmotionClipId::Idle;
    bool _useUnscaledTime = false;
    bool _playOnStart = true;

    IMessagingService* _messagingService = nullptr;
    Subscriptions _subscriptions;
    std::map<PlayerEmotionClipId, Ptr<FlipbookClip>> _clipById;
    Ptr<FlipbookClip> _activeClip;
    float _elapsed = 0;
    int _currentFrame = 0;
    bool _isPlaying = false;
};

}  // namespace game

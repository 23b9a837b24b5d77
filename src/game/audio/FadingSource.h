#pragma once

namespace game {

/// A source whose clip changes through silence. However often that is interrupted, it comes back to the volume that the
/// designer gave it.
class FadingSource final : public Object {
public:
    explicit FadingSource(const Ref<AudioSource>& source);

    /// Nothing if it has the clip, or is on the way to it. In game time.
    void ChangeTo(const Ptr<AudioClip>& clip, float secondsDown, float secondsUp);
    void ChangeAtOnce(const Ptr<AudioClip>& clip);
    /// What a change was on the way to comes at once.
    void FinishChange();
    void Stop();

private:
    void FadeUp();
    void PlayWanted();

    Ref<AudioSource> _source;
    float _volume = 1;
    Ptr<AudioClip> _wanted;
    float _secondsUp = 0;
    Tween _fade;
};

}  // namespace game

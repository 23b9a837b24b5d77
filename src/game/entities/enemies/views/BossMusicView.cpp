#include "game/audio/MusicController.h"
#include "game/audio/SoundHandler.h"
#include "game/entities/enemies/model/GeneralEnemyView.h"

namespace game {

/// A boss who comes with a wave brings the tune of boss fights. Those at home get it from their place.
class BossMusicView final : public GeneralEnemyView {
public:
    void Construct(Optional<SoundHandler> sounds) { _sounds = sounds; }
    void OnSubscribeEvents() override {
        Play(BackgroundMusicTypes::BossFight);
        subscriptions.Add(Model->OnDead, Bind(this, [this] { Play(BackgroundMusicTypes::Raid); }));
    }

private:
    void Play(BackgroundMusicTypes type) {
        if (_sounds) _sounds->MusicController().ChangeBackgroundMusic(type, false);
    }

    Ref<SoundHandler> _sounds;
    REFLECT(BossMusicView)
};
REGISTER_TYPE(BossMusicView);

}  // namespace game

/*
 * Listens to what the sound handler's sources really play while a Visit runs the game. The fixture
 * reads clip and volume from the sources by name, and the mixer level from their groups. Fades
 * take time, so the tests let the game play on before they expect a final value, and check at once
 * where a change has to be settled without waiting. Two of them also restart the game to see what
 * the save has kept.
 */
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "game/audio/AudioPitchCache.h"
#include "game/audio/MusicController.h"
#include "game/audio/OneTimeAudioTrigger.h"
#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/core/SceneMessages.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/messaging/IMessagingService.h"
#include "game/save/ISettingsService.h"
#include "support/Visit.h"

namespace game {
namespace {

/// A visit with an ear on the sound handler's sources.
class Sound : public testing::Test {
protected:
    SoundHandler& Handler() { return _visit.Get<SoundHandler>(); }
    // The name must belong to an object below the handler that carries an AudioSource, as both
    // results are used without a check.
    AudioSource& Source(std::string_view name) { return *Handler().Owner().FindBelow(name)->Get<AudioSource>(); }
    /// The clip and its volume; "-" when it is silent.
    std::string Heard(std::string_view name) {
        const AudioSource& source = Source(name);
        return source.IsPlaying()
                   ? std::string(source.Clip()->Name()) + " " + Format("{0:F2}", source.Settings().Volume)
                   : "-";
    }
    // Takes a prefix so that several sources of one kind can be counted together. Each child whose
    // name fits must have an AudioSource.
    int CountPlaying(std::string_view prefix) {
        int count = 0;
        Handler().Owner().ForEachChild([&](SceneObject& child) {
            if (child.Name().starts_with(prefix)) count += child.Get<AudioSource>()->IsPlaying() ? 1 : 0;
        });
        return count;
    }
    // Sets her down at once instead of walking, then plays long enough for the surroundings to
    // fade over completely. Less would catch the old clip or a volume on its way.
    void Place(Vector3 position) {
        _visit.Hero().Owner().Transform().SetPosition(position);
        _visit.Play(4);
    }

    Visit _visit;
};

TEST_F(Sound, SurroundingsFollowTheHero) {
    EXPECT_EQ(Heard("Music"), "Calm 0.60");
    _visit.Play(4);
    EXPECT_EQ(Heard("WeatherAmbient"), "Wind 0.35");
    Place({-50, 0, 0});
    EXPECT_EQ(Heard("WeatherAmbient"), "Greenhouse 0.35");
    // Back and forth within one fade: the last one counts.
    const AmbientSounds& ambient = Handler().Config().AmbientSounds;
    Handler().PlayAmbient(ambient.GetAmbientSound(AmbientType::OutdoorDefault));
    _visit.Play(0.5);
    Handler().PlayAmbient(ambient.GetAmbientSound(AmbientType::IndoorDefault));
    // An ambient with nothing in it neither stops nor replaces the one asked for just before:
    // Greenhouse is still expected.
    Handler().PlayAmbient({});
    _visit.Play(4);
    EXPECT_EQ(Heard("WeatherAmbient"), "Greenhouse 0.35");
    Place({-20, 0, 0});
    EXPECT_EQ(Heard("WeatherAmbient"), "Wind 0.35");
}

TEST_F(Sound, SomethingGrowlsAtTheBreachOnceInASave) {
    const auto growls = [this] {
        _visit.Hero().Owner().Transform().SetPosition({68, 0, -12});
        // Looked up again on each call, because the restart between the two calls builds the scene
        // anew.
        const Ref<AudioSource> hole = Find<OneTimeAudioTrigger>()->Owner().GetBelow<AudioSource>();
        return _visit.PlayUntil([&] { return hole->IsPlaying(); }, 1);
    };
    EXPECT_TRUE(growls());
    _visit.ComeBack();
    EXPECT_FALSE(growls());
}

TEST_F(Sound, MusicComesBackToItsVolumeHoweverOftenItChanges) {
    MusicController& music = Handler().MusicController();
    music.ChangeBackgroundMusic(BackgroundMusicTypes::BossFight, false);
    _visit.Play(0.5);
    EXPECT_LT(Source("Music").Settings().Volume, 0.5f);
    music.ChangeBackgroundMusic(BackgroundMusicTypes::Raid, false);
    _visit.Play(0.3);
    music.ChangeBackgroundMusic(BackgroundMusicTypes::General, false);
    _visit.Play(0.3);
    // Each change so far came before the last one had settled. The volume must climb back to the
    // clip's own 0.60, not to whatever lower level the fades were caught at.
    music.ChangeBackgroundMusic(BackgroundMusicTypes::BossFight, false);
    _visit.Play(3);
    EXPECT_EQ(Heard("Music"), "Boss 0.60");

    // A video in the middle of a change, while the player turns the volume.
    const Ptr<MixerGroup> mixer = Source("Music").Settings().Group;
    music.ChangeBackgroundMusic(BackgroundMusicTypes::General, false);
    music.FadeMusicOut(-1);
    // Read without any play in between: the change of clips is finished on the spot, at full
    // volume, and the fade out then shows in the mixer group alone.
    EXPECT_EQ(Heard("Music"), "Calm 0.60");
    _visit.Play(1.1);
    EXPECT_LE(mixer->Volume(), -80);
    music.FadeMusicIn(0);
    _visit.Play(0.5);
    music.SetMusicVolume(0.1f, true);
    _visit.Play(1);
    // The volume was turned halfway through the fade in, so the fade has to end at the new level
    // and not at the one it first headed for.
    EXPECT_NEAR(mixer->Volume(), -30, 0.01);

    // A change of scenes in the middle of both.
    music.ChangeBackgroundMusic(BackgroundMusicTypes::Raid, false);
    music.FadeMusicOut(-1);
    music.ChangeBackgroundMusic(BackgroundMusicTypes::BossFight, false);
    _visit.Play(0.5);
    _visit.Get<IMessagingService>().Publish(SceneUnloadingMessage());
    _visit.Get<IMessagingService>().Publish(SceneLoadedMessage());
    // Again nothing is played after the messages. The last clip asked for and the player's own
    // level must both be there as soon as the scene is loaded, although a change and a fade out
    // were still under way.
    EXPECT_EQ(Heard("Music"), "Boss 0.60");
    EXPECT_NEAR(mixer->Volume(), -30, 0.01);
}

TEST_F(Sound, VolumesHoldAfterARestartAndThroughChangesOfScenes) {
    MusicController& music = Handler().MusicController();
    const auto level = [this] { return Source("Interface").Settings().Group->Volume(); };
    music.SetSoundVolume(0.1f, true);
    music.SetMusicToggle(false);
    _visit.Get<IMessagingService>().Publish(SceneUnloadingMessage());
    EXPECT_EQ(level(), -80);
    music.SetSoundVolume(0.5f, true);
    // While scenes change the group stays silent, even when the player turns the volume. The new
    // value is kept and applied once the scene is loaded: -12.04 belongs to the 0.5 set here, not
    // to the 0.1 from before.
    EXPECT_EQ(level(), -80);
    _visit.Get<IMessagingService>().Publish(SceneLoadedMessage());
    EXPECT_NEAR(level(), -12.04, 0.01);
    _visit.ComeBack();
    EXPECT_NEAR(level(), -12.04, 0.01);
    EXPECT_EQ(Source("Music").Settings().Group->Volume(), -80);
}

TEST_F(Sound, ACrowdOfHitsStaysClear) {
    const Ptr<AudioData> hit = Handler().Config().MeleeHits.GetNext();
    const Vector3 place = _visit.Hero().GetPosition();
    for (int i = 0; i < 20; ++i) Handler().PlayPlayerMeleeWeaponHitBody(hit, place);
    // The twenty hits come without any play between them, so they fall into one moment and a
    // single source sounds.
    EXPECT_EQ(CountPlaying("Squad"), 1);
    for (int i = 0; i < 20; ++i) Handler().PlayLootables(hit, place, true, false);
    EXPECT_EQ(CountPlaying("Lootables"), 8);  // the oldest gave way

    std::set<float> pitches;
    for (int i = 0; i < 10; ++i) pitches.insert(AudioPitchCache::Get(0.8f, 1.1f));
    // A set keeps equal values once, so its size tells how many different pitches ten draws gave.
    EXPECT_GT(pitches.size(), 5u);
    EXPECT_GE(*pitches.begin(), 0.8f);

    // What one play sets up doesn't reach the next, and what is missing is silent.
    const auto loud = New<AudioData>();
    loud->AudioClip = hit->AudioClip;
    loud->Loop = true;
    loud->Volume = 0.2f;
    for (int i = 0; i < 8; ++i) Handler().PlayUI(loud);
    EXPECT_EQ(CountPlaying("Interface"), 1) << "two rewards at once sound like one";
    // Now time passes between the plays, so each one counts. Sixteen of them are meant to come
    // round to the source that the loud one used, which must have lost its loop and its 0.2.
    for (int i = 0; i < 16; ++i) {
        _visit.Play(0.1);
        Handler().PlayUI(hit->AudioClip);
    }
    EXPECT_FALSE(Source("Interface").Settings().Loop);
    EXPECT_EQ(Source("Interface").Settings().Volume, 1);
    // No data, data without a clip and no clip at all: there is nothing to compare here, the calls
    // just have to return.
    Handler().PlayShoot({}, place);
    Handler().PlayShoot(New<AudioData>(), place);
    Handler().PlayUI(Ptr<AudioClip>());
    Handler().PlayRangeWeaponReload({}, place);
}

}  // namespace
}  // namespace game

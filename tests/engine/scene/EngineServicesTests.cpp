/*
 * Builds a container with the engine's services in headless mode and lets it create one object
 * that asks for them through its constructor, so a service without a binding shows up as a failed
 * creation. The same services are then checked against real content: volumes set on the injected
 * mixer must reach a mixer group loaded as an asset.
 */
#include "engine/assets/AssetStore.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/device/ApplicationInfo.h"
#include "engine/device/Device.h"
#include "engine/http/HttpClient.h"
#include "engine/input/Input.h"
#include "engine/phone/DesktopStore.h"
#include "engine/phone/IAttribution.h"
#include "engine/phone/IHaptics.h"
#include "engine/phone/INotifications.h"
#include "engine/phone/IPhoneBridge.h"
#include "engine/phone/IWebView.h"
#include "engine/scene/Application.h"
#include "engine/scene/EngineServices.h"
#include "engine/scene/ProjectSettings.h"
#include "engine/screen/Screen.h"
#include "support/TestWorld.h"

namespace engine {
namespace {

// The constructor's parameters are the actual check, since the container has to resolve each of
// them; only the two that the test reads later are kept.
struct Needs : Object {
    Needs(Input&, AudioMixer& mixer, HttpClient&, Device&, ApplicationInfo info, IHaptics&, INotifications&, IAdverts&,
          IStore&, IWebView&, IAttribution&, IPhoneBridge&)
        : Mixer(mixer), Info(std::move(info)) {}
    AudioMixer& Mixer;
    ApplicationInfo Info;
};

TEST(EngineServices, AreThereForEveryFeatureWithTheirContent) {
    AssetStore::Current().AddRoot("content");
    AssetStore::Current().AddRoot("build/content");
    Screen screen;
    TestWorld world([&](Container& container) {
        container.Bind<Screen>().Instance(screen);
        BindEngineServices(container, {.Headless = true}, *Assets::Load<ProjectSettings>("project/Settings"));
    });
    const Ptr<Needs> needs = ProjectContainer().Create<Needs>();
    EXPECT_EQ(needs->Info.ProductName, "Cinderhold");
    EXPECT_GT(needs->Info.StartedAt, 1'700'000'000);

    // The two volumes differ so that the gain read below tells which of them the group follows.
    EXPECT_TRUE(needs->Mixer.SetFloat("musicVolume", -6));
    EXPECT_TRUE(needs->Mixer.SetFloat("soundVolume", -20));
    const auto radio = Assets::Load<MixerGroup>("Mixer/Radio");
    ASSERT_TRUE(radio);
    // Decibels become a factor as 10^(dB / 20): -20 gives 0.1, where the music's -6 would give
    // about 0.5.
    EXPECT_FLOAT_EQ(radio->Gain(), 0.1f);

    const auto prices = Assets::Load<StorePrices>("Configs/StorePrices");
    ASSERT_TRUE(prices);
    EXPECT_EQ(prices->Prices.at("gems_1"), Decimal::From(0.99));

    const auto music = Assets::Load<AudioClip>("Sounds/Music/Calm");
    ASSERT_TRUE(music);
    EXPECT_EQ(music->Channels(), 2);
    EXPECT_GT(music->Length(), 30);
}

}  // namespace
}  // namespace engine

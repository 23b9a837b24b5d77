/*
 * Fills a container with the services that the engine itself offers to features. Input, sound,
 * HTTP and device data come first, then the desktop classes behind the interfaces for what only a
 * phone has. The start options decide whether an audio device is opened, which adverts play and
 * how purchases end; the project settings supply the product's name, identifier and version.
 */
#include "engine/scene/EngineServices.h"

#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioMixer.h"
#include "engine/container/Container.h"
#include "engine/device/ApplicationInfo.h"
#include "engine/device/Device.h"
#include "engine/http/HttpClient.h"
#include "engine/input/Input.h"
#include "engine/phone/AdvertCards.h"
#include "engine/phone/DesktopNotifications.h"
#include "engine/phone/DesktopPhone.h"
#include "engine/phone/DesktopStore.h"
#include "engine/scene/Application.h"
#include "engine/scene/ProjectSettings.h"
#include "engine/time/DateTime.h"

namespace engine {

namespace {

// Binds one class behind IAdverts for the chosen case, so features ask for the interface and need
// not know how adverts end in this run. There is no default case: a value without its own case
// would leave IAdverts unbound.
void BindAdverts(Container& container, AdvertPlay play) {
    switch (play) {
        case AdvertPlay::Reward:
            container.Bind<IAdverts>().To<DesktopAdverts>().Single();
            break;
        case AdvertPlay::Show:
            container.Bind<IAdverts>().To<AdvertCards>().Single();
            break;
        case AdvertPlay::Fail:
            container.Bind<IAdverts>().To<FailingAdverts>().Single();
            break;
    }
}

}  // namespace

void BindEngineServices(Container& container, const StartOptions& options, const ProjectSettings& settings) {
    container.Bind<Input>().ToSelf().Eager();
    container.Bind<AudioMixer>().ToSelf().Single();
    // An output that is already current takes the sound, so no device is bound beside it.
    const bool isHeardElsewhere = AudioOutput::Current() != nullptr;  // by a test
    if (!options.Headless && !isHeardElsewhere) container.Bind<AudioDevice>().ToSelf().Eager();
    container.Bind<HttpClient>().ToSelf().Single();
    container.Bind<Device>().ToSelf().Single();
    // The instance is built during binding, so StartedAt is the moment of this call and not that
    // of the first use.
    container.Bind<ApplicationInfo>().Instance(ApplicationInfo{.Version = settings.Version,
                                                               .ProductName = settings.ProductName,
                                                               .Identifier = settings.Identifier,
                                                               .StartedAt = DateTime::UtcNow().UnixSeconds(),
                                                               .AskedScene = options.AskedScene});

    // What only a phone has
    container.Bind<IHaptics>().To<DesktopHaptics>().Single();
    // One binding names both types, so the interface and the concrete class are served together.
    container.Bind<INotifications, DesktopNotifications>().To<DesktopNotifications>().Single();
    BindAdverts(container, options.Adverts);
    container.Bind<IStore>().To<DesktopStore>().Single();
    // Set on the class, not on an object, so no store has to exist yet.
    DesktopStore::UseOutcome(options.Purchases);
    container.Bind<IWebView>().To<DesktopWebView>().Single();
    container.Bind<IAttribution>().To<DesktopAttribution>().Single();
    container.Bind<IPhoneBridge>().To<DesktopPhoneBridge>().Single();
}

}  // namespace engine

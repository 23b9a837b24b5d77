/*
 * Turns pairs of game messages into blocker keywords: a keyword goes into the shared
 * OfferSystemGeneralData when something begins and is taken out when it ends. The start step that
 * initializes the bound modules is here, too. A module only subscribes in Initialize; from then on
 * the messages drive it.
 */
#include "game/core/SceneMessages.h"
#include "game/guidance/TutorialEvents.h"
#include "game/raids/towerdefense/TowerDefenseRaidEvents.h"
#include "game/shop/offers/OffersUIProvider.h"
#include "game/shop/offers/modules/BaseOfferModule.h"
#include "game/ui/UIEvents.h"

// When no offer may come by itself.

namespace game {

void OfferModules::Initialize() {
    // Read outside the try, so an exception from here ends the start instead of being logged like
    // one from a module.
    _config.Settings();  // without them the game doesn't start
    for (IOfferModule& module : _modules) {
        try {
            module.Initialize();
        } catch (const std::exception& exception) {
            Log::Exception(exception);  // the others still work
        }
    }
}

namespace {

/// From the first message to the second.
template <class Begin, class End>
class BlockerModule : public BaseOfferModule {
public:
    BlockerModule(const Services& services, std::string_view key) : BaseOfferModule(services), _key(key) {}
    void Initialize() override {
        Hear<Begin>(Bind(this, [this] { services.Data.AddBlockerKeyWord(_key); }));
        Hear<End>(Bind(this, [this] { services.Data.RemoveBlockerKeyWord(_key); }));
    }

private:
    // A view, not a copy: the characters must outlive the module, since the listeners read them at
    // each message.
    std::string_view _key;
};

struct TutorialBlockerModule final
    : BlockerModule<TutorialEvents::OnTutorialMaskShown, TutorialEvents::OnTutorialMaskHidden> {
    explicit TutorialBlockerModule(const Services& services)
        : BlockerModule(services, OfferSystemGeneralData::Tutorial) {}
};

// Covers the whole change of scene: the block is lifted when the fade has gone, not when the new
// scene has loaded.
struct SceneUpdateBlockerModule final : BlockerModule<SceneUnloadingMessage, OnFadeHidedMessage> {
    explicit SceneUpdateBlockerModule(const Services& services)
        : BlockerModule(services, OfferSystemGeneralData::Loading) {}
};

/// Of a defense raid: its enemies are after the ship, not after her.
struct WaveBlockerModule final : BlockerModule<TDWaveStartedBroadcast, TDWaveCompletedBroadcast> {
    explicit WaveBlockerModule(const Services& services) : BlockerModule(services, OfferSystemGeneralData::Wave) {}
    void Initialize() override {
        BlockerModule::Initialize();
        // Blocks from the announcement on, before the base's listener adds the same keyword at the
        // wave's start.
        Hear<TDWaveAnnouncedBroadcast>(
            Bind(this, [this] { services.Data.AddBlockerKeyWord(OfferSystemGeneralData::Wave); }));
        // A scene can go before its wave is completed. Without this the keyword would stay until
        // some later wave's end.
        Hear<SceneUnloadingMessage>(
            Bind(this, [this] { services.Data.RemoveBlockerKeyWord(OfferSystemGeneralData::Wave); }));
    }
};

/// Who leaves the display leaves its offers, too.
class DisplayBlockerModule final : public BaseOfferModule {
public:
    DisplayBlockerModule(const Services& services, OffersUIProvider& windows)
        : BaseOfferModule(services), _windows(windows) {}
    void Initialize() override {
        Hear<InGameUIStateChangedMessage>(Bind(this, [this](const InGameUIStateChangedMessage& message) {
            if (message.IsActive) return services.Data.RemoveBlockerKeyWord(OfferSystemGeneralData::InGameUI);
            // The keyword concerns offers still to come, so windows that are already open have to
            // be closed here.
            _windows.CloseAllWindows();
            services.Data.AddBlockerKeyWord(OfferSystemGeneralData::InGameUI);
        }));
    }

private:
    OffersUIProvider& _windows;
};

}  // namespace

void BindBlockerModules(Container& container) {
    container.Bind<IOfferModule>().To<TutorialBlockerModule>().Single();
    container.Bind<IOfferModule>().To<SceneUpdateBlockerModule>().Single();
    container.Bind<IOfferModule>().To<WaveBlockerModule>().Single();
    container.Bind<IOfferModule>().To<DisplayBlockerModule>().Single();
}

}  // namespace game

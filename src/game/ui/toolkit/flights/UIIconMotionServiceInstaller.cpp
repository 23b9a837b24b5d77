/*
 * Binds the flight configs, the icon service and the players into the container. Configs come from
 * assets and are read eagerly, while the service and the players are single instances behind their
 * interfaces, so callers need to know only the interface.
 */
#include "game/ui/toolkit/flights/UIIconMotionServiceInstaller.h"

#include "game/ui/toolkit/flights/MotionConfigs.h"
#include "game/ui/toolkit/flights/MotionPlayers.h"
#include "game/ui/toolkit/flights/UIIconMotionService.h"

namespace game {

namespace {

/// Read at once: a fault in it ends the start, instead of being told by each of the many who fly something.
template <class Config>
void BindConfig(Container& container, const std::string& name) {
    // FlickToUIMotionConfig, for one, is read from Configs/Flights/FlickToUIMotionConfig, so the
    // name has to match the asset's. The word template is needed because the type of
    // Bind<Config>() depends on Config.
    container.Bind<Config>().template Asset<Config>("Configs/Flights/" + name).Eager();
}

}  // namespace

void UIIconMotionServiceInstaller::Install(Container& container) {
    BindConfig<RoundSpawnSettingsConfig>(container, "RoundSpawnSettingsConfig");
    BindConfig<ToUICounterMotionConfig>(container, "ToUICounterMotionConfig");
    BindConfig<ArcToCounterMotionConfig>(container, "ArcToCounterMotionConfig");
    BindConfig<FlickToUIMotionConfig>(container, "FlickToUIMotionConfig");
    BindConfig<RadiusToWorldMotionConfig>(container, "RadiusToWorldMotionConfig");
    BindConfig<ConvertedPickupMotionConfig>(container, "ConvertedPickupMotionConfig");

    container.Bind<IUIIconMotionService>().To<UIIconMotionService>().Single();
    container.Bind<IPurchaseExploseMotionPlayer>().To<ToUICounterMotionPlayer>().Single();
    // Three interfaces in one binding, so that they share one ArcMotionPlayer.
    container.Bind<ISimpleMoveToCounterMotionPlayer, ICounterToRectMotionPlayer, ICounterToWorldMotionPlayer>()
        .To<ArcMotionPlayer>()
        .Single();
    container.Bind<IRadiusToWorldMotionPlayer>().To<RadiusToWorldMotionPlayer>().Single();
    container.Bind<IConvertedPickupMotionPlayer>().To<ConvertedPickupMotionPlayer>().Single();
    container.Bind<IFlickToUIMotionPlayer>().To<FlickToUIMotionPlayer>().Single();
}

}  // namespace game

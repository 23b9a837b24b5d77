#include "game/ui/toolkit/flights/UIIconMotionServiceInstaller.h"

#include "game/ui/toolkit/flights/MotionConfigs.h"
#include "game/ui/toolkit/flights/MotionPlayers.h"
#include "game/ui/toolkit/flights/UIIconMotionService.h"

namespace game {

void UIIconMotionServiceInstaller::Install(Container& container) {
    // A fault in one of them ends the start, instead of being told by each of the many who fly something.
    container.Bind<RoundSpawnSettingsConfig>()
        .Asset<RoundSpawnSettingsConfig>("Configs/Flights/RoundSpawnSettingsConfig")
        .Eager();
    container.Bind<ToUICounterMotionConfig>()
        .Asset<ToUICounterMotionConfig>("Configs/Flights/ToUICounterMotionConfig")
        .Eager();
    container.Bind<ArcToCounterMotionConfig>()
        .Asset<ArcToCounterMotionConfig>("Configs/Flights/ArcToCounterMotionConfig")
        .Eager();
    container.Bind<FlickToUIMotionConfig>()
        .Asset<FlickToUIMotionConfig>("Configs/Flights/FlickToUIMotionConfig")
        .Eager();
    container.Bind<RadiusToWorldMotionConfig>()
        .Asset<RadiusToWorldMotionConfig>("Configs/Flights/RadiusToWorldMotionConfig")
        .Eager();
    container.Bind<ConvertedPickupMotionConfig>()
        .Asset<ConvertedPickupMotionConfig>("Configs/Flights/ConvertedPickupMotionConfig")
        .Eager();

    container.Bind<IUIIconMotionService>().To<UIIconMotionService>().Single();
    container.Bind<IPurchaseExploseMotionPlayer>().To<ToUICounterMotionPlayer>().Single();
    container.Bind<ISimpleMoveToCounterMotionPlayer, ICounterToRectMotionPlayer, ICounterToWorldMotionPlayer>()
        .To<ArcMotionPlayer>()
        .Single();
    container.Bind<IRadiusToWorldMotionPlayer>().To<RadiusToWorldMotionPlayer>().Single();
    container.Bind<IConvertedPickupMotionPlayer>().To<ConvertedPickupMotionPlayer>().Single();
    container.Bind<IFlickToUIMotionPlayer>().To<FlickToUIMotionPlayer>().Single();
}

}  // namespace game

/*
 * Binds the services behind calls for units, in two layers. The project installer binds what
 * remembers, decides and gives, along with cages, packs and reward executers, while the scene
 * installer adds what shows a call. The scene's controller is an existing component, so it is
 * handed over as an instance instead of being built by the container.
 */
#include "game/gacha/GachaInstallers.h"

#include "game/gacha/CardDropVisualizer.h"
#include "game/gacha/GachaCheats.h"
#include "game/gacha/GachaResultHelper.h"
#include "game/gacha/GachaRewardExecuters.h"
#include "game/gacha/GachaSaveHandler.h"
#include "game/gacha/SquadGachaController.h"
#include "game/gacha/SquadGachaEventSender.h"
#include "game/gacha/cages/ApeRescueZoneSaveHandler.h"
#include "game/gacha/cages/ApeResourceGenerator.h"
#include "game/gacha/chances/GachaUnitUnlockProvider.h"
#include "game/gacha/chances/SquadGachaInfoHandler.h"
#include "game/gacha/shop/GachaPacks.h"

namespace game {

DEFINE_REFLECTION(SquadGachaInstaller, NoBase, _controller)
REGISTER_TYPE(SquadGachaInstaller);

void GachaProjectInstaller::Install(Container& container) {
    container.Bind<IGachaUnitUnlockProvider>().To<GachaUnitUnlockProvider>().Single();
    // Interface and class lead to the same object, so whoever asks for either works on one saved
    // record.
    container.Bind<IGachaSaveHandler, GachaSaveHandler>().To<GachaSaveHandler>().Single();
    container.Bind<SquadGachaInfoHandler>().ToSelf().Single();
    container.Bind<IRarityWeightModifier>().To<PityModifier>().Single();
    container.Bind<ChancesService>().ToSelf().Single();
    container.Bind<GachaResultHelper>().ToSelf().Single();
    container.Bind<SquadGachaEventSender>().ToSelf().Single();
    container.Bind<ApeRescueZoneSaveHandler>().ToSelf().Single();
    container.Bind<ApeResourceGenerator>().ToSelf().Single();
    container.Bind<IGachaKeyPropositionStateService, GachaKeyPropositionStateService>()
        .To<GachaKeyPropositionStateService>()
        .Single();
    container.Bind<ILegendaryOrderUpdater, LegendaryPropositionOrderUpdater>()
        .To<LegendaryPropositionOrderUpdater>()
        .Single();
    container.Bind<IAPRewardSource>().To<GachaPackPurchases>().Single();
    // Two executers share one interface, and each handles its own type of reward.
    container.Bind<IRewardExecuter>().To<UnitCardsRewardExecuter>().Single();
    container.Bind<IRewardExecuter>().To<SquadPlaceRewardExecuter>().Single();
}

void SquadGachaInstaller::FillUnset() {
    // A controller set in the scene wins; otherwise the one on the same owner is taken. Install
    // dereferences it, so it must be there by then.
    if (!_controller) _controller = Owner().Get<SquadGachaController>();
}
void SquadGachaInstaller::Install(Container& container) {
    container.Bind<CardDropVisualizer>().ToSelf().Single();
    container.Bind<ISquadGachaController, SquadGachaController>().Instance(*_controller);
    // Eager because it registers itself for debugging in its constructor, and needs to exist
    // without anybody asking for it.
    container.Bind<GachaCheats>().ToSelf().Eager();
}

}  // namespace game

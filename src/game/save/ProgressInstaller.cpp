/*
 * Binds the settings, the level progress and the saved objects' handler, each as a single
 * instance, so that all users share one record.
 */
#include "game/save/ProgressInstaller.h"

#include "game/save/ExtraObjectsSaveHandler.h"
#include "game/save/LevelSaveService.h"
#include "game/save/SettingsService.h"

namespace game {

void ProgressInstaller::Install(Container& container) {
    container.Bind<ISettingsService>().To<SettingsService>().Single();
    container.Bind<ILevelSaveService>().To<LevelSaveService>().Single();
    container.Bind<ExtraObjectsSaveHandler>().ToSelf().Single();
}

}  // namespace game

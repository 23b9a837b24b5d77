/*
 * Chooses the implementations behind the save interfaces: JSON texts, kept in files. Each is a
 * single instance, so that the service and the storage work with the same slot provider.
 */
#include "game/save/FileSaveStorage.h"
#include "game/save/JsonSaveSerializer.h"
#include "game/save/SaveService.h"
#include "game/save/SaveSlots.h"

namespace game {

REGISTER_TYPE(SaveServiceInstaller);

void SaveServiceInstaller::Install(Container& container) {
    container.Bind<ISaveSerializer>().To<JsonSaveSerializer>().Single();
    container.Bind<ISlotMetadataRepository>().To<SlotMetadataRepository>().Single();
    container.Bind<ISlotProvider>().To<MainOnlySlotProvider>().Single();
    container.Bind<ISaveStorage>().To<FileSaveStorage>().Single();
    container.Bind<ISaveService>().To<SaveService>().Single();
}

}  // namespace game

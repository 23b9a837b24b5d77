/*
 * Fills a container from the installers below the given roots, then injects and creates with it.
 * Each phase ends for all roots before the next begins, so an object under the first root can ask
 * for what an installer under the last one binds.
 */
#include "engine/container/InstallerComponent.h"

#include "engine/container/Container.h"
#include "engine/data/TypeRegistry.h"
#include "engine/events/Event.h"
#include "engine/objects/SceneObject.h"

namespace engine {

void BuildContainer(Container& container, const std::vector<Ref<SceneObject>>& roots) {
    for (const Ref<SceneObject>& root : roots) {
        for (const Ref<InstallerComponent>& installer : root->GetAllBelow<InstallerComponent>(Inactive::Include)) {
            try {
                container.Run(*installer);
            } catch (const std::exception& exception) {
                if (container.FailsOnError) {
                    throw InjectionError(installer->Owner().Name() + "/" + std::string(TypeName(*installer)) + ": " +
                                         exception.what());
                }
                // The loop goes on from here, so one failing installer doesn't keep the later ones
                // from running.
                detail::LogCurrentException(installer);
            }
        }
    }
    for (const Ref<SceneObject>& root : roots) container.Inject(*root);
    container.CreateEager();
}

}  // namespace engine

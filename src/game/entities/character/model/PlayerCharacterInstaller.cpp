/*
 * Binds the scene's hero into the container, both under her own type and as the general character,
 * together with the services that supply her health share, stats scaled by health, and armour
 * damage.
 */
#include "game/entities/character/model/PlayerCharacterInstaller.h"

#include "game/entities/character/model/CharacterHpPercentProvider.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/weapons/ArmorDamageResolver.h"
#include "game/entities/weapons/HpScaledStatsResolver.h"

namespace game {

DEFINE_REFLECTION(PlayerCharacterInstaller, NoBase, _character)
REGISTER_TYPE(PlayerCharacterInstaller);

// _character is dereferenced here, so it must be assigned before the container is set up.
void PlayerCharacterInstaller::Install(Container& container) {
    // Who asks for any character gets the hero.
    container.Bind<PlayerCharacterController, BaseCharacterController>().Instance(*_character);
    // Single makes those who ask share one instance, here and in the two bindings below.
    container.Bind<ICharacterHpPercentProvider>().To<CharacterHpPercentProvider>().Single();
    container.Bind<IHpScaledStatsResolver>().To<HpScaledStatsResolver>().Single();
    container.Bind<ArmorDamageResolver>().ToSelf().Single();
}

}  // namespace game

/*
 * Links a trigger's enter and exit events to the animal's facing and its animator flag. Trigger
 * and animator must sit on the same object, and the events are bound at start.
 */
#include "game/rendering/visuals/ShyAnimal.h"

#include "game/interaction/PlayerInteractionTrigger.h"

namespace game {

REGISTER_TYPE(ShyAnimal);

void ShyAnimal::OnStart() {
    const auto trigger = Owner().Get<PlayerInteractionTrigger>();
    trigger->OnEnter.Add(Bind<&ShyAnimal::OnSheComes>(this));
    trigger->OnExit.Add(Bind<&ShyAnimal::OnSheHasGone>(this));
}

void ShyAnimal::OnSheComes() {
    Transform& transform = Owner().Transform();
    const Vector3 her = Owner().Get<PlayerInteractionTrigger>()->TriggeredObjectTransform()->Position();
    const Vector3 away = transform.Position() - her;
    // Dropping the height difference keeps the animal level on a slope.
    transform.SetRotation(LookRotation({away.X, 0, away.Z}));
    Owner().Get<Animator>()->SetBool("IsScared", true);
}

// The trigger says so also while the scene is taken apart.
void ShyAnimal::OnSheHasGone() {
    // The animator may already be gone by then.
    if (const auto animator = Owner().Get<Animator>()) animator->SetBool("IsScared", false);
}

}  // namespace game

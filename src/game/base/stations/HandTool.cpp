/*
 * Carries a tool on a figure and reports what it sweeps through. On waking it finds the two points
 * on the figure and hangs on the back; later calls move it between hand and back. While its
 * trigger is on, each breakable thing that it touches is reported once, if the tool's level is
 * enough. Switching the trigger off ends the swing and forgets the things hit. Without data its
 * level and damage are 0.
 */
#include "game/base/stations/HandTool.h"

#include "engine/data/TypeRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/physics/Collider.h"
#include "game/base/loot/LootableColliderResolver.h"
#include "game/base/stations/ToolData.h"
#include "game/progression/PerksBonusProvider.h"

#include <algorithm>

namespace game {

DEFINE_REFLECTION(HandTool, NoBase, AS(_data, "Data"), AS(_figure, "Figure"), AS(_backPosition, "BackPosition"),
                  AS(_backRotation, "BackRotation"))
REGISTER_TYPE(HandTool);

void HandTool::Construct(Optional<LootableColliderResolver> lootables, Optional<PerksBonusProvider> perks) {
    _lootables = lootables;
    _perks = perks;
}

int HandTool::WithPerks(int damage) const { return _perks ? _perks->ModifyToolDamageByPerks(damage) : damage; }

int HandTool::Level() const { return _data ? _data->Level : 0; }
int HandTool::Damage() const { return _data ? WithPerks(_data->Damage) : 0; }
int HandTool::CritDamage() const { return _data ? WithPerks(_data->CritDamage) : 0; }
int HandTool::BeforeCritHitCount() const { return _data ? _data->BeforeCritHitCount : 0; }

void HandTool::OnWake() {
    const auto find = [this](std::string_view name) -> Ref<Transform> {
        const Ref<SceneObject> node = _figure ? _figure->FindBelow(name, Inactive::Include) : nullptr;
        return node ? Ref<Transform>(node->Transform()) : nullptr;
    };
    // A tool must not catch anything before its first swing.
    SetTrigger(false);
    SetPoints(find("Torso"), find("Tool.R"));
}

void HandTool::SetPoints(const Ref<Transform>& back, const Ref<Transform>& hand) {
    _backPoint = back;
    _handPoint = hand;
    // Moves the tool at once to the new point of the place where it already is, so a change of
    // figure keeps it in hand or on the back.
    _isInHand ? PutToHand() : PutToBack();
}

void HandTool::OnShow() { Owner().SetActive(true); }
void HandTool::OnHide() { Owner().SetActive(false); }

void HandTool::PutToHand() {
    _isInHand = true;
    Place(_handPoint, Vector3::Zero, Vector3::Zero);
}

void HandTool::PutToBack() {
    _isInHand = false;
    Place(_backPoint, _backPosition, _backRotation);
}

void HandTool::Place(const Ref<Transform>& point, Vector3 position, Vector3 rotation) {
    // Without a point it stays where it hangs, but the caller has already noted hand or back, so a
    // later SetPoints puts it right.
    if (!point) return;
    // The world pose is dropped, as the local one set next counts from the point.
    Owner().SetParent(Ref<SceneObject>(point->Owner()), KeepWorld::No);
    Owner().Transform().SetLocalPosition(position);
    Owner().Transform().SetLocalEulerAngles(rotation);
}

void HandTool::SetTrigger(bool isOn) {
    if (const Ref<Collider> trigger = Owner().Get<Collider>()) trigger->SetEnabled(isOn);
    // Only switching off clears the list; switching on again during a swing doesn't let a thing be
    // hit twice.
    if (!isOn) _hit.clear();
}

void HandTool::OnTriggerEnter(Collider& other) {
    const Ref<LootableController> thing = _lootables ? _lootables->TryResolve(Ref<Collider>(&other)) : nullptr;
    // A tool of level 2 catches things of level 2 but not of level 3. The list keeps a thing with
    // several colliders from being caught more than once in a swing.
    if (!thing || thing->Level() > Level() || std::ranges::find(_hit, thing) != _hit.end()) return;
    _hit.push_back(thing);
    OnLootableCatched(thing);
}

}  // namespace game

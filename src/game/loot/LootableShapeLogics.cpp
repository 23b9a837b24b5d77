/*
 * Two listeners on a LootableModel: one swaps the mesh as health falls, the other pays resources.
 * The mesh logic looks up the destruction level for the percentage and has the model announce each
 * stage passed; the resource logic hears this through OnStageChanged and pays the matching
 * request. They meet only in the model.
 */
#include "game/loot/LootableShapeLogics.h"

#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "game/economy/resources/IResourceDropBoostService.h"
#include "game/loot/IResourceParticleService.h"
#include "game/loot/LootableData.h"
#include "game/progression/PerksBonusProvider.h"

namespace game {

void MeshReplacerLootableLogic::Subscribe() {
    subscriptions.Add(Model->OnMeshRestore, Bind<&MeshReplacerLootableLogic::ShowShape>(this));
    subscriptions.Add(Model->OnHealthUpdate, Bind<&MeshReplacerLootableLogic::HandleHealthUpdate>(this));
}

void MeshReplacerLootableLogic::ShowShape(float percentage) {
    if (!Model->Data->DestructionSequence) return;
    // The cast drops the fraction: 49.9 is looked up as 49.
    const auto found = Model->Data->DestructionSequence->TryGetDestructionLevel(static_cast<int>(percentage));
    // Without a level for this percentage, the last stage and mesh stay.
    if (!found) return;
    _stage = found->Index;
    if (found->Level.LevelMesh) _mesh->SetMesh(found->Level.LevelMesh);
}

void MeshReplacerLootableLogic::HandleHealthUpdate(float percentage) {
    const int before = _stage.value_or(0);
    ShowShape(percentage);
    // A blow that leads from stage 1 to stage 3 announces 2, then 3, so no payment is skipped. A
    // restore calls ShowShape alone and announces nothing.
    for (int stage = before + 1; stage <= _stage.value_or(0); ++stage) Model->CallStageChangedEvent(stage);
}

ResourceFXLootableLogic::ResourceFXLootableLogic(Ref<Transform> emitPoint, const LootableViewDependencies& services)
    : _emitPoint(std::move(emitPoint)),
      _perks(services.PerksBonusProvider),
      _boosts(services.ResourceDropBoostService),
      _particles(services.ResourceParticleService) {}

void ResourceFXLootableLogic::Subscribe() {
    subscriptions.Add(Model->OnStageChanged, Bind<&ResourceFXLootableLogic::HandleStageChanged>(this));
    subscriptions.Add(Model->OnHealthOver, Bind<&ResourceFXLootableLogic::HandleHealthOver>(this));
}

void ResourceFXLootableLogic::HandleStageChanged(int stage) {
    const std::vector<StageResourcesRequest>& requests = Model->Data->Resources;
    // Requests are numbered by the stage that was left: reaching stage 1 pays the request with
    // StageNumber 0. Without a match nothing is paid.
    const auto request = std::ranges::find(requests, stage - 1, &StageResourcesRequest::StageNumber);
    if (request != requests.end()) Pay(request->ResourceCapacity);
}

void ResourceFXLootableLogic::HandleHealthOver() {
    // The last request in the list is for the end, whatever its StageNumber.
    if (!Model->Data->Resources.empty()) Pay(Model->Data->Resources.back().ResourceCapacity);
}

void ResourceFXLootableLogic::Pay(ResourceCapacity amount) const {
    // Perks come first, so the boost works on the amount they return.
    if (_perks) amount = _perks->ModifyResourceExtraDropByPerks(amount);
    if (_boosts) amount = _boosts->ApplyBoost(amount);
    Drop(amount, DropKind::Normal);
    // The extra share goes out as a drop of its own: Capacity 10 with ExtraCapacity 3 drops 10 as
    // Normal, then 3 as Extra.
    amount.Capacity = amount.ExtraCapacity;
    Drop(amount, DropKind::Extra);
}

void ResourceFXLootableLogic::Drop(const ResourceCapacity& amount, DropKind kind) const {
    if (_particles) _particles->Drop(amount, _emitPoint->Position(), kind);
}

}  // namespace game

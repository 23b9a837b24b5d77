/*
 * Turns a promised amount into single particles and pays one unit as each expires. Drop saves the
 * debt before Emit sends the particles out; SystemFor finds or makes the particle system, whose
 * expiry calls Land, and Land takes one unit off the debt and adds it to the store. LandAll pays
 * the debt that is left in one go, at the start and when scenes change. The saved list decides: a
 * particle that finds no debt for its resource pays nothing.
 */
#include "game/loot/ResourceParticleHandler.h"

#include "engine/animation/particles/ParticleRenderer.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"
#include "engine/objects/Pool.h"
#include "game/core/SceneMessages.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceData.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/flights/IMotionPlayers.h"

namespace game {

ResourceParticleHandler::ResourceParticleHandler(ResourceParticleServices services)
    : _services(std::move(services)), _inFlight(_services.Saves) {}

void ResourceParticleHandler::Initialize() {
    _template = Assets::Load<ParticleSystem>("Effects/ResourceUnit");
    const auto credit = Bind<&ResourceParticleHandler::LandAll>(this);
    _services.MessagingService.Subscribe<SceneUnloadingMessage>(credit, SubscriptionType::Permanent);
    _services.MessagingService.Subscribe<SceneLoadedMessage>(credit, SubscriptionType::Permanent);  // and its last ones
    LandAll();  // what was in the air when the game ended
}

void ResourceParticleHandler::Drop(const ResourceCapacity& amount, Vector3 from, DropKind kind, float delay) {
    if (!amount.Data || amount.Capacity < 1) return;
    std::vector<ResourceEntry>& units = _inFlight->Units;
    // One entry for each resource: a drop of 5 on top of 3 still owed makes 8.
    const auto owed = std::ranges::find(units, amount.Data->ID, &ResourceEntry::Id);
    if (owed == units.end()) {
        units.push_back({amount.Data->ID, amount.Capacity});
    } else {
        owed->Count += amount.Capacity;
    }
    _inFlight.Save();
    OnDropped(amount);
    Emit(amount.Data, amount.Capacity, from, kind, delay).Forget();
}

/// They come out in an uneven row, the faster the more there are: nobody wants to watch two hundred coins one by one.
/// The system stands where this drop does only for the one unit.
Task<> ResourceParticleHandler::Emit(Ptr<ResourceData> resource, int count, Vector3 from, DropKind kind, float delay) {
    constexpr float LongestPause = 0.075f;
    constexpr float LongestRow = 2;  // seconds
    // Pauses are drawn between 0 and this, so they average half of it, and a long row takes about
    // two seconds: 200 units give 4 / 200 = 0.02, or 0.01 on average. Up to 53 units the fixed
    // 0.075 holds.
    const float longestPause = std::min(LongestPause, 2 * LongestRow / static_cast<float>(count));
    float pause = 0;
    // Taken before the first wait, so that a LandAll during the delay stops this row too.
    const CancelToken token = _emissions.Token();
    if (delay > 0) co_await Seconds(delay).With(token);
    const Ref<ParticleSystem> system = SystemFor(resource, kind);
    for (int i = 0; i < count && system; ++i) {
        system->Owner().Transform().SetPosition(from);
        system->Emit(1);
        pause += Random::Shared().Range(0.f, longestPause);
        // Pauses shorter than a frame are saved up while several units leave together, or a long
        // row would need a frame for each.
        if (pause < Clock::Delta()) continue;
        co_await Seconds(std::exchange(pause, 0.f)).With(token);
    }
}

Ref<ParticleSystem> ResourceParticleHandler::SystemFor(const Ptr<ResourceData>& resource, DropKind kind) {
    // Systems go with their scene, and a dead entry would otherwise be found below and returned.
    std::erase_if(_sources, [](const Source& source) { return !source.System; });
    const auto source = std::ranges::find_if(
        _sources, [&](const Source& candidate) { return candidate.Resource == resource && candidate.Kind == kind; });
    if (source != _sources.end()) return source->System;

    const Ref<ParticleSystem> system = Pool::Take(*_template, Vector3::Zero);
    system->OnExpired.Add(Bind(this, [this, resource](const Particle& unit) { Land(resource, unit.Position); }));
    const Ref<ParticleRenderer> renderer = system->Owner().Get<ParticleRenderer>();
    const Ptr<Sprite>& icon = kind == DropKind::Extra && resource->ExtraIcon ? resource->ExtraIcon : resource->Icon;
    renderer->SetSharedMaterials({resource->VFXMaterial});
    if (icon) {
        // The material is shared, so the icon's texture is set for this renderer alone.
        PropertyBlock block;
        block.SetTexture("_MainTex", icon->Texture());
        renderer->SetBlock(block);
    }
    _sources.push_back({resource, kind, system});
    return system;
}

void ResourceParticleHandler::Land(const Ptr<ResourceData>& resource, Vector3 place) {
    std::vector<ResourceEntry>& units = _inFlight->Units;
    const auto owed = std::ranges::find(units, resource->ID, &ResourceEntry::Id);
    if (owed == units.end()) return;  // counted when the scene began to go
    if (--owed->Count < 1) units.erase(owed);
    _inFlight.Save();
    _services.Resources.AddResourceSilent(resource, 1);
    const int count = _services.Resources.GetResourceCount(resource);
    if (_services.Flights) {
        _services.Flights->Play(resource, place, {}, count);
    } else {
        _services.Counters.NotifyPickedUp(resource, 1, count);
    }
}

void ResourceParticleHandler::LandAll() {
    // Stops the rows still being sent out: their units are paid below, and particles sent later
    // would have no debt to take from.
    _emissions.Renew();
    if (_inFlight->Units.empty()) return;
    for (const ResourceEntry& owed : std::exchange(_inFlight->Units, {})) {
        _services.Resources.AddResourceSilent(owed.Id, owed.Count);
    }
    _inFlight.Save();
}

}  // namespace game

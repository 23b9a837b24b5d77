/*
 * Draws the living particles of the ParticleSystem on the same object: as pictures turned to the
 * viewer, as pictures drawn out along their velocity, or as copies of a mesh. Draw and WorldBounds
 * read the system afresh on each call and keep nothing in between. Positions are already in the
 * world, so the object's own transform matters only for the velocity of local particles and for
 * the bounds of an empty effect.
 */
#include "engine/animation/particles/ParticleRenderer.h"

#include "engine/animation/particles/ParticleSystem.h"
#include "engine/data/TypeRegistry.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Mesh.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

namespace engine {

DEFINE_REFLECTION(ParticleRenderer, Renderer, _look, _stretch, _sortingOrder, _mesh)
REGISTER_TYPE(ParticleRenderer);

namespace {

/// Half a particle's sides, in the world.
struct Sides {
    Vector3 Right;
    Vector3 Up;
};

// Rotation is in degrees, within the plane of the view: at 0 Right is half the size along
// ViewRight, at 90 half the size along ViewUp.
Sides Facing(const DrawList& list, float rotation, float size) {
    const float angle = rotation * static_cast<float>(M_PI) / 180;
    const float sine = std::sin(angle) * size / 2;
    const float cosine = std::cos(angle) * size / 2;
    return {list.ViewRight * cosine + list.ViewUp * sine, list.ViewUp * cosine - list.ViewRight * sine};
}

// Right stands across both the way and the line of sight, so the picture turns about its way
// towards the viewer. The size is added to the length: a way of 0.5 and a size of 0.2 give 0.25 +
// 0.1 to either end, 0.7 in all.
Sides Along(const DrawList& list, Vector3 position, Vector3 way, float size) {
    const Vector3 right = Cross(way, position - list.ViewPosition).Normalized();
    return {right * (size / 2), way / 2 + way.Normalized() * (size / 2)};
}

}  // namespace

Bounds ParticleRenderer::WorldBounds() const {
    const Ref<ParticleSystem> system = Owner().Get<ParticleSystem>();
    if (!system || system->Particles().empty()) return {Owner().Transform().Position(), {}};
    Bounds bounds{system->Particles()[0].Position, {}};
    float largest = 0;
    for (const Particle& particle : system->Particles()) {
        bounds.Encapsulate(particle.Position);
        // Whole sizes, though the quads reach out by halves: the corner of a turned square lies
        // about 0.71 of its size from the middle, so it stays inside.
        largest = std::max(largest, system->SizeOf(particle) +
                                        (_look == ParticleLook::Stretched ? particle.Velocity.Length() * _stretch : 0));
    }
    bounds.Extents += Vector3::One * largest;
    return bounds;
}

void ParticleRenderer::Draw(DrawList& list) const {
    const Ref<ParticleSystem> system = Owner().Get<ParticleSystem>();
    if (!system || system->Particles().empty()) return;
    const std::span<const Particle> particles = system->Particles();

    if (_look == ParticleLook::Mesh) {
        if (!_mesh) return;
        std::vector<MeshPlace> places;
        for (const Particle& particle : particles) {
            // Chips tumble, each about an axis of its own.
            const auto seed = static_cast<float>(particle.Seed);
            // The seed stays the same for a whole life, so the axis holds still while Rotation
            // turns the chip about it.
            const Vector3 axis{std::sin(seed * 2.1f), std::cos(seed * 1.3f), std::sin(seed * 0.7f)};
            const Vector3 size = Vector3::One * system->SizeOf(particle);
            places.push_back({Matrix4::From(particle.Position, AngleAxis(particle.Rotation, axis), size),
                              system->ColorOf(particle)});
        }
        list.AddMeshes(*this, *_mesh, places);
        return;
    }

    const std::span<DrawVertex> corners =
        list.AddQuads(*this, static_cast<int>(particles.size()), {.SortingOrder = _sortingOrder});
    if (corners.empty()) return;
    const bool isLocal = system->Settings().Space == ParticleSpace::Local;
    for (size_t i = 0; i < particles.size(); ++i) {
        const Particle& particle = particles[i];
        const float size = system->SizeOf(particle);
        const Color color = system->ColorOf(particle);
        // Particles in world space got a world velocity when they were emitted; local ones keep
        // theirs in the object's space, so it is converted here.
        const Vector3 way =
            (isLocal ? Owner().Transform().LocalToWorld().Direction(particle.Velocity) : particle.Velocity) * _stretch;
        const Sides sides = _look == ParticleLook::Flat ? Facing(list, particle.Rotation, size)
                                                        : Along(list, particle.Position, way, size);
        DrawVertex* corner = &corners[i * 4];
        corner[0] = {particle.Position - sides.Right - sides.Up, {0, 0}, color};
        corner[1] = {particle.Position - sides.Right + sides.Up, {0, 1}, color};
        corner[2] = {particle.Position + sides.Right + sides.Up, {1, 1}, color};
        corner[3] = {particle.Position + sides.Right - sides.Up, {1, 0}, color};
    }
}

}  // namespace engine

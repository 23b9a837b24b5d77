/*
 * Collects rays reported by other code and draws them in the scene until their time is up.
 * DebugRaycast stores each ray with an end time, and Draw, hooked to the drawing event between
 * OnWake and OnDestroy, turns the live ones into coloured strips. The single instance is created
 * on demand.
 */
#include "game/devtools/RaycastDebugger.h"

#include "engine/drawing/Drawing.h"
#include "engine/drawing/QuadBatch.h"
#include "engine/drawing/Texture.h"
#include "engine/objects/Layers.h"
#include "engine/scene/Scenes.h"
#include "game/publisher/PublisherSdk.h"

namespace game {

REGISTER_TYPE(RaycastDebugger);

RaycastDebugger& RaycastDebugger::Instance() {
    static Ref<RaycastDebugger> instance;
    if (!instance) {
        const Ref<SceneObject> object = CreateObject("RaycastDebugger");
        Scenes::KeepAcrossLoads(*object);
        instance = object->Add<RaycastDebugger>();
    }
    return *instance;
}

void RaycastDebugger::OnWake() { Drawing::OnDrawInScene.Add(Bind<&RaycastDebugger::Draw>(this)); }
void RaycastDebugger::OnDestroy() { Drawing::OnDrawInScene.Remove(Bind<&RaycastDebugger::Draw>(this)); }

void RaycastDebugger::DebugRaycast(Vector3 origin, Vector3 direction, float distance,
                                   const std::optional<RayHit>& hit) {
    if (!showDebugInfo || !PublisherSdk::debug) return;
    // Unscaled time lets a line disappear on schedule even when the game is paused or slowed.
    const double now = Clock::Now(ClockKind::Unscaled);
    // Old lines are cleared out when a new ray arrives, so the list doesn't grow with every ray
    // ever cast.
    std::erase_if(_lines, [&](const Line& line) { return line.Until < now; });
    _lines.push_back({origin, origin + direction * distance, hit.has_value(), now + debugDrawDuration});
}

/// Each line is a thin strip that faces the camera.
void RaycastDebugger::Draw(const Camera& camera, QuadBatch& batch) {
    constexpr float Width = 0.03f;
    constexpr Rect Strip{{0, -0.5f}, {1, 1}};
    const Vector3 eye = camera.Owner().Transform().Position();
    for (const Line& line : _lines) {
        // Expired lines stay in the list until the next ray, so they must be skipped here.
        if (line.Until < Clock::Now(ClockKind::Unscaled)) continue;
        const Vector3 along = line.To - line.From;
        // The cross product is perpendicular to both the ray and the view towards it, which turns
        // the strip's flat side to the eye.
        const Vector3 across = Cross(along, line.From - eye).Normalized() * Width;
        // Column 0 stretches the strip along the ray, column 1 gives it its width and column 3
        // moves it to the start, so x = 0 falls on From and x = 1 on To.
        Matrix4 place;
        for (int row = 0; row < 3; ++row) {
            const auto part = [row](Vector3 v) { return row == 0 ? v.X : row == 1 ? v.Y : v.Z; };
            place.At(row, 0) = part(along);
            place.At(row, 1) = part(across);
            place.At(row, 3) = part(line.From);
        }
        batch.SetPlace(place);
        batch.Add(*Texture::White(), Strip, Strip, line.IsHit ? Color{1, 0, 0} : Color{0, 1, 0});
    }
}

std::string RaycastDebugger::LayerMaskToString(LayerMask mask) { return Layers::ToText(mask); }

}  // namespace game

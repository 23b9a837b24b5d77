#include "engine/drawing/gpu/ShadowMap.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/Quality.h"
#include "engine/drawing/Visibility.h"
#include "engine/drawing/gpu/GpuState.h"
#include "engine/drawing/gpu/PictureValues.h"
#include "engine/drawing/gpu/TextureUnits.h"
#include "engine/math/Numbers.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

#include <epoxy/gl.h>

namespace engine {

namespace {

/// How far towards the sun things still cast shadows into the view.
constexpr float Reach = 80;

struct Ball {
    Vector3 Center;
    float Radius;
};

/// Around what the camera sees up to a distance. Its size doesn't change when the camera turns, so that the shadows'
/// edges stand still.
Ball BallAroundView(const Camera& camera, float distance) {
    const float height = std::tan(camera.FieldOfView() * DegreesToRadians / 2);
    const float width = height * camera.Aspect();
    const float slope = height * height + width * width;  // squared, of the corners' rays
    const float near = camera.NearClip();
    const float far = std::max(std::min(camera.FarClip(), distance), near + 0.1f);
    // The centre lies where the near and the far corners are equally far; for wide views that is behind the far side.
    const float depth = std::min((near + far) * (1 + slope) / 2, far);
    const float radius = std::sqrt((far - depth) * (far - depth) + far * far * slope);
    const Transform& place = camera.Owner().Transform();
    return {place.Position() + place.Forward() * depth, radius};
}

/// The part of the map that the camera's picture reads, in the map's own measures. What casts its shadow elsewhere can
/// be left out: most of what stands around, when the camera looks down.
Matrix4 ToReadPart(const Camera& camera, float distance, FloatRange heights, const Matrix4& worldToMap, float margin) {
    const float height = std::tan(camera.FieldOfView() * DegreesToRadians / 2);
    const float width = height * camera.Aspect();
    const Transform& place = camera.Owner().Transform();
    std::array<Vector3, 8> corners;
    for (size_t i = 0; i < corners.size(); ++i) {
        const float depth = i < 4 ? camera.NearClip() : std::min(camera.FarClip(), distance);
        const float x = i % 4 == 0 || i % 4 == 3 ? -width : width;
        const float y = i % 4 < 2 ? -height : height;
        corners[i] = place.Position() + place.Rotation() * (Vector3{x, y, 1} * depth);
    }

    // What it sees is narrowest between sides that run with the camera's own.
    const Vector3 right = worldToMap.Point(place.Position() + place.Right()) - worldToMap.Point(place.Position());
    const Vector2 side = Vector2{right.X, right.Y}.Normalized();
    Matrix4 turn;
    turn.At(0, 0) = turn.At(1, 1) = side.X;
    turn.At(0, 1) = side.Y;
    turn.At(1, 0) = -side.Y;
    const Matrix4 toTurned = side == Vector2::Zero ? worldToMap : turn * worldToMap;

    constexpr float Far = std::numeric_limits<float>::max();
    Vector2 min{Far, Far};
    Vector2 max{-Far, -Far};
    const auto addEdge = [&](Vector3 a, Vector3 b) {
        if (a.Y > b.Y) std::swap(a, b);
        if (a.Y > heights.Max || b.Y < heights.Min) return;
        const float rise = std::max(b.Y - a.Y, 1e-6f);
        for (const float end : {heights.Min, heights.Max}) {
            const Vector3 point = toTurned.Point(a + (b - a) * Clamp01((end - a.Y) / rise));
            min = {std::min(min.X, point.X), std::min(min.Y, point.Y)};
            max = {std::max(max.X, point.X), std::max(max.Y, point.Y)};
        }
    };
    for (size_t i = 0; i < 4; ++i) {
        addEdge(corners[i], corners[(i + 1) % 4]);
        addEdge(corners[i + 4], corners[(i + 1) % 4 + 4]);
        addEdge(corners[i], corners[i + 4]);
    }
    if (min.X > max.X) return worldToMap;  // it sees nothing

    // The map is a square around a ball, which reaches as far in every direction.
    min = {std::max(min.X - margin, -1.0f), std::max(min.Y - margin, -1.0f)};
    max = {std::min(max.X + margin, 1.0f), std::min(max.Y + margin, 1.0f)};
    const Vector2 size{std::max(max.X - min.X, 1e-3f), std::max(max.Y - min.Y, 1e-3f)};
    Matrix4 toPart;
    toPart.At(0, 0) = 2 / size.X;
    toPart.At(1, 1) = 2 / size.Y;
    toPart.At(0, 3) = -(min.X + max.X) / size.X;
    toPart.At(1, 3) = -(min.Y + max.Y) / size.Y;
    return toPart * toTurned;
}

}  // namespace

void ShadowMap::Draw(const Camera& camera, const Light& sun, FloatRange heights, PictureValues& values,
                     uint32_t valuesBuffer) {
    const QualityLevel& quality = Quality::InUse();
    values.SunLight.W = 0;
    if (quality.ShadowDistance <= 0 || sun.ShadowStrength() <= 0) return;

    const int mapSize = Drawing::IsSceneCovered ? std::max(quality.ShadowMapSize / 8, 1) : quality.ShadowMapSize;
    const TargetSettings settings{
        .Width = mapSize, .Height = mapSize, .Color = TargetColor::None, .Depth = TargetDepth::Compared};
    if (!_target || !_target->IsValid() || _target->Settings() != settings)
        _target = std::make_unique<GpuTarget>(settings);
    if (!_painter || !_painter->IsValid()) _painter = std::make_unique<BatchPainter>();

    const Ball ball = BallAroundView(camera, quality.ShadowDistance);
    const float texel = 2 * ball.Radius / static_cast<float>(mapSize);
    const Quaternion turn = sun.Owner().Transform().Rotation();
    // In whole texels: otherwise the edges crawl when the camera moves.
    Vector3 center = turn.Inverse() * ball.Center;
    center = {std::floor(center.X / texel) * texel, std::floor(center.Y / texel) * texel, center.Z};

    const float depth = 2 * ball.Radius + Reach;
    Matrix4 toMap;
    toMap.At(0, 0) = toMap.At(1, 1) = 1 / ball.Radius;
    toMap.At(2, 2) = 2 / depth;
    toMap.At(2, 3) = 2 * (ball.Radius + Reach) / depth - 1;
    const Matrix4 toLight = Matrix4::From(-center, turn.Inverse());
    const Matrix4 worldToMap = toMap * toLight;

    _list.Begin(Matrix4::From(ball.Center, turn));
    const float margin = 8 / static_cast<float>(mapSize) * 2 + 0.5f / ball.Radius;  // soft edges, wind
    const Matrix4 worldToPart = ToReadPart(camera, quality.ShadowDistance, heights, worldToMap, margin);
    Visibility::Collect(ViewVolume(worldToPart), camera.Layers(), _list, true);
    _batches.Build(_list);
    _painter->Load(_batches);

    const Matrix4 worldToPicture = std::exchange(values.WorldToPicture, worldToMap);
    glBindBuffer(GL_UNIFORM_BUFFER, valuesBuffer);
    glBufferData(GL_UNIFORM_BUFFER, sizeof(values), &values, GL_STREAM_DRAW);
    values.WorldToPicture = worldToPicture;

    _target->Use();
    GpuState::SetBlending(Blending::Opaque);
    GpuState::SetDepth(true, true);
    glClear(GL_DEPTH_BUFFER_BIT);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1.5f, 2);
    _painter->Draw(_batches.Solid(), DrawPass::Shadow, nullptr);
    glDisable(GL_POLYGON_OFFSET_FILL);

    glActiveTexture(GL_TEXTURE0 + ShadowUnit);
    glBindTexture(GL_TEXTURE_2D, _target->DepthTexture());

    Matrix4 toTexture;  // from -1..1 to 0..1
    for (int i = 0; i < 3; ++i) toTexture.At(i, i) = toTexture.At(i, 3) = 0.5f;
    values.WorldToShadow = toTexture * worldToMap;
    values.SunLight.W = 1;
    values.Shadow = {1 / static_cast<float>(mapSize), texel, quality.ShadowDistance, 0};
}

}  // namespace engine

#include "engine/drawing/gpu/ShadowMap.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/Quality.h"
#include "engine/drawing/Visibility.h"
#include "engine/drawing/gpu/GpuState.h"
#include "engine/drawing/gpu/PictureValues.h"
#include "engine/drawing/gpu/TextureUnits.h"
#include "engine/math/Numbers.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

#include <cmath>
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

}  // namespace

void ShadowMap::Draw(const Camera& camera, const Light& sun, PictureValues& values, uint32_t valuesBuffer) {
    const QualityLevel& quality = Quality::InUse();
    values.SunLight.W = 0;
    if (quality.ShadowDistance <= 0 || sun.ShadowStrength() <= 0) return;

    const TargetSettings settings{.Width = quality.ShadowMapSize,
                                  .Height = quality.ShadowMapSize,
                                  .Color = TargetColor::None,
                                  .Depth = TargetDepth::Compared};
    if (!_target || !_target->IsValid() || _target->Settings() != settings)
        _target = std::make_unique<GpuTarget>(settings);
    if (!_painter || !_painter->IsValid()) _painter = std::make_unique<BatchPainter>();

    const Ball ball = BallAroundView(camera, quality.ShadowDistance);
    const float texel = 2 * ball.Radius / static_cast<float>(quality.ShadowMapSize);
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
    Visibility::Collect(ViewVolume(worldToMap), camera.Layers(), _list, true);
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
    values.Shadow = {1 / static_cast<float>(quality.ShadowMapSize), texel, quality.ShadowDistance, 0};
}

}  // namespace engine

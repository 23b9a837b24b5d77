/*
 * Turns what a camera sees into a finished picture in its texture or on the given target. Draw
 * fills _values through SetView and SetLight, uploads them as uniform block 0, paints the batches
 * into a target borrowed from the pool, and lets PostPainter carry the result to its goal.
 * Overlays and single passes share the same values and buffer: LookFlat overwrites the matrix, so
 * each picture has to set its own before it draws.
 */
#include "engine/drawing/gpu/ScenePainter.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/PostVolume.h"
#include "engine/drawing/QuadBatch.h"
#include "engine/drawing/Quality.h"
#include "engine/drawing/RenderSettings.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/Visibility.h"
#include "engine/drawing/gpu/FullPass.h"
#include "engine/drawing/gpu/GpuState.h"
#include "engine/drawing/gpu/PostPainter.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/screen/Screen.h"
#include "engine/time/Clock.h"

#include <epoxy/gl.h>

namespace engine {

namespace {

// Raises each channel to 2.2, close to the step from sRGB to linear light, and scales it: 0.5 at
// strength 1 gives about 0.22. Negative channels become 0 first, because their power would be NaN.
// W stays 0, which in SunLight means no shadows until ShadowMap::Draw sets it to 1.
Vector4 Linear(Color color, float strength) {
    const auto part = [&](float value) { return std::pow(std::max(value, 0.0f), 2.2f) * strength; };
    return {part(color.R), part(color.G), part(color.B), 0};
}

Vector4 ToVector(Vector3 v, float w) { return {v.X, v.Y, v.Z, w}; }

// While the scene is covered, an eighth of each side is enough: 1920 x 1080 becomes 240 x 135. The
// lower bound of 1 keeps a tiny screen from asking for an empty target.
Vector2Int ScreenSize(bool ofScene) {
    const Screen* screen = Screen::Current();
    if (!screen) return {1920, 1080};
    if (!ofScene) return screen->Size();
    const Vector2Int size = screen->RenderSize();
    return Drawing::IsSceneCovered ? Vector2Int{std::max(size.X / 8, 1), std::max(size.Y / 8, 1)} : size;
}

}  // namespace

ScenePainter::ScenePainter() { glGenBuffers(1, &_valuesBuffer); }
ScenePainter::~ScenePainter() {
    if (IsValid()) glDeleteBuffers(1, &_valuesBuffer);
}

// Has to run before SetLight, which passes _heights on to the shadows, and before the painter
// loads _batches. Things are collected with the same matrix that later places them.
void ScenePainter::SetView(const Camera& camera, Vector2Int size) {
    const Transform& place = camera.Owner().Transform();
    const Vector2 pixels = static_cast<Vector2>(size);
    _values.WorldToPicture = camera.Projection() * camera.View();
    _values.PictureToWorld = _values.WorldToPicture.Inverse();
    // The fourth parts are free in a position and a direction, so they carry the two clocks.
    _values.Camera = ToVector(place.Position(), Clock::Time());
    _values.CameraForward = ToVector(place.Forward(), Clock::UnscaledTime());
    _values.PictureSize = {pixels.X, pixels.Y, 1 / pixels.X, 1 / pixels.Y};
    _values.Depth = {camera.NearClip(), camera.FarClip(), 0, 0};

    _list.Begin(Matrix4::From(place.Position(), place.Rotation()));
    _heights = Visibility::Collect(ViewVolume(_values.WorldToPicture), camera.Layers(), _list);
    _batches.Build(_list);
}

void ScenePainter::SetLight(const Camera& camera) {
    const RenderSettings& settings = RenderSettings::Current();
    const Material* sky = settings.Sky.Get();
    // Without a sky material, or with one that lacks the property, the camera's background lights
    // the scene.
    const auto skyColor = [&](PropertyId id) { return sky && sky->Has(id) ? sky->GetColor(id) : camera.Background(); };
    // Most of the sky that a surface sees lies high above the horizon.
    _values.SkyLight = Linear(Lerp(skyColor("_TopColor"), skyColor("_HorizonColor"), 0.3f), 1);
    _values.GroundLight = Linear(skyColor("_GroundColor"), 0.5f);

    // Zero means no fog, so the modes move up by one: the mode with value 0 is sent as 1.
    const int mode = settings.Fog ? static_cast<int>(settings.Mode) + 1 : 0;
    _values.FogColor = {settings.FogColor.R, settings.FogColor.G, settings.FogColor.B, static_cast<float>(mode)};
    _values.Fog = {settings.FogStart, settings.FogEnd, settings.FogDensity, settings.FogOffset};

    // Without a sun the light is black, and the direction still has length one for the shaders.
    _values.SunLight = {};
    _values.ToSun = {0, 1, 0, 0};
    if (const Ref<Light> sun = Light::Sun()) {
        _values.SunLight = Linear(sun->Color(), sun->Intensity());
        _values.ToSun = ToVector(-sun->Owner().Transform().Forward(), sun->ShadowStrength());
        // Comes after the sunlight is set, because it writes SunLight.W, which Linear would put
        // back to 0.
        _shadows.Draw(camera, *sun, _heights, _values, _valuesBuffer);
    }
}

// Replaces the whole store, so that draws already issued keep the values they were given.
void ScenePainter::LoadValues() {
    glBindBuffer(GL_UNIFORM_BUFFER, _valuesBuffer);
    glBufferData(GL_UNIFORM_BUFFER, sizeof(_values), &_values, GL_STREAM_DRAW);
}

void ScenePainter::Draw(const Camera& camera, const GpuTarget* screen) {
    const RenderTexture* texture = camera.Target().Get();
    const GpuTarget* goal = texture ? texture->Target() : screen;
    // A null goal stands for the window only when the camera has no texture. A texture without a
    // target must not end up there.
    if (texture && !goal) return;
    const Vector2Int size = texture ? Vector2Int{texture->Width(), texture->Height()} : ScreenSize(true);

    // Needed before SetLight, since the shadow pass already draws with this buffer.
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, _valuesBuffer);
    SetView(camera, size);
    SetLight(camera);
    // The shadow pass may have left its own matrix in the buffer, and the values for reading the
    // map are known only now.
    LoadValues();
    _painter.Load(_batches);

    const TargetSettings flat{
        .Width = size.X,
        .Height = size.Y,
        .Color = camera.AllowHdr() && GpuTarget::CanBeHdr() ? TargetColor::Hdr : TargetColor::Rgba8,
        .Depth = TargetDepth::Readable};
    TargetSettings sampled = flat;
    sampled.Samples = std::min(Quality::InUse().Msaa, GpuTarget::MaxSamples());
    const bool hasSamples = sampled.Samples > 1;
    if (hasSamples) sampled.Depth = TargetDepth::Hidden;
    // The loans go back to the pool when this method ends, so `readable` must not outlive it. An
    // empty loan gives nothing back, as a unique_ptr doesn't call its deleter for null.
    const TargetPool::Loan scene = _targets.Take(sampled);
    // Several samples for a pixel can't be read: the effects get a copy with one.
    const TargetPool::Loan single = hasSamples ? _targets.Take(flat) : TargetPool::Loan();
    const GpuTarget& readable = hasSamples ? *single : *scene;
    const PostPainter post(camera, _targets);
    const bool hasHighlights = _highlights.Collect(camera);

    // The shadow pass may have left its map as the target in use.
    scene->Use();
    Clear(camera);
    _painter.Draw(_batches.Solid(), DrawPass::Picture, &Stats);
    if (camera.Clear() == ClearMode::Sky) DrawSky();
    // Taken once the solid things are complete and before the blended ones are drawn.
    if (hasSamples && (post.NeedsDepth() || hasHighlights)) scene->CopyDepthTo(readable);
    if (post.NeedsDepth()) post.DrawOcclusion(readable, *scene);
    scene->Use();
    _painter.Draw(_batches.Blended(), DrawPass::Picture, &Stats);
    if (hasHighlights) _highlights.Draw(*scene, readable, _targets);
    QuadBatch flatPictures;
    // The camera's matrix is still loaded here, so these flat pictures are placed in the world,
    // not in pixels.
    Drawing::OnDrawInScene.RaiseGuarded(camera, flatPictures);
    DrawFlat(flatPictures.List());

    // Last of all, so that the copy has the blended things, highlights and flat pictures in it.
    if (hasSamples) scene->CopyColorTo(readable);
    post.Finish(readable, goal, Drawing::IsSceneCovered ? size : ScreenSize(false), texture != nullptr);
}

// Draws with the values that were loaded last. The order of the list is kept, so later pictures
// cover earlier ones, and the separate batches leave those of the camera alone.
void ScenePainter::DrawFlat(const DrawList& list, const std::function<void(const GpuProgram&)>& setValues) {
    if (list.Items().empty()) return;
    _flatBatches.Build(list, DrawOrder::AsGiven);
    _flatPainter.Load(_flatBatches);
    _flatPainter.Draw(_flatBatches.Blended(), DrawPass::Picture, &Stats, setValues);
}

// Maps pixels to -1..1 with x * 2 / width - 1: at a width of 800, 0 becomes -1, 400 becomes 0 and
// 800 becomes 1. The camera's values are gone afterwards, until the next SetView and SetLight.
void ScenePainter::LookFlat(Vector2Int size) {
    const Vector2 pixels = static_cast<Vector2>(size);
    _values.WorldToPicture = {};
    _values.WorldToPicture.At(0, 0) = 2 / pixels.X;
    _values.WorldToPicture.At(1, 1) = 2 / pixels.Y;
    _values.WorldToPicture.At(2, 2) = 0;  // depth plays no part
    _values.WorldToPicture.At(0, 3) = _values.WorldToPicture.At(1, 3) = -1;
    _values.PictureSize = {pixels.X, pixels.Y, 1 / pixels.X, 1 / pixels.Y};
    // Its W is the fog mode, so this turns the fog off too.
    _values.FogColor = {};
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, _valuesBuffer);
    LoadValues();
}

void ScenePainter::DrawOverlay(const DrawList& list, Vector2Int size) {
    LookFlat(size);
    DrawFlat(list);
}

void ScenePainter::DrawThrough(const Texture& source, const GpuTarget& target, const Material& material) {
    const Vector2Int size{target.Settings().Width, target.Settings().Height};
    QuadBatch whole;
    whole.SetMaterial(&material);
    whole.Add(source, {Vector2::Zero, static_cast<Vector2>(size)}, {Vector2::Zero, Vector2::One}, Color::White);
    target.Use();
    LookFlat(size);
    // The result replaces what was there, its opacity too.
    DrawFlat(whole.List(), [](const GpuProgram&) { GpuState::SetBlending(Blending::Opaque); });
}

void ScenePainter::Clear(const Camera& camera) {
    const Color color = camera.Background();
    // glClear obeys the depth mask: with writing off, a reused target would keep its old depths.
    GpuState::SetDepth(true, true);
    // Multiplied by the opacity: a red of 1 at opacity 0.25 is cleared to 0.25.
    glClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void ScenePainter::DrawSky() {
    DrawItem sky;
    sky.Material = RenderSettings::Current().Sky.Get();
    if (!sky.Material || !BatchPainter::Use(sky, DrawPass::Picture)) return;
    // Tested but not written, so the sky stays behind the solid things and leaves the depths as
    // they are.
    GpuState::SetDepth(true, false);
    GpuState::SetSides(true, false);
    FullPass::Cover();
}

}  // namespace engine

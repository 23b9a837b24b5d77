/*
 * Fills a developer panel with switches and sliders for drawing settings, to be changed while the
 * game runs. BaseDeveloperTool calls InitInternal at start, which makes the controls from
 * templates under _contentHolder. Their callbacks change Quality, Screen, RenderSettings or
 * FrameLoop, while the shader buttons work on one MaterialSwap for each collectable shader.
 */
#include "game/devtools/performance/PerformanceTester.h"

#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Quality.h"
#include "engine/drawing/RenderSettings.h"
#include "engine/screen/Screen.h"
#include "engine/time/FrameLoop.h"
#include "game/devtools/performance/PerformanceTesterControls.h"

namespace game {

DEFINE_REFLECTION(PerformanceTester, BaseDeveloperTool, _contentHolder, _buttonTemplate, _sliderTemplate, _collectable,
                  _shaders)
REGISTER_TYPE(PerformanceTester);

namespace {
// Takes what follows the last slash: "a/b" gives "b". Without a slash rfind gives npos, and adding
// 1 makes 0, so the whole key is returned.
std::string NameOf(const Shader& shader) { return shader.Key().substr(shader.Key().rfind('/') + 1); }
}  // namespace

void PerformanceTester::Construct(Quality& quality, Screen& screen) {
    _quality = &quality;
    _screen = &screen;
}

void PerformanceTester::InitInternal() {
    // A width of 1920 at 75 percent becomes 1440. It is worked out from Size and not from the last
    // render size, so changes do not pile up.
    AddSlider("Resolution: ", "{0:0.0}%", 100, {50, 100}, Bind(this, [this](float percent) {
                  const Vector2Int size = _screen->Size();
                  _screen->SetRenderSize(TruncateToInt(static_cast<float>(size.X) * percent / 100),
                                         TruncateToInt(static_cast<float>(size.Y) * percent / 100));
              }));
    // Read before the button can set the distance to 0, to have something to go back to.
    _shadowDistance = _quality->ShadowDistance();
    AddButton("Shadows", Bind(this, [this] { return _quality->ShadowDistance() != 0; }),
              Bind(this, [this](bool isOn) { _quality->SetShadowDistance(isOn ? _shadowDistance : 0); }));
    AddButton("Skybox", Bind([] { return static_cast<bool>(RenderSettings::Current().Sky); }),
              Bind<&PerformanceTester::SwitchSkybox>(this));
    AddSlider("FPS: ", "{0:0}", 60, {20, 60},
              Bind([](float fps) { FrameLoop::Current()->SetTargetRate(TruncateToInt(fps)); }));
    AddSlider("MSAA level: ", "{0:0}", 0, {0, 3}, Bind(this, [this](float level) {
                  // Levels 0 to 3 give 1, 2, 4 and 8 samples, and 1 is passed on as 0. Fractions
                  // are cut off, so 2.7 gives 4.
                  const int samples = 1 << TruncateToInt(level);
                  _quality->SetMsaa(samples > 1 ? samples : 0);
              }));
    AddButton("Fog", Bind(this, [this] { return _fogEnabled; }), Bind<&PerformanceTester::SwitchFog>(this));
    for (const Ptr<Shader>& shader : _collectable) AddSwapButtons(shader);
}

Ref<PerformanceTesterButton> PerformanceTester::AddButton(const std::string& text, Delegate<bool()> isOn,
                                                          Delegate<void(bool)> execute) {
    const Ref<PerformanceTesterButton> button = Instantiate(*_buttonTemplate, {.Parent = _contentHolder});
    button->Owner().SetName(text);
    button->Init(text, std::move(isOn), std::move(execute));
    return button;
}

void PerformanceTester::AddSlider(std::string header, std::string format, float value, Vector2 range,
                                  Delegate<void(float)> execute) {
    Instantiate(*_sliderTemplate, {.Parent = _contentHolder})
        ->Init(std::move(header), std::move(format), value, range, std::move(execute));
}

void PerformanceTester::AddSwapButtons(const Ptr<Shader>& shader) {
    // The callbacks keep this reference, so _swaps must not move its elements when it grows;
    // MaterialSwap can be neither copied nor moved.
    MaterialSwap& swap = _swaps.emplace_back(shader);
    // The button does not exist until AddButton returns, yet its own callback sets its text, so
    // the callback holds a place that is filled afterwards.
    const auto collect = std::make_shared<Ref<PerformanceTesterButton>>();
    *collect = AddButton("Collect Materials: " + NameOf(*shader), Bind(this, [&swap] { return swap.Count() > 0; }),
                         Bind(this, [&swap, collect](bool) {
                             swap.Collect();
                             (*collect)->SetText(Format("Collected Materials: {0}", swap.Count()));
                         }));
    for (const Ptr<Shader>& other : _shaders) {
        // Shared by the two callbacks of one button, since the swap does not tell which shader is
        // in use.
        const auto isOn = std::make_shared<bool>(false);
        AddButton(NameOf(*other), Bind([isOn] { return *isOn; }), Bind(this, [&swap, other, isOn](bool on) {
                      *isOn = on;
                      // Both do nothing until materials have been collected.
                      on ? swap.DrawWith(other) : swap.GiveBack();
                  }));
    }
}

void PerformanceTester::SwitchSkybox(bool isOn) {
    Ptr<Material>& shown = RenderSettings::Current().Sky;
    // The sky must be kept before the next line clears it.
    if (!isOn && !_skyboxMaterial) _skyboxMaterial = shown;
    shown = isOn ? _skyboxMaterial : nullptr;
}

void PerformanceTester::SwitchFog(bool isOn) {
    if (_fogObjects.empty()) {
        for (const Ref<MeshRenderer>& renderer : FindAll<MeshRenderer>()) {
            if (renderer->Owner().Name().starts_with("Fog")) _fogObjects.emplace_back(&renderer->Owner());
        }
    }
    for (const Ref<SceneObject>& object : _fogObjects) {
        if (object) object->SetActive(isOn);
    }
    bool& isFoggy = RenderSettings::Current().Fog;
    // Kept only on the way from on to off, as a second off would store false. A scene that had no
    // fog stays without it when this is switched on again.
    if (_fogEnabled && !isOn) _wasFoggy = isFoggy;
    isFoggy = isOn && _wasFoggy;
    _fogEnabled = isOn;
}

}  // namespace game

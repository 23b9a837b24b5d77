#pragma once

#include "game/devtools/performance/BaseDeveloperTool.h"
#include "game/devtools/performance/MaterialSwap.h"

#include <list>

namespace game {

class PerformanceTesterButton;
class PerformanceTesterSlider;

/// Switches what a picture costs off and on while the game runs, to see what each thing costs.
class PerformanceTester final : public BaseDeveloperTool {
public:
    void Construct(Quality& quality, Screen& screen);
    DECLARE_REFLECTION(PerformanceTester, BaseDeveloperTool)

protected:
    void InitInternal() override;

private:
    Ref<PerformanceTesterButton> AddButton(const std::string& text, Delegate<bool()> isOn,
                                           Delegate<void(bool)> execute);
    void AddSlider(std::string header, std::string format, float value, Vector2 range, Delegate<void(float)> execute);
    void AddSwapButtons(const Ptr<Shader>& shader);
    void SwitchSkybox(bool isOn);
    void SwitchFog(bool isOn);

    Ref<SceneObject> _contentHolder;
    Ptr<PerformanceTesterButton> _buttonTemplate;
    Ptr<PerformanceTesterSlider> _sliderTemplate;
    std::vector<Ptr<Shader>> _collectable;  // each with a button that collects its materials
    std::vector<Ptr<Shader>> _shaders;      // with which they can be drawn instead

    Quality* _quality = nullptr;
    Screen* _screen = nullptr;
    std::list<MaterialSwap> _swaps;
    Ptr<Material> _skyboxMaterial;
    std::vector<Ref<SceneObject>> _fogObjects;
    bool _fogEnabled = true;
    bool _wasFoggy = false;  // the scene itself, without our switch
    float _shadowDistance = 0;
};

}  // namespace game

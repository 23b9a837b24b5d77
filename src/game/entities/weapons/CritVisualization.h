#pragma once

namespace game {

/// How the number of a hit looks.
struct CritVisualizationPreset {
    int CritLevel = 0;  // 0: ordinary hits and healing
    float Scale = 1;
    ::engine::Color Color;
    REFLECT(CritVisualizationPreset, CritLevel, Scale, Color)
};

/// "CritVisualizationConfig"
class CritVisualizationConfig final : public Asset {
public:
    std::vector<CritVisualizationPreset> Presets;
    REFLECT(CritVisualizationConfig, Presets)
};

class ICritVisualizationService {
public:
    virtual ~ICritVisualizationService() = default;
    virtual void Initialize() = 0;
    /// That of ordinary hits for a level without one. Null, and a warning, if there is none either.
    virtual const CritVisualizationPreset* GetPreset(int critLevel) const = 0;
};

class CritVisualizationService final : public Object, public ICritVisualizationService {
public:
    explicit CritVisualizationService(ISOLoader& soLoader) : _soLoader(soLoader) {}
    void Initialize() override;
    const CritVisualizationPreset* GetPreset(int critLevel) const override;

private:
    const CritVisualizationPreset* Find(int critLevel) const;

    ISOLoader& _soLoader;
    Ptr<CritVisualizationConfig> _config;
};

}  // namespace game

#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/Reflect.h"

namespace engine {

struct QualityLevel {
    std::string Name;
    float ShadowDistance = 60;  // metres; 0: no shadows
    int ShadowMapSize = 2048;
    int Msaa = 0;              // samples for each pixel: 0 or 1 off, 2, 4, 8
    int TextureReduction = 0;  // how often large textures of the scene are halved
    REFLECT(QualityLevel, Name, ShadowDistance, ShadowMapSize, Msaa, TextureReduction)
};

/// The content file with the levels, the lowest first.
class QualityLevels final : public Asset {
public:
    std::vector<QualityLevel> Levels;
    int Default = 0;
    REFLECT(QualityLevels, Levels, Default)
};

/// How much the graphics card has to do. Anti-aliasing and texture sizes make the picture stutter when they change, so
/// a step that the game takes by itself leaves them alone.
class Quality final : public Object {
public:
    /// With the levels of content/project/quality.json.
    Quality();
    explicit Quality(std::vector<QualityLevel> levels);
    ~Quality() override;
    /// What holds when nobody made one, too.
    static const QualityLevel& InUse();

    int Count() const { return static_cast<int>(_levels.size()); }
    /// Empty out of range.
    std::string Name(int level) const;
    int Level() const { return _level; }
    /// A level out of range is clamped. Without the expensive part that waits for the next call with it.
    void Set(int level, bool applyExpensive);

    float ShadowDistance() const { return _inUse.ShadowDistance; }
    void SetShadowDistance(float metres) { _inUse.ShadowDistance = metres; }
    int Msaa() const { return _inUse.Msaa; }
    /// An unsupported count takes the next lower one.
    void SetMsaa(int samples);

private:
    std::vector<QualityLevel> _levels;
    int _level = 0;
    QualityLevel _inUse;
};

}  // namespace engine

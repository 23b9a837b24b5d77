#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"

namespace engine {

class CoverMeter;
class Renderer;

enum class GlowQuality : uint8_t { Low, Medium, High };
REFLECT_ENUM(GlowQuality, Low, Medium, High)
enum class GlowBlur : uint8_t { Gaussian, Box };
REFLECT_ENUM(GlowBlur, Gaussian, Box)
enum class GlowVisibility : uint8_t {
    Normal,
    ThroughObjects,
    Hidden  // overlay and inner glow alone, where something stands in front: heroes behind trees
};
REFLECT_ENUM(GlowVisibility, Normal, ThroughObjects, Hidden)

/// Makes the renderers on its object and below it stand out. Drawn only while enabled and highlighted; a strength of 0
/// draws nothing. The first glow of a shader has to be compiled, so it can be built long before it is needed.
class HighlightEffect final : public Component {
public:
    // Debug switches for all of them.
    static inline bool AllOff = false;
    static inline bool LogTimes = false;

    HighlightEffect();
    ~HighlightEffect() override;

    bool Highlighted() const { return _highlighted; }
    /// Its animation begins anew when it is switched on.
    void SetHighlighted(bool on);
    /// Drawn even if none of its renderers is in anybody's view.
    bool IgnoreVisibility() const { return _ignoreVisibility; }
    void SetIgnoreVisibility(bool on) { _ignoreVisibility = on; }

    /// A colour over the whole surface.
    float Overlay() const { return _overlay; }
    void SetOverlay(float strength) { _overlay = strength; }
    Color OverlayColor() const { return _overlayColor; }
    void SetOverlayColor(Color color) { _overlayColor = color; }
    /// On the surface, towards its silhouette.
    float InnerGlow() const { return _innerGlow; }
    void SetInnerGlow(float strength) { _innerGlow = strength; }
    Color InnerGlowColor() const { return _innerGlowColor; }
    void SetInnerGlowColor(Color color) { _innerGlowColor = color; }
    /// Around the silhouette.
    float Glow() const { return _glow; }
    void SetGlow(float strength) { _glow = strength; }
    Color GlowColor() const { return _glowColor; }
    void SetGlowColor(Color color) { _glowColor = color; }
    /// In hundredths of the picture's height.
    float GlowWidth() const { return _glowWidth; }
    void SetGlowWidth(float width) { _glowWidth = width; }
    /// Beats in a second; 0 stands still.
    float GlowAnimationSpeed() const { return _glowAnimationSpeed; }
    void SetGlowAnimationSpeed(float speed) { _glowAnimationSpeed = speed; }
    /// The glow gets a clear inner edge.
    bool OutlineOn() const { return _outlineOn; }
    void SetOutlineOn(bool on) { _outlineOn = on; }
    int GlowDownsampling() const { return _glowDownsampling; }
    void SetGlowDownsampling(int times) { _glowDownsampling = times; }
    GlowQuality Quality() const { return _quality; }
    void SetQuality(GlowQuality quality) { _quality = quality; }
    GlowBlur Blur() const { return _blur; }
    void SetBlur(GlowBlur blur) { _blur = blur; }
    GlowVisibility Visibility() const { return _visibility; }
    void SetVisibility(GlowVisibility visibility) { _visibility = visibility; }
    /// Of what is hidden: the share of the whole that must be covered before it shows.
    float CoveredShare() const { return _coveredShare; }
    void SetCoveredShare(float share) { _coveredShare = share; }
    /// What is hidden doesn't show through this: a figure before another stays itself, or both would melt into one.
    bool HidesOthers() const { return _hidesOthers; }
    void SetHidesOthers(bool hides) { _hidesOthers = hides; }
    /// The inner glow follows the facets; off, it is as smooth as if the shape were round.
    bool KeepNormals() const { return _keepNormals; }
    void SetKeepNormals(bool keep) { _keepNormals = keep; }

    bool HasMaterials() const { return _isBuilt; }
    void BuildMaterials();
    /// Renderers or meshes below were exchanged.
    void Refresh();

    /// Those that are drawn now.
    static const std::vector<HighlightEffect*>& Active();
    bool IsDrawn() const;
    const std::vector<Ref<Renderer>>& Renderers();
    /// What its animation makes of the strength at this moment.
    float PresentGlow() const;
    /// Null when it shows however little is covered.
    CoverMeter* Cover();

    DECLARE_REFLECTION(HighlightEffect)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    bool _highlighted = false;
    bool _ignoreVisibility = false;
    bool _outlineOn = true;
    bool _keepNormals = true;
    bool _hidesOthers = false;
    float _overlay = 0;
    float _glow = 1;
    float _innerGlow = 0;
    Color _overlayColor;
    Color _glowColor{0.95f, 0.64f, 0.23f, 1};
    Color _innerGlowColor;
    float _glowWidth = 1;
    float _glowAnimationSpeed = 0;
    int _glowDownsampling = 2;
    GlowQuality _quality = GlowQuality::Medium;
    GlowBlur _blur = GlowBlur::Gaussian;
    GlowVisibility _visibility = GlowVisibility::Normal;
    float _coveredShare = 0;

    bool _isBuilt = false;
    float _since = 0;
    std::vector<Ref<Renderer>> _renderers;
    std::unique_ptr<CoverMeter> _cover;
};

}  // namespace engine

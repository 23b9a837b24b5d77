#pragma once

#include "engine/animation/lines/Band.h"
#include "engine/drawing/Renderer.h"

namespace engine {

/// The band along the object's way of the last moments, thinner and more transparent towards its end. It begins anew
/// each time it is switched on. Clear it before the object is shown at another place, or a band is drawn across the
/// level.
class TrailRenderer : public Renderer {
public:
    /// Seconds that it reaches back.
    float Time() const { return _time; }
    void SetTime(float seconds) { _time = seconds; }
    float Width() const { return _width; }
    void SetWidth(float width) { _width = width; }
    bool Unscaled() const { return _unscaled; }
    void SetUnscaled(bool unscaled) { _unscaled = unscaled; }
    void Clear() { _way.clear(); }

    Bounds WorldBounds() const override;
    void Draw(DrawList& list) const override;

    DECLARE_REFLECTION(TrailRenderer, Renderer)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend struct Trails;
    struct Step {
        Vector3 Position;
        double At;
    };
    void Advance();
    std::vector<BandPoint> Band() const;

    float _time = 0.5f;
    float _width = 0.1f;
    bool _unscaled = false;
    ::engine::Color _color;

    std::vector<Step> _way;  // the last one goes with the object
    double _now = 0;
    int _place = -1;  // among all trails
};

/// All trails at work.
struct Trails {
    /// The frame loop's call.
    static void Advance();
};

}  // namespace engine

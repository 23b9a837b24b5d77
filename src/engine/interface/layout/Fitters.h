#pragma once

#include "engine/data/Enum.h"
#include "engine/data/Reflect.h"
#include "engine/interface/ElementPart.h"

namespace engine {

enum class Fit : uint8_t { None, Min, Preferred };
REFLECT_ENUM(Fit, None, Min, Preferred)

/// Gives its element the size that the content asks for. A group above that controls the size has the last word.
class SizeFitter final : public ElementPart {
public:
    Fit Width() const { return _width; }
    void SetWidth(Fit fit);
    Fit Height() const { return _height; }
    void SetHeight(Fit fit);

    void Join(ElementParts& parts) override { parts.Fitter = this; }

    DECLARE_REFLECTION(SizeFitter)

private:
    Fit _width = Fit::None;
    Fit _height = Fit::None;
};

/// The largest size of one ratio (width by height) inside the parent, in its centre.
class AspectFitter final : public ElementPart {
public:
    float Ratio() const { return _ratio; }
    void SetRatio(float ratio);

    /// True if the size changed.
    bool Apply();
    void Join(ElementParts& parts) override { parts.Aspect = this; }

    DECLARE_REFLECTION(AspectFitter)

private:
    float _ratio = 1;
};

}  // namespace engine

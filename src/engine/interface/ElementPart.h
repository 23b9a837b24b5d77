#pragma once

#include "engine/objects/Component.h"

namespace engine {

class AspectFitter;
class Canvas;
class CanvasGroup;
class Graphic;
class GraphicEffect;
class LayoutElement;
class LayoutGroup;
class PointerRaycaster;
class RectClip;
class RectTransform;
class ShadowEffect;
class SizeFitter;

/// The components of one element that layout, drawing and hits ask for all the time. Null where there is none; disabled
/// ones are listed too, destroyed ones aren't.
struct ElementParts {
    class Canvas* Canvas = nullptr;
    class CanvasGroup* Group = nullptr;
    class Graphic* Graphic = nullptr;
    class GraphicEffect* Effect = nullptr;
    class ShadowEffect* Shadow = nullptr;
    class RectClip* Clip = nullptr;
    class PointerRaycaster* Raycaster = nullptr;
    class LayoutElement* Layout = nullptr;
    class LayoutGroup* Arranger = nullptr;
    class SizeFitter* Fitter = nullptr;
    class AspectFitter* Aspect = nullptr;
};

/// Base of those components. They stand beside a RectTransform: an object that has none gets it with them.
class ElementPart : public Component {
public:
    void OnAttached() override;
    virtual void Join(ElementParts& parts) = 0;

    RectTransform& Element() const;

protected:
    /// After a change that others' places depend on.
    void MarkForLayout() const;
    /// After a change that can be seen.
    void MarkForRedraw() const;
};

}  // namespace engine

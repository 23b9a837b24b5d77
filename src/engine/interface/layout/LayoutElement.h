#pragma once

#include "engine/data/Reflect.h"
#include "engine/interface/ElementPart.h"

namespace engine {

/// Overrides what an element asks for in a layout; -1 has no say.
class LayoutElement final : public ElementPart {
public:
    float MinWidth() const { return _minWidth; }
    void SetMinWidth(float width) { Set(_minWidth, width); }
    float MinHeight() const { return _minHeight; }
    void SetMinHeight(float height) { Set(_minHeight, height); }
    float PreferredWidth() const { return _preferredWidth; }
    void SetPreferredWidth(float width) { Set(_preferredWidth, width); }
    float PreferredHeight() const { return _preferredHeight; }
    void SetPreferredHeight(float height) { Set(_preferredHeight, height); }
    /// Its share of what is left when all have their preferred size.
    float FlexibleWidth() const { return _flexibleWidth; }
    void SetFlexibleWidth(float share) { Set(_flexibleWidth, share); }
    float FlexibleHeight() const { return _flexibleHeight; }
    void SetFlexibleHeight(float share) { Set(_flexibleHeight, share); }
    /// The group above neither counts nor moves it.
    bool IgnoreLayout() const { return _ignoreLayout; }
    void SetIgnoreLayout(bool ignore) { Set(_ignoreLayout, ignore); }

    void Join(ElementParts& parts) override { parts.Layout = this; }

    DECLARE_REFLECTION(LayoutElement)

private:
    template <class T>
    void Set(T& field, T value) {
        if (field == value) return;
        field = value;
        MarkForLayout();
    }

    float _minWidth = -1;
    float _minHeight = -1;
    float _preferredWidth = -1;
    float _preferredHeight = -1;
    float _flexibleWidth = -1;
    float _flexibleHeight = -1;
    bool _ignoreLayout = false;
};

}  // namespace engine

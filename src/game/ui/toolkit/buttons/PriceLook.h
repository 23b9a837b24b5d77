#pragma once

#include "engine/interface/graphics/Effects.h"

namespace game {

/// How a button for gems or draw tokens shows that its price is too high for her: as a CostButton does.
struct PriceLook {
    std::vector<Ref<GraphicEffect>> GrayEffects;
    Color NotEnoughTextColor = Color::White;
    REFLECT(PriceLook, GrayEffects, NotEnoughTextColor)

    void Show(const Ref<Label>& price, bool isEnough) {
        for (const Ref<GraphicEffect>& gray : GrayEffects) gray->SetEnabled(!isEnough);
        if (!price) return;
        if (!_enoughTextColor) _enoughTextColor = price->Color();
        price->SetColor(isEnough ? *_enoughTextColor : NotEnoughTextColor);
    }

private:
    std::optional<Color> _enoughTextColor;  // the label's own
};

}  // namespace game

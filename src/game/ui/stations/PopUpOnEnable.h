#pragma once

#include "game/ui/toolkit/widgets/PanelTransitions.h"

namespace game {

/// The panel pops up each time it is switched on. It needs a CanvasGroup beside it.
class PopUpOnEnable final : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::optional<PanelAppearance> _appearance;
    REFLECT(PopUpOnEnable)
};

}  // namespace game

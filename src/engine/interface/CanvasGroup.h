#pragma once

#include "engine/data/Reflect.h"
#include "engine/interface/ElementPart.h"

namespace engine {

/// Three independent switches for an element and everything below it. At opacity 0 nothing is drawn, but the elements
/// still take hits: an invisible picture over the screen locks the input.
///
/// Content gives SecondsToSee to what costs something, and comes up by itself below a thumb that is busy with something
/// else: so long presses on it are dropped.
class CanvasGroup final : public ElementPart {
public:
    /// Multiplies with that of the groups above.
    float Alpha() const { return _alpha; }
    void SetAlpha(float alpha);
    /// Off: the elements still stand in the way, but presses and clicks on them are dropped.
    bool Interactable() const { return _interactable; }
    void SetInteractable(bool interactable) { _interactable = interactable; }
    /// Off: hits fall through to what lies behind.
    bool BlocksRaycasts() const { return _blocksRaycasts; }
    void SetBlocksRaycasts(bool blocks) { _blocksRaycasts = blocks; }

    /// Whether no group at or above the element is switched off for presses.
    static bool AllInteractable(const RectTransform& rect);

    void Join(ElementParts& parts) override { parts.Group = this; }
    void OnEnable() override;

    DECLARE_REFLECTION(CanvasGroup)

private:
    float _alpha = 1;
    bool _interactable = true;
    bool _blocksRaycasts = true;
    float _secondsToSee = 0;
    double _seenFrom = 0;
};

}  // namespace engine

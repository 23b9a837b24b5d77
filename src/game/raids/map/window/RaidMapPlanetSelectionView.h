#pragma once

#include "game/guidance/Hand.h"

namespace game {

/// The planets: hers, and those that come later, which only say so.
class RaidMapPlanetSelectionView final : public Component {
public:
    void Construct(Ref<UIInformer> informer, Ref<ITutorialProvider> tutorials);

    /// Ends when she has chosen hers and the picture has gone.
    Task<> ShowAsync(CancelToken token);

    void OnWake() override;
    void OnDisable() override;
    DECLARE_REFLECTION(RaidMapPlanetSelectionView)

private:
    Ref<SceneObject> _root;
    Ref<BaseButton> _generalButton;
    std::vector<Ref<BaseButton>> _futurePlanetButtons;

    Ref<UIInformer> _uiInformer;
    std::optional<Hand> _hand;
    CompletionSource<> _choice;
    CompletionSource<> _gone;
};

}  // namespace game

#pragma once

#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

/// Gives something for a watched video; who has paid for it needs none.
class RVButton final : public BaseButton {
public:
    void Construct(Optional<IAdSkipStateService> adSkipState) { _adSkipState = adSkipState; }

    Event<> OnRvSuccessShowed;

    void InitButton(std::string placement) { _placement = std::move(placement); }
    void SetLabelText(std::string text);
    void Disappear() override;
    DECLARE_REFLECTION(RVButton, BaseButton)

protected:
    void PressAction() override;

private:
    Ref<Label> _buttonText;
    std::string _placement = "rew_";
    Ref<IAdSkipStateService> _adSkipState;
};

}  // namespace game

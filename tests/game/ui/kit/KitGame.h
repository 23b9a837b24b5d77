#pragma once

#include "game/ui/kit/LoseScreens.h"

namespace game {

/// A game of one minute out of the kit's parts: each touch ends a stage, and after the third she is beaten. She may
/// come back, and is paid when she doesn't.
class KitGame final : public Component {
public:
    void OnStart() override;

private:
    void Begin();
    void EndStage();
    void ShowVideo(BaseRewardLoseUI& screen);

    int _stage = 0;
    REFLECT(KitGame)
};

}  // namespace game

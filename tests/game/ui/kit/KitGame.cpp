/*
 * Runs a round of three stages on the kit's widgets. Each touch moves _stage up and draws it; the
 * third opens the revive screen, hiding that one shows the reward screen, and hiding the reward
 * begins the next round. The screens know nothing of this chain: it hangs on their OnHide events,
 * joined in OnStart.
 */
#include "KitGame.h"

#include "game/device/InputSystem.h"
#include "game/ui/kit/LevelProgress.h"
#include "game/ui/kit/SettingsPanels.h"
#include "game/ui/kit/TutorialHints.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

REGISTER_TYPE(KitGame);

void KitGame::OnStart() {
    Owner().Get<BaseSettingsUI>()->Init();
    const Ref<ReviveLoseUI> revive = Owner().GetBelow<ReviveLoseUI>();
    const Ref<GetX3RewardLoseUI> reward = Owner().GetBelow<GetX3RewardLoseUI>();
    for (const Ref<BaseRewardLoseUI>& screen : std::initializer_list<Ref<BaseRewardLoseUI>>{revive, reward}) {
        // Looked up among inactive parts too, so the button is found while its screen is still
        // hidden.
        screen->Owner().FindBelow("Video", Inactive::Include)->Get<BaseButton>()->Subscribe(Bind(this, [this, screen] {
            ShowVideo(*screen);
        }));
    }
    AfterFrames(2, Bind(this, [this, revive, reward] {  // all parts have begun
                    revive->OnHide.Add(Bind(this, [reward] { reward->Show(); }));
                    reward->OnHide.Add(Bind<&KitGame::Begin>(this));
                    Owner().GetBelow<InputSystem>()->OnTouch.Add(Bind<&KitGame::EndStage>(this));
                    Begin();
                }));
}

void KitGame::Begin() {
    _stage = 0;
    Owner().Get<StageProgress>()->ResetStages();
    Owner().Get<StarsUI>()->SetCount(0);
    Owner().Get<LevelInProgressBarUI>()->SetActive();
    Owner().Get<TutorialController>()->ShowTutorial(1);
}

void KitGame::EndStage() {
    constexpr int Stages = 3;
    // Begin sets this back to 0. Until then more touches are dropped, so the revive screen is
    // shown once a round.
    if (_stage == Stages) return;
    Owner().Get<StageProgress>()->EndStage(++_stage);
    Owner().Get<StarsUI>()->SetCount(_stage);
    if (_stage < Stages) return;
    Owner().Get<LevelInProgressBarUI>()->SetCompleted();
    Owner().GetBelow<ReviveLoseUI>()->Show();
}

/// Which takes half a second.
void KitGame::ShowVideo(BaseRewardLoseUI& screen) {
    After(0.5, Bind(&screen, [&screen] { screen.OnRewardedAdShown(); }));
}

}  // namespace game

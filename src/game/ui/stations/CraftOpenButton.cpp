/*
 * Brings up the button to the recipes once the tasks have got far enough, and keeps its claim dot
 * current. OnStart reads the configuration and then either waits for task changes or shows the
 * button at once.
 */
#include "game/ui/stations/CraftOpenButton.h"

#include "engine/data/Json.h"
#include "game/economy/IMilestonesService.h"
#include "game/home/stations/CraftEvent.h"
#include "game/home/stations/craft/ICraftSaveHandler.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherTuning.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(CraftOpenButton, NoBase, _opening, _button, _claimDot)
REGISTER_TYPE(CraftOpenButton);

void CraftOpenButton::OnWake() {
    _button->Subscribe(Bind(this, [this] { _services.Messages->Publish(CraftEvent::OnOpenCraftPanel{}); }));
    _subscriptions.Hear<CraftClaimStateChangedMessage>(*_services.Messages, Bind<&CraftOpenButton::ShowDot>(this));
}

void CraftOpenButton::OnStart() {
    Json::ReadInto(PublisherTuning::remoteConfig.CraftOpenRemoteData, _opening, Json::Mode::Remote);
    if (!_opening.IsEnabled || !_services.Tasks) return;
    _tasks.Add(_services.Tasks->OnTaskIndexUpdateTo, Bind<&CraftOpenButton::TryShow>(this));
    // The subscription tells of later changes; the present task is tried here.
    TryShow(_services.Tasks->GlobalTaskIndex());
}

void CraftOpenButton::TryShow(int taskIndex) {
    constexpr std::string_view Unlocked = "feature_unlock_craft";
    // With an OpenTaskIndex of 5, task 4 keeps waiting, while 5 or a later one passes.
    if (taskIndex < _opening.OpenTaskIndex) return;
    // Further tasks needn't be heard, else they would run the animation again.
    _tasks.Clear();
    SetActiveWithAnimation(Ref<SceneObject>(_button->Owner()));
    ShowDot();
    // The milestone keeps the unlock from being announced again when it was already reached.
    if (_services.Milestones->IsReached(Unlocked)) return;
    _services.Milestones->Reach(Unlocked);
    _services.Messages->Publish(CraftEvent::OnFeatureUnlocked{});
}

void CraftOpenButton::ShowDot() { _claimDot->SetActive(_services.Orders->HasClaimableCraft()); }

}  // namespace game

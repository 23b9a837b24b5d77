/*
 * Opens the window with the stars and notes in the prefs that it was shown, which turns later
 * calls away.
 */
#include "game/publisher/rating/RatePopupController.h"

#include "engine/data/Prefs.h"
#include "engine/scene/Scenes.h"

namespace game {

namespace {

constexpr std::string_view RatePopupShownKey = "RatePopupShown";

}  // namespace

bool RatePopupController::IsRatePopupShown() { return Prefs::GetInt(RatePopupShownKey) == 1; }

void RatePopupController::ShowRatePopup() {
    // Still holds back a second window when the debug call has just deleted the note.
    static Ref<SceneObject> open;
    if (IsRatePopupShown() || open) return;
    const Ptr<SceneObject> window = Assets::Load<SceneObject>("UI/CustomRatePopupUI");
    if (!window) return;
    Log::Info("RatePopup: Showing Rate Popup window...");
    open = Scenes::ActiveContainer().Instantiate(*window);
    // Written only after the window was made, so a failed load uses up nothing.
    Prefs::Set(RatePopupShownKey, 1);
    Prefs::Save();
}
void RatePopupController::DebugShowRatePopup() {
    Prefs::Delete(RatePopupShownKey);
    ShowRatePopup();
}

}  // namespace game

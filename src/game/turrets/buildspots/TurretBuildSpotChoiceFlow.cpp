/*
 * Runs one choice at a build spot, from the events that open it to the index of the option taken.
 * While the scenario is shown, the id of a previewed option becomes an index and then a card,
 * whose turret is put on the spot. Open and Close enclose the wait, on failure and cancellation
 * too.
 */
#include "game/turrets/buildspots/TurretBuildSpotChoiceFlow.h"

#include "game/entities/character/CameraEvents.h"
#include "game/progression/choices/ChoiceService.h"
#include "game/turrets/buildspots/BuildSpotContext.h"
#include "game/turrets/buildspots/TurretBuildSpotConfig.h"
#include "game/turrets/buildspots/TurretBuildSpotTurretHandler.h"
#include "game/ui/UIEvents.h"

namespace game {

Task<int> TurretBuildSpotChoiceFlow::RunAsync(Ptr<BuildSpotContext> context, TurretPreviewObject::PreviewMode mode) {
    Open();
    std::string chosen;
    try {
        // Thrown inside the try, so it is logged below and the choice still closes. The result is
        // then -1, as ResolveOptionIndex needs the scenario too.
        if (!_config->ChoiceScenario) throw std::logic_error(_config->Key() + " has no choice scenario");
        chosen = co_await _choices->ShowAsync(
            _config->ChoiceScenario, context, Bind(this, [this, context, mode](IChoiceScenario& scenario) {
                scenario.OnOptionPreviewed.Add(Bind(this, [this, context, mode](const std::string& optionId) {
                    const TurretCardData card = context->CardAt(_config->ResolveOptionIndex(optionId));
                    if (card.Turret) _place->SpawnPreview(*card.Turret, mode);
                }));
            }));
    } catch (const Canceled&) {
        // The Close further down is skipped when this goes on to the caller, whose purchase after
        // the wait does not happen either.
        Close();
        throw;
    } catch (const std::exception& exception) {
        Log::Exception(exception);
    }
    Close();
    co_return _config->ResolveOptionIndex(chosen);
}

void TurretBuildSpotChoiceFlow::Open() {
    _isOpen = true;
    if (_cameraTarget) EventHolder<CameraEvents::OnTurretChoiceCameraSet>::CallEvent({_cameraTarget});
    EventHolder<UIEvents::OnTurretChoiceOpen>::CallEvent({});
}
void TurretBuildSpotChoiceFlow::Close() {
    _isOpen = false;
    EventHolder<CameraEvents::OnTurretChoiceCameraRelease>::CallEvent({});
    EventHolder<UIEvents::OnTurretChoiceClose>::CallEvent({});
}

}  // namespace game

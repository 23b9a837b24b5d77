/*
 * Shows damage and healing as numbers that rise in the scene. The public methods make the text and
 * a style, and Visualize settles place, colour, size and motion before it starts the number. The
 * numbers come from a queue that TakeNext fills up to a set capacity and then uses in turn. The
 * sideways drift goes round a list of offsets, so that successive numbers can part.
 */
#include "game/entities/weapons/DamageTextController.h"

#include "engine/scene/Scenes.h"
#include "game/config/GameConfig.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/weapons/CritVisualization.h"
#include "game/entities/weapons/DamageVisualizer.h"
#include "game/ui/UIEvents.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/UIConfig.h"

namespace game {

DEFINE_REFLECTION(DamageTextController, NoBase, _damageVisualizerPrefab, _xOffsets)
REGISTER_TYPE(DamageTextController);

namespace {
const EnemyDamageVisualizingConfig& Config() { return GameConfig::Instance->Enemy->DamageVisualizing; }
}  // namespace

void DamageTextController::Install(Container& container) { container.Bind<DamageTextController>().Instance(*this); }

// Those on their way would stand still in front of the camera, which comes near, for as long as she chooses.
void DamageTextController::OnEnable() {
    _subscriptions.Hear<UIEvents::OnTurretChoiceOpen>(Bind(this, [this](const UIEvents::OnTurretChoiceOpen&) {
        for (const Ref<DamageVisualizer>& number : _damageVisualizers) {
            // A hidden number stays in the queue, where TakeNext can use it again once it reaches
            // the front.
            if (number) number->Owner().SetActive(false);
        }
    }));
}

void DamageTextController::DamageVisualize(int damageValue, Vector3 worldPosition, bool isCritical, int critLevel,
                                           std::optional<Color> colorOverride) {
    if (damageValue <= 0) return;  // a blow too weak to hurt
    const std::string text = Format("-{0}", damageValue);
    // A critical hit ignores the colour override and takes its colour from the preset or the
    // configuration.
    if (isCritical) return Visualize(text, worldPosition, {.CritLevel = critLevel, .IsCritical = true});
    Visualize(text, worldPosition, {.Color = colorOverride});
}

void DamageTextController::HealingVisualize(int healingValue, Vector3 worldPosition) {
    Visualize(Format("+{0}", healingValue), worldPosition,
              {.Color = GameConfig::Instance->UI->InGame.HealingTextColor});
}

void DamageTextController::Visualize(const std::string& text, Vector3 worldPosition, const Style& style) {
    // Asked anew for each number, since the active scene's container may change and may hold no
    // such controller.
    const Ref<UISMController> screens = Scenes::ActiveContainer().TryResolve<UISMController>();
    if (screens && screens->CurrentState() == UIType::TurretChoice) return;  // nobody is seen from whom it could rise
    // Taken only after the check of the screen, because taking a number moves the queue on and may
    // cut short one still in flight.
    const Ref<DamageVisualizer> number = TakeNext();
    if (!number) return;
    // The zero vector means that no position was given. The number then starts near this object,
    // at a random offset whose limits are the X and Y of each range.
    if (worldPosition == Vector3::Zero) {  // from nowhere
        const float x = Random::Shared().Range(Config().StartXOffset.X, Config().StartXOffset.Y);
        const float y = Random::Shared().Range(Config().StartYOffset.X, Config().StartYOffset.Y);
        worldPosition = Owner().Transform().Position() + Vector3{x, y, 0};
    }
    const CritVisualizationPreset* preset =
        _critVisualizationService ? _critVisualizationService->GetPreset(style.CritLevel) : nullptr;
    const bool isCritical = style.IsCritical;

    const float ownScale = isCritical ? Config().DefaultCritScale : Config().DefaultScale;
    // A preset's scale of 0 is used as it is; only a negative one gives way to the configuration.
    const float scale = preset && preset->Scale >= 0 ? preset->Scale : ownScale;
    const Color ownColor = isCritical ? Config().MessageCritColor : Config().MessageDefaultColor;
    // Fetched once, as each call of NextX moves on, and lean and drift have to agree. A drift of
    // 0.15 gives 0.45 / 0.6 = 0.75 and so a lean of 0.5; from 0.3 on, to either side, the lean
    // stays at 1 or -1.
    const float driftX = NextX();
    // Those that will drift left lean one way, the others the other.
    const float lean = Clamp01((driftX + 0.3f) / 0.6f) * 2 - 1;
    // The colour of the style goes before that of the preset, and that before the configured one.
    // Start scale, duration and curve follow the critical flag, not the level.
    number->Play(text, worldPosition,
                 {.Color = style.Color.value_or(preset ? preset->Color : ownColor),
                  .Scale = scale,
                  .StartScale = scale * (isCritical ? Config().CritScaleCoef : Config().StartScaleCoef),
                  .Tilt = lean * Config().StartRotationRange,
                  .DriftX = driftX,
                  .Duration = isCritical ? Config().CritAnimationDuration : Config().AnimationDuration,
                  .Curve = isCritical ? Config().CritAnimationCurve : Config().AnimationCurve});
}

// The front of the queue is the number taken longest ago. With a capacity of 3 and all still
// moving, three are created, and the fourth request takes the first one back in mid-flight.
Ref<DamageVisualizer> DamageTextController::TakeNext() {
    if (Config().QueueCapacity < 1 || !_damageVisualizerPrefab) return {};
    const bool isFull = std::ssize(_damageVisualizers) >= Config().QueueCapacity;
    Ref<DamageVisualizer> next;
    // A new one is made only if there is room and the front is still in use. The test for an empty
    // queue must come before front(); in the other branch the queue can't be empty, as the
    // capacity is at least 1.
    if (!isFull && (_damageVisualizers.empty() || _damageVisualizers.front()->Owner().IsActiveSelf())) {
        next = Instantiate(*_damageVisualizerPrefab, {.Parent = Owner()});
    } else {
        next = _damageVisualizers.front();
        _damageVisualizers.pop_front();
    }
    // Going to the back, whether new or used again, keeps the queue in order of use.
    _damageVisualizers.push_back(next);
    return next;
}

float DamageTextController::NextX() {
    if (_xOffsets.empty()) return 0;
    // Wrapped before reading, so the index fits even if the list has become shorter. With three
    // offsets the calls read 0, 1, 2 and then 0 again. The check for an empty list above prevents
    // a division by zero here.
    _xIndex %= _xOffsets.size();
    return _xOffsets[_xIndex++];
}

}  // namespace game

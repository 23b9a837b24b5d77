/*
 * Fades a canvas group while fighters are behind its rectangle on the screen, and brings it back
 * afterwards. Each late update asks whether there is a fight and whether the hero or an enemy is
 * covered, and moves the alpha a step towards the goal. What it needs from the fight is optional:
 * without it the group just stays or becomes opaque.
 */
#include "engine/interface/Canvas.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/tasks/IWaveProgressSource.h"

namespace game {

/// For what stays on the display in a fight: it lets enemies and the hero shine through while they are behind it. Those
/// who only stand there leave it readable.
class SeeThroughInFights final : public Component {
public:
    void Construct(Optional<IEnemyRegistry> enemies, Optional<PlayerCharacterController> player,
                   Optional<IWaveProgressSource> waves) {
        _enemies = enemies;
        _player = player;
        _waves = waves;
    }

    void OnLateUpdate() override {
        const bool isOver = IsFight() && LiesOverFight();
        const float goal = isOver ? _alpha : 1;
        const float pace = isOver ? 8 : 2;  // 1/s: the next ones come soon
        // The exponent gives the part of the way that is left, so the pace doesn't hang on the
        // frame rate. Fading from 1 to 0.4, 0.1 s leaves exp(-0.8) = 0.45 of the 0.6, thus about
        // 0.67, in one frame or in two.
        const float alpha = Lerp(goal, _group->Alpha(), std::exp(-pace * Clock::Delta()));
        // The curve only nears its goal, so the last hundredth is jumped.
        _group->SetAlpha(std::abs(alpha - goal) < 0.01f ? goal : alpha);
    }

    void FillUnset() override {
        if (!_group) _group = Owner().Get<CanvasGroup>();
    }

private:
    bool IsFight() const {
        // Either source is enough, and a missing one counts as no fight.
        return (_waves && _waves->IsWaveInProgress()) || (_player && _player->Model().IsFighting());
    }
    bool LiesOverFight() const {
        const Ref<Camera> camera = Camera::Main();
        const Ref<Canvas> canvas = Owner().GetAbove<Canvas>();
        if (!camera || !canvas || !_enemies) return false;
        // Corners 0 and 2 lie opposite each other and serve as the low and the high end, which
        // takes the rectangle to be upright on the screen.
        const std::array<Vector3, 4> corners = RectOf(Owner())->WorldCorners();
        const Vector2 low = ToScreen(canvas->CameraInUse(), corners[0]);
        const Vector2 high = ToScreen(canvas->CameraInUse(), corners[2]);
        const auto isBehind = [&](Vector3 feet) {
            constexpr float Height = 1.8f;
            constexpr float Nearest = 5;  // metres; who is nearer stands below the camera, and fills the whole picture
            const Vector3 foot = camera->WorldToScreen(feet);
            const Vector3 head = camera->WorldToScreen(feet + Vector3::Up * Height);
            // Half the width of a body taken as half as wide as it is tall: 200 pixels of height
            // give 50 to each side.
            const float half = (head.Y - foot.Y) / 4;
            return head.Z > Nearest && foot.X + half > low.X && foot.X - half < high.X && head.Y > low.Y &&
                   foot.Y < high.Y;
        };
        // The hero counts only in an attack area, and enemies only when activated. One covered
        // body is enough, so the search ends at the first.
        if (_player && _player->IsInAttackArea() && isBehind(_player->GetPosition())) return true;
        return std::ranges::any_of(_enemies->Enemies(), [&](const Ref<IEnemyDamageable>& enemy) {
            return enemy && enemy->IsActivated() && isBehind(enemy->GetPosition());
        });
    }

    Ref<CanvasGroup> _group;
    float _alpha = 0.4f;
    Ref<IEnemyRegistry> _enemies;
    Ref<PlayerCharacterController> _player;
    Ref<IWaveProgressSource> _waves;

public:
    REFLECT(SeeThroughInFights, _group, _alpha)
};
REGISTER_TYPE(SeeThroughInFights);

}  // namespace game

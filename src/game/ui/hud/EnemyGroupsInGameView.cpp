#include "engine/objects/Pool.h"
#include "game/config/GameConfig.h"
#include "game/ui/hud/InGameUIModel.h"
#include "game/ui/toolkit/UIConfig.h"

namespace game {

/// Warns at the screen's edge of enemies that come from out of sight.
class EnemyGroupsInGameView final : public InGameView {
    void OnSubscribeEvents() override {
        subscriptions.Add(Model->OnEnemyGroupDeterminated, Bind<&EnemyGroupsInGameView::Warn>(this));
        subscriptions.Add(Model->OnEnemyWarningClean, Bind<&EnemyGroupsInGameView::Clean>(this));
    }
    void OnUnsubscribeEvents() override { Clean(); }

    void Warn(const std::vector<Vector3>& groups) {
        const Ref<Camera> camera = Camera::Main();
        if (!camera) return;
        size_t count = 0;
        for (const Vector3& group : groups) {
            const Vector3 seen = camera->WorldToViewport(group);
            const bool isInView = seen.Z > 0 && seen.X >= 0 && seen.X <= 1 && seen.Y >= 0 && seen.Y <= 1;
            if (isInView) continue;
            if (count == _warnings.size()) {
                _warnings.push_back(Pool::Take(*_template, _canvasRect->Owner()));
            }
            Place(*_warnings[count++], (seen.XY() - Vector2{0.5f, 0.5f}) * _canvasRect->Size(), seen.Z > 0);
        }
        while (_warnings.size() > count) {
            Pool::Return(_warnings.back());
            _warnings.pop_back();
        }
    }
    void Clean() { Warn({}); }

    /// As near to the enemies as the screen allows. They are given from its middle.
    void Place(RectTransform& warning, Vector2 enemies, bool isInFront) const {
        const Vector2 edge = _canvasRect->Size() / 2 - Vector2::One * GameConfig::Instance->UI->InGame.WarningOffset;
        if (!isInFront) {
            // What is behind the camera appears on the other side, and maybe in the middle.
            const Vector2 size{std::max(std::abs(enemies.X), 0.01f), std::max(std::abs(enemies.Y), 0.01f)};
            enemies *= -std::max(1.f, std::min(edge.X / size.X, edge.Y / size.Y) * 1.01f);
        }
        const Vector2 place{std::clamp(enemies.X, -edge.X, edge.X), std::clamp(enemies.Y, -edge.Y, edge.Y)};
        warning.SetAnchoredPosition(place);
        const Vector2 way = enemies - place;
        const float angle = std::atan2(way.Y, way.X) * RadiansToDegrees;
        warning.Owner().FindBelow("Arrow")->Transform().SetLocalRotation(Euler({0, 0, angle + 90}));
    }

    Ref<RectTransform> _canvasRect;
    Ptr<RectTransform> _template;  // its "Arrow" points down
    std::vector<Ref<RectTransform>> _warnings;

public:
    REFLECT(EnemyGroupsInGameView, _canvasRect, _template)
};
REGISTER_TYPE(EnemyGroupsInGameView);

}  // namespace game

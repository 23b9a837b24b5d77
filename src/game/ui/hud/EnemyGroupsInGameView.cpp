#include "engine/drawing/Camera.h"
#include "engine/interface/RectTransform.h"
#include "engine/objects/Pool.h"
#include "game/core/GameConfig.h"
#include "game/ui/hud/InGameUIModel.h"
#include "game/ui/toolkit/UIConfig.h"

#include <cmath>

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
            // What is behind the camera appears on the other side.
            const Vector2 offset = seen.XY() - Vector2{0.5f, 0.5f};
            Place(*_warnings[count++], seen.Z > 0 ? offset : offset * -1.f);
        }
        while (_warnings.size() > count) {
            Pool::Return(_warnings.back());
            _warnings.pop_back();
        }
    }
    void Clean() { Warn({}); }

    /// On the line from the middle of the screen to the enemies.
    void Place(RectTransform& warning, Vector2 offset) const {
        const Vector2 way = offset * _canvasRect->Size();
        const Vector2 edge = _canvasRect->Size() / 2 - Vector2::One * GameConfig::Instance->UI->InGame.WarningOffset;
        const float share =
            std::min(edge.X / std::max(std::abs(way.X), 0.01f), edge.Y / std::max(std::abs(way.Y), 0.01f));
        warning.SetAnchoredPosition(way * share);
        const float angle = std::atan2(way.Y, way.X) * RadiansToDegrees;
        warning.Owner().FindBelow("Arrow")->Transform().SetLocalRotation(Euler({0, 0, angle + 90}));
    }

    Ref<RectTransform> _canvasRect;
    Ptr<RectTransform> _template;  // its "Arrow" points down
    std::vector<Ref<RectTransform>> _warnings;

public:
    REFLECT(EnemyGroupsInGameView, AS(_canvasRect, "CanvasRect"), AS(_template, "Template"))
};
REGISTER_TYPE(EnemyGroupsInGameView);

}  // namespace game

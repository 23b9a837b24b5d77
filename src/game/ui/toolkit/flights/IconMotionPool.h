#pragma once

namespace game {

class IconMotionController;

/// Keeps the icons that fly, on a canvas that outlives scenes. It makes new ones only while all are on their way.
class IconMotionPool final : public Component {
public:
    void Construct(IMessagingService& messages);

    Ref<engine::Canvas> Canvas() const { return _canvas; }
    Ref<IconMotionController> Acquire();
    void Release(const Ref<IconMotionController>& icon);
    size_t IdleCount() const { return _idle.size(); }
    const std::vector<Ref<IconMotionController>>& Flying() const { return _flying; }

    void OnWake() override;

private:
    /// Nobody waits for an icon that a change of scene cut short.
    void LandAll();
    Ref<IconMotionController> Make();

    Ptr<SceneObject> _icon;
    Ref<engine::Canvas> _canvas;
    int _prewarmCount = 15;
    std::deque<Ref<IconMotionController>> _idle;
    std::vector<Ref<IconMotionController>> _flying;
    Subscriptions _toldScenes;

public:
    DECLARE_REFLECTION(IconMotionPool)
};

}  // namespace game

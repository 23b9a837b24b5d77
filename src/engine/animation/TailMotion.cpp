/*
 * Swings a chain of nodes like damped springs. OnEnable walks down the first children and records
 * a link for each; OnLateUpdate goes through the links from the top down, puts the clip's pose
 * back, lets Swing turn the node and remembers what it wrote. That order matters, as a node's
 * place in the world follows from those above it. OnDisable restores the poses and drops the
 * links.
 */
#include "engine/animation/TailMotion.h"

#include "engine/data/TypeRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/time/Clock.h"

namespace engine {

DEFINE_REFLECTION(TailMotion, NoBase, _pull, _friction)
REGISTER_TYPE(TailMotion);

namespace {

bool IsSame(const Quaternion& a, const Quaternion& b) { return a.X == b.X && a.Y == b.Y && a.Z == b.Z && a.W == b.W; }

}  // namespace

void TailMotion::OnEnable() {
    _links.clear();
    for (Ref<SceneObject> node(Owner()); node;) {
        const std::vector<Ref<SceneObject>> children = node->Children();
        Transform& place = node->Transform();
        // The last node is as long as the one before it.
        const Vector3 end = children.empty() ? place.LocalPosition() : children[0]->Transform().LocalPosition();
        _links.push_back({.Node = node, .End = end, .Place = place.ToWorldPoint(end), .Pose = place.LocalRotation()});
        _links.back().Shown = _links.back().Pose;
        node = children.empty() ? Ref<SceneObject>() : children[0];
    }
}

void TailMotion::OnLateUpdate() {
    const float delta = Clock::Delta();
    if (delta == 0) return;
    for (Link& link : _links) {
        if (!link.Node) return;
        Transform& node = link.Node->Transform();
        // What stands there now is the clip's, unless nobody has touched it since.
        if (!IsSame(node.LocalRotation(), link.Shown)) link.Pose = node.LocalRotation();
        // The swing is measured from the clip's pose, so the last frame's turn must come off
        // first, or turns would pile up.
        node.SetLocalRotation(link.Pose);
        Swing(link, delta);
        link.Shown = node.LocalRotation();
    }
}

void TailMotion::Swing(Link& link, float seconds) const {
    Transform& node = link.Node->Transform();
    const Vector3 joint = node.Position();
    const Vector3 rest = node.ToWorldPoint(link.End) - joint;
    const float length = rest.Length();
    if (length < 1e-4f) return;
    // After a jump to another place it begins anew.
    if (Distance(link.Place, joint) > 3 * length) link = {link.Node, link.End, joint + rest, {}, link.Pose, link.Shown};

    constexpr float LongestStep = 1.0f / 60;
    // Short steps keep the spring steady: 0.04 seconds make two of 1/60 and a rest of about 0.007.
    // Of a longer frame only 0.25 seconds count.
    for (float left = std::min(seconds, 0.25f); left > 0; left -= LongestStep) {
        const float step = std::min(left, LongestStep);
        link.Velocity += (joint + rest - link.Place) * (_pull * step);
        // Being exponential, the damping over two half steps equals that over a whole one.
        link.Velocity *= std::exp(-_friction * step);
        link.Place += link.Velocity * step;
    }
    const Vector3 way = (link.Place - joint).Normalized();
    // The spring alone would stretch the node, so its end goes back to the fixed distance from the
    // joint.
    link.Place = joint + (way == Vector3::Zero ? rest : way * length);
    node.SetRotation(AngleAxis(Angle(rest, way), Cross(rest, way)) * node.Rotation());
}

void TailMotion::OnDisable() {
    for (const Link& link : _links) {
        if (link.Node) link.Node->Transform().SetLocalRotation(link.Pose);
    }
    _links.clear();
}

}  // namespace engine

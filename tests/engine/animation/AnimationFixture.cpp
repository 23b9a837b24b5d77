/*
 * Supplies animation tests with a listener that writes down which callbacks reached it, short
 * builders for tracks and clips, and scene nodes to animate.
 */
#include "AnimationFixture.h"

namespace engine {

CALLABLE(Listener, Open, Close, End, Fail);

void Listener::Note(std::string_view name) {
    // Names are parted by single spaces, so Open and then Close read "Open Close".
    Heard += Heard.empty() ? "" : " ";
    Heard += name;
    // Runs after the name is noted, so it already finds it in Heard.
    if (Then) Then();
}

ClipTrack Turn(std::string node, std::vector<std::pair<float, float>> keys) {
    ClipTrack track{.Node = std::move(node), .Property = "LocalRotation", .Ease = Ease::Linear};
    for (const auto& [time, degrees] : keys) track.Keys.push_back({time, degrees, 0, 0});
    return track;
}

Ptr<AnimationClip> Single(std::string name, float length, std::vector<ClipTrack> tracks,
                          std::vector<ClipEvent> events) {
    return AnimationClip::Make(std::move(name), length, false, std::move(tracks), std::move(events));
}
Ptr<AnimationClip> Loop(std::string name, float length, std::vector<ClipTrack> tracks, std::vector<ClipEvent> events) {
    return AnimationClip::Make(std::move(name), length, true, std::move(tracks), std::move(events));
}

Ref<SceneObject> AnimationFixture::AddNode(std::string name, const Ref<SceneObject>& parent) {
    const Ref<SceneObject> node = CreateObject(std::move(name));
    // The node's local values are kept, not its place in the world.
    node->SetParent(parent, KeepWorld::No);
    return node;
}

float AnimationFixture::Pitch(const Ref<SceneObject>& node) {
    // Gives a signed angle: 350 degrees reads as -10.
    return DeltaAngle(0, node->Transform().LocalEulerAngles().X);
}

}  // namespace engine

#pragma once

#include "engine/animation/AnimationClip.h"
#include "support/TestWorld.h"

namespace engine {

/// Writes down what clips call on it.
class Listener : public Component {
public:
    void Open() { Note("open"); }
    void Close() { Note("close"); }
    void End() { Note("end"); }
    void Fail() { throw std::runtime_error("broken handler"); }
    void Note(std::string_view name);

    std::string Heard;
    std::function<void()> Then;  // what else it does
};

/// Turns the node about its right axis: seconds and degrees.
ClipTrack Turn(std::string node, std::vector<std::pair<float, float>> keys);
Ptr<AnimationClip> Single(std::string name, float length, std::vector<ClipTrack> tracks = {},
                          std::vector<ClipEvent> events = {});
Ptr<AnimationClip> Loop(std::string name, float length, std::vector<ClipTrack> tracks = {},
                        std::vector<ClipEvent> events = {});

class AnimationFixture : public testing::Test {
protected:
    Ref<SceneObject> AddNode(std::string name, const Ref<SceneObject>& parent);
    static float Pitch(const Ref<SceneObject>& node);

    TestWorld World;
};

}  // namespace engine

#pragma once

namespace game {

/// On the look of whoever walks: a foot that has come down stays where it stands until its clip lifts it again. Clips
/// are made for one speed and one direction each; between them, in turns and while one fades into the next, feet would
/// slip.
class Footholds final : public Component {
public:
    void OnWake() override;
    void OnLateUpdate() override;

private:
    struct Leg {
        Ref<Transform> Thigh;
        Ref<Transform> Shin;
        Ref<Transform> Foot;
        /// Where heel or toes stand, whichever is lower.
        struct Hold {
            bool IsOnToes;
            Vector3 Place;
        };
        std::optional<Hold> Stands;
        Vector3 Shift;  // from where the clip has the foot
    };
    /// The turn undoes what the body leans: feet don't lean with it.
    void Follow(Leg& leg, const Quaternion& upright, float delta) const;
    static void Put(const Leg& leg, Vector3 ankle, const Quaternion& foot);

    Vector3 _heel{0, -0.12f, -0.155f};  // of the sole, seen from the ankle
    Vector3 _toes{0, -0.12f, 0.24f};
    float _touching = 0.02f;  // metres above the ground at which it stands
    float _reach = 0.32f;     // metres that a foot may stay behind before it takes a step of its own
    float _return = 14;       // how quickly a lifted foot follows its clip again, in shares a second

    std::array<Leg, 2> _legs;

public:
    REFLECT(Footholds, _heel, _toes, _touching, _reach, _return)
};

}  // namespace game

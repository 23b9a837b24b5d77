#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"

namespace engine {

/// Something that is done to a finished picture. Its flag is read when the camera draws.
class PostEffect : public Object {
public:
    bool Active() const { return _active; }
    void SetActive(bool active) { _active = active; }
    REFLECT(PostEffect, _active)

private:
    bool _active = true;
};

/// Darkens corners and cracks. Needs the camera's depth texture.
class AmbientOcclusion final : public PostEffect {
public:
    float Intensity = 0.7f;
    float Radius = 0.6f;  // metres
    REFLECT_DERIVED(AmbientOcclusion, PostEffect, Intensity, Radius)
};

/// Lets what is brighter than white shine over its edges. Needs the camera's high dynamic range.
class Bloom final : public PostEffect {
public:
    float Intensity = 0.5f;
    float Threshold = 1;
    REFLECT_DERIVED(Bloom, PostEffect, Intensity, Threshold)
};

/// Darkens the edges of the picture.
class Vignette final : public PostEffect {
public:
    float Intensity = 0.25f;
    ::engine::Color Color{0.13f, 0.19f, 0.24f, 1};
    REFLECT_DERIVED(Vignette, PostEffect, Intensity, Color)
};

/// The effects of a scene.
class PostVolume final : public Component {
public:
    /// None when nobody has one switched on.
    static Ref<PostVolume> InUse();

    /// Of its kind; may be missing.
    template <class T>
    Ref<T> Get() const {
        for (const Ptr<PostEffect>& effect : _effects) {
            if (T* found = dynamic_cast<T*>(effect.Get())) return Ref<T>(found);
        }
        return {};
    }
    void Add(Ptr<PostEffect> effect) { _effects.push_back(std::move(effect)); }

    DECLARE_REFLECTION(PostVolume)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::vector<Ptr<PostEffect>> _effects;
};

/// Beside a camera: its pictures get the effects. Disabled or missing: none.
class PostLayer final : public Component {};

}  // namespace engine

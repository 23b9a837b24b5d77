/*
 * Lets a caller reach an Animator without knowing the class that holds it.
 */
#pragma once

namespace game {

class IAnimatorProvider {
public:
    virtual ~IAnimatorProvider() = default;
    virtual Ref<::engine::Animator> Animator() const = 0;
};

}  // namespace game

/*
 * Turns decibels into a factor for samples, multiplied up the chain of parents.
 */
#include "engine/audio/MixerGroup.h"

#include "engine/data/TypeRegistry.h"

namespace engine {

DEFINE_REFLECTION(MixerGroup, NoBase, _parent, _parameter, _volume)
REGISTER_TYPE(MixerGroup);

float MixerGroup::Gain() const {
    constexpr float Silence = -80;
    // -20 gives 0.1, 0 gives 1.
    const float own = _volume <= Silence ? 0 : std::pow(10.0f, _volume / 20);
    return _parent ? own * _parent->Gain() : own;
}

}  // namespace engine

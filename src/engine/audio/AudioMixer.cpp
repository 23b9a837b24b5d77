/*
 * Sets and reads the decibel volumes of mixer groups, looked up by parameter name; both accessors
 * go through Find and report an unknown name to the caller.
 */
#include "engine/audio/AudioMixer.h"

#include "engine/assets/Assets.h"

namespace engine {

AudioMixer::AudioMixer() : AudioMixer(Assets::LoadAll<MixerGroup>("Mixer")) {}

MixerGroup* AudioMixer::Find(std::string_view name) const {
    if (name.empty()) return nullptr;  // groups without a parameter
    // If two groups share a parameter, the first in _groups is taken and the other can't be
    // reached.
    const auto found =
        std::ranges::find(_groups, name, [](const auto& group) { return std::string_view(group->Parameter()); });
    return found == _groups.end() ? nullptr : found->Get();
}

bool AudioMixer::SetFloat(std::string_view name, float value) {
    MixerGroup* group = Find(name);
    if (group) group->SetVolume(value);
    return group != nullptr;
}

std::optional<float> AudioMixer::GetFloat(std::string_view name) const {
    const MixerGroup* group = Find(name);
    return group ? std::optional(group->Volume()) : std::nullopt;
}

}  // namespace engine

#pragma once

#include "engine/audio/MixerGroup.h"

namespace engine {

/// The volumes that settings change, by the names that the groups in content/Mixer give them.
class AudioMixer final : public Object {
public:
    AudioMixer();
    explicit AudioMixer(std::vector<Ptr<MixerGroup>> groups) : _groups(std::move(groups)) {}

    /// In decibels. False for a name that no group has.
    bool SetFloat(std::string_view name, float value);
    std::optional<float> GetFloat(std::string_view name) const;

private:
    MixerGroup* Find(std::string_view name) const;

    std::vector<Ptr<MixerGroup>> _groups;
};

}  // namespace engine

#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/Reflect.h"

namespace engine {

/// What many sounds have in common: music, speech, radio. Its gain holds for the groups below it too.
class MixerGroup final : public Asset {
public:
    const Ptr<MixerGroup>& Parent() const { return _parent; }
    void SetParent(Ptr<MixerGroup> parent) { _parent = std::move(parent); }
    /// Under which the mixer offers the volume to settings; may be empty.
    const std::string& Parameter() const { return _parameter; }
    void SetParameter(std::string name) { _parameter = std::move(name); }
    /// In decibels; -80 and less is silence.
    float Volume() const { return _volume; }
    void SetVolume(float decibels) { _volume = decibels; }

    /// The factor for samples, with those of the parents.
    float Gain() const;

private:
    Ptr<MixerGroup> _parent;
    std::string _parameter;
    float _volume = 0;
    DECLARE_REFLECTION(MixerGroup)
};

}  // namespace engine

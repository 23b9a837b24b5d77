#pragma once

#include "game/ui/transport/TransportOffer.h"

namespace game {

/// The next level of the transport.
class TransportBreakthroughActionView final : public TransportOffer {
public:
    void Construct(Optional<SoundHandler> sounds) { _sounds = sounds; }
    void OnWake() override;
    void OnEnable() override;
    DECLARE_REFLECTION(TransportBreakthroughActionView, TransportOffer)

private:
    bool Apply() override;
    void Refresh() override;

    Ref<SoundHandler> _sounds;
    Ptr<AudioData> _openSound;
    Ref<Label> _levelBeforeText;
    Ref<Label> _levelAfterText;
    Ref<Label> _hpBeforeText;
    Ref<Label> _hpAfterText;
    std::vector<Ref<SceneObject>> _nextLevel;  // what there is only below the last one
    Ref<SceneObject> _lastLevel;
};

}  // namespace game

#pragma once

#include "engine/phone/IAttribution.h"

namespace game {

/// Learns which advert brought the player, if she agreed to that: the advertisers' SDK gets to know her device then.
class PublisherAttribution final : public Object {
public:
    explicit PublisherAttribution(IAttribution& attribution) : _attribution(attribution) {}
    /// Does nothing without her consent, without an account there, or a second time.
    void Init();

private:
    Task<> Run();
    void HandleAttribution(const std::optional<Attribution>& attribution);
    void SendAttributionToPublisher(const Attribution& attribution);

    IAttribution& _attribution;
    bool _hasBegun = false;
};

}  // namespace game

#pragma once

#include "engine/phone/IAdverts.h"

namespace game {

/// Keeps one advert of a kind at hand. While none can be had it asks again after 5 s, 10 s and so on, up to 35.
class AdvertLoader final : public Object {
public:
    AdvertLoader(IAdverts& adverts, AdKind kind) : _adverts(adverts), _kind(kind) {}
    /// Once. Without a unit there are none of this kind.
    void Begin(const std::string& unit);

    const std::string& Unit() const { return _unit; }
    bool IsFetching() const { return _isFetching; }
    bool IsReady() const { return !_unit.empty() && _adverts.IsReady(_kind, _unit); }
    /// It is on the screen: the next one is loaded after its end.
    void Take();
    void Continue();
    void HandleEvent(const AdEvent& event);

private:
    void Wait();
    void Fetch();

    IAdverts& _adverts;
    const AdKind _kind;
    std::string _unit;
    bool _isFetching = false;
    bool _isShowing = false;
    int _attempts = 0;  // since the last one that was loaded
    TimerHandle _next;
};

}  // namespace game

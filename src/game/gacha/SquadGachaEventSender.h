#pragma once

namespace game {

class GachaSaveHandler;
class SquadGachaInfoHandler;

/// Tells the analytics how many calls were made, and who came.
class SquadGachaEventSender final : public Object {
public:
    SquadGachaEventSender(GachaSaveHandler& calls, SquadGachaInfoHandler& info) : _calls(calls), _info(info) {}
    /// A little later, when the screen has changed.
    void GachaEvent();

private:
    void SendGachaUpdate() const;
    GachaSaveHandler& _calls;
    SquadGachaInfoHandler& _info;
};

}  // namespace game

#pragma once

namespace game {

/// A small window that says that there is no connection. Who needs the network asks for the connection first, and shows
/// this instead of going on.
class INoInternetConnectionCanvas {
public:
    virtual ~INoInternetConnectionCanvas() = default;
    virtual void Show() = 0;
};

}  // namespace game

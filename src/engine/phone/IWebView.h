#pragma once

#include "engine/events/Event.h"
#include "engine/math/Borders.h"

namespace engine {

/// A web page over the game: opaque, its text at 100 percent. No message comes after Close.
class IWebView {
public:
    virtual ~IWebView() = default;
    virtual bool IsAvailable() const = 0;
    /// Margins in pixels.
    virtual void Open(const std::string& url, Borders margins) = 0;
    virtual void Run(const std::string& script) = 0;
    virtual void Close() = 0;

    Event<> OnPageStarted;
    Event<> OnPageLoaded;
    Event<const std::string&> OnMessage;
};

}  // namespace engine

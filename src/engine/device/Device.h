#pragma once

#include "engine/device/Language.h"
#include "engine/objects/Object.h"

namespace engine {

enum class GraphicsApi { None, OpenGl, OpenGlEs };
REFLECT_ENUM(GraphicsApi, None, OpenGl, OpenGlEs)

/// What the game may know of the machine. A number is 0, and a text empty, when it is unknown; of graphics nothing is
/// known without a window.
class Device final : public Object {
public:
    int SystemMemoryMb() const;
    int ProcessorCount() const;
    int ProcessorMhz() const;
    int GraphicsMemoryMb() const;
    /// 35 below OpenGL 3.3, 40 from 3.3, 45 from 4.0, 50 from 4.5.
    int ShaderLevel() const;

    GraphicsApi Api() const;
    /// False when the processor draws the pictures, and true without a window.
    bool HasGraphicsCard() const;
    /// With its version and driver.
    std::string ApiName() const;
    std::string Model() const;
    std::string OsText() const;
    /// Made at random at the first start and kept in the data folder: it tells nothing about the machine.
    const std::string& Id();

    Language SystemLanguage() const;
    /// Two letters, "hi".
    std::string LocaleCode() const;

    /// There is any network but the machine's own.
    static bool IsReachable();
    /// Only http and https, by the system's own opener. False when refused.
    bool OpenLink(const std::string& url);

private:
    std::string _id;
};

}  // namespace engine

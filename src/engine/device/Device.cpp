/*
 * Answers questions about the machine from SDL, OpenGL, the environment and files of a Linux
 * system. The graphics answers need a current Window and fall back to fixed values without one.
 * Most answers are worked out anew on each call; the device id is kept in _id and in a file of the
 * data folder, so that it lasts beyond one run.
 */
#include "engine/device/Device.h"

#include "engine/data/Files.h"
#include "engine/data/Ids.h"
#include "engine/log/Log.h"
#include "engine/screen/Window.h"

#include <SDL.h>
#include <cctype>
#include <cstdlib>
#include <epoxy/gl.h>
#include <fstream>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>

namespace engine {

namespace {

/// The first line of a file of the system; empty when it can't be read.
std::string FirstLine(const std::filesystem::path& file) {
    std::ifstream stream(file);
    std::string line;
    std::getline(stream, line);
    return line;
}

// LC_ALL overrides the others, so it is asked first. A variable that is set but empty counts as
// unset.
std::string Locale() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(name);
        if (value && *value) return value;
    }
    return "C";
}

bool HasGraphics() { return Window::Current() != nullptr; }

// The character functions are undefined for negative values, hence the unsigned char, here and
// below.
bool IsId(std::string_view text) {
    return text.size() == 32 && std::ranges::all_of(text, [](unsigned char c) { return std::isxdigit(c); });
}

bool StartsWithScheme(std::string_view url, std::string_view scheme) {
    return url.size() > scheme.size() &&
           std::ranges::equal(url.substr(0, scheme.size()), scheme, {},
                              [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
}

}  // namespace

int Device::SystemMemoryMb() const { return SDL_GetSystemRAM(); }
int Device::ProcessorCount() const { return SDL_GetCPUCount(); }

int Device::ProcessorMhz() const {
    int64_t highest = 0;  // some machines have slow and fast cores
    for (int i = 0; i < ProcessorCount(); ++i) {
        const std::string folder = "/sys/devices/system/cpu/cpu" + std::to_string(i) + "/cpufreq/";
        // An unreadable file gives an empty line, which atoll turns into 0, so that core doesn't
        // count.
        highest = std::max<int64_t>(highest, std::atoll(FirstLine(folder + "cpuinfo_max_freq").c_str()));
    }
    // The system gives kilohertz: 3600000 becomes 3600. The result is 0 if no core could be read.
    return static_cast<int>(highest / 1000);
}

int Device::GraphicsMemoryMb() const {
    int kilobytes = 0;
    // Only drivers with this extension tell the size, in kilobytes: 8388608 becomes 8192.
    // Elsewhere the answer stays 0.
    if (HasGraphics() && epoxy_has_gl_extension("GL_NVX_gpu_memory_info"))
        glGetIntegerv(GL_GPU_MEMORY_INFO_TOTAL_AVAILABLE_MEMORY_NVX, &kilobytes);
    return kilobytes / 1024;
}

int Device::ShaderLevel() const {
    if (!HasGraphics()) return 0;
    // The version comes as ten times the major number plus the minor one. So 4.6 gives level 50,
    // 4.3 gives 45, 3.3 gives 40, and anything lower 35.
    const int version = epoxy_gl_version();
    return version >= 45 ? 50 : version >= 40 ? 45 : version >= 33 ? 40 : 35;
}

GraphicsApi Device::Api() const {
    if (!HasGraphics()) return GraphicsApi::None;
    return epoxy_is_desktop_gl() ? GraphicsApi::OpenGl : GraphicsApi::OpenGlEs;
}

bool Device::HasGraphicsCard() const {
    // Without a window the renderer can't be asked, and a card is assumed.
    if (!HasGraphics()) return true;
    const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    // These names mark renderers that draw on the processor.
    return std::ranges::none_of(std::array{"llvmpipe", "softpipe", "Software"},
                                [&](const char* name) { return renderer.contains(name); });
}

std::string Device::ApiName() const {
    if (!HasGraphics()) return {};
    const std::string version = reinterpret_cast<const char*>(glGetString(GL_VERSION));
    return Api() == GraphicsApi::OpenGl ? "OpenGL " + version : version;  // the other kind says its name itself
}

std::string Device::Model() const {
    const std::string maker = FirstLine("/sys/class/dmi/id/sys_vendor");
    const std::string product = FirstLine("/sys/class/dmi/id/product_name");
    // If one part is missing, the other stands alone, without a stray space.
    return maker.empty() || product.empty() ? maker + product : maker + " " + product;
}

std::string Device::OsText() const {
    std::string name = "Linux";
    std::ifstream release("/etc/os-release");
    for (std::string line; std::getline(release, line);) {
        constexpr std::string_view Start = "PRETTY_NAME=\"";
        // Cuts the key and the closing quote: PRETTY_NAME="Arch Linux" has 24 characters, less 13
        // and 1 leaves the 10 of the name. Without such a line it stays Linux.
        if (line.starts_with(Start)) name = line.substr(Start.size(), line.size() - Start.size() - 1);
    }
    utsname kernel{};
    uname(&kernel);
    return name + " (" + kernel.release + ")";
}

// The file is read at the first call only. A missing file, or one that doesn't hold 32 hex digits,
// is replaced by a new id.
const std::string& Device::Id() {
    if (!_id.empty()) return _id;
    const std::filesystem::path file = Files::DataFolder() / "device-id";
    try {
        _id = Files::Read(file).value_or("");
        if (IsId(_id)) return _id;
        _id = NewId();
        Files::Write(file, _id);
    } catch (const IoError& error) {
        // If reading failed, there is no id yet and one is made here. If only writing failed, the
        // new id is kept, so it stays the same for this run.
        if (!IsId(_id)) _id = NewId();
        Log::Warning(std::string("The device has another id at the next start: ") + error.what());
    }
    return _id;
}

Language Device::SystemLanguage() const { return LanguageOfLocale(Locale()); }

std::string Device::LocaleCode() const {
    const std::string locale = Locale();
    // Cuts country, encoding and variant: de_DE.UTF-8 becomes de, and C.UTF-8 becomes C, which
    // then counts as English.
    const std::string code = locale.substr(0, locale.find_first_of("_.@"));
    return code == "C" || code == "POSIX" ? "en" : code;
}

// Looks at the machine's own interfaces and contacts nobody: true means that one besides loopback
// is up, running and has an IP address, not that the internet answers.
bool Device::IsReachable() {
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return false;
    bool isReachable = false;
    for (const ifaddrs* entry = first; entry; entry = entry->ifa_next) {
        const bool isConnected = (entry->ifa_flags & IFF_UP) && (entry->ifa_flags & IFF_RUNNING);
        const bool hasAddress =
            entry->ifa_addr && (entry->ifa_addr->sa_family == AF_INET || entry->ifa_addr->sa_family == AF_INET6);
        isReachable = isReachable || (isConnected && hasAddress && !(entry->ifa_flags & IFF_LOOPBACK));
    }
    // The list belongs to the caller of getifaddrs, so the loop runs to its end and has no early
    // return.
    freeifaddrs(first);
    return isReachable;
}

bool Device::OpenLink(const std::string& url) {
    // Other schemes, such as file:, are refused before the system gets to choose a program for
    // them.
    if (!StartsWithScheme(url, "http://") && !StartsWithScheme(url, "https://")) return false;
    return SDL_OpenURL(url.c_str()) == 0;  // without a shell, the address as one argument
}

}  // namespace engine

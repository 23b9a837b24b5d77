#include "engine/video/VideoLibrary.h"

#include <dlfcn.h>

namespace engine::video {

namespace {

/// Of the version that the game was built with. It stays open.
void* Open(const char* name) {
    void* library = dlopen(name, RTLD_LAZY);
    if (!library) throw std::runtime_error(dlerror());
    return library;
}

template <class Function>
void Find(void* library, const char* name, Function& function) {
    function = reinterpret_cast<Function>(dlsym(library, name));
    if (!function) throw std::runtime_error(dlerror());
}

}  // namespace

void OpenLibraries() {
    [[maybe_unused]] static const bool areOpen = [] {
        void* format = Open("libavformat.so." AV_STRINGIFY(LIBAVFORMAT_VERSION_MAJOR));
        void* scale = Open("libswscale.so." AV_STRINGIFY(LIBSWSCALE_VERSION_MAJOR));
        void* sample = Open("libswresample.so." AV_STRINGIFY(LIBSWRESAMPLE_VERSION_MAJOR));
#define OF_FORMAT(name) Find(format, #name, name);  // and of those that it needs itself
#define OF_SCALE(name) Find(scale, #name, name);
#define OF_SAMPLE(name) Find(sample, #name, name);
        VIDEO_FUNCTIONS(OF_FORMAT, OF_SCALE, OF_SAMPLE)
        return true;
    }();
}

}  // namespace engine::video

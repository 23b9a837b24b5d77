#pragma once

#include <cstdint>
#include <string>

namespace engine {

/// Compiled shaders in the cache folder, so that only the first start waits for the compiler. Files that don't fit the
/// present driver are dropped silently.
struct ProgramCache {
    static std::string KeyOf(const std::string& text);
    /// False when there is none that can be used.
    static bool Read(const std::string& key, uint32_t program);
    /// Before linking.
    static void Prepare(uint32_t program);
    static void Write(const std::string& key, uint32_t program);
};

}  // namespace engine

#pragma once

namespace engine {

/// Compiled shaders in the cache folder, so that only the first start waits for the compiler. What the present driver
/// can't use, or the disk refuses, costs nothing but that wait.
struct ProgramCache {
    static std::string KeyOf(const std::string& text);
    /// Fills the program; false when there is nothing for it.
    static bool Read(const std::string& key, uint32_t program);
    /// Before linking, so that the program can be written afterwards.
    static void Prepare(uint32_t program);
    static void Write(const std::string& key, uint32_t program);
};

}  // namespace engine

#pragma once

namespace engine {

/// Small settings of this player on this device. What is set reads back at once; it reaches the disk with Save and when
/// the application ends. A key that holds another type, or nothing, gives the default.
class Prefs {
public:
    static int GetInt(std::string_view key, int otherwise = 0);
    static float GetFloat(std::string_view key, float otherwise = 0);
    static std::string GetText(std::string_view key, std::string_view otherwise = {});

    static void Set(std::string_view key, int value);
    static void Set(std::string_view key, float value);
    static void Set(std::string_view key, std::string_view value);

    static bool Has(std::string_view key);
    static void Delete(std::string_view key);
    static void DeleteAll();

    /// Writes only after a change. A failure is logged, and the next call tries again.
    static void Save();
    /// The game goes on meanwhile: for what changes while she plays.
    static void SaveBeside();
    /// Forgets what isn't saved; the file is read again at the next use.
    static void Reload();
};

}  // namespace engine

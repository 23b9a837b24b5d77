/*
 * Looks up colours by name in the project's palette file, which is parsed at the first lookup that
 * finds it and then kept. Find asks the store for the path and calls ReadColors when that has
 * changed; faults in the file go to the store, not to the caller.
 */
#include "engine/assets/Palette.h"

#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "engine/data/JsonValue.h"

namespace engine {

namespace {

using Colors = std::map<std::string, Color, std::less<>>;

Colors ReadColors(const std::filesystem::path& file) {
    Colors colors;
    const auto tell = [&](const std::string& problem) {
        AssetStore::Current().TellFault(file.string() + ": " + problem);
    };
    try {
        const JsonDocument document(Files::Read(file).value_or("{}"));
        for (const JsonValue& entry : document.Root()) {
            if (const std::optional<Color> color = Color::FromHex(entry.ToText())) {
                // Of two entries with the same name the first one stays.
                colors.emplace(entry.Name(), *color);
            } else {
                tell(std::string(entry.Name()) + " is no colour: " + entry.Excerpt());
            }
        }
    } catch (const std::exception& exception) {
        tell(exception.what());
    }
    return colors;
}

}  // namespace

std::optional<Color> Palette::Find(std::string_view name) {
    static std::filesystem::path readFrom;
    static Colors colors;
    const std::filesystem::path file = AssetStore::Current().FileOf("project/palette");
    // Compares paths, not content: an edit under the same path isn't seen. While there is no file,
    // both are empty and nothing is read.
    if (file != readFrom) {
        colors = ReadColors(file);
        readFrom = file;
    }
    const auto found = colors.find(name);
    return found == colors.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace engine

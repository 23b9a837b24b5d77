/*
 * Registers the film assets for reflection and finds a film's path key by searching the entries in
 * order, so the first of two equal ids wins.
 */
#include "game/story/video/VideoClipEntry.h"

namespace game {

DEFINE_REFLECTION(VideoClipEntry, NoBase, Clip, Subtitles)
REGISTER_TYPE(VideoClipEntry);
DEFINE_REFLECTION(VideoPlayerConfig, NoBase, _entries)
REGISTER_TYPE(VideoPlayerConfig);

std::string_view VideoPlayerConfig::KeyOf(std::string_view id) const {
    const auto entry = std::ranges::find(_entries, id, &VideoEntry::Id);
    return entry == _entries.end() ? std::string_view() : entry->PathKey;
}

}  // namespace game

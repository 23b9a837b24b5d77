#pragma once

#include "engine/video/VideoClip.h"

namespace game {

/// What is said in a film, while it is said: seconds of its time.
struct SubtitleEntry {
    float StartTime = 0;
    float EndTime = 0;
    std::string Text;  // as it is shown, or the code of one in the table
    REFLECT(SubtitleEntry, StartTime, EndTime, Text)
};

/// A film with what is said in it.
class VideoClipEntry final : public Asset {
public:
    Ptr<VideoClip> Clip;
    std::vector<SubtitleEntry> Subtitles;  // where two overlap, the first one is shown
    DECLARE_REFLECTION(VideoClipEntry)
};

/// The films of the game.
class VideoPlayerConfig final : public Asset {
public:
    struct VideoEntry {
        std::string Id;
        std::string PathKey;  // of its VideoClipEntry, which is read when the film is to be shown
        REFLECT(VideoEntry, Id, PathKey)
    };

    /// Empty for an unknown film.
    std::string_view KeyOf(std::string_view id) const;
    DECLARE_REFLECTION(VideoPlayerConfig)

private:
    std::vector<VideoEntry> _entries;
};

}  // namespace game

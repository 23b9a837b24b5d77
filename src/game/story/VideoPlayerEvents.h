/*
 * Two empty event types, for a video's start and end.
 */
#pragma once

namespace game {

struct VideoPlayerEvents {
    struct OnVideoStarted {};
    struct OnVideoEnded {};
};

}  // namespace game

#pragma once

namespace engine {

/// What comes of adverts where there are none. Reward: a video pays at once, and nothing interrupts. Show: each is a
/// card that can be looked at and pressed. Fail: none is ever loaded.
enum class AdvertPlay { Reward, Show, Fail };

}  // namespace engine

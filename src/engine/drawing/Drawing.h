#pragma once

#include "engine/events/Event.h"

#include <filesystem>

namespace engine {

class Camera;
class QuadBatch;
class Texture;

/// Makes the frame's picture: the cameras with a texture, those of the screen, then the interface.
class Drawing {
public:
    /// Does nothing without a window.
    static void DrawFrame();
    /// Of the whole window, as it is at this moment. None without a window.
    static Ptr<Texture> TakePicture();
    /// The same as a PNG file. False, with an error line, if that can't be done.
    static bool SaveScreenshot(const std::filesystem::path& file);

    /// Nobody sees the scene now: it is drawn small, just so that all of it has been on the graphics card once.
    static inline bool IsSceneCovered = false;

    /// Flat pictures in the scene, after everything else that stands in it. Once for each camera; the places lead to
    /// the world.
    static Event<const Camera&, QuadBatch&> OnDrawInScene;
    /// Over all cameras; the places lead to window pixels, from the bottom left.
    static Event<QuadBatch&> OnDrawOverlay;
};

}  // namespace engine

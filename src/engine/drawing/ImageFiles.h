#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/objects/Object.h"

#include <filesystem>

namespace engine {

class Texture;

/// PNG or JPEG. None for what is neither; a fault further inside is logged when somebody needs the picture.
Ptr<Texture> DecodeLater(std::string file);

struct PictureFile {
    int Width = 0;
    int Height = 0;
    std::vector<std::byte> Pixels;
};
/// A PNG or JPEG from outside, for workers. None for anything else, and for one with more pixels than allowed: that is
/// found out before it is unpacked.
std::shared_ptr<PictureFile> ReadPicture(const std::filesystem::path& file, int mostPixels);
Ptr<Texture> MakePicture(PictureFile&& picture);

/// A drawing made of shapes, to be drawn at any size.
class VectorImage {
public:
    /// Throws DataError with the reader's words.
    explicit VectorImage(const std::string& svg);

    /// As the drawing gives it.
    Vector2 Size() const;
    /// `color` takes the place of "currentColor". `tile`, if it is opaque at all, fills a rounded square behind the
    /// drawing, which then keeps some distance from the edge. One call for each image.
    Ptr<Texture> Draw(Vector2Int pixels, Color color = Color::Black, Color tile = Color::Clear) const;

private:
    struct Handle;
    std::shared_ptr<Handle> _handle;
};

/// RGBA, the bottom row first. False, with an error line, if the file can't be written.
bool WritePng(const std::filesystem::path& file, int width, int height, std::span<const std::byte> pixels);

}  // namespace engine

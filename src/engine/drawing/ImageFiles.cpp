#include "engine/drawing/ImageFiles.h"

#include "engine/drawing/Sprite.h"
#include "engine/drawing/Texture.h"
#include "engine/log/Log.h"

#include <gdk-pixbuf/gdk-pixbuf.h>

namespace engine {

namespace {

struct Unref {
    void operator()(void* object) const { g_object_unref(object); }
};
using Image = std::unique_ptr<GdkPixbuf, Unref>;

Image Decode(std::span<const std::byte> file) {
    const std::unique_ptr<GdkPixbufLoader, Unref> loader(gdk_pixbuf_loader_new());
    const bool isRead =
        gdk_pixbuf_loader_write(loader.get(), reinterpret_cast<const guchar*>(file.data()), file.size(), nullptr);
    // Closed in any case: the loader complains about being dropped while open.
    const bool isWhole = gdk_pixbuf_loader_close(loader.get(), nullptr);
    GdkPixbuf* image = isRead && isWhole ? gdk_pixbuf_loader_get_pixbuf(loader.get()) : nullptr;
    return Image(image ? gdk_pixbuf_add_alpha(image, false, 0, 0, 0) : nullptr);
}

}  // namespace

Ptr<Texture> DecodeImage(std::span<const std::byte> pngOrJpeg) {
    const Image image = Decode(pngOrJpeg);
    if (!image) return {};
    const int width = gdk_pixbuf_get_width(image.get());
    const int height = gdk_pixbuf_get_height(image.get());
    const auto stride = static_cast<size_t>(gdk_pixbuf_get_rowstride(image.get()));
    const auto* rows = reinterpret_cast<const std::byte*>(gdk_pixbuf_read_pixels(image.get()));
    std::vector<std::byte> pixels;
    pixels.reserve(static_cast<size_t>(width) * height * 4);
    for (int row = height - 1; row >= 0; --row) {
        pixels.insert(pixels.end(), rows + row * stride, rows + row * stride + static_cast<size_t>(width) * 4);
    }
    return Texture::Make({.Width = width, .Height = height}, std::move(pixels));
}

bool WritePng(const std::filesystem::path& file, int width, int height, std::span<const std::byte> pixels) {
    const size_t stride = static_cast<size_t>(width) * 4;
    std::vector<std::byte> rows;
    for (int row = height - 1; row >= 0; --row) {
        const std::span<const std::byte> line = pixels.subspan(row * stride, stride);
        rows.insert(rows.end(), line.begin(), line.end());
    }
    const Image image(gdk_pixbuf_new_from_data(reinterpret_cast<const guchar*>(rows.data()), GDK_COLORSPACE_RGB, true,
                                               8, width, height, static_cast<int>(stride), nullptr, nullptr));
    GError* error = nullptr;
    if (gdk_pixbuf_save(image.get(), file.c_str(), "png", &error, nullptr)) return true;
    Log::Error("The picture can't be written: " + std::string(error->message));
    g_error_free(error);
    return false;
}

}  // namespace engine

/*
 * Converts between image files and pixels: PNG and JPEG are decoded, SVG is drawn at a wished
 * size, and pixels are written as PNG. Textures here have four bytes a pixel and their bottom row
 * first, while the libraries begin at the top, so each path turns the rows over once. Decoded and
 * drawn pictures also get colours under their transparent parts before they become textures. Where
 * the size is known beforehand, the work is handed to the texture as a function for later.
 */
#include "engine/drawing/ImageFiles.h"

#include "engine/data/DataError.h"
#include "engine/data/Files.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/Texture.h"
#include "engine/log/Log.h"

#include <gdk-pixbuf/gdk-pixbuf.h>
#include <librsvg/rsvg.h>

namespace engine {

namespace {

// Releases any GObject, so it serves pictures, loaders and SVG handles alike.
struct Unref {
    void operator()(void* object) const { g_object_unref(object); }
};
using Image = std::unique_ptr<GdkPixbuf, Unref>;

// Laid over raw bytes by AsPixels, so it has to stay four bytes long and in this order.
struct Pixel {
    std::byte Color[3];
    std::byte Opacity;
};

/// Gives what is fully transparent the colour of what lies around it. Otherwise black would seep into the edges
/// wherever the picture is drawn larger or smaller than it is.
void SpreadColors(std::span<Pixel> pixels, int width, int height) {
    const auto isClear = [](const Pixel& pixel) { return pixel.Opacity == std::byte{0}; };
    // The recursion ends at a single pixel or as soon as nothing is clear.
    if ((width == 1 && height == 1) || std::ranges::none_of(pixels, isClear)) return;
    // Rounded up, so that odd sides lose nothing and no side reaches 0: 5 becomes 3, then 2, then
    // 1.
    const int halfWidth = (width + 1) / 2;
    const int halfHeight = (height + 1) / 2;
    std::vector<Pixel> half(static_cast<size_t>(halfWidth) * halfHeight);
    const auto at = [&](int x, int y) -> Pixel& { return pixels[static_cast<size_t>(y) * width + x]; };
    for (int y = 0; y < halfHeight; ++y) {
        for (int x = 0; x < halfWidth; ++x) {
            int color[3] = {};
            int weight = 0;
            for (int i = 0; i < 4; ++i) {
                // At an odd side the last column or row is counted twice instead of reading past
                // the end.
                const Pixel& pixel = at(std::min(x * 2 + i % 2, width - 1), std::min(y * 2 + i / 2, height - 1));
                weight += std::to_integer<int>(pixel.Opacity);
                for (int c = 0; c < 3; ++c)
                    color[c] += std::to_integer<int>(pixel.Color[c]) * std::to_integer<int>(pixel.Opacity);
            }
            Pixel& mean = half[static_cast<size_t>(y) * halfWidth + x];
            // Weighted by opacity, so clear pixels add no colour: one opaque pixel of 200 beside
            // three clear ones gives 200 * 255 / 255 = 200, not 50.
            for (int c = 0; c < 3; ++c) mean.Color[c] = std::byte(weight > 0 ? color[c] / weight : 0);
            // Rounded up, so that a block with the faintest opacity doesn't become clear and lose
            // its colour in the next step: a sum of 1 gives 1.
            mean.Opacity = std::byte((weight + 3) / 4);
        }
    }
    // Before the copying below: blocks that are clear throughout first get their colour from the
    // coarser picture.
    SpreadColors(half, halfWidth, halfHeight);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // Only the colour is copied. The opacity stays 0, so the picture looks the same at its
            // own size.
            if (isClear(at(x, y)))
                std::ranges::copy(half[static_cast<size_t>(y / 2) * halfWidth + x / 2].Color, at(x, y).Color);
        }
    }
}

std::span<Pixel> AsPixels(std::vector<std::byte>& bytes) {
    return {reinterpret_cast<Pixel*>(bytes.data()), bytes.size() / sizeof(Pixel)};
}

TextureSettings PictureOf(int width, int height) { return {.Width = width, .Height = height, .Mipmaps = true}; }

// Null if the bytes are no whole picture. The result has four channels in any case, which PixelsOf
// relies on.
Image Decode(std::span<const std::byte> file) {
    const std::unique_ptr<GdkPixbufLoader, Unref> loader(gdk_pixbuf_loader_new());
    const bool isRead =
        gdk_pixbuf_loader_write(loader.get(), reinterpret_cast<const guchar*>(file.data()), file.size(), nullptr);
    // Closed in any case: the loader complains about being dropped while open.
    const bool isWhole = gdk_pixbuf_loader_close(loader.get(), nullptr);
    GdkPixbuf* image = isRead && isWhole ? gdk_pixbuf_loader_get_pixbuf(loader.get()) : nullptr;
    // The loader owns its picture and takes it along at the end of this function. Adding the
    // opacity makes a new one that belongs to the caller.
    return Image(image ? gdk_pixbuf_add_alpha(image, false, 0, 0, 0) : nullptr);
}

// Four quarter circles, clockwise from the top right; Cairo draws the straight sides between them
// by itself. A tile of 100 by 50 gets a radius of 9.
void FillRounded(cairo_t* cairo, double width, double height, Color color) {
    const double radius = std::min(width, height) * 0.18;
    constexpr double Quarter = 1.5707963;
    cairo_arc(cairo, width - radius, radius, radius, -Quarter, 0);
    cairo_arc(cairo, width - radius, height - radius, radius, 0, Quarter);
    cairo_arc(cairo, radius, height - radius, radius, Quarter, 2 * Quarter);
    cairo_arc(cairo, radius, radius, radius, 2 * Quarter, 3 * Quarter);
    cairo_close_path(cairo);
    cairo_set_source_rgba(cairo, color.R, color.G, color.B, color.A);
    cairo_fill(cairo);
}

std::vector<std::byte> PixelsOf(const Image& image) {
    const int width = gdk_pixbuf_get_width(image.get());
    const int height = gdk_pixbuf_get_height(image.get());
    // Rows can be padded at their end, so they are copied one by one and not as a block.
    const auto stride = static_cast<size_t>(gdk_pixbuf_get_rowstride(image.get()));
    const auto* rows = reinterpret_cast<const std::byte*>(gdk_pixbuf_read_pixels(image.get()));
    const size_t rowLength = static_cast<size_t>(width) * sizeof(Pixel);
    std::vector<std::byte> pixels(rowLength * height);
    for (int row = 0; row < height; ++row) {
        // The first row goes to the end: of three rows, row 0 lands in place 2.
        std::memcpy(&pixels[(height - 1 - row) * rowLength], rows + row * stride, rowLength);
    }
    SpreadColors(AsPixels(pixels), width, height);
    return pixels;
}

/// As the head of a PNG file says it.
std::optional<Vector2Int> PngSize(std::string_view file) {
    // The length is given because the text contains zeros, at the first of which it would
    // otherwise end. Width and height follow directly after it.
    constexpr std::string_view Start("\x89PNG\r\n\x1a\n\0\0\0\rIHDR", 16);
    if (!file.starts_with(Start) || file.size() < Start.size() + 8) return {};
    const auto number = [&](size_t place) {
        int value = 0;
        // The highest byte comes first: 0, 0, 2, 128 is 2 * 256 + 128 = 640.
        for (size_t i = 0; i < 4; ++i) value = value << 8 | static_cast<unsigned char>(file[place + i]);
        return value;
    };
    const Vector2Int size{number(Start.size()), number(Start.size() + 4)};
    // Also turns away numbers with the highest bit set, which come out negative.
    const auto fits = [](int side) { return side > 0 && side <= 16384; };
    return fits(size.X) && fits(size.Y) ? std::optional(size) : std::nullopt;
}

}  // namespace

// Null for empty data as well as for data that can't be decoded.
Ptr<Texture> DecodeImage(std::span<const std::byte> pngOrJpeg) {
    if (pngOrJpeg.empty()) return {};
    const Image image = Decode(pngOrJpeg);
    if (!image) return {};
    return Texture::Make(PictureOf(gdk_pixbuf_get_width(image.get()), gdk_pixbuf_get_height(image.get())),
                         PixelsOf(image));
}

std::shared_ptr<PictureFile> ReadPicture(const std::filesystem::path& file, int mostPixels) {
    int width = 0;
    int height = 0;
    // Learns the size without decoding the pixels, so that pictures that are too large are refused
    // before they take up memory.
    const GdkPixbufFormat* format = gdk_pixbuf_get_file_info(file.c_str(), &width, &height);
    // Multiplied in 64 bits: 50000 by 50000 wouldn't fit into an int.
    if (!format || int64_t{width} * height > mostPixels) return nullptr;
    // The name is a copy that belongs to the caller, hence g_free.
    const std::unique_ptr<gchar, decltype(&g_free)> name(
        gdk_pixbuf_format_get_name(const_cast<GdkPixbufFormat*>(format)), &g_free);
    if (std::string_view(name.get()) != "png" && std::string_view(name.get()) != "jpeg") return nullptr;
    const std::optional<std::string> content = Files::Read(file);
    const Image image = content ? Decode(std::as_bytes(std::span(*content))) : nullptr;
    if (!image) return nullptr;
    return std::make_shared<PictureFile>(gdk_pixbuf_get_width(image.get()), gdk_pixbuf_get_height(image.get()),
                                         PixelsOf(image));
}
// Takes the pixels out of the picture, which is of no use afterwards.
Ptr<Texture> MakePicture(PictureFile&& picture) {
    return Texture::Make(PictureOf(picture.Width, picture.Height), std::move(picture.Pixels));
}

Ptr<Texture> DecodeLater(std::string file) {
    const std::optional<Vector2Int> size = PngSize(file);
    // A texture for later needs its size now, and only the head of a PNG is read for that.
    // Anything else, such as a JPEG, is decoded at once.
    if (!size) return DecodeImage(std::as_bytes(std::span(file)));
    return Texture::MakeLater(PictureOf(size->X, size->Y), [file = std::move(file)] {
        const Image image = Decode(std::as_bytes(std::span(file)));
        // No bytes at all tell the texture that decoding failed, though the head looked right.
        return image ? PixelsOf(image) : std::vector<std::byte>();
    });
}

// Shared with drawings that are still to come, so they can be made even after their VectorImage is
// gone.
struct VectorImage::Handle {
    std::unique_ptr<RsvgHandle, Unref> Svg;

    std::vector<std::byte> Draw(Vector2Int size, Color color, Color tile) const;
};

VectorImage::VectorImage(const std::string& svg) : _handle(std::make_shared<Handle>()) {
    GError* error = nullptr;
    _handle->Svg.reset(rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error));
    if (_handle->Svg) return;
    // Copied before the error is freed, as the message belongs to it.
    const std::string words = error->message;
    g_error_free(error);
    throw DataError(words);
}

// Tries the size in pixels first, then the box of the drawing, which at least gives the
// proportions, and settles for 100 by 100 if the file has neither.
Vector2 VectorImage::Size() const {
    double width = 0;
    double height = 0;
    if (rsvg_handle_get_intrinsic_size_in_pixels(_handle->Svg.get(), &width, &height)) {
        return {static_cast<float>(width), static_cast<float>(height)};
    }
    gboolean hasBox = false;
    RsvgRectangle box{};
    rsvg_handle_get_intrinsic_dimensions(_handle->Svg.get(), nullptr, nullptr, nullptr, nullptr, &hasBox, &box);
    return hasBox ? Vector2{static_cast<float>(box.width), static_cast<float>(box.height)} : Vector2{100, 100};
}

Ptr<Texture> VectorImage::Draw(Vector2Int size, Color color, Color tile) const {
    return Texture::MakeLater(PictureOf(size.X, size.Y),
                              [handle = _handle, size, color, tile] { return handle->Draw(size, color, tile); });
}

std::vector<std::byte> VectorImage::Handle::Draw(Vector2Int size, Color color, Color tile) const {
    // Reaches only what the file paints in currentColor; fixed colours in it stay. It is set for
    // each drawing, since the handle is shared and the last one may have used another colour.
    const std::string style = "svg { color: #" + color.HexRgb() + " }";
    rsvg_handle_set_stylesheet(Svg.get(), reinterpret_cast<const guint8*>(style.data()), style.size(), nullptr);

    // In the memory of the answer: for large pictures the system takes longer to hand it out than they take to draw.
    std::vector<std::byte> bytes(static_cast<size_t>(size.X) * size.Y * sizeof(Pixel));
    // Cairo draws straight into the bytes and doesn't own them, so they have to outlive the
    // surface.
    const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
        cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(bytes.data()), CAIRO_FORMAT_ARGB32, size.X,
                                            size.Y, size.X * static_cast<int>(sizeof(Pixel))),
        &cairo_surface_destroy);
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> cairo(cairo_create(surface.get()), &cairo_destroy);
    RsvgRectangle place{0, 0, static_cast<double>(size.X), static_cast<double>(size.Y)};
    if (tile.A > 0) {
        FillRounded(cairo.get(), place.width, place.height, tile);
        // Leaves 12 percent free on each side: on a tile of 100 the drawing goes from 12 to 88.
        place = {place.width * 0.12, place.height * 0.12, place.width * 0.76, place.height * 0.76};
    }
    rsvg_handle_render_document(Svg.get(), cairo.get(), &place, nullptr);
    // Cairo may hold back drawing until this call; the bytes are read directly from here on.
    cairo_surface_flush(surface.get());

    const std::span<Pixel> pixels = AsPixels(bytes);
    // Swaps the rows from the outside in. With five rows, 0 and 4 then 1 and 3 change places, and
    // the middle one stays.
    for (int y = 0; y < size.Y / 2; ++y) {
        const auto row = [&](int number) { return pixels.begin() + static_cast<ptrdiff_t>(number) * size.X; };
        std::swap_ranges(row(y), row(y + 1), row(size.Y - 1 - y));
    }
    for (Pixel& pixel : pixels) {
        // Cairo packs a pixel into one number in the machine's own byte order, so it is taken
        // apart by shifts and not by bytes.
        const auto packed = std::bit_cast<uint32_t>(pixel);
        const uint32_t opacity = packed >> 24;
        // Cairo's colours are multiplied with their opacity.
        const auto part = [&](int shift) {
            const uint32_t value = packed >> shift & 255;
            if (opacity == 0 || opacity == 255) return std::byte(value);
            // Half the opacity is added to round to the nearest: 64 at an opacity of 128 gives
            // (16320 + 64) / 128 = 128. The limit catches values that rounding would lift above
            // 255.
            return std::byte(std::min((value * 255 + opacity / 2) / opacity, 255u));
        };
        pixel = {{part(16), part(8), part(0)}, std::byte(opacity)};
    }
    // Comes last, as it expects colours that are no longer multiplied and rows of the final
    // picture.
    SpreadColors(pixels, size.X, size.Y);
    return bytes;
}

// Expects four bytes a pixel with the bottom row first, as textures have them, and at least width
// * height * 4 bytes.
bool WritePng(const std::filesystem::path& file, int width, int height, std::span<const std::byte> pixels) {
    const size_t stride = static_cast<size_t>(width) * 4;
    std::vector<std::byte> rows;
    for (int row = height - 1; row >= 0; --row) {
        const std::span<const std::byte> line = pixels.subspan(row * stride, stride);
        rows.insert(rows.end(), line.begin(), line.end());
    }
    // Only refers to the rows. They are declared before it and therefore outlive it.
    const Image image(gdk_pixbuf_new_from_data(reinterpret_cast<const guchar*>(rows.data()), GDK_COLORSPACE_RGB, true,
                                               8, width, height, static_cast<int>(stride), nullptr, nullptr));
    GError* error = nullptr;
    // The last null ends the list of options, of which there are none here.
    if (gdk_pixbuf_save(image.get(), file.c_str(), "png", &error, nullptr)) return true;
    Log::Error("The picture can't be written: " + std::string(error->message));
    g_error_free(error);
    return false;
}

}  // namespace engine

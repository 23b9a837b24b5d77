/*
 * Makes sprites from picture files and from drawings that an asset names. ReadSprite, registered
 * for four file extensions, draws SVG files at once and passes the others through DecodeLater,
 * then puts the sprite into the AssetStore. A sprite that names a drawing gets its texture in
 * OnLoaded instead. Either way the pixels of a drawing follow the height of the screen, while the
 * sprite's size doesn't.
 */
#include "engine/drawing/Sprite.h"

#include "engine/assets/AssetStore.h"
#include "engine/data/DataError.h"
#include "engine/data/Files.h"
#include "engine/data/TypeRegistry.h"
#include "engine/drawing/ImageFiles.h"
#include "engine/drawing/Texture.h"
#include "engine/math/Numbers.h"
#include "engine/screen/Screen.h"

#include <sstream>

namespace engine {

DEFINE_REFLECTION(Sprite, NoBase, _drawing, _color, _tile, _size, _pivot, _border, _pixelsPerUnit)
REGISTER_TYPE(Sprite);

namespace {

/// Sizes are those of a screen 1080 high; a finer one gets a finer drawing.
Vector2Int PixelsFor(Vector2 size) {
    const int height = Screen::Current() ? Screen::Current()->DisplayHeight() : 0;
    // At a height of 1440 a length of 100 becomes 134 pixels. Up to 1080, or without a screen, it
    // stays 100, and from 2160 on it is 200.
    const float fineness = Clamp(static_cast<float>(height) / 1080, 1.0f, 2.0f);
    const auto pixels = [&](float length) { return Clamp(CeilToInt(length * fineness), 1, 4096); };
    return {pixels(size.X), pixels(size.Y)};
}

/// The numbers of an attribute in the text's first element, none if it isn't there.
std::vector<float> Numbers(const std::string& svg, std::string_view attribute) {
    const size_t element = svg.find("<svg");
    const std::string first = element == std::string::npos ? "" : svg.substr(element, svg.find('>', element) - element);
    // The space in front keeps longer names with the same ending from matching.
    const size_t start = first.find(" " + std::string(attribute) + "=\"");
    if (start == std::string::npos) return {};
    std::istringstream text(first.substr(first.find('"', start) + 1));
    std::vector<float> numbers;
    // Reading stops at the first thing that isn't a number: 4 4 4 4 gives four numbers, but 4,4
    // gives one.
    for (float number = 0; text >> number;) numbers.push_back(number);
    return numbers;
}

Ptr<Sprite> ReadDrawing(const std::string& svg) {
    const VectorImage image(svg);
    auto sprite = New<Sprite>();
    sprite->SetSize(image.Size());
    sprite->SetTexture(image.Draw(PixelsFor(image.Size()), Color::White));
    // Any other count of numbers is ignored and the sprite keeps its default, as with the two
    // attributes below.
    if (const auto border = Numbers(svg, "data-border"); border.size() == 4) {
        sprite->SetBorder({RoundToInt(border[0]), RoundToInt(border[1]), RoundToInt(border[2]), RoundToInt(border[3])});
    }
    if (const auto pivot = Numbers(svg, "data-pivot"); pivot.size() == 2) sprite->SetPivot({pivot[0], pivot[1]});
    if (const auto units = Numbers(svg, "data-pixels-per-unit"); units.size() == 1) sprite->SetPixelsPerUnit(units[0]);
    return sprite;
}

Ptr<Object> ReadSprite(const std::string& key, const std::filesystem::path& file) {
    const std::string content = Files::Read(file).value();
    Ptr<Sprite> sprite;
    if (file.extension() == ".svg") {
        sprite = ReadDrawing(content);
    } else {
        sprite = MakeSprite(DecodeLater(content));
    }
    if (!sprite) throw DataError("isn't a picture");
    AssetStore::Current().Put(key, sprite);
    return sprite;
}

const detail::AssetReaderRegistration registration({{".svg", ".png", ".jpg", ".jpeg"}, &ReadSprite});

}  // namespace

void Sprite::OnLoaded() {
    if (_drawing.empty()) return;
    try {
        const std::filesystem::path file = AssetStore::Current().FileOf(_drawing);
        if (file.extension() != ".svg") throw DataError("there is no such drawing");
        const VectorImage image(Files::Read(file).value());
        if (_size == Vector2::Zero) _size = image.Size();
        _texture = image.Draw(PixelsFor(_size), _color, _tile);
    } catch (const std::exception& exception) {
        // A drawing that fails doesn't stop the loading: the fault is told, and the sprite gets
        // the missing texture, with 64 by 64 as its size if it had none.
        AssetStore& assets = AssetStore::Current();
        assets.TellFault(assets.BeingRead() + ": drawing " + _drawing + ": " + exception.what());
        _texture = Texture::Missing();
        if (_size == Vector2::Zero) _size = {64, 64};
    }
}

Bounds Sprite::LocalBounds() const {
    // A size of 200 by 100 at 100 pixels per metre with the pivot (0.5, 0) gives 2 by 1 metres
    // around (0, 0.5). Bounds takes half of each length.
    const Vector2 size = _size / _pixelsPerUnit;
    const Vector2 center{(0.5f - _pivot.X) * size.X, (0.5f - _pivot.Y) * size.Y};
    return {{center.X, center.Y, 0}, {size.X / 2, size.Y / 2, 0}};
}

Ptr<Sprite> MakeSprite(const Ptr<Texture>& texture) {
    if (!texture) return {};
    auto sprite = New<Sprite>();
    sprite->SetTexture(texture);
    sprite->SetSize({static_cast<float>(texture->Width()), static_cast<float>(texture->Height())});
    return sprite;
}

}  // namespace engine

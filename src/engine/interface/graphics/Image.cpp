/*
 * Draws sprites and textures as textured rectangles handed to a painter: whole, cut to an amount,
 * in nine parts, or repeated. Image::Draw chooses the way by type, and tiled images share the
 * repeating code with RawImage. Setters ask for a redraw only when something differs, and those
 * that can change the preferred size also ask for a new layout.
 */
#include "engine/interface/graphics/Image.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/RectTransform.h"
#include "engine/interface/graphics/Painter.h"
#include "engine/math/Numbers.h"

namespace engine {

DEFINE_REFLECTION(Image, Graphic, _sprite, _type, _fillAmount, _fillFromRight, _pixelsPerUnitMultiplier)
REGISTER_TYPE(Image);
PROPERTY(Image, FillAmount, SetFillAmount);
PROPERTY(Image, Sprite, SetSprite);
DEFINE_REFLECTION(RawImage, Graphic, _texture, _uvRect)
REGISTER_TYPE(RawImage);

namespace {

constexpr Rect WholePicture{{0, 0}, {1, 1}};

Rect Between(Vector2 min, Vector2 max) { return {min, max - min}; }
// The part is given in shares of the whole: the right half of a rectangle that starts at 10 and is
// 100 wide starts at 60 and is 50 wide.
Rect PartOf(const Rect& whole, const Rect& part) { return {whole.Min + whole.Size * part.Min, whole.Size * part.Size}; }

/// The picture again and again; uv counts pictures. What would be too many to see becomes one.
void DrawRepeated(Painter& painter, const Rect& area, Rect uv, const Color& tint, const Ptr<Texture>& texture) {
    // Takes whole pictures off the start, which changes nothing to see: 3.25 becomes 0.25, and
    // -0.25 becomes 0.75.
    uv.Min = uv.Min - Vector2{std::floor(uv.Min.X), std::floor(uv.Min.Y)};
    constexpr float Most = 100;  // along one side
    // The limit also bounds the number of rectangles, and a size of 0 has to leave here because
    // the shares below divide by it.
    if (std::abs(uv.Size.X) > Most || std::abs(uv.Size.Y) > Most || uv.Size.X == 0 || uv.Size.Y == 0) {
        return painter.Add(area, uv, tint, texture);
    }
    // From one whole number to the next, along both axes. A negative size shows the picture mirrored.
    const auto cuts = [](float from, float size) {
        // From 0.25 with a size of 2 the cuts are 0.25, 1, 2 and 2.25; with a size of -1 they are
        // 0.25, 0 and -0.75. The strict comparisons keep an end on a whole number from being added
        // twice.
        std::vector<float> places{from};
        const float to = from + size;
        if (size > 0) {
            for (float next = std::floor(from) + 1; next < to; ++next) places.push_back(next);
        } else {
            for (float next = std::ceil(from) - 1; next > to; --next) places.push_back(next);
        }
        places.push_back(to);
        return places;
    };
    const std::vector<float> columns = cuts(uv.Min.X, uv.Size.X);
    const std::vector<float> rows = cuts(uv.Min.Y, uv.Size.Y);
    for (size_t y = 0; y + 1 < rows.size(); ++y) {
        for (size_t x = 0; x + 1 < columns.size(); ++x) {
            const Vector2 min{columns[x], rows[y]};
            const Vector2 max{columns[x + 1], rows[y + 1]};
            // The number of the picture that this piece lies in, taken off below so that its uv
            // stays within 0..1. Mirrored pieces run downwards, hence the smaller end: from 0 to
            // -0.75 the picture is -1 and the uv runs from 1 to 0.25.
            const Vector2 picture{std::floor(std::min(min.X, max.X)), std::floor(std::min(min.Y, max.Y))};
            const auto share = [&](Vector2 point) {
                return Vector2{(point.X - uv.Min.X) / uv.Size.X, (point.Y - uv.Min.Y) / uv.Size.Y};
            };
            // The shares rise from 0 to 1 even for a negative size, since both sides of the
            // division are negative then. Only the uv is mirrored, not the place.
            painter.Add(PartOf(area, Between(share(min), share(max))), Between(min - picture, max - picture), tint,
                        texture);
        }
    }
}

}  // namespace

Image::Image() = default;
Image::~Image() = default;

void Image::SetSprite(Ptr<::engine::Sprite> sprite) {
    if (_sprite == sprite) return;
    _sprite = std::move(sprite);
    MarkForLayout();
    MarkForRedraw();
}

void Image::SetStateSprite(Ptr<::engine::Sprite> sprite) {
    if (_stateSprite == sprite) return;
    _stateSprite = std::move(sprite);
    // No new layout is needed, because the preferred size reads only the image's own sprite.
    MarkForRedraw();
}

void Image::SetType(ImageType type) {
    if (std::exchange(_type, type) == type) return;
    MarkForLayout();
    MarkForRedraw();
}

void Image::SetFillAmount(float amount) {
    // Clamped before the comparison, so that 1.5 followed by 2 is stored as 1 both times and
    // redraws once at most.
    amount = Clamp01(amount);
    if (std::exchange(_fillAmount, amount) != amount) MarkForRedraw();
}

void Image::SetFillFromRight(bool fromRight) {
    if (std::exchange(_fillFromRight, fromRight) != fromRight) MarkForRedraw();
}

void Image::SetPixelsPerUnitMultiplier(float multiplier) {
    if (std::exchange(_pixelsPerUnitMultiplier, multiplier) == multiplier) return;
    MarkForLayout();
    MarkForRedraw();
}

// A sliced image can stretch its middle, so it asks only for its borders: 10 and 20 at a
// multiplier of 2 make 15. The other types ask for the sprite's size, whatever the multiplier.
float Image::PreferredWidth() const {
    if (!_sprite) return 0;
    const Borders border = _sprite->Border();
    return _type == ImageType::Sliced ? static_cast<float>(border.Left + border.Right) / _pixelsPerUnitMultiplier
                                      : _sprite->Size().X;
}

float Image::PreferredHeight() const {
    if (!_sprite) return 0;
    const Borders border = _sprite->Border();
    return _type == ImageType::Sliced ? static_cast<float>(border.Top + border.Bottom) / _pixelsPerUnitMultiplier
                                      : _sprite->Size().Y;
}

void Image::Draw(Painter& painter) const {
    // The sprite of the state goes before the image's own for as long as it is set.
    const Ptr<::engine::Sprite> sprite = _stateSprite ? _stateSprite : _sprite;
    if (!sprite || !sprite->Texture()) return;
    const Rect area = Element().LocalRect();
    switch (_type) {
        case ImageType::Simple:
            return painter.Add(area, WholePicture, Color(), sprite->Texture());
        case ImageType::Sliced:
            return DrawSliced(painter, area, *sprite);
        case ImageType::Tiled:
            return DrawTiled(painter, area, *sprite);
        case ImageType::Filled: {
            // The same part serves as place and as uv, so the picture is cut, not squeezed. An
            // amount of 0.25 from the right covers 0.75 to 1 in both.
            const Rect part{{_fillFromRight ? 1 - _fillAmount : 0, 0}, {_fillAmount, 1}};
            if (_fillAmount > 0) painter.Add(PartOf(area, part), part, Color(), sprite->Texture());
        }
    }
}

void Image::DrawSliced(Painter& painter, const Rect& area, const ::engine::Sprite& sprite) const {
    const Vector2 size = sprite.Size();
    const Borders border = sprite.Border();
    // Too small for its borders, it gets smaller ones: as much along both axes, so that corners keep their shape.
    const float shrink = std::min({1.f, area.Size.X / PreferredWidth(), area.Size.Y / PreferredHeight()});
    // Borders of 20 and 20 in an area 30 wide shrink by 0.75 to 15 each, which leaves no middle.
    // Along an axis without borders the division by 0 gives infinity for an area that has a size,
    // and the minimum passes over it.
    const float unit = shrink / _pixelsPerUnitMultiplier;
    // Where the cuts are along one axis: in the picture, and in the element.
    const auto cut = [&](int before, int after, float pictureSize, float from, float length) {
        return std::pair(
            std::array{0.f, static_cast<float>(before) / pictureSize, 1 - static_cast<float>(after) / pictureSize, 1.f},
            std::array{from, from + static_cast<float>(before) * unit, from + length - static_cast<float>(after) * unit,
                       from + length});
    };
    // A picture 100 wide with borders of 20, in an element 300 wide at a unit of 1, is cut at 0,
    // 0.2, 0.8 and 1, and the element at 0, 20, 280 and 300. The corners keep their size and the
    // middle stretches.
    const auto [u, x] = cut(border.Left, border.Right, size.X, area.Min.X, area.Size.X);
    const auto [v, y] = cut(border.Bottom, border.Top, size.Y, area.Min.Y, area.Size.Y);
    for (size_t row = 0; row < 3; ++row) {
        for (size_t column = 0; column < 3; ++column) {
            const Rect place = Between({x[column], y[row]}, {x[column + 1], y[row + 1]});
            // Leaves out the parts of a border of 0, and a middle that the shrunk borders have
            // used up.
            if (place.Size.X <= 0 || place.Size.Y <= 0) continue;
            painter.Add(place, Between({u[column], v[row]}, {u[column + 1], v[row + 1]}), Color(), sprite.Texture());
        }
    }
}

void Image::DrawTiled(Painter& painter, const Rect& area, const ::engine::Sprite& sprite) const {
    // A multiplier of 2 halves the tile, so twice as many fit along each side. A tile without size
    // would make the division below meaningless.
    const Vector2 tile = sprite.Size() / _pixelsPerUnitMultiplier;
    if (tile.X <= 0 || tile.Y <= 0) return;
    // The uv size counts tiles from the area's minimum corner: 250 over tiles of 100 gives 2.5, so
    // the last one is cut in half.
    DrawRepeated(painter, area, {{0, 0}, {area.Size.X / tile.X, area.Size.Y / tile.Y}}, Color(), sprite.Texture());
}

RawImage::RawImage() = default;
RawImage::~RawImage() = default;

void RawImage::SetTexture(Ptr<::engine::Texture> texture) {
    if (_texture == texture) return;
    _texture = std::move(texture);
    MarkForRedraw();
}

void RawImage::SetUvRect(const Rect& rect) {
    if (_uvRect.Min == rect.Min && _uvRect.Size == rect.Size) return;
    _uvRect = rect;
    MarkForRedraw();
}

void RawImage::Draw(Painter& painter) const {
    // A uv size of 1 by 1 from 0 shows the texture once; 2 by 1 shows it twice, side by side.
    if (_texture) DrawRepeated(painter, Element().LocalRect(), _uvRect, Color(), _texture);
}

}  // namespace engine

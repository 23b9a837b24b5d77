#pragma once

#include "engine/data/Enum.h"
#include "engine/interface/graphics/Graphic.h"
#include "engine/math/Rect.h"

namespace engine {

class Sprite;
class Texture;

enum class ImageType : uint8_t {
    Simple,
    Sliced,  // the borders keep their width, the rest is stretched
    Tiled,
    Filled  // cut to a part of its width
};
REFLECT_ENUM(ImageType, Simple, Sliced, Tiled, Filled)

/// Shows a sprite. Plain areas use the one with the key "White".
class Image final : public Graphic {
public:
    Image();
    ~Image() override;

    /// None: nothing is drawn, never a white box.
    const Ptr<::engine::Sprite>& Sprite() const { return _sprite; }
    void SetSprite(Ptr<::engine::Sprite> sprite);
    /// Shown instead while the control that the image belongs to is in some state; none: the own one.
    void SetStateSprite(Ptr<::engine::Sprite> sprite);
    ImageType Type() const { return _type; }
    void SetType(ImageType type);
    /// Of a filled image; 0..1.
    float FillAmount() const { return _fillAmount; }
    void SetFillAmount(float amount);
    bool FillFromRight() const { return _fillFromRight; }
    void SetFillFromRight(bool fromRight);
    /// Larger: smaller borders and tiles.
    float PixelsPerUnitMultiplier() const { return _pixelsPerUnitMultiplier; }
    void SetPixelsPerUnitMultiplier(float multiplier);

    /// The sprite's size; of a sliced one what its borders need.
    float PreferredWidth() const override;
    float PreferredHeight() const override;
    void Draw(Painter& painter) const override;

    DECLARE_REFLECTION(Image, Graphic)

private:
    void DrawSliced(Painter& painter, const Rect& area, const ::engine::Sprite& sprite) const;
    void DrawTiled(Painter& painter, const Rect& area, const ::engine::Sprite& sprite) const;

    Ptr<::engine::Sprite> _sprite;
    Ptr<::engine::Sprite> _stateSprite;
    ImageType _type = ImageType::Simple;
    float _fillAmount = 1;
    bool _fillFromRight = false;
    float _pixelsPerUnitMultiplier = 1;
};

/// Shows any texture: render textures, videos, photos.
class RawImage final : public Graphic {
public:
    RawImage();
    ~RawImage() override;

    const Ptr<::engine::Texture>& Texture() const { return _texture; }
    void SetTexture(Ptr<::engine::Texture> texture);
    /// The part that is shown; outside 0..1 the picture repeats.
    Rect UvRect() const { return _uvRect; }
    void SetUvRect(const Rect& rect);

    void Draw(Painter& painter) const override;

    DECLARE_REFLECTION(RawImage, Graphic)

private:
    Ptr<::engine::Texture> _texture;
    Rect _uvRect{{0, 0}, {1, 1}};
};

}  // namespace engine

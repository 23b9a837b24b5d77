#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/Reflect.h"
#include "engine/math/Borders.h"
#include "engine/math/Bounds.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"

namespace engine {

class Texture;

/// A picture with a natural size. Each has a texture of its own, which may hold more pixels than the size says:
/// drawings are drawn as fine as the screen needs.
class Sprite final : public Asset {
public:
    const Ptr<::engine::Texture>& Texture() const { return _texture; }
    void SetTexture(Ptr<::engine::Texture> texture) { _texture = std::move(texture); }
    /// In pixels of the screen that everything is designed for, 1080 high.
    Vector2 Size() const { return _size; }
    void SetSize(Vector2 size) { _size = size; }
    /// 0..1 from the bottom left.
    Vector2 Pivot() const { return _pivot; }
    void SetPivot(Vector2 pivot) { _pivot = pivot; }
    /// In the pixels of the size.
    Borders Border() const { return _border; }
    void SetBorder(Borders border) { _border = border; }
    /// How many of them are a metre of the scene.
    float PixelsPerUnit() const { return _pixelsPerUnit; }
    void SetPixelsPerUnit(float pixels) { _pixelsPerUnit = pixels; }
    /// In the scene, around the pivot.
    Bounds LocalBounds() const;

    void OnLoaded() override;

    DECLARE_REFLECTION(Sprite)

private:
    std::string _drawing;
    Color _color{0.96f, 0.94f, 0.89f, 1};
    Color _tile = Color::Clear;

    Ptr<::engine::Texture> _texture;
    Vector2 _size;
    Vector2 _pivot{0.5f, 0.5f};
    Borders _border;
    float _pixelsPerUnit = 100;
};

/// PNG or JPEG. None on failure; never throws.
Ptr<Texture> DecodeImage(std::span<const std::byte> pngOrJpeg);
/// The whole texture, with the pivot in the centre.
Ptr<Sprite> MakeSprite(const Ptr<Texture>& texture);

}  // namespace engine

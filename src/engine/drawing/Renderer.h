#pragma once

#include "engine/data/Reflect.h"
#include "engine/drawing/PropertyBlock.h"
#include "engine/math/Bounds.h"
#include "engine/objects/Component.h"

namespace engine {

class DrawList;
class Material;

/// Shows something. Subclasses say where it is and hand over what there is to draw; a part without a material isn't
/// drawn.
///
/// Visible means: enabled, not forced off, on an active object, on a layer that an enabled camera draws, and its bounds
/// touch that camera's view. It is tested once a frame, also when nothing is drawn, and each change is told to all
/// components on the object.
class Renderer : public Component {
public:
    Renderer();
    ~Renderer() override;

    /// Not drawn, otherwise as before.
    bool ForcedOff() const { return _forcedOff; }
    void SetForcedOff(bool off) { _forcedOff = off; }
    bool IsVisible() const { return _isVisible; }

    const std::vector<Ptr<Material>>& SharedMaterials() const { return _materials; }
    /// Drops the own copies.
    void SetSharedMaterials(std::vector<Ptr<Material>> materials);
    /// Copies for this renderer alone, made on first use and freed with it.
    std::vector<Ptr<Material>> OwnMaterials();
    /// What the part is drawn with: the own copy if there is one. Null when it has none.
    const Material* MaterialInUse(int index) const;

    /// Values for this renderer alone, or for one of its materials; these outweigh the former.
    PropertyBlock Block(int material = -1) const;
    void SetBlock(const PropertyBlock& block, int material = -1);
    /// The same without a copy; null when there is none.
    const PropertyBlock* FindBlock(int material) const;

    bool CastShadows() const { return _castShadows; }
    void SetCastShadows(bool cast) { _castShadows = cast; }
    bool ReceiveShadows() const { return _receiveShadows; }
    void SetReceiveShadows(bool receive) { _receiveShadows = receive; }

    virtual Bounds WorldBounds() const = 0;
    /// Called for each picture that it is in.
    virtual void Draw(DrawList& list) const = 0;

    DECLARE_REFLECTION(Renderer)

protected:
    void OnEnable() override;
    void OnDisable() override;
    /// Around the local bounds, in the world.
    Bounds ToWorld(const Bounds& local) const;

private:
    friend class Visibility;

    std::vector<Ptr<Material>> _materials;
    std::vector<Ptr<Material>> _ownMaterials;
    std::vector<PropertyBlock> _blocks;  // the renderer's, then those of its materials
    bool _forcedOff = false;
    bool _castShadows = true;
    bool _receiveShadows = true;
    bool _isVisible = false;
    int _place = -1;  // in the list of renderers
};

}  // namespace engine

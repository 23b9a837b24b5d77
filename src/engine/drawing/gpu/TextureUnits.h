#pragma once

namespace engine {

/// Every card reads at least 16 textures at once. Those of a material take the units from the first on.
enum TextureUnit {
    EditUnit = 14,  // where textures are made and changed, so that this never takes one away from a material
    ShadowUnit = 15
};

}  // namespace engine

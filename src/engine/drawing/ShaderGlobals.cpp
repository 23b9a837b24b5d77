/*
 * Keeps one shared block of shader values, made on first use.
 */
#include "engine/drawing/ShaderGlobals.h"

namespace engine {

PropertyBlock& ShaderGlobals::Values() {
    static PropertyBlock values;
    return values;
}

}  // namespace engine

/*
 * Makes the material known as a field in the class's description.
 */
#include "tools/gallery/MaterialPass.h"

#include "engine/graphics/textures/RenderTexture.h"

namespace tools {

DESCRIBE(MaterialPass) {
    FIELD(material);
}

} // namespace tools

#include "tools/gallery/MaterialPass.h"

#include "engine/graphics/RenderTexture.h"

namespace tools {

DESCRIBE(MaterialPass) {
    FIELD(material);
}

} // namespace tools

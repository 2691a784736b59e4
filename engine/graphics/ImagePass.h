// A component on a camera that changes its finished image. Several on one camera run in their order, each on what the
// one before made of it.
#pragma once

#include "engine/graphics/materials/Material.h"
#include "engine/graphics/textures/RenderTexture.h"
#include "engine/objects/Component.h"

namespace engine {

class ImagePass : public Component {
    DESCRIBED(ImagePass, Component)

public:
    // Draws the source into the destination as it likes. Where nothing is drawn to it, the image stays as it was.
    // It is called without a display, too.
    virtual void Apply(RenderTexture& source, RenderTexture& destination) = 0;
};

// Fills the destination with the source, drawn with a material whose `_MainTex` it becomes; as it is without one.
void DrawImage(Texture& source, RenderTexture& destination, const Material* material = nullptr);

} // namespace engine

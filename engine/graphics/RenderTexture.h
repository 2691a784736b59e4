// A texture that cameras and materials draw into. It comes from a pool, so that taking one for a moment is cheap.
#pragma once

#include "engine/graphics/Texture.h"

namespace engine {

class RenderTexture : public Texture {
    DESCRIBED(RenderTexture, Texture)

public:
    // Transparent at first. It must be given back, or it stays taken.
    static RenderTexture* Take(int width, int height, std::string_view name = {});
    // From now on it is gone for all who hold it.
    void GiveBack();
    ~RenderTexture() override;

private:
    friend class Display;
    friend class Painter;

    RenderTexture(int width, int height);
    static void EmptyPool();

    uint32_t m_frameBuffer = 0;
    uint32_t m_depthBuffer = 0;
};

} // namespace engine

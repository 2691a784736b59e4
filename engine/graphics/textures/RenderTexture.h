// A texture that cameras and materials draw into. It comes from a pool, so that taking one for a moment is cheap.
#pragma once

#include "engine/graphics/textures/Texture.h"

namespace engine {

class RenderTexture : public Texture {
    DESCRIBED(RenderTexture, Texture)

public:
    // Transparent at first. It must be given back, or it stays taken.
    static RenderTexture* Take(int width, int height, std::string_view name = {});
    // From now on it is gone for all who hold it.
    void GiveBack();
    ~RenderTexture() override;
    static int TakenCount() { return s_taken; } // and not given back yet

private:
    friend class Display;
    friend class Drawing;
    friend class Painter;

    // What OpenGL needs for one, and keeps for the next of its kind.
    struct Target {
        int width = 0;
        int height = 0;
        int samples = 0; // for each pixel while it is drawn; 0: straight into the texture
        uint32_t texture = 0;
        uint32_t textureBuffer = 0; // the frame buffer around the texture
        uint32_t drawBuffer = 0;    // the one that is drawn into; the same without samples
        uint32_t colorBuffer = 0;
        uint32_t depthBuffer = 0;
    };

    RenderTexture(int width, int height, bool smoothEdges);

    static Target MakeTarget(int width, int height, int samples);
    static void DeleteTarget(const Target& target);
    static void EmptyPool();

    void BeginDrawing();
    void BeginReading() const;
    uint32_t Handle() const override;
    // Brings what was drawn into the texture.
    void Finish() const;

    static std::vector<Target> s_free; // oldest first
    static inline int s_taken = 0;

    Target m_target;
    mutable bool m_unfinished = false;
};

} // namespace engine

/*
 * Wraps a texture in the OpenGL frame buffers needed to draw into it, and recycles them. The
 * constructor takes a spare target of the same size and samples out of s_free or makes one; the
 * destructor puts it back. With samples, drawing lands in a separate color buffer, so BeginDrawing
 * sets m_unfinished, and Handle and BeginReading call Finish to bring the pixels into the texture
 * before it is used.
 */
#include "engine/graphics/textures/RenderTexture.h"

#include <algorithm>

#include <GLES3/gl3.h>

#include "engine/graphics/Display.h"
#include "engine/graphics/Quality.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

constexpr size_t mostFree = 6;
constexpr int smoothSamples = 4;

} // namespace

std::vector<RenderTexture::Target> RenderTexture::s_free;

RenderTexture::Target RenderTexture::MakeTarget(int width, int height, int samples) {
    Target target{width, height, samples};
    glGenTextures(1, &target.texture);
    glBindTexture(GL_TEXTURE_2D, target.texture);
    // Storage made this way can't change its size or format later, so a spare fits just a texture
    // of its own size.
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    glGenFramebuffers(1, &target.textureBuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, target.textureBuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, target.texture, 0);
    target.drawBuffer = target.textureBuffer;
    if (samples) {
        glGenFramebuffers(1, &target.drawBuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, target.drawBuffer);
        glGenRenderbuffers(1, &target.colorBuffer);
        glBindRenderbuffer(GL_RENDERBUFFER, target.colorBuffer);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_RGBA8, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, target.colorBuffer);
    }
    // This goes to the frame buffer bound last, which is drawBuffer in both cases. Its samples
    // must equal those of the color buffer, or the frame buffer is incomplete.
    glGenRenderbuffers(1, &target.depthBuffer);
    glBindRenderbuffer(GL_RENDERBUFFER, target.depthBuffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_DEPTH_COMPONENT24, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, target.depthBuffer);
    return target;
}

void RenderTexture::DeleteTarget(const Target& target) {
    // Without samples both names are the same, and the next line deletes it. colorBuffer is 0
    // then, which OpenGL ignores.
    if (target.drawBuffer != target.textureBuffer)
        glDeleteFramebuffers(1, &target.drawBuffer);
    glDeleteFramebuffers(1, &target.textureBuffer);
    glDeleteRenderbuffers(1, &target.colorBuffer);
    glDeleteRenderbuffers(1, &target.depthBuffer);
    glDeleteTextures(1, &target.texture);
}

RenderTexture::RenderTexture(int width, int height, bool smoothEdges) : Texture(width, height, TextureFormat::Color) {
    ++s_taken;
    if (!Display::Draws())
        return;
    int samples = smoothEdges && Quality::Level() > 0 ? smoothSamples : 0;
    // Compared with Width() and Height(), not the arguments, as the base class raises sizes below
    // 1 to 1.
    auto spare = std::find_if(s_free.begin(), s_free.end(), [&](const Target& target) {
        return target.width == Width() && target.height == Height() && target.samples == samples;
    });
    if (spare != s_free.end()) {
        m_target = *spare;
        s_free.erase(spare);
    } else {
        m_target = MakeTarget(Width(), Height(), samples);
    }
    m_handle = m_target.texture;
    ApplySampling();
    // A spare still holds the picture of its last user. BeginDrawing binds the buffer to clear and
    // marks it unfinished, so that the clearing reaches the texture even if nothing is drawn.
    BeginDrawing();
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
}

RenderTexture::~RenderTexture() {
    --s_taken;
    if (!m_handle || !Display::Draws())
        return;
    // The pool owns the texture now; with a handle left, ~Texture would delete it.
    m_handle = 0;
    s_free.push_back(m_target);
    if (s_free.size() > mostFree) {
        DeleteTarget(s_free.front());
        s_free.erase(s_free.begin());
    }
}

RenderTexture* RenderTexture::Take(int width, int height, std::string_view name) {
    auto* texture = new RenderTexture(width, height, true);
    texture->name = name;
    return texture;
}

void RenderTexture::GiveBack() {
    DestroyNow(*this);
}

void RenderTexture::EmptyPool() {
    for (const Target& target : s_free)
        DeleteTarget(target);
    s_free.clear();
}

void RenderTexture::BeginDrawing() {
    glBindFramebuffer(GL_FRAMEBUFFER, m_target.drawBuffer);
    m_unfinished = m_target.samples > 0;
}

void RenderTexture::BeginReading() const {
    // This comes first, because Finish changes the read binding too when it has something to copy.
    Finish();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, m_target.textureBuffer);
}

uint32_t RenderTexture::Handle() const {
    Watch();
    Finish();
    return m_handle;
}

void RenderTexture::Finish() const {
    if (!m_unfinished)
        return;
    m_unfinished = false;
    // It may be needed while something else is being drawn.
    GLint drawnNow = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &drawnNow);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, m_target.drawBuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, m_target.textureBuffer);
    glBlitFramebuffer(0, 0, Width(), Height(), 0, 0, Width(), Height(), GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(drawnNow));
}

DESCRIBE(RenderTexture) {
    METHOD(Take);
    METHOD(GiveBack);
}

} // namespace engine

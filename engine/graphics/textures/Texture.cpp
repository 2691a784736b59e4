/*
 * Brings pictures onto the graphics card and back. UploadRows turns the rows upside down and
 * multiplies colours by opacity, Halve shrinks them if wanted, and Read undoes the flip and the
 * multiplication. TextureData does this slow part without OpenGL, so that a worker can run it, and
 * Painter::Upload hands the result to the card. m_width and m_height stay those of the full
 * picture even if m_halved is set, so code that deals with the card works out the real size. A
 * handle of 0 means that there is nothing on the card.
 */
#include "engine/graphics/textures/Texture.h"

#include <algorithm>
#include <cstring>

#include <GLES3/gl3.h>

#include "engine/base/Log.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Quality.h"
#include "engine/graphics/textures/TextureData.h"

namespace engine {

namespace {

// Colours are kept multiplied by their opacity: they filter without dark fringes, and one way of blending serves all.
uint8_t Multiplied(uint8_t color, uint8_t opacity) {
    // Adding 127 rounds to the nearest: 150 at opacity 129 is 19350 / 255 = 75.9 and becomes 76,
    // not 75.
    return static_cast<uint8_t>((color * opacity + 127) / 255);
}
uint8_t Divided(uint8_t color, uint8_t opacity) {
    // The way back is exact only as far as the rounding allows: 76 at opacity 129 gives 150 again,
    // but 150 at opacity 2 was stored as 1 and returns as 128. At opacity 0 the colour is lost and
    // becomes 0. The limit keeps a colour greater than its opacity from overflowing the byte.
    return opacity ? static_cast<uint8_t>(std::min(255, (color * 255 + opacity / 2) / opacity)) : 0;
}

// OpenGL wants the bottom row first.
std::vector<uint8_t> UploadRows(std::span<const uint8_t> pixels, int width, int height, int rowLength, size_t size) {
    // The result is packed without gaps, whatever rowLength is; only the reading skips from row to
    // row by it.
    std::vector<uint8_t> rows(static_cast<size_t>(width) * height * size);
    uint8_t* to = rows.data();
    for (int y = height - 1; y >= 0; --y) {
        const uint8_t* from = pixels.data() + static_cast<size_t>(y) * rowLength * size;
        // A mask has no colours to multiply, so its rows are copied as they are.
        if (size == 1) {
            std::memcpy(to, from, static_cast<size_t>(width));
            to += width;
            continue;
        }
        for (int x = 0; x < width; ++x, from += 4, to += 4) {
            for (int i = 0; i < 3; ++i)
                to[i] = Multiplied(from[i], from[3]);
            to[3] = from[3];
        }
    }
    return rows;
}

// Half as wide and high, each pixel the middle of four.
void Halve(std::vector<uint8_t>& rows, int& width, int& height) {
    // The old width is kept because at() still has to find pixels in the old layout. The vector
    // isn't shortened: afterwards just its first width * height * 4 bytes count.
    int fromWidth = width;
    int lastX = width - 1, lastY = height - 1;
    width = std::max(1, width / 2);
    height = std::max(1, height / 2);
    auto at = [&](int x, int y) { return &rows[(static_cast<size_t>(y) * fromWidth + x) * 4]; };
    // In place: what is written has been read already.
    uint8_t* to = rows.data();
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // The limits matter for a side of 1, which stays 1 and reads the same pixel twice. Of
            // an odd side the last pixel is dropped: a width of 5 becomes 2, made of columns 0 to
            // 3.
            int right = std::min(x * 2 + 1, lastX), below = std::min(y * 2 + 1, lastY);
            const uint8_t* four[] = {at(x * 2, y * 2), at(right, y * 2), at(x * 2, below), at(right, below)};
            for (int i = 0; i < 4; ++i)
                *to++ = static_cast<uint8_t>((four[0][i] + four[1][i] + four[2][i] + four[3][i] + 2) / 4);
        }
    }
}

} // namespace

// --- Made ready by workers ---

TextureData::TextureData(const Picture& picture, bool mayHalve)
    : m_width(picture.width), m_height(picture.height), m_isHalved(mayHalve && Quality::HalvesTextures()) {
    // Halve changes these copies, while the members keep the size of the picture.
    int width = m_width, height = m_height;
    std::vector<uint8_t> rows = UploadRows(picture.pixels, width, height, width, 4);
    // Without pixels there is nothing to average, and Halve would read outside the empty vector,
    // since it raises both sides to at least 1.
    if (m_isHalved && !rows.empty())
        Halve(rows, width, height);
    m_rows = std::make_shared<std::vector<uint8_t>>(std::move(rows));
}

std::optional<TextureData> TextureData::FromPng(std::span<const uint8_t> bytes, std::string_view source,
                                                bool mayHalve) {
    std::optional<Picture> picture = ReadPng(bytes, source);
    return picture ? std::optional(TextureData(*picture, mayHalve)) : std::nullopt;
}

Owned<Texture> TextureData::MakeTexture(std::string_view name) const {
    return Painter::Upload(*this, name);
}

Owned<Texture> Painter::Upload(const TextureData& data, std::string_view name) {
    Owned<Texture> texture(new Texture(data.m_width, data.m_height, TextureFormat::Color));
    texture->name = name;
    texture->m_halved = data.m_isHalved;
    // Where nothing is drawn, the texture still has its size and name, and its handle stays 0.
    if (!Display::Draws())
        return texture;
    // This must be the same rounding as in Halve, or OpenGL would read the rows with the wrong
    // length.
    int width = data.m_isHalved ? std::max(1, texture->m_width / 2) : texture->m_width;
    int height = data.m_isHalved ? std::max(1, texture->m_height / 2) : texture->m_height;
    glGenTextures(1, &texture->m_handle);
    glBindTexture(GL_TEXTURE_2D, texture->m_handle);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, data.m_rows->data());
    texture->ApplySampling();
    return texture;
}

// --- Made here ---

Texture::Texture(int width, int height, TextureFormat format)
    : m_width(std::max(1, width)), m_height(std::max(1, height)), m_format(format) {}

Texture::~Texture() {
    if (m_handle && Display::Draws())
        glDeleteTextures(1, &m_handle);
}

void Texture::Allocate() {
    if (!Display::Draws())
        return;
    bool isMask = m_format == TextureFormat::Mask;
    int width = m_halved ? std::max(1, m_width / 2) : m_width;
    int height = m_halved ? std::max(1, m_height / 2) : m_height;
    // Zeros are uploaded on purpose: without data, OpenGL leaves the content undefined, and a new
    // texture has to be transparent.
    std::vector<uint8_t> empty(static_cast<size_t>(width) * height * (isMask ? 1 : 4));
    glGenTextures(1, &m_handle);
    glBindTexture(GL_TEXTURE_2D, m_handle);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, isMask ? GL_R8 : GL_RGBA8, width, height, 0, isMask ? GL_RED : GL_RGBA,
                 GL_UNSIGNED_BYTE, empty.data());
    if (isMask) {
        // The card stores one channel, in red. Shaders get it in all four, which is white already
        // multiplied by its opacity, just like the colours of other textures.
        for (GLenum channel : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
    }
    ApplySampling();
}

Owned<Texture> Texture::Make(int width, int height, TextureFormat format) {
    Owned<Texture> texture(new Texture(width, height, format));
    texture->Allocate();
    return texture;
}

Owned<Texture> Texture::Make(const Picture& picture, std::string_view name) {
    return TextureData(picture).MakeTexture(name);
}

void Texture::Update(int x, int y, int width, int height, std::span<const uint8_t> pixels, int rowLength) {
    size_t size = m_format == TextureFormat::Mask ? 1 : 4;
    rowLength = rowLength ? rowLength : width;
    if (width <= 0 || height <= 0)
        return;
    // The last row needs no more than its own width: a part 4 wide and 3 high with a rowLength of
    // 10 takes 2 * 10 + 4 = 24 pixels. This is checked before the handle, so that mistakes are
    // also reported where nothing is drawn.
    if (x < 0 || y < 0 || x + width > m_width || y + height > m_height || rowLength < width ||
        pixels.size() < (static_cast<size_t>(height - 1) * rowLength + width) * size)
        return LogError("{} pixels at {}, {} don't fit into the texture \"{}\"", pixels.size() / size, x, y, name);
    if (!m_handle)
        return;
    std::vector<uint8_t> rows = UploadRows(pixels, width, height, rowLength, size);
    // From a distance to the top to one from the bottom: in a texture 100 high, a part at y = 10
    // that is 20 high starts at 70. Halved, it starts at 35 and is 10 high.
    int bottom = m_height - y - height;
    if (m_halved) {
        Halve(rows, width, height);
        x /= 2;
        bottom /= 2;
    }
    glBindTexture(GL_TEXTURE_2D, m_handle);
    // By default OpenGL expects rows to start at multiples of 4 bytes. A mask 5 wide has rows of 5
    // bytes, which would be read askew.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, bottom, width, height, size == 1 ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE,
                    rows.data());
    // The upload changed the largest level alone; the smaller ones would go on showing the old
    // picture.
    if (m_filter == TextureFilter::Mipmaps)
        glGenerateMipmap(GL_TEXTURE_2D);
}

void Texture::SetFilter(TextureFilter filter) {
    if (filter == m_filter)
        return;
    m_filter = filter;
    ApplySampling();
}

void Texture::SetWrap(TextureWrap wrap) {
    if (wrap == m_wrap)
        return;
    m_wrap = wrap;
    ApplySampling();
}

void Texture::SetAnisotropy(int level) {
    if (level == m_anisotropy)
        return;
    m_anisotropy = level;
    ApplySampling();
}

void Texture::ApplySampling() {
    if (!m_handle)
        return;
    glBindTexture(GL_TEXTURE_2D, m_handle);
    GLint magnified = m_filter == TextureFilter::Point ? GL_NEAREST : GL_LINEAR;
    // This filter needs the smaller levels, and a texture that lacks them can't be sampled
    // properly. They are made from what the texture holds at this moment.
    if (m_filter == TextureFilter::Mipmaps)
        glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, magnified);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    m_filter == TextureFilter::Mipmaps ? GL_LINEAR_MIPMAP_LINEAR : magnified);
    GLint wrap = m_wrap == TextureWrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    constexpr GLenum maxAnisotropy = 0x84FE; // of an extension that nearly every device has
    // Asked once, at the first texture with a handle, as glGetString needs a current OpenGL
    // context.
    static const bool hasAnisotropy =
        std::strstr(reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS)), "texture_filter_anisotropic");
    if (hasAnisotropy)
        glTexParameterf(GL_TEXTURE_2D, maxAnisotropy, static_cast<float>(std::max(1, m_anisotropy)));
}

Picture Texture::Read() const {
    int width = m_halved ? std::max(1, m_width / 2) : m_width;
    int height = m_halved ? std::max(1, m_height / 2) : m_height;
    Picture picture(width, height);
    // Handle() instead of m_handle, so that a RenderTexture first brings its samples into the
    // texture. It also counts as being watched.
    GLuint handle = Handle();
    if (!handle)
        return picture;
    GLuint frameBuffer;
    glGenFramebuffers(1, &frameBuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, handle, 0);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    std::vector<uint8_t> rows(picture.pixels.size());
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rows.data());
    glDeleteFramebuffers(1, &frameBuffer);
    const uint8_t* from = rows.data();
    // The bottom row comes first from OpenGL, but y counts from the top in a Picture.
    for (int y = height - 1; y >= 0; --y) {
        for (int x = 0; x < width; ++x, from += 4) {
            uint8_t* to = picture.At(x, y);
            // Reading pixels ignores the channel mapping set in Allocate, so the opacity of a mask
            // has to be taken from red, and its colour is filled in as white.
            to[3] = m_format == TextureFormat::Mask ? from[0] : from[3];
            for (int i = 0; i < 3; ++i)
                to[i] = m_format == TextureFormat::Mask ? 255 : Divided(from[i], from[3]);
        }
    }
    return picture;
}

DESCRIBE_ENUM(TextureFilter) {
    MEMBER(Point);
    MEMBER(Smooth);
    MEMBER(Mipmaps);
}

DESCRIBE_ENUM(TextureWrap) {
    MEMBER(Clamp);
    MEMBER(Repeat);
}

DESCRIBE(Texture) {
    FIELD(name);
    self.Property<&Self::Width>("width");
    self.Property<&Self::Height>("height");
    PROPERTY(filter, Filter, SetFilter);
    PROPERTY(wrap, Wrap, SetWrap);
    PROPERTY(anisotropy, Anisotropy, SetAnisotropy);
}

} // namespace engine

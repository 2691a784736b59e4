// A picture on the graphics card, or only its size where nothing is drawn. Coordinates run from 0 to 1 and start
// at the bottom left.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "engine/objects/description/Class.h"
#include "engine/objects/Object.h"
#include "engine/readers/Picture.h"

namespace engine {

enum class TextureFormat {
    Color, // red, green, blue, opacity: 4 bytes
    Mask   // white with this opacity: 1 byte, for glyphs
};

enum class TextureFilter {
    Point,
    Smooth,
    Mipmaps // smooth, also where the picture is much smaller than drawn; not for textures that are updated
};

enum class TextureWrap { Clamp, Repeat };

class Texture : public Object {
    DESCRIBED(Texture, Object)

public:
    // An empty one is transparent.
    static Owned<Texture> Make(const Picture& picture, std::string_view name = {});
    static Owned<Texture> Make(int width, int height, TextureFormat format = TextureFormat::Color);
    ~Texture() override;

    int Width() const { return m_width; }
    int Height() const { return m_height; }

    // Replaces a part; x and y count from the top left, as in a Picture. The pixels start with those of the part's
    // top left corner; `rowLength` is the number of pixels from one row to the next, by default the part's width.
    void Update(int x, int y, int width, int height, std::span<const uint8_t> pixels, int rowLength = 0);

    TextureFilter Filter() const { return m_filter; }
    TextureWrap Wrap() const { return m_wrap; }
    int Anisotropy() const { return m_anisotropy; }
    void SetFilter(TextureFilter filter);
    void SetWrap(TextureWrap wrap);
    void SetAnisotropy(int level);

    // What it shows now, as large as it is on the card; all transparent where nothing is drawn.
    Picture Read() const;

    // Somebody will look at it in this frame. A camera that draws into it rests without that.
    void Watch() const { m_isWatched = true; }

    std::string name;

protected:
    Texture(int width, int height, TextureFormat format);
    void ApplySampling();
    // For OpenGL, ready to be shown; 0 where nothing is drawn.
    virtual uint32_t Handle() const { return m_handle; }

    uint32_t m_handle = 0;
    mutable bool m_isWatched = true; // since it was drawn last

private:
    friend class Painter;

    void Allocate();

    int m_width;
    int m_height;
    TextureFormat m_format;
    TextureFilter m_filter = TextureFilter::Smooth;
    TextureWrap m_wrap = TextureWrap::Clamp;
    int m_anisotropy = 1;
    bool m_halved = false; // on the card
};

} // namespace engine

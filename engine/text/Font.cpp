/*
 * Finds font files through fontconfig and reads them with FreeType, to give the widths and the
 * pictures of letters. A font has a regular and a bold face, and FaceFor adds faces of other files
 * when a letter is missing in them. LoadAdvance and Draw both go through FaceFor, so the width and
 * the picture of a letter come from the same search. Without a usable face, widths get a fixed
 * value and pictures are empty.
 */
#include "engine/text/Font.h"

#include <algorithm>
#include <map>

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include FT_TRUETYPE_TABLES_H

#include "engine/base/Log.h"

namespace engine {

namespace {

constexpr const char* ownFamily = "Noto Sans CJK SC";

// Beyond it, letters are rare enough to be looked up each time.
constexpr char32_t tableSize = 0x10000;

// Made at first use and never closed, so faces that are freed at the end of the program still find
// it.
FT_Library Library() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

// FreeType counts in 64ths of a pixel: 12.5 pixels become 800.
FT_Fixed ToFixed(float pixels) {
    return static_cast<FT_Fixed>(std::lround(pixels * 64));
}

struct PatternDeleter {
    void operator()(FcPattern* pattern) const { FcPatternDestroy(pattern); }
};
using Pattern = std::unique_ptr<FcPattern, PatternDeleter>;

// The device's nearest font file, for a certain letter if one is given.
Pattern Match(const std::string& family, bool bold, char32_t character = 0) {
    Pattern wanted(FcPatternCreate());
    FcPatternAddString(wanted.get(), FC_FAMILY, reinterpret_cast<const FcChar8*>(family.c_str()));
    FcPatternAddInteger(wanted.get(), FC_WEIGHT, bold ? FC_WEIGHT_BOLD : FC_WEIGHT_REGULAR);
    FcPatternAddBool(wanted.get(), FC_SCALABLE, FcTrue);
    if (character) {
        FcCharSet* letters = FcCharSetCreate();
        FcCharSetAddChar(letters, character);
        FcPatternAddCharSet(wanted.get(), FC_CHARSET, letters);
        // The pattern keeps its own hold on the set, so this one can go.
        FcCharSetDestroy(letters);
    }
    // Fontconfig wants both substitutions done before it matches. Its answer is the nearest font,
    // which may still lack the letter, so FaceFor asks the face again.
    FcConfigSubstitute(nullptr, wanted.get(), FcMatchPattern);
    FcDefaultSubstitute(wanted.get());
    FcResult result;
    return Pattern(FcFontMatch(nullptr, wanted.get(), &result));
}

} // namespace

// One opened font file. `face` stays null when no file was found or it couldn't be opened, and the
// users of it check for that.
struct Font::Face {
    FT_Face face = nullptr;

    explicit Face(const Pattern& pattern) {
        FcChar8* file = nullptr;
        int index = 0;
        // The file name belongs to the pattern and isn't freed here.
        if (!pattern || FcPatternGetString(pattern.get(), FC_FILE, 0, &file) != FcResultMatch)
            return;
        FcPatternGetInteger(pattern.get(), FC_INDEX, 0, &index);
        // The upper half of the index names a variation of the file, which is taken as it stands.
        if (FT_New_Face(Library(), reinterpret_cast<const char*>(file), index & 0xFFFF, &face))
            face = nullptr;
    }
    ~Face() {
        if (face)
            FT_Done_Face(face);
    }
    // A copy would free the same FreeType face twice.
    Face(const Face&) = delete;
    Face& operator=(const Face&) = delete;

    // FreeType gives index 0 for a letter that the font doesn't have.
    bool Has(char32_t character) const { return face && FT_Get_Char_Index(face, character) != 0; }

    // Where the base of the letters stands when a line is exactly as high as the letter size.
    float Baseline() const {
        if (auto* table = face ? static_cast<TT_OS2*>(FT_Get_Sfnt_Table(face, FT_SFNT_OS2)) : nullptr) {
            float unit = 1.0f / static_cast<float>(face->units_per_EM);
            float above = static_cast<float>(table->sTypoAscender) * unit;
            float below = static_cast<float>(-table->sTypoDescender) * unit;
            // What the line has too much or too little is split evenly above and below. With 1160
            // above and 288 below in an em of 1000, it is 1.16 + (1 - 1.448) / 2 = 0.936 of the
            // letter size from the top.
            return above + (1 - above - below) / 2;
        }
        return 0.88f;
    }
};

// A font is made at the first request for its family and kept until the program ends, so the
// reference can be held on to.
const Font& Font::Find(std::string_view family) {
    static std::map<std::string, std::unique_ptr<Font>, std::less<>> fonts;
    auto found = fonts.find(family);
    if (found == fonts.end())
        found = fonts.emplace(family, std::unique_ptr<Font>(new Font(family))).first;
    return *found->second;
}

Font::Font(std::string_view family) : m_family(family.empty() ? ownFamily : family) {
    for (bool bold : {false, true}) {
        m_faces[bold] = std::make_unique<Face>(Match(m_family, bold));
        // -1 stands for a width not yet loaded; LoadAdvance puts the real one in its place.
        m_advances[bold].assign(tableSize, -1.0f);
    }
    if (!m_faces[0]->face)
        LogError("The device has no font for \"{}\": texts stay invisible", m_family);
    // The regular face sets the base line for bold letters too, so both stand on one line.
    m_baseline = m_faces[0]->Baseline();
}

Font::~Font() = default;

Font::Face& Font::FaceFor(char32_t character, bool bold) const {
    // If the font's own face didn't open, no other is looked for, and the caller gets one whose
    // `face` is null.
    if (m_faces[bold]->Has(character) || !m_faces[bold]->face)
        return *m_faces[bold];
    // Faces found earlier serve first, whichever weight they were looked up for; this spares
    // another match through fontconfig.
    for (const std::unique_ptr<Face>& face : m_otherFaces) {
        if (face->Has(character))
            return *face;
    }
    auto face = std::make_unique<Face>(Match(m_family, bold, character));
    // No font has the letter: the font's own face is used, with its sign for missing letters.
    if (!face->Has(character))
        return *m_faces[bold];
    return *m_otherFaces.emplace_back(std::move(face));
}

float Font::LoadAdvance(char32_t character, bool bold) const {
    FT_Face face = FaceFor(character, bold).face;
    FT_Fixed units = 0;
    float advance = 0.5f;
    // Unscaled units divided by the em give the width as a part of the letter size, good for every
    // size: 600 of 1000 is 0.6, or 12 pixels at size 20.
    if (face && !FT_Get_Advance(face, FT_Get_Char_Index(face, character), FT_LOAD_NO_SCALE, &units))
        advance = static_cast<float>(units) / static_cast<float>(face->units_per_EM);
    if (character < tableSize)
        m_advances[bold][character] = advance;
    return advance;
}

// The size is set anew for each letter because the face is shared. At 72 dots per inch a point is
// a pixel, so pixelSize goes in as it is. A letter that can't be loaded as an outline gives an
// empty picture.
GlyphPicture Font::Draw(char32_t character, bool bold, float pixelSize, float shift, float outline) const {
    FT_Face face = FaceFor(character, bold).face;
    // Light hinting sharpens the horizontal strokes and leaves the widths alone.
    if (!face || FT_Set_Char_Size(face, ToFixed(pixelSize), 0, 72, 72) ||
        FT_Load_Char(face, character, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP))
        return {};
    FT_Glyph glyph;
    if (face->glyph->format != FT_GLYPH_FORMAT_OUTLINE || FT_Get_Glyph(face->glyph, &glyph))
        return {};
    if (outline > 0) {
        FT_Stroker stroker;
        FT_Stroker_New(Library(), &stroker);
        FT_Stroker_Set(stroker, ToFixed(outline), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // Takes the outer border and replaces the glyph by it, so the picture is the whole letter
        // grown by `outline` pixels, not a ring around it.
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    GlyphPicture picture;
    FT_Vector offset{ToFixed(shift), 0};
    // On success the glyph is replaced by its bitmap, on failure it stays; either way `glyph`
    // holds the one that is freed below.
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &offset, true)) {
        auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        picture.width = static_cast<int>(drawn->bitmap.width);
        picture.height = static_cast<int>(drawn->bitmap.rows);
        picture.left = drawn->left;
        picture.top = drawn->top;
        picture.coverage.reserve(static_cast<size_t>(picture.width * picture.height));
        for (int row = 0; row < picture.height; ++row) {
            // Rows in FreeType's bitmap lie `pitch` bytes apart, which may be more than the width.
            // They are copied without the gap, so coverage has exactly width * height bytes.
            const uint8_t* pixels = drawn->bitmap.buffer + row * drawn->bitmap.pitch;
            picture.coverage.insert(picture.coverage.end(), pixels, pixels + picture.width);
        }
    }
    FT_Done_Glyph(glyph);
    return picture;
}

} // namespace engine

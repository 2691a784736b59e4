/*
 * Reads a material from text, line by line. ReadMaterial cuts off one line after the other and
 * hands it to ReadLine, which takes words from its front and calls the setter that the first word
 * names. Mistakes are thrown by the helpers and caught in ReadMaterial, which knows the line's
 * number. Materials in bundles take the same way, with a function that looks textures up by
 * reference number.
 */
#include "engine/graphics/materials/MaterialText.h"

#include <memory>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/bundles/AssetKind.h"

namespace engine {

namespace {

// Cuts the first word off the text along with the blanks around it: "color _Color FFAA33FF" gives
// "color" and leaves "_Color FFAA33FF". With nothing left the word is empty. A carriage return
// counts as blank, so lines with Windows endings work, too.
std::string_view TakeWord(std::string_view& text) {
    size_t begin = std::min(text.find_first_not_of(" \t\r"), text.size());
    size_t end = std::min(text.find_first_of(" \t\r", begin), text.size());
    std::string_view word = text.substr(begin, end - begin);
    text.remove_prefix(std::min(text.find_first_not_of(" \t\r", end), text.size()));
    return word;
}

// A missing number is an empty word and throws like a wrong one.
float TakeNumber(std::string_view& text) {
    std::string_view word = TakeWord(text);
    std::optional<float> number = ParseNumber<float>(word);
    if (!number)
        throw std::runtime_error(fmt::format("\"{}\" is no number", word));
    return *number;
}

Color TakeColor(std::string_view& text) {
    std::string_view word = TakeWord(text);
    std::optional<Color> color = Value(word).To<Color>();
    if (!color)
        throw std::runtime_error(fmt::format("\"{}\" is no colour RRGGBBAA", word));
    return *color;
}

void ReadLine(Material& material, std::string_view line,
              const std::function<Texture*(std::string_view name)>& findTexture) {
    std::string_view what = TakeWord(line);
    // Blank lines are allowed.
    if (what.empty())
        return;
    if (what == "shader") {
        // The whole rest of the line, as names of shaders can have blanks in them.
        Shader* shader = Shader::Find(Trimmed(line));
        if (!shader)
            throw std::runtime_error(fmt::format("there is no shader \"{}\"", line));
        return material.SetShader(shader);
    }
    if (what == "queue")
        return material.SetRenderQueue(static_cast<int>(TakeNumber(line)));
    // All that follows has a property's name as its second word, unlike shader and queue, which
    // are done by now.
    std::string_view property = TakeWord(line);
    if (what == "color") {
        material.SetColor(property, TakeColor(line));
    } else if (what == "number") {
        material.SetNumber(property, TakeNumber(line));
    } else if (what == "vector") {
        Vector4 value;
        for (int i = 0; i < 4; ++i)
            value[i] = TakeNumber(line);
        material.SetVector(property, value);
    } else if (what == "texture") {
        // One word, so a texture's name can't have blanks. When none is found, the property is set
        // to no texture, without an error.
        material.SetTexture(property, findTexture(TakeWord(line)));
    } else if (what == "scale") {
        float x = TakeNumber(line);
        material.SetTextureScale(property, {x, TakeNumber(line)});
    } else {
        throw std::runtime_error(fmt::format("\"{}\" is nothing that a material has", what));
    }
}

Object* MakePacked(BundleContext& context, std::span<const uint8_t> bytes, std::shared_ptr<void>) {
    // Looks at the bundle's bytes in place; they are needed just during this call.
    std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    return ReadMaterial(text, context.ObjectName(), [&](std::string_view reference) -> Texture* {
        std::optional<uint32_t> number = ParseNumber<uint32_t>(reference);
        return number ? static_cast<Texture*>(context.Resolve(*number, ClassOf<Texture>())) : nullptr;
    });
}

// Nothing is prepared beforehand: the text is read in MakePacked, where references can be
// resolved.
const AssetKind g_kind("material", ClassOf<Material>(), nullptr, MakePacked);

} // namespace

Material* ReadMaterial(std::string_view text, std::string_view source,
                       const std::function<Texture*(std::string_view name)>& findTexture) {
    // The cast chooses between the two Make functions, as a bare null would fit both. The material
    // has no shader until a line names one.
    Owned<Material> material = Material::Make(static_cast<Shader*>(nullptr));
    material->name = source;
    for (int number = 1; !text.empty(); ++number) {
        std::string_view line = text.substr(0, text.find('\n'));
        // Takes the line break, too, but no more than there is: a last line of 7 characters
        // without a break removes 7, not 8.
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        try {
            ReadLine(*material, line, findTexture);
        } catch (const std::exception& error) {
            LogError("the material {} has a mistake in line {}: {}", source, number, error.what());
            return nullptr;
        }
    }
    return material.release();
}

} // namespace engine

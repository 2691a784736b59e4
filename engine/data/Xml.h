// XML as a tree of elements with their texts.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct XmlElement {
    std::string name;
    std::string text; // what stands directly in it
    std::vector<XmlElement> children;

    // The first child of that name, or none.
    const XmlElement* Find(std::string_view childName) const;
    // Its text, empty when there is no such child.
    std::string_view TextOf(std::string_view childName) const;
};

// The root element. None, with one error line, when the text is not well-formed or nested more than 100 deep.
// Nothing outside the text is ever read.
std::optional<XmlElement> ReadXml(std::string_view text);

} // namespace engine

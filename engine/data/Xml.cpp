/*
 * Parses XML with pugixml and copies names, texts and child elements, but no attributes, into a
 * tree that outlives the parser's document.
 */
#include "engine/data/Xml.h"

#include <algorithm>

#include <pugixml.hpp>

#include "engine/base/Log.h"

namespace engine {

namespace {

constexpr int deepest = 100;

// The root counts as depth 1, so 100 levels pass and the 101st gives false. The tree is then half
// filled, and ReadXml drops it.
bool Take(const pugi::xml_node& node, XmlElement& element, int depth) {
    if (depth > deepest)
        return false;
    element.name = node.name();
    for (const pugi::xml_node& part : node) {
        // Text on both sides of a child is joined: x, a child holding y, then z gives "xz", and y
        // goes to the child.
        if (part.type() == pugi::node_pcdata || part.type() == pugi::node_cdata)
            element.text += part.value();
        else if (part.type() == pugi::node_element && !Take(part, element.children.emplace_back(), depth + 1))
            return false;
    }
    return true;
}

} // namespace

const XmlElement* XmlElement::Find(std::string_view childName) const {
    auto found = std::find_if(children.begin(), children.end(),
                              [&](const XmlElement& child) { return child.name == childName; });
    return found == children.end() ? nullptr : &*found;
}

// The view points into the child, so it holds only while the tree is neither changed nor
// destroyed.
std::string_view XmlElement::TextOf(std::string_view childName) const {
    const XmlElement* child = Find(childName);
    return child ? std::string_view(child->text) : std::string_view();
}

std::optional<XmlElement> ReadXml(std::string_view text) {
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
    if (!result) {
        LogError("Bad XML at byte {}: {}", result.offset, result.description());
        return std::nullopt;
    }
    XmlElement root;
    if (!Take(document.document_element(), root, 1)) {
        LogError("Bad XML: nested too deep");
        return std::nullopt;
    }
    return root;
}

} // namespace engine

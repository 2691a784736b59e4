// Server lists, version descriptions and notices.
#include "engine/data/Xml.h"
#include "tests/fuzz/Fuzz.h"

namespace fuzz {

// Between them the seeds hold attributes, character references, a declared entity, a comment,
// CDATA and a processing instruction.
std::vector<std::string> Seeds() {
    return {"<?xml version=\"1.0\"?><root><list><s a='1'><id>7</id><name>&lt;&#x21;</name></s></list></root>",
            "<!DOCTYPE a [<!ENTITY b 'c'>]><a><!-- d --><![CDATA[e<f]]><?g h?>&b;</a>"};
}

// The result is dropped: only the reading itself is tried.
void Read(std::span<const uint8_t> input) {
    engine::ReadXml(Text(input));
}

} // namespace fuzz

/*
 * Checks how ReadXml turns a text into a tree of XmlElement, or into an empty optional when the
 * text is not well formed. Find and TextOf look up a name among an element's children and give
 * nullptr or an empty string when it is absent.
 */
#include "engine/data/Xml.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

TEST(Xml, ReadsElementsInTheirOrder) {
    std::optional<XmlElement> root = ReadXml("\xEF\xBB\xBF<?xml version=\"1.0\" encoding=\"utf-8\"?><!-- list -->"
                                             "<root><group a='1'><s><id>7</id><name>&lt;东&#x21;&gt;</name></s>\n"
                                             "<s><id>8</id><name><![CDATA[a<b]]></name></s></group><id>9</id></root>");
    ASSERT_TRUE(root);
    const XmlElement* group = root->Find("group");
    ASSERT_TRUE(group);
    ASSERT_EQ(group->children.size(), 2);
    EXPECT_EQ(group->children[0].TextOf("id"), "7");
    EXPECT_EQ(group->children[0].TextOf("name"), "<东!>");
    EXPECT_EQ(group->children[1].TextOf("name"), "a<b");
    // Lookups stop at direct children: the ids 7 and 8 come earlier in the text but lie two levels
    // deeper.
    EXPECT_EQ(root->TextOf("id"), "9");
    EXPECT_EQ(root->TextOf("port"), "");
    EXPECT_EQ(root->Find("port"), nullptr);
}

TEST(Xml, RefusesWhatIsNotWellFormed) {
    std::string deep;
    for (int i = 0; i < 100'000; ++i)
        deep += "<a>";
    for (std::string text : {std::string(), std::string("text"), std::string("<a><b></a>"), std::string("<a"), deep})
        EXPECT_FALSE(ReadXml(text)) << text.substr(0, 100);
}

TEST(Xml, NeverOpensWhatADocumentNames) {
    std::optional<XmlElement> root =
        ReadXml("<!DOCTYPE a [<!ENTITY secret SYSTEM 'file:///etc/passwd'>]><a>&secret;</a>");
    ASSERT_TRUE(root);
    // The reference stays as it was written, with nothing put in its place.
    EXPECT_EQ(root->text, "&secret;");
}

} // namespace

} // namespace engine

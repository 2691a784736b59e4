/*
 * Checks that JSON text survives the way through Json values and back. ReadJson gives an empty
 * optional for text it refuses, and otherwise a Json whose Write must keep order and numbers.
 * Other cases build values in code with Object, Add and List, or look members up by name, where an
 * absent one reads as null.
 */
#include "engine/data/Json.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

TEST(Json, KeepsOrderAndWholeNumbers) {
    std::string text = R"({"z":9223372036854775807,"a":[18446744073709551615,-9223372036854775808,0.5],"m":{},"l":[]})";
    std::optional<Json> read = ReadJson(text);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->Write(), text);
    EXPECT_EQ((*read)["z"].To<int64_t>(), INT64_MAX);
    EXPECT_EQ((*read)["a"].Items()[0].To<uint64_t>(), UINT64_MAX);
    // 2^64-1 doesn't fit an int64_t, and To answers nullopt instead of wrapping it to -1; the same
    // goes for -2^63 as an int32_t.
    EXPECT_EQ((*read)["a"].Items()[0].To<int64_t>(), std::nullopt);
    EXPECT_EQ((*read)["a"].Items()[1].To<int32_t>(), std::nullopt);
}

TEST(Json, WritesWhatCodePutsTogether) {
    Json order = Json::Object({{"name", "Gold \"60\"\n元"}, {"price", 6}, {"sale", true}, {"none", nullptr}});
    // A whole double is written as 2.0, which keeps it apart from an integer such as the price 6.
    order.Add("rate", 2.0);
    order.Add("ids", Json::List({1u, "2"}));
    EXPECT_EQ(order.Write(),
              R"({"name":"Gold \"60\"\n元","price":6,"sale":true,"none":null,"rate":2.0,"ids":[1,"2"]})");
    EXPECT_EQ(ReadJson(order.Write()), order);
    EXPECT_EQ(Json("\xff").Write(), "\"\xEF\xBF\xBD\"") << "what is no UTF-8 can't stand in JSON";
}

TEST(Json, GivesTheTextOfAnyValue) {
    Json answer =
        *ReadJson(R"({"text":"a b","number":7,"flag":true,"object":{"a":1},"none":null,"twice":1,"twice":2})");
    const std::pair<const char*, const char*> cases[] = {
        {"text", "a b"}, {"number", "7"}, {"flag", "true"}, {"object", R"({"a":1})"},
        {"none", ""},    {"absent", ""},  {"twice", "2"}};
    for (auto [name, text] : cases)
        EXPECT_EQ(answer[name].ToText(), text) << name;
    EXPECT_TRUE(answer.Has("none"));
    EXPECT_FALSE(answer.Has("absent"));
    EXPECT_TRUE(answer["absent"]["deeper"].IsNull());
}

TEST(Json, RefusesWhatIsNone) {
    for (std::string text : {"", "{", "{\"a\":1,}", "[1 2]", "nul", "\"\xff\"", "{} x"})
        EXPECT_FALSE(ReadJson(text)) << text;
    EXPECT_TRUE(ReadJson(std::string(100, '[') + std::string(100, ']')));
    // A hundred levels must pass; a million brackets that stay open must end in a refusal, not in
    // a used-up stack.
    EXPECT_FALSE(ReadJson(std::string(1'000'000, '[')));
}

} // namespace

} // namespace engine

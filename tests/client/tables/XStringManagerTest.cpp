#include "client/tables/XStringManager.h"

#include <gtest/gtest.h>

#include "engine/objects/description/Class.h"
#include "tests/client/tables/Blob.h"
#include "tests/support/LogNotes.h"

using namespace client;
using namespace client::test;

namespace {

std::vector<uint8_t> Texts(const std::vector<std::pair<int, std::string>>& texts) {
    Blob blob;
    blob.columns = {{"id", DataType::dtInt, 0}, {"content", DataType::dtString, 4}};
    for (const auto& [id, text] : texts) {
        blob.rows.push_back(Bytes(id, static_cast<int>(blob.texts.size()), static_cast<int>(text.size())));
        blob.texts += text;
    }
    return blob.Build();
}

TEST(XStringManager, GivesTheFirstTextOfANumber) {
    XStringManager texts;
    EXPECT_EQ(texts.GetString(10), "-") << "no texts yet";
    ASSERT_TRUE(texts.Init(Texts({{10, "a"}, {20, "b"}, {10, "c"}, {30, ""}}), "GameLang"));
    EXPECT_EQ(texts.GetString(10), "a");
    EXPECT_EQ(texts.GetString(20), "b");
    EXPECT_EQ(texts.GetString(30), "");
    EXPECT_EQ(texts.GetString(40), "-");

    LogNotes log{LogNotes::Quiet};
    EXPECT_FALSE(texts.Init(std::vector<uint8_t>(30), "GameLang"));
    EXPECT_EQ(log.Errors().size(), 1u);
    EXPECT_EQ(texts.GetString(20), "b") << "a refused blob changes nothing";

    ASSERT_TRUE(texts.Init(Texts({{10, "d"}}), "GameLang"));
    EXPECT_EQ(texts.GetString(10), "d");
    EXPECT_EQ(texts.GetString(20), "-");
}

TEST(XStringManager, FillsInArguments) {
    XStringManager texts;
    ASSERT_TRUE(texts.Init(Texts({{1, "{0} of {1:D2}"}, {2, "{0} {3} {"}}), "GameLang"));
    EXPECT_EQ(texts.Format(1, "3", 7), "3 of 07");
    EXPECT_EQ(texts.Format(2, 5), "5 {3} {") << "what is malformed or has no argument stays";
    EXPECT_EQ(texts.Format(3, 5), "-");

    // From scripts, whose numbers are doubles.
    Value arguments[] = {1, Value(std::vector<Value>{0.5, 7.0})};
    EXPECT_EQ(CallMethod(texts, "Format", arguments), Value("0.5 of 07"));
    Value blob[] = {Texts({{1, "{0}!"}}), "GameLang"};
    EXPECT_EQ(CallMethod(texts, "Init", blob), Value(true));
    EXPECT_EQ(CallMethod(texts, "Format", arguments), Value("0.5!"));
}

} // namespace

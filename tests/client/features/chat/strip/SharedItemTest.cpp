/*
 * Checks that an item is rebuilt from the name=value parts of a chat link, with values at the
 * edges of their types, names it doesn't know and text where a number belongs.
 */
#include "client/features/chat/strip/SharedItem.h"

#include <gtest/gtest.h>

#include "engine/base/TextParts.h"

namespace client {

namespace {

TEST(SharedItem, IsReadFromItsLink) {
    std::shared_ptr<XUserItem> item = ReadSharedItem(
        SplitAt("@seriesID=18446744073709551615\\itemID=20101\\strong=5\\dura=300\\duraMax=65535\\hold1=20511\\"
                "smith2=-7\\luck=-3\\strongExp=4000000000\\unknown=1\\count=many",
                "\\"));
    EXPECT_EQ(item->series, UINT64_MAX);
    EXPECT_EQ(item->wItemId, 20101);
    EXPECT_EQ(item->btStrong, 5);
    EXPECT_EQ(item->wDura, 300); // more than a byte
    EXPECT_EQ(item->wDuraMax, 65535);
    EXPECT_EQ(item->wHoles[1], 20511);
    EXPECT_EQ(item->smithAttrs[2], -7);
    EXPECT_EQ(item->btLuck, -3);
    EXPECT_EQ(item->btStrongExp, 4000000000u);
    EXPECT_EQ(item->btCount, 0); // what is no number
    // A count that isn't given is 1, unlike the unreadable one above, which becomes 0.
    EXPECT_EQ(ReadSharedItem({})->btCount, 1);
}

} // namespace

} // namespace client

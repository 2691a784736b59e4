/*
 * Reads one inline XML text with ReadNotices and checks which entries the board holds, in what
 * order, and how their texts and dates come out.
 */
#include "client/login/news/NoticeBoard.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

TEST(NoticeBoard, HoldsWhatIsToBeShownByPosition) {
    std::optional<NoticeBoard> board = ReadNotices(R"(<any>
        <a><position>3</position><title>replaced</title></a>
        <b><position>3</position><title>T</title><right_name>L</right_name><date>20261224</date><more/>
           <content>one<br>two&#13;&lt;br&gt;three<![CDATA[&#13;<br>four]]></content></b>
        <c><position>-1</position><display>1</display><date>soon</date></c>
        <d><position>5</position><display>0</display></d>
        <e><position>6</position><display>yes</display></e>
        <f/></any>)");
    ASSERT_TRUE(board);
    std::vector<int> positions;
    for (const auto& [position, notice] : *board)
        positions.push_back(position);
    // The 0 comes from the empty element f: without a position it stands at 0, and without a
    // display it is shown.
    EXPECT_EQ(positions, (std::vector{-1, 0, 3}));
    const NoticeItem& notice = board->at(3);
    EXPECT_EQ(notice.title + notice.leftLabel, "TL");
    // A carriage return followed by a break gives one line end, not two.
    EXPECT_EQ(notice.content, "one\ntwo\nthree\nfour");
    EXPECT_EQ(notice.date, 20261224);
    EXPECT_EQ(board->at(-1).date, 0);
}

} // namespace

} // namespace client

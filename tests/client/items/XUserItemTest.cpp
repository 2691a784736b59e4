/*
 * Checks an item in the forms it takes: the bytes of a record, a text of numbers with commas
 * between them, and an object that scripts read and change. Items are filled from an id, a record
 * or a text, then changed and asked for their gems, strengthening, fighting power and name. Places
 * out of range and unknown ids are asked for as well, and must give 0 or an empty name instead of
 * failing.
 */
#include "client/items/XUserItem.h"

#include <numeric>

#include "engine/base/TextParts.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/client/items/ItemsTest.h"

namespace client {

namespace {

using testing::ElementsAre;

class XUserItemTest : public ItemsTest {
protected:
    static XUserItem Numbered() {
        std::vector<uint8_t> record(XUserItem::recordSize);
        // Each byte differs from its neighbours, so a field read from the wrong offset shows. The
        // count wraps from 255 to 0.
        std::iota(record.begin(), record.end(), uint8_t{100}); // some are below 0
        XUserItem item;
        item.Init(record);
        EXPECT_EQ(item.GetData(), record);
        return item;
    }
    // Puts another part in the place of one and joins all of them again. The index must be that of
    // an existing part.
    static std::string WithPart(std::string_view text, size_t index, std::string_view part) {
        std::vector<std::string_view> parts = SplitAt(text, ",");
        parts[index] = part;
        std::string changed;
        for (std::string_view other : parts)
            (changed += other) += ',';
        changed.pop_back();
        return changed;
    }
};

TEST_F(XUserItemTest, ATextTellsTheSameAsTheRecord) {
    EXPECT_EQ(XUserItem().GetDataStr(), "0,0,0,0,0,1,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0");
    XUserItem item = Numbered(), read;
    std::string text = item.GetDataStr();
    // The byte at offset 69 is 100 + 69 = 169, which is 169 - 256 = -87 as a signed byte.
    EXPECT_EQ(SplitAt(text, ",")[19], "-87");
    // A part too many at the end does no harm. The text doesn't carry the item's id, so the id is
    // set by hand before the texts are compared.
    read.InitByStr(text + ",more");
    EXPECT_EQ(read.wItemId, 0);
    read.wItemId = item.wItemId;
    EXPECT_EQ(read.GetDataStr(), text);
    EXPECT_EQ(read.series, 0u);

    XUserItem shorter;
    // This text is too short to be read: its sixth part is 5, yet btCount keeps its default of 1.
    // With three more parts the same beginning is taken, and the 77s don't reach btSharp.
    shorter.InitByStr("8,1,2,3,4,5,1,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0");
    EXPECT_EQ(shorter.btCount, 1);
    shorter.InitByStr("8,1,2,3,4,5,1,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,9,77,77");
    EXPECT_EQ(shorter.btCount, 5);
    EXPECT_EQ(shorter.legendAttrs[2], 9);
    EXPECT_EQ(shorter.btSharp, 0);
}

TEST_F(XUserItemTest, AWrongNumberInATextChangesNothing) {
    XUserItem item;
    std::string text = Numbered().GetDataStr();
    // In turn: above an unsigned byte, below a signed one, no number, an empty part, and less than
    // 0 where no sign is allowed. One item serves all cases, so a number kept from a failed text
    // would show.
    for (auto [index, part] : {std::pair(1, "256"), {19, "-129"}, {8, "ruby"}, {34, ""}, {12, "-1"}}) {
        EXPECT_THROW(item.InitByStr(WithPart(text, static_cast<size_t>(index), part)), ValueError) << part;
        EXPECT_EQ(item.GetData(), XUserItem().GetData()) << part;
    }
}

TEST_F(XUserItemTest, ClonesShareTheirSocketsAndCopiesDoNot) {
    XUserItem item(blade), copy;
    item.IsNewItem = true;
    item.ItemIndex = 3;
    std::shared_ptr<XUserItem> clone = item.Clone();
    copy.CopyData(item);
    // The clone writes into the same sockets as the item, so the gem appears in both. Place 4 is
    // beyond the last of the four and is ignored.
    clone->AddGem(1, ruby);
    clone->AddGem(4, ruby);
    EXPECT_THAT(item.wHoles, ElementsAre(0, ruby, 0, 0));
    EXPECT_THAT(copy.wHoles, ElementsAre(0, 0, 0, 0));
    EXPECT_TRUE(clone->IsNewItem && clone->ItemIndex == 3 && !copy.IsNewItem && copy.ItemIndex == 0);

    constexpr int mark = 0x8000;
    item.AddGem(0, ruby | mark);
    // Only the gem without the mark matches and leaves place 1. GemID strips the mark, while
    // GetGemID returns it with the id.
    item.RemoveGem(ruby);
    EXPECT_THAT(item.wHoles, ElementsAre(ruby | mark, 0, 0, 0));
    EXPECT_EQ(item.GemID(0), ruby);
    EXPECT_EQ(item.GetGemID(0), uint32_t{ruby | mark});
    EXPECT_EQ(item.GetGemID(4) + item.GetGemID(-1) + item.GemID(1 << 20), 0u);
    EXPECT_EQ(item.GetGemNum(), 1);
    // The gem is still in wHoles, but an item of this kind is told to have none.
    item.wItemId = potion;
    EXPECT_EQ(item.GetGemID(0) + item.GetGemNum(), 0u);
}

TEST_F(XUserItemTest, HowFarItCanBeStrengthened) {
    XUserItem item(fineBlade);
    struct Case {
        uint16_t id;
        uint8_t strong;
        int most, level;
    };
    // The most depends on btStrong as well as on the id: fineBlade has 24 at 30 but 0 at 3. The
    // level is btStrong held to that most, so 30 becomes 24 while the 10 of cloth stays.
    for (auto [id, strong, most, level] :
         {Case{fineBlade, 30, 6 + 18, 24}, {fineBlade, 3, 0, 0}, {999, 2, 0, 0}, {cloth, 10, 106 + 163, 10}}) {
        item.wItemId = id;
        item.btStrong = strong;
        EXPECT_EQ(item.GetItemMaxStrongLevel(), most) << id;
        EXPECT_EQ(item.GetItemStrongLevel(), level) << id;
    }
}

TEST_F(XUserItemTest, WhatItAddsToTheFightingPower) {
    XUserItem item(blade);
    EXPECT_EQ(item.getPowerValue(), 109);
    EXPECT_FLOAT_EQ(item.GetBasicFightPower(4), 406);
    EXPECT_EQ(item.GetBasicFightPower(0) + item.GetBasicFightPower(5), 0);
    item.btStrong = 2;
    // The lowest byte of such a word is the attribute's id and the bits above it are the value,
    // here id 5 with 300.
    item.legendAttrs[0] = 300 << 8 | 5;
    item.smithAttrs[3] = 20000 << 8 | 6;
    item.wHoles[2] = ruby;
    item.wHoles[3] = 0x8000 | ruby;
    // Strengthening, smithAttrs and gems are set by now, but getPowerValue leaves them out.
    // GetFightPower adds another 102.
    EXPECT_EQ(item.getPowerValue(), 109 + 3000);
    EXPECT_EQ(item.GetFightPower(), 109 + 30 + 3000 + 2 + 70);
    EXPECT_FLOAT_EQ(item.GetAttrFloatValue(item.smithAttrs, 3), 2);
    // As bits this is 0xFFFFFF05: id 5, and 24 set bits above it, the highest value there is.
    item.legendAttrs[1] = -251;
    EXPECT_EQ(item.GetAttrID(item.legendAttrs, 1), 5);
    EXPECT_EQ(item.GetAttrValue(item.legendAttrs, 1), 16777215u);
    EXPECT_EQ(item.GetAttrFloatValue(item.legendAttrs, 3) + item.GetLegendAttrValue(-1), 0);

    s_attributes[EPD::PROP_ACTOR_VOCATION] = 4;
    // The loop copies views, not numbers, so the filling reaches the item itself.
    for (auto words : {item.legendAttrs, item.smithAttrs})
        std::ranges::fill(words, -251);
    EXPECT_GT(item.GetFightPower(), 1'000'000'000) << "the most of everything isn't less than nothing";

    // The message has to be expected before the call that logs it. The power is still worked out.
    world.Expect("XUserItem getPowerValue Length Not Enough ItemId:7");
    EXPECT_FLOAT_EQ(XUserItem(opal).GetBasicFightPower(1), 80);
}

TEST_F(XUserItemTest, ItsNameTellsQualityAndGrades) {
    XUserItem item(blade);
    item.suitLevel = 2;
    EXPECT_EQ(item.Name(), "[46A0FF]13099 Blade");
    // A grade without words leaves just the colour before the name, and the potion has no colour
    // either.
    item.suitLevel = 3;
    EXPECT_EQ(item.Name(), "[46A0FF]Blade");
    EXPECT_EQ(XUserItem(potion).Name(), "Potion");
    EXPECT_EQ(XUserItem(999).Name(), "");
}

TEST_F(XUserItemTest, AnEmptiedStackTellsThatNothingIsLeft) {
    std::vector<int> told;
    XEventManager::SP().AddHandler(
        [&told](int, Arguments args) { told.push_back(static_cast<int>(*args[0].Integer())); },
        {EEvent::Bag_ItemNumChanged});
    XUserItem item(potion);
    item.series = 5;
    item.SetItemCount(7);
    item.SetItemCount(0);
    // The item is cleared before the second event goes out, so its handler gets 0 and not the
    // potion's id.
    EXPECT_THAT(told, ElementsAre(potion, 0));
    EXPECT_EQ(item.series, 0u);
}

TEST_F(XUserItemTest, ScriptsReadAndChangeIt) {
    ScriptRuntime scripts{{}};
    // A number with its highest bit set must still compare equal in scripts.
    Item item = Make(blade, 0x8000000000000001);
    scripts.SetGlobal("item", item);
    auto run = [&scripts](const std::string& code) { return scripts.Run(code).ToText(); };
    // Scripts count the sockets from 0 too: 4 sockets, gem 6 at place 1 and 0 at place 4 make
    // "460".
    EXPECT_EQ(run("item.wHoles[1] = 6 return #item.wHoles .. item:GemID(1) .. item:GemID(4)"), "460");
    EXPECT_EQ(item->wHoles[1], 6);
    EXPECT_EQ(run("return item.CfgItem.Name .. item.MaxPileCount .. item.Name"), "Blade1[46A0FF]Blade");
    EXPECT_EQ(run("local other = XUserItem() other.CfgItem = item.CfgItem return other.wItemId"), "1");
    EXPECT_EQ(run("item.ItemCount = 3 return item.btCount"), "3");
    EXPECT_EQ(run("return item.GUID == item.LuaGUID"), "True");
    EXPECT_EQ(run("return item.mCfgItem.Name .. BaseUserItem.IntValueBase"), "Blade10000");
    EXPECT_EQ(run("item.legendAttrs[0] = 256 * 3 + 5 return item:GetAttrValue(item.legendAttrs, 0)"), "3");
    EXPECT_EQ(run("local has, value = item:GetAttrValue(6, 0) return tostring(has) .. value"), "true10");
    // The runs share one item, so the 2 set here is what the last one reads from the copy.
    EXPECT_EQ(run("item.btStrong = 2 return item:GetStrongAttrValue(5, item.CfgItem, 1)"), "3");
    EXPECT_EQ(run("local copy = XUserItem(8) copy:InitByStr(item:GetDataStr()) return copy.btStrong"), "2");
}

} // namespace

} // namespace client

// Worn gear that is washed: up to four further attributes, rolled anew each time but for those that its owner keeps.
#include <algorithm>
#include <bit>

#include "core/EPD.h"
#include "protocol/Equip.h"
#include "sandbox/server/State.h"
#include "sandbox/systems/forge/Forge.h"
#include "sandbox/systems/Properties.h"
#include "sandbox/world/Calendar.h"
#include "tables/eMoneyType.h"
#include "tables/XCfgAttrID.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgWashRefine.h"

namespace sandbox {

namespace {

using namespace client;

// Packs each washed attribute into one int, its value above the lowest eight bits and its id
// within them, so that 0 is a closed slot. Requests open slots in order, choose which ones to
// keep, and roll the rest anew; all three get the piece from FindWashable, which first makes its
// list as long as there are slots. Bonuses and the power that is shown are both worked out from
// the same packed words. The free washes of a day are counted apart, by player.
constexpr size_t slots = 4;
// Not 0, so that the slot counts as open, yet its value is 0 after the shift, so that ForWashed
// passes over it.
constexpr int openAndEmpty = 1; // an attribute without a value
constexpr int grades = 5;
constexpr float wholeShare = 10'000; // of attributes that are shares

// How many of today's free washes he has had.
struct FreeWashes {
    int64_t day = 0;
    int used = 0;
    static void Describe(engine::ClassBuilder<FreeWashes>& self);
};

DESCRIBE(FreeWashes) {
    FIELD(day);
    FIELD(used);
}

// The count is reset when it is first read on another day, so nothing has to run at midnight.
// Callers get a reference into the stored record and can raise the count in place.
int& UsedToday(const Player& player) {
    auto& washes = player.state->Of<FreeWashes>(player.id);
    if (int64_t today = Today(); washes.day != today)
        washes = {.day = today};
    return washes.used;
}

void TellUsed(Session& session) {
    session.Send(SEquipWashRefineNum{.WashNum = UsedToday(*session.player)});
}

// Each washed attribute of what he wears.
template <class Each>
void ForWashed(const Player& player, Each each) {
    for (const Item& piece : WornBy(player)) {
        for (int word : piece.washed) {
            // A word of 1280003 is 5000 << 8 | 3: attribute 3 with a value of 5000, handed on as
            // 0.5 if it is a share and as 5000 if not.
            int value = word >> 8;
            if (const XCfgAttrID* row = value != 0 ? XCfgAttrIDMgr::SP().GetConfig(word & 0xFF) : nullptr)
                each(*row, static_cast<float>(value) / (row->PercentShow() ? wholeShare : 1));
        }
    }
}

const Joins g_strength(when::strong, [](const Player& player, Bonuses& bonuses) {
    ForWashed(player,
              [&](const XCfgAttrID& row, float value) { bonuses.Add(static_cast<size_t>(row.AttrID()), value); });
});

const OwnProperties g_told(Fighter::Might, [](const Player& player, Properties& properties) {
    float power = 0;
    ForWashed(player, [&](const XCfgAttrID& row, float value) {
        const float worth[] = {row.Valuation1(), row.Valuation2(), row.Valuation3()};
        // Vocations 1 to 3 pick the first to third worth. The clamp keeps any other number within
        // the array.
        power += worth[std::clamp(player.Kept().vocation, 1, 3) - 1] * value;
    });
    properties.Add(EPD::PROP_ACTOR_WASHFINE_POWER, power);
});

// The piece, if he wears it and may wash it at his level; else none.
Item* FindWashable(const Player& player, uint64_t series, const XCfgWashRefine*& rules) {
    Item* piece = FindWorn(player, series);
    const XCfgItem* row = piece ? XCfgItemMgr::SP().GetConfig(piece->id) : nullptr;
    rules = row ? XCfgWashRefineMgr::SP().GetConfig(static_cast<int>(row->WashRefineID())) : nullptr;
    // Item types count from 1, the list of levels from 0.
    if (!rules || player.level < rules->OpenSlotLevel()[row->ItemType() - size_t{1}])
        return nullptr;
    // New entries are 0 and so closed; those that are there stay. Callers index all four slots
    // without asking for the size.
    piece->washed.resize(slots);
    return piece;
}

int CountOpen(const Item& piece) {
    return static_cast<int>(std::ranges::count_if(piece.washed, [](int word) { return word != 0; }));
}

int CountKept(const Item& piece) {
    return std::popcount(static_cast<uint32_t>(piece.keptByWash));
}

// Of a grade, 1 to 5, for one of the attributes that the rules name.
int Roll(Chance& chance, const XCfgWashRefine& rules, int grade) {
    // Six bounds make five grades: grade g begins at bounds[g - 1] and ends below bounds[g]. With
    // bounds of 10, 20 and 30 for a kind, grade 2 gives 20 to 29.
    const TableList<int32_t> bounds[] = {rules.AttrValuesMin_1(), rules.AttrValuesMin_2(), rules.AttrValuesMin_3(),
                                         rules.AttrValuesMin_4(), rules.AttrValuesMin_5(), rules.AttrValuesMax()};
    auto kind = static_cast<size_t>(chance.Whole(0, static_cast<int64_t>(rules.AttrTypes().size()) - 1));
    int64_t value = chance.Whole(bounds[grade - 1][kind], bounds[grade][kind] - 1);
    return static_cast<int>(value << 8) | rules.AttrTypes()[kind];
}

// Each grade comes half as often as the one before.
int RollGrade(Chance& chance) {
    // Grades 1 to 4 have chances of 1/2, 1/4, 1/8 and 1/16. The climb ends at 5, which gets the
    // remaining 1/16.
    int grade = 1;
    while (grade < grades && chance.Happens(0.5f))
        ++grade;
    return grade;
}

const Request<CEquipRequestWashfine> g_ask([](Session& session, const CEquipRequestWashfine&) { TellUsed(session); });
const Joins g_returned(when::returned, [](World&, Player& player) { TellUsed(*Session::Of(player)); });

const Request<CEquipOpenSmith> g_open([](Session& session, const CEquipOpenSmith& request) {
    Player& player = *session.player;
    const XCfgWashRefine* rules;
    Item* piece = FindWashable(player, request.uid, rules);
    if (!piece || TakeRefusal(player))
        return;
    // Open slots are never 0, so the first 0 is the next to open. With two open, only number 2
    // gets through, and that also keeps the index into the prices within the slots.
    auto closed = std::ranges::find(piece->washed, 0);
    if (closed == piece->washed.end() || closed - piece->washed.begin() != request.number)
        return; // they open one after another
    int64_t price = rules->SlotConsume()[static_cast<size_t>(request.number)];
    if (!PayBoundFirst(session, eMoneyType::mtYuanbao, price))
        return session.IsTold("You have too few yuanbao for that.");
    *closed = openAndEmpty;
    TellChanged(session, *piece);
});

// One of the open slots stays free.
const Request<CEquipLockWashRefine> g_keep([](Session& session, const CEquipLockWashRefine& request) {
    const XCfgWashRefine* rules;
    Item* piece = FindWashable(*session.player, request.uid, rules);
    if (!piece)
        return;
    int open = CountOpen(*piece);
    // The mask may name open slots only, and fewer than all of them. With three open, 0b011
    // passes, while 0b111 and 0b1000 don't. With none open, nothing passes.
    if (!TakeRefusal(*session.player) && request.locksmith >> open == 0 && std::popcount(request.locksmith) < open)
        piece->keptByWash = request.locksmith;
    // Sent after a refusal too, so that the client sees which mask still holds.
    TellChanged(session, *piece);
});

const Request<CEquipWashRefine> g_wash([](Session& session, const CEquipWashRefine& request) {
    Player& player = *session.player;
    const XCfgWashRefine* rules;
    Item* piece = FindWashable(player, request.uid, rules);
    if (!piece || TakeRefusal(player))
        return;
    if (CountOpen(*piece) == 0)
        return session.IsTold("Open a slot first.");
    if (request.locksmith != piece->keptByWash)
        return TellChanged(session, *piece); // he would lose what he means to keep
    bool isFree = UsedToday(player) < rules->WashNumber();
    // The more is kept, the more material it takes. One open slot stays free, so the index is 3 at
    // most.
    int material = rules->MaterialCount()[static_cast<size_t>(CountKept(*piece))];
    // Only looked at here and taken further down, once the yuanbao are paid. So a lack of either
    // costs him nothing.
    if (!isFree && player.Kept().CountOf(static_cast<int>(rules->MaterialID())) < material)
        return session.IsTold("You lack something for that.");
    if (request.check && !Pay(session, eMoneyType::mtYuanbao, rules->ForceCount()))
        return session.IsTold("You have too few yuanbao for that.");
    if (isFree)
        ++UsedToday(player);
    else
        SpendKind(session, static_cast<int>(rules->MaterialID()), material);

    // Who pays for it gets at least one of that quality. Grades begin at 1, qualities at 0.
    int least = request.check ? std::min(grades, rules->ForceLevel() + 1) : 1;
    // The exchange lowers the floor to 1 after the first slot that is rolled, so the promise holds
    // for one attribute and the others take their chance. A ForceLevel of 2 makes the floor 3: a
    // roll of 1 becomes 3, a roll of 4 stays. Closed and kept slots are passed over and don't use
    // it up.
    for (size_t i = 0; i < slots; ++i) {
        if (piece->washed[i] != 0 && !(piece->keptByWash >> i & 1))
            piece->washed[i] =
                Roll(session.world.chance, *rules, std::max(std::exchange(least, 1), RollGrade(session.world.chance)));
    }
    TellChanged(session, *piece);
    TellUsed(session);
    session.Send(SEquipWashResultBack{});
});

} // namespace

} // namespace sandbox

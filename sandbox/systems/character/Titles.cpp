/*
 * Keeps the titles that each player holds in the server's state, apart from the one he wears,
 * which is part of his kept character. GrantTitle adds or renews a title, and Take removes it;
 * both tell the client and recount the player's strength. Clients get the whole list when they ask
 * for it and when the player enters or returns. Each step of the world looks for titles whose time
 * is over and takes them away.
 */
#include "sandbox/systems/character/Titles.h"

#include <algorithm>

#include "protocol/Title.h"
#include "sandbox/server/State.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/world/Calendar.h"
#include "tables/XCfgTitle.h"

namespace sandbox {

namespace {

using namespace client;

struct HeldTitle {
    int id = 0;
    int64_t endsAt = 0; // in seconds since 1970; 0 is never

    // 0 means both endless and over, so whoever looks for ended titles must check endsAt as well.
    // With an end 90 seconds ahead this gives 90. With one 5 seconds ago, the lower bound turns -5
    // into 0, which would otherwise wrap to a huge unsigned number.
    uint32_t SecondsLeft() const {
        return endsAt == 0 ? 0 : static_cast<uint32_t>(std::max<int64_t>(0, endsAt - Now()));
    }
    static void Describe(engine::ClassBuilder<HeldTitle>& self);
};

struct HeldTitles {
    std::vector<HeldTitle> titles; // from the oldest to the latest
    static void Describe(engine::ClassBuilder<HeldTitles>& self);
};

DESCRIBE(HeldTitle) {
    FIELD(id);
    FIELD(endsAt);
}
DESCRIBE(HeldTitles) {
    FIELD(titles);
}

// Leads into the stored list itself, so changes made through it last, even though the player is
// const here.
std::vector<HeldTitle>& TitlesOf(const Player& player) {
    return player.state->Of<HeldTitles>(player.id).titles;
}

void Tell(Session& session, const Player& player) {
    std::vector<STitleRspondTitle::titlearr_t> titles;
    for (const HeldTitle& title : TitlesOf(player))
        titles.push_back({.titleid = static_cast<uint16_t>(title.id), .remaintime = title.SecondsLeft()});
    session.Send(STitleRspondTitle{.titlearr = titles});
}

void Wear(Player& player, int title) {
    player.Kept().title = title;
    player.changes |= Fighter::Looks;
}

// Does nothing for a title that he doesn't hold. If he wears the one that goes, he wears none
// afterwards, so nobody shows a title that he has lost.
void Take(Session& session, int title) {
    Player& player = *session.player;
    if (std::erase_if(TitlesOf(player), [title](const HeldTitle& held) { return held.id == title; }) == 0)
        return;
    session.Send(STitleDelTitle{.titleid = static_cast<uint16_t>(title)});
    if (player.Kept().title == title)
        Wear(player, 0);
    session.world.Recount(player);
}

const Request<CTitleRequestTitle> g_list([](Session& session, const CTitleRequestTitle&) {
    Tell(session, *session.player);
});

const Request<CTitleChangeTitle> g_wear([](Session& session, const CTitleChangeTitle& request) {
    int title = request.titleid;
    // 0 takes the worn title off and needs no holding. A title that he doesn't hold is ignored
    // without an answer.
    if (title == 0 || std::ranges::count(TitlesOf(*session.player), title, &HeldTitle::id) > 0)
        Wear(*session.player, title);
});

const Joins g_entered(when::entered, [](World&, Player& player) {
    constexpr int hallOfVhal = 3002, cryptWalker = 2;
    // Bots leave here, because the session is dereferenced right below.
    if (!player.watcher)
        return;
    Session& session = *Session::Of(player);
    Tell(session, player);
    // Granted on the first visit only; without the check each entry would announce it again.
    if (player.place == hallOfVhal && std::ranges::count(TitlesOf(player), cryptWalker, &HeldTitle::id) == 0)
        GrantTitle(session, cryptWalker, 0);
});
const Joins g_returned(when::returned, [](World&, Player& player) { Tell(*Session::Of(player), player); });

const Joins g_end(when::step, [](World& world) {
    world.ForPlayed([](Place&, Player& player) {
        const std::vector<HeldTitle>& titles = TitlesOf(player);
        // At most one title for each player and step, since Take erases from the very list that is
        // searched here. Others that ended at the same time follow in the next steps.
        auto over = std::ranges::find_if(
            titles, [](const HeldTitle& title) { return title.endsAt != 0 && title.SecondsLeft() == 0; });
        if (over != titles.end())
            Take(*Session::Of(player), over->id);
    });
});

// Each held title counts, whether worn or not, as long as its row allows it.
const Joins g_strength(when::strong, [](const Player& player, Bonuses& bonuses) {
    for (const HeldTitle& held : TitlesOf(player)) {
        const XCfgTitle* title = XCfgTitleMgr::SP().GetConfig(held.id);
        if (title && title->CanGetAttr())
            bonuses.Add(title->AttrType(), title->AttrValue());
    }
});

std::string GiveTitle(Session& session, const Command::Words& words) {
    int id = ReadNumber<int>(words, 0);
    const XCfgTitle* title = XCfgTitleMgr::SP().GetConfig(id);
    if (!title)
        throw std::invalid_argument("there is no such title");
    // The second word decides: "off" takes the title away, a number sets the seconds, and without
    // one the duration from the table holds.
    if (words.size() > 1 && words[1] == "off")
        Take(session, id);
    else
        GrantTitle(session, id, words.size() > 1 ? ReadNumber<uint32_t>(words[1]) : title->Duration());
    return "";
}

const PlayerCommand g_title("title", "[WHO] TITLE [SECONDS|off]",
                            "let a player hold a title, for so long or as its table says, or take it away", GiveTitle);

} // namespace

void GrantTitle(Session& session, int title, int64_t seconds) {
    std::vector<HeldTitle>& titles = TitlesOf(*session.player);
    auto held = std::ranges::find(titles, title, &HeldTitle::id);
    // A new title goes to the end, which keeps the order from oldest to latest. The iterator must
    // be taken from insert, since the vector may have moved. One held already keeps its place and
    // only gets a new end.
    if (held == titles.end())
        held = titles.insert(held, {.id = title});
    held->endsAt = seconds > 0 ? Now() + seconds : 0;
    session.Send(STitleAddTitle{.titleid = static_cast<uint16_t>(title), .remaintime = held->SecondsLeft()});
    session.world.Recount(*session.player);
}

} // namespace sandbox

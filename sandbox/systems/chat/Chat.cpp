// Who hears whom, and what the voices of the sandbox's own players say. A line that its client has marked as unseemly
// comes back to the writer alone, who never learns of it.
#include "protocol/Chat.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/text/TextLayout.h"
#include "protocol/Bag.h"
#include "sandbox/server/Command.h"
#include "sandbox/systems/FindPlayer.h"
#include "sandbox/systems/forge/Forge.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/login/Accounts.h"
#include "tables/eMoneyType.h"
#include "tables/XCfgItem.h"

namespace sandbox {

namespace {

using namespace client;

// As clients count them.
enum class Channel : uint8_t { Whisper = 0, Near = 1, Horn = 2, Guild = 3, Team = 4, World = 10 };

// Serves two ends: the words that the command "say" understands, and the list of channels that a
// client's request may name.
constexpr std::pair<std::string_view, Channel> channelNames[] = {
    {"whisper", Channel::Whisper}, {"near", Channel::Near}, {"horn", Channel::Horn},
    {"guild", Channel::Guild},     {"team", Channel::Team}, {"world", Channel::World}};

constexpr int unseemly = 111; // the mark
constexpr int horn = 5416;    // an item

// Clients open a menu when somebody taps it.
std::string Link(const Player& player) {
    return fmt::format(R"(*#select=[ffe44d]{0}[-]###1###@actorHandle={1}\actorName={0}#*)", player.name, player.handle);
}

// The vocation goes out in the field that the chat messages call sex.
uint8_t HeadOf(const Player& player) {
    return static_cast<uint8_t>(player.Kept().vocation);
}

// Players with a session are found wherever they are, and the first of that name wins. Only then
// does the search turn to the given place, which is how bots are found.
Player* FindPlayer(Sessions& sessions, int place, std::string_view name) {
    for (const auto& session : sessions.All()) {
        if (session->player->name == name)
            return session->player;
    }
    return FindNeighbour(sessions.world, place, name);
}

// Also asked with the same player on both sides, to learn whether he may use a channel at all. No
// guild and team 0 must count as no match, or all who belong nowhere would hear each other. The
// speaker is compared by address for the near channel, so that it doesn't depend on his own handle
// being among those he sees.
bool Hears(const Player& listener, const Player& speaker, Channel channel) {
    switch (channel) {
    case Channel::Near:
        return &listener == &speaker || listener.seen.contains(speaker.handle);
    case Channel::Guild:
        return !speaker.Kept().guild.empty() && listener.Kept().guild == speaker.Kept().guild;
    case Channel::Team:
        return speaker.team != 0 && listener.team == speaker.team;
    case Channel::Horn:
    case Channel::World:
        return true;
    case Channel::Whisper:
        break;
    }
    return false;
}

// The speaker gets his own line in any case. An unseemly one skips the question who hears it, so
// it reaches him alone and looks to him like any other.
void Say(Sessions& sessions, const Player& speaker, Channel channel, std::string_view text, bool isUnseemly = false) {
    std::string name = Link(speaker);
    for (const auto& session : sessions.All()) {
        if (session->player == &speaker || (!isUnseemly && Hears(*session->player, speaker, channel)))
            session->Send(SChatChatContent{.ChannelID = static_cast<uint8_t>(channel),
                                           .PlayerName = name,
                                           .ChatContent = text,
                                           .sex = HeadOf(speaker)});
    }
}

// The session is the one that gets the message, and the player is the one shown as its writer.
// They can belong together, as when a writer sees his own whisper.
void Whisper(Session& listener, const Player& speaker, std::string_view text) {
    std::string name = Link(speaker);
    listener.Send(SChatPrivateChat{.PlayerName = name, .Content = text, .sex = HeadOf(speaker)});
}

// Clients take codes out of what is typed before they send it, but not everybody uses such a one. Those that only meet
// once others are gone go, too. Whoever hides them deeper than anybody would by chance loses all that could begin one.
std::string WithoutCodes(std::string_view said) {
    constexpr int mostLayers = 4;
    std::string text(said);
    for (int layer = 0; layer < mostLayers; ++layer) {
        // Keeps the text from before the pass, to see whether the pass has changed anything. A
        // plain text returns after the first pass. One that changes in the first and not in the
        // second returns after two. One that still changes in the fourth leaves the loop and loses
        // every opening bracket.
        std::string before = std::exchange(text, engine::WithoutMarkup(text));
        if (before == text)
            return text;
    }
    std::erase(text, '[');
    return text;
}

// --- For developers ---

// Accounts whose lines can be orders, such as "@level 260".
struct Developers {
    std::vector<std::string> accounts{"developer"};
    static void Describe(engine::ClassBuilder<Developers>& self);
};

DESCRIBE(Developers) {
    FIELD(accounts);
}

// Goes by the name of the account, not by that of the player, which others see.
bool IsDeveloper(const Session& session) {
    GameServer& server = session.server;
    const std::vector<std::string>& accounts = server.state.Of<Developers>().accounts;
    const std::string& name = server.Part<Accounts>().Of(session.visitor->account).name;
    return std::ranges::find(accounts, name) != accounts.end();
}

// Each word switches one account: a name on the list goes, another is added. The same name given
// twice therefore ends as it began. Without words the list is only shown.
std::string ListDevelopers(GameServer& server, const Command::Words& words) {
    std::vector<std::string>& accounts = server.state.Of<Developers>().accounts;
    for (const std::string& word : words) {
        if (std::erase(accounts, word) == 0)
            accounts.push_back(word);
    }
    return fmt::format("{}", fmt::join(accounts, "\n"));
}

// Those that no system of the sandbox knows come to nothing.
void Obey(Session& session, std::string_view line) {
    // The words are views into the line, so they hold only as long as it does.
    std::vector<std::string_view> words = SplitAt(line, " ");
    // A missing or unreadable number becomes 0, which the conditions below refuse for levels and
    // amounts.
    auto number = [&words](size_t at) {
        return words.size() > at ? engine::ParseNumber<int>(words[at]).value_or(0) : 0;
    };
    Player& player = *session.player;
    // The level is capped at the highest there is, so a larger number gives that one rather than
    // nothing.
    if (words[0] == "@level" && number(1) > 0)
        session.world.SetLevel(player, std::min(number(1), Character::highestLevel));
    else if (words[0] == "@make" && XCfgItemMgr::SP().GetConfig(number(1)))
        session.world.Give(player, number(1), 1);
    else if (words[0] == "@topup" && number(1) > 0)
        Earn(session, eMoneyType::mtYuanbao, number(1));
    else if (words[0] == "@addmoney" && player.Kept().Money(number(1)) && number(2) > 0)
        Earn(session, number(1), number(2));
}

// --- What clients ask for ---

const Request<CChatChatContent> g_say([](Session& session, const CChatChatContent& request) {
    // The cast accepts any byte, so the search below must follow. A channel 7, for example, has no
    // entry and ends the request.
    auto channel = static_cast<Channel>(request.ChannelID);
    std::string text = WithoutCodes(request.ChatContent);
    if (std::ranges::find(channelNames, channel, &std::pair<std::string_view, Channel>::second) ==
            std::end(channelNames) ||
        text.empty())
        return;
    // An order is never said aloud, even if it comes to nothing. From anybody else a line that
    // begins with the same sign is ordinary talk.
    if (text.starts_with('@') && IsDeveloper(session))
        return Obey(session, text);
    const Player& speaker = *session.player;
    // Asks whether he would hear himself. Near, horn and world always pass; a team or guild passes
    // only if he is in one.
    if (!Hears(speaker, speaker, channel))
        return session.IsTold(channel == Channel::Team ? "You are in no team." : "You are in no guild.");
    // The horn is taken after all other refusals, so a line that can't be said costs none.
    if (channel == Channel::Horn && !SpendKind(session, horn, 1))
        return session.IsTold("You have no horn.");
    Say(session.server.Part<Sessions>(), speaker, channel, text, request.nType == unseemly);
});

const Request<CChatPrivateChat> g_whisper([](Session& session, const CChatPrivateChat& request) {
    constexpr std::string_view answers[] = {"Well met!", "Later, I have a boar to catch.", "Ask the elder, he knows.",
                                            "Sounds good to me."};
    Sessions& sessions = session.server.Part<Sessions>();
    const Player& speaker = *session.player;
    const Player* listener = FindPlayer(sessions, speaker.place, request.PlayerName);
    if (!listener)
        return session.IsTold("{} isn't here.", {std::string(request.PlayerName)});
    std::string text = WithoutCodes(request.Content);
    if (text.empty())
        return;
    // The writer sees his line before the unseemly mark is looked at, so he can't tell that it
    // went no further. Leaving below when he whispers to himself keeps it from showing twice.
    Whisper(session, speaker, text);
    if (listener == &speaker || request.nShupType == unseemly)
        return;
    // A listener whom somebody plays gets the line in his own session. A bot has none, so one of
    // the four answers goes back to the writer's session, with the bot as its speaker.
    if (listener->watcher)
        Whisper(*Session::Of(*listener), speaker, text);
    else
        Whisper(session, *listener,
                session.Translated(answers[sessions.world.chance.Whole(0, std::size(answers) - 1)]));
});

// As a line to the world. Beside a sender that is a link, clients draw no other links, so his name is plain, and stands
// right before it.
const Request<CBagShareItem> g_share([](Session& session, const CBagShareItem& request) {
    // The bag is searched first, then the gear that he wears, as both can be shown.
    const Item* item = session.player->Kept().Find(request.nSeriesID);
    if (!item)
        item = FindWorn(*session.player, request.nSeriesID);
    const XCfgItem* row = item ? XCfgItemMgr::SP().GetConfig(item->id) : nullptr;
    if (!row)
        return;
    constexpr int durabilityBits = 16; // the lower half; above it stands the most that it can be
    // One number holds both durabilities: a charge of 6553650 is 100 * 65536 + 50, which gives
    // dura 50 and duraMax 100.
    std::string facts = fmt::format(R"(@seriesID={}\itemID={}\strong={}\dura={}\duraMax={}\count={}\flag={})",
                                    item->series, item->id, item->strength, item->charge & 0xffff,
                                    item->charge >> durabilityBits, item->count, item->isBound ? 1 : 0);
    // The facts are the same for everybody, but the name of the item is translated for each
    // listener, so the link is built anew each time.
    for (const auto& listener : session.server.Part<Sessions>().All()) {
        std::string link = fmt::format(" *#select=[{}]###4###{}#*", listener->Translated(row->Name()), facts);
        listener->Send(SChatChatContent{.ChannelID = static_cast<uint8_t>(Channel::World),
                                        .PlayerName = session.player->name,
                                        .ChatContent = link,
                                        .sex = HeadOf(*session.player)});
    }
});

// --- What people and tests make them say ---

std::string LetSay(GameServer& server, const Command::Words& words) {
    auto& sessions = server.Part<Sessions>();
    // Somebody must be there, not only to listen: the last session gives the place to search, the
    // level for a new bot, and the one who gets a whisper.
    if (sessions.All().empty())
        throw std::invalid_argument("nobody would hear it");
    // The first word that names a channel parts the speaker from the text, so both may have
    // several words. "Old Ben near Hello there" lets Old Ben say "Hello there" to those near him.
    // A speaker whose own name contains such a word can't be named in full.
    auto channel =
        std::ranges::find_first_of(words, channelNames, {}, {}, &std::pair<std::string_view, Channel>::first);
    // Refuses a missing channel, a missing name and a missing text. The first test must stay in
    // front, since the last one steps beyond the iterator.
    if (channel == words.end() || channel == words.begin() || channel + 1 == words.end())
        throw std::invalid_argument("who says what, and to whom: world, near, horn, guild, team or whisper?");
    std::string name = fmt::format("{}", fmt::join(words.begin(), channel, " "));
    std::string text = fmt::format("{}", fmt::join(channel + 1, words.end(), " "));
    Session& last = *sessions.All().back();
    Player* speaker = FindPlayer(sessions, last.player->place, name);
    // A bot is made only if nobody of that name is found. The name is set on the player and on his
    // kept character, so that the two agree.
    if (!speaker) {
        speaker = &sessions.world.AddBot(last.player->place, last.player->level);
        speaker->name = speaker->Kept().name = name;
    }
    // Needs no check for the end, because the word was found through this same list.
    Channel where = std::ranges::find(channelNames, *channel, &std::pair<std::string_view, Channel>::first)->second;
    if (where == Channel::Whisper)
        Whisper(last, *speaker, text);
    else
        Say(sessions, *speaker, where, text);
    return "";
}

const Command g_letSay("say", "NAME world|near|horn|guild|team|whisper TEXT",
                       "let a player speak; one who isn't there comes for it", LetSay);
const Command g_developers("developers", "[ACCOUNT …]",
                           "list the accounts that may give orders in the chat; those named come or go",
                           ListDevelopers);

} // namespace

} // namespace sandbox

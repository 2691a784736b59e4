// Accounts sign in, make characters, and enter the world with one.
#include "protocol/Login.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/format.h>

#include "engine/base/Numbers.h"
#include "protocol/Logic.h"
#include "sandbox/server/Command.h"
#include "sandbox/systems/guild/Guilds.h"
#include "sandbox/systems/login/Accounts.h"
#include "sandbox/systems/Session.h"
#include "sandbox/world/GameData.h"
#include "tables/VocationType.h"

namespace sandbox {

namespace {

using namespace client;

Accounts& AccountsOf(const Visitor& visitor) {
    return visitor.server.Part<Accounts>();
}

// Needs a visitor who has signed in: the account is looked up by its number, so handlers test
// visitor.account before they come here. The home follows the server that he chose at sign-in, and
// At makes one if the account has none there yet, so even a look at the list may add an empty
// home.
Home& HomeOf(const Visitor& visitor) {
    return AccountsOf(visitor).Of(visitor.account).At(visitor.home);
}

void Refuse(Visitor& visitor, LoginError error) {
    visitor.Send(SLoginLoginError{.errorCode = static_cast<uint8_t>(error)});
}

// An account plays on one device only.
void ForOtherSessions(const Visitor& visitor, void (Sessions::*act)(Session& session)) {
    // FindPart gives null as long as nobody has played, and then there is nobody to act on.
    auto* sessions = visitor.server.FindPart<Sessions>();
    if (!sessions)
        return;
    // Goes through the homes on all servers, not just the chosen one, so a character that plays on
    // another server of the list is met too. A session on the visitor's own line is left alone.
    for (const Home& home : AccountsOf(visitor).Of(visitor.account).homes) {
        for (uint32_t character : home.characters) {
            if (Session* session = sessions->Find(character); session && session->visitor != &visitor)
                (sessions->*act)(*session);
        }
    }
}

void SendCharacters(Visitor& visitor) {
    GameData::LoadTables(); // they know the models
    const Home& home = HomeOf(visitor);
    std::vector<SLoginRetActors::actorList_t> characters;
    SLoginRetActors message{.accoundId = visitor.account, .priorityJob = 1};
    for (uint32_t number : home.characters) {
        const Character& one = visitor.server.state.Of<Character>(number);
        // The client wants a position, not a number. It is read before the push, when the size is
        // still the index of this one: with characters 7, 9 and 12 and last 9, the list holds one
        // entry at that moment, so the index is 1.
        if (number == home.last)
            message.lastActorIndex = static_cast<uint8_t>(characters.size());
        characters.push_back({.actorid = number,
                              .actorName = one.name,
                              .sex = one.vocation == VocationType::Mage, // the only women
                              .level = one.level,
                              .job = static_cast<uint8_t>(one.vocation),
                              .modelid = static_cast<int32_t>(one.Model()),
                              .weapon = static_cast<int32_t>(one.weapon)});
    }
    message.actorList = characters;
    visitor.Send(message);
}

// --- Signing in ---

const Answer<CLoginCheckPassword> g_checkPassword([](Visitor& visitor, const CLoginCheckPassword& request) {
    Accounts& accounts = AccountsOf(visitor);
    // Whoever signs in again is signed out first, so each refusal below leaves him without an
    // account and later requests get NotNow.
    visitor.account = 0;
    if (accounts.isSilent)
        return;
    if (accounts.refusal)
        return Refuse(visitor, *accounts.refusal);
    const std::string& password = visitor.server.loginPassword;
    // The password belongs to the server, not to an account, and an empty one turns the check off.
    // It comes before Open, so a wrong password never gets as far as an account.
    if (!password.empty() && request.password != password)
        return Refuse(visitor, LoginError::WrongPassword);
    std::optional<uint32_t> account = accounts.Open(request.accountName);
    if (!account)
        return Refuse(visitor, LoginError::UnknownAccount);
    visitor.account = *account;
    // Account and home must both be set by now: ForOtherSessions reads the first, and
    // SendCharacters finds the list through both.
    visitor.home = request.rawSrvId;
    ForOtherSessions(visitor, &Sessions::TakeLine); // until he has chosen, his team waits for him
    SendCharacters(visitor);
});

const Answer<CLoginGetActors> g_getCharacters([](Visitor& visitor, const CLoginGetActors&) {
    if (visitor.account)
        SendCharacters(visitor);
    else
        Refuse(visitor, LoginError::NotNow);
});

// --- Characters ---

const Answer<CLoginCreateActor> g_create([](Visitor& visitor, const CLoginCreateActor& request) {
    if (!visitor.account)
        return Refuse(visitor, LoginError::NotNow);
    SLoginRetCreateActor answer;
    // Create writes the new number straight into the answer, which goes out whether it worked or
    // not; the client tells by the error code, where None is 0.
    answer.errorCode = static_cast<uint8_t>(
        AccountsOf(visitor).Create(HomeOf(visitor), request.actorName, request.vocation, answer.actorId));
    visitor.Send(answer);
});

const Answer<CLoginDelActor> g_delete([](Visitor& visitor, const CLoginDelActor& request) {
    // Nobody deletes a character while he plays on this same line; he has to be back at the list.
    if (!visitor.account || Session::Of(visitor))
        return Refuse(visitor, LoginError::NotNow);
    // Other devices are put out before the deletion, so that none goes on playing a character that
    // is gone. They are out even if Delete then refuses.
    ForOtherSessions(visitor, &Sessions::Kick);
    CharacterError error = AccountsOf(visitor).Delete(HomeOf(visitor), request.actorid);
    // The guilds hear of it only once the character is really deleted.
    if (error == CharacterError::None)
        visitor.server.Part<Guilds>().StrikeOff(request.actorid);
    visitor.Send(SLoginDelActor{.actorid = request.actorid, .errorCode = static_cast<uint8_t>(error)});
});

const Answer<CLoginRandName> g_drawName([](Visitor& visitor, const CLoginRandName& request) {
    if (visitor.account)
        AccountsOf(visitor).Of(visitor.account).language = request.langId;
    // Names are drawn for anybody, signed in or not; only the language needs an account. An empty
    // name becomes error code 1, any other 0.
    std::string name = AccountsOf(visitor).DrawName(request.sex != 0);
    visitor.Send(SLoginRetRandName{.errorCode = name.empty(), .sex = request.sex, .name = name});
});

// --- Into the world, and back into it ---

const Answer<CLogicLogin> g_enter([](Visitor& visitor, const CLogicLogin& request) {
    Accounts& accounts = AccountsOf(visitor);
    // Account 0 stops the test before anything is looked up. A character that belongs to somebody
    // else is refused just like a missing sign-in.
    if (!visitor.account || !accounts.Of(visitor.account).Owns(request.actorid))
        return Refuse(visitor, LoginError::NotNow);
    ForOtherSessions(visitor, &Sessions::Kick);
    HomeOf(visitor).last = request.actorid;
    // The pass remembers account and home, because g_reconnect meets a visitor who has neither.
    // The key is sent before Enter, so it precedes whatever entering the world sends.
    visitor.Send(SLoginLoginRetKey{.loginKey = accounts.MakePass(request.actorid, visitor.account, visitor.home).key});
    visitor.server.Part<Sessions>().Enter(visitor, request.actorid);
});

const Answer<CLogincReconnect> g_reconnect([](Visitor& visitor, const CLogincReconnect& request) {
    enum Result : uint8_t { GoesOn, HasLeft, WrongKey };
    const Accounts::Pass* pass = AccountsOf(visitor).FindPass(request.nActorID, request.nPassWord);
    auto* sessions = visitor.server.FindPart<Sessions>();
    // A session is looked for only with a valid pass, so once there is a session, pass can't be
    // null below. Without one, the pass decides the answer: HasLeft if the key was right, WrongKey
    // if not.
    Session* session = pass && sessions ? sessions->Find(request.nActorID) : nullptr;
    if (!session) {
        visitor.Send(SLoginsReconnect{.nRet = pass ? HasLeft : WrongKey});
        return;
    }
    // Stands in for a sign-in: the new line gets the account and home of the old one, without a
    // password.
    visitor.account = pass->account;
    visitor.home = pass->home;
    visitor.Send(SLoginsReconnect{.nRet = GoesOn});
    session->GoOn(visitor);
});

// --- What people and tests make happen ---

std::string MeetLogins(GameServer& server, const Command::Words& words) {
    // No word or several become an empty text, which is neither a mode nor a number and so ends in
    // the exception.
    std::string how = words.size() == 1 ? words[0] : "";
    std::optional<uint8_t> error = engine::ParseNumber<uint8_t>(how);
    if (how != "open" && how != "unanswered" && !error)
        throw std::invalid_argument("how?");
    auto& accounts = server.Part<Accounts>();
    // Both fields are written each time, so a command replaces the one before: "open" clears both,
    // "unanswered" sets only the silence, and "3" sets only the refusal, InUse.
    accounts.isSilent = how == "unanswered";
    accounts.refusal = error ? std::optional(static_cast<LoginError>(*error)) : std::nullopt;
    return "";
}

// By the name of the character or the account; who chooses his character has to go, too.
std::string Kick(GameServer& server, const Command::Words& words) {
    constexpr uint8_t byAnotherLogin = 1;
    // The words are joined again, so a name with single spaces in it can be typed as it is.
    std::string name = fmt::format("{}", fmt::join(words, " "));
    for (const auto& visitor : server.Visitors()) {
        Session* session = Session::Of(*visitor);
        bool isMeant = (session && session->player->name == name) ||
                       (visitor->account && server.Part<Accounts>().Of(visitor->account).name == name);
        if (!isMeant)
            continue;
        if (session) {
            server.Part<Sessions>().Kick(*session);
        } else {
            // Without a session there is nothing for Sessions to end, so he is told directly, and
            // clearing the account makes his next choice of a character fail with NotNow.
            visitor->Send(SLogicConnectKick{.reason = byAnotherLogin});
            visitor->account = 0;
        }
        return "";
    }
    throw std::invalid_argument("nobody of that name is here");
}

const Command g_logins("logins", "open|unanswered|ERROR",
                       "let accounts in, tell them nothing, or refuse them with an error from 0 to 5", MeetLogins);
const Command g_kick("kick", "NAME", "sign a character or an account out, as if another device had signed in", Kick);

} // namespace

} // namespace sandbox

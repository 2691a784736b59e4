// Who may play: accounts with their characters, and the keys by which a lost line comes back.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "sandbox/server/GameServer.h"

namespace sandbox {

// Why somebody is refused. Clients have a text for each.
enum class LoginError : uint8_t { NotNow, UnknownAccount, WrongPassword, InUse, Full, Closed };
enum class CharacterError : uint8_t { None, NameTaken, NameNotAllowed, TooMany, InGuild, Unknown, IsOwed };

// Names of characters and guilds. Case makes no difference.
bool IsAllowedName(std::string_view name, size_t longest); // in UTF-16 units
bool IsSameName(std::string_view a, std::string_view b);

// The characters that an account has on one server of the list.
struct Home {
    int server = 0;
    std::vector<uint32_t> characters; // their numbers, oldest first
    uint32_t last = 0;                // that was played
    static void Describe(engine::ClassBuilder<Home>& self);
};

struct Account {
    std::string name;
    std::vector<Home> homes;
    int language = 0; // as his client reports it; 0 until then

    Home& At(int server); // a new one the first time
    bool Owns(uint32_t character) const;
    std::vector<int> Servers() const; // on which it has characters

    static void Describe(engine::ClassBuilder<Account>& self);
};

class Accounts {
public:
    static constexpr size_t mostCharacters = 3; // on one server; clients have no place for more
    static constexpr size_t longestName = 11;   // in UTF-16 units

    explicit Accounts(GameServer& server) : m_state(server.state) {}

    // None for a name that no account can have; the first time, everybody is welcome.
    std::optional<uint32_t> Open(std::string_view name);
    std::optional<uint32_t> Find(std::string_view name) const;
    Account& Of(uint32_t number) const { return m_state.Of<Account>(number); }

    // `character` gets the number of the new one.
    CharacterError Create(Home& home, std::string_view name, int vocation, uint32_t& character);
    CharacterError Delete(Home& home, uint32_t character);
    // One that is free. Empty when chance found none.
    std::string DrawName(bool isWoman) const;

    // What a client shows to go on where its line broke.
    struct Pass {
        uint64_t key = 0;
        uint32_t account = 0;
        int home = 0;
    };
    const Pass& MakePass(uint32_t character, uint32_t account, int home);
    // None when the key is not his latest one.
    const Pass* FindPass(uint32_t character, uint64_t key) const;

    // How logins are met: with no answer at all, or with this error.
    bool isSilent = false;
    std::optional<LoginError> refusal;

private:
    uint32_t NewNumber() const;
    bool IsTaken(std::string_view name) const;

    State& m_state;
    std::map<uint32_t, Pass> m_passes; // by character
};

} // namespace sandbox

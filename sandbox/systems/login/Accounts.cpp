/*
 * Opens accounts by name, makes and deletes the characters in their homes, one home for each
 * server, and gives out passes by which a character is recognised later. Accounts and characters
 * lie in m_state under numbers from one common row, which NewNumber continues; passes lie apart in
 * m_passes. A character's number stands in his home as well as in m_state, so Create and Delete
 * have to change both.
 */
#include "sandbox/systems/login/Accounts.h"

#include <algorithm>
#include <random>

#include "engine/base/Unicode.h"
#include "engine/objects/Random.h"
#include "sandbox/systems/vip/Payments.h"
#include "sandbox/world/Character.h"
#include "tables/VocationType.h"

namespace sandbox {

namespace {

// In bytes, unlike the names of characters, whose length counts in UTF-16 units.
constexpr size_t longestAccountName = 64;

// Accounts and characters share their numbers, so that a deleted one takes all with him that was kept for him.
struct Numbers {
    // The highest number given out so far. Kept for itself, since the highest owner may be deleted
    // and his number must not come again.
    uint32_t last = 0;
    static void Describe(engine::ClassBuilder<Numbers>& self);
};

DESCRIBE(Numbers) {
    FIELD(last);
}

// The first index is 0 for men and 1 for women, as isWoman converts. With 20 beginnings and 8
// ends, there are 160 names for each.
constexpr std::string_view beginnings[2][20] = {{"Al",  "Bran", "Cor", "Dor", "Ed", "Fal", "Gar",  "Had", "Iv",  "Jor",
                                                 "Kel", "Lor",  "Mar", "Nor", "Os", "Per", "Quin", "Rod", "Sil", "Tor"},
                                                {"Ae",   "Bri", "Cala", "Dai",  "Ela", "Fio",  "Gwe",
                                                 "Hele", "Ila", "Jora", "Ki",   "Lia", "Mira", "Nea",
                                                 "Ori",  "Pe",  "Rosa", "Sele", "Tia", "Vale"}};
constexpr std::string_view ends[2][8] = {{"ric", "win", "mund", "bert", "is", "an", "ard", "os"},
                                         {"ra", "na", "lyn", "ssa", "dora", "beth", "rin", "wen"}};

template <size_t size>
std::string_view Any(const std::string_view (&texts)[size]) {
    // Relies on Range leaving out its upper end, as there is no text at the place size.
    return texts[engine::Random::Range(0, static_cast<int>(size))];
}

char LowerCase(char letter) {
    // Plain Latin letters only. Others are compared byte by byte, so É and é count as different.
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter;
}

} // namespace

bool IsSameName(std::string_view a, std::string_view b) {
    // With both ends given, names of different length are unequal, and neither is read beyond its
    // end.
    return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                      [](char x, char y) { return LowerCase(x) == LowerCase(y); });
}

// Brackets would colour what follows on the clients' labels; a backslash stands between somebody's name and his
// guild's.
bool IsAllowedName(std::string_view name, size_t longest) {
    return !name.empty() && engine::Utf16Length(name) <= longest && name.front() != ' ' && name.back() != ' ' &&
           std::none_of(name.begin(), name.end(), [](char letter) {
               // Without the cast, the bytes of letters beyond ASCII would be negative where char
               // is signed, and be refused as control characters.
               return static_cast<unsigned char>(letter) < ' ' || letter == '[' || letter == ']' || letter == '\\';
           });
}

Home& Account::At(int server) {
    auto found = std::find_if(homes.begin(), homes.end(), [server](const Home& home) { return home.server == server; });
    // Asking for a server he was never on adds an empty home. That is why Servers leaves out homes
    // without characters.
    return found != homes.end() ? *found : homes.emplace_back(Home{.server = server});
}

std::vector<int> Account::Servers() const {
    std::vector<int> servers;
    for (const Home& home : homes) {
        if (!home.characters.empty())
            servers.push_back(home.server);
    }
    return servers;
}

bool Account::Owns(uint32_t character) const {
    return std::any_of(homes.begin(), homes.end(), [character](const Home& home) {
        return std::find(home.characters.begin(), home.characters.end(), character) != home.characters.end();
    });
}

uint32_t Accounts::NewNumber() const {
    Numbers& numbers = m_state.Of<Numbers>();
    // The larger of the two counts: with a last of 7 and a highest owner of 9, the next is 10. If
    // 10 is deleted, last still says 10 and 11 follows.
    return numbers.last = std::max(numbers.last, static_cast<uint32_t>(m_state.LastOwner())) + 1;
}

// Finds the account or makes it. Nothing comes back only for a name that is empty or too long.
std::optional<uint32_t> Accounts::Open(std::string_view name) {
    if (name.empty() || name.size() > longestAccountName)
        return std::nullopt;
    if (std::optional<uint32_t> known = Find(name))
        return known;
    uint32_t number = NewNumber();
    Of(number).name = name;
    return number;
}

std::optional<uint32_t> Accounts::Find(std::string_view name) const {
    for (uint64_t number : m_state.Owners<Account>()) {
        // Exactly the same, capitals included, while names of characters are compared without
        // regard to them.
        if (m_state.Of<Account>(number).name == name)
            return static_cast<uint32_t>(number);
    }
    return std::nullopt;
}

bool Accounts::IsTaken(std::string_view name) const {
    // Goes through the characters of all accounts and servers, so a name exists once in the whole
    // state.
    std::vector<uint64_t> characters = m_state.Owners<Character>();
    return std::any_of(characters.begin(), characters.end(),
                       [&](uint64_t number) { return IsSameName(m_state.Of<Character>(number).name, name); });
}

CharacterError Accounts::Create(Home& home, std::string_view name, int vocation, uint32_t& character) {
    if (client::VocationType::NameOf(vocation).empty())
        return CharacterError::Unknown;
    if (home.characters.size() >= mostCharacters)
        return CharacterError::TooMany;
    if (!IsAllowedName(name, longestName))
        return CharacterError::NameNotAllowed;
    if (IsTaken(name))
        return CharacterError::NameTaken;
    // Drawn only after all checks, so a refusal uses up no number, stores nothing and leaves the
    // caller's variable alone.
    character = NewNumber();
    Character& made = m_state.Of<Character>(character);
    made.name = name;
    // A character's owner is his own number, not that of his account; the account knows him
    // through its home.
    made.owner = character;
    made.vocation = vocation;
    home.characters.push_back(character);
    home.last = character;
    return CharacterError::None;
}

CharacterError Accounts::Delete(Home& home, uint32_t character) {
    // Looked up in this home alone, so nobody deletes a character that isn't listed there.
    auto found = std::find(home.characters.begin(), home.characters.end(), character);
    if (found == home.characters.end())
        return CharacterError::Unknown;
    if (m_state.Of<Character>(character).guildId != 0)
        return CharacterError::InGuild; // which may be left without a leader
    if (AwaitsPurchase(m_state, character))
        return CharacterError::IsOwed; // it would be lost with him
    home.characters.erase(found);
    // His pass goes too, or FindPass would still accept the key of somebody who no longer exists.
    m_passes.erase(character);
    m_state.Forget(character);
    return CharacterError::None;
}

std::string Accounts::DrawName(bool isWoman) const {
    // Gives up after 100 taken names in a row and returns an empty one, which Create would refuse.
    // A name drawn here isn't reserved; somebody else may take it before Create.
    for (int i = 0; i < 100; ++i) {
        std::string name(Any(beginnings[isWoman]));
        name += Any(ends[isWoman]);
        if (!IsTaken(name))
            return name;
    }
    return "";
}

const Accounts::Pass& Accounts::MakePass(uint32_t character, uint32_t account, int home) {
    std::random_device chance; // nobody shall guess it
    // Two draws of 32 bits make the key, the first as its upper half. It is widened before the
    // shift, since a 32-bit value can't be shifted by 32.
    uint64_t key = static_cast<uint64_t>(chance()) << 32 | chance();
    // One pass for each character: a new one replaces the old, whose key then no longer fits.
    return m_passes[character] = {key, account, home};
}

const Accounts::Pass* Accounts::FindPass(uint32_t character, uint64_t key) const {
    auto found = m_passes.find(character);
    // Null both for a character without a pass and for a wrong key, so the caller can't tell which
    // it was.
    return found != m_passes.end() && found->second.key == key ? &found->second : nullptr;
}

DESCRIBE(Home) {
    FIELD(server);
    FIELD(characters);
    FIELD(last);
}

DESCRIBE(Account) {
    FIELD(name);
    FIELD(homes);
    FIELD(language);
}

} // namespace sandbox

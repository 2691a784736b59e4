// What the server remembers of the game: one record of each kind for each account, each character and the server
// itself.
//
//   struct Purse {
//       int64_t gold = 0;
//       static void Describe(engine::ClassBuilder<Purse>& self);
//   };
//   DESCRIBE(Purse) { FIELD(gold); }                      // in the system's own file
//
//   visitor.server.state.Of<Purse>(actorId).gold += 10;   // there from the first use on
#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Json.h"
#include "engine/objects/description/Class.h"

namespace sandbox {

class State {
public:
    static constexpr uint64_t theServer = 0;

    // The owner's record of this kind, a new one when there is none. It stays in its place.
    template <class Record>
    Record& Of(uint64_t owner = theServer) {
        const engine::TypeInfo& type = engine::TypeOf<Record>();
        Entry& entry = EntryOf(type.name, owner);
        if (!entry.record) {
            entry = {std::make_shared<Record>(), &type, std::move(entry.loaded)};
            Fill(entry);
        }
        return *static_cast<Record*>(entry.record.get());
    }

    template <class Record>
    bool Has(uint64_t owner = theServer) const {
        auto records = m_records.find(engine::TypeOf<Record>().name);
        return records != m_records.end() && records->second.contains(owner);
    }

    // Who has a record of this kind.
    template <class Record>
    std::vector<uint64_t> Owners() const {
        return OwnersOf(engine::TypeOf<Record>().name);
    }

    // The highest number that anything is kept for.
    uint64_t LastOwner() const;
    // Everything of his.
    void Forget(uint64_t owner);

    // All described fields of all records, as JSON.
    std::string Save() const;
    // Forgets everything and takes up what was saved. False, and nothing changed, when the text is no such thing, or
    // has numbers that nobody can have.
    bool Load(std::string_view text);

    // What a record can hold, told in the file of the system that keeps it:
    //   const State::Sound<Purse> g_sound([](const Purse& purse) { return purse.gold >= 0; });
    template <class Record>
    struct Sound {
        explicit Sound(bool (*isSound)(const Record& record)) {
            Checks().push_back([isSound](State& state) {
                return std::ranges::all_of(state.Owners<Record>(),
                                           [&](uint64_t owner) { return isSound(state.Of<Record>(owner)); });
            });
        }
    };

private:
    static std::vector<std::function<bool(State& state)>>& Checks();

    struct Entry {
        std::shared_ptr<void> record; // none until somebody asks for it
        const engine::TypeInfo* type = nullptr;
        engine::Json loaded;
    };

    Entry& EntryOf(std::string_view kind, uint64_t owner); // a new one when there is none
    static void Fill(Entry& entry);
    std::vector<uint64_t> OwnersOf(std::string_view kind) const;

    std::map<std::string, std::map<uint64_t, Entry>, std::less<>> m_records; // by kind and owner
};

} // namespace sandbox

/*
 * Keeps records by kind and owner and turns them into JSON and back with the help of their type
 * descriptions. Load only sorts the JSON into entries; Fill turns an entry's part into the record
 * once its type is known. Until then Save writes the JSON back as it came. A loaded text replaces
 * the records only after every registered check has agreed.
 */
#include "sandbox/server/State.h"

#include <stdexcept>

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"

namespace sandbox {

using engine::FieldInfo;
using engine::Json;
using engine::TypeInfo;
using engine::Value;
using engine::ValueKind;

namespace {

bool IsMadeOfFloats(ValueKind kind) {
    // Relies on the order of ValueKind: all kinds from Vector2 to Color must consist of floats and
    // nothing else.
    return kind >= ValueKind::Vector2 && kind <= ValueKind::Color;
}

Json ToJson(const TypeInfo& type, void* place) {
    Json json;
    if (type.list) {
        json = Json::List();
        for (size_t i = 0; i < type.list->size(place); ++i)
            json.Add(ToJson(*type.list->element, type.list->place(place, i)));
    } else if (type.map && type.map->element->kind < ValueKind::Object) {
        json = Json::Object();
        for (const Value& key : type.map->keys(place))
            json.Add(key.ToText(), ToJson(*type.map->element, type.map->place(place, key)));
    } else if (type.kind == ValueKind::Record && type.described && !type.described->Name().empty()) {
        json = Json::Object();
        for (const FieldInfo& field : type.described->Fields()) {
            // Fields that are not marked as stored are left out here and skipped by FromJson as
            // well.
            if (field.stored)
                json.Add(std::string(field.name), ToJson(*field.type, field.Place(place)));
        }
    } else if (IsMadeOfFloats(type.kind)) {
        // The size gives the count: a type of 12 bytes becomes three numbers.
        for (size_t i = 0; i < type.size / sizeof(float); ++i)
            json.Add(static_cast<double>(static_cast<const float*>(place)[i]));
    } else if (Value value = type.read(place); type.kind == ValueKind::Bool) {
        json = value.As<bool>();
    } else if (type.kind == ValueKind::UInt64) {
        // Comes before the signed branch, since values from 2^63 on don't fit an int64_t.
        json = value.As<uint64_t>();
    } else if (std::optional<int64_t> number = value.Integer()) {
        json = *number;
    } else if (type.kind == ValueKind::Float || type.kind == ValueKind::Double) {
        json = *value.To<double>();
    } else if (type.kind == ValueKind::Text) {
        json = value.As<std::string>();
    } else {
        throw std::logic_error(fmt::format(
            "the sandbox can't save a {}; use lists, DESCRIBEd records, plain values and maps of them", type.name));
    }
    return json;
}

Value ToPlainValue(const Json& json) {
    // The order matters: a number is tried as a signed integer first, then as an unsigned one for
    // values such as 9223372036854775808, and as a double only after that. What is none of these
    // is passed on as text.
    if (std::optional<bool> yes = json.ToBool())
        return *yes;
    if (std::optional<int64_t> number = json.To<int64_t>())
        return *number;
    if (std::optional<uint64_t> number = json.To<uint64_t>())
        return *number;
    if (std::optional<double> number = json.ToDouble())
        return *number;
    return json.ToText();
}

// What is missing or of another kind keeps its value, since records change from version to version.
void FromJson(const TypeInfo& type, void* place, const Json& json) {
    if (type.list) {
        // The list takes the saved length first, so that there is a place for each item.
        type.list->resize(place, json.Items().size());
        for (size_t i = 0; i < json.Items().size(); ++i)
            FromJson(*type.list->element, type.list->place(place, i), json.Items()[i]);
    } else if (type.map) {
        for (const auto& [key, element] : json.Members())
            type.map->set(place, key, ToPlainValue(element));
    } else if (type.kind == ValueKind::Record && type.described) {
        for (const FieldInfo& field : type.described->Fields()) {
            if (field.stored && json.Has(field.name))
                FromJson(*field.type, field.Place(place), json[field.name]);
        }
    } else if (IsMadeOfFloats(type.kind)) {
        // The shorter side sets the count, so neither the value nor the saved list is overrun. An
        // item that is no number becomes 0.
        for (size_t i = 0; i < std::min(json.Items().size(), type.size / sizeof(float)); ++i)
            static_cast<float*>(place)[i] = static_cast<float>(json.Items()[i].ToDouble().value_or(0));
    } else if (!type.write(place, ToPlainValue(json))) {
        engine::LogWarning("{} is no {}", json.Write(), type.name);
    }
}

} // namespace

State::Entry& State::EntryOf(std::string_view kind, uint64_t owner) {
    auto records = m_records.find(kind);
    if (records == m_records.end())
        records = m_records.try_emplace(std::string(kind)).first;
    // Asking is enough to make an entry, here and for the kind above. Code that only wants to look
    // should not come this way.
    return records->second[owner];
}

void State::Fill(Entry& entry) {
    // Needs the entry's type and record to be set already if there is JSON to read.
    if (!entry.loaded.IsNull())
        FromJson(*entry.type, entry.record.get(), entry.loaded);
    // Emptied so that a second Fill can't overwrite what has changed in the record since.
    entry.loaded = {};
}

std::vector<uint64_t> State::OwnersOf(std::string_view kind) const {
    std::vector<uint64_t> owners;
    if (auto records = m_records.find(kind); records != m_records.end()) {
        for (const auto& [owner, entry] : records->second)
            owners.push_back(owner);
    }
    return owners;
}

std::vector<std::function<bool(State& state)>>& State::Checks() {
    static std::vector<std::function<bool(State & state)>> checks;
    return checks;
}

uint64_t State::LastOwner() const {
    uint64_t last = theServer;
    // Owners are sorted, so the last key of each kind is its highest. Without any records the
    // result is theServer.
    for (const auto& [kind, records] : m_records)
        last = std::max(last, records.empty() ? theServer : records.rbegin()->first);
    return last;
}

void State::Forget(uint64_t owner) {
    for (auto& [kind, records] : m_records)
        records.erase(owner);
}

std::string State::Save() const {
    Json kinds = Json::Object();
    for (const auto& [kind, records] : m_records) {
        Json owners = Json::Object();
        for (const auto& [owner, entry] : records)
            owners.Add(engine::NumberToText(owner),
                       entry.record ? ToJson(*entry.type, entry.record.get()) : entry.loaded);
        kinds.Add(kind, std::move(owners));
    }
    return kinds.Write();
}

bool State::Load(std::string_view text) {
    std::optional<Json> kinds = engine::ReadJson(text);
    if (!kinds || !kinds->IsObject())
        return false;
    State loaded;
    for (const auto& [kind, owners] : kinds->Members()) {
        for (const auto& [owner, record] : owners.Members()) {
            // Owners that are no number are passed over, and the rest of the text still counts.
            if (std::optional<uint64_t> number = engine::ParseNumber<uint64_t>(owner))
                loaded.m_records[kind][*number].loaded = record;
        }
    }
    // The checks see the new state while the old one is still in place, so a refusal changes
    // nothing. They may also alter what they get, and that is what moves in below.
    if (!std::ranges::all_of(Checks(), [&](const auto& isSound) { return isSound(loaded); }))
        return false;
    m_records = std::move(loaded.m_records);
    return true;
}

} // namespace sandbox

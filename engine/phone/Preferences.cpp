/*
 * Keeps named numbers and texts in memory and mirrors them in one JSON file in the data folder.
 * The static methods all go through TheStore, which loads the file at first use and again when the
 * data folder has become another. Setters touch only the map and a changed flag; Flush, joined to
 * a stage of the frame, writes the whole file when that flag is up.
 */
#include "engine/phone/Preferences.h"

#include <filesystem>
#include <map>
#include <optional>
#include <variant>

#include "engine/data/Json.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/objects/Frame.h"

namespace engine {

namespace {

using Preference = std::variant<int32_t, float, std::string>;

// The whole number is tried before the fraction: ToJson writes an integer as 5 and a float as 5.0,
// and asked the other way round the 5 could come back as a float. What is neither text nor number
// gives nothing, and the loader skips that entry.
std::optional<Preference> FromJson(const Json& json) {
    if (json.IsText())
        return json.ToText();
    if (std::optional<int32_t> number = json.To<int32_t>())
        return *number;
    if (std::optional<double> number = json.ToDouble())
        return static_cast<float>(*number);
    return std::nullopt;
}

// A float is written as a double, which always has a fraction or an exponent: that tells it from a whole number.
Json ToJson(const Preference& preference) {
    if (auto* number = std::get_if<float>(&preference))
        return static_cast<double>(*number);
    if (auto* number = std::get_if<int32_t>(&preference))
        return *number;
    return std::get<std::string>(preference);
}

// The preferences of one data folder.
class Store {
public:
    explicit Store(std::string folder) : m_folder(std::move(folder)) {
        std::optional<std::string> text = Files::ReadText(Path());
        std::optional<Json> json = text ? ReadJson(*text) : std::nullopt;
        // Text that doesn't parse, or parses to something other than an object, is put aside
        // before a later Flush writes to the same path. A missing file is no such case, as there
        // is no text then.
        if (text && !(json && json->IsObject()))
            Files::PutAside(Path());
        for (const auto& [name, value] : json ? json->Members() : Json().Members()) {
            if (std::optional<Preference> preference = FromJson(value))
                m_values[name] = std::move(*preference);
        }
    }
    // What changes while the program ends comes after the last frame.
    ~Store() {
        // A data folder that has been removed meanwhile is not written to. The error code keeps
        // exists from throwing inside a destructor.
        std::error_code ignored;
        if (std::filesystem::exists(m_folder, ignored))
            Flush();
    }

    const std::string& Folder() const { return m_folder; }

    template <class T>
    const T* Find(std::string_view name) const {
        auto found = m_values.find(name);
        // get_if gives null for a value of another kind, so GetInt on a stored float yields the
        // caller's default, not a converted number.
        return found == m_values.end() ? nullptr : std::get_if<T>(&found->second);
    }
    bool Has(std::string_view name) const { return m_values.contains(name); }

    void Set(std::string_view name, Preference value) {
        // For a new name try_emplace puts in the integer 0. Comparing alone would miss SetInt of 0
        // under a new name, so being new counts as a change by itself. Setting 7 over 7 leaves the
        // flag as it was and causes no write.
        auto [place, isNew] = m_values.try_emplace(std::string(name));
        m_changed |= isNew || place->second != value;
        place->second = std::move(value);
    }
    void Delete(std::string_view name) {
        if (auto found = m_values.find(name); found != m_values.end()) {
            m_values.erase(found);
            m_changed = true;
        }
    }
    void DeleteAll() {
        m_changed |= !m_values.empty();
        m_values.clear();
    }

    void Flush() {
        if (!m_changed)
            return;
        Json json = Json::Object();
        for (const auto& [name, value] : m_values)
            json.Add(name, ToJson(value));
        m_changed = false; // what can't be written is told once, not in every frame
        Files::Write(Path(), json.Write());
    }

private:
    std::string Path() const { return m_folder + "/preferences.json"; }

    std::string m_folder;
    std::map<std::string, Preference, std::less<>> m_values;
    bool m_changed = false;
};

Store& TheStore() {
    static const JoinsFrame joined(Stage::Destroys, Preferences::Flush);
    static std::optional<Store> store;
    // emplace destroys the old store first, which flushes its changes into the old folder, and
    // only then reads the file of the new one.
    if (std::string folder = Folders::Data(); !store || store->Folder() != folder)
        store.emplace(std::move(folder));
    return *store;
}

} // namespace

int32_t Preferences::GetInt(std::string_view name, int32_t otherwise) {
    const int32_t* value = TheStore().Find<int32_t>(name);
    return value ? *value : otherwise;
}

float Preferences::GetFloat(std::string_view name, float otherwise) {
    const float* value = TheStore().Find<float>(name);
    return value ? *value : otherwise;
}

std::string Preferences::GetText(std::string_view name, std::string_view otherwise) {
    const std::string* value = TheStore().Find<std::string>(name);
    return value ? *value : std::string(otherwise);
}

void Preferences::SetInt(std::string_view name, int32_t value) {
    TheStore().Set(name, value);
}
void Preferences::SetFloat(std::string_view name, float value) {
    TheStore().Set(name, value);
}
void Preferences::SetText(std::string_view name, std::string_view value) {
    TheStore().Set(name, std::string(value));
}

bool Preferences::Has(std::string_view name) {
    return TheStore().Has(name);
}
void Preferences::Delete(std::string_view name) {
    TheStore().Delete(name);
}
void Preferences::DeleteAll() {
    TheStore().DeleteAll();
}
void Preferences::Flush() {
    TheStore().Flush();
}

} // namespace engine

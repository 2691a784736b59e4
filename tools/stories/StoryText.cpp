#include "tools/stories/StoryText.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>
#include <map>
#include <memory>
#include <set>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "client/presentation/assets/XAnimationManager.h"
#include "engine/objects/description/Class.h"
#include "engine/objects/Math.h"
#include "tools/tables/TableText.h"
#include "tools/words/WordReader.h"

namespace tools {

using client::StoryType;
using engine::Vector3;

namespace {

constexpr const char* prelude = R"lua(
setmetatable(_G, { __index = function(_, name) error("stories know no word '" .. name .. "'", 2) end })
)lua";

std::string Write(float number) {
    return fmt::format("{}", std::round(number * 1000) / 1000);
}

std::string Write(const Vector3& point) {
    return fmt::format("{},{},{}", Write(point.x), Write(point.y), Write(point.z));
}

// What the column "id" of a table holds, with the line where it first does.
std::map<int, int> NumbersIn(const std::filesystem::path& file) {
    std::map<int, int> lines;
    TableText table = TableText::Read(file);
    int column = table.Find("id");
    for (const TableText::Row& row : table.rows) {
        int32_t id = 0;
        std::memcpy(&id, row.cells.at(static_cast<size_t>(column)).data(), sizeof(id));
        lines.emplace(id, row.line);
    }
    return lines;
}

// Of a camera that looks along the way.
Vector3 AnglesOf(const Vector3& way) {
    float pitch = std::atan2(-way.y, std::hypot(way.x, way.z));
    return glm::degrees(Vector3(pitch, std::atan2(way.x, way.z), 0));
}

class Reader : public WordReader {
public:
    Reader(std::string_view text, const std::string& file, const Translations* translations, StoryText& story)
        : m_text(text), m_file(file), m_translations(translations), m_story(story) {}

private:
    void Run() override {
        ReadName();
        AddWords();
        RunText(prelude, "prelude");
        RunText(m_text, m_file);
        CheckEnd();
    }

    // "stories/1_arrival.story.lua"
    void ReadName() {
        std::string name = m_file.substr(m_file.rfind('/') + 1);
        name = name.substr(0, name.find('.'));
        const char* end = name.data() + name.size();
        auto [rest, error] = std::from_chars(name.data(), end, m_story.header.id);
        if (error != std::errc() || m_story.header.id <= 0 || rest == end || *rest != '_')
            luaL_error(L, "%s:1: the file's name must begin with the story's number, as in 1_arrival", m_file.c_str());
        m_story.header.name = rest + 1;
    }

    void CheckEnd() {
        if (m_story.nodes.empty())
            luaL_error(L, "%s:1: nothing happens in this story", m_file.c_str());
        if (!m_hidden.empty())
            luaL_error(L, "%s: no show_windows() brings the windows back", m_hidden.c_str());
        if (!m_away.empty())
            luaL_error(L, "%s: no camera_back() brings the camera back", m_away.c_str());
        m_story.header.nodeCount = static_cast<int32_t>(m_story.nodes.size());
    }

    // --- Steps ---

    template <class... Fields>
    int Add(StoryType type, const Fields&... fields) {
        std::string text = fmt::format("{}", fmt::join(std::vector<std::string>{fields...}, "|"));
        std::string_view name = engine::EnumOf<StoryType>().NameOf(static_cast<int64_t>(type));
        m_story.nodes.push_back({static_cast<int32_t>(m_story.nodes.size() + 1), std::string(name), std::move(text)});
        return 0;
    }

    template <StoryType type>
    int Plain() {
        return Add(type);
    }

    void AddWords() {
        Word<&Reader::TakeAgain>("again");
        Word<&Reader::TakeHideWindows>("hide_windows");
        Word<&Reader::TakeShowWindows>("show_windows");
        Word<&Reader::TakeCamera>("camera");
        Word<&Reader::TakeCameraBack>("camera_back");
        Word<&Reader::Plain<StoryType::ST_Camera_Shake>>("shake");
        Word<&Reader::TakeSeconds<StoryType::ST_FadeBlack>>("dark");
        Word<&Reader::TakeSeconds<StoryType::ST_Sleep>>("wait");
        Word<&Reader::TakeTalk>("talk");
        Word<&Reader::TakeActor>("actor");
        Word<&Reader::TakeSay>("say");
        Word<&Reader::TakeWalk>("walk");
        Word<&Reader::TakeFace>("face");
        Word<&Reader::TakePlay>("play");
        Word<&Reader::TakePlayOn>("play_on");
        Word<&Reader::TakeActors<StoryType::ST_Model_ActionStop>>("rest");
        Word<&Reader::TakeLeave>("leave");
        Word<&Reader::TakeEffect>("effect");
        Word<&Reader::TakeEffectEnd>("effect_end");
        Word<&Reader::TakePlayer<StoryType::ST_Role_Move>>("player_walk");
        Word<&Reader::TakePlayer<StoryType::ST_Role_RoateTo>>("player_face");
    }

    int TakeAgain() {
        m_story.header.loop = true;
        return 0;
    }

    int TakeHideWindows() {
        m_hidden = Where();
        return Add(StoryType::ST_UI_Close);
    }
    int TakeShowWindows() {
        m_hidden.clear();
        return Add(StoryType::ST_UI_Open);
    }

    int TakeCamera() {
        Vector3 from = ToPoint(1), at = ToPoint(2);
        std::string seconds = Write(lua_isnoneornil(L, 3) ? 0 : ToNumber(3, 0));
        if (from == at)
            luaL_error(L, "a camera can't look at the point where it stands");
        m_away = Where();
        return Add(StoryType::ST_Camera_Move, Write(from), Write(AnglesOf(at - from)), seconds, seconds);
    }
    int TakeCameraBack() {
        m_away.clear();
        return Add(StoryType::ST_Camera_Normal);
    }

    template <StoryType type>
    int TakeSeconds() {
        return Add(type, Write(ToNumber(1, 0)));
    }

    int TakeTalk() { return Add(StoryType::ST_Dialog_Open, ToDialog(1)); }

    int TakeActor() {
        std::string name = ToShownName(1);
        int model = luaL_checkint(L, 2);
        Vector3 place = ToPoint(3);
        float heading = lua_isnoneornil(L, 4) ? 0 : ToNumber(4, -360);
        float size = lua_isnoneornil(L, 5) ? 0 : ToNumber(5, 0.01f);
        if (!m_actors.insert(name).second)
            luaL_error(L, "%s is on the stage already", name.c_str());
        m_story.needs.push_back({fmt::format("model/model_{}", model), 0, Where()});
        return Add(StoryType::ST_Model_Create, name, std::to_string(model), Write(place), Write({0, heading, 0}),
                   Write(size));
    }

    int TakeSay() {
        std::set<std::pair<std::string, std::string>> lines; // Lua has them in any order
        if (lua_istable(L, 1)) {
            lua_pushnil(L);
            while (lua_next(L, 1)) {
                int name = lua_gettop(L) - 1;
                if (lua_type(L, name) != LUA_TSTRING)
                    luaL_error(L, "here go lines by name, { Rowan = 2102 }");
                lines.emplace(ToActor(name), ToDialog(name + 1));
                lua_pop(L, 1);
            }
        } else {
            lines.emplace(ToActor(1), ToDialog(2));
        }
        if (lines.empty())
            luaL_error(L, "nobody says anything here");
        std::vector<std::string> names, ids;
        for (const auto& [name, id] : lines) {
            names.push_back(name);
            ids.push_back(id);
        }
        return Add(StoryType::ST_Model_Speaking, fmt::format("{}", fmt::join(names, ",")),
                   fmt::format("{}", fmt::join(ids, ",")));
    }

    int TakeWalk() {
        constexpr float usual = 4; // units a second
        std::string name = ToActor(1), place = Write(ToPoint(2));
        float speed = lua_isnoneornil(L, 3) ? usual : ToNumber(3, 0.1f);
        std::string clip = luaL_optstring(L, 4, "Run");
        if (!engine::EnumOf<client::EAnimName>().Find(clip))
            luaL_error(L, "there is no clip '%s' in EAnimName", clip.c_str());
        return Add(StoryType::ST_Model_Move, name, place, Write(speed), clip);
    }

    int TakeFace() { return Add(StoryType::ST_Model_Rotate, ToActor(1), Write(ToPoint(2))); }

    int TakePlay() {
        return Add(StoryType::ST_Model_ActionOnce, ToActors(1), ToName(2), std::string("1"), Write(ToNumber(3, 0)));
    }
    int TakePlayOn() {
        return Add(StoryType::ST_Model_ActionLoop, ToActors(1), ToName(2), std::string("1"), std::string("0"));
    }
    template <StoryType type>
    int TakeActors() {
        return Add(type, ToActors(1));
    }
    int TakeLeave() {
        std::string names = ToActors(1);
        for (const std::string& name : m_named)
            m_actors.erase(name);
        return Add(StoryType::ST_Model_Destroy, names);
    }

    int TakeEffect() {
        constexpr int options = 2;
        int id = luaL_checkint(L, 1);
        luaL_checktype(L, options, LUA_TTABLE);
        std::string name, actor;
        Vector3 offset(0), place(0), turn(0);
        float seconds = 0;
        lua_pushnil(L);
        while (lua_next(L, options)) {
            int value = lua_gettop(L);
            std::string_view key = lua_type(L, value - 1) == LUA_TSTRING ? lua_tostring(L, value - 1) : "";
            if (key == "at")
                place = ToPoint(value);
            else if (key == "on")
                actor = ToActor(value);
            else if (key == "offset")
                offset = ToPoint(value);
            else if (key == "turn")
                turn = ToPoint(value);
            else if (key == "name")
                name = ToName(value);
            else if (key == "wait")
                seconds = ToNumber(value, 0);
            else
                luaL_error(L, "effects have at, on, offset, turn, name and wait, but no '%s'",
                           std::string(key).c_str());
            lua_pop(L, 1);
        }
        if (!name.empty() && !m_effects.insert(name).second)
            luaL_error(L, "there is an effect '%s' already", name.c_str());
        m_story.needs.push_back({fmt::format("effect/effect_{}", id), 0, Where()});
        auto write = [](bool is) { return std::string(is ? "true" : "false"); };
        return Add(StoryType::ST_Fx_Once, name, std::to_string(id), write(name.empty()), write(!actor.empty()), actor,
                   Write(offset), Write(place), Write(turn), Write(seconds));
    }

    int TakeEffectEnd() {
        std::string name = ToName(1);
        if (m_effects.erase(name) == 0)
            luaL_error(L, "there is no effect '%s' to end", name.c_str());
        return Add(StoryType::ST_Fx_Destroy, name);
    }

    template <StoryType type>
    int TakePlayer() {
        return Add(type, Write(ToPoint(1)));
    }

    // --- Values ---

    Vector3 ToPoint(int index) {
        size_t count = lua_istable(L, index) ? lua_objlen(L, index) : 0;
        if (count != 2 && count != 3)
            luaL_error(L, "here goes a point, { x, z } or { x, y, z }");
        float numbers[3];
        for (size_t i = 0; i < count; ++i) {
            lua_rawgeti(L, index, static_cast<int>(i) + 1);
            numbers[i] = ToNumber(lua_gettop(L), -1e6f);
            lua_pop(L, 1);
        }
        return count == 2 ? Vector3(numbers[0], 0, numbers[1]) : Vector3(numbers[0], numbers[1], numbers[2]);
    }

    // Records string names and parameters together.
    std::string CheckName(const std::string& name) {
        if (name.empty() || name.find_first_of("|,") != std::string::npos)
            luaL_error(L, "'%s' is no name: it is empty or has a comma or a bar", name.c_str());
        return name;
    }
    std::string ToName(int index) { return CheckName(luaL_checkstring(L, index)); }

    // Over an actor's head, and by which the steps know him.
    std::string ToShownName(int index) {
        std::string name = ToName(index);
        const std::string* translation = m_translations ? m_translations->Find(name) : nullptr;
        return translation ? CheckName(*translation) : name;
    }

    std::string ToActor(int index) {
        std::string name = ToShownName(index);
        if (!m_actors.contains(name))
            luaL_error(L, "there is no actor '%s' on the stage", name.c_str());
        return name;
    }

    // One or a list of them.
    std::string ToActors(int index) {
        m_named.clear();
        if (!lua_istable(L, index))
            m_named.push_back(ToActor(index));
        for (size_t i = 1; lua_istable(L, index) && i <= lua_objlen(L, index); ++i) {
            lua_rawgeti(L, index, static_cast<int>(i));
            m_named.push_back(ToActor(lua_gettop(L)));
            lua_pop(L, 1);
        }
        if (m_named.empty())
            luaL_error(L, "here goes the name of an actor, or a list of names");
        return fmt::format("{}", fmt::join(m_named, ","));
    }

    std::string ToDialog(int index) {
        int id = luaL_checkint(L, index);
        m_story.needs.push_back({"", id, Where()});
        return std::to_string(id);
    }

    std::string_view m_text;
    const std::string& m_file;
    const Translations* m_translations;
    StoryText& m_story;
    std::set<std::string> m_actors, m_effects;
    std::vector<std::string> m_named; // by the step that is being read
    std::string m_hidden, m_away;     // where the windows went, and the camera; empty while they are there
};

} // namespace

StoryText StoryText::Read(std::string_view text, const std::string& file, const Translations* translations) {
    StoryText story;
    if (std::string mistake = Reader(text, file, translations, story).Read(); !mistake.empty())
        throw StoryError(mistake);
    return story;
}

std::vector<uint8_t> StoryText::Write() const {
    std::vector<uint8_t> bytes;
    header.Save(bytes);
    for (const client::StoryNodeHeader& node : nodes)
        node.Save(bytes);
    return bytes;
}

std::vector<std::string> StoryText::Missing(const std::filesystem::path& tables,
                                            const std::function<bool(const std::string& bundle)>& exists) const {
    std::map<int, int> lines = NumbersIn(tables / "XCfgDialog.tsv");
    std::vector<std::string> mistakes;
    for (const Need& need : needs) {
        if (need.bundle.empty() && !lines.contains(need.dialog))
            mistakes.push_back(fmt::format("{}: XCfgDialog has no line {}", need.where, need.dialog));
        else if (!need.bundle.empty() && !exists(need.bundle))
            mistakes.push_back(fmt::format("{}: there is no {}", need.where, need.bundle));
    }
    return mistakes;
}

std::vector<std::string> StoryText::IdleBoxes(const std::filesystem::path& tables, const std::set<int>& stories) {
    std::filesystem::path file = tables / "XCfgStoryTrigger.tsv";
    std::vector<std::string> mistakes;
    for (const auto& [story, line] : NumbersIn(file)) {
        if (!stories.contains(story))
            mistakes.push_back(fmt::format("{}:{}: there is no story {}", file.string(), line, story));
    }
    return mistakes;
}

} // namespace tools

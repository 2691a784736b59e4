/*
 * Runs the Lua text of a place and gathers what it says in a PlaceText. Reader offers functions to
 * Lua, called words, whose methods take their arguments from the Lua stack and write into the
 * place. Fields are values over x and z that the text combines by arithmetic; they are stored as
 * they are, while scatter asks its own at once. PlaceText::Read looks for a painting, runs the
 * text and then checks the finished place as a whole. Words act in the order in which the text
 * calls them, so later ones see what earlier ones have set.
 */
#include "tools/places/PlaceText.h"

#include <cmath>
#include <fstream>
#include <iterator>
#include <memory>

#include <fmt/format.h>

#include "client/world/grid/TileMap.h"
#include "engine/base/Numbers.h"
#include "tools/words/WordReader.h"

namespace tools {

namespace fs = std::filesystem;

namespace {

constexpr const char* fieldType = "Field";
constexpr const char* namesFile = "scenemodel/names.part.lua";

// Hills with smaller hills on them: waves(20, 3) is 0.65 of noise(20, 3) and 0.35 of noise(9, 4).
// The next seed keeps the two from having the same pattern. As noise refuses sizes below 0.05,
// waves needs a size of about 0.11 or more.
constexpr const char* prelude = R"lua(
function waves(size, seed) return noise(size, seed) * 0.65 + noise(size * 0.45, (seed or 0) + 1) * 0.35 end
)lua";

// Word makes a method into a global function of Lua. Such a method finds its arguments on the
// stack from 1 upwards and returns how many results it has pushed.
class Reader : public WordReader {
public:
    Reader(const fs::path& content, PlaceText& place) : m_content(content), m_place(place) {}

private:
    void Run() override {
        // The order matters: words have to exist before a text calls them, the names before the
        // place puts things, and the halos come last because they go over the things that the
        // whole text has put.
        AddFields();
        AddWords();
        WordReader::RunText(prelude, "prelude");
        if (fs::exists(m_content / namesFile)) {
            RunText(namesFile);
            // Takes the table that the names file returned off the stack and keeps it in the
            // registry, where Named and ModelOf look. Without the file there is no such entry, and
            // Named refuses each name.
            lua_setfield(L, LUA_REGISTRYINDEX, "names");
        }
        RunText(m_place.file);
        if (!m_place.stage) // its camera looks another way, and its things are solid
            AddHalos();
    }

    void RunText(const std::string& file) {
        std::ifstream stream(m_content / file, std::ios::binary);
        std::string text{std::istreambuf_iterator<char>(stream), {}};
        // Reading through buffer iterators doesn't set the stream's end flag, so this is true when
        // the file couldn't be opened, not merely because it has been read to its end.
        if (!stream)
            luaL_error(L, "there is no text '%s'", file.c_str());
        m_place.files.insert(file);
        WordReader::RunText(text, file);
    }

    // --- Fields ---

    int Give(FieldPointer field) {
        // Lua owns the memory, but the FieldPointer in it is a C++ object, which the metatable's
        // __gc has to destroy. The 1 that is returned counts the results, so words can return what
        // Give returns.
        new (lua_newuserdata(L, sizeof(FieldPointer))) FieldPointer(std::move(field));
        luaL_getmetatable(L, fieldType);
        lua_setmetatable(L, -2);
        return 1;
    }

    FieldPointer ToField(int index) {
        // Numbers become constant fields, so that height(3) and north + 2 need no case of their
        // own. For anything that is neither a number nor a field, luaL_checkudata raises an error
        // in Lua.
        if (lua_isnumber(L, index))
            return Constant(ToNumber(index));
        return *static_cast<FieldPointer*>(luaL_checkudata(L, index, fieldType));
    }

    template <FieldOperation operation>
    int Calculate() {
        return Give(Combine(operation, ToField(1), ToField(2)));
    }

    template <FieldOperation operation>
    int Choose() {
        // Goes from left to right: min(a, b, c) is the least of c and min(a, b). One argument
        // comes back as it is, and none is an error in ToField.
        FieldPointer result = ToField(1);
        for (int i = 2; i <= lua_gettop(L); ++i)
            result = Combine(operation, result, ToField(i));
        return Give(std::move(result));
    }

    int Negate() { return Give(Combine(FieldOperation::Subtract, Constant(0), ToField(1))); }

    template <int (Reader::*method)()>
    void AddOperator(const char* name) {
        // Word can only make globals, so the function is made as one, copied into the metatable of
        // fields under the same name and then removed, which keeps __add and the like out of the
        // words of a text.
        Word<method>(name);
        luaL_getmetatable(L, fieldType);
        lua_getglobal(L, name);
        lua_setfield(L, -2, name);
        lua_pop(L, 1);
        lua_pushnil(L);
        lua_setglobal(L, name);
    }

    void AddFields() {
        luaL_newmetatable(L, fieldType);
        // Lua frees the memory of a userdata without knowing about destructors. Without this, what
        // a FieldPointer holds would never be let go.
        lua_pushcfunction(L, [](lua_State* state) {
            std::destroy_at(static_cast<FieldPointer*>(lua_touserdata(state, 1)));
            return 0;
        });
        lua_setfield(L, -2, "__gc");
        lua_pop(L, 1);
        AddOperator<&Reader::Calculate<FieldOperation::Add>>("__add");
        AddOperator<&Reader::Calculate<FieldOperation::Subtract>>("__sub");
        AddOperator<&Reader::Calculate<FieldOperation::Multiply>>("__mul");
        AddOperator<&Reader::Calculate<FieldOperation::Divide>>("__div");
        AddOperator<&Reader::Negate>("__unm");
        Word<&Reader::Choose<FieldOperation::Least>>("min");
        Word<&Reader::Choose<FieldOperation::Most>>("max");
        Word<&Reader::TakeDistance>("distance");
        Word<&Reader::TakeAlong>("along");
        Word<&Reader::TakeLines>("lines");
        Word<&Reader::TakeInside>("inside");
        Word<&Reader::TakeNoise>("noise");
        Word<&Reader::TakeAbs>("abs");
        Word<&Reader::TakeStep>("step");
        Word<&Reader::TakeCurve>("curve");
        Give(EastOf());
        lua_setglobal(L, "east");
        Give(NorthOf());
        lua_setglobal(L, "north");
    }

    int TakeDistance() { return Give(DistanceTo(ToPoints(1))); }
    int TakeAlong() { return Give(AlongLine(ToPoints(1))); }
    int TakeInside() { return Give(Inside(ToPoints(1))); }
    int TakeAbs() { return Give(Absolute(ToField(1))); }
    int TakeStep() { return Give(Step(ToNumber(1), ToNumber(2), ToField(3))); }
    int TakeNoise() {
        float size = ToNumber(1);
        if (size < 0.05f)
            luaL_error(L, "hills are at least 0.05 units wide");
        return Give(Noise(size, luaL_optint(L, 2, 0)));
    }

    int TakeLines() {
        luaL_checktype(L, 1, LUA_TTABLE);
        std::vector<WideLine> lines;
        for (size_t i = 1, count = lua_objlen(L, 1); i <= count; ++i) {
            // Clears what the last line left, so that the places are the same each time: 2 is the
            // line, 3 half its width, 4 its points.
            lua_settop(L, 1);
            lua_rawgeti(L, 1, static_cast<int>(i));
            if (!lua_istable(L, 2))
                luaL_error(L, "here go lines, { { half their width, { { x, z }, ... } }, ... }");
            lua_rawgeti(L, 2, 1);
            lua_rawgeti(L, 2, 2);
            lines.push_back({ToNumber(3), ToPoints(4)});
        }
        return Give(InsideLines(lines));
    }

    // Gives plain { x, z } pairs in a table and not a field, so that the result can go into row,
    // along, distance and other words that take points.
    int TakeCurve() {
        std::vector<Vector2> line = Curve(ToPoints(1));
        lua_createtable(L, static_cast<int>(line.size()), 0);
        for (size_t i = 0; i < line.size(); ++i) {
            lua_createtable(L, 2, 0);
            for (int axis = 0; axis < 2; ++axis) {
                lua_pushnumber(L, line[i][axis]);
                lua_rawseti(L, -2, axis + 1);
            }
            lua_rawseti(L, -2, static_cast<int>(i) + 1);
        }
        return 1;
    }

    // --- Values ---

    std::vector<float> ToNumbers(int index, size_t count) {
        // The index has to count from the bottom of the stack. Each number is pushed on top, which
        // would shift the meaning of a negative index.
        std::vector<float> numbers;
        if (!lua_istable(L, index) || lua_objlen(L, index) != count)
            luaL_error(L, "here go %d numbers, { ... }", static_cast<int>(count));
        for (size_t i = 1; i <= count; ++i) {
            lua_rawgeti(L, index, static_cast<int>(i));
            numbers.push_back(ToNumber(-1));
            lua_pop(L, 1);
        }
        return numbers;
    }

    std::vector<Vector2> ToPoints(int index) {
        std::vector<Vector2> points;
        if (!lua_istable(L, index) || lua_objlen(L, index) == 0)
            luaL_error(L, "here go points, { { x, z }, ... }");
        for (size_t i = 1, count = lua_objlen(L, index); i <= count; ++i) {
            lua_rawgeti(L, index, static_cast<int>(i));
            std::vector<float> point = ToNumbers(lua_gettop(L), 2);
            points.emplace_back(point[0], point[1]);
            lua_pop(L, 1);
        }
        return points;
    }

    // "93AB4C", or three numbers, which may be above 1.
    Vector3 ToColor(int index) {
        if (lua_istable(L, index)) {
            std::vector<float> parts = ToNumbers(index, 3);
            return {parts[0], parts[1], parts[2]};
        }
        std::string text = luaL_checkstring(L, index);
        // Checked before std::stoul, which would throw a C++ exception on a text without digits
        // and quietly stop at the first wrong letter of others.
        if (text.size() != 6 || text.find_first_not_of("0123456789ABCDEFabcdef") != std::string::npos)
            luaL_error(L, "'%s' is no colour such as \"93AB4C\"", text.c_str());
        unsigned long value = std::stoul(text, nullptr, 16);
        // "93AB4C" is 147, 171 and 76, which gives about 0.58, 0.67 and 0.30.
        return Vector3(value >> 16, value >> 8 & 255, value & 255) / 255.0f;
    }

    // Named values of the table that the word was given.
    class Options {
    public:
        // Each call with a name reads one value of the table at stack place 1 and leaves the
        // variable alone if the table lacks it, so whatever the variable held before is the
        // default. End comes last, once all names have been asked for.
        explicit Options(Reader& reader) : m_reader(reader) { luaL_checktype(reader.L, 1, LUA_TTABLE); }

        Options& operator()(const char* name, float& value) {
            return Take(name, [&](int at) { value = m_reader.ToNumber(at); });
        }
        Options& operator()(const char* name, int& value) {
            return Take(name, [&](int at) { value = static_cast<int>(m_reader.ToNumber(at)); });
        }
        Options& operator()(const char* name, Vector3& color) {
            return Take(name, [&](int at) { color = m_reader.ToColor(at); });
        }
        Options& operator()(const char* name, FieldPointer& field) {
            return Take(name, [&](int at) { field = m_reader.ToField(at); });
        }
        Options& operator()(const char* name, Vector2& point) {
            return Take(name, [&](int at) {
                std::vector<float> parts = m_reader.ToNumbers(at, 2);
                point = {parts[0], parts[1]};
            });
        }
        Options& operator()(const char* name, std::string& text) {
            return Take(name, [&](int at) { text = luaL_checkstring(m_reader.L, at); });
        }
        template <class T>
        Options& operator()(const char* name, std::optional<T>& value) {
            // Reads through the overload for the plain type. Only a count that has risen tells a
            // value that was given from the default of T, so an absent name leaves the optional as
            // it was.
            T given{};
            size_t before = m_taken;
            (*this)(name, given);
            if (m_taken != before)
                value = given;
            return *this;
        }

        // Whatever was not asked for is a slip of the pen.
        void End() {
            lua_State* L = m_reader.L;
            // lua_next needs the key to stay on the stack, so just the value is popped. The type
            // is tested first because lua_tostring would turn a number key into text in place and
            // confuse lua_next. Number keys pass, which is how scatter can have its list of things
            // and its options in one table.
            lua_pushnil(L);
            while (lua_next(L, 1)) {
                lua_pop(L, 1);
                if (lua_type(L, -1) == LUA_TSTRING && !m_names.contains(lua_tostring(L, -1)))
                    luaL_error(L, "there is nothing called '%s' here", lua_tostring(L, -1));
            }
        }

    private:
        template <class Code>
        Options& Take(const char* name, Code code) {
            lua_State* L = m_reader.L;
            m_names.insert(name);
            lua_getfield(L, 1, name);
            // Nil counts as not given. The code must leave the stack as it found it, since the pop
            // below expects the value on top.
            if (!lua_isnil(L, -1)) {
                code(lua_gettop(L));
                ++m_taken;
            }
            lua_pop(L, 1);
            return *this;
        }

        Reader& m_reader;
        std::set<std::string> m_names;
        size_t m_taken = 0;
    };

    // --- Words ---

    void AddWords() {
        Word<&Reader::TakeSize>("size");
        Word<&Reader::TakeMusic>("music");
        Word<&Reader::TakeLight>("light");
        Word<&Reader::TakeHeight>("height");
        Word<&Reader::TakeGround>("ground");
        Word<&Reader::TakeWater>("water");
        Word<&Reader::TakeSlabs>("slabs");
        Word<&Reader::TakeGrass>("grass");
        Word<&Reader::TakeFlowers>("flowers");
        Word<&Reader::TakePebbles>("pebbles");
        Word<&Reader::TakeBlocked>("blocked");
        Word<&Reader::TakeStage>("stage");
        Word<&Reader::TakePut>("put");
        Word<&Reader::TakeRow>("row");
        Word<&Reader::TakeScatter>("scatter");
        Word<&Reader::TakeInclude>("include");
    }

    int TakeSize() {
        m_place.size = {ToNumber(1), ToNumber(2)};
        // The client's path finder counts cells in a byte.
        if (m_place.size.x < 16 || m_place.size.y < 16 || m_place.size.x > 255 || m_place.size.y > 255)
            luaL_error(L, "a place is 16 to 255 units wide and deep");
        return 0;
    }

    int TakeMusic() {
        m_place.music = luaL_checkint(L, 1);
        m_place.musicWhere = Where();
        return 0;
    }

    int TakeLight() {
        // Changes the sun in place, so a second light alters just what it names. Water is built
        // afresh each time, so a second water replaces the first altogether.
        PlaceText::Sun& sun = m_place.sun;
        Options options(*this);
        options("sun", sun.sun)("color", sun.color)("sky", sun.sky)("bounce", sun.bounce);
        options("depth", sun.depth)("figures", sun.figures).End();
        return 0;
    }

    int TakeHeight() {
        m_place.height = ToField(1);
        return 0;
    }

    int TakeGround() {
        PlaceText::Layer layer{ToColor(1), ToColor(2), nullptr};
        // The first layer keeps a null `where`, because it covers everything. Each later one must
        // say where it lies, and ToField raises an error if it doesn't.
        if (!m_place.ground.empty())
            layer.where = ToField(3);
        else if (lua_gettop(L) > 2)
            luaL_error(L, "the first ground lies everywhere");
        m_place.ground.push_back(std::move(layer));
        return 0;
    }

    int TakeWater() {
        PlaceText::Water water;
        Options options(*this);
        options("level", water.level)("shallow", water.shallow)("deep", water.deep)("foam", water.foam);
        options("clear", water.clear)("shine", water.shine)("wade", water.wade).End();
        m_place.water = water;
        return 0;
    }

    int TakeSlabs() {
        PlaceText::Slabs slabs;
        // A constant 1 means everywhere, for a text that gives no `where`. Stage, grass, flowers,
        // pebbles and scatter begin the same way.
        slabs.where = Constant(1);
        Options options(*this);
        options("where", slabs.where)("light", slabs.light)("dark", slabs.dark)("wide", slabs.wide);
        options("deep", slabs.deep)("heading", slabs.heading)("gap", slabs.gap)("middle", slabs.middle);
        options("seed", slabs.seed).End();
        if (slabs.wide < 0.2f || slabs.deep < 0.2f)
            luaL_error(L, "slabs are at least 0.2 units wide and deep");
        m_place.slabs.push_back(std::move(slabs));
        return 0;
    }

    int TakeStage() {
        // That a stage is set at all also matters to Run, which then adds no halos.
        PlaceText::Stage stage{Constant(1), {}};
        Options options(*this);
        options("where", stage.where)("objects", stage.objects).End();
        m_place.stage = std::move(stage);
        return 0;
    }

    int TakeGrass() {
        PlaceText::Grass grass;
        grass.where = Constant(1);
        Options options(*this);
        options("where", grass.where)("thick", grass.thick)("low", grass.low)("high", grass.high);
        options("height", grass.height)("width", grass.width)("count", grass.count)("lean", grass.lean);
        options("rows", grass.rows)("seed", grass.seed).End();
        m_place.grass.push_back(std::move(grass));
        return 0;
    }

    int TakeFlowers() {
        PlaceText::Flowers flowers;
        flowers.where = Constant(1);
        flowers.heart = {1, 0.88f, 0.54f};
        Options options(*this);
        options("where", flowers.where)("thick", flowers.thick)("color", flowers.color)("heart", flowers.heart);
        options("size", flowers.size)("height", flowers.height)("seed", flowers.seed).End();
        m_place.flowers.push_back(std::move(flowers));
        return 0;
    }

    int TakePebbles() {
        PlaceText::Pebbles pebbles;
        pebbles.where = Constant(1);
        Options options(*this);
        options("where", pebbles.where)("thick", pebbles.thick)("color", pebbles.color)("size", pebbles.size);
        options("seed", pebbles.seed).End();
        m_place.pebbles.push_back(std::move(pebbles));
        return 0;
    }

    int TakeBlocked() {
        m_place.blocked.push_back(ToField(1));
        return 0;
    }

    int TakeInclude() {
        // The path is below the content folder and lacks its ending. What the included text
        // returns becomes the result of include. A text included twice runs twice, though the
        // place lists its file once.
        RunText(std::string(luaL_checkstring(L, 1)) + ".lua");
        return 1;
    }

    // --- Things ---

    PlaceText::Thing Named(int index) {
        std::string name = luaL_checkstring(L, index);
        int top = lua_gettop(L);
        PlaceText::Thing thing;
        // Kept for Read, whose checks run when the text is over and can no longer ask which line
        // put the thing.
        thing.where = Where();
        lua_getfield(L, LUA_REGISTRYINDEX, "names");
        if (lua_istable(L, -1))
            lua_getfield(L, -1, name.c_str());
        // An entry is either a number, the model, or a table with the model first and perhaps a
        // light, as in { 12, light = { 0, 2.5, 0, "FFD080", 6 } }. If there is no table of names,
        // the nil on top leads to the error below.
        if (lua_istable(L, -1)) {
            int at = lua_gettop(L);
            lua_rawgeti(L, at, 1);
            thing.model = luaL_checkint(L, -1);
            lua_getfield(L, at, "light");
            if (lua_istable(L, -1))
                thing.lamp = ToLamp(lua_gettop(L));
        } else if (lua_isnumber(L, -1)) {
            thing.model = luaL_checkint(L, -1);
        } else {
            luaL_error(L, "there is no thing called '%s' in content/%s", name.c_str(), namesFile);
        }
        lua_settop(L, top);
        return thing;
    }

    // Around each light, a disc that faces the camera however the lamp is turned.
    void AddHalos() {
        // Gathered apart, since adding to the things while going over them could move them in
        // memory and break the loop.
        std::vector<PlaceText::Thing> halos;
        for (const PlaceText::Thing& thing : m_place.things) {
            if (!thing.lamp)
                continue;
            const Vector3& color = thing.lamp->color;
            // More blue than red makes a cold halo; equal shares give the usual one.
            int model = ModelOf(color.z > color.x ? "cold_halo" : "halo");
            if (model == 0)
                return;
            constexpr float share = 0.4f; // of how far the light reaches
            float angle = glm::radians(thing.heading), c = std::cos(angle), s = std::sin(angle);
            Vector3 at = thing.lamp->position * thing.size;
            PlaceText::Thing& halo = halos.emplace_back();
            halo.model = model;
            // Turns the lamp's position along with its thing. At heading 90 the cosine is 0 and
            // the sine 1, so a lamp at x = 1, z = 0 ends up at x = 0, z = -1 from the thing.
            // TakeRow counts headings in the same sense.
            halo.place = thing.place + Vector2(at.x * c + at.z * s, at.z * c - at.x * s);
            // Colours may be above 1, so the brightness is held to 1. A reach of 5 at full
            // brightness gives 2 for a thing of size 1.
            halo.size = thing.lamp->reach * share * std::min(std::max(color.x, color.z), 1.0f) * thing.size;
            // A negative sink raises: a lamp 3 units up on a thing that is sunk by 0.5 gives -2.5.
            halo.sink = thing.sink - at.y;
            halo.heading = m_place.Heading() - 45; // as it is made
            halo.where = thing.where;
        }
        m_place.things.insert(m_place.things.end(), halos.begin(), halos.end());
    }

    // 0 when the list of things has none of that name.
    int ModelOf(const char* name) {
        int top = lua_gettop(L);
        lua_getfield(L, LUA_REGISTRYINDEX, "names");
        if (lua_istable(L, -1))
            lua_getfield(L, -1, name);
        // lua_tonumber gives 0 for nil and for a table alike, so a halo has to be listed as a
        // plain number, not as an entry with a light.
        int model = static_cast<int>(lua_tonumber(L, -1));
        lua_settop(L, top);
        return model;
    }

    Lamp ToLamp(int index) {
        Lamp lamp;
        // The five values, position x, y, z, colour and reach, land right above `first`. The
        // colour may itself be a text or three numbers. The index must count from the bottom here
        // too.
        int first = lua_gettop(L);
        for (int i = 1; i <= 5; ++i)
            lua_rawgeti(L, index, i);
        lamp.position = {ToNumber(first + 1), ToNumber(first + 2), ToNumber(first + 3)};
        lamp.color = ToColor(first + 4);
        lamp.reach = ToNumber(first + 5);
        lua_settop(L, first);
        return lamp;
    }

    int TakePut() {
        float numbers[5] = {0, 0, 0, 1, 0}; // x, z, heading, size, sink
        // Argument 1 is the name, so the numbers begin at 2. The first two are read in any case;
        // the others keep their defaults when left out or nil, so put("tree", 3, 4, nil, 2) sets
        // the size and leaves the heading at 0.
        for (int i = 0; i < 5; ++i)
            numbers[i] = i < 2 || !lua_isnoneornil(L, i + 2) ? ToNumber(i + 2) : numbers[i];
        PlaceText::Thing thing = Named(1);
        thing.place = {numbers[0], numbers[1]};
        thing.heading = numbers[2];
        thing.size = numbers[3];
        thing.sink = numbers[4];
        m_place.things.push_back(std::move(thing));
        return 0;
    }

    int TakeRow() {
        constexpr float length = 2; // of a piece
        std::vector<Vector2> points = ToPoints(2);
        PlaceText::Thing piece = Named(1);
        for (size_t i = 1; i < points.size(); ++i) {
            Vector2 way = points[i] - points[i - 1];
            // Pieces are stretched or shrunk to fill the way exactly. A way of 7 units makes 3.5,
            // rounded to 4 pieces, each of size 7 / 8 = 0.875. Even the shortest way gets one
            // piece; two equal points give it size 0, which Read refuses.
            int count = std::max(1, static_cast<int>(std::lround(glm::length(way) / length)));
            for (int n = 0; n < count; ++n) {
                piece.place = points[i - 1] + way * (static_cast<float>(n) / static_cast<float>(count));
                // Lays the piece's own x axis along the way: a way straight towards +z gives -90.
                // The y of a Vector2 is the z of the place.
                piece.heading = glm::degrees(std::atan2(-way.y, way.x));
                piece.size = glm::length(way) / (length * static_cast<float>(count));
                m_place.things.push_back(piece);
            }
        }
        return 0;
    }

    int TakeScatter() {
        FieldPointer where = Constant(1);
        float apart = 4;
        Vector2 size{0.9f, 1.1f};
        int seed = 0;
        Options (*this)("where", where)("apart", apart)("size", size)("seed", seed).End();
        std::vector<PlaceText::Thing> kinds;
        for (size_t i = 1; i <= lua_objlen(L, 1); ++i) {
            lua_rawgeti(L, 1, static_cast<int>(i));
            kinds.push_back(Named(lua_gettop(L)));
        }
        if (kinds.empty() || apart < 0.5f)
            luaL_error(L, "scatter takes the names of things, at least 0.5 units apart");
        // One in each square, somewhere in its middle part, so that neighbours keep their distance.
        Chance chance(static_cast<uint64_t>(seed));
        constexpr float beyond = PlaceText::beyond;
        for (float x = -beyond; x < m_place.size.x + beyond; x += apart) {
            for (float z = -beyond; z < m_place.size.y + beyond; z += apart) {
                // Kind, place, heading and size are drawn before the test below, so a square uses
                // up the same draws whether its thing stays or not. Changing `where` therefore
                // doesn't shuffle the things elsewhere.
                PlaceText::Thing thing = kinds[chance.Next() % kinds.size()];
                // With 4 units apart, a thing lies 0.6 to 3.4 units into its square, so two
                // neighbours are at least 1.2 apart.
                thing.place = {x + apart * chance.Between(0.15f, 0.85f), z + apart * chance.Between(0.15f, 0.85f)};
                thing.heading = chance.Between(0, 360);
                thing.size = chance.Between(size.x, size.y);
                // `where` works as a likelihood: at 0.3 about three in ten stay, at 0 or below
                // none. Land is asked for here because Read rejects the whole place for a single
                // thing beyond it.
                if (chance.Between(0, 1) < where->At(thing.place.x, thing.place.y) && m_place.HasLand(thing.place))
                    m_place.things.push_back(std::move(thing));
            }
        }
        return 0;
    }

    const fs::path& m_content;
    PlaceText& m_place;
};

} // namespace

PlaceText PlaceText::Read(const fs::path& content, const std::string& file) {
    PlaceText place;
    place.file = file;
    if (fs::exists(content / "tables" / paintings)) {
        // Listed even if the scene has no row in it, since adding one would change the place.
        place.files.insert(std::string("tables/") + paintings);
        place.painting = PaintingOf(content / "tables", SceneOf(file));
    }
    if (std::string mistake = Reader(content, place).Read(); !mistake.empty())
        throw PlaceError(mistake);
    if (place.ground.empty())
        throw PlaceError(file + ":1: a place needs ground");
    if (place.painting) {
        float side = client::TileMap::SideOf(place.painting->columns, place.painting->rows);
        // The land under a painting is a square, so width and depth must both equal the side,
        // exactly.
        if (place.size != Vector2(side))
            throw PlaceError(fmt::format("{}:1: a painting of {} by {} tiles needs size({}, {})", file,
                                         place.painting->columns, place.painting->rows, side, side));
    }
    // Checked at the end, when the size is final, and for things from each word as well as the
    // halos. Put and row make no such check themselves.
    for (const Thing& thing : place.things) {
        if (!place.HasLand(thing.place))
            throw PlaceError(fmt::format("{}: {}, {} lies beyond the land", thing.where, thing.place.x, thing.place.y));
        if (thing.size < 0.01f || thing.size > 100)
            throw PlaceError(fmt::format("{}: nothing is {} times its size", thing.where, thing.size));
    }
    return place;
}

// The scene is the number that the file's name begins with: "places/1203_harbour.lua" gives 1203.
// Without a slash the search wraps round to 0 and the whole text is the name. A name that begins
// with no digit gives 0.
int PlaceText::SceneOf(std::string_view file) {
    std::string_view name = file.substr(file.rfind('/') + 1);
    size_t end = std::min(name.find_first_not_of("0123456789"), name.size());
    return engine::ParseNumber<int>(name.substr(0, end)).value_or(0);
}

} // namespace tools

// A place as text: `content/places/1003_willowford.place.lua` describes scene 1003, from its hills to its lamps. The
// packer makes from it the scene with its ground, water, colliders and light maps ("scene/scene_1003"), the grid on
// which one walks ("terrain/terrain_1003") and the list of all that stands there
// ("scenemodelsdata/scenemodelsdata_1003").
//
// The text is Lua. x runs to the east, z to the north, one unit is a long step; the camera looks north-east. Each word
// adds something to the place:
//
//   size(128, 128)                         its map; land goes on beyond it, so texts describe that, too
//   music(101)                             as the table SceneConfig must have it
//   light { sun = { -0.8, 0.8, 0.22 }, color = { 0.94, 0.7, 0.4 }, sky = { 0.46, 0.5, 0.72 } }
//                                          where the sun stands; more in the struct Sun
//   height(FIELD)                          of the ground
//   ground("93AB4C", "7A9A48")             two tones that change in soft patches
//   ground("D9B88C", "CBA67A", FIELD)      over what was there before, wherever the field is above 0
//   slabs { where = FIELD, ... }           flat stones on the ground: struct Slabs
//   water { level = -0.24, ... }           wherever the ground lies lower: struct Water
//   grass { where = FIELD, ... }           struct Grass; `flowers` and `pebbles` likewise
//   put("well", 60, 70, 20, 1.1, 0.1)      a thing: x, z, heading, size, and how deep it sinks in
//   row("fence", { { 50, 50 }, ... })      a thing 2 units long, again and again along a line
//   scatter { "tree_1", "tree_2", where = FIELD, apart = 4, size = { 0.9, 1.1 }, seed = 1 }
//   blocked(FIELD)                         nobody walks where it is above 0
//   stage { where = FIELD, objects = "places/login.part" }
//                                          in texts that end in `.stage.lua`: struct Stage
//   include "places/village.part"          another text with the same words; it may return something
//
// A place that has a row in the table XCfgScene2D becomes a painting: the packer takes pictures of it, tile by tile,
// and players walk on those. Figures stand in front of any picture, so the ground on which one walks lies level at 0,
// and whatever a thing hides from the camera is closed. There the camera looks north; its `size` is that of the square
// in which the tiles lie.
//
// One walks wherever no thing stands in the way, the water is shallow, the ground is no wall, and a way leads there
// from the middle of the map.
//
// A FIELD is a number for each point of the map; numbers are fields, too, and + - * / work on them:
//
//   distance(POINTS), along(POINTS)        to a line, and how far along it the nearest point lies
//   lines { { HALF, POINTS }, ... }        above 0 within HALF of one of these lines; much faster than max and distance
//   inside(POINTS)                         above 0 within these corners, by the distance to their outline
//   noise(SIZE, SEED), waves(SIZE, SEED)   soft hills between -1 and 1
//   east, north                            x and z
//   min(...), max(...), abs(F), step(LOW, HIGH, F)
//
// `curve(POINTS)` makes a soft line through points. Things have the names in `content/scenemodel/names.part.lua`: a
// number, or { number, light = { x, y, z, "FFB060", reach } } for what shines. Around its light appears a halo.
#pragma once

#include <algorithm>
#include <filesystem>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "tools/places/Field.h"
#include "tools/places/PlaceChecks.h"

namespace tools {

using engine::Vector2;
using engine::Vector3;

// A mistake in a place, told as "file:line: what is wrong".
class PlaceError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct Lamp {
    Vector3 position{0};
    Vector3 color{0};
    float reach = 4;
};

struct PlaceText {
    struct Sun {
        Vector3 sun{-0.8f, 0.8f, 0.22f};
        Vector3 color{0.94f, 0.7f, 0.4f};
        Vector3 sky{0.46f, 0.5f, 0.72f};
        Vector3 bounce{0.26f, 0.18f, 0.14f}; // from the ground, on what stands upright
        float depth = 0.42f;                 // of the sky's light, the share that reaches every corner
        std::optional<Vector3> figures;      // colour of the light on all that moves, where that isn't the sun's
    };
    struct Layer {
        Vector3 light, dark;
        FieldPointer where; // none for the lowest
    };
    struct Water {
        float level = -0.24f;
        Vector3 shallow, deep, foam;
        float clear = 0.72f; // how much it hides of the ground where it is shallow
        float shine = 0;     // the share of its colour that needs no light
        float wade = 0.45f;  // one walks where it is no deeper
    };
    struct Slabs {
        FieldPointer where;
        Vector3 light, dark;
        float wide = 1.3f, deep = 1; // of one
        float heading = 0;
        float gap = 0.03f;
        std::optional<Vector2> middle; // they lie in rings about it
        int seed = 0;
    };
    struct Grass {
        FieldPointer where; // the chance that a bunch stands there, from 0 to 1
        float thick = 6;    // bunches on a square of one unit, before chance
        Vector3 low, high;  // colours of foot and tip
        float height = 0.24f, width = 0.085f;
        int count = 3; // blades in a bunch
        float lean = 0.35f;
        float rows = 0; // as somebody has sown it: the distance between them
        int seed = 0;
    };
    struct Flowers {
        FieldPointer where;
        float thick = 4;
        Vector3 color, heart;
        float size = 0.07f, height = 0.2f;
        int seed = 0;
    };
    struct Pebbles {
        FieldPointer where;
        float thick = 1;
        Vector3 color;
        float size = 0.1f;
        int seed = 0;
    };
    // A place that is only looked at, from its own camera. Nobody walks there and nothing is streamed: the scene holds
    // all of it, with the objects of a template besides.
    struct Stage {
        FieldPointer where; // only this part of the land is made
        std::string objects;
    };
    struct Thing {
        int model = 0;
        Vector2 place;
        float heading = 0;
        float size = 1;
        float sink = 0;
        std::optional<Lamp> lamp; // before it is put there
        std::string where;        // in the text
    };

    std::string file;
    Vector2 size{128, 128};
    int music = 0;
    std::string musicWhere; // in the text
    Sun sun;
    FieldPointer height = Constant(0);
    std::vector<Layer> ground;
    std::optional<Water> water;
    std::vector<Slabs> slabs;
    std::vector<Grass> grass;
    std::vector<Flowers> flowers;
    std::vector<Pebbles> pebbles;
    std::vector<Thing> things;
    std::vector<FieldPointer> blocked;
    std::optional<Stage> stage;
    std::optional<Painting> painting;
    std::set<std::string> files; // all texts it was read from, below the content folder

    static constexpr float beyond = 20; // how far the land goes on around the map
    bool HasLand(const Vector2& at) const {
        return std::min(at.x, at.y) >= -beyond && at.x <= size.x + beyond && at.y <= size.y + beyond;
    }

    // Where players look, in degrees from the north.
    float Heading() const { return painting ? 0 : 45; }

    // Throws a PlaceError.
    static PlaceText Read(const std::filesystem::path& content, const std::string& file);

    static constexpr std::string_view ending = ".place.lua", stageEnding = ".stage.lua";
    static bool IsPlace(std::string_view file) { return file.ends_with(ending) || file.ends_with(stageEnding); }
    // The number that a place's file name begins with; 0 for none.
    static int SceneOf(std::string_view file);
};

} // namespace tools

/*
 * Reads short Lua texts with ReadTemplate and checks the trees they give, the messages for faulty
 * texts and the printed form of a tree. Side, Entry and Board are described types local to these
 * tests, which give the texts an enum, a list, references and a method to fill in. What
 * ReadTemplate returns is a template: the first test copies it and works on the copy, and
 * templates are destroyed by hand. The fixture clears the scene after each test.
 */
#include "engine/templates/TemplateText.h"

#include <gtest/gtest.h>

#include "engine/objects/description/TreeText.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"

namespace engine {

namespace {

enum class Side { Left, Right };

struct Entry {
    std::string name;
    int count = 1;

    static void Describe(ClassBuilder<Entry>& self);
};

class Board : public Component {
    DESCRIBED(Board, Component)

public:
    std::string text;
    int depth = 0;
    Side side = Side::Left;
    Color color;
    std::vector<Entry> entries;
    Ref<SceneObject> title;
    std::vector<Ref<Board>> neighbours;
    CallbackList<void()> onClick;
    // Counts the calls of Close, so that a test can tell which copy of a board a click has
    // reached. It is left out of the description below.
    int closed = 0;

    void Close() { ++closed; }
};

DESCRIBE_ENUM(Side) {
    MEMBER(Left);
    MEMBER(Right);
}

DESCRIBE(Entry) {
    FIELD(name);
    FIELD(count);
}

DESCRIBE(Board) {
    FIELD(text);
    FIELD(depth);
    FIELD(side);
    FIELD(color);
    FIELD(entries);
    FIELD(title);
    FIELD(neighbours);
    FIELD(onClick);
    METHOD(Close);
}

// Catches only TemplateError. A text that is read without one yields "no error", so a case that
// wrongly passes shows up as a plain difference between two strings.
std::string ErrorOf(const std::string& text) {
    try {
        ReadTemplate(text, "windows/shop.lua")->Destroy();
    } catch (const TemplateError& error) {
        return error.what();
    }
    return "no error";
}

class TemplateText : public testing::Test {
protected:
    // Runs even when an ASSERT has left the test early, and takes care of copies still in the
    // scene, such as window in the first test.
    ~TemplateText() override { Scene::Clear(); }
};

} // namespace

TEST_F(TemplateText, ATableBecomesATree) {
    // The board names Row1 and Row2 before the calls of row have made them, so a ref can only be
    // resolved once the whole tree has been read.
    Ref<SceneObject> shop = ReadTemplate(R"(
        local function row(number)
            return object("Row" .. number) {
                position = { 0, -40 * number },
                Board { title = ref "Name", onClick = call("Window", "Close") },
                object "Name" { Board { text = "row " .. number } },
            }
        end
        return object "Window" {
            layer = 5, active = false, scale = 2,
            Board {
                text = "Shop", depth = 3, side = "Right", color = "FF8000",
                entries = { { name = "sword", count = 2 }, { name = "shield" } },
                neighbours = { ref "Row2", ref "Row1/Name" },
            },
            row(1), row(2),
        })",
                                         "windows/shop.lua");
    ASSERT_TRUE(shop->IsTemplate());
    EXPECT_FALSE(shop->IsActive());
    SceneObject* window = Copy(*shop);
    window->SetActive(true);
    auto* board = window->GetComponent<Board>();
    EXPECT_EQ(window->Layer(), 5);
    // A single number fills all three axes, while a position of two numbers leaves z at 0, as the
    // check of Row2 shows.
    EXPECT_EQ(window->LocalScale(), Vector3(2));
    EXPECT_EQ(board->text, "Shop");
    EXPECT_EQ(board->side, Side::Right);
    // The green part is hex 80, so 128 / 255 = 0.502, hence the tolerance.
    EXPECT_NEAR(board->color.g, 0.5, 0.01);
    ASSERT_EQ(board->entries.size(), 2u);
    EXPECT_EQ(board->entries[0].count, 2);
    // The field holds boards, not objects, so the path "Row1/Name" ends at the Board of that
    // object, whose text row(1) has put together.
    EXPECT_EQ(board->neighbours[1]->text, "row 1");
    // Each row finds its own part, and the click reaches this copy's window alone.
    auto* second = window->Find("Row2")->GetComponent<Board>();
    EXPECT_EQ(second->title, window->Find("Row2/Name"));
    EXPECT_EQ(window->Find("Row2")->LocalPosition(), Vector3(0, -80, 0));
    second->onClick();
    EXPECT_EQ(board->closed, 1);
    EXPECT_EQ(shop->GetComponent<Board>()->closed, 0);
    shop->Destroy();
}

TEST_F(TemplateText, WidgetsStandOnTheirLayerWithoutSayingSo) {
    // Gives the layers of the root, of b and of c in this order, each followed by a blank. The
    // empty path finds the root itself.
    auto layers = [](const char* text) {
        SceneObject* root = ReadTemplate(text, "a.lua");
        std::string found;
        for (const char* path : {"", "b", "b/c"})
            found += std::to_string(root->Find(path)->Layer()) + " ";
        root->Destroy();
        return found;
    };
    EXPECT_EQ(layers("return object 'a' { object 'b' { Board {}, object 'c' {} } }"), "0 0 0 ");
    // The widget sits on the innermost object, yet the objects above it move to layer 8 as well.
    EXPECT_EQ(layers("return object 'a' { object 'b' { object 'c' { Widget {} } } }"), "8 8 8 ");
    // The panel puts the root on layer 8, but b states its own layer, and c takes the 5 from b
    // instead of the 8 from further up.
    EXPECT_EQ(layers("return object 'a' { Panel {}, object 'b' { layer = 5, object 'c' {} } }"), "8 5 5 ");
}

TEST_F(TemplateText, MistakesAreToldWithFileAndLine) {
    const std::pair<const char*, const char*> cases[] = {
        {"return object 'A' {\n Board {\n text = 'x',\n dept = 3 } }",
         "windows/shop.lua:4: Board has no field \"dept\""},
        {"return object 'A' {\n Board { depth = 'deep' } }",
         "windows/shop.lua:2: \"depth\" of Board doesn't take this value"},
        {"return object 'A' {\n Borad {} }", "windows/shop.lua:2: there is no component, word or variable 'Borad'"},
        {"return object 'A' {\n Board { title = ref 'B' } }", "windows/shop.lua:2: there is no object \"B\""},
        {"return object 'A' {\n Board { onClick = call('A', 'Open') } }",
         "windows/shop.lua:2: no component of \"A\" has a method Open"},
        {"return object 'A' {\n", "windows/shop.lua:2: unexpected symbol near '<eof>'"},
        {"return 5", "windows/shop.lua: the text must return an object"},
        {"return object 'A' { os.exit() }", "windows/shop.lua:1: there is no component, word or variable 'os'"},
    };
    for (const auto& [text, error] : cases)
        EXPECT_EQ(ErrorOf(text), error);
}

TEST_F(TemplateText, PartsCanBeSharedByTexts) {
    TemplateSource source;
    // Gives the text of a part by its name, or nullopt for an unknown name, which ReadTemplate
    // turns into a TemplateError. What the included text returns, here a table with a function,
    // becomes the value of include.
    source.include = [](std::string_view name) {
        return name == "parts" ? std::optional<std::string>(
                                     "return { title = function(t) return object 'T' { Board { text = t } } end }")
                               : std::nullopt;
    };
    SceneObject* root =
        ReadTemplate("local parts = include 'parts'\nreturn object 'A' { parts.title 'Hello' }", "a.lua", source);
    EXPECT_EQ(root->Find("T")->GetComponent<Board>()->text, "Hello");
    root->Destroy();
    EXPECT_THROW(ReadTemplate("return include 'other'", "a.lua", source), TemplateError);
}

TEST_F(TemplateText, ATreeIsPrintedWithWhatDiffersFromTheDefaults) {
    SceneObject* root = ReadTemplate(R"(return object "Window" {
        Board { text = "Shop", depth = 3 },
        object "Title" { active = false, position = 10, Board { title = ref "Window" } },
    })",
                                     "a.lua");
    // Side, color and the other fields left at their defaults are not printed. Strings stand in
    // quotes and references as bare names, and the single number 10 comes back as three axes.
    EXPECT_EQ(TreeText(*root), "Window\n"
                               "  Board text=\"Shop\" depth=3\n"
                               "  Title (inactive) position=(10, 10, 10)\n"
                               "    Board title=Window\n");
    root->Destroy();
}

} // namespace engine

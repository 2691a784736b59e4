// Scripts that take one thing for another. Each byte of an input stands for a statement, so that nearly all of them
// run, and none for ever.
#include "engine/scripts/ScriptRuntime.h"

#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "tests/fuzz/Fuzz.h"
#include "tests/fuzz/Stall.h"

namespace fuzz {

namespace {

// Further bytes are ignored. Read runs the script twice, so this is half of the statements that
// one input can cause.
constexpr size_t mostStatements = 200;

// All statements work on the globals a to d: a is the one mostly worked on, b and c serve as
// operands, and d puts something aside for later. A byte picks a statement by its position, so
// inserting or moving one changes what stored inputs mean.
constexpr const char* statements[] = {
    // Move what is there around.
    "a, b = b, a",
    "b, c = c, b",
    "a = c",
    "d = a",
    "a = d",
    // Things to begin with.
    "a = stall",
    "a = Stall",
    "a = Price",
    "a = Price()",
    "a = SceneObject",
    "a = Mood",
    "a = Vector3(1, 2, 3)",
    "a = Color()",
    "a = 0",
    "a = 1",
    "a = -1",
    "a = 1e300",
    "a = 0/0",
    "a = 'gold'",
    "a = 'Stall'",
    "a = true",
    "a = {}",
    "a = {b, c}",
    "a = function(...) return ... end",
    "a = nil",
    // Members.
    "a = a.object",
    "a = a.text",
    "a = a.mood",
    "a = a.place",
    "a = a.prices",
    "a = a.open",
    "a = a.sizes",
    "a = a.next",
    "a = a.wares",
    "a = a.rows",
    "a = a.groups",
    "a = a.pass",
    "a = a.onClick",
    "a = a.Twice",
    "a = a.Click",
    "a = a.Pass",
    "a = a.Add",
    "a = a.Keys",
    "a = a.x",
    "a = a:Prices()",
    "a = a:Sum(b)",
    "a = a:Pass(b)",
    "a.next = b",
    "a.place = b",
    "a.prices = b",
    "a.rows = b",
    "a.pass = b",
    "a.mood = b",
    "a.text = b",
    "a.x = b",
    // Lists, maps and operators.
    "a = a[b]",
    "a[b] = c",
    "a = #a",
    "a = a + b",
    "a = a - b",
    "a = a * b",
    "a = -a",
    "a = a == b",
    "a = a(b)",
    "a = a(b, c)",
    "a = a()",
    "a:Add(b)",
    "a:Insert(b, c)",
    "a:Remove(b)",
    "a:RemoveAt(b)",
    "a:Clear()",
    "a = a:IndexOf(b)",
    "a = a:Contains(b)",
    "a:Add(b, c)",
    "a = a:getItem(b)",
    "a = a:ContainsKey(b)",
    "a, b = a:TryGetValue(b)",
    "a = a.Count",
    "a = a.Values",
    "a = tostring(a)",
    "a = getmetatable(a)",
    "setmetatable(a, b)",
    "a = next(a)",
    // The scene.
    "a = SceneObject.Make('new', b)",
    "a = a:AddComponent('Stall')",
    "a = a:GetComponent('Stall')",
    "a:Destroy()",
    "a:SetParentKeepWorld(b)",
    "a:SetActive(false)",
    "a = a:Child(0)",
    "a = a.parent",
    "Step()",
    "collectgarbage()",
};

// The texts must match the table letter for letter. One that is not found gets the number just
// past the end, which the remainder in Read turns into the first statement.
std::string Numbers(std::initializer_list<std::string_view> code) {
    std::string bytes;
    for (std::string_view statement : code)
        bytes += static_cast<char>(std::find(std::begin(statements), std::end(statements), statement) - statements);
    return bytes;
}

} // namespace

std::vector<std::string> Seeds() {
    // The swaps bring results to where they are needed. In the first seed a new price ends up in b
    // and the list in a for a:Add(b); then 0 goes to b the same way, so that a[b] fetches an
    // element. The second keeps a row in d, destroys the object of its stall, lets a frame pass
    // and then adds to that row.
    return {
        Numbers({"a = stall", "a = a.prices", "a, b = b, a", "a = Price()", "a, b = b, a", "a:Add(b)", "a, b = b, a",
                 "a = 0", "a, b = b, a", "a = a[b]", "a = a.Twice"}),
        Numbers({"a = {}", "a, b = b, a", "a = stall", "a = a.rows", "a:Add(b)", "a, b = b, a", "a = 0", "a, b = b, a",
                 "a = a[b]", "d = a", "a = stall", "a = a.object", "a:Destroy()", "Step()", "a = d", "a:Add(b)"}),
        Numbers({"a = {}", "a, b = b, a", "b, c = c, b", "a = 1", "a, b = b, a", "a = stall", "a = a.groups",
                 "a:Add(b, c)", "a = a.Values", "a = a[b]"}),
        Numbers({"a = function(...) return ... end", "a, b = b, a", "a = stall", "a.pass = b", "a = a:Pass(b)",
                 "a = a.onClick", "a:Add(b)", "a:Remove(b)"})};
}

void Read(std::span<const uint8_t> input) {
    std::string code;
    // The smaller size is needed because first() must not ask for more than there is. Every
    // statement gets its own pcall, so one that fails does not keep the next from running.
    for (uint8_t byte : input.first(std::min(input.size(), mostStatements)))
        code += "pcall(function() " + std::string(statements[byte % std::size(statements)]) + " end)\n";
    {
        ScriptRuntime scripts({});
        scripts.SetGlobal("stall", SceneObject::Make("market")->AddComponent<Stall>());
        scripts.SetGlobal("Step", Callback<void()>([] { Frame::Step(0); }));
        scripts.Run(code);
        Scene::Clear();
        // The same script again in the same runtime: stall and a to d may still hold things from
        // the scene just cleared, so now the statements meet objects that are gone.
        scripts.Run(code);
    }
    // The second run may have made objects again. These are cleared only now, after the end of the
    // runtime, unlike those of the first run.
    Scene::Clear();
    Frame::Step(0);
}

} // namespace fuzz

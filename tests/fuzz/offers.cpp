// The functions that the client offers scripts, called with all that scripts could hand over by mistake. They are found
// by themselves: whoever offers a new one has it tried here.
#include "client/script/Offer.h"

#include "client/core/XEventManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "engine/animation/Animation.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "engine/graphics/meshes/ParticleSystem.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/scripts/ScriptRuntime.h"
#include "engine/widgets/inputs/Slider.h"
#include "engine/widgets/Sprite.h"
#include "tests/fuzz/Fuzz.h"

namespace fuzz {

namespace {

using namespace engine;

// Bytes left over after this many calls are ignored, which bounds the length of the script.
constexpr size_t mostCalls = 60;
// CodeFor takes a byte modulo 9 for the count, so a call gets 0 to 8 arguments.
constexpr size_t mostArguments = 8;

// Pieces of Lua source, pasted between the brackets of a call. A byte of the input picks one by
// its position, so inserting or moving an entry changes what stored inputs mean; the seeds look
// theirs up by text and follow along. The globals named here, such as bar and itself, are set in
// Read and have to match.
constexpr const char* arguments[] = {
    "last",
    "nil",
    "true",
    "false",
    // Numbers.
    "0",
    "1",
    "-1",
    "2.9",
    "7",
    "31",
    "1001",
    "1188",
    "2^31",
    "-2^31",
    "2^32 - 1",
    "2^63",
    "1e38",
    "1e300",
    "-1e300",
    "1 / 0",
    "0 / 0",
    // Texts, some of which name a type or a member.
    "''",
    "'12'",
    "'int'",
    "'ulong'",
    "'char'",
    "'a[ff0000]b[-]'",
    "'\\255\\254'",
    "'value'",
    "'object'",
    "'parent'",
    "'SetActive'",
    "'Destroy'",
    "'GetComponent'",
    "'SetParentKeepWorld'",
    "'SetValue'",
    // Tables and functions.
    "{}",
    "{1, 2, 3, 4, 5}",
    "{'int', 'string', 'bool'}",
    "{last}",
    "{last, last, last}",
    "itself",
    "function(...) return ... end",
    "function() last = nil end",
    // What the client has.
    "object",
    "child",
    "bar",
    "sprite",
    "effect",
    "animation",
    "Vector3(1, 2, 3)",
    "Quaternion(0, 0, 1, 0)",
    "Quaternion(0, 0, 0, 0)",
};

// The name is the second word of a usage: for "int f x" begin is 4 and the name is "f". Without a
// second space the length becomes huge and substr stops at the end of the text.
std::vector<std::string> FunctionNames() {
    std::vector<std::string> names;
    for (const client::ScriptFunction& function : client::AllScriptFunctions()) {
        std::string usage = function.usage;
        size_t begin = usage.find(' ') + 1;
        if (function.isOffered())
            names.push_back(usage.substr(begin, usage.find(' ', begin) - begin));
    }
    return names;
}

// The position in this list is the number of a function. It is gathered once, so that Calls and
// CodeFor agree on it throughout a run.
const std::vector<std::string>& Functions() {
    static const std::vector<std::string> names = FunctionNames();
    return names;
}

// A call is the number of its function, how many arguments it gets, and the number of each.
std::string Calls(std::initializer_list<std::vector<std::string_view>> calls) {
    std::string bytes;
    for (const std::vector<std::string_view>& call : calls) {
        // A name that is not found gets the number just past the end, which the remainder in
        // CodeFor turns into the first function while the list is shorter than 256.
        bytes += static_cast<char>(std::ranges::find(Functions(), call[0]) - Functions().begin());
        bytes += static_cast<char>(call.size() - 1);
        for (std::string_view argument : std::span(call).subspan(1))
            bytes += static_cast<char>(std::ranges::find(arguments, argument) - std::begin(arguments));
    }
    return bytes;
}

// The reverse of Calls, for bytes of any value. The bytes 0, 2, 1, 4 call the first function with
// two arguments, "nil" and "0", since each number is taken modulo the size of its list.
std::string CodeFor(std::span<const uint8_t> input) {
    std::string code;
    size_t next = 0;
    // Past the end of the input come zeros, so a call that is cut short is still complete: missing
    // arguments become "last", and a missing count means none.
    auto take = [&] { return next < input.size() ? input[next++] : uint8_t{0}; };
    for (size_t i = 0; i < mostCalls && next < input.size(); ++i) {
        // Each call has its own pcall, so an error ends that call alone and leaves last as it was.
        // Step stands outside, to let a frame pass whether the call worked or not.
        code += "pcall(function() last = LuaStaticTools." + Functions()[take() % Functions().size()] + "(";
        size_t count = take() % (mostArguments + 1);
        for (size_t argument = 0; argument < count; ++argument)
            code += std::string(argument ? ", " : "") + arguments[take() % std::size(arguments)];
        code += ") end)\nStep()\n";
    }
    return code;
}

} // namespace

std::vector<std::string> Seeds() {
    // Calls within a seed build on each other: what GetObjectProperty returns is handed as last to
    // the InvokeMethod after it.
    return {
        Calls({{"PlaySlider", "bar", "1", "2.9", "7", "31"},
               {"PlaySlider", "sprite", "0", "1", "0", "0"},
               {"BeginTweenRotation", "object", "1", "Quaternion(0, 0, 1, 0)"},
               {"AppendGameObjectDontDestroy", "child", "object"}}),
        Calls({{"SendEventForLua", "1001", "{1, 2, 3, 4, 5}"},
               {"SendEventForLua2", "1001", "{'int', 'string', 'bool'}", "{1, 2, 3, 4, 5}"},
               {"SendEventForLuaMessageBox", "0", "'12'", "function(...) return ... end", "nil"},
               {"Excute", "function() last = nil end"}}),
        Calls({{"GetObjectProperty", "bar", "'object'"},
               {"InvokeMethod", "last", "'GetComponent'", "{'int', 'string', 'bool'}"},
               {"InvokeMethod", "child", "'Destroy'", "{}"},
               {"ParticleScaler", "effect", "2.9", "1"},
               {"getTransformAllMat", "object"}}),
        Calls({{"readInt", "{1, 2, 3, 4, 5}", "1"},
               {"LuaOrLShift", "{1, 2, 3, 4, 5}"},
               {"getLong", "7"},
               {"GetStringWithOutColor", "'a[ff0000]b[-]'"},
               {"GetTypeByString", "'ulong'"},
               {"LuaLShift", "1", "31"}}),
    };
}

// Each input gets a new runtime and new objects. The inner block makes the runtime end before the
// managers are destroyed and the frame is reset.
void Read(std::span<const uint8_t> input) {
    {
        ScriptRuntime scripts({});
        SceneObject* object = SceneObject::Make("object");
        // The coroutines live on an object of their own, which is neither a global nor below
        // "object".
        client::CoroutineManager::Init(*SceneObject::Make("host")->AddComponent<client::CoroutineBehaviour>());
        scripts.SetGlobal("object", object);
        scripts.SetGlobal("child", SceneObject::Make("child", object));
        scripts.SetGlobal("bar", SceneObject::Make("bar", object)->AddComponent<Slider>());
        scripts.SetGlobal("sprite", SceneObject::Make("sprite", object)->AddComponent<Sprite>());
        scripts.SetGlobal("animation", object->AddComponent<Animation>());
        SceneObject* effect = SceneObject::Make("effect", object);
        effect->AddComponent<ParticleSystem>();
        effect->AddComponent<MeshRenderer>();
        scripts.SetGlobal("effect", effect);
        scripts.SetGlobal("Step", Callback<void()>([] { Frame::Step(0.1); }));
        // A table that holds itself, for functions that walk through tables: following it down
        // never reaches a bottom.
        scripts.Run("itself = {} itself[1] = itself");
        scripts.Run(CodeFor(input));
        // The scene is cleared while the runtime that its objects may have dealt with still
        // exists.
        Scene::Clear();
    }
    client::Managers::DestroyAll();
    Frame::Reset();
}

} // namespace fuzz

// Templates as text: a Lua table that describes a tree of objects. It serves windows, scenes and pages alike.
//
//   return object "Window" {
//       position = { 0, 40 }, active = false,          -- described fields of the object
//       Panel { depth = 10 },                          -- a component by its class name, with described fields
//       ShopWindow { title = ref "Title" },            -- a reference to another part
//       object "Title" { Label { text = "Shop" } },    -- a child
//       object "Close" { Button { onClick = call("Window", "Close") } },
//   }
//
// `ref` and `call` look for their path from the object they stand on upwards, so that a part which is made many
// times by a function finds its own neighbours; a path may begin with the name of an object above. `include "name"`
// gives what another text returns.
//
// An object stands on the layer of the one around it until it says another. A text with widgets begins on theirs.
#pragma once

#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/objects/SceneObject.h"

namespace engine {

// A mistake in a template, told as "file:line: what is wrong".
class TemplateError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct TemplateSource {
    // The text behind a name of `include`; none when there is no such text.
    std::function<std::optional<std::string>(std::string_view name)> include;
    // An asset that a field names by text, for example a texture; none when there is no such asset.
    std::function<Object*(const ClassInfo& kind, std::string_view name)> asset;
};

// The tree as a template that belongs to the caller. The file's name is only for messages. Throws a TemplateError.
SceneObject* ReadTemplate(const std::string& text, const std::string& fileName, const TemplateSource& source = {});

} // namespace engine

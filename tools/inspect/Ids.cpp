#include <iostream>

#include "engine/objects/description/Class.h"
#include "tools/inspect/Inspect.h"

namespace tools {

namespace {

struct IdList {
    std::string_view word;
    std::string_view className;
};

constexpr IdList g_lists[] = {{"events", "EEvent"}, {"attributes", "EPD"}};

int PrintIds(const std::vector<std::string>& words) {
    for (const IdList& list : g_lists) {
        if (words.size() != 1 || words[0] != list.word)
            continue;
        for (const engine::FieldInfo& id : engine::ClassInfo::Find(list.className)->Fields())
            std::cout << id.name << " " << id.Get(nullptr).ToText() << "\n";
        return 0;
    }
    return 2;
}

const InspectCommand g_command("ids", "ids events|attributes", "print every name and its number", PrintIds);

} // namespace

} // namespace tools

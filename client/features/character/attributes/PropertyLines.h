// The lines of the attribute page: what the player can do, by the table RoleProp. The first row that suits his class
// fills a line. The page shows them twice, once with what they mean.
#pragma once

#include <array>

#include "engine/objects/SceneObject.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgRoleProp.h"

namespace client {

class XDynamicAttrMgr;

class PropertyLines {
public:
    static constexpr int BasePropertyCount = 6, SpecialPropertyCount = 10;

    // Copies of the template, with its "Label", "value" and perhaps "dec": the base lines stand below one object, the
    // further ones below the other.
    void Create(const SceneObject* line, SceneObject* grid1, SceneObject* grid2);
    // All lines, for whoever plays now.
    void FlashProperty();
    // Those that show one of the attributes.
    void AttrChanged(const XDynamicAttrMgr& changes);

private:
    struct Line {
        Ref<Label> name, value, meaning;
        const XCfgRoleProp* row = nullptr; // none: the table has nothing for that place
    };

    void InitConfig();

    std::array<Line, BasePropertyCount + SpecialPropertyCount> m_lines;
};

} // namespace client

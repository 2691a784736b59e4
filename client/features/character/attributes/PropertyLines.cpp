/*
 * Fills the attribute lines from the table RoleProp. Create copies the template once for each
 * place, FlashProperty chooses a row for each and writes all the text, and AttrChanged rewrites
 * single values by the rows chosen then. Until FlashProperty has run there are no rows, and
 * AttrChanged does nothing.
 */
#include "client/features/character/attributes/PropertyLines.h"

#include <algorithm>

#include "client/core/XComponentUtil.h"
#include "client/features/character/attributes/PropertyText.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/widgets/Layout.h"

namespace client {

void PropertyLines::Create(const SceneObject* line, SceneObject* grid1, SceneObject* grid2) {
    for (size_t pos = 0; line && pos < m_lines.size(); ++pos) {
        // Places 0 to 5 go below grid1, 6 to 15 below grid2.
        SceneObject* copy = Copy(*line, pos < BasePropertyCount ? grid1 : grid2);
        copy->SetName(std::to_string(pos));
        copy->SetActive(true);
        m_lines[pos] = {.name = XComponentUtil::FindChildComponent<Label>(copy, "Label"),
                        .value = XComponentUtil::FindChildComponent<Label>(copy, "value"),
                        .meaning = XComponentUtil::FindChildComponent<Label>(copy, "dec")};
    }
    for (SceneObject* grid : {grid1, grid2}) {
        if (auto* layout = grid ? grid->GetComponent<Layout>() : nullptr)
            layout->Reposition(); // what stands around them measures them when it starts
    }
}

void PropertyLines::InitConfig() {
    XMainPlayer* player = XMainPlayer::Get();
    int vocation = player ? player->DynGet(EPD::PROP_ACTOR_VOCATION) : 0;
    for (Line& line : m_lines)
        line.row = nullptr;
    for (const XCfgRoleProp& row : XCfgRolePropMgr::SP().Rows()) {
        // Vocation 0 in a row suits everybody. Without a player the vocation is 0 too, so just
        // those rows are taken.
        bool suits = row.vocation() == 0 || row.vocation() == vocation;
        // A negative place turns into a huge number here and fails the check against the size
        // below.
        auto pos = static_cast<size_t>(row.pos());
        if (suits && pos < m_lines.size() && !m_lines[pos].row)
            m_lines[pos].row = &row;
    }
}

void PropertyLines::FlashProperty() {
    // Rows are chosen anew each time, since another player may have another vocation.
    InitConfig();
    auto write = [](const Ref<Label>& label, std::string_view text) {
        if (label)
            label->SetText(std::string(text));
    };
    for (const Line& line : m_lines) {
        write(line.name, line.row ? line.row->showName() : "");
        write(line.meaning, line.row ? line.row->Dec() : "");
        write(line.value, line.row ? PropertyText::Of(*line.row) : "");
    }
}

void PropertyLines::AttrChanged(const XDynamicAttrMgr& changes) {
    for (const Line& line : m_lines) {
        bool isShown = line.row && line.value;
        // A row with two attributes, the least and the most, is rewritten whole when either
        // changes.
        if (isShown && std::ranges::any_of(line.row->showIndex(), [&](int id) { return changes.Has(id); }))
            line.value->SetText(PropertyText::Of(*line.row));
    }
}

} // namespace client

// All that being a VIP brings, in one table: a row for each privilege, a column for each level. The player's own column
// is lit. The page comes in place of the levels, and its button leads back there.
#pragma once

#include <vector>

#include "client/core/Listening.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/Sprite.h"
#include "tables/XCfgVipPrivilege.h"

namespace client {

// How a privilege tells its value, by its column `type`.
enum WelfareType { IsOpen, OpenTimes, Ratio, RatioPerHour, OpenPage, Data, Multiple, Cumulation };

class WelfarePage : public XUIBase {
    DESCRIBED(WelfarePage, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void Destroy() override { UnRegisterEvent(); }

    void UpdateVip(); // the player has another level
    void RegisterEvent();
    void UnRegisterEvent() { m_listening.End(); }

    // What a cell says. Empty for what is only open or not, and for kinds that nobody knows.
    static std::string TextOf(const XCfgVipPrivilege& privilege, int level);

private:
    using Cells = std::vector<Ref<Sprite>>; // from level 1 on

    static int Levels();
    SceneObject* MakeCell(int level, SceneObject* parent, const Vector3& place) const;
    void InitTitle();
    void InitPrivilegeList();
    SceneObject* MakeBlankRow() const;
    static void Fill(const SceneObject& cell, const XCfgVipPrivilege& privilege, int level);
    void onUpdateVip(int, Arguments args);
    void OnClickCloseBtn(SceneObject*);

    Ref<SceneObject> m_vipItem, m_rowTemplate, m_title, m_separator, m_list, m_closeBtn;
    std::vector<Cells> m_welfareList;
    Listening m_listening;
};

} // namespace client

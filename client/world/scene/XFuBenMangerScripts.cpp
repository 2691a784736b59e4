// The same for scripts, which see rows of tables as XLuaRow.
#include "client/core/data/ListOrNone.h"
#include "client/items/ScriptRows.h"
#include "client/world/scene/XFuBenManger.h"

namespace client {

namespace {

using Row = std::shared_ptr<XLuaRow>;

template <class Table, class Rows>
std::vector<Row> ForScripts(Table& table, const Rows& rows) {
    std::vector<Row> seen;
    for (const auto* row : rows)
        seen.push_back(MakeScriptRow(table, row));
    return seen;
}

Value CopyOrNone(const XFuBenManger::FuBenFinishTime* time) {
    return time ? Value(*time) : Value();
}

constexpr auto dungeonsOf = [](int group) {
    return ListOrNone(ForScripts(XCfgFuBenMgr::SP(), XFuBenManger::GetFuBenConfList(group)));
};

} // namespace

NewDictionary XFuBenManger::ScriptGroups() {
    NewDictionary groups;
    XCfgFuBenGroupMgr& table = XCfgFuBenGroupMgr::SP();
    for (const XCfgFuBenGroup& row : table.Rows()) {
        int top = row.topGroupId();
        if (!groups.ContainsKey(top))
            groups.Add(top, ForScripts(table, GetFuBenGroupConfList(top)));
    }
    return groups;
}

DESCRIBE_ENUM(FubenState) {
    MEMBER(None);
    MEMBER(Begin);
    MEMBER(FinishButNotGetReward);
    MEMBER(GetReward);
    MEMBER(Leave);
    MEMBER(NotMessageBox);
}

DESCRIBE_ENUM(TeamMatchType) {
    MEMBER(DefaultType);
    MEMBER(isMatching);
    MEMBER(SuccessNotReady);
    MEMBER(SuccessReady);
}

DESCRIBE_ENUM(FubenCondType) {
    MEMBER(LevelCond);
    MEMBER(CircleCond);
    MEMBER(TaskID);
    MEMBER(Prop);
    MEMBER(VIP);
}

DESCRIBE(XFuBenManger::FuBenFinishTime) {
    FIELD(fubenId);
    FIELD(spendTime);
    FIELD(name);
    FIELD(finishTimes);
}

DESCRIBE(XFuBenManger::FubenPassResult) {
    FIELD(result);
    FIELD(lastTime);
    FIELD(curLevel);
    FIELD(lastLevel);
    FIELD(type);
    FIELD(fubenId);
}

DESCRIBE(XFuBenManger::FubenEncourge) {
    FIELD(index);
    FIELD(isTop);
}

DESCRIBE(XFuBenManger::TurnCardAward) {
    FIELD(bind);
    FIELD(count);
    FIELD(itemID);
    FIELD(strong);
    FIELD(type);
}

DESCRIBE(XFuBenManger) {
    METHOD(Sp);
    METHOD(Init);
    METHOD(Reset);
    FIELD(FubenId);
    METHOD(IsMeInFuben);
    FIELD(isInStaticScene);
    FIELD(LeftTime);
    METHOD(OnFubenEndTimeTip);
    METHOD(GetFightEncourgeGroupList);
    METHOD(SetFubenState);
    METHOD(GetCurFubenState);
    METHOD(SetFuBenFinishLeastTime);
    METHOD(SetFuBenMyFinishLeastTime);
    FIELD(m_isTeamMatching);
    METHOD(IsTeamMatch);
    FIELD(m_isMeInFuben);
    FIELD(m_taskLabel);
    FIELD(m_fightEncourgeGroupId);
    FIELD(m_isShowFakeFuben);
    METHOD(SetMeInFuben);
    METHOD(GetTaskText);
    METHOD(SetIsFakeFuben);
    METHOD(IsFakeFuben);
    METHOD(SetFubenPassResult);
    METHOD(GetFubenPassResult);
    self.Function("SetFightEncourgeGroupId", [](const std::vector<SFuBenFightEncourgeOpenResq::data_t>& data) {
        Sp().SetFightEncourgeGroupId(data);
    });
    self.Function("GetFuBenFinishLeastTime", [](int id) { return CopyOrNone(Sp().GetFuBenFinishLeastTime(id)); });
    self.Function("GetFuBenMyFinishLeastTime", [](int id) { return CopyOrNone(Sp().GetFuBenMyFinishLeastTime(id)); });

    self.Function("InitialFubenConfig", [] {}); // tables find their rows without it
    self.Function("GetFubenInfo", [](int id) { return MakeScriptRow(XCfgFuBenMgr::SP(), GetFubenInfo(id)); });
    self.Function("GetFuBenConf",
                  [](int group, int id) { return MakeScriptRow(XCfgFuBenMgr::SP(), GetFuBenConf(group, id)); });
    self.Function("GetFubenList", dungeonsOf);
    self.Function("GetFuBenConfList", dungeonsOf);
    self.Method<&XFuBenManger::ScriptGroups>("GetFubenGroupDic");
    self.Function("GetFubenGroup", [](int group) {
        XCfgFuBenGroupMgr& table = XCfgFuBenGroupMgr::SP();
        return MakeScriptRow(table, table.GetConfig(group));
    });
    self.Function("GetFuBenGroupConfList",
                  [](int top) { return ListOrNone(ForScripts(XCfgFuBenGroupMgr::SP(), GetFuBenGroupConfList(top))); });
    self.Function("GetFunbenCond", [](const Row& dungeon, FubenCondType condition) {
        return GetFunbenCond(RowOf(XCfgFuBenMgr::SP(), dungeon, "index"), condition);
    });
    self.Function("GetFunbenCondByFubenID", [](int id, FubenCondType condition) {
        return id > 0 ? GetFunbenCond(GetFubenInfo(id), condition) : 0; // some groups hold no dungeon
    });

    // What the progress of a dungeon looks like is the scripts' own business.
    self.Function("SendFubenProgress", [](Arguments) {});
    self.Function("SetFubenDefaultShow", [](int, int) {});
    self.Function("SetFuBenMyFinishLeastTime", [](int, int) {});
}

} // namespace client

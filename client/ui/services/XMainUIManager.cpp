/*
 * Chooses one row of the panel table for the current scene or special condition and copies it into
 * the public fields. The fields are filled before the events go out, because windows read them on
 * hearing those.
 */
#include "client/ui/services/XMainUIManager.h"

#include "client/core/ask/SidePanel.h"
#include "client/core/XEventManager.h"
#include "client/tables/ScriptRow.h"

namespace client {

void XMainUIManager::ReSetData(const XCfgPanelState* cfg) {
    if (!cfg)
        return;
    // Tabs that the row does not mention become 0 instead of keeping the last scene's state.
    for (size_t tab = 0; tab < m_btnStateArray.size(); ++tab)
        m_btnStateArray[tab] = tab < cfg->btnstate().size() ? cfg->btnstate()[tab] : 0;
    m_btnNameArray = {std::string(cfg->btnName0()), std::string(cfg->btnName1())};
    m_leaveBtnState = cfg->leaveBtnState();
    m_rightActivityPanelState = cfg->rightPanelState();
}

void XMainUIManager::ReSetScriptData(const std::shared_ptr<XLuaRow>& cfg) {
    ReSetData(RowOf(XCfgPanelStateMgr::SP(), cfg, "index"));
}

// A special condition outranks the scene. Without one, take rows for everywhere, for kind 3 and
// for scene 12: scene 12 gets the third, another scene of kind 3 the second. If no row fits, the
// fields stay as they were.
void XMainUIManager::ChangeScene(uint8_t sceneType, uint16_t sceneId) {
    SendEvent(EEvent::RestAutoFightState);
    const XCfgPanelState* chosen = nullptr;
    auto rows = XCfgPanelStateMgr::SP().Rows();
    for (const XCfgPanelState& row : rows) {
        if (curSpecialCond != NULLSPECIALCOND) {
            if (static_cast<int>(row.specialCond()) != curSpecialCond)
                continue;
            chosen = &row;
            break;
        }
        // The first row is for everywhere, a scene's own row is better than one for its kind.
        if (row.sceneId() == sceneId) {
            chosen = &row;
            break;
        }
        if (&row == &rows.front() || (row.sceneType() != 0 && row.sceneType() == sceneType))
            chosen = &row;
    }
    ReSetData(chosen);
    Tell();
    ask::updateSidePanel();
}

void XMainUIManager::Tell() {
    SendEvent(EEvent::Activity_LeaveBtnState_Change);
    SendEvent(EEvent::Activity_BtnState_Change);
}

// The condition is taken on only if a row has it, and then lasts through scene changes until it is
// reset.
void XMainUIManager::ActivitySpecialCond(int cond) {
    for (const XCfgPanelState& row : XCfgPanelStateMgr::SP().Rows()) {
        if (static_cast<int>(row.specialCond()) == cond) {
            curSpecialCond = cond;
            ReSetData(&row);
        }
    }
    Tell();
}

void XMainUIManager::ResetSpecialCondIfEuqal(int cond) {
    if (curSpecialCond == cond)
        Reset();
}

// Holds until the next row is copied in, which overwrites this field.
void XMainUIManager::ShowGoldPig() {
    m_rightActivityPanelState = 1;
    ask::updateSidePanel();
}

DESCRIBE(XMainUIManager) {
    METHOD(Sp);
    FIELD(m_btnStateArray);
    FIELD(m_btnNameArray);
    FIELD(m_leaveBtnState);
    FIELD(m_rightActivityPanelState);
    FIELD(m_ActivityPanelState);
    METHOD(ChangeScene);
    METHOD(ActivitySpecialCond);
    METHOD(ResetSpecialCondIfEuqal);
    METHOD(IsInCond);
    METHOD(Reset);
    METHOD(ShowGoldPig);
    self.Method<&XMainUIManager::ReSetScriptData>("ReSetData");
}

} // namespace client

// What the main screen shows besides the usual: it depends on the scene, and on things the player does. The windows
// read it when they hear Activity_BtnState_Change or Activity_LeaveBtnState_Change.
#pragma once

#include <array>
#include <string>

#include "client/core/Singleton.h"
#include "tables/XCfgPanelState.h"

namespace client {

class XMainUIManager : public XSingleton<XMainUIManager> {
    DESCRIBED(XMainUIManager, Object)

public:
    enum SpecialCond { HuSong = 1 }; // escorts somebody
    static constexpr int NULLSPECIALCOND = -1;

    // Of the tabs of quests and team.
    std::array<int, 2> m_btnStateArray{};
    std::array<std::string, 2> m_btnNameArray;
    int m_leaveBtnState = 0;
    int m_rightActivityPanelState = 0;
    int m_ActivityPanelState = 0; // written by the side panel itself

    void ChangeScene(uint8_t sceneType, uint16_t sceneId);
    void ActivitySpecialCond(int cond);
    void ResetSpecialCondIfEuqal(int cond);
    bool IsInCond(int cond) const { return curSpecialCond == cond; }
    void Reset() { curSpecialCond = NULLSPECIALCOND; }
    void ShowGoldPig();
    void ReSetData(const XCfgPanelState* cfg);
    void ReSetScriptData(const std::shared_ptr<XLuaRow>& cfg);

private:
    void Tell();

    int curSpecialCond = NULLSPECIALCOND;
};

} // namespace client

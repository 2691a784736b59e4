// The base of all window views: the component on a window's object. It comes when the window first opens and goes when
// it is destroyed. A view names its parts as CHILD fields in its description; Init has filled them when it returns.
//
//     bool XReadTip::Init() {
//         XUIBaseLogic::Init();
//         …
//
// Of the windows with the sorting order 16 only one is seen at a time.
#pragma once

#include <vector>

#include "client/script/LLuaBehaviourBase.h"

namespace client {

class XUIBaseLogic : public LLuaBehaviourBase {
    DESCRIBED(XUIBaseLogic, LLuaBehaviourBase)

public:
    static constexpr int conflictOrder = 16;

    Value CurIndex = -1; // what UI_Show brought along
    int CurPanel = 0;

    // Once, when the view is there and still hidden.
    bool Init() override;
    virtual void Show();
    virtual void Hide();
    virtual void Toggle();
    virtual void Reset() {}
    // The windows that go with this one, but for one of them.
    virtual void HideChildPanel(int panel);
    virtual void ShowData(Arguments args) {}

    // None, with an error line, when the window has no script.
    LLuaBehaviourInterface* GetLuaBehavior();

protected:
    std::vector<int> m_ChildPanelIdList; // windows that are hidden together with this one

private:
    void FitScreen();

    bool m_IsNeedCheckPanelConflict = false;
    bool needAdaptive = false; // it has a dark ground that reaches to the edges
    bool m_isHiding = false;

    static inline int m_CurShowPanelId = 0; // of the windows that only one at a time is seen of
};

} // namespace client

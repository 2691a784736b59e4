// Drives the points shop, a page of the treasure window.
#pragma once

#include "client/core/Listening.h"
#include "client/features/trade/score/XScorePageUI.h"
#include "client/ui/XUICtrlBase.h"

namespace client {

class XUTScorePage : public XUICtrlBase {
    DESCRIBED(XUTScorePage, XUICtrlBase)

public:
    explicit XUTScorePage(SceneObject* root) { LogicUI.OnCreate(root); }

    void OnShow() override;
    void OnHide() override;

private:
    void onClickTopPageBtn(int index) { LogicUI.SetCurrPage(index); }
    void onNewsUpdate() { LogicUI.UpdateNews(); }
    void OnMoneyChange();

    XScorePageUI LogicUI;
    Listening m_listening;
};

} // namespace client

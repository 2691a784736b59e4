// The announcements on the login screen: a small button, and the window that it opens, with their list and one of them.
#pragma once

#include <map>
#include <memory>

#include "client/login/news/NoticeBoard.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XNoticeUI : public XUIBaseLogic {
    DESCRIBED(XNoticeUI, XUIBaseLogic)

public:
    Ref<SceneObject> iconBtn, BigUI;

    bool Init() override;
    void InitData(std::shared_ptr<const NoticeBoard> board);
    void SetLabelPageIdx(int posIdx);
    // Opens the window.
    void ShowOut() { SetOpen(true); }
    // As a tap on the close button would. False when the window isn't open.
    bool Close();

private:
    void SetOpen(bool isOpen);
    void AddButton(int position, const std::string& label);
    void Light(int position, bool isLit);
    void OnClickIcon(SceneObject*);
    void OnClickClose(SceneObject*);
    void OnSwitchAccount(SceneObject*);

    Ref<Label> mLblTitle, mLblContent, mLblTime;
    Ref<ScrollView> m_scroll;
    Ref<SceneObject> m_exit, m_switchAccount, m_nothing, m_buttonModel;
    Ref<Grid> m_list;
    std::shared_ptr<const NoticeBoard> mDict;
    std::map<int, Ref<SceneObject>> mNoticeLabels; // the buttons by the positions of what they open
    int mPageIdx = -1;
};

} // namespace client

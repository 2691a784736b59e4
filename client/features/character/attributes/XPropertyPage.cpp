#include "client/features/character/attributes/XPropertyPage.h"

#include "client/core/ask/Functions.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Lessons.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/services/XIconTipManager.h"
#include "protocol/Misc.h"
#include "protocol/Misc2.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int pointsLesson = 14; // in the table GuideButton

} // namespace

void XPropertyPage::OnCreate(SceneObject* root) {
    XRolePage::OnCreate(root);
    UITools::SetLabels(root, {{"basicPanel/top/Label", 12984},
                              {"basicPanel/botton/Label", 12985},
                              {"basicPanel/slider/Label", 12983},
                              {"basicPanel/showDec/Label", 12986},
                              {"basicPanel/shijie/Label", 12994},
                              {"basicPanel/attrDecPanel/Label", 12986},
                              {"basicPanel/attrDecPanel/scroll/content/top/Label", 12984},
                              {"basicPanel/attrDecPanel/scroll/content/botton/Label", 12985},
                              {"basicPanel/shijiePanel/Label", 12994},
                              {"basicPanel/shijiePanel/Label1", 12995},
                              {"basicPanel/shijiePanel/sure/Label", 3000},
                              {"addattrPanel/top/Label", 12988},
                              {"addattrPanel/sure/value", 12989}});
    mBasePanel.OnCreate(basicPanel.Get());
    mAddPanel.OnCreate(addattrPanel.Get());

    showBaseTopButton = RolePropTopButton(showBaseBtn.Get(), 0);
    showBaseTopButton.SetLabelText(ask::text(12980));
    showAddTopButton = RolePropTopButton(showAddBtn.Get(), tagIconTip::enRolePropAdd);
    showAddTopButton.SetLabelText(ask::text(12981));
    Callback<void(SceneObject*)> add{this, &XPropertyPage::ClickAdd};
    OnTap(showBaseBtn, {this, &XPropertyPage::ClickBase});
    OnTap(showAddBtn, add);
    ask::registerGuideButton(pointsLesson, showAddBtn.Get(), add);
}

void XPropertyPage::Show() {
    XRolePage::Show();
    SetTopBtnState(std::exchange(opensAtPoints, false));
    Misc2Function::GetFightProp();
    MiscFunction::GetExtentProperty();
}

void XPropertyPage::AttrChanged(XDynamicAttrMgr& changes) {
    mBasePanel.AttrChanged(changes);
    mAddPanel.AttrChanged(changes);
}

void XPropertyPage::ClickAdd(SceneObject*) {
    if (ask::isFunctionOpen(EUIPanel::eRolePropAttAdd))
        SetTopBtnState(true);
    else
        ask::tellWhenFunctionOpens(EUIPanel::eRolePropAttAdd);
}

void XPropertyPage::SetTopBtnState(bool isAdding) {
    showBaseTopButton.SetChosen(!isAdding);
    showAddTopButton.SetChosen(isAdding);
    mBasePanel.SetShow(!isAdding);
    mAddPanel.SetShow(isAdding);
}

DESCRIBE(XPropertyPage) {
    FIELD(opensAtPoints);
    CHILD(basicPanel);
    CHILD(addattrPanel);
    CHILD(showBaseBtn).At("panel/topToggle/attr");
    CHILD(showAddBtn).At("panel/topToggle/addattr");
}

} // namespace client

// The attributes of the player: how strong he is, how far to the next level, and 16 lines of what he can do. Two panels
// open before them: what the lines mean, and how far the world has come.
#pragma once

#include "client/features/character/attributes/PropertyLines.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/ProgressBar.h"

namespace client {

class XPropertyDec : public XUIBase {
    DESCRIBED(XPropertyDec, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void Show() override;

private:
    void ClickClose(SceneObject*) { Hide(); }

    Ref<SceneObject> closeBtn, itemPre, mGrid1, mGrid2;
    PropertyLines m_lines;
};

class WorldLevel : public XUIBase {
    DESCRIBED(WorldLevel, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void Show() override;

    // By how much more the player learns while he is behind the world, in percent.
    static int GetWorldLevelRate(int worldLevel);

private:
    void ClickClose(SceneObject*) { Hide(); }

    Ref<SceneObject> closeBtn, sureBtn;
    Ref<Label> mCurLevel, mCurExp;
};

class XPropertyBasePage : public XUIBase {
    DESCRIBED(XPropertyBasePage, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void Show() override;
    void AttrChanged(XDynamicAttrMgr& changes);
    void FlashProperty();

private:
    void FlashFightValue();
    void ShowDec(SceneObject*) { propertyDec.Show(); }
    void ShowWorldLevel(SceneObject*);

    Ref<SceneObject> mProItem, mGrid1, mGrid2, showDecBtn, worldLevelBtn, decPanel, worldLevelPanel;
    Ref<Label> mFightValue, mExpLabel;
    Ref<ProgressBar> mExpSlider;
    PropertyLines m_lines;
    XPropertyDec propertyDec;
    WorldLevel worldLevel;
};

} // namespace client

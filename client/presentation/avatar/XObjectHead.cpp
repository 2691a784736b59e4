#include "client/presentation/avatar/XObjectHead.h"

#include "client/presentation/avatar/XObjectHalf.h"

namespace client {

bool XObjectHead::Init() {
    m_originalScale = Owner().LocalScale();
    return XUIBaseLogic::Init();
}

void XObjectHead::Show() {
    ShowParts(true);
}

void XObjectHead::Hide() {
    ShowParts(false);
}

// The board itself stays active, or it would no longer follow its head.
void XObjectHead::ShowParts(bool isShown) {
    m_isShown = isShown;
    for (SceneObject* part : Owner().Children())
        part->SetActive(isShown);
}

void XObjectHead::SetVisible(bool visible) {
    if (visible)
        Show();
    else
        Hide();
}

void XObjectHead::SetScale(float scale) {
    Owner().SetLocalScale(m_originalScale * scale);
}

bool XObjectHalf::Init() {
    m_originalScale = Owner().LocalScale();
    return XUIBaseLogic::Init();
}

DESCRIBE(XObjectHead) {
    FIELD(KinderIndex);
    METHOD(SetVisible);
    METHOD(SetScale);
}

DESCRIBE(XObjectHalf) {
    METHOD(SetScale);
}

DESCRIBE_ENUM(EFlyStringType) {
    MEMBER(eLostHp);
    MEMBER(eLostHpMyself);
    MEMBER(eAddHp);
    MEMBER(eMp);
    MEMBER(eCritial);
    MEMBER(eCritial2);
    MEMBER(eCount);
}

DESCRIBE_ENUM(HeadNameType) {
    MEMBER(enGuild);
    MEMBER(enAchieve);
    MEMBER(enTitle);
    MEMBER(enCount);
}

DESCRIBE_ENUM(EObjectHalfHintType) {
    MEMBER(eHalfHint_Up);
    MEMBER(eHalfHint_Down);
    MEMBER(eHalfHint_Count);
}

} // namespace client

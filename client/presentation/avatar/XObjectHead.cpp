/*
 * Decides which parts of a board are seen by switching the children of its object. Two things
 * count for a child: whether the board is shown at all, and whether the child is on the list of
 * hidden parts. ShowParts and ShowPart both combine the two, so they may be called in either
 * order. Init has to run before SetScale, which multiplies the size that Init took.
 */
#include "client/presentation/avatar/XObjectHead.h"

#include "client/presentation/avatar/XObjectHalf.h"

namespace client {

bool XObjectHead::Init() {
    m_originalScale = Owner().LocalScale();
    // This empties only the list; a part hidden for the last owner becomes active again with the
    // next Show.
    m_hiddenParts.clear();
    XUIBaseLogic::Init();
    if (HeadName)
        HeadName->SetText(""); // it may have stood over somebody else
    return true;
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
    // Only direct children are compared with the list, so ShowPart has to be given one of those.
    for (SceneObject* part : Owner().Children())
        part->SetActive(isShown && std::ranges::find(m_hiddenParts, part) == m_hiddenParts.end());
}

void XObjectHead::ShowPart(SceneObject* part, bool isShown) {
    if (!part)
        return;
    // Erased before it may be added, so that hiding a part twice leaves one entry.
    std::erase(m_hiddenParts, part);
    if (!isShown)
        m_hiddenParts.push_back(part);
    // While the board is hidden, a part that is allowed again stays inactive until Show.
    part->SetActive(isShown && m_isShown);
}

void XObjectHead::SetVisible(bool visible) {
    if (visible)
        Show();
    else
        Hide();
}

void XObjectHead::SetName(const std::string& name, uint64_t, int) {
    if (HeadName && !name.empty())
        HeadName->SetText(name);
}

void XObjectHead::ShowName(bool isShown) {
    if (HeadName)
        ShowPart(&HeadName->Owner(), isShown);
}

void XObjectHead::SetScale(float scale) {
    // Counted from the original size, so calls do not pile up: 2 and then 0.5 gives half the
    // original.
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

DESCRIBE_ENUM(MonsterFlyStringType) {
    MEMBER(eLostHp);
    MEMBER(eCritial);
    MEMBER(eContinue);
    MEMBER(ePetHurt);
}

DESCRIBE_ENUM(tagDropFlyType) {
    MEMBER(NONE);
    MEMBER(tagDropFlyType1);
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

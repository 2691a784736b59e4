// Slots of what the player owns: in his bag, in his bank, and on him.
#pragma once

#include "client/slots/XBaseActionIcon.h"

namespace client {

// Of a tap, the tip comes a little later: a second tap calls it off and means more.
class TapOrTwo {
public:
    // Whether it is the second one.
    bool IsSecond(XBaseActionIcon& slot);

private:
    static Routine ShowTipLater(Ref<XBaseActionIcon> slot);

    RoutineHandle m_tip;
};

// Two taps put the thing into the bank, as does carrying it there; closed cells can be opened.
class XBagActionIcon : public XBaseActionIcon {
    DESCRIBED(XBagActionIcon, XBaseActionIcon)

public:
    void ClickIcon(SceneObject* icon) override;
    void DbClickIcon(SceneObject* icon) override; // uses it
    void DropIcon(SceneObject* icon, SceneObject* dragged) override;
    void OnStartDragIcon(SceneObject*, const Vector2&) override {}
    void SetSprite(const XActionIcon::Look& look) override; // without the strengthening level

private:
    TapOrTwo DoubleClickDeny;
};

// The same the other way.
class XBankActionIcon : public XBaseActionIcon {
    DESCRIBED(XBankActionIcon, XBaseActionIcon)

public:
    void ClickIcon(SceneObject* icon) override;
    void DropIcon(SceneObject* icon, SceneObject* dragged) override;
    void OnStartDragIcon(SceneObject*, const Vector2&) override {}

private:
    TapOrTwo DoubleClick;
};

// What somebody wears.
class XRoleActionIcon : public XBaseActionIcon {
    DESCRIBED(XRoleActionIcon, XBaseActionIcon)

public:
    void ClickIcon(SceneObject* icon) override;
    void SetSprite(const XActionIcon::Look& look) override; // without the strengthening level
};

} // namespace client

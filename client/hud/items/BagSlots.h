// Slots of what the player owns: in his bag, in his bank, and on him.
#pragma once

#include "client/core/Question.h"
#include "client/hud/items/XBaseActionIcon.h"

namespace client {

namespace ask {
// Goods and what was sold, dropped on a cell of the bag.
inline constinit Question<void(int item, int bagCell, ActionIcon_Type shop)> buyIntoCell{"buyIntoCell"};
inline constinit Question<void(int sold, int bagCell)> buyBackIntoCell{"buyBackIntoCell"};
// In the treasure hunt's storehouse; none for an empty place.
inline constinit Question<std::shared_ptr<XUserItem>(int place)> huntedItem{"huntedItem"};
// False while the character window shows a page that isn't about the player's things.
inline constinit Question<bool()> isAtBagPage{"isAtBagPage", [] { return true; }};
} // namespace ask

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

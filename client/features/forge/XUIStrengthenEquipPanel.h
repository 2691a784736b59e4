// What the list of gear beside the forge's pages is made of. XUTStrengthenEquipPanel fills it.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "client/features/forge/TurningRings.h"
#include "client/presentation/effects/WidgetEffect.h"
#include "client/slots/XActionIcon.h"
#include "client/ui/XUIBase.h"

namespace client {

// The mark of one socket.
class jewelIcon : public XUIItemBase {
    DESCRIBED(jewelIcon, XUIItemBase)

public:
    void initUI(SceneObject* mark) override;
    void ShowGem(const std::string& picture);
    void ShowEmpty(bool isLocked);

private:
    Ref<Sprite> _icon, _lock, _bg;
};

class XEquipItemCell : public XUIBase {
    DESCRIBED(XEquipItemCell, XUIBase)

public:
    static constexpr size_t jewelCount = 4;

    void OnCreate(SceneObject* root) override;
    SceneObject* Root() const { return m_root.Get(); }
    // Nothing but the name of a part that he doesn't wear.
    void ShowMissing(const std::string& part);
    void SetSecondLine(const std::string& text, const Color& color, bool isLocked);
    // In place of the two lines, for gems and suits.
    void ShowBlock(const std::string& name, const std::string& below, const std::string& suit);

    Ref<XActionIcon> ActionIcon;
    Ref<Label> NameLab, Item_Name2; // the first line, and the second one: a condition or a state
    Ref<SceneObject> SelectImg, LockSprite, flag;
    // Of the pages for gems and suits, in place of the two lines.
    Ref<SceneObject> suitShowObj, jewelListObj;
    Ref<Label> sName, sWeartipLab, sSuitTypeLab;
    std::array<jewelIcon, jewelCount> jewelList;

private:
    float m_firstLineHeight = 0;
};

class XUIStrengthenEquipPanel : public XUIBase {
    DESCRIBED(XUIStrengthenEquipPanel, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void CreateEquipItemCell(size_t count); // makes and destroys cells until there are so many
    void ClickEquipItem(SceneObject*);
    void ShowRings(bool isShown); // and the glow behind them

    Ref<SceneObject> CellRoot, Content, ScrollView, CommonPanel, midRound, effectObj;
    Ref<SceneObject> nothing; // says so where a page would tell about a piece
    TurningRings rings;
    std::vector<std::unique_ptr<XEquipItemCell>> mEquipList;

private:
    WidgetEffect m_StartEffect{11}; // a glow behind the rings
};

} // namespace client

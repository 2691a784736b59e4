// Another player as he can be looked at: who he is, what he wears, himself, and what one can do with him.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/slots/XActionIcon.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/TextureWidget.h"

namespace client {

class XPlayerListUI : public XUIBaseLogic {
    DESCRIBED(XPlayerListUI, XUIBaseLogic)

public:
    // Two columns of six, and four that lie on a page of their own.
    static constexpr int columnCells = 6, equipCells = 16, legendCells = 10;

    bool Init() override;
    void Show() override;

    void SetName(const std::string& name);
    void SetHead(uint32_t iconId); // 0 keeps the last one
    void SetLevel(int level, int nCircle);
    void SetJob(const std::string& job);
    void SetGuild(const std::string& guildName);
    void SetFightPower(uint32_t power);
    void SetVipLevel(int vipLevel);
    // An empty cell shows what belongs there.
    void SetEquip(int cell, bool isWorn);
    XActionIcon* Icon(int cell) const { return EquipItemList[static_cast<size_t>(cell)].Get(); }

    Ref<SceneObject> ModelPanel; // a finger on it turns him
    Ref<TextureWidget> ModelTexture;

private:
    void WriteTexts();
    void MakeButtons();
    void MakeCells();
    void MakeCell(int cell, const SceneObject* model, SceneObject* parent);
    void MakeLegendCells();
    void ShowColumns(bool isShown);

    void onClickPlayerListBtn(SceneObject* button);
    void onHoverPlayerListBtn(SceneObject* button, bool isOver);
    void onClickCloseBtn(SceneObject*);
    void onClickSwitchBtn(SceneObject*);
    void onClicklegendBtn(SceneObject*);

    Ref<Label> PlayerName, nameLabel, FightPower, levelLabel, jobLabel, groupLabel;
    Ref<Sprite> headSprite, vipSprite, SpcialSprite, legendSprite;
    Ref<SceneObject> LeftBgItem, LeftGrid, RightBgItem, RightGrid, EquipIcon, LegendEquipCell, Legendnode;
    Ref<SceneObject> spcialEqu, legendEquip, BtnItem, BtnGrid, Select, CloseBtn, SpcialBtn, legendBtn;
    Ref<TextureWidget> m_ground;
    std::vector<Ref<SceneObject>> m_PlayListBtn;
    std::array<Ref<XActionIcon>, equipCells> EquipItemList;
};

} // namespace client

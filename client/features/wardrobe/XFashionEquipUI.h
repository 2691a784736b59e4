// The page of the wardrobe: the three looks that the player wears, how far his wardrobe has come, and whether others
// see it. Its list of looks and the panel for deposits open from here.
#pragma once

#include <array>
#include <optional>

#include "client/features/character/RolePages.h"
#include "client/features/wardrobe/FashionListPanel.h"
#include "client/features/wardrobe/XFashionStoreUI.h"
#include "engine/widgets/inputs/Toggle.h"
#include "engine/widgets/ProgressBar.h"

namespace client {

class XFashionEquipUI : public XRolePage {
    DESCRIBED(XFashionEquipUI, XRolePage)

public:
    static constexpr int LabelArraySize = 5; // attributes of a level

    void OnCreate(SceneObject* root) override;
    void Show() override;
    void Hide() override;
    void ShowMove() override;

    // Writes what such attributes are worth to the player's class.
    void SetFightPower(const std::string& name, const std::vector<int>& types, const std::vector<float>& values);

private:
    void MakeWornCells();
    void RefreshEquipShow();
    void OnClickMainUIFashionItem(int kind);

    void OnMoneyChange(int, Arguments args);
    void SetFashionCabinetShow();
    static int GetAlmirahLevel(int kind);

    void CheckRed();
    void RefreshMirachList();
    void OnCheckStateChange(Toggle*, bool isShown);
    void OnClickFashionListBtn(SceneObject*);
    void OnClickPutIn(SceneObject*);

    Ref<SceneObject> m_fashionEquipCell, m_preputinItemGrid, FashionListPanelRoot, m_storeRoot;
    Ref<SceneObject> m_putinbtn, m_fashionListBtn, m_putinbtnRedPoint, m_fashionListRedPoint;
    Ref<TextureWidget> m_legendSprite;
    Ref<Toggle> m_isShowCheck;
    Ref<Label> m_titleLabel, m_progressLabel, m_fightPowerLabel;
    Ref<ProgressBar> m_sliderProgress;
    std::array<Ref<Label>, LabelArraySize> m_LabelArray;
    std::array<Ref<XActionIcon>, Looks::KindCount> FashionEquipCells;

    FashionListPanel m_list;
    XFashionStoreUI m_fashionStoreUI;
    std::optional<int> OldLelevel; // that was shown last, since the page came
    Listening m_listening;         // while it is seen
};

} // namespace client

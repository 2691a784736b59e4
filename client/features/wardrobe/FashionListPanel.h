// All looks that the player's class can wear, under a tab for each kind, and a figure that tries them on. The button
// takes the chosen one on or off.
#pragma once

#include <array>
#include <memory>

#include "client/features/character/RolePreview.h"
#include "client/features/wardrobe/FashionListItem.h"
#include "engine/widgets/lists/ScrollView.h"

namespace client {

class FashionListPanel : public XUIBase {
    DESCRIBED(FashionListPanel, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void Show() override; // at the clothes, with nothing tried on
    void Hide() override;
    bool IsOpen() const { return m_root && m_root->IsActive(); }
    // The page comes or goes, while the panel stays open or closed.
    void Begin();
    void End() { m_preview.End(); }

    void RefreshMirachList(); // the server has told what he owns now
    // The tabs' red dots. Whether there are any.
    bool CheckRed();
    // The figure with these models instead of the chosen ones; 0 leaves those.
    void UpdateUIModel(uint32_t modelId, uint32_t weaponId, uint32_t secondweaponId);

private:
    struct Tab {
        int kind;
        Ref<SceneObject> cell, selected, redPoint;
    };

    void SetFashionListItemType();
    void OnClickEquipItem(int kind);
    void InitScroll();
    void MatchCount(size_t count);

    void OnClickItem(FashionListItem* item);
    void ShowChoice();
    void SetSaveBtnState(bool isOn);
    FashionListItem* ChosenItem() const;
    void OnClickSaveBtn(SceneObject*);
    void OnClickLookUpBtn(SceneObject*);
    void OnClickClose(SceneObject*) { Hide(); }

    Ref<SceneObject> m_closeBtn, m_fashionTypeCell, m_fashiontypeItemGrid, m_equipCell, m_equipGrid;
    Ref<SceneObject> ModelPanel, m_lookUpBtn;
    Ref<ScrollView> m_scroll;
    Ref<Label> RoleName, m_saveLabel, m_lookUpLabel, m_myFashionLabel;
    Ref<TextureWidget> ModelTexture;
    Ref<Sprite> m_saveBtn;

    std::vector<Tab> m_tabs;
    std::vector<std::unique_ptr<FashionListItem>> fashionShowList;
    int m_isSelectType = Looks::Clothes;               // whose tab is open
    std::array<uint32_t, Looks::KindCount> m_chosen{}; // tried on, by the kind; 0 is what he has
    bool m_isSaveItem = true;                          // the button takes it on
    bool isClickTakeOff = false;                       // with the server's answer, nothing is chosen any more
    RolePreview m_preview{{.size = 1.85f, .feet = 1.4f}};
};

} // namespace client

// Where the player chooses whom he plays, or makes somebody new. It turns touches into events and shows what
// XUTChooseCharacter decides. The list of characters is bent: what scrolls by swings out to the right in the middle.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/inputs/ScrollBar.h"
#include "engine/widgets/inputs/TextInput.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

// The parts of a character in the list, or of a class. Those behind a 2 show while it isn't the chosen one.
class XChooseCharacterGrid : public Component {
    DESCRIBED(XChooseCharacterGrid, Component)

public:
    Ref<Sprite> touxiang, touxiang2;
    Ref<Sprite> BackGround;
    Ref<Label> VocationName;
    Ref<Sprite> AddImage;
    Ref<engine::Button> ImageBtn, deletebtn;
    Ref<Label> RoleLevel, RoleName, RoleLevel2, RoleName2;
    Ref<SceneObject> CreateLabel, RoleInfoObj, CircleIcon, CircleIcon2;
};

class XChooseCharacterUI : public XUIBaseLogic {
    DESCRIBED(XChooseCharacterUI, XUIBaseLogic)

public:
    bool Init() override;
    void Show() override;
    void Hide() override;
    void OnFrame() override;

    // --- The list; a slot that isn't there is passed over ---
    void ResetChooesChar(int count); // three at least
    void SetRoleName(int slot, const std::string& text);
    void SetRoleLevel(int slot, const std::string& text);
    void SetCircleIcon(int slot, bool isShown);
    // Without an image, the sign of an empty slot shows.
    void SetCharacterHeadImage(int slot, int job, const std::string& imageName, bool isCreate);
    void SetShowCreateLabel(int slot, bool isShown);
    void SetDelBtnShow(int selected);
    void SetSelectedCharacterName(const std::string& text);
    // Chooses the slot a moment later, when the window stands.
    void InvokeEvent(int slot);

    // --- The class; `job` counts from 1 ---
    void SetVocationName(const std::string& text);
    void SetVocationDescription(const std::string& text);
    void SetVocationIcon(int job);
    void ShowDetailJobIcon(int job);
    void SelectClass(const std::string& number); // from 0 on
    void OnHideMyDetail(bool isShown);

    // --- Pages ---
    void ShowChooseCharacterUI();
    void ShowCreateCharacterUI();
    void ShowDeleteCharacterUI(const std::string& name, const std::string& race, int level, bool isShown);

    void SetRandomName(const std::string& name);
    std::string GetRandomName() const;
    void SetRandomNameBtnIsEnabled(bool isEnabled);
    void SetEnterGameBtnIsEnabled(bool isEnabled);

private:
    XChooseCharacterGrid* GridAt(int slot) const;
    void AddSlot();
    void LayOut();
    void InitClasses();
    void ShowPage(SceneObject& page);
    void PopUp(const std::string& text);

    void OnPressEnter(SceneObject* button, bool isPressed);
    void OnPressRandomName(SceneObject* button, bool isPressed);
    void OnClickSlot(SceneObject* slot);
    void OnClickDelete(SceneObject* button);
    void OnClickClass(SceneObject* button);
    void OnClickBack(SceneObject* button);
    void OnDragFigure(SceneObject* surface, Vector2 movement);
    void OnScroll(float value);
    void ChooseSlot();

    std::vector<Ref<XChooseCharacterGrid>> chooseList;
    std::vector<Ref<XChooseCharacterGrid>> CreateCharacterGrids;
    Ref<SceneObject> m_goCurrentUI;
    int m_CurrIndex = 0;
    float scrollViewPosY = 0; // at the last layout
    bool IsClicked = true;    // the detail page may move; not at once after the window was hidden
    bool m_isDetailIn = false;
    std::string m_class; // as its button is named

    Ref<SceneObject> ChoosePage, CreatePage, DeletePage, Detail;
    Ref<Label> VocationName, VocationDescription;
    Ref<Sprite> VocationIcon;
    std::array<Ref<Sprite>, 3> detailIcons;
    std::array<Ref<Sprite>, 3> propertyTag;
    Ref<engine::Button> ChooseEnter, CreateEnter, RandomBtn, BackBtn;
    Ref<TextInput> NameInput;
    Ref<SceneObject> RandomName, PopText, CharacterNameUI;
    Ref<Label> PlayerName;
    Ref<ScrollView> Charactors;
    Ref<SceneObject> Content, SlotTemplate, UpArrow, DownArrow;
    Ref<ProgressBar> ScrollValue;
};

} // namespace client

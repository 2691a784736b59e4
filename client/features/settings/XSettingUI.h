// The settings window. Its pages are named in XSettingUIPages.cpp, its boxes and sliders in XSettingUIValues.cpp; what
// a template lacks is left out. Windows of scripts join as pages by a row in the table XCfgLuaBtnEvent.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "client/features/guild/CheckItem.h"
#include "client/features/settings/XSettingManager.h"
#include "client/ui/widgets/PopupList.h"
#include "client/ui/widgets/SliderInfoUI.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/inputs/TextInput.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/TextureWidget.h"

namespace client {

class XSettingUI : public XUIBaseLogic {
    DESCRIBED(XSettingUI, XUIBaseLogic)

public:
    // A box, by the number of its setting.
    class CheckItem {
    public:
        CheckItem(int index, SceneObject& box);

        // Shows it, and has it act.
        void SetCheckFlag(bool isCheck);
        bool IsCheck() const { return m_isCheck; }
        CheckFlag Flag() const { return static_cast<CheckFlag>(m_index); }

    private:
        int m_index;
        Ref<SceneObject> m_checkTrans, m_mark;
        bool m_isCheck = false;
    };

    bool Init() override;
    void Show() override;

    void SetLabel();
    void InitialPageBtn();
    // A window that had come as a page was closed: the first page returns.
    void ReturnFrom(int panel);

    // --- Values ---
    void InitialCheckItem();
    void AddCheckItem(int index, SceneObject* box);
    void InitialSlider();
    // As the settings have them now.
    void ResetCheckFlag();
    void ResetSliderValue();

    // --- The account ---
    void ShowMessageBox(SceneObject* button);
    void OnClickConfirm(SceneObject*);
    void OnClickSwitchAccount(SceneObject*);
    void OnClickQuitGame(SceneObject*);
    // He does nothing by himself any more.
    void StopActorRun();

    // --- Suggestions ---
    void OnClickbtnSub(SceneObject*);
    void SubBack(); // the server has taken it

    void SetActorInfo() {}

private:
    struct Page {
        Ref<SceneObject> button;
        Ref<SceneObject> page; // none for a window of its own
        int panel = 0;         // the number of that
    };
    // With its buttons, which stand beside it.
    struct SettingSlider {
        Ref<SliderInfoUI> info;
        Ref<Slider> slider;
        Ref<SceneObject> addBtn, delBtn;
    };

    void AddPage(std::string_view name);
    void AddWindowPages();
    void OnClickPage(SceneObject* button);
    void OnClickClose(SceneObject*);
    void ShowEdition();
    void OnClickCheck(int index);
    void AddSlider(const char* name, SettingFlag flag, SettingItemClass kind);
    void OnPressOperate(SceneObject* button, bool isPressed);
    void ShowSliderValue(const SettingSlider& slider);
    void StoreSlider(const SettingSlider& slider);
    void InitAccountBtn();
    void InitFeedback();
    void InitGalvessaBtn();
    void OnPressGalvessaBtn(SceneObject* button, bool isPressed);

    std::vector<Page> m_pages; // as their buttons stand
    Ref<SceneObject> m_basicBtn, m_chosenBtn;
    std::map<int, std::unique_ptr<CheckItem>> m_checkDic;
    std::vector<SettingSlider> m_sliderList;
    Ref<PopupList> m_popList;

    Ref<Button> m_chooseRoleBtn, m_changeServerBtn, m_quitBtn, m_reAcountBtn, m_resetBtn;
    Ref<SceneObject> m_closeBtn, saveClickBtn; // the latter has asked its question last

    Ref<TextInput> titleInput, contentInput;
    Ref<TextureWidget> m_feedbackGround;
    Ref<SceneObject> m_submitBtn;

    Ref<SceneObject> m_personBtn, m_activity_1, m_activity_2; // the publisher's
};

} // namespace client

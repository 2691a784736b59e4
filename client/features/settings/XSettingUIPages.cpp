// The pages of the settings, and the buttons that lead to them.
#include <optional>

#include "client/core/ask/GameText.h"
#include "client/core/XEventManager.h"
#include "client/features/settings/XSettingUI.h"
#include "client/script/LuaCalls.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/Sprite.h"
#include "tables/XCfgLuaBtnEvent.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr std::string_view names[] = {"basic", "pickup", "protect", "shortcutkey", "fankui", "Galvessa"};
constexpr std::string_view pageWithSliders = "protect-btn";
constexpr int workbench = 61100;

// The table has the word itself, or the number of a text, which comes in the player's language.
std::string WordOf(const XCfgLuaBtnEvent& button) {
    std::optional<int> text = ParseNumber<int>(button.btnName());
    return text ? ask::text(*text) : std::string(button.btnName());
}

} // namespace

void XSettingUI::InitialPageBtn() {
    for (std::string_view name : names)
        AddPage(name);
    if (m_basicBtn)
        AddWindowPages();
}

void XSettingUI::AddPage(std::string_view name) {
    SceneObject* button = Owner().Find("setting-bg/Grid/" + std::string(name) + "-btn");
    SceneObject* page = Owner().Find("setting-bg/" + std::string(name) + "-page");
    if (!button || !page)
        return;
    m_pages.push_back({button, page});
    OnTap(button, {this, [this](SceneObject* clicked) {
                       OnClickPage(clicked);
                       HideChildPanel(0);
                   }});
    if (name == names[0])
        m_basicBtn = button;
}

void XSettingUI::AddWindowPages() {
    SceneObject* list = m_basicBtn->Parent();
    bool isForDeveloper = lua::AllowsDeveloperCommands();
    for (const XCfgLuaBtnEvent& row : XCfgLuaBtnEventMgr::SP().Rows()) {
        if (row.panelId() != EUIPanel::eSettingUI || (row.param() == workbench && !isForDeveloper))
            continue;
        SceneObject* button = XUtil::Instantiate(m_basicBtn.Get(), list);
        button->SetName(std::string(row.btnTag()));
        Write(button, "Label", WordOf(row));
        m_pages.push_back({button, nullptr, row.param()});
        m_ChildPanelIdList.push_back(row.param());
        OnTap(button, {this, [this, event = row.eventId(), panel = row.param()](SceneObject* clicked) {
                           OnClickPage(clicked);
                           HideChildPanel(panel);
                           SendEvent(event, panel);
                       }});
    }
    if (auto* grid = list->GetComponent<Grid>())
        grid->RepositionLater();
}

void XSettingUI::OnClickPage(SceneObject* clicked) {
    m_chosenBtn = clicked;
    for (const Page& page : m_pages) {
        bool isChosen = page.button.Get() == clicked;
        if (auto* sprite = page.button ? page.button->GetComponent<Sprite>() : nullptr) {
            sprite->SetPictureName(isChosen ? "TitleSelec" : "TitleNormal");
            sprite->TakeOwnSize();
        }
        SetShown(page.page, isChosen);
    }
    if (clicked && clicked->Name() == pageWithSliders) {
        for (const SettingSlider& slider : m_sliderList)
            slider.info->Refresh();
    }
    if (m_popList)
        m_popList->Close();
}

void XSettingUI::ReturnFrom(int panel) {
    auto isLeft = [&](const Page& page) { return page.panel == panel && page.button && page.button == m_chosenBtn; };
    if (panel != 0 && std::ranges::any_of(m_pages, isLeft))
        OnClickPage(m_basicBtn.Get());
}

} // namespace client

/*
 * Turns a line of text into tabs with labels, makes a button for each, and keeps track of which
 * tab and label are chosen. Create must come first; it lights nothing, so the owner follows it
 * with Choose or ChooseClass. A tap only reports its place through the callback and changes no
 * choice by itself. The tab buttons are made once, while ShowLabels uses the label buttons again
 * for each tab and makes more when a tab needs them.
 */
#include "client/features/trade/mall/MallTabs.h"

#include <algorithm>

#include "client/core/XComponentUtil.h"
#include "client/ui/Parts.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

namespace {

struct Look {
    const char* picture;
    Color letters;
    bool hasGradient = false;
};
constexpr Look chosenTab{"selected_button", {1, 1, 1, 1}, true};
constexpr Look otherTab{"no_select", {0.6509804f, 0.5686275f, 0.40784314f, 1}};
constexpr Look chosenLabel{"common_btn_normal", {0.9843137f, 0.9529412f, 0.92941177f, 1}};
constexpr Look otherLabel{"common_btn_gray", {0.85882354f, 0.8f, 0.7529412f, 1}};

// A missing button, sprite or name is passed over, so callers can hand in whatever the list of
// buttons holds.
void SetLook(SceneObject* button, const Look& look) {
    if (!button)
        return;
    if (auto* sprite = button->GetComponent<Sprite>())
        sprite->SetPictureName(look.picture);
    if (auto* name = XComponentUtil::FindChildComponent<Label>(button, "Name")) {
        name->SetColor(look.letters);
        name->SetGradient(look.hasGradient);
    }
}

void Reposition(SceneObject* list) {
    if (auto* grid = list ? list->GetComponentBelow<Layout>(true) : nullptr)
        grid->Reposition();
}

} // namespace

std::vector<MallTab> MallTab::Parse(std::string_view text) {
    std::vector<MallTab> tabs;
    for (std::string_view entry : SplitAt(text, ".")) {
        // "VIP:Gifts-6" gives the tab VIP with one label of class 6. Without a colon the tab is
        // kept with no labels.
        std::vector<std::string_view> parts = SplitAt(entry, ":");
        MallTab& tab = tabs.emplace_back(MallTab{std::string(parts[0]), {}});
        if (parts.size() < 2)
            continue;
        for (std::string_view label : SplitAt(parts[1], ",")) {
            std::vector<std::string_view> pair = SplitAt(label, "-");
            // A label without a number after the dash is dropped, and the labels after it move up
            // one place.
            std::optional<int> classType = pair.size() < 2 ? std::nullopt : ParseNumber<int>(pair[1]);
            if (classType)
                tab.labels.push_back({std::string(pair[0]), *classType});
        }
    }
    return tabs;
}

void MallTabs::Create(std::vector<MallTab> tabs, SceneObject* tabList, SceneObject* labelList, const Tap& onTab,
                      const Tap& onLabel) {
    m_tabs = std::move(tabs);
    m_tabList = tabList;
    m_labelList = labelList;
    m_onTab = onTab;
    m_onLabel = onLabel;
    for (size_t i = 0; i < m_tabs.size(); ++i) {
        SceneObject* button = ButtonAt(right_bt_go, tabList, i, m_onTab);
        Write(button, "Name", m_tabs[i].name);
        SetLook(button, otherTab);
        SetShown(XComponentUtil::Find(button, "iconTag"), false);
    }
    Reposition(tabList);
}

// Gives the button at this place and makes it if it is the next one. Places must be asked for in
// order, since one call adds at most one button.
SceneObject* MallTabs::ButtonAt(Buttons& buttons, SceneObject* list, size_t place, const Tap& onTap) {
    if (place < buttons.size())
        return buttons[place].Get();
    SceneObject* first = buttons.empty() ? XComponentUtil::Find(list, "Item") : buttons[0].Get();
    SceneObject* button = buttons.empty() || !first ? first : Copy(*first, first->Parent());
    // Stored even when it is null, so that the index of a button stays equal to its place.
    buttons.push_back(button);
    if (!button)
        return nullptr;
    if (place > 0)
        button->SetName(first->Name() + std::to_string(place));
    button->SetActive(true);
    // The tap carries the place, not a class, so a label button still works after another tab has
    // taken it over.
    auto number = static_cast<int>(place);
    OnTap(button, [onTap, number] { onTap(number); });
    return button;
}

std::optional<int> MallTabs::ClassType() const {
    // The last test also covers a tab without labels, where Choose has set the label to 0.
    if (m_tab < 0 || m_label < 0 || m_label >= static_cast<int>(m_tabs[static_cast<size_t>(m_tab)].labels.size()))
        return std::nullopt;
    return m_tabs[static_cast<size_t>(m_tab)].labels[static_cast<size_t>(m_label)].classType;
}

bool MallTabs::Choose(int tab, int label) {
    if (tab < 0 || tab >= static_cast<int>(m_tabs.size()))
        return false;
    auto count = static_cast<int>(m_tabs[static_cast<size_t>(tab)].labels.size());
    // A tab without labels accepts label 0, or it could never be chosen. With three labels, 0 to 2
    // are accepted.
    if (label < 0 || label >= std::max(count, 1))
        return false;
    // Stores the new tab and tells whether it differs from the old one. Tapping another label of
    // the same tab then leaves the tabs and the label buttons alone.
    bool isOtherTab = std::exchange(m_tab, tab) != tab;
    m_label = label;
    for (size_t i = 0; isOtherTab && i < right_bt_go.size(); ++i)
        SetLook(right_bt_go[i].Get(), static_cast<int>(i) == tab ? chosenTab : otherTab);
    if (isOtherTab)
        ShowLabels();
    // After ShowLabels, because that may just have added buttons which need their look as well.
    for (size_t i = 0; i < left_top_bt_go.size(); ++i)
        SetLook(left_top_bt_go[i].Get(), static_cast<int>(i) == label ? chosenLabel : otherLabel);
    return true;
}

void MallTabs::ShowLabels() {
    const std::vector<MallTab::Label>& labels = m_tabs[static_cast<size_t>(m_tab)].labels;
    SetShown(m_labelList, labels.size() > 1);
    if (labels.size() < 2)
        return;
    // Runs over the labels and the buttons, whichever are more. Going from a tab with 5 labels to
    // one with 2 switches off the buttons at places 2 to 4.
    for (size_t i = 0; i < std::max(labels.size(), left_top_bt_go.size()); ++i) {
        SceneObject* button = ButtonAt(left_top_bt_go, m_labelList.Get(), i, m_onLabel);
        if (!button)
            continue;
        button->SetActive(i < labels.size());
        if (i >= labels.size())
            continue;
        Write(button, "Name", labels[i].name);
        button->SetName(std::to_string(labels[i].classType));
    }
    Reposition(m_labelList.Get());
}

bool MallTabs::ChooseClass(int classType) {
    // The present choice stays if it already has this class, even when an earlier tab has it too.
    // Otherwise the first tab with the class is taken.
    if (ClassType() == classType)
        return true;
    for (size_t tab = 0; tab < m_tabs.size(); ++tab) {
        const std::vector<MallTab::Label>& labels = m_tabs[tab].labels;
        auto label = std::ranges::find(labels, classType, &MallTab::Label::classType);
        if (label != labels.end())
            return Choose(static_cast<int>(tab), static_cast<int>(label - labels.begin()));
    }
    return false;
}

} // namespace client

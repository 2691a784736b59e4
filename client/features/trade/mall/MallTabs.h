// The mall's tabs, and above the goods the labels of the chosen one. Each label has a class of goods.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/Layout.h"

namespace client {

struct MallTab {
    struct Label {
        std::string name;
        int classType;
    };
    std::string name;
    std::vector<Label> labels;

    // "Goods:Gems-3,Potions-4.VIP:Gifts-6". What isn't written like that is left out.
    static std::vector<MallTab> Parse(std::string_view text);
};

class MallTabs {
public:
    // Both lists have a first button, "Item", from which the others are copied. Taps call with the button's place.
    using Tap = Callback<void(int place)>;
    void Create(std::vector<MallTab> tabs, SceneObject* tabList, SceneObject* labelList, const Tap& onTab,
                const Tap& onLabel);

    int Tab() const { return m_tab; }     // -1 at first
    int Label() const { return m_label; } // of that tab
    // None when the tab has no such label.
    std::optional<int> ClassType() const;

    // Lights them. A tab with a single label needs none above the goods. False, and nothing changed, when there is no
    // such tab or label.
    bool Choose(int tab, int label);
    bool ChooseClass(int classType);

private:
    using Buttons = std::vector<Ref<SceneObject>>;

    static SceneObject* ButtonAt(Buttons& buttons, SceneObject* list, size_t place, const Tap& onTap);
    void ShowLabels();

    std::vector<MallTab> m_tabs;
    Ref<SceneObject> m_tabList, m_labelList;
    Buttons right_bt_go, left_top_bt_go;
    Tap m_onTab, m_onLabel;
    int m_tab = -1, m_label = -1;
};

} // namespace client

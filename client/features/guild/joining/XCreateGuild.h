// Before the list of guilds: the player names a new one and pays for it. What that costs stands in row 1 of the table
// GuildParma.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/guild/joining/GuildCost.h"
#include "engine/widgets/inputs/TextInput.h"
#include "engine/widgets/Layout.h"

namespace client {

class XCreateGuild : public XUIBase {
    DESCRIBED(XCreateGuild, XUIBase)

public:
    using XUICreateGuildCostItem = GuildCost;

    void OnCreate(SceneObject* root) override;
    void Show() override;
    void refershCostGoods();

private:
    void SetLanguage();
    void onClickCreateGuild(SceneObject*);
    void onClickCloseBtn(SceneObject*) { Hide(); }
    static void showNotice(int costId); // that he has too little

    Ref<TextInput> m_input;
    Ref<Label> m_price;
    Ref<SceneObject> m_createBtn, m_closeBtn, m_cancelBtn, _goodItem;
    Ref<Layout> _costViewGird;
    std::vector<std::unique_ptr<GuildCost>> _CostItems;
};

} // namespace client

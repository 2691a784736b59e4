// The page of the guild's warehouse: what lies there, and beside it what the player could give.
#pragma once

#include <memory>

#include "client/features/guild/GuildPages.h"
#include "client/features/guild/warehouse/XStore.h"

namespace client {

class XGuildStore : public XGuildPage {
    DESCRIBED(XGuildStore, XGuildPage)

public:
    using GuildStoreState = client::GuildStoreState;

    void OnCreate(SceneObject* root) override;
    void Show() override;
    void Hide() override;
    void Destroy() override;
    XStore* store() const { return m_store.get(); } // none before the page is first shown

private:
    void onCloseBtnClick(SceneObject*) { Hide(); }

    Ref<SceneObject> _closeBtn, m_packRoot, m_storeRoot;
    std::unique_ptr<XPack> m_pack;
    std::unique_ptr<XStore> m_store;
};

} // namespace client

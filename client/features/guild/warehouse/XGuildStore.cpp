/*
 * Opens and closes the warehouse page and tells GuildManager which of the two it is. Both lists
 * are made at the first Show() and kept through Hide(), so a later Show() only refreshes them;
 * Destroy() hides the page before it lets them go.
 */
#include "client/features/guild/warehouse/XGuildStore.h"

#include "client/core/ask/Guild.h"
#include "client/features/guild/GuildManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"

namespace client {

namespace {

const GuildPages::Known<XGuildStore> g_page(EGuildState::GuildStore, {6047, "6047"});
Ref<XGuildStore> g_shown;

const Answers g_exchangeGuildGood(ask::exchangeGuildGood, [](int itemId) {
    // The answer goes to the page shown last; while that has no store it is dropped.
    if (g_shown && g_shown->store())
        g_shown->store()->showExchangePanel(itemId);
});

} // namespace

void XGuildStore::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    UITools::SetLabel(root, "Logo", 11554);
    OnTap(_closeBtn, {this, &XGuildStore::onCloseBtnClick});
}

void XGuildStore::Show() {
    XUIBase::Show();
    if (!m_pack && m_packRoot) {
        m_pack = std::make_unique<XPack>();
        m_pack->OnCreate(m_packRoot.Get());
    }
    // XStore is given the pack by reference, so the pack has to be made first.
    if (!m_store && m_storeRoot && m_pack) {
        m_store = std::make_unique<XStore>(*m_pack);
        m_store->OnCreate(m_storeRoot.Get());
    }
    if (m_pack)
        m_pack->refreshStartView();
    if (m_store)
        m_store->refreshStartView();
    GuildManager::SP().SetGuildStoreOpen(true);
    g_shown = this;
}

void XGuildStore::Hide() {
    GuildManager::SP().SetGuildStoreOpen(false);
    if (m_store)
        m_store->Hide();
    if (m_pack)
        m_pack->Hide();
    XGuildPage::Hide();
}

void XGuildStore::Destroy() {
    Hide();
    // Goes before the pack, to which it was given a reference.
    m_store = nullptr;
    m_pack = nullptr;
    XUIBase::Destroy();
}

DESCRIBE(XGuildStore) {
    self.Constructor<>();
    METHOD(OnCreate);
    METHOD(Show);
    METHOD(Hide);
    METHOD(Destroy);
    self.Property<&XGuildStore::store>("store");
    CHILD(_closeBtn).At("CloseBtn");
    CHILD(m_packRoot).At("pack");
    CHILD(m_storeRoot).At("store");
}

} // namespace client

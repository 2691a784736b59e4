// The player's own place in his guild: what he is there, what he has given, what happened last, and buttons to all that
// members do. The table XCfgLuaBtnEvent adds some. Its template is 62700.
#pragma once

#include <memory>

#include "client/core/Listening.h"
#include "client/features/guild/GuildPages.h"
#include "client/features/guild/hall/GuildGuide.h"
#include "client/features/guild/hall/XGuildDetailInfo.h"
#include "client/features/guild/hall/XGuildDonate.h"
#include "client/features/guild/members/XGuildNotice.h"
#include "client/features/guild/members/XLeaveGuild.h"

namespace client {

class XMyGuildInfo : public XGuildPage {
    DESCRIBED(XMyGuildInfo, XGuildPage)

public:
    void OnCreate(SceneObject* root) override;
    void Show() override;
    void Destroy() override;
    void Refresh();
    void UpdateGuildDonateShow();
    // The guild's notice and details, for a template that has room for them.
    void InitPageBtnList();

private:
    void SetLanguage();
    void PrepareButtons();
    void AddTableButtons();

    void OnClickExitGuild(SceneObject*);
    // The pages ask for what they list.
    void OnClickListBtn(SceneObject*) { Open(EGuildState::AddGuild); }
    void OnClickRoleInfoBtn(SceneObject*) { Open(EGuildState::GuildMember); }
    void OnClickEventBtn(SceneObject*) { Open(EGuildState::GuildEvent); }
    void OnClickCheckBtn(SceneObject*) { Open(EGuildState::GuildCheck); }
    void OnClickStoreBtn(SceneObject*) { Open(EGuildState::GuildStore); }
    void OnClickActivityBtn(SceneObject*) { Open(EGuildState::GuildActivity); }
    void OnClickDonateBtn(SceneObject*);
    static void Open(EGuildState page) { SendEvent(EEvent::GuildStateChange, page); }

    Ref<Label> m_posLabel, m_contribution, m_eventLabel;
    Ref<SceneObject> m_donateBtn, m_listBtn, m_checkBtn, m_bgSprite1, m_bgSprite2;
    Ref<SceneObject> m_donateRoot, m_leaveRoot, m_noticeRoot, m_detailRoot, m_mine;
    std::unique_ptr<XGuildNotice> m_noticePage;
    std::unique_ptr<XGuildDetailInfo> m_detailInfo;
    std::unique_ptr<XLeaveGuild> m_leaveGuild;
    std::unique_ptr<XGuildDonate> m_guildDonate;
    GuildGuide m_guide;
    Listening m_listening;
};

} // namespace client

// The page of the guild's members: who they are, and what the player can do with the one whom he has chosen. The server
// decides about all of it. Beside the list stand the notice, the guild's details and the pay of the day.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/core/ask/Notices.h"
#include "client/core/Listening.h"
#include "client/features/guild/CheckItem.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/GuildPages.h"
#include "client/features/guild/members/XGuildAppointLeader.h"
#include "client/features/guild/members/XGuildDeleteMember.h"
#include "client/features/guild/members/XGuildNotice.h"
#include "client/features/guild/members/XLeaveGuild.h"
#include "client/ui/services/XBtnListUI.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/lists/ScrollView.h"

namespace client {

class XGuildMember : public XGuildPage {
    DESCRIBED(XGuildMember, XGuildPage)

public:
    using Member = GuildManager::Member;
    class ScrollItem; // a row

    XGuildMember();
    ~XGuildMember() override;

    void OnCreate(SceneObject* root) override;
    void SetShow(bool isShown) override;
    void Show() override;
    void Hide() override;
    void Destroy() override;

    // The row of the member who is chosen; -1 is none. He stays chosen wherever he moves in the list.
    int CurrGuild() const;
    void SetCurrGuild(int row);
    // What can be done with him, for a tap on his row.
    void OpenMenu(ScrollItem& row);

private:
    void PrepareButtons();
    void Listen();

    // --- The list ---
    void MyGuildMemberListUpdate() { UpdateMemberList(); }
    void OnGuildCheckUpdate(int box);
    // Those online first, in each part by their positions. Whose position isn't given any more is left out.
    std::vector<const Member*> GetGuildList() const;
    void UpdateMemberList();
    void ShowChoice();
    const Member* Chosen() const;
    // The chosen one; none with a notice when it is the player himself.
    const Member* ChosenOther(ENotice_Type place, int ownText) const;

    // --- What is done with a member ---
    void DeleteMember(const std::string& name, uint32_t id);
    void GuildAppointLeader(uint32_t id, const std::string& name);
    void OnClickTiChuBtn(SceneObject*);
    void OnClickShanRanBtn(SceneObject*);
    void OnChangePosBtn(SceneObject*);

    // --- The other buttons ---
    void refreshInfo();
    void OnClickCheckBtn(SceneObject*);
    void OnClickExitGuild(SceneObject*);
    void onRedBagClick(SceneObject*);
    void OnClickAutoAccept(SceneObject*);
    void OnClickFenLuBtn(SceneObject*);
    void guildApplyTip(); // somebody wants to join, or all have been seen
    void SetAutoCheckFlag();
    void refreshFenLuBtnLab();

    Ref<SceneObject> m_memberItem; // pattern of the rows
    Ref<Grid> _uiGrid;
    Ref<ScrollView> _uiScrollView;
    std::vector<std::unique_ptr<ScrollItem>> m_scrollItemList;
    uint32_t m_chosen = 0; // by his id; 0 is none
    Ref<SceneObject> m_menuRoot;
    Ref<XBtnListUI> m_btnList;

    Ref<SceneObject> m_checkBox, m_checkBtn, _checkRedTip, _autoAcceptBtn, _autoAcceptGouIcon, _fenLuBtnTip;
    Ref<Label> _fenLuBtnLab;
    Ref<Button> m_payButton;
    std::unique_ptr<CheckItem> m_checkItem; // only who is online

    // Panels come with their first use.
    Ref<SceneObject> m_deleteRoot, m_appointRoot, m_leaveRoot, m_noticeRoot, m_detailRoot;
    std::unique_ptr<XGuildDeleteMember> m_guildDeleteMember;
    std::unique_ptr<XGuildAppointLeader> m_guildAppointLeader;
    std::unique_ptr<XLeaveGuild> m_leaveGuild;
    std::unique_ptr<XGuildNotice> m_noticePage;
    std::unique_ptr<XUIBase> m_detailInfo;
    Listening m_listening;
};

} // namespace client

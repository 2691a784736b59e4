#include "client/features/guild/hall/XGuildActivity.h"

#include "client/core/ask/Notices.h"
#include "client/core/text/WithLines.h"
#include "client/features/activities/list/XActivityWinManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "tables/XCfgGuildActivity.h"

namespace client {

namespace {

const GuildPages::Known<XGuildActivity> g_page(EGuildState::GuildActivity, {62701, "62701"});

constexpr int closedText = 10011;

} // namespace

XGuildActivity::XGuildActivity() = default;
XGuildActivity::~XGuildActivity() = default;

void XGuildActivity::OnCreate(SceneObject* root) {
    XGuildPage::OnCreate(root);
    GuildFunction::GetActivityItemLeftTimeReq();
    m_hasAsked = true;
    m_listening.Add(Unpacked(this, &XGuildActivity::onRefreshActivityItem), {EEvent::Guild_Refresh_ActivityItem});
    GenerateListItem();
}

void XGuildActivity::GenerateListItem() {
    const SceneObject* prefab = m_root ? m_root->Find("item") : nullptr;
    if (!prefab)
        return;
    for (const XCfgGuildActivity& row : XCfgGuildActivityMgr::SP().Rows()) {
        int number = static_cast<int>(m_activityItemDic.size());
        m_activityItemDic.push_back(std::make_unique<GuildActivitySubItem>(*prefab, number));
        m_activityItemDic.back()->SetInfo(row);
    }
}

void XGuildActivity::Show() {
    if (!m_root)
        return;
    if (!std::exchange(m_hasAsked, false))
        GuildFunction::GetActivityItemLeftTimeReq();
    RefreshItemList();
    XGuildPage::Show();
    m_countDown.Stop();
    m_countDown = m_root->GetOrAddComponent<CoroutineBehaviour>()->StartRoutine(CountDown());
}

void XGuildActivity::Hide() {
    m_countDown.Stop();
    XGuildPage::Hide();
}

void XGuildActivity::Destroy() {
    m_countDown.Stop();
    m_listening.End();
    XGuildPage::Destroy();
}

void XGuildActivity::onRefreshActivityItem() {
    m_toldAt = GlobalData::G_ServerTime();
    RefreshItemList();
}

void XGuildActivity::RefreshItemList() {
    for (const auto& item : m_activityItemDic)
        item->UpdateItemState();
    Update();
}

void XGuildActivity::Update() {
    for (const auto& item : m_activityItemDic)
        item->Update(GlobalData::G_ServerTime() - m_toldAt);
}

Routine XGuildActivity::CountDown() {
    for (;;) {
        co_await Seconds(1);
        Update();
    }
}

// --- A card ---

XGuildActivity::GuildActivitySubItem::GuildActivitySubItem(const SceneObject& activityItemPrefab, int number)
    : m_root(Copy(activityItemPrefab, activityItemPrefab.Parent())) {
    constexpr float step = 318, height = 53;
    m_root->SetLocalPosition({step * static_cast<float>(number) - step, height, 0});
    m_root->SetName("activity-" + std::to_string(number + 1));
    m_root->SetActive(true);
    FillFromChildren(*this, *m_root);
    if (m_picture)
        m_picture->SetPictureName(m_root->Name());
    OnTap(m_enterBtn, {this, &GuildActivitySubItem::OnClickItem});
    SetLanguage();
}

void XGuildActivity::GuildActivitySubItem::SetLanguage() {
    UITools::SetLabels(
        m_root.Get(),
        {{"itembg/rewardTitle", 8045}, {"itembg/label/openTipTitle", 8046}, {"itembg/enter-btn/Label", 627801}});
}

void XGuildActivity::GuildActivitySubItem::SetInfo(const XCfgGuildActivity& activity) {
    constexpr int guildWar = 9;
    constexpr Color faded(128 / 255.f, 128 / 255.f, 128 / 255.f, 128 / 255.f);
    if (!m_root)
        return;
    m_guildActivity = &activity;
    bool isReady = activity.activityID() != 0;
    SetShown(m_waitSprite, !isReady);
    if (m_itemBg)
        m_itemBg->SetColor(isReady ? Color(1, 1, 1, 1) : faded);
    OnTap(m_root, {this, &GuildActivitySubItem::OnClickItem});
    Write(m_nameLabel, std::string(activity.name()));
    SetShown(m_label, isReady);
    SetShown(m_rewardLabel, isReady);
    Write(m_rewardLabel, WithLines(std::string(activity.rewardTip())));
    std::string day = activity.activityID() == guildWar ? GuildManager::GetOpenTime() : "";
    Write(m_openTipLabel, day.empty() ? WithLines(std::string(activity.openTimeTip())) : day);
}

bool XGuildActivity::GuildActivitySubItem::IsOpen() const {
    const ActivityData* data =
        m_guildActivity ? XActivityWinManager::SP().ActivityDataDic.Item(m_guildActivity->activityID()) : nullptr;
    return data && data->nStatus == ACTIVITY_STATUS_RUN;
}

void XGuildActivity::GuildActivitySubItem::UpdateItemState() {
    bool isReady = m_guildActivity && m_guildActivity->activityID() != 0;
    SetShown(m_label, isReady && !IsOpen());
    SetShown(m_rewardTitle, isReady);
    SetShown(m_enterBtn, IsOpen());
}

void XGuildActivity::GuildActivitySubItem::Update(int64_t since) {
    if (!IsOpen())
        return;
    int64_t left = GuildManager::SP().GetActivityItemLeftTime(m_guildActivity->activityID()) - since;
    Write(m_leftTimeLabel, left > 0 ? UICommonTool::TimeFormattedString(static_cast<int>(left)) : std::string());
}

void XGuildActivity::GuildActivitySubItem::OnClickItem(SceneObject*) {
    constexpr int guildWar = 1;
    if (!m_guildActivity || !XActivityWinManager::SP().ActivityDataDic.ContainsKey(m_guildActivity->activityID()))
        return;
    if (!IsOpen())
        Tell(ENotice_Type::ENoitce_Type_CenterRight, closedText);
    else if (m_guildActivity->index() == guildWar)
        GuildFunction::RequestEnterGuildWar();
    else
        GuildFunction::EnterGuildActivity(m_guildActivity->index());
}

void XGuildActivity::GuildActivitySubItem::Remove() {
    if (!m_root)
        return;
    m_root->SetParentKeepLocal(nullptr);
    m_root->Destroy();
}

DESCRIBE(XGuildActivity::GuildActivitySubItem) {
    METHOD(UpdateItemState);
    METHOD(GetActivityItem);
    METHOD(Remove);
    CHILD(m_itemBg).At("itembg");
    CHILD(m_picture).At("itembg/pic");
    CHILD(m_nameLabel).At("itembg/name-bg/name");
    CHILD(m_rewardLabel).At("itembg/rewardLabel");
    CHILD(m_rewardTitle).At("itembg/rewardTitle");
    CHILD(m_label).At("itembg/label");
    CHILD(m_openTipLabel).At("itembg/label/openTipLabel");
    CHILD(m_enterBtn).At("itembg/enter-btn");
    CHILD(m_leftTimeLabel).At("itembg/enter-btn/lefttime");
    CHILD(m_waitSprite).At("wait");
}

DESCRIBE(XGuildActivity) {
    self.Constructor<>();
    METHOD(OnCreate);
    METHOD(SetShow);
    METHOD(RefreshItemList);
    METHOD(Update);
}

} // namespace client

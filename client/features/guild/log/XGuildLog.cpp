/*
 * Shows the guild's log as a grid of rows, one for each entry, in the order of the list that
 * GuildManager holds. Each opening runs SetShow and then SetLogContent, which matches the number
 * of rows to the log and writes all the texts anew. Rows are kept between openings and reused.
 */
#include "client/features/guild/log/XGuildLog.h"

#include "client/features/guild/GuildManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"

namespace client {

namespace {

const GuildPages::Known<XGuildLog> g_page(EGuildState::GuildEvent, {6044, "6044"});

} // namespace

XGuildLog::ScrollItem::ScrollItem(SceneObject* row) : m_gameObject(row) {
    FillFromChildren(*this, *row);
    row->SetActive(true);
}

void XGuildLog::ScrollItem::SetInfo(const std::string& time, const std::string& content, int) {
    m_timeLabel->SetText(time);
    m_contentLabel->SetText(content);
}

void XGuildLog::ScrollItem::Remove() {
    m_gameObject->SetParentKeepLocal(nullptr); // the grid doesn't count it any more
    m_gameObject->Destroy();
}

void XGuildLog::OnCreate(SceneObject* root) {
    XGuildPage::OnCreate(root);
    OnTap(_closeBtn, {this, &XGuildLog::onCloseBtnClick});
    SetLanguage();
}

void XGuildLog::SetLanguage() {
    UITools::SetLabel(m_root.Get(), "Logo", 11552);
    UITools::SetLabel(m_root.Get(), "bg/Sprite/timeLabel", 8043);
    UITools::SetLabel(m_root.Get(), "bg/Sprite/contentLabel", 8044);
}

void XGuildLog::SetShow(bool isShown) {
    // The base goes first; hiding leaves the rows as they are.
    XGuildPage::SetShow(isShown);
    if (isShown)
        SetLogContent();
}

void XGuildLog::SetLogContent() {
    const std::vector<GuildManager::LogEntry>& log = GuildManager::SP().GetLogList();
    // With 5 rows and 3 entries the first two rows go, and with 3 rows and 5 entries two are
    // added. Which rows go doesn't matter, as the loop below rewrites those that stay.
    while (m_scrollItemList.size() > log.size()) {
        // Remove comes before erase, which frees the item that knows the scene object.
        m_scrollItemList.front()->Remove();
        m_scrollItemList.erase(m_scrollItemList.begin());
    }
    while (m_scrollItemList.size() < log.size())
        m_scrollItemList.push_back(std::make_unique<ScrollItem>(XUtil::Instantiate(m_template.Get(), &_grid->Owner())));
    for (size_t i = 0; i < log.size(); ++i)
        m_scrollItemList[i]->SetInfo(std::string(log[i].ntime), std::string(log[i].desc), static_cast<int>(i));
    // Only now is the number of rows final, so the grid is laid out once.
    _grid->Reposition();
}

DESCRIBE(XGuildLog::ScrollItem) {
    METHOD(SetInfo);
    METHOD(Remove);
    CHILD(m_timeLabel).At("time");
    CHILD(m_contentLabel).At("content");
}

DESCRIBE(XGuildLog) {
    self.Constructor<>();
    METHOD(OnCreate);
    METHOD(SetShow);
    METHOD(SetLanguage);
    METHOD(SetLogContent);
    CHILD(_grid).At("scroll/Grid");
    CHILD(_closeBtn).At("CloseBtn");
    CHILD(m_template).At("eventitem");
}

} // namespace client

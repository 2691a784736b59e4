/*
 * Fetches the notice board from the web gate, or takes the stored copy when its version is still
 * current, and hands it to the window. The first of two events starts UpdateNoticContent, which
 * ends in SetBoard and, for a freshly fetched board, in the search for the newest unseen notice.
 * The window may appear before or after the answer, so the board and the picked position wait here
 * until Init and CheckAutoShowNotice can pass them on.
 */
#include "client/login/news/XUTNotice.h"

#include "client/app/XLogicWorld.h"
#include "client/boot/XSharedPrefs.h"
#include "client/core/Helper.h"
#include "client/resources/start/AppLoader.h"
#include "client/resources/update/UpdateManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/MobileUtil.h"
#include "client/ui/Window.h"
#include "engine/data/Url.h"
#include "engine/files/Files.h"
#include "engine/web/WebRequest.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTNotice, XNoticeUI> g_window(EUIPanel::eNoticeUI, EUIAnchor::eCenter);

// `type` is "ver" for the version of the board or "xml" for the board itself.
WebRequest Ask(const char* type) {
    // Without an update manager the version goes out empty. Both values are escaped, so that a
    // character such as & can't split the query.
    const UpdateManager* update = UpdateManager::Instance();
    std::string address = AppLoader::m_phpGatePath + "/notice.php?spid=" + EscapeUrl(AppLoader::m_PlatformSpids) +
                          "&type=" + type + "&version=" + EscapeUrl(update ? update->internalApkVersion() : "");
    Helper::LogFormat("the url is {0}", address);
    return WebRequest({.address = address, .headers = {{"Accept-Language", AppLoader::m_language}}});
}

bool HasFailed(const WebRequest& request) {
    if (!request.Error().empty())
        Helper::LogError("UpdateNoticContent 1: " + request.Error());
    return !request.Error().empty();
}

// None for a missing file as well as for one that can't be read as a board. In both cases the
// caller fetches the board anew.
std::optional<NoticeBoard> ReadStored() {
    std::optional<std::string> text = Files::ReadText(MobileUtil::DataPath() + XUTNotice::NoticFileRelPath);
    return text ? ReadNotices(*text) : std::nullopt;
}

} // namespace

XUTNotice::XUTNotice() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler(Unpacked(this, &XUTNotice::OnHideIcon), {EEvent::Notice_HideIcon});
    events.AddHandler(Unpacked(this, &XUTNotice::OnShowIcon), {EEvent::Notice_ShowIcon});
    events.AddHandler(Unpacked(this, &XUTNotice::OnGetSpid),
                      {EEvent::Platform_Suc_GetSpid, EEvent::ServerList_LastAccount_Loaded});
}

void XUTNotice::Init() {
    // Covers a board that arrived before there was a window, when SetBoard found no view to give
    // it to.
    if (XNoticeUI* view = LogicUI(); view && !mDict->empty())
        view->InitData(mDict);
    XUICtrlTemplate::Init();
}

bool XUTNotice::Show() {
    // Serves a notice that was picked while there was no window.
    CheckAutoShowNotice();
    if (XNoticeUI* view = LogicUI(); view && !XLogicWorld::SP().IsInLoginScene())
        view->ShowOut(); // from the settings
    return XUICtrlTemplate::Show();
}

bool XUTNotice::OnBackKey() {
    XNoticeUI* view = LogicUI();
    return view && view->Close();
}

void XUTNotice::OnHideIcon() {
    if (XNoticeUI* view = LogicUI())
        view->iconBtn->SetActive(false);
}

void XUTNotice::OnShowIcon() {
    if (XNoticeUI* view = LogicUI())
        view->iconBtn->SetActive(true);
}

void XUTNotice::OnGetSpid() {
    // The flag is set before the routine starts, so the second event can't start another while the
    // first waits for the web. A failed fetch isn't tried again by this object.
    if (!std::exchange(mUpdateOnce, true))
        CoroutineManager::StartCoroutine(UpdateNoticContent());
}

Routine XUTNotice::UpdateNoticContent() {
    WebRequest version = Ask("ver");
    co_await version;
    if (HasFailed(version) || !ParseNumber<int64_t>(version.Text())) // a hotspot may answer with a page of its own
        co_return;
    // Kept in a local, since the preference is overwritten below while CheckNewestLabelPage still
    // needs the old value.
    std::string lastSeen = XSharedPrefs::GetString(PublicNoticID);
    if (version.Text() == lastSeen) {
        // The same version means nothing new, so the window isn't opened by itself on this path.
        // An unreadable file falls through to the fetch.
        if (std::optional<NoticeBoard> stored = ReadStored()) {
            SetBoard(std::move(*stored));
            co_return;
        }
    }

    WebRequest content = Ask("xml");
    co_await content;
    if (HasFailed(content))
        co_return;
    std::optional<NoticeBoard> board = ReadNotices(content.Text());
    if (!board)
        co_return;
    // The version is saved only after the file was written. Otherwise the next run could find a
    // matching version beside an older board; this way it fetches again.
    if (MobileUtil::WriteStringFile(NoticFileRelPath, content.Text()))
        XSharedPrefs::SaveString(PublicNoticID, version.Text());

    co_await Seconds(1); // the player first sees where he is
    SetBoard(std::move(*board));
    // With no version stored, as on a first run, 0 is used, and a notice with a date above 0
    // counts as new.
    CheckNewestLabelPage(ParseNumber<int64_t>(lastSeen).value_or(0));
    CheckAutoShowNotice();
}

void XUTNotice::SetBoard(NoticeBoard board) {
    mDict = std::make_shared<NoticeBoard>(std::move(board));
    if (XNoticeUI* view = LogicUI())
        view->InitData(mDict);
}

void XUTNotice::CheckNewestLabelPage(int64_t lastSeen) {
    mAutoShowPosIdx.reset();
    for (const auto& [position, notice] : *mDict) {
        // Raising lastSeen makes this a search for the maximum. With lastSeen 5 and the dates 4,
        // 9, 7 it picks the second: 4 is old, 9 raises the mark, 7 is below it. Of equal dates the
        // first wins.
        if (notice.date <= lastSeen)
            continue;
        lastSeen = notice.date;
        mAutoShowPosIdx = position;
    }
}

void XUTNotice::CheckAutoShowNotice() {
    XNoticeUI* view = LogicUI();
    if (!view || !mAutoShowPosIdx)
        return;
    view->ShowOut();
    view->SetLabelPageIdx(*mAutoShowPosIdx);
    // Cleared once shown, so the next Show doesn't jump to this notice again. Without a window it
    // is kept.
    mAutoShowPosIdx.reset();
}

DESCRIBE(XUTNotice) {}

} // namespace client

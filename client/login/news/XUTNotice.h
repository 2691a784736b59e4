// Fetches the operator's announcements once in each run, while the player signs in. When there are new ones since the
// last time, their window opens by itself at the newest.
#pragma once

#include <memory>
#include <optional>

#include "client/login/news/XNoticeUI.h"
#include "client/ui/XUICtrlTemplate.h"
#include "engine/objects/Routine.h"

namespace client {

class XUTNotice : public Controller<XNoticeUI> {
    DESCRIBED(XUTNotice, XUICtrlTemplate)

public:
    // The board as it was fetched last, in the data folder, and the preference with its version.
    static constexpr const char* NoticFileRelPath = "publicNotic.txt";
    static constexpr const char* PublicNoticID = "XUTNotice_public_Notic_ID";

    XUTNotice();
    void Init() override;
    bool Show() override;
    bool OnBackKey() override;

private:
    void OnHideIcon();
    void OnShowIcon();
    void OnGetSpid();
    Routine UpdateNoticContent();
    void SetBoard(NoticeBoard board);
    void CheckNewestLabelPage(int64_t lastSeen);
    void CheckAutoShowNotice();

    bool mUpdateOnce = false;
    std::shared_ptr<const NoticeBoard> mDict = std::make_shared<NoticeBoard>();
    std::optional<int> mAutoShowPosIdx; // waits for the window
};

} // namespace client

// The page of those who want to join the guild (state GuildCheck, template 6043). Who has been answered is gone at
// once; the server's next list says whether that was right.
#pragma once

#include <memory>
#include <vector>

#include "client/core/Listening.h"
#include "client/features/guild/GuildPages.h"
#include "client/features/guild/joining/ApplicantRow.h"
#include "client/features/guild/joining/XGuildCheckSetting.h"
#include "client/ui/widgets/UIRecycleListExtend.h"

namespace client {

class XGuildCheck : public XGuildPage {
    DESCRIBED(XGuildCheck, XGuildPage)

public:
    using ScrollItem = ApplicantRow;
    enum class CheckResult : uint8_t { Refuse = 0, Accept = 1 };

    void OnCreate(SceneObject* root) override;
    void Show() override;
    void Destroy() override;

    void UpdateList();

    // The place of the chosen applicant, from 0; -1 is none. Others may move there, the choice goes with him.
    int CurrGuild() const;
    void SetCurrGuild(int index);

private:
    void OnListUpdate(int, Arguments) { UpdateList(); }
    void GuildApplyItemCheckOver(uint64_t handle);
    void FillRow(SceneObject* object, int, int entry);

    void OnClickRowButton(int row, bool isAccepted);
    void Operate(CheckResult result); // on the chosen one
    bool IsOnItsHeels() const;        // of the last answer
    void AnswerAll(CheckResult result);
    void OnClickCheckSettingBtn();

    // Whether the guild takes everybody in.
    void OnClickAutoJoin();
    void ShowAutoJoin(int, Arguments);

    Ref<UIRecycleListExtend> _grid;
    Ref<SceneObject> m_memberItem, m_refuseBtn, m_acceptBtn, m_refuseAllBtn, m_acceptAllBtn, _closeBtn, m_empty,
        m_checkBox, m_mark, m_settingBtn, m_settingRoot, m_menu;
    std::vector<std::unique_ptr<ApplicantRow>> m_scrollItemList;
    std::unique_ptr<XGuildCheckSetting> m_checkSetting; // none before it is first needed
    uint32_t m_chosen = 0;                              // an applicant's nActorId; 0 is none
    double m_answeredAt = -1;                           // by the frame's clock
    Listening m_listening;
};

} // namespace client

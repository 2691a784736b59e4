// Somebody who wants to join the guild, with buttons that answer him.
#pragma once

#include "client/features/guild/GuildManager.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/text/Label.h"

namespace client {

class ApplicantRow : public XUIItemBase {
    DESCRIBED(ApplicantRow, XUIItemBase)

public:
    Callback<void(int row, bool isAccepted)> Click; // one of its buttons

    void initUI(SceneObject* row) override;
    void SetInfo(int index, const GuildManager::Applicant& applicant); // his place in the list, from 0
    void SetSelect(bool isSelected);
    int Index() const { return m_index; }

private:
    int m_index = 0;
    Ref<Label> m_nameLabel, m_levelLabel, m_raceLabel, m_fightPowerLabel;
    Ref<SceneObject> m_highlight, m_refuseBtn, m_acceptBtn;
};

} // namespace client

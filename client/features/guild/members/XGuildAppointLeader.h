// Gives another member a position: four to choose from, and beside them the rights that go with the chosen one. The
// server decides.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Listening.h"
#include "client/features/guild/members/GuildQuestion.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/text/Label.h"

namespace client {

// The guild, to another member.
void AskToHandOver(uint32_t id, std::string_view name);

class XGuildAppointLeader : public GuildQuestion {
    DESCRIBED(XGuildAppointLeader, GuildQuestion)

public:
    class GuildPosItem;       // a position
    class GuildAuthorityItem; // a right

    XGuildAppointLeader();
    ~XGuildAppointLeader() override;

    void OnCreate(SceneObject* root) override;
    void Show() override; // with the leader's position chosen
    void Destroy() override;

    void SetInfo(uint32_t actorID, const std::string& actorName);
    void OnClickConfirm(SceneObject*) override;

    int CurrPage() const { return mCurrPage; } // the row of the chosen position; -1 is none
    void SetCurrPage(int row);
    int AuthorityCurrPage() const { return mAuthorityCurrPage; } // the right that was tapped last; -1 is none
    void SetAuthorityCurrPage(int row) { mAuthorityCurrPage = row; }

private:
    static constexpr size_t positionCount = 4;

    void InitialPosItem();
    void Refresh();
    void RefreshAuthorityList();

    uint32_t m_actorID = 0;
    std::string m_actorName;
    Ref<SceneObject> _grid, m_posTemplate, m_authorityTemplate;
    Ref<Panel> m_authorityPanel;
    Ref<Label> _tipLab;
    std::array<std::unique_ptr<GuildPosItem>, positionCount> m_guildPosItem;
    std::vector<std::unique_ptr<GuildAuthorityItem>> m_authorityList;
    int mCurrPage = -1;
    int mAuthorityCurrPage = -1;
    Listening m_listening;
};

} // namespace client

// The small menu of what one can do with another player, beside a list of players. What it offers depends on how the
// two stand to each other. It closes after a choice, or when something else is tapped.
#pragma once

#include <string>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace client {

class XBtnListUI : public Component {
    DESCRIBED(XBtnListUI, Component)

public:
    enum class BtnListType {
        OtherPlayer,
        MeIsTeamMember,
        MeIsTeamCaptain,
        NearByTeam,
        Friend,
        MeIsGuildLeader,
        MeIsGuildAssistLeader,
        MeIsGuildDaZhangLao,
        MeIsGuildMember
    };
    enum class BtnType {
        LookUp,
        PrivateChat,
        AddFriend,
        InviteTeam,
        TransferCaptain,
        MoveOutTeam,
        ApplyJoinTeam,
        AppointLeader,
        MoveOutGuild,
        Trade
    };

    // Shows it for that person; it stays where its template has it. `panel` is the window that it belongs to, or
    // EUIPanel::eCount.
    void ReSetParent(BtnListType btnListType, SceneObject* parent, const std::string& name, uint32_t actorID,
                     float posX, float posY, int panel) {
        ReSetListItem(btnListType, name, actorID, panel);
    }
    void ReSetListItem(BtnListType btnListType, const std::string& playerName, uint32_t actorID, int panel);
    // The first call after it opened only makes it ready to close.
    void IsShow(bool isShow);

    void OnStart() override;
    void OnFrame() override;
    void OnSelect(bool isSelected);

private:
    static std::vector<BtnType> Offers(BtnListType type, uint32_t actorID, int panel);
    void AddButton(SceneObject& list, const SceneObject& item, BtnType type, int index);
    void Choose(BtnType type);
    void LeaveWindow();
    Routine Select();

    std::vector<Ref<SceneObject>> m_btnList;
    std::string m_name;
    uint32_t m_actorID = 0;
    int m_curPanel = 0;
    bool m_isSelected = false;
    bool m_isShowList = false;
};

} // namespace client

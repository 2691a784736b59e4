// Chooses, makes and deletes the account's characters, and takes the chosen one into the world.
#pragma once

#include <string>
#include <vector>

#include "client/core/Listening.h"
#include "client/login/characters/XChooseCharacterUI.h"
#include "client/ui/XUICtrlTemplate.h"
#include "engine/objects/Routine.h"
#include "protocol/Login.h"

namespace client {

class XUTChooseCharacter : public Controller<XChooseCharacterUI> {
    DESCRIBED(XUTChooseCharacter, XUICtrlTemplate)

public:
    void Init() override;
    void Reset() override;
    void OnShow() override;
    void Breathe() override;

    // The player goes back to the login: nothing takes him into the world any more.
    void StopEntering();

private:
    using Actor = SLoginRetActors::actorList_t;

    void OnShowActorList();
    void UpdateActorList();
    void ShowActor(int slot, const Actor& actor);
    void OnClickCharacterGrid(int slot);
    void SelectCharacterGrid(int slot);
    void OnCharacterDetail(bool isShown);
    const Actor* ActorAt(int slot) const;

    void OnClickVocationGrid(int evt, Arguments args);
    void SelectVocationGrid(int index, bool notify);
    void PlayRoleAudios(int index);
    void StopPlayRoleAudios();

    void OnRandomName();
    Routine AskForName();
    void AskAgainForName(int text);
    void OnRandomNameRet(int evt, Arguments args);

    void OnClickEnterGame(int evt, Arguments args);
    Routine EnterGame();
    bool SendCreateActor(const std::string& name);
    bool SendLogin();
    void EndEntering(bool entersByNewLogin = false);
    void OnCreateActorRep(uint32_t actor);

    void OnClickDeleteCharacter(int slot);
    void OnClickDeleteConfirm();
    void OnClickDeleteCancel();
    void DeleteActor();
    void OnDeleteCharacterRet();

    void OnClickCloseBtn(int panel);
    void BackToLogin();

    Listening m_listening;
    std::vector<Actor> m_actorList;
    int m_currentCharacterIndex = 0; // behind the last one: somebody new
    int m_currentVocationIndex = -1; // 3 to 5
    uint32_t m_showDeleteRole = 0;   // by his id: the list may change before the answer
    std::string m_randomName;
    bool m_randomHasReply = false;
    bool m_createActorHasReply = false;
    bool m_isRefused = false; // since Enter was pressed
    bool m_needCreateCharacter = false;
    RoutineHandle m_enter;
    RoutineHandle m_nameRoutine;
};

} // namespace client

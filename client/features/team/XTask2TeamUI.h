// Two tabs beside the quests: the first tap on one turns to it, the next opens its window. Where a place has something
// to tell, its layout of the main screen gives them other titles and has them turn its pages (XMainUIManager). The
// arrow pushes all of it aside.
#pragma once

#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XTask2TeamUI : public XUIBaseLogic {
    DESCRIBED(XTask2TeamUI, XUIBaseLogic)

public:
    Ref<Button> taskButton, teamButton;
    Ref<SceneObject> taskSelect, taskUnselect, teamSelect, teamUnselect;
    Ref<Label> taskLabel, teamLabel;
    Ref<PositionTween> TaskTweenPos;
    Ref<SceneObject> TaskArrow, TeamOrTaskIconTip;
    bool m_bIsOpen = true; // and not pushed aside
    bool m_bIsSelectTask = true;

    bool Init() override;
    void Show() override;

    void SetBtnTitle();
    void ReSetBtnShow();
    void SelectTask(bool isTask); // lights it, or that of the team
    void OnClickTask();
    void OnClickTeam();
    void OnClickQuest(); // turns to the quests and opens their window
    void onClickArrow();
    void OnFlush(); // back to the quests, shown anew
    void UpdateTeamMemberCount();

private:
    void BindTab(Button& button, Ref<SceneObject>& select, Ref<SceneObject>& unselect, void (XTask2TeamUI::*onClick)());
    void ShowDot();
    void PrepareSlide();
};

} // namespace client

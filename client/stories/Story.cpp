#include "client/stories/Story.h"

#include "client/combat/autofight/XAutoFightManager.h"
#include "client/stories/StoryItemManager.h"
#include "client/ui/XUIManager.h"
#include "client/ui/XWeUIRoot.h"
#include "client/world/entities/actors/XStoryManManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/CameraControl.h"
#include "protocol/ScriptMiscSystem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Everybody who could walk through the picture. Actors are a kind of their own.
void ShowWorld(bool isShown) {
    for (tagEntityType kind :
         {tagEntityType::enActor, tagEntityType::enMonster, tagEntityType::enNpc, tagEntityType::enDropItem})
        XObjectManager::SP().SetAllObjectActiveByType(isShown, kind);
}

void StopPlayer() {
    if (XMainPlayer* player = XMainPlayer::Get()) {
        player->StopAutoMove();
        player->StopFindPath();
    }
    SendEvent(EEvent::ResetJoyStick);
    XAutoFightManager::SP().SetIsAutoFight(false);
}

} // namespace

// The first step comes last: it may send the player somewhere.
void Story::StoryPlay() {
    if (IsPlaying())
        return;
    state = StoryState::Start;
    CameraControl::StoryStart();
    StoryItemManager::SP().StoryStart(*this);
    ScriptMiscSystemFunction::StoryStart(id);
    XEventManager& events = XEventManager::SP();
    events.SendEvent(EEvent::StoryStart);
    StopPlayer();
    XUIManager::SP().HideUI(UI_MODE_DYNAMIC); // they would lie over the picture, out of reach
    events.SendEvent(EEvent::UI_Show, EUIPanel::eStorySkip, id);
    events.AddHandler({this, &Story::StorySkip}, {EEvent::Story_Skip});
    ShowWorld(false);
    MachineStart();
}

void Story::Update() {
    if (IsPlaying())
        StateMachine::Update();
}

// Scripts may start the next one when they hear of the end, so that goes out last, when nothing is left of this one.
void Story::MachineEnd() {
    StateMachine::MachineEnd();
    if (!IsPlaying())
        return;
    state = StoryState::End;
    StoryItemManager::SP().StoryEnd();
    XStoryManManager::SP().RemoveAllObject();
    if (const CameraControl* camera = CameraControl::Instance(); camera && camera->HoldsCamera())
        CameraControl::NormalCamera();
    ScriptMiscSystemFunction::StoryEnd(id);
    ShowWorld(true);
    XEventManager& events = XEventManager::SP();
    for (int window : {EUIPanel::eStoryUI, EUIPanel::eStorySkip})
        events.SendEvent(EEvent::UI_Destory, window);
    events.SendEvent(EEvent::StoryEnd, id);
}

void Story::StorySkip(int, Arguments args) {
    constexpr float fade = 1.5f; // seconds
    std::optional<double> skipped = args.empty() ? std::nullopt : args[0].To<double>();
    if (!IsPlaying() || !skipped || std::trunc(*skipped) != id)
        return;
    SendEvent(EEvent::FadeEvent, fade);
    BreakOff();
}

void Story::BreakOff() {
    if (!IsPlaying())
        return;
    NormalScene();
    MachineEnd();
}

void Story::NormalScene() {
    CameraControl::CancelShake();
    CameraControl::NormalCamera();
    if (XWeUIRoot* root = XWeUIRoot::Current())
        root->ShowSquarePanel();
}

DESCRIBE(Story) {}

} // namespace client

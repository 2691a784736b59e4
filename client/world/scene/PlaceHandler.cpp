// What the game server says about the player himself and the place where he is.
#include "client/app/LoginHandlerImpl.h"
#include "client/app/XLogicWorld.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Voice.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/resources/start/AppLoader.h"
#include "client/script/LuaCalls.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/services/XMainUIManager.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/MapEffects.h"
#include "client/world/scene/XFuBenManger.h"
#include "client/world/scene/XMainPlayerAutoMove.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/objects/Frame.h"
#include "protocol/Achieve.h"
#include "protocol/ActivitySystem.h"
#include "protocol/AutoFight.h"
#include "protocol/Award.h"
#include "protocol/Bag.h"
#include "protocol/Equip.h"
#include "protocol/Guild.h"
#include "protocol/HuntTreasure.h"
#include "protocol/Logic.h"
#include "protocol/Misc.h"
#include "protocol/ScriptMiscSystem.h"
#include "protocol/Title.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Its corners as x and y in turn; none when some are missing.
std::optional<CollideBoxData> BoxOf(const auto& numbers) {
    // The corners are read in pairs, so corner 1 comes from numbers 2 and 3. A list that is too
    // short is refused before any of it is read, and numbers beyond the last corner are ignored.
    CollideBoxData box;
    if (numbers.size() < 2 * box.Points.size())
        return std::nullopt;
    for (size_t i = 0; i < box.Points.size(); ++i)
        box.Points[i] = {numbers[2 * i].pos, numbers[2 * i + 1].pos};
    return box;
}

// --- Himself ---

// What he has besides: the answers fill the windows.
void AskForHisThings() {
    // Called at the end of g_selfCreate, when the player already has his number, attributes and
    // name. Nothing here waits for an answer.
    BagFunction::QueryItem();
    EquipFunction::GetEquip();
    EquipFunction::GetEquipPartDataReq();
    AutoFightFunction::GetAutoFightData();
    GuildFunction::GuildInfoReq();
    AchieveFunction::AchieveListReq();
    AwardFunction::AwardInfoReq();
    TitleFunction::RequestTitle();
    HuntTreasureFunction::TreasureStoreListReq();
    ActivitySystemFunction::GetChargeOpenTime();
}

// The order matters: the attributes go in before the position, which is read back out of them, and
// the requests for his things come after he has appeared. Without a player object the message is
// dropped whole.
const Hear<SLogicSelfCreate> g_selfCreate([](const SLogicSelfCreate& message) {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    SendEvent(EEvent::CharOper_DestoryModel);
    Helper::LogFormat("-----handle create main player message, ID:{0}", message.entityHandle);
    player->ID = message.entityHandle;
    player->IsServerInit = true;
    XDynamicAttrMgr attributes;
    // The raw properties are unpacked into a manager of their own first, and the player takes them
    // over from there. g_ownProps does the same with later changes.
    attributes.UpdateDynAttrs(message.properties);
    player->UpdateDynAttrs(attributes);
    player->SplitNames(message.entityName);
    XDynamicAttrMgr& own = player->DynamicAttrs();
    // The server counts the ground in x and y, while here the ground is x and z, so its y goes
    // into the third place. The height is only a 0 for now, which is why PushOnTerrain follows at
    // once.
    player->SetPosition({own.GetFloat(EPD::PROP_ENTITY_POSX), 0, own.GetFloat(EPD::PROP_ENTITY_POSY)});
    player->PushOnTerrain();
    player->OnMainPlayerAppear();
    player->InitBuffAndItem();
    // Hidden while the world is still getting ready; nothing in this handler shows him again.
    if (XLogicWorld::SP().Readying)
        player->SetVisible(false);
    // Effects that he already has come with his creation. Each is rewritten as the message for a
    // newly added effect, so the avatar handles both through one event; note that effectType
    // becomes skillType.
    for (const auto& effect : message.effects) {
        SLogicAddEffect told;
        told.skillType = effect.effectType;
        told.effectId = effect.effectId;
        told.leftTime = effect.leftTime;
        told.bindskeleton = effect.BindID;
        player->Trigger(EAvatarEvent::evtBuffEffect, told);
    }
    AskForHisThings();
    if (AppLoader::m_nCrashVoiceStatus != 0)
        ask::logInToVoice(player->Name(), std::to_string(XLogicWorld::LoginProc().ActorID));
});

const Hear<SLogicAvatarProps> g_ownProps([](const SLogicAvatarProps& message) {
    XDynamicAttrMgr changes;
    changes.UpdateDynAttrs(message.props);
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    player->UpdateDynAttrs(changes);
    // Told after the player has taken the changes, so a script that looks at the player handed to
    // it finds the new values. The list itself holds only what changed.
    lua::TeamManager::CSetTeamMateAttrChange(player->ID, {message.props.begin(), message.props.end()}, player);
});

// The server puts him somewhere else in the same scene. Finding a path is suspended first and
// resumed last, so that no step of the old walk gets between stopping him and setting him down. He
// keeps the direction in which he was looking.
const Hear<SLogicSetAvatarPos> g_ownPlace([](const SLogicSetAvatarPos& message) {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    player->SuspendFindPath(); // and on from there
    XMainPlayerAutoMove::SP().Stop(false);
    player->StopMove();
    player->ForceSetPosition({message.posX, 0, message.posY}, player->Direction(), false);
    player->ResumeFindPath();
});

// --- Where he is ---

const Hear<SLogicEnterScene> g_enterScene([](const SLogicEnterScene& message) {
    Helper::LogFormat("-----handle enter scene message, ID:{0}, Pos.x:{1}, Pos.z:{2}", message.sceneId, message.x,
                      message.y);
    // Only this block needs the player; the scene is loaded even when there is none.
    if (XMainPlayer* player = XMainPlayer::Get()) {
        player->SuspendFindPath(); // until the place stands
        player->StopMove();
        // What he aimed at or escorted was in the place he is leaving, so none of it is carried
        // over.
        player->TargetID = player->EscortTargetID = 0;
        player->TargetType = player->EscortPosX = player->EscortPosY = 0;
        player->ForceSetPosition({message.x, 0, message.y}, player->Direction(), false);
        SendEvent(EEvent::ResetJoyStick);
    }
    XSceneManager& scenes = XSceneManager::SP();
    scenes.SceneLineIdx = message.lineIdx;
    scenes.SceneLineCount = message.LineCount;
    // The blocked boxes belong to the last place. They are cleared before the load, so those that
    // are sent for the new place later aren't lost with them.
    scenes.DelAllCollideData();
    XFuBenManger& dungeons = XFuBenManger::SP();
    // Set before the load and the change of the windows, because ask::dungeonId answers with this
    // field and would otherwise still give the last dungeon.
    dungeons.FubenId = message.fbId;
    MapEffects::SP().EnterScene(message.sceneId);
    XLogicWorld::SP().LoadGameScene(message.sceneId, ESceneType::NormalScene);
    // True only outside dungeons: with an fbId of 7 it is false even if the boss table names this
    // scene, and the table isn't searched at all.
    dungeons.isInStaticScene = message.fbId == 0 && dungeons.IsHomeOfBoss(message.sceneId);
    // Sent on entering a dungeon only; an fbId of 0 sends no opposite event from here.
    if (message.fbId != 0)
        SendEvent(EEvent::RightBtnStateChange, true);
    XMainUIManager::SP().ChangeScene(message.sceneType, message.sceneId);
    XObjectManager::SP().UpdateNpcData(message); // behind the load, which takes everybody away
});

const Hear<SLogicRegionProps> g_region([](const SLogicRegionProps& message) {
    XSceneManager::SP().SetAreaType(message.areaType, message.sceneId);
});

// --- What is blocked for a while ---

const Hear<SLogicSendAllDynamicData> g_boxes([](const SLogicSendAllDynamicData& message) {
    // Adds to the boxes that are there already and clears none of them. The eight numbers of an
    // entry are four corners, x before y.
    for (const auto& box : message.Poss)
        XSceneManager::SP().AddCollideBoxData(
            {{{{box.Pos1, box.Pos2}, {box.Pos3, box.Pos4}, {box.Pos5, box.Pos6}, {box.Pos7, box.Pos8}}}});
});
const Hear<SLogicSendOneDynamicData> g_box([](const SLogicSendOneDynamicData& message) {
    // A list with missing corners adds nothing.
    if (std::optional<CollideBoxData> box = BoxOf(message.Poss))
        XSceneManager::SP().AddCollideBoxData(*box);
});
const Hear<SLogicSendDelOneDynamicData> g_boxGone([](const SLogicSendDelOneDynamicData& message) {
    // Built by the same function as in g_box, so the same numbers give the same corners in the
    // same order as when the box was added.
    if (std::optional<CollideBoxData> box = BoxOf(message.Poss))
        XSceneManager::SP().DelCollideBoxData(*box);
});
const Hear<SLogicSendDelAllDynamicData> g_boxesGone([](const SLogicSendDelAllDynamicData&) {
    XSceneManager::SP().DelAllCollideData();
});

const Hear<SLogicSendNpcShowInfo> g_showNpc([](const SLogicSendNpcShowInfo& message) {
    XObjectManager::SP().UpdateNpcData(message.npcId, message.show);
});

// --- What takes him a while ---

// Whoever breaks it off tells the server by its number.
const Hear<SMiscSendProgressDialog> g_progress([](const auto& message) {
    constexpr int firstType = 1, lastType = 3;
    constexpr float ahead = 0.5f; // seconds by which the bar is full before the server has done
    // Types 0 and 4, for example, leave before anything is changed: he walks on, and the number
    // kept for breaking off stays the earlier one.
    if (message.progressType < firstType || message.progressType > lastType)
        return;
    // Kept before the event goes out, so whoever opens the bar on hearing it finds the right
    // number.
    GlobalData::returnCityMsg = message.callBackMsgID;
    if (XMainPlayerAutoMove::SP().m_isMoving)
        XMainPlayerAutoMove::SP().Stop(false);
    XUIManager::SP().HideIfShown(EUIPanel::eRolePropUI);
    // A delay of 5 seconds fills the bar in 4.5. The text is copied into a string of its own, so
    // it doesn't depend on the message.
    SendEvent(EEvent::Show_ReturnCity, true, static_cast<float>(message.delayTime) - ahead,
              std::string(message.content));
});

const Hear<SScriptMiscSystemUseFlySheetResult> g_flown([](const auto& message) {
    SendEvent(EEvent::FlySheetResult, message.result);
});

} // namespace

} // namespace client

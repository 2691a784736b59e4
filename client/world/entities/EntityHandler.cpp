// What the game server says about those around the player, and about his own moves: who comes, goes, walks, fights and
// dies. Whom the client doesn't know any more is passed over.
#include "client/core/ask/Ground.h"
#include "client/core/Helper.h"
#include "client/core/text/ColorTable.h"
#include "client/core/XEventManager.h"
#include "client/presentation/assets/EffectHandle.h"
#include "client/presentation/assets/Makers.h"
#include "client/script/LuaCalls.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/Find.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XNpc.h"
#include "client/world/entities/XObjectManager.h"
#include "protocol/Logic.h"
#include "protocol/Misc.h"
#include "tables/XCfgSkillBase.h"

namespace client {

namespace {

constexpr float snapDistance = 2; // from where the server has him; closer he only walks on from where he stands

// For when walking won't do. The old walk is stopped first, or it could carry him on from the new
// place. He keeps the direction he has.
void Place(XCharacter& character, float x, float z) {
    character.StopMove();
    character.ForceSetPosition({x, 0, z}, character.Direction(), false);
}

// Runs to the point, or keeps the clip of his skill while he is casting. If SegmentMoveTo refuses,
// he is put there at once, so that he still ends up where the server has him.
void Walk(XCharacter& character, float x, float z, float speed) {
    EAnimName clip = character.IsSpelling() ? character.GetCurrentSkillAnim() : EAnimName::Run;
    if (!character.SegmentMoveTo({x, 0, z}, speed, {}, clip))
        Place(character, x, z);
}

// From where the server says that the move begins. None with a line in the log about who is not to be moved.
XCharacter* Mover(uint64_t handle, float x, float z, const std::string& whose) {
    XCharacter* character = Find(handle);
    if (!character || character->IsWaitRemove) {
        Helper::LogWarning(whose + (character ? "entity =IsWaitRemove" : "entity =nul") +
                           " while,move  handle= " + std::to_string(handle));
        return nullptr;
    }
    // If the server starts him at x 10 and he stands at 11, he walks on from 11. At 13 he is 3
    // away and is put at 10 first. A distance of exactly 2 is left alone.
    if (XUtil::CalcDistanceXZ(character->Position(), {x, 0, z}) > snapDistance)
        Place(*character, x, z);
    return character;
}

// --- Who is there ---

const Hear<SLogicEntityAppear> g_appear([](const auto& message) { XObjectManager::SP().EntityAppear(message); });
const Hear<SLogicEntityDisappear> g_disappear([](const auto& message) {
    XObjectManager::SP().EntityDisappear(message.entityHandle);
});

// The character takes the changes before anybody is told, so listeners find his new values. They
// get a pointer to a local object and must not keep it after the call. Until there is a main
// player the message is dropped, and for those who aren't players it ends with the update.
const Hear<SLogicEntityPropsChanged> g_props([](const auto& message) {
    XCharacter* character = Find(message.entityHandle);
    if (!character || !XMainPlayer::Get())
        return;
    XDynamicAttrMgr changes;
    changes.UpdateDynAttrs(message.properties);
    character->UpdateDynAttrs(changes);
    if (!dynamic_cast<XPlayer*>(character))
        return;
    SendEvent(EEvent::Other_PropChange, &changes, character);
    lua::TeamManager::CSetTeamMateAttrChange(message.entityHandle,
                                             {message.properties.begin(), message.properties.end()}, character);
});

// Looks for an XGameObject, as not only characters have names.
const Hear<SLogicEntityName> g_name([](const auto& message) {
    if (XGameObject* entity = Find<XGameObject>(message.handle))
        entity->SplitNames(message.name);
});

const Hear<SLogicNameColorChange> g_nameColor([](const auto& message) {
    // A colour that an int can't hold is passed over, since the cast would change its value.
    if (XPlayer* player = Find<XPlayer>(message.roleHandle); player && message.nameColor <= INT32_MAX)
        player->SetNameColor(static_cast<int>(message.nameColor));
});

// --- Where they go ---

const Hear<SLogicEntityMove> g_move([](const auto& message) {
    if (XCharacter* character = Mover(message.handle, message.curX, message.curY, ""))
        Walk(*character, message.posX, message.posY, character->Speed());
});

// Like an ordinary move, but at the speed of the message instead of the character's own.
const Hear<SLogicSendChargeRun> g_chargeRun([](const auto& message) {
    if (XCharacter* character = Mover(message.handler, message.curX, message.curY, "HandleSendChargeRun "))
        Walk(*character, message.tarX, message.tarY, message.speed);
});

// He walks the rest of the way to the place where he stops, instead of jumping there. No starting
// point comes with it, so Mover has nothing to compare.
const Hear<SLogicEntityStop> g_stop([](const auto& message) {
    if (XCharacter* character = Find(message.handle))
        Walk(*character, message.posX, message.posY, character->Speed());
});

// Moves him whatever the distance, and takes the direction from the message, where Place would
// keep the old one.
const Hear<SLogicActorTransport> g_transport([](const auto& message) {
    XCharacter* character = Find(message.handle);
    if (!character)
        return;
    character->StopMove();
    character->ForceSetPosition({message.x, 0, message.y}, {0, message.dir, 0}, true);
});

const Hear<SLogicChangeDir> g_turn([](const auto& message) {
    if (XCharacter* character = Find(message.handle))
        character->SetDir(message.dir);
});

const Hear<SLogicRapidMove> g_charge([](const auto& message) {
    XCharacter* character = Find(message.handle);
    // The cast gives null for a null character too, so somebody unknown falls through both
    // branches.
    if (auto* player = dynamic_cast<XMainPlayer*>(character))
        player->OnServerResRapidMove(message.endX, message.endY); // he has begun it himself
    else if (character)
        character->RapidMove(message.endX, message.endY, 0);
});

const Hear<SLogicBeatFly> g_knockUp([](const auto& message) {
    XCharacter* character = Find(message.handle);
    // False means that the knock wasn't played. He is then put straight at its end, so that his
    // place agrees with the server's. Knocking back works the same way.
    if (character && !character->BeatFly(message.newPosX, message.newPosY, message.isDeath))
        character->ForceSetPosition({message.newPosX, 0, message.newPosY}, character->Direction(), false);
});

const Hear<SLogicBeatBack> g_knockBack([](const auto& message) {
    XCharacter* character = Find(message.entityHandle);
    if (character && !character->BeatBack(message.targetX, message.targetY, message.isDeath))
        character->ForceSetPosition({message.targetX, 0, message.targetY}, character->Direction(), false);
});

// --- How they fight ---

const Hear<SLogicStartSkill> g_startSkill([](const auto& message) {
    XCharacter* caster = Find(message.handle);
    if (!caster)
        return;
    // He turns before the cast begins, so that it starts in the server's direction.
    caster->SetDir(message.dir);
    float x = message.xAxis, z = message.yAxis;
    // Coordinates that are infinite or not a number would spoil the height and all that is
    // reckoned from the point, so the skill then aims at the caster's own place.
    Vector3 point = std::isfinite(x) && std::isfinite(z) ? Vector3(x, ask::terrainHeight(x, z), z) : caster->Position();
    // The target may be null, when the skill has none or the client doesn't know it.
    caster->StartSkill(message.skillId, message.skillLevel, point, Find(message.tagetHandle));
    const XCfgSkillBase* skill = XCfgSkillBaseMgr::SP().GetConfig(message.skillId);
    if (skill && skill->BossTip())
        SendEvent(EEvent::BossTips, skill->BossTip(), skill->SkillTime());
});

const Hear<SLogicNormalAttack> g_attack([](const auto& message) {
    XCharacter* character = Find(message.handle);
    if (!character)
        return;
    character->TriggerAnimation(EAnimName::Attack1, 1, false);
    // Queued behind the attack, so that he stands still again afterwards.
    character->TriggerAnimation(EAnimName::Idle, 1, true);
    character->SetDirection({0, message.dir, 0});
});

const Hear<SLogicHeated> g_hit([](const auto& message) {
    if (XCharacter* character = Find(message.targetHandle))
        character->BeHit();
});

const Hear<SLogicMiss> g_miss([](const auto& message) {
    if (XCharacter* character = Find(message.whoMiss))
        character->Trigger(EAvatarEvent::evtDodge);
});

const Hear<SLogicAddEffect> g_addEffect([](const auto& message) {
    if (XCharacter* character = Find(message.targetHandle))
        character->Trigger(EAvatarEvent::evtBuffEffect, message);
});

const Hear<SLogicDelEffect> g_delEffect([](const auto& message) {
    if (XCharacter* character = Find(message.handle))
        character->Trigger(EAvatarEvent::evtDelBuffEffect, message);
});

const Hear<SLogicEntityDie> g_die([](const auto& message) {
    // Sent even if the client doesn't know who died, so listeners can't count on finding anybody.
    SendEvent(EEvent::Monster_Die);
    XCharacter* dead = Find(message.entityHandle);
    if (!dead)
        return;
    // While he still can: the dead don't turn.
    if (XCharacter* killer = Find(message.murdererHandle); killer && !dead->IsDeathDisplaying)
        dead->Rotato(killer->Position());
    dead->SetHp(0);
    XMainPlayer::LetGoOf(*dead, 0, false);
    // Read again rather than remembered from above, because XCharStateDead::Enter clears the flag
    // and SetHp may have changed his state. While a death is still on display, Die would start
    // another.
    if (!dead->IsDeathDisplaying)
        dead->Die(); // also who had none left
});

// To whom its drops will belong. A target of automatic combat may have become somebody else's.
const Hear<SLogicSendBossVestName> g_owner([](const auto& message) {
    // The main player's target and mark are cleared even when the boss is unknown here.
    if (XMainPlayer* player = XMainPlayer::Get()) {
        player->AutoFightHandle = 0;
        player->AutoFightPos = {0, 0};
        XCharacter::MarkOwner(player->ID, false);
    }
    XCharacter* boss = Find(message.handler);
    if (!boss)
        return;
    // Name and handle are both set before the event goes out, so whoever hears it reads the new
    // owner from the boss.
    boss->VestName = message.vestName;
    boss->SetVestHandel(message.onwerHandler);
    SendEvent(EEvent::Boss_Vest_Change, boss);
});

// --- How they look ---

const Hear<SMiscplayEffect> g_effect([](const auto& message) {
    constexpr int waiting = 10;
    const XCharacter* character = Find(message.entityID);
    if (!character || !character->SlotBottom)
        return;
    // No effect may come back, and then there is nothing to place. Otherwise it gets his position
    // and direction once; it isn't attached to him here.
    if (EffectHandle* effect = ask::newEffect(message.effectID, true, waiting)) {
        effect->SetPosition(character->SlotBottom->Position());
        effect->SetDirection(character->Direction());
    }
});

// The weapon is for any character, VIP level and title only for an XNpc.
const Hear<SMiscSendVocNpcEquip> g_equipment([](const auto& message) {
    XCharacter* character = Find(message.entityID);
    if (!character)
        return;
    character->SetWeaponModelID(message.weaponID);
    auto* person = dynamic_cast<XNpc*>(character);
    if (!person)
        return;
    person->SetVip(message.VipLevel);
    // A title that doesn't fit into 16 bits is passed over. The cast alone would turn 70000 into
    // 4464, which is another title.
    if (std::in_range<uint16_t>(message.headTitle))
        person->SetTitleId(static_cast<uint16_t>(message.headTitle));
});

// --- What they say ---

const Hear<SLogicMonsterCharNear> g_talk([](const auto& message) {
    // The speaker isn't looked up, so listeners get a bare handle and have to cope with one that
    // the client doesn't know. The same holds for the mission hint.
    SendEvent(EEvent::Monster_Talk, message.handle, std::string(message.content));
});

const Hear<SLogicMissionHint> g_missionHint([](const auto& message) {
    SendEvent(EEvent::Mission_NpcMissionState, message.npcHandle, int{message.type});
});

} // namespace

} // namespace client

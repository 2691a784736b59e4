// What the game server says about buffs, and blows that concern the player.
#include "client/core/XEventManager.h"
#include "client/world/entities/Find.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "protocol/Buff.h"
#include "protocol/Skill.h"

namespace client {

namespace {

// --- Buffs ---

const Hear<SBuffAddBuff> g_added([](const SBuffAddBuff& message) {
    // A buff for somebody whom Find doesn't know is dropped.
    if (XCharacter* character = Find(message.Handle))
        character->BuffOper().AddBuff(message.BuffId, message.RestTime, message.valueAddTimes);
});

const Hear<SBuffDeleteBuff> g_removed([](const SBuffDeleteBuff& message) {
    if (XCharacter* character = Find(message.Handle))
        character->BuffOper().RemoveBuff(message.Id);
});

const Hear<SBuffEntityBuffListResp> g_all([](const SBuffEntityBuffListResp& message) {
    // Handle 0 means the main player, who may be missing, too.
    XCharacter* character = message.handle ? Find(message.handle) : XMainPlayer::Get();
    if (!character)
        return;
    XBuffOper& buffs = character->BuffOper();
    // The list replaces what was there, so the old buffs go first. TellCount runs even for an
    // empty list, for which the loop below adds nothing.
    buffs.Clear();
    buffs.TellCount();
    for (const auto& buff : message.buffData)
        buffs.AddBuff(buff.buffId, buff.restTime, 1);
});

const Hear<SBuffSendLeftCount> g_left([](const SBuffSendLeftCount& message) {
    SendEvent(EEvent::Buff_RereshLeftCount, message.BuffId, message.LeftCount);
});

// --- Blows ---

const Hear<SSkillLostHPByOtherPlayers> g_struck([](const SSkillLostHPByOtherPlayers& message) {
    XMainPlayer* player = XMainPlayer::Get();
    // One blow shows one thing: critical goes before bWeiShe, and that before a plain loss. A
    // plain loss of 120 flies as "-120"; a critical one shows CritVal instead of lostHp.
    if (message.bCrit == 1)
        player->Trigger(EAvatarEvent::evtCriticalBit, message.CritVal);
    else if (message.bWeiShe == 1)
        player->Trigger(EAvatarEvent::evtWeisheDamage, message.lostHp);
    else
        player->FlyString(EFlyStringType::eLostHp, "-" + std::to_string(message.lostHp));
});

void ShowDamage(XCharacter& target, const SSkillDamageToTargetByAvator& message) {
    using enum MonsterFlyStringType;
    constexpr uint8_t hurtByPet = 1, hurtAgain = 2;
    // The first match wins. A bCrit of 2 doesn't count as critical here and falls through: with
    // Hurt 0 and bWeiShe 1 it ends in InjuredFlyString2. If nothing else matches, a bWeiShe above
    // 1 shows nothing.
    if (message.bCrit != 0 && message.bCrit != 2)
        target.InjuredFlyString(eCritial, message.damage, message.bCrit);
    else if (message.Hurt == hurtAgain)
        target.InjuredFlyString(eContinue, message.damage, 0);
    else if (message.Hurt == hurtByPet)
        target.InjuredFlyString(ePetHurt, message.damage, 0);
    else if (message.bWeiShe == 0)
        target.InjuredFlyString(eLostHp, message.damage, 0);
    else if (message.bWeiShe == 1)
        target.InjuredFlyString2(tagDropFlyType::tagDropFlyType1, message.damage);
}

// Whom he strikes is marked, unless he has a target that lives.
const Hear<SSkillDamageToTargetByAvator> g_strikes([](const SSkillDamageToTargetByAvator& message) {
    XCharacter* target = Find(message.handle);
    // While neither a monster nor another player is visible, a blow shows no number and marks
    // nobody.
    if (!target || !XObjectManager::SP().HaveMonsterVisible)
        return;
    ShowDamage(*target, message);
    // TargetID may still name somebody who is gone; Find then returns nothing, and the one struck
    // is marked just as if the old target were dead.
    const XCharacter* chosen = Find(XMainPlayer::Get()->TargetID);
    if (!chosen || chosen->IsDead())
        target->ManualSelect();
});

} // namespace

} // namespace client

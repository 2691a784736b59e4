/*
 * Keeps the records with which entities first show themselves in one pool, and lists the names of
 * four enums for their description. A record goes from Alloc to whoever fills it, on to the body
 * in OnAppear, and through Release back into the pool.
 */
#include "client/presentation/avatar/Body.h"

namespace client {

namespace {

Pool<XAvatarAttr> g_attributes;

} // namespace

// A recycled record is empty but for billBoardType, which Reset keeps: one released with
// EHeadBoard_Type_NPC still has it. Whoever takes a record therefore sets the board himself.
std::shared_ptr<XAvatarAttr> XAvatarAttr::Alloc() {
    return g_attributes.get();
}

// None is ignored. Whoever gives a record back should keep no other pointer to it, since its
// values are wiped here and the next user fills the same object.
void XAvatarAttr::Release(std::shared_ptr<XAvatarAttr> attr) {
    if (!attr)
        return;
    // The wiping comes before the move, after which attr points to nothing.
    attr->Reset();
    g_attributes.free(std::move(attr));
}

// The list is kept by hand, so a value added to the enum in the header needs its line here too.
DESCRIBE_ENUM(EAvatarEvent) {
    MEMBER(evtName);
    MEMBER(evtShowName);
    MEMBER(evtHeadBoardType);
    MEMBER(evtModelID);
    MEMBER(evtPosition);
    MEMBER(evtDirection);
    MEMBER(evtVisible);
    MEMBER(evtDestroy);
    MEMBER(evtAttachGo);
    MEMBER(evtAttachEffect);
    MEMBER(evtScale);
    MEMBER(evtHudVisible);
    MEMBER(evtMatColor);
    MEMBER(evtNameHeight);
    MEMBER(evtTitle);
    MEMBER(evtHp);
    MEMBER(evtMaxHp);
    MEMBER(evtWeaponID);
    MEMBER(evtSecondWeaponID);
    MEMBER(evtWingID);
    MEMBER(evtWingpeidai);
    MEMBER(evtMagicEquipId);
    MEMBER(evtAnimation);
    MEMBER(evtStopevtAnimation);
    MEMBER(evtShowBlood);
    MEMBER(evtBloodColor);
    MEMBER(evtFlyString);
    MEMBER(evtFlyStringHalf);
    MEMBER(evtNickName);
    MEMBER(evtMonsterTalk);
    MEMBER(evtMonsterSpeaking);
    MEMBER(evtMonsterWeaponEffect);
    MEMBER(evtShadow);
    MEMBER(evtCriticalBit);
    MEMBER(evtWeisheDamage);
    MEMBER(evtBuffEffect);
    MEMBER(evtDelBuffEffect);
    MEMBER(evtDropHpHeight);
    MEMBER(evtCriticalBit2);
    MEMBER(evtMoveSpeed);
    MEMBER(evtLevelLoaded);
    MEMBER(evtMountIndex);
    MEMBER(evtAutoName);
    MEMBER(evtTeamFlag);
    MEMBER(evtGuildFlag);
    MEMBER(evtVipFlag);
    MEMBER(evtAchieveName);
    MEMBER(evtTitleName);
    MEMBER(evtTouxianName);
    MEMBER(evtFlyMonString);
    MEMBER(evtUpdateLevel);
    MEMBER(evtWeaponEffect);
    MEMBER(evtFollowString);
    MEMBER(evtEntityAppear);
    MEMBER(evtNameColor);
    MEMBER(evtDizuo);
    MEMBER(evtDodge);
    MEMBER(evtDigTreasure);
    MEMBER(evtDigState);
    MEMBER(evtDigFlames);
    MEMBER(evtPkEffect);
    MEMBER(evtQuestEffect);
    MEMBER(evtQuestState);
    MEMBER(evtCircleUp);
    MEMBER(evtDazzleLightID);
    MEMBER(evtDazzleLightpeidai);
    MEMBER(evtNpcFuncHead);
    MEMBER(evtSelect);
    MEMBER(evtSetHeadVisiable);
    MEMBER(evtNpcVoice);
    MEMBER(evtAttachMainCamera);
    MEMBER(evtFadeOut);
    MEMBER(evtFootEffect);
    MEMBER(evtFowardEffect);
    MEMBER(evtFowardPosEffect);
    MEMBER(evtAutoFight);
    MEMBER(evtRangeIndicator);
    MEMBER(evtMountTitle);
    MEMBER(evtLuaFunction);
    MEMBER(evtOfflineHead);
    MEMBER(evtHideMagicObject);
    MEMBER(evtChangeXueTiaoColor);
}

DESCRIBE_ENUM(EHeadBoard_Type) {
    MEMBER(EHeadBoard_Type_None);
    MEMBER(EHeadBoard_Type_Monster);
    MEMBER(EHeadBoard_Type_Player);
    MEMBER(EHeadBoard_Type_NPC);
    MEMBER(EHeadBoard_Type_Trans);
}

DESCRIBE_ENUM(EDeadEffect) {
    MEMBER(EDeadEffect_None);
    MEMBER(EDeadEffect_Sink);
}

DESCRIBE_ENUM(EMoveTarget_Type) {
    MEMBER(EMoveTarget_Object);
    MEMBER(EMoveTarget_Pos);
}

} // namespace client

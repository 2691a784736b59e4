// What scripts keep with the main player about his account. Nothing else reads it, and each sign-in begins without.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

enum class ESceneType;
class XPlayer;

struct XAttrMainPlayer {
    int64_t GameMoney = 0, RealMoney = 0;
    uint32_t Power = 0, WuLi = 0, LingQiao = 0, TiZhi = 0, ShuFa = 0;
    uint32_t BagSize = 0, BankSize = 0, FightRemain = 0, BattlePos = 0, HealthBuyCount = 0, VIPLevel = 0,
             EatFoodCount = 0, ShengWangValue = 0, TotalShengWangValue = 0, VipAward = 0, DayPeiYangCount = 0;
    uint64_t GuildId = 0, Recharge = 0;
    int ChargeGiftBagState = 0;

    Ref<XPlayer> OtherPlayer; // that a mouse was pressed on last
    Ref<SceneObject> NpcSelectedMarkObj;
    Vector3 CacheSceneInitPos{0}, CacheSceneInitDir{0};
    bool IsInSubScene = false;
    uint32_t SrcSubSceneID = 0;
    ESceneType SrcSceneType{};
};

} // namespace client

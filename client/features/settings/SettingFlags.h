// The numbers of the player's settings, as the client and the script module "XSettingManager" know them. SettingFlag,
// for those that are numbers themselves, stands in client/ui/widgets/PlayerSettings.h.
#pragma once

namespace client {

// Boxes of the settings window.
enum class CheckFlag {
    CloseMusic = 0,
    CloseYinXiao = 1, // all other sounds
    CloseOtherPlayer = 2,
    HideMonster = 3, // but no boss
    CloseOtherEffect = 4,
    HideOtherWing = 5,
    TopRunQuality = 6,
    MidRunQuality = 7,
    DownRunQuality = 8,
    MinRunQuality = 9,
    AutoPickUpWhiteEquip = 10,
    AutoPickUpMinBlueEquip = 11,
    AutoPickUpGem = 12,
    AutoPickUpDrug = 13,
    AutoPickUpTwoItem = 14,
    AutoPickUpGold = 15,
    AutoPickUpOther = 16,
    AllAutoPickUp = 17, // without it, none of those before
    AutoBuyDrug = 18,
    AutoSell = 19,
    AutoEatEquip = 20,
    AutoRelife = 21,
    CloseOtherTitle = 22,
    CheckFlagMax = 32
};

// Channels that the chat shows, and voice messages that play by themselves, by the kind of the line.
enum class ChatCheckFlag {
    SystemChat = 1,
    WorldChat = 2,
    MyTeamChat = 3,
    GuildChat = 4,
    SmallWhereChat = 5,
    BigSoundChat = 6,
    PrivateChat = 7,
    GuildSound_wifi = 8,
    PrivateSound_wifi = 9,
    TeamSound_wifi = 10,
    WorldSound_wifi = 11,
    SmallWhereSound_wifi = 12,
    PrivateSound_4G = 13,
    TeamSound_4G = 14,
    WorldSound_4G = 15,
    SmallWhereSound_4G = 16,
    GuildSound_4G = 17
};

enum class TeamCheckFlag {
    AutoAcceptTeamApply = 0,
    AutoAcceptJoinTeamApply = 1,
    JustShowTenLevelDiffMe = 2,
    ShowTeamMemberNotFull = 3,
    ShowNotInTeamPlayer = 4
};

// Which gear is marked to be reclaimed.
enum class ReclaimCheckFlag {
    Less60Equip = 0,
    Level60Equip = 1,
    Level70Equip = 2,
    Level80Equip = 3,
    Circle1Equip = 4,
    Circle2Equip = 5,
    MineEquip = 6
};

} // namespace client

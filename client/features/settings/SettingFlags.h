// The numbers of the player's settings, as the client and the script module "XSettingManager" know them. CheckFlag,
// for the boxes of their window, and SettingFlag, for those that are numbers themselves, stand in
// client/script/PlayerSettings.h.
#pragma once

namespace client {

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

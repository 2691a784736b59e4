return include "windows/guild/word.part" "GuildSkill"

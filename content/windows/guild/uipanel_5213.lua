return include "windows/guild/word.part" "GuildBoss"

return include "windows/guild/word.part" "GuildRedBag"

-- Red dots of scripts, besides those of schema/ui/IconTips.txt. The client calls Init for each character, before any
-- dot is lit.
LuaIconTipManager = {}

function LuaIconTipManager:Init()
    XIconTipManager.Sp():LuaAdd(tagIconTip.enGuild, tagIconTip.enSys) -- the guild's pay waits
    XIconTipManager.Sp():LuaAdd(tagIconTip.enFreeTreasure, tagIconTip.enActivity) -- a hunt costs nothing today
end

-- Red dots of scripts, besides those of schema/ui/IconTips.txt. The client calls Init for each character, before any
-- dot is lit.
LuaIconTipManager = {}

local functions, activities = 3, 4
local guildPay = 205 -- the guild's pay waits
local freeHunt = 211 -- a treasure hunt costs nothing today

function LuaIconTipManager:Init()
    XIconTipManager.Sp():LuaAdd(guildPay, functions)
    XIconTipManager.Sp():LuaAdd(freeHunt, activities)
end

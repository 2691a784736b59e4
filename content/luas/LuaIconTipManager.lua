-- Red dots of scripts, besides those of schema/ui/IconTips.txt. The client calls Init for each character, before any
-- dot is lit.
LuaIconTipManager = {}

local activities = 4
local freeHunt = 211 -- a treasure hunt costs nothing today

function LuaIconTipManager:Init() XIconTipManager.Sp():LuaAdd(freeHunt, activities) end

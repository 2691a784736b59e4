-- What windows write about things that players carry.
Things = {}

local texts = {
    firstKind = 620200, firstClass = 251, gem = 625302, fromLevel = 620002, bound = 620003, power = 3004,
    durability = 622006,
}
local rarity = { [0] = "F0E6DC", "46A0FF", "D060F0", "FF9D00", "F0402E", "F0402E" }
local gemKind = 500      -- of those that are set into gear

Things.weapon = 1         -- a kind of gear
Things.wearableKinds = 28 -- from 0 on; each has a text that names its place

function Things.Own() return XLogicWorld.Sp().MainPlayer.ItemManager end

-- The strongest in his bag, while his hands are empty.
function Things.FindWeapon()
    local bag, bagCells, best = 0, 100
    if Things.Own():GetEquipByType(Things.weapon) then return end
    for place = 0, bagCells - 1 do
        local item = Things.Own():GetItem(bag, place)
        if item and item.CfgItem.ItemType == Things.weapon and ItemFunc.GetCanUseUseItem(item, false)
            and (not best or ItemFunc.CompareEquipPower(item, best) > 0) then best = item end
    end
    return best
end

-- In the colour of its quality, whatever colours its grades bring along.
function Things.Name(item)
    local name = item.Name:gsub("%[%x%x%x%x%x%x%]", ""):gsub("%[%-%]", "")
    if item.btStrong > 0 then name = name .. " +" .. item.btStrong end
    return "[" .. rarity[item.CfgItem.QualityLevel] .. "]" .. name .. "[-]"
end

-- "Helmet", and below "From level 10". What keeps the player from using it stands out; his own class goes without saying.
function Things.Kind(item)
    local row, lines = item.CfgItem, { {}, {} }
    local function add(line, isMet, word)
        if #lines[line] == 0 then word = word:gsub("^%l", string.upper) end
        table.insert(lines[line], isMet and word or "[F08A72]" .. word .. "[-]")
    end
    if row.ItemType <= Things.wearableKinds then add(1, true, Text(texts.firstKind + row.ItemType)) end
    if row.ItemType == gemKind then add(1, true, Text(texts.gem)) end
    if not item.IsVocation then add(1, false, Text(texts.firstClass + row.UseVocation)) end
    if row.UseLevel > 1 then
        add(2, XLogicWorld.Sp().MainPlayer.Level >= row.UseLevel, Text(texts.fromLevel, row.UseLevel))
    end
    if item.IsBinding then add(2, true, Text(texts.bound)) end
    local above, below = table.concat(lines[1], ", "), table.concat(lines[2], ", ")
    return above .. (above ~= "" and below ~= "" and "\n" or "") .. below
end

local function valueOf(item, attribute)
    if not item then return 0 end
    local strengthening = item:GetStrongAttrValue(attribute, item.CfgItem, item.btStrong)
    return item:GetAttrValue(attribute) + math.max(strengthening, 0)
end

-- What it adds to whoever wears it, as { name, value, gain }. The gain is over the worn thing, if there is one; none
-- where both are equal.
function Things.Facts(item, worn)
    if not item:isEquipment() and item.CfgItem.ItemType ~= gemKind then return {} end
    local facts = {}
    local function add(name, value, before, unit, factor)
        local gain = worn and (value - before) * factor or 0
        facts[#facts + 1] = {
            name, ("%g"):format(value * factor) .. unit,
            gain ~= 0 and ("%+g"):format(gain) .. unit or nil, gain > 0,
        }
    end
    local power = item:GetFightPower() -- for the player's own class
    if power > 0 then add(Text(texts.power), power, worn and worn:GetFightPower() or 0, "", 1) end
    local types = item.CfgItem.AttrTypes
    for i = 0, #types - 1 do
        local attribute = Rows("XCfgAttrID"):LuaGetConfig(types[i])
        if attribute then
            local isShare = attribute.PercentShow ~= 0
            add(attribute.bufftype, valueOf(item, types[i]), valueOf(worn, types[i]), isShare and "%" or "",
                isShare and 100 or 1)
        end
    end
    if item.wDura > 0 then add(Text(texts.durability), item.wDura, worn and worn.wDura or item.wDura, "", 1) end
    return facts
end

-- The server tells what a gift has brought, one thing after another; together they are shown once.
UIManager.Box("Unpacked", 63100)

local texts = { title = 631010, thanks = 631011 }
local places, step = 4, 144

local things = {} -- each a number and how many

HearServer("SBagGetNewItem", function(thing)
    if not Rows("XCfgItem"):LuaGetConfig(thing.ItemID) then return end -- the server may know more than the tables
    if not XUIManager.Sp():IsShow(Unpacked.number) and things.isSeen then things = {} end
    local last = things[#things]
    if last and last.id == thing.ItemID then
        last.count = last.count + thing.nCount
    else
        things[#things + 1] = { id = thing.ItemID, count = thing.nCount }
    end
    local open = UIManager:FindUI(Unpacked.number)
    if open then open:Draw() end
    SendEvent(EEvent.UI_Show, Unpacked.number)
end)

function Unpacked:Draw()
    for i = 1, places do
        local place, thing = self:Find("Things/Thing" .. i), things[i]
        place.active = thing ~= nil
        if thing then
            place.position = Vector3(step * (i - (math.min(#things, places) + 1) / 2), 0, 0)
            local icon = place:Find("Icon"):GetComponent("XActionIcon")
            icon:SetSpriteByID(thing.id)
            icon:SetItemNum(thing.count)
            self:Write("Things/Thing" .. i .. "/Name", Rows("XCfgItem"):LuaGetConfig(thing.id).Name)
        end
    end
end

function Unpacked:Init()
    self:Write("title/Label", Text(texts.title))
    self:Write("Take/Label", Text(texts.thanks))
    for i = 1, places do self:Find("Things/Thing" .. i .. "/Icon"):AddComponent("XActionIcon"):BindParts() end
    local function close() SendEvent(EEvent.UI_Hide, Unpacked.number) end
    self:OnClick("Take", close)
    self:OnClick("close-btn", close)
end

function Unpacked:Show()
    things.isSeen = true
    self:Draw()
end

-- The festival. The server tells its days and what its parts bring; each part is a goal of the table XCfgAchieve.
UIManager.Window("Festival", 62880, EUIAnchor.eCenter, UI_MODE.UI_MODE_DYNAMIC)

local texts = {
    title = 628800, day = 628801, days = 628802, show = 628803, claim = 628804, claimed = 628805, begins = 628806,
    over = 628807, elsewhere = 628808, closed = 628809, waits = 628810,
}
local firstGoal, parts = 2880, 3 -- awards have the numbers of their goals
local fields = 2001 -- where all of it happens
local monsters = { 101, 103, 111 } -- by part

-- --- Its parts, counted from 1 ---

local function goalOf(part) return firstGoal + part - 1 end
local function rowOf(part) return Rows("XCfgAchieve"):LuaGetConfig(goalOf(part)) end
local function isOpen(part) return XSpringActivity.IsCanShowPage(part - 1) end
local function isClaimed(part) return XSpringActivity.IsAchieveRewardGet(goalOf(part)) end
local function waits(part)
    return XSpringActivity.IsOpen() and XSpringActivity.IsAchieveFinished(goalOf(part)) and not isClaimed(part)
end

-- What is reached can be claimed until the festival ends.
local function anyWaits()
    for part = 1, parts do if waits(part) then return true end end
    return false
end
local function showDot()
    local dot = XIconTipManager.Sp():GetIconTipByInt(tagIconTip.enSpring)
    if not dot then return end -- none are there before he plays
    local isLit = dot:GetRef() > 0
    if isLit and not anyWaits() then XSpringActivity.RelRefIconTip(tagIconTip.enSpring) end
    if anyWaits() and not isLit then XSpringActivity.AddRefIconTip(tagIconTip.enSpring) end
end
local changes = {
    EEvent.RefreshSpringTime, EEvent.RefreshSpringAward, EEvent.RefreshSpringBgId, EEvent.Achieve_One_Finish,
    EEvent.Achieve_Reward_Get, EEvent.Activity_StatusChange_Event,
}
HearEvents(changes, showDot)
HearEvents({ EEvent.IconTip_Init }, showDot)

-- --- The way there ---

-- Where the part's monsters are, or the gate that leads closer.
local function targetOf(part)
    local here = XSceneManager.Sp().LoadedSceneId
    if here == fields then
        local areas = Rows("RefreshMonster")
        for i = 0, #areas - 1 do
            local area = areas[i]
            if area.SceneId == here and area.EntityId == monsters[part] then
                return Vector3((area.Mapx1 + area.Mapx2) / 2, 0, (area.Mapy1 + area.Mapy2) / 2)
            end
        end
    end
    local gates = Rows("RefreshTeleport")
    for i = 0, #gates - 1 do
        if gates[i].SceneId == here and gates[i].ToSceneId == fields then
            return Vector3(gates[i].Posx, 0, gates[i].Posy)
        end
    end
end

local function showWay(part)
    local target = targetOf(part)
    if not target then return LuaStaticTools.Notice(ENotice_Type.ENoitce_Type_CenterTip, Text(texts.elsewhere)) end
    SendEvent(EEvent.UI_Hide, Festival.number)
    XSpringActivity.PlayerDirection(true, target)
end

-- --- The window ---

local function stateOf(part)
    local day = XSpringActivity.GetCurSpringDay()
    local first, last = XSpringActivity.GetStartDay(part - 1), XSpringActivity.GetEndDay(part - 1)
    if isClaimed(part) then return Text(texts.claimed) end
    if waits(part) then return Text(texts.waits) end
    if day < first then return Text(texts.begins, first) end
    if day > last then return Text(texts.over, last) end
    local goal = rowOf(part)
    local left = goal.eventcount[0] - XAchieveManager.Sp():GetAchieveEventCount(goal.eventId[0])
    return (goal.DescRemark:gsub("{0}", tostring(left)))
end

function Festival:Draw()
    local isHeld = XSpringActivity.IsOpen()
    local last = XSpringActivity.GetEndDay(parts - 1)
    self:Write("Day", isHeld and Text(texts.day, XSpringActivity.GetCurSpringDay(), last) or "")
    for _, name in ipairs { "Parts", "Chosen", "Way", "Claim" } do self:Find(name).active = isHeld end
    self:Find("Closed").active = not isHeld
    XSpringActivity.SetUITexture(self.picture, XSpringActivity.GetBgId(), false)
    if not isHeld then return end
    for part = 1, parts do
        local row = self:Find("Parts/Part" .. part)
        row:GetComponent("Sprite").picture = part == self.chosen and "row_on" or "row"
        row:Find("Dot").active = waits(part)
        row:Find("Days"):GetComponent("Label").text =
            Text(texts.days, XSpringActivity.GetStartDay(part - 1), XSpringActivity.GetEndDay(part - 1))
    end
    self:DrawChosen(self.chosen)
end

function Festival:DrawState() self:Write("Chosen/State", stateOf(self.chosen)) end

function Festival:DrawChosen(part)
    self:Write("Chosen/About", rowOf(part).desc)
    self:DrawState()
    local things, counts = XSpringActivity.GetAwardIds(goalOf(part)), XSpringActivity.GetAwardCounts(goalOf(part))
    for i = 1, self.slots.childCount do
        local slot = self.slots:Find("Slot" .. i)
        slot.active = things ~= nil and i <= #things
        if slot.active then XSpringActivity.MakeNewActionIcon(slot, things[i - 1], 0, 0, counts[i - 1], 0, 0) end
    end
    self:Enable("Way", isOpen(part))
    self:Enable("Claim", waits(part))
end

-- The part that is open today, or waits for him.
local function firstToSee()
    for part = 1, parts do if waits(part) then return part end end
    for part = parts, 1, -1 do if isOpen(part) then return part end end
    return 1
end

function Festival:Init()
    self.slots = self:Find("Chosen/Slots")
    self.picture = self:Find("Picture"):GetComponent("TextureWidget")
    self:Write("title", Text(texts.title))
    self:Write("Closed", Text(texts.closed))
    self:Write("Way/Label", Text(texts.show))
    self:Write("Claim/Label", Text(texts.claim))
    for part = 1, parts do
        local row = self:Find("Parts/Part" .. part)
        row:Find("Name"):GetComponent("Label").text = rowOf(part).name
        self:OnClick(row, function()
            self.chosen = part
            self:Draw()
        end)
    end
    self:OnClick("close-btn", function() SendEvent(EEvent.UI_Hide, Festival.number) end)
    self:OnClick("Way", function() showWay(self.chosen) end)
    self:OnClick("Claim", function() XSpringActivity.GetAchieveRewardApply(goalOf(self.chosen)) end)
    self.drawState = function() self:DrawState() end
    self:Hear(changes, function() self:Draw() end)
end

function Festival:Show()
    self.chosen = firstToSee()
    self:Draw()
    self.this:NewCancelInvoke(self.drawState)
    self.this:NewInvokeRepeating(self.drawState, 1, 1) -- no event tells what has been counted
end

function Festival:Hide() self.this:NewCancelInvoke(self.drawState) end

UIManager.Window("NpcDialog", EUIPanel.eNpcDialog, EUIAnchor.eCenter, UI_MODE.UI_MODE_DYNAMIC)

local dungeons = 62801 -- a window
local texts = {
    farewell = 617000, forge = 632010, guilds = 632011, box = 632012, goods = 632013, treasure = 632014,
    dungeons = 632015, ring = 632016,
}
local earshot = 5
local asksFor = { -- by the window that somebody's row names
    [EUIPanel.eStrengthenWindowUI] = texts.forge,
    [EUIPanel.eGuildUI] = texts.guilds,
    [EUIPanel.eRolePropUI] = texts.box,
    [EUIPanel.eShopSystemUI] = texts.goods,
    [EUIPanel.eTreasureUI] = texts.treasure,
    [dungeons] = texts.dungeons,
}
local servesBy = { [16] = texts.ring } -- who does it without a window, and what one asks for

local handle, words -- of whom talks; what the server has him say, if it does
local window        -- while it is open

local function speaker() return handle and XObjectManager.Sp():GetObjectByDouble(handle) end

local function speaks(who, what)
    handle, words = who, what
    if window then window:Draw() end
end
HearEvents({ EEvent.Quest_SetNpc }, function(_, arguments) speaks(arguments[0].ID) end)
HearEvents({ EEvent.NpcDialog_NpcTalkBack }, function(_, arguments) speaks(arguments[0], arguments[1]) end)

local function close() SendEvent(EEvent.UI_Hide, NpcDialog.number) end

HearEvents({ EEvent.NpcDialog_Send }, function(_, arguments)
    local answer = window and window.answers[tonumber(arguments[0])]
    close()
    if answer and answer[2] then answer[2]() end
end)

function NpcDialog:Init() self.buttons = self:Find("Buttons") end

-- What he does for everybody, once that is open.
local function service(row)
    if not row then return end
    if servesBy[row.id] then
        return { Text(servesBy[row.id]), function() Request("CActivitySystemClickCommonNPC", { npcId = row.id }) end }
    end
    local window = #row.OpenWin > 0 and row.OpenWin[0]
    if not window or not asksFor[window] or not SystemManager.IsLuaOpenPanelFunction(window) then return end
    local page = #row.OpenWin > 1 and { row.OpenWin[1] } or {}
    return { Text(asksFor[window]), function() XUIManager.Sp():OpenOtherUI(0, window, page) end }
end

function NpcDialog:Draw()
    local person = speaker()
    local row = person and Rows("XCfgNpcData"):LuaGetConfig(person.ObjectId)
    local asks, answers
    if person and not words then
        asks, answers = QuestManager.Talk(person.ObjectId)
        if not answers then asks, answers = Escort.Talk(person.ObjectId) end
    end
    if answers then Tutorial.HelpToAnswer() end
    self.answers = answers or { { Text(texts.farewell) } }
    local offer = not words and service(row)
    if offer then table.insert(self.answers, answers and 1 or 2, offer) end -- the last one is what most want
    self:Write("Name", person and person.Name or "")
    self:Write("Kind", row and row.NpcFuncName or "")
    self:Write("Talk", words or asks or row and row.talk or "")
    for i = 1, 3 do
        local button, place = self.buttons:Find("XNpcBtnItem" .. i), i - 3 + #self.answers
        local answer = self.answers[place]
        button.active = answer ~= nil
        if answer then button:GetComponent("XNpcBtnItem"):SetData(answer[1], tostring(place)) end
    end
end

function NpcDialog:Show()
    window = self
    self:Draw()
    local person = speaker()
    if not person then return end
    person:FaceToMainPlayer()
    person:SayVoice()
end

-- The main screen makes room, also when another window has just brought it back. The talk ends when he has walked on,
-- or the other one has.
function NpcDialog:Update()
    if not window or not handle then return end
    if XUIManager.Sp().IsMainUIShow then SendEvent(EEvent.UI_HideMainUI, true) end
    local person, player = speaker(), XLogicWorld.Sp().MainPlayer
    local way = person and person.Position - player.Position
    if not way or way.x * way.x + way.z * way.z > earshot * earshot then close() end
end

function NpcDialog:Hide()
    if not window then return end
    window = nil
    local person = speaker()
    if person then
        person:RetrunFaceDirection()
        person:OnCancelSelect()
    end
    if XLogicWorld.Sp().MainPlayer then SendEvent(EEvent.UI_ShowMainUI) end -- or the game ends
end
NpcDialog.OnDestroy = NpcDialog.Hide

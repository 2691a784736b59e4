-- Shows what the server and the client tell of an activity while it goes on. Rows come as one text, divided by "|":
--
--   1_label_7.3_-6_Wine for Edda       a row, where its sender would put it, when all are told anew
--   2_label_Time left : 9m 59s         its words have changed
--
-- Each begins with its number, and they stand below each other in that order.
UIManager.Window("ActivityInfo", 62860, EUIAnchor.eLeft, UI_MODE.UI_MODE_NOMAL_MAINUI)

local texts = { walkFreely = 628611, stay = 628610, giveUp = 628612 }
local escort = XDartTaskManager.Sp()

local title, rows, window = "", {}, nil -- the window while it is seen

local function read(told, pattern)
    for row in told:gmatch "[^|]+" do
        local key, words = row:match(pattern)
        if key then rows[tonumber(key)] = words end
    end
end

HearEvents({ EEvent.Activity_InfoChange }, function(_, told)
    local isNew = told[0] == 0
    -- His death or an announcement has hidden it with all windows.
    local returns = next(rows) and XUIManager.Sp().IsMainUIShow
    if isNew then rows = {} end
    title = told[1]
    read(told[2], isNew and "^(%d+)_label_[^_]*_[^_]*_(.*)$" or "^(%d+)_label_(.*)$")
    if window then window:Draw() elseif isNew or returns then SendEvent(EEvent.UI_Show, ActivityInfo.number) end
end)

-- An escort goes on through gates; all else belongs to its place.
local function close()
    if LuaStaticTools.LuaIsMeDarting() then return end
    title, rows = "", {}
    SendEvent(EEvent.UI_Hide, ActivityInfo.number)
end
HearEvents({ EEvent.Activity_Close, EEvent.Secene_Change, EEvent.LuaDataClean }, close)

function ActivityInfo:Draw()
    local keys, lines = {}, {}
    for key in pairs(rows) do keys[#keys + 1] = key end
    table.sort(keys)
    for i, key in ipairs(keys) do lines[i] = rows[key] .. "[-]" end
    self:Write("Title", title)
    self:Write("Body", table.concat(lines, "\n"))
    local buttons = self:Find("Escort")
    buttons.active = escort.isMeDarting
    if not escort.isMeDarting then return end
    self:Write("Escort/Follow/Label", Text(escort.isAutoDarting and texts.walkFreely or texts.stay))
end

function ActivityInfo:Init()
    UIManager.StandBelowTabs(self, ActivityInfo.number)
    self:Write("Escort/GiveUp/Label", Text(texts.giveUp))
    self:OnClick("Escort/Follow", function() escort.isAutoDarting = not escort.isAutoDarting end)
    self:OnClick("Escort/GiveUp", Escort.GiveUp)
    -- The event comes before the switch has changed.
    self:Hear({ EEvent.ChangeDartState }, function() self.this:NewInvoke(function() self:Draw() end, 0) end)
end

function ActivityInfo:Show()
    window = self
    self:Draw()
    SendEvent(EEvent.GoldActivityPanelState, true)
end

function ActivityInfo:Hide()
    window = nil
    SendEvent(EEvent.GoldActivityPanelState, false)
end

function ActivityInfo:OnDestroy() window = nil end

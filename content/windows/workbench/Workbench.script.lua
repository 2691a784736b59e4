UIManager.Window("Workbench", 61100, EUIAnchor.eWindows)

local alert = 61101 -- a window

-- Windows that only the client itself closes: here they go after a while.
local passing = { [EUIPanel.eLoadSceneUI] = 4, [EUIPanel.eReadTip] = 3 }
-- Others are empty until somebody asks something: here they get a question.
local asking = {}

function Workbench:Open(number)
    if asking[number] then return asking[number]() end
    SendEvent(EEvent.UI_Show, number)
    if passing[number] then
        self.this:NewInvoke(function() SendEvent(EEvent.UI_Destory, number) end, passing[number])
    end
end

function Workbench:NameOf(number)
    local name = EUIPanel.NameOf(number)
    return UIManager.names[number] or name ~= "" and name or "?"
end

function Workbench:ListWindows()
    local row, grid = self:Find("Row"), self.transform:FindBelow("Grid")
    local numbers = XUIManager.Sp():Panels()
    for i = 0, #numbers - 1 do
        local number = numbers[i]
        if number ~= Workbench.number then
            local entry = XUtil.Instantiate(row, grid)
            entry.name = tostring(number)
            entry.active = true
            entry:Find("Number"):GetComponent("Label").text = tostring(number)
            entry:Find("Name"):GetComponent("Label").text = self:NameOf(number)
            self:OnClick(entry, function() self:Open(number) end)
        end
    end
    grid:GetComponent("Grid"):Reposition()
end

local function say(words) return function() print(words) end end

local try = {
    Box = function()
        SendEvent(EEvent.MessageBox, say "gone", say "kept", "Recycle the Iron Ore?<br>It gives you this:", "Recycle",
            function(isTicked) print(isTicked) end, 41011)
    end,
    Count = function()
        SendEvent(EEvent.MessageBox, say "gone", say "stayed", "Leave the dungeon?", nil, nil, nil, nil, 10)
    end,
    Notice = function() SendEvent(EEvent.MessageBoxWithNoCancel, nil, nil, "The ferry leaves at dusk.") end,
    Closing = function() SendEvent(EEvent.MessageBoxRestTimeCountWithNoCancel, nil, nil, "The gate closes.<br>Seconds left: ", 10) end,
    Alert = function()
        SendEvent(EEvent.MessageBox_PopThree, "Rebirth", "You can be reborn now. What first?", { Content = "Rebirth" },
            { Content = "Later" }, { Content = "Tell me" }, true)
    end,
    Number = function() SendEvent(EEvent.InputMessageBox, say "deleted", say "kept", false) end,
    Player = function(window)
        window.transform:Find("Player"):GetComponent("XBtnListUI"):ReSetListItem(0, "Corwen", 7, 6000)
    end,
    RaiseTitle = function() XIconTipManager.Sp():LuaAddRef(tagIconTip.enRoleTitle) end,
    DropTitle = function() XIconTipManager.Sp():LuaRelRef(tagIconTip.enRoleTitle) end,
    RaiseBank = function() XIconTipManager.Sp():LuaAddRef(tagIconTip.enRoleBank) end,
    Wait = function(window) window:Open(EUIPanel.eReadTip) end,
    QuickBuy = function(window)
        window:Open(EUIPanel.eShopSystemUI)
        local function buy() XUIManager.Sp():GetUIControl(EUIPanel.eShopSystemUI):LogicUI():OpenBuyWindow() end
        window.this:NewInvoke(buy, 1)
    end,
}

-- As the scene loader reports it.
function try.Loading(window)
    window:Open(EUIPanel.eLoadSceneUI)
    for i, share in ipairs { 0.05, 0.1, 0.85, 0.9, 1 } do
        window.this:NewInvoke(function() SendEvent(EEvent.LoadScene_Progress, share) end, i * 0.5)
    end
end

asking[EUIPanel.eMessageBox], asking[EUIPanel.eMessageBoxWithNoCancel] = try.Box, try.Notice
asking[EUIPanel.eMessageValidateUI], asking[alert] = try.Number, try.Alert
-- Once the player has learned his first skill.
asking[EUIPanel.eSkillOpenUI] = function() SendEvent(EEvent.Skill_Open, 1, true) end

-- The same dots as on the buttons of the game, to which they belong.
local dots = {
    [tagIconTip.enSys] = "Dots/System/Dot", [tagIconTip.enRole] = "Dots/Character/Dot",
    [tagIconTip.enRoleTitle] = "Dots/Titles/Dot",
}
function Workbench:ShowDots()
    for number, path in pairs(dots) do
        self:Find(path).active = XIconTipManager.Sp():GetIconTipByInt(number):GetRef() > 0
    end
end

function Workbench:Init()
    self:ListWindows()
    self:OnClick("Close", function() SendEvent(EEvent.UI_Hide, Workbench.number) end)
    for name, start in pairs(try) do
        self:OnClick("Try/" .. name, function() start(self) end)
    end
    local manager = XIconTipManager.Sp()
    if not manager:GetIconTipByInt(tagIconTip.enSys) then manager:Reset() end -- nobody has entered the world yet
    for _, path in pairs(dots) do manager:AddIconTipAnim(self:Find(path), 0.8) end
    self:Hear({ EEvent.IconTip_Init, EEvent.SendIconTipState }, function() self:ShowDots() end)
    self:ShowDots()
end

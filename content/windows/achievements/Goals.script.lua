-- Lists of goals with what they bring: achievements by their groups, and those of the first seven days.
local texts = { sevenDays = 14404, achievements = 623601 }
local changes = { EEvent.Achieve_One_Finish, EEvent.SevenDay_AchieveFinish }
local levelGifts = 35 -- a group with a window of its own
local lit, dim = Color(1, 1, 1, 1), Color(0.78, 0.71, 0.59, 1)

Goals = {}

function Goals.Groups()
    local groups, all = {}, XAchieveManager.Sp():GetAchieveGroupDataList()
    for i = 0, #all - 1 do
        if all[i].id ~= levelGifts then groups[#groups + 1] = all[i] end
    end
    return groups
end

local function stateOf(goal)
    local manager, state = XAchieveManager.Sp(), GoalState()
    state.isFinished, state.isRewardTaken = manager:IsAchieveFinished(goal.id), manager:IsAchieveRewardGet(goal.id)
    if #goal.eventId > 0 then state.eventCount = manager:GetAchieveEventCount(goal.eventId[0]) end
    return state
end

-- Where a button leads somewhere, it bears that text.
local function whatFor(goal) return #goal.PanelId == 0 and goal.desc or "" end

local function act(goal)
    if XAchieveManager.Sp():HasRewardGet(goal.id) then
        Request("CAchieveGetAchieveRewardApply", { achieveID = goal.id })
    else
        XRowAwardItem.OpenOtherUI(goal.PanelId)
    end
end

-- Where nothing is counted, the two other lines take the middle.
local function center(row)
    local down = row:Find("myCount"):GetComponent("Label").text == "" and 18 or 0
    for name, y in pairs { RewardDesc = 36, What = 0 } do
        local line = row:Find(name)
        line.position = Vector3(line.position.x, y - down, 0)
    end
end

-- `goalsOf(window)` answers the list that it shows.
local function Window(name, number, title, goalsOf)
    local class = UIManager.Window(name, number, EUIAnchor.eCenter, UI_MODE.UI_MODE_DYNAMIC)

    function class:MakeRow(i)
        local object = XUtil.Instantiate(self:Find("Goal"), self:Find("List/Content/Rows"))
        local row, button = object:GetComponent("XRowAwardItem"), object:Find("BtnExcute")
        row:InitData(object)
        TouchListener.Of(button).onPress:Clear()
        self:OnClick(button, function() act(self.goals[i - 1]) end)
        self.rows[i] = { object = object, row = row }
    end

    function class:Draw()
        self.goals = goalsOf(self)
        for i = 1, math.max(#self.goals, #self.rows) do
            if not self.rows[i] then self:MakeRow(i) end
            self.rows[i].object.active = i <= #self.goals
            if i <= #self.goals then
                self.rows[i].row:UpdateData(self.goals[i - 1], self:Find("Slot"))
                self.rows[i].row:ShowState(stateOf(self.goals[i - 1]))
                self.rows[i].object:Find("What"):GetComponent("Label").text = whatFor(self.goals[i - 1])
                center(self.rows[i].object)
            end
        end
        self:Find("List/Content/Rows"):GetComponent("Grid"):Reposition()
    end

    function class:Init()
        self.rows = {}
        self:Write("title", Text(title))
        self:OnClick("close-btn", function() SendEvent(EEvent.UI_Destory, number) end)
        self:Hear(changes, function() self:Draw() end)
    end

    function class:Show() self:Draw() end
    return class
end

Window("SevenDays", EUIPanel.eSevenDayUI, texts.sevenDays, function()
    return XAchieveManager.Sp().SevenDayAchieveList
end)

-- --- Achievements ---

local Achievements = Window("Achievements", 5309, texts.achievements, function(window)
    return XAchieveManager.Sp():GetAchieveInfoDic()[Goals.Groups()[window.chosen].id]
end)

function Achievements:Choose(chosen)
    self.chosen = chosen
    for i, tab in ipairs(self.tabs) do
        tab:GetComponent("Sprite").picture = i == chosen and "row_on" or "row"
        tab:Find("label/Label"):GetComponent("Label").color = i == chosen and lit or dim
    end
    self:Draw()
    self:Find("List/Content"):GetComponent("ScrollView"):ResetPosition()
end

local init = Achievements.Init
function Achievements:Init()
    init(self)
    self.tabs, self.chosen = {}, 1
    local groups, most = Goals.Groups(), self:Find("Tabs").childCount
    for i = 1, most do
        local tab = self:Find("Tabs/Tab" .. i)
        tab.active = groups[i] ~= nil
        if groups[i] then
            self.tabs[i] = tab
            tab:Find("label/Label"):GetComponent("Label").text = groups[i].name
            self:OnClick(tab, function() self:Choose(i) end)
        end
    end
end

function Achievements:Show() self:Choose(self.chosen) end

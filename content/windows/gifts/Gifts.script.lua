-- The menu of all windows with gifts. Those in which something waits come first; whoever knows of one tells it.
local achievements = 5309 -- a window
local texts = { title = 623600, achievements = 623601, level = 14209, sevenDays = 14404 }
local most = 5
local pictures = { [EUIPanel.eSevenDayUI] = "bag", [achievements] = "crown" } -- others are a gift

-- --- Where something waits ---

-- An entry is a list: the windows that a tap opens, and their title.
GetrewardUIManager = { waiting = {} }

local function replace(entry, newEntry)
    local waiting = GetrewardUIManager.waiting
    for i = #waiting, 1, -1 do
        if waiting[i][0][0] == entry[0][0] then table.remove(waiting, i) end
    end
    waiting[#waiting + 1] = newEntry
    -- They tell it again at each level, and their rows mustn't change places for that.
    table.sort(waiting, function(a, b) return a[0][0] < b[0][0] end)
    local bar = UIManager:FindUI(EUIPanel.eActivityUI)
    if bar then bar:ShowReasons() end
end

function GetrewardUIManager.addPanelId(entry) replace(entry, entry) end
function GetrewardUIManager.deletePanelId(entry) replace(entry) end

-- --- The menu ---

UIManager.Window("Gifts", 62360, EUIAnchor.eCenter)

-- Gifts for a level count among the achievements, but have a window of their own.
local goals -- the numbers of all others
local function collectGoals()
    local list, byGroup = {}, XAchieveManager.Sp():GetAchieveInfoDic()
    for _, group in ipairs(Goals.Groups()) do
        for i = 0, #byGroup[group.id] - 1 do list[#list + 1] = byGroup[group.id][i].id end
    end
    return list
end
local function hasAchieved()
    goals = goals or collectGoals()
    for _, goal in ipairs(goals) do
        if XAchieveManager.Sp():HasRewardGet(goal) then return true end
    end
    return false
end

function GetrewardUIManager.HasAny() return #GetrewardUIManager.waiting > 0 or hasAchieved() end

local function collect()
    local rows, known = {}, {}
    local function add(panels, title, isWaiting)
        if known[panels[1]] then return end
        known[panels[1]] = true
        rows[#rows + 1] = { panels = panels, title = title, isWaiting = isWaiting }
    end
    for _, entry in ipairs(GetrewardUIManager.waiting) do
        local panels = {}
        for i = 0, #entry[0] - 1 do panels[i + 1] = entry[0][i] end
        add(panels, entry[1], true)
    end
    local isAchieved = hasAchieved()
    if isAchieved then add({ achievements }, Text(texts.achievements), true) end
    add({ EUIPanel.eLevelUpUI }, Text(texts.level), false)
    add({ EUIPanel.eSevenDayUI }, Text(texts.sevenDays), false)
    add({ achievements }, Text(texts.achievements), false)
    return rows
end

function Gifts:Show()
    self.rows = collect()
    local count = math.min(#self.rows, most)
    for i = 1, most do -- the first one stands at the top
        local row, entry = self:Find("Menu/Rows/Row" .. i), self.rows[count + 1 - i]
        row.active = i <= count
        if i <= count then
            row:Find("Label"):GetComponent("Label").text = entry.title
            row:Find("Icon"):GetComponent("Sprite").picture = pictures[entry.panels[1]] or "gift"
            row:Find("flag").active = entry.isWaiting
        end
    end
    self:Find("Menu/Back"):GetComponent("Sprite").height = 72 * count + 56
    local title, first = self:Find("Menu/Title"), self:Find("Menu/Rows/Row" .. count)
    title.position = Vector3(title.position.x, first.position.y + 56, 0)
end

function Gifts:Init()
    self:Write("Menu/Title", Text(texts.title))
    self:OnClick("Outside", function() SendEvent(EEvent.UI_Hide, Gifts.number) end)
    for i = 1, most do
        self:OnClick("Menu/Rows/Row" .. i, function()
            local entry = self.rows[math.min(#self.rows, most) + 1 - i]
            SendEvent(EEvent.UI_Hide, Gifts.number)
            for _, panel in ipairs(entry.panels) do SendEvent(EEvent.UI_Show, panel) end
        end)
    end
end

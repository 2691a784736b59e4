-- Knows all windows that are written in script, and is told by the client what happens to them. A window's script begins
-- with a line that names its template, its number and what it hangs on:
--
--   UIManager.Window("Alert", 61101, EUIAnchor.eCenter)
--
--   function Alert:Init() … end     -- once, when the window is there
--   function Alert:Show(index) … end
--
-- In these functions `self.transform` is the window's object, and `self.this` its view. `self:Write(path, words)` sets a
-- label in it, and `self:Enable(path, isEnabled, color)` a button, whose label has the colour while it can be used.
-- `self:Hear(events, act)` hears events for as long as the window is there.
UIManager = { open = {}, names = {} }

-- What scripts add to pages inside the client's own windows, by the name or number of the page: functions that take its
-- object before the client does.
UIManager.pages = {}

local faint = Color(0.56, 0.5, 0.42, 1) -- the word on a button that can't be used

function UIManager.Window(name, number, anchor, ...)
    local manager = XUIManager.Sp()
    manager:AddLuaUILogic(number)
    manager:AddLuaUIPostion(number, anchor)
    manager:setLuaUIMode(number, { ... })
    UIManager.names[number] = name

    local class = {}
    class.__index = class
    local function destroy(window)
        for _, heard in ipairs(window.allHeard) do XEventManager.Sp():DelHandler(heard.act, heard.event) end
        if class.OnDestroy then class.OnDestroy(window) end
    end
    function class.new() return setmetatable({ allHeard = {}, OnDestroy = destroy }, class) end

    function class:Hear(events, act)
        XEventManager.Sp():AddHandler(act, events)
        for _, event in ipairs(events) do table.insert(self.allHeard, { act = act, event = event }) end
    end
    function class:Write(path, words) self.transform:Find(path):GetComponent("Label").text = words end
    function class:Enable(path, isEnabled, color)
        local button = self.transform:Find(path)
        button:GetComponent("Button").enabled = isEnabled
        button:Find("Label"):GetComponent("Label").color = isEnabled and color or faint
    end
    _G[name] = class
    return class
end

-- What the client tells.
function UIManager.PrepareInitUI(page, object)
    if UIManager.pages[page] then UIManager.pages[page](object) end
end
function UIManager:CreateUI(number, window) self.open[number] = window end
function UIManager:DestroyUI(number) self.open[number] = nil end
function UIManager:FindUI(number) return self.open[number] end

-- --- Below the tabs of quests and team ---

-- What the place has to tell, or what the player does there, stands there instead of his quests and his team.
local placeTells = { 5172, 62802, 62860 }
function UIManager.IsBelowTabsTaken()
    for _, window in ipairs(placeTells) do
        if XUIManager.Sp():IsShow(window) then return true end
    end
    return false
end

-- They go aside with the tabs, and come back.
function UIManager.PushAside(window, isAway)
    local place = Vector3(isAway and -400 or 0, 0, 0)
    if window.activeInTree then PositionTween.Begin(window, 0.5, place) else window.position = place end
end

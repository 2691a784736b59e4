-- Knows all windows that are written in script, and is told by the client what happens to them. A window's script begins
-- with a line that names its template, its number and what it hangs on, and perhaps its modes (client/ui/Window.h). From
-- then on the number is called Looks.number; those that the client itself uses have names in EUIPanel.
--
--   UIManager.Window("Looks", 61103, EUIAnchor.eCenter, UI_MODE.UI_MODE_DYNAMIC)
--
--   function Looks:Init() … end         -- once, when the window is there
--   function Looks:Show(index) … end    -- each time; `index` is what came with UI_Show, if anything
--   function Looks:Hide() … end
--   function Looks:Update() … end       -- in each frame, while it is seen
--   function Looks:OnDestroy() … end
--   function Looks:OnBackKey() … end    -- true when it has taken care of that key; else a window closes
--
-- UI_Hide keeps all that it holds for the next time, UI_Destory ends it.
--
-- In these functions `self.transform` is the window's object and `self.this` its view, which has timers (NewInvoke). What
-- else `self` can do is told below.
UIManager = { open = {}, names = {} }

-- What scripts add to pages inside the client's own windows, by the name or number of the page: functions that take its
-- object before the client does.
UIManager.pages = {}

function UIManager.Window(name, number, anchor, ...)
    local manager = XUIManager.Sp()
    manager:AddLuaUILogic(number)
    manager:AddLuaUIPostion(number, anchor)
    manager:setLuaUIMode(number, { ... })
    UIManager.names[number] = name

    local class = { number = number }
    class.__index = class
    local function destroy(window)
        for _, heard in ipairs(window.allHeard) do XEventManager.Sp():DelHandler(heard.act, heard.event) end
        if class.OnDestroy then class.OnDestroy(window) end
    end
    function class.new() return setmetatable({ allHeard = {}, taps = {}, OnDestroy = destroy }, class) end

    -- The object at a path like "List/Row1".
    function class:Find(path) return self.transform:Find(path) end

    -- Sets the words of a label.
    function class:Write(path, words) self:Find(path):GetComponent("Label").text = words end

    -- What a tap does from now on, in place of what was said before. `where` is a path, or an object such as a copied row.
    -- A button hears no taps while it is off.
    function class:OnClick(where, act)
        local object = type(where) == "string" and self:Find(where) or where
        local taps = (object:GetComponent("Button") or TouchListener.Of(object)).onClick
        if self.taps[object] then taps:Remove(self.taps[object]) end
        self.taps[object] = act
        taps:Add(act)
    end

    function class:Enable(path, isEnabled) self:Find(path):GetComponent("Button").enabled = isEnabled end

    -- Hears events for as long as the window is there, as HearEvents does for ever.
    function class:Hear(events, act)
        HearEvents(events, act)
        for _, event in ipairs(events) do table.insert(self.allHeard, { act = act, event = event }) end
    end

    _G[name] = class
    return class
end

-- A small window made by `ui.box` (ui/box.part). Paths begin in its frame.
function UIManager.Box(name, number)
    local class = UIManager.Window(name, number, EUIAnchor.eCenter)
    function class:Find(path) return self.transform:Find("panel/" .. path) end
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

-- What the place has to tell, or what the player does there, stands there instead of his quests and his team. There is
-- room for one of them: each gives way to those before it.
function UIManager.IsBelowTabsTaken(number)
    for _, window in ipairs { EUIPanel.eRightActivityPanelUI, ActorState.number, ActivityInfo.number } do
        if window == number then return false end
        if XUIManager.Sp():IsShow(window) then return true end
    end
    return false
end

-- To be called by Init. The window goes aside with the tabs, and comes back. Those named above tell their number.
local areTabsAside = false
HearEvents({ EEvent.TweenPos }, function(_, arguments) areTabsAside = arguments[0] end)

function UIManager.StandBelowTabs(window, number)
    local object = window.transform
    local function place()
        local isAside = areTabsAside or number ~= nil and UIManager.IsBelowTabsTaken(number)
        return Vector3(isAside and -400 or 0, 0, 0)
    end
    object.position = place()
    window:Hear({ EEvent.TweenPos, EEvent.GoldActivityPanelState }, function()
        if object.activeInTree then PositionTween.Begin(object, 0.5, place()) else object.position = place() end
    end)
end

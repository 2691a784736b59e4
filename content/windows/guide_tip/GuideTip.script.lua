-- Tells how to get on. The event brings a thing, whose sources it names; or a title, what a tap does, and a text; or what
-- is missing, and for each way to it what a tap does, a name and a picture.
local window = 62901
UIManager.Window("GuideTip", window, EUIAnchor.eCenter)

local text = Things.Text
local shown = {}

local function send(event, ...) XEventManager.Sp():SendEvent(event, { ... }) end

-- --- Ways, also for other windows ---

Ways = {}

-- Each is a list: what a tap does, a name, and perhaps a picture. `hide` closes the window, before the way opens others.
-- A few ways stand where the middle of all four buttons is.
function Ways.Draw(list, ways, hide)
    list.position = Vector3(0, 36 * (#ways - 4), 0)
    for i = 1, list.childCount do
        local button, way = list:Child(i - 1), ways[i]
        button.active = way ~= nil
        TouchListener.Of(button).onClick:Clear()
        if way then
            button:Find("Label"):GetComponent("Label").text = way[2]
            button:Find("Icon"):GetComponent("Sprite").picture = way[3] or ""
            TouchListener.Of(button).onClick:Add(function()
                hide()
                if way[1] then way[1](button) end -- which knows the way by the button's name
            end)
        end
    end
end

-- What the client tells: first what it is about, then three entries for each way.
local function waysOf(arguments)
    local ways = {}
    for i = 1, #arguments - 3, 3 do ways[#ways + 1] = { arguments[i], arguments[i + 1], arguments[i + 2] } end
    return ways
end

-- --- The window ---

local function sourcesOf(item)
    local tables = XDBConfigManager.Sp()
    local lines, sources = {}, tables:GetConfigManager("XCfgGuideToGet")
    for i = 0, #sources - 1 do
        if sources[i].itemType == 0 and sources[i].id == item.wItemId then
            for j = 0, #sources[i].ways - 1 do
                lines[#lines + 1] = tables:GetConfigManager("XCfgGuideWay"):LuaGetConfig(sources[i].ways[j]).description
            end
        end
    end
    return #lines > 0 and table.concat(lines, "\n") or text(629011)
end

local function open(what)
    shown = what
    local isOpen = UIManager:FindUI(window)
    if isOpen then isOpen:Show() end
    send(EEvent.UI_Show, window)
end

XEventManager.Sp():AddHandler(function(_, arguments)
    local first = arguments[0]
    if not first then return end
    if type(first) == "string" then
        open { title = first, words = arguments[2], ways = { { arguments[1], text(629010) } } }
    elseif #arguments == 1 then
        open { title = Things.Name(first), words = sourcesOf(first), ways = {} }
    else
        open { title = first.name, words = "", ways = waysOf(arguments) }
    end
end, { EEvent.GuideTextTip })

-- The skill bar has the same event for itself, with a boolean.
XEventManager.Sp():AddHandler(function(_, arguments)
    local ways = arguments[0]
    if type(ways) == "boolean" or not ways then return end
    open { title = text(630502), words = "", ways = waysOf(ways) }
end, { EEvent.SelfBeStonger })

function GuideTip:Show()
    if not shown.title then return end
    local panel = self.transform:Find("panel")
    panel:Find("title/Label"):GetComponent("Label").text = shown.title
    panel:Find("Words"):GetComponent("Label").text = shown.words
    Ways.Draw(panel:Find("Ways"), shown.ways, function() send(EEvent.UI_Hide, window) end)
    if shown.words ~= "" then panel:Find("Ways").position = Vector3(0, -196, 0) end -- as boxes have their answer
end

function GuideTip:Init()
    TouchListener.Of(self.transform:Find("panel/close-btn")).onClick:Add(function() send(EEvent.UI_Hide, window) end)
end

-- Tells how to get on. The event brings a thing, whose sources it names; or a title, what a tap does, and a text; or what
-- is missing, and for each way to it what a tap does, a name and a picture.
UIManager.Box("GuideTip", 62901)

local texts = { show = 629010, unknown = 629011, stronger = 630502, boundYuanbao = 630504 }
local shown = {}

-- --- Ways, also for other windows ---

Ways = {}

-- Each is a list: what a tap does, a name, and perhaps a picture. `hide` closes the window, before the way opens others.
-- A few ways stand where the middle of all four buttons is.
function Ways.Draw(window, ways, hide)
    local list = window:Find("Ways")
    list.position = Vector3(0, 36 * (#ways - 4), 0)
    for i = 1, list.childCount do
        local button, way = list:Child(i - 1), ways[i]
        button.active = way ~= nil
        if way then
            button:Find("Label"):GetComponent("Label").text = way[2]
            button:Find("Icon"):GetComponent("Sprite").picture = way[3] or ""
            window:OnClick(button, function()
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
    local lines, sources = {}, Rows("XCfgGuideToGet")
    for i = 0, #sources - 1 do
        if sources[i].itemType == 0 and sources[i].id == item.wItemId then
            for j = 0, #sources[i].ways - 1 do
                lines[#lines + 1] = Rows("XCfgGuideWay"):LuaGetConfig(sources[i].ways[j]).description
            end
        end
    end
    return #lines > 0 and table.concat(lines, "\n") or Text(texts.unknown)
end

-- What nobody can know by its name.
local boundYuanbao = 7 -- a type of the table XCfgGuideToGet
local explained = { [boundYuanbao] = texts.boundYuanbao }

local function open(what)
    shown = what
    local isOpen = UIManager:FindUI(GuideTip.number)
    if isOpen then isOpen:Show() end
    SendEvent(EEvent.UI_Show, GuideTip.number)
end

HearEvents({ EEvent.GuideTextTip }, function(_, arguments)
    local first = arguments[0]
    if not first then return end
    if type(first) == "string" then
        open { title = first, words = arguments[2], ways = { { arguments[1], Text(texts.show) } } }
    elseif #arguments == 1 then
        open { title = Things.Name(first), words = sourcesOf(first), ways = {} }
    else
        local words = explained[first.itemType]
        open { title = first.name, words = words and Text(words) or "", ways = waysOf(arguments) }
    end
end)

-- The skill bar has the same event for itself, with a boolean.
HearEvents({ EEvent.SelfBeStonger }, function(_, arguments)
    local ways = arguments[0]
    if type(ways) == "boolean" or not ways then return end
    open { title = Text(texts.stronger), words = "", ways = waysOf(ways) }
end)

local function hide() SendEvent(EEvent.UI_Hide, GuideTip.number) end

function GuideTip:Show()
    if not shown.title then return end
    self:Write("title/Label", shown.title)
    self:Write("Words", shown.words)
    Ways.Draw(self, shown.ways, hide)
    if shown.words ~= "" then self:Find("Ways").position = Vector3(0, -196, 0) end -- as boxes have their answer
end

function GuideTip:Init() self:OnClick("close-btn", hide) end

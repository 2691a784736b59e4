-- Tells how to get on. The event brings a thing, whose sources it names; or a title, what a tap does, and a text; or what
-- is missing, and for each way to it what a tap does, a name and a picture.
UIManager.Window("GuideTip", 62901, EUIAnchor.eCenter)

local most = 4 -- ways that there is room for
local text = Things.Text
local shown = {}

local function send(event, ...) XEventManager.Sp():SendEvent(event, { ... }) end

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

XEventManager.Sp():AddHandler(function(_, arguments)
    local first = arguments[0]
    if not first then return end
    if type(first) == "string" then
        shown = { title = first, words = arguments[2], ways = { { arguments[1], text(629010) } } }
    elseif #arguments == 1 then
        shown = { title = Things.Name(first), words = sourcesOf(first), ways = {} }
    else
        shown = { title = first.name, words = "", ways = {} }
        for i = 1, #arguments - 3, 3 do shown.ways[#shown.ways + 1] = { arguments[i], arguments[i + 1] } end
    end
    local window = UIManager:FindUI(62901)
    if window then window:Show() end
    send(EEvent.UI_Show, 62901)
end, { EEvent.GuideTextTip })

function GuideTip:Show()
    if not shown.title then return end
    local panel = self.transform:Find("panel")
    panel:Find("title/Label"):GetComponent("Label").text = shown.title
    panel:Find("Words"):GetComponent("Label").text = shown.words
    for i = 1, most do
        local button, way = panel:Find("Ways"):Child(i - 1), shown.ways[i]
        button.active = way ~= nil
        if way then button:Find("Label"):GetComponent("Label").text = way[2] end
    end
    -- A single one stands where boxes have their answer.
    panel:Find("Ways").position = Vector3(0, #shown.ways == 1 and -196 or 0, 0)
end

function GuideTip:Init()
    local panel = self.transform:Find("panel")
    TouchListener.Of(panel:Find("close-btn")).onClick:Add(function() send(EEvent.UI_Hide, 62901) end)
    for i = 1, most do
        local button = panel:Find("Ways"):Child(i - 1)
        TouchListener.Of(button).onClick:Add(function()
            local act = shown.ways[i][1]
            send(EEvent.UI_Hide, 62901)
            if act then act(button) end -- which knows the way by the button's name
        end)
    end
end

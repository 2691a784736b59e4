UIManager.Window("Strip", 61700, EUIAnchor.eBottom, UI_MODE.UI_MODE_STATIC_NORMAL, UI_MODE.UI_MODE_NOMAL_MAINUI)

local gathering, digging, onTheWay = 617002, 617003, 617004
local offerLasts = 1 -- second; it is told again and again while the player stands there

local function text(number) return XStringManager.Sp():GetString(number) end
local function now() return LuaStaticTools.GetSystTickCount() / 1000 end

local plant, offerEnds    -- the handle of what can be gathered
local begun, lasts, doing -- his work
local isOnTheWay = false

local hears = {
    [EEvent.Statue_Show_GatherBtn] = function(isShown, object)
        plant, offerEnds = isShown and object.ID or nil, now() + offerLasts
    end,
    [EEvent.Show_Gather] = function(isShown, seconds, words)
        begun, lasts, doing = isShown and now() or nil, seconds, words or text(gathering)
    end,
    [EEvent.IsShowProgress] = function(isShown, seconds)
        begun, lasts, doing = isShown and now() or nil, seconds, text(digging)
    end,
    [EEvent.Show_AutoPath] = function(isShown) isOnTheWay = isShown end,
}
for event, hear in pairs(hears) do
    XEventManager.Sp():AddHandler(function(_, arguments) hear(arguments[0], arguments[1], arguments[2]) end, { event })
end

function Strip:Init()
    local function find(path, kind) return self.transform:Find(path):GetComponent(kind) end
    self.gather, self.path, self.progress =
        self.transform:Find("Gather"), self.transform:Find("AutoPath"), self.transform:Find("Progress")
    self.label, self.bar = find("Progress/Label", "Label"), find("Progress/Bar", "ProgressBar")
    find("AutoPath/Label", "Label").text = text(onTheWay)
    find("AutoPath/Sheet", "Button").onClick:Add(function() XLogicWorld.Sp().MainPlayer:TelePort() end)
    find("Gather/Icon", "Button").onClick:Add(function()
        local object = plant and XObjectManager.Sp():GetObjectByDouble(plant)
        if not object then return end
        XLogicWorld.Sp().MainPlayer:Rotato(object.Position)
        local request = LuaCommNetWriter(5, 8) -- gather it
        request:writeLuaUint64(plant)
        request:send()
    end)
end

function Strip:Update()
    if plant and now() > offerEnds then plant = nil end
    if begun and now() > begun + lasts + 1 then begun = nil end -- the end was told while nobody heard
    self.gather.active = plant ~= nil and not begun
    self.path.active = isOnTheWay
    self.progress.active = begun ~= nil
    if not begun then return end
    self.label.text = doing
    self.bar.value = (now() - begun) / lasts
end

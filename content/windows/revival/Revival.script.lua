-- Lets the dead choose how they get up. Who can't pay for the spot wakes up elsewhere, and so does who waits.
local window = 5109
UIManager.Window("Revival", window, EUIAnchor.eCenter)

local text = Things.Text
local misc, revive = 65, 6
local here, elsewhere = 1, 2
local title, killer, nobody, time, atOnce, later, price = 624010, 624011, 624016, 624012, 624013, 624014, 624015
local ink, soft = "3A2010", "C8B596" -- on a button that can be pressed, and on one that can't

local offer, wakesAt -- come before the window is there

local function send(event, ...) XEventManager.Sp():SendEvent(event, { ... }) end

local function choose(way)
    local request = LuaCommNetWriter(misc, revive)
    request:writeByte(way)
    request:send()
end

XEventManager.Sp():AddHandler(function(_, arguments)
    offer, wakesAt = arguments[0], os.time() + arguments[0].nSecond
    local open = UIManager:FindUI(window)
    if open then open:Draw() end
end, { EEvent.Relive_RoleDead })
XEventManager.Sp():AddHandler(function()
    offer = nil
    send(EEvent.UI_Destory, window)
end, { EEvent.Main_Revive })
XEventManager.Sp():AddHandler(function() offer = nil end, { EEvent.LuaDataClean })

function Revival:Write(path, what) self.transform:Find(path):GetComponent("Label").text = what end

local function canPay() return XLogicWorld.Sp().MainPlayer.YuanBao >= offer.nYuanbao end

function Revival:DrawTime()
    self.second = os.time()
    self:Write("Time", text(time, math.max(wakesAt - self.second, 0)))
end

function Revival:Draw()
    if not offer then return end -- the workbench opens it for the living
    self:Write("Killer", offer.sKillerName ~= "" and text(killer, offer.sKillerName) or text(nobody))
    local button, pays = self.transform:Find("Here"), canPay()
    local label = button:Find("Label"):GetComponent("Label")
    label.text, label.color = text(pays and atOnce or price, offer.nYuanbao), pays and ink or soft
    button:GetComponent("Button").enabled = pays
    self:DrawTime()
end

function Revival:Init()
    self:Write("Title", text(title))
    self:Write("Elsewhere/Label", text(later))
    for name, way in pairs { Here = here, Elsewhere = elsewhere } do
        self.transform:Find(name):GetComponent("Button").onClick:Add(function() choose(way) end)
    end
end

function Revival:Show() self:Draw() end
function Revival:Update()
    if offer and os.time() ~= self.second then self:DrawTime() end
end

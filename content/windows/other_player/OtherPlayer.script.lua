-- Another player whom this one has tapped. The client opens and ends it. His head leads to what he wears, and to what one
-- can do with him.
UIManager.Window("OtherPlayer", EUIPanel.eQueryPlayerInfoUI, EUIAnchor.eTop)

local texts = { level = 630710 }
local signs = { "sword", "staff", "bow" } -- of the classes
local changes = { [EEvent.Attr_Hp] = 0, [EEvent.Other_PropChange] = 1 } -- with the argument that says who has changed

local tapped
HearEvents({ EEvent.Select_Target }, function(_, arguments)
    if not arguments[7] then tapped = arguments[0] end
end)

function OtherPlayer:Draw()
    if not IsAlive(tapped) then return end -- the workbench opens it without anybody
    local function part(name, kind) return self:Find(name):GetComponent(kind) end
    part("Name", "Label").text = tapped.Name
    part("Level", "Label").text = Text(texts.level, tapped.Level)
    part("Sign/Icon", "Sprite").picture = signs[tapped.Vocation] or "person"
    part("Hp", "ProgressBar").value = tapped.Hp / math.max(tapped.MaxHp, 1)
    part("HpText", "Label").text = ("%d/%d"):format(tapped.Hp, tapped.MaxHp)
end

function OtherPlayer:Init()
    self:OnClick("Sign", function()
        if IsAlive(tapped) then XPlayerListManager.Sp():ReqOtherEquip(tapped.Name, tapped.ID) end
    end)
    self:Hear({ EEvent.Attr_Hp, EEvent.Other_PropChange }, function(event, arguments)
        local who = arguments[changes[event]]
        if who and IsAlive(tapped) and who.ID == tapped.ID then self:Draw() end
    end)
end

function OtherPlayer:Show() self:Draw() end

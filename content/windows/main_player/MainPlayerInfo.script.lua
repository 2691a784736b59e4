-- What the client leaves to the game in the player's own panel. Without this line it isn't on the main screen.
UIManager.Window("MainPlayerInfo", EUIPanel.eMainPlayerInfo, EUIAnchor.eTop_Left, UI_MODE.UI_MODE_STATIC_NORMAL,
    UI_MODE.UI_MODE_NOMAL_MAINUI)

local texts = { effects = 12075, attack = 630503 }
local energy, rule = 91, 45 -- attributes
local heads = 1002          -- an atlas

local function player() return XLogicWorld.Sp().MainPlayer end

function MainPlayerInfo:Fill()
    local own = player()
    local function part(name, kind) return self:Find(name):GetComponent(kind) end
    part("Hp", "ProgressBar").value = own.Hp / math.max(own.MaxHp, 1)
    part("Mp", "ProgressBar").value = own.Mp / math.max(own.MaxMp, 1)
    part("HpText", "Label").text = ("%d/%d"):format(own.Hp, own.MaxHp)
    part("VIP", "Label").text = own.VIPLevel > 0 and "VIP " .. own.VIPLevel or ""
end

-- Whom he attacks, as the server has it.
function MainPlayerInfo:ShowPkMode()
    local mode = Rows("XCfgPkMode"):LuaGetConfig(player():DynGet(rule))
    if not mode then return end
    self:Write("PkMode/Label", mode.Name)
    self:Find("PkMode/Icon"):GetComponent("Sprite").picture = mode.SpriteName
end
UIManager.pages[EUIPanel.ePkModeUI] = function(view)
    view.object:Find("Background/Title"):GetComponent("Label").text = Text(texts.attack)
end

-- The client shows these as soon as it hears of them.
local function takeOver()
    local own = player()
    own.GameMoney, own.RealMoney = own.Coin, own.YuanBao
    own.Power = own:DynGet(energy)
    if own.VIPLevel == own.Vip then return end
    own.VIPLevel = own.Vip
    SendEvent(EEvent.UI_UpdateVIP)
end

function MainPlayerInfo:Init()
    self:Write("Buffs/Label", Text(texts.effects))
    self:OnClick("Buffs", function() SendEvent(EEvent.UI_Show, EUIPanel.eBuffUI) end)
    self:OnClick("PkMode", function() SendEvent(EEvent.ClickPkMode) end)
    self:Hear({ EEvent.ChangePkMode }, function() self:ShowPkMode() end)
    self.heard = function()
        if not player() then return end -- he has just left
        takeOver()
        self:Fill()
    end
    self:Hear({ EEvent.Main_PropHpMp, EEvent.Main_PropLevel, EEvent.Main_PropMoney, EEvent.Main_PropNumber }, self.heard)
    takeOver() -- before he is shown: what he has is no change
end

function MainPlayerInfo:ShowHead()
    local picture = self:Find("RoleHeadTex/Icon"):GetComponent("Sprite")
    XUIDynamicAtlas.Sp():SetSprite(picture, heads, player().Vocation .. "01")
end

function MainPlayerInfo:Show()
    self:ShowHead()
    self.heard()
    self:ShowPkMode()
end

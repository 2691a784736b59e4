UIManager.Window("MoreSettings", 63030, EUIAnchor.eCenter)

local texts = { sell = 630310, melt = 630312, getUp = 630314, noTitles = 630316, joinTeams = 630318, plums = 638350 }
local settings = XSettingManager

-- A box of the settings, with its text; the next one tells more.
local function box(number, words, apply)
    return {
        words = words,
        isOn = function() return settings.CIsCheckInSettingUI(number) end,
        set = function(isOn)
            settings.CSetSettingUICheckValue(isOn, number)
            if apply then apply() end
        end,
    }
end

local joinsTeams = TeamCheckFlag.AutoAcceptJoinTeamApply
local boxes = {
    box(CheckFlag.AutoSell, texts.sell),
    box(CheckFlag.AutoEatEquip, texts.melt),
    box(CheckFlag.AutoRelife, texts.getUp),
    box(CheckFlag.CloseOtherTitle, texts.noTitles, LuaStaticTools.CheckPlayerAppearance),
    {
        words = texts.joinTeams,
        isOn = function() return settings.CIsTeamCheckInSettingUI(joinsTeams) end,
        set = function(isOn) settings.SetTeamBox(isOn, joinsTeams) end,
    },
    box(CheckFlag.AutoBuyDrug, texts.plums),
}

function MoreSettings:Draw()
    for i, one in ipairs(boxes) do self:Find("Box" .. i .. "/Mark").active = one.isOn() end
end

function MoreSettings:Init()
    for i, one in ipairs(boxes) do
        local object = self:Find("Box" .. i)
        object:Find("Name"):GetComponent("Label").text = Text(one.words)
        object:Find("Words"):GetComponent("Label").text = Text(one.words + 1)
        self:OnClick(object, function()
            one.set(not one.isOn())
            self:Draw()
        end)
    end
end

function MoreSettings:Show() self:Draw() end

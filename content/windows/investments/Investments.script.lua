-- Three small windows about money that comes back with interest, which pages of the VIP window open and close.
local text = Things.Text

local function Window(name, number, title, words)
    local class = UIManager.Window(name, number, EUIAnchor.eCenter)

    function class:Init()
        local panel = self.transform:Find("panel")
        panel:Find("title/Label"):GetComponent("Label").text = text(title)
        panel:Find("Words"):GetComponent("Label").text = text(words)
        panel:Find("confirmbtn/Label"):GetComponent("Label").text = text(432)
        for _, button in ipairs { "close-btn", "confirmbtn" } do
            TouchListener.Of(panel:Find(button)).onClick:Add(function()
                XEventManager.Sp():SendEvent(EEvent.UI_Hide, { number })
            end)
        end
    end
end

Window("MonthInvestment", 5444, 629020, 629023)
Window("YuanbaoInvestment", 5445, 629021, 629024)
Window("VipInvestment", 5446, 629022, 629025)

-- Three small windows about money that comes back with interest, which pages of the VIP window open and close.

local function Window(name, number, title, words)
    local class = UIManager.Box(name, number)

    function class:Init()
        self:Write("title/Label", Text(title))
        self:Write("Words", Text(words))
        self:Write("confirmbtn/Label", Text(432))
        for _, button in ipairs { "close-btn", "confirmbtn" } do
            self:OnClick(button, function() SendEvent(EEvent.UI_Hide, number) end)
        end
    end
end

Window("MonthInvestment", 5444, 629020, 629023)
Window("YuanbaoInvestment", 5445, 629021, 629024)
Window("VipInvestment", 5446, 629022, 629025)

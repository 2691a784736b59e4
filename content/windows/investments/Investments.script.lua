-- Three small windows about money that comes back with interest, which pages of the VIP window open and close.

local texts = {
    ok = 432, month = 629020, aboutMonth = 629023, yuanbao = 629021, aboutYuanbao = 629024, vip = 629022,
    aboutVip = 629025,
}

local function Window(name, number, title, words)
    local class = UIManager.Box(name, number)

    function class:Init()
        self:Write("title/Label", Text(title))
        self:Write("Words", Text(words))
        self:Write("confirmbtn/Label", Text(texts.ok))
        for _, button in ipairs { "close-btn", "confirmbtn" } do
            self:OnClick(button, function() SendEvent(EEvent.UI_Hide, number) end)
        end
    end
end

Window("MonthInvestment", EUIPanel.eSevenDaysInvestment, texts.month, texts.aboutMonth)
Window("YuanbaoInvestment", EUIPanel.eWelfareTouZhiUI, texts.yuanbao, texts.aboutYuanbao)
Window("VipInvestment", EUIPanel.eVipInvestment, texts.vip, texts.aboutVip)

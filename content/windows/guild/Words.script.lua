-- Boxes to which the guild's pages lead, and the state of things there.

local function aboutBoss()
    local guild = GuildManager.Sp()
    return guild.isGuildBossChallenging and 627013 or guild:isTimeToOpenBoss() and 627012 or 627011
end

local boxes = {
    { 5213, "GuildBoss", 627010, aboutBoss },
    { 5216, "GuildSkill", 627014, function() return 627015 end },
    { 5413, "GuildRedBag", 627016, function() return 627017 end },
}

for _, box in ipairs(boxes) do
    local number, name, title, words = unpack(box)
    local window = UIManager.Box(name, number)

    function window:Init()
        self:Write("title/Label", Text(title))
        self:Write("Ok/Label", Text(627018))
        for _, button in ipairs { "Ok", "close-btn" } do
            self:OnClick(button, function() SendEvent(EEvent.UI_Hide, number) end)
        end
    end

    function window:Show() self:Write("Words", Text(words())) end
end

-- Boxes to which the guild's pages lead, and the state of things there.

local texts = {
    boss = 627010, bossWaits = 627011, bossFights = 627013, skills = 627014, noSkills = 627015,
    envelopes = 627016, noEnvelopes = 627017, ok = 627018,
}

local function aboutBoss()
    return GuildManager.Sp().isGuildBossChallenging and texts.bossFights or texts.bossWaits
end

local boxes = {
    { EUIPanel.eGuildBossUI, "GuildBoss", texts.boss, aboutBoss },
    { EUIPanel.eGuildSkill, "GuildSkill", texts.skills, function() return texts.noSkills end },
    { EUIPanel.eGuildRedBag, "GuildRedBag", texts.envelopes, function() return texts.noEnvelopes end },
}

for _, box in ipairs(boxes) do
    local number, name, title, words = unpack(box)
    local window = UIManager.Box(name, number)

    function window:Init()
        self:Write("title/Label", Text(title))
        self:Write("Ok/Label", Text(texts.ok))
        for _, button in ipairs { "Ok", "close-btn" } do
            self:OnClick(button, function() SendEvent(EEvent.UI_Hide, number) end)
        end
    end

    function window:Show() self:Write("Words", Text(words())) end
end

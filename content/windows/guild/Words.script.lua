-- Boxes to which the guild's pages lead, and the state of things there.
local text = Things.Text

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
    local window = UIManager.Window(name, number, EUIAnchor.eCenter)

    function window:Write(path, id) self.transform:Find(path):GetComponent("Label").text = text(id) end

    function window:Init()
        self:Write("panel/title/Label", title)
        self:Write("panel/Ok/Label", 627018)
        for _, button in ipairs { "panel/Ok", "panel/close-btn" } do
            TouchListener.Of(self.transform:Find(button)).onClick:Add(function()
                XEventManager.Sp():SendEvent(EEvent.UI_Hide, { number })
            end)
        end
    end

    function window:Show() self:Write("panel/Words", words()) end
end

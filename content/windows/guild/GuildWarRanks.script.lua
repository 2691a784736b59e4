-- It comes and goes with the tab of the guild's window.
UIManager.Window("GuildWarRanks", 5430, EUIAnchor.eWindows)

local guilds, askRanks, signUp, give = 10, 114, 47, 113 -- the system, and its messages
local gift = 10                                         -- yuanbao at once
local news = { EEvent.Guild_GuildWarRank_Update, EEvent.MyGuildMemberListUpdate }

local function send(message, number)
    local writer = LuaCommNetWriter(guilds, message)
    if number then writer:writeInt(number) end
    writer:send()
end

function GuildWarRanks:Fill(row, rank)
    local function write(name, words) row:Find(name):GetComponent("Label").text = words end
    write("Rank", tostring(rank.rank))
    write("Guild", rank.guildName)
    write("Given", tostring(rank.nDonation))
end

function GuildWarRanks:Draw()
    local guild = GuildManager.Sp()
    local ranks, grid = guild:GetGuildWarRank(), self:Find("Scroll/Grid")
    for i = 1, math.max(#ranks, #self.rows) do
        self.rows[i] = self.rows[i] or XUtil.Instantiate(self:Find("Row"), grid)
        self.rows[i].active = i <= #ranks
        if i <= #ranks then self:Fill(self.rows[i], ranks[i - 1]) end
    end
    grid:GetComponent("Grid"):Reposition()
    self:Find("None").active = #ranks == 0

    local day, place = guild:GetOpenTime(), guild.m_myGuildWarRank
    self:Write("Next", day ~= "" and Text(627021, day) or Text(627020))
    self:Write("Own", place > 0 and Text(627026, place, guild.m_myGuildWarPoint) or "")
    local isSignedUp = guild.m_myGuildWarApply > 0
    local button, gift = self:Find("SignUp"), self:Find("Give")
    self:Write("SignUp/Label", Text(isSignedUp and 627028 or 627027))
    button.active = isSignedUp or guild:IsShowGuide()
    self:Enable("SignUp", not isSignedUp)
    gift.position = Vector3(button.active and self.giftPlace or self.giftPlace + 248, gift.position.y, 0)
end

function GuildWarRanks:Init()
    self.rows = {}
    self.giftPlace = self:Find("Give").position.x -- beside the golden button
    for path, id in pairs { Rank = 627023, Guild = 627000, Given = 627025, None = 627022 } do self:Write(path, Text(id)) end
    self:Write("Give/Label", Text(627029, gift))
    self:OnClick("SignUp", function() if GuildManager.Sp():IsShowGuide() then send(signUp) end end)
    self:OnClick("Give", function()
        Ask(Text(627030, gift), Text(627029, gift), function() send(give, gift) end)
    end)
    self:Hear(news, function() self:Draw() end)
end

function GuildWarRanks:Show()
    GuildManager.Sp().IsShowGuildWarRanklist = false -- or the guild's window opens here from now on
    send(askRanks)
    self:Draw()
end

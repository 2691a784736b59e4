-- It comes and goes with the tab of the guild's window.
UIManager.Window("GuildWarRanks", EUIPanel.eGuildMatcheRankListUI, EUIAnchor.eWindows)

local texts = {
    rank = 627023, guild = 627000, given = 627025, nobody = 627022, next = 627021, title = 627020, own = 627026,
    signUp = 627027, signedUp = 627028, give = 627029, askGive = 627030, noPlace = 638000,
}
local gift = 10 -- yuanbao at once
local war, running = 9, 1 -- an activity, and what the server says of it: 0 is soon
local news = { EEvent.Guild_GuildWarRank_Update, EEvent.MyGuildMemberListUpdate, EEvent.ActivityWin_Update }

local function isAhead()
    local activity = XActivityWinManager.Sp().ActivityDataDic:Item(war)
    return activity ~= nil and activity.nStatus <= running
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

    local day, place = guild:GetOpenTime(), guild.m_myGuildWarRank
    local hasWars = day ~= "" or isAhead()
    self:Find("None").active = #ranks == 0 and hasWars
    self:Write("Next", day ~= "" and Text(texts.next, day) or Text(hasWars and texts.title or texts.noPlace))
    self:Write("Own", place > 0 and Text(texts.own, place, guild.m_myGuildWarPoint) or "")
    local isSignedUp = guild.m_myGuildWarApply > 0
    local button, gift = self:Find("SignUp"), self:Find("Give")
    self:Write("SignUp/Label", Text(isSignedUp and texts.signedUp or texts.signUp))
    button.active = hasWars and (isSignedUp or guild:IsShowGuide())
    gift.active = hasWars
    self:Enable("SignUp", not isSignedUp)
    gift.position = Vector3(button.active and self.giftPlace or self.giftPlace + 248, gift.position.y, 0)
end

function GuildWarRanks:Init()
    self.rows = {}
    self.giftPlace = self:Find("Give").position.x -- beside the golden button
    for path, text in pairs { Rank = texts.rank, Guild = texts.guild, Given = texts.given, None = texts.nobody } do
        self:Write(path, Text(text))
    end
    self:Write("Give/Label", Text(texts.give, gift))
    self:OnClick("SignUp", function() if GuildManager.Sp():IsShowGuide() then Request("CGuildApplyGuildWar") end end)
    self:OnClick("Give", function()
        Ask(Text(texts.askGive, gift), Text(texts.give, gift), function()
            Request("CGuildGuildWarDonation", { donation = gift })
        end)
    end)
    self:Hear(news, function() self:Draw() end)
end

function GuildWarRanks:Show()
    GuildManager.Sp().IsShowGuildWarRanklist = false -- or the guild's window opens here from now on
    Request("CGuildGetGuildWarDonationRank")
    self:Draw()
end

-- For developers: plays what the main screen can tell, where nothing in the game says it yet.
UIManager.Window("News", 61910, EUIAnchor.eRight)

local texts = { wail = 617020 }

local function panel() return XUIManager.Sp():GetUIControl(EUIPanel.eMainPlayerInfo) end
local function notice(kind, text)
    return function() XNoticeManager.Sp():Notice(kind, text, {}) end
end
-- A part of the window of hints, by its class and its name where that is another.
local function hint(class, name)
    local hints = XUIManager.Sp():GetUIControl(EUIPanel.eSystemHitUI).BaseLogicUI.object
    return hints:Find(name or class):GetComponent(class)
end

-- Each a name, and an event with its arguments or a function.
local news = {
    { "Tip", notice(ENotice_Type.ENoitce_Type_CenterTip, "You have too few coins.") },
    { "News", notice(ENotice_Type.ENotice_Type_SystemTop, "Elwen found a Dragonbone Sword") },
    { "Across the screen", notice(ENotice_Type.ENotice_Type_SystemMid, "The server rests tonight at four o'clock.") },
    { "Experience", notice(ENotice_Type.ENoitce_Type_GetResExp, "+480 EXP") },
    { "Money", notice(ENotice_Type.ENoitce_Type_GetResMoney, "+1250 coins") },
    { "Boss", EEvent.BossTips, texts.wail, 3 },
    { "Power", function() XNoticeManager.Sp():NoticPowerChange(1150, 1000) end },
    { "Monsters come", EEvent.LostTip, 10, "Next wave", "" },
    { "Line below", EEvent.RefreshMonsterTip, "They come from the north" },
    { "Gains", function() hint("PassionAreaTotal", "PassionAreaTotalGet"):SetPassionAreaTotal("+4800 EXP", "+120 fame", 20, "") end },
    { "Activity over", function() hint("ActivityEnd"):SetActivityEndTip(20, "guardfail", "The tower has fallen.") end },
    { "Escort over", function() hint("DartResult"):ShowDartResult(true) end },
    { "Make a mount", function() hint("MountWindow", "MountWin"):OpenMountWin(true, 1) end },
    { "Catch a mount", function() hint("MountWindow", "MountWin"):OpenMountWin(true, 2) end },
    { "Mount won", EEvent.MountStatusChange, 1, 2 },
    { "Mail", EEvent.Email_ShowMainTip, 1 }, { "Potions", EEvent.MedicalMainTip, 1 },
    { "Full jade", EEvent.UseExpJadeTip, 1 }, { "Digging ends", EEvent.MiningTip, 1 },
    { "Guild: applicants", EEvent.GuildApplyTip, true }, { "Guild: newcomer", EEvent.New_Member_Join, true },
    { "Guild war", EEvent.Guild_GuildWar_TipShow, true }, { "Trade", EEvent.InviteDealTip, true },
    { "Team: invitation", EEvent.TeamTip, true }, { "Team: answered", EEvent.TeamTip, false },
    { "Team: applicants", EEvent.RecvJoinTeamTip, true }, { "Team: taken in", EEvent.RecvJoinTeamTip, false },
    { "Encouragement", EEvent.Show_FightEncourge, true }, { "Compounding", EEvent.Compound_ShowMainTip, 1 },
    { "Tower", EEvent.ShowTowerGuard, true }, { "Tower stands", EEvent.ShowTowerGuard, false },
    { "Way home", EEvent.Show_ReturnCity, true, 5, "On the way home" },
    { "Notice above", function() panel():SendSystemTopNotice("The server rests tonight at four o'clock.") end },
    { "Notice", function() panel():SendSystemMidNotice("Old Tusker stirs.", false) end },
}

local function tell(event, ...)
    if type(event) == "function" then event() else SendEvent(event, ...) end
end

function News:Init()
    local row, grid = self:Find("Row"), self.transform:FindBelow("Grid")
    for _, entry in ipairs(news) do
        local copy = XUtil.Instantiate(row, grid)
        copy.name, copy.active = entry[1], true
        copy:Find("Name"):GetComponent("Label").text = entry[1]
        self:OnClick(copy, function() tell(unpack(entry, 2)) end)
    end
    grid:GetComponent("Grid"):Reposition()
    self:OnClick("Close", function() tell(EEvent.UI_Destory, News.number) end)
end

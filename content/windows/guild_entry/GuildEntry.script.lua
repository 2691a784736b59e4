UIManager.Window("GuildEntry", 62780, EUIAnchor.eCenter)

local all = 9999
local lit, dim = Color(1, 1, 1, 1), Color(0.65, 0.57, 0.41, 1)

local function light(tab)
    tab:SetSpriteName("row_on", "row")
    tab:SetLabelColor(lit, dim)
    tab:SetLabelFont(24, 24)
end

-- The upper tabs have pages; the lower ones only take off their marks.
function GuildEntry:Init()
    self.pages, self.tabs, self.others = {}, {}, {}
    for i = 1, 2 do
        self.pages[i] = XGuildInfo()
        self.pages[i]:OnCreate(self:Find("Page" .. i))
        self.tabs[i] = GuildInfoPageItem(self:Find("Tab" .. i), i - 1, "Guild " .. i, self.pages[i])
        self.others[i] = GuildActivityLeftPageItem(self:Find("Other" .. i), i - 1, "News " .. i)
        light(self.tabs[i])
        light(self.others[i])
    end
    local function choose(tabs, chosen)
        for i, tab in ipairs(tabs) do tab:SetSelect(i == chosen + 1) end
    end
    self:Hear({ EEvent.ClickGuildInfoPageItem }, function(_, arguments) choose(self.tabs, arguments[0]) end)
    self:Hear({ EEvent.Guild_Click_Left_Btn }, function(_, arguments)
        choose(self.others, arguments[0])
        self.others[arguments[0] + 1]:SetFlagShow(false)
    end)
    self:Hear({ EEvent.GuildListUpdate }, function()
        for i, page in ipairs(self.pages) do page:ShowPlace(i - 1) end
    end)
    choose(self.tabs, 0)
    self:OnClick("close-btn", function() SendEvent(EEvent.UI_Destory, GuildEntry.number) end)
end

function GuildEntry:Show()
    Request("CGuildGetGuildList", { curPage = 0, showNum = all, type = 0 })
end

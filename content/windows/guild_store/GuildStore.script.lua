UIManager.Window("GuildStore", 62650, EUIAnchor.eCenter)

function GuildStore:Take(object)
    object.name = "Page"
    self.page = XGuildStore()
    self.page:OnCreate(object)
    TouchListener.Of(object:Find("CloseBtn")).onClick:Add(function()
        XEventManager.Sp():SendEvent(EEvent.UI_Hide, { 62650 })
    end)
    -- It may come after the window has closed.
    if self.isSeen then self.page:Show() else self.page:Hide() end
end

function GuildStore:Init()
    local template = XUIManager.Sp():GetUiPrefab(6047, self.transform, "Page", function(page) self:Take(page) end, false)
    if template then self:Take(XUtil.Instantiate(template, self.transform)) end
end

function GuildStore:Show()
    LuaCommNetWriter(10, 2):send()  -- the members
    LuaCommNetWriter(10, 34):send() -- what lies there
    self.isSeen = true
    if self.page then self.page:Show() end
end

function GuildStore:Hide()
    self.isSeen = false
    if self.page then self.page:Hide() end
end

UIManager.Window("GuildStore", 62650, EUIAnchor.eCenter)

function GuildStore:Open(object)
    object.name = "Page"
    self.page = XGuildStore()
    self.page:OnCreate(object)
    self.page:Show()
    TouchListener.Of(object:Find("CloseBtn")).onClick:Add(function()
        XEventManager.Sp():SendEvent(EEvent.UI_Hide, { 62650 })
    end)
end

function GuildStore:Show()
    LuaCommNetWriter(10, 2):send()  -- the members
    LuaCommNetWriter(10, 34):send() -- what lies there
    if self.page then return self.page:Show() end
    local template = XUIManager.Sp():GetUiPrefab(6047, self.transform, "Page", function(page) self:Open(page) end, false)
    if template then self:Open(XUtil.Instantiate(template, self.transform)) end
end

function GuildStore:Hide()
    if self.page then self.page:Hide() end
end

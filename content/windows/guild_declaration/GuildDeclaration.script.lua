UIManager.Window("GuildDeclaration", 62760, EUIAnchor.eCenter)

function GuildDeclaration:Init()
    self.input = self:Find("Page/Label"):GetComponent("TextInput")
    self.page = XGuildManifesto()
    self.page:OnCreate(self:Find("Page"))
    self:OnClick("Page/close-btn", function() SendEvent(EEvent.UI_Hide, GuildDeclaration.number) end)
end

function GuildDeclaration:Show()
    local guild = GuildManager.Sp():GetGuildInfo()
    self.input.text = guild and guild.m_outerNotice or ""
end

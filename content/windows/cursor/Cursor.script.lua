UIManager.Window("Cursor", EUIPanel.eCursor, EUIAnchor.eCenter)

local carried -- the slot's widget that it was picked up from; none when it was empty
HearEvents({ EEvent.Cursor_UpdateIcon }, function(_, arguments)
    local icon = arguments[1]
    carried = icon.ItemIcon.object.active and icon or nil
end)
HearEvents({ EEvent.Cursor_ClearIcon }, function() carried = nil end)

function Cursor:Init()
    self.held = self:Find("Held")
end

function Cursor:Draw()
    local thing = self.held:Find("Thing")
    local icon, count = thing:Find("Icon"):GetComponent("Sprite"), thing:Find("Count"):GetComponent("Label")
    icon.atlas, icon.picture = carried.ItemIcon.atlas, carried.ItemIcon.picture
    count.text = carried.IconNum and carried.IconNum.text or ""
end

function Cursor:Update()
    if carried and not carried.object then carried = nil end -- its window has gone
    local picture = carried and carried.ItemIcon.picture -- it may still be on its way
    if carried and (self.shown ~= carried or self.picture ~= picture) then self:Draw() end
    self.shown, self.picture = carried, picture
    self.held.active = carried ~= nil
    if carried then self.held.worldPosition = WidgetTouches.FingerOn(carried.object) end
end

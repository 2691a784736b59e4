-- For developers: the slot onto which players carry what they offer. The workbench opens it.
local win = include "ui/windows.part"
local things = include "ui/things.part"
local ui = win.ui

local cells = {}
for i = 0, 19 do
    cells[i + 1] = things.slot(tostring(i + 1), {
        x = 264 - 640 + 88 * (i % 5), y = 360 - 232 - 88 * math.floor(i / 5),
    })
end

return win.medium("Auction", "An auction", {
    win.text("Own", 224, 136, 432, 32, "Hold a thing, then carry it over", { color = ui.color.soft }),
    object "Bag"(cells),
    win.frame("Desk", 704, 136, 360, 424, "panel"),
    things.slot("Slot", { x = 884 - 640, y = 360 - 232 }),
    win.text("Name", 724, 296, 320, 36, "", { size = 24, align = "Center" }),
    win.text("Kind", 724, 336, 320, 80, "", { size = 20, align = "Center", color = ui.color.soft, maxLines = 3 }),
})

-- Somebody talks. He stays in view above his words; the answers lie under the right thumb.
local win = include "ui/windows.part"
local ui = win.ui

local function answer(i, look)
    return win.button("XNpcBtnItem" .. i, 836, 484 + 72 * (i - 1), 380, 64, "", { look = look, size = 24, XNpcBtnItem {} })
end

return object "NpcDialog" {
    ui.panel "windows",
    win.frame("Back", -309, 466, 1898, 400, "plain", { color = ui.color.ground .. "F6", depth = -4, touch = true }),
    win.frame("Line", -309, 464, 1898, 3, "plain", { color = ui.color.accent, depth = -3 }),
    win.text("Name", 64, 480, 700, 48, "", { size = 32, color = ui.color.accent }),
    win.text("Kind", 64, 526, 700, 32, "", { size = 20, color = ui.color.soft }),
    win.text("Talk", 64, 564, 700, 96, "", { size = 26 }),
    object "Buttons" { answer(1), answer(2), answer(3, "gold") },
}

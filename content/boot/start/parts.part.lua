-- The usual parts of windows, with the pictures that are packed into the program.
local ui = include "ui/parts.part"
ui.atlas = "boot/art"

local function button(name, x, look)
    return ui.button(name, {
        x = x, y = -88, look = look, width = 190, height = 56,
        ui.text("Label", { text = "", size = 23, color = look == "gold" and ui.color.ink or nil, width = 160, height = 34 }),
    })
end

-- A box over everything, which lets no tap through to what is behind it.
function ui.messageBox(name, hasCancel)
    return object(name) {
        Panel { depth = 100 },
        ui.picture("shade", { picture = "plain", width = 3000, height = 2000, color = "0D050A99", depth = 0, touch = true }),
        object "panel" {
            ui.frame("frame", { picture = "window", width = 628, height = 328 }),
            ui.text("tipslab", { text = "", size = 25, width = 510, height = 130, y = 46 }),
            ui.picture("line", { picture = "divider", width = 320, height = 12, y = -38 }),
            button("confirmbtn", hasCancel and 112 or 0, "gold"),
            hasCancel and button("cancelbtn", -112, "dark") or nil,
        },
    }
end

return ui

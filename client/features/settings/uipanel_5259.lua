-- The settings. Pages have the room from 208 to 1256; windows that scripts add as pages lie over it. Boxes bear the
-- numbers of CheckFlag in client/script/PlayerSettings.h.
local win = include "ui/windows.part"
local ui = win.ui

local left, width, gap = 208, 1048, 8

-- With rows of boxes: where each stands, how many have room side by side, and their numbers.
local function page(name, rows, parts)
    parts.active = false
    for _, row in ipairs(rows) do
        local y, columns, numbers = unpack(row)
        local step = (width + gap) / columns
        for i, number in ipairs(numbers) do
            parts[#parts + 1] = win.check("check_" .. number, left + step * (i - 1), y, step - gap)
        end
    end
    return object(name .. "-page")(parts)
end

local function pageButton(name)
    return object(name .. "-btn") {
        Sprite { atlas = ui.atlas, picture = "TitleNormal", width = 168, height = 64, depth = 2, keepColliderFitted = true },
        ReadableLetters {},
        ui.text("Label", { text = "", size = 24, width = 152, height = 48, depth = 3, maxLines = 1 }),
    }
end

-- Between its two buttons, below what it says.
local length = width - 2 * 92
local function slider(name, y, parts)
    local function step(word, icon, side)
        return ui.button(word, { icon = icon, width = 60, height = 56, x = side * (width / 2 - 30) })
    end
    parts = parts or {}
    parts[#parts + 1] = step("delBtn", "minus", -1)
    parts[#parts + 1] = step("addBtn", "plus", 1)
    parts[#parts + 1] = ui.text("Label", { text = "", x = -width / 2, y = 46, align = "Left", width = width, height = 32 })
    return ui.slider(name, win.place(left + 92, y, length, 56, parts))
end

-- The qualities below their slider, from the least to none.
local function scale()
    local words = {}
    for i = 0, 5 do
        local place = { text = "", size = 20, color = ui.color.soft, width = 160, height = 28 }
        place.x, place.y = (i / 5 - 0.5) * length, -40
        words[i + 1] = (i == 0 or i == 5) and ui.text("spilt" .. i, place) or object("spilt" .. i) { ui.text("Label", place) }
    end
    return words
end

local function account(name, column, settings)
    local step = (width + gap) / 5
    return win.button(name, left + step * column, 632, step - gap, 60, "", settings)
end

local contentWidth, contentHeight = 640, 296

return object "SettingUI" {
    ui.panel "windows",
    win.ground(),
    object "static" {
        win.strip(),
        win.text("Sprite", 32, 16, 600, 48, "", { size = 32, color = ui.color.accent }),
    },
    object "setting-bg" {
        win.sign("close-btn", 1196, 12, "close"),
        win.group("Grid", 108, 124) {
            Grid { limit = 1, cellWidth = 168, cellHeight = 72 },
            pageButton "basic", pageButton "protect", pageButton "fankui", pageButton "Galvessa",
        },

        page("basic", {
            { 136, 4, { 0, 1 } }, { 200, 4, { 6, 7, 8, 9 } }, { 320, 4, { 2, 3, 4, 5 } }, { 440, 4, { 10, 11 } },
        }, {
            object "static" {
                win.section("Sprite1", left, 92, width), win.section("Sprite2", left, 276, width),
                win.section("Sprite3", left, 396, width),
            },
            win.text("OwnRate", left + width / 2 + 20, 136, width / 2 - 20, 56, "", { size = 20, color = ui.color.soft }),
            win.frame("Line", left, 612, width, 2, "plain", { color = ui.color.line }),
            account("chooserole-btn", 0), account("chooseserver-btn", 1), account("reAcount-btn", 2),
            account("reset-btn", 3), account("quit-btn", 4),
        }),

        page("protect", { { 304, 3, { 17, 15, 12 } }, { 368, 3, { 13, 14, 16 } } }, {
            object "static" { win.section("Sprite1", left, 92, width), win.section("Sprite2", left, 260, width) },
            slider("hpbar", 176),
            slider("pickupbar", 496, scale()),
        }),

        page("fankui", {}, {
            object "bg" {
                position = { 1068 - 640, 360 - 330 },
                TextureWidget { width = 360, height = 360, depth = 1 },
            },
            win.text("title", left, 92, contentWidth, 32, "", { color = ui.color.soft }),
            ui.input("Input_title", win.place(left, 128, contentWidth, 60, { limit = 40 })),
            win.text("content", left, 212, contentWidth, 32, "", { color = ui.color.soft }),
            win.frame("Input_content", left, 248, contentWidth, contentHeight, "field", {
                depth = 2, touch = true,
                TextInput { label = ref "Text", placeholderColor = ui.color.faint, limit = 400, hasLines = true },
                object "Text" {
                    position = { 18 - contentWidth / 2, contentHeight / 2 - 14 },
                    Label {
                        text = "", fontSize = 24, color = ui.color.text, width = contentWidth - 36,
                        height = contentHeight - 28, depth = 3, pivot = { 0, 1 }, alignment = "Left", fit = "Clamp",
                        spacing = { 0, 4 }, markup = false,
                    },
                },
            }),
            win.gold("btn", left + contentWidth - 240, 568, 240, ""),
        }),

        page("Galvessa", { { 304, 2, { 18 } } }, {
            object "static" { win.section("Sprite1", left, 92, width), win.section("Sprite2", left, 260, width) },
            win.button("Btn_1", left, 136, 256, 60, ""), win.button("Btn_2", left + 264, 136, 256, 60, ""),
            win.button("Btn_3", left + 528, 136, 256, 60, ""),
        }),
    },
}

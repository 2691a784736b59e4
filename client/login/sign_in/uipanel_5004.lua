-- Signing in: one line at the lower edge, and all else is the village. The list of servers and the terms lie over it.
local win = include "ui/windows.part"
local ui = win.ui
local atlas = "uiatlas/uiatlas_61400"

-- A part of the first page, counted as on a screen of 1280 × 720 that hangs at the given edge.
local function hung(name, side, parts)
    return object(name) {
        ScreenAnchor { side = side, pixelOffset = { 0, side == "Bottom" and 360 or -360 } },
        unpack(parts),
    }
end

local function lamp(name, x, y, settings)
    settings = win.place(x, y, 48, 48, settings)
    settings.depth = 4
    return object(name) {
        position = { settings.x, settings.y },
        Sprite { atlas = atlas, picture = settings.picture or "Icon_dld1", width = 48, height = 48, depth = 4 },
    }
end

-- A button whose caption is set by code.
local function button(name, x, y, width, height, settings)
    settings = win.place(x, y, width, height, settings)
    settings[#settings + 1] = ui.text("Label", {
        text = settings.words or "", size = settings.size or 24, color = settings.look == "gold" and ui.color.ink or nil,
        y = 1, width = width - 20, height = height - 10, depth = 5, maxLines = 1,
    })
    settings.depth = 4
    return ui.button(name, settings)
end

-- What a tap reaches, though nobody sees it.
local function area(width, height)
    return Widget { width = width, height = height, keepColliderFitted = true }
end

-- Small words on the sky.
local function note(align)
    return Label {
        fontSize = 20, color = ui.color.soft, width = 330, height = 28, depth = 4, fit = "Shrink", maxLines = 1,
        alignment = align, pivot = { align == "Left" and 0 or 1, 0.5 }, effect = "Outline", effectColor = "140C0ACC",
    }
end

-- --- Account and server ---

local login = hung("LoginPanel", "Bottom", {
    object "Login" {
        win.card("Back", 450, 592, 692, 100),
        object "LoginUIUserNameInput" {
            position = { -336, -282 },
            Sprite {
                atlas = ui.atlas, picture = "field", kind = "Sliced", width = 300, height = 64, depth = 2,
                keepColliderFitted = true,
            },
            TextInput { label = ref "LoginUIUserNameInputText", placeholderColor = ui.color.faint, limit = 32 },
            -- Together with the card behind the server it makes one for the whole line.
            object "Wide" { position = { 336, 282 }, win.card("Back", 138, 592, 1004, 100) },
            ui.picture("Person", { picture = "person", width = 30, x = -126, color = ui.color.soft, depth = 3 }),
            object "LoginUIUserNameInputText" {
                position = { -100, 0 },
                Label {
                    text = "", fontSize = 24, color = ui.color.text, width = 238, height = 34, depth = 4, pivot = { 0, 0.5 },
                    alignment = "Left", fit = "Clamp", maxLines = 1, markup = false,
                },
            },
        },
        object "TextBg" {
            position = { 26, -282 },
            Sprite {
                atlas = ui.atlas, picture = "row", kind = "Sliced", width = 400, height = 64, depth = 2,
                keepColliderFitted = true,
            },
            object "Sprite" {
                position = { -172, 0 },
                Sprite { atlas = atlas, picture = "Icon_dld1", width = 48, height = 48, depth = 3 },
            },
            ui.text("ServerName", { text = "", size = 24, x = -144, width = 196, height = 36, align = "Left", depth = 4 }),
            ui.text("ServerName_Disable", {
                text = "", size = 24, x = -144, width = 196, height = 36, align = "Left", depth = 4, color = ui.color.soft,
            }),
            object "SwitchServerBtn" {
                position = { 126, 0 },
                area(148, 64), Button {},
                ui.text("Label", { text = "", size = 22, x = 36, width = 108, height = 34, align = "Right", depth = 4 }),
                ui.picture("Arrow", { picture = "arrow_right", width = 24, x = 56, color = ui.color.soft, depth = 4 }),
            },
        },
        button("anniulv", 878, 608, 248, 68, { look = "gold", size = 28 }),
        object "CurrentVersionCode" {
            ScreenAnchor { side = "TopLeft", pixelOffset = { 24, -28 } }, note("Left"),
        },
        object "PutOnRecord" {
            ScreenAnchor { side = "TopRight", pixelOffset = { -24, -28 } }, note("Right"),
        },
    },
})

-- --- Servers ---

local function entry(name, width, height, parts)
    return object(name) {
        active = false,
        Widget { width = width, height = height, keepColliderFitted = true },
        DragScroll {},
        object "Panel" { unpack(parts) },
    }
end

local function frame(name, width, height, picture, depth)
    return ui.frame(name, { picture = picture, width = width, height = height, depth = depth })
end

-- A column or a grid that scrolls.
local function list(name, x, y, width, height, grid, settings)
    settings = win.place(x, y, width, height)
    return object(name) {
        position = { settings.x, settings.y },
        Panel {
            depth = 12, clips = true,
            clipSize = { width, height }, clipSoftness = { 0, 6 },
        },
        ScrollView { axis = "Vertical" },
        object "Grid" {
            position = { (grid.limit == 1 and 0 or (grid.cellWidth - width) / 2), height / 2 - grid.cellHeight / 2 },
            Grid(grid),
        },
    }
end

local function legend(name, x, picture)
    return object(name) {
        lamp("Icon", x - 8, 600, { picture = picture }),
        win.text("Label", x + 40, 608, 106, 32, "", { size = 20, color = ui.color.soft }),
    }
end

local servers = object "SelectServerPanel" {
    active = false,
    ui.shade("Ground", -8),
    object "bg" {
        ui.frame("Frame", win.place(186, 46, 908, 628, { picture = "window", depth = -6, touch = true })),
        win.text("Label", 224, 76, 600, 48, "", { size = 32, color = ui.color.accent }),
        object "Tip" {
            legend("shunchang", 640, "Icon_dld1"), legend("huobao", 790, "Icon_dld2"), legend("weihu", 940, "Icon_dld3"),
        },
    },
    object "RecommendServer" { win.sign("BackLoginPanelBtn", 996, 72, "close") },
    object "ServerList" {
        object "ServerListPage" {
            list("ServerListScrollView", 220, 136, 176, 500, { cellWidth = 168, cellHeight = 72, limit = 1 }),
            entry("ServerIntervalGrid", 168, 64, {
                frame("Back", 168, 64, "row", 2), frame("LightBlueBG.9", 168, 64, "row_on", 3),
                ui.text("fuwuqiqujian", { text = "", size = 24, width = 152, height = 40, depth = 5 }),
            }),
        },
        object "ServerPanelPage" {
            list("ServerPanelScrollView", 404, 136, 660, 452, { cellWidth = 328, cellHeight = 88, limit = 2, order = "ByName" }),
            entry("ServerGrid", 320, 80, {
                frame("Back", 320, 80, "row", 2), frame("jinbi_shuzixuanzhongdikuang.9", 320, 80, "row_on", 3),
                object "status" {
                    position = { -126, 0 },
                    Sprite { atlas = atlas, picture = "Icon_dld1", width = 48, height = 48, depth = 4 },
                },
                ui.text("ledou", { text = "", size = 24, x = -98, y = 0, width = 244, height = 36, align = "Left", depth = 5 }),
                ui.text("Label", {
                    text = "", size = 20, x = -98, y = -18, width = 244, height = 28, align = "Left", depth = 5,
                    color = ui.color.soft,
                }),
                object "tip" {
                    position = { 108, 27 },
                    Sprite { atlas = atlas, picture = "xinfu", width = 88, height = 26, depth = 6 },
                    ui.text("Label", { text = "", size = 18, width = 80, height = 24, depth = 7 }),
                },
            }),
        },
    },
}

-- --- Terms ---

local function term(name, y, hasText)
    return object(name) {
        position = { 0, y },
        object "Toggle" {
            position = { -248, 0 },
            Widget { width = 380, height = 60, pivot = { 0, 0.5 }, keepColliderFitted = true },
            Toggle { mark = ref "Mark" },
            ui.picture("Box", { picture = "check_box", width = 36, x = 18, depth = 3 }),
            ui.picture("Mark", { picture = "check_mark", width = 36, x = 18, depth = 4 }),
        },
        ui.text("cluse_Label", {
            text = "", size = 22, x = -196, width = hasText and 320 or 440, height = 34, align = "Left", depth = 4,
        }),
        hasText and ui.button("examine_btn", {
            x = 190, width = 116, height = 56, depth = 3,
            ui.text("Label", { text = "", size = 22, width = 100, height = 34, depth = 5, maxLines = 1 }),
        }),
    }
end

local function page(name, title, parts)
    return object(name) {
        active = parts.active,
        ui.frame("Frame", { picture = "window", width = 628, height = 628, depth = 0, touch = true }),
        ui.text(title, { text = "", size = 30, color = ui.color.accent, y = 250, width = 500, height = 44, depth = 4 }),
        unpack(parts),
    }
end

local terms = object "ClausePanel" {
    active = false,
    Panel { depth = 20 },
    ui.shade("Ground", -2),
    object "bg" {
        page("Clause_bg", "Label", {
            object "ToggleGroup" {
                term("ToggleItem_one", 176, true), term("ToggleItem_two", 104, true), term("ToggleItem_three", 32),
                term("ToggleItem_four", -40), term("ToggleItem_all", -136),
                ui.frame("Line", { picture = "plain", width = 500, height = 2, y = -88, color = ui.color.line, depth = 2 }),
            },
            ui.button("Confirm_btn", {
                y = -238, width = 280, height = 68, look = "gold", depth = 3,
                ui.text("Label", { text = "", size = 28, color = ui.color.ink, width = 250, height = 44, depth = 5, maxLines = 1 }),
            }),
        }),
        page("ClauseShow_bg", "Head_Label", {
            active = false,
            Panel { depth = 22 },
            object "Scroll View" {
                position = { 0, 10 },
                Panel {
                    depth = 23, clips = true, clipSize = { 520, 408 },
                    clipSoftness = { 0, 2 },
                },
                ScrollView { axis = "Vertical" },
                object "Label" {
                    position = { -254, 194 },
                    Label {
                        text = "", fontSize = 22, color = ui.color.text, width = 508, fit = "GrowHeight", alignment = "Left",
                        pivot = { 0, 1 }, spacing = { 0, 6 }, depth = 3, keepColliderFitted = true,
                    },
                    DragScroll {},
                },
            },
            ui.button("Back_btn", {
                y = -238, width = 240, height = 68, depth = 3,
                ui.text("Label", { text = "", size = 24, width = 210, height = 40, depth = 5, maxLines = 1 }),
            }),
        }),
    },
}

return object "LoginUI.psd" {
    ui.panel "windows",
    object "logo" {
        active = false,
        ScreenAnchor { side = "Top", pixelOffset = { 0, -104 } },
        TextureWidget { width = 378, height = 181, depth = -10 },
    },
    -- Only seen when the camera takes its time: a tap goes on at once.
    object "WaitPanel" {
        object "startbtn" { area(3000, 2000), Button {} },
    },
    login, servers, terms,
}

-- A square of three by three, four ninths of it the common attack, and what else the thumb needs beside it.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "BottomRight"

-- What lies over a skill. Code shows it.
local function cover(name, size, color, parts)
    return object(name) {
        active = false,
        Sprite {
            atlas = ui.atlas, picture = "plain", width = size, height = size, color = color, depth = 5, kind = "Filled",
            fillDirection = "Round",
        },
        unpack(parts or {}),
    }
end

local function skill(name, x, y, size)
    local inside = size - 8
    local place = win.place(x, y, size, size)
    return object(name) {
        position = { place.x, place.y },
        Sprite {
            atlas = ui.atlas, picture = "slot", kind = "Sliced", width = size, height = size, depth = 2,
            keepColliderFitted = true,
        },
        ui.picture("Background", { picture = "", width = inside, depth = 3 }),
        ui.frame("Rim", { picture = "slot_rim", width = size, depth = 4, color = ui.rarity[1] }),
        cover("ban", inside, "0C1838B0"),
        cover("cd", inside, "100A0CB0"),
        ui.text("Label", { active = false, text = "", size = 34, effect = "Outline", depth = 7 }),
        cover("active", inside, "100A0CD8", {
            ui.picture("lock", { picture = "lock", width = 36, y = 10, depth = 6, color = ui.color.soft }),
            ui.level("label", { size = 20, y = -22, depth = 7, effect = "Outline" }),
        }),
    }
end

-- Points at a button from above, until the player has tapped it.
local function arrow(y)
    return object "arrow" {
        active = false, position = { 0, y },
        PositionTween { from = { 0, y, 0 }, to = { 0, y + 12, 0 }, duration = 0.5, style = "PingPong" },
        ui.picture("Picture", { picture = "arrow_down", width = 72, depth = 9, color = ui.color.accent }),
    }
end

-- Fills a round button from below, or from above.
local function gauge(name, color, depth, settings)
    return object(name) {
        Sprite {
            atlas = ui.atlas, picture = "button_round", width = 70, height = 70, color = color, depth = depth,
            kind = "Filled", fillDirection = "Vertical", fillInverted = settings.isFromAbove or false,
        },
        settings.part,
    }
end

local function round(name, x, y, file, parts)
    return win.round(name, x, y, 70, file, parts)
end

-- What the switch for automatic combat shows; code writes the word.
local function state(name, file, color)
    return object(name) {
        ui.picture("Icon", { picture = file, width = 44, y = 7, depth = 3, color = color }),
        ui.text("Label", { text = "", size = 20, y = -19, width = 72, height = 24, depth = 5, effect = "Outline" }),
    }
end

return object "SkillUI" {
    ui.panel "main",
    PositionTween { from = { 0, -1, 0 }, duration = 0.5, enabled = false }, -- in halves of the screen's height
    object "skill" {
        skill("commonattack", 1100, 540, 168),
        skill("skill1", 1012, 628, 80),
        skill("skill2", 1012, 540, 80),
        skill("skill3", 1012, 452, 80),
        skill("skill4", 1100, 452, 80),
        skill("skill5", 1188, 452, 80),
        round("skill_mount", 934, 456, "", {
            ui.picture("Horse", { picture = "horse", width = 50, y = 1, depth = 4 }), -- over its gauge
            gauge("skill5_bg", "FFCF7380", 3, {
                part = ui.text("countdown", { text = "", size = 22, y = -22, depth = 7, effect = "Outline" }),
            }),
            gauge("newCD", "100A0C90", 5, { isFromAbove = true }),
            gauge("ban", "100A0C40", 6, {}),
            arrow(56),
        }),
    },
    object "interchange" { round("interchange", 934, 545, "again") },
    object "autofight" {
        position = { 969 - 1280, 720 - 669 },
        Sprite {
            atlas = ui.atlas, picture = "button_round", width = 70, height = 70, depth = 2, keepColliderFitted = true,
        },
        Button { pressedScale = 0.94 },
        state("on", "sword"),
        state("off", "pause", ui.color.accent),
        arrow(56),
    },
    object "addhpbutton" {
        round("hp_icon", 846, 540, "", {
            ui.picture("medicinal", { picture = "", width = 52, depth = 4 }),
            ui.text("hpcount", { text = "", size = 20, y = -22, depth = 5, effect = "Outline" }),
        }),
    },
}

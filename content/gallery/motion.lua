local ui = include "ui/parts.part"
local page = include "gallery/page.part"

-- Starts and ends gently; the last one swings past its end.
local eased = { keys = { { time = 0, value = 0 }, { time = 1, value = 1 } } }
local swinging = {
    keys = { { time = 0, value = 0, leaving = 2.4 }, { time = 0.7, value = 1.12 }, { time = 1, value = 1 } },
}

local function moving(x, y, picture, color, text, tween)
    return object(text) {
        position = { x, y },
        ui.picture("Thing", { picture = picture, width = 60, color = color, tween }),
        ui.text("Text", { text = text, size = 20, color = ui.color.soft, y = -52 }),
    }
end

local function curve(target, ...) return { target = target, curve = { keys = { ... } } } end

local function runner(name, y, curve, text)
    return object(name) {
        position = { 0, y },
        ui.frame("Way", { picture = "groove", width = 420, height = 14, y = -6, depth = 1, alpha = 0.7 }),
        ui.picture("Runner", {
            picture = "thumb", width = 32, y = -6,
            PositionTween {
                from = { -194, -6 }, to = { 194, -6 }, duration = 1.8, delay = 0.3, style = "PingPong", curve = curve,
            },
        }),
        ui.text("Text", { text = text, size = 20, color = ui.color.soft, y = 22 }),
    }
end

return page.new("motion", "Motion", {
    page.card("Tweens", { 0, 0, 0.5, 0.56 }, "Tweens", {
        moving(-150, -86, "star", ui.color.accent, "turn",
            RotationTween { to = { 0, 0, -360 }, duration = 4, style = "Loop" }),
        moving(0, -86, "heart", ui.color.bad, "scale",
            ScaleTween { from = 0.7, to = 1.1, duration = 0.6, style = "PingPong", curve = eased }),
        moving(150, -86, "gem", nil, "fade", AlphaTween { from = 1, to = 0.15, duration = 1, style = "PingPong" }),
        moving(-150, -218, "gear", nil, "colour",
            ColorTween { from = ui.color.mana, to = ui.color.accent, duration = 1.5, style = "PingPong" }),
        moving(0, -218, "coin", nil, "size",
            SizeTween { from = { 30, 52 }, to = { 52, 52 }, duration = 0.7, style = "PingPong", curve = eased }),
        moving(150, -218, "key", nil, "path", PathTween {
            points = { { -22, -12 }, { 0, 16 }, { 22, -12 }, { -22, -12 } }, duration = 2, style = "Loop",
        }),
    }),
    page.card("Curves", { 0.5, 0, 1, 0.56 }, "Curves", {
        runner("Straight", -84, nil, "straight"),
        runner("Eased", -152, eased, "gentle"),
        runner("Swinging", -220, swinging, "past the end and back"),
    }),
    page.card("Springs", { 0, 0.56, 0.5, 1 }, "Spring", {
        ui.frame("Field", { picture = "field", width = 430, height = 150, y = -118, touch = true }),
        ui.picture("Star", { picture = "star", width = 44, y = -118, depth = 3, color = ui.color.accent }),
        ui.text("Hint", { text = "Tap into the field: the star follows", size = 20, color = ui.color.faint, y = -212 }),
    }),
    page.card("Jump", { 0.5, 0.56, 1, 1 }, "Curve animation", {
        ui.picture("Chest", { picture = "bag", width = 84, y = -140, depth = 2, touch = true }),
        ui.picture("Coin", {
            picture = "coin", width = 40, y = -122, depth = 3, alpha = 0,
            CurveAnimation {
                enabled = false,
                curves = {
                    curve("MoveY", { time = 0, value = 0, leaving = 260 }, { time = 0.4, value = 54 },
                        { time = 1.1, value = 44 }),
                    curve("Scale", { time = 0, value = 0.4 }, { time = 0.35, value = 1.15 }, { time = 0.6, value = 1 }),
                    curve("Fade", { time = 0, value = 1 }, { time = 0.7, value = 1 }, { time = 1.1, value = 0 }),
                },
            },
        }),
        ui.text("Hint", { text = "Tap the bag", size = 20, color = ui.color.faint, y = -212 }),
    }),
})

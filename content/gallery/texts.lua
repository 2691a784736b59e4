local ui = include "ui/parts.part"
local page = include "gallery/page.part"

local width = 430

local function sample(name, y, settings)
    settings.y, settings.width, settings.height, settings.size = y, width, 40, settings.size or 28
    return ui.text(name, settings)
end

return page.new("texts", "Texts", {
    page.card("Letters", { 0, 0, 0.5, 0.47 }, "Letters of many lands", {
        sample("Latin", -66, { text = "The road goes on" }),
        sample("Accents", -106, { text = "Çà et là, größer, señor, Łódź", size = 24 }),
        sample("Chinese", -146, { text = "山高水长，星河万里" }),
        sample("Korean", -188, { text = "별빛 아래 새로운 모험" }),
        sample("Signs", -228, { text = "€ ¥ £ ₩ ★ → ½ 100%", size = 24, color = ui.color.soft }),
    }),
    page.card("Codes", { 0.5, 0, 1, 0.47 }, "Mark-up", {
        ui.text("Colors", {
            width = width, y = -90, align = "Left", x = -width / 2,
            text = "The [FFB347]legendary [b]Emberblade[/b][-] burns with [F08A72]+24 fire[-] and hums when "
                .. "[8FCB62]friends[-] are near.",
        }),
        ui.text("Link", {
            text = "Seen in [url=silverpine][u][7CC0F0]Silverpine[-][/u][/url]: tap the name", y = -152,
            width = width, height = 30,
        }),
        ui.text("Answer", { text = "A link answers here", size = 20, color = ui.color.faint, y = -184 }),
        ui.text("Stray", {
            text = "No harm done: [/b] [x] [FFF] [b]bold to the end", size = 20, y = -224, width = width, height = 28,
            color = ui.color.soft,
        }),
    }),
    page.card("Looks", { 0, 0.47, 0.5, 1 }, "Looks", {
        sample("Outline", -66, {
            text = "Outline", effect = "Outline", effectColor = "3A1508", size = 34, color = ui.color.accent,
        }),
        sample("Shadow", -116, {
            text = "Shadow", effect = "Shadow", size = 34, effectColor = "000000CC", effectDistance = { 2, 2 },
        }),
        object "Gradient" {
            position = { 0, -166 },
            Label {
                text = "Gradient", fontSize = 34, fit = "GrowFreely", depth = 3, gradient = true,
                gradientTop = "FFF3CF", gradientBottom = "E58A2B", effect = "Outline", effectColor = "2A120A",
            },
        },
        sample("Spacing", -212, { text = "WIDE AND CALM", spacing = { 8, 0 }, size = 22, color = ui.color.soft }),
        ui.text("Sizes", { text = "Sharp at every size", size = 18, color = ui.color.soft, y = -246 }),
    }),
    page.card("Fit", { 0.5, 0.47, 1, 1 }, "Fitting into a box", {
        ui.frame("ShrinkBox", { picture = "field", width = width, height = 44, y = -62, depth = 2 }),
        ui.text("Shrink", {
            text = "Shrinks until the whole sentence fits its box", width = width - 24, height = 32, size = 26, y = -62,
        }),
        ui.frame("ClampBox", { picture = "field", width = width, height = 44, y = -114, depth = 2 }),
        object "Clamp" {
            position = { 0, -114 },
            Label {
                text = "Cut where the line ends, and not a letter later", fontSize = 22, width = width - 24,
                height = 30, depth = 3, fit = "Clamp", maxLines = 1, color = ui.color.text, alignment = "Left",
            },
        },
        ui.frame("GrowBox", { picture = "field", width = width, height = 116, y = -202, depth = 2 }),
        ui.text("Grow", {
            text = "Grows downwards, line by line.\n长文本会自动换行，每一行都整整齐齐。\n"
                .. "긴 글은 단어 사이에서 줄을 바꿉니다.",
            width = width - 16, size = 20, y = -202,
        }),
    }),
})

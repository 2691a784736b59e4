-- What stands around the pages: the evening behind them, and the list of pages. Each button of `Pages` opens the page
-- of its own name; a new page is a text beside this one and a line here.
local ui = include "ui/parts.part"

local pages = {
    { "controls", "Controls", "slider" },
    { "texts", "Texts", "text" },
    { "lists", "Lists", "list" },
    { "bag", "Drag and drop", "hand" },
    { "motion", "Motion", "motion" },
    { "figures", "Figures", "cube" },
    { "effects", "Effects", "spark" },
    { "sounds", "Sounds", "sound" },
    { "places", "Places", "house" },
    { "creatures", "Creatures", "paw" },
}

local function tab(i, page)
    return object(page[1]) {
        position = { 0, 292 - 56 * i },
        Sprite {
            atlas = "ui", picture = "tab", kind = "Sliced", width = 184, height = 52, depth = 2,
            keepColliderFitted = true,
        },
        Toggle { group = 1, mark = ref "Mark" },
        ui.frame("Mark", { picture = "tab_on", width = 184, height = 52, depth = 3 }),
        ui.picture("Icon", { picture = page[3], width = 26, x = -68, depth = 4, color = ui.color.accent }),
        ui.text("Text", { text = page[2], x = -46, align = "Left", size = 20, depth = 4 }),
    }
end

local tabs = {}
for i, page in ipairs(pages) do tabs[i] = tab(i, page) end

return object "Gallery" {
    UIRoot {}, Palette(ui.palette),
    Panel {},
    object "Sky" { TextureWidget { texture = "scenery/dusk", width = 2080, height = 960, depth = -10 } },
    object "Menu" {
        ScreenAnchor { side = "Left", pixelOffset = { 114, 0 } },
        object "Frame" {
            Sprite {
                atlas = "ui", picture = "window", kind = "Sliced", width = 232, depth = 0, keepColliderFitted = true,
                topEdge = { target = ref "Gallery", share = 1, offset = 2 },
                bottomEdge = { target = ref "Gallery", offset = -2 },
            },
        },
        ui.picture("Emblem", { picture = "emblem", width = 64, x = -62, y = 312 }),
        ui.text("Name", { text = "Gallery", size = 30, color = ui.color.accent, effect = "Shadow", x = 32, y = 312 }),
        ui.picture("Line", { picture = "divider", width = 180, height = 9, y = 272 }),
        object "Pages" { unpack(tabs) },
        ui.text("Hint", { text = "F5 reads anew", size = 20, color = ui.color.faint, y = -326 }),
    },
    object "Page" {},
}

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
        position = { 0, 116 - 45 * i },
        Sprite {
            atlas = "ui", picture = "tab", kind = "Sliced", width = 180, height = 41, depth = 2,
            keepColliderFitted = true,
        },
        Toggle { group = 1, mark = ref "Mark" },
        ui.frame("Mark", { picture = "tab_on", width = 180, height = 41, depth = 3 }),
        ui.picture("Icon", { picture = page[3], width = 24, x = -68, depth = 4, color = ui.color.accent }),
        ui.text("Text", { text = page[2], x = -46, align = "Left", size = 18, depth = 4 }),
    }
end

local tabs = {}
for i, page in ipairs(pages) do tabs[i] = tab(i, page) end

return object "Gallery" {
    UIRoot { manualHeight = 720 },
    Panel {},
    object "Sky" { TextureWidget { texture = "scenery/dusk", width = 2080, height = 960, depth = -10 } },
    object "Menu" {
        ScreenAnchor { side = "Left", pixelOffset = { 114, 0 } },
        ui.frame("Frame", { picture = "window", width = 232, height = 724, depth = 0, touch = true }),
        ui.picture("Emblem", { picture = "emblem", width = 120, y = 258 }),
        ui.text("Name", { text = "Gallery", size = 27, color = ui.color.accent, effect = "Shadow", y = 176 }),
        ui.picture("Line", { picture = "divider", width = 180, height = 9, y = 150 }),
        object "Pages" { position = { 0, 46 }, unpack(tabs) },
        ui.text("Hint", { text = "F5 reads the pages anew", size = 14, color = ui.color.faint, y = -318 }),
    },
    object "Page" {},
}

local ui = include "ui/parts.part"
local page = include "gallery/page.part"

local function edge(at, offset) return { target = ref "View", share = at, offset = offset } end

return page.new("places", "Places", {
    page.card("View", { 0, 0, 1, 0.86 }, "Drag to fly", {
        object "Picture" {
            position = { 0, -268 },
            TextureWidget {
                width = 940, height = 450, depth = 2, keepColliderFitted = true,
                leftEdge = edge(0, 14), rightEdge = edge(1, -14), topEdge = edge(1, -44), bottomEdge = edge(0, 14),
            },
            object "Names" {
                ui.text("Name", { text = "", size = 17, depth = 5, effect = "Outline" }),
            },
        },
    }),
    page.card("Choice", { 0, 0.86, 1, 1 }, "Show", {
        ui.button("Next", { text = "Next place", width = 150, height = 42, size = 20, x = -395, y = -58 }),
        ui.text("Name", { text = "", size = 20, x = -228, y = -58, color = ui.color.accent }),
        ui.toggle("Grid", { text = "Walk grid", x = -130, y = -58, room = 90 }),
        ui.toggle("Names", { text = "Names", x = 26, y = -58, room = 70 }),
        ui.toggle("Spawns", { text = "Monsters", x = 154, y = -58, room = 90 }),
        ui.picture("Lens", { picture = "search", width = 28, x = 336, y = -58, color = ui.color.accent }),
        ui.slider("Distance", { value = 0, width = 100, x = 418, y = -58 }),
    }),
})

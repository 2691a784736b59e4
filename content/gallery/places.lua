local ui = include "ui/parts.part"
local page = include "gallery/page.part"

return page.new("places", "Places", {
    page.card("View", { 0, 0, 1, 0.86 }, "Drag to fly", {
        object "Picture" {
            position = { 0, -268 },
            TextureWidget { width = 940, height = 450, depth = 2, keepColliderFitted = true },
            object "Names" {
                ui.text("Name", { text = "", size = 17, depth = 5, effect = "Outline" }),
            },
        },
    }),
    page.card("Choice", { 0, 0.86, 1, 1 }, "Show", {
        ui.button("Next", { text = "Next place", width = 180, x = -370, y = -62 }),
        ui.text("Name", { text = "", size = 18, x = -190, y = -62, color = ui.color.accent }),
        ui.toggle("Grid", { text = "Walk grid", x = -100, y = -62 }),
        ui.toggle("Names", { text = "Names", x = 56, y = -62 }),
        ui.toggle("Spawns", { text = "Monsters", x = 180, y = -62 }),
        ui.slider("Distance", { value = 0, width = 100, x = 414, y = -62 }),
    }),
})

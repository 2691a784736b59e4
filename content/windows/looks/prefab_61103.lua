local win = include "ui/windows.part"
local ui = win.ui

local people = {
    { "Aelwen", "Warrior", "helmet", ui.color.good, "Online" }, { "Corwen", "Mage", "staff", ui.color.good, "Online" },
    { "Briwen", "Archer", "bow", "FFB347", "In a fight" }, { "Bob", "Warrior", "sword", ui.color.faint, "2 days ago" },
}

return object "People" {
    win.many("List", people, function(i, name, class, face, color, seen)
        local y = 112 * i - 20
        return win.row("Row" .. i, 216, y, 1040, 104, i == 1), win.head("Head" .. i, 232, y + 12, 80, face),
            win.text("Name" .. i, 336, y + 16, 300, 40, name, { size = 26 }),
            win.text("Class" .. i, 336, y + 56, 300, 32, class, { color = ui.color.soft }),
            win.lamp("Lamp" .. i, 980, y + 36, color), win.text("Seen" .. i, 1032, y, 200, 104, seen)
    end),
    win.sign("Add", 1196, 632, "plus"),
}

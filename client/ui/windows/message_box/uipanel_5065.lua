-- A notice: the button to cancel is there for the class, but nobody sees it.
local ui = include "ui/box.part"
return ui.question("MessageBoxWithNoCancel", { single = true })

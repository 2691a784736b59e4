-- A notice: one button, and the close button does the same.
return include "ui/box.part".question("MessageBoxWithNoCancel", { single = true })

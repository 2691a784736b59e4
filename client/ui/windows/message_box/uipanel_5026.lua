return include "ui/box.part".question("MessageBox", {})

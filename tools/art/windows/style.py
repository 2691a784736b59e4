"""The colours of the game: dark warm panels, fine light lines, one accent."""
from drawing.canvas import rgb

night = rgb("120d12")      # behind everything
panel_top = rgb("352a2c")
panel_bottom = rgb("231b20")
field_top = rgb("17110f")  # what lies deeper: inputs, grooves
field_bottom = rgb("211917")
trim = rgb("d8bf94")       # fine borders
parchment = rgb("f3e7d0")  # icons and type
amber_light = rgb("ffcf73")
amber = rgb("e89f3c")      # the accent
amber_dark = rgb("a85f22")
shadow = rgb("080506")
steel_light, steel, steel_dark = rgb("e6edf2"), rgb("a7b6c4"), rgb("5c6b7c")
wood_light, wood, wood_dark = rgb("b98150"), rgb("8a5731"), rgb("55331d")
red_light, red, red_dark = rgb("ff9a7d"), rgb("d4493c"), rgb("7e2130")
blue_light, blue, blue_dark = rgb("b4e4ff"), rgb("4a98d8"), rgb("23497f")
green_light, green, green_dark = rgb("d3f08d"), rgb("78b04b"), rgb("37652f")
violet_light, violet, violet_dark = rgb("e8c4ff"), rgb("a06bd6"), rgb("52328a")

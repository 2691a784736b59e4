"""The picture beside the suggestions that players write in the settings."""
from windows import icons
from windows.boards import onto
from windows.vip import light


def suggestions(c):
    light(c)
    onto(c, icons.scroll, 96, 42, 42)


pictures = [("png_4019", 180, 180, None, suggestions)]

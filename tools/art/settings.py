"""The picture beside the suggestions that players write in the settings."""
import icons
from boards import onto
from vip import light


def suggestions(c):
    light(c)
    onto(c, icons.scroll, 96, 42, 42)


pictures = [("png_4019", 180, 180, None, suggestions)]

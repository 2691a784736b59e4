"""VIP cards with their frames, and the cells of the table with all privileges."""
import numpy as np

from drawing.canvas import down, glow, rgb
from drawing.shapes import arc, both, box, circle, common, grown, line, polygon, rim, star, turned
from windows import icons
from windows.boards import onto, small
from windows.style import *

width, height = 168, 106


# --- Cards ---

def card(light, main, dark, stars, sign=icons.crown(3)):
    """A crown before fine rings, and a star for each grade."""
    light, main, dark = rgb(light), rgb(main), rgb(dark)

    def draw(c):
        shape = box(4, 3, width - 4, height - 6, 10)
        c.draw(box(4, 6, width - 4, height - 2, 10), shadow, 0.55, soft=3)
        c.draw(grown(shape, 1), rgb("1b1112"))
        c.draw(shape, down(main, dark, 0, height))
        c.draw(shape, glow((*light[:3], 0.75), (*light[:3], 0.0), 34, 8, 120))
        rings = both(*(arc(width - 22, height - 8, radius, 0, 360, 1.4) for radius in range(18, 96, 11)))
        c.draw(common(grown(shape, -3), rings), light, 0.3)
        sheen = polygon((70, -10), (96, -10), (52, height), (26, height))
        c.draw(common(grown(shape, -2), sheen), rgb("ffffff"), 0.13, soft=2)
        c.draw(rim(shape, 1.8, 3.4), light, 0.8)
        onto(c, sign, 58, width / 2 - 29, 13)
        for i in range(stars):
            x = width / 2 + 22 * (i - (stars - 1) / 2)
            icons.solid(c, star(x, 83, 9, 4.1), rgb("fff1cf"), width=1.3)
    return draw


def blank(c):
    """Where the player has none yet."""
    shape = box(4, 3, width - 4, height - 6, 10)
    c.draw(shape, down(field_top, field_bottom, 0, height), 0.9)
    c.draw(rim(shape, 1.4, 3.4), trim, 0.4)
    c.draw(line((width / 2 - 13, height / 2 - 2), (width / 2 + 13, height / 2 - 2), width=5), trim, 0.5)


def frame(light, dark):
    """Around a card, with a stud at each corner."""
    def draw(c):
        shape = box(3, 3, 53, 53, 10)
        c.draw(shape, down(rgb("3b2f31"), rgb("261d21"), 3, 53), 0.95)
        c.draw(rim(shape, 2.4), down(rgb(light), rgb(dark), 3, 53))
        c.draw(rim(shape, 0.9, 4.4), rgb(light), 0.45)
        for x in (11, 45):
            for y in (11, 45):
                c.draw(turned(box(x - 3, y - 3, x + 3, y + 3), 45, x, y), rgb(light))
    return draw


silver, gold, jade, trial = (("f4f8fb", "93a3b2", "4b5966", 1), ("ffe9a8", "d29a35", "7d4a14", 2),
                             ("d9f7c0", "4f9b62", "1d5240", 3), ("c9e6ff", "4f82b8", "243f6e", 0))
metals = (("dfe7ee", "74828f"), ("ffdf8e", "a8681f"), ("b8ecb0", "2f7a56"))


# --- Behind the contents ---

def rays(c):
    """A low sun, gone at the edges."""
    middle = 75

    def paint(x, y):
        away = ((x - middle) ** 2 + (y - middle) ** 2) ** 0.5 / middle
        return (*amber_light[:3], 0.5 * np.maximum(0, 1 - away) ** 1.2)
    beams = [turned(polygon((middle - 2, middle), (middle + 2, middle), (middle + 8, -4), (middle - 8, -4)),
                    degrees, middle, middle) for degrees in range(0, 360, 24)]
    c.draw(both(*beams), paint, soft=1.5)
    c.draw(circle(middle, middle, middle), paint, 0.5)


# --- The table of privileges ---

def cell(c):
    c.draw(box(0.75, 0.75, 23.25, 23.25, 2.5), shadow, 0.3)
    c.draw(rim(box(0.75, 0.75, 23.25, 23.25, 2.5), 0.8), trim, 0.14)


def own_cell(c):
    """In the column of the player's level."""
    c.draw(box(0.75, 0.75, 23.25, 23.25, 2.5), down(rgb("8a5a2c"), rgb("6e4422"), 0, 24), 0.85)
    c.draw(rim(box(0.75, 0.75, 23.25, 23.25, 2.5), 0.9), amber_light, 0.6)


def yes(c):
    c.draw(line((11, 25), (20, 34), (37, 14), width=8), rgb("1b1112"), 0.8)
    c.draw(line((11, 25), (20, 34), (37, 14), width=5.5), down(green_light, green, 12, 36))


def no(c):
    c.draw(line((17, 24), (31, 24), width=4), trim, 0.4)


kinds = (silver, gold, jade)
pictures = [(str(i + 1), width, height, None, card(*kind)) for i, kind in enumerate(kinds)]
pictures += [(f"card_{i + 1}", width, height, None, card(*kind)) for i, kind in enumerate((*kinds, trial))]
pictures += [(f"card_frame_{i + 1}", 56, 56, (18, 18, 18, 18), frame(*metal)) for i, metal in enumerate(metals)]
pictures += [("no-vip", width, height, None, blank), ("check", 24, 24, None, small(yes, 24)),
             ("uncheck", 24, 24, None, small(no, 24)), ("privilege-bg2", 24, 24, (6, 6, 6, 6), cell),
             ("privilege-bg3", 24, 24, (6, 6, 6, 6), own_cell)]
ground_pictures = [(f"png_{4098 - i}", width, height, None, card(*kind)) for i, kind in enumerate(kinds)]
ground_pictures += [("png_4145", 150, 150, None, rays)]

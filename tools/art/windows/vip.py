"""The VIP window: its sign and banner, the buttons of levels, their names, and what each of them brings."""
import math

import numpy as np

from drawing.canvas import down, rgb
from drawing.shapes import both, box, circle, common, curve, ellipse, grown, line, mirrored, polygon, rim, star, turned
from windows import digits, gifts, icons, treasure
from windows.boards import onto
from windows.chat import moved
from windows.style import *


def entry(c):
    """Of a list whose ground it lets through."""
    c.draw(box(4, 30, 28, 31), trim, 0.35)


# --- Behind the contents ---

def light(c):
    """Warm, and gone at the edges."""
    width, height = c.width / c.fineness, c.height / c.fineness

    def paint(x, y):
        away = np.hypot(x / width * 2 - 1, y / height * 2 - 1)
        return (*rgb("ffb347")[:3], 0.26 * np.maximum(0, 1 - away) ** 1.5)
    c.draw(box(0, 0, width, height), paint)


def wreath(c):
    """Two branches of laurel."""
    leaves = []
    for i in range(11):
        angle = math.radians(118 + 13.5 * i)
        x, y = 75 + 58 * math.cos(angle), 78 + 58 * math.sin(angle)
        for side in (-1, 1):
            leaf = ellipse(x + side * 5.4 * math.cos(angle), y + side * 5.4 * math.sin(angle), 8.2, 3.1)
            leaves.append(turned(leaf, math.degrees(angle) + 90 - side * 32, x, y))
    branch = line(*[(75 + 58 * math.cos(math.radians(a)), 78 + 58 * math.sin(math.radians(a)))
                    for a in range(104, 262, 8)], width=1.6)
    whole = mirrored(both(branch, *leaves), 75)
    c.draw(whole, down(amber_light, amber_dark, 14, 142), 0.42)


def banner(c):
    """It hangs from a pole, and has room for words below the crown."""
    c.draw(box(2, 10, 150, 16, 3), down(wood_light, wood_dark, 10, 16))
    for x in (4, 148):
        c.draw(circle(x, 13, 5), down(amber_light, amber_dark, 8, 18))
    cloth = polygon((12, 15), (140, 15), (140, 284), (76, 258), (12, 284))
    c.draw(grown(cloth, 1.5), shadow, 0.5, soft=3)
    c.draw(cloth, down(rgb("7e2a2c"), rgb("431722"), 15, 284))
    folds = [line((x, 18), (x + 3, 262), width=7) for x in (34, 74, 114)]
    c.draw(common(grown(cloth, -3), both(*folds)), rgb("ffffff"), 0.045, soft=5)
    c.draw(rim(cloth, 1.6, 5), amber, 0.75)
    onto(c, icons.crown(3), 66, 43, 26)


# --- Levels ---

def lettering(level):
    """VIP and the number, between two stars."""
    text = str(level)
    width = 128 + 26 * len(text)

    def draw(c):
        letters = [line((26, 12), (37, 40), (48, 12), width=7), line((60, 12), (60, 40), width=7),
                   both(line((73, 12), (73, 40), width=7),
                        line((73, 12), *curve((82, 12), (95, 20), (82, 28)), (73, 28), width=6.4))]
        letters += [moved(digits.shapes[int(digit)], 1.5, 102 + 26 * i, 3.6) for i, digit in enumerate(text)]
        shape = both(*letters)
        c.draw(grown(shape, 3), shadow, 0.5, soft=3)
        c.draw(grown(shape, 2), rgb("3a1a10"))
        c.draw(shape, down(rgb("fff1bd"), amber, 10, 42))
        for x in (9, width - 9):
            icons.solid(c, star(x, 27, 8, 3.6), amber_light, width=1.4)
    return f"vip_{level}", width, 54, None, draw


def presents(*things):
    """Each with its size, left and top, from the farthest to the nearest."""
    def draw(c):
        c.draw(ellipse(100, 168, 78, 14), shadow, 0.45, soft=8)
        for paint, size, left, top in things:
            onto(c, paint, size, left, top)
    return draw


parcel, chest, coin, gem, crown = gifts.gift, treasure.sign, icons.coin, icons.gem, icons.crown(3)
brings = {
    1: ((parcel, 130, 35, 46),),
    2: ((parcel, 124, 20, 46), (coin, 62, 118, 114)),
    3: ((parcel, 120, 14, 48), (coin, 56, 104, 120), (gem, 58, 134, 108)),
    4: ((parcel, 84, 104, 40), (parcel, 118, 14, 50), (gem, 58, 92, 116), (coin, 54, 138, 122)),
    5: ((chest, 150, 25, 24),),
    6: ((chest, 144, 12, 26), (gem, 62, 128, 110)),
    7: ((parcel, 84, 104, 40), (chest, 138, 6, 34), (gem, 58, 112, 116), (coin, 50, 150, 124)),
    8: ((parcel, 84, 4, 40), (parcel, 84, 112, 40), (chest, 136, 32, 34), (gem, 58, 14, 118), (coin, 52, 134, 124)),
    9: ((crown, 92, 54, 4), (chest, 132, 34, 44)),
    10: ((crown, 92, 50, 4), (chest, 128, 24, 48), (gem, 60, 130, 112)),
    11: ((crown, 92, 54, 2), (parcel, 78, 4, 70), (chest, 126, 44, 48), (coin, 50, 22, 126), (gem, 58, 138, 114)),
    12: ((crown, 100, 50, 0), (parcel, 78, 2, 64), (parcel, 78, 120, 64), (chest, 130, 34, 44), (coin, 54, 12, 122),
         (gem, 62, 132, 112)),
}


def ribbon(level):
    """A star for every three levels."""
    stars = (level + 2) // 3

    def draw(c):
        band = box(14, 3, 106, 27, 3)
        tails = mirrored(polygon((2, 9), (22, 9), (22, 32), (2, 32), (9, 20)), 60)
        icons.solid(c, tails, down(red_dark, rgb("2a1418"), 9, 32))
        icons.solid(c, band, down(red_light, red, -6, 27))
        for i in range(stars):
            c.draw(star(60 + 20 * (i - (stars - 1) / 2), 15.6, 8, 3.6), rgb("fff1cf"))
    return f"vip_text_{level}", 120, 36, None, draw


sign_pictures = [("title_vip", 48, 48, None, icons.crown(3)), ("Bt_vipanniu", 32, 32, (9, 9, 9, 9), entry),
                 ("Bt_vipanniu_normal", 32, 32, (9, 9, 9, 9), entry)]
ground_pictures = [("png_2001", 152, 292, None, banner), ("png_4126", 85, 104, None, light),
                   ("png_4146", 150, 150, None, wreath)]
level_pictures = [lettering(level) for level in range(13)] + [ribbon(level) for level in range(1, 13)]
level_pictures += [(f"vip_gift_{level}", 200, 200, None, presents(*things)) for level, things in brings.items()]

"""What the windows with gifts show: their sign, the button and marks of a row, and the way up the hill beside them."""
import random

from drawing.canvas import down, glow, rgb
from drawing.shapes import both, box, circle, common, curve, ellipse, grown, line, mirrored, polygon, rim, star, turned
from windows.boards import onto
from windows.frames import button_gold
from windows.style import *


# --- The sign ---

def gift(c):
    """A parcel with a bow."""
    c.draw(ellipse(24, 42, 15, 3.4), shadow, 0.5, soft=2.4)
    edge = rgb("1b1112")
    parcel, lid = box(8, 22, 40, 41, 2), box(5.5, 15.5, 42.5, 24, 2)
    bow = mirrored(both(turned(ellipse(16.5, 10, 7.4, 4.6), 28, 16.5, 10), circle(23, 14, 3)), 24)
    c.draw(grown(both(parcel, lid, bow), 1.6), edge)
    c.draw(parcel, down(red, red_dark, 22, 41))
    c.draw(lid, down(red_light, red, 14, 24))
    c.draw(both(box(20.5, 22, 27.5, 41), box(20.5, 15.5, 27.5, 24)), down(amber_light, amber, 15, 41))
    c.draw(bow, down(rgb("fff1bd"), amber, 4, 16))
    c.draw(mirrored(turned(ellipse(16.5, 10, 3.6, 1.6), 28, 16.5, 10), 24), amber_dark)


# --- A row ---

def mark(light, dark):
    """Behind a word that tells how a gift stands."""
    def draw(c):
        shape = box(1, 1, 31, 31, 6)
        c.draw(shape, down(light, dark, 1, 31), 0.55)
        c.draw(rim(shape, 1), trim, 0.3)
    return draw


# --- The hill ---

def lantern(c, x, y, size):
    c.draw(circle(x, y, 26 * size), amber_light, 0.4, soft=14 * size)
    c.draw(line((x, y + 6 * size), (x, y + 34 * size), width=3 * size), rgb("1d1420"))
    c.draw(line((x - 8 * size, y - 9 * size), (x + 8 * size, y - 9 * size), width=3 * size), rgb("1d1420"))
    c.draw(box(x - 6 * size, y - 8 * size, x + 6 * size, y + 7 * size, 2), glow(rgb("fff6d6"), amber, x, y, 9 * size))


def hill(c):
    """Lanterns lead up from a parcel at the foot; each of them is a few levels."""
    width, height = c.width / c.fineness, c.height / c.fineness
    everywhere = box(0, 0, width, height)
    c.draw(everywhere, down(rgb("1c2140"), rgb("84506a"), 0, height * 0.5))
    c.draw(box(0, height * 0.3, width, height), down(rgb("84506a", 0), rgb("e2925e"), height * 0.3, height * 0.62))
    chance = random.Random(5)
    for _ in range(26):
        c.draw(circle(chance.uniform(4, width - 4), chance.uniform(4, height * 0.3), chance.uniform(0.5, 1.1)),
               parchment, chance.uniform(0.3, 0.9))
    c.draw(star(width * 0.56, 46, 15, 4.4, 4), rgb("fff6d6"))
    c.draw(circle(width * 0.56, 46, 16), amber_light, 0.35, soft=14)

    ridges = [(0.20, 0.60, 0.50, "6f455c", "8a5460"), (0.42, 0.44, 0.62, "52374f", "6a4052"),
              (0.70, 0.66, 0.74, "3c2a42", "4c3144")]
    for left, top, right, high, low in ridges:
        points = curve((-4, height * (left + 0.16)), (width * 0.5, height * (top - 0.3)), (width + 4, height * right), 14)
        c.draw(polygon(*points, (width + 4, height + 4), (-4, height + 4)),
               down(rgb(high), rgb(low), height * 0.3, height))
    way = [*curve((width * 0.47, 174), (width * 0.80, 206), (width * 0.44, 250)),
           *curve((width * 0.44, 250), (width * 0.10, 292), (width * 0.5, 334))[1:],
           *curve((width * 0.5, 334), (width * 0.9, 372), (width * 0.5, 440))[1:]]
    for i, (start, end) in enumerate(zip(way, way[1:])):
        c.draw(line(start, end, width=2.5 + 0.5 * i), down(rgb("a5806d"), rgb("e0b887"), 174, 400))
    for x, y, size in ((0.72, 190, 0.5), (0.17, 246, 0.66), (0.84, 312, 0.82)):
        lantern(c, width * x, y, size)

    onto(c, gift, 96, width / 2 - 48, height - 106)
    c.draw(common(everywhere, rim(everywhere, 1.2)), trim, 0.7)


sign_pictures = [("gift", 48, 48, None, gift)]
row_pictures = [("yellow_btn_1", 48, 46, (14, 14, 14, 18), button_gold),
                ("BG_yzhong", 32, 32, (9, 9, 9, 9), mark(rgb("7a3a22"), rgb("4c2620"))),
                ("BG_yzlv", 32, 32, (9, 9, 9, 9), mark(rgb("3f6a2e"), rgb("27442a")))]
hill_pictures = [("png_4106", 168, 470, None, hill)]

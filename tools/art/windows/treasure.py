"""What the treasure window shows: its sign, and the open chest above the finds."""
import random

from drawing.canvas import down, glow, rgb
from drawing.shapes import both, box, circle, common, curve, ellipse, grown, line, mirrored, polygon, rim, star
from windows.frames import button_gold, button_off
from windows.style import *

edge = rgb("1b1112")


def sign(c):
    """A closed chest."""
    lid = common(ellipse(24, 22, 19, 14), box(0, 0, 48, 22))
    body = box(5, 22, 43, 40, 2)
    c.draw(ellipse(24, 42, 17, 3.4), shadow, 0.5, soft=2.4)
    c.draw(grown(both(lid, body), 1.6), edge)
    c.draw(lid, down(wood_light, wood, 8, 22))
    c.draw(body, down(wood, wood_dark, 22, 40))
    bands = both(mirrored(box(10, 8, 14, 40), 24), box(5, 20, 43, 24))
    c.draw(common(both(lid, body), bands), down(amber_light, amber, 8, 40))
    c.draw(circle(24, 25, 5.4), edge)
    c.draw(circle(24, 25, 4.2), down(amber_light, amber_dark, 20, 30))
    c.draw(box(23, 23.5, 25, 27.5), edge)


def chest(c):
    """Open, full of gold, and light comes out of it. 320 × 230."""
    middle, seam = 160, 126
    c.draw(circle(middle, 100, 100), glow(rgb("ffd98a", 0.75), rgb("ffb347", 0), middle, 100, 100))
    c.draw(star(middle, 100, 112, 40, 14), glow(rgb("fff0c0", 0.5), rgb("ffcf73", 0), middle, 100, 108), soft=3)
    c.draw(ellipse(middle, 212, 116, 12), shadow, 0.6, soft=8)

    lid = polygon((62, seam), (54, 62), *curve((54, 62), (middle, 14), (266, 62)), (258, seam))
    c.draw(grown(lid, 3), edge)
    c.draw(lid, down(wood, wood_dark, 40, seam))
    c.draw(grown(lid, -9), down(rgb("4a2a1c"), rgb("2a1614"), 40, seam))
    c.draw(rim(lid, 6), down(amber_light, amber_dark, 30, seam))

    heap = common(ellipse(middle, seam + 6, 96, 44), box(0, 0, 320, seam + 12))
    c.draw(heap, down(rgb("fff3c4"), amber, 84, seam + 8))
    chance = random.Random(4)
    for _ in range(46):
        x = chance.uniform(76, 244)
        highest = seam + 2 - 40 * (1 - ((x - middle) / 92) ** 2)
        y = chance.uniform(max(highest, 88), seam + 2)
        coin = ellipse(x, y, 9, chance.uniform(3.5, 7))
        c.draw(coin, down(rgb("fff6d6"), amber, y - 6, y + 6))
        c.draw(rim(coin, 1.2), amber_dark, 0.9)
    for x, y, light, main in ((112, 100, red_light, red), (206, 104, blue_light, blue),
                              (162, 84, violet_light, violet)):
        gem = polygon((x - 9, y - 4), (x - 5, y - 10), (x + 5, y - 10), (x + 9, y - 4), (x, y + 9))
        c.draw(grown(gem, 1.4), edge)
        c.draw(gem, down(light, main, y - 10, y + 8))

    body = box(56, seam, 264, 206, 6)
    c.draw(grown(body, 3), edge)
    c.draw(body, down(wood_light, wood_dark, seam, 216))
    for y in (152, 180):
        c.draw(line((60, y), (260, y), width=1.6), wood_dark, 0.8)
    bands = both(mirrored(box(76, seam, 92, 206), middle), box(56, seam, 264, seam + 10), box(56, 196, 264, 206))
    c.draw(common(body, bands), down(amber_light, amber_dark, seam, 216))
    c.draw(box(142, seam + 2, 178, seam + 40, 6), edge)
    c.draw(box(144, seam + 4, 176, seam + 38, 5), down(amber_light, amber, seam, seam + 40))
    c.draw(both(circle(middle, seam + 17, 4.5), box(middle - 1.8, seam + 17, middle + 1.8, seam + 29)), edge)


pictures = [("title_mjxb", 48, 48, None, sign),
            # The names that code gives the button for hunts.
            ("button4", 48, 48, (14, 14, 14, 18), button_gold), ("button3_gray", 48, 48, (14, 14, 14, 18), button_off)]
chest_pictures = [("png_4108", 320, 230, None, chest)]

"""What a guild does together: signs for it, the doors of its hall, and the pictures of its activities."""
import math

from drawing.canvas import down, glow, rgb
from drawing.shapes import (arc, both, box, circle, common, curve, ellipse, grown, line, mirrored, polygon, rim, star,
                            turned)
from windows import treasure
from windows.boards import onto
from windows.style import *

edge = rgb("1b1112")


def outlined(c, shape, paint, width=1.5):
    c.draw(grown(shape, width), edge)
    c.draw(shape, paint)


# --- Signs, on 48 × 48 ---

def beast(c):
    """The skull of something with horns, whose eyes still glow."""
    c.draw(ellipse(24, 44, 13, 2.6), shadow, 0.5, soft=2.4)
    horn = polygon(*curve((15, 17), (2, 18), (3.4, 3)), *curve((3.4, 3), (7, 10.5), (19, 11)))
    outlined(c, mirrored(horn, 24), down(rgb("fff1d2"), wood, 3, 19))
    jaw = both(box(16.6, 28, 31.4, 40, 3), polygon((14, 26), (34, 26), (31, 36), (17, 36)))
    outlined(c, both(ellipse(24, 21, 13.6, 12), jaw), down(rgb("fbf2dc"), rgb("b39c7d"), 9, 40))
    c.draw(mirrored(turned(ellipse(18.2, 22.6, 4.6, 3.8), 20, 18.2, 22.6), 24), edge)
    c.draw(mirrored(circle(18.6, 22.8, 4.6), 24), rgb("ff6a3c"), 0.6, soft=2.4)
    c.draw(mirrored(circle(18.6, 22.8, 1.7), 24), rgb("ffe2a0"))
    c.draw(polygon((24, 26.4), (26, 31), (22, 31)), edge)
    for x in (19.4, 22.4, 25.6, 28.6):
        c.draw(line((x, 34.4), (x, 39.4), width=1.1), rgb("6b5643"))


def letter(c):
    """A scroll with a seal."""
    c.draw(ellipse(24, 44, 14, 2.6), shadow, 0.5, soft=2.4)
    outlined(c, box(10, 8, 38, 39), down(rgb("fff3d6"), rgb("d9bd8d"), 8, 39))
    for y, to in ((15.4, 33), (20, 30.6), (24.6, 33), (29.2, 25)):
        c.draw(line((15, y), (to, y), width=1.5), wood, 0.75)
    for y in (7.4, 39.6):
        outlined(c, box(6.4, y - 2.9, 41.6, y + 2.9, 2.9), down(rgb("fff3d6"), rgb("b18c58"), y - 3, y + 3))
    outlined(c, polygon((29, 33), (35.4, 33), (36.4, 43.4), (32.2, 40.6), (28, 43.4)), red_dark, 1.1)
    outlined(c, circle(32.2, 31.4, 5), down(red_light, red, 26, 36), 1.1)
    c.draw(star(32.2, 31.4, 3.2, 1.4), rgb("ffd9c6"))


def book(c):
    """Open, and what it teaches shines above it."""
    c.draw(ellipse(24, 43, 18, 2.6), shadow, 0.5, soft=2.4)
    c.draw(circle(24, 14, 13), glow(rgb("b4e4ff", 0.7), rgb("4a98d8", 0), 24, 14, 13))
    outlined(c, mirrored(polygon((24, 26), (4, 21.4), (4, 38), (24, 42.6)), 24), down(blue, blue_dark, 21, 43))
    page = polygon(*curve((24, 24.6), (15, 17.6), (6.4, 19)), (6.4, 34.6), *curve((6.4, 34.6), (15, 33.4), (24, 39.6)))
    outlined(c, mirrored(page, 24), down(rgb("fff6de"), rgb("dcc197"), 18, 40), 1)
    c.draw(line((24, 24.6), (24, 39.6), width=1.2), wood_dark)
    for y in (23.6, 27.4, 31.2):
        c.draw(mirrored(line((9.4, y), (14.6, y + 0.5), (20.4, y + 3.2), width=1.1), 24), wood, 0.7)
    outlined(c, star(24, 11, 7.6, 2.6, 4), down(rgb("ffffff"), blue_light, 4, 18), 1.1)


def shield(c):
    """Before two swords."""
    c.draw(ellipse(24, 44.4, 14, 2.4), shadow, 0.5, soft=2.4)
    for degrees in (-42, 42):
        def part(shape):
            return turned(shape, degrees, 24, 24)
        outlined(c, part(polygon((21.6, 33), (21.6, 3), (24, -1), (26.4, 3), (26.4, 33))), down(steel_light, steel, 4, 34))
        outlined(c, part(box(17, 33, 31, 36, 1.2)), amber, 1.1)
        outlined(c, part(box(22.4, 36, 25.6, 43, 1)), wood_dark, 1.1)
    face = polygon((12, 12), (24, 9), (36, 12), *curve((36, 12), (37, 32), (24, 41)), *curve((24, 41), (11, 32), (12, 12)))
    outlined(c, face, down(amber_light, amber_dark, 9, 41))
    inner = grown(face, -2.6)
    c.draw(inner, down(red_light, red_dark, 10, 40))
    c.draw(common(inner, box(24, 0, 48, 48)), red_dark, 0.4)
    outlined(c, star(24, 23.4, 7, 2.9), down(amber_light, amber, 16, 30), 1.1)


def boar(c):
    """With the tusks of an old one."""
    c.draw(ellipse(24, 44, 13, 2.6), shadow, 0.5, soft=2.4)
    ear = polygon((9, 5), (19, 10), (12, 18))
    outlined(c, mirrored(ear, 24), down(wood, wood_dark, 5, 18))
    head = polygon(*curve((24, 7), (8, 7), (9, 21)), *curve((9, 21), (12, 38), (24, 40)), *curve((24, 40), (36, 38), (39, 21)),
                   *curve((39, 21), (40, 7), (24, 7)))
    outlined(c, head, down(wood_light, wood_dark, 6, 42))
    for x, y in ((21, 3.4), (24, 1.6), (27, 3.4)):
        outlined(c, polygon((x - 2.2, 12), (x, y), (x + 2.2, 12)), wood_dark, 0.8)
    c.draw(mirrored(line((13, 17.4), (19.4, 20.2), width=1.9), 24), edge)
    c.draw(mirrored(circle(17, 21.4, 1.9), 24), rgb("ffcf73"))
    outlined(c, ellipse(24, 33, 8.6, 6.2), down(rgb("e5a593"), rgb("9d5b4e"), 27, 39), 1.2)
    c.draw(mirrored(ellipse(20.8, 33, 1.5, 2.2), 24), edge)
    tusk = polygon(*curve((15.4, 38), (8.4, 36), (9.6, 26.4)), *curve((9.6, 26.4), (12.4, 32), (18, 33.4)))
    outlined(c, mirrored(tusk, 24), down(rgb("fffaf0"), rgb("d9c39c"), 26, 38), 1.1)


def mugs(c):
    """Two of them meet."""
    c.draw(ellipse(24, 44, 17, 2.6), shadow, 0.5, soft=2.4)

    def mug(x, degrees, side):
        def part(shape):
            return turned(shape, degrees, x, 28)
        outlined(c, part(arc(x + side * 6.8, 28, 4.6, 0, 360, 2.6)), wood_dark, 1.2)
        body = box(x - 6.8, 18, x + 6.8, 41, 2)
        outlined(c, part(body), down(wood_light, wood_dark, 18, 41))
        for y in (22.4, 36):
            c.draw(part(box(x - 6.8, y, x + 6.8, y + 2.4)), down(amber_light, amber_dark, y, y + 2.4))
        foam = both(circle(x - 4.6, 16.6, 3.7), circle(x, 14.8, 4.4), circle(x + 4.6, 16.6, 3.7), box(x - 6.8, 16, x + 6.8, 20, 2))
        outlined(c, part(foam), down(rgb("ffffff"), rgb("ecd7b0"), 10, 20), 1.2)
    mug(16, 9, -1)
    mug(32, -9, 1)
    for x, y in ((24, 4), (18.6, 6.6), (29.4, 6.6)):
        c.draw(circle(x, y, 1.5), rgb("fff3d6"))


def people(c):
    """Three who belong together."""
    c.draw(ellipse(24, 43.6, 18, 2.6), shadow, 0.5, soft=2.4)

    def bust(x, y, size, light, dark):
        coat = common(ellipse(x, y + 21 * size, 12 * size, 13 * size), box(0, 0, 48, y + 21 * size))
        outlined(c, coat, down(light, dark, y + 8 * size, y + 21 * size))
        outlined(c, circle(x, y, 6.6 * size), down(rgb("ffe0bd"), rgb("c98f63"), y - 6, y + 7))
        c.draw(common(circle(x, y, 6.6 * size), box(0, 0, 48, y - 1.4 * size)), wood_dark)
    bust(12.6, 18, 0.9, blue_light, blue_dark)
    bust(35.4, 18, 0.9, green_light, green_dark)
    bust(24, 19.4, 1.06, red_light, red_dark)


def way_out(c):
    """An open door."""
    c.draw(ellipse(24, 44, 16, 2.6), shadow, 0.5, soft=2.4)
    frame = both(box(10, 18, 38, 42), common(circle(24, 18, 14), box(0, 0, 48, 20)))
    outlined(c, frame, down(steel_light, steel_dark, 4, 42))
    hole = both(box(14, 18, 34, 42), common(circle(24, 18, 10), box(0, 0, 48, 20)))
    c.draw(hole, down(rgb("fff0c0"), amber, 8, 42))
    leaf = polygon((14, 12), (23.4, 9.4), (23.4, 46), (14, 42))
    outlined(c, leaf, down(wood_light, wood_dark, 9, 46), 1.2)
    c.draw(circle(21, 28.6, 1.3), amber_light)
    outlined(c, polygon((27, 24.4), (32.6, 24.4), (32.6, 20), (41.4, 27.4), (32.6, 34.8), (32.6, 30.4), (27, 30.4)),
             down(green_light, green, 20, 35), 1.2)


# --- The hall ---

def door(sign, light):
    """An arch in the wall, lit from within. 226 × 488."""
    def draw(c):
        middle, spring, radius, floor = 113, 130, 92, 472
        everywhere = box(0, 0, 226, 488, 8)
        c.draw(everywhere, down(rgb("4a3d40"), rgb("2b2226"), 0, 488))
        for row in range(12):
            y = 40 * (row + 1)
            c.draw(line((0, y), (226, y), width=1.6), rgb("1f181b"), 0.6)
            for x in range(38 if row % 2 else 76, 226, 76):
                c.draw(line((x, y - 40), (x, y), width=1.6), rgb("1f181b"), 0.6)
        arch = both(box(middle - radius, spring, middle + radius, floor), circle(middle, spring, radius))
        c.draw(grown(arch, 12), down(rgb("8d7a70"), rgb("54474a"), 26, floor))
        for i in range(9):
            angle = math.radians(180 + 22.5 * i)
            ray = (math.cos(angle), math.sin(angle))
            c.draw(line(*((middle + ray[0] * r, spring + ray[1] * r) for r in (radius, radius + 12)), width=1.8), edge, 0.7)
        c.draw(grown(arch, 1.5), edge)
        c.draw(arch, down(rgb("171019"), rgb("2a1c22"), 38, floor))
        c.draw(arch, glow((*light[:3], 0.62), (*light[:3], 0), middle, 276, 200))
        ground = common(arch, box(0, 394, 226, 488))
        c.draw(ground, down(rgb("6a5148"), rgb("33262a"), 394, floor))
        c.draw(common(ground, ellipse(middle, 418, 66, 16)), light, 0.3, soft=9)
        onto(c, sign, 152, middle - 76, 278)
        c.draw(rim(everywhere, 1.2), trim, 0.45)
    return draw


# --- Activities ---

def view(sign, sky, horizon, near):
    """Hills in the evening, and before them what it is about. 286 × 180."""
    def draw(c):
        everywhere = box(0, 0, 286, 180, 8)
        c.draw(everywhere, down(rgb(sky), rgb(horizon), 0, 130))
        c.draw(common(everywhere, circle(143, 96, 84)), glow(rgb("fff0c0", 0.7), rgb("ffcf73", 0), 143, 96, 84))
        for left, top, right, share in ((96, 40, 120, 0.55), (132, 104, 108, 1)):
            hills = polygon(*curve((-4, left), (143, top), (290, right), 14), (290, 184), (-4, 184))
            c.draw(common(everywhere, hills), down(rgb(near), night, top, 200), share)
        onto(c, sign, 136, 75, 26)
        c.draw(rim(everywhere, 1.2), trim, 0.45)
    return draw


signs = [("guild_members", people), ("guild_log", letter), ("guild_bank", treasure.sign), ("guild_activities", shield),
         ("guild_activity", beast), ("guild_leave", way_out)]
doors = [("hall_boss", beast, "ff5a3c"), ("hall_quests", letter, "ffb347"), ("hall_skills", book, "4a98d8"),
         ("hall_bank", treasure.sign, "ffcf73")]
views = [("activity-1", shield, "3a1d33", "d4603c", "5c2a30"), ("activity-2", boar, "27405a", "e0a35e", "37552f"),
         ("activity-3", mugs, "2a2148", "c46a7a", "4c3144")]


def large(sign):
    """As fine as it is shown, which is twice its usual size."""
    return lambda c: onto(c, sign, 96, 0, 0)


pictures = ([(name, 96, 96, None, large(sign)) for name, sign in signs] +
            [(name, 226, 488, None, door(sign, rgb(light))) for name, sign, light in doors] +
            [(name, 286, 180, None, view(sign, *colors)) for name, sign, *colors in views])

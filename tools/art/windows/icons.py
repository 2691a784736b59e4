"""Icons of 48 × 48 design pixels: one-coloured signs for buttons, and things in full colour for slots."""
import math

from drawing.canvas import down, glow, rgb
from drawing.shapes import (arc, both, box, circle, common, curve, ellipse, grown, line, polygon, rim, star, turned,
                            without)
from windows.style import *

size = 48


def sign(c, *shapes):
    """White, so that it can be given any colour."""
    c.draw(both(*shapes), rgb("ffffff"))


def close(c):
    sign(c, line((14, 14), (34, 34), width=5), line((34, 14), (14, 34), width=5))


def arrow_right(c):
    sign(c, line((19, 12), (31, 24), (19, 36), width=5))


def arrow_left(c):
    sign(c, line((29, 12), (17, 24), (29, 36), width=5))


def arrow_up(c):
    sign(c, line((12, 30), (24, 18), (36, 30), width=5))


def arrow_down(c):
    sign(c, line((12, 18), (24, 30), (36, 18), width=5))


def plus(c):
    sign(c, line((24, 12), (24, 36), width=5), line((12, 24), (36, 24), width=5))


def minus(c):
    sign(c, line((12, 24), (36, 24), width=5))


def search(c):
    sign(c, rim(circle(21, 21, 12), 4), line((30.5, 30.5), (38, 38), width=5.5))


def gear(c):
    teeth = [turned(box(20.5, 6, 27.5, 42, 2), 45 * i, 24, 24) for i in range(4)]
    sign(c, without(both(circle(24, 24, 13), *teeth), circle(24, 24, 5.5)))


def sound(c):
    sign(c, polygon((8, 19), (15, 19), (24, 11), (24, 37), (15, 29), (8, 29)), arc(24, 24, 9, -45, 45, 3.6),
         arc(24, 24, 16, -45, 45, 3.6))


def play(c):
    sign(c, grown(polygon((18, 14), (34, 24), (18, 34)), 2))


def pause(c):
    sign(c, box(14, 12, 21, 36, 2), box(27, 12, 34, 36, 2))


def again(c):
    sign(c, arc(24, 24, 13, -50, 230, 4.6), polygon((26, 3.5), (39.5, 13), (25, 20)))


def lock(c):
    sign(c, without(box(11, 21, 37, 40, 4), both(circle(24, 29, 3), box(22.6, 29, 25.4, 35, 1))),
         arc(24, 20, 8.5, 180, 360, 4.4))


def clock_sign(c):
    sign(c, rim(circle(24, 24, 15), 4), line((24, 16), (24, 24), width=3.6), line((24, 24), (30, 28), width=3.6))


def person(c):
    sign(c, circle(24, 16, 8), common(ellipse(24, 42, 16, 15), box(0, 0, 48, 40, 0)))


def heart(c):
    sign(c, heart_shape(24, 25, 1))


def heart_shape(cx, cy, scale):
    points = []
    for i in range(48):
        t = math.tau * i / 48
        points.append((cx + 1.02 * scale * 16 * math.sin(t) ** 3,
                       cy - scale * (13 * math.cos(t) - 5 * math.cos(2 * t) - 2 * math.cos(3 * t) - math.cos(4 * t))))
    return polygon(*points)


def star_sign(c):
    sign(c, grown(star(24, 25.5, 17, 7.6), 1.5))


def text_sign(c):
    sign(c, line((12, 12), (36, 12), width=5), line((24, 12), (24, 37), width=5))


def list_sign(c):
    sign(c, *[line((19, y), (38, y), width=4.4) for y in (13, 24, 35)], *[circle(10.5, y, 3) for y in (13, 24, 35)])


def slider_sign(c):
    sign(c, *[line((9, y), (39, y), width=3.4) for y in (14, 24, 34)], circle(30, 14, 5), circle(17, 24, 5),
         circle(33, 34, 5))


def motion_sign(c):
    sign(c, line(*curve((9, 36), (14, 10), (34, 13)), width=4.2), polygon((30, 5), (42, 13), (30, 21)),
         circle(9, 36, 4.5))


def cube_sign(c):
    top = polygon((24, 7), (39, 15), (24, 23), (9, 15))
    left, right = polygon((8, 18), (22.5, 26), (22.5, 42), (8, 34)), polygon((40, 18), (25.5, 26), (25.5, 42), (40, 34))
    sign(c, top, left, right)


def spark_sign(c):
    sign(c, star(20, 26, 17, 4.5, 4), star(37, 12, 9, 2.4, 4))


def pages_sign(c):
    sign(c, rim(box(7, 10, 41, 38, 4), 3.8), box(7, 10, 41, 19, 3))


def hand(c):
    sign(c, line((19, 30), (19, 11), width=6), line((25.4, 28), (25.4, 18), width=6),
         line((31.4, 29), (31.4, 20), width=5.6),
         line((36.6, 30), (36.6, 23), width=5), grown(polygon((18, 27), (37, 27), (35, 38), (22, 40), (12, 29)), 1.5))


def script_sign(c):
    sign(c, line((16, 13), (6, 24), (16, 35), width=4.4), line((32, 13), (42, 24), (32, 35), width=4.4),
         line((27, 10), (21, 38), width=4))


def wifi_sign(c):
    sign(c, circle(24, 37, 4), *[arc(24, 37, radius, 225, 315, 4.4) for radius in (12, 21, 30)])


def signal_sign(c):
    sign(c, *[box(6 + 10 * i, 31 - 8 * i, 12 + 10 * i, 42, 1.5) for i in range(4)])


def vip(light, dark):
    """Important players wear one, by their level."""
    def draw(c):
        c.draw(circle(24, 25, 21), shadow, 0.5, soft=2)
        c.draw(circle(24, 24, 20), down(rgb(light), rgb(dark), 4, 44))
        c.draw(rim(circle(24, 24, 20), 2.4), rgb("fff3d0"), 0.9)
        c.draw(grown(star(24, 25, 11, 5), 1), rgb("fffaf0"))
    return draw


def house_sign(c):
    sign(c, polygon((24, 6), (44, 24), (39, 28), (24, 14.5), (9, 28), (4, 24)),
         without(polygon((24, 19), (36, 30), (36, 42), (12, 42), (12, 30)), box(20, 31, 28, 44, 1)))


def paw_sign(c):
    sign(c, grown(polygon((24, 25), (33, 35), (30, 39), (24, 37), (18, 39), (15, 35)), 2.6), ellipse(10, 24, 4, 5.4),
         ellipse(18.6, 14, 4.3, 6), ellipse(29.4, 14, 4.3, 6), ellipse(38, 24, 4, 5.4))


# --- Things ---

def solid(c, shape, paint, edge=rgb("1b1112"), width=1.6):
    """With a dark outline, as all things have it."""
    c.draw(grown(shape, width), edge)
    c.draw(shape, paint)


def ground(c, cy=41, rx=15):
    c.draw(ellipse(24, cy, rx, 3.4), shadow, 0.5, soft=2.4)


def coin(c):
    ground(c, 40, 14)
    solid(c, circle(24, 23, 16), down(amber_light, amber_dark, 7, 39))
    c.draw(rim(circle(24, 23, 16), 1.6, 2.4), rgb("fff0c4"), 0.75)
    c.draw(grown(star(24, 23.6, 8, 3.7), 0.6), rgb("8c4c1a"))
    c.draw(star(24, 22.8, 8, 3.7), rgb("ffe7ad"))


def gem(c):
    ground(c, 41, 11)
    shape = polygon((14, 9), (34, 9), (42, 19), (24, 40), (6, 19))
    solid(c, shape, blue)
    c.draw(polygon((14, 9), (18, 19), (6, 19)), blue_light)
    c.draw(polygon((14, 9), (34, 9), (30, 19), (18, 19)), rgb("dcf4ff"))
    c.draw(polygon((34, 9), (42, 19), (30, 19)), rgb("7fc1ee"))
    c.draw(polygon((6, 19), (18, 19), (24, 40)), rgb("67b4ea"))
    c.draw(polygon((30, 19), (42, 19), (24, 40)), blue_dark)


def sword(c):
    def tilt(shape):
        return turned(shape, 45, 24, 24)
    solid(c, tilt(polygon((24, -3), (28.6, 4), (27.6, 31), (20.4, 31), (19.4, 4))), steel)
    c.draw(tilt(polygon((24, -3), (24, 31), (20.4, 31), (19.4, 4))), steel_light)
    c.draw(tilt(box(23.4, 5, 24.6, 28, 0.5)), steel_dark, 0.7)
    solid(c, tilt(box(22, 33, 26, 44, 1.5)), wood)
    solid(c, tilt(box(14.5, 30, 33.5, 34, 2)), down(amber_light, amber_dark, 20, 42))
    solid(c, tilt(circle(24, 45.5, 3.2)), down(amber_light, amber_dark, 34, 44))


def staff(c):
    def tilt(shape):
        return turned(shape, 42, 24, 24)
    solid(c, tilt(box(22.2, 12, 25.8, 49, 1.5)), wood)
    c.draw(tilt(box(22.2, 12, 23.6, 49, 0.6)), wood_light, 0.8)
    solid(c, tilt(arc(24, 7, 7, 20, 160, 3.2)), amber)
    c.draw(tilt(circle(24, 5, 8.5)), violet_light, 0.4, soft=3)
    solid(c, tilt(circle(24, 5, 5)), glow(rgb("fbeaff"), violet, 35, 9, 8))


def bow(c):
    c.draw(line((13, 7), (41, 35), width=1.2), parchment, 0.9)
    solid(c, line(*curve((12, 6), (10, 38), (42, 36)), width=4.2), down(wood_light, wood, 8, 40))
    solid(c, line((8, 40), (34, 14), width=1.8), wood_light)
    solid(c, polygon((39, 9), (36.5, 17.5), (30.5, 11.5)), steel_light)


def shield(c):
    ground(c, 43, 11)
    edge = curve((24, 43), (40, 35), (40, 10))
    shape = polygon((24, 5), *reversed(edge), *[(48 - x, y) for x, y in edge[1:]])
    solid(c, shape, down(amber_light, amber_dark, 5, 43))
    c.draw(grown(shape, -3.4), down(blue, blue_dark, 8, 40))
    c.draw(common(grown(shape, -3.4), box(0, 0, 24, 48)), blue_light, 0.22)
    c.draw(star(24, 22, 9.5, 3, 4), amber_light)


def helmet(c):
    ground(c, 42, 13)
    dome = both(common(circle(24, 23, 15.5), box(0, 0, 48, 27)), box(8.5, 23, 39.5, 38, 3))
    solid(c, dome, down(steel_light, steel_dark, 8, 40))
    c.draw(box(12, 23, 36, 27.5, 1.5), rgb("1b1112"))
    c.draw(box(22, 23, 26, 38, 1), rgb("1b1112"))
    solid(c, box(22.4, 4, 25.6, 21, 1.6), down(red_light, red_dark, 4, 21))


def horse(c):
    head = grown(polygon((18, 12), (8, 25), (6, 31), (10, 35), (19, 32), (24, 33), (17, 44), (41, 44), (38, 25), (29, 12)), 1.5)
    solid(c, polygon((19, 13), (21, 3), (27, 11)), wood)
    solid(c, head, down(wood_light, wood, 10, 44))
    solid(c, grown(polygon((24, 7), (33, 12), (42, 26), (44, 43), (38, 43), (34, 27), (27, 16)), 1), wood_dark, width=1)
    c.draw(line((13, 20), (20, 31), width=2), amber)
    c.draw(line((20, 31), (30, 17), width=2), amber)
    c.draw(circle(19.5, 19, 1.9), rgb("1b1112"))
    c.draw(circle(9.6, 30, 1), wood_dark)


def potion(c, light, main, dark):
    ground(c, 42, 12)
    flask = both(circle(24, 28, 13.4), box(19.5, 9, 28.5, 20, 1))
    solid(c, flask, rgb("cfe0e4", 1))
    c.draw(common(grown(flask, -1.6), box(0, 22, 48, 48)), down(main, dark, 22, 41))
    c.draw(common(grown(flask, -1.6), ellipse(24, 22.4, 12, 2)), light)
    c.draw(circle(20, 32, 1.7), light, 0.8)
    c.draw(circle(27.5, 28.5, 1.2), light, 0.8)
    c.draw(arc(24, 28, 10, 150, 215, 2.2), rgb("ffffff"), 0.75)
    solid(c, box(18.5, 5, 29.5, 11, 2), wood_light)


def potion_red(c):
    potion(c, red_light, red, red_dark)


def potion_blue(c):
    potion(c, blue_light, blue, blue_dark)


def potion_green(c):
    potion(c, green_light, green, green_dark)


def scroll(c):
    ground(c, 42, 14)
    solid(c, box(11, 9, 37, 39, 1.5), down(rgb("f8ebcb"), rgb("d9bd8b"), 9, 39))
    for y, end in ((18, 32), (22.5, 29), (27, 32), (31, 26)):
        c.draw(line((16, y), (end, y), width=1.5), wood, 0.65)
    for y in (9, 39):
        solid(c, box(7, y - 3, 41, y + 3, 3), down(rgb("f0dbb0"), wood_light, y - 3, y + 3))
    solid(c, circle(33, 33, 4), down(red_light, red_dark, 28, 37))


def key(c):
    solid(c, both(rim(circle(16, 16, 9.5), 4.4), line((22, 22), (39, 39), width=4.2), line((33, 33), (38, 28), width=4),
                  line((38, 38), (42, 34), width=4)), down(amber_light, amber_dark, 6, 42))


def ring(c):
    ground(c, 42, 11)
    solid(c, rim(circle(24, 28, 13), 4.2), down(amber_light, amber_dark, 15, 41))
    solid(c, polygon((19, 6), (29, 6), (33, 11.5), (24, 20), (15, 11.5)), down(red_light, red, 6, 19))
    c.draw(polygon((19, 6), (29, 6), (26.5, 11.5), (21.5, 11.5)), rgb("ffd9cc"), 0.8)


def herb(c):
    ground(c, 42, 9)
    c.draw(line((24, 42), *curve((24, 42), (23, 26), (24, 14)), width=3), green_dark)
    for points, paint in (([(24, 31), *curve((24, 31), (6, 31), (6, 16)), *curve((6, 16), (22, 15), (24, 31))], green),
                          ([(24, 35), *curve((24, 35), (43, 36), (42, 21)), *curve((42, 21), (25, 20), (24, 35))],
                           green),
                          ([(24, 24), *curve((24, 24), (13, 14), (24, 3)), *curve((24, 3), (35, 14), (24, 24))],
                           green_light)):
        solid(c, polygon(*points), paint if paint is green_light else down(green_light, green, 14, 36))
    c.draw(line((24, 22), (24, 9), width=1.2), green, 0.9)


def bag(c):
    ground(c, 42, 14)
    body = polygon((18, 16), *curve((18, 16), (2, 30), (11, 40)), *curve((37, 40), (46, 30), (30, 16)))
    solid(c, grown(body, 0.5), down(wood_light, wood_dark, 14, 44))
    solid(c, polygon((14, 6), (20, 9), (24, 6), (28, 9), (34, 6), (30, 15), (18, 15)), down(wood_light, wood, 6, 15))
    solid(c, box(16.5, 14, 31.5, 18, 2), down(amber_light, amber_dark, 14, 18))
    c.draw(star(24, 29.6, 6, 2.6), amber_light, 0.9)


# --- Skills fill their slot ---

def skill(c, light, main, dark):
    frame = box(0, 0, 48, 48, 6)
    c.draw(frame, glow(main, dark, 24, 22, 30))
    c.draw(circle(24, 23, 20), light, 0.28, soft=9)


def fire(c):
    skill(c, amber_light, rgb("b24a24"), rgb("3f1418"))
    flame = polygon((24, 42), *curve((24, 42), (8, 41), (11, 27)), *curve((11, 27), (13, 20), (21, 5)),
                    *curve((21, 5), (25, 13), (30, 17)), *curve((30, 17), (34, 13), (32, 10)),
                    *curve((32, 10), (43, 26), (35, 36)), *curve((35, 36), (31, 42), (24, 42)))
    c.draw(flame, down(rgb("ffb14a"), rgb("f0582c"), 5, 42))
    c.draw(polygon((24, 41), *curve((24, 41), (14, 39), (18, 29)), *curve((18, 29), (22, 25), (22, 19)),
                   *curve((22, 19), (34, 29), (30, 36)), *curve((30, 36), (28, 41), (24, 41))),
           down(rgb("fff6cf"), rgb("ffc24d"), 19, 41))


def frost(c):
    skill(c, blue_light, rgb("2c6ca6"), rgb("12244a"))
    for turn in range(0, 360, 60):
        arm = both(line((24, 24), (24, 6), width=2.8), line((18.8, 9.5), (24, 14.5), (29.2, 9.5), width=2.2),
                   line((20.4, 16), (24, 19.4), (27.6, 16), width=2))
        c.draw(turned(arm, turn, 24, 24), rgb("eefaff"))


def lightning(c):
    skill(c, violet_light, rgb("6a45a8"), rgb("211440"))
    bolt = polygon((28, 3), (11, 26), (21.5, 26), (17, 45), (37, 19), (26, 19))
    c.draw(bolt, violet_light, 0.7, soft=4)
    c.draw(bolt, down(rgb("ffffff"), rgb("ffe08a"), 3, 45))


def healing(c):
    skill(c, green_light, rgb("4d8a3f"), rgb("17301f"))
    c.draw(heart_shape(24, 25, 1), green_light, 0.5, soft=4)
    c.draw(heart_shape(24, 25, 0.98), down(rgb("fffbe2"), rgb("b9e07c"), 10, 40))
    c.draw(both(box(21.6, 16, 26.4, 31, 1), box(16.5, 21.2, 31.5, 26, 1)), green_dark)


def blade(c):
    skill(c, steel_light, rgb("7c4a3d"), rgb("2a1517"))
    for offset, opacity in ((0, 1), (9, 0.7), (-9, 0.7)):
        top, bottom = (39, 7 + offset), (8, 40 + offset)
        c.draw(polygon(*curve(top, (25 - 3, 14 + offset), bottom), *curve(bottom, (31, 27 + offset), top)),
               down(rgb("ffffff"), rgb("ffd7a6"), 7, 42), opacity)


def star_fall(c):
    skill(c, rgb("ffe7b0"), rgb("28528a"), rgb("101a3a"))
    for x, y, s in ((31, 29, 11), (14, 17, 6), (36, 10, 4.5)):
        tail = polygon((x - s * 1.9, y - s * 2), (x + s * 0.3, y - s * 0.5), (x - s * 0.5, y + s * 0.3))
        c.draw(tail, amber_light, 0.45, soft=1)
        c.draw(grown(star(x, y, s, s * 0.45), 0.7), down(rgb("fffbe4"), amber, y - s, y + s))


def emblem(c):
    """The sign of the game: a star over the hills at dusk, in a golden ring."""
    ring_shape = circle(64, 62, 56)
    c.draw(circle(64, 65, 56), shadow, 0.6, soft=5)
    c.draw(ring_shape, down(rgb("27315c"), rgb("c8703a"), 12, 108))
    inside = circle(64, 62, 49)
    c.draw(common(inside, circle(64, 50, 46)), rgb("ffd58a"), 0.55, soft=22)
    for points, paint in ((((0, 92), (30, 70), (48, 84), (76, 64), (128, 98), (128, 128), (0, 128)), rgb("6d3b46")),
                          (((0, 100), (40, 88), (66, 98), (100, 82), (128, 96), (128, 128), (0, 128)), rgb("33202f"))):
        c.draw(common(inside, polygon(*points)), paint)
    c.draw(star(64, 50, 40, 7.5, 4), rgb("ffe9bd"), 0.5, soft=5)
    c.draw(turned(star(64, 50, 22, 6.5, 4), 45, 64, 50), down(amber_light, amber, 30, 70))
    c.draw(star(64, 50, 37, 7.5, 4), down(rgb("fffaea"), amber_light, 14, 86))
    c.draw(rim(ring_shape, 7), down(rgb("ffdf9b"), rgb("99602b"), 6, 118))
    c.draw(rim(ring_shape, 1.3), rgb("3a2016"), 0.9)
    c.draw(rim(ring_shape, 1.3, 6), rgb("3a2016"), 0.8)
    for turn in range(0, 360, 45):
        c.draw(turned(circle(64, 9.6, 1.7), turn + 22.5, 64, 62), rgb("5b3218"))


# --- What makes stronger, by the names that the game asks for ---

def attack(c):
    sword(c)


def defense(c):
    shield(c)


def live(c):
    ground(c)
    solid(c, heart_shape(24, 23, 1.05), down(red_light, red_dark, 2, 44))


def magic(c):
    ground(c)
    drop = polygon(*curve((24, 4), (9, 22), (11, 31)), *curve((11, 31), (24, 52), (37, 31)),
                   *curve((37, 31), (39, 22), (24, 4)))
    solid(c, drop, down(blue_light, blue_dark, 6, 46))


def attack1(c):
    for radius, paint in ((18, parchment), (12.5, red), (7, parchment), (2.8, red)):
        solid(c, circle(24, 24, radius), paint, width=1.6 if radius == 18 else 0)


def hide(c):
    for y, left, right in ((14, 6, 34), (24, 12, 43), (34, 6, 36)):
        solid(c, line((left, y), (right, y), width=5), down(green_light, green_dark, 10, 40))


def crown(points):
    def draw(c):
        tips = [(8, 16), (16, 26), (24, 8), (32, 26), (40, 16)]
        solid(c, polygon((10, 40), *tips, (38, 40)), down(amber_light, amber_dark, 8, 40))
        for x in {1: (24,), 2: (18, 30), 3: (15, 24, 33)}[points]:
            c.draw(circle(x, 34, 3), red)
    return draw


# --- Whether one has a title: it is his, a card for it waits in his bag, or not yet ---

def owned(c):
    solid(c, grown(star(24, 25.5, 17, 7.6), 1), down(amber_light, amber, 8, 40))


def missing(c):
    c.draw(both(box(12, 21, 36, 39, 4), arc(24, 20, 8, 180, 360, 4)), down(steel, steel_dark, 12, 40), 0.75)


def barred(c):
    """On gear that somebody else could wear."""
    solid(c, circle(24, 24, 19), down(red_light, red_dark, 5, 43), width=3)
    c.draw(line((14, 24), (34, 24), width=7), parchment)


# --- How an errand has ended ---

def seal(light, dark, *marks):
    def draw(c):
        solid(c, circle(48, 46, 36), down(light, dark, 10, 82))
        c.draw(rim(circle(48, 46, 30), 2), parchment, 0.7)
        c.draw(both(*marks), parchment)
    return draw


succeeded = seal(green_light, green_dark, line((33, 47), (44, 58), (64, 34), width=8))
failed = seal(red_light, red_dark, line((36, 34), (60, 58), width=8), line((60, 34), (36, 58), width=8))

paw = (ellipse(48, 58, 14, 11), circle(30, 44, 6.5), circle(41, 33, 6.5), circle(55, 33, 6.5), circle(66, 44, 6.5))


pictures = [("emblem", 128, 128, None, emblem), ("crown", size, size, None, crown(3))]
pictures += [("dart-succeed", 96, 96, None, succeeded), ("dart-failed", 96, 96, None, failed),
             ("guardsucceed", 96, 96, None, succeeded), ("guardfail", 96, 96, None, failed),
             ("CreatMount", 96, 96, None, seal(amber_light, amber_dark, *paw)),
             ("CatchMount1", 96, 96, None, seal(blue_light, blue_dark, *paw)),
             ("CatchMount2", 96, 96, None, seal(green_light, green_dark, *paw))]
pictures += [(str(11000190 + i), size, size, None, vip(*colors)) for i, colors in enumerate((
    ("c98a5c", "7a4426"), ("b9c4d0", "66727f"), ("f0c24e", "a0640e"), ("6fb8ee", "1f5796"), ("c58bf0", "6a2a9c"),
    ("f08a6a", "a01f1c")))]
pictures += [(draw.__name__.replace("_sign", ""), size, size, None, draw) for draw in (
    close, arrow_left, arrow_right, arrow_up, arrow_down, plus, minus, search, gear, sound, play, pause, again, lock,
    person, heart, star_sign, text_sign, list_sign, slider_sign, motion_sign, cube_sign, spark_sign, pages_sign, hand,
    clock_sign, script_sign, house_sign, wifi_sign, signal_sign, paw_sign, gem, sword, staff, bow, shield, helmet,
    potion_red, potion_blue, potion_green, scroll, key, ring, herb, bag, horse, fire, frost, lightning, healing, blade, star_fall,
    attack, defense, live, magic, attack1, hide)]
pictures += [("Icon_lttx1", size, size, None, staff), ("Icon_lttx2", size, size, None, bow),
             ("Icon_lttx3", size, size, None, sword)]  # the names that code looks for: what each class fights with
pictures += [(name, size, size, None, draw) for name, draw in (  # those of the money bar
    ("title_bag", bag), ("title_role", helmet))]
pictures += [(name, size, size, None, draw) for name, draw in (
    ("activate", owned), ("not_active", scroll), ("not_obtain", missing), ("barred", barred))]

"""Pictures of the boards over heads, and the letters of flying numbers. They are an atlas of their own, in
content/uiatlas/uiatlas_61900; tables name the titles and ranks."""
from drawing.canvas import Canvas, down, glow, rgb
from drawing.shapes import arc, both, box, circle, curve, grown, line, mirrored, polygon, rim, star
from windows import digits, icons
from windows.digits import pen
from windows.style import *


def small(paint, size):
    """An icon of 48 design pixels, drawn smaller."""
    def draw(c):
        inner = Canvas(icons.size, icons.size, c.fineness * size / icons.size)
        paint(inner)
        c.pixels = inner.pixels
    return draw


def onto(c, paint, size, left, top):
    """The same at a place of a larger picture."""
    inner = Canvas(icons.size, icons.size, c.fineness * size / icons.size)
    paint(inner)

    def color(x, y):
        columns, rows = ((x - left) * c.fineness).astype(int), ((y - top) * c.fineness).astype(int)
        inside = (0 <= columns) & (columns < inner.width) & (0 <= rows) & (rows < inner.height)
        return inner.pixels[rows * inside, columns * inside].T * inside
    c.draw(box(left, top, left + size, top + size), color)


# --- Life ---

# They are stretched along, so they are the same from left to right.
def life_ground(c):
    c.draw(box(-4, 0, 12, 24, 0), rgb("140c0e"), 0.94)


def life(light, main, dark):
    def draw(c):
        c.draw(box(-4, 0, 12, 7), down(light, main, 0, 7))
        c.draw(box(-4, 7, 12, 20), down(main, dark, 7, 20))
    return draw


# --- Plates ---

def plate(c):
    c.draw(box(1, 1, 39, 33, 8), rgb("140c0e"), 0.62)
    c.draw(rim(box(1, 1, 39, 33, 8), 1), trim, 0.35)


def bubble(c):
    shape = box(2, 2, 42, 38, 10)
    c.draw(box(2, 4, 42, 39.5, 10), shadow, 0.4, soft=1.5)
    c.draw(shape, down(rgb("fff6e2"), rgb("ecd9b4"), 2, 38))
    c.draw(rim(shape, 1.4), rgb("8a6a44"), 0.7)


def bubble_tail(c):
    """Hangs at the bubble's lower rim, and hides it."""
    shape = polygon((2, -3), (12, 12), (20, -3))
    c.draw(grown(shape, 1.2), rgb("8a6a44"), 0.7)
    c.draw(shape, rgb("edddb9"))


# --- Signs ---

def solid(c, shape, paint):
    c.draw(grown(shape, 1.6), rgb("1c0f0c"), 0.9)
    c.draw(shape, paint)


def team(c):
    for x, y, light, dark in ((10, 9, blue_light, blue), (20, 12, green_light, green)):
        solid(c, both(circle(x, y, 4.4), polygon((x - 7, y + 14), *curve((x - 7, y + 14), (x, y - 4), (x + 7, y + 14)))),
              down(light, dark, y - 4, y + 14))


def way(c):
    for y in (6, 14):
        solid(c, line((6, y), (14, y + 7), (22, y), width=3.4), down(amber_light, amber, 4, 24))


def dodge(c):
    gust = both(line(*curve((6, 15), (22, 16), (34, 14)), *curve((34, 14), (40, 9), (33, 6)), width=3.6),
                line(*curve((4, 23), (22, 24), (38, 23)), width=3.6),
                line(*curve((10, 31), (22, 32), (28, 32)), *curve((28, 32), (34, 37), (27, 39)), width=3.6))
    solid(c, gust, down(rgb("ffffff"), blue_light, 5, 40))


def dig(c):
    solid(c, line((7, 25), (18, 9), width=3), wood_light)
    solid(c, line(*curve((6, 8), (20, 1), (25, 18)), width=3.6), down(steel_light, steel_dark, 3, 18))


def bracket(c):
    solid(c, line(*curve((13, 4), (-1, 24), (13, 44)), width=3.4), down(amber_light, amber, 4, 44))


def levelup(c):
    c.draw(circle(42, 48, 30), amber_light, 0.5, soft=12)
    arrow = polygon((42, 6), (72, 40), (56, 40), (56, 58), (28, 58), (28, 40), (12, 40))
    solid(c, grown(arrow, 1), down(rgb("fff1bd"), amber, 6, 58))
    for y, opacity in ((65, 0.9), (77, 0.6)):
        c.draw(box(28, y, 56, y + 7, 2.5), rgb("1c0f0c"), opacity)
        c.draw(box(29.5, y + 1.5, 54.5, y + 5.5, 1.5), amber_light, opacity)
    c.draw(star(42, 36, 10, 4.4), rgb("ffffff"))


# --- Titles: what they are given for, on a ribbon ---

def title(icon, light, dark):
    def draw(c):
        tails = mirrored(polygon((3, 9), (26, 9), (26, 27), (3, 27), (10, 18)), 62)
        band = box(20, 4, 104, 24, 3)
        solid(c, tails, down(dark, rgb("2a1418"), 9, 27))
        solid(c, band, down(light, dark, 4, 24))
        c.draw(rim(band, 1, 1.6), rgb("fff1cf"), 0.55)
        for x in (34, 43, 81, 90):
            c.draw(star(x, 14, 4.4 if x in (43, 81) else 3.2, 1.8), rgb("fff1cf"), 0.9)
        onto(c, icon, 29, 47.5, 0.5)
    return draw


def paw(c):
    icons.solid(c, both(circle(24, 31, 9), circle(11, 22, 4.6), circle(19, 13, 4.8), circle(29, 13, 4.8),
                        circle(37, 22, 4.6)), down(rgb("ffffff"), steel, 8, 40))


def lantern(c):
    icons.solid(c, both(box(14, 14, 34, 38, 7), box(19, 8, 29, 42, 2)), glow(rgb("fff3b0"), amber, 24, 26, 16))
    c.draw(arc(24, 9, 5, 180, 360, 2.4), wood_dark)


titles = {
    1: title(paw, red_light, red_dark), 2: title(icons.key, violet, violet_dark),
    3: title(icons.sword, steel, steel_dark), 4: title(lantern, violet, violet_dark),
    5: title(icons.herb, green, green_dark), 11: title(icons.crown(1), amber, amber_dark),
    12: title(icons.crown(2), amber, amber_dark), 13: title(icons.crown(3), amber_light, amber_dark),
}


def errand(c):
    """Over people who have something for the player to do."""
    solid(c, both(polygon((4, 3), (16, 3), (13, 21), (7, 21)), circle(10, 29, 3.6)), down(amber_light, amber, 3, 33))


# --- Ranks: one to three strokes in bronze, silver and gold ---

def rank(number):
    light, dark = ((rgb("f0b48a"), rgb("8f4f2e")), (steel_light, steel_dark), (amber_light, amber_dark))[(number - 1) // 2]

    def draw(c):
        solid(c, polygon((3, 3), (35, 3), (35, 12), (19, 20), (3, 12)), down(light, dark, 2, 20))
        strokes = 1 + (number - 1) % 2
        for i in range(strokes):
            y = 7.5 + 4.6 * i - 1.6 * (strokes - 1)
            c.draw(line((10, y), (19, y + 4), (28, y), width=2.2), rgb("2a1418"), 0.85)
    return draw


# --- Medals: for the first three of a list ---

def medal(number):
    light, dark = ((amber_light, amber_dark), (steel_light, steel_dark), (rgb("f0b48a"), rgb("8f4f2e")))[number - 1]
    digit = digits.shapes[number]

    def draw(c):
        solid(c, mirrored(polygon((7, 3), (18, 3), (24, 17), (14, 22)), 22), down(red, red_dark, 3, 20))
        solid(c, circle(22, 28, 12.4), down(light, dark, 16, 40))
        c.draw(rim(circle(22, 28, 12.4), 1.2, 1.8), rgb("fff1cf"), 0.6)
        c.draw(lambda x, y: digit((x - 22) / 0.68 + 11, (y - 28) / 0.68 + 15) * 0.68, rgb("2a1418"))
    return draw


# --- Letters of flying numbers ---

def letter(shape, top, bottom):
    def draw(c):
        c.draw(grown(shape, 1.3), rgb("1c0d08"), 0.5, soft=1.2)
        c.draw(grown(shape, 1.5), rgb("2a130b"))
        c.draw(shape, down(top, bottom, 6, 26))
    return draw


minus, plus = pen((5.5, 16), (16.5, 16)), both(pen((4.5, 16), (17.5, 16)), pen((11, 9.5), (11, 22.5)))
colors = {
    "c": (rgb("ffc9a3"), rgb("f0402e")), "h": (rgb("e4ffb0"), rgb("5fb53a")), "m": (rgb("d6f1ff"), rgb("4a98d8")),
    "n": (rgb("ffffff"), rgb("e9ddcf")),
}


def burst(light, dark, points=8):
    """A mark for a kind of hit."""
    def draw(c):
        solid(c, star(16, 15, 13, 6.4, points), down(light, dark, 2, 28))
        c.draw(circle(16, 15, 3.6), rgb("ffffff"), 0.9, soft=1)
    return draw


kinds = {
    "!": burst(amber_light, red), "@": burst(red_light, red_dark, 5), "#": burst(rgb("ffd08a"), rgb("d8491c"), 11),
    "$": burst(rgb("ffffff"), blue, 6), "%": burst(rgb("fff6a0"), violet, 4), "^": burst(green_light, green_dark, 3),
    "&": burst(violet_light, violet_dark, 7), "*": burst(steel_light, steel_dark, 9),
}

pictures = [
    ("xuetiaodi", 8, 24, None, life_ground),
    ("xuetiaolv", 8, 20, None, life(green_light, rgb("7cc24a"), green_dark)),
    ("xuetiaohong", 8, 20, None, life(red_light, rgb("d8402f"), red_dark)),
    ("plate", 40, 34, (12, 12, 12, 12), plate), ("bubble", 44, 41, (14, 14, 14, 14), bubble),
    ("bubble_tail", 22, 14, None, bubble_tail),
    ("team", 30, 30, None, team), ("way", 28, 28, None, way), ("dodge", 44, 44, None, dodge),
    ("loot", 28, 28, None, small(icons.bag, 28)), ("fight", 28, 28, None, small(icons.sword, 28)),
    ("dig", 28, 28, None, dig), ("bracket", 16, 48, None, bracket), ("levelup", 84, 96, None, levelup),
    ("errand", 20, 36, None, errand),
]
pictures += [(f"title_{number}", 124, 30, None, draw) for number, draw in titles.items()]
pictures += [(f"rank_{number}", 38, 22, None, rank(number)) for number in range(1, 7)]
pictures += [(name, 44, 44, None, medal(number)) for number, name in enumerate(("one", "two", "three"), 1)]
# Titles that come with a mount, one for each. The name is the one that the code looks for.
pictures += [(f"SamllIcon_{number}", 28, 28, None, small(icon, 28))
             for number, icon in enumerate((icons.lightning, icons.fire, icons.herb), 1)]
pictures += [(f"{kind}{number}", digits.width, digits.height, None, letter(digits.shapes[number], *colors[kind]))
             for kind in colors for number in range(10)]
pictures += [(f"{kind}{sign}", digits.width, digits.height, None, letter(shape, *colors[kind]))
             for kind, sign, shape in (("c", "-", minus), ("n", "-", minus), ("h", "+", plus), ("m", "+", plus),
                                       ("m", "-", minus))]
pictures += [(f"n{sign}", 32, 30, None, draw) for sign, draw in kinds.items()]
pictures += [("c!", 32, 30, None, kinds["!"]), ("c~", 32, 30, None, kinds["&"])]

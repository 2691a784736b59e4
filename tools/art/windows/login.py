"""Pictures of the first windows: the state of a server, the faces, skills and strengths of the classes. They are an
atlas of their own, in content/uiatlas/uiatlas_61400; the client names them."""
from drawing.canvas import blend, down, glow, rgb
from drawing.shapes import (arc, blob, box, circle, common, curve, ellipse, grown, mirrored, polygon, rim, star,
                            without)
from windows import icons
from windows.icons import size
from windows.style import *

skin, skin_dark = rgb("f6cfa6"), rgb("cf9068")
warrior_red, warrior_red_dark = rgb("e2584a"), rgb("8f2a30")
mage_blue, mage_blue_dark = rgb("6478e0"), rgb("2c3682")
archer_teal, archer_teal_dark = rgb("45b39c"), rgb("1b594f")


# --- Servers ---

def lamp(color):
    def draw(c):
        c.draw(circle(24, 24, 17), color, 0.45, soft=9)
        c.draw(circle(24, 24, 8), glow(blend(color, rgb("ffffff"), 0.75), color, 22, 21, 9))
    return draw


def badge(top, bottom):
    def draw(c):
        shape = box(1, 1, 87, 25, 6)
        c.draw(shape, down(top, bottom, 1, 25))
        c.draw(rim(shape, 1), rgb("ffffff"), 0.35)
    return draw


# --- Faces, 96 design pixels wide ---

def portrait(paint, light, dark, is_lit=True):
    """A face in a round window. The one that isn't chosen stands in the shade."""
    def draw(c):
        window = circle(48, 47, 43)
        c.draw(circle(48, 50, 43), shadow, 0.5, soft=3)
        c.draw(window, glow(blend(light, rgb("ffffff"), 0.25), dark, 40, 34, 52))
        inside = grown(window, -4)

        def cut(shape, color, opacity=1.0, soft=0.0):
            c.draw(common(inside, shape), color, opacity, soft)
        paint(cut)
        if not is_lit:
            c.draw(window, rgb("231b20"), 0.45)
        c.draw(rim(window, 4), down(amber_light, amber_dark, 4, 90) if is_lit else down(trim, rgb("6d5a45"), 4, 90))
        c.draw(rim(window, 1), shadow, 0.8)
    return draw


def face(cut, cy=56):
    cut(ellipse(48, cy, 21, 20), down(skin, skin_dark, cy - 12, cy + 26))
    for x in (40, 56):
        cut(ellipse(x, cy + 2, 2.9, 4.4), rgb("2a1a1c"))
        cut(circle(x + 1, cy, 1.1), rgb("ffffff"))
    for x in (34.5, 61.5):
        cut(ellipse(x, cy + 9, 4, 2.6), rgb("f08a72"), 0.5, 1)
    cut(arc(48, cy + 7, 4, 25, 155, 1.7), rgb("8a4636"))


def shoulders(cut, light, dark):
    cut(ellipse(48, 96, 34, 22), down(light, dark, 74, 96))


def warrior(cut):
    shoulders(cut, steel_light, steel_dark)
    face(cut)
    crest = polygon((22, 38), *curve((22, 38), (20, 2), (50, 4)), *curve((50, 4), (80, 6), (77, 42)),
                    *curve((77, 42), (66, 20), (48, 20)), *curve((48, 20), (32, 22), (22, 38)))
    cut(grown(crest, 1.4), rgb("3a1216"))
    cut(crest, down(warrior_red, warrior_red_dark, 4, 42))
    dome = without(ellipse(48, 46, 27, 29), ellipse(48, 61, 19.5, 19))
    cut(grown(dome, 1.2), rgb("27303c"))
    cut(dome, down(steel_light, steel_dark, 17, 74))
    cut(common(dome, ellipse(39, 26, 11, 6)), rgb("ffffff"), 0.55, 3)
    cut(common(dome, box(20, 38, 76, 43)), down(amber_light, amber_dark, 36, 45))


def mage(cut):
    shoulders(cut, rgb("9c7cea"), rgb("5a429c"))
    locks = mirrored(blob((30, 44), (20, 56), (17, 70), (10, 82), (22, 88), (33, 82), (36, 50)), 48)
    cut(grown(locks, 1.3), rgb("4a3a5c"))
    cut(locks, down(rgb("fffaf0"), rgb("c9bccb"), 50, 88))
    cut(common(locks, ellipse(48, 60, 22.3, 21.3)), rgb("4a3a5c"))
    face(cut, 60)
    tip = polygon((27, 42), *curve((27, 42), (38, 14), (64, 4)), *curve((64, 4), (62, 24), (70, 42)))
    cut(grown(tip, 1.3), rgb("171c48"))
    cut(tip, down(mage_blue, mage_blue_dark, 4, 46))
    brim = ellipse(48, 44, 41, 9.5)
    cut(grown(brim, 1.3), rgb("171c48"))
    cut(brim, down(rgb("8796f2"), mage_blue_dark, 34, 54))
    cut(common(tip, box(20, 33, 76, 40)), down(amber_light, amber_dark, 32, 41))
    cut(star(48, 36.5, 6.5, 2.8), rgb("fff3cf"))


def archer(cut):
    shoulders(cut, archer_teal, archer_teal_dark)
    hood = polygon(*curve((16, 82), (12, 14), (50, 7)), *curve((50, 7), (86, 14), (80, 82)))
    cut(grown(hood, 1.3), rgb("0e302b"))
    cut(hood, down(rgb("62cdb5"), archer_teal_dark, 6, 84))
    cut(ellipse(48, 57, 25, 26), rgb("123f38"))
    face(cut, 58)
    cut(polygon(*curve((27, 52), (30, 33), (48, 33)), *curve((48, 33), (67, 33), (69, 52)),
                *curve((69, 52), (58, 40), (44, 41)), *curve((44, 41), (34, 42), (27, 52))),
        down(rgb("f0b45a"), rgb("a8642c"), 33, 52))
    cut(polygon((66, 30), *curve((66, 30), (80, 18), (82, 2)), *curve((82, 2), (66, 8), (66, 30))),
        down(rgb("fff0c8"), amber, 2, 30))


# --- Strengths: survival, ease, attack, control ---

def stars(*counts):
    def draw(c):
        for row, count in enumerate(counts):
            for column in range(5):
                shape = grown(star(12 + 32 * column, 13 + 36 * row, 10, 4.6), 0.8)
                if column < count:
                    c.draw(grown(shape, 1.2), rgb("3a2010"), 0.8)
                    c.draw(shape, down(amber_light, amber, 3 + 36 * row, 23 + 36 * row))
                else:
                    c.draw(shape, rgb("ffffff"), 0.13)
    return draw


# --- What a character stands on in the list ---

def card(is_chosen):
    def draw(c):
        shape = box(1, 1, 379, 139, 8)
        top, bottom = (rgb("6e4a2c"), rgb("452c20")) if is_chosen else (rgb("3d3033"), rgb("2a2023"))
        c.draw(shape, down(top, bottom, 1, 139), 0.96)
        c.draw(rim(shape, 1.6 if is_chosen else 1.1), amber_light if is_chosen else trim, 0.95 if is_chosen else 0.4)
    return draw


# In the order in which classes are numbered.
faces = {"js": (warrior, rgb("e59a72"), rgb("59262c")), "fs": (mage, rgb("b7a2e8"), rgb("2b2560")),
         "ld": (archer, rgb("a7d98f"), rgb("1e4b3c"))}
pictures = [("Icon_dld1", size, size, None, lamp(rgb("8fe06a"))), ("Icon_dld2", size, size, None, lamp(rgb("ffb347"))),
            ("Icon_dld3", size, size, None, lamp(rgb("f0705a"))),
            ("xinfu", 88, 26, None, badge(rgb("e0663c"), rgb("a83a30"))),
            ("tuijianfu", 88, 26, None, badge(rgb("5a9a4a"), rgb("2f6a3c"))),
            ("Icon_js", size, size, None, icons.sword), ("Icon_fs", size, size, None, icons.staff),
            ("Icon_lm", size, size, None, icons.bow), ("Bg_jsd", 380, 140, None, card(True)),
            ("Bg_jshd", 380, 140, None, card(False)), ("Bg_zljs", 154, 134, None, stars(5, 5, 3, 2)),
            ("Bg_zlfs", 154, 134, None, stars(2, 3, 5, 4)), ("Bg_zllm", 154, 134, None, stars(3, 4, 4, 3))]
for stem, look in faces.items():
    pictures += [(f"Icon_{stem}l_1", 96, 96, None, portrait(*look)),
                 (f"Icon_{stem}1", 96, 96, None, portrait(*look, is_lit=False))]

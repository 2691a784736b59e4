"""The faces that players put into their words: an atlas of their own, in content/uiatlas/uiatlas_1400. The table
XCfgPhizConfig names them, in the same order. Each is a head with eyes, brows, a mouth and what else there is, or a
thing."""
from drawing.canvas import glow, rgb
from drawing.shapes import (arc, both, box, circle, common, curve, ellipse, grown, line, mirrored, polygon, rim, star,
                            turned, without)
from windows import icons
from windows.boards import small
from windows.style import *

size = 30
ink = rgb("4a2410")
white = rgb("fffaf0")
tongue = rgb("e8645a")
tear = rgb("6cc4f4")
left, right, eye_y, middle = 10.5, 19.5, 13, 15


def stroke(*points, width=1.7):
    return lambda c: c.draw(line(*points, width=width), ink)


def pair(shape, paint=ink):
    """On both sides; the shape is that of the left one."""
    return lambda c: c.draw(mirrored(shape, middle), paint)


def several(*parts):
    def draw(c):
        for part in parts:
            part(c)
    return draw


def nothing(c):
    pass


# --- Heads ---

def head(light, main, dark):
    def draw(c):
        c.draw(circle(15, 15, 13.8), rgb("2a1208"), 0.85)
        c.draw(circle(15, 15, 12.8), glow(light, main, 12, 9, 17))
        c.draw(common(rim(circle(15, 15, 12.8), 2.2), box(0, 17, 30, 30)), dark, 0.35, soft=1.5)
    return draw


amber_head = head(rgb("ffe68a"), rgb("f4b13c"), rgb("a85f22"))
red_head = head(rgb("ffa27c"), rgb("df5636"), rgb("7e2130"))
green_head = head(rgb("dcec94"), rgb("94b850"), rgb("37652f"))
blue_head = head(rgb("d4eeff"), rgb("7cb6e0"), rgb("23497f"))
violet_head = head(rgb("d8b0f0"), rgb("8e5cc0"), rgb("52328a"))
pale_head = head(rgb("fff8e8"), rgb("dcd2c0"), rgb("8a7a68"))

# --- Eyes ---

dots = pair(ellipse(left, eye_y, 1.6, 2.2))
happy = pair(arc(left, eye_y + 1, 2.5, 190, 350, width=1.7))
closed = pair(arc(left, eye_y - 1, 2.5, 20, 160, width=1.7))
flat = pair(line((8, eye_y), (12.6, eye_y), width=1.8))
squeezed = pair(both(line((8, 10.6), (12.4, 13), width=1.7), line((12.4, 13), (8, 15.4), width=1.7)))
crossed = pair(both(line((8.4, 10.8), (12.6, 15), width=1.7), line((12.6, 10.8), (8.4, 15), width=1.7)))
wide = several(pair(circle(left, eye_y, 3.4), white), pair(rim(circle(left, eye_y, 3.6), 0.7)), pair(circle(left, eye_y, 1.4)))
rolled = several(pair(circle(left, eye_y, 3.4), white), pair(rim(circle(left, eye_y, 3.6), 0.7)),
                 pair(circle(left, eye_y - 2, 1.4)))
aside = several(pair(circle(left, eye_y, 3.2), white), lambda c: c.draw(both(circle(12.2, 13, 1.4), circle(21.2, 13, 1.4)), ink),
                pair(line((7.4, 10.6), (13.4, 10.6), width=1.7)))
wink = several(lambda c: c.draw(ellipse(left, eye_y, 1.6, 2.2), ink),
               lambda c: c.draw(arc(right, eye_y + 1, 2.5, 190, 350, width=1.7), ink))
hearts = lambda c: c.draw(both(icons.heart_shape(left - 0.3, eye_y, 0.24), icons.heart_shape(right + 0.3, eye_y, 0.24)),
                          rgb("d8283c"))
stars = pair(star(left, eye_y, 3.6, 1.6), white)
spirals = several(pair(rim(circle(left, eye_y, 3.2), 1)), pair(circle(left, eye_y, 1)))
glasses = several(pair(box(6.4, 10, 13.6, 15.6, 2), rgb("1a1620")), stroke((12, 11), (18, 11)),
                  pair(line((8.4, 11.6), (10.4, 11.6), width=0.9), steel_light))

# --- Brows and mouths ---

angry = pair(line((7.2, 8), (12.4, 10.2), width=1.8))
sad = pair(line((7.2, 10), (12, 7.8), width=1.5))
raised = pair(arc(left, 10.4, 3, 220, 320, width=1.3))
doubt = several(stroke((8, 9.4), (12.6, 9.4), width=1.5), stroke((17.4, 8.8), (22.4, 6.8), width=1.5))

smile = lambda c: c.draw(arc(15, 16, 6, 25, 155, width=1.7), ink)
small_smile = lambda c: c.draw(arc(15, 17, 3.6, 25, 155, width=1.7), ink)
frown = lambda c: c.draw(arc(15, 24, 4.6, 205, 335, width=1.7), ink)
line_mouth = stroke((11.4, 20.6), (18.6, 20.6))
smirk = stroke(*curve((10.8, 20.8), (17, 22.4), (20.4, 17.8)))
wave = stroke(*curve((9.6, 20.6), (12.2, 17.8), (15, 20.6)), *curve((15, 20.6), (17.8, 23.4), (20.4, 20.6)))
kiss = several(stroke(*curve((14.6, 17.4), (18, 18.4), (14.8, 19.8)), width=1.4),
               stroke(*curve((14.8, 19.8), (18, 21), (14.6, 22.2)), width=1.4))


def open_mouth(shape, lick=None):
    def draw(c):
        c.draw(shape, rgb("6a1a1c"))
        if lick:
            c.draw(common(shape, lick), tongue)
    return draw


laugh = open_mouth(common(circle(15, 17.2, 6.6), box(0, 17.2, 30, 30)), circle(15, 24, 3.8))
gasp = open_mouth(ellipse(15, 20.8, 2.4, 3))
shout = open_mouth(ellipse(15, 20.8, 4.6, 3.6), circle(15, 24.6, 3.2))
wail = open_mouth(common(circle(15, 24, 5.6), box(0, 0, 30, 23.4)), circle(15, 25, 3.4))
teeth = several(lambda c: c.draw(box(9, 17.4, 21, 23, 2.4), ink), lambda c: c.draw(box(10, 18.4, 20, 22, 1.6), white),
                stroke((10, 20.2), (20, 20.2), width=0.7), *[stroke((x, 18.4), (x, 22), width=0.7) for x in (12.5, 15, 17.5)])
lick = several(smile, lambda c: c.draw(both(box(14, 21, 19, 24), circle(16.5, 24, 2.5)), tongue))
stitched = several(line_mouth, *[stroke((x, 19), (x, 22.2), width=1.1) for x in (12.4, 15, 17.6)])

# --- What else there is ---

blush = pair(ellipse(7.2, 17.6, 2.4, 1.5), rgb("f0604c", 0.55))
one_tear = lambda c: c.draw(both(circle(21.4, 20, 2), polygon((19.6, 19.4), (21.4, 15.4), (23.2, 19.4))), tear)
streams = pair(box(8.6, 15, 11.8, 25.4, 1.4), tear)
sweat = lambda c: c.draw(both(circle(24.4, 8.6, 2.2), polygon((22.5, 7.8), (24.6, 3), (26.3, 7.8))), tear)
letter_z = lambda x, y, s: line((x, y), (x + s, y), (x, y + s), (x + s, y + s), width=1.5)
snore = several(lambda c: c.draw(both(letter_z(19, 6.6, 4), letter_z(24, 1.6, 3.4)), white))
vein = lambda c: c.draw(turned(both(line((21, 4), (21, 10), width=1.3), line((24, 4), (24, 10), width=1.3),
                                    line((19.5, 5.6), (25.5, 5.6), width=1.3), line((19.5, 8.4), (25.5, 8.4), width=1.3)),
                               20, 22.5, 7), rgb("8c1420"))
horns = several(pair(polygon((4, 8.4), (4.6, 0.8), (10.4, 4.4)), rgb("6a1826")))
halo = lambda c: c.draw(rim(ellipse(15, 3.4, 8.4, 2.8), 1.4), rgb("fff2a4"))
crown_shape = polygon((6.4, 8.6), (5.4, 1.6), (10.4, 4.8), (15, 1.2), (19.6, 4.8), (24.6, 1.6), (23.6, 8.6))
crown = several(lambda c: c.draw(grown(crown_shape, 0.9), rgb("6a3410")), lambda c: c.draw(crown_shape, rgb("fff2a4")),
                lambda c: c.draw(both(*[circle(x, 6.8, 0.9) for x in (10, 15, 20)]), red))
bandage = several(lambda c: c.draw(turned(box(15, 4.6, 26, 8.6, 1.8), 28, 20.5, 6.6), rgb("f6dcc0")),
                  lambda c: c.draw(turned(box(19, 4.6, 22, 8.6), 28, 20.5, 6.6), rgb("d8a888")))
blown_heart = lambda c: c.draw(icons.heart_shape(23.4, 20.4, 0.3), rgb("d8283c"))
mask = several(lambda c: c.draw(common(circle(15, 15, 12.8), box(0, 16.4, 30, 24.4)), white),
               stroke((8, 19.4), (22, 19.4), width=0.7), stroke((8, 21.8), (22, 21.8), width=0.7))
hood = lambda c: c.draw(common(circle(15, 15, 13.4), box(0, 0, 30, 9)), rgb("3a2a40"))
patch = several(lambda c: c.draw(circle(right, eye_y, 3.6), rgb("1a1620")), stroke((4, 7), (24.6, 15.4), width=1.1))
question = several(lambda c: c.draw(both(arc(24.4, 5.4, 2.8, 180, 420, width=1.7), line((25.4, 8), (24.4, 10), width=1.7),
                                         circle(24.4, 12.6, 1.1)), white))
steam = pair(both(circle(2.6, 12, 2.2), circle(4.4, 9.6, 1.8)), white)


def face(eyes, mouth, *more, skin=amber_head):
    return several(skin, eyes, mouth, *more)


# --- Things ---

def thumb(c):
    shape = both(box(10, 13, 22, 26, 3), polygon((11, 15), (14, 4), (18, 3.6), (18.4, 14)), circle(16, 5, 2.4))
    c.draw(grown(shape, 1.3), rgb("2a1208"), 0.85)
    c.draw(box(4, 13.4, 9.4, 26, 1.4), blue)
    c.draw(shape, glow(rgb("ffe68a"), rgb("f4b13c"), 14, 8, 18))
    for y in (17.2, 20.2, 23.2):
        c.draw(line((17, y), (22, y), width=0.9), rgb("a85f22"))


def victory(c):
    shape = both(box(9, 15, 21, 27, 4), line((12, 16), (8.6, 4.4), width=4.2), line((18, 16), (21.8, 4.4), width=4.2))
    c.draw(grown(shape, 1.3), rgb("2a1208"), 0.85)
    c.draw(shape, glow(rgb("ffe68a"), rgb("f4b13c"), 14, 8, 20))
    c.draw(both(line((10.4, 20), (17, 20), width=1), arc(17, 22, 2.2, 270, 420, width=1)), rgb("a85f22"))


def rose(c):
    c.draw(line(*curve((15, 14), (17, 22), (13, 28)), width=1.8), green_dark)
    c.draw(ellipse(19.4, 21.6, 3.6, 1.8), green)
    c.draw(circle(15, 9, 7.4), red_dark)
    c.draw(circle(15, 8.6, 6.4), glow(red_light, red, 13, 6, 9))
    c.draw(both(arc(15, 8.8, 2, 0, 270, width=1), arc(15, 8.8, 4.2, 120, 330, width=1)), red_dark)


def mug(c):
    c.draw(rim(box(18, 11, 27, 22, 4), 2.4), wood_dark)
    c.draw(box(5, 7, 21, 27, 2), wood_dark)
    c.draw(box(6.2, 9, 19.8, 25.8, 1.4), glow(wood_light, wood, 10, 12, 14))
    c.draw(both(box(6.2, 12, 19.8, 13.4), box(6.2, 21.4, 19.8, 22.8)), steel_dark)
    c.draw(both(circle(7.4, 7.4, 3.2), circle(12.8, 5.8, 3.8), circle(18.4, 7.4, 3.2)), white)


def cake(c):
    c.draw(box(3.6, 14, 26.4, 27, 2), wood_dark)
    c.draw(box(4.8, 15, 25.2, 26, 1.4), rgb("e8b070"))
    c.draw(both(box(4.8, 14, 25.2, 18), *[circle(x, 18, 2.3) for x in (7, 12.2, 17.6, 23)]), rgb("ffe0e0"))
    c.draw(line((15, 7.6), (15, 14), width=2), blue)
    c.draw(ellipse(15, 4.8, 1.7, 2.8), amber_light)


def moon(c):
    crescent = without(circle(14, 15, 12), circle(20, 12, 10))
    c.draw(grown(crescent, 1.2), rgb("2a1208"), 0.85)
    c.draw(crescent, glow(rgb("fff6c8"), rgb("f0c860"), 8, 12, 16))
    c.draw(star(22, 12, 3.6, 1.5), white)


def sun(c):
    c.draw(star(15, 15, 14.4, 9.6, 12), rgb("8a4410"))
    c.draw(star(15, 15, 13, 9, 12), amber)
    c.draw(circle(15, 15, 8), glow(rgb("fff6c8"), rgb("ffc840"), 12, 11, 12))


def broken_heart(c):
    heart = icons.heart_shape(15, 14, 0.78)
    c.draw(grown(heart, 1.2), rgb("2a1208"), 0.85)
    c.draw(heart, glow(red_light, red_dark, 10, 8, 18))
    c.draw(line((16, 4), (12.4, 11), (17.6, 15), (13.4, 27), width=2), rgb("2a1208"))


def whole_heart(c):
    heart = icons.heart_shape(15, 14, 0.78)
    c.draw(grown(heart, 1.2), rgb("2a1208"), 0.85)
    c.draw(heart, glow(red_light, red, 10, 8, 18))


def thing(icon):
    return small(icon, size)


drawn = [
    face(dots, smile), face(happy, laugh), face(closed, wail, streams), face(dots, frown, angry, skin=red_head),
    face(wink, smile), face(closed, gasp, snore), face(hearts, laugh), face(happy, small_smile, raised, blush), rose,
    victory,
    face(squeezed, laugh, one_tear), face(dots, frown, sad), face(dots, frown, sad, one_tear), face(dots, lick),
    face(wink, lick), face(dots, smirk), face(glasses, smirk), face(stars, laugh), face(dots, small_smile, blush),
    face(closed, kiss, blown_heart),
    face(wide, gasp), face(wide, shout, skin=blue_head), face(flat, line_mouth), face(aside, line_mouth),
    face(rolled, line_mouth), face(dots, line_mouth, doubt, question), face(happy, teeth, sweat), face(dots, wave, sad),
    face(flat, frown, sweat), face(spirals, wave),
    face(crossed, gasp, skin=pale_head), face(closed, wave, skin=green_head), face(dots, stitched),
    face(squeezed, teeth, angry, steam, skin=red_head), face(flat, frown, angry, vein),
    face(dots, laugh, angry, horns, skin=violet_head), face(closed, smile, halo), face(happy, smile, crown),
    face(dots, frown, bandage), face(flat, nothing, mask),
    face(dots, smirk, hood), face(dots, smirk, patch), thumb, whole_heart, broken_heart, mug, cake, sun, moon,
    thing(icons.sword),
]
pictures = [(f"{14000001 + i}", size, size, None, paint) for i, paint in enumerate(drawn)]


# --- Voice messages ---

def voice(c):
    c.draw(box(1, 1, 43, 39, 12), rgb("1c120e"), 0.9)
    c.draw(box(2.4, 2.4, 41.6, 37.6, 10.6), rgb("5c8a3c"))
    c.draw(rim(box(2.4, 2.4, 41.6, 37.6, 10.6), 1.4), green_light, 0.7)


def red_dot(c):
    c.draw(circle(12, 12, 9), rgb("3a0a0c"))
    c.draw(circle(12, 12, 7.6), glow(red_light, red, 10, 9, 11))


voice_pictures = [("yuying", 44, 40, (14, 14, 14, 14), voice)]
mark_pictures = [("voiceRed", 24, 24, None, red_dot)]

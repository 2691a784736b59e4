"""What the chat shows besides faces: heads and signs beside its lines, microphones and the look of its button to send, in
an atlas of their own; and the marks of VIP levels, which lie with those of other lists."""
from drawing.canvas import down, glow, rgb
from drawing.shapes import arc, blob, both, box, circle, common, curve, ellipse, grown, line, polygon, rim, without
from windows import digits, frames
from windows.style import *

# As the client colours them, by their numbers.
channels = {0: "ff3399", 1: "84ccc9", 2: "e5004f", 3: "46a0ff", 4: "8fc31f", 9: "f39800", 10: "ffa50a", 14: "f39800"}


def sign(color):
    def draw(c):
        c.draw(circle(10, 10, 7.4), rgb("1a0e0a"), 0.9)
        c.draw(circle(10, 10, 6), glow(rgb("ffffff"), rgb(color), 8, 8, 9))
    return draw


def microphone(color):
    def draw(c):
        parts = both(box(17, 6, 31, 29, 7), arc(24, 23, 12.5, 0, 180, 3.2), line((24, 35), (24, 42), width=3.2),
                     line((17, 42), (31, 42), width=3.2))
        c.draw(grown(parts, 1.6), rgb("1a0e0a"), 0.85)
        c.draw(parts, down(rgb("ffffff"), rgb(color), 2, 26))
    return draw


def head(ground_color, behind, before, clothes=("8f5b3a", "55331d")):
    """`behind` the face and `before` it lie shapes with their paints."""
    def draw(c):
        disc = circle(36, 36, 31)
        c.draw(circle(36, 37.5, 32.5), shadow, 0.6, soft=2)
        c.draw(disc, glow(rgb(ground_color), rgb("2a2023"), 36, 26, 38))
        for shape, paint in behind:
            c.draw(common(grown(disc, -1), shape), paint)
        c.draw(common(grown(disc, -1), ellipse(36, 70, 23, 17)), down(*map(rgb, clothes), 54, 70))
        c.draw(box(31, 42, 41, 56, 4), rgb("d9996f"))
        c.draw(ellipse(36, 35, 12.5, 14.5), down(rgb("ffd9b8"), rgb("eeb48a"), 24, 48))
        c.draw(both(ellipse(31, 36, 1.7, 2.3), ellipse(41, 36, 1.7, 2.3)), rgb("3a2010"))
        c.draw(arc(36, 39.5, 4.4, 25, 155, 1.6), rgb("8a3a2a"))
        for shape, paint in before:
            c.draw(common(grown(disc, -1), shape), paint)
        c.draw(rim(disc, 2.2), trim)
    return draw


hair = rgb("7a4a26")
short_hair = common(ellipse(36, 27, 15, 13), polygon((16, 8), (56, 8), (54, 33), (47, 28), (36, 25), (26, 29), (18, 34)))

# As in `creatures/heroes.py`: a helmet with a red crest, a pointed hat over white hair, a hood over a fringe.
gold = down(rgb("ffd27a"), rgb("d8963a"), 18, 32)
crest = both(*[blob((x, top), (x + 5, top + 7), (40, 24), (32, 24), (x - 5, top + 7))
               for x, top in ((28, 11.5), (44, 11.5), (36, 8.5))])
opening = box(24.5, 28.5, 47.5, 70, 8)
helmet = without(both(ellipse(36, 34, 17, 14.5), box(19, 31, 53, 45, 4)), opening)
helmet_band = common(helmet, without(ellipse(36, 34, 40, 9), ellipse(36, 37.5, 40, 9)))
locks = both(ellipse(23.5, 38, 5.5, 10), ellipse(48.5, 38, 5.5, 10), ellipse(36, 30, 16, 14))
brim = blob((10, 27), (22, 23), (36, 22), (50, 23), (62, 27), (50, 30.6), (36, 31.6), (22, 30.6))
cone = polygon((21, 26), (26, 18), *curve((29, 14), (34, 7), (47, 11)), (43, 14), (47, 19), (51, 26))
hood = without(ellipse(36, 33, 20, 23), ellipse(36, 37, 11.8, 14))
fringe = both(ellipse(29.5, 27, 5, 3.4), ellipse(36.5, 25.6, 5, 3.4), ellipse(43, 27.4, 4.6, 3.2))

# Nobody in particular, and then as classes are numbered: warriors, mages, archers.
heads = [
    ("Head0", 72, 72, None, head("6f8a5a", [(ellipse(36, 29, 14, 13), hair)],
                                 [(short_hair, down(hair, rgb("2a2030"), 8, 60))])),
    ("Head1", 72, 72, None, head("8a4a3a", [(crest, down(rgb("f0584a"), rgb("a82a34"), 6, 20))],
                                 [(helmet, down(rgb("e3ecf1"), rgb("66798e"), 18, 42)),
                                  (common(helmet, grown(opening, 1.6)), steel_dark), (helmet_band, gold)],
                                 ("c3d2dc", "7c8fa2"))),
    ("Head2", 72, 72, None, head("8f7fb0", [(locks, down(rgb("fbf5e8"), rgb("c9bccb"), 26, 48))],
                                 [(cone, down(rgb("8d6be0"), rgb("4a5fc9"), 6, 16)),
                                  (common(cone, box(0, 19.4, 72, 26)), gold), (brim, gold),
                                  (grown(brim, -1.3), down(rgb("5a70dc"), rgb("2e2f73"), 22, 32))],
                                 ("8d6be0", "4f3a94"))),
    ("Head3", 72, 72, None, head("7f8f6a", [],
                                 [(fringe, down(rgb("eda04e"), rgb("c4742c"), 23, 30)),
                                  (hood, down(rgb("3fb09c"), rgb("1f5560"), 10, 58))], ("2f9482", "1f5560")))]

mics = [("mic_world", "ffa50a"), ("mic_guild", "46a0ff"), ("mic_team", "00e600")]
looks = {picture[0]: picture for picture in frames.pictures}
pictures = [*heads, *[(str(number), 20, 20, None, sign(color)) for number, color in channels.items()],
            *[(name, 48, 48, None, microphone(color)) for name, color in mics],
            ("Bt_ltfs", *looks["row_on"][1:]), ("Bt_ltpdh", *looks["button_off"][1:])]


# --- VIP levels ---

def moved(shape, scale, x, y):
    return lambda px, py: shape((px - x) / scale, (py - y) / scale) * scale


def vip(level):
    digits_of = [int(letter) for letter in str(level)]
    width = 32 + 12 * len(digits_of)

    def draw(c):
        plate = box(1.5, 3, width - 1.5, 27, 7)
        c.draw(plate, down(rgb("8a3a1c"), rgb("4a1a10"), 3, 27))
        c.draw(rim(plate, 1.6), amber_light)
        c.draw(both(line((9, 9), (15, 21.5), (21, 9), width=3.4)), amber_light)
        for i, digit in enumerate(digits_of):
            c.draw(moved(digits.shapes[digit], 0.62, 23 + 12 * i, 5.7), rgb("ffffff"))
    return f"VIP{level}", width, 30, None, draw


vip_pictures = [vip(level) for level in range(1, 13)]

"""What the chat shows besides faces: heads and signs beside its lines, microphones and the look of its button to send, in
an atlas of their own; and the marks of VIP levels, which lie with those of other lists."""
from drawing.canvas import down, glow, rgb
from drawing.shapes import arc, both, box, circle, common, ellipse, grown, line, polygon, rim, without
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


def head(ground_color, hair_color, hair, before, before_color=None):
    """`hair` lies behind the face, `before` on it."""
    def draw(c):
        disc = circle(36, 36, 31)
        c.draw(circle(36, 37.5, 32.5), shadow, 0.6, soft=2)
        c.draw(disc, glow(rgb(ground_color), rgb("2a2023"), 36, 26, 38))
        c.draw(common(grown(disc, -1), hair), rgb(hair_color))
        c.draw(common(grown(disc, -1), ellipse(36, 70, 23, 17)), down(rgb("8f5b3a"), rgb("55331d"), 54, 70))
        c.draw(box(31, 42, 41, 56, 4), rgb("d9996f"))
        c.draw(ellipse(36, 35, 12.5, 14.5), down(rgb("ffd9b8"), rgb("eeb48a"), 24, 48))
        c.draw(both(ellipse(31, 36, 1.7, 2.3), ellipse(41, 36, 1.7, 2.3)), rgb("3a2010"))
        c.draw(arc(36, 39.5, 4.4, 25, 155, 1.6), rgb("8a3a2a"))
        c.draw(common(grown(disc, -1), before), down(rgb(before_color or hair_color), rgb("2a2030"), 8, 60))
        c.draw(rim(disc, 2.2), trim)
    return draw


short_hair = common(ellipse(36, 27, 15, 13), polygon((16, 8), (56, 8), (54, 33), (47, 28), (36, 25), (26, 29), (18, 34)))
strands = both(ellipse(24, 44, 6, 17), ellipse(48, 44, 6, 17), ellipse(36, 30, 17, 17))
hat = both(polygon((40, 1), (52, 25), (20, 25)), ellipse(36, 26, 24, 4.4))
hood = without(ellipse(36, 33, 20, 23), ellipse(36, 37, 11.8, 14))
helmet = both(common(ellipse(36, 29, 16.4, 17), box(0, 0, 72, 29)), box(34.2, 24, 37.8, 38, 1), box(19.6, 26, 24, 44, 2),
              box(48, 26, 52.4, 44, 2))
nothing = circle(-99, -99, 1)
# Nobody in particular, and then as classes are numbered: warriors, mages, archers.
heads = [("Head0", 72, 72, None, head("6f8a5a", "7a4a26", ellipse(36, 29, 14, 13), short_hair)),
         ("Head1", 72, 72, None, head("8a4a3a", "a7b6c4", nothing, helmet)),
         ("Head2", 72, 72, None, head("8f7fb0", "b0622c", strands, hat, "3f62b0")),
         ("Head3", 72, 72, None, head("7f8f6a", "4f7a3a", nothing, hood))]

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

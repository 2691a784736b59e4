"""What the chat shows besides faces: heads and signs beside its lines, microphones and the look of its button to send, in
an atlas of their own; and the marks of VIP levels, which lie with those of other lists."""
from drawing.canvas import down, glow, rgb
from drawing.shapes import arc, blob, both, box, circle, grown, line, rim
from windows import digits, frames, login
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


def somebody(cut):
    """Bareheaded, in plain clothes."""
    login.shoulders(cut, wood_light, wood_dark)
    login.face(cut, 58)
    hair = blob((23, 60), (20, 42), (29, 24), (48, 17), (67, 24), (76, 42), (73, 60), (68, 54), (65, 44), (52, 37),
                (44, 43), (31, 46), (28, 54))
    cut(grown(hair, 1.2), rgb("2e1a14"))
    cut(hair, down(rgb("b57440"), rgb("6d3d22"), 18, 60))


# Nobody in particular, and then as classes are numbered.
heads = [(f"Head{job}", 96, 96, None, login.portrait(*look))
         for job, look in enumerate([(somebody, rgb("b5c48f"), rgb("3d4a2c")), *login.faces.values()])]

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

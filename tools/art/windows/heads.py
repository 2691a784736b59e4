"""Heads of those who fight, as the client names them in their atlas: players by their class, and any monster."""
from drawing.canvas import Canvas, down, glow, rgb
from drawing.shapes import arc, both, circle, common, curve, ellipse, grown, mirrored, polygon, rim
from windows import chat
from windows.style import *

size, drawn = 96, 72  # the heads of the chat are smaller


class Larger:
    """Draws on a canvas as on a smaller one."""

    def __init__(self, canvas, scale):
        self.canvas, self.scale = canvas, scale

    def draw(self, shape, paint, opacity=1.0, soft=0.0):
        s = self.scale
        paints = (lambda x, y: paint(x / s, y / s)) if callable(paint) else paint
        self.canvas.draw(lambda x, y: shape(x / s, y / s) * s, paints, opacity, soft * s)


def monster(c):
    disc = circle(36, 36, 31)
    horns = mirrored(polygon(*curve((24, 30), (6, 24), (13, 8)), *curve((13, 8), (16, 18), (32, 20))), 36)
    face = both(ellipse(36, 34, 16, 15), ellipse(36, 47, 11, 10))
    eyes = mirrored(polygon((22, 30), (33, 36), (31, 39), (24, 37)), 36)
    teeth = mirrored(both(polygon((27, 48), (31, 48), (29, 55)), polygon((32, 49), (35.5, 49), (34, 54))), 36)
    c.draw(circle(36, 37.5, 32.5), shadow, 0.6, soft=2)
    c.draw(disc, glow(rgb("8a3030"), rgb("2a1820"), 36, 30, 36))
    c.draw(common(grown(disc, -1), horns), down(rgb("f3e7d0"), rgb("8f7a5c"), 8, 32))
    c.draw(grown(face, 1.4), rgb("1a0e12"), 0.8)
    c.draw(face, down(rgb("7d6a7c"), rgb("3a2a3c"), 20, 56))
    c.draw(eyes, glow(rgb("fff2a0"), rgb("ff7a20"), 28, 35, 7))
    c.draw(arc(36, 42, 9, 30, 150, 2.4), rgb("1a0e12"))
    c.draw(teeth, rgb("f3e7d0"))
    c.draw(rim(disc, 2.2), trim)


pictures = {"101": chat.heads[1][4], "201": chat.heads[2][4], "301": chat.heads[3][4], "Monster": monster}


def save(folder):
    for name, paint in pictures.items():
        canvas = Canvas(size, size, 2)
        paint(Larger(canvas, size / drawn))
        canvas.save(folder / (name + ".png"))

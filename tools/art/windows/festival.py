"""What the festival's window shows: its sign, and lanterns over a village at night."""
import random

import numpy as np

from drawing.canvas import blend, down, glow, rgb
from drawing.shapes import both, box, circle, common, ellipse, grown, line, mirrored, polygon, rim
from windows.style import *

edge = rgb("1b1112")


def sign(c):
    """A paper lantern."""
    body, caps = ellipse(24, 23, 14, 13), both(box(16, 8.5, 32, 12.5, 1.5), box(16, 33.5, 32, 37.5, 1.5))
    c.draw(circle(24, 23, 23), glow(rgb("ffcf73", 0.55), rgb("ffb347", 0), 24, 23, 23))
    c.draw(both(line((24, 2), (24, 9), width=2.2), line((24, 37), (24, 46), width=3)), amber)
    c.draw(grown(both(body, caps), 1.6), edge)
    c.draw(body, glow(rgb("fff1bd"), red, 24, 24, 15))
    c.draw(common(body, mirrored(both(rim(ellipse(24, 23, 5, 13), 1.4), rim(ellipse(24, 23, 10, 13), 1.4)), 24)), red_dark, 0.6)
    c.draw(caps, down(amber_light, amber_dark, 8, 38))


# --- The night ---

def hills(height, *waves):
    """The ground below a line that rises and falls; each wave has its length, height and shift."""
    return lambda x, y: 0.8 * (height - y - sum(high * np.sin(x / length + shift) for length, high, shift in waves))


class Rope:
    """Hangs between posts that stand `span` apart, the first one at `post`, with a lantern every `step`."""

    def __init__(self, top, sag, span, post, step, first, size):
        self.top, self.sag, self.span, self.post = top, sag, span, post
        self.step, self.first, self.size = step, first, size

    def height(self, x):
        share = (x - self.post) / self.span % 1
        return self.top + 4 * self.sag * share * (1 - share)

    def at(self, x, y):
        """The point as the nearest lantern sees it, from its middle."""
        middle = np.round((x - self.first) / self.step) * self.step + self.first
        return (x - middle) / self.size, (y - self.height(middle)) / self.size - 15

    def each(self, shape):
        return lambda x, y: shape(*self.at(x, y)) * self.size

    def glows(self, middle, rim, radius):
        return lambda x, y: blend(middle, rim, np.hypot(*self.at(x, y)) / radius)

    def draw(self, c, everywhere):
        c.draw(lambda x, y: abs(y - self.height(x)) - 0.7, rgb("c8a070"), 0.8)
        c.draw(everywhere, self.glows(rgb("ffb347", 0.6), rgb("ffb347", 0), 27))
        c.draw(self.each(ellipse(0, 0, 9.5, 11)), self.glows(rgb("fff0c0"), rgb("e2552f"), 11))
        c.draw(self.each(both(box(-4, -12.5, 4, -9.5, 1), box(-4, 9.5, 4, 12.5, 1), box(-0.8, 12, 0.8, 19))), rgb("e8c070"))


def house(x, ground, width):
    roof = polygon((x - width * 0.62, ground - width * 0.5), (x, ground - width), (x + width * 0.62, ground - width * 0.5))
    return both(box(x - width / 2, ground - width * 0.5, x + width / 2, ground + 30), roof)


def night_of_lanterns(c):
    width, height = c.width / c.fineness, c.height / c.fineness
    everywhere = box(0, 0, width, height)
    c.draw(everywhere, down(rgb("1a1e3c"), rgb("6d4462"), 0, height * 0.62))
    c.draw(everywhere, down(rgb("6d4462", 0), rgb("d98a5c"), height * 0.35, height * 0.8))
    chance = random.Random(8)
    c.draw(both(*[circle(chance.uniform(4, width - 4), chance.uniform(3, height * 0.4), chance.uniform(0.4, 1.0))
                  for _ in range(36)]), parchment, 0.75)
    c.draw(circle(width * 0.8, 82, 46), glow(rgb("ffe9b8", 0.35), rgb("ffe9b8", 0), width * 0.8, 82, 46))
    c.draw(circle(width * 0.8, 82, 15), rgb("fff3d2"))
    c.draw(hills(height * 0.66, (93, 13, 0.4), (41, 4, 2)), down(rgb("6a4560"), rgb("7d5062"), height * 0.5, height))
    c.draw(hills(height * 0.80, (120, 9, 3.4), (37, 2, 0)), down(rgb("46304a"), rgb("4f364c"), height * 0.6, height))
    places = [(0.08, 44), (0.14, 34), (0.30, 40), (0.37, 52), (0.44, 36), (0.61, 46), (0.68, 34), (0.90, 50)]
    c.draw(both(*[house(width * x, height - 16, size) for x, size in places]), rgb("2b1f31"))
    c.draw(both(*[box(width * x + side * size * 0.22 - 3, height - 16 - size * 0.32, width * x + side * size * 0.22 + 3,
                      height - 16 - size * 0.32 + 8, 1) for x, size in places for side in (-1, 1)]), amber_light)
    c.draw(hills(height - 9, (70, 2.5, 1)), rgb("1f1725"))
    Rope(18, 12, 283, 0, 70.7, 0, 0.62).draw(c, everywhere)
    Rope(-6, 26, 424, 0, 70.7, 35.3, 1).draw(c, everywhere)
    c.draw(common(everywhere, rim(everywhere, 1.2)), trim, 0.7)


sign_pictures = [("festival", 48, 48, None, sign)]
night_pictures = [("png_2011", 848, 168, None, night_of_lanterns)]

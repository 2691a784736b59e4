"""What lies below and above the icon of a thing: grounds by quality, frames, and the marks in its corners."""
import numpy as np

from drawing.canvas import down, rgb
from drawing.shapes import both, box, circle, common, grown, polygon, rim, star, without
from windows.style import *

# As names of things are written, from quality 0 to 5.
qualities = ("f0e6dc", "46a0ff", "d060f0", "ff9d00", "f0402e", "f0402e")


def quality(index):
    """A rim that shines inwards. It leaves the middle free, since it may also lie over the icon."""
    color, strength, reach = rgb(qualities[index]), 0.24 if index == 0 else 0.62, 19

    def draw(c):
        shape = box(1, 1, 55, 55, 7)
        c.draw(shape, lambda x, y: (*color[:3], strength * np.maximum(0, 1 + shape(x, y) / reach) ** 1.8))
        c.draw(rim(shape, 1.9), color, 0.4 if index == 0 else 0.95)
    return draw


def frame(light):
    def draw(c):
        shape = box(0.5, 0.5, 55.5, 55.5, 7.5)
        c.draw(rim(shape, 0.9), shadow, 0.85)
        c.draw(rim(shape, 0.8, 0.9), trim, light)
    return draw


def closed(c):
    """A slot that has to be opened first."""
    middle = 40
    shape = box(1, 1, 79, 79, 9)
    c.draw(shape, down(rgb("17110f"), rgb("211a1d"), 1, 79))
    c.draw(rim(shape, 1.1), trim, 0.22)
    body = without(box(28, 38, 52, 56, 4), both(circle(middle, 45, 2.8), box(38.8, 45, 41.2, 51, 1)))
    shackle = common(without(circle(middle, 36, 9.5), circle(middle, 36, 5.8)), box(0, 0, 80, 38.5))
    c.draw(both(body, shackle, box(30.5, 35, 34.2, 39), box(45.8, 35, 49.5, 39)), trim, 0.55)


def outlined(c, shape, paint, width=1.8):
    c.draw(grown(shape, width), shadow, 0.85)
    c.draw(shape, paint)


def arrow(up, light, color):
    def y(value):
        return value if up else 28 - value

    def draw(c):
        shape = grown(polygon((14, y(4)), (23, y(13.5)), (17.6, y(13.5)), (17.6, y(23)), (10.4, y(23)), (10.4, y(13.5)),
                              (5, y(13.5))), 0.9)
        outlined(c, shape, down(rgb(light), rgb(color), 4, 24))
    return draw


def gold_star(c):
    outlined(c, grown(star(9, 9.6, 6, 2.9), 0.6), down(amber_light, amber, 3, 15), 1.3)


def plate(light, color):
    """Stands under one word."""
    def draw(c):
        shape = box(1, 1, 31, 23, 5)
        c.draw(shape, down(rgb(light), rgb(color), 1, 23), 0.94)
        c.draw(rim(shape, 0.9), rgb("ffffff"), 0.3)
    return draw


def bound(c):
    """Two links of a chain."""
    def link(x, y):
        return rim(box(x - 5, y - 3.4, x + 5, y + 3.4, 3.4), 2)
    outlined(c, both(link(8, 10), link(14, 10)), down(parchment, trim, 6, 14), 1.5)


def crown(c):
    shape = grown(polygon((3.5, 7), (8.5, 11), (13, 3.5), (17.5, 11), (22.5, 7), (20.5, 18), (5.5, 18)), 0.7)
    outlined(c, shape, down(amber_light, amber, 4, 18), 1.5)
    c.draw(circle(13, 14, 2), red)


pictures = [(f"QualityBack{i}", 56, 56, (20, 20, 20, 20), quality(i)) for i in range(len(qualities))] + [
    ("itembg_gray", 56, 56, (10, 10, 10, 10), frame(0.34)),
    ("goods-item-bg2", 56, 56, (10, 10, 10, 10), frame(0.34)),  # that of trades
    ("itembg_normal", 56, 56, (10, 10, 10, 10), frame(0)),
    ("Lock1", 80, 80, None, closed),
    ("cpts", 28, 28, None, arrow(True, "d3f08d", "5da63a")),
    ("cpxj", 28, 28, None, arrow(False, "ff9a7d", "c23a30")),
    ("star1", 18, 18, None, gold_star),
    ("full-bg", 32, 24, (8, 8, 8, 8), plate("5f9440", "3c6a2b")),
    ("ing_bg", 32, 24, (8, 8, 8, 8), plate("b97a30", "8a5320")),
    ("bound", 22, 20, None, bound),
    ("tyrant", 26, 22, None, crown),
]

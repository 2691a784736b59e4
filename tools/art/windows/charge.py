"""Where players buy for real money: the flourish beside a gift's name."""
from drawing.canvas import down, rgb
from drawing.shapes import both, circle, curve, grown, line, polygon
from windows.style import *


def flourish(c):
    """A branch that thins out away from the name, which stands at its right."""
    stem = both(line(*curve((6, 15), (46, 6), (82, 12)), width=2))
    leaves = [polygon((x, y), (x + 9, y - 6), (x + 17, y - 4), (x + 8, y + 1)) for x, y in ((28, 10), (46, 9.4), (64, 10))]
    leaves += [polygon((x, y), (x + 8, y + 6), (x + 16, y + 5), (x + 9, y)) for x, y in ((36, 10.5), (54, 10), )]
    shape = both(stem, *leaves, circle(87, 12, 3.4))
    c.draw(grown(shape, 1.2), rgb("1b1112"), 0.7)
    c.draw(shape, down(amber_light, amber, 4, 19))


pictures = [("png_4144", 96, 24, None, flourish)]

"""The guild's sign."""
from drawing.canvas import down, rgb
from drawing.shapes import box, circle, ellipse, grown, polygon, star
from windows.style import *

edge = rgb("1b1112")


def sign(c):
    """A banner on its pole, with a star."""
    c.draw(ellipse(24, 44, 12, 2.6), shadow, 0.5, soft=2.4)
    pole, beam = box(22.4, 4, 25.6, 44, 1), box(7, 7, 41, 10.4, 1.6)
    cloth = polygon((10, 9), (38, 9), (38, 38), (24, 31), (10, 38))
    for shape in (pole, beam, cloth):
        c.draw(grown(shape, 1.6), edge)
    c.draw(pole, down(wood_light, wood_dark, 4, 44))
    c.draw(cloth, down(red_light, red, 9, 38))
    c.draw(polygon((10, 34.6), (24, 27.6), (38, 34.6), (38, 38), (24, 31), (10, 38)), down(amber_light, amber_dark, 28, 38))
    c.draw(beam, down(amber_light, amber_dark, 7, 10.4))
    for x in (7, 41):
        c.draw(circle(x, 8.7, 2.8), edge)
        c.draw(circle(x, 8.7, 1.9), amber)
    c.draw(star(24, 20, 8.6, 3.4), edge)
    c.draw(star(24, 20, 7, 2.8), down(amber_light, amber, 13, 27))


pictures = [("Title_Guild", 48, 48, None, sign)]

"""The mall's sign."""
from drawing.canvas import down, rgb
from drawing.shapes import both, box, circle, common, ellipse, grown, polygon
from windows.style import *

edge = rgb("1b1112")


def sign(c):
    """A stall with a striped awning."""
    c.draw(ellipse(24, 43, 18, 3), shadow, 0.5, soft=2.4)
    posts, counter = both(box(9, 16, 12, 42), box(36, 16, 39, 42)), box(6, 29, 42, 42, 2)
    c.draw(grown(both(posts, counter), 1.6), edge)
    c.draw(posts, down(wood_light, wood_dark, 16, 42))
    c.draw(counter, down(wood_light, wood_dark, 29, 42))
    c.draw(box(6, 29, 42, 32, 1), down(amber_light, amber, 29, 32))
    c.draw(circle(18, 26, 4.2), edge)
    c.draw(circle(18, 26, 3), down(red_light, red, 22, 30))
    c.draw(circle(29, 25.4, 4.8), edge)
    c.draw(circle(29, 25.4, 3.6), down(amber_light, amber_dark, 21, 30))
    stripes = [polygon((9 + 30 * i / 5, 5), (9 + 30 * (i + 1) / 5, 5), (4 + 8 * (i + 1), 17), (4 + 8 * i, 17))
               for i in range(5)]
    scallops = [common(circle(8 + 8 * i, 17, 4), box(0, 17, 48, 24)) for i in range(5)]
    c.draw(grown(both(*stripes, *scallops), 1.6), edge)
    for i, (stripe, scallop) in enumerate(zip(stripes, scallops)):
        light, dark = (red_light, red) if i % 2 == 0 else (rgb("fff3dc"), rgb("d9bf94"))
        c.draw(both(stripe, scallop), down(light, dark, 5, 21))


pictures = [("title_shangc", 48, 48, None, sign)]

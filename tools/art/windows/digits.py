"""The digits of flying numbers, d0 to d9: bright with a dark rim, so that they can be given any colour and stand out
from everything. All are equally wide and stand on the lower edge."""
from drawing.canvas import down, rgb
from drawing.shapes import arc, both, box, curve, grown, line, rim
from windows.style import *

width, height = 22, 30
stroke = 4.4


def pen(*points):
    return line(*points, width=stroke)


shapes = [
    rim(box(3.6, 3.4, 18.4, 26.6, 7.4), stroke),
    pen((7, 9.4), (12.4, 5.6), (12.4, 24.4)),
    pen(*curve((5.8, 9.6), (6.4, 5.6), (11, 5.6)), *curve((11, 5.6), (16.2, 5.6), (16.2, 10.4)),
        *curve((16.2, 10.4), (16.2, 14), (5.8, 24.4)), (16.6, 24.4)),
    pen((6, 5.6), (15.8, 5.6), *curve((10.6, 13), (16.2, 13.2), (16.2, 18.6)),
        *curve((16.2, 18.6), (16.2, 24.4), (10.4, 24.4)), *curve((10.4, 24.4), (6.6, 24.4), (5.6, 21.4))),
    pen((14.2, 24.4), (14.2, 5.6), (5, 18.8), (17.6, 18.8)),
    pen((15.6, 5.6), (7.2, 5.6), *curve((6.6, 13.4), (16.2, 10.4), (16.2, 18)),
        *curve((16.2, 18), (16.2, 24.4), (10.2, 24.4)), *curve((10.2, 24.4), (6.6, 24.4), (5.6, 21.6))),
    both(arc(11, 18.6, 5.8, 0, 360, stroke), pen(*curve((13.8, 5.6), (6.6, 9), (5.3, 17.6)))),
    pen((5.6, 5.6), (16.4, 5.6), (9.4, 24.4)),
    both(arc(11, 9.8, 4.3, 0, 360, stroke), arc(11, 19.2, 5.3, 0, 360, stroke)),
    both(arc(11, 11.4, 5.8, 0, 360, stroke), pen(*curve((8.2, 24.4), (15.4, 21), (16.7, 12.4)))),
]


def digit(number):
    def draw(c):
        c.draw(grown(shapes[number], 1.3), rgb("1c0d08"), 0.5, soft=1.2)
        c.draw(grown(shapes[number], 1.5), rgb("2a130b"))
        c.draw(shapes[number], down(rgb("ffffff"), rgb("e9ddcf"), 8, 26))
    return draw


pictures = [(f"d{number}", width, height, None, digit(number)) for number in range(10)]

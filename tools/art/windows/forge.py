"""What the forge shows besides things: the two rings that turn behind a piece, and the gems in the marks of its sockets."""
from drawing.canvas import blend, down, glow, rgb
from drawing.shapes import both, box, circle, common, polygon, rim, star, turned
from windows.style import *

size = 240
middle = size / 2


def ring(radius, width, marks, mark):
    """Bronze, with marks all around, so that one sees it turn."""
    def draw(c):
        outer = circle(middle, middle, radius)
        c.draw(rim(outer, width), down(rgb("8a6238"), rgb("4a2f1e"), 10, 230))
        for inset in (0, width - 1.4):
            c.draw(rim(outer, 1.4, inset), amber_light, 0.55)
        for i in range(marks):
            big = i % 3 == 0
            c.draw(turned(mark(middle, middle - radius + width / 2, width * (0.36 if big else 0.2)), 360 / marks * i,
                          middle, middle), amber_light if big else trim, 1 if big else 0.6)
    return draw


def diamond(x, y, r):
    return polygon((x, y - r), (x + r, y), (x, y + r), (x - r, y))


def ray(x, y, r):
    return star(x, y, r * 1.25, r * 0.5, 4)


def gem(light, main, dark):
    def draw(c):
        stone = polygon((9, 5), (23, 5), (29, 13), (16, 28), (3, 13))
        c.draw(stone, shadow, 0.7, soft=1.5)
        c.draw(stone, down(main, dark, 5, 28))
        c.draw(polygon((9, 5), (23, 5), (21, 13), (11, 13)), light)
        c.draw(polygon((3, 13), (11, 13), (16, 28)), light, 0.45)
        c.draw(rim(stone, 1.2), dark)
    return draw


def anvil(c):
    """The window's title."""
    body = both(polygon((4, 15), (16, 15), (16, 12), (44, 12), (44, 19), (34, 23), (30, 26), (30, 32), (18, 32), (18, 26),
                        (10, 23)), box(12, 32, 36, 39, 1.5))
    c.draw(body, shadow, 0.6, soft=1.5)
    c.draw(body, down(steel_light, steel_dark, 12, 39))
    c.draw(rim(body, 1.3), rgb("2c3742"))
    c.draw(star(31, 7, 6, 1.8, 4), glow(rgb("ffffff"), amber, 31, 7, 6))


def stall(c):
    """Where gems are sold."""
    scallops = [common(circle(14 + 13 * i, 30, 6.5), box(0, 30, 80, 40)) for i in range(5)]
    awning = both(*scallops, box(7.5, 14, 72.5, 30, 3))
    c.draw(both(box(12, 28, 16, 68), box(64, 28, 68, 68)), down(rgb("8f5b3a"), rgb("55331d"), 28, 68))
    c.draw(box(9, 50, 71, 70, 3), down(rgb("a9713f"), rgb("5f3a20"), 50, 70))
    c.draw(rim(box(9, 50, 71, 70, 3), 1.4), trim, 0.6)
    c.draw(awning, shadow, 0.5, soft=2)
    c.draw(awning, lambda x, y: blend(rgb("c23a30"), rgb("f4e4c8"), (x - 7.5) // 13 % 2))
    c.draw(rim(awning, 1.2), rgb("5a1d1a"), 0.7)
    stone = polygon((32, 39), (48, 39), (53, 45), (40, 56), (27, 45))
    c.draw(stone, shadow, 0.6, soft=2)
    c.draw(stone, glow(rgb("ffffff"), red, 37, 42, 13))
    c.draw(rim(stone, 1.2), red_dark)


pictures = [("round1", size, size, None, ring(117, 20, 24, diamond)),
            ("round2", size, size, None, ring(92, 14, 18, ray)),
            ("greenbs", 32, 32, None, gem(green_light, green, green_dark)),
            ("redbs", 32, 32, None, gem(red_light, red, red_dark))]
ways = [("Icon_hdsch", 80, 80, None, stall)]
titles = [("strengthen", 48, 48, None, anvil)]

"""What stands in the Amber Fields."""
import numpy as np

from solids.shapes import ball, box, cut_long_edges, join, rgb, tube, turn
from standing.houses import roofs, tiles
from standing.things import wood, wood_dark


def scarecrow():
    cloth, dark = rgb("c9503f"), rgb("5a3a3a")
    coat = turn([(0.34, 0.75), (0.22, 1.25), (0.2, 1.5), (0.08, 1.62)], [cloth * 0.8, cloth, cloth, cloth], 9, flat=0.7)
    arms = tube([(-0.85, 1.5, 0), (-0.3, 1.46, 0), (0.3, 1.46, 0), (0.85, 1.5, 0)], [0.13, 0.1, 0.1, 0.13], cloth, 7)
    straw = [tube([(s * 0.8, 1.5, 0), (s * (1.05 + 0.03 * i), 1.38 + 0.09 * i, 0.05 * (i - 1))], [0.05, 0.0],
                  rgb("ffe08a"), 4)
             for s in (-1, 1) for i in range(3)]
    head = ball(0, 1.82, 0, (0.23, 0.21, 0.22), rgb("f08a3c"), 1)
    hat = turn([(0.0, 1.92), (0.42, 1.9), (0.43, 1.93), (0.22, 1.98), (0.17, 2.2), (0, 2.26)], dark, 12)
    face = [ball(x, 1.84, -0.2, (0.035, 0.045, 0.03), dark, 0) for x in (-0.08, 0.08)]
    return join(tube([(0, 0, 0), (0, 1.7, 0)], 0.06, wood_dark, 6), coat, arms, head, hat, *straw, *face)


def mill():
    """From the road one sees its foot, from the fields behind it the roof. Its sails throw their shade over both."""
    stone, roof = rgb("e6d6bd"), roofs["coral"]
    tower = turn([(1.75, 0), (1.65, 0.9), (1.5, 2.2), (1.3, 3.8), (1.15, 5.2)], stone, 16)

    def dome(u, v):
        away = 1.5 * (0.05 + 0.95 * v)
        return away * np.cos(u * np.pi), 6.7 - 0.4 * v - 1.2 * v * v, away * np.sin(u * np.pi)
    under = turn([(1.15, 5.1), (1.4, 5.15), (1.1, 5.7), (0.7, 6.2), (0, 6.6)], roof[2] * 0.8, 16)
    parts = [cut_long_edges(tower, 0.9), under, tiles(dome, 6, 16, roof, 1), ball(0, 6.75, 0, 0.14, wood_dark, 1)]
    chance = np.random.default_rng(2)
    for i in range(34):  # stones that stand out of the plaster
        angle, y = chance.uniform(0, 360), chance.uniform(0.1, 4.2)
        block = box(chance.uniform(0.35, 0.6), 0.24, 0.14, rgb("a8927f") * chance.uniform(0.85, 1.1), 0)
        parts.append(block.turned(-6, 0).moved(0, y, 1.66 - y * 0.115).turned(angle))
    sails = []
    for i in range(4):
        arm = [box(0.14, 4.2, 0.12, wood_dark, 0)]
        for y in np.arange(0.9, 4.1, 0.5):
            arm.append(box(1.15, 0.07, 0.07, wood, 0).moved(0.45, y))
        arm.append(box(0.85, 3.2, 0.04, rgb("f3e2c0"), 0).moved(0.5, 0.9))
        sails.append(join(*arm).turned(i * 90 + 28, 2))
    parts.append(join(*sails).moved(0, 5.0, -1.75).turned(135))
    door = join(box(1.05, 2.1, 0.2, rgb("b5673e"), 0), box(1.4, 0.2, 0.34, wood_dark, 0.05).moved(0, 2.05),
                *[box(0.17, 2.15, 0.3, wood_dark, 0.05).moved(s * 0.6) for s in (-1, 1)])
    return join(*parts, door.moved(0, 0, -1.68).turned(38))


def wall(points, seed=0):
    """Loose stones, three rows high."""
    chance = np.random.default_rng(seed)
    parts = []
    for (ax, az), (bx, bz) in zip(points, points[1:]):
        length = np.hypot(bx - ax, bz - az)
        heading = np.degrees(np.arctan2(bx - ax, bz - az)) - 90
        for row in range(3):
            at = -0.15 * (row % 2)
            while at < length:
                size = chance.uniform(0.38, 0.68)
                t = min(at + size / 2, length) / length
                stone = box(size, 0.27, 0.46 - row * 0.06, rgb("a99a94") * chance.uniform(0.84, 1.12), 0.07)
                parts.append(stone.turned(heading + chance.uniform(-7, 7)).moved(ax + (bx - ax) * t, row * 0.22,
                                                                                 az + (bz - az) * t))
                at += size * 0.97
    return join(*parts)

"""What stands in Stonehaven: its guild house, and what a market needs."""
import numpy as np

from solids.shapes import ball, box, cut_long_edges, join, rgb, tube, turn
from standing import houses
from standing.things import iron, wood, wood_dark

wine, gold = rgb("a83c58"), rgb("f2b84b")


def guild_house():
    """A hall with steps, two banners, and golden scales for a sign."""
    hall = houses.house(5.6, 3.9, 2.9, 2.5, "lead", wine, 4, walls=rgb("f6eae6"))
    parts = [hall, *[houses.banner(wine, 0.46, 1.6).moved(x, 2.8, -2.1) for x in (-2.45, -0.24)]]
    for i in range(3):
        step = box(2.5 - 0.3 * i, 0.14, 1.3 - 0.34 * i, houses.granite * (0.92 + 0.04 * i), 0.04)
        parts.append(step.moved(0.67, 0.13 * i, -2.35))
    # The sign hangs clear of the eaves, or the camera never sees it.
    scales = [box(0.08, 0.66, 0.07, gold, 0), box(0.96, 0.08, 0.07, gold, 0).moved(0, 0.52)]
    scales += [ball(x, 0.16, 0, (0.22, 0.09, 0.14), gold, 1) for x in (-0.42, 0.42)]
    scales += [box(0.03, 0.36, 0.03, gold, 0).moved(x, 0.18) for x in (-0.42, 0.42)]
    board = box(1.35, 1.0, 0.1, wine, 0.05).moved(0, -0.14, 0.1)
    parts += [join(board, *scales).moved(2.25, 1.75, -2.85),
              box(0.1, 0.1, 1.2, houses.beam, 0).moved(2.25, 2.65, -2.4)]
    return join(*parts)


def rampart(seed):
    """A piece of the town wall. Its neighbours hide its ends."""
    return houses.rampart(2.0, seed=seed).moved(1.0)


def cart(load=None):
    """Two wheels, its shafts to the south. `load` lies on its floor."""
    parts = [box(1.25, 0.1, 1.9, wood, 0.03).moved(0, 0.62)]
    for side in (-1, 1):
        parts.append(box(0.08, 0.4, 1.9, wood * 1.08, 0.02).moved(side * 0.62, 0.68))
        parts += [box(0.1, 0.56, 0.1, wood_dark, 0.02).moved(side * 0.66, 0.6, z) for z in (-0.9, 0, 0.9)]
        parts.append(tube([(side * 0.5, 0.62, -0.8), (side * 0.46, 0.5, -1.7), (side * 0.4, 0.32, -2.6)], 0.05,
                          wood_dark, 5))
        rim = [(side * 0.78, 0.5 + 0.48 * np.cos(a), 0.1 + 0.48 * np.sin(a)) for a in np.linspace(0, 2 * np.pi, 13)]
        parts.append(tube(rim, 0.065, wood_dark, 5))
        for a in np.arange(3) * np.pi / 3:
            spoke = box(0.06, 0.94, 0.06, wood, 0).moved(0, -0.47).turned(np.degrees(a), 0)
            parts.append(spoke.moved(side * 0.78, 0.5, 0.1))
        parts.append(ball(side * 0.84, 0.5, 0.1, (0.08, 0.12, 0.12), iron, 0))
    parts += [box(1.25, 0.4, 0.08, wood, 0.02).moved(0, 0.68, z) for z in (-0.92, 0.92)]
    if load is not None:
        parts.append(load.moved(0, 0.72))
    return join(*parts)


def bench():
    """One sits on it and looks south."""
    parts = [cut_long_edges(box(1.6, 0.09, 0.45, wood * 1.08, 0.03), 0.9).moved(0, 0.42)]
    parts += [box(0.2, 0.42, 0.4, houses.granite, 0.05).moved(x) for x in (-0.58, 0.58)]
    return join(*parts)


def planter(flowers, seed=0):
    """A stone tub full of flowers."""
    chance = np.random.default_rng(seed)
    parts = [turn([(0.36, 0), (0.42, 0.08), (0.46, 0.42), (0.52, 0.46), (0.52, 0.55), (0.42, 0.55), (0, 0.5)],
                  houses.granite, 10)]
    for i in range(17):
        angle, away = i * 2.4, 0.1 * i ** 0.5
        x, z = away * np.cos(angle), away * np.sin(angle)
        color = rgb("7d9a52") if i % 3 == 1 else flowers * chance.uniform(0.9, 1.08)
        parts.append(ball(x, 0.66 + chance.uniform(-0.03, 0.1) - away * 0.3, z, chance.uniform(0.1, 0.15), color, 0,
                          0.1, i, lift=0.25))
    return join(*parts)


def statue():
    """The founder, who raises a lantern."""
    stone = houses.granite
    parts = [box(1.7, 0.28, 1.7, stone * 0.92, 0.06), box(1.3, 0.9, 1.3, stone, 0.07).moved(0, 0.26),
             box(1.5, 0.16, 1.5, stone * 0.95, 0.05).moved(0, 1.12), box(0.7, 0.36, 0.06, gold, 0.02).moved(0, 0.5, -0.66)]
    bronze = rgb("7fae9c")
    parts += [turn([(0.42, 0), (0.34, 0.35), (0.24, 0.85), (0.3, 1.02), (0.1, 1.16)], bronze, 10, flat=0.8).moved(0, 1.26),
              ball(0, 2.62, -0.02, (0.27, 0.26, 0.26), bronze * 1.08, 1),
              turn([(0.3, 0), (0.26, 0.08), (0.12, 0.36), (0, 0.44)], bronze * 0.88, 10).moved(0, 2.72, 0.02),
              tube([(0.26, 2.2, 0), (0.52, 2.34, -0.1), (0.6, 2.8, -0.16)], [0.11, 0.09, 0.07], bronze, 6),
              tube([(-0.26, 2.2, 0), (-0.42, 1.9, -0.1), (-0.3, 1.66, -0.26)], [0.11, 0.09, 0.07], bronze, 6),
              turn([(0.1, 0), (0.15, 0.05), (0.13, 0.3), (0, 0.4)], rgb("ffd98a"), 6, shine=0.9).moved(0.6, 2.82, -0.16)]
    return join(*parts)


def banner_pole(color):
    """A flag that the camera sees from its broad side when it looks south."""
    pole = tube([(0, 0, 0), (0, 3.5, 0)], [0.08, 0.05], wood_dark, 6)
    return join(pole, box(0.95, 0.08, 0.08, wood_dark, 0).moved(0, 3.2, -0.04),
                houses.banner(color, 0.8, 1.8).moved(0, 3.2, 0.02), ball(0, 3.56, 0, 0.11, gold, 0),
                turn([(0.34, 0), (0.3, 0.16), (0.1, 0.22)], houses.granite, 8))


def bridge():
    """A piece of a low wooden bridge, 2.4 wide. The road runs over it to the east; one walks on the land below it."""
    chance, parts = np.random.default_rng(3), []
    for i in range(6):
        plank = box(0.31, 0.1, 2.5 + chance.uniform(-0.08, 0.12), wood * chance.uniform(0.9, 1.12), 0.025)
        parts.append(plank.turned(chance.uniform(-1.5, 1.5)).moved(0.167 + i / 3, 0.02 + chance.uniform(0, 0.03)))
    for side in (-1, 1):
        parts.append(cut_long_edges(box(2.0, 0.2, 0.2, wood_dark, 0.04), 1.0).moved(1.0, 0, side * 1.3))
        parts += [box(0.16, 0.86, 0.16, wood_dark, 0.04).moved(x, 0, side * 1.3) for x in (0.5, 1.5)]
        parts.append(tube([(0, 0.74, side * 1.3), (1, 0.72, side * 1.3), (2, 0.74, side * 1.3)], 0.065, wood, 5))
    return join(*parts)

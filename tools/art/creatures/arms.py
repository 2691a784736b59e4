"""What players hold: three weapons and three things for the other hand, in four grades that one tells apart from afar:
wood, steel, blue and gold, bone and embers. Each hangs on the same joints as the figure's hands."""
from dataclasses import dataclass

import numpy as np

from creatures.people import gold, held, leather, leather_dark, on, steel, steel_light
from creatures.weapons import bow, pickaxe, shield, staff, sword
from solids.shapes import ball, join, rgb, tube, turn


@dataclass
class Grade:
    size: float
    metal: np.ndarray  # blades, and what holds a stone
    light: np.ndarray  # their edges
    trim: np.ndarray
    stone: np.ndarray


wood, bone, ember = rgb("b98a5a"), rgb("f0e2c4"), rgb("ff7a3c")
grades = [Grade(0.86, wood, wood * 1.25, leather, rgb("a8d08a")), Grade(1.0, steel, steel_light, leather, rgb("7fe6ff")),
          Grade(1.08, rgb("6f8fe0"), rgb("e6efff"), gold, rgb("8fa4ff")), Grade(1.2, bone, ember * 1.2, ember * 0.8, ember)]


def thorns(points, size, color):
    """Stand off a weapon's side: (x, y, to the side, up)."""
    return [tube([(x, y, 0), (x + out, y + up, 0)], [size, 0], color, 4) for x, y, out, up in points]


def swords(grade):
    g = grades[grade - 1]
    shape = sword(1.2 * g.size, 0.19 * g.size, g.trim, (g.metal, g.light))
    more = []
    if grade == 3:
        more = [ball(0, 0.1, 0, (0.07, 0.07, 0.08), g.stone, 0), *thorns([(s * 0.15, 0.1, s * 0.14, 0.14)
                                                                         for s in (-1, 1)], 0.05, g.trim)]
    elif grade == 4:
        more = [ball(0, 0.1, 0, (0.08, 0.08, 0.09), g.stone, 0),
                *thorns([(s * 0.1, y, s * 0.15, 0.12) for s in (-1, 1) for y in (0.3, 0.55, 0.8)], 0.06, bone)]
    return held(join(shape, *more).turned(-16, 2))


def staves(grade):
    g = grades[grade - 1]
    shape = staff(g.stone, g.trim if grade > 1 else wood * 0.7, bone if grade == 4 else rgb("8a5a3a"))
    more = []
    if grade == 3:
        more = [tube([(0.24 * np.sin(a), 1.0 + 0.24 * np.cos(a), 0) for a in np.linspace(0.6, 5.7, 11)],
                     [0.0, *[0.035] * 9, 0.0], gold, 5)]
    elif grade == 4:
        more = [tube([(s * 0.08, 0.8, 0), (s * 0.3, 0.95, 0), (s * 0.3, 1.2, 0), (s * 0.16, 1.4, 0)],
                     [0.05, 0.055, 0.045, 0], bone, 5) for s in (-1, 1)]
    return held(join(shape, *more).scaled(1, g.size, 1).turned(-9, 2).moved(0.1))


def bows(grade):
    g = grades[grade - 1]
    shape = bow(wood * 0.8 if grade == 1 else g.metal, g.trim)
    more = []
    if grade >= 3:  # horns at both ends, or thorns all along
        more = [tube([(0, s * 0.66, -0.18), (0, s * 0.84, -0.1), (0, s * 0.94, 0.08)], [0.045, 0.04, 0], g.trim, 5)
                for s in (-1, 1)]
    if grade == 4:
        more += [tube([(0, y, 0.05 - abs(y) * 0.2), (0, y * 1.2, 0.24 - abs(y) * 0.2)], [0.05, 0], bone, 4)
                 for y in (-0.45, -0.22, 0.22, 0.45)]
    return held(join(shape, *more).scaled(g.size).turned(-15, 0), -1)


def digging_tool():
    return held(pickaxe().turned(-16, 2))


def shields(grade):
    g = grades[grade - 1]
    face = (wood * 0.8, rgb("cf3f3a"), rgb("3f5fc0"), rgb("5a3a4a"))[grade - 1]
    shape = shield(face, g.light if grade < 4 else bone, gold if 1 < grade < 4 else g.trim)
    spikes = [tube([(0.3 * np.sin(a), 0.02, 0.3 * np.cos(a)), (0.47 * np.sin(a), 0.06, 0.47 * np.cos(a))], [0.06, 0],
                   bone, 4) for a in np.arange(7) * 0.9] if grade == 4 else []
    return held(join(shape, *spikes).scaled(g.size).turned(142, 0).turned(-25).moved(-0.05, -0.06, 0.1), -1)


def orbs(grade):
    g = grades[grade - 1]
    ring = [tube([(0.2 * np.sin(a), 0.03 * np.sin(3 * a), 0.2 * np.cos(a)) for a in np.linspace(0, 2 * np.pi, 11)],
                 0.022, g.trim if grade > 1 else wood, 4).turned(t, 2) for t in (25, -35)[:max(1, grade - 1)]]
    shape = join(ball(0, 0, 0, 0.12, g.stone, 1), ball(-0.04, 0.06, 0.05, 0.05, np.ones(3), 0), *ring)
    return held(shape.scaled(g.size).moved(-0.02, 0.2, 0.08), -1)


def quivers(grade):
    g = grades[grade - 1]
    case = turn([(0.07, 0), (0.09, 0.1), (0.09, 0.42), (0.1, 0.5), (0.075, 0.5), (0, 0.45)],
                [g.trim, leather, leather, g.trim, leather_dark, leather_dark], 8)
    arrows = [tube([(x, 0.46, z), (x, 0.54, z), (x, 0.72, z)], [0, 0.035, 0.025], g.stone if grade > 1 else wood * 1.3, 4)
              for x, z in ((-0.035, 0), (0.035, 0.02), (0, -0.03))]
    return on("Body", join(case, *arrows).scaled(g.size).turned(-28, 2).moved(-0.14, 0.72, -0.29))


# In the order of the classes: warrior, mage, archer.
right_hand, left_hand = (swords, staves, bows), (shields, orbs, quivers)

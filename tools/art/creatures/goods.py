"""What lies on the ground after a fight, drawn large enough to be found."""
import numpy as np

from creatures.objects import plant
from creatures.people import gold, on, steel_light
from creatures.weapons import shield, sword
from solids.shapes import ball, box, rgb, tube, turn

cork, paper = rgb("b98a5a"), rgb("f4e2b8")


def lying(*shapes):
    return on("Root", *shapes, skeleton=plant)


def gear():
    """A sword across a shield."""
    blade = sword(1.0, 0.17).turned(90, 0).moved(0, 0.2, -0.42).turned(38)
    return lying(shield(rgb("cf3f3a")).turned(-8, 0).moved(0, 0.06, 0), blade)


def gem():
    """Cut like a diamond, among splinters."""
    red = rgb("ff5a78")
    stone = turn([(0, 0), (0.26, 0.26), (0.17, 0.4), (0, 0.42)], [red * 0.6, red, red * 1.2, np.ones(3)], 7)
    small = [stone.scaled(s).turned(t, 2).moved(x, 0.02, z) for s, t, x, z in ((0.45, 40, 0.3, 0.12), (0.36, -50, -0.3, 0.1))]
    return lying(stone.turned(14, 2).moved(0, 0.03, 0), *small)


def potion():
    """A round flask with a cork."""
    red = rgb("ec4a5a")
    flask = turn([(0, 0), (0.15, 0.01), (0.24, 0.12), (0.24, 0.24), (0.13, 0.36), (0.08, 0.4), (0.08, 0.52), (0.11, 0.54),
                  (0, 0.55)], [red * 0.7, red * 0.8, red, red * 1.1, rgb("ffd0d0"), np.ones(3), np.ones(3), gold, gold], 10)
    return lying(flask, turn([(0.06, 0.52), (0.07, 0.64), (0, 0.65)], cork, 7),
                 ball(-0.1, 0.26, 0.17, (0.04, 0.07, 0.03), np.ones(3), 0))


def scroll():
    """A map, half rolled up, with a red cross."""
    sheet = [box(0.52, 0.03, 0.5, paper, 0.01).moved(0, 0.04, 0)]
    rolls = [tube([(-0.32, 0.09, z), (-0.3, 0.09, z), (0.3, 0.09, z), (0.32, 0.09, z)], [0, 0.085, 0.085, 0], paper * 0.9, 8)
             for z in (-0.27, 0.27)]
    cross = [box(0.05, 0.02, 0.2, rgb("d8433c"), 0).turned(t).moved(0.08, 0.07, 0.03) for t in (45, -45)]
    return lying(*sheet, *rolls, *cross, tube([(0, 0.1, -0.36), (0, 0.17, -0.27), (0, 0.1, -0.18)], 0.02, rgb("d8433c"), 4))


def sack():
    """Whatever else there is, tied up."""
    cloth = rgb("d9b27a")
    bag = turn([(0, 0), (0.2, 0.0), (0.28, 0.12), (0.24, 0.28), (0.08, 0.4), (0.15, 0.5), (0, 0.46)],
               [cloth * 0.7, cloth * 0.75, cloth, cloth * 1.05, cloth * 0.85, cloth * 1.1, cloth * 0.7], 10)
    return lying(bag, turn([(0.08, 0.36), (0.1, 0.39), (0.08, 0.42)], rgb("c9403f"), 8),
                 *[ball(x, 0.05, z, 0.07, steel_light, 0) for x, z in ((0.3, 0.12), (0.22, 0.26))])

"""Weapons: the hand holds them at the origin, they point up."""
import numpy as np

from creatures.people import gold, leather, leather_dark, steel, steel_light
from solids.shapes import Shape, ball, box, facing, join, rgb, tube, turn, unit


def sword(length=1.15, width=0.15, guard=gold, blade=(steel, steel_light)):
    dark, light = blade
    outline = [(-1, 0.12), (-1.0, length * 0.82), (0, length), (1.0, length * 0.82), (1, 0.12)]
    parts = []
    for side in (-1, 1):
        points = [(x * width / 2, y, 0) for x, y in outline] + [(0, 0.12, side * 0.03), (0, length * 0.84, side * 0.03)]
        triangles = [(0, 1, 6), (0, 6, 5), (1, 2, 6), (2, 3, 6), (3, 4, 6), (4, 5, 6)]
        colors = [light, light, np.ones(3), dark, dark, light, light]
        normals = [(x * 0.6, 0, side) for x, *_ in points]
        flat = Shape(points, triangles, colors, unit(np.array(normals, float)))
        flat.triangles = facing(flat.positions, flat.triangles, flat.normals)
        parts.append(flat)
    parts += [box(0.36, 0.07, 0.1, guard, 0.025).moved(y=0.07),
              tube([(0, -0.16, 0), (0, 0.08, 0)], 0.032, leather_dark, 6), ball(0, -0.18, 0, 0.055, guard, 0)]
    return join(*parts)


def shield(color, rim=steel_light, boss=gold):
    """Lies on its back."""
    front = turn([(0.36, 0.0), (0.36, 0.02), (0.3, 0.045), (0.295, 0.03), (0.15, 0.075), (0.14, 0.1), (0, 0.11)],
                 [rim * 0.7, rim, rim, color, color, boss, boss], 12)
    back = turn([(0, 0), (0.36, 0)], leather, 12)
    back.normals[:] = (0, -1, 0)
    back.triangles = facing(back.positions, back.triangles, back.normals)
    return join(front, back)


def staff(crystal=rgb("7fe6ff"), claw=gold, wood=rgb("8a5a3a")):
    pole = tube([(0, -0.62, 0), (0.015, 0.0, 0), (0, 0.78, 0)], [0.03, 0.032, 0.04], wood, 6)
    claws = [tube([(0, 0.74, 0), (c * 0.15, 0.88, s * 0.15), (c * 0.12, 1.06, s * 0.12)], [0.04, 0.035, 0.0], claw, 4)
             for c, s in ((1, 0), (-0.5, 0.87), (-0.5, -0.87))]
    stone = turn([(0, 0.82), (0.1, 0.98), (0.0, 1.22)], [crystal * 0.7, crystal, np.ones(3)], 6)
    return join(pole, *claws, stone)


def bow(wood=rgb("b06a3a"), grip=leather_dark):
    arc = [(0, y, 0.34 * (1 - (y / 0.68) ** 2) - 0.28 + 0.1 * (abs(y) > 0.6)) for y in np.linspace(-0.72, 0.72, 9)]
    limbs = tube(arc, [0.015, 0.03, 0.035, 0.04, 0.045, 0.04, 0.035, 0.03, 0.015], wood, 6)
    string = tube([arc[0], arc[-1]], 0.009, rgb("f6ead0"), 3)
    return join(limbs, string, tube([(0, -0.1, 0.06), (0, 0.1, 0.06)], 0.055, grip, 6))


def pickaxe(wood=rgb("8a5a3a")):
    handle = tube([(0, -0.3, 0), (0, 0.9, 0)], [0.036, 0.03], wood, 6)
    head = tube([(x, 0.86 - 0.6 * x * x, 0) for x in np.linspace(-0.44, 0.44, 7)],
                [0.0, 0.04, 0.055, 0.06, 0.055, 0.04, 0.0], steel, 5)
    return join(handle, head, tube([(0, 0.76, 0), (0, 0.94, 0)], 0.065, leather_dark, 6))

"""What bandits and wanderers have put up in the fields."""
import numpy as np

from solids.shapes import ball, box, facing, grid, join, rgb, tube
from standing.things import stone, wood, wood_dark


def tent(color=rgb("b8563f")):
    """Its open side looks south."""
    pale, parts = rgb("e8d2a8"), []
    for side in (-1, 1):
        rows = [[(side * 1.35 * v, 1.95 - 1.95 * v + 0.16 * v * (1 - v) * -2, z) for z in np.linspace(-1.3, 1.3, 7)]
                for v in np.linspace(0, 1, 4)]
        for out in (1, -1):
            skin = grid(rows, color)
            stripe = (np.arange(len(skin.positions)) % 7) % 2 == 0
            skin.colors[stripe, :3] = pale
            if out < 0:
                skin.colors[:, :3] *= 0.45
                skin.positions[:, 1] -= 0.04
            skin.normals[:] = np.array((side * 0.8, 0.6, 0)) * out
            skin.triangles = facing(skin.positions, skin.triangles, skin.normals)
            parts.append(skin)
    for z in (-1.32, 1.32):
        for side in (-1, 1):
            parts.append(tube([(side * 1.45, 0, z), (-side * 0.16, 2.2, z)], 0.05, wood_dark, 5))
    parts += [tube([(0, 1.97, -1.5), (0, 1.97, 1.5)], 0.05, wood, 5), box(1.5, 0.1, 1.7, rgb("7a4a58"), 0.04).moved(0, 0, 0.2)]
    back = grid([[(-1.25, 0, 1.2), (1.25, 0, 1.2)], [(-0.02, 1.9, 1.2), (0.02, 1.9, 1.2)]], color * 0.8)
    for out in (-1, 1):
        skin = back.copy()
        skin.normals[:] = (0, 0.1, out)
        skin.triangles = facing(skin.positions, skin.triangles, skin.normals)
        parts.append(skin)
    return join(*parts)


def palisade(seed=0):
    """A piece of a fence of pointed trunks."""
    chance, parts = np.random.default_rng(seed), []
    for i in range(6):
        height = chance.uniform(1.35, 1.75)
        x = 0.17 + i / 3
        parts.append(tube([(x, 0, 0), (x + chance.uniform(-0.03, 0.03), height - 0.32, 0), (x, height, 0)],
                          [0.17, 0.155, 0.0], [wood_dark, wood * chance.uniform(0.85, 1.08), rgb("e0b98a")], 6))
    parts.append(tube([(0, 0.9, -0.15), (2, 0.9, -0.15)], 0.06, wood_dark, 5))
    return join(*parts)


def log():
    """One sits on it beside a fire."""
    cut = rgb("e0b98a")
    trunk = tube([(-0.86, 0.2, 0), (-0.855, 0.2, 0), (-0.84, 0.2, 0), (0.84, 0.21, 0.05), (0.855, 0.2, 0.05),
                  (0.86, 0.2, 0.05)], [0.0, 0.17, 0.21, 0.2, 0.16, 0.0], [cut, cut, wood_dark * 1.1, wood_dark, cut, cut], 8)
    return join(trunk, tube([(0.2, 0.3, 0), (0.3, 0.52, -0.1)], [0.07, 0.05], wood_dark, 5))


def stump():
    cut = rgb("e6c090")
    parts = [tube([(0, -0.05, 0), (0, 0.16, 0), (0, 0.48, 0), (0, 0.5, 0), (0, 0.51, 0)], [0.42, 0.29, 0.27, 0.22, 0.0],
                  [wood_dark, wood_dark * 1.1, wood_dark * 1.15, cut, cut], 9)]
    for a in (0.4, 2.3, 4.4):
        parts.append(tube([(0, 0.2, 0), (0.5 * np.cos(a), 0.02, 0.5 * np.sin(a))], [0.14, 0.04], wood_dark, 5))
    return join(*parts)


def sheaf():
    """Cut grain, tied in the middle."""
    parts, straw, ears = [], rgb("c9963e"), rgb("f6dc84")
    for i in range(16):
        a = i * 2.4
        r = 0.07 * i ** 0.5
        foot, top = np.array([np.cos(a), 0, np.sin(a)]) * r * 1.3, np.array([np.cos(a), 0, np.sin(a)]) * r * 1.7
        parts.append(tube([foot, foot * 0.5 + (0, 0.42, 0), top + (0, 0.8, 0), top * 1.3 + (0, 1.05, 0)],
                          [0.06, 0.05, 0.08, 0.0], [straw, straw, ears, ears * 1.03], 4))
    return join(*parts, tube([(0.2 * np.cos(a), 0.42, 0.2 * np.sin(a)) for a in np.linspace(0, 6.283, 9)], 0.04,
                             rgb("a8503a"), 4))


def reeds(seed=0):
    """With brown heads, for banks."""
    chance, parts = np.random.default_rng(seed), []
    for i in range(9):
        x, z = chance.uniform(-0.35, 0.35, 2)
        lean, height = chance.uniform(-0.25, 0.25, 2), chance.uniform(0.7, 1.25)
        parts.append(tube([(x, 0, z), (x + lean[0] * 0.4, height * 0.6, z + lean[1] * 0.4),
                           (x + lean[0], height, z + lean[1])], [0.05, 0.04, 0.0],
                          [rgb("5f8440"), rgb("8fa84a"), rgb("c3c468")], 3, lift=0.2))
        if i % 3 == 0:
            parts.append(tube([(x, height * 0.8, z), (x, height * 0.84, z), (x, height + 0.1, z), (x, height + 0.14, z)],
                              [0.0, 0.06, 0.06, 0.0], rgb("8a5434"), 5))
    return join(*parts)


def milestone():
    return join(box(0.46, 0.95, 0.3, stone * 1.08, 0.08, 0.86), box(0.26, 0.26, 0.05, rgb("c9603f"), 0.02).turned(45, 2)
                .moved(0, 0.52, -0.13), ball(0, 0.02, 0, (0.4, 0.12, 0.32), stone * 0.85, 1, 0.12))

"""What stands in the old quarry, where the stones of the crypt were cut and people who know what they did now cut more."""
import numpy as np

from solids.shapes import ball, box, cut_long_edges, join, mix, rgb, tube
from standing.things import iron, stone, wood, wood_dark

rope = rgb("d8bf94")


def rock(seed=0, width=2.2, height=1.7, color=stone, moss=None):
    """A boulder of a few flat faces."""
    chance, parts = np.random.default_rng(seed), []
    for i in range(3):
        size = np.array([width * 0.5, height * (0.72 if i else 1.0), width * 0.45]) * chance.uniform(0.72, 1.0, 3)
        x, z = (0, 0) if i == 0 else chance.uniform(-0.42, 0.42, 2) * width
        lump = ball(x, size[1] * 0.25, z, size, color * chance.uniform(0.9, 1.06), 1, 0.11, seed * 7 + i)
        if moss is not None:
            lump.colors[:, :3] = mix(lump.colors[:, :3], moss, np.clip(lump.normals[:, 1] * 2 - 1, 0, 1))
        parts.append(lump.shaded(0, height * 0.6, 0.75))
    return join(*parts)


def block(size=(1.3, 0.8, 0.9), seed=0, color=stone):
    """Cut stone, ready to leave."""
    return box(*size, color * np.random.default_rng(seed).uniform(0.92, 1.08), 0.06)


def stack(color=stone):
    return join(block(seed=1, color=color).moved(-0.72, 0, 0.05), block(seed=2, color=color).turned(4).moved(0.72, 0, -0.04),
                block(seed=3, color=color).turned(-9).moved(0.1, 0.8), block((0.6, 0.45, 0.6), 4, color).turned(25)
                .moved(-0.2, 0, -0.95))


def crane():
    """Lifts a block on a rope, over the south."""
    parts = [box(0.34, 0.2, 2.6, wood_dark, 0.05), box(2.6, 0.2, 0.34, wood_dark, 0.05).moved(0, 0.04),
             tube([(0, 0, 0), (0, 3.6, 0)], [0.17, 0.13], wood, 7),
             tube([(0, 1.0, 0), (0, 3.2, -1.5), (0, 3.9, -2.3)], [0.13, 0.11, 0.08], wood, 6)]
    parts += [tube([(x, 0.15, z), (0, 1.4, 0)], 0.07, wood_dark, 5) for x, z in ((1.1, 0), (-1.1, 0), (0, 1.1), (0, -1.1))]
    parts += [tube([(0, 3.6, 0), (0, 3.9, -2.3)], 0.025, rope, 4), tube([(0, 3.9, -2.3), (0, 1.9, -2.3)], 0.025, rope, 4)]
    parts += [tube([(0, 1.9, -2.3), (x, 1.45, -2.3)], 0.022, rope, 4) for x in (-0.4, 0.4)]
    wheel = [(0.22, 0.95 + 0.45 * np.cos(a), 0.45 * np.sin(a)) for a in np.linspace(0, 2 * np.pi, 11)]
    parts.append(tube(wheel, 0.05, wood_dark, 5))
    parts += [box(0.06, 0.9, 0.06, wood, 0).moved(0, -0.45).turned(a, 0).moved(0.22, 0.95) for a in (0, 60, 120)]
    return join(*parts, block((1.0, 0.6, 0.7), 5).turned(14).moved(0, 0.86, -2.3))


def cage():
    """A cell of iron bars under a wooden lid, its door to the south."""
    parts = [box(2.2, 0.16, 2.2, wood_dark, 0.04)]
    for t in np.linspace(-1, 1, 7):
        for x, z in ((t, -1), (t, 1), (-1, t), (1, t)):
            parts.append(box(0.07, 2.0, 0.07, iron * 1.25, 0).moved(x, 0.14, z))
    for y in (0.2, 1.1, 2.05):
        for side in (-1, 1):
            parts += [box(2.1, 0.1, 0.1, iron, 0).moved(0, y, side), box(0.1, 0.1, 2.1, iron, 0).moved(side, y)]
    parts += [box(0.3, 0.34, 0.14, rgb("e0a040"), 0.04).moved(0.5, 0.98, -1.05)]
    for i in range(4):  # a few planks against the rain; the camera looks in between them
        parts.append(box(0.3, 0.07, 2.4, wood * (0.95 + 0.06 * (i % 2)), 0.02).moved(-0.9 + i * 0.6, 2.14))
    return join(*parts)


def truck():
    """Stones on four small wheels."""
    parts = [box(1.0, 0.12, 1.5, wood_dark, 0.03).moved(0, 0.32), box(1.1, 0.55, 1.6, iron * 1.3, 0.06, 1.16).moved(0, 0.42)]
    for x in (-0.5, 0.5):
        for z in (-0.5, 0.5):
            ring = [(x, 0.22 + 0.17 * np.cos(a), z + 0.17 * np.sin(a)) for a in np.linspace(0, 2 * np.pi, 9)]
            parts.append(tube(ring, 0.06, iron, 5))
    chance = np.random.default_rng(2)
    for i in range(11):
        x, z = chance.uniform(-0.4, 0.4), chance.uniform(-0.62, 0.62)
        parts.append(ball(x, 1.0, z, chance.uniform(0.18, 0.28, 3), stone * chance.uniform(0.85, 1.12), 0, 0.14, i))
    return join(*parts)


def rails():
    """A piece of a way for trucks to the east."""
    parts = [box(0.2, 0.07, 1.3, wood_dark, 0.02).moved(x) for x in (0.33, 1.0, 1.67)]
    return join(*parts, *[box(2.0, 0.07, 0.08, iron * 1.35, 0).moved(1.0, 0.07, z) for z in (-0.42, 0.42)])


def pickaxe():
    """Stuck in the ground."""
    handle = tube([(0, 0.1, 0), (0.05, 1.0, 0)], 0.04, wood, 5)
    head = tube([(-0.4, 0.02, 0), (0, 0.16, 0), (0.4, 0.02, 0)], [0.0, 0.06, 0.0], iron * 1.5, 5)
    return join(handle, head).turned(12, 0)


def cliff(height, seed=0, color=stone):
    """A piece of a cut rock face: steps of stone, higher towards the north."""
    chance, parts = np.random.default_rng(seed), []
    for row, z in enumerate((0.0, 0.9, 1.8)):
        at, top = -0.1 * row, height * (0.42 + 0.29 * row)
        while at < 1.95:
            wide = chance.uniform(0.7, 1.3)
            end = min(at + wide, 2.12)
            face = box(max(end - at, 0.25), top * chance.uniform(0.86, 1.08), 1.3, color * chance.uniform(0.85, 1.05), 0.12,
                       0.94)
            parts.append(cut_long_edges(face, 1.3).turned(chance.uniform(-4, 4)).moved((at + end) / 2, 0, z))
            at += wide
    return join(*parts)

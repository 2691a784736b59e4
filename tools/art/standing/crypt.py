"""What lies in the Sunken Crypt: pillars and coffins of wet blue stone, fires, and crystals that shine by themselves."""
import numpy as np

from creatures.weapons import sword
from solids.shapes import Shape, ball, box, cut_long_edges, join, rgb, tube, turn, unit
from standing.things import iron, to_camera

slab, slab_dark = rgb("7482a0"), rgb("4f5a7c")
bronze, bone, teal = rgb("c08a48"), rgb("ece0c4"), rgb("58e6d8")
flame, flame_heart = rgb("ff9a3c"), rgb("fff0b0")


def pillar(height=4.0, broken=False, seed=0):
    chance = np.random.default_rng(seed)
    parts = [box(1.3, 0.3, 1.3, slab, 0.07), box(1.08, 0.2, 1.08, slab * 1.05, 0.06).moved(0, 0.3)]
    y, drums = 0.5, int(height / 0.62)
    for i in range(drums):
        ring = turn([(0.4, 0), (0.44, 0.05), (0.44, 0.55), (0.4, 0.6)], slab * chance.uniform(0.88, 1.08), 10)
        parts.append(ring.turned(chance.uniform(0, 36)).moved(chance.uniform(-0.02, 0.02), y,
                                                              chance.uniform(-0.02, 0.02)))
        y += 0.6
    if broken:
        parts.append(ball(0, y - 0.03, 0, (0.42, 0.16, 0.42), slab * 0.85, 1, 0.16, seed))
    else:
        parts += [box(1.05, 0.25, 1.05, slab, 0.06).moved(0, y), box(1.3, 0.3, 1.3, slab, 0.07).moved(0, y + 0.25)]
    return join(*parts)


def drum():
    """A piece of a fallen pillar."""
    return turn([(0.0, 0.0), (0.44, 0.02), (0.44, 0.58), (0.0, 0.6)], slab, 10).turned(90, 0).moved(0, 0.42, -0.3)


def coffin(open_lid=False):
    parts = [box(1.25, 0.75, 2.3, slab, 0.07), box(1.45, 0.18, 2.5, slab * 0.9, 0.05)]
    for z in (-0.75, 0, 0.75):
        for side in (-1, 1):
            parts.append(box(0.08, 0.42, 0.5, bronze * 0.9, 0).moved(side * 0.62, 0.2, z))
    lid = join(box(1.42, 0.2, 2.46, slab * 1.1, 0.07), box(1.05, 0.12, 2.05, slab * 1.15, 0.05).moved(0, 0.18),
               box(0.5, 0.07, 0.5, bronze, 0.02).turned(45).moved(0, 0.28),
               box(0.2, 0.07, 0.2, teal, 0, shine=0.8).turned(45).moved(0, 0.31),
               *[box(0.1, 0.06, 0.5, bronze, 0).moved(0, 0.28, z) for z in (-0.7, 0.7)])
    if open_lid:
        parts.append(box(1.0, 0.04, 2.0, rgb("1c1a34"), 0).moved(0, 0.74))
        parts.append(lid.turned(16).turned(-9, 2).moved(0.5, 0.8, 0.12))
    else:
        parts.append(lid.moved(0, 0.75))
    return join(*parts)


def steps(width=5.0, deep=4.0, count=3):
    """A low stage; each step is 0.22 high."""
    return join(*[cut_long_edges(box(width - 0.8 * i, 0.24, deep - 0.64 * i, slab * (1.02 + 0.03 * i), 0.05), 1.2)
                  .moved(0, 0.22 * i) for i in range(count)])


def tomb():
    """Somebody important rests on three steps."""
    return join(steps(), coffin().turned(90).moved(0, 0.66))


def throne():
    """Where Vhal sits when nobody comes. Looks south."""
    parts = [steps(6.4, 5.2, 3), box(1.9, 0.75, 1.5, slab_dark * 1.2, 0.07).moved(0, 0.66, 0.4),
             box(1.5, 0.12, 1.2, rgb("7a3a5c"), 0.05).moved(0, 1.4, 0.3),
             box(2.1, 2.9, 0.42, slab, 0.08, 0.84).moved(0, 0.66, 1.2)]
    for side in (-1, 1):
        parts += [box(0.36, 0.62, 1.4, slab * 1.08, 0.07).moved(side * 0.95, 1.35, 0.4),
                  ball(side * 0.95, 2.08, -0.22, 0.2, bronze, 1),
                  turn([(0.22, 0), (0.16, 0.7), (0, 1.3)], [slab, slab * 1.1, bronze], 5).moved(side * 0.9, 3.4, 1.2)]
        horn = [(side * 0.2, 3.6, 1.1), (side * 0.75, 3.95, 1.0), (side * 0.95, 4.5, 0.8)]
        parts.append(tube(horn, [0.2, 0.14, 0.0], bone, 7))
    parts.append(ball(0, 3.5, 1.05, (0.36, 0.4, 0.3), bone, 1))
    parts += [ball(side * 0.14, 3.5, 0.78, 0.09, teal, 0, shine=1.0) for side in (-1, 1)]
    parts.append(box(0.5, 0.9, 0.08, bronze, 0.03).turned(45, 2).moved(0, 2.4, 0.95))
    return join(*parts)


def brazier():
    parts = [tube([(np.cos(a) * 0.42, 0, np.sin(a) * 0.42), (np.cos(a) * 0.12, 0.5, np.sin(a) * 0.12),
                   (np.cos(a) * 0.3, 0.95, np.sin(a) * 0.3)], 0.045, iron, 5) for a in (0.5, 2.6, 4.7)]
    parts.append(turn([(0.1, 0.62), (0.36, 0.78), (0.46, 1.0), (0.4, 1.0), (0, 0.9)], rgb("7a4a3a"), 12))
    return join(*parts, fire(0.92))


def fire(y, size=1.0):
    chance, parts = np.random.default_rng(1), []
    for i in range(6):
        a, r, h = i * 1.05, 0.17 * (i > 0) * size, (chance.uniform(0.35, 0.6) + 0.25 * (i == 0)) * size
        x, z = r * np.cos(a), r * np.sin(a)
        parts.append(tube([(x, y, z), (x * 1.2, y + h * 0.4, z * 1.2), (x * 0.5, y + h, z * 0.5)],
                          [0.1 * size, 0.13 * size, 0], [flame_heart, flame, rgb("ff6a2c")], 6, shine=1.0))
    return join(*parts)


def campfire():
    logs = [tube([(0.62 * np.cos(a), 0.06, 0.62 * np.sin(a)), (0, 0.24, 0)], 0.085, rgb("6f4a38"), 6)
            for a in np.arange(5) * 1.257]
    ring = [ball(0.78 * np.cos(a), 0.07, 0.78 * np.sin(a), (0.2, 0.15, 0.17), rgb("a59c98"), 0, 0.12, i)
            for i, a in enumerate(np.arange(8) * 0.785)]
    return join(*logs, *ring, fire(0.12, 1.2))


def candles(seed=0):
    chance = np.random.default_rng(seed)
    parts = []
    for _ in range(5):
        x, z = chance.uniform(-0.28, 0.28, 2)
        h = chance.uniform(0.14, 0.42)
        parts.append(turn([(0.085, 0), (0.065, 0.04), (0.06, h), (0, h - 0.01)], bone, 7, shine=0.35).moved(x, 0, z))
        parts.append(tube([(x, h, z), (x, h + 0.06, z), (x, h + 0.17, z)], [0.02, 0.035, 0], flame_heart, 5, shine=1.0))
    return join(*parts)


def crystal(color=teal, seed=0, count=5):
    chance = np.random.default_rng(seed)
    parts = []
    for i in range(count):
        h = 1.0 if i == 0 else chance.uniform(0.35, 0.7)
        shard = turn([(0.1 * h + 0.05, 0), (0.15 * h + 0.04, h * 0.65), (0, h)], [color * 0.55, color, np.ones(3)], 5,
                     shine=0.85)
        parts.append(shard.turned(0 if i == 0 else chance.uniform(18, 38), 2).turned(i * 85).moved(0, -0.05))
    return join(*parts)


def shaft(color=rgb("7ac0e8"), width=3.4, height=9.0, strength=0.24):
    """Light that falls through the roof, as a leaf that faces the camera."""
    side, down = np.array([0.7071, 0, -0.7071]), np.array([-0.25, 0, 0.25])
    positions, colors = [], []
    for t, fade in ((0, 0.0), (0.25, 1.0), (0.7, 0.7), (1, 0.0)):
        for s, edge in ((-1, 0), (-0.45, 1), (0.45, 1), (1, 0)):
            positions.append(side * s * width * (0.75 + 0.25 * t) * 0.5 + (0, height * (1 - t), 0)
                             - down * (1 - t) * height)
            colors.append((*color, strength * fade * edge))
    triangles = []
    for row in range(3):
        for i in range(3):
            a = row * 4 + i
            triangles += [(a, a + 1, a + 4), (a + 1, a + 5, a + 4)]
    return Shape(np.array(positions), triangles, colors, np.tile(to_camera, (16, 1)), shine=1, material="glow")


def skull():
    """Looks south."""
    return join(ball(0, 0.15, 0, (0.16, 0.15, 0.18), bone, 1), box(0.17, 0.1, 0.12, bone * 0.92, 0.02).moved(0, 0, -0.13),
                *[ball(s * 0.065, 0.14, -0.16, 0.045, rgb("2a2036"), 0) for s in (-1, 1)])


def bones(seed=0):
    chance, parts = np.random.default_rng(seed), [skull().turned(30).moved(0.1, 0.05)]
    for i in range(5):
        x, z = chance.uniform(-0.45, 0.45, 2)
        long = np.array([np.cos(i * 1.3), 0, np.sin(i * 1.3)]) * 0.24
        ends = np.array([x, 0.05, z]) - long, np.array([x, 0.07, z]) + long
        parts.append(tube(ends, 0.035, bone * 0.95, 5))
        parts += [ball(*end, 0.06, bone, 0) for end in ends]
    return join(*parts)


def old_sword():
    """What a guard left, stuck in the floor."""
    return sword(1.3, 0.2, bronze).turned(180, 0).moved(0, 1.05).turned(14, 2)


def wall(height, seed=0, ruined=0.0):
    """A piece of wall, its rows of blocks broken off at the top by chance."""
    chance, parts = np.random.default_rng(seed), []
    rows = int(height / 0.5)
    for row in range(rows):
        at = -0.2 * (row % 2)
        while at < 1.95:
            wide = chance.uniform(0.7, 1.05)
            if row == 0 or chance.random() > ruined * row / rows:
                end = min(at + wide, 2.1)
                block = box(max(end - at, 0.2) * 0.985, 0.5, 1.0 + chance.uniform(-0.08, 0.08),
                            slab * chance.uniform(0.78, 1.05), 0.07)
                parts.append(block.moved((at + end) / 2, row * 0.485))
            at += wide
    return join(*parts)


def statue():
    """A hooded guard of stone who leans on his sword. Looks south."""
    parts = [box(1.5, 0.5, 1.5, slab * 0.95, 0.08), box(1.2, 0.2, 1.2, slab * 1.05, 0.05).moved(0, 0.5)]
    robe = turn([(0.52, 0), (0.44, 0.4), (0.36, 1.2), (0.46, 1.55), (0.2, 1.85)], slab * 1.1, 9, flat=0.8)
    hood = turn([(0.22, 0), (0.32, 0.12), (0.3, 0.38), (0.12, 0.6), (0, 0.66)], slab * 1.02, 9)
    parts += [robe.moved(0, 0.7), hood.moved(0, 2.42, 0.02), ball(0, 2.64, -0.2, (0.17, 0.2, 0.14), rgb("232842"), 1)]
    parts += [ball(s * 0.07, 2.67, -0.33, 0.035, teal, 0, shine=1.0) for s in (-1, 1)]
    for s in (-1, 1):
        parts.append(tube([(s * 0.42, 2.2, 0), (s * 0.4, 1.85, -0.3), (0, 1.8, -0.5)], [0.15, 0.13, 0.1], slab * 1.1, 6))
    blade = join(box(0.17, 1.1, 0.07, slab * 1.25, 0.02), box(0.5, 0.1, 0.12, bronze, 0.02).moved(0, 1.1),
                 box(0.08, 0.24, 0.08, bronze, 0).moved(0, 1.2))
    return join(*parts, blade.moved(0, 0.7, -0.54))


def gate():
    """An arch of the drowned, with a cold fire on each side. Looks south."""
    parts = []
    for side in (-1, 1):
        y = 0.0
        for i, (wide, high) in enumerate(((1.2, 0.45), (0.98, 0.6), (0.9, 0.6), (0.94, 0.6))):
            block = box(wide, high, wide, slab * (0.9 + 0.07 * ((i * 2 + side) % 3)), 0.08)
            parts.append(block.turned((i * 37 + side * 11) % 9 - 4).moved(side * 1.95, y))
            y += high - 0.01
        parts.append(turn([(0.16, 0), (0.36, 0.22), (0.32, 0.22), (0, 0.16)], bronze, 9).moved(side * 1.95, y))
        tongues = fire(y + 0.16, 0.9)
        tongues.colors[:, :3] = tongues.colors[:, [2, 1, 0]] * (0.55, 1.05, 1.0) + (0, 0.18, 0)
        parts.append(tongues.moved(side * 1.95))
    parts.append(cut_long_edges(box(4.9, 0.42, 0.7, slab, 0.08), 0.8).moved(0, 1.86))
    parts.append(ball(0, 2.08, -0.42, (0.28, 0.3, 0.2), bone, 1))
    parts += [ball(s * 0.11, 2.1, -0.6, 0.07, teal, 0, shine=1.0) for s in (-1, 1)]
    return join(*parts)


def chain_post():
    """Iron, with a lantern that burns cold."""
    post = tube([(0, 0, 0), (0, 2.0, 0), (0.25, 2.35, 0), (0.55, 2.3, 0)], [0.09, 0.07, 0.06, 0.04], iron * 1.2, 6)
    glass = turn([(0, -0.16), (0.14, -0.14), (0.17, 0.1), (0, 0.1)], rgb("b8fff0"), 6, shine=1.0)
    cap = turn([(0.22, 0.08), (0.18, 0.14), (0.04, 0.27), (0, 0.28)], iron, 6)
    return join(post, join(glass, cap).moved(0.55, 1.98), ball(0, 0.06, 0, (0.3, 0.14, 0.3), slab, 1, 0.1))


def rubble(seed=0):
    chance = np.random.default_rng(seed)
    parts = []
    for i in range(7):
        x, z = chance.uniform(-0.8, 0.8, 2)
        size = chance.uniform(0.16, 0.42) * unit(chance.uniform(0.7, 1.2, 3)) * 1.7
        parts.append(ball(x, size[1] * 0.4, z, size, slab * chance.uniform(0.75, 1.02), 0, 0.16, seed * 10 + i))
    return join(*parts)

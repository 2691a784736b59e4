"""What stands in the painted places at the water: paper lanterns, boats, quays. Their camera looks north."""
import numpy as np

from solids.shapes import ball, box, cut_long_edges, facing, grid, join, mix, rgb, smooth, tube, turn
from standing import houses
from standing.things import cloth, wood, wood_dark

glows = rgb("ff8a4a"), rgb("ff9e38"), rgb("f4607a")
candle, rope_color = rgb("ffd88c"), rgb("4a2c44")
stone = rgb("b7a2b8")


def paper_lantern(color, size=0.3):
    """Hangs from its upper end. Its folds are rings that bulge, lit from inside."""
    profile, paints = [], []
    for i in range(9):
        t = i / 8
        out = size * (0.42 + 0.58 * np.sin(np.pi * (0.06 + 0.88 * t))) * (1 if i % 2 else 0.94)
        profile.append((out, -size * 1.9 + t * size * 1.7))
        paints.append(mix(color, candle, (0.58 - abs(t - 0.45) * 1.1) * (1 if i % 2 else 0.6)))
    body = turn(profile, np.clip(paints, 0, 1), 9, shine=1.0)
    cap = turn([(size * 0.5, 0), (size * 0.44, size * 0.12), (0, size * 0.16)], rope_color, 8).moved(0, -size * 0.24)
    foot = turn([(0, 0), (size * 0.46, 0.01), (size * 0.5, size * 0.12)], rope_color, 8).moved(0, -size * 1.98)
    tail = tube([(0, -size * 1.95, 0), (0, -size * 2.5, 0), (0, -size * 2.9, 0)], [0.015, 0.045, 0.0], color * 0.8, 4,
                shine=0.5)
    return join(body, cap, foot, tail)


def lantern_post(color):
    """Its light hangs at (0.55, 1.75, 0)."""
    return join(tube([(0, 0, 0), (0.03, 1.2, 0), (0, 2.5, 0)], [0.1, 0.08, 0.07], wood_dark, 6),
                tube([(-0.14, 2.38, 0), (0.3, 2.52, 0), (0.62, 2.36, 0)], [0.055, 0.05, 0.03], wood_dark, 5),
                paper_lantern(color, 0.34).moved(0.55, 2.4), ball(0, 0.05, 0, (0.24, 0.13, 0.24), stone, 1, 0.1))


def lantern_rope(length=6.0, count=6, sag=0.35, height=3.0):
    """From x = 0 eastwards, with a pole at each end."""
    t = np.linspace(0, 1, 2 * count + 1)[:, None]
    line = np.hstack([t * length, height - 4 * sag * t * (1 - t), 0 * t])
    parts = [tube(line, 0.02, rope_color, 4)]
    for i, (x, y, z) in enumerate(line[1::2]):
        parts.append(paper_lantern(glows[i % 3], 0.27 * (0.9 + 0.1 * (i % 3))).turned(i * 40).moved(x, y, z))
    parts += [tube([(x, -1.7, 0), (x, 0.3, 0), (x, height + 0.06, 0)], [0.1, 0.08, 0.05], wood_dark, 6)
              for x in (0, length)]
    return join(*parts)


def floating_light(color):
    """A paper box on a little raft, with a flame in it. Before it lies its light on the water."""
    paper = box(0.34, 0.34, 0.34, color, 0.03, 1.12, shine=1.0)
    paper.colors[:, :3] = mix(candle, color, np.clip(paper.positions[:, 1] / 0.34, 0, 1))
    return join(box(0.54, 0.07, 0.54, wood, 0.02), paper.moved(0, 0.05), gleam(color).moved(0, 0.015, -0.15))


def gleam(color, size=0.22, count=11):
    """Light on still water: bows that lie level in the picture and grow thinner towards the camera."""
    chance, parts = np.random.default_rng(6), []
    for i in range(count):
        wide, t = size * (1.1 - i / count) * chance.uniform(0.5, 1.4), np.linspace(-1, 1, 5)[:, None]
        line = np.hstack([t * wide + chance.normal(0, 0.05), 0 * t, 0 * t - 0.17 * i])
        thick = np.array([0, 0, 0.042]) * (1 - t * t)
        bow = grid([line - thick, line + thick], (*mix(color, candle, 0.35), 0.85 * (1 - i / count)), material="water",
                   shine=1)
        bow.normals[:] = (0, 1, 0)
        bow.triangles = facing(bow.positions, bow.triangles, bow.normals)
        parts.append(bow)
    return join(*parts)


def boat(color, length=3.4, width=1.25, roof=None):
    """Floats with its water at y = 0, its bow to the north. A ferry has a roof."""
    ends = np.linspace(-1, 1, 13)
    half, rim = width / 2 * (1 - np.abs(ends) ** 2.6) ** 0.75 + 0.03, 0.34 + 0.42 * np.abs(ends) ** 2.5

    def hull(inset):
        rows = []
        for t, w, y in zip(ends, half, rim):
            w, deep = max(w - inset, 0.01), (0.09 if inset else -0.16) + 0.3 * abs(t) ** 3  # no water inside
            half_up = (y + deep) / 2
            rows.append([(x * w, up, t * length / 2) for x, up in ((-1, y), (-0.82, half_up), (-0.4, deep), (0.4, deep),
                                                                   (0.82, half_up), (1, y))])
        return rows
    outer, inner = grid(hull(0.0), color), grid(hull(0.07), wood * 0.95)
    for skin, sign in ((outer, 1), (inner, -1)):
        out = (skin.positions - (0, 0.45, 0)) * (1, 1, 0.15) * sign
        skin.triangles = facing(skin.positions, skin.triangles, out)
        skin.normals = smooth(skin.positions, skin.triangles)
    parts = [outer, inner]
    for side in (-1, 1):
        parts.append(tube(np.stack([side * half, rim, ends * length / 2], 1), 0.055, color * 1.2, 5))
    for t in (-0.45, 0.1, 0.55):
        bench = box(np.interp(t, ends, half) * 2 - 0.06, 0.07, 0.26, wood * 1.12, 0.02)
        parts.append(bench.moved(0, 0.2, t * length / 2))
    if roof is None:
        for side in (-1, 1):
            parts.append(tube([(side * 0.12, 0.34, -0.9), (side * 0.3, 0.38, 0.7)], [0.03, 0.03], wood_dark, 5))
            parts.append(box(0.16, 0.04, 0.42, wood_dark, 0).moved(side * 0.32, 0.36, 0.85))
    else:
        parts += [tube([(x * 0.5, 0.3, z), (x * 0.5, 1.3, z)], 0.04, wood_dark, 5) for x in (-1, 1)
                  for z in (-0.62, 0.62)]
        rows = [[(x * 0.68, 1.62 - 0.36 * x * x, z * (1 + 0.06 * x * x)) for x in np.linspace(-1, 1, 7)]
                for z in np.linspace(-0.85, 0.85, 6)]
        parts.append(cloth(rows, [roof * (1.0 if i % 2 else 0.88) for i in range(6)], (0, 1.0, 0)))
    return join(*parts)


def quay(seed=0):
    """A piece of wall that holds the land, with the stones along its edge. The water lies to the south."""
    chance = np.random.default_rng(seed)
    parts = [cut_long_edges(box(2.0, 1.6, 0.3, stone * 0.72, 0.03), 0.9).moved(1.0, -1.66, 0.1),
             houses.blocks(2.0, 1.1, 0.12, seed, 0.7, stone * 0.86).moved(1.0, -1.05, 0.1)]
    cut = 1 + chance.uniform(-0.15, 0.15)
    for start, end in ((0, cut), (cut, 2)):
        kerb = box((end - start) * 0.97, 0.24, 0.62, stone * chance.uniform(0.94, 1.1), 0.06)
        parts.append(cut_long_edges(kerb, 0.7).moved((start + end) / 2, -0.13 + chance.uniform(0, 0.03), 0.2))
    return join(*parts)


def steps(width=2.8, count=6):
    """Down into the water, to the south."""
    parts = []
    for i in range(count):
        slab = box(width + 0.03 * (i % 2), 0.9, 0.46, stone * (1.02 - 0.05 * (i % 3)), 0.06)
        parts.append(cut_long_edges(slab, 0.8).moved(0.02 * (i % 2), -0.9 - 0.15 * (i + 1) + 0.1, -0.23 - 0.42 * i))
    for side in (-1, 1):
        for i in range(3):
            block = box(0.5, 1.5, 0.84, stone * (0.9 + 0.05 * i), 0.07)
            parts.append(block.moved(side * (width / 2 + 0.22), -1.42 - 0.2 * i, -0.42 - 0.84 * i))
    return join(*parts)


def jetty(length=4.6, width=1.5):
    """Planks on posts, to the south."""
    chance, parts = np.random.default_rng(4), []
    for z in np.arange(0.14, length, 0.31):
        plank = box(width * chance.uniform(0.95, 1.06), 0.09, 0.28, rgb("b07a62") * chance.uniform(0.85, 1.1), 0.02)
        plank = cut_long_edges(plank, 0.5).turned(chance.uniform(-2, 2))
        parts.append(plank.moved(chance.uniform(-0.04, 0.04), 0.01, -z))
    for z in np.arange(0.9, length + 0.1, 1.7):
        for side in (-1, 1):
            parts.append(tube([(side * width / 2, -1.6, -z), (side * width / 2, 0.28, -z)], [0.12, 0.1], wood_dark, 7))
            parts.append(ball(side * width / 2, 0.28, -z, (0.1, 0.05, 0.1), wood, 0))
    return join(*parts)


def stone_lantern():
    """Stands in gardens. Its light is at (0, 1.05, 0)."""
    body = turn([(0.36, 0), (0.3, 0.14), (0.13, 0.24), (0.12, 0.7), (0.3, 0.82), (0.32, 0.9), (0, 0.9)], stone, 6)
    paper = turn([(0.24, 0.9), (0.25, 1.24), (0, 1.26)], candle, 6, shine=1.0)
    roof = turn([(0.36, 1.24), (0.35, 1.31), (0.16, 1.44), (0.07, 1.5), (0.09, 1.58), (0, 1.64)], stone * 0.86, 6)
    return join(body, paper, roof)


def railing():
    """Two units of red wood from x = 0 eastwards."""
    red = rgb("c8503f")
    parts = [cut_long_edges(box(2.06, 0.11, 0.13, red, 0.03), 0.7).moved(1.0, y) for y in (0.34, 0.74)]
    parts += [box(0.15, 0.92, 0.15, red * 0.86, 0.03).moved(x) for x in (0.0, 1.0)]
    parts += [ball(x, 0.95, 0, (0.1, 0.08, 0.1), rgb("f2b84b"), 0) for x in (0.0, 1.0)]
    return join(*parts)


def lantern_tower():
    """Three storeys of stone, whose windows and roofs are full of light. It looks south."""
    parts, y = [], 0.0
    for i, (radius, height) in enumerate(((3.0, 3.4), (2.3, 2.5), (1.6, 2.2))):
        parts.append(houses.tower(height, radius, "plum", i).moved(0, y))
        count = 9 - 2 * i
        for n in range(count):
            angle = n * 360 / count + 180 / count
            pane = box(0.62, 0.95, 0.1, candle, 0.02, shine=0.95)
            frame = join(pane, box(0.78, 0.1, 0.14, houses.beam, 0).moved(0, -0.08),
                         box(0.78, 0.1, 0.14, houses.beam, 0).moved(0, 0.94), box(0.07, 0.95, 0.13, houses.beam, 0))
            parts.append(frame.moved(0, y + height - 1.7, -radius * 1.03).turned(angle))
            hung = paper_lantern(glows[(n + i) % 3], 0.26).moved(0, y + height - 0.1, -radius - 0.45)
            parts.append(hung.turned(angle + 180 / count))
        y += height + 0.75
    parts.append(box(1.5, 2.1, 0.16, wood_dark, 0.05).moved(0, 0, -3.2))
    parts += [box(2.3, 0.18, 1.2 - 0.35 * i, houses.granite * (0.92 + 0.04 * i), 0.04).moved(0, 0.16 * i, -3.7 + 0.17 * i)
              for i in range(2)]
    return join(*parts)

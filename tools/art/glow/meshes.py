"""Shapes of the effects whose form matters more than their number.

One unit is the game's; a particle's size multiplies it. Opacity lies in the corners, so no shape needs a texture.
"""
import numpy as np

from solids import glb
from solids.shapes import Shape, grid, join, rgb, tube

across = np.array([0.7071, 0, -0.7071])  # to the right in the game's picture


def paint(color, opacity=1.0):
    return np.append(rgb(color), opacity)


def band(lines, colors, fade=None, closed=False):
    """A skin over lines of equal length, each with a colour; `fade` is the opacity along them."""
    lines = np.asarray(lines, float)
    shape = grid(lines, np.ones(3), closed)
    each = np.repeat(np.asarray(colors, float), lines.shape[1], 0)
    if fade is not None:
        each[:, 3] *= np.tile(fade, len(lines))
    shape.colors = each
    return shape


def circle(radius, height=0.0, sides=40, start=0.0, end=360.0):
    angles = np.radians(np.linspace(start, end, sides, endpoint=end - start < 360))
    radius = np.broadcast_to(radius, angles.shape)
    return np.stack([radius * np.sin(angles), np.broadcast_to(height, angles.shape), radius * np.cos(angles)], -1)


def ring():
    """On the ground, radius 1: soft inside, with a darker rim that keeps it apart from bright ground."""
    return band([circle(r, 0.08) for r in (0.4, 0.7, 0.76, 0.93, 0.96, 1.0)],
                [paint("ffffff", 0), paint("ffffff", 0.5), paint("ffffff"), paint("ffffff"), paint("c0c0c0", 0.8),
                 paint("c0c0c0", 0)], closed=True)


def disc():
    return band([circle(r, 0.07) for r in (0, 0.5, 1.0)],
                [paint("ffffff", 0.9), paint("ffffff", 0.6), paint("ffffff", 0)], closed=True)


def ray(chance, angle, height, lean):
    start, wide = angle + chance.uniform(-3, 3), chance.uniform(6, 10)
    return band([circle(1 + lean * h, 0.05 + h * height * chance.uniform(0.9, 1), 4, start - wide, start + wide)
                 for h in (0, 0.45, 1)], [paint("ffffff"), paint("ffffff", 0.7), paint("ffffff", 0)])


def rays():
    """Light behind a figure, on a ring of radius 1. Only the game's camera may look at it: before the figure there is
    none."""
    chance = np.random.default_rng(2)
    return join(*[ray(chance, 45 + angle, chance.uniform(1.5, 2.6) * np.cos(np.radians(angle * 0.8)), -0.1)
                  for angle in range(-72, 73, 12)])


def petals():
    """Light that leans outwards from a ring of radius 1, and so covers nothing within it."""
    chance = np.random.default_rng(2)
    return join(*[ray(chance, angle, chance.uniform(0.4, 0.6), 0.4) for angle in range(0, 360, 18)])


def slash(wide, start, end, count=26):
    """The trace of a blade from the right to the left, at the height of a belt."""
    t = np.linspace(0, 1, count)
    body = wide * np.sin(np.pi * t ** 1.5) ** 0.8  # widest near the blade
    angle = start + (end - start) * t
    rows = []
    for share in (-0.75, -0.55, -0.3, 0.0, 0.04, 0.16):
        out = 1.9 + share * body
        rows.append(np.stack([out * np.sin(np.radians(angle)), 0.75 - 0.004 * angle + 0.1 * share,
                              out * np.cos(np.radians(angle))], -1))
    return band(rows, [paint("e8481c", 0), paint("f0701e", 0.85), paint("ffd050"), paint("ffffff"), paint("ffffff"),
                       paint("d23a1c")], np.clip(t * 2.2, 0, 1) ** 1.4)


def lance():
    """A thrust to the north, at the height of a hand."""
    t = np.linspace(0, 1, 14)
    wide = 0.34 * np.sin(np.pi * t ** 2.2) ** 0.9
    parts = []
    for way in (np.array([1.0, 0, 0]), np.array([0, 1.0, 0])):
        rows = [np.outer(wide * share, way) + np.stack([0 * t, 0 * t + 0.9, 0.3 + 2.9 * t], -1)
                for share in (-1.0, -0.8, -0.35, 0.35, 0.8, 1.0)]
        edge, inner, heart = paint("d8442c", 0.9), paint("ffb43c"), paint("ffffff")
        parts.append(band(rows, [edge, inner, heart, heart, inner, edge], np.clip(t * 1.8, 0, 1)))
    return join(*parts)


def arrow():
    """Flies to the north; bigger than it should be, or nobody sees it."""
    shaft = tube([(0, 0, -0.55), (0, 0, 0.35)], [0.035, 0.035], rgb("8a5a34"), 5)
    head = tube([(0, 0, 0.3), (0, 0, 0.36), (0, 0, 0.66)], [0.02, 0.12, 0.004], rgb("e9eef2"), 4)
    feathers = []
    for angle in (30, 150, 270):
        out = np.array([np.cos(np.radians(angle)), np.sin(np.radians(angle)), 0]) * 0.17
        points = np.array([(0, 0, -0.3), out + (0, 0, -0.42), out + (0, 0, -0.66), (0, 0, -0.56)])
        feathers.append(Shape(points, [0, 1, 2, 0, 2, 3, 2, 1, 0, 3, 2, 0], rgb("2f9482")))
    return join(shaft, head, *feathers)


def volley():
    """Arrows that point at the sky, however the hand is turned that sends them there."""
    chance = np.random.default_rng(7)
    return join(*[arrow().turned(-90, 0).moved(*np.append(chance.uniform(-0.45, 0.45, 2), 0)[[0, 2, 1]] +
                                               (0, chance.uniform(0.2, 1.4), 0)) for _ in range(5)])


def spike(x, z, lean, height, width, turn):
    """Ice with a light, a middle and a dark side."""
    base = np.array([(np.cos(a), 0, np.sin(a)) for a in np.radians(turn + np.arange(4) * 90)]) * width
    top = np.array([x * lean, height, z * lean])
    parts = []
    for i, color in enumerate(("e9fbff", "a4defa", "5fa4e4", "b9ecff")):
        a, b = base[i], base[(i + 1) % 4]
        belly = np.array([0, height * 0.45, 0]) + top * (0.45, 0, 0.45)
        corners = np.array([a, b, belly + b * 1.25, belly + a * 1.25, top]) + (x, 0, z)
        colors = np.array([paint("3f78c8"), paint("3f78c8"), paint(color), paint(color), paint("ffffff")])
        parts.append(Shape(corners, [0, 2, 1, 0, 3, 2, 3, 4, 2], colors))
    return join(*parts)


def ice():
    """A ring of crystals that lean outwards, radius 1."""
    chance = np.random.default_rng(4)
    parts = []
    for i in range(11):
        angle, out = 2 * np.pi * (i + chance.uniform(-0.2, 0.2)) / 11, chance.uniform(0.8, 1.0)
        parts.append(spike(out * np.sin(angle), out * np.cos(angle), 0.28, chance.uniform(0.3, 0.55),
                           chance.uniform(0.075, 0.12), chance.uniform(0, 90)))
    return join(*parts)


def bolt(seed):
    """Lightning that faces the camera, from high above to the ground."""
    chance = np.random.default_rng(seed)

    def path(start, end, count, swing):
        points = np.linspace(start, end, count)
        points[1:-1, 0] += chance.uniform(0.5, 1, count - 2) * swing * (-1) ** np.arange(count - 2)
        return points

    def draw(points, width):
        way = np.gradient(points, axis=0)
        side = np.stack([way[:, 1], -way[:, 0]], -1) / np.linalg.norm(way, axis=1)[:, None]
        thin = width * np.linspace(1, 0.55, len(points))[:, None]
        rows = [points + side * thin * share for share in (-1, -0.62, -0.4, 0.4, 0.62, 1)]
        rows = [np.outer(row[:, 0], across) + np.outer(row[:, 1], (0, 1.0, 0)) for row in rows]
        edge, inner, heart = paint("4238b8", 0.85), paint("8fd2ff"), paint("ffffff")
        return band(rows, [edge, inner, heart, heart, inner, edge])
    main = path((0.5, 5.2), (0, 0.05), 8, 0.3)
    return join(draw(path(main[3], main[3] + (0.95, -1.3), 4, 0.16), 0.08),
                draw(path(main[5], main[5] + (-0.8, -0.9), 4, 0.14), 0.07), draw(main, 0.19))


def crown():
    """Water thrown up around a foot or a stone, radius 1."""
    sides = 44
    tooth = 0.5 + 0.5 * np.cos(np.linspace(0, 2 * np.pi * 11, sides, endpoint=False))
    rows = [circle(0.72, 0.0, sides), circle(0.84, 0.28, sides),
            circle(0.96 + 0.05 * tooth, 0.42 + 0.16 * tooth, sides),
            circle(1.0 + 0.12 * tooth, 0.46 + 0.36 * tooth, sides)]
    return band(rows, [paint("3f9cb4", 0.5), paint("86cfc6", 0.85), paint("e9f5e6"), paint("ffffff")], closed=True)


def swirl():
    """The inside of a gate: arms that turn, radius 1."""
    parts = [band([circle(r, 0.1) for r in (0, 0.45, 0.85, 1.0)],
                  [paint("e9fbff"), paint("4fc4e0", 0.95), paint("3a49b0", 0.95), paint("2c2470", 0.9)], closed=True)]
    t = np.linspace(0, 1, 18)
    for start in range(0, 360, 72):
        angle, wide = np.radians(start + 200 * t), 14 * np.sin(np.pi * t ** 0.7)
        rows = []
        for share in (-1, -0.3, 0.6, 1):
            turned = angle + np.radians(wide) * share
            out = 0.1 + 0.86 * t
            rows.append(np.stack([out * np.sin(turned), 0 * t + 0.12, out * np.cos(turned)], -1))
        parts.append(band(rows, [paint("8fe8f0", 0), paint("d8fbff", 0.9), paint("8fe8f0", 0.7), paint("8fe8f0", 0)]))
    return join(*parts)


def comets():
    """Two lights that chase each other to the right, radius 1."""
    t = np.linspace(0, 1, 24)
    wide = 0.11 * np.sin(np.pi * t ** 3) ** 0.7  # widest near the head
    parts = []
    for start in (0, 180):
        rows = [circle(0.9 + share * wide, 0.0, len(t), start, start + 150) for share in (-1, -0.35, 0.35, 1)]
        parts.append(band(rows, [paint("ffffff", 0), paint("ffffff"), paint("ffffff"), paint("ffffff", 0)], t))
    return join(*parts)


def marker():
    """Around whom one has chosen: a ring with four arrows that point at him, radius 1."""
    rim, body = paint("6e6e6e", 0.75), paint("ffffff")
    parts = [band([circle(r, 0.08) for r in (0.83, 0.86, 0.94, 0.97)], [rim, body, body, rim], closed=True)]
    for turn in range(0, 360, 90):
        for size, color, height in ((1.0, paint("6e6e6e", 0.9), 0.09), (0.7, body, 0.1)):
            points = np.array([(0, height, 0.9 - 0.24 * size), (-0.17 * size, height, 0.9 + 0.17 * size),
                               (0.17 * size, height, 0.9 + 0.17 * size)])
            parts.append(Shape(points, [0, 1, 2], color).turned(turn))
    return join(*parts)


def pointer():
    """On the ground before somebody's feet: the way to go, to the north."""
    rim, body = paint("5c5c5c", 0.85), paint("ffffff")
    parts = []
    for size, color, height in ((1.0, rim, 0.08), (0.72, body, 0.1)):
        tip, wing, notch = 0.34 * size, 0.36 * size, 0.1 * size
        points = np.array([(0, height, 1.45 + tip), (-wing, height, 1.45 - tip), (0, height, 1.45 - notch),
                           (wing, height, 1.45 - tip)])
        parts.append(Shape(points, [0, 2, 1, 0, 3, 2], color))
    return join(*parts)


def tile():
    """A piece of painted ground, one unit wide and deep."""
    return Shape([(x, 0, z) for z in (-0.5, 0.5) for x in (-0.5, 0.5)], [0, 2, 1, 1, 2, 3])


def on_tile(positions, pixels=512):
    """Its outermost pixels lie with their middles on its edges, so that it blends into its neighbours."""
    return (positions[:, [0, 2]] * (1, -1) + 0.5) * (pixels - 1) / pixels + 0.5 / pixels


# Names and what makes the shape.
meshes = {make.__name__: make for make in (ring, disc, rays, petals, lance, arrow, volley, ice, crown, swirl,
                                         comets, marker, pointer, tile)}
meshes |= {"slash_1": lambda: slash(1, 100, -75), "slash_2": lambda: slash(0.45, 40, -100),
           "whirl": lambda: slash(0.7, 90, -265, 48), "bolt_1": lambda: bolt(1), "bolt_2": lambda: bolt(8)}


def save(folder, name):
    file, shape = glb.File(), meshes[name]()
    file.nodes.append({"name": name, "mesh": 0})
    surface = file.surface(shape, shape.triangles, "glow")
    if name == "tile":
        surface["attributes"]["TEXCOORD_0"] = file.add("VEC2", on_tile(shape.positions))
    file.meshes.append({"primitives": [surface]})
    file.save(folder / f"{name}.mesh.glb")

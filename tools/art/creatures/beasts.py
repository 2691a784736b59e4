"""All that walks on four legs."""
import numpy as np

from creatures.moves import about, sway
from creatures.people import gold, hoop, leather, leather_dark, on
from solids.shapes import ball, box, grid, join, mix, rgb, tube, turn

beast = {"Hips": (None, (0, 0.55, -0.25)), "Body": ("Hips", (0, 0.6, 0)), "Head": ("Body", (0, 0.68, 0.42)),
         "Tail": ("Hips", (0, 0.65, -0.55)), "LegFrontLeft": ("Body", (-0.2, 0.45, 0.28)),
         "LegFrontRight": ("Body", (0.2, 0.45, 0.28)), "LegBackLeft": ("Hips", (-0.2, 0.45, -0.35)),
         "LegBackRight": ("Hips", (0.2, 0.45, -0.35))}


def skin_over(spine, color, belly, sides=12):
    """A body along its back: (z, height of the middle, half width, half height)."""
    rows = []
    for z, y, wide, high in spine:
        angles = np.arange(sides) * 2 * np.pi / sides
        rows.append([(wide * np.cos(a), y + high * np.sin(a), z) for a in angles])
    shape = grid(rows, color, True)
    middle = np.repeat([[0, y, z] for z, y, _, _ in spine], sides, 0)
    if (shape.normals * (shape.positions - middle)).sum() < 0:
        shape.normals *= -1
        shape.triangles = shape.triangles[:, [0, 2, 1]]
    shape.colors[:, :3] = mix(belly, color, np.clip(shape.normals[:, 1] * 0.8 + 0.55, 0, 1))
    return shape


def four_legs(color, hoof, thick, height, front, back, wide):
    parts = []
    for side, name in ((-1, "Left"), (1, "Right")):
        for z, at in ((front, "Front"), (back, "Back")):
            x, knee = side * wide, z + (0.03 if at == "Front" else -0.07)
            leg = tube([(x * 0.8, height + 0.07, z), (x, height, z), (x, height * 0.55, knee), (x, 0.1, z),
                        (x, 0, z + 0.02)], np.array((0, 1.5, 1, 0.75, 0.95)) * thick, [color, color, color, hoof, hoof],
                       7)
            paw = ball(x, 0.05, z + 0.05, (thick, 0.06, thick * 1.3), hoof, 0)
            parts.append(on(f"Leg{at}{name}", leg, paw, skeleton=beast))
    return parts


def boar(fur=rgb("8c5444"), belly=rgb("5c3440"), dark=rgb("452a3a"), thorns=9, tusk=1.0):
    trunk = skin_over([(-0.66, 0.62, 0.02, 0.02), (-0.62, 0.62, 0.2, 0.2), (-0.4, 0.62, 0.33, 0.31),
                       (0, 0.68, 0.38, 0.37), (0.3, 0.72, 0.35, 0.38), (0.5, 0.68, 0.26, 0.28),
                       (0.56, 0.66, 0.02, 0.02)], fur, belly)
    head = [skin_over([(0.4, 0.66, 0.05, 0.05), (0.45, 0.66, 0.26, 0.26), (0.66, 0.6, 0.23, 0.22),
                       (0.84, 0.52, 0.14, 0.14), (1.0, 0.48, 0.12, 0.115), (1.04, 0.48, 0.13, 0.12),
                       (1.05, 0.48, 0.02, 0.02)], fur * 1.06, belly, 10),
            ball(0, 0.48, 1.045, (0.115, 0.1, 0.03), rgb("e59a8a"), 1)]
    for side in (-1, 1):
        tip = [np.array(p) * (side, 1, 1) for p in ((0.14, 0.01, 0.1), (0.18, 0.15, 0.16), (0.15, 0.31, 0.14))]
        root = np.array((side * 0.12, 0.43, 0.9))
        head.append(tube([root, *[root + p * tusk for p in tip]], np.array((0.055, 0.05, 0.035, 0)) * tusk ** 0.7,
                         rgb("fff0d0"), 6))
        head.append(ball(side * 0.17, 0.7, 0.72, (0.035, 0.045, 0.04), rgb("ffcf5a"), 0))
        head.append(ball(side * 0.21, 0.9, 0.5, (0.09, 0.13, 0.04), fur * 0.85, 1).turned(0))
        head.append(ball(side * 0.045, 0.49, 1.07, (0.022, 0.035, 0.012), dark, 0))
    mane = []
    for i, z in enumerate(np.linspace(-0.45, 0.62, thorns)):  # thorns along the back
        y, size = 0.97 + 0.11 * np.sin((z + 0.45) * 2.6) - 0.09 * (z < -0.3), 0.3 - 0.1 * abs(z - 0.2)
        for x in (-0.08, 0.08) if i % 2 else (0,):
            mane.append(tube([(x, y - 0.1, z), (x * 1.8, y + size * 0.5, z - 0.08), (x * 2.2, y + size, z - 0.24)],
                             [0.085, 0.055, 0], dark, 5))
    tail = tube([(0, 0.72, -0.62), (0.05, 0.8, -0.74), (0.0, 0.68, -0.82)], [0.03, 0.025, 0.04], dark, 5)
    return join(on("Body", trunk, *mane, skeleton=beast), on("Head", *head, skeleton=beast),
                on("Tail", tail, skeleton=beast), four_legs(belly, dark, 0.085, 0.5, 0.28, -0.38, 0.22))


def wolf():
    """All neck and shoulders, with a tail like a brush."""
    fur, belly, dark = rgb("8497bb"), rgb("f1f2f4"), rgb("434b70")
    trunk = skin_over([(-0.66, 0.7, 0.02, 0.02), (-0.6, 0.7, 0.17, 0.17),
                       (-0.35, 0.7, 0.23, 0.22), (0, 0.74, 0.26, 0.26), (0.3, 0.82, 0.33, 0.34), (0.5, 0.9, 0.24, 0.27),
                       (0.58, 0.94, 0.02, 0.02)], fur, belly, 10)
    head = [skin_over([(0.38, 1.04, 0.04, 0.04), (0.44, 1.04, 0.24, 0.22), (0.66, 1.03, 0.25, 0.21),
                       (0.8, 0.97, 0.14, 0.13), (1.04, 0.92, 0.1, 0.1), (1.1, 0.92, 0.02, 0.02)], fur, belly, 10),
            ball(0, 0.98, 1.09, (0.055, 0.045, 0.045), rgb("2a2236"), 0),
            ball(0, 0.88, 0.93, (0.105, 0.06, 0.16), belly, 0)]
    for side in (-1, 1):
        head.append(tube([(side * 0.15, 1.16, 0.5), (side * 0.19, 1.36, 0.46), (side * 0.22, 1.56, 0.4)],
                         [0.115, 0.085, 0], [fur, dark, dark], 5))
        head.append(ball(side * 0.13, 1.09, 0.82, (0.045, 0.035, 0.035), rgb("ffd34d"), 0))
        for low, long in ((0, 0.4), (0.12, 0.34)):
            head.append(tube([(side * 0.17, 0.99 - low, 0.6), (side * 0.3, 0.94 - low, 0.54),
                              (side * long, 0.86 - low, 0.4)], [0.1, 0.08, 0], belly, 4))
    ruff = []
    for z, y, size, count in ((0.42, 0.94, 0.38, 9), (0.18, 0.86, 0.36, 8), (-0.08, 0.8, 0.27, 5)):  # thick fur
        low = 0.55 if count == 5 else -0.45
        for angle in np.linspace(low, np.pi - low, count):
            c, s = np.cos(angle), np.sin(angle)
            ruff.append(tube([(c * 0.2, y + s * 0.2, z + 0.05), (c * size * 0.95, y + s * size, z - 0.07),
                              (c * size, y + s * size * 1.08, z - 0.32)], [0.1, 0.09, 0],
                             dark if s > 0.6 else fur * 0.95, 4))
    tail = tube([(0, 0.78, -0.58), (0.04, 0.9, -0.78), (0.14, 0.86, -1.06), (0.26, 0.68, -1.3), (0.36, 0.54, -1.42)],
                [0.06, 0.14, 0.17, 0.12, 0], [fur, dark, fur, belly, belly], 7)
    return join(on("Body", trunk, *ruff, skeleton=beast), on("Head", *head, skeleton=beast),
                on("Tail", tail, skeleton=beast), four_legs(fur, dark, 0.075, 0.6, 0.28, -0.42, 0.16))


def tusker():
    """A hill of a boar: grey mane, four tusks, the spears of those who came before."""
    fur, belly, dark = rgb("6f5a6e"), rgb("42304c"), rgb("d9d2dc")
    grim = boar(fur, belly, dark, 11, 1.75)
    small = [tube([(s * 0.16, 0.5, 0.78), (s * 0.36, 0.56, 0.84), (s * 0.44, 0.76, 0.84)], [0.06, 0.05, 0],
                  rgb("fff0d0"), 5) for s in (-1, 1)]
    ring = hoop(0.075, 0.02, gold, 8).moved(0, 0.37, 1.09)
    scar = [box(0.05, 0.02, 0.34, rgb("f09a8a"), 0).turned(t).turned(-38, 2).moved(0.26, y, z)
            for t, y, z in ((25, 0.96, 0.18), (25, 0.98, 0.05))]
    spears = []
    for x, z, lean, turned in ((-0.2, -0.15, 28, -30), (0.22, -0.3, -34, 20), (-0.12, 0.25, 14, 35)):
        spear = join(tube([(0, -0.1, 0), (0, 0.72, 0)], 0.026, rgb("c58a52"), 5),
                     tube([(0, 0.6, 0), (0.0, 0.66, 0), (0.0, 0.92, 0)], [0.03, 0.075, 0.05], rgb("d9482f"), 4))
        spears.append(spear.turned(lean, 2).turned(turned, 0).moved(x, 0.95, z))
    beard = [tube([(x, 0.4, z), (x * 1.1, 0.2, z + 0.02)], [0.07, 0], dark, 4)
             for x, z in ((-0.1, 0.7), (0.1, 0.7), (0, 0.8), (-0.12, 0.55), (0.12, 0.55))]
    iron, collar = rgb("59627a"), []
    for a in np.arange(12) * np.pi / 6:  # he once broke a chain
        out = np.array((np.cos(a), np.sin(a), 0))
        collar.append(tube([out * (0.33, 0.36, 0) + (0, 0.7, 0.42), out * (0.5, 0.53, 0) + (0, 0.7, 0.46)], [0.06, 0],
                           rgb("eaf3f4"), 4))
    collar.append(hoop(1, 0.14, iron, 14).scaled(0.35, 0.38, 0.42).moved(0, 0.7, 0.42))
    chain = [hoop(0.075, 0.022, iron, 6).turned(90 * (i % 2)).moved(0.3 + 0.05 * i, 0.45 - 0.1 * i, 0.42)
             for i in range(4)]
    return join(grim, on("Head", *small, ring, *beard, skeleton=beast),
                on("Body", *scar, *spears, *collar, *chain, skeleton=beast))


def festival_boar():
    """Saddled in red, with flowers and lanterns."""
    red, cream = rgb("d9403a"), rgb("fff0d0")
    pig = boar(rgb("e0a184"), rgb("b26a62"), rgb("b26a62"), 1, 0.8)
    cloth = skin_over([(-0.32, 0.66, 0.39, 0.385), (-0.3, 0.66, 0.395, 0.39), (-0.26, 0.66, 0.395, 0.39),
                       (0.18, 0.7, 0.41, 0.41), (0.22, 0.7, 0.41, 0.41), (0.24, 0.7, 0.4, 0.4)], red, red * 0.8, 14)
    cloth.colors[:28, :3] = cloth.colors[-28:, :3] = gold
    seat = [ball(0, 1.1, -0.04, (0.2, 0.07, 0.22), leather, 1), ball(0, 1.17, -0.22, (0.19, 0.1, 0.05), gold, 0)]
    flowers = [ball(0.3 * np.cos(a), 0.74 + 0.33 * np.sin(a), 0.44, 0.085, color, 0)
               for a, color in zip(np.linspace(-0.4, 3.54, 9), [rgb("ffd34d"), rgb("ff7f9a"), cream] * 3)]
    lanterns = []
    for side in (-1, 1):
        lanterns += [tube([(0, 1.0, -0.3), (side * 0.3, 1.2, -0.42), (side * 0.5, 1.14, -0.46)],
                          0.022, leather_dark, 4),
                     turn([(0.05, -0.3), (0.13, -0.22), (0.15, -0.14), (0.13, -0.05), (0.05, 0)],
                          [gold, rgb("ff8a3a"), rgb("ffc95a"), rgb("ff8a3a"), gold], 8).moved(side * 0.5, 1.14, -0.46)]
    return join(pig, on("Body", cloth, *seat, *lanterns, skeleton=beast), on("Head", *flowers, skeleton=beast))


def rat():
    """Ears like dishes and a bare tail."""
    fur, belly, pink = rgb("9c8296"), rgb("efe2d6"), rgb("f2a3a0")
    trunk = skin_over([(-0.62, 0.36, 0.02, 0.02), (-0.56, 0.36, 0.22, 0.2), (-0.3, 0.4, 0.34, 0.31),
                       (0.05, 0.4, 0.29, 0.28), (0.3, 0.4, 0.2, 0.2), (0.38, 0.4, 0.02, 0.02)], fur, belly)
    head = [skin_over([(0.2, 0.48, 0.04, 0.04), (0.26, 0.48, 0.21, 0.2), (0.46, 0.46, 0.2, 0.18),
                       (0.66, 0.4, 0.11, 0.1), (0.8, 0.37, 0.06, 0.06), (0.82, 0.37, 0.02, 0.02)], fur * 1.05,
                      belly, 10), ball(0, 0.39, 0.83, 0.055, pink, 0),
            box(0.08, 0.1, 0.03, rgb("fffbe8"), 0).moved(0, 0.22, 0.76)]
    for side in (-1, 1):
        head.append(ball(side * 0.24, 0.72, 0.3, (0.19, 0.2, 0.045), fur * 0.8, 1))
        head.append(ball(side * 0.24, 0.72, 0.33, (0.135, 0.145, 0.035), pink, 1))
        head.append(ball(side * 0.12, 0.54, 0.58, (0.045, 0.055, 0.045), rgb("33202a"), 0))
        head += [tube([(side * 0.07, 0.38, 0.74), (side * 0.32, y, 0.72)], [0.014, 0.008], belly, 3)
                 for y in (0.36, 0.46)]
    tail = tube([(0, 0.34, -0.55), (0.06, 0.2, -0.8), (0.2, 0.12, -1.0), (0.12, 0.1, -1.25), (-0.08, 0.14, -1.4)],
                [0.065, 0.055, 0.045, 0.035, 0.01], pink, 6)
    return join(on("Body", trunk, skeleton=beast), on("Head", *head, skeleton=beast), on("Tail", tail, skeleton=beast),
                four_legs(fur * 0.85, pink, 0.05, 0.3, 0.2, -0.36, 0.2)).scaled(0.9)


def fox():
    """The pet: a cub with a bell, half of it tail."""
    fur, cream, dark = rgb("f08a3c"), rgb("fff3dc"), rgb("5a3038")
    trunk = skin_over([(-0.42, 0.4, 0.02, 0.02), (-0.38, 0.4, 0.14, 0.14), (-0.1, 0.42, 0.18, 0.18),
                       (0.2, 0.45, 0.16, 0.18), (0.3, 0.48, 0.02, 0.02)], fur, cream, 10)
    head = [ball(0, 0.72, 0.36, (0.28, 0.23, 0.23), fur, 1), ball(0, 0.63, 0.52, (0.2, 0.12, 0.12), cream, 1),
            ball(0, 0.68, 0.64, 0.04, dark, 0)]
    for side in (-1, 1):
        head.append(tube([(side * 0.17, 0.82, 0.33), (side * 0.23, 1.0, 0.31), (side * 0.27, 1.2, 0.27)],
                         [0.13, 0.1, 0], [fur, fur, dark], 5))
        head.append(tube([(side * 0.17, 0.84, 0.4), (side * 0.22, 0.98, 0.38), (side * 0.25, 1.08, 0.34)],
                         [0.07, 0.05, 0], cream, 4))
        head.append(ball(side * 0.12, 0.74, 0.565, (0.04, 0.055, 0.03), dark, 0))
        head.append(tube([(side * 0.2, 0.68, 0.42), (side * 0.36, 0.62, 0.38)], [0.1, 0], cream, 4))
    tail = tube([(0, 0.45, -0.38), (0.05, 0.52, -0.56), (0.12, 0.7, -0.74), (0.12, 0.95, -0.8), (0.02, 1.16, -0.7)],
                [0.05, 0.14, 0.2, 0.19, 0], [fur, fur, fur, cream, cream], 8)
    collar = [turn([(0.15, 0.54), (0.18, 0.57), (0.15, 0.6)], rgb("d9403a"), 10).moved(0, 0, 0.28),
              ball(0, 0.5, 0.45, 0.065, gold, 0)]
    return join(on("Body", trunk, *collar, skeleton=beast), on("Head", *head, skeleton=beast),
                on("Tail", tail, skeleton=beast), four_legs(dark, dark, 0.045, 0.38, 0.16, -0.26, 0.11))


def horse(coat=rgb("a8683f"), mane=rgb("4a2c30"), nose=None, hoof=rgb("453040"), cloth=rgb("3f7fae"), saddled=True):
    nose = coat * 0.8 if nose is None else nose
    trunk = skin_over([(-0.62, 0.76, 0.02, 0.02), (-0.57, 0.76, 0.18, 0.18), (-0.36, 0.77, 0.25, 0.24),
                       (0, 0.74, 0.24, 0.23), (0.28, 0.77, 0.23, 0.24), (0.42, 0.8, 0.17, 0.19),
                       (0.47, 0.82, 0.02, 0.02)], coat, coat * 0.75, 10)
    neck = tube([(0, 0.76, 0.28), (0, 0.98, 0.42), (0, 1.2, 0.5), (0, 1.28, 0.52)], [0.2, 0.165, 0.13, 0.1], coat, 9)
    head = [neck, skin_over([(0.36, 1.27, 0.02, 0.02), (0.4, 1.27, 0.13, 0.13), (0.56, 1.24, 0.14, 0.14),
                             (0.74, 1.13, 0.1, 0.1), (0.88, 1.05, 0.105, 0.095), (0.93, 1.03, 0.02, 0.02)], coat * 1.05,
                            nose, 9)]
    for side in (-1, 1):
        head.append(tube([(side * 0.08, 1.36, 0.43), (side * 0.1, 1.46, 0.44), (side * 0.11, 1.56, 0.43)],
                         [0.05, 0.045, 0], coat, 4))
        head.append(ball(side * 0.125, 1.26, 0.62, (0.025, 0.045, 0.035), rgb("33202a"), 0))
    for i, t in enumerate(np.linspace(0, 1, 7)):  # falls to both sides in turn
        y, z, side = 1.43 - 0.52 * t, 0.46 - 0.26 * t, -1 if i % 2 else 1
        head.append(tube([(0, y, z + 0.03), (side * 0.08, y + 0.03, z - 0.08), (side * 0.2, y - 0.17, z - 0.09)],
                         [0.075, 0.09, 0], mane, 4))
    head.append(tube([(0, 1.42, 0.46), (0.02, 1.45, 0.58), (0.03, 1.3, 0.7)], [0.06, 0.07, 0], mane, 4))
    tail = tube([(0, 0.9, -0.58), (0, 0.95, -0.72), (0.03, 0.72, -0.86), (0.05, 0.42, -0.9)], [0.05, 0.1, 0.13, 0],
                mane, 7)
    parts = [on("Body", trunk, skeleton=beast), on("Head", *head, skeleton=beast), on("Tail", tail, skeleton=beast),
             four_legs(coat * 0.9, hoof, 0.078, 0.64, 0.28, -0.4, 0.15)]
    if saddled:
        bridle = [hoop(0.115, 0.017, cloth, 8).turned(18, 0).moved(0, 1.12, 0.76),
                  *[tube([(side * 0.12, 1.13, 0.74), (side * 0.17, 1.2, 0.5), (side * 0.1, 1.08, 0.14)], 0.014, cloth,
                         3) for side in (-1, 1)]]
        parts += [on("Body", *saddle(cloth), skeleton=beast), on("Head", *bridle, skeleton=beast)]
    return join(*parts)


def saddle(cloth, trim=gold):
    blanket = skin_over([(-0.24, 0.745, 0.25, 0.25), (-0.23, 0.745, 0.268, 0.262), (-0.19, 0.745, 0.268, 0.262),
                         (0.13, 0.75, 0.268, 0.262), (0.17, 0.755, 0.268, 0.262), (0.18, 0.755, 0.25, 0.25)], cloth,
                        cloth * 0.8)
    blanket.colors[12:36, :3] = blanket.colors[36:60, :3] = cloth
    blanket.colors[:24, :3] = blanket.colors[-24:, :3] = trim
    return [blanket, ball(0, 1.02, -0.03, (0.14, 0.05, 0.17), leather, 1),
            ball(0, 1.08, -0.17, (0.14, 0.075, 0.045), leather, 0),
            ball(0, 1.08, 0.12, (0.05, 0.07, 0.045), leather_dark, 0)]


def spotted_horse():
    coat, spot = rgb("f8ecd8"), rgb("a85a3a")
    shape = horse(coat, spot * 0.9, rgb("e8b8a0"), rgb("6a4a48"), rgb("c9473f"))
    spots = [ball(x, y, z, size, spot, 1)
             for x, y, z, size in ((0.17, 0.86, -0.4, (0.11, 0.13, 0.13)), (-0.15, 0.88, -0.38, (0.12, 0.12, 0.1)),
                                   (-0.15, 0.86, 0.27, (0.1, 0.11, 0.1)), (0.16, 0.78, 0.31, (0.09, 0.12, 0.08)),
                                   (0.02, 0.95, -0.46, (0.1, 0.06, 0.1)))]
    blaze = ball(0, 1.26, 0.66, (0.055, 0.1, 0.14), spot, 0).turned(0)
    return join(shape, on("Body", *spots, skeleton=beast), on("Head", blaze, skeleton=beast))


def thunderhoof():
    """Night-blue, with lightning for a mane."""
    night, bolt, pale = rgb("3f4a8c"), rgb("ffe066"), rgb("bff4ff")
    shape = horse(night, bolt, night * 0.7, bolt, rgb("7a3fa8"))
    armour = [skin_over([(0.46, 1.29, 0.02, 0.02), (0.5, 1.31, 0.12, 0.11), (0.66, 1.24, 0.11, 0.1),
                         (0.8, 1.14, 0.08, 0.07), (0.82, 1.13, 0.02, 0.02)], gold, gold * 0.7, 8),
              tube([(0, 1.36, 0.6), (0, 1.52, 0.74), (0, 1.76, 0.84)], [0.055, 0.04, 0], pale, 5)]
    sparks = []
    for y, z in ((1.5, 0.38), (1.36, 0.26), (1.2, 0.16), (1.04, 0.1)):  # stands up in jags
        sparks.append(tube([(0, y - 0.08, z + 0.05), (0.07, y + 0.08, z - 0.1), (-0.05, y + 0.1, z - 0.14),
                            (0.03, y + 0.26, z - 0.34)], [0.08, 0.07, 0.06, 0], bolt, 4))
    whip = tube([(0, 0.9, -0.6), (0.14, 1.08, -0.82), (-0.1, 1.0, -0.98), (0.1, 1.14, -1.3)], [0.08, 0.12, 0.1, 0],
                bolt, 5)
    boots = [on(f"Leg{at}{name}",
                *[tube([(s * 0.14, 0.1, z), (s * (0.14 + 0.12), 0.26, z - 0.1 + dz)], [0.07, 0], bolt, 4)
                  for dz in (-0.1, 0.06)], ball(s * 0.14, 0.07, z + 0.03, (0.095, 0.08, 0.11), pale, 0), skeleton=beast)
             for s, name in ((-1, "Left"), (1, "Right")) for z, at in ((0.28, "Front"), (-0.4, "Back"))]
    return join(shape, on("Head", *armour, *sparks, skeleton=beast), on("Tail", whip, skeleton=beast), *boots)


def tortoise():
    """Carries a piece of forest."""
    hide, dark, moss = rgb("c9b46a"), rgb("7f7244"), rgb("7fae46")
    shell = turn([(0.45, 0.3), (0.72, 0.32), (0.74, 0.4), (0.66, 0.47), (0.6, 0.64), (0.42, 0.86),
                  (0.2, 0.97), (0, 0.99)],
                 [dark, rgb("8a5f3f"), rgb("b9834e"), rgb("8a5f3f"), rgb("9a6b43"), moss * 0.9, moss, moss * 1.1], 14,
                 flat=1.12)
    lumps = [ball(x, y, z, (r, r * 0.55, r), moss * tone, 1, 0.12, i)
             for i, (x, y, z, r, tone) in enumerate(((0.3, 0.78, -0.26, 0.25, 1.05), (-0.34, 0.74, -0.16, 0.24, 0.9),
                                                     (0.02, 0.88, 0.35, 0.22, 1.1)))]
    growing = []
    for x, z, size in ((-0.36, 0.25, 1.0), (-0.2, 0.42, 0.65), (0.38, 0.14, 0.75)):  # mushrooms
        growing += [tube([(x, 0.66, z), (x, 0.74 + 0.2 * size, z)], [0.06 * size, 0.045 * size], rgb("fff0dc"), 5),
                    turn([(0.06, 0), (0.17, 0.0), (0.14, 0.09), (0, 0.15)], rgb("e2523f"),
                         8).scaled(size).moved(x, 0.72 + 0.2 * size, z)]
    growing += [tube([(0, 0.9, -0.22), (0.04, 1.2, -0.24), (0.0, 1.45, -0.22)], [0.085, 0.06, 0.05], rgb("8a5a3a"), 6)]
    growing += [ball(x, y, z, r, rgb(c), 1, 0.1, i)
                for i, (x, y, z, r, c) in enumerate(((0.0, 1.6, -0.22, 0.3, "9fb544"),
                                                     (0.2, 1.45, -0.12, 0.19, "7d9c40"),
                                                     (-0.2, 1.47, -0.3, 0.2, "86a742")))]
    head = [tube([(0, 0.42, 0.6), (0, 0.5, 0.8), (0, 0.62, 0.96)], [0.17, 0.15, 0.12], hide, 8),
            ball(0, 0.68, 1.06, (0.2, 0.18, 0.23), hide * 1.06, 1)]
    for side in (-1, 1):
        head.append(ball(side * 0.15, 0.74, 1.18, (0.045, 0.06, 0.04), rgb("33202a"), 0))
        head.append(ball(side * 0.13, 0.83, 1.15, (0.09, 0.03, 0.06), moss, 0))
    legs = []
    for s, name in ((-1, "Left"), (1, "Right")):
        for z, at in ((0.45, "Front"), (-0.45, "Back")):
            legs.append(on(f"Leg{at}{name}",
                           tube([(s * 0.4, 0.42, z * 0.9), (s * 0.54, 0.22, z * 1.1), (s * 0.56, 0.0, z * 1.15)],
                                [0.2, 0.17, 0.18], hide, 7),
                           *[ball(s * 0.56 + x, 0.04, z * 1.15 + 0.16, 0.05, rgb("fff0d0"), 0) for x in (-0.08, 0.06)],
                           skeleton=beast))
    tail = tube([(0, 0.36, -0.74), (0, 0.28, -1.0)], [0.1, 0], hide, 5)
    return join(on("Body", shell, *lumps, *growing, skeleton=beast), on("Head", *head, skeleton=beast),
                on("Tail", tail, skeleton=beast), *legs)


def legs_at(front, back):
    """Both forelegs and both hind legs alike."""
    return {f"Leg{at}{side}": about(0, *angles) for at, angles in (("Front", front), ("Back", back))
            for side in ("Left", "Right")}


# Onto the hind legs, and down again.
rearing = {"Hips": about(0, 0, 8, -42, -46, -40, 0), "Head": about(0, 0, 16, 20, 10, 22, 0),
           "up": [0, -0.04, 0.16, 0.18, 0.14, 0], "Tail": sway(16, 10, 1),
           **legs_at((0, 10, -50, -20, -54, 0), (0, -8, 42, 46, 40, 0))}


def greeting(rears):
    """How a called mount meets its rider: it rears up beside him, and steps under him while he jumps. `rears` are
    moves that last for all of it; here they are over after three fifths."""
    early = {joint: angles + angles[-1:] * round((len(angles) - 1) * 2 / 3) for joint, angles in rears.items()}
    heights = (-0.03, 0, 0.1, 0.17, 0.18, 0.16, 0.1, 0.03, 0, 0, 0, 0.05, 0, 0.05, 0, 0, 0)
    aside = (1.5,) * 10 + (1.4, 1.1, 0.75, 0.4, 0.12, 0, 0)
    return [("skill_4", 1.6, False, {**early, "up": list(zip(aside, heights, (0,) * len(aside)))})]


beast_clips = [
    ("idle", 2.4, True, {"Head": sway(4, 4), "Tail": sway(14, 0, 1)}),
    ("run", 0.6, True,
     {"LegFrontLeft": sway(32), "LegFrontRight": sway(-32), "LegBackLeft": sway(-32), "LegBackRight": sway(32),
      "Head": sway(5, 8), "Tail": sway(16, 10, 1), "up": [0, 0.03, 0, 0.03, 0]}),
    ("ready", 1.0, True, {"Head": sway(4, 14), "Tail": sway(8, 0, 1), "Body": [(5, 0, 0)], "up": [-0.03],
                          **legs_at((-12,), (10,))}),
    ("attack_1", 0.8, False,
     {"Head": about(0, 0, 28, -30, 0), "Body": about(0, 0, 8, -14, 0), "LegFrontLeft": about(0, 0, 20, -45, 0),
      "LegFrontRight": about(0, 0, 10, -30, 0)}),
    ("skill_1", 0.9, False,  # a leap with the head first
     {"Hips": about(0, 0, 10, -24, 16, 0), "Head": about(0, 0, 30, 20, -26, 0), "up": [0, -0.1, 0.34, 0.04, 0],
      **legs_at((0, 14, -60, -20, 0), (0, -20, 50, 10, 0))}),
    ("skill_3", 1.1, False, rearing), ("skill_4", 1.6, False, rearing), ("show", 1.6, False, rearing),
    ("daiji", 3.0, True, {"Head": about(0, 4, 46, 52, 46, 52, 4), "Body": about(0, 0, 6, 7, 6, 7, 0),
                          "Tail": sway(18, 0, 1)}),
    ("hit", 0.4, False, {"Body": [(0, 0, 0), (-9, 8, 0), (-3, 2, 0), (0, 0, 0)],
                         "Head": [(0, 0, 0), (-26, -12, 0), (-8, 0, 0), (0, 0, 0)]}),
    ("stun", 1.4, True, {"Hips": sway(4, 0, 2), "Head": [(22, y, 0) for y in (0, 20, 0, -20, 0)], "up": [-0.05]}),
    ("die", 1.0, False,
     {"Hips": [(0, 0, z) for z in (0, -12, 60, 90, 84, 88)], "up": [0, 0.06, 0, -0.26, -0.22, -0.25],
      "Head": about(0, 0, -20, 6), "Tail": about(0, 0, -30, 10), **legs_at((0, -25), (0, 25))}),
]

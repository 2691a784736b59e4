"""What all people share: skeleton, faces, clothes. They are three heads tall. The camera looks down on them, so
that hair, hats, shoulders and backs carry the colours that tell them apart. They look north, with the right hand at +x.
"""
import numpy as np

from solids.shapes import ball, facing, grid, join, mix, rgb, tube, turn

skin, cheek, eye = rgb("f6caa0"), rgb("ee9d80"), rgb("33202a")
steel, steel_light, gold = rgb("9cb2c4"), rgb("eaf3f4"), rgb("f2b84b")
leather, leather_dark = rgb("8a5638"), rgb("5a3630")

people = {"Hips": (None, (0, 0.56, 0)), "Body": ("Hips", (0, 0.62, 0)), "Head": ("Body", (0, 1.1, 0)),
          "Cape": ("Body", (0, 1.06, -0.14)), "ArmLeft": ("Body", (-0.25, 1.0, 0)),
          "HandLeft": ("ArmLeft", (-0.35, 0.76, 0)), "ArmRight": ("Body", (0.25, 1.0, 0)),
          "HandRight": ("ArmRight", (0.35, 0.76, 0)), "GripLeft": ("HandLeft", (-0.39, 0.5, 0.06)),
          "GripRight": ("HandRight", (0.39, 0.5, 0.06)), "LegLeft": ("Hips", (-0.12, 0.55, 0)),
          "LegRight": ("Hips", (0.12, 0.55, 0))}


def on(joint, *shapes, skeleton=None):
    return join(*shapes).at_joint(list(skeleton or people).index(joint))


def face(fine=1, x=0, y=1.36, z=0, size=0.27):
    neck = tube([(x, y - size * 1.35, z - size * 0.1), (x, y - size * 0.5, z)], size * 0.4, skin * 0.85, 6)
    parts = [ball(x, y, z, (size, size * 0.94, size * 0.95), skin, fine), neck]
    for side in (-1, 1):
        parts.append(ball(x + side * size * 0.36, y - 0.01, z + size * 0.87, (0.036, 0.058, 0.03), eye, 0))
        parts.append(ball(x + side * size * 0.58, y - 0.085, z + size * 0.72, (0.04, 0.022, 0.02), cheek, 0))
    return join(*parts)


def locks(color, *places):
    return [ball(x, y, z, (0.1, 0.17, 0.09), color, 0) for x, y, z in places]


def legs(cloth, boot, trim):
    parts = []
    for side, joint in ((-1, "LegLeft"), (1, "LegRight")):
        x = side * 0.125
        leg = turn([(0.085, 0.28), (0.105, 0.4), (0.115, 0.58)], cloth, 8).moved(x)
        shaft = turn([(0.085, 0.05), (0.095, 0.12), (0.1, 0.26), (0.125, 0.27), (0.125, 0.33), (0.09, 0.34)],
                     [boot, boot, boot, trim, trim, trim], 8).moved(x)
        foot = ball(x, 0.06, 0.055, (0.1, 0.085, 0.17), boot * 0.92, 1)
        parts.append(on(joint, leg, shaft, foot))
    return parts


def arms(cloth, hand, cuff, thick=0.08):
    parts = []
    for side, arm, fore in ((-1, "ArmLeft", "HandLeft"), (1, "ArmRight", "HandRight")):
        upper = tube([(side * 0.2, 1.05, 0), (side * 0.28, 0.96, 0), (side * 0.35, 0.74, 0)],
                     [0.04, thick * 1.1, thick], cloth, 7)
        wrist = (side * 0.385, 0.55, 0.04)
        lower = tube([(side * 0.34, 0.79, 0), (side * 0.37, 0.66, 0.02), wrist, np.add(wrist, (0, 0.01, 0))],
                     [0.03, thick, thick * 1.2, 0], [cloth, cloth, cuff, cuff * 0.5], 7)
        parts += [on(arm, upper), on(fore, lower, ball(side * 0.39, 0.5, 0.045, 0.088, hand, 0))]
    return parts


def body(cloth, belt, skirt=None, hem=0.42, trim=gold, flare=0.29):
    parts = [on("Body", turn([(0.2, 0.6), (0.2, 0.72), (0.235, 0.88), (0.23, 0.99), (0.15, 1.07), (0.08, 1.12)], cloth,
                             12, flat=0.8))]
    skirt = cloth if skirt is None else skirt
    parts.append(on("Hips",
                    turn([(flare, hem), (flare + 0.01, hem + 0.045), (flare - 0.015, hem + 0.05), (0.215, 0.66)],
                         [trim, trim, skirt, skirt], 12, flat=0.88),
                    turn([(0.225, 0.61), (0.235, 0.65), (0.235, 0.69), (0.21, 0.72)], belt, 10, flat=0.84),
                    ball(0, 0.665, 0.2, (0.065, 0.06, 0.03), gold, 0)))
    return parts


def cape(color, dark, length=0.85, width=0.3):
    """A cloth that widens and lifts at its lower end."""
    rows = []
    for i in range(5):
        t = i / 4
        half = 0.2 + (width - 0.1) * t
        rows.append([(x * half, 1.08 - length * t,
                      -0.17 - 0.2 * t ** 1.3 - 0.07 * (1 - x * x) - 0.025 * np.cos(x * 9) * t)
                     for x in np.linspace(-1, 1, 6)])
    outside = grid_cloth(rows, mix(color, dark, 0.0), (0, 0.2, -1))
    inside = grid_cloth(rows, mix(color, dark, 0.55), (0, 0, 1))
    share = np.clip((1.08 - outside.positions[:, 1]) / length, 0, 1)
    outside.colors[:, :3] = mix(color, dark, share * 0.45)
    return on("Cape", outside, inside)


def grid_cloth(rows, color, side):
    cloth = grid(rows, color)
    cloth.normals *= np.sign(cloth.normals @ np.array(side, float))[:, None]
    cloth.triangles = facing(cloth.positions, cloth.triangles, cloth.normals)
    return cloth


def sheet(rows, color, side, inside=None):
    """Cloth, skin or a leaf that is seen from both sides."""
    inside = np.multiply(color, 0.75) if inside is None else inside
    return join(grid_cloth(rows, color, side), grid_cloth(rows, inside, np.negative(side)))


def robe(color, trim, belt=None, wide=0.35, boot=leather_dark):
    """Down to the ground, so that shoes do for legs."""
    belt = trim if belt is None else belt
    shoes = [on("Leg" + end, ball(side * 0.13, 0.06, 0.08, (0.1, 0.07, 0.18), boot, 0))
             for side, end in ((-1, "Left"), (1, "Right"))]
    return [on("Hips", turn([(0, 0.12), (wide, 0.07), (wide + 0.01, 0.13), (wide - 0.005, 0.14), (wide * 0.78, 0.4),
                             (0.215, 0.66)], [trim * 0.4, trim, trim, color, color, color], 14, flat=0.92),
               turn([(0.235, 0.6), (0.245, 0.64), (0.24, 0.7), (0.21, 0.72)], belt, 12, flat=0.86)),
            on("Body", turn([(0.2, 0.62), (0.225, 0.86), (0.22, 0.99), (0.12, 1.09)], color, 12, flat=0.82)), *shoes]


def plates(color, light, trim=gold, wide=1.0):
    """Armour for chest and shoulders."""
    parts = [on("Body", turn([(0.21, 0.7), (0.25, 0.86), (0.255, 0.97), (0.16, 1.07), (0.1, 1.11)],
                             [color * 0.8, color, light, light, color], 12, flat=0.86))]
    for side, joint in ((-1, "ArmLeft"), (1, "ArmRight")):
        parts.append(on(joint,
                        ball(side * (0.24 + 0.05 * wide), 1.03, 0, np.array((0.175, 0.125, 0.185)) * wide, light, 1),
                        ball(side * (0.27 + 0.05 * wide), 0.93, 0, np.array((0.15, 0.1, 0.16)) * wide, color, 0),
                        ball(side * 0.3, 1.03 + 0.11 * wide, 0, 0.05, trim, 0)))
    return parts


def beard(color, long=0.45, wide=0.17):
    shape = turn([(0, 1.24 - long), (wide * 0.55, 1.24 - long * 0.65), (wide, 1.15), (wide * 0.9, 1.22), (0, 1.26)],
                 color, 8, flat=0.55)
    return shape.moved(0, 0, 0.2)


def hoop(radius, thick, color, sides=12):
    """Stands upright, open to the north."""
    angles = np.linspace(0, 2 * np.pi, sides + 1)
    return tube([(radius * np.sin(a), radius * np.cos(a), 0) for a in angles], thick, color, 5)


def apron(color, low=0.36, high=1.0):
    """Covers the front only."""
    shape = turn([(0.3, low), (0.31, low + 0.04), (0.25, 0.64), (0.255, 0.7), (0.265, 0.88), (0.24, high)],
                 [color * 0.8, color, color, color, color, color * 1.1], 14, flat=0.92)
    return shape.bent(lambda p: p * np.where(p[:, 2:] < 0.04, 0.7, 1) ** (1, 0, 1))


def held(shape, side=1, out=0):
    """Weapons are models of their own in the game, and hang on the same joints. `out` leans long things away from the
    face, in degrees."""
    shape = shape.turned(-out * side, 2) if out else shape
    return on("GripRight" if side > 0 else "GripLeft", shape.moved(side * 0.39, 0.5, 0.06))

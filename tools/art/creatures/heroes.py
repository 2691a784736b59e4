"""The three classes of players. Their weapons are models of their own."""
import numpy as np

from creatures.people import (arms, body, cape, face, gold, leather, leather_dark, legs, locks, on, skin, steel,
                              steel_light)
from solids.shapes import ball, join, rgb, tube, turn


def warrior():
    red, dark = rgb("cf3f3a"), rgb("7c2740")
    plate = [on("Body", turn([(0.21, 0.7), (0.25, 0.86), (0.255, 0.97), (0.16, 1.07), (0.1, 1.11)],
                             [steel * 0.8, steel, steel_light, steel_light, steel], 12, flat=0.86))]
    for side, joint in ((-1, "ArmLeft"), (1, "ArmRight")):
        for i, (r, y) in enumerate(((0.175, 1.03), (0.15, 0.94))):
            shell = ball(side * (0.29 + 0.03 * i), y, 0, (r, r * 0.7, r * 1.05), steel_light if i == 0 else steel,
                         1 - i)
            plate.append(on(joint, shell))
        plate.append(on(joint, ball(side * 0.3, 1.13, 0, (0.05, 0.05, 0.05), gold, 0)))
    dome = turn([(0.27, 1.3), (0.315, 1.36), (0.3, 1.5), (0.22, 1.62), (0.1, 1.68), (0, 1.69)],
                [steel * 0.8, steel, steel, steel_light, steel_light, steel_light], 12)

    def open_front(p):  # leaves the face free and makes a peak above it
        p[:, 1] += np.clip(p[:, 2] - 0.05, 0, 1) * np.clip((1.56 - p[:, 1]) * 5, 0, 1) * 0.75
        return p
    crest = []
    for i, angle in enumerate(np.linspace(-0.95, 1.5, 7)):  # from the brow to the neck
        out = np.array([0, np.cos(angle), -np.sin(angle)])
        root, size = np.array([0, 1.38, -0.02]) + out * 0.28, 0.2 + 0.07 * np.sin(i * 0.6)
        crest.append(tube([root, root + out * size * 0.7 - (0, 0, 0.05), root + out * size - (0, 0, 0.17)],
                          [0.06, 0.085, 0], red * (1 + 0.05 * (i % 2)), 5))
    band = turn([(0.3, 1.475), (0.315, 1.5), (0.29, 1.53)], gold, 12)
    return join(body(red, leather_dark, red, 0.4), legs(leather_dark, steel * 0.85, steel_light),
                arms(dark, leather, steel, 0.085), plate, on("Head", face(), dome.bent(open_front), band, *crest),
                cape(red, dark, 0.86))


def mage():
    blue, dark, violet = rgb("4a5fc9"), rgb("2e2f73"), rgb("8d6be0")
    robe = on("Hips", turn([(0.35, 0.07), (0.36, 0.13), (0.345, 0.14), (0.27, 0.4), (0.215, 0.66)],
                           [gold, gold, blue, blue, blue], 14, flat=0.92),
              turn([(0.235, 0.6), (0.245, 0.64), (0.24, 0.7), (0.21, 0.72)], gold, 12, flat=0.86))
    chest = on("Body", turn([(0.2, 0.62), (0.225, 0.86), (0.22, 0.99), (0.12, 1.09)], blue, 12, flat=0.82),
               turn([(0.31, 0.9), (0.32, 0.93), (0.2, 1.07), (0.1, 1.13)], [gold, violet, violet, violet], 12,
                    flat=0.85))
    brim = turn([(0.0, 1.5), (0.5, 1.475), (0.52, 1.5), (0.5, 1.52), (0.27, 1.56)], [dark, dark, gold, blue, blue], 18)
    cone = turn([(0.275, 1.54), (0.28, 1.6), (0.265, 1.62), (0.2, 1.8), (0.13, 1.98), (0.07, 2.14), (0, 2.24)],
                [gold, gold, blue, blue, blue, violet, violet], 12)

    def droop(p):
        up = np.maximum(p[:, 1] - 1.62, 0)
        p[:, 2] -= up ** 2 * 0.75
        p[:, 0] += up ** 2 * 0.35
        p[:, 1] -= up ** 2 * 0.35
        return p
    hat = join(brim, cone).bent(droop).moved(0, 0, -0.03)
    white = rgb("f3ead8")
    strands = locks(white, (-0.24, 1.3, 0), (0.24, 1.3, 0), (-0.1, 1.3, -0.22), (0.1, 1.3, -0.22))
    return join(robe, chest, legs(dark, leather_dark, gold), arms(blue, skin, gold, 0.088),
                on("Head", face(), *strands, hat))


def archer():
    green, dark, sand = rgb("2f9482"), rgb("1f5560"), rgb("f0d9a8")
    hood = ball(0, 1.38, -0.045, (0.31, 0.31, 0.3), green, 2)

    def open_face(p):
        front = np.clip(p[:, 2] - 0.06, 0, 1)
        p[:, 2] -= front * 0.95
        back = np.clip(-p[:, 2] - 0.12, 0, 1) * np.clip((p[:, 1] - 1.25) * 3, 0, 1)
        p[:, 2] -= back * 0.6
        p[:, 1] += back * 0.25
        return p
    hood = hood.bent(open_face)
    collar = turn([(0.3, 0.92), (0.31, 0.95), (0.22, 1.08), (0.13, 1.15)], [sand, green, green, green], 12, flat=0.88)
    fringe = [ball(x, y, 0.2, (0.09, 0.06, 0.06), rgb("d98a3c"), 0)
              for x, y in ((-0.12, 1.48), (0.02, 1.5), (0.14, 1.46))]
    quiver = join(turn([(0.07, 0), (0.085, 0.5), (0.07, 0.5), (0, 0.45)], leather, 8),
                  *[join(tube([(x, 0.48, z), (x, 0.52, z), (x, 0.7, z)], [0.0, 0.035, 0.025], rgb("f06a4a"), 4))
                    for x, z in ((-0.035, 0), (0.035, 0.02), (0, -0.03))]).turned(-28, 2).moved(-0.14, 0.72, -0.27)
    return join(body(sand, leather_dark, leather, 0.42, dark), legs(dark, leather, sand),
                arms(sand, leather, leather, 0.075), on("Head", face(), hood, *fringe), on("Body", collar, quiver),
                cape(green, dark, 0.62, 0.26))

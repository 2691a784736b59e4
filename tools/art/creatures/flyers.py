"""All that has wings, and the wings that players wear: one skeleton, of which each uses what it needs."""
import numpy as np

from creatures.beasts import beast, beast_clips, four_legs, greeting, rearing, skin_over
from creatures.moves import sway
from creatures.people import gold, leather, on, sheet
from solids.shapes import ball, join, mix, rgb, tube, unit

wing_bones = {"WingLeft": ("Body", (-0.12, 0.06, -0.02)), "TipLeft": ("WingLeft", (-0.62, 0.2, -0.04)),
              "WingRight": ("Body", (0.12, 0.06, -0.02)), "TipRight": ("WingRight", (0.62, 0.2, -0.04))}
flyer = {"Body": (None, (0, 0, 0)), "Head": ("Body", (0, 0.1, 0.12)), "Tail": ("Body", (0, 0, -0.2)), **wing_bones}


def lifted(skeleton, x=0, y=0, z=0):
    return {name: (above, tuple(np.add(place, (x, y, z)))) for name, (above, place) in skeleton.items()}


# A dragon is a beast with a flyer's wings upon its back.
dragon = {**beast, **lifted(wing_bones, 0, 0.9, 0.05)}


def on_wing(shape, side, skeleton, bend=0.62):
    """Gives the part beyond the bend to the tip."""
    names, end = list(skeleton), "Left" if side < 0 else "Right"
    shape.joints = np.where(np.abs(shape.positions[:, 0]) > bend, names.index("Tip" + end), names.index("Wing" + end))
    return shape


def skin_wing(side, color, edge, bones, span=1.3, deep=0.8, skeleton=None):
    """Skin between four fingers, cut out at its hem."""
    skeleton = skeleton or flyer
    rows = []
    for t in np.linspace(0, 1, 9):
        x = 0.1 + (span - 0.1) * t
        front = 0.1 + 0.22 * np.sin(min(t * 1.9, 1.57)) - 0.62 * max(t - 0.45, 0)
        hem = front - deep * (1 - 0.75 * t) * (1 if round(t * 8) % 2 == 0 else 0.68)
        high = 0.06 + 0.26 * np.sin(t * 2.4)
        rows.append([(side * x, high - 0.07 * s, front + (hem - front) * s) for s in (0, 0.5, 1)])
    skin = sheet(rows, color, (0, 1, 0))
    skin.colors[2::3, :3] = edge
    points = np.array(rows)
    fingers = [tube(points[:, 0], np.linspace(0.055, 0.02, 9), bones, 4)]
    fingers += [tube([points[4, 0], points[i, 2]], [0.035, 0.012], bones, 4) for i in (2, 4, 6)]
    claw = tube([points[4, 0], points[4, 0] + (side * 0.03, 0.08, 0.16)], [0.05, 0], rgb("fff0d0"), 4)
    return on_wing(join(skin, *fingers, claw), side, skeleton)


def bat():
    fur, skin, edge = rgb("7a5aa6"), rgb("b0508c"), rgb("5f2f78")
    head = [ball(0, 0.16, 0.2, (0.23, 0.21, 0.21), fur, 1), ball(0, 0.1, 0.38, (0.1, 0.07, 0.06), rgb("f0a0a8"), 0)]
    for side in (-1, 1):
        head.append(tube([(side * 0.13, 0.28, 0.16), (side * 0.22, 0.46, 0.14), (side * 0.27, 0.66, 0.1)],
                         [0.12, 0.11, 0], fur * 0.9, 5))
        head.append(tube([(side * 0.14, 0.3, 0.22), (side * 0.21, 0.43, 0.21), (side * 0.25, 0.54, 0.17)],
                         [0.06, 0.055, 0], rgb("f0a0a8"), 4))
        head.append(ball(side * 0.1, 0.2, 0.385, (0.055, 0.06, 0.035), rgb("ffe45a"), 0))
        head.append(tube([(side * 0.045, 0.05, 0.38), (side * 0.045, -0.06, 0.39)], [0.028, 0], np.ones(3), 4))
    trunk = [ball(0, -0.02, -0.06, (0.19, 0.21, 0.25), fur, 1),
             ball(0, -0.05, 0.08, (0.14, 0.15, 0.13), rgb("d9c3e8"), 0)]
    feet = [tube([(s * 0.08, -0.15, -0.2), (s * 0.1, -0.26, -0.26), (s * 0.1, -0.34, -0.2)], [0.04, 0.035, 0], edge, 4)
            for s in (-1, 1)]
    shape = join(on("Body", *trunk, skeleton=flyer), on("Head", *head, skeleton=flyer),
                 on("Tail", *feet, skeleton=flyer), *[skin_wing(s, skin, edge, fur * 0.7, 1.25, 0.75) for s in (-1, 1)])
    return shape


def emberwing():
    """A young dragon with fire in its wings."""
    scale, belly, fire, horn = rgb("d9483a"), rgb("ffc46a"), rgb("ffa63a"), rgb("fff0d0")
    trunk = skin_over([(-0.64, 0.6, 0.02, 0.02), (-0.56, 0.62, 0.15, 0.15), (-0.3, 0.64, 0.26, 0.26),
                       (0.05, 0.68, 0.27, 0.28), (0.34, 0.76, 0.2, 0.21), (0.45, 0.8, 0.02, 0.02)], scale, belly, 10)
    head = [tube([(0, 0.78, 0.3), (0, 1.0, 0.5), (0, 1.2, 0.56)], [0.18, 0.14, 0.13], scale, 8),
            skin_over([(0.4, 1.28, 0.02, 0.02), (0.45, 1.28, 0.18, 0.17), (0.66, 1.26, 0.19, 0.17),
                       (0.82, 1.18, 0.12, 0.1), (0.98, 1.15, 0.11, 0.09), (1.02, 1.15, 0.02, 0.02)], scale * 1.05,
                      belly, 10)]
    for side in (-1, 1):
        head.append(tube([(side * 0.11, 1.4, 0.5), (side * 0.2, 1.54, 0.36), (side * 0.24, 1.78, 0.3)],
                         [0.07, 0.055, 0], horn, 5))
        head.append(ball(side * 0.15, 1.33, 0.73, (0.04, 0.055, 0.05), rgb("ffe45a"), 0))
        head.append(tube([(side * 0.17, 1.26, 0.5), (side * 0.34, 1.3, 0.4)], [0.09, 0], fire, 4))
    crest = [tube([(0, y - 0.06, z + 0.05), (0, y + 0.06, z - 0.02), (0, y + 0.17, z - 0.16)], [0.06, 0.05, 0], fire, 4)
             for y, z in ((0.92, -0.02), (0.86, -0.32), (0.74, -0.52))]
    neck = [tube([(0, y - 0.06, z + 0.05), (0, y + 0.14, z - 0.18)], [0.065, 0], fire, 4)
            for y, z in ((1.42, 0.44), (1.26, 0.4), (1.08, 0.34))]
    tail = [tube([(0, 0.62, -0.55), (0.04, 0.56, -0.82), (0.1, 0.6, -1.1), (0.02, 0.78, -1.34)],
                 [0.14, 0.11, 0.07, 0.04], scale, 7),
            tube([(0.02, 0.76, -1.32), (0.0, 0.86, -1.42), (-0.02, 1.04, -1.5), (-0.06, 1.26, -1.48)],
                 [0.05, 0.15, 0.12, 0], [fire, fire, belly, np.ones(3)], 6)]
    seat = [ball(0, 0.97, 0.08, (0.15, 0.05, 0.17), leather, 1), ball(0, 1.03, -0.06, (0.15, 0.07, 0.04), gold, 0)]
    sails = []
    for side in (-1, 1):
        wing = skin_wing(side, fire, rgb("ffe08a"), scale * 0.85, 1.45, 1.0, dragon)
        sails.append(wing.moved(0, 0.9, 0.05))
    return join(on("Body", trunk, *crest, *seat, skeleton=dragon), on("Head", *head, *neck, skeleton=dragon),
                on("Tail", *tail, skeleton=dragon), four_legs(scale * 0.85, horn, 0.075, 0.5, 0.28, -0.38, 0.19),
                *sails)


def plume(root, tip, wide, color, end=None):
    """A feather of a wing: flat, with a ridge."""
    root, tip = np.array(root, float), np.array(tip, float)
    along = tip - root
    across = np.cross(along, (0.0, 0.15, 1.0))
    across *= wide / np.linalg.norm(across)
    ridge = np.array((0, 0, -wide * 0.35))
    end = color if end is None else end
    row = [(root + across * 0.3, root + ridge * 0.5, root - across * 0.3),
           (root + along * 0.65 + across, root + along * 0.65 + ridge, root + along * 0.65 - across),
           (root + along * 0.9 + across * 0.75, root + along * 0.9 + ridge * 0.6, root + along * 0.9 - across * 0.75),
           (tip, tip, tip)]
    colors = np.array([color, color, mix(color, end, 0.7), end])
    shape = sheet(row, colors, (0, 0, -1), colors * 0.94)
    shape.normals = unit(shape.normals * 0.5 + (0, 0.8, 0))  # light as from above, whichever side one sees
    return shape


def feather_wings(colors, size=1.0, sharp=1.0, trim=None):
    """They open behind a back and point up and out. `colors`: root, middle and tip."""
    parts = []
    for side in (-1, 1):
        arm = [np.array(p) * (side, 1, 1) * size
               for p in ((0.06, 0, 0), (0.3, 0.24, -0.1), (0.62, 0.4, -0.16), (0.92, 0.62, -0.2))]
        wing = [tube(arm, np.array((0.05, 0.07, 0.06, 0.02)) * size, colors[0] if trim is None else trim, 5)]
        for layer, (count, long, wide) in enumerate(((9, 0.95, 0.105), (7, 0.6, 0.1), (5, 0.32, 0.085))):
            for i in range(count):
                t = i / (count - 1)
                at = t * 2.85
                root = arm[int(at)] + (arm[int(at) + 1] - arm[int(at)]) * (at % 1)
                angle = np.radians(-78 + 118 * t ** 1.15)
                reach = long * size * (0.62 + 0.5 * np.sin(t * 2.5))
                tip = root + np.array((side * np.cos(angle), np.sin(angle), -0.16)) * reach
                wing.append(plume(root - (0, 0, 0.02 * layer), tip - (0, 0, 0.04 * layer), wide * size * sharp,
                                  colors[2 - layer] if layer else colors[1], colors[2 - layer]))
        parts.append(on_wing(join(*wing), side, flyer, 0.62 * size))
    return parts


def feathers():
    white = rgb("fffaf0")
    return join(*feather_wings((white, white, rgb("bcd8f2"))))


def silver():
    return join(*feather_wings((rgb("dfeaf4"), rgb("b9cbe0"), rgb("6d86b4")), 1.08, 0.72, gold),
                on("Body", ball(0, 0.02, -0.06, (0.1, 0.13, 0.06), rgb("5fd0ff"), 0), skeleton=flyer))


def dawn():
    """Two pairs, and a small sun between them."""
    upper = feather_wings((rgb("fff2b0"), rgb("ffc24a"), rgb("ff6f5a")), 1.15)
    lower = feather_wings((rgb("ffe08a"), rgb("ff9f5a"), rgb("e8508a")), 0.75)
    lower = [wing.turned(-side * 52, 2).moved(0, -0.05, 0.03) for wing, side in zip(lower, (-1, 1))]
    sun = [ball(0, 0.12, -0.1, 0.13, rgb("fff6c8"), 0)]
    for a in np.arange(8) * np.pi / 4:
        out = np.array((np.sin(a), np.cos(a), 0))
        sun.append(tube([out * 0.13 + (0, 0.12, -0.1), out * 0.34 + (0, 0.12, -0.1)], [0.05, 0], gold, 4))
    return join(*upper, *lower, on("Body", *sun, skeleton=flyer))


def flaps(size, middle=0, shift=0.0):
    """Both wings at once; the tips follow a little later."""
    moves = {}
    for side, end in ((-1, "Left"), (1, "Right")):
        moves["Wing" + end] = sway(side * size, side * middle, 2, shift)
        moves["Tip" + end] = sway(side * size * 0.8, side * middle * 0.5, 2, shift - 0.15)
    return moves


def folded(*angles):
    return {"Wing" + end: [(0, 0, side * a) for a in angles] for side, end in ((-1, "Left"), (1, "Right"))}


flyer_clips = [
    ("idle", 0.8, True, {**flaps(28, 6), "Head": sway(4), "up": [0, 0.07, 0.1, 0.05, 0]}),
    ("run", 0.5, True, {**flaps(38, 6), "Body": [(16, 0, 0)], "Head": [(-12, 0, 0)], "up": [0, 0.08, 0.1, 0.05, 0]}),
    ("attack_1", 0.7, False,
     {**folded(0, 55, -35, 0), "Body": [(0, 0, 0), (-30, 0, 0), (40, 0, 0), (0, 0, 0)], "up": [0, 0.25, -0.3, 0]}),
    ("skill_1", 0.9, False, {**folded(0, -40, 60, 50, 0), "Body": [(0, 0, 0), (-40, 0, 0), (30, 0, 0), (0, 0, 0)],
                             "up": [0, 0.5, -0.5, 0]}),
    ("stun", 1.0, True, {**flaps(14, 30), "Body": [(10, 0, z) for z in (0, 16, 0, -16, 0)], "up": [-0.2]}),
    ("hit", 0.4, False, {**folded(0, 45, 20, 0), "Body": [(0, 0, 0), (-35, 20, 0), (-10, 5, 0), (0, 0, 0)]}),
    ("die", 0.9, False, {**folded(0, 60, -20, -8), "Body": [(0, 0, 0), (-50, 40, 0), (-10, 120, 0), (0, 140, 0)],
                         "up": [0, 0.1, -0.6, -0.95]}),
]
# In "run_2" they carry their owner.
worn_clips = [("idle", 2.4, True, flaps(7, 4)), ("run", 0.9, True, flaps(12, -8)), ("run_2", 0.7, True, flaps(34, 6)),
              ("show", 1.6, False, folded(0, 40, 46, -16, -20, 0)), ("mount", 2.4, True, flaps(6, 10))]
dragon_clips = [(name, seconds, loop, {**moves, **(flaps(22, 12) if loop else folded(0, 45, -20, 0))})
                for name, seconds, loop, moves in beast_clips]
dragon_greeting = greeting({**rearing, **folded(0, 45, -20, 0)})

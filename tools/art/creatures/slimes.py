"""Slimes."""
from creatures.moves import sway
from creatures.people import eye
from solids.shapes import ball, join, mix, rgb, tube, turn

drop = {"Body": (None, (0, 0, 0)), "Top": ("Body", (0, 0.42, 0))}


def slime(color=rgb("58d6c0"), deep=rgb("1f8f9c")):
    profile = [(0, 0.0), (0.46, 0.0), (0.56, 0.08), (0.56, 0.2), (0.5, 0.38), (0.38, 0.54), (0.22, 0.66), (0.08, 0.74),
               (0, 0.76)]
    dome = turn(profile, [mix(deep, color, t) for t in (0, 0, 0.1, 0.35, 0.7, 0.95, 1, 1, 1)], 18)
    parts = [dome, ball(-0.2, 0.56, 0.17, (0.12, 0.06, 0.06), (1, 1, 1), 1).turned(0),
             ball(-0.33, 0.42, 0.2, 0.035, (1, 1, 1), 0)]
    for side in (-1, 1):
        parts.append(ball(side * 0.18, 0.41, 0.415, (0.065, 0.1, 0.06), eye, 1))
        parts.append(ball(side * 0.18 + 0.02, 0.46, 0.455, 0.028, (1, 1, 1), 0))
        parts.append(ball(side * 0.29, 0.3, 0.43, (0.06, 0.035, 0.04), rgb("f59a9a"), 0))
    stem = tube([(0, 0.72, 0), (0.02, 0.86, 0), (0.08, 0.95, 0)], [0.035, 0.025, 0.02], rgb("6f9a3c"), 5)
    for side in (-1, 1):
        leaf = ball(0, 0, 0, (0.15, 0.02, 0.075), rgb("b7d24e"),
                    1).turned(side * 18, 2).moved(0.07 + side * 0.13, 0.97, 0)
        parts.append(leaf)
    shape = join(*parts, stem)
    shape.joints = (shape.positions[:, 1] > 0.5).astype(int)
    return shape.scaled(0.85)


drop_clips = [
    ("idle", 1.6, True, {"Top": sway(5, 0, 2)}),
    ("run", 0.6, True, {"Body": [(0, 0, 0), (-8, 0, 0), (6, 0, 0), (0, 0, 0)],
                        "Top": [(0, 0, 0), (-9, 0, 0), (12, 0, 0), (0, 0, 0)], "up": [0, 0.2, 0.28, 0.2, 0]}),
    ("attack_1", 0.7, False, {"Body": [(0, 0, 0), (-22, 0, 0), (34, 0, 0), (0, 0, 0)], "up": [0, 0, 0.35, 0],
                              "Top": [(0, 0, 0), (-14, 0, 0), (18, 0, 0), (0, 0, 0)]}),
    ("stun", 1.2, True, {"Top": [(10, 0, z) for z in (0, 18, 0, -18, 0)], "Body": sway(5, 0, 2)}),
    ("hit", 0.4, False, {"Top": [(0, 0, 0), (-22, 0, 8), (12, 0, -5), (0, 0, 0)]}),
    ("die", 0.9, False, {"Top": [(0, 0, 0), (-15, 0, 0), (10, 0, 15), (0, 0, 0)], "up": [0, 0.15, -0.35, -0.6, -0.78]}),
]

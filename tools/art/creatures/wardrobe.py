"""What players may show instead of their gear: for each class a dress, a weapon and wings of every festival."""
import numpy as np

from creatures.flyers import feather_wings
from creatures.people import (arms, body, cape, face, gold, held, leather, leather_dark, legs, locks, on, people, robe,
                              skin)
from creatures.weapons import bow, staff, sword
from solids.shapes import ball, join, mix, rgb, tube, turn

plum, night, paper, glow = rgb("96588a"), rgb("3d3a78"), rgb("fff0d8"), rgb("ff9e38")
wheat, leaf, pumpkin, rust = rgb("f2cf6a"), rgb("7f9e42"), rgb("f08a2e"), rgb("b8502e")
class_colors = {"warrior": rgb("cf3f3a"), "mage": rgb("4a5fc9"), "archer": rgb("2f9482")}
hair = {"warrior": rgb("5a3630"), "mage": rgb("f3ead8"), "archer": rgb("d98a3c")}


def lantern(x, y, z, size=1.0):
    """Hangs from the point."""
    profile = [(0, -0.3), (0.05, -0.28), (0.1, -0.24), (0.13, -0.16), (0.1, -0.07), (0.05, -0.04), (0, -0.02)]
    colors = [gold, gold, glow, rgb("ffd27a"), glow, gold, gold]
    tassel = tube([(0, -0.3, 0), (0, -0.44, 0)], [0.02, 0.035], plum, 4)
    return join(turn(profile, colors, 8), tassel).scaled(size).moved(x, y, z)


def hair_of(job):
    crown = ball(0, 1.43, -0.07, (0.285, 0.245, 0.25), hair[job], 1)
    return [crown, *locks(hair[job], (-0.24, 1.31, -0.03), (0.24, 1.31, -0.03), (-0.1, 1.27, -0.2), (0.1, 1.27, -0.2))]


def festival(job):
    """Paper, silk and lanterns: over the head, at a wide hat, or in a bow on the back."""
    color = class_colors[job]
    dark = mix(color, night, 0.6)
    collar = turn([(0.29, 0.9), (0.31, 0.94), (0.21, 1.07), (0.12, 1.12)], [gold, paper, paper, paper], 12, flat=0.86)
    if job == "warrior":
        pole = tube([(0.1, 0.85, -0.24), (0.1, 1.5, -0.36), (0.08, 1.98, -0.26), (0.03, 2.1, 0.02), (0, 2.0, 0.2)],
                    [0.035, 0.035, 0.03, 0.025, 0.02], leather, 5)
        knot = [ball(0, 1.7, -0.1, (0.1, 0.1, 0.1), hair[job], 0), ball(0, 1.62, -0.09, (0.11, 0.04, 0.11), gold, 0)]
        sleeves = [on(joint, ball(side * 0.29, 0.99, 0, (0.17, 0.14, 0.18), paper, 1))
                   for side, joint in ((-1, "ArmLeft"), (1, "ArmRight"))]
        return join(body(color, gold, dark, 0.34), legs(paper * 0.9, dark, gold), arms(color, skin, paper, 0.095),
                    *sleeves, on("Body", collar, pole, lantern(0, 2.0, 0.2, 1.15)),
                    on("Head", face(), *hair_of(job), *knot), cape(paper, color, 0.7, 0.24))
    if job == "mage":
        brim = turn([(0, 1.58), (0.6, 1.44), (0.62, 1.47), (0.35, 1.63), (0.12, 1.78), (0, 1.82)],
                    [dark, dark, gold, color, color, gold], 16)
        lights = [lantern(0.53 * np.sin(a), 1.45, 0.53 * np.cos(a), 0.72) for a in (1.35, -1.35, 2.6, -2.6)]
        stole = [tube([(s * 0.13, 1.06, 0.12), (s * 0.15, 0.85, 0.24), (s * 0.15, 0.68, 0.25)], 0.045, gold, 4)
                 for s in (-1, 1)]
        hat = join(brim, *lights).moved(0, -1.6).turned(-14, 0).moved(0, 1.67, -0.06)
        return join(robe(color, gold, plum, 0.39), arms(paper, skin, gold, 0.1), on("Body", collar, *stole),
                    on("Head", face(), *hair_of(job), hat))
    loops = [ball(0, 0, 0, (0.2, 0.13, 0.07), paper, 1).turned(s * 24, 2).moved(s * 0.2, 0.84, -0.3) for s in (-1, 1)]
    ends = [tube([(s * 0.04, 0.8, -0.29), (s * 0.14, 0.6, -0.38), (s * 0.2, 0.36, -0.42)], [0.04, 0.07, 0.08], paper, 4)
            for s in (-1, 1)]
    buns = [ball(s * 0.2, 1.62, -0.06, 0.115, hair[job], 1) for s in (-1, 1)]
    pins = [lantern(s * 0.37, 1.62, -0.02, 0.6) for s in (-1, 1)]
    return join(body(color, gold, paper, 0.38, color), legs(dark, leather_dark, gold), arms(color, skin, gold, 0.085),
                on("Body", collar, *loops, *ends, ball(0, 0.84, -0.32, 0.075, glow, 0)),
                on("Head", face(), *hair_of(job), *buns, *pins))


def gourd(radius, flat=0.8):
    """A pumpkin with ribs, its stalk up."""
    def ribs(p):
        turned = 1 + 0.07 * np.cos(7 * np.arctan2(p[:, 0], p[:, 2]))
        return p * np.stack([turned, np.ones(len(p)), turned], 1)
    shape = turn([(0, -flat), (0.6, -0.8 * flat), (0.98, 0), (0.6, 0.8 * flat), (0.15, 0.68 * flat)],
                 [rust, pumpkin, pumpkin, rgb("ffb04a"), leaf], 14).bent(ribs)
    return join(shape, tube([(0, 0.6 * flat, 0), (0.08, 1.25 * flat, 0.05)], [0.16, 0.1], leaf * 0.8, 5)).scaled(radius)


def leaves(radius, y, count, color, size=0.14, z=0.0, rise=-0.1):
    """A ring of them, hanging outwards."""
    result = []
    for i, a in enumerate(np.arange(count) * 2 * np.pi / count):
        out = np.array((np.sin(a), 0, np.cos(a)))
        root, tone = out * radius + (0, y, z), mix(color, rust if i % 2 else wheat, 0.3 * (i % 3))
        result.append(tube([root, root + out * size * 0.6 + (0, rise * 0.4, 0), root + out * size * 1.2 + (0, rise, 0)],
                           [0.03, size * 0.55, 0], tone, 4))
    return result


def harvest(job):
    """What the fields gave: gourds on the shoulders, one for a hat, a hood of leaves."""
    color = class_colors[job]
    ears = [tube([(x, 0.9, -0.24), (x * 1.7, 1.35, -0.34), (x * 2.2, 1.62, -0.36), (x * 2.5, 1.86, -0.34)],
                 [0.015, 0.02, 0.055, 0], [wheat * 0.8, wheat * 0.9, wheat, wheat], 5) for x in (-0.17, -0.06, 0.06, 0.17)]
    if job == "warrior":
        pads = [on(joint, gourd(0.2).turned(-side * 16, 2).moved(side * 0.32, 1.06, 0))
                for side, joint in ((-1, "ArmLeft"), (1, "ArmRight"))]
        return join(body(wheat, leather_dark, color, 0.4, wheat), legs(leather, leather_dark, wheat),
                    arms(rust, leather, wheat, 0.09), *pads, on("Body", *ears),
                    on("Head", face(), *hair_of(job), *leaves(0.25, 1.53, 9, leaf, 0.13, -0.03, 0.12)),
                    cape(rust, leather_dark, 0.7))
    if job == "mage":
        hat = join(gourd(0.43, 0.66), *leaves(0.3, -0.16, 8, leaf, 0.16)).turned(-14, 0).moved(0, 1.72, -0.09)
        return join(robe(wheat, rust, leaf, 0.38), arms(color, skin, wheat, 0.09),
                    on("Body", *leaves(0.2, 1.02, 10, leaf, 0.17)), on("Head", face(), *hair_of(job), hat))
    hood = [part for r, y, n in ((0.27, 1.36, 9), (0.24, 1.5, 8), (0.15, 1.62, 6))
            for part in leaves(r, y, n, pumpkin, 0.16, -0.07, -0.12)]
    hood = [part for part in hood if part.positions[:, 2].mean() < 0.17 or part.positions[:, 1].mean() > 1.5]
    return join(body(leaf, leather_dark, wheat, 0.4, rust), legs(leather, leather_dark, wheat),
                arms(leaf, leather, rust, 0.08), on("Body", *leaves(0.2, 1.02, 10, rust, 0.18), *ears),
                on("Head", face(), *hair_of(job), ball(0, 1.62, -0.09, (0.16, 0.1, 0.15), rust, 0), *hood),
                cape(color, rust, 0.6, 0.25))


def festival_weapon(job):
    """Wood, gold and paper, with a lantern at the end."""
    if job == "warrior":
        blade = sword(1.35, 0.24, gold, (plum, rgb("ffd0e8")))
        return held(join(blade, lantern(0.17, 0.06, 0, 0.6), lantern(-0.17, 0.06, 0, 0.6)).turned(-16, 2))
    if job == "mage":
        hook = tube([(0, 0.76, 0), (0.02, 1.0, 0), (0.14, 1.16, 0), (0.28, 1.1, 0)], [0.04, 0.035, 0.03, 0.02], gold, 5)
        pole = staff(glow, gold, plum)
        return held(join(pole, hook, lantern(0.28, 1.1, 0, 1.0)).turned(-9, 2).moved(0.1))
    lights = [lantern(0, y, -0.18, 0.6) for y in (0.7, -0.62)]
    return held(join(bow(plum, gold).scaled(1.12), *lights).turned(-15, 0), -1)


def fan(job):
    """Open, and held up before the chest, in the hand that has no weapon."""
    color = class_colors[job]
    folds = [tube([(0, 0, 0), (0, 0.3, 0), (0, 0.34, 0)], [0.006, 0.05, 0.045], [paper, tone, gold], 4).scaled(1, 1, 0.3)
             .turned(turn, 2) for turn, tone in zip(range(-64, 65, 16), (color, paper) * 5)]
    shape = join(*folds, ball(0, 0, 0, 0.035, gold, 0))
    if job == "archer":  # right hands keep things upright; this leans like in a left one
        return held(shape.turned(12).moved(0, 0.04, 0.08).turned(-52, 0))
    return held(shape.turned(-12).moved(0, 0.04, 0.08), -1)


def feathers(job):
    """Small wings that keep still: they are worn like a second weapon, which has no joints of its own."""
    color = class_colors[job]
    wings = join(*feather_wings((rgb("fffaf0"), mix(rgb("fffaf0"), color, 0.25), color), 0.62))
    shape = join(wings.turned(-12).moved(0, 0.98, -0.2))
    shape.joints = np.full(len(shape.positions), list(people).index("Body"))
    return shape

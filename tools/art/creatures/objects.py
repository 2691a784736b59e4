"""What is gathered, mined or led along: no creatures, but drawn and animated like them."""
import numpy as np

from creatures.beasts import beast, beast_clips, horse
from creatures.moves import about, sway
from creatures.people import gold, hoop, on, sheet
from solids.shapes import ball, box, join, mix, rgb, tube, turn

plant = {"Root": (None, (0, 0, 0)), "Top": ("Root", (0, 0.1, 0))}
pole = {"Root": (None, (0, 0, 0)), "Pole": ("Root", (0, 0.1, 0)), "Top": ("Pole", (0, 2.4, 0))}


def gathered(die):
    return [("idle", 2.6, True, {"Top": sway(2.5, 0, 2)}),
            ("hit", 0.4, False, {"Top": [(0, 0, 0), (0, 0, 12), (0, 0, -7), (0, 0, 0)]}), ("die", 0.6, False, die)]


plant_clips = gathered({"Top": [(0, 0, 0), (20, 0, 40), (40, 0, 80)]})
rock_clips = gathered({"up": [0, 0.06, -0.35, -0.9]})
pole_clips = gathered({"Pole": [(0, 0, 0), (0, 0, 14), (0, 0, 50), (0, 0, 88)], "Top": [(0, 0, 0), (-30, 0, 0)]})


def herb():
    """Silver leaves in a star, and bells that glow."""
    silver, green, glow = rgb("e6f2f6"), rgb("7fb0a8"), rgb("a8f4ff")
    leaves = []
    for ring, (count, long, high) in enumerate(((8, 0.62, 0.16), (6, 0.42, 0.36))):
        for i in range(count):
            a = (i + ring * 0.5) * 2 * np.pi / count + 0.2
            out, side = np.array((np.sin(a), 0, np.cos(a))), np.array((np.cos(a), 0, -np.sin(a)))
            rows = []
            for t, wide in ((0.08, 0.03), (0.4, 0.12), (0.75, 0.1), (1.0, 0.0)):
                middle = out * long * t + (0, 0.05 + high * np.sin(t * 2.3), 0)
                rows.append([middle - side * wide + (0, 0.05, 0), middle, middle + side * wide + (0, 0.05, 0)])
            colors = np.array([green, silver, silver, np.ones(3)])
            leaves.append(sheet(rows, colors, (0, 1, 0), colors))
    bells = []
    for i in range(5):
        a = i * 1.257 + 0.5
        out = np.array((np.sin(a), 0, np.cos(a)))
        bells += [tube([(0, 0.1, 0), out * 0.08 + (0, 0.6, 0), out * 0.2 + (0, 0.82 - 0.05 * (i % 2), 0)],
                       [0.03, 0.022, 0.018], green, 4),
                  turn([(0.13, -0.2), (0.1, -0.1), (0, 0)], [np.ones(3), glow, rgb("8f9cf0")],
                       7).moved(*(out * 0.22 + (0, 0.84 - 0.05 * (i % 2), 0)))]
    return join(on("Root", *leaves, skeleton=plant), on("Top", *bells, skeleton=plant))


def vein():
    """Dark rock; the ore stands out of it in edges and shines."""
    rock, ore, rusty = rgb("6f6a80"), rgb("d4e4f2"), rgb("d9773f")
    stones = [ball(x, y, z, size, rock * tone, 1, 0.13, i)
              for i, (x, y, z, size, tone) in enumerate(((0, 0.3, 0, (0.55, 0.5, 0.46), 1),
                                                         (0.45, 0.18, 0.18, (0.34, 0.3, 0.32), 0.9),
                                                         (-0.46, 0.2, -0.05, (0.36, 0.34, 0.34), 1.1),
                                                         (0.05, 0.12, -0.45, (0.34, 0.24, 0.28), 0.95)))]
    crystals = []
    for i, (x, y, z, lean, head, size) in enumerate(((0.05, 0.6, 0.05, 6, 0, 1.2), (0.3, 0.45, 0.15, 38, 20, 0.95),
                                                     (-0.28, 0.5, 0.1, -34, -10, 1.0), (0.1, 0.45, -0.28, 20, 100, 0.8),
                                                     (-0.05, 0.38, 0.36, 40, -80, 0.85), (0.62, 0.3, 0.22, 52, 10, 0.6),
                                                     (-0.62, 0.34, 0.02, -50, 0, 0.65))):
        color = rusty if i in (1, 4, 6) else ore
        crystals.append(turn([(0.09, -0.15), (0.14, 0.2), (0.07, 0.42), (0, 0.46)],
                             [color * 0.6, color, color * 1.1, np.ones(3)],
                             5) .scaled(size).turned(-lean, 2).turned(head).moved(x, y, z))
    return join(*stones, *crystals)


def trap():
    """Two iron jaws lie open around a plate; the teeth catch the light."""
    iron, bright, rusty = rgb("7d7f92"), rgb("dfe6f2"), rgb("b5613a")
    teeth = []
    for i in range(14):
        a = (i + 0.5) * 2 * np.pi / 14
        teeth.append(turn([(0.075, 0), (0.05, 0.16), (0, 0.36)], [iron, bright, np.ones(3)], 5)
                     .turned(-14, 0).turned(np.degrees(a)).moved(np.sin(a) * 0.62, 0.1, np.cos(a) * 0.62))
    rim = [tube([(np.sin(a) * 0.64, 0.1, np.cos(a) * 0.64) for a in np.linspace(start, start + np.pi * 0.94, 12)],
                0.075, iron, 6) for start in (0.1, 0.1 + np.pi)]
    plate = turn([(0.3, 0.02), (0.3, 0.1), (0.1, 0.14), (0, 0.14)], [rusty * 0.7, rusty, rusty * 1.2, rusty], 10)
    springs = [box(0.5, 0.1, 0.16, rusty, 0.03).moved(x, 0.08, 0) for x in (-0.85, 0.85)]
    return join(plate, *teeth, *rim, *springs)


def banner():
    """Stands in a heap of stones, its cloth towards the north."""
    red, dark, wood = rgb("c9403f"), rgb("7c2740"), rgb("8a5a3a")
    post = [tube([(0, 0, 0), (0, 2.7, 0)], [0.06, 0.045], wood, 6),
            tube([(-0.6, 2.4, 0), (0.6, 2.4, 0)], 0.04, wood, 6), turn([(0, 2.65), (0.11, 2.8), (0, 3.08)], gold, 6),
            *[ball(x, 2.4, 0, 0.075, gold, 0) for x in (-0.6, 0.6)]]
    across = np.linspace(-1, 1, 9)
    rows = [[(x * 0.54, 2.37 - 1.5 * t - 0.32 * (1 - abs(x)) * (t == 1), 0.07 + 0.05 * np.sin(t * 6 + x))
             for x in across] for t in np.linspace(0, 1, 7)]
    cloth = sheet(rows, red, (0, 0, 1), dark)
    edge = np.array([[abs(x) > 0.9 or t == 6 for x in across] for t in range(7)]).reshape(-1, 1)
    cloth.colors[:63, :3] = np.where(edge, gold, mix(red, dark, np.repeat(np.arange(7) / 12, 9)))
    star = [tube([(0, 1.72, 0.12), (np.sin(a) * 0.17, 1.72 + np.cos(a) * 0.17, 0.14),
                  (np.sin(a) * 0.36, 1.72 + np.cos(a) * 0.36, 0.12)], [0.1, 0.07, 0], gold, 4)
            for a in np.arange(5) * 2 * np.pi / 5]
    stones = [ball(np.sin(a) * 0.27, 0.1, np.cos(a) * 0.27, (0.2, 0.17, 0.18), rgb("a39cae") * (0.85 + 0.06 * (i % 4)),
                   0, 0.12, i) for i, a in enumerate(np.arange(7) * 0.9)]
    return join(on("Root", *stones, skeleton=pole), on("Pole", *post, skeleton=pole),
                on("Top", cloth, *star, skeleton=pole))


def wheel(joint, x, z, radius=0.36):
    rim = hoop(radius, 0.05, rgb("6a4432"), 10)
    spokes = [tube([(0, -radius, 0), (0, radius, 0)], 0.03, rgb("b9834e"), 4).turned(a, 2) for a in (0, 60, 120)]
    return on(joint, join(rim, *spokes, ball(0, 0, 0, 0.08, gold, 0)).turned(90).moved(x, 0.36, z), skeleton=cart_bones)


def cart():
    """A pony, and behind it everything that a merchant owns, under a striped roof."""
    wood, cream, teal = rgb("b0713f"), rgb("fbeed2"), rgb("2f9c96")
    pony = horse(rgb("d9a066"), rgb("fff0d0"), None, rgb("5a3630"), teal, False)
    load = [box(0.9, 0.1, 1.5, wood * 0.8, 0.03).moved(0, 0.5, -1.75),
            *[box(0.07, 0.3, 1.54, wood, 0.02).moved(s * 0.45, 0.55, -1.75) for s in (-1, 1)],
            *[box(0.9, 0.3, 0.07, wood * 1.1, 0.02).moved(0, 0.55, z) for z in (-1.0, -2.5)],
            *[tube([(s * 0.28, 0.6, -1.0), (s * 0.29, 0.68, -0.4), (s * 0.25, 0.7, 0.2)], 0.035, wood, 5)
              for s in (-1, 1)]]
    for i in range(6):  # stripes across the roof
        rows = [[(x * 0.56, 1.0 + 0.62 * (1 - abs(x) ** 2.4), z) for x in np.linspace(-1, 1, 7)]
                for z in (-1.25 - 0.2 * i, -1.45 - 0.2 * i)]
        load.append(sheet(rows, cream if i % 2 else teal, (0, 1, 0), cream * 0.6))
    load += [tube([(s * 0.5, 0.6, z), (s * 0.54, 1.05, z)], 0.03, wood, 4) for s in (-1, 1) for z in (-1.3, -2.4)]
    load += [turn([(0.12, 0), (0.17, 0.16), (0.12, 0.34), (0, 0.34)], rgb("8a5638"), 8).moved(0.2, 0.6, -1.12),
             ball(-0.18, 0.74, -1.14, (0.18, 0.17, 0.14), rgb("e0bd7a"), 1),
             ball(0, 0.74, -2.56, (0.2, 0.2, 0.12), rgb("d5504a"), 1)]
    wheels = [wheel(joint, s * 0.56, z) for joint, z in (("WheelFront", -1.3), ("WheelBack", -2.2)) for s in (-1, 1)]
    return join(pony, on("Hips", *load, skeleton=cart_bones), *wheels)


cart_bones = {**beast, "WheelFront": ("Hips", (0, 0.36, -1.3)), "WheelBack": ("Hips", (0, 0.36, -2.2))}
cart_clips = [(name, seconds, loop, {**moves, **{wheel: about(0, *range(0, 181, 30))
                                                 for wheel in ("WheelFront", "WheelBack")}})
              for name, seconds, loop, moves in beast_clips if name == "run"]

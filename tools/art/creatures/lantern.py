"""Who keeps the Lantern Tower: a lantern himself."""
import numpy as np

from creatures.people import arms, cape, gold, held, hoop, on, robe
from solids.shapes import ball, join, rgb, tube, turn

plum, night, iron, flame = rgb("7a4a94"), rgb("3a2a60"), rgb("4a4468"), rgb("ffb04a")


def keeper():
    """His head is glass and fire under a small roof; he carries another light on a pole."""
    glass = turn([(0.22, 1.1), (0.31, 1.18), (0.31, 1.54), (0.24, 1.62)], [flame * 0.8, flame, rgb("ffe49a"), flame], 8)
    bars = [tube([(0.31 * np.sin(a), 1.12, 0.31 * np.cos(a)), (0.33 * np.sin(a), 1.6, 0.33 * np.cos(a))], 0.022, iron, 4)
            for a in np.arange(6) * np.pi / 3 + np.pi / 6]
    roof = turn([(0, 1.6), (0.36, 1.6), (0.37, 1.63), (0.25, 1.72), (0.12, 1.92), (0.05, 2.0), (0, 2.02)],
                [night, gold, gold, plum, plum, night, gold], 8)
    eyes = [ball(s * 0.11, 1.36, 0.29, (0.055, 0.095, 0.035), night, 0) for s in (-1, 1)]
    ring = hoop(0.09, 0.022, gold, 8).moved(0, 2.1, 0)
    collar = turn([(0.34, 0.92), (0.36, 0.96), (0.24, 1.08), (0.14, 1.16)], [gold, plum * 1.1, plum * 1.1, plum], 10, flat=0.88)
    pole = tube([(0, -0.6, 0), (0, 0.9, 0), (0.02, 1.18, 0), (0.16, 1.3, 0), (0.32, 1.22, 0)],
                [0.035, 0.04, 0.04, 0.035, 0.02], iron, 6)
    small = join(turn([(0, 0), (0.09, 0.02), (0.12, 0.14), (0.09, 0.26), (0, 0.28)], [gold, flame, rgb("ffe49a"), flame, gold], 7),
                 turn([(0.17, 0.24), (0.05, 0.36), (0, 0.37)], [plum, night, gold], 7)).moved(0.32, 0.9, 0)
    return join(robe(plum, gold, night, 0.37), arms(plum, iron, gold, 0.09), on("Body", collar),
                on("Head", glass, *bars, *eyes, roof.turned(-10, 0).moved(0, 0.02, 0.26), ring), cape(night, plum * 0.6, 0.8), held(join(pole, small), out=14))

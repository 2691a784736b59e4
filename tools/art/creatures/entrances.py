"""How the heroes of the three classes leap up to the camera when somebody new is made, and how it flies with them.

They do so in the scene 1001, `content/places/1001_characters.stage.lua`: places are those of its ground, and the client
turns each hero about where he lands. Keys are (time, x, y, z) or (time, value), in seconds; curves between them are soft
and never swing beyond.
"""
from dataclasses import dataclass

import numpy as np

from creatures import arms, heroes
from creatures.family import people_size
from creatures.moves import stance
from solids.shapes import join

GROUND = 5.5       # height of the court
PILLAR = 1.72      # of the broken ones from which they leap
RATE = 30          # poses a second
AHEAD = np.array([-1.25, 2.3, -6.7])  # from a hero to the camera that has him to the right of the windows
ASIDE, PITCH = 10.6, 8.5  # degrees: how far right of the middle he stands, and how far the camera looks down


def curve(keys, times):
    """Through all keys, flat at each peak."""
    at, values = np.array([k[0] for k in keys], float), np.array([k[1:] for k in keys], float)
    if len(keys) == 1:
        return np.repeat(values, len(times), 0)
    step = np.diff(at)[:, None]
    slope = np.diff(values, axis=0) / step
    a, b = slope[:-1], slope[1:]
    inner = np.where(a * b > 0, 2 * a * b / np.where(a + b == 0, 1, a + b), 0)
    tangent = np.vstack([np.zeros((1, values.shape[1])), inner, np.zeros((1, values.shape[1]))])
    i = np.clip(np.searchsorted(at, times, "right") - 1, 0, len(keys) - 2)
    t = np.clip((times - at[i]) / np.diff(at)[i], 0, 1)[:, None]
    return ((1 + 2 * t) * (1 - t) ** 2 * values[i] + t * t * (3 - 2 * t) * values[i + 1]
            + step[i] * (t * (1 - t) ** 2 * tangent[i] - t * t * (1 - t) * tangent[i + 1]))


def soft(line, width=9):
    return np.convolve(np.pad(line, width // 2, "edge"), np.full(width, 1 / width), "valid")


def moment(seconds):
    return np.linspace(0, seconds, int(seconds * RATE) + 1)


@dataclass
class Leap:
    """`off` and `down` are when feet leave the pillar and touch the court, `high` how far above the pillar he gets."""
    pillar: tuple  # x, z
    landing: tuple
    off: float
    down: float
    high: float
    seconds: float
    drifts = 9.0  # seconds in which the camera then goes to and fro

    def way(self, times):
        """From the landing, in the world."""
        share = np.clip((times - self.off) / (self.down - self.off), 0, 1)
        x, z = (np.subtract(self.pillar, self.landing)[:, None] * (1 - share)).tolist()
        # A throw that starts at the pillar's height, peaks and ends at 0.
        up, fall = np.sqrt(self.high), np.sqrt(self.high + PILLAR)
        height = self.high + PILLAR - ((up + fall) * share - up) ** 2
        return np.stack([x, np.where(share <= 0, PILLAR, np.where(share >= 1, 0, height)), z], 1)

    def steps(self, crouch):
        """Of the hips, as his skeleton has it: he looks south."""
        times = moment(self.seconds)
        way = self.way(times) * (-1, 1, -1) / people_size
        way[:, 1] += curve(crouch, times)[:, 0]
        return way

    def shade(self):
        """Where his shade lies, and how large: within the pillar, and lost while he is high above the court."""
        times = moment(self.seconds)
        way = self.way(times)
        stands = times <= self.off
        size = np.where(stands, 0.45, np.clip(1 - way[:, 1] / 2.4, 0.02, 1))
        way[:, 1] = np.where(stands, way[:, 1], 0)
        return way * (-1, 1, -1) / people_size, size

    def flight(self):
        """The camera sees him on his pillar, falls back before him, and shakes as he lands."""
        times = moment(self.seconds)
        landing = np.array([self.landing[0], GROUND, self.landing[1]])
        place = landing + curve([(0, -1.5, 1.0, -4.2), (self.off, -1.45, 1.05, -4.4), (self.down + 0.1, *AHEAD * 1.04),
                                 (self.seconds, *AHEAD)], times)
        to = landing + self.way(times) + (0, 1.25, 0) - place
        pitch = np.degrees(np.arctan2(-to[:, 1], np.hypot(to[:, 0], to[:, 2])))
        yaw = np.degrees(np.arctan2(to[:, 0], to[:, 2])) - ASIDE
        # It looks up no more than it must.
        pitch = soft(np.minimum(pitch + curve([(0, 1), (self.off, 1), (self.down, 8)], times)[:, 0], PITCH))
        yaw = soft(yaw * curve([(0, 1), (self.off, 1), (self.down, 0)], times)[:, 0])
        since = np.clip(times - self.down, 0, None)
        shake = np.where(since > 0, np.exp(-since * 7) * np.sin(since * 55), 0)
        place[:, 1] += shake * 0.09
        return place, np.stack([pitch + shake * 0.5, yaw, np.zeros_like(yaw)], 1)

    def drift(self):
        """Then it hardly moves."""
        turn = moment(self.drifts) * 2 * np.pi / self.drifts
        place = np.array([self.landing[0], GROUND, self.landing[1]]) + AHEAD
        way = np.stack([0.09 * np.sin(turn), 0.035 * np.sin(turn * 2), 0.07 * (1 - np.cos(turn))], 1)
        return place + way, np.stack([np.full_like(turn, PITCH), -0.5 * np.sin(turn), np.zeros_like(turn)], 1)


def matrices(degrees):
    """About x, then y, then z."""
    (sx, sy, sz), (cx, cy, cz) = np.sin(np.radians(degrees)).T, np.cos(np.radians(degrees)).T
    return np.array([[cy * cz, sx * sy * cz - cx * sz, cx * sy * cz + sx * sz],
                     [cy * sz, sx * sy * sz + cx * cz, cx * sy * sz - sx * cz],
                     [-sy, sx * cy, cx * cy]]).transpose(2, 0, 1)


def angles(m):
    return np.degrees(np.stack([np.arctan2(m[:, 2, 1], m[:, 2, 2]), np.arcsin(np.clip(-m[:, 2, 0], -1, 1)),
                                np.arctan2(m[:, 1, 0], m[:, 0, 0])], 1))


def posed(seconds, arm, hand, tilt, left=None, **keys):
    """Of all joints, with the right arm as `moves.swing` has it. `left` is how what the left hand holds stands before the
    body, whatever the arm does."""
    times = moment(seconds)
    arm, hand, tilt = curve(arm, times), curve(hand, times)[:, :1], curve(tilt, times)[:, :1]
    grip = tilt - arm[:, :1] - hand
    nothing = np.zeros_like(hand)
    moves = {"ArmRight": arm, "HandRight": np.hstack([hand, nothing, nothing]),
             "GripRight": np.hstack([grip, nothing, nothing])}
    for joint, line in keys.items():
        values = curve(line, times)
        moves[joint] = values if values.shape[1] == 3 else np.hstack([values, nothing, nothing])
    if left:
        held = matrices(moves["ArmLeft"]) @ matrices(moves["HandLeft"])
        moves["GripLeft"] = angles(held.transpose(0, 2, 1) @ matrices(curve(left, times)))
    return {**stance, **{joint: [tuple(v) for v in values.tolist()] for joint, values in moves.items()}}


def breath(seconds, middle, size, axis=0, shift=0.0, times=1):
    """To and fro, as keys."""
    keys = []
    for t in np.linspace(0, 1, 8 * times + 1):
        value = list(np.broadcast_to(middle, 3).astype(float)) if np.ndim(middle) else [float(middle), 0.0, 0.0]
        value[axis] += size * np.sin((t * times + shift) * 2 * np.pi)
        keys.append((t * seconds, *value))
    return keys


@dataclass
class Entrance:
    make: callable
    leap: Leap
    clips: tuple  # (name, seconds, loop, moves)
    hangs: dict   # what his file names, by node


def entrance(make, leap, crouch, first, second, hangs):
    seconds = second.pop("seconds")
    come = {**posed(leap.seconds, **first), "up": leap.steps(crouch).tolist(), "Shade": leap.shade()}
    stay = {**posed(seconds, **second), "Shade": (np.zeros((2, 3)), np.ones(2))}
    return Entrance(make, leap, (("leap", leap.seconds, False, come), ("stance", seconds, True, stay)),
                    {"Shade": "heroes:shade", **hangs})


# --- The warrior: down with all his weight ---

def warrior():
    return join(heroes.warrior(), arms.swords(2), arms.shields(2))


warriors = entrance(
    warrior, Leap((37.9, 20.6), (36.351, 11.554), 0.5, 1.2, 1.5, 2.3),
    [(0, 0), (0.3, -0.15), (0.4, -0.15), (0.52, 0), (1.15, 0), (1.26, -0.2), (1.5, -0.17), (2.0, 0), (2.3, -0.02)],
    dict(arm=[(0, -34, 0, 18), (0.3, 36, 0, 30), (0.5, -60, 0, 30), (0.8, -182, 0, 12), (1.08, -190, 0, 12),
              (1.22, -46, 0, -12), (1.55, -40, 0, -14), (1.9, -120, 0, 50), (2.3, -34, 0, 18)],
         hand=[(0, -48), (0.3, -90), (0.5, -50), (0.8, -20), (1.08, -14), (1.22, -8), (1.55, -8), (1.9, -20), (2.3, -48)],
         tilt=[(0, 28), (0.3, 70), (0.5, 20), (0.8, -40), (1.08, -60), (1.22, 118), (1.55, 122), (1.9, 20), (2.3, 28)],
         Hips=[(0, 0, 8, 0), (1.2, 0, 4, 0), (2.3, 0, 12, 0)],
         Body=[(0, 4), (0.3, 30), (0.5, 2), (0.8, -16), (1.08, -20), (1.24, 40), (1.55, 36), (1.95, -8), (2.3, 4)],
         Head=[(0, -13), (0.3, -30), (0.8, -8), (1.08, 4), (1.24, -46), (1.55, -42), (1.95, -12), (2.3, -13)],
         ArmLeft=[(0, -42, 0, -16), (0.3, 34, 0, -34), (0.6, -90, 0, -50), (1.08, -60, 0, -66), (1.22, 20, 0, -50),
                  (1.55, 16, 0, -46), (2.0, -50, 0, -24), (2.3, -42, 0, -16)],
         HandLeft=[(0, -58), (0.5, -40), (1.08, -30), (1.22, -60), (2.3, -58)],
         LegLeft=[(0, -16, 0, -9), (0.3, -46, 0, -9), (0.52, 14, 0, -4), (0.85, -48, 0, -8), (1.22, -54, 0, -9),
                  (1.55, -50, 0, -9), (2.1, -16, 0, -9)],
         LegRight=[(0, 12, 0, 9), (0.3, -34, 0, 9), (0.52, 34, 0, 4), (0.85, 46, 0, 8), (1.22, 24, 0, 9),
                   (1.55, 22, 0, 9), (2.1, 12, 0, 9)],
         Cape=[(0, 14), (0.3, 6), (0.55, 34), (0.9, 62), (1.18, 92), (1.45, 30), (1.7, 10), (2.0, 20), (2.3, 14)]),
    dict(seconds=3.6, arm=breath(3.6, (-34, 0, 18), 3), hand=[(0, -48)], tilt=breath(3.6, 28, 5, shift=0.1),
         Hips=[(0, 0, 12, 0)], Body=breath(3.6, 4, 2.5), Head=breath(3.6, (-13, 0, 0), 7, 1, times=1),
         ArmLeft=breath(3.6, (-42, 0, -16), 3, shift=0.2), HandLeft=[(0, -58)], LegLeft=[(0, -16, 0, -9)],
         LegRight=[(0, 12, 0, 9)], Cape=breath(3.6, 16, 7, times=2)),
    {"Landing": "heroes:warrior_landing"})


# --- The mage: she takes her time ---

def mage():
    return join(heroes.mage(), arms.staves(3), arms.orbs(3))


mages = entrance(
    mage, Leap((42.3, 20.4), (39.56, 11.615), 0.45, 1.4, 1.9, 2.5),
    [(0, 0), (0.26, -0.13), (0.36, -0.13), (0.5, 0), (1.35, 0), (1.48, -0.1), (1.8, 0)],
    dict(left=[(0, 0, 0, 0)], arm=[(0, -40, 0, 20), (0.3, 10, 0, 34), (0.6, -90, 0, 70), (1.1, -100, 0, 76), (1.3, -130, 0, 20),
              (1.45, -64, 0, 4), (1.8, -62, 0, 6), (2.4, -40, 0, 20)],
         hand=[(0, -46), (0.3, -60), (0.6, -14), (1.1, -10), (1.3, -26), (1.45, -20), (1.8, -22), (2.4, -46)],
         tilt=[(0, 0), (0.3, -20), (0.6, 12), (1.1, 12), (1.3, -6), (1.45, 4), (1.8, 4), (2.4, 0)],
         Hips=[(0, 0, 0, 0), (0.4, 0, -30, 0), (1.3, 0, 372, 0), (2.5, 0, 372, 0)],
         Body=[(0, 0), (0.3, 22), (0.6, -8), (1.2, -6), (1.45, 20), (1.75, 14), (2.2, -3), (2.5, 0)],
         Head=[(0, -9), (0.3, 4), (0.7, -16), (1.2, -6), (1.45, -26), (1.8, -20), (2.4, -9)],
         ArmLeft=[(0, -46, 0, -32), (0.3, 20, 0, -40), (0.65, -50, 0, -86), (1.25, -56, 0, -90), (1.45, -20, 0, -84),
                  (1.75, -20, 0, -78), (2.3, -46, 0, -32)],
         HandLeft=[(0, -46), (0.3, -20), (1.5, -10), (1.8, -14), (2.3, -46)],
         LegLeft=[(0, -4, 0, -4), (0.3, -26, 0, -4), (0.6, 12, 0, -4), (1.25, 16, 0, -4), (1.45, -24, 0, -4), (2, -4, 0, -4)],
         LegRight=[(0, 4, 0, 4), (0.3, -20, 0, 4), (0.6, 26, 0, 4), (1.25, 28, 0, 4), (1.45, 8, 0, 4), (2, 4, 0, 4)]),
    dict(seconds=4.2, left=[(0, 0, 0, 0)], arm=breath(4.2, (-40, 0, 20), 3), hand=breath(4.2, -46, 2, shift=0.2),
         tilt=breath(4.2, 0, 1.5, shift=0.4), Hips=[(0, 0, 12, 0)], Body=breath(4.2, 0, 2),
         Head=breath(4.2, (-9, 0, 0), 6, 2), ArmLeft=breath(4.2, (-46, 0, -32), 6, shift=0.1),
         HandLeft=breath(4.2, -46, 5, shift=0.3), LegLeft=[(0, -4, 0, -4)], LegRight=[(0, 4, 0, 4)]),
    {"Landing": "heroes:mage_landing", "PointWeapon": "heroes:mage_staff"})


# --- The archer: head over heels, and at once an arrow on the string ---

def archer():
    return join(heroes.archer(), arms.bows(3))


archers = entrance(
    archer, Leap((32.6, 20.2), (34.502, 10.742), 0.45, 1.15, 1.7, 2.6),
    [(0, 0), (0.26, -0.15), (0.36, -0.15), (0.48, 0), (1.1, 0), (1.2, -0.26), (1.42, -0.25), (1.75, -0.04), (2.2, -0.04),
     (2.6, 0)],
    dict(arm=[(0, -20, 0, 14), (0.28, 40, 0, 30), (0.5, -120, 0, 30), (0.75, -60, 0, 10), (1.0, -40, 0, 50),
              (1.2, -16, 0, 44), (1.42, -16, 0, 40), (1.62, -80, -20, 10), (1.85, -50, 0, 74), (2.12, -50, 0, 76),
              (2.22, -20, 0, 96), (2.6, -20, 0, 14)],
         hand=[(0, -42), (0.28, -20), (0.5, -10), (0.75, -80), (1.2, -20), (1.42, -20), (1.62, -40), (1.85, -124),
               (2.12, -128), (2.22, -60), (2.6, -42)],
         tilt=[(0, 0)],
         Hips=[(0, 0, 0, 0), (0.5, 14, 0, 0), (1.1, 360, 0, 0), (1.5, 360, 4, 0), (1.8, 360, -34, 0), (2.2, 360, -34, 0),
               (2.6, 360, 12, 0)],
         Body=[(0, 0, 0, 0), (0.28, 26, 0, 0), (0.52, 0, 0, 0), (0.75, 46, 0, 0), (1.0, 20, 0, 0), (1.2, 34, 0, 0),
               (1.42, 32, 0, 0), (1.8, 0, 48, 0), (2.2, 0, 46, 0), (2.6, 0, 0, 0)],
         Head=[(0, -9, 0, 0), (0.28, -24, 0, 0), (0.75, 16, 0, 0), (1.2, -40, 0, 0), (1.42, -38, 0, 0), (1.8, -9, -14, 0),
               (2.2, -9, -12, 0), (2.6, -9, 0, 0)],
         ArmLeft=[(0, -30, 0, -26), (0.28, 40, 0, -30), (0.5, -120, 0, -30), (0.75, -70, 0, -10), (1.0, -40, 0, -60),
                  (1.2, 10, 0, -66), (1.42, 10, 0, -62), (1.75, -88, -50, 0), (2.2, -88, -48, 0), (2.6, -30, 0, -26)],
         HandLeft=[(0, -38), (0.75, -70), (1.2, -10), (1.75, -3), (2.2, -4), (2.6, -38)],
         left=[(0, 0, -72, 0), (0.28, 50, -72, 0), (0.75, 0, -60, 0), (1.0, 30, -60, 0), (1.2, 66, -60, 0),
               (1.42, 66, -60, 0), (1.75, 0, -48, 0), (2.2, 0, -48, 0), (2.6, 18, -72, 0)],
         LegLeft=[(0, -6, 0, -6), (0.28, -44, 0, -6), (0.5, 14, 0, -6), (0.75, -84, 0, -6), (1.0, -50, 0, -6),
                  (1.2, -66, 0, -12), (1.42, -64, 0, -12), (1.8, -22, 0, -6), (2.2, -22, 0, -6), (2.6, -6, 0, -6)],
         LegRight=[(0, 6, 0, 6), (0.28, -36, 0, 6), (0.5, 30, 0, 6), (0.75, -76, 0, 6), (1.0, -20, 0, 6), (1.2, 38, 0, 14),
                   (1.42, 36, 0, 14), (1.8, 20, 0, 6), (2.2, 20, 0, 6), (2.6, 6, 0, 6)],
         Cape=[(0, 6), (0.3, 10), (0.5, 40), (0.8, 80), (1.15, 90), (1.4, 24), (1.8, 14), (2.2, 20), (2.6, 6)]),
    dict(seconds=3.8, arm=breath(3.8, (-20, 0, 14), 3), hand=[(0, -42)], tilt=[(0, 0)], Hips=[(0, 0, 12, 0)],
         Body=breath(3.8, (0, 0, 0), 4, 1), Head=breath(3.8, (-9, 0, 0), 16, 1, shift=0.5),
         ArmLeft=breath(3.8, (-30, 0, -26), 3, shift=0.2), HandLeft=[(0, -38)], left=[(0, 18, -72, 0)],
         LegLeft=[(0, -6, 0, -6)],
         LegRight=[(0, 6, 0, 6)], Cape=breath(3.8, 9, 5, times=2)),
    {"Landing": "heroes:archer_landing"})

entrances = {1: warriors, 2: mages, 3: archers}

"""A small figure with joints and clips, written as a GLB file."""
import json
import math
import struct

from drawing.canvas import rgb

joints = ["Hips", "Body", "Head", "ArmLeft", "ArmRight", "LegLeft", "LegRight", "Hat", "Staff"]
parents = {"Body": "Hips", "Head": "Body", "ArmLeft": "Body", "ArmRight": "Body", "LegLeft": "Hips", "LegRight": "Hips",
           "Hat": "Head", "Staff": "ArmRight"}
places = {"Hips": (0, 0.62, 0), "Body": (0, 0.68, 0), "Head": (0, 1.24, 0), "ArmLeft": (0.25, 1.13, 0),
          "ArmRight": (-0.25, 1.13, 0), "LegLeft": (0.12, 0.58, 0), "LegRight": (-0.12, 0.58, 0),
          "Hat": (0, 1.6, -0.02),
          "Staff": (-0.33, 0.71, 0.05)}

cloth, cloth_dark, trim = rgb("3f6f9c"), rgb("27405f"), rgb("efb454")
skin, hair, leather, wood = rgb("f2c9a0"), rgb("7a4326"), rgb("6b4428"), rgb("94623a")


class Shape:
    def __init__(self):
        self.positions, self.normals, self.colors, self.joints, self.weights, self.indices = [], [], [], [], [], []

    def lathe(self, profile, joint, center=(0, 0, 0), flat=1.0, bend=None, segments=20, second=None):
        """Turns a profile of (radius, height, colour) about a standing axis. `bend` moves the ring of a height."""
        first = len(self.positions)
        for i, (radius, height, color) in enumerate(profile):
            before, after = profile[max(i - 1, 0)], profile[min(i + 1, len(profile) - 1)]
            run, rise = after[0] - before[0], after[1] - before[1]
            long = math.hypot(run, rise) or 1
            offset = bend(height) if bend else (0, 0)
            for step in range(segments + 1):
                angle = math.tau * step / segments
                c, s = math.cos(angle), math.sin(angle)
                self.positions.append((center[0] + offset[0] + radius * c, center[1] + height,
                                       center[2] + offset[1] + radius * s * flat))
                self.normals.append((rise / long * c, -run / long, rise / long * s))
                self.colors.append(color)
                share = second[1](center[1] + height) if second else 0
                self.joints.append((joints.index(joint), joints.index(second[0]) if second else 0, 0, 0))
                self.weights.append((1 - share, share, 0, 0))
        row = segments + 1
        for i in range(len(profile) - 1):
            for step in range(segments):
                a = first + i * row + step
                self.indices += [a, a + row, a + 1, a + 1, a + row, a + row + 1]

    def ball(self, cx, cy, cz, radius, color, joint, flat=1.0, tall=1.0, steps=10, start=0.0, end=1.0):
        profile = []
        for i in range(steps + 1):
            angle = math.pi * (start + (end - start) * i / steps)
            profile.append((radius * math.sin(angle), -radius * tall * math.cos(angle), color))
        self.lathe(profile, joint, (cx, cy, cz), flat)


def figure():
    s = Shape()
    for side, leg in ((1, "LegLeft"), (-1, "LegRight")):
        x = 0.12 * side
        s.lathe([(0.0, 0.0, leather), (0.1, 0.0, leather), (0.105, 0.05, leather), (0.08, 0.12, leather),
                 (0.085, 0.27, leather), (0.098, 0.28, trim), (0.098, 0.31, trim), (0.075, 0.32, cloth_dark),
                 (0.09, 0.62, cloth_dark)], leg, (x, 0, 0))
        s.ball(x, 0.045, 0.07, 0.085, leather, leg, tall=0.65)
    gown = [(0.3, 0.36, trim), (0.305, 0.39, trim), (0.297, 0.4, cloth), (0.27, 0.55, cloth), (0.215, 0.72, cloth),
            (0.212, 0.73, leather), (0.212, 0.8, leather), (0.205, 0.81, cloth), (0.235, 0.98, cloth),
            (0.225, 1.1, cloth), (0.13, 1.2, cloth), (0.07, 1.24, cloth)]
    s.lathe(gown, "Body", flat=0.82, second=("Hips", lambda y: min(max((0.75 - y) / 0.3, 0), 1)), segments=28)
    s.lathe([(0.29, 0.36, cloth_dark), (0.2, 0.6, cloth_dark)], "Hips", flat=-0.8)
    s.lathe([(0.2, 1.06, trim), (0.245, 1.07, trim), (0.2, 1.17, trim), (0.1, 1.25, trim)], "Body", flat=0.85,
            segments=28)
    s.ball(0, 0.765, 0.175, 0.045, rgb("ffe39a"), "Body", flat=0.5)
    for side, arm in ((1, "ArmLeft"), (-1, "ArmRight")):
        x = 0.29 * side
        s.lathe([(0.0, 0.74, cloth_dark), (0.085, 0.735, trim), (0.09, 0.77, trim), (0.082, 0.78, cloth),
                 (0.068, 0.95, cloth), (0.075, 1.1, cloth), (0.05, 1.165, cloth), (0, 1.18, cloth)], arm, (x, 0, 0))
        s.ball(x, 0.705, 0.01, 0.06, skin, arm)
    s.ball(0, 1.42, 0, 0.225, skin, "Head", tall=0.98, steps=16)
    s.ball(0, 1.45, -0.035, 0.238, hair, "Head", steps=14, start=0.36)
    for side in (1, -1):
        s.ball(0.078 * side, 1.4, 0.203, 0.027, rgb("2b1c1a"), "Head", flat=0.45, tall=1.4)
        s.ball(0.07 * side, 1.416, 0.217, 0.008, rgb("ffffff"), "Head")
        s.ball(0.132 * side, 1.352, 0.165, 0.03, rgb("eea184"), "Head", flat=0.4, tall=0.7)

    def lean(height):
        return 0.0, -max(height - 0.1, 0) ** 2 * 0.55
    s.lathe([(0.0, -0.05, cloth_dark), (0.4, -0.06, cloth_dark), (0.415, -0.045, trim), (0.4, -0.03, cloth),
             (0.24, 0.0, cloth), (0.235, 0.01, trim), (0.228, 0.06, trim), (0.222, 0.07, cloth), (0.16, 0.25, cloth),
             (0.09, 0.45, cloth), (0.035, 0.6, cloth), (0, 0.64, cloth)], "Hat", (0, 1.58, -0.02), bend=lean,
            segments=28)
    x = -0.33
    s.lathe([(0.0, 0.12, wood), (0.022, 0.12, wood), (0.02, 0.8, wood), (0.024, 1.45, wood), (0.045, 1.5, trim),
             (0.05, 1.54, trim), (0.02, 1.56, trim)], "Staff", (x, 0, 0.07), segments=10)
    crystal, tip = rgb("7fe0ff"), rgb("ecfbff")
    s.lathe([(0, 1.53, crystal), (0.065, 1.64, crystal), (0.065, 1.641, tip), (0, 1.8, tip)], "Staff", (x, 0, 0.07),
            segments=6)
    return s


def turn(axis, degrees):
    half = math.radians(degrees) / 2
    return tuple(math.sin(half) if i == axis else 0 for i in range(3)) + (math.cos(half),)


def swing(axis, size, shift=0.0, middle=0.0, steps=16):
    """A rotation that swings to and fro once."""
    return [turn(axis, middle + size * math.sin(math.tau * (i / steps + shift))) for i in range(steps + 1)]


def place_in_parent(joint):
    return tuple(a - b for a, b in zip(places[joint], places.get(parents.get(joint), (0, 0, 0))))


def lift(joint, size, waves, steps=16):
    x, y, z = place_in_parent(joint)
    return [(x, y + size * (1 - math.cos(math.tau * waves * i / steps)) / 2, z) for i in range(steps + 1)]


def through(axis, *angles):
    return [turn(axis, a) for a in angles]


# Name, seconds, loop, (joint, "rotation" or "translation", values at equal distances in time).
clips = [
    ("idle", 2.6, True, [("Body", "translation", lift("Body", 0.014, 1)), ("Head", "rotation", swing(0, 2.5, 0.1)),
                         ("ArmLeft", "rotation", swing(2, 2.5, 0, 9)), ("ArmRight", "rotation", swing(2, 1.5, 0, -5)),
                         ("Hat", "rotation", swing(0, 1.5, 0.3))]),
    ("walk", 0.9, True, [("Hips", "translation", lift("Hips", 0.045, 2)), ("LegLeft", "rotation", swing(0, 32)),
                         ("LegRight", "rotation", swing(0, -32)), ("ArmLeft", "rotation", swing(0, -30)),
                         ("ArmRight", "rotation", swing(0, 14)), ("Body", "rotation", swing(1, 6)),
                         ("Head", "rotation", swing(1, -5)), ("Hat", "rotation", swing(0, 3, 0.2))]),
    ("cast", 1.3, False, [("ArmRight", "rotation", through(0, 0, -35, -85, -112, -108, -110, -50, 0)),
                          ("Staff", "rotation", through(0, 0, 25, 85, 136, 130, 132, 60, 0)),
                          ("ArmLeft", "rotation", through(2, 9, 25, 62, 78, 74, 70, 30, 9)),
                          ("Body", "rotation", through(0, 0, 6, -7, -11, -10, -9, 2, 0)),
                          ("Head", "rotation", through(0, 0, 8, -8, -15, -13, -12, -4, 0)),
                          ("Hips", "translation",
                           [(0, 0.62 + h, 0) for h in (0, -0.05, 0.01, 0.04, 0.04, 0.035, 0, 0)])]),
]


def with_rest(tracks):
    """Every clip poses every joint, so that nothing stays behind from the one before."""
    moved = {(joint, path) for joint, path, _ in tracks}
    still = [(joint, "rotation", [turn(0, 0)] * 2) for joint in joints if (joint, "rotation") not in moved]
    still += [(joint, "translation", [place_in_parent(joint)] * 2) for joint in ("Hips", "Body")
              if (joint, "translation") not in moved]
    return tracks + still


def save(path):
    shape = figure()
    binary, views, accessors = bytearray(), [], []

    def add(kind, component, rows, limits=False):
        letter, width = {5126: ("f", 4), 5125: ("I", 4), 5121: ("B", 1)}[component]
        start = len(binary)
        for row in rows:
            binary.extend(struct.pack("<" + letter * len(row), *row))
        while len(binary) % 4:
            binary.append(0)
        views.append({"buffer": 0, "byteOffset": start, "byteLength": len(binary) - start})
        accessor = {"bufferView": len(views) - 1, "componentType": component, "count": len(rows), "type": kind}
        if limits:
            accessor["min"] = [min(column) for column in zip(*rows)]
            accessor["max"] = [max(column) for column in zip(*rows)]
        accessors.append(accessor)
        return len(accessors) - 1

    attributes = {"POSITION": add("VEC3", 5126, shape.positions, True), "NORMAL": add("VEC3", 5126, shape.normals),
                  "COLOR_0": add("VEC4", 5126, shape.colors), "JOINTS_0": add("VEC4", 5121, shape.joints),
                  "WEIGHTS_0": add("VEC4", 5126, shape.weights)}
    inverse = [(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, *[-v for v in places[joint]], 1) for joint in joints]
    nodes = [{"name": "Wanderer", "mesh": 0, "skin": 0}]
    for joint in joints:
        node = {"name": joint, "translation": place_in_parent(joint)}
        children = [1 + joints.index(child) for child, above in parents.items() if above == joint]
        nodes.append(node | ({"children": children} if children else {}))
    animations = []
    for name, seconds, loop, tracks in clips:
        samplers, channels = [], []
        for joint, path_name, values in with_rest(tracks):
            times = [(seconds * i / (len(values) - 1),) for i in range(len(values))]
            samplers.append({"input": add("SCALAR", 5126, times, True),
                             "output": add("VEC4" if path_name == "rotation" else "VEC3", 5126, values)})
            target = {"node": 1 + joints.index(joint), "path": path_name}
            channels.append({"sampler": len(samplers) - 1, "target": target})
        animations.append({"name": name, "samplers": samplers, "channels": channels, "extras": {"loop": loop}})
    model = {"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": [0, 1]}], "nodes": nodes,
             "meshes": [{"primitives": [{"attributes": attributes, "material": 0,
                                         "indices": add("SCALAR", 5125, [(i,) for i in shape.indices])}]}],
             "materials": [{"name": "figure", "pbrMetallicRoughness": {"baseColorFactor": [1, 1, 1, 1]}}],
             "skins": [{"joints": [1 + i for i in range(len(joints))],
                        "inverseBindMatrices": add("MAT4", 5126, inverse)}],
             "animations": animations, "bufferViews": views, "accessors": accessors,
             "buffers": [{"byteLength": len(binary)}]}
    text = json.dumps(model, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    with open(path, "wb") as file:
        file.write(struct.pack("<III", 0x46546C67, 2, 28 + len(text) + len(binary)))
        file.write(struct.pack("<II", len(text), 0x4E4F534A) + text)
        file.write(struct.pack("<II", len(binary), 0x004E4942) + binary)

"""Shapes from which models are put together: boxes with soft edges, turned and bent bodies, leaves.

Everything is in the game's space: x to the east, y up, z to the north, one unit is a long step. A shape is a list of
corners and triangles; colours are those of the bare thing, light comes later.
"""
import numpy as np


def rgb(text):
    return np.array([int(text[i:i + 2], 16) / 255 for i in (0, 2, 4)])


def mix(a, b, share):
    share = np.asarray(share, float)
    return a + (b - a) * (share[..., None] if share.ndim else share)


def unit(v):
    return v / np.maximum(np.linalg.norm(v, axis=-1, keepdims=True), 1e-9)


class Shape:
    """`shine` is the share of a corner's colour that needs no light. `lift` is how far outside the corner its shade is
    looked for: far for leaves, which would else shade themselves in spots."""

    def __init__(self, positions, triangles, color=(1, 1, 1), normals=None, shine=0.0, lift=0.05, material="solid"):
        self.positions = np.asarray(positions, float)
        self.triangles = np.asarray(triangles, int).reshape(-1, 3)
        count = len(self.positions)
        color = np.broadcast_to(np.asarray(color, float), (count, np.shape(color)[-1]))
        self.colors = np.hstack([color, np.ones((count, 1))]) if color.shape[1] == 3 else color.copy()
        self.normals = smooth(self.positions, self.triangles) if normals is None else np.asarray(normals, float)
        self.shine = np.full(count, float(shine))
        self.lift = np.full(count, float(lift))
        self.joints = np.zeros(count, int)
        self.materials = np.full(len(self.triangles), material, dtype="<U8")

    def copy(self):
        other = object.__new__(Shape)
        for name, value in vars(self).items():
            setattr(other, name, value.copy())
        return other

    def moved(self, x=0, y=0, z=0):
        other = self.copy()
        other.positions += (x, y, z)
        return other

    def scaled(self, x, y=None, z=None):
        other = self.copy()
        factor = np.array([x, x if y is None else y, x if z is None else z], float)
        other.positions *= factor
        other.normals = unit(other.normals / factor)
        if np.prod(factor) < 0:
            other.triangles = other.triangles[:, [0, 2, 1]]
        return other

    def turned(self, degrees, axis=1):
        """About y, a heading: 0 looks north, 90 east."""
        c, s = np.cos(np.radians(degrees)), np.sin(np.radians(degrees))
        a, b = (axis + 1) % 3, (axis + 2) % 3
        matrix = np.eye(3)
        matrix[a, a], matrix[a, b], matrix[b, a], matrix[b, b] = c, -s, s, c
        other = self.copy()
        other.positions = other.positions @ matrix.T
        other.normals = other.normals @ matrix.T
        return other

    def bent(self, move):
        """Moves every corner by a function of all positions."""
        other = self.copy()
        other.positions = move(other.positions.copy())
        other.normals = smooth(other.positions, other.triangles, other.normals)
        return other

    def shaded(self, low, high, dark=0.7):
        """Darker towards the height `low`, which makes things stand on the ground."""
        other = self.copy()
        share = np.clip((other.positions[:, 1] - low) / (high - low), 0, 1)
        other.colors[:, :3] *= (dark + (1 - dark) * share)[:, None]
        return other

    def at_joint(self, joint):
        other = self.copy()
        other.joints[:] = joint
        return other


def smooth(positions, triangles, like=None):
    """Normals that blend over shared corners; `like` keeps them on the side of older ones."""
    corners = positions[triangles]
    faces = np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0])
    normals = np.zeros_like(positions)
    for i in range(3):
        for axis in range(3):
            normals[:, axis] += np.bincount(triangles[:, i], faces[:, axis], len(positions))
    normals = unit(normals)
    if like is not None:
        normals *= np.where((normals * like).sum(1) < 0, -1, 1)[:, None]
    return normals


def facing(positions, triangles, normals):
    """Turns triangles so that they can be seen from the side of their normals."""
    corners = positions[triangles]
    faces = np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0])
    wrong = (faces * normals[triangles].sum(1)).sum(1) < 0
    triangles = triangles.copy()
    triangles[wrong] = triangles[wrong][:, [0, 2, 1]]
    return triangles


def join(*shapes):
    flat = []
    for shape in shapes:
        flat += shape if isinstance(shape, (list, tuple)) else [shape]
    result = object.__new__(Shape)
    starts = np.cumsum([0] + [len(s.positions) for s in flat[:-1]])
    result.triangles = np.concatenate([s.triangles + start for s, start in zip(flat, starts)])
    for name in ("positions", "colors", "normals", "shine", "lift", "joints", "materials"):
        setattr(result, name, np.concatenate([getattr(s, name) for s in flat]))
    return result


def box(width, height, depth, color, soft=0.05, top=1.0, **more):
    """Stands on the ground. All edges are cut, and light runs smoothly around them; `top` widens the upper end. Small
    parts do with `soft` = 0, a quarter of the triangles."""
    half = np.array([width, height, depth]) / 2
    soft = min(soft, half.min() * 0.9)
    positions, normals, place = [], [], {}
    for x in (-1, 1):
        for y in (-1, 1):
            for z in (-1, 1):
                for axis in range(3):
                    sign = np.array([x, y, z], float)
                    point = sign * (half - soft)
                    point[axis] = sign[axis] * half[axis]
                    place[x, y, z, axis] = len(positions)
                    positions.append(point)
                    normals.append(np.eye(3)[axis] * sign[axis])
    triangles = []

    def quad(a, b, c, d):
        triangles.extend([(a, b, c), (c, b, d)])
    for axis in range(3):
        other, third = (axis + 1) % 3, (axis + 2) % 3
        for side in (-1, 1):
            def corner(a, b, of=axis):
                sign = [0, 0, 0]
                sign[axis], sign[other], sign[third] = side, a, b
                return place[(*sign, of)]
            quad(corner(-1, -1), corner(1, -1), corner(-1, 1), corner(1, 1))
            if soft == 0:
                continue
            for edge in (-1, 1):  # towards `other`; the rest of the edges belong to the other axes
                quad(corner(edge, -1), corner(edge, 1), corner(edge, -1, other), corner(edge, 1, other))
    for x in (-1, 1) if soft else ():
        for y in (-1, 1):
            for z in (-1, 1):
                triangles.append([place[x, y, z, axis] for axis in range(3)])
    positions, normals = np.array(positions) + (0, half[1], 0), np.array(normals)
    wide = 1 + (top - 1) * positions[:, 1] / height
    positions[:, 0] *= wide
    positions[:, 2] *= wide
    return Shape(positions, facing(positions, np.array(triangles), normals), color, normals, **more)


def grid(points, color, closed=False, **more):
    """A skin over rows of points; `closed` joins the end of each row to its beginning."""
    points = np.asarray(points, float)
    rows, columns = points.shape[:2]
    index = np.arange(rows * columns).reshape(rows, columns)
    if closed:
        index = np.hstack([index, index[:, :1]])
    a, b, c, d = index[:-1, :-1], index[1:, :-1], index[:-1, 1:], index[1:, 1:]
    triangles = np.stack([np.stack([a, b, c], -1), np.stack([c, b, d], -1)], -2).reshape(-1, 3)
    flat = points.reshape(-1, 3)
    corners = flat[triangles]
    area = np.linalg.norm(np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0]), axis=1)
    color = np.asarray(color, float)
    if color.ndim == 2:  # one for each row
        color = np.repeat(color, columns, 0)
    return Shape(flat, triangles[area > 1e-9], color, **more)


def turn(profile, color=None, sides=12, flat=1.0, **more):
    """Turns a line of (radius, height) or (radius, height, colour) about a standing axis, from below to the top."""
    angles = np.arange(sides) * 2 * np.pi / sides
    points = [[(p[0] * np.cos(a), p[1], p[0] * np.sin(a) * flat) for a in angles] for p in profile]
    return grid(points, [p[2] for p in profile] if color is None else color, True, **more)


def tube(points, radii, color, sides=6, **more):
    """A branch, rope or rail along points. It closes where its radius is 0."""
    points = np.asarray(points, float)
    radii = np.broadcast_to(np.asarray(radii, float), len(points))
    way = unit(np.gradient(points, axis=0))
    side = unit(np.cross(way, np.where(np.abs(way[:, 1:2]) > 0.9, (1.0, 0, 0), (0, 1.0, 0))))
    for i in range(1, len(side)):  # no twist from ring to ring
        side[i] = unit(side[i - 1] - way[i] * (side[i - 1] @ way[i]))
    up = np.cross(way, side)
    angles = np.arange(sides) * 2 * np.pi / sides
    rings = points[:, None] + radii[:, None, None] * (side[:, None] * np.cos(angles)[:, None]
                                                     - up[:, None] * np.sin(angles)[:, None])
    shape = grid(rings, color, True, **more)
    away = shape.positions - np.repeat(points, sides, 0)
    if (shape.normals * away).sum() < 0:
        shape.triangles = shape.triangles[:, [0, 2, 1]]
        shape.normals *= -1
    return shape


def _ball():
    t = (1 + 5 ** 0.5) / 2
    points = [(-1, t, 0), (1, t, 0), (-1, -t, 0), (1, -t, 0), (0, -1, t), (0, 1, t), (0, -1, -t), (0, 1, -t),
              (t, 0, -1), (t, 0, 1), (-t, 0, -1), (-t, 0, 1)]
    faces = [(0, 11, 5), (0, 5, 1), (0, 1, 7), (0, 7, 10), (0, 10, 11), (1, 5, 9), (5, 11, 4), (11, 10, 2), (10, 7, 6),
             (7, 1, 8), (3, 9, 4), (3, 4, 2), (3, 2, 6), (3, 6, 8), (3, 8, 9), (4, 9, 5), (2, 4, 11), (6, 2, 10),
             (8, 6, 7), (9, 8, 1)]
    levels = [(unit(np.array(points, float)), np.array(faces))]
    for _ in range(2):
        points, faces = levels[-1]
        points, middle, finer = list(points), {}, []

        def between(a, b):
            key = min(a, b), max(a, b)
            if key not in middle:
                middle[key] = len(points)
                points.append(unit(points[a] + points[b]))
            return middle[key]
        for a, b, c in faces:
            ab, bc, ca = between(a, b), between(b, c), between(c, a)
            finer += [(a, ab, ca), (b, bc, ab), (c, ca, bc), (ab, bc, ca)]
        levels.append((np.array(points), np.array(finer)))
    return [(points, facing(points, faces, points)) for points, faces in levels]


balls = _ball()


def ball(x, y, z, size, color, fine=1, rough=0.0, seed=0, **more):
    """`size` is a radius or three; `rough` makes a stone or a clump of it."""
    points, faces = balls[fine]
    points = points * (1 + rough * np.random.default_rng(seed).uniform(-1, 1, (len(points), 1)))
    return Shape(points * size + (x, y, z), faces, color, **more)


def leaves(points, outwards, length, width, colors, seed=0, droop=0.35, lift=0.3):
    """Kites of two triangles that lie on a body like tiles. They take its light, so that it stays one big form."""
    chance = np.random.default_rng(seed)
    points, outwards = np.asarray(points, float), unit(np.asarray(outwards, float))
    count = len(points)
    tilt = unit(outwards + chance.normal(0, 0.35, (count, 3)))
    along = np.cross(tilt, unit(chance.normal(0, 1, (count, 3)))) - (0, droop, 0)
    along = unit(along - tilt * (along * tilt).sum(1, keepdims=True))
    side = np.cross(tilt, along)
    size = chance.uniform(0.75, 1.25, (count, 1))
    a = points - along * size * length * 0.5
    b = points + side * size * width * 0.5 + along * size * length * 0.05
    c = points + along * size * length * 0.5
    d = points - side * size * width * 0.5 + along * size * length * 0.05
    positions = np.stack([a, b, c, d], 1).reshape(-1, 3)
    first = np.arange(count)[:, None] * 4
    triangles = np.concatenate([first + (0, 1, 2), first + (0, 2, 3)])
    normals = np.repeat(outwards, 4, 0)
    color = np.repeat(np.broadcast_to(colors, (count, 3)), 4, 0)
    return Shape(positions, facing(positions, triangles, np.repeat(tilt, 4, 0)), color, normals, lift=lift)


def cut_long_edges(shape, longest):
    """Gives large faces corners enough to carry shade. Neighbours are cut at the same points."""
    shape = shape.copy()
    while True:
        triangles = shape.triangles
        ends = np.stack([triangles, np.roll(triangles, -1, 1)], -1)
        length = np.linalg.norm(shape.positions[ends[..., 0]] - shape.positions[ends[..., 1]], axis=-1)
        long = (length > longest)
        if not long.any():
            return shape
        edges = np.sort(ends[long], -1)
        unique, index = np.unique(edges, axis=0, return_inverse=True)
        middle = np.full(triangles.shape, -1)
        middle[long] = len(shape.positions) + index
        for name in ("positions", "normals", "colors", "shine", "lift", "joints"):
            values = getattr(shape, name)
            halfway = (values[unique[:, 0]] + values[unique[:, 1]]) / 2
            setattr(shape, name, np.concatenate([values, halfway.astype(values.dtype)]))
        pieces, kinds = [triangles[~long.any(1)]], [shape.materials[~long.any(1)]]
        for pattern in range(1, 8):
            cuts = [pattern >> i & 1 == 1 for i in range(3)]
            chosen = (long == cuts).all(1)
            if not chosen.any():
                continue
            t, m = triangles[chosen], middle[chosen]
            if sum(cuts) == 1:
                i = cuts.index(True)
                a, b, c, ab = t[:, i], t[:, (i + 1) % 3], t[:, (i + 2) % 3], m[:, i]
                new = [(a, ab, c), (ab, b, c)]
            elif sum(cuts) == 2:
                i = (cuts.index(False) + 1) % 3
                a, b, c, ab, bc = t[:, i], t[:, (i + 1) % 3], t[:, (i + 2) % 3], m[:, i], m[:, (i + 1) % 3]
                new = [(ab, b, bc), (a, ab, bc), (a, bc, c)]
            else:
                a, b, c, ab, bc, ca = *t.T, *m.T
                new = [(a, ab, ca), (ab, b, bc), (ca, bc, c), (ab, bc, ca)]
            for piece in new:
                pieces.append(np.stack(piece, 1))
                kinds.append(shape.materials[chosen])
        shape.triangles, shape.materials = np.concatenate(pieces), np.concatenate(kinds)

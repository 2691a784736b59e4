"""Shapes for pictures.

Each is a function that gives the distance of points to its edge, negative inside. y runs down.
"""
import math

import numpy as np


def mix(a, b, share):
    return a + (b - a) * share


def circle(cx, cy, radius):
    return lambda x, y: np.hypot(x - cx, y - cy) - radius


def ellipse(cx, cy, rx, ry):
    return lambda x, y: (np.hypot((x - cx) / rx, (y - cy) / ry) - 1) * min(rx, ry)


def box(left, top, right, bottom, radius=0.0):
    cx, cy = (left + right) / 2, (top + bottom) / 2
    hx, hy = (right - left) / 2 - radius, (bottom - top) / 2 - radius

    def distance(x, y):
        dx, dy = abs(x - cx) - hx, abs(y - cy) - hy
        return np.hypot(np.maximum(dx, 0), np.maximum(dy, 0)) + np.minimum(np.maximum(dx, dy), 0) - radius
    return distance


def polygon(*points):
    def distance(x, y):
        nearest, inside = np.full_like(x, 1e9), np.zeros(x.shape, bool)
        for (ax, ay), (bx, by) in zip(points, points[1:] + points[:1]):
            ex, ey, wx, wy = bx - ax, by - ay, x - ax, y - ay
            along = np.clip((wx * ex + wy * ey) / (ex * ex + ey * ey or 1), 0, 1)
            nearest = np.minimum(nearest, (wx - ex * along) ** 2 + (wy - ey * along) ** 2)
            if ey:
                inside ^= ((ay > y) != (by > y)) & (x < ex * (y - ay) / ey + ax)
        return np.where(inside, -1, 1) * np.sqrt(nearest)
    return distance


def blob(*points, steps=5):
    """A soft body whose edge runs through the points."""
    count, edge = len(points), []
    for i in range(count):
        a, b, c, d = (np.array(points[(i + k) % count], float) for k in (-1, 0, 1, 2))
        for t in np.arange(steps) / steps:
            edge.append(tuple(0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t ** 2
                                     + (3 * b - a - 3 * c + d) * t ** 3)))
    return polygon(*edge)


def line(*points, width, end=None):
    """A stroke with round ends, which can get thinner or thicker up to its end."""
    lengths = [math.hypot(bx - ax, by - ay) for (ax, ay), (bx, by) in zip(points, points[1:])]
    total, end = sum(lengths), width if end is None else end

    def distance(x, y):
        nearest, done = np.full_like(x, 1e9), 0
        for (ax, ay), (bx, by), length in zip(points, points[1:], lengths):
            ex, ey, wx, wy = bx - ax, by - ay, x - ax, y - ay
            along = np.clip((wx * ex + wy * ey) / (ex * ex + ey * ey or 1), 0, 1)
            thick = mix(width, end, (done + along * length) / total) / 2
            nearest = np.minimum(nearest, np.hypot(wx - ex * along, wy - ey * along) - thick)
            done += length
        return nearest
    return distance


def curve(start, pull, end, steps=10):
    """Points of a bent line, for strokes and polygons."""
    return [tuple((1 - t) ** 2 * a + 2 * t * (1 - t) * b + t * t * c for a, b, c in zip(start, pull, end))
            for t in (i / steps for i in range(steps + 1))]


def arc(cx, cy, radius, start, end, width, thin=None, steps=None):
    """Degrees run clockwise from the right."""
    steps = steps or max(2, int(abs(end - start) / 12))
    angles = [math.radians(start + (end - start) * i / steps) for i in range(steps + 1)]
    return line(*[(cx + radius * math.cos(a), cy + radius * math.sin(a)) for a in angles], width=width, end=thin)


def star(cx, cy, outer, inner, points=5, turn=-90.0):
    angles = [math.radians(turn + 180 * i / points) for i in range(points * 2)]
    return polygon(*[(cx + r * math.cos(a), cy + r * math.sin(a)) for a, r in zip(angles, (outer, inner) * points)])


def heart(cx, cy, radius):
    t = np.linspace(0, 2 * np.pi, 40, endpoint=False)
    return polygon(*zip(cx + radius * np.sin(t) ** 3, cy - radius / 16 * (
        13 * np.cos(t) - 5 * np.cos(2 * t) - 2 * np.cos(3 * t) - np.cos(4 * t))))


def grown(shape, by):
    return lambda x, y: shape(x, y) - by


def rim(shape, width, inset=0.0):
    """A band along the inner side of the edge."""
    return lambda x, y: abs(shape(x, y) + inset + width / 2) - width / 2


def both(*shapes):
    return lambda x, y: np.minimum.reduce([shape(x, y) for shape in shapes])


def common(*shapes):
    return lambda x, y: np.maximum.reduce([shape(x, y) for shape in shapes])


def without(shape, *holes):
    return lambda x, y: np.maximum.reduce([shape(x, y)] + [-hole(x, y) for hole in holes])


def turned(shape, degrees, cx=0.0, cy=0.0):
    c, s = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
    return lambda x, y: shape(cx + (x - cx) * c + (y - cy) * s, cy - (x - cx) * s + (y - cy) * c)


def mirrored(shape, cx):
    """The shape and its mirror image."""
    return lambda x, y: np.minimum(shape(x, y), shape(2 * cx - x, y))


def unfolded(shape):
    """What lies right of x = 0, and its mirror image, as if cut from folded paper."""
    return lambda x, y: shape(abs(x), y)

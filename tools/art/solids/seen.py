"""Leaves out triangles that nobody can ever see: inside of other parts, below the ground, turned down to it."""
import numpy as np

from solids.shapes import unit

STEPS_AROUND = 16
HEIGHTS = np.radians([-12, 4, 20, 38, 58, 85])  # of whoever looks, seen from the thing
SPACING = 0.03  # of the points that are looked at
PIXEL = 0.06    # of the depth maps; wide enough that no surface of points has gaps
MARGIN = 0.1    # what lies this little behind others counts as seen


def points_on(corners):
    """The triangle of each point, and where it is."""
    longest = np.linalg.norm(corners - np.roll(corners, 1, axis=1), axis=2).max(1)
    steps = np.clip(np.ceil(longest / SPACING), 2, 150).astype(int)
    owners, points = [], []
    for count in np.unique(steps):
        u, v = np.meshgrid(np.arange(count), np.arange(count))
        inside = u + v < count
        u, v = (u[inside] + 1 / 3) / count, (v[inside] + 1 / 3) / count
        which = np.nonzero(steps == count)[0]
        points.append(np.einsum("pc,tcx->tpx", np.stack([1 - u - v, u, v], 1), corners[which]).reshape(-1, 3))
        owners.append(np.repeat(which, len(u)))
    return np.concatenate(owners), np.concatenate(points)


def nearest(points, way):
    """Which of the points are in front, for somebody far away who looks against `way`."""
    right = unit(np.array([way[2], 0, -way[0]]))
    up = np.cross(way, right)
    place = np.floor(np.stack([points @ right, points @ up], 1) / PIXEL).astype(int)
    place -= place.min(0)
    pixel = place[:, 0] * (place[:, 1].max() + 1) + place[:, 1]
    height = points @ way
    highest = np.full(pixel.max() + 1, -np.inf)
    np.maximum.at(highest, pixel, height)
    return height > highest[pixel] - MARGIN


def seen(shape):
    corners = shape.positions[shape.triangles]
    outwards = unit(np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0]))
    outwards *= np.where(np.einsum("ij,ij->i", outwards, shape.normals[shape.triangles].mean(1)) < 0, -1, 1)[:, None]
    owners, points = points_on(corners)
    owners, points = owners[points[:, 1] > 0], points[points[:, 1] > 0]
    found = shape.materials != "solid"  # what shines through can't hide anything either
    hides = ~found[owners]
    owners, points = owners[hides], points[hides]
    for height in HEIGHTS:
        for turn in range(STEPS_AROUND):
            heading = 2 * np.pi * (turn + height) / STEPS_AROUND
            way = np.array([np.cos(height) * np.sin(heading), np.sin(height), np.cos(height) * np.cos(heading)])
            faces = outwards[owners] @ way > 0.01
            found[owners[faces][nearest(points[faces], way)]] = True
    shape = shape.copy()
    shape.triangles, shape.materials = shape.triangles[found], shape.materials[found]
    return shape

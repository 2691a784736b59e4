"""The small pictures of the effects.

They are grey where an effect gives them its colour, and have a darker rim: it keeps them apart from bright ground.
"""
import numpy as np
from PIL import Image

from solids.shapes import rgb

fineness = 4


def plane(size):
    """Coordinates from -1 to 1, y upwards."""
    line = (np.arange(size * fineness) + 0.5) / (size * fineness) * 2 - 1
    return np.meshgrid(line, -line)


def step(low, high, value):
    share = np.clip((value - low) / (high - low), 0, 1)
    return share * share * (3 - 2 * share)


def ramp(value, *stops):
    """Colours along a value: (0, "ffffff"), (1, "000000")."""
    places = [stop[0] for stop in stops]
    return np.stack([np.interp(value, places, [rgb(stop[1])[i] for stop in stops]) for i in range(3)], -1)


def balls(x, y, *places):
    """How deep a point lies in a heap of balls, and how far it looks up there."""
    depth, up = np.full(x.shape, -1.0), np.zeros(x.shape)
    for cx, cy, radius in places:
        height = 1 - np.hypot(x - cx, y - cy) / radius
        up = np.where(height > depth, (y - cy) / radius * 0.7 - (x - cx) / radius * 0.4, up)
        depth = np.maximum(depth, height)
    return depth, up


heap = (0, -0.05, 0.6), (-0.45, -0.22, 0.42), (0.42, -0.28, 0.46), (-0.3, 0.32, 0.46), (0.34, 0.3, 0.5)


def puff():
    """Smoke and dust: lit from the left, violet below."""
    x, y = plane(64)
    depth, up = balls(x, y, *heap)
    return ramp(up, (-0.8, "9a8ca8"), (-0.1, "cfc3c8"), (0.25, "f4ece2"), (0.7, "ffffff")), step(0, 0.22, depth) * 0.92


def flame():
    """Round with a restless edge, hottest in the middle."""
    x, y = plane(64)
    angle = np.arctan2(y, x)
    edge = 0.86 + 0.05 * np.sin(3 * angle + 0.6) + 0.035 * np.sin(7 * angle + 2.1)
    depth = 1 - np.hypot(x, y) / edge
    return ramp(depth, (0.03, "e0501c"), (0.1, "f88020"), (0.26, "ffb030"), (0.44, "ffe05c"), (0.64, "fffbe4")), \
        step(0, 0.1, depth)


def flash(rim, middle, points=9, seed=3):
    """The first moment of a hit."""
    x, y = plane(128)
    chance = np.random.default_rng(seed)
    angle, distance = np.arctan2(y, x) / (2 * np.pi) * points, np.hypot(x, y)
    tooth = np.abs((angle % 1) - 0.5) * 2
    long = chance.uniform(0.72, 0.98, points)[np.floor(angle).astype(int) % points]
    edge = 0.46 + (long - 0.46) * (1 - tooth) ** 1.4
    depth = 1 - distance / edge
    return ramp(depth, (0.03, rim), (0.2, middle), (0.4, "ffffff")), step(0, 0.08, depth)


def star():
    """A glint with four points."""
    x, y = np.abs(plane(64))
    depth = 1 - (x ** 0.62 + y ** 0.62) ** (1 / 0.62) / 0.98
    round_ = 1 - np.hypot(x, y) / 0.42
    depth = np.maximum(depth, round_ * 0.7)
    return ramp(depth, (0.04, "a0a0a0"), (0.16, "d8d8d8"), (0.3, "ffffff")), step(0, 0.1, depth)


def flake():
    """A splinter of ice."""
    x, y = plane(64)
    depth = 1 - (np.abs(x) / 0.34 + np.abs(y) / 0.95)
    color = np.where((x < 0)[..., None], rgb("ffffff"), rgb("a9d4f2"))
    return np.where((depth < 0.16)[..., None], rgb("5b93d6"), color), step(0, 0.05, depth)


def plus():
    x, y = np.abs(plane(64))

    def bar(a, b):
        return np.hypot(np.maximum(a - 0.12, 0), np.maximum(b - 0.58, 0)) - 0.2
    depth = -np.minimum(bar(x, y), bar(y, x))
    return ramp(depth, (0.06, "408048"), (0.11, "ffffff")), step(0, 0.04, depth)


def drop():
    x, y = plane(32)
    depth = 1 - np.hypot(x, y) / 0.9
    light = np.hypot(x + 0.28, y - 0.3) < 0.3
    return np.where(light[..., None], 1.0, ramp(depth, (0.1, "4f9fc0"), (0.35, "a8e0ec"))), step(0, 0.12, depth)


def feather():
    x, y = plane(64)
    x = x - 0.22 * (y ** 2 - 0.4)
    wide = 0.34 * np.sqrt(np.clip((0.94 - y) * (y + 0.75), 0, None))
    depth = np.where(np.abs(y) < 0.94, 1 - np.abs(x) / np.maximum(wide, 0.03), -1)
    color = ramp(depth, (0.05, "a9b4de"), (0.4, "ffffff"), (0.85, "ffffff"), (0.95, "c9cfe8"))
    return color, step(0, 0.25, depth)


def streak():
    """Across a trail: a bright heart between softer edges."""
    _, y = plane(32)
    depth = 1 - np.abs(y)
    return ramp(depth, (0.1, "c8c8c8"), (0.6, "ffffff")), step(0, 0.55, depth)


# Names and what gives colour and opacity.
pictures = {make.__name__: make for make in (puff, flame, star, flake, plus, drop, feather, streak)}
pictures |= {"flash_warm": lambda: flash("e8501e", "ffc83c"), "flash_cold": lambda: flash("4a4fd2", "8fe0ff", 8, 5)}


def save(folder, name):
    """Colours are weighed by their opacity, so that no dark edge comes in from outside."""
    color, opacity = pictures[name]()
    size = len(opacity) // fineness

    def small(values):
        return values.reshape(size, fineness, size, fineness, -1).mean((1, 3))
    alpha = small(opacity)
    inner = small(color * opacity[..., None]) / np.maximum(alpha, 1e-6)
    inner = np.where(alpha > 0.004, inner, color.reshape(-1, 3)[opacity.argmax()])
    pixels = np.clip(np.concatenate([inner, alpha], -1), 0, 1) * 255 + 0.5
    Image.fromarray(pixels.astype(np.uint8), "RGBA").save(folder / f"{name}_texture.png", optimize=True)

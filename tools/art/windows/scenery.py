"""What lies behind the windows: hills at dusk, column by column."""
import math
import random

import numpy as np

from drawing.canvas import Canvas, blend, down, glow, rgb, write_png
from drawing.shapes import box, circle, curve, ellipse, line, star
from solids import glb

width, height = 1560, 720  # the widest screen in design pixels

sky = [(0.0, rgb("1c2140")), (0.3, rgb("3d3560")), (0.5, rgb("84506a")), (0.66, rgb("d98258")), (0.76, rgb("f7c27c"))]
sun_light, sun_disc = rgb("ffd694"), rgb("fff0c8")
# Height of the middle, how rough, how high the waves go, colours above and below.
ridges = [(0.64, 5, 0.09, rgb("a46170"), rgb("d18a66")),
          (0.71, 11, 0.075, rgb("6f455c"), rgb("a2605c")),
          (0.80, 23, 0.07, rgb("442f49"), rgb("6a4052")),
          (0.90, 37, 0.06, rgb("251c2f"), rgb("3a2838"))]


def sky_color(share):
    for (low, below), (high, above) in zip(sky, sky[1:]):
        if share < high:
            return blend(below, above, (share - low) / (high - low))
    return sky[-1][1]


def outline(seed, middle, swing):
    """A rolling line out of waves, each half as long and high as the one before."""
    chance = random.Random(seed)
    waves = [(2 ** i * chance.uniform(0.8, 1.2), chance.uniform(0, math.tau), 0.52 ** i) for i in range(9)]

    def at(x):
        total = sum(high * np.sin(x / width * math.tau * long + start) for long, start, high in waves)
        return (middle + total * swing * 0.55) * height
    return at


def draw(path):
    chance = random.Random(7)
    stars = [(chance.randrange(width), int(height * 0.42 * chance.random() ** 1.4), chance.uniform(0.25, 1))
             for _ in range(170)]
    x, y = np.meshgrid(np.arange(width), np.arange(height))
    color = np.transpose([sky_color((row + 0.5) / height) for row in range(height)])[..., None]
    away = np.hypot(x - width * 0.64, y - height * 0.60)  # from the sun
    color = blend(color, sun_light, np.maximum(0, 1 - away / 520) ** 2.4 * 0.75)
    color = blend(color, sun_disc, np.clip(34.5 - away, 0, 1) * 0.9)
    for middle, seed, swing, high, low in ridges:
        top = outline(seed, middle, swing)(x)
        color = blend(color, blend(high, low, (y - top) / 120), np.clip(y + 0.5 - top + 0.5, 0, 1))
    # Noise of less than one step keeps the wide blends free of bands.
    noise = ((x * 73 + y * 151 + (x * y) % 61) % 97) / 97
    pixels = np.floor(np.stack(color[:3], -1) * 254 + noise[..., None] * 0.9)
    for x, y, bright in stars:
        pixels[y, x] = np.minimum(255, pixels[y, x] + 170 * bright)
    write_png(path, pixels)


def draw_lanterns(path):
    """A string of them, for the head of a page."""
    width, height, sag = 466, 76, 22
    canvas = Canvas(width, height, 1.5)
    string = curve((-4, 2), (width / 2, 2 * sag), (width + 4, 2), 24)
    canvas.draw(line(*string, width=1.6), rgb("c8a070"), 0.8)
    for i in range(7):
        share = (i + 0.5) / 7
        x, y = width * share, 2 + 4 * sag * share * (1 - share)
        size = 1 if i % 2 else 0.78
        middle = y + 9 + 13 * size
        body = ellipse(x, middle, 9.5 * size, 12 * size)
        canvas.draw(circle(x, middle, 26 * size), lambda u, v, x=x, m=middle, s=size: blend(
            rgb("ffb347", 0.45), rgb("ffb347", 0), np.hypot(u - x, v - m) / (26 * s)))
        canvas.draw(line((x, y), (x, middle + 22 * size), width=1.5), rgb("e8c070"))
        canvas.draw(body, down(rgb("ffe2a0"), rgb("f0782e") if i % 2 else rgb("d9503f"), y, middle + 14))
        for end in (-11.5, 11.5):
            canvas.draw(box(x - 4, middle + end * size - 1.5, x + 4, middle + end * size + 1.5, 1), rgb("e8c070"))
    canvas.save(path)


def draw_ground(path):
    """Behind windows over the whole screen: dark, and a little warmer in the middle."""
    width, height = 356, 180
    chance = np.random.default_rng(3)
    y, x = np.mgrid[0:height, 0:width]
    away = np.hypot((x + 0.5) / width - 0.5, ((y + 0.5) / height - 0.45) * 0.7) / 0.62
    share = np.clip(away, 0, 1)[..., None] ** 1.6
    pixels = (np.array(rgb("33282b")[:3]) * (1 - share) + np.array(rgb("1e1619")[:3]) * share) * 255
    pixels += chance.random((height, width, 1))  # keeps it free of bands
    write_png(path, pixels)


def draw_floor(path):
    """A round of polished stone that the player stands on, seen at a slant: light in the middle, gone at its edge."""
    width, height = 256, 64
    chance = np.random.default_rng(5)
    y, x = np.mgrid[0:height, 0:width]
    away = np.hypot((x + 0.5) / width - 0.5, (y + 0.5) / height - 0.5) * 2
    share = np.clip(1 - away, 0, 1)
    ring = np.exp(-((away - 0.78) / 0.035) ** 2) * 0.35
    light = np.clip(share ** 0.8 * 0.6 + ring, 0, 1) + (chance.random((height, width)) - 0.5) / 255
    color = np.broadcast_to(np.array(rgb("ffc98a")[:3]), (height, width, 3))
    pixels = np.dstack([color, np.clip(light, 0, 1)]) * 255
    write_png(path, pixels)


# --- For particles, lines and trails ---

def draw_glitter(path):
    """A small star with a soft heart."""
    canvas = Canvas(64, 64, 1)
    canvas.draw(circle(32, 32, 32), lambda x, y: (1, 1, 1, np.maximum(0, 1 - np.hypot(x - 32, y - 32) / 32) ** 3))
    canvas.draw(star(32, 32, 31, 2.2, 4), glow(rgb("ffffff"), rgb("ffffff", 0), 32, 32, 31), soft=1)
    canvas.save(path)


def draw_haze(path):
    canvas = Canvas(64, 64, 1)
    canvas.draw(circle(32, 32, 32), lambda x, y: (1, 1, 1, np.maximum(0, 1 - np.hypot(x - 32, y - 32) / 32) ** 1.6))
    canvas.save(path)


# --- For scenes ---

def save_plate(path):
    """What the dusk is painted on behind a scene: one unit high, seen along z."""
    file = glb.File()
    corners = np.array([(-13 / 12, -0.5, 0), (-13 / 12, 0.5, 0), (13 / 12, 0.5, 0), (13 / 12, -0.5, 0)])
    attributes = {"POSITION": file.add("VEC3", corners * (-1, 1, 1), limits=True),
                  "TEXCOORD_0": file.add("VEC2", [(0, 1), (0, 0), (1, 0), (1, 1)])}
    indices = file.add("SCALAR", [[0], [2], [1], [0], [3], [2]], "<u4")
    file.nodes.append({"name": "plate", "mesh": 0})
    file.meshes.append({"primitives": [{"attributes": attributes, "material": file.material("solid"),
                                        "indices": indices}]})
    file.save(path)

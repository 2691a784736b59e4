#!/usr/bin/env python3
"""Paints what is packed into the program: the background of the loading view, the logo, and the mask for the screen.

Needs the packages python3-numpy, python3-pil and fonts-noto-core. With words, only pictures whose names contain one.

The background is 4:3; screens cut off its top and bottom, so what matters stands in the middle half of the height.
Points count in shares of the picture's width, from its middle and downwards.
"""
import pathlib
import sys

import numpy as np
from PIL import Image, ImageDraw, ImageFilter, ImageFont

content = pathlib.Path(__file__).resolve().parents[2] / "content"
width, height = 1600, 1200
chance = np.random.default_rng(11)


def rgb(text):
    return np.array([int(text[i:i + 2], 16) / 255 for i in (0, 2, 4)])


def clouds(cells, octaves=6, stretch=1.0, seed=0):
    """Soft noise from 0 to 1; `stretch` draws it out sideways."""
    random = np.random.default_rng(seed)
    total, weight = np.zeros((height, width)), 0
    for octave in range(octaves):
        columns, rows = max(2, int(cells * 2 ** octave / stretch)), max(2, int(cells * 0.75 * 2 ** octave))
        grid = Image.fromarray(random.random((rows, columns)).astype("float32"))
        total += np.asarray(grid.resize((width, height), Image.BICUBIC)) * 0.5 ** octave
        weight += 0.5 ** octave
    total /= weight
    return np.clip((total - total.min()) / (total.max() - total.min()), 0, 1)


def blurred(field, radius):
    """A gaussian blur of a field or a colour picture; wide ones run on a smaller copy."""
    if field.ndim == 3:
        return np.dstack([blurred(field[..., i], radius) for i in range(3)])
    small = max(1, int(radius / 6))
    image = Image.fromarray(field.astype("float32"))
    image = image.resize((width // small, height // small), Image.BILINEAR)
    data = np.asarray(image)
    r = radius / small
    reach = int(r * 3) + 1
    kernel = np.exp(-0.5 * (np.arange(-reach, reach + 1) / r) ** 2)
    kernel /= kernel.sum()
    for axis in (0, 1):
        padded = np.pad(data, [(reach, reach) if a == axis else (0, 0) for a in (0, 1)], mode="edge")
        data = sum(k * np.take(padded, range(i, i + data.shape[axis]), axis) for i, k in enumerate(kernel))
    return np.asarray(Image.fromarray(data.astype("float32")).resize((width, height), Image.BICUBIC))


def shape(*polygons, ellipses=()):
    """A mask with smooth edges."""
    fine = 3
    mask = Image.new("L", (width * fine, height * fine))
    draw = ImageDraw.Draw(mask)
    for points in polygons:
        draw.polygon([((0.5 + x) * width * fine, y * width * fine) for x, y in points], fill=255)
    for x, y, rx, ry in ellipses:
        draw.ellipse([(0.5 + x - rx) * width * fine, (y - ry) * width * fine, (0.5 + x + rx) * width * fine,
                      (y + ry) * width * fine], fill=255)
    return np.asarray(mask.resize((width, height), Image.BOX)) / 255


X, Y = np.meshgrid((np.arange(width) + 0.5) / width - 0.5, (np.arange(height) + 0.5) / width)


def lay(picture, mask, color):
    picture += (color - picture) * np.clip(mask, 0, 1)[..., None]


def ridge(seed, base, swing, roughness=0.52, first=2.0):
    """The height of a mountain line for every column."""
    random = np.random.default_rng(seed)
    x = np.linspace(0, 1, width)
    line = np.zeros(width)
    for octave in range(10):
        points = int(first * 2 ** octave) + 2
        line += np.interp(x, np.linspace(0, 1, points), random.random(points) - 0.5) * roughness ** octave
    return base - line * swing


def tower(x, foot, wide, high, roof):
    """A slender tower with a gallery below its pointed roof."""
    top = foot - high
    return [
        [(x - wide, foot), (x - wide * 0.82, top), (x + wide * 0.82, top), (x + wide, foot)],
        [(x - wide * 1.25, top), (x - wide * 1.1, top - wide * 0.9), (x + wide * 1.1, top - wide * 0.9),
         (x + wide * 1.25, top)],
        [(x - wide * 1.3, top - wide * 0.8), (x - wide * 0.25, top - roof * 0.62), (x, top - roof),
         (x + wide * 0.25, top - roof * 0.62), (x + wide * 1.3, top - wide * 0.8)],
    ]


sun = (0.085, 0.335)


def sky():
    stops = [(0.0, "141a38"), (0.17, "2b2a55"), (0.27, "5b3f6b"), (0.35, "a9586a"), (0.43, "e58a56"), (0.52, "ffd08a"),
             (0.75, "ffe3ae")]
    places, colors = [p for p, _ in stops], np.array([rgb(c) for _, c in stops])
    picture = np.dstack([np.interp(Y, places, colors[:, i]) for i in range(3)])
    away = np.hypot(X - sun[0], (Y - sun[1]) * 1.1)
    picture += (rgb("ffca80") - picture) * (np.clip(1 - away / 0.55, 0, 1) ** 2.2 * 0.9)[..., None]
    # Bands of cloud, lit from below where the sun is near.
    cloud = clouds(3, stretch=3.2, seed=5)
    cover = np.clip((cloud - 0.5) * 3.2, 0, 1) * np.clip(1 - abs(Y - 0.2) / 0.22, 0, 1)
    lit = np.clip(1 - away / 0.5, 0, 1)[..., None]
    edge = np.clip((cloud - np.roll(cloud, -9, axis=0)) * 14 + 0.35, 0, 1)[..., None]
    tone = rgb("433862") * (1 - lit) + rgb("c9686a") * lit
    picture += (tone + (rgb("ffd9a0") - tone) * edge * lit - picture) * (cover * 0.8)[..., None]
    # Stars where it is dark.
    for _ in range(420):
        x, y = chance.integers(2, width - 2), int(chance.random() ** 1.3 * height * 0.3)
        picture[y, x] += (1 - cover[y, x]) * chance.uniform(0.15, 0.8) * np.clip(1 - y / height / 0.3, 0, 1)
    lay(picture, shape(ellipses=[(*sun, 0.088, 0.088)]), rgb("fff3d2"))
    return picture


def mist(picture, middle, thick, color, seed, strength=1.0):
    """A sea of clouds that hides the feet of what stands behind it."""
    swirl = clouds(5, stretch=2.6, seed=seed)
    level = np.clip(1 - abs(Y - middle - (swirl - 0.5) * thick * 0.9) / thick, 0, 1) ** 1.4
    shine = np.clip(1 - abs(X - sun[0]) / 0.45, 0, 1)[..., None] ** 1.5
    tone = color * (1 - shine * 0.75) + rgb("ffdfab") * shine * 0.75
    lay(picture, level * (0.55 + 0.45 * swirl) * strength, tone * (0.88 + 0.2 * swirl[..., None]))


def mountains(picture, line, top, bottom, fade, seed):
    """A range whose slopes catch the light on the side of the sun."""
    place = np.interp(X[0], X[0], line)
    cover = np.clip((Y - place[None, :]) * width + 0.5, 0, 1)
    depth = np.clip((Y - place[None, :]) / fade, 0, 1)[..., None]
    rock = clouds(14, stretch=0.7, seed=seed)
    slope = np.gradient(rock, axis=1) * np.sign(X - sun[0]) * -60
    tone = top + (bottom - top) * depth
    tone = tone * (1 + np.clip(slope, -0.35, 0.5) * 0.34 * (1 - depth[..., 0]))[..., None]
    lay(picture, cover, tone)


def citadel(picture):
    """The city on its rock, dark before the sun, with lights behind its windows."""
    foot = 0.44
    slope = [(-0.46, 0.70), (-0.30, 0.575), (-0.20, 0.505), (-0.155, 0.458), (-0.10, foot), (0.20, foot), (0.25, 0.464),
             (0.29, 0.515), (0.38, 0.58), (0.54, 0.70)]
    random = np.random.default_rng(14)
    along = np.linspace(-0.46, 0.54, 260)
    rough = np.convolve(random.normal(0, 1, 300), np.ones(5) / 5, mode="same")[:260]
    rock = [(x, np.interp(x, *zip(*slope)) + n * 0.0042 * (x < -0.11 or x > 0.21)) for x, n in zip(along, rough)]
    rock += [(0.54, 0.75), (-0.46, 0.75)]
    walls = [[(-0.105, foot + 0.01), (-0.10, 0.405), (0.20, 0.405), (0.205, foot + 0.01)],
             [(-0.055, 0.41), (-0.05, 0.365), (0.155, 0.365), (0.16, 0.41)],
             [(0.0, 0.37), (0.004, 0.325), (0.106, 0.325), (0.11, 0.37)]]
    merlons = []
    for (left, right, top) in ((-0.10, 0.20, 0.405), (-0.05, 0.155, 0.365), (0.004, 0.106, 0.325)):
        for x in np.arange(left, right, 0.009):
            merlons.append([(x, top + 0.001), (x, top - 0.005), (x + 0.0045, top - 0.005), (x + 0.0045, top + 0.001)])
    towers = []
    for x, base, wide, high, roof in ((0.055, 0.33, 0.0135, 0.080, 0.070), (0.018, 0.34, 0.009, 0.06, 0.055),
                                      (0.094, 0.34, 0.0095, 0.072, 0.06), (-0.032, 0.375, 0.0095, 0.055, 0.05),
                                      (0.138, 0.375, 0.0095, 0.05, 0.05), (-0.082, 0.41, 0.01, 0.045, 0.045),
                                      (0.186, 0.41, 0.0105, 0.055, 0.05), (-0.138, 0.465, 0.0075, 0.05, 0.036),
                                      (0.236, 0.47, 0.008, 0.055, 0.04)):
        towers += tower(x, base, wide, high, roof)
    mask = shape(rock, *walls, *merlons, *towers)
    stone = rgb("3a2748") + (rgb("7c4a5c") - rgb("3a2748")) * np.clip((Y - 0.30) / 0.24, 0, 1)[..., None]
    grain = clouds(40, stretch=0.6, octaves=4, seed=23)[..., None]
    # The rim that the sun draws around everything in front of it.
    rim = np.clip(mask - blurred(mask, 3.0) + 0.02, 0, 1) * np.clip(1 - np.hypot(X - sun[0], Y - sun[1]) / 0.3, 0, 1)
    lay(picture, mask, stone * (0.86 + 0.28 * grain))
    picture += (rim * 1.5 * mask)[..., None] * rgb("ffb765")
    windows = []
    random = np.random.default_rng(4)
    for left, right, top, bottom, count in ((-0.09, 0.19, 0.415, 0.433, 46), (-0.045, 0.15, 0.372, 0.398, 34),
                                            (0.01, 0.1, 0.332, 0.358, 22), (0.049, 0.061, 0.262, 0.32, 6),
                                            (0.014, 0.022, 0.285, 0.33, 3), (0.09, 0.098, 0.275, 0.33, 4)):
        for _ in range(count):
            x, y = random.uniform(left, right), random.uniform(top, bottom)
            windows.append([(x, y), (x, y - 0.0035), (x + 0.0008, y - 0.0046), (x + 0.0016, y - 0.0035), (x + 0.0016, y)])
    lights = shape(*windows)
    glow = blurred(lights, 5) * 1.6
    picture += (lights * 0.95)[..., None] * rgb("ffc86a") + glow[..., None] * rgb("ff9a3c") * 0.55


def rocks(picture):
    """Islands that float beside the city."""
    for x, y, size, seed in ((-0.305, 0.335, 0.055, 3), (-0.39, 0.42, 0.03, 8), (0.375, 0.30, 0.042, 6), (0.32, 0.405, 0.022, 9),
                             (-0.225, 0.275, 0.018, 12)):
        random = np.random.default_rng(seed)
        under = [(x + size * t, y + size * (0.10 + 0.95 * (1 - abs(t + 0.12)) ** 1.5) * random.uniform(0.72, 1.25))
                 for t in np.linspace(0.86, -0.86, 21)]
        top = [(x + size * t, y - size * 0.10 * random.uniform(0.4, 1.6) * (1 - t * t)) for t in np.linspace(-1, 1, 11)]
        parts = [top + under]
        for t in random.uniform(-0.7, 0.7, 5):
            tall = size * random.uniform(0.14, 0.3)
            parts.append([(x + size * t - tall * 0.24, y), (x + size * t, y - tall), (x + size * t + tall * 0.24, y)])
        mask = shape(*parts)
        far = 0.2 + 0.3 * (0.05 - size) / 0.05
        tone = rgb("3b2a4e") + (rgb("a8626a") - rgb("3b2a4e")) * np.clip((Y - y + size * 0.2) / size / 1.6, 0, 1)[..., None]
        tone = tone * (1 - far) + rgb("8c5468") * far
        lay(picture, mask, tone * (0.85 + 0.3 * clouds(50, octaves=3, seed=seed)[..., None]))
        side = np.roll(mask, 3 if x > sun[0] else -3, axis=1)
        picture += (np.clip(mask - side, 0, 1) * 0.22)[..., None] * rgb("ffb068")


def cliff(picture):
    """The traveller at the edge, with a lance and a cloak in the wind."""
    random = np.random.default_rng(21)
    edge = [(-0.5, 0.545)]
    for x, y in ((-0.43, 0.535), (-0.38, 0.548), (-0.33, 0.549), (-0.285, 0.556), (-0.262, 0.562), (-0.25, 0.60), (-0.262, 0.64),
                 (-0.23, 0.70), (-0.2, 0.76)):
        edge.append((x + random.uniform(-0.003, 0.003), y + random.uniform(-0.002, 0.002)))
    ground = [*edge, (-0.5, 0.76)]
    right = [(0.5, 0.60), (0.44, 0.612), (0.40, 0.64), (0.36, 0.66), (0.30, 0.70), (0.24, 0.76), (0.5, 0.76)]
    x, y, s = -0.318, 0.5505, 0.06  # feet and size of the traveller

    def at(points):
        return [(x + px * s, y - py * s) for px, py in points]
    body = [at([(-0.17, 0.0), (-0.15, 0.45), (-0.13, 0.82), (-0.05, 0.93), (0.06, 0.93), (0.14, 0.82), (0.13, 0.45), (0.17, 0.0),
                (0.04, 0.0), (0.0, 0.4), (-0.05, 0.0)]),
            at([(-0.02, 0.92), (-0.10, 0.84), (-0.20, 0.62), (-0.46, 0.36), (-0.80, 0.26), (-1.02, 0.30), (-0.78, 0.14),
                (-0.42, 0.07), (-0.2, 0.12), (-0.02, 0.3), (0.1, 0.85)]),
            at([(0.255, -0.02), (0.285, -0.02), (0.285, 1.62), (0.255, 1.62)]),
            at([(0.225, 1.6), (0.27, 1.84), (0.315, 1.6)]),
            at([(0.10, 0.80), (0.13, 0.70), (0.29, 0.66), (0.30, 0.72)]),
            at([(0.285, 1.56), (0.48, 1.52), (0.68, 1.57), (0.88, 1.50), (0.80, 1.40), (0.90, 1.30), (0.66, 1.34), (0.47, 1.28),
                (0.285, 1.32)])]
    head = (x + 0.005 * s, y - 1.03 * s, 0.092 * s, 0.105 * s)
    grass = []
    for gx in np.concatenate([random.uniform(-0.5, -0.265, 420)]):
        gy = np.interp(gx, [p[0] for p in edge[:6]], [p[1] for p in edge[:6]]) + 0.002
        tall = random.uniform(0.003, 0.011)
        lean = random.uniform(0.0, 0.006)
        grass.append([(gx - 0.0007, gy), (gx + lean, gy - tall), (gx + 0.0007, gy)])
    tree = []

    def branch(bx, by, angle, length, thick, depth):
        ex, ey = bx + np.cos(angle) * length, by - np.sin(angle) * length
        nx, ny = np.sin(angle) * thick, np.cos(angle) * thick
        tree.append([(bx - nx, by - ny), (ex - nx * 0.6, ey - ny * 0.6), (ex + nx * 0.6, ey + ny * 0.6), (bx + nx, by + ny)])
        if depth:
            for turn in (random.uniform(0.2, 0.55), -random.uniform(0.15, 0.6)):
                branch(ex, ey, angle + turn, length * random.uniform(0.68, 0.86), thick * 0.64, depth - 1)
    branch(0.452, 0.615, 1.9, 0.062, 0.0068, 8)
    leaves = []
    for part in tree:
        (px, py), thin = part[1], abs(part[0][1] - part[3][1]) + abs(part[0][0] - part[3][0]) < 0.0016
        for _ in range(7 if thin else 0):
            leaves.append((px + random.normal(0, 0.007), py + random.normal(0, 0.0045), *random.uniform(0.0007, 0.0021, 2)))
    mask = shape(ground, right, *body, *grass, *tree, ellipses=[head, *leaves])
    tone = rgb("1c1226") + (rgb("0c0812") - rgb("1c1226")) * np.clip((Y - 0.54) / 0.12, 0, 1)[..., None]
    lay(picture, mask, tone)
    rim = np.clip(mask - np.roll(np.roll(mask, 2, axis=0), -2, axis=1), 0, 1) * np.clip(1 - abs(Y - 0.55) / 0.16, 0, 1)
    picture += (rim * 0.42)[..., None] * rgb("ff9d5c")


def birds(picture):
    random = np.random.default_rng(2)
    flock = []
    for i in range(13):
        x, y, s = -0.13 + random.normal(0, 0.05), 0.235 + random.normal(0, 0.022), random.uniform(0.004, 0.0085)
        lift = random.uniform(0.25, 0.6)
        flock.append([(x - s, y - s * lift), (x - s * 0.45, y - s * (lift + 0.12)), (x, y), (x + s * 0.45, y - s * (lift + 0.12)),
                      (x + s, y - s * lift), (x + s * 0.4, y - s * lift * 0.72), (x, y + s * 0.14), (x - s * 0.4, y - s * lift * 0.72)])
    lay(picture, shape(*flock) * 0.85, rgb("2a1c36"))


def finish(picture):
    """Light that spills over, rays, darker corners and a little grain against bands."""
    bright = np.clip(picture - 0.72, 0, 1)
    picture = picture + blurred(bright, 26) * 0.75 + blurred(bright, 90) * 0.55
    angle = np.arctan2(Y - sun[1], X - sun[0])
    rays = np.zeros_like(X)
    for count, phase, weight in ((9, 0.4, 0.5), (17, 1.9, 0.3), (31, 0.9, 0.2)):
        rays += weight * (0.5 + 0.5 * np.cos(angle * count + phase))
    away = np.hypot(X - sun[0], Y - sun[1])
    picture += (np.clip(rays - 0.45, 0, 1) * np.clip(1 - away / 0.6, 0, 1) ** 1.5 * 0.22)[..., None] * rgb("ffcf90")
    edge = np.clip(np.hypot(X / 0.62, (Y - 0.375) / 0.50) - 0.55, 0, 1)
    picture *= (1 - edge * 0.62)[..., None]
    picture = 1 - np.exp(-picture * 1.42)  # bright parts keep their colours
    picture = np.clip(picture / (1 - np.exp(-1.42)), 0, 1) ** 1.06
    return np.clip(picture * 255 + chance.random((height, width, 1)) - 0.5, 0, 255).round().astype("uint8")


def background():
    picture = sky()
    mountains(picture, ridge(31, 0.445, 0.085), rgb("b0667a"), rgb("f0a878"), 0.12, 41)
    mist(picture, 0.47, 0.05, rgb("e39a86"), 51, 0.8)
    mountains(picture, ridge(36, 0.49, 0.13), rgb("7d4a6c"), rgb("d98a74"), 0.13, 42)
    mist(picture, 0.52, 0.05, rgb("cf8682"), 52, 0.75)
    rocks(picture)
    citadel(picture)
    birds(picture)
    mist(picture, 0.565, 0.075, rgb("b97482"), 53)
    mountains(picture, ridge(34, 0.625, 0.08), rgb("4a3050"), rgb("7c4c64"), 0.1, 43)
    mist(picture, 0.655, 0.055, rgb("8d5a72"), 54, 0.85)
    cliff(picture)
    return Image.fromarray(finish(picture), "RGB")


def logo():
    """The name in gold letters below the sun and the highest tower, on nothing."""
    fine, wide, high = 3, 900, 430
    font = ImageFont.truetype("NotoSerifDisplay-Bold.ttf", 138 * fine)

    def mask(paint):
        image = Image.new("L", (wide * fine, high * fine))
        paint(ImageDraw.Draw(image))
        return np.asarray(image.resize((wide, high), Image.LANCZOS)) / 255

    def letters(draw):
        spacing = 15 * fine
        text = "OSTREVIN"
        x = (wide * fine - sum(font.getlength(c) + spacing for c in text) + spacing) / 2
        for letter in text:
            draw.text((x, 352 * fine), letter, font=font, fill=255, anchor="ls")
            x += font.getlength(letter) + spacing

    def scaled(points):
        return [(x * fine, y * fine) for x, y in points]

    def sign(draw):
        cx, cy, r = wide / 2, 122, 92
        draw.ellipse(scaled([(cx - r, cy - r), (cx + r, cy + r)]), fill=255)
        draw.ellipse(scaled([(cx - r + 6, cy - r + 6), (cx + r - 6, cy + r - 6)]), fill=0)
        draw.ellipse(scaled([(cx - r + 13, cy - r + 13), (cx + r - 13, cy + r - 13)]), fill=255)
        # Tower and hills are cut out of the sun.
        for x, foot, half, tall, roof in ((cx, cy + r, 10, 92, 66), (cx - 32, cy + r, 7, 60, 42), (cx + 32, cy + r, 7, 66, 44)):
            for part in tower(x, foot, half, tall, roof):
                draw.polygon(scaled(part), fill=0)
        draw.polygon(scaled([(cx - r, cy + 62), (cx - 40, cy + 38), (cx - 12, cy + 46), (cx + 14, cy + 46), (cx + 44, cy + 34),
                             (cx + r, cy + 64), (cx + r, cy + r + 2), (cx - r, cy + r + 2)]), fill=0)
        draw.arc(scaled([(cx - r, cy - r), (cx + r, cy + r)]), 0, 360, fill=255, width=6 * fine)

    def ornaments(draw):
        y = 394
        for side in (-1, 1):
            draw.polygon(scaled([(wide / 2 + side * 26, y - 1.6), (wide / 2 + side * 330, y), (wide / 2 + side * 26, y + 1.6)]), fill=255)
            draw.polygon(scaled([(wide / 2 + side * 18, y), (wide / 2 + side * 22, y - 4), (wide / 2 + side * 26, y),
                                 (wide / 2 + side * 22, y + 4)]), fill=255)
        draw.polygon(scaled([(wide / 2 - 10, y), (wide / 2, y - 10), (wide / 2 + 10, y), (wide / 2, y + 10)]), fill=255)

    covers = [mask(letters), mask(sign), mask(ornaments)]
    cover = np.clip(sum(covers), 0, 1)
    y = np.arange(high)[:, None] * np.ones((1, wide))
    gold = [(0, "fff3d0"), (30, "ffe2a0"), (215, "f0a04a"), (248, "fff0c8"), (292, "ffcf73"), (298, "d98a34"), (356, "ffd98c"),
            (430, "e89f3c")]
    tone = np.dstack([np.interp(y, [p for p, _ in gold], [rgb(c)[i] for _, c in gold]) for i in range(3)])
    # Light from above on the edges.
    soft = np.asarray(Image.fromarray((cover * 255).astype("uint8")).filter(ImageFilter.GaussianBlur(1.6))) / 255
    tone = np.clip(tone * (1 + np.gradient(soft, axis=0) * 1.5)[..., None], 0, 1)
    shade = np.asarray(Image.fromarray((cover * 255).astype("uint8")).filter(ImageFilter.GaussianBlur(7))) / 255
    shade = np.clip(np.roll(shade, 4, axis=0) * 1.25, 0, 1) * 0.8
    opacity = cover + shade * (1 - cover)
    color = (tone * cover[..., None] + rgb("1a0d12") * (shade * (1 - cover))[..., None]) / np.maximum(opacity, 1e-4)[..., None]
    return Image.fromarray((np.dstack([color, opacity]) * 255).round().astype("uint8"), "RGBA")


def first_background():
    """A soft small one, which is part of the program and stands until the large one has been read."""
    return Image.open(content / "package/gameLoading.png").resize((400, 300), Image.LANCZOS)


def small_logo():
    """For a corner of the loading view. The large one is gone by then."""
    return Image.open(content / "boot/start/logo.png").resize((540, 258), Image.LANCZOS)


def mask():
    """Bright where the screen's mask effect leaves the picture as it is."""
    side = 128
    across, down = np.meshgrid((np.arange(side) + 0.5) / side * 2 - 1, (np.arange(side) + 0.5) / side * 2 - 1)
    bright = np.clip(1.35 - np.hypot(across, down), 0, 1) ** 0.7
    return Image.fromarray((bright * 255).round().astype("uint8")).convert("RGB")


def night():
    """The large background seen from the other side by moonlight: what the sandbox publishes as its next version."""
    day = np.asarray(Image.open(content / "package/gameLoading.png").convert("RGB"))[:, ::-1] / 255
    light = day @ [0.3, 0.55, 0.15]
    cool = np.dstack([light ** 1.5 * 0.62, light ** 1.25 * 0.8, light ** 0.95 * 0.98 + 0.02])
    glow = np.clip((light - 0.78) / 0.2, 0, 1)[..., None]
    color = cool * (1 - glow) + rgb("edf7ff") * glow * light[..., None]
    return Image.fromarray((np.clip(color, 0, 1) * 255).astype("uint8"))


if __name__ == "__main__":
    pictures = {"package/gameLoading": background, "boot/start/background": first_background, "boot/start/logo": logo,
                "boot/start/name": small_logo, "boot/start/Mask": mask, "../sandbox/web/next/gameLoading": night}
    for name, paint in pictures.items():
        if len(sys.argv) == 1 or any(word in name for word in sys.argv[1:]):
            paint().save(content / (name + ".png"), optimize=True)

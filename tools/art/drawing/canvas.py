"""Draws soft, anti-aliased pictures from shapes, and writes them as PNG.

A colour is red, green, blue and opacity, all from 0 to 1; a paint is a colour, or a function that gives the one of each
point. Points count in design pixels from the top left.
"""
import struct
import zlib

import numpy as np

from drawing.shapes import mix


def rgb(text, opacity=1.0):
    return tuple(int(text[i:i + 2], 16) / 255 for i in (0, 2, 4)) + (opacity,)


def blend(a, b, share):
    share = np.clip(share, 0, 1)
    return tuple(mix(x, y, share) for x, y in zip(a, b))


def down(top, bottom, from_y, to_y):
    """Blends from the top colour to the bottom one."""
    return lambda x, y: blend(top, bottom, (y - from_y) / (to_y - from_y))


def glow(middle, edge, cx, cy, radius):
    return lambda x, y: blend(middle, edge, np.hypot(x - cx, y - cy) / radius)


class Canvas:
    """`fineness` pixels to each design pixel."""

    def __init__(self, width, height, fineness):
        self.width, self.height, self.fineness = int(width * fineness), int(height * fineness), fineness
        self.x, self.y = np.meshgrid(*((np.arange(side) + 0.5) / fineness for side in (self.width, self.height)))
        self.pixels = np.zeros((self.height, self.width, 4))

    def draw(self, shape, paint, opacity=1.0, soft=0.0):
        """`soft` spreads the edge over so many design pixels to both sides."""
        cover = np.minimum(0.5 - shape(self.x, self.y) / (2 * max(0.5 / self.fineness, soft)), 1)
        touched = cover > 0
        cover = cover[touched]
        if soft:
            cover = cover * cover * (3 - 2 * cover)
        *color, alpha = paint(self.x[touched], self.y[touched]) if callable(paint) else paint
        alpha = alpha * (cover * opacity)
        pixels = self.pixels[touched]
        below = pixels[:, 3] * (1 - alpha)
        total = alpha + below
        for i in range(3):
            np.divide(color[i] * alpha + pixels[:, i] * below, total, out=pixels[:, i], where=total > 0)
        pixels[:, 3] = total
        self.pixels[touched] = pixels

    def _bleed(self):
        """Gives transparent pixels the colour beside them, which smooth drawing mixes in."""
        for _ in range(2):
            padded = np.pad(self.pixels, ((1, 1), (1, 1), (0, 0)))
            near = padded[1:-1, :-2], padded[1:-1, 2:], padded[:-2, 1:-1], padded[2:, 1:-1]
            count = sum(pixels.any(-1).astype(int) for pixels in near)
            empty = ~self.pixels.any(-1) & (count > 0)
            self.pixels[empty, :3] = sum(pixels[empty, :3] for pixels in near) / count[empty, None]

    def save(self, path):
        self._bleed()
        write_png(path, np.clip(self.pixels, 0, 1) * 255 + 0.5)


def write_png(path, pixels):
    """Each row takes the filter that looks best for it: the one with the smallest differences."""
    height, width, channels = pixels.shape
    rows = pixels.astype(np.uint8).reshape(height, -1)
    left, above = np.pad(rows, ((0, 0), (channels, 0)))[:, :-channels], np.pad(rows, ((1, 0), (0, 0)))[:-1]
    choices = np.stack([rows, rows - left, rows - above])
    best = np.minimum(choices, 256 - choices.astype(int)).sum(2).argmin(0)
    data = np.column_stack([best.astype(np.uint8), choices[best, np.arange(height)]])

    def chunk(kind, content):
        return struct.pack(">I", len(content)) + kind + content + struct.pack(">I", zlib.crc32(kind + content))
    header = struct.pack(">IIBBBBB", width, height, 8, 6 if channels == 4 else 2, 0, 0, 0)
    with open(path, "wb") as file:
        file.write(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", header) + chunk(b"IDAT", zlib.compress(data.tobytes(), 9))
                   + chunk(b"IEND", b""))

"""Draws soft, anti-aliased pictures from shapes, and writes them as PNG.

A shape is a function that gives the distance of a point to its edge in design pixels, negative inside. A paint is a
colour (red, green, blue, opacity; all 0 to 1) or a function that gives one for a point. Points count from the top left.
"""
import math
import struct
import zlib


def rgb(text, opacity=1.0):
    return tuple(int(text[i:i + 2], 16) / 255 for i in (0, 2, 4)) + (opacity,)


def mix(a, b, share):
    share = min(max(share, 0.0), 1.0)
    return tuple(x + (y - x) * share for x, y in zip(a, b))


# --- Paints ---

def down(top, bottom, from_y, to_y):
    """Blends from the top colour to the bottom one."""
    return lambda x, y: mix(top, bottom, (y - from_y) / (to_y - from_y))


def glow(middle, edge, cx, cy, radius):
    return lambda x, y: mix(middle, edge, math.hypot(x - cx, y - cy) / radius)


# --- Shapes ---

def circle(cx, cy, radius):
    return lambda x, y: math.hypot(x - cx, y - cy) - radius


def ellipse(cx, cy, rx, ry):
    small = min(rx, ry)
    return lambda x, y: (math.hypot((x - cx) / rx, (y - cy) / ry) - 1) * small


def box(left, top, right, bottom, radius=0.0):
    cx, cy = (left + right) / 2, (top + bottom) / 2
    hx, hy = (right - left) / 2 - radius, (bottom - top) / 2 - radius

    def distance(x, y):
        dx, dy = abs(x - cx) - hx, abs(y - cy) - hy
        return math.hypot(max(dx, 0), max(dy, 0)) + min(max(dx, dy), 0) - radius
    return distance


def polygon(*points):
    edges = list(zip(points, points[1:] + points[:1]))

    def distance(x, y):
        nearest, inside = 1e9, False
        for (ax, ay), (bx, by) in edges:
            ex, ey, wx, wy = bx - ax, by - ay, x - ax, y - ay
            along = min(max((wx * ex + wy * ey) / (ex * ex + ey * ey or 1), 0), 1)
            px, py = wx - ex * along, wy - ey * along
            nearest = min(nearest, px * px + py * py)
            if (ay > y) != (by > y) and x < ex * (y - ay) / ey + ax:
                inside = not inside
        return -math.sqrt(nearest) if inside else math.sqrt(nearest)
    return distance


def line(*points, width=2.0):
    """A stroke with round ends."""
    parts = list(zip(points, points[1:]))

    def distance(x, y):
        nearest = 1e9
        for (ax, ay), (bx, by) in parts:
            ex, ey, wx, wy = bx - ax, by - ay, x - ax, y - ay
            along = min(max((wx * ex + wy * ey) / (ex * ex + ey * ey or 1), 0), 1)
            nearest = min(nearest, math.hypot(wx - ex * along, wy - ey * along))
        return nearest - width / 2
    return distance


def arc(cx, cy, radius, start, end, width=2.0):
    """Degrees run clockwise from the right."""
    steps = max(2, int(abs(end - start) / 12))
    angles = [math.radians(start + (end - start) * i / steps) for i in range(steps + 1)]
    return line(*[(cx + radius * math.cos(a), cy + radius * math.sin(a)) for a in angles], width=width)


def curve(start, pull, end, steps=10):
    """Points of a bent line, for polygons and strokes."""
    points = []
    for i in range(steps + 1):
        t = i / steps
        points.append(tuple((1 - t) ** 2 * a + 2 * t * (1 - t) * b + t * t * c for a, b, c in zip(start, pull, end)))
    return points


def star(cx, cy, outer, inner, points=5, turn=-90.0):
    corners = []
    for i in range(points * 2):
        angle = math.radians(turn + 180 * i / points)
        radius = inner if i % 2 else outer
        corners.append((cx + radius * math.cos(angle), cy + radius * math.sin(angle)))
    return polygon(*corners)


def grown(shape, by):
    return lambda x, y: shape(x, y) - by


def rim(shape, width, inset=0.0):
    """A line along the inner side of the edge."""
    return lambda x, y: abs(shape(x, y) + inset + width / 2) - width / 2


def both(*shapes):
    return lambda x, y: min(shape(x, y) for shape in shapes)


def common(*shapes):
    return lambda x, y: max(shape(x, y) for shape in shapes)


def without(shape, hole):
    return lambda x, y: max(shape(x, y), -hole(x, y))


def turned(shape, degrees, cx, cy):
    c, s = math.cos(math.radians(-degrees)), math.sin(math.radians(-degrees))
    return lambda x, y: shape(cx + (x - cx) * c - (y - cy) * s, cy + (x - cx) * s + (y - cy) * c)


def mirrored(shape, cx):
    """The left half, and its mirror image."""
    return lambda x, y: shape(x if x < cx else 2 * cx - x, y)


class Canvas:
    """`fineness` pixels to each design pixel."""

    def __init__(self, width, height, fineness=2):
        self.width, self.height, self.fineness = int(width * fineness), int(height * fineness), fineness
        self.pixels = [[0.0, 0.0, 0.0, 0.0] for _ in range(self.width * self.height)]

    def draw(self, shape, paint, opacity=1.0, soft=0.0):
        """`soft` spreads the edge over so many design pixels to both sides."""
        blur = max(0.5 / self.fineness, soft)
        for row in range(self.height):
            y = (row + 0.5) / self.fineness
            for column in range(self.width):
                x = (column + 0.5) / self.fineness
                cover = 0.5 - shape(x, y) / (2 * blur)
                if cover <= 0:
                    continue
                cover = min(cover, 1.0)
                if soft:
                    cover = cover * cover * (3 - 2 * cover)
                red, green, blue, alpha = paint(x, y) if callable(paint) else paint
                alpha *= cover * opacity
                pixel = self.pixels[row * self.width + column]
                below = pixel[3] * (1 - alpha)
                total = alpha + below
                if total > 0:
                    pixel[0] = (red * alpha + pixel[0] * below) / total
                    pixel[1] = (green * alpha + pixel[1] * below) / total
                    pixel[2] = (blue * alpha + pixel[2] * below) / total
                    pixel[3] = total
        return self

    def _bleed(self):
        """Gives transparent pixels the colour beside them, which smooth drawing mixes in."""
        for _ in range(2):
            found = {}
            for i, pixel in enumerate(self.pixels):
                if pixel[3] > 0 or any(pixel[:3]):
                    continue
                x = i % self.width
                near = [self.pixels[j] for j, ok in ((i - 1, x > 0), (i + 1, x < self.width - 1),
                                                     (i - self.width, True), (i + self.width, True))
                        if ok and 0 <= j < len(self.pixels)]
                near = [p for p in near if p[3] > 0 or any(p[:3])]
                if near:
                    found[i] = [sum(p[c] for p in near) / len(near) for c in range(3)] + [0.0]
            for i, pixel in found.items():
                self.pixels[i] = pixel

    def save(self, path):
        self._bleed()
        data = bytearray()
        for row in range(self.height):
            for pixel in self.pixels[row * self.width:(row + 1) * self.width]:
                data += bytes(int(min(max(value, 0), 1) * 255 + 0.5) for value in pixel)
        write_png(path, self.width, self.height, data)


def write_png(path, width, height, data, channels=4):
    """Each row takes the filter that looks best for it: the one with the smallest differences."""
    stride = width * channels
    before = bytes(stride)
    rows = bytearray()
    for start in range(0, stride * height, stride):
        row = data[start:start + stride]
        left = bytes(channels) + bytes(row[:-channels])
        choices = [bytes(row), bytes((a - b) & 255 for a, b in zip(row, left)),
                   bytes((a - b) & 255 for a, b in zip(row, before))]
        best = min(range(3), key=lambda i: sum(min(v, 256 - v) for v in choices[i]))
        rows.append(best)
        rows += choices[best]
        before = row

    def chunk(kind, content):
        return struct.pack(">I", len(content)) + kind + content + struct.pack(">I", zlib.crc32(kind + content))
    header = struct.pack(">IIBBBBB", width, height, 8, 6 if channels == 4 else 2, 0, 0, 0)
    with open(path, "wb") as file:
        file.write(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", header) + chunk(b"IDAT", zlib.compress(bytes(rows), 9))
                   + chunk(b"IEND", b""))

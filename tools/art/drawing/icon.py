"""Draws chunky, softly rounded things, lit from the upper left.

Points count from the middle of an icon, which reaches from -50 to 50 both ways.
"""
from functools import partial

import numpy as np
from PIL import Image

from drawing import shapes
from drawing.canvas import rgb
from drawing.shapes import mix, star

size = 160
fineness = 2  # drawn so many times larger, for smooth edges
step = 100 / (size * fineness)
axis = ((np.arange(size * fineness) + 0.5) * step - 50).astype(np.float32)
to_light = (-0.50, -0.62, 0.60)
outline = np.array([0.085, 0.05, 0.075], np.float32)
curve = partial(shapes.curve, steps=8)  # as fine as icons need


def tint(text):
    return np.array(rgb(text)[:3], np.float32)


def tone(main, dark=None, light=None):
    """Three steps of one colour: violet where no light falls, warm where it does."""
    main = tint(main)
    return (mix(main * 0.52, tint("3a2350"), 0.25) if dark is None else tint(dark), main,
            mix(main, tint("fff0cc"), 0.55) if light is None else tint(light))


def ramp(value, start, end):
    share = np.clip((value - start) / (end - start), 0, 1)
    return share * share * (3 - 2 * share)


class Icon:
    def __init__(self):
        self.x, self.y = np.meshgrid(axis, axis)
        self.scale = 1.0
        self.color = np.tile(outline, (*self.x.shape, 1))
        self.cover = np.zeros(self.x.shape, np.float32)

    def at(self, x=0.0, y=0.0, turn=0.0, scale=1.0, flip=False):
        """The same icon for drawings that are moved, turned clockwise, scaled and then mirrored."""
        other = object.__new__(Icon)
        other.color, other.cover, other.scale = self.color, self.cover, self.scale * scale
        c, s = np.cos(np.radians(turn)) / scale, np.sin(np.radians(turn)) / scale
        dx, dy = self.x - x, self.y - y
        other.x, other.y = (dx * c + dy * s) * (-1 if flip else 1), dy * c - dx * s
        return other

    def _lay(self, cover, color):
        total = cover + self.cover * (1 - cover)
        share = np.where(total > 0, cover / np.maximum(total, 1e-6), 0)[..., None]
        self.color[:] = self.color + (color - self.color) * share
        self.cover[:] = total

    def flat(self, shape, color, opacity=1.0, soft=0.0):
        """One colour without light. `soft` spreads the edge to both sides."""
        color = tint(color) if isinstance(color, str) else color
        blur = max(step / 2, soft * self.scale)
        cover = np.clip(0.5 - shape(self.x, self.y) * self.scale / (2 * blur), 0, 1)
        self._lay((ramp(cover, 0, 1) if soft else cover) * opacity, color)

    def solid(self, shape, tones, round=9.0, gloss=0.0, edge=2.3):
        """A body whose edge bends down over `round`. It parts from what lies below by a dark line and a shadow."""
        far = shape(self.x, self.y) * self.scale
        fall = np.roll(far, (int(2.6 / step), int(1.8 / step)), (0, 1))
        self.color[:] = mix(self.color, outline, (0.42 * ramp(fall, 4.5, -1.5))[..., None])
        self._lay(np.clip(0.5 - (far - edge) / 1.3, 0, 1) * 0.94, outline)

        down, right = np.gradient(far, step)
        tilt = 1 - np.clip(-far / (round * self.scale), 0, 1)
        light = (tilt * (right * to_light[0] + down * to_light[1]) + np.sqrt(1 - 0.97 * tilt ** 2) * to_light[2]
                 - 0.0016 * (axis + axis[:, None]))
        dark, main, bright = tones
        color = mix(main, dark, ramp(light, 0.5, 0.02)[..., None])
        color = mix(color, dark * 0.72, ramp(light, 0.0, -0.6)[..., None])
        color = mix(color, bright, ramp(light, 0.68, 0.93)[..., None])
        if gloss:
            color = mix(color, tint("fffdf2"), (gloss * ramp(light, 0.93, 0.985))[..., None])
        self._lay(np.clip(0.5 - far / step, 0, 1), color)

    def glow(self, cx, cy, radius, color, strength=0.8):
        far = np.hypot(self.x - cx, self.y - cy) / radius
        self._lay(np.clip(1 - far, 0, 1) ** 1.6 * strength, tint(color) if isinstance(color, str) else color)

    def sparkle(self, cx, cy, radius, color="fffbe6"):
        self.glow(cx, cy, radius, color, 0.5)
        self.flat(star(cx, cy, radius, radius * 0.2, 4), color)

    def picture(self):
        def smaller(values):
            return values.reshape(size, fineness, size, fineness, -1).mean((1, 3))
        cover = smaller(self.cover)
        color = smaller(self.color * self.cover[..., None]) / np.maximum(cover, 1e-4)
        color = np.where(cover > 1e-3, color, outline)  # smooth drawing mixes it in at the edge
        pixels = np.clip(np.concatenate([color, cover], 2) * 255 + 0.5, 0, 255).astype(np.uint8)
        return Image.fromarray(pixels, "RGBA")

    def save(self, path):
        self.picture().save(path, optimize=True)

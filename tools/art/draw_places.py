#!/usr/bin/env python3
"""Draws the empty cells of worn gear: a slot with a faint picture of what belongs there.

The names are those that the client asks for. The window about another player has its own for them, in an atlas of its
own, with the signs of its pages. Needs the packages python3-numpy and python3-pil.
"""
import pathlib

import numpy as np
from PIL import Image

from drawing.icon import Icon, tint
from slots import gear

places = {
    "0": (gear.sword, 1), "1": (gear.helmet, 0), "2": (gear.armour, 1), "3": (gear.belt, 0), "4": (gear.boots, 0),
    "5": (gear.shield, 1), "6": (gear.brooch, 1), "7": (gear.necklace, 1), "8": (gear.ring, 1), "9": (gear.earring, 1),
    "101": (gear.wings,), "102": (gear.medal,)}
# As the window about another player calls them.
of_others = {
    "0": "0", "1": "1", "7": "2", "8": "3", "9": "4", "5": "5", "2": "6", "3": "7", "4": "8", "10": "9", "6": "102",
    "11": "101"}
pages = {
    "equip-btn": gear.armour, "special-btn": gear.spirit_crystal, "legendbtn_1": gear.relic, "legendbtn_2": gear.armour}
content = pathlib.Path(__file__).resolve().parents[2] / "content"
side, corner = 160, 20  # pixels, two to each of the design


def slot(folder):
    """The usual one, with its corners as they are."""
    small = Image.open(folder / "slot[20,20,20,20].png").convert("RGBA")
    end, picture = small.width - corner, Image.new("RGBA", (side, side))
    parts = ((0, corner, 0, corner), (corner, end, corner, side - corner), (end, small.width, side - corner, side))
    for left, right, x, x_end in parts:
        for top, bottom, y, y_end in parts:
            part = small.crop((left, top, right, bottom)).resize((x_end - x, y_end - y), Image.Resampling.BILINEAR)
            picture.paste(part, (x, y))
    return picture


def shade(paint, *details):
    """The picture in one colour, a little smaller."""
    icon = Icon()
    paint(icon, *details)
    drawn = np.asarray(icon.picture().resize((112, 112), Image.Resampling.LANCZOS), np.float32) / 255
    light = 0.35 + 0.65 * drawn[..., :3].mean(axis=2, keepdims=True)
    pixels = np.concatenate([tint("d8bf94") * light, drawn[..., 3:] * 0.26], axis=2)
    return Image.fromarray((pixels * 255 + 0.5).astype(np.uint8), "RGBA")


def sign(paint):
    icon = Icon()
    paint(icon, *((1,) if paint is gear.armour else ()))
    return icon.picture().resize((96, 96), Image.Resampling.LANCZOS)


if __name__ == "__main__":
    ui, others = content / "ui", content / "uiatlas" / "uiatlas_63050"
    for name, drawing in places.items():
        cell = slot(ui)
        cell.alpha_composite(shade(*drawing), (24, 24))
        cell.save(ui / f"{name}.png", optimize=True)
    for name, place in of_others.items():
        Image.open(ui / f"{place}.png").save(others / f"{name}.png", optimize=True)
    slot(ui).save(others / "goods-item-bg2.png", optimize=True)
    for name, paint in pages.items():
        sign(paint).save(others / f"{name}.png", optimize=True)

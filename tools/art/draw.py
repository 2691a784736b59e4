#!/usr/bin/env python3
"""Draws all pictures of windows, and makes their sounds.

With words, only those whose names contain one of them: `tools/art/draw.py button window`. What can be changed or added
stands in `windows/`. Needs the packages python3-numpy and vorbis-tools.
"""
import multiprocessing
import pathlib
import sys

from creatures import wanderer
from drawing.canvas import Canvas
from tones import plucked
from windows import (boards, cards, charge, chat, digits, faces, festival, forge, frames, gifts, guild, hall, heads,
                     icons, login, mall, scenery, settings, things, treasure, vip)

content = pathlib.Path(__file__).resolve().parents[2] / "content"
fineness = 2  # as `density` in content/ui/bundle.txt

folders = {"ui": frames.pictures + icons.pictures + digits.pictures + things.pictures + gifts.sign_pictures +
           treasure.pictures + mall.pictures + forge.titles + guild.pictures +
           vip.sign_pictures + festival.sign_pictures,
           "uiatlas/uiatlas_61400": login.pictures, "uiatlas/uiatlas_61900": boards.pictures,
           "uiatlas/uiatlas_1400": faces.pictures, "uiatlas/uiatlas_1603": faces.mark_pictures + chat.vip_pictures,
           "uiatlas/uiatlas_1806": faces.voice_pictures, "uiatlas/uiatlas_62200": chat.pictures,
           "uiatlas/uiatlas_62500": forge.pictures, "uiatlas/uiatlas_1919": forge.ways,
           "uiatlas/uiatlas_1815": gifts.row_pictures, "uiatlas/uiatlas_62900": vip.level_pictures,
           "uiatlas/uiatlas_62780": hall.pictures, "uiatlas/uiatlas_62960": cards.pictures,
           "png": gifts.hill_pictures + treasure.chest_pictures + vip.ground_pictures +
           cards.ground_pictures + charge.pictures + festival.night_pictures + settings.pictures}
pictures = {f"{folder}/{picture[0]}": (folder, *picture) for folder, drawn in folders.items() for picture in drawn}


def draw_picture(name):
    folder, name, width, height, borders, paint = pictures[name]
    canvas = Canvas(width, height, fineness)
    paint(canvas)
    if borders:
        name += "[" + ",".join(str(border * fineness) for border in borders) + "]"
    canvas.save(content / folder / (name + ".png"))


def make(name):
    if name in pictures:
        draw_picture(name)
    else:
        others[name]()


others = {
    "dusk": lambda: scenery.draw(content / "scenery" / "dusk.png"),
    "floor": lambda: scenery.draw_floor(content / "png" / "png_4044.png"),
    "glitter": lambda: scenery.draw_glitter(content / "effects" / "glitter.png"),
    "ground": lambda: [scenery.draw_ground(content / "png" / f"png_{number}.png")
                       for number in (4042, 4064, 4071, 4105, 4107, 4158)],
    "heads": lambda: heads.save(content / "uiatlas" / "uiatlas_1002"),
    "lanterns": lambda: scenery.draw_lanterns(content / "png" / "png_2005.png"),
    "haze": lambda: scenery.draw_haze(content / "effects" / "haze.png"),
    "plate": lambda: scenery.save_plate(content / "scenery" / "plate.mesh.glb"),
    "sounds": lambda: plucked.save(content / "gallery" / "sounds"),
    "wanderer": lambda: wanderer.save(content / "gallery" / "figures" / "wanderer.glb"),
}

if __name__ == "__main__":
    words = sys.argv[1:]
    wanted = [name for name in [*others, *pictures] if not words or any(word in name for word in words)]
    for folder in (*folders, "png", "scenery", "effects", "gallery/sounds", "gallery/figures"):
        (content / folder).mkdir(parents=True, exist_ok=True)
    with multiprocessing.Pool() as pool:
        pool.map(make, wanted, chunksize=1)

#!/usr/bin/env python3
"""Makes all that stands in places, as GLB files in content/scenemodel, and the list of their names.

With words, only those whose names contain one of them: `tools/art/place_things.py tree lamp`. What can be changed or added
stands in `standing/`. Colours are those of the bare things: the packer brings light and shade. Needs the package
python3-numpy.
"""
import pathlib
import sys

import numpy as np

from solids import glb
from solids.seen import seen
from standing import models

LARGE = 1500  # triangles; from there on it is worth the time to leave out what nobody sees
folder = pathlib.Path(__file__).resolve().parents[2] / "content" / "scenemodel"

glb.looks["solid"] = {}  # the packer brings its light


def shared(shape):
    """Equal corners become one, since each one has a pixel in the light maps. Neighbours follow each other there, whose
    light is much the same."""
    rows = np.hstack([shape.positions, shape.normals * 0.5, shape.colors, shape.shine[:, None], shape.lift[:, None]])
    _, first, place = np.unique(np.round(rows, 3), axis=0, return_index=True, return_inverse=True)
    used, turn, triangles = np.unique(place.reshape(-1)[shape.triangles], return_index=True, return_inverse=True)
    order = np.argsort(turn)
    shape = shape.copy()
    shape.triangles = np.argsort(order)[triangles].reshape(-1, 3)
    for name in ("positions", "normals", "colors", "shine", "lift", "joints"):
        setattr(shape, name, getattr(shape, name)[first[used[order]]])
    return shape


def save(shape, path):
    file, surfaces = glb.File(), []
    shape = shared(seen(shape) if len(shape.triangles) > LARGE else shape)
    for material in np.unique(shape.materials):
        triangles = shape.triangles[shape.materials == material]
        # What each corner tells the packer goes where other models have their texture coordinates.
        told = np.stack([shape.shine, shape.lift], 1)[np.unique(triangles)]
        surfaces.append(file.surface(shape, triangles, material))
        surfaces[-1]["attributes"]["TEXCOORD_0"] = file.add("VEC2", told)
    file.nodes.append({"name": "Thing", "mesh": 0})
    file.meshes.append({"primitives": surfaces})
    file.save(path)
    return len(shape.positions), len(shape.triangles)


def names():
    lines = ["-- Made by tools/art/place_things.py.", "return {"]
    for name, (number, _, *light) in models.items():
        if light:
            (x, y, z), (red, green, blue), reach = light
            place = f"{x}, {y}, {z}, {{ {red}, {green}, {blue} }}, {reach}"
            lines.append(f"    {name} = {{ {number}, light = {{ {place} }} }},")
        else:
            lines.append(f"    {name} = {number},")
    return "\n".join(lines) + "\n}\n"


if __name__ == "__main__":
    folder.mkdir(exist_ok=True)
    for name, (number, make, *_) in models.items():
        if len(sys.argv) < 2 or any(word in name for word in sys.argv[1:]):
            corners, triangles = save(make(), folder / f"scenemodel_{number}.glb")
            print(f"{name}: {corners} corners, {triangles} triangles")
    (folder / "names.part.lua").write_text(names())

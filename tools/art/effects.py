#!/usr/bin/env python3
"""Makes the pictures and shapes that all effects are put together from, in content/effects/parts.

With words, only those whose names contain one of them: `tools/art/effects.py slash star`. What can be changed or added
stands in `glow/`; how an effect uses it is told in `content/effects/effect.part.lua`. Needs the packages python3-numpy
and python3-pil.
"""
import pathlib
import sys

from glow import meshes, pictures

folder = pathlib.Path(__file__).resolve().parents[2] / "content" / "effects" / "parts"

if __name__ == "__main__":
    for kind, names in ((meshes, meshes.meshes), (pictures, pictures.pictures)):
        for name in names:
            if len(sys.argv) < 2 or any(word in name for word in sys.argv[1:]):
                kind.save(folder, name)
                print(name)

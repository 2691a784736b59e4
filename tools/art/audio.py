#!/usr/bin/env python3
"""Makes the music, noises and voices of the game in content/audio, each under the number by which the client asks for it.

With words, only those whose names contain one of them: `tools/art/audio.py wolf town`. What can be changed or added
stands in `tones/`. Needs the packages python3-numpy and vorbis-tools.
"""
import multiprocessing
import pathlib
import subprocess
import sys

import numpy as np

from tones.instruments import edges, loudness, rate
from tones.noises import noises
from tones.player import play
from tones.score import pieces
from tones.voices import voices

folder = pathlib.Path(__file__).resolve().parents[2] / "content" / "audio"
short = {**noises, **voices}


def save(number, sides, wanted, measured, quality):
    sides = np.atleast_2d(sides) * 10 ** ((wanted - measured) / 20)
    # Rare peaks bend instead of breaking; softer ones stay as they are.
    over = np.maximum(np.abs(sides) - 0.5, 0)
    sides = np.where(over > 0, np.sign(sides) * (0.5 + 0.3 * np.tanh(over / 0.3)), sides)
    data = np.round(sides.T * 32767).astype("<i2").tobytes()
    subprocess.run(["oggenc", "-Q", "-r", "-C", str(len(sides)), "-R", str(rate), "-q", str(quality), "-s", "1",
                    "-o", str(folder / f"audio_{number}.ogg"), "-"], input=data, check=True)


def make(name):
    if name in pieces:
        sides = play(pieces[name])
        save(pieces[name]["number"], sides, -18, loudness(sides), 1.5)
    else:
        number, wanted, sound = short[name]
        # A moment of silence first, since packing blurs the beginning a little.
        samples = np.concatenate([np.zeros(rate // 200), edges(sound(), 0.001)])
        save(number, samples, wanted, loudness(samples, 0.4), 3)


if __name__ == "__main__":
    words = sys.argv[1:]
    folder.mkdir(parents=True, exist_ok=True)
    with multiprocessing.Pool(4) as pool:
        pool.map(make, [name for name in [*pieces, *short] if not words or any(word in name for word in words)],
                 chunksize=1)

"""The sounds of the user interface, out of plucked tones. `oggenc` (package vorbis-tools) packs them."""
import math
import pathlib
import random
import struct
import subprocess

rate = 44100


def pluck(samples, start, pitch, loudness, seconds, bright=0.5):
    """A soft string: overtones that die sooner the higher they are."""
    first = int(start * rate)
    for i in range(min(int(seconds * rate), len(samples) - first)):
        t = i / rate
        tone = sum(bright ** n * math.sin(math.tau * pitch * (n + 1) * t) * math.exp(-t * (3 + 4 * n) / seconds)
                   for n in range(5))
        samples[first + i] += loudness * min(t / 0.003, 1) * min((seconds - t) / 0.05, 1) * tone


def note(steps):
    """Steps of half a tone from the middle A."""
    return 440 * 2 ** (steps / 12)


def click():
    samples = [0.0] * int(0.09 * rate)
    chance = random.Random(1)
    for i in range(len(samples)):
        t = i / rate
        samples[i] = math.exp(-t * 75) * (0.5 * math.sin(math.tau * 900 * t) + 0.3 * math.sin(math.tau * 1710 * t)
                                          + 0.12 * chance.uniform(-1, 1) * math.exp(-t * 200))
    return samples


def coin():
    samples = [0.0] * int(0.7 * rate)
    pluck(samples, 0, note(26), 0.26, 0.5, 0.7)
    pluck(samples, 0.07, note(31), 0.3, 0.6, 0.7)
    return samples


def chime():
    samples = [0.0] * int(1.9 * rate)
    for i, steps in enumerate((3, 7, 10, 15, 19)):
        pluck(samples, i * 0.09, note(steps), 0.2, 1.4, 0.45)
    return samples


def evening():
    """A quiet round of four chords that begins again without a seam."""
    beat = 0.36
    chords = [(-14, -2, 1, 5, 10, 5, 1, -2), (-18, -6, -2, 1, 6, 1, -2, -6), (-9, -2, 3, 7, 10, 7, 3, -2),
              (-16, -4, 0, 3, 8, 3, 0, -4)]
    length = int(len(chords) * 8 * beat * rate)
    samples = [0.0] * (length + 3 * rate)
    for bar, chord in enumerate(chords):
        for i, steps in enumerate(chord):
            pluck(samples, (bar * 8 + i) * beat, note(steps), 0.2 if i == 0 else 0.12, 2.4, 0.4)
    for i in range(3 * rate):  # what rings on at the end is heard at the start
        samples[i] += samples[length + i]
    return samples[:length]


def save(folder):
    for make in (click, coin, chime, evening):
        samples = make()
        data = b"".join(struct.pack("<h", int(min(max(s, -1), 1) * 32000)) for s in samples)
        target = pathlib.Path(folder) / (make.__name__ + ".ogg")
        subprocess.run(["oggenc", "-Q", "-r", "-C", "1", "-R", str(rate), "-q", "4", "-s", "1", "-o", str(target), "-"],
                       input=data, check=True)

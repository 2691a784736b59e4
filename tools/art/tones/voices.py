"""What people say when one talks to them: a few syllables of no language, so that each is known by the voice."""

from tones.instruments import edges
from tones.noises import inside, swell, throat

# What a mouth lets through best: Hz, and how many times as much.
vowels = dict(a=((800, 11), (1250, 8), (2600, 4)), e=((500, 10), (1900, 9), (2600, 4)),
              i=((320, 8), (2300, 10), (3000, 5)), o=((480, 12), (900, 8), (2500, 3)),
              u=((340, 12), (720, 7), (2300, 2)))


def say(text, pitch, pace=0.17, rough=0.006, size=1.0):
    """Each letter is a syllable, `'` before it stresses it, `-` is a breath. Children and the small have a `size` above
    1. The voice falls towards the end."""
    layers, start, stressed = [], 0.0, False
    count = sum(letter in vowels for letter in text)
    for i, letter in enumerate(text):
        if letter not in vowels:
            stressed = letter == "'"
            start += 0.6 * pace * (letter == "-")
            continue
        length = pace * (1.6 if stressed else 1.15) + 0.05
        height = pitch * (1.22 if stressed else 1.0) * (1.1 - 0.25 * len(layers) / count)
        mouth = [(hertz * size, gain) for hertz, gain in vowels[letter]]
        sound = throat((height * 0.94, height * 1.05, height * 0.9), length, rough, mouth, i) * swell(length, 0.3, 0.8)
        layers.append((start, edges(sound, 0.01, 0.04), 1.0 if stressed else 0.7))
        start += length * 0.86
        stressed = False
    return inside(0.35, 0.14, *layers)


# As in `noises.py`: the number and how loud.
voices = {
    "rowan": (220, -18, lambda: say("o'a-e'o", 108, 0.23, 0.014)),
    "mira": (221, -18, lambda: say("'ea'o", 205, 0.15, 0.008, 1.1)),
    "tomas": (222, -18, lambda: say("'aio-a'e", 150, 0.14)),
    "ilse": (223, -18, lambda: say("u'ia", 262, 0.19, 0.004, 1.15)),
    "otto": (224, -18, lambda: say("'o-'oou", 98, 0.2, 0.01, 0.95)),
    "brandt": (225, -18, lambda: say("'a-'a'o", 122, 0.16, 0.012)),
    "edda": (226, -18, lambda: say("eie'a", 232, 0.13, 0.005, 1.12)),
    "jon": (227, -18, lambda: say("a'o-u", 114, 0.24, 0.01)),
    "hanna": (228, -18, lambda: say("'ai'a", 240, 0.15, 0.006, 1.12)),
    "zora": (229, -18, lambda: say("'u-oi'u", 186, 0.25, 0.012, 1.05)),
    "krell": (230, -18, lambda: say("'o'a", 84, 0.2, 0.025, 0.9)),
    "aldous": (231, -18, lambda: say("a-'e-o", 130, 0.27, 0.016)),
}

"""All short sounds. Each function gives the samples of one; the table at the end says how loud and for what.

Phones play little below 400 Hz, so whatever tells a sound from others lies above. Ears tire between 3 and 5 kHz.
"""
import numpy as np

from tones.instruments import (bell, celesta, drum, dulcimer, edges, filtered, flute, harp, heard, horn, noise, peak,
                               rate, room, smooth, string, strings, struck, times, tone, trimmed)
from tones.player import half_tones, pitch


def mix(*layers):
    """Each layer: when it begins, its samples, how loud."""
    samples = np.zeros(max(int(start * rate) + len(layer) for start, layer, _ in layers))
    for start, layer, loud in layers:
        first = int(start * rate)
        samples[first:first + len(layer)] += loud * layer
    return samples


def inside(length, share, *layers):
    """The same in a room that rings for `length` seconds."""
    samples = np.concatenate([mix(*layers), np.zeros(int(length * rate))])
    return trimmed(heard(samples, room(length, 3)[0], share))


def notes(player, text, step, length=0.3, loud=0.6):
    """Names of notes, one after the other; those joined by `+` together."""
    return trimmed(mix(*((i * step, player(pitch(half_tones(name)), length, loud), 0.5)
                         for i, group in enumerate(text.split()) for name in group.split("+"))))


def wind(length, path, width=0.8, seed=0):
    """Air that rushes: noise around a pitch that moves along `path`, in equal times."""
    t = times(length)
    middle = np.interp(t / length, np.linspace(0, 1, len(path)), np.log2(path))
    samples = 0
    for i, centre in enumerate(np.arange(6.5, 13.5, 0.5)):
        low, high = 2 ** (centre - 0.3), 2 ** (centre + 0.3)
        samples = samples + noise(length, low, high, seed + i, 4) * np.exp(-((centre - middle) / width) ** 2)
    return samples


def swell(length, top, sharp=2.0):
    """Rises until `top`, a share of the length, and falls."""
    t = times(length) / length
    return np.where(t < top, smooth(t / top) ** sharp, smooth((1 - t) / (1 - top)) ** sharp)


def burst(length, low, high, fade, seed=0):
    return edges(noise(length, low, high, seed) * np.exp(-times(length) / fade), 0.001, length / 3)


def bubble(hertz, length=0.09, rise=0.6):
    t = times(length)
    turn = 2 * np.pi * np.cumsum(hertz * (1 + rise * (t / length) ** 2)) / rate
    return edges(np.sin(turn) * np.exp(-3.5 * t / length), 0.004, length / 3)


def knock(hertz, fade=0.03):
    """Wood on wood."""
    return struck(hertz, [(1, 0.6, fade * 7), (2.71, 0.3, fade * 4), (5.1, 0.12, fade * 2)])


def steel(hertz=690, ring=0.5):
    return struck(hertz, [(1, 0.3, ring), (1.47, 0.26, ring * 0.8), (2.09, 0.2, ring * 0.7), (2.56, 0.14, ring * 0.5),
                          (3.39, 0.1, ring * 0.35), (5.2, 0.05, ring * 0.2)])


def throat(path, length, rough, mouth, seed=0):
    """A voice without words: `path` is its pitch in equal times, `mouth` what its mouth lets through best."""
    t, chance = times(length), np.random.default_rng(seed)
    beats = np.arange(0, length + 0.02, 0.012)
    wobble = np.interp(t, beats, chance.normal(0, rough, len(beats)))
    samples = tone(np.interp(t / length, np.linspace(0, 1, len(path)), path) * (1 + wobble), 1800)
    samples = samples + 0.25 * noise(length, 300, 3000, seed)
    for middle, gain in mouth:
        samples = filtered(samples, lambda f: peak(f, middle, 0.28, gain))
    return samples / np.abs(samples).max()


# Steps. The client begins the sound anew when it is over, so it holds two of them and lasts as long as they take.

def steps(foot):
    pace = int(0.34 * rate)
    samples = np.zeros(2 * pace)
    for i, step in enumerate((foot(0), 0.86 * foot(1))):
        samples[i * pace:i * pace + len(step)] = step
    return samples


def on_grass(foot):
    rustle = noise(0.16, 900, 2400, 20 + foot) * (swell(0.16, 0.25) + 0.5 * swell(0.16, 0.7, 4))
    return mix((0.01, drum(150 + 12 * foot, 0.3, 0.1, 0.2), 0.3), (0, rustle, 0.34))


def on_stone(foot):
    scrape = noise(0.09, 1200, 3200, 8 + foot) * swell(0.09, 0.3)
    return mix((0, knock(430 + 40 * foot, 0.012), 0.5), (0, burst(0.05, 700, 2600, 0.008, foot), 0.7),
               (0.05, scrape, 0.14), (0, drum(170, 0.3, 0.1), 0.25))


def in_water(foot):
    t = times(0.28)
    splash = edges(noise(0.28, 450, 2800, 30 + foot) * np.exp(-t / 0.07) * smooth(t / 0.02))
    drops = ((0.06 + 0.028 * i, bubble(hertz, 0.06), 0.2) for i, hertz in enumerate((620, 940, 760, 1180)[foot:]))
    return mix((0, splash, 0.7), (0, bubble(240 + 30 * foot, 0.12, 0.8), 0.5), *drops)


# Weapons

def swing(length=0.3, high=1900, seed=0):
    return wind(length, (350, high, 700), 0.75, seed) * swell(length, 0.45)


def hit():
    return inside(0.3, 0.2, (0, drum(190, 0.9, 0.13, 0.6), 0.6), (0, burst(0.14, 450, 2600, 0.025, 4), 1.3),
                  (0.004, steel(), 0.45))


def slash():
    return mix((0, swing(), 1), (0.17, hit(), 0.9))


def whirl():
    turns = ((0.19 * i, swing(0.34, 1500 + 250 * i, 10 * i), 0.7 + 0.12 * i) for i in range(3))
    return mix(*turns, (0.56, hit(), 0.9))


def charge():
    run = ((0.085 * i, on_stone(i % 2), 0.3 + 0.08 * i) for i in range(4))
    return mix(*run, (0, wind(0.42, (180, 900), 0.9, 3) * swell(0.42, 0.85), 0.6),
               (0.38, drum(120, 1, 0.4, 0.7), 0.7), (0.38, burst(0.14, 400, 2400, 0.025, 6), 0.8),
               (0.38, inside(0.5, 0.25, (0, steel(410, 0.7), 1)), 0.5))


def arrow(heavy=0):
    length = 0.3 + 0.15 * heavy
    flight = wind(length, (2100, 1500, 900), 0.5, 7) * swell(length, 0.2)
    return mix((0, string(150 - 45 * heavy, 0.35, 3000, 0.1), 0.55 + 0.2 * heavy),
               (0, burst(0.04, 700, 3500, 0.007), 0.4), (0.02, flight, 0.5),
               (length - 0.04, knock(380 - 80 * heavy, 0.02), 0.6 + 0.3 * heavy))


def arrows():
    chance = np.random.default_rng(9)
    return inside(0.4, 0.2, *((0.075 * i + chance.uniform(0, 0.05), arrow(chance.uniform(0, 0.5)),
                               chance.uniform(0.35, 0.8)) for i in range(9)))


# Magic

def fire():
    chance = np.random.default_rng(2)
    crackles = ((chance.uniform(0.2, 0.95), burst(0.03, 900, 4000, 0.004, i), chance.uniform(0.15, 0.6))
                for i in range(22))
    flame = wind(1.1, (160, 800, 420, 240), 1.2, 5) * swell(1.1, 0.26, 1.4)
    return mix((0, flame, 1), (0.24, drum(95, 0.6, 0.5), 0.5), *crackles)


def frost():
    chance = np.random.default_rng(6)
    splinters = ((0.05 * i + chance.uniform(0, 0.03), notes(celesta, name, 0, 0.2, 1), chance.uniform(0.3, 0.6))
                 for i, name in enumerate("e7 b6 g6 f#6 d6 b5 e6 g5".split()))
    cracks = ((0.03 * i ** 1.3, burst(0.035, 1200, 3800, 0.006, 40 + i), 0.4) for i in range(5))
    breath = wind(0.9, (2200, 1300, 700), 0.9, 8) * swell(0.9, 0.15)
    return inside(1.0, 0.45, *splinters, *cracks, (0, breath, 0.5))


def lightning():
    t, chance = times(0.55), np.random.default_rng(11)
    jumps = np.repeat(chance.uniform(0, 1, 80) ** 3, len(t) // 80 + 1)[:len(t)]
    sparks = np.convolve(jumps, np.hanning(90) / 45, "same")  # they leap, but do not click
    crackle = edges(noise(0.55, 700, 3400, 12) * sparks * np.exp(-t / 0.16))
    buzz = edges(tone(np.interp(t, (0, 0.3), (420, 160)) * (1 + 0.12 * jumps), 1800) * np.exp(-t / 0.13))
    return inside(0.7, 0.3, (0, crackle, 2.6), (0, buzz, 0.3), (0.01, drum(130, 0.8, 0.4, 0.6), 0.35))


def heal():
    return inside(1.1, 0.4, (0, notes(harp, "g4 b4 d5 e5 g5 b5", 0.07), 0.8),
                  (0.2, notes(celesta, "d6 g6", 0.14), 0.35), (0, notes(strings, "g4+b4", 0, 0.7, 0.4), 0.16))


# Good and bad news. They quote the tune of the village.

def level_up():
    fanfare = inside(1.3, 0.4, (0, notes(harp, "g4 a4 b4 d5 g5 b5", 0.085), 1),
                     (0.34, notes(horn, "d4+g4+b4", 0, 0.8, 0.8), 0.2), (0.34, notes(celesta, "d6 g6 b6", 0.11), 0.6),
                     (0.34, drum(98, 0.8, 0.6), 0.4), (0.34, notes(flute, "g5", 0, 0.9, 0.7), 0.32))
    return mix((0.5, fanfare, 1))  # with its light, and after that of the quest which brought the level


def quest():
    return inside(1.0, 0.35, (0, notes(dulcimer, "g4 a4 b4", 0.12), 0.6), (0.36, notes(dulcimer, "b4+d5+g5", 0), 0.7),
                  (0.38, notes(celesta, "d6 g6", 0.1), 0.4))


def treasure():
    lid = noise(0.3, 250, 900, 3) * swell(0.3, 0.6)
    return inside(1.0, 0.4, (0, knock(290, 0.03), 0.5), (0.04, lid, 0.2),
                  (0.25, notes(harp, "d5 g5 a5 b5 d6", 0.06), 0.6), (0.42, notes(celesta, "g6 b6 d7", 0.07), 0.35))


def strengthened():
    return inside(0.9, 0.3, (0, steel(560, 1.1), 0.8), (0, drum(170, 0.8, 0.25), 0.4),
                  (0.13, notes(celesta, "d6 g6 b6", 0.08), 0.45))


def message():
    return inside(0.5, 0.25, (0, notes(celesta, "b5 e6", 0.11), 1))


def error():
    return mix((0, knock(440, 0.04), 0.8), (0.13, knock(349, 0.05), 0.9))


def death():
    return inside(1.4, 0.45, (0, notes(strings, "bb4+d5 a4+c5 g4+bb4", 0.42, 0.5, 0.6), 0.6),
                  (0, drum(98, 0.9, 0.6), 0.3), (0.84, drum(98, 0.7, 0.7), 0.3),
                  (0.84, notes(bell, "g5", 0, 1, 0.4), 0.16))


def revival():
    return inside(1.4, 0.45, (0, notes(harp, "g3 d4 g4 a4 b4 d5 g5", 0.1), 0.7),
                  (0.1, notes(strings, "b3+d4", 0, 1.3, 0.5), 0.2), (0.62, notes(flute, "d5 g5", 0.2, 0.45, 0.6), 0.4),
                  (0.7, notes(bell, "g5", 0, 1, 0.5), 0.3))


# Things and windows

def tap():
    return mix((0, knock(620, 0.011), 0.9), (0, burst(0.02, 800, 3500, 0.003), 0.25))


def lute(hertz, length, loud):
    return string(hertz, 0.45, 2200)


def open_window():
    page = wind(0.16, (500, 1700), 0.8, 21) * swell(0.16, 0.5)
    return mix((0, page, 0.5), (0.05, notes(lute, "d5 g5", 0.055), 0.5))


def close_window():
    page = wind(0.15, (1500, 450), 0.8, 22) * swell(0.15, 0.4)
    return mix((0, page, 0.5), (0.02, notes(lute, "g5 d5", 0.05), 0.4), (0.1, knock(260, 0.016), 0.3))


def coin():
    def ping(hertz):
        return struck(hertz, [(1, 0.5, 0.45), (1.51, 0.2, 0.3), (2.4, 0.12, 0.15)])
    return mix((0, ping(1480), 0.7), (0.065, ping(1975), 0.8), (0, burst(0.02, 1500, 5000, 0.003), 0.25))


def drop():
    return mix((0, drum(240, 0.4, 0.14), 0.6), (0, burst(0.07, 500, 2500, 0.014), 0.6),
               (0.09, drum(290, 0.3, 0.1), 0.3))


def equip():
    leather = noise(0.2, 400, 2000, 14) * swell(0.2, 0.6)
    return mix((0, leather, 0.6), (0.15, steel(880, 0.28), 0.55), (0.15, knock(300, 0.02), 0.6))


def potion():
    gulps = ((0.1 + 0.13 * i, bubble(hertz, 0.11, 0.9), 0.8) for i, hertz in enumerate((430, 490, 570)))
    return mix((0, bubble(620, 0.05, 1.6), 0.9), (0, burst(0.03, 600, 2500, 0.005), 0.4), *gulps,
               (0.46, notes(celesta, "g5 d6", 0.08), 0.3))


# Creatures

def slime():
    return mix((0, bubble(330, 0.2, 1.3), 0.9), (0.05, noise(0.2, 400, 1800, 4) * swell(0.2, 0.3), 0.4),
               (0.16, bubble(560, 0.11, 0.7), 0.6), (0.23, bubble(790, 0.08, 0.6), 0.4))


def boar():
    def grunt(hertz, length, seed):
        voice = throat((hertz, hertz * 1.25, hertz * 0.8), length, 0.09, ((480, 4), (1100, 3.5), (2100, 1.2)), seed)
        return voice * swell(length, 0.3, 1)
    return mix((0, grunt(92, 0.17, 1), 0.7), (0.2, grunt(104, 0.34, 2), 1))


def wolf():
    growl = throat((95, 110, 100), 0.4, 0.07, ((480, 3), (1150, 2.2), (2300, 1)), 3) * swell(0.4, 0.5, 1)
    bark = throat((230, 410, 240), 0.2, 0.03, ((620, 4), (1350, 2.5), (2500, 0.8)), 4) * swell(0.2, 0.25, 1)
    return inside(0.5, 0.2, (0, growl, 0.6), (0.34, bark, 1))


def skeleton():
    chance = np.random.default_rng(8)
    bones = ((0.045 * i + chance.uniform(0, 0.03), knock(chance.uniform(420, 1150), 0.013), chance.uniform(0.4, 0.9))
             for i in range(9))
    sigh = throat((150, 135, 105), 0.6, 0.03, ((420, 3), (900, 2)), 6) * swell(0.6, 0.4, 1)
    return inside(0.7, 0.35, *bones, (0.05, sigh, 0.16))


def rat():
    squeaks = ((0.09 * i, throat((900, 1500, 1100), 0.08, 0.02, ((1700, 4), (3000, 1.5)), i) * swell(0.08, 0.3, 1), loud)
               for i, loud in enumerate((0.6, 1, 0.5)))
    return mix(*squeaks)


def bat():
    flaps = ((0.07 * i, burst(0.05, 500, 1800, 0.015, i), 0.5) for i in range(4))
    cry = throat((1500, 2300, 1300), 0.26, 0.03, ((2100, 4), (3300, 1.5)), 5) * swell(0.26, 0.25, 1)
    return inside(0.5, 0.25, (0, cry, 0.9), *flaps)


def bandit():
    groan = throat((170, 190, 120), 0.36, 0.03, ((700, 5), (1200, 3), (2500, 1)), 11) * swell(0.36, 0.2, 1)
    return mix((0, groan, 1), (0.3, drum(130, 0.8, 0.2, 0.4), 0.5), (0.3, burst(0.1, 400, 2000, 0.02, 3), 0.4))


def drowned():
    gulps = ((0.12 * i, bubble(hertz, 0.13, 0.9), 0.5) for i, hertz in enumerate((300, 380, 340, 460, 420)))
    return inside(0.8, 0.35, (0, throat((120, 100, 70), 0.7, 0.05, ((380, 5), (800, 3)), 12) * swell(0.7, 0.3, 1), 0.8),
                  *gulps)


def picked():
    """A plant or a stone that gives way."""
    return mix((0, burst(0.08, 600, 2600, 0.02, 5), 0.8), (0.02, string(330, 0.2, 2500, 0.15), 0.5),
               (0.1, knock(520, 0.02), 0.4))


def boss():
    chest = throat((58, 84, 70, 46), 1.5, 0.08, ((320, 4), (720, 5), (1500, 2.5)), 7) * swell(1.5, 0.25, 1)
    head = throat((118, 171, 140, 90), 1.4, 0.06, ((520, 5), (1100, 4)), 8) * swell(1.4, 0.3, 1)
    return inside(1.2, 0.4, (0, chest, 0.9), (0.03, head, 0.45), (0.1, drum(70, 1, 1.0), 0.5))


# Who is this? For those who choose a character.

def warrior():
    return inside(0.9, 0.3, (0, notes(horn, "d4 g4 b4", 0.15, 0.2, 0.8), 0.7), (0.3, drum(98, 1, 0.5), 0.6),
                  (0.3, steel(520, 0.9), 0.3))


def mage():
    return inside(1.1, 0.45, (0, notes(celesta, "g5 b5 d6 f#6 a6", 0.08), 0.8),
                  (0, wind(0.7, (500, 2200), 0.7, 5) * swell(0.7, 0.6), 0.2))


def archer():
    return inside(0.7, 0.3, (0, notes(flute, "d5 b4 g5", 0.13, 0.14, 0.7), 0.6), (0.36, arrow(), 0.5))


# The number by which the client asks for it, and how loud the loudest 0.4 s are, in LUFS: the more often, the softer.
noises = {
    "tap": (20012, -25, tap),
    "open": (20003, -23, open_window),
    "close": (20002, -24, close_window),
    "error": (61001, -21, error),
    "message": (61002, -20, message),
    "drop": (20010, -22, drop),
    "coin": (20011, -20, coin),
    "equip": (61003, -20, equip),
    "potion": (10711, -19, potion),
    "treasure": (10716, -17, treasure),
    "strengthened": (20004, -16, strengthened),
    "quest": (20007, -15, quest),
    "level": (20008, -14, level_up),
    "heal": (61010, -16, heal),
    "death": (61004, -15, death),
    "revival": (61005, -15, revival),
    "grass": (20019, -28, lambda: steps(on_grass)),
    "stone": (61006, -28, lambda: steps(on_stone)),
    "water": (61007, -27, lambda: steps(in_water)),
    "swing": (61008, -20, swing),
    "hit": (61009, -20, hit),
    "slash": (201, -16, slash),
    "whirl": (202, -16, whirl),
    "charge": (203, -15, charge),
    "lightning": (204, -16, lightning),
    "fire": (205, -15, fire),
    "frost": (206, -16, frost),
    "arrow": (207, -17, arrow),
    "piercing": (208, -16, lambda: arrow(1)),
    "arrows": (209, -16, arrows),
    "slime": (61011, -19, slime),
    "boar": (61012, -17, boar),
    "wolf": (61013, -17, wolf),
    "skeleton": (61014, -18, skeleton),
    "boss": (61015, -14, boss),
    "rat": (61016, -20, rat),
    "bat": (61017, -19, bat),
    "bandit": (61018, -18, bandit),
    "drowned": (61019, -18, drowned),
    "picked": (61020, -20, picked),
    "warrior": (111, -16, warrior),
    "mage": (211, -16, mage),
    "archer": (311, -16, archer),
}

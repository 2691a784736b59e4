"""Plays what stands in score.py. A piece is a ring: what rings on at its end is heard at its start."""
import itertools

import numpy as np

from tones import instruments
from tones.instruments import edges, heard, loudness, rate, room

steps = dict(c=0, d=2, e=4, f=5, g=7, a=9, b=11)
kinds = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 10)}
# How much earlier than its place a note must begin to be heard there.
rises = dict(flute=0.02, strings=0.09, spiccato=0.01, horn=0.03, shaker=0.02)
pipers = "flute", "dulcimer"  # who adorns a tune when it comes again


def half_tones(name):
    """`c4` is 60."""
    return steps[name[0]] + name.count("#") - name[1:].count("b") + 12 * (int(name[-1]) + 1)


def pitch(tones):
    return 440 * 2 ** ((tones - 69) / 12)


def read_tune(text, beats):
    """Each note's beat, length and half tones."""
    notes = []
    for i, bar in enumerate(text.split("|")):
        beat = i * beats
        for word in bar.split():
            name, _, length = word.partition(":")
            length = float(length or 1)
            if name != "-":
                notes.append((beat, length, half_tones(name)))
            beat += length
        if beat != (i + 1) * beats:
            raise ValueError(f"bar {i + 1} has {beat - i * beats} beats: {bar}")
    return notes


def read_chords(text, beats):
    """Each chord's beat, length and tones within the octave, the root first."""
    chords = []
    for i, bar in enumerate(text.split("|")):
        names = bar.split()
        for j, name in enumerate(names):
            split = 2 if name[1:2] in ("#", "b") else 1
            root = steps[name[0].lower()] + {"#": 1, "b": -1}.get(name[1:2], 0)
            chord = [(root + step) % 12 for step in kinds[name[split:]]]
            if j and chords[-1][2] == chord:
                chords[-1] = (chords[-1][0], chords[-1][1] + beats / len(names), chord)
            else:
                chords.append(((i + j / len(names)) * beats, beats / len(names), chord))
    return chords


def parallels(before, after):
    """Pairs of voices that go the same way from one fifth or octave to another."""
    count = 0
    for i, j in itertools.combinations(range(len(before)), 2):
        apart = (before[j] - before[i]) % 12
        moved = after[i] - before[i], after[j] - before[j]
        count += apart in (0, 7) and (after[j] - after[i]) % 12 == apart and moved[0] * moved[1] > 0
    return count


def lead(chords, tunes):
    """A bass and three voices for each chord, so that all move little and none runs along with another.

    `tunes` holds the tune's note at each chord's beginning; the voices watch it, too.
    """
    paths = {None: (0, [])}
    for chord, tune in zip(chords, tunes):
        low = [tones for tones in range(38, 52) if tones % 12 in chord[:2]]
        voices = [v for v in itertools.combinations(range(53, 72), 3)
                  if {tones % 12 for tones in v} == set(chord) and v[2] - v[0] <= 14]
        following = {}
        for now in ((bass, *v) for bass in low for v in voices):
            best = None
            for before, (cost, path) in paths.items():
                cost += 0.05 * abs(now[0] - 43) + 0.15 * abs(now[2] - 62) + 9 * (now[0] % 12 != chord[0])
                cost += 0.4 * max(0, now[3] - tune)  # the tune stays on top
                if before:
                    cost += sum(abs(a - b) for a, b in zip(now[1:], before[1:4])) + 0.3 * abs(now[0] - before[0])
                    cost += 40 * parallels(before, now + (tune,))
                if best is None or cost < best[0]:
                    best = cost, path
            following[now + (tune,)] = best[0], best[1] + [now]
        paths = following
    return min(paths.values())[1]


def second(tune, chords):
    """Goes along with the tune, a third to a sixth below, on notes of the chord."""
    notes = []
    for beat, length, tones in tune:
        chord = next(chord for start, lasts, chord in chords if start <= beat < start + lasts)
        notes.append((beat, length, next(t for t in range(tones - 3, tones - 16, -1) if t % 12 in chord)))
    return notes


def arrange(piece):
    """What each player plays: beat, length, half tones (or the stroke of a drum), loudness."""
    beats, start = piece["beats"], 0
    scores = [[] for _ in piece["players"]]
    parts = {name: (read_tune(piece["tunes"][name], beats), read_chords(piece["chords"][name], beats))
             for name in piece["tunes"]}
    above = [max((note for note in parts[name][0] if note[0] <= beat), default=parts[name][0][0])[2]
             for name in piece["form"] for beat, _, _ in parts[name][1]]
    voices = iter(lead([chord for name in piece["form"] for _, _, chord in parts[name][1]], above))
    for i, name in enumerate(piece["form"]):
        tune, chords = parts[name]
        harmony = [(beat, length, next(voices)) for beat, length, _ in chords]
        bars = len(piece["chords"][name].split("|"))
        lines = {"tune": (tune, 0), "high tune": (tune, 12), "second": (second(tune, chords), 0)}
        for score, (player, task, levels, _) in zip(scores, piece["players"]):
            level = int(levels[i]) / 9
            if not level:
                continue
            if task in lines:
                line, shift = lines[task]
                if name in piece["form"][:i] and player in pipers:
                    line = adorned(line, beats)
                for beat, length, tones in line:
                    # A phrase grows towards its high notes, and the first beat carries the bar.
                    loud = level * (0.86 + 0.012 * (tones - 69) + 0.08 * (beat % beats == 0))
                    score.append((start + beat, length, tones + shift, loud))
            elif task == "answer":
                score += [(start + beat, 1, tones, level) for beat, tones in answers(tune, harmony, bars * beats)]
            elif task == "chords":
                score += [(start + beat, length, tones, level) for beat, length, tones in held(harmony)]
            else:
                score += pattern(task.split("|"), harmony, start, beats, bars, level)
        start += bars * beats
    return scores, start


def answers(tune, harmony, end):
    """Three notes upwards where the tune takes a breath."""
    notes = []
    for (beat, length, _), (following, _, _) in zip(tune, tune[1:] + [(end, 0, 0)]):
        if following - beat - length >= 1:
            chord = next(chord for begin, lasts, chord in harmony if begin <= beat < begin + lasts)
            notes += [(beat + length - 0.5 + 0.5 * i, tones + 12) for i, tones in enumerate(chord[1:])]
    return notes


def held(harmony):
    """Each voice keeps its note while the next chord has it, too."""
    notes = []
    for voice in range(4):
        line = []
        for beat, length, chord in harmony:
            if line and line[-1][2] == chord[voice]:
                line[-1] = line[-1][0], line[-1][1] + length, chord[voice]
            else:
                line.append((beat, length, chord[voice]))
        notes += line
    return notes


def pattern(figures, harmony, start, beats, bars, level):
    """One figure after the other, a bar each."""
    notes = []
    for bar in range(bars):
        strokes = figures[bar % len(figures)].split()
        for k, stroke in enumerate(strokes):
            beat = (bar + k / len(strokes)) * beats
            loud = level * (1 if k == 0 else 0.8 if beat % 1 == 0 else 0.68)
            chord = next(chord for begin, lasts, chord in harmony if begin <= beat < begin + lasts)
            for sign in stroke.replace(".", ""):
                if sign.isdigit():
                    sign = (chord + tuple(tones + 12 for tones in chord[1:]) + (chord[0] + 24,))[int(sign)]
                notes.append((start + beat, beats / len(strokes), sign, loud))
    return notes


def adorned(tune, beats):
    """Long notes that begin a bar are touched from the next note above."""
    scale = {tones % 12 for _, _, tones in tune}
    notes = []
    for beat, length, tones in tune:
        if beat % beats == 0 and length >= beats / 2:
            above = next(t for t in range(tones + 1, tones + 13) if t % 12 in scale)
            touch = beats / 32
            notes.append((beat, touch, above))
            beat, length = beat + touch, length - touch
        notes.append((beat, length, tones))
    return notes


def sound(player, tones, length, loud, home):
    if tones == "s":
        return instruments.shaker(loud)
    if tones == "t":
        return instruments.drum(3 * pitch(home), loud, 0.14, 0.4)
    if tones == "d":
        return instruments.drum(pitch(home), loud, 0.45, 0.35)
    return getattr(instruments, player)(pitch(tones), length, loud)


def play(piece):
    """Left and right."""
    scores, beats = arrange(piece)
    beat = 60 / piece["pace"]
    count = round(beats * beat * rate / 4096) * 4096  # a length that is quickly transformed
    sides = np.zeros((2, count))
    chance = np.random.default_rng(piece["number"])
    root = read_chords(piece["chords"]["A"], beats)[0][2][0]
    home = next(tones for tones in range(40, 52) if tones % 12 == root)  # what drums are tuned to
    for (player, _, levels, seat), score in zip(piece["players"], scores):
        line, notes = np.zeros(count), {}
        for at, length, tones, loud in score:
            key = tones, length, round(loud * chance.uniform(0.9, 1.1), 1)
            if key not in notes:
                notes[key] = sound(player, tones, length * beat, key[2], home)
            # Nobody is quite in time or equally loud twice.
            first = int((at * beat - rises.get(player, 0) + chance.normal(0, 0.005)) * rate)
            samples = notes[key] * loud * chance.uniform(0.92, 1.06)
            line[np.arange(first, first + len(samples)) % count] += samples
        # The levels of the score hold for any instrument, high or low: each line is measured as ears would.
        wanted = 10 * np.log10(np.mean([(int(level) / 9) ** 2 for level in levels]))
        line *= 10 ** ((wanted - 20 - loudness(line)) / 20)
        angle = np.pi / 4 * (1 + 0.8 * seat)
        sides += np.outer([np.cos(angle), np.sin(angle)], line)
    length, share = piece["room"]
    sides = heard(sides, room(length, 1), share)
    # The ring is opened just before the first beat, whose stroke covers the little that packing leaves of the cut.
    return edges(np.roll(sides, rate // 250, 1), 0.002, 0.002)

#!/usr/bin/env python3
"""Makes all creatures, people, weapons, wings and things on the ground, as GLB files below content/model, and the
heroes who leap up to the camera, with its flights in content/heroes.

With words, only those whose names or numbers contain one of them: `tools/art/figures.py wolf 61011`. What can be
changed or added stands in `creatures/`. Needs the package python3-numpy.
"""
import multiprocessing
import pathlib
import sys

import numpy as np

from creatures import models, sets
from creatures.entrances import GROUND, entrances
from creatures.family import people_size as size, person
from solids import glb
from solids.shapes import rgb, unit

content = pathlib.Path(__file__).resolve().parents[2] / "content"
folder = content / "model"


def sky_seen(shape, cell=0.035, slack=0.018):
    """The share of the sky that each corner sees past the shape itself: it is looked at from many directions, and what
    stands in front is lit."""
    chance = np.random.default_rng(1)
    corners = shape.positions[shape.triangles]
    area = np.linalg.norm(np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0]), axis=1) / 2
    which = np.repeat(np.arange(len(area)), np.ceil(area / 0.0004 * 1.6).astype(int) + 1)
    a, b = chance.random((2, len(which), 1))
    flip = a + b > 1
    a, b = np.where(flip, 1 - a, a), np.where(flip, 1 - b, b)
    things = corners[which, 0] + (corners[which, 1] - corners[which, 0]) * a + (corners[which, 2] - corners[which, 0]) * b
    asked = shape.positions + shape.normals * 0.03
    i = np.arange(48) + 0.5
    out, turn = np.sqrt(i / 48), i * 2.39996
    directions = unit(np.stack([out * np.cos(turn), np.sqrt(1 - out ** 2) + 0.05, out * np.sin(turn)], 1))
    seen = weights = 0
    for direction in directions:
        side = unit(np.cross(direction, (0.31, 0.2, 0.93)))
        axes = np.stack([side, np.cross(direction, side)], 1)
        flat, place = things @ axes / cell, asked @ axes / cell
        low = np.floor(np.minimum(flat.min(0), place.min(0))) - 1
        wide = int(max(flat[:, 1].max(), place[:, 1].max()) - low[1]) + 2
        at, own = (flat - low).astype(int) @ (wide, 1), (place - low).astype(int) @ (wide, 1)
        nearest = np.full(max(at.max(), own.max()) + 1, -1e9)
        np.maximum.at(nearest, at, things @ direction)
        weight = np.clip(shape.normals @ direction * 0.6 + 0.4, 0.02, None)
        seen = seen + weight * (asked @ direction + slack >= nearest[own])
        weights = weights + weight
    return seen / weights


def settle(shape):
    """Paints soft shade into folds and below, which the game's one light can't do."""
    share = np.clip((0.3 + 0.7 * sky_seen(shape)) * (0.74 + 0.26 * shape.normals[:, 1]) * 1.25, 0, 1)[:, None]
    shape.colors[:, :3] *= rgb("6d5a8c") * (1 - share) + share
    return shape


class Figure(glb.File):
    """Nodes hang below "Bones", which gives the figure its size: the clips of a family fit all of its members."""

    def __init__(self, joints, scale=1.0, at=(0, 0, 0)):
        super().__init__()
        self.joints, self.place = joints, {}
        self.nodes.append({"name": "Bones", "scale": [scale] * 3, "translation": [-at[0], at[1], at[2]]})
        for joint, (above, place) in joints.items():
            self.add_node(joint, above, place)

    def add_node(self, name, above, place, **more):
        base = self.joints[above][1] if above else (0, 0, 0)
        self.nodes[self.place[above] if above else 0].setdefault("children", []).append(len(self.nodes))
        self.place[name] = len(self.nodes)
        x, y, z = np.subtract(place, base).tolist()
        self.nodes.append({"name": name, "translation": [-x, y, z], **more})

    def add_skin(self, shape, names):
        """Each corner hangs on one joint."""
        used, joints = np.unique(shape.joints, return_inverse=True)
        surface = self.surface(shape, shape.triangles, "figure")
        corners = np.unique(shape.triangles)
        rows = np.zeros((len(corners), 4))
        rows[:, 0] = joints[corners]
        surface["attributes"]["JOINTS_0"] = self.add("VEC4", rows, "u1")
        surface["attributes"]["WEIGHTS_0"] = self.add("VEC4", np.tile((1, 0, 0, 0), (len(corners), 1)), share=True)
        self.meshes.append({"primitives": [surface]})
        names = [names[joint] for joint in used]
        inverse = [[1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, x, -y, -z, 1]
                   for x, y, z in (self.joints[name][1] for name in names)]
        self.nodes.append({"name": "Skin", "mesh": 0, "skin": 0})
        return {"joints": [self.place[name] for name in names], "inverseBindMatrices": self.add("MAT4", inverse)}

    def move(self, clip, node, way, seconds, rows):
        """One more node in a clip."""
        times = self.add("SCALAR", np.linspace(0, seconds, len(rows))[:, None], limits=True)
        clip["channels"].append({"sampler": len(clip["samplers"]), "target": {"node": self.place[node], "path": way}})
        clip["samplers"].append({"input": times, "output": self.add("VEC3", rows)})

    def clip(self, name, seconds, loop, moves):
        """`moves` is {joint: [degrees, ...]} with values at equal distances in time; "up" instead of a joint lifts the
        first one, or moves it by (x, y, z). Every clip poses every joint, so that nothing stays behind from the one
        before."""
        names, samplers, channels = list(self.joints), [], []
        assert not set(moves) - {"up", *names}, f"{name} moves what isn't there: {set(moves) - set(names)}"
        for joint in ["up", *names]:
            values = moves.get(joint, [0] if joint == "up" else [(0, 0, 0)])
            times = np.linspace(0, seconds, len(values))[:, None]
            node = self.place[names[0] if joint == "up" else joint]
            if joint == "up":
                x, y, z = self.nodes[node]["translation"]
                steps = [step if np.ndim(step) else (0, step, 0) for step in values]
                rows, kind, way = [(x - right, y + up, z + on) for right, up, on in steps], "VEC3", "translation"
            else:
                rows, kind, way = [glb.rotation(v) for v in values], "VEC4", "rotation"
            channels.append({"sampler": len(samplers), "target": {"node": node, "path": way}})
            samplers.append({"input": self.add("SCALAR", times, limits=True), "output": self.add(kind, rows)})
        return {"name": name, "samplers": samplers, "channels": channels, "extras": {"loop": loop}}


def skinned(shape, family, points, scale, at):
    """The figure with its skin, and the latter's entry for the file."""
    names = list(family.joints)
    # What neither moves a corner nor carries anything is left out.
    needed = {names[joint] for joint in np.unique(shape.joints)} | {joint for _, joint, _ in points.values() if joint}
    for name in reversed(names):
        if name in needed and family.joints[name][0]:
            needed.add(family.joints[name][0])
    file = Figure({name: joint for name, joint in family.joints.items() if name in needed}, scale, at)
    for name, (_, joint, place) in points.items():
        file.add_node(name, joint, place, scale=[1 / scale] * 3)  # who hangs there keeps his own size
    assert len(shape.triangles) <= 2000 and len(needed) <= 30
    return file, file.add_skin(shape, names)


def save_model(number, model):
    shape, family, scale = settle(model.make()), model.family, size * model.size
    file, skin = skinned(shape, family, model.points, scale, np.multiply(model.at, scale).tolist())
    radius, height = family.capsule
    components = {"CapsuleCollider": {"radius": radius * scale, "height": height * scale, "enabled": not model.is_worn,
                                      "center": [0, (height / 2) * scale, 0]}}
    if model.points:
        types = [(kind, name) for name, (kinds, _, _) in model.points.items() for kind in kinds]
        components["SkeletonPoint"] = {"keletonTypes": [kind for kind, _ in types],
                                       "keletonTrans": [name for _, name in types]}
    extras = {"clips": [f"model/clips/{name}" for name in model.clips], "components": components}
    file.save(folder / f"model_{number}.glb", skins=[skin],
              scenes=[{"nodes": [0, len(file.nodes) - 1], "extras": extras}])
    return f"{number} {model.name}: {len(shape.triangles)} triangles, {len(file.joints)} bones"


def save_clips(name, family, clips):
    file = Figure(family.joints)
    file.save(folder / "clips" / f"{name}.glb", animations=[file.clip(*clip) for clip in clips],
              scenes=[{"nodes": [0]}])
    return f"clips {name}: {', '.join(clip[0] for clip in clips)}"


def save_hero(job, entrance):
    """His clips take him to where he lands: the client puts him at the world's origin, looking south."""
    shape = settle(entrance.make())
    x, z = entrance.leap.landing
    points = {**person.points, "Landing": ((), None, (0, 0, 0))}
    file, skin = skinned(shape, person, points, size, [-x, GROUND, -z])
    file.add_node("Shade", None, (0, 0, 0))
    clips = []
    for name, seconds, loop, moves in entrance.clips:
        places, sizes = moves["Shade"]
        clip = file.clip(name, seconds, loop, {joint: way for joint, way in moves.items() if joint in ("up", *file.joints)})
        file.move(clip, "Shade", "translation", seconds, places * (-1, 1, 1))
        file.move(clip, "Shade", "scale", seconds, np.repeat(sizes[:, None], 3, 1))
        clips.append(clip)
    file.save(folder / f"model_{10010 + job}.glb", skins=[skin], animations=clips,
              scenes=[{"nodes": [0, len(file.nodes) - 2], "extras": {"hangs": entrance.hangs}}])
    return f"{10010 + job} {entrance.make.__name__} who leaps: {len(shape.triangles)} triangles"


def save_flight(name, seconds, loop, places, turns):
    """A clip that moves the very object that plays it, in the world."""
    file = glb.File()
    file.nodes.append({})
    times = file.add("SCALAR", np.linspace(0, seconds, len(places))[:, None], limits=True)
    samplers = [{"input": times, "output": file.add("VEC3", places * (-1, 1, 1))},
                {"input": times, "output": file.add("VEC4", [glb.rotation(turn) for turn in turns])}]
    channels = [{"sampler": i, "target": {"node": 0, "path": way}} for i, way in enumerate(("translation", "rotation"))]
    (content / "heroes").mkdir(exist_ok=True)
    file.save(content / "heroes" / f"{name}.clip.glb",
              animations=[{"name": name, "samplers": samplers, "channels": channels, "extras": {"loop": loop}}])
    return f"flight {name}"


def make(job):
    save, *arguments = job
    return save(*arguments)


if __name__ == "__main__":
    words = sys.argv[1:]
    jobs = [(save_clips, name, *clips) for name, clips in sets.items()]
    jobs += [(save_model, number, model) for number, model in models.items()]
    for job, entrance in entrances.items():
        leap = entrance.leap
        jobs += [(save_hero, job, entrance), (save_flight, f"camear_{job}01@0001", leap.seconds, False, *leap.flight()),
                 (save_flight, f"camear_{job}01@0002", leap.drifts, True, *leap.drift())]

    def is_wanted(job):
        names = [str(job[1]), getattr(job[2], "name", ""), job[0].__name__]
        return not words or any(word in name for word in words for name in names)
    (folder / "clips").mkdir(parents=True, exist_ok=True)
    with multiprocessing.Pool(4) as pool:
        for line in pool.imap(make, filter(is_wanted, jobs)):
            print(line)

"""All that stands in places, by name. A new tree needs a function that makes its shape, and a line here; its number is the
next free one. Places name it from then on: `put("tree_1", 60, 70)`.

Shapes stand on y = 0 with their front to the south. What comes in a row is two units long, from x = 0 eastwards.
"""
from functools import partial

from shapes import ball, rgb
from standing import fields, houses, plants, things

rust = rgb("e07a3a"), rgb("9a4034")


def step(seed):
    """A flat stone to walk on."""
    return ball(0, 0.02, 0, (0.42, 0.16, 0.36), rgb("c4b6a8"), 1, 0.07, seed)


# Number, what makes the shape, and for lamps where their light hangs, its colour and its reach.
models = {
    "tree_1": (61001, partial(plants.tree, 3)),
    "tree_2": (61002, partial(plants.tree, 9)),
    "tree_3": (61003, partial(plants.tree, 5)),
    "amber_1": (61004, partial(plants.tree, 3, colors=plants.ambers)),
    "amber_2": (61005, partial(plants.tree, 9, colors=plants.ambers)),
    "amber_3": (61006, partial(plants.tree, 5, colors=plants.ambers)),
    "willow": (61007, partial(plants.willow, 2)),
    "fir_1": (61008, partial(plants.fir, 1)),
    "fir_2": (61009, partial(plants.fir, 2)),
    "bush_1": (61010, partial(plants.bush, 1, 0.55, berries=rgb("e8563f"))),
    "bush_2": (61011, partial(plants.bush, 2, 0.55)),
    "amber_bush": (61012, partial(plants.bush, 1, 0.5, rust)),
    "house_coral": (61020, partial(houses.house, 4.4, 3.3, roof="coral", seed=3)),
    "house_slate": (61021, partial(houses.house, 4.2, 3.2, roof="slate", shutters=rgb("c9583f"), seed=8)),
    "house_straw": (61022, partial(houses.house, 3.8, 3.2, roof="straw", shutters=rgb("6a8a4a"), seed=5)),
    "well": (61030, things.well),
    "lamp": (61031, things.lamp, (0.5, 2.05, 0), (0.85, 0.45, 0.16), 4.2),
    "fence": (61032, partial(things.fence, [(0, 0), (2, 0)], seed=1)),
    "wall": (61033, partial(fields.wall, [(0, 0), (2, 0)], 1)),
    "barrel": (61034, things.barrel),
    "crate": (61035, things.crate),
    "pumpkin": (61036, things.pumpkin),
    "cabbage": (61037, partial(things.cabbage, 3)),
    "hay": (61038, things.hay),
    "mill": (61039, fields.mill),
    "scarecrow": (61040, fields.scarecrow),
    "step_1": (61041, partial(step, 1)),
    "step_2": (61042, partial(step, 2)),
    "gate": (61043, partial(things.gate, rgb("a83c58"), rgb("c4b4b4"))),
    "signpost": (61044, partial(things.signpost, [rgb("c4b4b4"), rgb("e0a040"), rgb("8fae58")])),
    "stall": (61045, partial(things.stall, rgb("c9503f"))),
    "sack": (61046, things.sack),
}

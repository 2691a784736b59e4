"""All that stands in places, by name. A new tree needs a function that makes its shape, and a line here; its number is the
next free one. Places name it from then on: `put("tree_1", 60, 70)`.

Shapes stand on y = 0 with their front to the south. What comes in a row is two units long, from x = 0 eastwards.
"""
from functools import partial

from shapes import ball, rgb
from standing import camp, crypt, fields, houses, plants, quarry, things, town

cold = crypt.slab * 0.86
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
    "reeds": (61013, camp.reeds),
    "stump": (61014, camp.stump),
    "sheaf": (61015, camp.sheaf),
    "house_coral": (61020, partial(houses.house, 4.4, 3.3, roof="coral", seed=3)),
    "house_slate": (61021, partial(houses.house, 4.2, 3.2, roof="slate", shutters=rgb("c9583f"), seed=8)),
    "house_straw": (61022, partial(houses.house, 3.8, 3.2, roof="straw", shutters=rgb("6a8a4a"), seed=5)),
    "house_lead": (61023, partial(houses.house, 4.4, 3.4, roof="lead", shutters=town.wine, seed=8, walls=rgb("e9dcd8"))),
    "house_pale": (61024, partial(houses.house, 4.2, 3.2, roof="coral", shutters=rgb("5f7a9a"), seed=5,
                                  walls=rgb("e6dde2"))),
    "guild_house": (61025, town.guild_house),
    "tower": (61026, houses.tower),
    "gatehouse": (61027, partial(houses.gatehouse, town.wine, 2)),
    "rampart": (61028, partial(town.rampart, 5)),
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
    "cart": (61047, town.cart),
    "hay_cart": (61048, partial(town.cart, ball(0, 0.25, 0, (0.66, 0.62, 0.95), rgb("e8b84f"), 1, 0.1, 1))),
    "bridge": (61049, town.bridge),
    "fountain": (61050, things.fountain),
    "stall_fruit": (61051, partial(things.stall, town.wine, "fruit")),
    "stall_cloth": (61052, partial(things.stall, rgb("e2a648"), "cloth")),
    "stall_pots": (61053, partial(things.stall, rgb("5f7fa8"), "pots")),
    "rug": (61054, partial(things.rug, town.wine, 1)),
    "pigeon": (61055, things.pigeon),
    "bench": (61056, town.bench),
    "planter": (61057, partial(town.planter, rgb("c8507a"))),
    "statue": (61058, town.statue),
    "flag": (61059, partial(town.banner_pole, town.wine)),
    "pillar": (61060, partial(crypt.pillar, 4.2, seed=1)),
    "pillar_broken": (61061, partial(crypt.pillar, 1.5, True, 3)),
    "pillar_stump": (61062, partial(crypt.pillar, 0.9, True, 4)),
    "drum": (61063, crypt.drum),
    "coffin": (61064, crypt.coffin),
    "coffin_open": (61065, partial(crypt.coffin, True)),
    "tomb": (61066, crypt.tomb),
    "throne": (61067, crypt.throne),
    "guard": (61068, crypt.statue),
    "brazier": (61069, crypt.brazier, (0, 1.45, 0), (2.1, 1.05, 0.34), 5.6),
    "candles_1": (61070, partial(crypt.candles, 1), (0, 0.55, 0), (1.2, 0.62, 0.22), 2.0),
    "candles_2": (61071, partial(crypt.candles, 4), (0, 0.55, 0), (1.2, 0.62, 0.22), 2.0),
    "crystal": (61072, partial(crypt.crystal, seed=1), (0, 0.9, 0), (0.1, 0.75, 0.75), 3.2),
    "shaft": (61073, crypt.shaft),
    "bones": (61074, partial(crypt.bones, 1)),
    "skull": (61075, crypt.skull),
    "old_sword": (61076, crypt.old_sword),
    "crypt_wall": (61077, partial(crypt.wall, 3.0, 1)),
    "crypt_ruin": (61078, partial(crypt.wall, 1.5, 2, 0.8)),
    "crypt_gate": (61079, crypt.gate),
    "cold_lamp": (61080, crypt.chain_post, (0.55, 1.98, 0), (0.25, 0.8, 0.75), 4.0),
    "rubble": (61081, partial(crypt.rubble, 1)),
    "rock_1": (61082, partial(quarry.rock, 1)),
    "rock_2": (61083, partial(quarry.rock, 2, 1.5, 1.0)),
    "cold_rock": (61084, partial(quarry.rock, 3, 2.4, 2.0, cold, rgb("4f8078"))),
    "block": (61085, partial(quarry.block, seed=1, color=cold)),
    "blocks": (61086, partial(quarry.stack, cold)),
    "crane": (61087, quarry.crane),
    "cage": (61088, quarry.cage),
    "truck": (61089, quarry.truck),
    "rails": (61090, quarry.rails),
    "pickaxe": (61091, quarry.pickaxe),
    "cliff": (61092, partial(quarry.cliff, 3.4, 1, cold)),
    "tent": (61093, camp.tent),
    "palisade": (61094, camp.palisade),
    "campfire": (61095, crypt.campfire, (0, 0.8, 0), (0.9, 0.45, 0.15), 4.5),
    "log": (61096, camp.log),
    "milestone": (61097, camp.milestone),
    "halo": (61098, partial(things.halo, rgb("ff9838"))),  # the packer puts one of these around each light
    "cold_halo": (61029, partial(things.halo, rgb("4fd0c0"))),
}

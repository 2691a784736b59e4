"""All models by the numbers that the tables give them: a new one needs a function that makes its shape, and a line here.

Its family stands in `family.py`, with skeleton and points. `sets` are the clips that models share, by name.
"""
from functools import partial

from creatures import (arms, bandits, beasts, flyers, goods, heroes, lantern, moves, objects, slimes, undead,
                       villagers, wardrobe)
from creatures.family import Model, beast, cart, dragon, drop, flyer, in_tall_hat, person, plant, pole

sets = {"person": (person, moves.person), "mage": (person, moves.mage), "archer": (person, moves.archer),
        "beast": (beast, beasts.beast_clips), "mount": (beast, beasts.greeting(beasts.rearing)),
        "dragon": (dragon, flyers.dragon_clips), "dragon_mount": (dragon, flyers.dragon_greeting),
        "cart": (cart, objects.cart_clips), "flyer": (flyer, flyers.flyer_clips),
        "wings": (flyer, flyers.worn_clips), "drop": (drop, slimes.drop_clips), "plant": (plant, objects.plant_clips),
        "rock": (plant, objects.rock_clips), "pole": (pole, objects.pole_clips)}


def human(make, *clips, family=person, **more):
    return Model(make.__name__, make, family, ("person", *clips), **more)


def animal(make, *clips, **more):
    return Model(make.__name__, make, beast, ("beast", *clips), **more)


def wings(make):
    return Model(make.__name__ + " wings", make, flyer, ("wings",), is_worn=True)


saddle = (0, 1.05, -0.03)

models = {
    301: human(villagers.elder), 302: human(villagers.smith, family=in_tall_hat),
    303: human(villagers.merchant, family=in_tall_hat), 304: human(villagers.healer),
    305: human(villagers.banker, family=in_tall_hat), 306: human(villagers.captain), 307: human(villagers.registrar),
    308: human(villagers.ferryman), 309: human(villagers.stable_master),
    310: human(villagers.seer, family=in_tall_hat), 311: human(villagers.warden),
    312: human(villagers.sage, family=in_tall_hat),

    401: Model("slime", slimes.slime, drop, ("drop",)), 402: animal(beasts.rat), 403: animal(beasts.boar),
    404: animal(beasts.wolf), 405: human(bandits.scout), 406: human(bandits.archer), 407: human(undead.skeleton),
    408: Model("bat", flyers.bat, flyer, ("flyer",), at=(0, 1.15, 0)), 409: human(undead.drowned),
    410: human(undead.bone_mage), 411: animal(beasts.tusker), 412: human(undead.vhal), 413: human(lantern.keeper),
    421: Model("herb", objects.herb, plant, ("plant",)), 422: Model("vein", objects.vein, plant, ("rock",)),
    423: Model("banner", objects.banner, pole, ("pole",)),
    424: Model("cart", objects.cart, cart, ("beast", "cart"), 1.1, (0, 0, 0.8)),

    501: animal(beasts.thunderhoof, "mount", size=1.3, seat=saddle),
    502: Model("emberwing", flyers.emberwing, dragon, ("dragon", "dragon_mount"), 1.25, seat=(0, 1.0, 0.06)),
    503: animal(beasts.tortoise, "mount", size=1.1, seat=(0, 0.96, 0.12)),
    511: animal(beasts.horse, size=1.2, seat=saddle), 512: animal(beasts.spotted_horse, size=1.2, seat=saddle),
    513: animal(beasts.festival_boar, seat=(0, 1.08, 0)),

    640: wings(flyers.feathers), 641: wings(flyers.silver), 642: wings(flyers.dawn),

    **{701 + i: Model(make.__name__, make, plant, ()) for i, make in
       enumerate((goods.gear, goods.gem, goods.potion, goods.scroll, goods.sack))},

    # The bodies of players, and a pet.
    61001: human(heroes.warrior), 61002: human(heroes.mage, "mage"), 61003: human(heroes.archer, "archer"),
    61004: animal(beasts.fox, size=0.75),
    61701: Model("trap", objects.trap, plant, ()),
}

# Weapons: 61011 is a warrior's of the first grade, 61042 a mage's of the fourth; for the other hand 61051 to 61083.
for grade in (1, 2, 3, 4):
    for job, clips in enumerate(((), ("mage",), ("archer",))):
        for first, hand in ((61001, arms.right_hand), (61041, arms.left_hand)):
            models[first + 10 * grade + job] = Model(f"{hand[job].__name__} {grade}", partial(hand[job], grade), person,
                                                     ("person", *clips), is_worn=True)

# What each of them digs with.
for job, clips in enumerate(((), ("mage",), ("archer",))):
    models[1111 + 100 * job] = Model("digging tool", arms.digging_tool, person, ("person", *clips), is_worn=True)

# The wardrobe: 611 is a warrior's look, 612 a mage's, 613 an archer's.
for job, (name, clips) in enumerate((("warrior", ()), ("mage", ("mage",)), ("archer", ("archer",)))):
    for first, make, is_worn in ((611, wardrobe.festival, False), (621, wardrobe.harvest, False),
                                 (631, wardrobe.festival_weapon, True), (62501, wardrobe.feathers, True),
                                 (62571, wardrobe.fan, True)):
        models[first + job] = Model(f"{make.__name__} {name}", partial(make, name), person, ("person", *clips),
                                    is_worn=is_worn)

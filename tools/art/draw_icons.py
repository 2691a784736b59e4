#!/usr/bin/env python3
"""Draws the icons of items, skills and buffs, each into its atlas: `draw_icons.py skill item_40001` those with one of
these words in their names, and without a word all of them.

The drawings stand in `slots/`; `sheet.py` shows them side by side. Needs the packages python3-numpy and python3-pil.
"""
import argparse
import multiprocessing
import pathlib

from drawing.icon import Icon
from slots import gear, goods, signs

# Equipment: 20000 + 100 x part + 10 x grade + vocation, where 1 is also everybody.
graded = {
    201: (gear.sword, gear.staff, gear.bow), 202: (gear.shield, gear.orb, gear.quiver),
    203: (gear.armour, gear.robe, gear.jerkin), 204: (gear.belt,), 205: (gear.boots,), 206: (gear.brooch,),
    207: (gear.necklace,), 208: (gear.helmet,), 209: (gear.ring,), 210: (gear.earring,)}
grades = {201: 4}
items = {part * 100 + 10 * grade + 1 + i: (draw, grade)
         for part, family in graded.items() for grade in range(grades.get(part, 3)) for i, draw in enumerate(family)}

# Gems: 30000 + 100 x kind + level
items |= {30000 + 100 * kind + level: (goods.stone, gem, level) for level in (1, 2, 3)
          for kind, gem in enumerate((goods.ruby, goods.emerald, goods.sapphire, goods.amber), 1)}

items |= {
    21201: (gear.wings,), 21301: (gear.dress,), 21313: (gear.dress, True), 21401: (gear.festival_blade,),
    62570: (gear.festival_robe,), 62571: (gear.festival_jerkin,), 62572: (gear.festival_robe, True),
    62573: (gear.festival_jerkin, True), 62574: (gear.festival_staff,), 62575: (gear.festival_bow,),
    21501: (gear.fan,), 21601: (gear.footprints,), 21701: (gear.jade_pendant,), 21801: (gear.bracelet,),
    21901: (gear.medal,), 22001: (gear.relic,), 22501: (gear.blood_charm,), 22601: (gear.ward_shield,),
    22701: (gear.spirit_crystal,), 22801: (gear.soul_bead,),
    25001: (gear.collar,), 25101: (gear.cuffs,), 25201: (gear.bell,), 25301: (gear.pet_coat,),
    26001: (gear.barding,), 26101: (gear.rein,), 26201: (gear.saddle,), 26301: (gear.horseshoes,),
    40001: (goods.small_potion, gear.red), 40002: (goods.healing_potion,), 40003: (goods.mana_potion,),
    40004: (goods.tonic,), 40005: (goods.jade,), 10030: (goods.plum,),
    5416: (goods.horn,), 5417: (goods.bound_ingot,), 5418: (goods.money,), 5419: (goods.ingot,),
    5454: (goods.fly_sheet,), 10059: (goods.feather,), 62860: (goods.feather, True),
    10061: (goods.coal,), 10078: (goods.strengthening_stone,),
    10081: (goods.token,), 10082: (goods.holy_pass,), 10084: (goods.treasure_map,), 62500: (goods.renaming_card,),
    20043: (goods.key,), 41001: (goods.strap,), 41002: (goods.powder,), 41003: (goods.star_iron,),
    41004: (goods.clover,), 41005: (goods.sigil,), 41006: (goods.gift,), 41007: (goods.chest,), 41008: (goods.book,),
    41009: (goods.deed,), 41010: (goods.silver_herb,), 41011: (goods.iron_ore,), 41012: (goods.pardon,),
    41013: (goods.fruit,), 41014: (goods.provisions,), 41015: (goods.vip_card,), 62900: (goods.gold_brick,)}

pictures = {f"item_{number}": drawing for number, drawing in items.items()}
pictures |= {f"skill_{number}": (draw,) for number, draw in signs.skills.items()}
pictures |= {f"buff_{number}": (draw,) for number, draw in signs.buffs.items()}

# What players buy for real money.
pictures |= {"62931": (goods.handful,), "62932": (goods.purse,), "62933": (goods.heap,), "62934": (goods.bowl,),
             "62935": (goods.box_of_ingots,), "62936": (goods.chest_of_ingots,), "62937": (goods.gift,),
             "62938": (goods.travellers_gift,)}

# Money in purses and prices looks as among things. Code knows it by these names.
purse = {"coin": goods.money, "gold_icon": goods.money, "masonry_icon": goods.ingot, "honorScoreIcon": goods.points,
         "knot": goods.knot, "Money0": goods.bound_money, "Money1": goods.money, "Money2": goods.bound_ingot,
         "Money3": goods.ingot}
pictures |= {name: (draw,) for name, draw in purse.items()}

# Whoever makes a character sees the first skills that it will learn.
creation = {f"Icon_{stem}{2 + i}": signs.skills[number]
            for stem, numbers in (("js", (6, 7, 8)), ("fs", (18, 19, 20)), ("ld", (30, 31, 32)))
            for i, number in enumerate(numbers)}
pictures |= {name: (draw,) for name, draw in creation.items()}

atlases = {"skill": 1001, "item": 1101, "buff": 1103}
ware_atlas = 62930
content = pathlib.Path(__file__).resolve().parents[2] / "content"


def draw(name):
    icon = Icon()
    paint, *details = pictures[name]
    paint(icon, *details)
    folder = ("ui" if name in purse else "uiatlas/uiatlas_61400" if name in creation
              else f"uiatlas/uiatlas_{atlases.get(name.split('_')[0], ware_atlas)}")
    icon.save(content / folder / f"{name}.png")


if __name__ == "__main__":
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument("words", nargs="*", help="draws only what has one of them in its name")
    options = parser.parse_args()
    wanted = [name for name in pictures if not options.words or any(word in name for word in options.words)]
    with multiprocessing.Pool() as pool:
        pool.map(draw, wanted, chunksize=1)

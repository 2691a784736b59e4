"""Skills fill their slot with a colour of their own. Buffs are round, so that nobody takes them for skills."""
import numpy as np

from drawing.icon import curve, tint, tone
from drawing.shapes import (blob, both, box, circle, common, ellipse, grown, heart, line, mix, polygon, rim, star,
                            turned, unfolded)
from slots import gear
from slots.gear import blue, bone, gold, green, red, steel
from slots.goods import bolt, fire, plum, swirl

white = tone("fff3d8", "d89a5c", "ffffff")
ice = tone("a8e4ff", "3f7fd0", "ffffff")
warrior, mage, archer, common_colour, mount, boss = "b8402f", "4a52c4", "23877a", "8a6238", "a56a2a", "5c2f78"


def plate(icon, color, shape=box(-50, -50, 50, 50, 12)):
    """Lit in the middle, darker at its edge."""
    icon.flat(shape, mix(tint(color) * 0.42, tint("2a1238"), 0.35))
    far = np.hypot(icon.x + 6, icon.y + 10) / 58
    light = np.clip(1 - far, 0, 1) ** 1.1
    icon._lay(np.where(shape(icon.x, icon.y) < 0, light, 0), mix(tint(color), tint("ffe0a8"), 0.25))


def slash(icon):
    plate(icon, warrior)
    icon.solid(polygon(*curve((-34, 42), (54, 44), (42, -36)), *curve((42, -36), (24, 20), (-34, 42))[1:-1]), white, 8,
               edge=1)
    gear.sword(icon.at(-8, -8, 0, 0.74), 1)


def whirl(icon):
    plate(icon, warrior)
    swirl(icon.at(0, 0, 0, 1.02), white, 4)
    icon.solid(circle(0, 0, 8), gold, 7)


def shield_charge(icon):
    plate(icon, warrior)
    for y, x in ((-24, -30), (0, -42), (24, -30)):
        icon.solid(line((x, y), (8, y), width=3, end=9), white, 3, edge=0.6)
    gear.shield(icon.at(14, 0, 8, 0.72), 2)


def spark(icon):
    plate(icon, mage)
    icon.glow(0, 0, 46, "9fe0ff", 0.8)
    icon.solid(star(0, 0, 42, 9, 4), ice, 7, edge=0.8)
    icon.solid(star(0, 0, 24, 8, 4, -45), ice, 6, edge=0.8)
    icon.flat(circle(0, 0, 8), "ffffff", 1, 1.5)


def flame(icon, tones=fire):
    icon.solid(blob((0, 42), (-24, 34), (-30, 12), (-18, -10), (-10, -26), (-4, -44), (10, -28), (16, -14), (23, -24),
                    (31, -2), (31, 18), (22, 36)), tone("ff6a2a", "a8202c", "ffb347"), 9, edge=1.4)
    icon.solid(blob((0, 38), (-14, 30), (-16, 14), (-6, 2), (0, -14), (10, 4), (17, 16), (13, 31)),
               tone("ffd23f", "ff8a2e", "fffbd0"), 8, edge=0)


def fireball(icon):
    plate(icon, mage)
    icon.glow(-10, 10, 48, "ff9a3f", 0.8)
    icon.solid(polygon((44, -42), (22, 4), (10, 28), (-24, 30), (-32, 0), (-12, -16), (8, -14), (14, -30), (20, -22)),
               tone("ff6a2a", "a8202c", "ffb347"), 8, edge=1.4)
    icon.solid(circle(-10, 12, 24), fire, 18, edge=0.5)
    icon.solid(circle(-13, 15, 12), tone("fff0a0", "ffb03f", "ffffff"), 10, edge=0)


def flake(icon, tones=ice):
    arm = both(line((0, 0), (0, -40), width=6.5), line((-12, -34), (0, -22), (12, -34), width=5))
    icon.solid(both(*[turned(arm, turn) for turn in range(0, 360, 60)]), tones, 3, edge=1.6)


def ring_of_frost(icon):
    plate(icon, mage)
    icon.solid(rim(circle(0, 0, 44), 7), ice, 3.5, edge=1)
    for k in range(8):
        icon.solid(turned(polygon((-5, -38), (5, -38), (0, -49)), 45 * k), ice, 3, edge=0.8)
    flake(icon.at(0, 0, 0, 0.76))


def arrow(icon, length=38, tones=white):
    """It flies up."""
    icon.solid(line((0, -length), (0, length), width=7.5), tones, 3.5, edge=1.6)
    icon.solid(unfolded(polygon((0, length - 18), (14, length - 5), (14, length + 10), (0, length - 3))), red, 5,
               edge=1.6)
    icon.solid(polygon((0, -length - 16), (16, -length + 10), (0, -length + 3), (-16, -length + 10)), steel, 8,
               edge=1.8)


def quick_shot(icon):
    plate(icon, archer)
    for x, y in ((-22, -2), (2, 28)):
        icon.solid(line((x - 18, y + 18), (x + 10, y - 10), width=1.5, end=7), tone("9ff0d4", "3f9a90", "ffffff"), 3,
                   edge=0.5)
    arrow(icon.at(5, -5, 45, 0.9))


def piercing_arrow(icon):
    plate(icon, archer)
    icon.solid(rim(turned(ellipse(8, -8, 30, 13), 45, 8, -8), 6), tone("8ff0d0", "2a8a80", "ffffff"), 3, edge=0.8)
    arrow(icon.at(-1, 1, 45, 1.06), 42, gold)
    icon.solid(common(rim(turned(ellipse(8, -8, 30, 13), 45, 8, -8), 6), turned(box(-60, -8, 60, 40), 45, 8, -8)),
               tone("8ff0d0", "2a8a80", "ffffff"), 3, edge=0.8)


def rain_of_arrows(icon):
    plate(icon, archer)
    for x, y, scale in ((-26, -14, 0.62), (27, -8, 0.62), (-2, 8, 0.78)):
        icon.flat(line((x + 9, y - 46), (x + 3, y - 18), width=2, end=9), "9ff0d4", 0.5)
        arrow(icon.at(x, y, 192, scale), 30)


def toughness(icon):
    plate(icon, common_colour)
    icon.solid(heart(0, 2, 39), red, 14, gloss=1)
    icon.solid(common(grown(heart(0, 2, 39), -1), both(line((-40, -22), (40, 22), width=9),
                                                       line((40, -22), (-40, 22), width=9))), steel, 4, edge=1.4)
    icon.solid(circle(0, 0, 9), gold, 7, gloss=1)


def eye(icon, tones):
    icon.solid(polygon(*curve((-42, 0), (0, -46), (42, 0)), *curve((42, 0), (0, 46), (-42, 0))[1:-1]),
               tone("fff6e4", "b08a78", "ffffff"), 8)
    icon.solid(circle(0, 0, 17), tones, 12, edge=1)
    icon.flat(circle(0, 0, 8), "20141f")
    icon.flat(circle(-6, -7, 4.5), "ffffff")


def keen_eye(icon):
    plate(icon, common_colour)
    eye(icon, green)
    for turn in (-35, 0, 35):
        icon.solid(turned(line((0, -32), (0, -41), width=5), turn), gold, 2, edge=1)


def stampede(icon):
    plate(icon, mount)
    icon.flat(both(*[line((x, y), (x + 26, y), width=2, end=6) for x, y in ((-46, -14), (-42, 4), (-46, 22))]),
              "ffe9bd", 0.8)
    head = icon.at(2, 4, 0, 0.94, flip=True)
    for x, y, turn in ((20, -34, 30), (32, -20, 45), (41, -2, 62), (45, 16, 76)):
        head.solid(turned(polygon((x - 8, y + 8), (x, y - 18), (x + 8, y + 8)), turn, x, y), red, 6)
    gear.horse(head, tone("f0dcc0", "8d6152", "ffffff"))
    head.flat(both(circle(-5, -12, 4.4), circle(-34, 13, 2.6)), "20141f")
    head.solid(line((-25, -7), (-17, 21), width=6), gold, 3, edge=1.4)
    head.solid(line((-21, 5), (12, 2), width=6), gold, 3, edge=1.4)


def ram(icon):
    plate(icon, mount)
    icon.solid(star(4, -6, 44, 20, 9), white, 5, edge=0.8)
    shoe = icon.at(-4, 6, -18, 0.8)
    shoe.solid(line((-18, 34), *curve((-22, 26), (-42, -36), (0, -36)), *curve((0, -36), (42, -36), (22, 26)), (18, 34),
                    width=14), steel, 6, gloss=1)
    for x, y in ((-25, 2), (25, 2), (-21, -17), (21, -17)):
        shoe.flat(circle(x, y, 2.6), "2b2233")


def skull(icon, tones=bone):
    icon.solid(blob((0, -40), (26, -33), (36, -8), (30, 12), (18, 18), (17, 38), (0, 41), (-17, 38), (-18, 18),
                    (-30, 12), (-36, -8), (-26, -33)), tones, 15)
    icon.flat(unfolded(ellipse(14, -4, 9.5, 11)), "2a1238")
    icon.flat(polygon((0, 7), (5, 17), (-5, 17)), "2a1238")
    icon.flat(both(*[line((x, 27), (x, 38), width=2.4) for x in (-8, 0, 8)]), "2a1238", 0.8)


def wail(icon):
    plate(icon, boss)
    for radius in (26, 36, 46):
        icon.flat(rim(circle(0, 4, radius), 3.4), "9df5c8", 0.8 - radius * 0.01)
    head = icon.at(0, -2, 0, 0.82)
    skull(head, tone("c9f7dc", "4a8a86", "ffffff"))
    head.flat(ellipse(0, 30, 10, 13), "1d0f2c")


# --- Buffs ---

def disc(icon, color, bad=False):
    """What harms has six corners and a red rim."""
    shape = polygon((0, -50), (45, -26), (45, 26), (0, 50), (-45, 26), (-45, -26)) if bad else circle(0, 0, 47)
    plate(icon, color, shape)
    icon.solid(rim(shape, 7), tone("d0405a", "6a1a3c", "ffae9a") if bad else gold, 3.5, edge=0)
    return icon.at(0, 0, 0, 0.7)


def cross(icon, tones=white):
    icon.solid(both(box(-12, -38, 12, 38, 4), box(-38, -12, 38, 12, 4)), tones, 7)


def healing(icon, strong=False):
    sign = disc(icon, "3f9a4a")
    if strong:
        sign.solid(heart(0, 4, 46), red, 14, gloss=1)
        cross(sign.at(0, 0, 0, 0.62))
    else:
        cross(sign)


def clear_mind(icon):
    sign = disc(icon, "3768c8")
    sign.solid(blob((0, -46), (16, -16), (30, 10), (24, 34), (0, 44), (-24, 34), (-30, 10), (-16, -16)), ice, 18,
               gloss=1)


def lightning(icon):
    bolt(disc(icon, "7a4cc8").at(0, 0, 0, 1.12))


def frozen(icon):
    flake(disc(icon, "3f8fd0", bad=True))


def stunned(icon):
    sign = disc(icon, "b8863a", bad=True)
    turns = np.linspace(0.4, 4.1 * np.pi, 30)
    sign.solid(line(*[(t * 3.1 * np.cos(t), 4 + t * 2.9 * np.sin(t)) for t in turns], width=5, end=9), white, 4)
    for x, y in ((-27, -25), (27, 24)):
        sign.solid(star(x, y, 23, 11), gold, 8)


def fresh_courage(icon):
    sign = disc(icon, "c89a3a")
    gear.shield(sign.at(0, 0, 0, 1.06), 1)
    sign.solid(star(0, -6, 25, 11), gold, 6)


def battle_cry(icon, loud=False):
    sign = disc(icon, "c8452f")
    if loud:
        gear.sword(sign.at(0, 0, 0, 0.98), 1)
        gear.sword(sign.at(0, 0, 0, 0.98, flip=True), 1)
        flame(sign.at(0, 2, 0, 0.62))
    else:
        gear.sword(sign.at(0, 0, 0, 1.12), 1)


def double_harvest(icon):
    sign = disc(icon, "7a9a3a")
    for x in (-17, 17):
        sign.solid(line((x, 44), (x, -10), width=5), gold, 2)
        for y in (24, 8, -8):
            for side in (-1, 1):
                sign.solid(turned(ellipse(x + 9 * side, y, 6, 11), 32 * side, x + 9 * side, y), gold, 5, edge=1.6)
        sign.solid(ellipse(x, -26, 6.5, 12), gold, 5, edge=1.6)


def well_fed(icon):
    plum(disc(icon, "5c7a34").at(0, 0, 0, 1.1))


def guild_feast(icon):
    """A full mug."""
    sign = disc(icon, "a5623a")
    sign.solid(rim(box(12, -16, 42, 26, 12), 9), gear.wood, 4)
    sign.solid(box(-30, -22, 24, 42, 5), tone("e9a23b", "94501f", "ffe39a"), 10)
    sign.solid(both(box(-31, 2, 25, 9, 2), box(-31, 28, 25, 35, 2)), steel, 3, edge=1.2)
    sign.solid(both(circle(-20, -24, 13), circle(-2, -30, 15), circle(16, -24, 13)), tone("fff8e8", "d0b090", "ffffff"),
               8)


def patron(icon):
    sign = disc(icon, "6a3f9a")
    sign.solid(polygon((-40, 28), (-42, -22), (-19, 0), (0, -38), (19, 0), (42, -22), (40, 28)), gold, 8, gloss=1)
    for x, tones in ((-22, blue), (0, red), (22, blue)):
        sign.solid(circle(x, 17, 6), tones, 5, gloss=1, edge=1.4)


# --- Further skills, from the parts of those above ---

def backhand(icon):
    plate(icon, warrior)
    other = icon.at(0, 0, 0, 1, flip=True)
    other.solid(polygon(*curve((-34, 42), (54, 44), (42, -36)), *curve((42, -36), (24, 20), (-34, 42))[1:-1]), white, 8,
                edge=1)
    gear.sword(icon.at(8, -8, 0, 0.74, flip=True), 1)


def thrust(icon):
    plate(icon, warrior)
    for x in (-20, 20):
        icon.solid(line((x, 40), (x * 0.6, -20), width=8, end=2), white, 3, edge=0.6)
    gear.sword(icon.at(0, 0, -45, 0.76), 1)


def hammerfall(icon):
    plate(icon, warrior)
    hammer = icon.at(0, -4, 0, 0.86)
    hammer.solid(star(0, 26, 38, 17, 8), fire, 6, edge=0.8)
    hammer.solid(line((26, -44), (2, 8), width=9), gear.wood, 4)
    hammer.solid(turned(box(-29, -4, 29, 28, 6), 25, 0, 12), steel, 9)


def war_cry(icon):
    plate(icon, warrior)
    for radius in (22, 34, 46):
        icon.solid(common(rim(circle(-22, 0, radius + 8), 5), polygon((-22, 0), (60, -50), (60, 50))), white, 2.5, edge=0.8)
    icon.solid(polygon((-44, -9), (-8, -24), (-8, 24), (-44, 9)), gold, 8)


def three_cuts(icon):
    plate(icon, warrior)
    for x in (-24, 0, 24):
        icon.solid(polygon(*curve((x - 16, 42), (x + 16, 6), (x + 12, -42)),
                           *curve((x + 12, -42), (x, 2), (x - 16, 42))[1:-1]), white, 5, edge=1)


def twin_spark(icon):
    plate(icon, mage)
    for x, y, size in ((-15, 13, 32), (20, -18, 26)):
        icon.glow(x, y, size, "9fe0ff", 0.8)
        icon.solid(star(x, y, size, size / 4, 4), ice, 6, edge=0.8)


def ember(icon):
    plate(icon, mage)
    icon.glow(0, 8, 44, "ff9a3f", 0.7)
    flame(icon.at(0, 0, 0, 0.92))


def frostbite(icon):
    plate(icon, mage)
    icon.glow(0, 0, 44, "9fe0ff", 0.5)
    flake(icon.at(0, 0, 0, 1.04))


def falling_fire(icon, x, y, size):
    fallen = icon.at(x, y, 0, size)
    fallen.solid(polygon((30, -52), (18, 0), (0, 24), (-20, 12), (-18, -8)), tone("ff6a2a", "a8202c", "ffb347"), 7, edge=1)
    fallen.solid(circle(-4, 6, 19), fire, 14, edge=0.5)


def rain_of_fire(icon):
    plate(icon, mage)
    for x, y, size in ((-24, -10, 0.66), (24, -6, 0.66), (0, 20, 0.86)):
        falling_fire(icon, x, y, size)


def comet(icon):
    plate(icon, mage)
    icon.glow(-12, 12, 50, "ffd23f", 0.9)
    for width, tones in ((40, red), (26, fire)):
        icon.solid(line((-12, 12), (42, -42), width=width, end=2), tones, 8, edge=0.8)
    icon.solid(star(-12, 12, 33, 17, 7), gold, 9)
    icon.solid(circle(-12, 12, 12), tone("fff0a0", "ffb03f", "ffffff"), 9, edge=0)


def shot(icon, turn):
    plate(icon, archer)
    icon.solid(turned(line((-13, 44), (-13, 4), width=2, end=7), turn), tone("9ff0d4", "3f9a90", "ffffff"), 3, edge=0.5)
    icon.solid(turned(line((13, 44), (13, 4), width=2, end=7), turn), tone("9ff0d4", "3f9a90", "ffffff"), 3, edge=0.5)
    arrow(icon.at(0, 0, turn, 0.8))


def hobbling_shot(icon):
    plate(icon, archer)
    gear.boots(icon.at(-6, 6, 0, 0.82), 1)
    arrow(icon.at(8, 4, 215, 0.78))


def stunning_shot(icon):
    plate(icon, archer)
    arrow(icon.at(-4, 6, 45, 0.86))
    for x, y, size in ((-26, -24, 17), (2, -34, 13), (30, 28, 17)):
        icon.solid(star(x, y, size, size * 0.45), gold, 6, edge=1.4)


def heartseeker(icon):
    plate(icon, archer)
    icon.solid(heart(4, 0, 35), red, 14, gloss=1)
    arrow(icon.at(0, 2, 45, 0.94), 38, gold)


def claw(icon):
    plate(icon, boss)
    for x in (-24, 0, 24):
        outer, inner = curve((x + 14, -42), (x + 12, 6), (x - 16, 42)), curve((x - 16, 42), (x - 4, -4), (x + 14, -42))
        icon.solid(polygon(*outer, *inner[1:-1]), red, 6, edge=1)


def roar(icon):
    plate(icon, boss)
    ahead = polygon((-20, 0), (60, -46), (60, 46))
    for radius in (46, 62):
        icon.solid(common(rim(circle(-20, 0, radius), 7), ahead), white, 4, edge=0.8)
    icon.solid(circle(-18, 0, 30), red, 12)
    icon.flat(polygon((-22, 0), (18, -26), (18, 26)), "2a0f1e", 1)
    for x, y, tip in ((-6, -13, 4), (6, -21, -8), (-6, 13, -4), (6, 21, 8)):
        icon.solid(polygon((x - 5, y - tip / 4), (x + 5, y + tip / 4), (x, y + tip)), white, 3, edge=0.6)
    icon.flat(circle(-22, -16, 4), "ffe9a8", 1)


skills = {
    1001: slash, 1002: backhand, 1003: thrust, 6: whirl, 7: hammerfall, 8: shield_charge, 9: war_cry, 1004: three_cuts,
    2001: spark, 2002: twin_spark, 2003: ember, 18: fireball, 19: frostbite, 20: ring_of_frost, 21: rain_of_fire,
    2004: comet, 3001: quick_shot, 3002: lambda icon: shot(icon, 90), 3003: lambda icon: shot(icon, 0),
    30: piercing_arrow, 31: hobbling_shot, 32: rain_of_arrows, 33: stunning_shot, 3004: heartseeker,
    9001: toughness, 9002: keen_eye, 9101: stampede, 9102: ram, 9201: claw, 9202: roar, 9901: wail}

buffs = {40: well_fed, 201: healing, 202: lambda icon: healing(icon, True), 203: clear_mind, 204: lightning, 301: frozen,
         302: stunned, 303: fresh_courage, 401: battle_cry, 402: lambda icon: battle_cry(icon, True),
         403: double_harvest, 501: guild_feast, 502: patron}

"""What a model is made of: see `__init__.py` for all of them."""
from dataclasses import dataclass, field, replace

from creatures import beasts, flyers, objects, slimes
from creatures.people import people

# The points of the bone table that hang on a figure: {name: (numbers, joint, place)}. The numbers are what the client
# calls them: 1 middle of the head, 2 chest, 3 waist, 4 and 5 left and right hand, 6 and 7 feet, 8 and 9 forefeet, 15 weapon,
# 16 seat of a rider, 18 name above the head, 20 wings, 21 tail, 31 light, 32 left weapon.
person_points = {
    "PointHead": ((1,), "Head", (0, 1.36, 0)), "PointChest": ((2, 31), "Body", (0, 0.9, 0)),
    "PointWaist": ((3,), "Hips", (0, 0.64, 0)), "PointHandLeft": ((4, 32), "GripLeft", (-0.39, 0.5, 0.06)),
    "PointHandRight": ((5,), "GripRight", (0.39, 0.5, 0.06)), "PointWeapon": ((15,), "GripRight", (0.39, 1.1, 0.06)),
    "PointFootLeft": ((6,), "LegLeft", (-0.13, 0.05, 0.05)), "PointFootRight": ((7,), "LegRight", (0.13, 0.05, 0.05)),
    "PointName": ((18,), None, (0, 2.05, 0)), "PointWings": ((20,), "Body", (0, 0.98, -0.2)),
}
beast_points = {
    "PointHead": ((1, 4, 5, 15), "Head", (0, 0.8, 0.8)), "PointChest": ((2, 3, 31), "Body", (0, 0.7, 0.1)),
    "PointTail": ((21,), "Tail", (0, 0.7, -0.75)), "PointName": ((18,), None, (0, 1.6, 0)),
    "PointBack": ((20,), "Body", (0, 1.0, 0)),
    **{f"PointFoot{at}{side}": ((number,), f"Leg{at}{side}", (x, 0.05, z))
       for number, at, side, x, z in ((6, "Back", "Left", -0.2, -0.35), (7, "Back", "Right", 0.2, -0.35),
                                      (8, "Front", "Left", -0.2, 0.3), (9, "Front", "Right", 0.2, 0.3))},
}


def small(joint, middle, top):
    """Of what has no limbs."""
    return {"PointChest": ((1, 2, 3, 4, 5, 31), joint, (0, middle, 0)), "PointName": ((18,), None, (0, top, 0))}


@dataclass
class Family:
    """A skeleton, {joint: (the one above, place)} with parents first, and what most of its members have."""
    joints: dict
    points: dict = field(default_factory=dict)
    capsule: tuple = (0.4, 1.8)  # radius and height


people_size = 1.15  # people are two units tall, with a hat a little more

person = Family(people, person_points, (0.42, 1.75))
in_tall_hat = replace(person, points={**person_points, "PointName": ((18,), None, (0, 2.4, 0))})
beast = Family(beasts.beast, beast_points, (0.5, 1.3))
cart = Family(objects.cart_bones, beast_points, (0.8, 1.9))
dragon = Family(flyers.dragon, beast_points, (0.5, 1.6))
flyer = Family(flyers.flyer, small("Body", 0.05, 0.75), (0.45, 1.7))
drop = Family(slimes.drop, small("Top", 0.4, 1.0), (0.45, 0.8))
plant = Family(objects.plant, small("Top", 0.5, 1.2), (0.5, 1.0))
pole = Family(objects.pole, small("Pole", 1.4, 3.0), (0.4, 2.8))


@dataclass
class Model:
    """`clips` are sets of `__init__.py`; of equal clips the last one counts. What is worn plays those of its wearer."""
    name: str
    make: callable
    family: Family
    clips: tuple
    size: float = 1.0
    at: tuple = (0, 0, 0)
    seat: tuple = None  # where a rider sits
    is_worn: bool = False

    @property
    def points(self):
        if self.is_worn:
            return {}
        if not self.seat:
            return self.family.points
        over_rider = (0, self.seat[1] + 1.5 / self.size, 0)
        return {**self.family.points, "PointSeat": ((12, 13, 14, 16), "Body", self.seat),
                "PointName": ((18,), None, over_rider)}

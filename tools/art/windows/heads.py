"""Heads of those who fight, as the client names them in their atlas: players by their class, and any monster."""
from drawing.canvas import Canvas, down, glow, rgb
from drawing.shapes import arc, both, curve, ellipse, grown, mirrored, polygon
from windows import login

size = 96


def monster(cut):
    horns = mirrored(polygon(*curve((32, 40), (8, 32), (17, 11)), *curve((17, 11), (21, 24), (43, 27))), 48)
    face = both(ellipse(48, 45, 21, 20), ellipse(48, 63, 15, 13))
    eyes = mirrored(polygon((29, 40), (44, 48), (41, 52), (32, 49)), 48)
    teeth = mirrored(both(polygon((36, 64), (41, 64), (38.5, 73)), polygon((43, 65), (47.5, 65), (45.5, 72))), 48)
    cut(grown(horns, 1.3), rgb("1a0e12"))
    cut(horns, down(rgb("f3e7d0"), rgb("8f7a5c"), 11, 43))
    cut(grown(face, 1.3), rgb("1a0e12"))
    cut(face, down(rgb("7d6a7c"), rgb("3a2a3c"), 27, 75))
    cut(eyes, glow(rgb("fff2a0"), rgb("ff7a20"), 37, 47, 9))
    cut(arc(48, 56, 12, 30, 150, 3.2), rgb("1a0e12"))
    cut(teeth, rgb("f3e7d0"))


pictures = {f"{job}01": login.portrait(*look) for job, look in enumerate(login.faces.values(), 1)}
pictures["Monster"] = login.portrait(monster, rgb("a04038"), rgb("2a1820"))


def save(folder):
    for name, paint in pictures.items():
        canvas = Canvas(size, size, 2)
        paint(canvas)
        canvas.save(folder / (name + ".png"))

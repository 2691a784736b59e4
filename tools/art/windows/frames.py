"""Frames, buttons and controls: sliced pictures with their borders (left, right, top, bottom) in the file name."""
import numpy as np

from drawing.canvas import blend, down, glow, rgb
from drawing.shapes import box, circle, common, grown, line, polygon, rim, turned, without
from windows.style import *

white = rgb("ffffff")


def diamond(cx, cy, size):
    return polygon((cx, cy - size), (cx + size, cy), (cx, cy + size), (cx - size, cy))


def window(c):
    """The frame of a window, with a soft shadow around it and a small ornament in each corner."""
    size, edge = 96, 14
    outer = box(edge, edge, size - edge, size - edge, 10)
    c.draw(grown(box(edge, edge + 4, size - edge, size - edge + 4, 10), -3), shadow, 0.62, soft=10)
    c.draw(outer, down(panel_top, panel_bottom, edge, size - edge))
    c.draw(rim(outer, 1.5), shadow, 0.9)
    c.draw(rim(outer, 1.25, 1.5), trim, 0.85)
    inner = box(edge + 6, edge + 6, size - edge - 6, size - edge - 6, 5)
    c.draw(rim(inner, 0.75), trim, 0.28)
    for x in (edge + 6.4, size - edge - 6.4):
        for y in (edge + 6.4, size - edge - 6.4):
            c.draw(diamond(x, y, 5.2), down(panel_top, panel_bottom, edge, size - edge))
            c.draw(diamond(x, y, 3.2), down(amber_light, amber, y - 3, y + 3))


def panel(c):
    shape = box(1, 1, 39, 39, 7)
    c.draw(shape, down(rgb("3b2f31"), rgb("2c2226"), 1, 39), 0.94)
    c.draw(rim(shape, 1), trim, 0.34)


def group(c):
    """A calm part of a window, without a border of its own."""
    shape = box(0.5, 0.5, 31.5, 31.5, 7)
    c.draw(shape, shadow, 0.34)
    c.draw(rim(shape, 0.75), trim, 0.13)


def field(c):
    shape = box(1, 1, 31, 31, 6)
    c.draw(shape, down(field_top, field_bottom, 1, 31))
    c.draw(rim(shape, 1), trim, 0.42)
    c.draw(common(shape, box(3, 1.8, 29, 3.2, 0.7)), shadow, 0.5, soft=0.8)


def field_on(c):
    field(c)
    c.draw(rim(box(1, 1, 31, 31, 6), 1.25), amber_light, 0.9)


def row(c, width=32, height=32):
    shape = box(1, 1, width - 1, height - 1, 6)
    c.draw(shape, down(rgb("493a39"), rgb("3a2d2f"), 1, height - 1))
    c.draw(rim(shape, 1), trim, 0.26)


def row_on(c, width=32, height=32):
    shape = box(1, 1, width - 1, height - 1, 6)
    c.draw(shape, down(rgb("6e4a2c"), rgb("523521"), 1, height - 1))
    c.draw(rim(shape, 1.25), amber_light, 0.9)


def tooltip(c):
    shape = box(8, 8, 40, 40, 7)
    c.draw(grown(box(8, 10, 40, 42, 7), -2), shadow, 0.6, soft=6)
    c.draw(shape, down(rgb("2a2023"), rgb("1c1518"), 8, 40), 0.98)
    c.draw(rim(shape, 1.1), trim, 0.75)


def button_shape():
    return box(3, 2, 45, 42, 8)


def button(c, top, middle, bottom, edge, light, pressed=False):
    shape = button_shape()
    c.draw(grown(box(3, 4, 45, 44, 8), -1), shadow, 0.55, soft=2.5)
    c.draw(shape, down(middle if pressed else top, bottom, 2, 42))
    if not pressed:
        c.draw(common(grown(shape, -2), box(0, 0, 48, 20, 0)), down(white, rgb("ffffff", 0), 2, 21), light)
    c.draw(rim(shape, 1.25), edge, 0.95)
    c.draw(rim(shape, 1, 1.25), white, 0.07 if pressed else 0.2)


def button_gold(c):
    button(c, rgb("f2b352"), rgb("c98232"), rgb("b96c28"), rgb("ffe0a3"), 0.2)


def button_gold_pressed(c):
    button(c, rgb("b8742c"), rgb("a5652a"), rgb("b36e2b"), rgb("e8bb73"), 0, pressed=True)


def button_dark(c):
    button(c, rgb("5d4a48"), rgb("483839"), rgb("3c2e31"), trim, 0.08)


def button_dark_pressed(c):
    button(c, rgb("33272a"), rgb("33272a"), rgb("3d2f32"), rgb("b39c76"), 0, pressed=True)


def button_off(c):
    button(c, rgb("433a3b"), rgb("3a3233"), rgb("332c2e"), rgb("7d7264"), 0, pressed=True)


def round_button(c):
    shape = circle(22, 21, 18)
    c.draw(circle(22, 23, 18), shadow, 0.55, soft=2.5)
    c.draw(shape, down(rgb("5d4a48"), rgb("34282b"), 3, 39))
    c.draw(rim(shape, 1.3), trim, 0.95)


def tab(c):
    shape = box(1, 1, 39, 39, 7)
    c.draw(shape, shadow, 0.22)


def tab_on(c):
    shape = box(1, 1, 39, 39, 7)
    c.draw(shape, lambda x, y: (*amber[:3], 0.34 - 0.2 * x / 40))
    c.draw(rim(shape, 1), amber_light, 0.55)
    c.draw(box(1, 9, 4, 31, 1.5), down(amber_light, amber, 9, 31))


def divider(c):
    """A line that fades to both sides of a small diamond."""
    def fading(x, y):
        return (*trim[:3], np.maximum(0, 1 - abs(x - 120) / 118) ** 0.8)

    c.draw(without(box(0, 5.5, 240, 6.5, 0), box(112, 0, 128, 12, 0)), fading, 0.75)
    c.draw(diamond(120, 6, 4.4), down(amber_light, amber, 2, 10))
    for x in (110, 130):
        c.draw(diamond(x, 6, 1.8), trim, 0.8)


def slot(c):
    shape = box(1, 1, 55, 55, 7)
    c.draw(shape, down(rgb("1a1314"), rgb("30262a"), 1, 55))
    c.draw(common(shape, circle(28, 28, 27)), glow(rgb("5b4a48", 0.55), rgb("5b4a48", 0), 28, 28, 27))
    c.draw(rim(shape, 1.1), trim, 0.4)


def slot_rim(c):
    """White, for the colour of a rarity."""
    shape = box(1, 1, 55, 55, 7)
    c.draw(rim(shape, 9), lambda x, y: (1, 1, 1, np.maximum(0, 1 + shape(x, y) / 9) ** 2 * 0.5))
    c.draw(rim(shape, 1.8), white)


def check_box(c):
    shape = box(2, 2, 28, 28, 6)
    c.draw(shape, down(field_top, field_bottom, 2, 28))
    c.draw(rim(shape, 1.3), trim, 0.8)


def check_mark(c):
    mark = line((8, 15.5), (13, 20.5), (23, 9.5), width=3.6)
    c.draw(mark, shadow, 0.5, soft=1.6)
    c.draw(mark, down(amber_light, amber, 8, 22))


def radio(c):
    shape = circle(15, 15, 13)
    c.draw(shape, down(field_top, field_bottom, 2, 28))
    c.draw(rim(shape, 1.3), trim, 0.8)


def radio_mark(c):
    c.draw(circle(15, 15, 9), amber, 0.35, soft=3)
    c.draw(circle(15, 15, 6.2), down(amber_light, amber, 9, 21))


def switch(c):
    shape = box(2, 2, 54, 30, 14)
    c.draw(shape, down(field_top, field_bottom, 2, 30))
    c.draw(rim(shape, 1.3), trim, 0.7)
    knob(c, 16, 16, 11)


def switch_on(c):
    shape = box(2, 2, 54, 30, 14)
    c.draw(shape, down(rgb("b36e2b"), rgb("dd9a3f"), 2, 30))
    c.draw(rim(shape, 1.3), amber_light)
    knob(c, 40, 16, 11)


def knob(c, x, y, radius):
    c.draw(circle(x, y + 1.5, radius), shadow, 0.6, soft=2)
    c.draw(circle(x, y, radius), down(rgb("fff4de"), rgb("c9ad80"), y - radius, y + radius))
    c.draw(rim(circle(x, y, radius), 1), rgb("7d5a33"), 0.7)


def thumb(c):
    knob(c, 16, 15, 12)
    c.draw(diamond(16, 15, 4.2), amber_dark, 0.85)


def stick(c):
    """What a thumb moves a figure with."""
    shape = circle(56, 56, 54)
    c.draw(shape, glow(rgb("17110f", 0.75), rgb("3a2d2f", 0.75), 56, 56, 54))
    c.draw(rim(shape, 1.4), trim, 0.75)
    c.draw(rim(shape, 0.8, 5), trim, 0.3)
    for x, y in ((0, -1), (1, 0), (0, 1), (-1, 0)):
        cx, cy = 56 + 43 * x, 56 + 43 * y
        c.draw(polygon((cx + 4 * x, cy + 4 * y), (cx - 5 * y - 2 * x, cy + 5 * x - 2 * y),
                       (cx + 5 * y - 2 * x, cy - 5 * x - 2 * y)), trim, 0.7)


def stick_knob(c):
    knob(c, 27, 26, 22)
    c.draw(rim(circle(27, 26, 22), 1, 5), rgb("7d5a33"), 0.35)
    c.draw(diamond(27, 26, 6), amber_dark, 0.85)


def groove(c):
    shape = box(1, 1, 31, 15, 7)
    c.draw(shape, down(field_top, field_bottom, 1, 15))
    c.draw(rim(shape, 1), trim, 0.5)


def fill(c):
    """White with light and shade, for bars of any colour."""
    shape = box(2, 2, 30, 14, 6)
    c.draw(shape, down(rgb("ffffff"), rgb("b0a8a4"), 2, 14))
    c.draw(common(shape, box(6, 3.5, 26, 6, 1.2)), white, 0.6, soft=0.6)


def layer(color):
    """Of a boss's hit points."""
    def draw(c):
        shape = box(2, 2, 30, 14, 6)
        c.draw(shape, down(rgb(color), blend(rgb(color), rgb("1c0d08"), 0.35), 2, 14))
        c.draw(common(shape, box(6, 3.5, 26, 6, 1.2)), white, 0.45, soft=0.6)
    return draw


def scroll_groove(c):
    c.draw(box(1, 1, 9, 31, 4), shadow, 0.5)


def scroll_thumb(c):
    shape = box(1, 1, 9, 31, 4)
    c.draw(shape, lambda x, y: blend(trim, rgb("9c8158"), (x - 1) / 8))


def plain(c):
    c.draw(box(-9, -9, 17, 17), white)


def light(c):
    c.draw(circle(32, 32, 32), lambda x, y: (1, 1, 1, np.maximum(0, 1 - np.hypot(x - 32, y - 32) / 32) ** 2))


def rays(c):
    """White, for what has just been found."""
    for turn in range(0, 360, 30):
        wide = 5 if turn % 60 else 8
        ray = polygon((64, 64), (64 - wide, 4), (64 + wide, 4))
        c.draw(turned(ray, turn, 64, 64),
               lambda x, y: (1, 1, 1, 0.6 * np.maximum(0, 1 - np.hypot(x - 64, y - 64) / 60)))


def fade(c):
    """White above, nothing below: for soft edges."""
    c.draw(box(-9, -9, 17, 99), lambda x, y: (1, 1, 1, 1 - y / 64))


def banner(c):
    """What a title stands on: amber light that fades to both sides."""
    c.draw(box(0, 0, 200, 40), lambda x, y: (*amber[:3], 0.36 * np.maximum(0, 1 - abs(x - 100) / 100) ** 1.4
                                            * np.maximum(0, 1 - abs(y - 20) / 20) ** 0.7))


# Name, width and height, borders, and what draws it.
pictures = [
    ("window", 96, 96, (36, 36, 36, 36), window),
    ("panel", 40, 40, (10, 10, 10, 10), panel),
    ("group", 32, 32, (10, 10, 10, 10), group),
    ("field", 32, 32, (9, 9, 9, 9), field),
    ("row", 32, 32, (9, 9, 9, 9), row),
    ("row_on", 32, 32, (9, 9, 9, 9), row_on),
    ("bg1", 32, 32, (9, 9, 9, 9), row_on),  # the names that pop-up lists look for
    ("bg2", 32, 32, (9, 9, 9, 9), row),
    ("selected_button", 32, 32, (9, 9, 9, 9), row_on),  # those of the character window's pages and filters
    ("no_select", 32, 32, (9, 9, 9, 9), row),
    ("TitleSelec", 168, 64, None, lambda c: row_on(c, 168, 64)),  # those of the settings' pages, which take this size
    ("TitleNormal", 168, 64, None, lambda c: row(c, 168, 64)),
    ("ContentBar-choosen", 32, 32, (9, 9, 9, 9), row_on),  # those of a guild's positions
    ("ContentBar", 32, 32, (9, 9, 9, 9), row),
    ("common_btn_normal", 32, 32, (9, 9, 9, 9), row_on),
    ("common_btn_gray", 32, 32, (9, 9, 9, 9), row),
    ("popitem-normal", 32, 32, (9, 9, 9, 9), field),  # rows of the side panel
    ("popitem-highlight", 32, 32, (9, 9, 9, 9), field_on),
    ("role_di1", 32, 32, (9, 9, 9, 9), row),  # below its attributes, in turn
    ("role_di2", 32, 32, (9, 9, 9, 9), field),
    ("tooltip", 48, 48, (18, 18, 18, 18), tooltip),
    ("button_gold", 48, 48, (14, 14, 14, 18), button_gold),
    ("button_gold_pressed", 48, 48, (14, 14, 14, 18), button_gold_pressed),
    ("button_dark", 48, 48, (14, 14, 14, 18), button_dark),
    ("button_dark_pressed", 48, 48, (14, 14, 14, 18), button_dark_pressed),
    ("button_off", 48, 48, (14, 14, 14, 18), button_off),
    ("green-btn-1", 48, 48, (14, 14, 14, 18), button_gold),  # the names that goals look for
    ("gray_btn_4", 48, 48, (14, 14, 14, 18), button_off),
    ("button4", 48, 48, (14, 14, 14, 18), button_gold),  # of the wardrobe
    ("button3_gray", 48, 48, (14, 14, 14, 18), button_off),
    ("button_round", 44, 44, None, round_button),
    ("tab", 40, 40, (10, 10, 10, 10), tab),
    ("tab_on", 40, 40, (10, 10, 10, 10), tab_on),
    ("divider", 240, 12, None, divider),
    ("slot", 56, 56, (10, 10, 10, 10), slot),
    ("slot_rim", 56, 56, (12, 12, 12, 12), slot_rim),
    ("check_box", 30, 30, None, check_box),
    ("check_mark", 30, 30, None, check_mark),
    ("radio", 30, 30, None, radio),
    ("radio_mark", 30, 30, None, radio_mark),
    ("yema-1", 30, 30, None, radio_mark),  # marks of pages, the first one of the page that is seen
    ("yema-2", 30, 30, None, radio),
    ("switch", 56, 32, None, switch),
    ("switch_on", 56, 32, None, switch_on),
    ("thumb", 32, 32, None, thumb),
    ("stick", 112, 112, None, stick),
    ("stick_knob", 54, 54, None, stick_knob),
    ("groove", 32, 16, (8, 8, 7, 7), groove),
    ("fill", 32, 16, (8, 8, 7, 7), fill),
    ("scroll_groove", 10, 32, (4, 4, 6, 6), scroll_groove),
    ("scroll_thumb", 10, 32, (4, 4, 6, 6), scroll_thumb),
    ("plain", 8, 8, None, plain),
    ("light", 64, 64, None, light),
    ("fade", 8, 64, None, fade),
    ("rays", 128, 128, None, rays),
    ("banner", 200, 40, None, banner),
]
pictures += [(f"bossblood{i}", 32, 16, (8, 8, 7, 7), layer(color)) for i, color in enumerate((
    "e2574a", "e8963a", "6fae4a", "4a8fd8", "a566d0"))]

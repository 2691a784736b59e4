#!/usr/bin/env python3
"""Puts icons side by side in slots, with names from the tables: `sheet.py FILE item`."""
import argparse
import pathlib

from PIL import Image, ImageDraw, ImageFont

content = pathlib.Path(__file__).resolve().parents[2] / "content"
pictures = {path.stem: path for path in content.glob("uiatlas/uiatlas_1[01]0[13]/*.png")}
rarity = ["#f0e6dc", "#46a0ff", "#d060f0", "#ff9d00"]


def rows(path, icon_column):
    """Icon, name and quality of each row."""
    lines = [line.rstrip("\n").split("\t") for line in open(path, encoding="utf-8") if line.strip() and line[0] != "#"]
    head = [column.split(" ")[0] for column in lines[0]]
    icon, quality = head.index(icon_column), head.index("QualityLevel") if "QualityLevel" in head else None
    return [(line[icon], line[1], int(line[quality] or 0) if quality else 0) for line in lines[1:]]


def slot(picture, size, quality):
    side = size * 3
    tile = Image.new("RGBA", (side, side))
    pen = ImageDraw.Draw(tile)
    pen.rounded_rectangle((0, 0, side - 1, side - 1), side // 8, "#251c1f", rarity[quality], max(4, side // 28))
    tile = tile.resize((size, size), Image.LANCZOS)
    inner = round(size * 0.9)
    tile.alpha_composite(picture.resize((inner, inner), Image.LANCZOS), ((size - inner) // 2,) * 2)
    return tile


def sheet(size, columns, words):
    entries = [entry for table, column in (("XCfgItem", "IconID"), ("SkillBase", "IconID"), ("XCfgBuff", "Icon"))
               for entry in rows(content / "tables" / f"{table}.tsv", column)
               if not words or any(word in entry[0] for word in words)]
    font = ImageFont.truetype("DejaVuSans.ttf", 11)
    wide, high = max(size + 12, 96), size + 34
    page = Image.new("RGBA", (wide * columns + 8, high * -(-len(entries) // columns) + 8), "#2d2326")
    pen = ImageDraw.Draw(page)
    for i, (icon, name, quality) in enumerate(entries):
        x, y = 4 + i % columns * wide, 6 + i // columns * high
        page.alpha_composite(slot(Image.open(pictures[icon]), size, quality), (x + (wide - size) // 2, y))
        lines = [""]
        for word in name.split():
            if pen.textlength(lines[-1] + " " + word, font) > wide - 4:
                lines.append("")
            lines[-1] = (lines[-1] + " " + word).strip()
        for k, text in enumerate(lines[:2]):
            pen.text((x + wide / 2, y + size + 8 + 12 * k), text, "#d8c9b4", font, "mm")
    return page


if __name__ == "__main__":
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument("file", type=pathlib.Path)
    parser.add_argument("words", nargs="*", help="shows only what has one of them in its name")
    parser.add_argument("--size", type=int, default=76)
    parser.add_argument("--columns", type=int, default=15)
    options = parser.parse_args()
    page = sheet(options.size, options.columns, options.words)
    page = page.convert("RGB")
    page.quantize(palette=page.quantize(256)).save(options.file, optimize=True)

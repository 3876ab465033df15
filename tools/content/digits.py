"""Draws the digits that float over hit and healed units (texts/damage), one shape for all kinds.

Pictures 0 to 9 are plain blows, 10 to 19 critical ones, 20 to 29 blows to the player's side, 30 to 39 healing.
Run it from anywhere: python3 tools/content/digits.py
"""
from layout import ASSETS

# The middle line of each digit, 40 high, and its width.
DIGITS = [
    ("M11 0C3 0 0 8 0 20C0 32 3 40 11 40C19 40 22 32 22 20C22 8 19 0 11 0Z", 22),
    ("M0 7.5L10 0V40", 10),
    ("M1 9C2 3 6 0 11 0C17 0 21 4 21 10C21 19 6 28 1 40H22", 22),
    ("M1 5C4 1.5 7 0 11 0C17 0 20 4 20 9.5C20 15 16 18.5 9 18.5C17 18.5 22 22 22 29C22 36 17 40 11 40"
     "C6 40 2 38 0 34", 22),
    ("M18 40V0L0 28H24", 24),
    ("M20 0H3L2 17C5 15.5 8 15 11 15C18 15 22 20 22 27C22 35 17 40 10 40C6 40 2 38.5 0 35.5", 22),
    ("M18 0C8 4 0 14 0 27C0 35 4 40 11 40C18 40 22 35 22 28C22 21 18 16.5 11.5 16.5C6 16.5 1.5 20 0 27", 22),
    ("M0 0H21C14 12 9 25 7 40", 21),
    ("M11 18C5 18 2 14 2 9C2 4 5 0 11 0C17 0 20 4 20 9C20 14 17 18 11 18C4 18 0 23 0 29C0 35 4 40 11 40"
     "C18 40 22 35 22 29C22 23 18 18 11 18Z", 22),
    ("M4 40C14 36 22 26 22 13C22 5 18 0 11 0C4 0 0 5 0 12C0 19 4 23.5 10.5 23.5C16 23.5 20.5 20 22 13", 22),
]
KINDS = [("#ffd9a0", "#fff8e6"), ("#f08a1c", "#ffd84a"), ("#c93646", "#ff7a63"), ("#2fa65a", "#8ef08a")]
OUTLINE = "#2b1d3a"


def picture(line, width, shade, light):
    layers = [(OUTLINE, 22, "11 11"), (shade, 14, "11 11"), (light, 9, "10.2 9.6")]
    strokes = "".join(
        f'  <path transform="translate({place})" d="{line}" fill="none" stroke="{colour}" stroke-width="{thick}"'
        ' stroke-linejoin="round" stroke-linecap="round"/>\n' for colour, thick, place in layers)
    size = f'width="{width + 22}" height="62" viewBox="0 0 {width + 22} 62"'
    return f'<svg xmlns="http://www.w3.org/2000/svg" {size}>\n{strokes}</svg>\n'


folder = ASSETS / "texts" / "damage"
folder.mkdir(parents=True, exist_ok=True)
for kind, colours in enumerate(KINDS):
    for digit, (line, width) in enumerate(DIGITS):
        (folder / f"{kind * 10 + digit}.svg").write_text(picture(line, width, *colours))

"""Makes Datas/Pathfinding/Pathfinding_0: open ground over the whole field, for every background without walls.

Run it from anywhere: python3 tools/content/paths.py
"""
from layout import write

GROUND = 1
WIDTH, HEIGHT, CELL = 53, 5, 0.5
LEFT, BOTTOM = -13, -3.25  # the centre of the first cell

right, top = LEFT + CELL * (WIDTH - 1), BOTTOM + CELL * (HEIGHT - 1)
middle = (BOTTOM + top) / 2


def point(x, y):
    return {"x": x, "y": y, "z": 0}


write("Datas/Pathfinding/Pathfinding_0", "Open ground. Made by tools/content/paths.py.", {
    "width": WIDTH,
    "height": HEIGHT,
    "cellSize": CELL,
    "originPosition": point(LEFT, BOTTOM),
    "listNode": [{"x": x, "y": y, "typeNode": GROUND} for x in range(WIDTH) for y in range(HEIGHT)],
    "leftFindding": point(LEFT, middle),
    "rightFindding": point(right, middle),
    "topFindding": point(0, top),
    "bottFindding": point(0, BOTTOM),
    "listAreaPathfinding": [
        {"id": 1, "typeArea": GROUND, "arrIdAreaPathfindingNear": [],
         "arrIndexGird": list(range(WIDTH * HEIGHT))}
    ],
    "arrGirdMap": [
        {"x": x, "y": y, "index": x + y * WIDTH, "typeNode": GROUND, "idArea": 1}
        for y in range(HEIGHT) for x in range(WIDTH)
    ],
})

"""Writes authored JSON the way a person would: what fits on a line stays on it, the rest opens up."""
import json
import re
from pathlib import Path

ASSETS = Path(__file__).resolve().parents[2] / "assets"
WIDTH = 110


def one_line(value):
    if isinstance(value, dict):
        return "{" + ", ".join(f"{json.dumps(k)}: {one_line(v)}" for k, v in value.items()) + "}"
    if isinstance(value, list):
        return "[" + ", ".join(map(one_line, value)) + "]"
    if isinstance(value, float) and value == int(value):
        value = int(value)
    return json.dumps(value, ensure_ascii=False)


def lay_out(value, indent="", used=0):
    """The text of a value that begins `used` columns after its indent."""
    flat = one_line(value)
    if len(indent) + used + len(flat) <= WIDTH or not isinstance(value, (dict, list)) or not value:
        return flat
    inner = indent + "    "
    if isinstance(value, dict):
        parts = [f"{json.dumps(k)}: " + lay_out(v, inner, len(k) + 5) for k, v in value.items()]
    else:
        parts = [lay_out(v, inner, 1) for v in value]
    opening, closing = ("{", "}") if isinstance(value, dict) else ("[", "]")
    lines, line = [], ""
    for part in parts:  # short members share a line
        if line and "\n" not in line + part and len(inner + line + part) + 3 <= WIDTH:
            line += ", " + part
        else:
            if line:
                lines.append(line)
            line = part
    lines.append(line)
    return opening + "\n" + ",\n".join(inner + text for text in lines) + "\n" + indent + closing


def write(path, comment, value):
    file = ASSETS / (path + ".json")
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(f"// {comment}\n{lay_out(value)}\n", encoding="utf8")


def read(path):
    """An authored file; comments go, texts stay."""
    text = (ASSETS / (path + ".json")).read_text(encoding="utf8")
    return json.loads(re.sub(r'("(?:[^"\\]|\\.)*")|//[^\n]*', lambda match: match[1] or "", text))

"""Rewrites JSON files so that whatever fits on a line of 120 columns stands on one."""
import json
import sys

WIDTH = 120


class Number(str):
    """A number as it was written."""


def flat(value):
    if isinstance(value, dict):
        return "{" + ", ".join(f"{flat(key)}: {flat(item)}" for key, item in value.items()) + "}"
    if isinstance(value, list):
        return "[" + ", ".join(map(flat, value)) + "]"
    return value if isinstance(value, Number) else json.dumps(value, ensure_ascii=False)


def is_plain(value):
    """No tree of its own: such neighbours share their lines."""
    return all(map(is_plain, value)) if isinstance(value, list) else not isinstance(value, dict)


def wrapped(value, indent="", used=0):
    line = flat(value)
    if not value or not isinstance(value, (dict, list)) or len(indent) + used + len(line) < WIDTH:
        return line
    inner = indent + "  "
    items = [(flat(key) + ": ", item) for key, item in value.items()] if isinstance(value, dict) else [("", v) for v in value]
    lines, shares = [], False
    for label, item in items:
        text = label + wrapped(item, inner, len(label))
        plain = is_plain(item) and "\n" not in text
        if shares and plain and len(lines[-1]) + len(text) + 3 <= WIDTH:
            lines[-1] += ", " + text
        else:
            lines.append(inner + text)
        shares = plain
    return line[0] + "\n" + ",\n".join(lines) + "\n" + indent + line[-1]


for path in sys.argv[1:]:
    with open(path, encoding="utf-8") as file:
        before = file.read()
    after = wrapped(json.loads(before, parse_float=Number)) + "\n"
    if after != before:
        with open(path, "w", encoding="utf-8") as file:
            file.write(after)

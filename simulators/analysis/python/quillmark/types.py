class Point:
    def __init__(self, x=0, y=0, z=0):
        self.x = x
        self.y = y
        self.z = z

    def __add__(self, other):
        return Point(self.x + other.x, self.y + other.y, self.z + other.z)

    def __sub__(self, other):
        return Point(self.x - other.x, self.y - other.y, self.z - other.z)

    def __mul__(self, factor):
        return Point(self.x * factor, self.y * factor, self.z * factor)

    def __eq__(self, other):
        return isinstance(other, Point) and self.to_json() == other.to_json()

    def __repr__(self):
        return f"Point(x={self.x}, y={self.y}, z={self.z})"

    def to_json(self):
        return {"x": self.x, "y": self.y, "z": self.z}


class Location:
    """A point in or above a well, measured from its top, centre, bottom or liquid surface."""

    def __init__(self, well, origin, offset):
        self.labware = well
        self.origin = origin
        self.point = offset

    def move(self, point):
        return Location(self.labware, self.origin, self.point + point)

    def to_json(self):
        return {"origin": self.origin, "offset": self.point.to_json()}

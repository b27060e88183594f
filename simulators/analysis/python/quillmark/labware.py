"""Places on the deck, and the labware that stands on them."""

from .robot import describe_labware, run
from .types import Location, Point

OFF_DECK = "offDeck"


class Place:
    """What labware can be loaded or moved onto. `location` says so to the robot."""

    location = None

    def load_labware(self, load_name, label=None, namespace=None, version=None, lid=None,
                     lid_namespace=None, lid_version=None, adapter=None):
        place = self if adapter is None else self.load_adapter(adapter)
        labware = place._load("loadLabware", loadName=load_name, namespace=namespace, version=version,
                              displayName=label)
        if lid is not None:
            labware.lid = labware.load_lid(lid, lid_namespace, lid_version)
        return labware

    def load_labware_from_definition(self, labware_def, label=None):
        return self._load("loadLabware", displayName=label, definition=labware_def)

    def load_adapter(self, load_name, namespace=None, version=None):
        return self._load("loadLabware", loadName=load_name, namespace=namespace, version=version)

    def load_adapter_from_definition(self, adapter_def):
        return self._load("loadLabware", definition=adapter_def)

    def load_lid(self, load_name, namespace=None, version=None):
        return self._load("loadLid", loadName=load_name, namespace=namespace, version=version)

    def load_lid_stack(self, load_name, quantity, namespace=None, version=None):
        result = run("loadLidStack", location=self.location, loadName=load_name, quantity=quantity,
                     namespace=namespace, version=version)
        stack = top = Labware(result["stackLabwareId"], self)
        for lid_id in result["labwareIds"]:
            top = Labware(lid_id, top)
        stack.lid = top
        return stack

    def _load(self, command, **params):
        result = run(command, location=self.location, **params)
        return Labware(result["labwareId"], self, params.get("displayName"))


class DeckPlace(Place):
    """A slot by name or number, or off the deck."""

    def __init__(self, place):
        self.location = OFF_DECK if place == OFF_DECK else {"slotName": str(place).upper()}


class Trash(Place):
    """A trash bin or the waste chute. The chute has an opening for each kind of pipette."""

    def __init__(self, areas_by_channels, gripper_area):
        self._areas = areas_by_channels
        self.location = {"addressableAreaName": gripper_area}

    def area_for(self, channels):
        return self._areas[channels]


class ManifoldDock(Place):
    location = {"addressableAreaName": "vacuumModuleV1DockA4"}


def as_place(place):
    return place if isinstance(place, Place) else DeckPlace(place)


class Labware(Place):
    def __init__(self, labware_id, place, label=None):
        definition = describe_labware(labware_id)
        self.parent = place
        self.lid = None
        self.location = {"labwareId": labware_id}
        self.id = labware_id
        self.uri = f"{definition['namespace']}/{definition['parameters']['loadName']}/{definition['version']}"
        self.load_name = definition["parameters"]["loadName"]
        self.name = label or definition["metadata"]["displayName"]
        self.is_tiprack = definition["parameters"]["isTiprack"]
        self._columns = [
            [Well(self, name, definition["wells"][name]) for name in names] for names in definition["ordering"]
        ]
        self._wells = {well.well_name: well for well in self.wells()}

    def __getitem__(self, name):
        if name not in self._wells:
            raise KeyError(f"{self.name} has no well {name}")
        return self._wells[name]

    def __repr__(self):
        return self.name

    def wells(self):
        return [well for column in self._columns for well in column]

    def columns(self):
        return [list(column) for column in self._columns]

    def rows(self):
        count = max([len(column) for column in self._columns], default=0)
        return [[column[row] for column in self._columns if row < len(column)] for row in range(count)]

    def wells_by_name(self):
        return self._wells

    def columns_by_name(self):
        return {str(index + 1): column for index, column in enumerate(self.columns())}

    def rows_by_name(self):
        return {row[0].well_name.rstrip("0123456789"): row for row in self.rows()}

    def set_offset(self, x, y, z):
        """Changes where the robot goes, not what it does."""

    def load_liquid(self, wells, volume, liquid):
        self._load_liquid([(well, volume) for well in wells], liquid.id)

    def load_liquid_by_well(self, volumes, liquid):
        self._load_liquid(volumes.items(), liquid.id)

    def load_empty(self, wells):
        self._load_liquid([(well, 0) for well in wells], "EMPTY")

    def _load_liquid(self, volumes, liquid_id):
        by_name = {getattr(well, "well_name", well): volume for well, volume in volumes}
        run("loadLiquid", labwareId=self.id, liquidId=liquid_id, volumeByWell=by_name)

    def reset(self):
        for well in self.wells():
            well.has_tip = self.is_tiprack

    def first_wells(self, channels):
        """Where the first nozzle goes so that together the nozzles reach every well."""
        columns = self._columns if channels < 96 else self._columns[:-(-len(self._columns) // 12)]
        return [well for column in columns for well in column[:-(-len(column) // 8)]]


class Well:
    def __init__(self, labware, name, shape):
        self.parent = labware
        self.well_name = name
        self.max_volume = shape["totalLiquidVolume"]
        self.depth = shape["depth"]
        self.diameter = shape.get("diameter")
        self.length = shape.get("xDimension")
        self.width = shape.get("yDimension")
        self.has_tip = labware.is_tiprack

    def __repr__(self):
        return f"{self.well_name} of {self.parent}"

    def top(self, z=0):
        return Location(self, "top", Point(z=z))

    def center(self):
        return Location(self, "center", Point())

    def bottom(self, z=0):
        return Location(self, "bottom", Point(z=z))

    def meniscus(self, z=0):
        return Location(self, "meniscus", Point(z=z))

    def load_liquid(self, liquid, volume):
        self.parent.load_liquid([self], volume, liquid)

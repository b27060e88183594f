"""What a protocol gets to work with: the deck, its parameters, and the robot's simple commands."""

import csv
import io

from .instrument import InstrumentContext
from .labware import OFF_DECK, Labware, Trash, as_place
from .modules import MODULES
from .robot import (
    ParameterValueRequired,
    declare_liquid,
    find_liquid_class,
    load_trash_bin,
    load_waste_chute,
    run,
)

ALL = "ALL"
COLUMN = "COLUMN"
PARTIAL_COLUMN = "PARTIAL_COLUMN"
QUADRANT = "QUADRANT"
ROW = "ROW"
SINGLE = "SINGLE"

WASTE_CHUTE_AREAS = {1: "1ChannelWasteChute", 8: "8ChannelWasteChute", 96: "96ChannelWasteChute"}


class ProtocolContext:
    def __init__(self, params, fixed_trash):
        self.params = params
        self._trashes = []
        if fixed_trash:
            self._add_trash(fixed_trash)

    @property
    def fixed_trash(self):
        return self._get_trash()

    def is_simulating(self):
        return True

    # What is on the deck

    def load_labware(self, load_name, location, *details, **named_details):
        return as_place(location).load_labware(load_name, *details, **named_details)

    def load_labware_from_definition(self, labware_def, location, label=None):
        return as_place(location).load_labware_from_definition(labware_def, label)

    def load_adapter(self, load_name, location, namespace=None, version=None):
        return as_place(location).load_adapter(load_name, namespace, version)

    def load_adapter_from_definition(self, adapter_def, location):
        return as_place(location).load_adapter_from_definition(adapter_def)

    def load_lid_stack(self, load_name, location, quantity, namespace=None, version=None):
        return as_place(location).load_lid_stack(load_name, quantity, namespace, version)

    def load_instrument(self, instrument_name, mount=None, tip_racks=None):
        result = run("loadPipette", pipetteName=instrument_name, mount=str(mount or "left"))
        return InstrumentContext(result["pipetteId"], str(mount or "left"), tip_racks, self._get_trash)

    def load_module(self, module_name, location=None):
        result = run("loadModule", model=module_name, location=None if location is None else as_place(location).location)
        return MODULES[result["model"]](result)

    def load_trash_bin(self, location):
        return self._add_trash(load_trash_bin(as_place(location).location))

    def load_waste_chute(self):
        load_waste_chute()
        chute = Trash(WASTE_CHUTE_AREAS, "gripperWasteChute")
        self._trashes.append(chute)
        return chute

    def move_labware(self, labware, new_location, use_gripper=False):
        place = as_place(new_location)
        strategy = "usingGripper" if use_gripper else "manualMoveWithPause"
        run("moveLabware", labwareId=labware.id, newLocation=place.location, strategy=strategy)
        labware.parent = place

    def move_lid(self, source_location, new_location, use_gripper=False):
        lid = source_location.lid
        if lid is None:
            raise ValueError(f"{source_location} has no lid")
        beneath = lid.parent
        self.move_labware(lid, new_location, use_gripper)
        source_location.lid = None if beneath is source_location else beneath
        if isinstance(new_location, Labware):
            new_location.lid = lid
        return lid

    # Liquids

    def define_liquid(self, name, description="", display_color=None):
        return Liquid(declare_liquid(displayName=name, description=description, displayColor=display_color), name)

    def get_liquid_class(self, name, version=None):
        return LiquidClass(name, find_liquid_class(name, version))

    def define_liquid_class(self, name, properties, base_liquid_class=None, display_name=None):
        if base_liquid_class is None:
            return LiquidClass(name, properties)
        return LiquidClass(base_liquid_class.name, _merge(base_liquid_class.properties, properties))

    # The robot

    def home(self):
        run("home")

    def pause(self, msg=None):
        run("waitForResume", message=msg)

    def delay(self, seconds=0, minutes=0, msg=None):
        run("waitForDuration", seconds=minutes * 60 + seconds, message=msg)

    def comment(self, msg):
        run("comment", message=str(msg))

    def set_rail_lights(self, on):
        run("setRailLights", on=on)

    def capture_image(self, filename=None):
        run("captureImage", fileName=filename)

    def _add_trash(self, area):
        trash = Trash({1: area, 8: area, 96: area}, area)
        self._trashes.append(trash)
        return trash

    def _get_trash(self):
        if not self._trashes:
            raise RuntimeError("No trash is loaded: load a trash bin or the waste chute first")
        return self._trashes[0]


class Liquid:
    def __init__(self, liquid_id, name):
        self.id = liquid_id
        self.name = name


class LiquidClass:
    """`properties` are by pipette name and URI of the tip rack."""

    def __init__(self, name, properties):
        self.name = name
        self.properties = properties

    def properties_for(self, pipette_name, tip_rack):
        by_rack = self.properties.get(pipette_name, {})
        if tip_rack not in by_rack:
            raise ValueError(f"The liquid class {self.name} says nothing about {pipette_name} with {tip_rack}")
        return by_rack[tip_rack]


def _merge(base, changes):
    """The base with the changes, which may name only some of its settings."""
    merged = dict(base)
    for name, value in changes.items():
        both = isinstance(value, dict) and isinstance(base.get(name), dict)
        merged[name] = _merge(base[name], value) if both else value
    return merged


class ParameterContext:
    """Collects what `add_parameters` declares."""

    def __init__(self):
        self.declared = []

    def add_int(self, display_name, variable_name, default, **details):
        self._add("int", display_name, variable_name, default=default, **details)

    def add_float(self, display_name, variable_name, default, **details):
        self._add("float", display_name, variable_name, default=default, **details)

    def add_bool(self, display_name, variable_name, default, **details):
        self._add("bool", display_name, variable_name, default=default, **details)

    def add_str(self, display_name, variable_name, default, **details):
        self._add("str", display_name, variable_name, default=default, **details)

    def add_csv_file(self, display_name, variable_name, description=None):
        self._add("csv_file", display_name, variable_name, description=description)

    def _add(self, kind, display_name, variable_name, description=None, default=None, minimum=None, maximum=None,
             choices=None, unit=None):
        if variable_name in [parameter["variableName"] for parameter in self.declared]:
            raise ValueError(f"There are two parameters with the variable name {variable_name}")
        parameter = {
            "type": kind,
            "displayName": display_name,
            "variableName": variable_name,
            "description": description,
            "suffix": unit,
            "default": default,
            "min": minimum,
            "max": maximum,
            "choices": choices and [
                {"displayName": choice["display_name"], "value": choice["value"]} for choice in choices
            ],
        }
        self.declared.append({name: value for name, value in parameter.items() if value is not None})


class Parameters:
    """The values by variable name."""

    def __init__(self, declared, values):
        for parameter in declared:
            name = parameter["variableName"]
            is_file = parameter["type"] == "csv_file"
            setattr(self, name, CsvParameter(values.get(name)) if is_file else values[name])


class CsvParameter:
    def __init__(self, file):
        self._file = file

    @property
    def contents(self):
        if self._file is None:
            raise ParameterValueRequired()
        return self._file["contents"]

    def parse_as_csv(self):
        """Rows of texts."""
        return [row for row in csv.reader(io.StringIO(self.contents)) if any(row)]

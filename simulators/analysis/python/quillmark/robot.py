"""The way from a protocol to the simulated robot, which answers every command at once."""

import json

import _robot


class ProtocolCommandError(Exception):
    """A command that the robot could not carry out. `kind` says why in one word."""

    def __init__(self, kind, message):
        super().__init__(message)
        self.kind = kind


class ParameterValueRequired(BaseException):
    """The protocol reads a file that nobody has chosen yet. Protocols can't catch it as an `Exception`."""

    def __init__(self):
        _ask("requireValue")


def run(command_type, **params):
    return _ask("run", command_type, _given(params))


def start(metadata, requirements):
    return _ask("start", metadata, requirements)


def fail(kind, message, trace):
    _ask("fail", kind, message, trace)


def describe_labware(labware_id):
    return _ask("describeLabware", labware_id)


def describe_pipette(name):
    return _ask("describePipette", name)


def load_trash_bin(location):
    return _ask("loadTrashBin", location)


def load_waste_chute():
    _ask("loadWasteChute")


def find_liquid_class(name, version):
    return _ask("findLiquidClass", name, version)


def declare_liquid(**liquid):
    return _ask("declareLiquid", _given(liquid))


def declare_parameters(parameters):
    return _ask("declareParameters", parameters)


class step:
    """Commands sent inside belong to one step of the protocol."""

    def __init__(self, name, description):
        self._texts = (name, description)

    def __enter__(self):
        _ask("beginStep", *self._texts)

    def __exit__(self, *_):
        _ask("endStep")


def _given(values):
    return {name: value for name, value in values.items() if value is not None}


def _ask(question, *details):
    answer = json.loads(_robot.ask(question, json.dumps(details, allow_nan=False)))
    if "error" in answer:
        raise ProtocolCommandError(answer["error"]["errorType"], answer["error"]["message"])
    return answer.get("result")

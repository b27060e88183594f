"""Runs one protocol. What happens on the way is told to the host, an error at the end too."""

import io
import traceback

from quillmark.protocol_api import ParameterContext, Parameters, ProtocolContext
from quillmark.robot import ParameterValueRequired, ProtocolCommandError, declare_parameters, fail, start


def check_encoding(file_name, source):
    """Some editors still save umlauts and Chinese in the computer's own encoding, which Python takes only if told."""
    lines = source.splitlines()
    for number, line in enumerate(lines, 1):
        if "\ufffd" in line and "coding" not in "".join(lines[:2]):
            raise SyntaxError("the file is not saved as UTF-8", (file_name, number, None, line))


def analyze(file_name, source):
    try:
        protocol = {"__name__": "protocol", "__file__": file_name}
        check_encoding(file_name, source)
        exec(compile(source, file_name, "exec"), protocol)
        fixed_trash = start(protocol.get("metadata", {}), protocol.get("requirements", {}))

        context = ParameterContext()
        if "add_parameters" in protocol:
            protocol["add_parameters"](context)
        parameters = Parameters(context.declared, declare_parameters(context.declared))

        if "run" not in protocol:
            raise ValueError("The protocol has no function run")
        protocol["run"](ProtocolContext(parameters, fixed_trash))
    except ParameterValueRequired:
        pass
    except BaseException as error:
        trace = io.StringIO()
        traceback.print_exception(error, file=trace)
        name = type(error).__name__
        is_from_robot = isinstance(error, ProtocolCommandError)
        fail(error.kind if is_from_robot else name, str(error) if is_from_robot else f"{name}: {error}", trace.getvalue())

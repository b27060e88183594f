"""Dilutes a protein standard along a plate, for a calibration curve."""

from quillmark import protocol_api

metadata = {
    "protocolName": "Serial dilution of a protein standard",
    "author": "Mara Lindqvist, Assay Development",
    "description": "Fills the rows of a plate with buffer and dilutes a standard from well to well. "
    "The last well of every row stays blank.",
}
requirements = {"robotType": "Zevo", "apiLevel": "2.23"}


def add_parameters(parameters: protocol_api.ParameterContext):
    parameters.add_int(
        display_name="Dilution steps",
        variable_name="steps",
        description="How many wells follow the undiluted one.",
        default=8,
        minimum=3,
        maximum=10,
    )
    parameters.add_float(
        display_name="Dilution factor",
        variable_name="factor",
        default=2.0,
        choices=[
            {"display_name": "1 : 2", "value": 2.0},
            {"display_name": "1 : 3", "value": 3.0},
            {"display_name": "1 : 10", "value": 10.0},
        ],
    )
    parameters.add_float(
        display_name="Final volume",
        variable_name="final_volume",
        default=80.0,
        minimum=40.0,
        maximum=100.0,
        unit="µL",
    )
    parameters.add_str(
        display_name="Replicates",
        variable_name="rows",
        default="AB",
        choices=[
            {"display_name": "Duplicate", "value": "AB"},
            {"display_name": "Triplicate", "value": "ABC"},
        ],
    )
    parameters.add_bool(
        display_name="New tip for every well",
        variable_name="change_tips",
        description="Avoids carry-over at high concentrations.",
        default=False,
    )


def run(protocol: protocol_api.ProtocolContext):
    values = protocol.params
    tips = protocol.load_labware("quillmark_zevo_96_tiprack_200ul", "B2")
    tubes = protocol.load_labware("quillmark_10_tuberack_nest_4x50ml_6x15ml_conical", "C1", label="Buffer and standard")
    plate = protocol.load_labware("biorad_96_wellplate_200ul_pcr", "D2", label="Dilution plate")
    protocol.load_trash_bin("A3")
    pipette = protocol.load_instrument("zevo_1channel_1000", "left", tip_racks=[tips])

    buffer = protocol.define_liquid("Assay buffer", "PBS with 0.05 % Tween 20", "#50b3e6")
    standard = protocol.define_liquid("BSA standard", "2 mg/mL in assay buffer", "#e6a23c")
    tubes["A3"].load_liquid(buffer, 20000)
    tubes["A1"].load_liquid(standard, 5000)

    carried = round(values.final_volume / (values.factor - 1), 1)
    rows = [plate.rows_by_name()[name] for name in values.rows]

    protocol.comment(f"Diluting 1 : {values.factor:g} in {values.steps} steps")
    pipette.distribute(values.final_volume, tubes["A3"], [row[1:] for row in rows])
    pipette.transfer(values.final_volume + carried, tubes["A1"], [row[0] for row in rows])

    for row in rows:
        if not values.change_tips:
            pipette.pick_up_tip()
        for source, target in zip(row[:values.steps], row[1:]):
            pipette.transfer(
                carried,
                source,
                target,
                mix_after=(5, 50),
                new_tip="always" if values.change_tips else "never",
            )
        if not values.change_tips:
            pipette.drop_tip()

"""Dilutes a protein standard across a plate, for a calibration curve in duplicate."""

from quillmark import protocol_api

metadata = {
    "protocolName": "Serial dilution of a protein standard",
    "author": "Mara Lindqvist, Assay Development",
    "description": "Fills a 96-well plate with buffer and dilutes a standard from column to column. "
    "The last column stays blank.",
}
requirements = {"robotType": "Zevo", "apiLevel": "2.23"}


def add_parameters(parameters: protocol_api.ParameterContext):
    parameters.add_int(
        display_name="Dilution steps",
        variable_name="steps",
        description="How many columns are diluted after the undiluted one.",
        default=10,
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
        default=100.0,
        minimum=50.0,
        maximum=150.0,
        unit="µL",
    )
    parameters.add_bool(
        display_name="New tip for every column",
        variable_name="change_tips",
        description="Avoids carry-over at high concentrations.",
        default=False,
    )
    parameters.add_str(
        display_name="Plate",
        variable_name="plate",
        default="corning_96_wellplate_360ul_flat",
        choices=[
            {"display_name": "Corning 360 µL, flat", "value": "corning_96_wellplate_360ul_flat"},
            {"display_name": "NEST 200 µL, flat", "value": "nest_96_wellplate_200ul_flat"},
        ],
    )


def run(protocol: protocol_api.ProtocolContext):
    values = protocol.params
    tips = [protocol.load_labware("quillmark_zevo_96_tiprack_1000ul", slot) for slot in ("A1", "B1")]
    reservoir = protocol.load_labware("nest_12_reservoir_15ml", "C1", label="Buffer and standard")
    plate = protocol.load_labware(values.plate, "C2", label="Dilution plate")
    protocol.load_trash_bin("A3")
    pipette = protocol.load_instrument("zevo_8channel_1000", "left", tip_racks=tips)

    buffer = protocol.define_liquid("Assay buffer", "PBS with 0.05 % Tween 20", "#50b3e6")
    standard = protocol.define_liquid("BSA standard", "2 mg/mL in assay buffer", "#e6a23c")
    reservoir["A1"].load_liquid(buffer, 14000)
    reservoir["A12"].load_liquid(standard, 3000)

    carried = round(values.final_volume / (values.factor - 1), 1)
    rows = plate.rows()[0]

    protocol.comment(f"Diluting 1 : {values.factor:g} in {values.steps} steps")
    pipette.distribute(values.final_volume, reservoir["A1"], rows[1:], new_tip="once")
    pipette.transfer(values.final_volume + carried, reservoir["A12"], rows[0])

    if not values.change_tips:
        pipette.pick_up_tip()
    for source, target in zip(rows[:values.steps], rows[1:]):
        pipette.transfer(
            carried,
            source,
            target,
            mix_after=(5, 50),
            new_tip="always" if values.change_tips else "never",
        )
    if not values.change_tips:
        pipette.drop_tip()

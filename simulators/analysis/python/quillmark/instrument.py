"""A pipette: single movements of liquid, and the transfers made of them."""

from .labware import Labware, Trash, Well
from .nozzles import Nozzles
from .robot import describe_pipette, run
from .transfers import carry_out, settings_of_liquid_class, wait


class _BySide:
    """A value for each kind of flow, which a protocol may change."""

    def __init__(self, aspirate, dispense, blow_out=None):
        self.aspirate = aspirate
        self.dispense = dispense
        self.blow_out = blow_out


class InstrumentContext:
    def __init__(self, pipette_id, mount, tip_racks, get_trash):
        pipette = describe_pipette(pipette_id)
        self.id = pipette_id
        self.mount = mount
        self.name = pipette["name"]
        self.channels = pipette["channels"]
        self._name_for_liquid_classes = pipette["liquidClassName"]
        self._nozzles = Nozzles(self.channels)
        self.min_volume = pipette["minVolume"]
        self.max_volume = pipette["maxVolume"]
        self.flow_rate = _BySide(
            pipette["aspirateFlowRate"], pipette["dispenseFlowRate"], pipette["blowOutFlowRate"]
        )
        self.well_bottom_clearance = _BySide(1, 1)
        self.tip_racks = list(tip_racks or [])
        self._get_trash = get_trash
        self._tip_origin = None
        self._well = None

    def __repr__(self):
        return f"{self.name} on {self.mount} mount"

    @property
    def active_channels(self):
        return self._nozzles.count

    @property
    def has_tip(self):
        return describe_pipette(self.id)["tipVolume"] is not None

    @property
    def current_volume(self):
        return describe_pipette(self.id)["volume"]

    @property
    def tip_capacity(self):
        """What the pipette holds with the tip it has, or else with the one it would take."""
        tip = describe_pipette(self.id)["tipVolume"]
        if tip is None and self.tip_racks:
            tip = self.tip_racks[0].wells()[0].max_volume
        return min(self.max_volume, tip or self.max_volume)

    @property
    def trash_container(self):
        return self._get_trash()

    # Tips

    def pick_up_tip(self, location=None):
        if isinstance(location, Labware) or location is None:
            well, tips = self._next_tips([location] if location else self.tip_racks)
        else:
            well = _well_of(location)
            tips = self._nozzles.tips_from(well)
        self._run("pickUpTip", labwareId=well.parent.id, wellName=well.well_name)
        for tip in tips:
            tip.has_tip = False
        self._tip_origin = well
        return self

    def drop_tip(self, location=None, alternate_drop_location=True):
        place = self.trash_container if location is None else location
        if isinstance(place, Trash):
            self._run("moveToAddressableAreaForDropTip", addressableAreaName=place.area_for(self.channels),
                      offset={"x": 0, "y": 0, "z": 0}, alternateDropLocation=alternate_drop_location)
            self._run("dropTipInPlace")
        else:
            self._run("dropTip", **_in_well(place))
        return self

    def return_tip(self):
        return self.drop_tip(self._tip_origin)

    def reset_tipracks(self):
        for rack in self.tip_racks:
            rack.reset()

    def configure_nozzle_layout(self, style, start=None, end=None, front_right=None, back_left=None, tip_racks=None):
        furthest_back = back_left or end
        self._nozzles = Nozzles(self.channels, style, start, furthest_back)
        layout = {
            "style": style, "primaryNozzle": self._nozzles.primary, "frontRightNozzle": front_right, "backLeftNozzle": furthest_back,
        }
        self._run("configureNozzleLayout",
                  configurationParams={name: value for name, value in layout.items() if value is not None})
        if tip_racks is not None:
            self.tip_racks = list(tip_racks)

    def configure_for_volume(self, volume):
        self._run("configureForVolume", volume=volume)

    def prepare_to_aspirate(self):
        self._run("prepareToAspirate")

    # Liquid

    def aspirate(self, volume=None, location=None, rate=1.0, flow_rate=None):
        self._flow("aspirate", location, self.well_bottom_clearance.aspirate,
                   volume=self.tip_capacity - self.current_volume if volume is None else volume,
                   flowRate=flow_rate or self.flow_rate.aspirate * rate)
        return self

    def dispense(self, volume=None, location=None, rate=1.0, flow_rate=None, push_out=None):
        self._flow("dispense", location, self.well_bottom_clearance.dispense,
                   volume=self.current_volume if volume is None else volume,
                   flowRate=flow_rate or self.flow_rate.dispense * rate, pushOut=push_out)
        return self

    def mix(self, repetitions=1, volume=None, location=None, rate=1.0, aspirate_flow_rate=None,
            dispense_flow_rate=None, aspirate_delay=None, dispense_delay=None, final_push_out=None):
        for repetition in range(repetitions):
            self.aspirate(volume, location, rate, aspirate_flow_rate)
            wait(aspirate_delay)
            push_out = final_push_out if repetition == repetitions - 1 else None
            self.dispense(volume, location, rate, dispense_flow_rate, push_out)
            wait(dispense_delay)
        return self

    def air_gap(self, volume, height=5, in_place=False, flow_rate=None):
        if self._well is not None and not in_place:
            self.move_to(self._well.top(height))
        self._run("airGapInPlace", volume=volume, flowRate=flow_rate or self.flow_rate.aspirate)
        return self

    def blow_out(self, location=None, flow_rate=None):
        rate = flow_rate or self.flow_rate.blow_out
        if location is None or isinstance(location, Trash):
            self._move_to_trash(location)
            self._run("blowOutInPlace", flowRate=rate)
        else:
            self._run("blowout", flowRate=rate, **_in_well(location))
        return self

    def touch_tip(self, location=None, v_offset=-1, speed=60, mm_from_edge=None):
        well = self._well if location is None else _well_of(location)
        self._run("touchTip", speed=speed, mmFromEdge=mm_from_edge, **_in_well(well.top(v_offset)))
        return self

    def move_to(self, location, speed=None, force_direct=None, minimum_z_height=None):
        if isinstance(location, Trash):
            self._move_to_trash(location)
        else:
            self._well = _well_of(location)
            self._run("moveToWell", speed=speed, forceDirect=force_direct, minimumZHeight=minimum_z_height,
                      **_in_well(location))
        return self

    def home(self):
        run("home")
        return self

    # Transfers

    def transfer(self, volume, source, dest, **options):
        return carry_out(self, "Transfer", volume, source, dest, options)

    def consolidate(self, volume, source, dest, **options):
        return carry_out(self, "Consolidate", volume, source, dest, options)

    def distribute(self, volume, source, dest, **options):
        options.setdefault("disposal_volume", self.min_volume)
        return carry_out(self, "Distribute", volume, source, dest, options)

    def transfer_with_liquid_class(self, volume, source, dest, liquid_class, **options):
        return self._carry_out_with_class("Transfer", volume, source, dest, liquid_class, options)

    def consolidate_with_liquid_class(self, volume, source, dest, liquid_class, **options):
        return self._carry_out_with_class("Consolidate", volume, source, dest, liquid_class, options)

    def distribute_with_liquid_class(self, volume, source, dest, liquid_class, **options):
        return self._carry_out_with_class("Distribute", volume, source, dest, liquid_class, options)

    def _carry_out_with_class(self, name, volume, source, dest, liquid_class, options):
        racks = options.get("tip_racks") or self.tip_racks
        if not racks:
            raise RuntimeError(f"{self} has no tip racks")
        tip_rack = racks[0].uri
        properties = liquid_class.properties_for(self._name_for_liquid_classes, tip_rack)
        run("loadLiquidClass", liquidClassRecord={
            "liquidClassName": liquid_class.name, "pipetteModel": self.name, "tiprack": tip_rack,
        })
        settings = settings_of_liquid_class(properties, name, volume)
        return carry_out(self, name, volume, source, dest, options, settings)

    def _next_tips(self, racks):
        for rack in racks:
            found = self._nozzles.next_tips(rack)
            if found:
                return found
        raise RuntimeError(f"No tips left for {self}" if racks else f"{self} has no tip racks")

    def _flow(self, command, location, clearance, **params):
        """In a well, or in place when the tip is over a trash or stays where it is."""
        if location is None or isinstance(location, Trash):
            self._move_to_trash(location)
            self._run(command + "InPlace", **params)
        else:
            self._well = _well_of(location)
            place = location.bottom(clearance) if isinstance(location, Well) else location
            self._run(command, **params, **_in_well(place))

    def _move_to_trash(self, trash):
        if trash is not None:
            self._well = None
            self._run("moveToAddressableArea", addressableAreaName=trash.area_for(self.channels),
                      offset={"x": 0, "y": 0, "z": 0})

    def _run(self, command, **params):
        return run(command, pipetteId=self.id, **params)


def _well_of(location):
    return location if isinstance(location, Well) else location.labware


def _in_well(location):
    place = location.top() if isinstance(location, Well) else location
    well = place.labware
    return {"labwareId": well.parent.id, "wellName": well.well_name, "wellLocation": place.to_json()}

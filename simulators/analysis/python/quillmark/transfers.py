"""How a transfer of any length becomes tip loads, and tip loads become single movements.

A load is what one filling of the tip does: a list of (well, volume) to aspirate and one to dispense.
"""

from .labware import Well
from .robot import run, step
from .types import Location, Point

DEFAULT_SETTINGS = {
    "new_tip": "once",
    "trash": True,
    "return_tip": False,
    "keep_last_tip": False,
    "trash_location": None,
    "tip_racks": None,
    "tips": None,
    "group_wells": True,
    "mix_before": None,
    "mix_after": None,
    "air_gap": 0,
    "touch_tip": False,
    "touch_tip_at_source": False,
    "blow_out": False,
    "blowout_location": "trash",
    "disposal_volume": 0,
    "aspirate_flow_rate": None,
    "dispense_flow_rate": None,
    "aspirate_delay": None,
    "dispense_delay": None,
    "push_out": None,
}

# What only liquid classes set. The ways lead into a well's liquid and out of it again.
CLASS_SETTINGS = {
    "way_at_source": None,
    "way_at_target": None,
    "pre_wet": False,
    "conditioning_volume": 0,
    "air_gap_after": 0,
    "blow_out_flow_rate": None,
}

WELL_ORIGINS = {"well-bottom": "bottom", "well-center": "center", "well-top": "top", "liquid-meniscus": "meniscus"}


def plan_transfer(volumes, sources, targets, capacity):
    """One source well for each target well; what exceeds the tip goes in equal parts."""
    count = max(len(sources), len(targets))
    loads = []
    for source, target, volume in zip(_stretch(sources, count), _stretch(targets, count), _stretch(volumes, count)):
        loads += [([(source, part)], [(target, part)]) for part in _split(volume, capacity)]
    return loads


def plan_consolidate(volumes, sources, targets, capacity):
    """As many source wells as fit into the tip, then one target."""
    taken = list(zip(sources, _stretch(volumes, len(sources))))
    return [(group, [(targets[0], _total(group))]) for group in _fill_tips(taken, capacity)]


def plan_distribute(volumes, sources, targets, capacity, disposal_volume):
    """One source well, then as many targets as fit into the tip."""
    given = list(zip(targets, _stretch(volumes, len(targets))))
    groups = _fill_tips(given, capacity - disposal_volume)
    return [([(sources[0], _total(group) + disposal_volume)], group) for group in groups]


def carry_out(pipette, name, volume, source, target, options, class_settings=None):
    unknown = [option for option in options if option not in DEFAULT_SETTINGS]
    if unknown:
        raise TypeError(f"{name.lower()}() has no argument {unknown[0]}")
    settings = {**DEFAULT_SETTINGS, **CLASS_SETTINGS, **(class_settings or {}), **options}
    if settings["tip_racks"]:
        pipette.tip_racks = list(settings["tip_racks"])
    tips = list(settings["tips"] or [])

    with step(name, f"{volume} µL from {_describe(source)} to {_describe(target)}"):
        previous = None
        has_own_tip = False
        for load in _plan(pipette, name, volume, source, target, settings):
            if _needs_new_tip(settings["new_tip"], previous, load):
                if has_own_tip:
                    _discard_tip(pipette, settings)
                pipette.pick_up_tip(tips.pop(0) if tips else None)
                has_own_tip = True
            _move_load(pipette, load, settings)
            previous = load
        if has_own_tip and not settings["keep_last_tip"]:
            _discard_tip(pipette, settings)
    return pipette


def settings_of_liquid_class(properties, name, volume):
    """What a liquid class says for one pipette and tip, as settings of a transfer of so much."""
    largest = max(volume) if isinstance(volume, (list, tuple)) else volume
    aspirate = properties.get("aspirate", {})
    dispense = (name == "Distribute" and properties.get("multi_dispense")) or properties.get("dispense", {})
    retract_from_source = aspirate.get("retract", {})
    retract = dispense.get("retract", {})
    blowout = retract.get("blowout", {})
    return {
        "way_at_source": {"position": aspirate.get("aspirate_position"), **aspirate},
        "way_at_target": {"position": dispense.get("dispense_position"), **dispense},
        "pre_wet": aspirate.get("pre_wet", False),
        "conditioning_volume": _at(largest, dispense.get("conditioning_by_volume")) or 0,
        "air_gap_after": _at(largest, retract.get("air_gap_by_volume")) or 0,
        "blow_out_flow_rate": blowout.get("flow_rate"),
        "mix_before": _mix_of(aspirate),
        "mix_after": _mix_of(dispense),
        "air_gap": _at(largest, retract_from_source.get("air_gap_by_volume")) or 0,
        "touch_tip_at_source": _touch_of(retract_from_source),
        "touch_tip": _touch_of(retract),
        "blow_out": blowout.get("enabled", False),
        "blowout_location": blowout.get("location") or "trash",
        "disposal_volume": _at(largest, dispense.get("disposal_by_volume")) or 0,
        "aspirate_flow_rate": _at(largest, aspirate.get("flow_rate_by_volume")),
        "dispense_flow_rate": _at(largest, dispense.get("flow_rate_by_volume")),
        "aspirate_delay": _duration_of(aspirate),
        "dispense_delay": _duration_of(dispense),
        "push_out": _at(largest, dispense.get("push_out_by_volume")),
    }


def wait(seconds):
    if seconds:
        run("waitForDuration", seconds=seconds)


def _plan(pipette, name, volume, source, target, settings):
    volumes = volume if isinstance(volume, (list, tuple)) else [volume]
    channels = pipette.active_channels if settings["group_wells"] else 1
    sources = _reachable(_as_list(source), channels)
    targets = _reachable(_as_list(target), channels)
    capacity = pipette.tip_capacity - max(settings["air_gap"], settings["conditioning_volume"])
    if name == "Transfer":
        return plan_transfer(volumes, sources, targets, capacity)
    if name == "Consolidate":
        return plan_consolidate(volumes, sources, targets, capacity)
    return plan_distribute(volumes, sources, targets, capacity, settings["disposal_volume"])


def _move_load(pipette, load, settings):
    taken, given = load
    source, target = taken[0][0], given[0][0]
    if settings["air_gap_after"] and pipette.current_volume:
        _release_air(pipette, pipette.current_volume, source)
    for number, (well, volume) in enumerate(taken):
        place = _enter(pipette, well, settings["way_at_source"])
        if number == 0 and settings["mix_before"]:
            _mix(pipette, settings["mix_before"], place, settings)
        if number == 0 and settings["pre_wet"]:
            _mix(pipette, (1, volume), place, settings)
        pipette.aspirate(volume + settings["conditioning_volume"], place, flow_rate=settings["aspirate_flow_rate"])
        wait(settings["aspirate_delay"])
        if settings["conditioning_volume"]:
            pipette.dispense(settings["conditioning_volume"], place, flow_rate=settings["dispense_flow_rate"], push_out=0)
        _leave(pipette, well, settings["way_at_source"])
        _touch_tip(pipette, well, settings["touch_tip_at_source"])
    if settings["air_gap"]:
        pipette.air_gap(settings["air_gap"])
        _release_air(pipette, settings["air_gap"], target)
    for well, volume in given:
        place = _enter(pipette, well, settings["way_at_target"])
        pipette.dispense(volume, place, flow_rate=settings["dispense_flow_rate"], push_out=settings["push_out"])
        wait(settings["dispense_delay"])
        if settings["mix_after"] and isinstance(well, Well):
            _mix(pipette, settings["mix_after"], place, settings)
        _leave(pipette, well, settings["way_at_target"])
        if isinstance(well, Well):
            _touch_tip(pipette, well, settings["touch_tip"])
    if settings["blow_out"] or settings["disposal_volume"]:
        pipette.blow_out(_blowout_place(pipette, load, settings), settings["blow_out_flow_rate"])
    if settings["air_gap_after"] and settings["new_tip"] != "never":
        pipette.air_gap(settings["air_gap_after"])


def _release_air(pipette, volume, place):
    """Above the well: nothing gets into it."""
    pipette.move_to(place.top() if isinstance(place, Well) else place)
    pipette.dispense(volume)


def _enter(pipette, well, way):
    """Goes into the liquid as the way says, and tells where that is."""
    if not isinstance(well, Well) or not way or not way["position"]:
        return well
    submerge = way.get("submerge", {})
    place = _place_in(well, way["position"])
    if "start_position" in submerge:
        pipette.move_to(_place_in(well, submerge["start_position"]))
    pipette.move_to(place, speed=submerge.get("speed"))
    wait(_duration_of(submerge))
    return place


def _leave(pipette, well, way):
    retract = (way or {}).get("retract", {})
    if isinstance(well, Well) and "end_position" in retract:
        pipette.move_to(_place_in(well, retract["end_position"]), speed=retract.get("speed"))
        wait(_duration_of(retract))


def _place_in(well, position):
    return Location(well, WELL_ORIGINS[position["position_reference"]], Point(**position["offset"]))


def _mix(pipette, mix, place, settings):
    pipette.mix(*mix, place, aspirate_flow_rate=settings["aspirate_flow_rate"],
                dispense_flow_rate=settings["dispense_flow_rate"])


def _touch_tip(pipette, well, how):
    """With the details that a liquid class gives."""
    if how:
        pipette.touch_tip(well, **(how if isinstance(how, dict) else {}))


def _blowout_place(pipette, load, settings):
    taken, given = load
    if settings["blowout_location"].startswith("source"):
        return taken[0][0]
    if settings["blowout_location"].startswith("destination"):
        return given[-1][0]
    return settings["trash_location"] or pipette.trash_container


def _needs_new_tip(rule, previous, load):
    if rule == "never":
        return False
    if previous is None or rule == "always":
        return True
    if rule == "per source":
        return previous[0][0][0] is not load[0][0][0]
    return rule == "per destination" and previous[1][0][0] is not load[1][0][0]


def _discard_tip(pipette, settings):
    if settings["return_tip"] or not settings["trash"]:
        pipette.return_tip()
    else:
        pipette.drop_tip(settings["trash_location"])


def _reachable(wells, channels):
    """The wells that the first nozzle goes to when the others cover the rest of a column or plate."""
    if channels < 8 or not all(isinstance(well, Well) for well in wells):
        return wells
    first = [well for well in wells if well in well.parent.first_wells(channels)]
    return first or wells


def _split(volume, capacity):
    parts = max(1, -int(-volume // capacity)) if capacity > 0 else 1
    return [volume / parts] * parts


def _fill_tips(amounts, capacity):
    groups = []
    for amount in [(well, part) for well, volume in amounts for part in _split(volume, capacity)]:
        if groups and _total(groups[-1]) + amount[1] <= capacity:
            groups[-1].append(amount)
        else:
            groups.append([amount])
    return groups


def _total(amounts):
    return sum([volume for _, volume in amounts])


def _stretch(values, count):
    return list(values) * count if len(values) == 1 else values


def _as_list(places):
    """Wells may come alone, as a list, or as a list of columns."""
    if not isinstance(places, (list, tuple)):
        return [places]
    flat = []
    for place in places:
        flat += _as_list(place)
    return flat


def _describe(places):
    places = _as_list(places)
    if len(places) == 1:
        return str(places[0])
    parents = {str(getattr(place, "parent", place)) for place in places}
    return f"{len(places)} wells of {', '.join(sorted(parents))}"


def _mix_of(side):
    mix = side.get("mix", {})
    return (mix["repetitions"], mix["volume"]) if mix.get("enabled") else None


def _touch_of(retract):
    touch = retract.get("touch_tip", {})
    names = {"z_offset": "v_offset", "speed": "speed", "mm_from_edge": "mm_from_edge"}
    return touch.get("enabled") and {names[key]: value for key, value in touch.items() if key in names}


def _duration_of(side):
    delay = side.get("delay", {})
    return delay.get("duration") if delay.get("enabled") else None


def _at(volume, by_volume):
    """Between two points of the table the value is on the line through them, outside it is that of the nearest."""
    if not by_volume:
        return None
    points = sorted(by_volume)
    for (low, first), (high, second) in zip(points, points[1:]):
        if low <= volume <= high:
            return first if low == high else first + (second - first) * (volume - low) / (high - low)
    return points[0][1] if volume < points[0][0] else points[-1][1]

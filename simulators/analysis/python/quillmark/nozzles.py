"""Which tips of a rack a pipette takes, also with some of its nozzles alone."""

# How many nozzles of a column work, by the one that is furthest back.
PARTIAL_COLUMNS = {"B1": 7, "C1": 6, "D1": 5, "E1": 4, "F1": 3, "G1": 2}
COUNTS = {"SINGLE": 1, "COLUMN": 8, "ROW": 12}
# The nozzle that the robot moves to a well, where the protocol names none.
DEFAULT_PRIMARY = {("SINGLE", 8): "H1", ("SINGLE", 96): "H12", ("COLUMN", 96): "A12", ("PARTIAL_COLUMN", 8): "H1"}


class Nozzles:
    def __init__(self, channels, style="ALL", primary=None, back_left=None):
        self._is_partial = style == "PARTIAL_COLUMN"
        if self._is_partial and back_left not in PARTIAL_COLUMNS:
            raise ValueError(f"A part of a column ends at one of the nozzles {', '.join(PARTIAL_COLUMNS)}, not at {back_left}")
        self.count = PARTIAL_COLUMNS[back_left] if self._is_partial else COUNTS.get(style, channels)
        primary = primary or DEFAULT_PRIMARY.get((style, channels), "A1")
        self.primary = primary
        self._is_primary_in_front = primary.startswith("H")
        # The idle nozzles must stay clear of the other tips, so the rack is emptied from the side on which they hang over.
        is_part_of_pipette = self.count < channels
        self._goes_from_front = is_part_of_pipette and style != "COLUMN" and not self._is_primary_in_front
        self._goes_from_right = is_part_of_pipette and channels == 96 and style != "ROW" and not primary.endswith("12")

    def next_tips(self, rack):
        """The well to which the primary nozzle goes next, and all wells from which tips are taken; None without any."""
        for column in reversed(rack.columns()) if self._goes_from_right else rack.columns():
            for well in reversed(column) if self._goes_from_front else column:
                tips = self.tips_from(well)
                if len(tips) == self.count and all(tip.has_tip for tip in tips) and self._is_clear(column, tips):
                    return (well if self._is_partial else tips[0]), tips
        return None

    def tips_from(self, well):
        """The wells under the working nozzles when the primary one is over the given well."""
        columns = well.parent.columns()
        column = next(column for column in columns if well in column)
        row = column.index(well)
        if self._is_partial:
            first = row - self.count + 1 if self._is_primary_in_front else row
            return column[max(0, first):first + self.count]
        if self.count == 1:
            return [well]
        if self.count == 12:
            return well.parent.rows()[row]
        return column if self.count == 8 else well.parent.wells()

    def _is_clear(self, column, tips):
        if not self._is_partial:
            return True
        under_idle_nozzles = (
            column[:column.index(tips[0])] if self._is_primary_in_front else column[column.index(tips[-1]) + 1:]
        )
        return not any(well.has_tip for well in under_idle_nozzles)

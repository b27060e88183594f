export const gripper_wizard_flows = {} as const;

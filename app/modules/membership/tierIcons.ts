/*
 * Finds the icon for a member's level by way of the list of tiers.
 */
import PriorityIcon from "icon:crown-simple-fill";
import DiamondIcon from "icon:diamond-fill";
import MedalIcon from "icon:medal-fill";
import type { Icon } from "@/ui/icon";
import { tierIndexFromLevel, tiers } from "./membership.model";

/**
 * The keys are the names in `tiers`, so a new tier without an icon doesn't compile.
 */
const icons: Readonly<Record<(typeof tiers)[number]["name"], Icon>> = {
  Silver: MedalIcon,
  Gold: MedalIcon,
  Diamond: DiamondIcon,
  "Priority X": PriorityIcon,
};

/**
 * A missing or unknown level gives index 0, and so the medal of Silver.
 */
export const tierIcon = (level: string | null | undefined): Icon =>
  icons[(tiers[tierIndexFromLevel(level)] ?? tiers[0]).name];

/*
 * Draws the children for members only; for a guest they are not mounted, and a separately imported
 * page takes their place.
 */
import type { ReactNode } from "react";
import { lazyScreen } from "@/core/lazyScreen";
import { useIsMember } from "@/core/useIsMember";
import { ArrivingPage } from "./ArrivingPage";

const GuestPage = lazyScreen(() => import("./GuestPage"), ArrivingPage);

/** Stands around a whole page for members. */
export const MembersPage = ({ children }: { children: ReactNode }) => (useIsMember() ? children : <GuestPage />);

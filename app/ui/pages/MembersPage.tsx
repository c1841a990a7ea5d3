import type { ReactNode } from "react";
import { lazyScreen } from "@/core/lazyScreen";
import { useIsMember } from "@/core/useIsMember";
import { ArrivingPage } from "./ArrivingPage";

const GuestPage = lazyScreen(() => import("./GuestPage"), ArrivingPage);

/** Wraps a whole page for members. Guests see the `GuestPage` instead. */
export const MembersPage = ({ children }: { children: ReactNode }) => (useIsMember() ? children : <GuestPage />);

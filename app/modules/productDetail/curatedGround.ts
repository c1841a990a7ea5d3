/** The background of a curated price, which Velunda's own experts have checked. */
export const curatedGround =
  "bg-[radial-gradient(circle_at_85%_0,#3a70c5,transparent_60%),linear-gradient(100deg,#121212,#0464b4)]";

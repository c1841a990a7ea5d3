import { type ComponentType, createElement, useEffect, useState } from "react";

/**
 * A screen whose code is fetched when it is first opened. It appears in the moment its code is there; React's own `lazy`
 * holds screens back for up to 300 ms, lest they flicker.
 */
export function lazyScreen<P extends object>(load: () => Promise<{ default: ComponentType<P> }>): ComponentType<P> {
  const code: Code<P> = { load };
  return (properties) => createElement(Arriving<P>, { code, properties });
}

interface Code<P> {
  readonly load: () => Promise<{ default: ComponentType<P> }>;
  Screen?: ComponentType<P>;
}

function Arriving<P extends object>({ code, properties }: { code: Code<P>; properties: P }) {
  const [, redraw] = useState(false);
  useEffect(() => {
    if (code.Screen) return;
    code.load().then(
      (module) => {
        code.Screen = module.default;
        redraw(true);
      },
      (error) =>
        redraw(() => {
          throw error; // for the boundary around the page
        }),
    );
  }, [code]);
  return code.Screen ? createElement(code.Screen, properties) : null;
}

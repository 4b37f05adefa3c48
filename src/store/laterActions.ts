/* eslint-disable @typescript-eslint/no-explicit-any -- reads the shape of any action */
type Action = (context: any, ...payload: any[]) => unknown
type Later<A> = A extends (...args: infer P) => infer R ? (...args: P) => Promise<Awaited<R>> : never

/**
 * Actions whose code is loaded on first use. Callers must await them: actions whose effect is needed as soon as `dispatch`
 * returns belong in the module itself.
 */
export const laterActions = <A extends Record<K, Action>, K extends string>(
  load: () => Promise<A>,
  names: readonly K[],
): { [N in K]: Later<A[N]> } =>
  Object.fromEntries(
    names.map((name) => [
      name,
      async (context: any, ...payload: any[]) => (await load())[name](context, ...payload),
    ]),
  ) as { [N in K]: Later<A[N]> }

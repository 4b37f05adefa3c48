/** If the action is called again before it has finished, both calls share one result. Prevents double orders. */
export function singleFlight<Context extends { state: object }, Rest extends unknown[], Result>(
  action: (context: Context, ...rest: Rest) => Promise<Result>,
): (context: Context, ...rest: Rest) => Promise<Result> {
  const underWay = new WeakMap<object, Promise<Result>>()
  return (context, ...rest) => {
    const running = underWay.get(context.state)
    if (running) return running
    const started = action(context, ...rest).finally(() => underWay.delete(context.state))
    underWay.set(context.state, started)
    return started
  }
}

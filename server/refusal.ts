/** Ends a call with an error. The app receives its name and message. */
export class Refusal extends Error {
  constructor(
    override readonly name: string,
    message: string,
    readonly status: 400 | 401 | 403 | 404 | 409 | 413 | 500 = 400,
  ) {
    super(message)
  }
}

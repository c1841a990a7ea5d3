/** JSON of the wrong kind. The message names the record and the field, never the value, so the log may have it. */
export class UnreadableRecord extends TypeError {}

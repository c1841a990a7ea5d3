/**
 * JSON that does not fit its record. The message can be logged: it names the record or its field, but not the value.
 */
export class UnreadableRecord extends TypeError {}

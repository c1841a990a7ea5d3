import type { PickedFile } from "./files";

export interface FormParts {
  fields: [name: string, text: string][];
  files: { name: string; file: PickedFile }[];
}

/** Writes a form with files as `multipart/form-data`. The returned texts and files are sent one after the other. */
export function writeForm({ fields, files }: FormParts, boundary: string): (string | PickedFile)[] {
  const start = (name: string, more = "") =>
    `--${boundary}\r\nContent-Disposition: form-data; name="${quoted(name)}"${more}\r\n\r\n`;
  return [
    ...fields.map(([name, text]) => `${start(name)}${text}\r\n`),
    ...files.flatMap(({ name, file }) => [
      start(name, `; filename="${quoted(file.name)}"\r\nContent-Type: application/octet-stream`),
      file,
      "\r\n",
    ]),
    `--${boundary}--\r\n`,
  ];
}

const quoted = (name: string) => name.replace(/["\r\n]/g, encodeURIComponent);

/** The rules for a new password. `shortfall` completes a message that begins with the field's name. */
export const passwordRules = [
  {
    label: "Minimal 8 Karakter",
    shortfall: "harus memiliki minimal 8 karakter.",
    isMet: (password: string) => password.length >= 8,
  },
  { label: "Minimal 1 Huruf Besar", shortfall: "harus memiliki minimal 1 huruf besar.", isMet: hasUpperCaseLetter },
  { label: "Minimal Mengandung 1 Angka", shortfall: "harus memiliki minimal 1 angka.", isMet: hasDigit },
] as const;

export function followsPasswordRules(password: string): boolean {
  return passwordRules.every(({ isMet }) => isMet(password));
}

/**
 * Returns the first error of a password. The message begins with the field's name: "Password baru tidak boleh kosong."
 */
export function validatePasswordField(label: string, password: string): string | undefined {
  const shortfall = password ? passwordRules.find(({ isMet }) => !isMet(password))?.shortfall : "tidak boleh kosong.";
  return shortfall && `${label} ${shortfall}`;
}

function hasUpperCaseLetter(text: string) {
  return /[A-Z]/.test(text);
}
function hasDigit(text: string) {
  return /\d/.test(text);
}

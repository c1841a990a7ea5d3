import { expect, test } from "vitest";
import { isPasswordFormReady, passwordFormErrors, SecurityState } from "./security.bloc";

const right = { oldPassword: "Velunda123", newPassword: "Rahasia99", confirmPassword: "Rahasia99" };

test.each([
  [{ oldPassword: null }, {}],
  [{ oldPassword: "" }, { oldPassword: "Password lama tidak boleh kosong." }],
  [{ newPassword: "Rahasia100" }, { confirmPassword: "Konfirmasi password baru tidak sama." }],
  [
    { newPassword: "Rahasiaku", confirmPassword: "rahasia99" },
    {
      newPassword: "Password baru harus memiliki minimal 1 angka.",
      confirmPassword: "Konfirmasi password baru harus memiliki minimal 1 huruf besar.",
    },
  ],
])("refuses a form with %o, with the errors %o", (mistake, errors) => {
  const state = SecurityState({ ...right, ...mistake });
  expect(isPasswordFormReady(SecurityState(right))).toBe(true);
  expect(isPasswordFormReady(state)).toBe(false);
  expect(passwordFormErrors(state)).toEqual(errors);
});

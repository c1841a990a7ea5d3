/*
 * Keeps the fields of a showcase in local state until the seller saves, then sends them to
 * `ShowcaseFormBloc` as one event. There are two copies: `begun`, fixed at the first render, and
 * `details`, which the name field, the media picker and the product sheet change. Comparing them
 * tells whether there is anything to save. The progress of the save comes back from the bloc as
 * `saving`, which the fields, the button and the form hooks all receive.
 */
import CameraIcon from "icon:camera";
import ProductsIcon from "icon:package";
import EditIcon from "icon:pencil-simple";
import { useState } from "react";
import { equal } from "@/core/equal";
import { isLoading } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { openMediaPickerSheet } from "@/services/media";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { MenuRow } from "@/ui/content/MenuRow";
import { hideKeyboard } from "@/ui/fields/keyboard";
import { TextField } from "@/ui/fields/TextField";
import { FormFields } from "@/ui/forms/FormFields";
import { useAskToSave } from "@/ui/forms/useAskToSave";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { useFormResult } from "@/ui/forms/useFormResult";
import { pageBody } from "@/ui/pages/pageBody";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import type { StoreShowcaseModel } from "../../showcase.model";
import { type ShowcaseFormBloc, ShowcaseFormEvent } from "../../showcaseForm.bloc";
import type { ShowcaseDetails } from "../../store.service";
import { pickShowcaseProducts } from "./ShowcaseProductPicker";

/** Full quality, because the picture is compressed after cropping. */
const pictureLimits = { width: 1080, height: 1920, quality: 100 };

interface ShowcaseFormProps {
  bloc: ShowcaseFormBloc;
  /** The saved showcase; null for a new showcase. */
  showcase: StoreShowcaseModel | null;
}

export function ShowcaseForm({ bloc, showcase }: ShowcaseFormProps) {
  const [saving] = useBloc(bloc, (state) => state.saving);
  useFormResult(saving);

  // The initializer runs once, so a later change of `showcase` does not reach the fields. `image`
  // starts as null even for a saved showcase, since it holds only a newly picked picture; the
  // saved one is shown through `showcase.image`.
  const [begun] = useState<ShowcaseDetails>(() => ({
    name: showcase?.name ?? "",
    image: null,
    productIds: showcase?.products.map(({ id }) => id) ?? [],
  }));
  const [details, setDetails] = useState(begun);
  // Merges into the latest state and not into the `details` of this render, because a picture or a
  // list of products arrives some time after the tap, when another field may have changed.
  const change = (changes: Partial<ShowcaseDetails>) => setDetails((last) => ({ ...last, ...changes }));
  const { name, image, productIds } = details;
  // An undefined message means that the field is fine. A saved showcase passes the picture check
  // without a new picture; a new one needs a picked photo. A name of spaces only counts as
  // missing, but the trimming serves this check alone, and `details` keeps the name as typed.
  const { form, errors, isReady } = useFormCheck({
    picture: image || showcase ? undefined : "Tambahkan foto etalase dulu ya.",
    name: name.trim() ? undefined : "Nama etalase wajib diisi.",
  });
  // The check runs first, and its result decides whether the event is sent at all. `useAskToSave`
  // gets this same function, so saving from its question goes through the same check.
  const save = () => isReady() && bloc.add(ShowcaseFormEvent.save(details));
  // `equal` is used in place of `===` because `change` makes a new object each time, even when the
  // seller types a letter and deletes it again.
  useAskToSave({ question: "Simpan perubahan di etalase ini?", hasChanged: !equal(details, begun), save, saving });
  const chooseProducts = async () => {
    hideKeyboard();
    // The result is undefined if the sheet was left without saving, and then the earlier choice
    // stays.
    const chosen = await pickShowcaseProducts(bloc, productIds);
    if (chosen) change({ productIds: chosen });
  };
  return (
    <>
      <FormFields saving={saving} ref={form} className={`${pageBody} gap-24 p-16`}>
        <Picture
          url={image?.url ?? showcase?.image}
          errorText={errors.picture}
          onPress={() => openMediaPickerSheet((photo) => change({ image: photo }), pictureLimits)}
        />
        <TextField
          label="Nama Etalase"
          hint="Nama Etalase"
          value={name}
          onChange={(typed) => change({ name: typed })}
          errorText={errors.name}
        />
        <MenuRow
          icon={ProductsIcon}
          title="Produk di Dalam Etalase"
          subtitle={productIds.length ? `${productIds.length} Produk Terpilih` : "Silakan Pilih Produk"}
          onPress={chooseProducts}
        />
      </FormFields>
      <BottomActionBar liftAboveKeyboard>
        <Button label="Simpan" loading={isLoading(saving)} onPress={save} />
      </BottomActionBar>
    </>
  );
}

interface PictureProps {
  /**
   * The newly picked picture, or else the saved one. Without either, a camera icon fills the
   * frame.
   */
  url: string | null | undefined;
  errorText?: string;
  onPress: () => void;
}

/**
 * `errorText` marks the picture in three ways at once: an outline in the danger colour,
 * `aria-invalid` on the button, and a message with the role "alert", which screen readers announce
 * when it appears. Only the round button in the corner reacts to taps, not the picture itself.
 */
function Picture({ url, errorText, onPress }: PictureProps) {
  return (
    <div className="flex flex-col items-center gap-12">
      <div className={`relative size-120 rounded-8 bg-surface ${errorText ? "outline-1 outline-danger" : ""}`}>
        {url ? (
          <NetworkImageView url={url} label="Foto etalase" className="size-full rounded-8" />
        ) : (
          <CameraIcon className="absolute inset-0 m-auto size-32 text-grey" />
        )}
        <button
          type="button"
          aria-label="Ganti foto"
          aria-invalid={!!errorText}
          onClick={onPress}
          className="absolute -right-8 -bottom-8 flex size-36 items-center justify-center rounded-full bg-white shadow-card"
        >
          <EditIcon className="size-18" />
        </button>
      </div>
      {errorText && (
        <p role="alert" className="text-10 text-danger">
          {errorText}
        </p>
      )}
    </div>
  );
}

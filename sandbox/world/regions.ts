/** Provinces of Indonesia with some of their cities and regencies, and a postal code of each. */
const atlas = `
Bali: Kota Denpasar 80227, Kabupaten Badung 80351, Kabupaten Buleleng 81111, Kabupaten Gianyar 80519, Kabupaten Tabanan 82119
Bangka Belitung: Kota Pangkal Pinang 33115, Kabupaten Bangka 33212, Kabupaten Belitung 33419
Banten: Kota Cilegon 42417, Kota Serang 42111, Kota Tangerang 15111, Kabupaten Tangerang 15914, Kota Tangerang Selatan 15435, Kabupaten Lebak 42319
Bengkulu: Kota Bengkulu 38229, Kabupaten Rejang Lebong 39112
DI Yogyakarta: Kota Yogyakarta 55111, Kabupaten Bantul 55715, Kabupaten Gunung Kidul 55812, Kabupaten Kulon Progo 55611, Kabupaten Sleman 55513
DKI Jakarta: Kota Jakarta Barat 11220, Kota Jakarta Pusat 10540, Kota Jakarta Selatan 12230, Kota Jakarta Timur 13330, Kota Jakarta Utara 14140, Kabupaten Kepulauan Seribu 14550
Gorontalo: Kota Gorontalo 96115, Kabupaten Boalemo 96319
Jambi: Kota Jambi 36111, Kabupaten Muaro Jambi 36311
Jawa Barat: Kota Bandung 40111, Kabupaten Bandung 40311, Kabupaten Bandung Barat 40721, Kota Banjar 46311, Kota Bekasi 17121, Kabupaten Bekasi 17837, Kota Bogor 16119, Kabupaten Bogor 16911, Kota Cimahi 40512, Kota Cirebon 45116, Kota Depok 16416, Kabupaten Garut 44126, Kabupaten Karawang 41311, Kabupaten Purwakarta 41119, Kota Sukabumi 43114, Kabupaten Sumedang 45326, Kota Tasikmalaya 46116
Jawa Tengah: Kabupaten Banyumas 53114, Kabupaten Cilacap 53211, Kabupaten Kudus 59311, Kota Magelang 56133, Kota Pekalongan 51122, Kota Salatiga 50711, Kota Semarang 50135, Kabupaten Semarang 50511, Kota Surakarta 57113, Kota Tegal 52114
Jawa Timur: Kabupaten Banyuwangi 68416, Kota Batu 65311, Kota Blitar 66124, Kabupaten Gresik 61115, Kabupaten Jember 68113, Kota Kediri 64125, Kota Madiun 63122, Kota Malang 65112, Kabupaten Malang 65163, Kota Mojokerto 61316, Kota Pasuruan 67118, Kabupaten Sidoarjo 61219, Kota Surabaya 60119
Kalimantan Barat: Kota Pontianak 78112, Kota Singkawang 79117, Kabupaten Ketapang 78874
Kalimantan Selatan: Kota Banjarbaru 70712, Kota Banjarmasin 70117
Kalimantan Tengah: Kota Palangka Raya 73112, Kabupaten Kotawaringin Barat 74119
Kalimantan Timur: Kota Balikpapan 76111, Kota Bontang 75313, Kota Samarinda 75133
Kalimantan Utara: Kota Tarakan 77114, Kabupaten Nunukan 77421
Kepulauan Riau: Kota Batam 29413, Kota Tanjung Pinang 29111, Kabupaten Bintan 29135
Lampung: Kota Bandar Lampung 35139, Kota Metro 34111, Kabupaten Pringsewu 35719
Maluku: Kota Ambon 97222, Kota Tual 97612
Maluku Utara: Kota Ternate 97714, Kota Tidore Kepulauan 97815
Nanggroe Aceh Darussalam: Kota Banda Aceh 23238, Kota Langsa 24412, Kota Lhokseumawe 24352
Nusa Tenggara Barat: Kota Mataram 83131, Kota Bima 84139, Kabupaten Lombok Barat 83311
Nusa Tenggara Timur: Kota Kupang 85119, Kabupaten Manggarai Barat 86711
Papua: Kota Jayapura 99114, Kabupaten Merauke 99613
Papua Barat: Kota Sorong 98411, Kabupaten Manokwari 98311
Riau: Kota Dumai 28811, Kota Pekanbaru 28112
Sulawesi Barat: Kabupaten Mamuju 91519, Kabupaten Polewali Mandar 91311
Sulawesi Selatan: Kota Makassar 90111, Kota Palopo 91911, Kota Parepare 91123, Kabupaten Gowa 92111
Sulawesi Tengah: Kota Palu 94111, Kabupaten Poso 94615
Sulawesi Tenggara: Kota Kendari 93126, Kota Bau-Bau 93719
Sulawesi Utara: Kota Manado 95247, Kota Bitung 95512, Kota Tomohon 95416
Sumatera Barat: Kota Bukittinggi 26115, Kota Padang 25112, Kota Payakumbuh 26213
Sumatera Selatan: Kota Lubuk Linggau 31614, Kota Palembang 30111, Kota Prabumulih 31121
Sumatera Utara: Kota Binjai 20712, Kota Medan 20228, Kota Pematang Siantar 21126, Kabupaten Deli Serdang 20511`;

/** Some real districts of large cities. Other cities get five invented districts, such as west and centre. */
const knownDistricts: Record<string, string[]> = {
  "Jakarta Barat": ["Cengkareng", "Grogol Petamburan", "Kebon Jeruk", "Kembangan", "Palmerah", "Taman Sari"],
  "Jakarta Pusat": ["Cempaka Putih", "Gambir", "Kemayoran", "Menteng", "Senen", "Tanah Abang"],
  "Jakarta Selatan": ["Cilandak", "Kebayoran Baru", "Mampang Prapatan", "Pasar Minggu", "Setiabudi", "Tebet"],
  "Jakarta Timur": ["Cakung", "Duren Sawit", "Jatinegara", "Kramat Jati", "Matraman", "Pulo Gadung"],
  "Jakarta Utara": ["Cilincing", "Kelapa Gading", "Koja", "Pademangan", "Penjaringan", "Tanjung Priok"],
  Bandung: ["Antapani", "Arcamanik", "Cicendo", "Coblong", "Lengkong", "Sukajadi"],
  Surabaya: ["Gubeng", "Mulyorejo", "Rungkut", "Sukolilo", "Tegalsari", "Wonokromo"],
  Yogyakarta: ["Danurejan", "Gondokusuman", "Kotagede", "Mantrijeron", "Umbulharjo"],
  Semarang: ["Banyumanik", "Candisari", "Gajahmungkur", "Pedurungan", "Tembalang"],
  Depok: ["Beji", "Cimanggis", "Cinere", "Pancoran Mas", "Sukmajaya"],
  Malang: ["Blimbing", "Kedungkandang", "Klojen", "Lowokwaru", "Sukun"],
  Medan: ["Medan Baru", "Medan Johor", "Medan Polonia", "Medan Selayang", "Medan Sunggal"],
};

/**
 * Every district gets these same five names, so only the id tells two villages called "Sukamaju"
 * apart. `villagesOf` numbers them by position, so a new name at the end leaves the existing ids
 * as they are.
 */
const villageNames = ["Sukamaju", "Mekarsari", "Karang Anyar", "Sidomulyo", "Tanjungsari"];

interface Province {
  id: number;
  name: string;
}

export interface City {
  id: number;
  province: Province;
  /**
   * The first word of the atlas entry, "Kota" or "Kabupaten". It is kept apart from the name,
   * which `districtsOf` looks up without it.
   */
  type: string;
  /**
   * Not unique: Kota Bandung and Kabupaten Bandung are both "Bandung" here. Use the id to identify
   * a city and `cityLabel` to show it.
   */
  name: string;
  postalCode: string;
}

export interface District {
  id: number;
  city: City;
  name: string;
}

export const provinces: Province[] = [];
/**
 * Cities by id, in the order of the atlas. Each city points to its province object, which its
 * neighbours share.
 */
export const cities = new Map<number, City>();

// Fills both tables while the module loads, so importers find them complete. The atlas starts with
// a line break, and without `trim` that empty line would become a nameless province with a
// nameless city and shift all ids by one.
for (const line of atlas.trim().split("\n")) {
  const [name = "", towns = ""] = line.split(": ");
  const province = { id: provinces.length + 1, name };
  provinces.push(province);
  for (const town of towns.split(", ")) {
    // The first group stops at the first space and the last takes the digits at the end, so the
    // name may itself contain spaces: "Kota Jakarta Barat 11220" gives "Kota", "Jakarta Barat" and
    // "11220". An entry that doesn't fit the pattern still becomes a city, with empty texts.
    const [, type = "", city = "", postalCode = ""] = /^(\S+) (.+) (\d+)$/.exec(town) ?? [];
    // Ids count on across provinces: Bali has cities 1 to 5, so Pangkal Pinang is 6. A city
    // inserted in the middle of the atlas renumbers all later ones, along with their districts and
    // villages.
    const id = cities.size + 1;
    cities.set(id, { id, province, type, name: city, postalCode });
  }
}

/** The city with its type, such as "Kota Bandung". */
export function cityLabel(city: City): string {
  return `${city.type} ${city.name}`;
}

/**
 * Builds new objects on each call, so compare districts by id and not by identity.
 */
export function districtsOf(city: City): District[] {
  // The key has no type, so a Kota and a Kabupaten of the same name get the same district names.
  // Denpasar isn't listed and gets "Denpasar Barat" to "Denpasar Utara".
  const names =
    knownDistricts[city.name] ?? ["Barat", "Selatan", "Tengah", "Timur", "Utara"].map((side) => `${city.name} ${side}`);
  // The city's id followed by two digits from 01: city 6 has districts 601 to 605. This leaves
  // room for 99 districts per city, and `findDistrict` relies on it.
  return names.map((name, index) => ({ id: city.id * 100 + index + 1, city, name }));
}

export function findDistrict(id: number): District | undefined {
  // Dropping the last two digits gives the city: 603 leads to city 6.
  const city = cities.get(Math.floor(id / 100));
  // An unknown city gives undefined, and so does a number that its city doesn't use, such as 600
  // or 606.
  return city && districtsOf(city).find((district) => district.id === id);
}

/**
 * Extends the district's id by two more digits, so district 601 has villages 60101 to 60105. The
 * postal codes count up from the city's code, which makes them the same in each district of a
 * city: 33115 to 33119 for Pangkal Pinang. The code must become a number first, since adding the
 * index to a string would append a digit.
 */
export function villagesOf(district: District) {
  return villageNames.map((name, index) => ({
    id: district.id * 100 + index + 1,
    name,
    postal_code: String(Number(district.city.postalCode) + index),
  }));
}

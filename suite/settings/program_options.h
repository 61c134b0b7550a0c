// Options that every module program has under a name of its own.
#pragma once

namespace dorva {

bool rows_are_coloured();  // *_kolory of the running program
bool corrections_count();  // *_uwz_kor: corrections count in the amounts to pay
bool nip_is_digits_only(); // *_kr_nip: else 999-999-99-99

}

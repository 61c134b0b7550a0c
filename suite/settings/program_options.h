// Options that every module program has under a name of its own.
#pragma once

namespace dorva {

bool rows_are_coloured();
bool corrections_count();  // corrections count in the amounts to pay
bool nip_is_digits_only(); // else 999-999-99-99

}

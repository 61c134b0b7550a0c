// The list of taxpayers. The one on whom it is left becomes the current taxpayer, p_pdtnk and p_nazwisko.
#pragma once

namespace dorva {

namespace table {
struct Podatnik;
}

enum class TaxpayersFor { keeping, choosing };

// The register, or a picker: true only when a taxpayer was chosen. The current taxpayer is remembered for the next start.
bool Podatnik(TaxpayersFor purpose = TaxpayersFor::keeping);

bool fun_podatn(table::Podatnik& taxpayer, TaxpayersFor purpose); // the same on the caller's cursor, remembering nothing

}

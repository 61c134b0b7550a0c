// An enterprise or establishment in the public register of the statistical office (GUS).
#pragma once

namespace dorva {

namespace table {
struct Firm;
}

bool PrzdsZInter(table::Firm& edited); // fills a detached record with what the register knows; false: nothing was fetched

}

// The declaration forms that have no templates: pages of 61 lines, 127 columns wide.
#pragma once

#include "tax/pages/picture.h"

namespace dorva::pit5 {

extern const Picture nPit5s1, nPit5s2, nPit5s3, nPit5s4, nPit5s5, nPit5s6;             // PIT-5, form 4
extern const Picture nPit5s1_5, nPit5s2_5, nPIT5s3_5, nPit5s4_5, nPit5s5_5, nPit5s6_5; // form 5
extern const Picture nPIT5As1, nPIT5As2;                                               // PIT-5/A
extern const Picture nPit5x;                                                           // PIT-5/X

Lines text_page(int form, int page, const FormValues& dane); // of PIT-5 in form 4 or 5; pages count from 1

}

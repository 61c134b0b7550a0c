/*
 * Paints one PIT-5 page by passing its picture and dane to painted.
 */
#include "tax/pages/text_pages.h"

#include <array>

namespace dorva::pit5 {

Lines text_page(int form, int page, const FormValues& dane)
{
    const std::array pictures = form == 4 ? std::array{&nPit5s1, &nPit5s2, &nPit5s3, &nPit5s4, &nPit5s5, &nPit5s6}
                                          : std::array{&nPit5s1_5, &nPit5s2_5, &nPIT5s3_5, &nPit5s4_5, &nPit5s5_5, &nPit5s6_5};
    // Page 6 reads index 5; page 0 wraps to a huge index, so at throws.
    return painted(*pictures.at(static_cast<std::size_t>(page - 1)), dane);
}

}

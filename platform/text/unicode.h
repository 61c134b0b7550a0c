// Between UTF-8 and the code pages of outside files directly, so that characters which the program's own page lacks survive.
#pragma once

#include "platform/text/text.h"

namespace dorva {

// `page` is Encoding::latin2 or Encoding::windows1250.
std::string page_to_utf8(std::string_view text, Encoding page);
std::string utf8_to_page(std::string_view text, Encoding page, std::string (*spell)(char32_t missing));

}

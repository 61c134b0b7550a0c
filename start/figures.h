// Yearly figures that an installation starts with: tax scales, average wages, flat rates. They are plain files in UTF-8, with
// tabs between the values. The first line names the fields of the table, the year first:
//
//     # A comment.
//     rok     pl_sr_4kw
//     2022    6221.04
//
// dorva-setup reads templates/figures/NAME.tsv for every table NAME of the main folder.
#pragma once

#include "platform/table/table.h"

#include <set>
#include <string_view>

namespace dorva {

// Adds the lines of every year of which the table has no record; `skipped` receives the file's other years. False, with a message
// that gives the number of the line, when the file cannot be read or a figure does not fit its field; nothing is added then.
bool add_figures(Table& table, std::string_view file, std::set<int>* skipped = nullptr);

// The same for the table of tax scales. A message names each year that is skipped although its stored scale is of no use.
bool add_scales(std::string_view file);

}

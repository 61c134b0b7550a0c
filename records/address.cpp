/*
 * Composes address lines from fields found by name, so one set of functions serves different
 * tables. A field asked for must exist in the record, as its pointer is used at once. Values are
 * trimmed, and a blank street, house or flat takes its label with it.
 */
#include "records/address.h"

#include "platform/table/table.h"
#include "platform/text/number.h"

namespace dorva {

namespace {

std::string text_of(const Table& record, std::string_view field)
{
    return trim(record.field(field)->as_text());
}

std::string pictured_code(const Table& record)
{
    return transform(record.field("kod")->as_text(), postal_picture);
}

}

std::string house_and_flat(std::string_view nr_d, std::string_view nr_m)
{
    return trim(nr_d) + (blank(nr_m) ? "" : "/" + trim(nr_m));
}

std::string postal_code(const Table& record)
{
    // The bare field is tested, so a blank code gives an empty text whatever the picture adds.
    return text_of(record, "kod").empty() ? "" : pictured_code(record);
}

std::string street_address(const Table& record)
{
    const auto labelled = [&](const char* label, std::string_view field) {
        const std::string text = text_of(record, field);
        return text.empty() ? "" : label + text;
    };
    return text_of(record, "miasto") + labelled(" ul. ", "ulica") + labelled(" nr domu ", "nr_d") + labelled(" m. ", "nr_m");
}

std::string full_address(const Table& record)
{
    const std::string code = postal_code(record);
    return (code.empty() ? "" : code + " ") + street_address(record);
}

std::string postal_line(const Table& record)
{
    const std::string office = text_of(record, "poczta");
    return pictured_code(record) + " " + (office.empty() ? text_of(record, "miasto") : office);
}

}

#include "platform/print/hash_template.h"

#include "platform/print/job.h"
#include "platform/print/template.h"
#include "platform/text/number.h"

#include <cmath>

namespace dorva {

namespace {

HashField::Value value_of(const HashField& field)
{
    if (const auto* compute = std::get_if<std::function<HashField::Value()>>(&field.value))
        return (*compute)();
    if (const auto* lines = std::get_if<Lines>(&field.value))
        return *lines;
    return std::get<PrintValue>(field.value);
}

std::string text_of(const PrintValue& value, const std::string& picture)
{
    const auto number = value_number(value);
    if (!number || blank(picture))
        return value_text(value);
    return (*number < 0 ? "-" : "") + trim(transform(std::abs(*number), picture));
}

}

bool drukuj_hashe(PrintJob& job, std::string_view file, const HashFields& fields)
{
    const auto form = Template::of_form(file, TemplateKind::Marks::three_digits, "Brak pliku \"" + std::string{file} + "\".");
    for (const std::string& line : form.lines()) {
        bool ended = false;
        const Lines filled = form.filled(line, [&](const TemplateCode& code) -> std::optional<std::string> {
            if (ended)
                return {};
            const auto field = fields.find(code.number);
            if (code.number <= 0 || field == fields.end())
                return "";
            const HashField::Value value = value_of(field->second);
            const auto* lines = std::get_if<Lines>(&value);
            ended = lines != nullptr;
            return lines ? join(*lines, "\n") : text_of(std::get<PrintValue>(value), field->second.picture);
        });
        if (ended || filled.size() > 1)
            job.lines(filled);
        else
            job.line(filled.front());
    }
    return static_cast<bool>(form);
}

}

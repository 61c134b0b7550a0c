/*
 * Leads from the values of a year to the fields of a form: the year is cut to the period, the
 * version computes the figures, and its cells fill the tables.
 */
#include "tax/forms/declaration.h"

#include "tax/forms/versions.h"

namespace dorva {

Declaration::Declaration(const FormVersion& version, YearToDate year, const AdvancesDue& before)
    : version{version}, year{std::move(year)}, figures{version.compute(this->year, before)}, remittance{figures.to_pay}
{
}

Declaration declare(const TaxYear& year, AdvancePeriod period)
{
    return declare(year, period, *form_versions(period.year, is_linear(year.choices.form)).back());
}

Declaration declare(const TaxYear& year, AdvancePeriod period, const FormVersion& version)
{
    return {version, year.through(period), due_before(year, period, version.add_earlier_period)};
}

FieldTables field_tables(const Declaration& declaration)
{
    const pit5::Filling filling{declaration};
    const FormVersion& version = declaration.version;
    return {filled(version.form, filling), filled(version.attachment_a, filling), filled(version.attachment_x, filling),
            version.needs_attachment_a(filling), !version.attachment_x.empty() && declaration.figures.stock.percent > 0};
}

}

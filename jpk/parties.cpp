/*
 * Fills a JpkParty with the name, tax number and address of the reporting subject or of a
 * contractor. jpk_podm and jpk_kontr are built from the smaller functions below them and go on
 * after a gap, so that one run logs as many gaps as it can. The functions for the subject each
 * open their own JpkSubject, while those for a contractor read the record they are given.
 */
#include "jpk/parties.h"

#include "jpk/subject.h"
#include "platform/text/number.h"
#include "records/address.h"
#include "records/identifiers.h"
#include "tables/kontrahe.h"

namespace dorva {

namespace {

constexpr int vat_by_cash_method = 3;

// Of a firm or a contractor. Without a town it ends after the postal code.
std::string address_of(const auto& party)
{
    // The picture puts in the hyphen: 00950 becomes 00-950. Without a postal code the town begins
    // the text, with no space before it.
    std::string address = party.kod.empty() ? "" : transform(party.kod(), "@R XX-XXX");
    if (party.miasto.empty())
        return address;
    address += (address.empty() ? "" : " ") + trim(party.miasto());
    if (!party.ulica.empty())
        address += ", ul. " + trim(party.ulica());
    if (!party.nr_d.empty())
        address += " " + house_and_flat(party.nr_d(), party.nr_m());
    return address;
}

void take_nip(JpkParty& party, const std::string& stored)
{
    // The separators go first, then the country code. With the code DE, "DE 123-456-789" gives
    // prefix DE and number 123456789; with PL the letters go too, but the prefix stays empty.
    const std::string country = NIP_kod_kraju(stored);
    party.nip = replaced(jpk_NIP(stored), country, "");
    party.prefix = country == "PL" ? "" : country;
}

}

bool jpk_podm(JpkParty& party, JpkLog& log)
{
    party = {};
    const JpkSubject subject;
    const table::Firm& firm = subject.firm();
    bool complete = true;
    if (subject.is_establishment() && !firm.at_record())
        complete = log.add({"Brak zakl`adu podatnika w bazie ZAKLAD.dbf."_t});
    if (!subject.enterprise.at_record())
        complete = log.add({"Brak przedsie`biorstwa podatnika w bazie PRZEDS.dbf."_t});
    party.cash_method = subject.enterprise.kasowa() == vat_by_cash_method;
    // Name, number and address all come from this record, so nothing more can be filled in. The
    // enterprise was looked at before this, so its absence is logged as well.
    if (!firm.at_record())
        return false;

    take_nip(party, firm.nip());
    if (firm.nip.empty()) {
        constexpr Text lack = "Brak NIP zakl`adu podmiotu."_t;
        const std::string name = trim(firm.nazwa());
        // The three lines get one common width, that of the longer of name and message, so that
        // the centred ones line up.
        const std::size_t width = std::max(lack.size(), name.size());
        complete = log.add({fit("Zakl`ad:"_t, width), fit_centre(name, width), fit_centre(lack, width)});
    }
    party.name = jpk_NazwaP();
    if (party.name.empty())
        complete = log.add({"Brak nazwy zakl`adu podmiotu."_t});
    if (std::string error; !jpk_AdresP(party.address, error))
        complete = log.add({error});
    return complete;
}

bool jpk_kontr(const table::ContractorRecord& contractor, JpkParty& party, JpkLog& log, bool checks_nip)
{
    // A contractor without a name is identified by number and short name instead.
    const auto log_gap = [&](const std::string& gap) {
        if (contractor.nazwa.empty())
            return log.add({"Kontrahent nr: " + trim(contractor.kontrahent()) + " skro`t: "_t + trim(contractor.skrot()), gap});
        return log.add({"Kontrahent skro`t: "_t + contractor.skrot() + ", nazwa: ", trim(contractor.nazwa()), gap});
    };
    // This also resets the fields not named here, so nothing is left of an earlier contractor.
    party = {.name = jpk_kntnazwa(contractor)};
    bool complete = true;
    if (party.name.empty())
        complete = log_gap("Brak nazwy kontrahenta.");
    if (std::string error; !jpk_kntadr(contractor, party.address, error))
        complete = log_gap(error);
    take_nip(party, contractor.nip());
    // The number is taken over in any case; checks_nip only decides whether a missing one counts
    // as a gap.
    if (contractor.nip.empty() && checks_nip)
        complete = log_gap("Brak NIP kontrahenta.");
    return complete;
}

std::string jpk_NIP(std::string_view nip)
{
    std::string plain{nip};
    std::erase_if(plain, [](char letter) { return letter == ' ' || letter == '-' || letter == '/' || letter == '\\'; });
    return plain;
}

std::string jpk_NazwaP()
{
    const JpkSubject subject;
    return trim(subject.firm().nazwa() + subject.firm().nazwa2());
}

std::string jpk_NIPP()
{
    return jpk_NIP(JpkSubject{}.firm().nip());
}

std::string jpk_kntnazwa(const table::ContractorRecord& contractor)
{
    std::string name = contractor.nazwapelna();
    // "\r\n" must come before "\n", or the carriage return would stay in the name.
    for (const std::string_view line_break : {"\x8D\n", "\r\n", "\n"})
        name = replaced(name, line_break, " ");
    return trim(blank(name) ? contractor.nazwa() : name);
}

bool jpk_AdresP(std::string& address, std::string& error)
{
    const JpkSubject subject;
    const bool has_town = !subject.firm().miasto.empty();
    // Without a town the address is left empty, whereas jpk_kntadr still hands over the postal
    // code.
    address = has_town ? address_of(subject.firm()) : "";
    error = has_town ? Text{} : "Brak nazwy miejscowos`ci w adresie wl`asnego przedsie`biorstwa!"_t;
    return has_town;
}

bool jpk_kntadr(const table::ContractorRecord& contractor, std::string& address, std::string& error)
{
    address = address_of(contractor);
    error = contractor.miasto.empty() ? "Kontrahent: " + trim(contractor.skrot()) + ". Brak miejscowos`ci!"_t : "";
    return error.empty();
}

}

/*
 * Lets the user settle the name and format of a transfer file, the title and the amounts, writing
 * straight into the caller's objects. The title is first fitted to the format and then shown in a
 * form. Since the number of title lines sets the height of the window, choosing another format
 * ends that form, refits the title and opens a new one. Leaving a field checks that field, and
 * is_complete() checks them together before the form is accepted.
 */
#include "cashbank/home_banking/file_dialog.h"

#include "cashbank/home_banking/bank_formats.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/files/files.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/settings/settlement_settings.h"
#include "tables/rozrach.h"

namespace dorva {

namespace {

// Fits a title to the lines of a format, line by line.
Lines zrob_opisy(Lines opis, TitleSize size)
{
    // Lines beyond the format's count are dropped and missing ones are added blank. Filling them
    // to the full width matters, because in_new_format() reads the old width back from the first
    // line.
    opis.resize(size.lines);
    for (std::string& line : opis)
        line = fit(line, size.width);
    return opis;
}

// Wraps a title anew into the lines of a format, keeping words together.
Lines kompr_opis(const Lines& opis, TitleSize size)
{
    std::string whole;
    // Trimming at each step keeps empty lines from leaving double blanks. What wraps to more lines
    // than the format has is cut off by zrob_opisy().
    for (const std::string& line : opis)
        whole = trim(whole + " " + trim(line));
    return zrob_opisy(wrap(whole, size.width), size);
}

bool fits(const Lines& opis, TitleSize size)
{
    // A line that the format lacks has room for 0 characters, so it fits only when it is blank.
    for (std::size_t line = 0; line < opis.size(); ++line)
        if (rtrim(opis[line]).size() > (line < size.lines ? size.width : 0))
            return false;
    return true;
}

Lines in_new_format(const Lines& opis, TitleSize size)
{
    // Any other width counts, a greater one too: going from 4 lines of 35 to 6 of 70 also brings
    // the question. Without the user's consent the lines are cut or padded one by one.
    const bool is_smaller = size.lines < opis.size() || size.width != opis.front().size();
    const bool pours = is_smaller && confirm(false, "Chcesz skupic` cal`y opis w pocza`tkowych liniach?"_t,
                                             {"Zmiana formatu pocia`gne`l`a za soba` zmiane`"_t,
                                              "szerokos`ci lub ilos`ci wierszy cze`s`ci opisowej."_t});
    return pours ? kompr_opis(opis, size) : zrob_opisy(opis, size);
}

bool sprawdz_kw(Money kwota)
{
    return kwota > zero_zl || refuse({"Kwota na przelewie musi byc` wieksza od zera."_t});
}

// Refuses a path, so that the file stays in the folder of the transfer files.
bool is_file_name(const std::string& name)
{
    // At least one character must be something other than a dot, which refuses an empty name, "."
    // and "..".
    return (name.find_first_not_of('.') != name.npos && name.find_first_of("\\/:*?") == name.npos) ||
           refuse({"Niepoprawna nazwa pliku !"});
}

// Asks before a file is replaced, because it may hold transfers that the bank has not got yet.
bool may_write(TransferFile& file)
{
    // The content is read before the question, so that save() in record_writer.cpp can tell
    // whether the file is still the one that the user agreed to replace.
    file.replaces = file_exists(file.path());
    file.replaced = read_file(file.path());
    return !file.replaces || confirm(false, "Plik przelewu " + file.plik + " jux` istnieje. Zasta`pic` go ?"_t,
                                     {"Zapisane w nim przelewy zostana` usunie`te."_t,
                                      "Jes`li nie wysl`ano ich do banku, podaj inna` nazwe` pliku."_t});
}

bool is_vat_possible(const Transfer& transfer)
{
    std::vector<RecordNumber> paid = transfer.zaplaty;
    // The list in zaplaty goes first, and the single document counts when it is empty. With
    // neither, only the comparison of the tax with the amount can refuse, as is_complete() has
    // already required a positive tax.
    if (paid.empty() && transfer.document != 0)
        paid = {transfer.document};
    Money owed, vat_owed;
    table::Rozrach document;
    for (const RecordNumber number : paid)
        if (document.go(number)) {
            // The tax still owed counts at most up to what is left of the document: with 50.00
            // left and 230.00 of tax open, 50.00 counts. Sizes are compared without their sign, so
            // -100.00 left with a tax of -23.00 counts as -23.00.
            const Money left = document.do_zaplaty(), vat_left = document.kw_pod_doz();
            owed += left;
            vat_owed += abs(vat_left) < abs(left) ? vat_left : left; // only split payments lower `vat_left`
        }

    const auto text = [](Money amount) { return trim(str(amount, 18, 2)); };
    const std::string vat = text(transfer.kw_podatku), amount = text(transfer.kwota);
    if (!paid.empty() && transfer.kw_podatku > zero_zl && vat_owed == zero_zl)
        return refuse({"Kwota do zapl`aty za podatek wynosi "_t + vat + "PLN.",
                       "Natowiast do zapl`aty za dokument zostal`o ZERO PLN."_t, "Transakcja niemox`liwa do wykonania."_t});
    if (transfer.kw_podatku > transfer.kwota)
        return refuse({"Kwota do zapl`aty za podatek ("_t + vat + ")", "jest wie`ksza od kwoty zapl`ay ("_t + amount + ")"});
    // Paying off the whole debt must pay off the tax as well. With 1230.00 owed, 230.00 of it tax,
    // a transfer of 1230.00 with 100.00 of tax is refused. One of 1000.00 with 100.00 of tax
    // passes, because 230.00 stay open for the remaining 130.00 of tax.
    if (transfer.kw_podatku < vat_owed && transfer.kwota >= owed)
        return refuse(
            {"Kwota do zapl`aty za podatek wynosi "_t + vat, "Kwota pozostal`a do zapl`aty za podatek wynosi "_t + text(vat_owed),
             "Cal`kowita kwota do zapl`aty wynosi "_t + amount, "Cal`kowita kwota pozostal`a do zapl`aty wynosi "_t + text(owed),
             "", "Wpl`acenie tych kwot, spowoduje, x`e pozostanie do zapl`aty"_t,
             "kwota za podatek, natomiast nie pozostanie x`adba kwota do zapl`aty"_t,
             "za cal`y dokument. Zapl`acenie za podatek w naste`pnej operacji"_t, "byl`oby nie do zrealizowania."_t,
             "Transakcja niemox`liwa do wykonania!"_t});
    return true;
}

class FileDialog {
public:
    FileDialog(Transfer& transfer, TransferFile& file, Lines& opis, bool may_change_amounts)
        : transfer_{transfer}, file_{file}, opis_{opis}, may_change_amounts_{may_change_amounts}
    {
    }
    bool run();

private:
    enum class End { accepted, abandoned, other_format };
    End show(bool begins_with_title);
    void add_file(Form& form, bool& has_other_format);
    void add_amounts(Form& form, int row);
    bool is_complete(Form& form);
    // Follows the format at the time of the call, so file_.format must be set before the title is
    // fitted.
    TitleSize size() const { return opis_rozm(file_.format, transfer_.split_pay); }

    Transfer& transfer_;
    TransferFile& file_;
    Lines& opis_;
    const bool may_change_amounts_;
    // Setting 1 leaves the choice open, and setting 3 fixes format 2. The initializer reads
    // transfer_, which therefore has to be declared before it.
    const int fixed_format_ = (transfer_.split_pay ? rr_przel_s() : rr_przel_p()) - 1; // 0: the user chooses
    std::string name_;
};

bool FileDialog::run()
{
    name_ = fit(file_.is_begun() ? file_.plik : rr_przel_n(), std::max<std::size_t>(13, rr_przel_n().size()));
    // Clamping turns 0 into format 1 as a proposal, and a number beyond the list into the last
    // format. A begun file keeps the format of the part already written.
    if (!file_.is_begun())
        file_.format = std::clamp(fixed_format_, 1, static_cast<int>(bank_formats(transfer_.split_pay).size()));
    // A title that does not fit is wrapped anew: cut line by line, it would lose some of the documents that it names.
    opis_ = fits(opis_, size()) ? zrob_opisy(opis_, size()) : kompr_opis(opis_, size());
    End end = show(false);
    // A later form opens at the title, the next field after the format that was just chosen.
    while (end == End::other_format)
        end = show(true);
    return end == End::accepted;
}

// The height of the window depends on the format, so another one needs a new form.
FileDialog::End FileDialog::show(bool begins_with_title)
{
    // The title starts in row 14 and the amounts follow below it: 4 lines take rows 14 to 17, the
    // amounts row 18, and the window ends at 19.
    const int last = 14 + static_cast<int>(opis_.size());
    Form form{{8, 10, last + 1, 70}, "Wprowadz` dane"_t, confirm_hints};
    // The handler of the format field keeps a reference to this flag, so it has to live as long as
    // the form runs.
    bool has_other_format = false;
    add_file(form, has_other_format);
    int row = 14;
    for (std::string& line : opis_) {
        form.field(row, 11, row == 14 ? "Szczego`l`y pl`atnos`ci:"_t : Text{}, line).at(row, 32).picture("@S35");
        ++row;
    }
    add_amounts(form, last);
    form.accept([&] { return is_complete(form); });
    if (begins_with_title)
        form.go_to(&opis_.front());
    // Esc ends the form for two reasons, a user who gives up and a changed format;
    // has_other_format tells them apart.
    if (form.run() != key::esc)
        return End::accepted;
    if (!has_other_format)
        return End::abandoned;
    // The lines are replaced only after the form has run, because its fields are bound to the
    // strings in opis_.
    opis_ = in_new_format(opis_, size());
    return End::other_format;
}

void FileDialog::add_file(Form& form, bool& has_other_format)
{
    Lines formats;
    for (const BankFormat& format : bank_formats(transfer_.split_pay))
        formats.push_back(fit_centre(format.name, std::max<std::size_t>(35, format.name.size())));
    form.field(10, 11, "Nazwa pliku: ", name_).editable([this] { return !file_.is_begun(); }).leave([this] {
        return is_file_name(trim(name_));
    });
    // A begun file cannot change its format, since its lines already follow it, and a format fixed
    // by the settings is closed as well.
    form.choice(11, 11, "Format pliku: ", file_.format, formats)
        .editable([this] { return !file_.is_begun() && fixed_format_ == 0; })
        .leave([&](const int& before) {
            has_other_format = file_.format != before;
            if (has_other_format)
                form.end(key::esc);
            return true;
        });
}

void FileDialog::add_amounts(Form& form, int row)
{
    const auto add = [&](int column, std::string_view label, Money& amount, std::string_view picture) {
        form.field(row, column, label, amount).picture(picture).editable([this] { return may_change_amounts_; }).leave([&amount] {
            return sprawdz_kw(amount);
        });
    };
    add(transfer_.split_pay ? 11 : 18, "Kwota: ", transfer_.kwota, "999999999999.99");
    if (transfer_.split_pay)
        add(35, "Podatek VAT:  ", transfer_.kw_podatku, "99999999999.99");
}

// Checks all fields, because Ctrl+W ends the form without the checks of the fields behind the cursor.
bool FileDialog::is_complete(Form& form)
{
    // Sends the cursor to the field that failed, which the form finds by the address of its
    // variable.
    const auto passes = [&](bool is_right, const void* field) {
        if (!is_right)
            form.go_to(field);
        return is_right;
    };
    // The order matters: both amounts are known to be positive before is_vat_possible() compares
    // them with the debt.
    if (!passes(sprawdz_kw(transfer_.kwota), &transfer_.kwota) ||
        (transfer_.split_pay && !passes(sprawdz_kw(transfer_.kw_podatku) && is_vat_possible(transfer_), &transfer_.kw_podatku)))
        return false;
    // path() is built from plik, so the name must be stored before may_write() looks for the file.
    // A begun file skips both checks, as its name can no longer be edited.
    file_.plik = trim(name_);
    return file_.is_begun() || passes(is_file_name(file_.plik) && may_write(file_), &name_);
}

}

bool ask_for_file(Transfer& transfer, TransferFile& file, Lines& opis, bool may_change_amounts)
{
    return FileDialog{transfer, file, opis, may_change_amounts}.run();
}

}

/*
 * Shows the list of warehouses and ties the keys to what the current mode allows. wyb_mag builds a
 * Register for a single call; run() opens the table, fills the list, lets the screen work and
 * returns the choice. Adding, editing and deleting are stored at once through edyc_mag and
 * del_mag, while marks stay in memory until they are saved. Where the EBI exchange is followed,
 * changes are gathered in ExchangeNews and passed on once, after the screen has closed.
 */
#include "stock/warehouse_register.h"

#include "exchange/connectors/connector.h"
#include "exchange/connectors/ebi_settings.h"
#include "exchange/connectors/exchange_points.h"
#include "exchange/connectors/warehouse_card.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "stock/warehouse_filters.h"
#include "stock/warehouses.h"
#include "suite/ask.h"
#include "suite/operator.h"
#include "suite/program.h"

namespace dorva {

namespace {

// As they are saved now: another station may have changed them since the list opened.
WarehouseList exchanged_warehouses()
{
    ebi.release();
    ini_ebi();
    return WarehouseList::from_text(ebi_magi());
}

void save_exchanged(const WarehouseList& warehouses)
{
    ebi_magi = warehouses.text();
    if (!ebi.save())
        message("Nie udal`o sie` zapisac` listy magazyno`w EBI !"_t);
}

// What the EBI exchange has to learn when the list closes.
struct ExchangeNews {
    // Numbers deleted while the list was open, noted only when they were on the exchanged list at
    // that moment.
    WarehouseList removed{};
    bool card_is_stale = false;

    void pass_on() const
    {
        // Read again here, so that only this run's deletions are taken from what is saved by now.
        // With 1, 2, 3 saved and 2 deleted, `now` is 1, 3. If zrob_styk fails and 2 still has its
        // exchange point, 1, 2, 3 is saved again.
        const WarehouseList before = exchanged_warehouses();
        WarehouseList now = before;
        for (const int warehouse : removed)
            now.remove(warehouse);
        const bool has_changed = now != before;
        if (has_changed && !zrob_styk(before, now)) {
            // A folder that could not be removed stays on the list, so that the next change tries again.
            for (const int warehouse : before)
                if (has_exchange_point(warehouse))
                    now.add(warehouse);
            save_exchanged(now);
        } else if (has_changed || card_is_stale) {
            // A stale card alone also leads here: the list is then saved unchanged, and ebi_magtxt
            // runs for the edited data.
            save_exchanged(now);
            ebi_magtxt(now);
        }
        ebi.release();
    }
};

Lines about_marking_file(Text what)
{
    return {"Plik filtruja`cy o nazwie:"_t, filt_mem(), what};
}

// One showing of the list. The cursor warehouse_ is shared by the list, the search and the
// changes: whatever moves it moves the line the user stands on, and run() reads the choice from
// it.
class Register {
public:
    explicit Register(const WarehouseRequest& request) : request_{request}, marked_{request.marked} {}
    std::optional<WarehouseChoice> run();

private:
    static Range all(table::IdMagaz& cursor) { return cursor.by_number.range(p_przds, p_zkld); }
    bool in_mode(WarehouseMode mode) const { return request_.mode == mode; }
    std::string hints() const;
    void offer_search(Screen& screen);
    void offer_marking(Screen& screen);
    void offer_changes(Screen& screen);

    void search(const std::string& digits);
    void add();
    void edit();
    void run_form(bool is_new);
    void remove();
    void toggle_mark();
    void save_marks();
    void drop_saved_marks();
    WarehouseList singled_out() const;

    // Only a reference, so the request must outlive the Register. In wyb_mag it does, because the
    // Register is a temporary of the return statement.
    const WarehouseRequest& request_;
    bool in_sales_ = qenconfig() == program::sales;
    WarehouseList marked_;
    // Empty when the exchange is not followed; run_form() and remove() then leave it alone.
    std::optional<ExchangeNews> exchange_;
    std::string typed_;
    // Must be declared before list_, which is built on it.
    table::IdMagaz warehouse_;
    Browse list_{warehouse_};
};

std::optional<WarehouseChoice> Register::run()
{
    // Marking never follows the exchange. There request_.ebi only decides in save_marks() what is
    // stored.
    const bool marks = in_mode(WarehouseMode::mark), with_ebi = request_.ebi && !marks;
    if (!open_tables({&warehouse_}) || (with_ebi && !ini_ebi()))
        return {};
    // The EBI settings must name the current enterprise and establishment; otherwise the list
    // works without the exchange.
    if (with_ebi && ebi_init() && ebi_przds() == p_przds() && ebi_zkld() == p_zkld())
        exchange_.emplace();

    if (marks)
        list_.column(" ", [&] { return mark_if(marked_.contains(warehouse_.magazyn())); });
    list_.column("Nr", warehouse_.magazyn);
    list_.column("Nazwa magazynu", warehouse_.nazwa_mag);
    list_.column("Adres magazynu", warehouse_.adres_mag);
    // If the requested warehouse is not in the register, the list opens on the first one.
    if (!warehouse_.by_number.seek(p_przds, p_zkld, request_.magazyn))
        all(warehouse_).first();
    list_.show(all(warehouse_));
    {
        Screen screen{list_, in_mode(WarehouseMode::edit) ? "Edycja magazyno`w"_t : "Wybierz magazyn"_t, hints()};
        offer_search(screen);
        marks ? offer_marking(screen) : offer_changes(screen);
        screen.on(
            {key::f4}, [&] { edit(); }, [&] { return in_sales_; });
        // Esc brings back only the marks. Warehouses added, edited or deleted meanwhile are
        // already stored and stay so.
        if (screen.run() == key::esc)
            marked_ = request_.marked;
    }
    // An empty list has no record under the cursor to take a number from.
    const WarehouseChoice choice{list_.empty() ? no_warehouse : warehouse_.magazyn(), singled_out()};
    if (exchange_)
        exchange_->pass_on();
    return choice;
}

std::string Register::hints() const
{
    if (in_mode(WarehouseMode::mark))
        return "Ins-Oznacz/Anuluj,Enter/Ctrl+W-Potw., "_t +
               (in_sales_ ? "F2-Potw. z zapisem,F8-Zeruj,Del-Usun.filt.," : "F8-Zeruj,") + "Esc-Rezygn.";
    return "\x1A\x18\x19\x1B-Wybo`r,"_t + (in_mode(WarehouseMode::edit) ? "F4/Enter-Edycja,Ins-Nowy,Del-Kasuj,Esc-Koniec"
                                                                        : "F4-Edycja,Ins-Nowy,Enter/Esc-Potwierdzenie wyboru");
}

// Unlike the search of other lists, a number that is not there leads to the next one. A fourth digit begins another number.
void Register::offer_search(Screen& screen)
{
    caption("Wg nr magazynu");
    for (char digit = '0'; digit <= '9'; ++digit)
        screen.on({digit}, [this, digit] { search((typed_.size() < 3 ? typed_ : "") + digit); });
    screen.on({key::backspace}, [this] { search(first(typed_, typed_.size() - 1)); });
    screen.on({key::f10}, [this] { search(""); });
}

void Register::offer_marking(Screen& screen)
{
    screen.when_empty([] { message("Brak zdefiniowanych magazyno`w !"_t); }).ends_on({key::enter});
    screen.on({key::ins}, [this] { toggle_mark(); });
    // Clears the marks in memory only; Del also removes the file.
    screen.on({key::f8}, [this] { marked_ = {}; });
    if (!in_sales_)
        return;
    screen.on({key::del}, [this] { drop_saved_marks(); });
    screen.on({key::f2}, [this, &screen] {
        save_marks();
        screen.leave();
    });
}

void Register::offer_changes(Screen& screen)
{
    screen.on({key::ins}, [this] { add(); }).when_empty(key::ins);
    if (in_mode(WarehouseMode::pick))
        screen.ends_on({key::enter});
    if (!in_mode(WarehouseMode::edit))
        return;
    screen.on({key::del}, [this] { remove(); });
    if (in_sales_)
        screen.on({key::enter}, [this] { edit(); });
}

// Goes to the lowest number that is not below the typed one, or to the last warehouse when there
// is none. With warehouses 1, 5 and 120, typing 12 leads to 120, and so does 121.
void Register::search(const std::string& digits)
{
    typed_ = digits;
    if (!warehouse_.by_number.range_between({p_przds, p_zkld, number_from(typed_)}, {p_przds, p_zkld}).first())
        all(warehouse_).last();
    caption("Wg numeru magazynu", typed_);
}

void Register::add()
{
    const Text question = "Czy dodac` nowa` pozycje` ?"_t;
    if (allowed("031", "Dodawanie magazynu") && ask_to_add(list_.empty(), question, "Baza magazyno`w jest pusta !"_t))
        run_form(true);
}

void Register::edit()
{
    if (!allowed("03", "Edycja danych magazynu"))
        return;
    // The reservation lives as long as the form runs, so no other station can change the record
    // under it.
    if (const Reservation reserved{warehouse_}; reserved)
        run_form(false);
}

void Register::run_form(bool is_new)
{
    // A copy taken before the form, because edyc_mag writes into the cursor's record. A form
    // accepted with nothing changed compares equal and leaves the card as it is.
    const auto before = detached(warehouse_);
    if (edyc_mag(warehouse_, is_new) && exchange_ && !warehouse_.equals(before))
        exchange_->card_is_stale = true;
}

void Register::remove()
{
    // Number and exchange state are taken before the deletion, since afterwards the cursor's
    // record is gone. The number is noted for the exchange only once del_mag has succeeded.
    const int number = warehouse_.magazyn();
    const bool is_exchanged = exchange_ && exchanged_warehouses().contains(number);
    const bool sure = is_exchanged
                          ? confirm(false, "Czy mimo to skasowac` pozycje` ?"_t,
                                    {"Magazyn: " + str(number) + " zawiera towary Zidave.",
                                     "Jego skasowanie spowoduje usunie`cie"_t, "punktu styku (wymiany danych) z Zidave"_t})
                          : confirm(false, "Czy skasowac` pozycje` ?"_t);
    if (sure && del_mag(warehouse_) && is_exchanged)
        exchange_->removed.add(number);
}

void Register::toggle_mark()
{
    const int number = warehouse_.magazyn();
    marked_.contains(number) ? marked_.remove(number) : marked_.add(number);
    // Goes one line down, so that pressing Ins repeatedly treats neighbouring warehouses one after
    // another.
    list_.move(1);
}

void Register::save_marks()
{
    // With all of 1, 2, 3 marked, a request with ebi stores 1, 2, 3; without it singled_out()
    // gives an empty list, which stands for all.
    if (save_marking(request_.ebi ? marked_ : singled_out()))
        report_success(about_marking_file("zostal` zapisany !"_t));
}

void Register::drop_saved_marks()
{
    // The marks go in any case, even when there is no file or it cannot be removed.
    marked_ = {};
    if (!file_exists(filt_mem()))
        return message(about_marking_file("nie istnieje. Nie ma co usuwac` !"_t));
    const bool removed = remove_files(filt_mem());
    message(about_marking_file(removed ? "zostal` usunie`ty !"_t : "NIE zostal` usunie`ty. Nieokres`lony bl`a`d !"_t));
}

// The marks, or none when they leave no warehouse out.
WarehouseList Register::singled_out() const
{
    // A cursor of its own, so that the search does not move the list. Of 1, 2, 3 with 1 and 3
    // marked, 2 is found unmarked and the marks are returned; with all three marked nothing is
    // found and the result is empty.
    table::IdMagaz each;
    return all(each).where([&] { return !marked_.contains(each.magazyn()); }).empty() ? WarehouseList{} : marked_;
}

}

std::optional<WarehouseChoice> wyb_mag(const WarehouseRequest& request)
{
    return Register{request}.run();
}

}

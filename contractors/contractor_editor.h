// What the two forms of a contractor share: the edited values, the items with rules of their own, the checks and the store.
#pragma once

#include "platform/console/form.h"
#include "tables/kontrahe.h"

namespace dorva {

// A form over a card of the contractor: its items take the places of the values there.
class ContractorEditor : public Form {
protected:
    // Edits the contractor under `cursor`, or with `prepared` a new one, on which the cursor stands once it is stored.
    ContractorEditor(Area area, Text hints, table::Kontrahe& cursor, const table::Kontrahe* prepared);

    template <class T> Item<T>& item(int row, int column, T& value)
    {
        return field(row, column, "", value).editable([this] { return !restricted_; });
    }
    void add_kind_and_group(int row); // and the two flags beside them
    void post_office(int row, int column);
    void discount(int row, int column);
    void credit_limit(int row, int column);
    void add_common_keys();
    void opens(int key, bool (*window)(table::Kontrahe&));

    bool has_name() const;
    bool passes_common_checks(); // first completes `edited_` from the items that are no fields of it
    bool store();

    table::Kontrahe& cursor_;
    const bool is_new_;
    const table::Kontrahe before_ = is_new_ ? detached(table::Kontrahe{}) : detached(cursor_);
    table::Kontrahe edited_;
    const RecordNumber place_ = is_new_ ? 0 : cursor_.number();
    std::string street_ = edited_.ulica() + edited_.ulica2();
    bool restricted_ = false; // the items made here are only shown

private:
    void correct_group();

    int kind_;
};

bool is_still_there(const table::Kontrahe& cursor); // on a record that is not deleted

}

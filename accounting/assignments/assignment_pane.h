// The account assignments of the working year, as the lower window under a list of goods, groups or fixed assets.
//
//     AssignmentPane accounts{matkonta};
//     goods.moved([&] { accounts.FreshShKonta(card.material()); });
//     screen.panes({&goods, &accounts.browse()});
//     screen.on({key::tab}, [&] { accounts.ShKonta(); });
#pragma once

#include "platform/console/screen.h"
#include "tables/matkonta.h"

namespace dorva {

class AssignmentPane {
public:
    // Opens the pane (iniShKonta); the end of the object closes it (CloseShKonta).
    explicit AssignmentPane(table::AccountAssignment& assignments, std::string_view klucz = {});

    Browse& browse() { return list_; }         // in rows 12 to 20
    void FreshShKonta(std::string_view klucz); // shows the assignments of another item

    // Lets the user work in the window until he leaves it. True when an assignment was added or got another account.
    // The hint for leaving says that the upper window follows or, with `stat_koniec`, that the work ends.
    bool ShKonta(bool stat_koniec = false);

private:
    void show();
    bool add();
    bool edit(); // true when the account has changed
    void remove();

    table::AccountAssignment& assignments_;
    std::string klucz_;
    bool by_operation_ = false;
    Browse list_;
};

}

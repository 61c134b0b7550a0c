/*
 * Registers printed demands only once the printout is delivered: `write` fills the job and the
 * entries, and the `delivered` callback stores them.
 */
#include "settlements/demands/registration.h"

#include "platform/console/dialog.h"
#include "platform/print/job.h"
#include "platform/table/transaction.h"

namespace dorva {

namespace {

// The first entry that fails ends this without a commit.
bool register_all(RegisterEntries& entries)
{
    Transaction change;
    for (RegisterEntry& entry : entries) {
        entry.ewidencjonowac = true;
        if (!Add_przel(entry))
            return false;
    }
    return change.commit();
}

}

bool print_and_register(const std::function<void(PrintJob&, RegisterEntries&)>& write)
{
    RegisterEntries entries;
    bool delivered = false;
    print_out({.file = "WEZWANIA"}, [&](PrintJob& job) {
        job.delivered = [&] {
            delivered = true;
            if (!entries.empty() && !register_all(entries))
                message("Wydrukowane wezwania nie zostal`y zaewidencjonowane !"_t);
        };
        write(job, entries);
    });
    // Tells of delivery alone, also when registering failed.
    return delivered;
}

}

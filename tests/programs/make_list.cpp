// The dialog in which lists are made, to be looked at and tried out.
#include "platform/console/dialog.h"
#include "platform/console/terminal.h"
#include "platform/files/files.h"
#include "platform/files/process.h"

#include "tests/print/invoices.h"

int main(int count, char** arguments)
{
    using namespace dorva;
    // The folder with the data is the first argument, or the current one without arguments.
    set_main_folder(count > 1 ? arguments[1] : ".");
    try {
        const Terminal terminal;
        test::Books books;
        // Described and given its options before run(), which hands over a function that goes
        // through the selected records.
        Report report{".fak", {"Wykaz faktur", "P: Przykl`adowa Firma"_t}};
        books.describe(report);
        books.describe_payments(report);
        report.option("Data stanu", [] { message("Tu pyta sie` o date` stanu."_t); });
        report.print({"Numer dokumentu", "Kontrahent", "Data wystawienia", "Wartos`c` dokumentu"_t});
        report.run([](const Report::Each& each) {
            // Hides the argument count of main(). The inner function is called once for each
            // selected record, so the sum is their number.
            int count = 0;
            each([&] { ++count; });
            message("Wybrane rekordy: " + std::to_string(count));
        });
    } catch (const ProgramEnd& end) {
        return end.code;
    }
}

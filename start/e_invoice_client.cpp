/*
 * Starts the client after a chain of conditions: the program exists, the folder is locked for this
 * station, and the settings are written in full. The first that fails returns its message, and the
 * client does not start.
 */
#include "start/e_invoice_client.h"

#include "platform/files/files.h"
#include "platform/files/folder_lock.h"
#include "platform/table/table.h"
#include "suite/station.h"
#include "xml/ksef_settings.h"

namespace dorva {

Lines run_e_invoice_client(const std::function<int(const std::string& program, const std::string& folder)>& start)
{
    const std::string client = ksef_folder + "KSeFKlient.exe";
    if (!file_exists(client))
        return {"Brak programu " + client + "."};
    const FolderLock alone{ksef_folder};
    if (!alone)
        return {"Program " + client + " jest ux`ywany na innym stanowisku."_t};
    recall_station();
    const bool is_ready = zap2ksini() && ksf_mozna(false);
    // Comes before the test, so that the tables are closed on failure as well.
    close_tables();
    if (!is_ready)
        return {"Nie mox`na zapisac` pel`nych ustawien` w pliku "_t + ksef_folder + "ksef.ini."};
    if (const int code = start(real_path(client), real_path(ksef_folder)))
        return {"Program " + client + " zakon`czyl` sie` bl`e`dem (kod "_t + std::to_string(code) + ")."};
    return {};
}

}

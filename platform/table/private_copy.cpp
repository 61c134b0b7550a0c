/*
 * Copies a file as a .dbf into a folder named after the process, and removes that folder with all
 * its files when the object ends.
 */
#include "platform/table/private_copy.h"

#include "platform/files/files.h"
#include "platform/table/table.h"
#include "platform/table/transaction.h"

namespace dorva {

PrivateCopy::PrivateCopy(std::string_view file, std::string_view table_name)
    : folder_{process_name() + '\\'}, is_made_{make_folders(folder_) &&
                                               copy_file(file, folder_ + std::string{table_name} + ".dbf")}
{
}

PrivateCopy::~PrivateCopy()
{
    // close_tables() throws inside an open change, and an exception that leaves a destructor ends
    // the program.
    if (!Transaction::open())
        close_tables();
    remove_files(folder_ + '*');
    remove_folder(folder_);
}

}
